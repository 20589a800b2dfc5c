#pragma once

#include "play/model/TimedCmd.h"

namespace Logic::Play::PlayCmd {

// A game is lost: the level's page shows it, then the page of its kind opens behind an
// advertisement. Until then nothing may be pressed. The command does not end before.
class FailCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;
    void OnViewUpdate() override;
    void Break() override;
    void Clear() override;

protected:
    virtual int Stars() const { return 0; }  // for reports
    virtual bool LocksButtons() const { return true; }
    virtual void ShowResult() = 0;

    float radius_ = 0;  // of the bubbles that the level was played with

private:
    void Finish();

    bool isAsked_ = false;  // for the advertisement
    bool isOver_ = false;   // the page has come, or none will: the level had ended before, or was broken off
};

// A main level: the player may try again at once.
class GameEndFailCmd : public FailCmd {
    int Stars() const override;
    void ShowResult() override;
};

// The player leaves the level, whatever its kind, for the home screens.
class GameEndForceFailCmd : public TimedCmd {
public:
    void OnExecute() override;
    void OnViewExecute() override;

private:
    int lastLine_ = 0;  // where the board was
};

}  // namespace Logic::Play::PlayCmd
