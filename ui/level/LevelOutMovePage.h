#pragma once

#include "play/model/PlayTypes.h"
#include "ui/level/CoinDialog.h"

namespace UI {

class LevelOutMoveUI;

namespace Level {

// The moves of a level are used up: more of them for coins, for an ad, or the level is
// lost. Opened with whether coins fill up the bomb too, and the laser; the id of the ad's
// showing; how many moves there are; and what they may be paid with. The play controller
// does what is chosen and closes the dialog.
class LevelOutMovePage : public CoinDialog {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void Clear() override;
    ShopSource Source() const override;

private:
    using OutMoveType = Data::Play::Game::OutMoveType;

    void ShowRest();
    void ShowOffer(bool hasBomb, bool hasLaser, int moves);
    void ShowDifficulty();
    bool IsForCoins() const { return type_ == OutMoveType::CoinAndAd || type_ == OutMoveType::Coin; }

    void OnClickAddMove();
    void OnClickWatchAd();
    void OnBtnCloseClicked();

    LevelOutMoveUI* ui_ = nullptr;
    OutMoveType type_ = OutMoveType::None;
};

}  // namespace Level
}  // namespace UI
