/*
 * Sends each request to one of two pages, which play it. With UseBuffer set, requests first wait
 * in a queue, and OnUpdate lets a limited number out per frame; a forced one skips the queue.
 * CreateUi has to run before that, since without its page a request is not shown. Effects that are
 * a single clip take another path: PlayAnimPfx runs them itself, with nodes from a cache of its
 * own, so the calls that find, end or clear requests do not reach them.
 */
#include "ui/effects/PfxManager.h"

#include "core/log/Log.h"
#include "core/resource/ResManager.h"
#include "engine/motion/ClipPlayer.h"
#include "ui/effects/EffectSender.h"
#include "ui/effects/GamePfxPage.h"
#include "ui/effects/PfxDefine.h"
#include "ui/framework/UIManager.h"

namespace View::Effect::Pfx {
namespace {

using Engine::Node;

// Out of the buffer, in one frame: requests, and those among them whose node has to be made.
constexpr int Num = 20, LoadNum = 5;

// Ends a request that no page has taken. The data is detached before it goes back, so the resting
// request holds no reference to something that may already serve another.
void Drop(PfxManager::InfoRef info) {
    info->InBuffer = false;
    info->Finish = true;
    Base::PfxDataFactory::Push(std::exchange(info->Data, nullptr));
    Base::PfxInfoFactory::Push(std::move(info));
}

}  // namespace

void PfxManager::CreateUi() {
    auto open = [](UI::UIType type) {
        UI::UIManager::Instance()->OpenPage(type);
        return UI::UIManager::Instance()->GetPage<Page>(type);
    };
    playPfxPage_ = open(UI::UIType::PlayPfx);
    defaultPfxPage_ = open(UI::UIType::EffectPfx);
}

Engine::Routine PfxManager::LoadTemplates() {
    constexpr int PerFrame = 12;
    // Waits a frame after each kind whose number divides by 12, to spread the loading. Kinds added
    // after WeeklyContestItemPfx are not loaded ahead unless this bound moves.
    for (int kind = static_cast<int>(PfxType::MatchRed); kind <= static_cast<int>(PfxType::WeeklyContestItemPfx); ++kind) {
        std::string path = PfxDefine::PfxPath(static_cast<PfxType>(kind));
        if (auto effect = Engine::Resources::Load<Engine::Template>(path)) templates_.push_back(std::move(effect));
        if (kind % PerFrame == 0) co_await Engine::NextFrame();
    }
}

Engine::Node* PfxManager::PlayParent() const { return playPfxPage_ ? &playPfxPage_->World() : nullptr; }

Engine::Node* PfxManager::DefaultParent() const { return defaultPfxPage_ ? &defaultPfxPage_->World() : nullptr; }

void PfxManager::ShowEffect(InfoRef info, bool force) {
    // A request already waiting is ignored, so the queue holds it once at most.
    if (!info || info->InBuffer) return;
    if (UseBuffer && !force) {
        info->InBuffer = true;
        buffer_.push_back(std::move(info));
    } else if (Page* page = PageOf(info)) {
        page->ShowEffect(std::move(info));
    }
}

void PfxManager::OnUpdate() {
    // Stops at whichever limit comes first. With 12 waiting and the first five in need of new
    // nodes, five leave and seven stay; if kept nodes serve them all, the 12 leave together.
    // Dropped requests count as taken, not as made.
    for (int taken = 0, made = 0; taken < Num && made < LoadNum && !buffer_.empty(); ++taken) {
        InfoRef info = std::move(buffer_.front());
        buffer_.pop_front();
        info->InBuffer = false;
        Page* page = PageOf(info);
        if (info->Finish || !page) Drop(std::move(info));
        else if (page->ShowEffect(std::move(info))) ++made;
    }
}

Engine::Node* PfxManager::GetEffect(const InfoRef& info) const {
    Page* page = PageOf(info);
    return page ? page->GetEffect(info) : nullptr;
}

void PfxManager::RemoveEffect(const InfoRef& info) {
    // No page knows a waiting request yet. The mark makes OnUpdate drop it when its turn comes.
    if (info && info->InBuffer) info->Finish = true;
    else if (Page* page = PageOf(info)) page->RemoveEffect(info);
}

void PfxManager::BreakEffect(const InfoRef& info) {
    if (info && info->InBuffer) info->Finish = true;
    else if (Page* page = PageOf(info)) page->BreakEffect(info);
}

void PfxManager::EffectShow(const InfoRef& info, bool isPlayEffect) {
    if (Page* page = GetPage(isPlayEffect)) page->EffectShow(info);
}

void PfxManager::EffectHide(const InfoRef& info, bool isPlayEffect) {
    if (Page* page = GetPage(isPlayEffect)) page->EffectHide(info);
}

void PfxManager::ClearAllPfx() {
    for (Page* page : {playPfxPage_.Get(), defaultPfxPage_.Get()}) {
        if (page) page->ClearAllPfx();
    }
    // The queue is emptied before the loop, so a request added meanwhile lands in the new queue
    // and does not disturb this walk.
    for (InfoRef& info : std::exchange(buffer_, {})) Drop(std::move(info));
}

void PfxManager::RemoveGc(bool play, bool ui, bool isBeforeAd) {
    if (play && playPfxPage_) playPfxPage_->RemoveGc(isBeforeAd);
    if (ui && defaultPfxPage_) defaultPfxPage_->RemoveGc(isBeforeAd);
}

int PfxManager::GetEffectPreloadCount(bool isPlay, PfxType kind) const {
    Page* page = GetPage(isPlay);
    return page ? page->GetPfxViewPreloadCount(kind) : 0;
}

void PfxManager::PreloadView(bool isPlay, PfxType kind) {
    if (Page* page = GetPage(isPlay)) page->PreloadPfxView(kind);
}

// --- Effects that are one clip

Engine::Routine PfxManager::PlayAnimPfx(AnimPfxInfo info) {
    if (info.DelayTime > 0) co_await Engine::Seconds(info.DelayTime);
    if (!playPfxPage_ || !defaultPfxPage_) co_return;
    Engine::Handle<Node> node = PopAnimPfx(info.PfxType);
    if (!node) co_return;
    if (info.Parent) node->SetParent(info.Parent.Get(), Engine::Keep::World);
    // Start and target both take their depth from here; the z in the request is ignored.
    float depth = DefaultParent()->Position().z;
    node->SetPosition({info.OriginPos.XY(), depth});
    node->Get<EffectSender>()->Listen(info);

    auto* clips = node->Get<Engine::ClipPlayer>();
    clips->Play(info.AnimName);
    float duration = clips->Length();
    if (info.TargetPos != Engine::Vec3{}) MoveTo(*node, {info.TargetPos.XY(), depth}, duration);
    co_await Engine::Seconds(duration);
    // The clip tells its last moment late in the frame, and may reach it one frame after the clock.
    co_await Engine::NextFrame();
    co_await Engine::EndOfFrame();
    if (node) PushAnimPfx(info.PfxType, *node);
}

Node* PfxManager::PopAnimPfx(PfxType kind) {
    if (Node* kept = animPfxCache_.Pop(static_cast<int>(kind))) return kept;
    std::string path = PfxDefine::PfxPath(kind);
    auto* stored = Resource::ResManager::Load<EffectSender>(path);
    // Both components are checked on the stored template, before a node is made, because
    // PlayAnimPfx uses them without asking.
    if (stored && stored->Get<Engine::ClipPlayer>()) return Engine::Template::Make(path, PlayParent());
    Log::D::Error("[PfxManager] {0} is not exist", Engine::EnumName(kind));
    return nullptr;
}

void PfxManager::PushAnimPfx(PfxType kind, Node& node) {
    // Comes first, or a move still under way would go on shifting a node that is kept or already
    // playing again.
    KillTweens(node);
    node.Get<EffectSender>()->Release();
    node.SetParent(PlayParent(), Engine::Keep::World);  // its parent may be a page that is removed
    animPfxCache_.Push(static_cast<int>(kind), &node);
}

}  // namespace View::Effect::Pfx
