/*
 * Shows one banner at a time and moves on to the next after a fixed time, in an endless round.
 * Each change starts the timer for the one after it, so Prepare only has to show the first and
 * Clear has to stop the last timer.
 */
#include "ui/retired/BannerPage.h"

#include <iterator>

#include "core/resource/ResManager.h"
#include "device/services/AppServices.h"
#include "ui/bindings/BannerUI.h"
#include "ui/framework/widget/ButtonExtension.h"

namespace UI::SpecialBonus {
namespace {

constexpr float DelayTime = 28;  // seconds from one game to the next

struct Game {
    const char* sprite;
    const char* link;  // its page in the store; none while it has no such page
};
constexpr Game Games[] = {{"BannerAlbum", nullptr}, {"BannerFlower", nullptr}, {"BannerMine", nullptr}, {"BannerRace", nullptr}};

}  // namespace

void BannerPage::Init() {
    ui_ = Get<BannerUI>();
    constexpr auto Silent = static_cast<Sound::SoundIndex>(9999);
    Extension::ButtonExtension::AddListener(
        ui_->BannerBtn, [this] { OnBtnClicked(); }, Silent, Logic::VibrateLevel::None);
}

void BannerPage::Prepare(const PageArgs& args) {
    GamePage::Prepare(args);
    IsShowAnim = false;
    ChangeBannerImage(0, true);
}

void BannerPage::Clear() {
    GamePage::Clear();
    // Without this the waiting timer would go on changing the banner after the page is cleared.
    delay_.Kill();
}

void BannerPage::ChangeBannerImage(int game, bool isFirst) {
    // curGame_ starts as 0, so the first banner would be taken for the current one without
    // isFirst.
    if (game == curGame_ && !isFirst) return;
    curGame_ = game;
    Resource::ResManager::LoadBannerSprite(ui_->BannerImg, Games[game].sprite);
    // After index 3 comes 0 again.
    int next = (game + 1) % static_cast<int>(std::size(Games));
    delay_ = Engine::Timer(DelayTime, [this, next] { ChangeBannerImage(next, false); }).SetOwner(GetNode());
}

void BannerPage::OnBtnClicked() const {
    if (const char* link = Games[curGame_].link) Device::OpenInBrowser(link);
}

}  // namespace UI::SpecialBonus
