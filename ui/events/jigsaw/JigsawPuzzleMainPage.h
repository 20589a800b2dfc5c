#pragma once

#include <array>
#include <map>
#include <memory>
#include <vector>

#include "events/jigsaw/JigsawPuzzleDataMgr.h"
#include "progress/reward/CommonReward.h"
#include "ui/framework/GamePage.h"
#include "ui/framework/PageEvents.h"

namespace Engine {
class Image;
}

namespace UI {

class JigsawMainUI;

namespace JigsawPuzzle {

class FavoriteItem;

// The picture of the jigsaw. Pieces that were won since the last visit lie in the tray below
// it, and fly to their places, five at a time. Nothing can be tapped meanwhile.
class JigsawPuzzleMainPage : public GamePage {
public:
    static constexpr int PieceCount = Data::JigsawPuzzle::JigsawPuzzleDataMgr::PieceCount;
    void OnUpdate() override;

protected:
    void Init() override;
    void Prepare(const PageArgs& args) override;
    void AddEvent() override;
    void RemoveEvent() override { events_.Release(); }
    void Clear() override;

private:
    using Layer = std::array<Engine::Image*, PieceCount>;  // row by row
    using OneCommonReward = UI::CommonReward::OneCommonReward;

    static Layer MakeLayer(Engine::Node* parent);
    void ShowPicture();
    void ShowCovers(const std::vector<int>& placed);
    void ShowTray(bool hasPieces);
    void ShowProgress(int pieces);
    void ShowHalfway(bool isReached);

    Engine::Routine FlyAll(std::vector<int> pieces);
    static Engine::Routine LetLookAtReward();
    Engine::Routine Fly(int slot, int piece);
    void Land(int piece);
    void ShowReward(int progress);
    Engine::Routine Finish();

    void OnClickInfoBtn();
    void FindMore();

    JigsawMainUI* ui_ = nullptr;
    Core::PageEvents events_, lasting_;
    Layer pictures_{}, covers_{}, contours_{};
    std::vector<FavoriteItem*> slots_;
    std::map<int, std::shared_ptr<OneCommonReward>> rewards_;  // granted and not yet shown, by the count of pieces
    int round_ = 0;                                            // whose picture it shows, also when the next one begins
    int collectedNum_ = 0;                                     // that lie in the picture
    bool isFlyPieces_ = false;
};

}  // namespace JigsawPuzzle
}  // namespace UI
