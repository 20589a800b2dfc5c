/*
 * Fills an effect request with sample values for its kind, so that the effect has something to
 * show when no game asks for it. FillLikeACaller looks the kind up in one table and runs the fill
 * function of each row that lists it. A fill writes the ends of a flight into the request itself,
 * takes a data object of a matching type from the factory, or does both. The fills read AssetPath
 * and Duration, so the caller must have set these before. A kind that no row lists leaves the
 * request as it came.
 */
#include "tools/EffectSamples.h"

#include <algorithm>
#include <vector>

namespace View::PfxPreview {

using namespace Effect::Pfx;
using namespace Effect::Pfx::PfxData;
using Base::PfxInfo;

namespace {

using enum PfxType;
using Data::Play::ItemColor;

// One row of the table: the kinds that share a fill. The fill is a plain function pointer, so its
// lambda can capture nothing and has to take what it needs from the request.
struct Sample {
    std::vector<PfxType> kinds;
    void (*fill)(PfxInfo&);
};

// Takes a T from the factory, hangs it into the request and returns it by reference, so that a
// fill can go on writing to the object that the request now holds. A second call for the same
// request would replace the first object, so a fill that sets several members keeps the reference.
template <class T>
T& Data(PfxInfo& info) {
    auto data = Base::PfxDataFactory::Pop<T>();
    info.Data = data;
    return *data;
}

// A slanting path through the origin, from lower left to upper right. It has the signature of a
// fill, so it stands in the table by itself and also serves as a step inside other fills.
void Fly(PfxInfo& info) {
    info.OriginPos = {-2, -1.5f};
    info.TargetPos = {2, 1.5f};
}

// A kind may stand in more than one row, and then the fills add up. OctopusFallPfx does: its first
// row gives it the data but no path, since only OctopusFlyPfx flies there, and the later row with
// the bare Fly adds the path. Two rows that both call Data would not add up, as the later object
// would win.
const Sample Samples[] = {
    {{ElfFly, RandomBombFlyPfx, RainbowFlyPfx},
     [](PfxInfo& info) {
         info.OriginPos = {-2, -1};
         auto& flight = Data<TargetPfxData>(info);
         // The end of this flight goes into the data; TargetPos of the request is left alone.
         flight.Target = {2, 1};
         flight.CircleStrength = 1;
         flight.RotateStrength = 1;
     }},
    {{GameStartStarFlyPfx, MagicRainbowFly, MagicRainbowFlyRed, MagicRainbowFlyYellow, MagicRainbowFlyBlue, MagicRainbowFlyGreen},
     [](PfxInfo& info) {
         Fly(info);
         // The way from start to end of Fly: 2 - (-2) = 4 across and 1.5 - (-1.5) = 3 up. Change
         // it together with the ends in Fly.
         Data<RandomPosPfxData>(info).Dir = {4, 3};
     }},
    {{LaserItemPfx, ArrowLaserPfx, ChainBombFlyPfx, DirectChainFlyPfx, DirectChainBrokenPfx},
     [](PfxInfo& info) {
         // The two kinds named here get the beam data but no path, so their positions stay as the
         // caller set them.
         if (info.AssetPath != ChainBombFlyPfx && info.AssetPath != DirectChainBrokenPfx) Fly(info);
         auto& beam = Data<AnglePfxData>(info);
         beam.Z = -53;
         // Copied, not linked: a Duration that is set after the fill does not reach the data.
         beam.PfxTime = info.Duration;
     }},
    {{OctopusFlyPfx, OctopusBrokenPfx, OctopusFallPfx},
     [](PfxInfo& info) {
         if (info.AssetPath == OctopusFlyPfx) Fly(info);
         auto& ink = Data<OctopusPfxData>(info);
         ink.Color = ItemColor::Green;
         ink.Z = -53;
         ink.PfxTime = info.Duration;
     }},
    {{BombItemPfx},
     [](PfxInfo& info) {
         Fly(info);
         // The plain base type is enough, since only the time is handed over.
         Data<Base::PfxDataBase>(info).PfxTime = info.Duration;
     }},
    {{PotFlyPfx,          BigPotFlyPfx,    PacManPfx,          FrogFallPfx,           SmokeBarFlyPfx,    ScholarSheepFlyPfx,
      RabbitFallPfx,      PeacockFlyPfx,   PufferFishPfx,      DevilFlyPfx,           RandomPaintFlyPfx, OctopusFallPfx,
      DirectChainFallPfx, SmokeBarMovePfx, SmokeMovePfx,       GetBulletSmallBombPfx, GetBulletChainPfx, GetBulletElfPfx,
      GetBulletLaserPfx,  CoinPfx,         CoinFlyWithoutAnim, MagicStarsPfx,         StarFlyPfx},
     Fly},
    {{BlackHolePfx},
     [](PfxInfo& info) {
         auto& prey = Data<BlackHolePfxData>(info);
         prey.ColorPath = "ElementRed";
         prey.Vec3 = {-1.5f, 1};
     }},
    {{OverRararaPfx},
     [](PfxInfo& info) {
         Fly(info);
         Data<MsgPfxData>(info).Msg = "ElementBlue";
     }},
    {{GameStartBrushPfx}, [](PfxInfo& info) { Data<GameStartBrushPfxData>(info).PfxColor = ItemColor::Blue; }},
    {{PuzzleJumpPfx, GetPuzzlePfx},
     [](PfxInfo& info) {
         // PuzzleJumpPfx gets the same piece but stays where the caller put it.
         if (info.AssetPath == GetPuzzlePfx) Fly(info);
         auto& piece = Data<PuzzlePfxData>(info);
         piece.IsPlayAnim = true;
         piece.PuzzleType = Data::Play::PuzzleType::Jigsaw;
     }},
    {{GetScorePfx, LastMoveWarningPfx, LastMoveAlarmingPfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 5; }},
    {{MagicGiftPfx, WordErrorPfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 3; }},
    {{FeedPetFoodPfx, RabbitBulletFly},
     [](PfxInfo& info) {
         Fly(info);
         // The rows with IntPfxData differ in the number, and this one also in having a path.
         Data<IntPfxData>(info).value = 4;
     }},
    {{NoInternetPfx, CommonToastPfx}, [](PfxInfo& info) { Data<IntPfxData>(info).value = 548; }},
    {{MinerGetScorePfx},
     [](PfxInfo& info) {
         auto& score = Data<ScorePfxData>(info);
         score.Score = 5;
         score.FontColor = {1, 0.882353f, 0, 1};
         score.OutlineColor = {0.670588f, 0.34902f, 0.098039f, 1};
     }},
    {{GoalPfx},
     [](PfxInfo& info) {
         info.IgnoreScale = true;
         Data<GoalPfxData>(info).Text = "4";
     }},
    {{NewElementPfx},
     [](PfxInfo& info) {
         auto& element = Data<NewElementPfxData>(info);
         element.ElementIcon = "HintFrog";
         element.ElementNameKey = "2334";
         element.ElementInfoKey = "2384";
     }},
    {{GameAddMovePfx},
     [](PfxInfo& info) {
         auto& moves = Data<GameAddMovePfxData>(info);
         moves.AddMoveNum = 9;
         moves.IsPlayParc = true;
     }},
    {{GetPropsPfx},
     [](PfxInfo& info) {
         auto& reward = Data<SimpleRewardPfxData>(info);
         reward.RewardId = 3;
         reward.RewardNum = 3;
     }},
    {{MessagePfx}, [](PfxInfo& info) { Data<MsgPfxData>(info).Msg = "Tap to use the Rainbow bomb"; }},
    {{TipPfx}, [](PfxInfo& info) { Data<MsgPfxData>(info).Msg = "548"; }},
    {{GetStarPfx},
     [](PfxInfo& info) {
         // As with the first row, the end lies in the data and not in the request.
         Data<GetStarPfxData>(info).endPos = {-2, 2};
     }},
    {{RabbitBullet},
     [](PfxInfo& info) {
         auto& icon = Data<ChangeSpritePfxData>(info);
         icon.AtlasPath = "Atlas/CommonUI";
         icon.SpriteName = "IconBulletElf";
     }},
    {{SimpleGetAwardPfx},
     [](PfxInfo& info) {
         auto& award = Data<SimpleGetAwardPfxData>(info);
         award.Atlas = "Atlas/CommonUI";
         award.Image = "IconCoin";
         award.Num = 100;
     }},
    {{WordGameWinPfx},
     [](PfxInfo& info) {
         Data<WordGameWinPfxData>(info).Words = {3, 17, 4, 0, 12};
     }},
    {{JigsawItemNew, JigsawItemDuplicate},
     [](PfxInfo& info) {
         auto& card = Data<JigsawItemPfxData>(info);
         card.Round = 1;
         card.PieceId = 7;
         card.CoinNum = 15;
     }},
    {{FavoriteItemPfx, JigsawItemFly},
     [](PfxInfo& info) {
         // These kinds show a piece as the row above does, but they travel and take another data
         // type, without coins.
         Fly(info);
         auto& piece = Data<JigsawPfxData>(info);
         piece.Round = 1;
         piece.PieceId = 7;
     }},
    {{GuideFingerPress, GuideFingerPressItem}, [](PfxInfo& info) { Data<GuideFingerPfxData>(info).ScaleX = 1.2f; }},
};

}  // namespace

// Goes through the whole table and does not stop at the first hit, because a later row may add to
// what an earlier one set. Rows therefore take effect in the order of the table.
void FillLikeACaller(PfxInfo& info) {
    for (const Sample& sample : Samples) {
        if (std::ranges::find(sample.kinds, info.AssetPath) != sample.kinds.end()) sample.fill(info);
    }
}

}  // namespace View::PfxPreview
