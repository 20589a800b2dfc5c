/*
 * Ties an icon to its map once: a second Init() returns early, so the tap listener is not added
 * twice.
 */
#include "ui/home/icon/GameLevelBaseIcon.h"

#include "ui/framework/widget/ButtonExtension.h"
#include "ui/home/GameLevelPage.h"

namespace UI::GameLevel {

void GameLevelBaseIcon::Init(GameLevelPage& map) {
    if (map_) return;
    map_ = &map;
    Extension::ButtonExtension::AddListener(button_.Get(), [this] {
        if (map_->CanPageOperate()) OnClickBtn();
    });
    OnInit();
}

}  // namespace UI::GameLevel
