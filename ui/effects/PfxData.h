#pragma once

#include <string>
#include <vector>

#include "core/config/TableEnums.h"
#include "core/pool/Pool.h"
#include "engine/base/Math.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Object.h"
#include "play/model/PlayTypes.h"
#include "play/view/CelebrationConfig.h"

namespace View::Play {
class ElementView;
}

// What the code of some effects wants to know. Taken from the factory, filled, and
// hung on a request, which returns it:
//
//   auto score = PfxDataFactory::Pop<PfxData::IntPfxData>();
//   score->value = 100;
//   info->Data = score;
namespace View::Effect::Pfx::Base {

class PfxDataBase : public ::Pool::PoolInfo {
public:
    float PfxTime = 0;  // seconds after which part of the effect hides

    virtual void DataReset() {}  // before it is handed out again
    virtual void Init() {}       // once, when it is new
};

class PfxDataFactory {
public:
    template <class T>
    static ::Pool::Ref<T> Pop() {
        if (::Pool::Ref<T> data = pool_.Pop<T>()) {
            data->DataReset();
            return data;
        }
        auto data = ::Pool::Make<T>();
        data->Init();
        return data;
    }
    static void Push(::Pool::Ref<PfxDataBase> data) { pool_.Push(std::move(data)); }

private:
    static inline ::Pool::TypePool<PfxDataBase> pool_{32};
};

}  // namespace View::Effect::Pfx::Base

