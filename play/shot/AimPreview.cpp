#include "play/view/GridView.h"

// What the aim shows while the finger moves.
namespace View::Play {

void GridView::DragOnScreen(Vec3, Vec3) {}
void GridView::DragOnScreenForBomb(Vec3, Vec3) {}
void GridView::DragOnScreenForLaser(Vec3, Vec3) {}
void GridView::DragOnScreenForGuide(Vec3, Vec3) {}
void GridView::ShowHelpLineForGuide(Vec3, Vec3) {}

}  // namespace View::Play
