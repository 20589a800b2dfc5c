#pragma once

// The items that rules and pages know by name. All others are only rows of ConfItem.
namespace Config::Items {

constexpr int Coins = 1, CollectedCoins = 12;  // the second kind was won on a board
constexpr int FirstBullet = 2, LastBullet = 5;
constexpr int ExtraMoves = 20;
constexpr int Elf = 13, TimedElf = 14, Brush = 15, TimedBrush = 16;  // boosters; the timed ones are free for so many minutes
constexpr int ReportedAd = 17, ReportedMoves = 18;  // what an advertisement or a purchase brought, in reports alone
constexpr int JigsawPiece = 21, SpareJigsawPiece = 22;
constexpr int CardPack = 23, GoldCardPack = 25;                  // cards of the album
constexpr int TreasureCardPack = 27, TreasureGoldCardPack = 28;  // ... of the groups that come with the friends' treasure
constexpr int AlbumPoints = 24;                                  // for second copies of cards
constexpr int RemoveAds = 26;

constexpr bool IsCoins(int id) { return id == Coins || id == CollectedCoins; }
constexpr bool IsBullet(int id) { return id >= FirstBullet && id <= LastBullet; }
constexpr bool IsBooster(int id) { return id >= Elf && id <= TimedBrush; }

}  // namespace Config::Items
