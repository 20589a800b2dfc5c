#pragma once

// The items that rules and pages know by name. All others are only rows of ConfItem.
namespace Config::Items {

constexpr int Coins = 1, CollectedCoins = 12;  // the second kind was won on a board
constexpr int FirstBullet = 2, LastBullet = 5;
constexpr int ExtraMoves = 20;
constexpr int ReportedAd = 17, ReportedMoves = 18;  // what an advertisement or a purchase brought, in reports alone
constexpr int JigsawPiece = 21;
constexpr int RemoveAds = 26;

constexpr bool IsCoins(int id) { return id == Coins || id == CollectedCoins; }
constexpr bool IsBullet(int id) { return id >= FirstBullet && id <= LastBullet; }

}  // namespace Config::Items
