/*
 * Holds the root of a shown level and the short-lived records that one board command leaves for
 * the next. OnCreate registers the instance, scales the root and puts the grid, the background and
 * a still panel below it; later calls reach both views through their own instances. Effects are
 * popped from a factory, filled in and handed to PfxManager. A buff effect passes through two
 * maps: it is added to the current one, handed over when the next phase begins, looked up there,
 * and removed when that phase ends. Reload empties both maps and the letters.
 */
#include "play/view/PlayViewManager.h"

#include <algorithm>

#include "core/log/Log.h"
#include "core/logic/GameDefine.h"
#include "core/utils/TransformExtension.h"
#include "engine/base/Enum.h"
#include "engine/base/Random.h"
#include "platform/device/DeviceDefine.h"
#include "play/model/GameDataManager.h"
#include "play/view/BgView.h"
#include "play/view/GridView.h"
#include "progress/bullet/BulletDataManager.h"
#include "ui/effects/PfxManager.h"

namespace Logic::Play {
namespace {

using View::Effect::Pfx::PfxManager;
using View::Effect::Pfx::PfxType;
using View::Effect::Pfx::Base::PfxDataFactory;
using View::Effect::Pfx::Base::PfxInfoFactory;
using View::Effect::Pfx::PfxData::IntPfxData;
using View::Play::BgView;
using View::Play::GridView;

constexpr int MostBulletIcons = 5;
constexpr float BulletStayTime = 0.6f, BulletFlyTime = 0.5f;

void LogRepeated(const Data::Play::Element::ElementData& element) {
    Log::D::Error("重复添加 ： {0}", Engine::EnumName(element.GetElementType()));
}

// The maps are keyed by a non-const reference type, so a lookup with a const element has to drop
// the const. The callers here only look up or remove entries with the result; none changes the
// element through it.
Data::Play::Element::ElementData* KeyOf(const Data::Play::Element::ElementData& element) {
    return const_cast<Data::Play::Element::ElementData*>(&element);
}

// Queues both effects at once, so the arrival has to be timed by hand: with a delay of 0.4 the
// icon stays 0.6 and flies 0.5 seconds, and the arrival effect starts at 1.5. A change to either
// constant moves both.
void CreateBulletPfx(PfxType kind, Engine::Vec3 startPos, Engine::Vec3 endPos, float delay) {
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(
        kind, startPos, {.TargetPos = endPos, .Duration = BulletFlyTime, .DelayTime = delay, .StayTime = BulletStayTime}));
    PfxManager::Instance()->ShowEffect(PfxInfoFactory::Pop(
        PfxType::BulletArrivePfx, endPos, {.Duration = 0.2f, .DelayTime = delay + BulletStayTime + BulletFlyTime}));
}

}  // namespace

// --- a level

void PlayViewManager::OnCreate() {
    BecomeInstance();
    UpdateScreen();
    GridView::Create(GetNode());
    BgView::Create(GetNode());
    noMovePanel_ = Engine::Node::Create("NoMovePanel", &GetNode());
    // Takes its place from the grid, so the grid must have been created before.
    noMovePanel_->SetPosition(GridView::Instance()->GetGridPos());
}

// The board keeps its width on narrow screens, and its size on all others.
void PlayViewManager::UpdateScreen() {
    bool isTablet = Platform::Device::DeviceDefine::IsLowAspectRatio();
    // A width scale of 0.8 shrinks the board to 0.8, one of 1.2 leaves it at 1. A low aspect ratio
    // skips the width scale altogether.
    float scale = isTablet ? 1 : std::min(1.0f, GameDefine::GetMatchWidthScale());
    Utils::TransformExtension::SetScaleXY(GetNode(), scale, scale);
}

void PlayViewManager::StartGame() {
    GridView::Instance()->Reload();
    GridView::Instance()->StartGame();
    BgView::Instance()->StartGame();
}

void PlayViewManager::HidePlay() {
    GridView::Instance()->GameEnd();
    BgView::Instance()->GameEnd();
}

void PlayViewManager::Reload() {
    GetNode().SetActive(true);  // the shop over a level hides it, and may have been closed with all other pages
    StopCelebration();          // the player may have started again before it was over
    RefreshOverRararaPfx();
    GridView::Instance()->Reload();
    BuffPfxReload();
    ClearWordInfo();
    ClearErrorWordInfo();
}

// --- scores

