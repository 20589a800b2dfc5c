#pragma once

#include <vector>

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"
#include "ui/events/bonus/SpecialLevelPages.h"

namespace UI {

class DailyPuzzleFailUI;
class DailyPuzzleGamePlayUI;

namespace DailyPuzzle {

// A place for one letter of the word; the letter shows once it is found.
class DailyPuzzleWordItem : public Engine::Component {
public:
    Engine::Image* GetWordImage() const { return wordImage_.Get(); }
    Engine::Node* GetWordBlock() const { return wordBlock_.Get(); }
    Engine::ClipPlayer* GetAnimation() const { return singleCollectionAnim_.Get(); }

    template <class V>
    void Fields(V& v) {
        v("letter", wordImage_);
        v("block", wordBlock_);
        v("animation", singleCollectionAnim_);
    }

private:
    Engine::Handle<Engine::Image> wordImage_;
    Engine::Handle<Engine::Node> wordBlock_;
    Engine::Handle<Engine::ClipPlayer> singleCollectionAnim_;
};

// The word of the level over its board: letters fly to their places as they are freed. It
// makes way for the aim.
class DailyPuzzleGamePlayPage : public GamePage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }

private:
    void WordFly(Engine::Vec3 start, int letter);
    std::vector<std::size_t> FindWordPosition(int letter);  // those still empty
    void FlyTo(std::size_t place, Engine::Vec3 start);
    void Celebrate();
    void SetTranslucent(bool isTranslucent);
    void ShowAllOnWin();

    DailyPuzzleGamePlayUI* ui_ = nullptr;
    Core::PageEvents events_;
    std::vector<DailyPuzzleWordItem*> items_;
    std::vector<int> words_;         // the letter at each place, 0 for A
    std::vector<bool> isCollected_;  // or on its way
    std::size_t flyWordCount_ = 0;
    float eachWordDelay_ = 0;  // seconds that the next letter waits
};

// Lost: how much of the word was found.
class DailyPuzzleFailPage : public SpecialBonus::SpecialLostPage {
protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;

private:
    DailyPuzzleFailUI* ui_ = nullptr;
};

}  // namespace DailyPuzzle
}  // namespace UI
