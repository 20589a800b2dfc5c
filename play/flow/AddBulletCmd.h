#pragma once

#include "play/model/GridData.h"
#include "play/model/TimedCmd.h"
#include "tools/GameRecord.h"

// Special bullets come into the launcher in front of all others: from the player's
// stock, or won on the board.
namespace Logic::Play::PlayCmd {

struct SpecialBullet {
    Data::Play::BulletRararaType Type;
    Data::Play::ElementType Element;
    int ItemId;  // in the item table and in reports
    TurnType Turn;

    static const SpecialBullet* Get(Data::Play::BulletRararaType type);  // none for None
    void PushToLauncher() const;
};

// One from the stock. The filler is three bubbles in colours that the launcher lacks.
class AddBulletCmd : public TimedCmd {
public:
    void Init(Data::Play::BulletRararaType type, bool force);  // forced: nothing is taken from the stock
    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;

private:
    bool IsFiller() const { return type_ == Data::Play::BulletRararaType::RararaFiller; }
    void TakeFromStock();
    void DealThreeRarara();
    void ShowFiller();

    Data::Play::BulletRararaType type_{};
    bool force_ = false;
    bool isTaken_ = false;  // one less in the stock
    int oldBulletNum_ = 0, newBulletNum_ = 0;
    int shown_ = 0;  // steps of the filler's display
    Data::Play::Grid::ElementList queue_;
};

// One that was won in this round. Nothing is added when the launcher is full.
class RandomAddBulletCmd : public TimedCmd {
public:
    void Init(bool random, Data::Play::BulletRararaType type, int index);
    void OnExecute() override;
    void OnViewExecute() override;

private:
    void FlyToPanel();
    void ClearStayBullet();

    Data::Play::BulletRararaType type_{};
    bool isRandom_ = false;
    bool isFull_ = false;
    int index_ = 0;  // among the bullets won
    Data::Play::Grid::ElementList queue_;
};

}  // namespace Logic::Play::PlayCmd
