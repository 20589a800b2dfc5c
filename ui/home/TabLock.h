#pragma once

namespace Engine {
class Node;
}
namespace UI::Extension {
class LangText;
}

namespace UI::GameNavigation {

// On the board of a tab that is still locked stands when it opens: with a level, or after the
// next one. There is no board when a tutorial has led the player here: it opens at once.
void ShowWhenTabOpens(Engine::Node& board, Extension::LangText& text, int level);

}  // namespace UI::GameNavigation
