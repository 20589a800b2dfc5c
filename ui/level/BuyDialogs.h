#pragma once

#include "progress/booster/BoosterDataDefine.h"
#include "progress/bullet/BulletDataManager.h"
#include "ui/level/CoinDialog.h"

// Small dialogs that sell what the player has just tapped and doesn't have.
namespace UI {

class GetBulletByWatchAdUI;
class GetPropsByCoinUI;

namespace GetPropsByCoin {

// Boosters for the next level. Opened with: the kind of goods; the booster; its price; what
// it does and its name, translated; how many there are; whether the last level was lost.
class GetPropsByCoinPage : public Level::CoinDialog {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    ShopSource Source() const override { return source_; }

private:
    using GameStartEffect = Data::Booster::BoosterDataDefine::GameStartEffect;
    void OnAdBtnClick();

    GetPropsByCoinUI* ui_ = nullptr;
    GameStartEffect boosterType_{};
    int price_ = 0;
    ShopSource source_{};
};

}  // namespace GetPropsByCoin

namespace GetBulletByWatchAd {

// Three special bullets of the kind that it is opened with. They fly to their button.
class GetBulletByWatchAdPage : public Level::CoinDialog {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    ShopSource Source() const override;

private:
    using BulletRararaType = Data::Play::BulletRararaType;
    void OnAdBtnClick();
    void OnCloseBtnClick();

    GetBulletByWatchAdUI* ui_ = nullptr;
    BulletRararaType curBulletType_{};
    int bulletPrice_ = 0;
    Engine::Vec3 flyEnd_;
};

}  // namespace GetBulletByWatchAd
}  // namespace UI
