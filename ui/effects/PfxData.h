#pragma once

#include <string>

#include "core/pool/Pool.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "play/model/PlayTypes.h"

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

struct ChangeSpritePfxData : Base::PfxDataBase {
    std::string AtlasPath, SpriteName;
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

struct IntPfxData : Base::PfxDataBase {
    int value = 0;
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
    std::string ElementIcon, ElementNameKey;
    void DataReset() override {
        ElementIcon.clear();
        ElementNameKey.clear();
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

struct ScorePfxData : Base::PfxDataBase {
    Color FontColor, OutlineColor;
    int Score = 0;
    void DataReset() override {
        FontColor = OutlineColor = {};
        Score = 0;
    }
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

}  // namespace View::Effect::Pfx::PfxData
