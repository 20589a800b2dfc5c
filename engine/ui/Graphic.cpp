#include "engine/ui/Graphic.h"

#include "engine/scene/Node.h"
#include "engine/ui/UiRect.h"

namespace Engine {

void Graphic::OnCreate() {
    GetNode().MakeRect().graphic_ = this;
}

void Graphic::OnDestroy() {
    GetNode().Rect()->graphic_ = nullptr;
}

}  // namespace Engine
