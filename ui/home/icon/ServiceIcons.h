#pragma once

#include "ui/framework/label/CountdownText.h"
#include "ui/framework/label/LangText.h"
#include "ui/home/icon/GameLevelBaseIcon.h"

// The icons that are no more than a way to a page, and a few words.
namespace UI::GameLevel {

class LabelledIcon : public GameLevelBaseIcon {
public:
    template <class V>
    void Fields(V& v) {
        GameLevelBaseIcon::Fields(v);
        v("label", label_);
    }

protected:
    Engine::Handle<Extension::LangText> label_;
};

class GameLevelRemoveAdsIcon : public LabelledIcon {
protected:
    void OnInit() override { label_->Lang("861"); }
    void OnClickBtn() override;
};

class GameLevelSpecialOfferIcon : public LabelledIcon {
protected:
    void OnInit() override { label_->Lang("864"); }
    void OnClickBtn() override;
};

// Signing in keeps the progress safe. It has a place of its own on the map.
class GameLevelFacebookIcon : public GameLevelBaseIcon {
protected:
    void OnClickBtn() override;
};

// A new version is in the store. For a column of the map; today a dialog says so.
class GameLevelUpdateIcon : public GameLevelBaseIcon {
protected:
    void OnClickBtn() override;
};

class GameLevelFriendsTreasureIcon : public GameLevelBaseIcon {
public:
    void Show() override;

    template <class V>
    void Fields(V& v) {
        GameLevelBaseIcon::Fields(v);
        v("time", time_);
    }

protected:
    void OnClickBtn() override;

private:
    Engine::Handle<Extension::CountdownText> time_;
};

// What an event shows is being fetched. The map says which one.
class GameLevelDownloadIcon : public LabelledIcon {
public:
    void Show() override;

protected:
    void AddEvent() override;
    void OnClickBtn() override;

private:
    void ShowPercent();
};

// The word puzzle of the day, or when the next one comes. For a column of the map; today a dialog invites.
class GameLevelDailyBonusIcon : public GameLevelBaseIcon {
public:
    void Show() override;

    template <class V>
    void Fields(V& v) {
        GameLevelBaseIcon::Fields(v);
        v("time", time_);
        v("redDot", redDot_);
        v("solved", solved_);
        v("solvedText", solvedText_);
    }

protected:
    void OnClickBtn() override;

private:
    Engine::Handle<Engine::Node> redDot_, solved_;
    Engine::Handle<Extension::LangText> solvedText_;
    Engine::Handle<Extension::CountdownText> time_;
};

}  // namespace UI::GameLevel
