/*
 * Fills one row of the racers' board in a single call, choosing the background and colours by
 * whether the index is the player's. Each call sets every picture, text and colour anew, so
 * nothing of a racer shown before remains in the row.
 */
#include "ui/events/race/UnicornBoardItem.h"

#include <fmt/format.h>

#include "core/resource/ResManager.h"
#include "events/race/UnicornRaceDataManager.h"

using Data::UnicornRace::UnicornRaceDataManager;
using Engine::Color;
using Resource::ResManager;

namespace UI::UnicornRace {
namespace {

struct Colors {
    Color nameOutline, progress, progressOutline;
};
constexpr Colors Self{Color::Bytes(61, 153, 22), Color::Bytes(227, 255, 230), Color::Bytes(60, 158, 18)};
constexpr Colors Other{Color::Bytes(54, 127, 218), Color::Bytes(192, 242, 254), Color::Bytes(54, 127, 218)};

constexpr const char* Medals[] = {"Unicorn1st", "Unicorn2nd", "Unicorn3rd", "Unicorn4th", "Unicorn5th"};

}  // namespace

void UnicornBoardItem::ShowItem(int index, const std::string& raceName, int curLevel, int rank) {
    bool isSelf = index == UnicornRaceDataManager::Player;
    const Colors& colors = isSelf ? Self : Other;
    // Ranks count from 1, so rank 3 takes Medals[2]. A rank outside 1 to 5 falls back to the first
    // picture, which keeps the index inside the array.
    bool hasMedal = rank >= 1 && rank <= static_cast<int>(std::size(Medals));
    ResManager::LoadUnicornRaceSprite(rankBg_.Get(), isSelf ? "UnicornBg2" : "UnicornBg1");
    ResManager::LoadUnicornRaceSprite(medal_.Get(), Medals[hasMedal ? rank - 1 : 0]);
    nameText_->SetText(raceName);
    nameOutline_->SetColor(colors.nameOutline);
    progressText_->SetText(fmt::format("{}/{}", curLevel, UnicornRaceDataManager::Instance()->GetFinishLevel()));
    progressText_->SetColor(colors.progress);
    progressOutline_->SetColor(colors.progressOutline);
}

}  // namespace UI::UnicornRace
