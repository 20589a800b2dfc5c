#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/MeshEffect.h"
#include "engine/ui/Selectable.h"
#include "events/contest/WeeklyRankDataManager.h"
#include "ui/framework/label/LangText.h"

namespace UI::WeeklyContest {

using Data::WeeklyRank::ProgressCompareInfo;

// Somebody on the board of the contest: name, first letter on a ball of an own colour, and
// wins. Beside the player's name stands a button to change it.
class WeeklyContestItem : public Engine::Component {
public:
    virtual void UpdateItem(const ProgressCompareInfo& entry, int rank);
    bool IsSelf() const { return isSelf_; }

    template <class V>
    void Fields(V& v) {
        v("name", nameText_);
        v("letters", simpleNameTexts_);
        v("avatars", avatars_);
        v("score", scoreText_);
        v("rename", inputNameBtn_);
    }

protected:
    void OnCreate() override;
    void OnDestroy() override;

    Engine::Handle<Extension::LangText> nameText_, scoreText_;

private:
    void ShowName(const std::string& name);
    void ChangeName(std::string name);

    std::vector<Engine::Handle<Extension::LangText>> simpleNameTexts_;
    std::vector<Engine::Handle<Engine::Image>> avatars_;
    Engine::Handle<Engine::Button> inputNameBtn_;
    bool isSelf_ = false;
};

// One of the three on the podium.
class WeeklyContestTopItem : public WeeklyContestItem {
public:
    void UpdateItem(const ProgressCompareInfo& entry, int rank) override;
    void CreateEffect();  // the player stands here

    template <class V>
    void Fields(V& v) {
        WeeklyContestItem::Fields(v);
        v("select", selectBg_);
        v("effect", effectPos_);
    }

private:
    Engine::Handle<Engine::Node> selectBg_, effectPos_;
};

// A row of the list below it. It stands where its place is.
class WeeklyContestBottomItem : public WeeklyContestItem {
public:
    void UpdateItem(const ProgressCompareInfo& entry, int rank) override;
    int Rank() const { return rank_; }
    int Score() const { return score_; }

    void DropItem(int places, int count);  // moves down, or up below 0, while the player passes so many rows
    void ArriveAt(int rank);               // the player has come there
    void RefreshItemOut();                 // the board leaves, one row after another,
    void RefreshItemIn();                  // and comes

    template <class V>
    void Fields(V& v) {
        WeeklyContestItem::Fields(v);
        v("rank", rankText_);
        v("back", itemBg_);
        v("cup", goldCupBg_);
        v("outline", scoreTextOutline_);
    }

private:
    void SetRank(int rank);

    Engine::Handle<Extension::LangText> rankText_;
    Engine::Handle<Engine::Image> itemBg_, goldCupBg_;
    Engine::Handle<Engine::Outline> scoreTextOutline_;
    int rank_ = 0, score_ = 0;
};

}  // namespace UI::WeeklyContest
