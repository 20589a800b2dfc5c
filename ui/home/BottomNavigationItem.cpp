/*
 * Dresses a bar button and switches it between two poses of one clip, the start for a resting tab
 * and the end for the open one.
 */
#include "ui/home/BottomNavigationItem.h"

namespace UI::GameNavigation {

void BottomNavigationItem::Init(std::function<void()> onTap) {
    button_->Clicked.Add(std::move(onTap));
    icon_->SetSprite(picture_);
    SetRedPoint(false);
    Sink();
}

void BottomNavigationItem::Rise(bool isAnimated) {
    text_->GetNode().SetActive(true);
    if (isAnimated) animation_->Play();
    else animation_->Pose(animation_->Length());
}

void BottomNavigationItem::Sink() {
    text_->GetNode().SetActive(false);
    animation_->Pose(0);
}

}  // namespace UI::GameNavigation