void PlayViewManager::PlayGetScorePfx(Vec3 position, AddScoreReason reason, float delay, Call callback) {
    // It scrolls with the board.
    Engine::Handle<Engine::Node> board = &GridView::Instance()->GetHolder(View::Play::HolderId::Effect);
    auto info = PfxInfoFactory::Pop(PfxType::GetScorePfx, position, {.Parent = board, .DelayTime = delay, .IsPlayEffect = true});
    // The effect hands its node to the callback, which callers here do not need, so it is wrapped.
    // Without a callback the field is left as the factory gave it.
    if (callback) info->Callback = [callback = std::move(callback)](Engine::Node&) { callback(); };
    auto score = PfxDataFactory::Pop<IntPfxData>();
    score->value = Data::Play::Game::GameDataManager::Instance()->CalcScore(1, reason);
    info->Data = score;
    PfxManager::Instance()->ShowEffect(info);
}

// --- what buffs leave on the board

void PlayViewManager::AddBuffPfxInfo(PfxRef info, ElementData& element) { buffPfx_[&element].push_back(std::move(info)); }

// Whatever the cache still held is replaced without a RemoveEffect call; ending those effects is
// the work of ClearBuffPfxCache. The second assignment makes sure that the new phase starts with
// an empty map, whatever the move left behind.
void PlayViewManager::ClearBuffPfxInfo() {
    buffPfxCache_ = std::move(buffPfx_);
    buffPfx_ = {};
}

// Looks only at what was handed over, so an effect added in this phase is not found until
// ClearBuffPfxInfo has run. The index is the order of adding. Null means an unknown element, an
// index out of range, or a place that was added empty.
PlayViewManager::PfxRef PlayViewManager::GetBuffPfx(const ElementData& element, int index) const {
    const std::vector<PfxRef>* effects = buffPfxCache_.Find(KeyOf(element));
    return effects && index >= 0 && index < std::ssize(*effects) ? (*effects)[index] : nullptr;
}

void PlayViewManager::RemoveAll(BuffPfx& effects) {
    for (auto& [element, list] : effects) {
        for (const PfxRef& info : list) PfxManager::Instance()->RemoveEffect(info);
    }
    effects.Clear();
}

void PlayViewManager::ClearBuffPfxCache() { RemoveAll(buffPfxCache_); }

void PlayViewManager::BuffPfxReload() {
    RemoveAll(buffPfxCache_);
    RemoveAll(buffPfx_);
}

// --- letters

void PlayViewManager::AddWordInfo(ElementData& element, int letter) {
    if (!wordInfo_.Set(&element, letter)) LogRepeated(element);
}

void PlayViewManager::AddErrorWordInfo(ElementData& element, int letter) {
    // The first wrong letter stays; a second one for the same element is logged and dropped.
    if (errorWordInfo_.Has(&element)) return LogRepeated(element);
    errorWordInfo_.Set(&element, letter);
}

// The two defaults differ, so a caller must test each result against its own value for none.
int PlayViewManager::GetWordInfo(const ElementData& element) const { return wordInfo_.Get(KeyOf(element), -2); }
int PlayViewManager::GetErrorWordInfo(const ElementData& element) const { return errorWordInfo_.Get(KeyOf(element), -1); }
void PlayViewManager::RemoveWordInfo(const ElementData& element) { wordInfo_.Remove(KeyOf(element)); }
void PlayViewManager::RemoveErrorWordInfo(const ElementData& element) { errorWordInfo_.Remove(KeyOf(element)); }

// --- bullets

PlayViewManager::PfxRef PlayViewManager::GetRabbitBulletPfxByIndex(int index) const {
    return index >= 0 && index < std::ssize(rabbitBulletPfx_) ? rabbitBulletPfx_[index] : nullptr;
}

void PlayViewManager::ShowAddBulletAnimation(BulletRararaType type, int count, Vec3 startPos, Vec3 endPos) {
    PfxType kind = Data::Bullet::BulletDataManager::GetPfxTypeByBulletType(type);
    // Eight bullets show five icons, starting at 0, 0.2, 0.4, 0.6 and 0.8 seconds; the last
    // arrives at 1.9. A count of zero or less shows nothing.
    for (int i = 0; i < std::min(count, MostBulletIcons); ++i) {
        // Scatters the starts by up to one unit each way, so that the icons do not lie on top of
        // each other. They all meet at the same end.
        float x = Engine::RandomFloat(-1, 1), y = Engine::RandomFloat(-1, 1);
        CreateBulletPfx(kind, {startPos.x + x, startPos.y + y}, endPos, static_cast<float>(i) * 0.2f);
    }
}

}  // namespace Logic::Play