namespace View::Effect::Pfx::PfxData {

using Data::Play::ItemColor;
using Engine::Color;
using Engine::Vec3;

struct AnglePfxData : Base::PfxDataBase {
    float X = 0, Y = 0, Z = 0;  // degrees
    void DataReset() override { X = Y = Z = 0; }
};

struct AnimationPfxData : Base::PfxDataBase {
    bool isPlayAnim = false;
};

struct BlackHolePfxData : Base::PfxDataBase {
    Engine::Vec3 Vec3;      // the point that it pulls towards
    std::string ColorPath;  // sprite of the swallowed colour
    Engine::Handle<Play::ElementView> View;
    float Scale = 0;
    void DataReset() override {
        View = nullptr;
        Scale = -1;
    }
};

struct BlackMaskPfxData : Base::PfxDataBase {
    float FadeTime = 0, Duration = 0;  // seconds; the duration counts both fades
    void DataReset() override { FadeTime = Duration = 0; }
};

struct ChangeIconPfxData : Base::PfxDataBase {
    bool IsTreasure = false;
    int Id = 0;  // of an item, or of a treasure in the mine
    void DataReset() override {
        IsTreasure = false;
        Id = 0;
    }
};

struct EventPiecePfxData : Base::PfxDataBase {
    Engine::SpriteRef (*Sprite)() = nullptr;
};

struct ChangeSpritePfxData : Base::PfxDataBase {
    std::string AtlasPath, SpriteName;
};

struct FireworksPfxData : Base::PfxDataBase {
    Play::FireworkConfig Config;
};

struct GameAddMovePfxData : Base::PfxDataBase {
    int AddMoveNum = 0;
    bool IsPlayParc = false, IsFly = false;
    void DataReset() override {
        AddMoveNum = 0;
        IsPlayParc = IsFly = false;
    }
};

struct GameStartBrushPfxData : Base::PfxDataBase {
    ItemColor PfxColor = ItemColor::Red;
    bool IsLeft = true;
    void DataReset() override {
        PfxColor = ItemColor::Red;
        IsLeft = true;
    }
};

struct GetStarPfxData : Base::PfxDataBase {
    Vec3 endPos;                          // of the star on the score bar
    Engine::Handle<Engine::Node> starOb;  // its lit picture
    void DataReset() override { endPos = {}; }
};

struct GoalPfxData : Base::PfxDataBase {
    Data::Level::LevelMode Diff = Data::Level::LevelMode::Easy;
    std::string Text;  // key of a text
    void DataReset() override {
        Diff = Data::Level::LevelMode::Easy;
        Text.clear();
    }
};

struct GuideFingerPfxData : Base::PfxDataBase {
    float ScaleX = 2, ScaleY = 2;
    bool HandHide = false;
    void DataReset() override {
        ScaleX = ScaleY = 2;
        HandHide = false;
    }
};

// A text key, an item, a kind or a count: each effect tells.
struct IntPfxData : Base::PfxDataBase {
    int value = 0;
};

struct JigsawItemPfxData : Base::PfxDataBase {
    int Round = 0, PieceId = 0;
    std::string Anim;  // the clip to play
    int CoinNum = 0;
    void DataReset() override {
        Round = PieceId = CoinNum = 0;
        Anim.clear();
    }
};

struct JigsawPfxData : Base::PfxDataBase {
    int Round = 0, PieceId = 0;
    void DataReset() override { Round = PieceId = 0; }
};

struct MinerChestPfxData : Base::PfxDataBase {
    bool IsTreasure = false;
    int RewardId = 0, RewardNum = 0;
};

struct MsgPfxData : Base::PfxDataBase {
    std::string Msg;
    int Size = 0;
    Color FontColor{0, 0, 0, 0};
    void DataReset() override {
        Msg.clear();
        FontColor = {0, 0, 0, 0};
    }
};

struct NewElementPfxData : Base::PfxDataBase {
    std::string ElementIcon, ElementNameKey, ElementInfoKey;
    void DataReset() override {
        ElementIcon.clear();
        ElementNameKey.clear();
        ElementInfoKey.clear();
    }
};

struct OctopusPfxData : Base::PfxDataBase {
    ItemColor Color = ItemColor::None;
    float X = 0, Y = 0, Z = 0;  // degrees
    void DataReset() override {
        Color = ItemColor::Red;
        X = Y = Z = 0;
    }
};

struct PuzzlePfxData : Base::PfxDataBase {
    bool IsPlayAnim = false;
    Data::Play::PuzzleType PuzzleType = Data::Play::PuzzleType::None;
};

struct RandomPosPfxData : Base::PfxDataBase {
    Vec3 Dir;
    void DataReset() override { Dir = {}; }
};

struct RibbonPfxData : Base::PfxDataBase {
    Play::RibbonConfig Config;
};

struct ScorePfxData : Base::PfxDataBase {
    Color FontColor, OutlineColor;
    int Score = 0;
    void DataReset() override {
        FontColor = OutlineColor = {};
        Score = 0;
    }
};

struct SimpleGetAwardPfxData : Base::PfxDataBase {
    std::string Atlas, Image;
    int Num = 0;
    void DataReset() override {
        Atlas.clear();
        Image.clear();
        Num = 0;
    }
};

struct SimpleRewardPfxData : Base::PfxDataBase {
    int RewardId = 0, RewardNum = 0;  // an item and its count
    void DataReset() override { RewardId = RewardNum = 0; }
};

struct TargetPfxData : Base::PfxDataBase {
    Vec3 Target;
    float CircleStrength = 0, RotateStrength = 0;
    bool IsLocal = false;
    void DataReset() override {
        Target = {};
        CircleStrength = RotateStrength = 1;
        IsLocal = false;
    }
};

// A row of the weekly contest climbs the list.
struct WeeklyContestItemFlyPfxData : Base::PfxDataBase {
    int Rank = 0, Score = 0;
    float EndPos = 0;
    int EndRank = 0, Count = 0;  // where it arrives, and over how many rows
    void DataReset() override {
        Rank = Score = EndRank = Count = 0;
        EndPos = 0;
    }
};

struct WordGameWinPfxData : Base::PfxDataBase {
    std::vector<int> Words;  // letters by their number
    void DataReset() override { Words.clear(); }
};

}  // namespace View::Effect::Pfx::PfxData
