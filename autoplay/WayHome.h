#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>
#include <vector>

#include "autoplay/Monkey.h"
#include "engine/scene/Node.h"
#include "ui/framework/UIManager.h"

// What somebody sees who wants to get back to the map, from wherever he is.
namespace Game {

bool IsVisible(const Engine::Node& node);  // something of it can be seen
Engine::Node* FindVisible(std::string_view name);

// The first of these that a tap would reach, in pixels of the screen.
std::optional<Engine::Vec2> FindButton(std::initializer_list<const char*> names);

// The buttons that wear a red dot: there is something new behind them.
std::vector<Touchable> FindNews();

// What a level consists of; the last one only where words are looked for.
constexpr UI::UIType LevelPages[] = {UI::UIType::GamePlay, UI::UIType::PlayPfx, UI::UIType::EffectPfx,
                                     UI::UIType::DailyPuzzleGamePlay};

bool IsInLevel();   // nothing lies over it, and it waits for the player
bool IsInLesson();  // ... which lets nobody go before he has shot
bool IsOnMap();     // nothing lies over it, and its big button takes a tap
// Where to tap next: what a tutorial points at comes first, then the way out of a level and of whatever has
// popped up. None while there is only waiting.
std::optional<Engine::Vec2> FindWayHome();
// The same for who wants to play on. None in a level over which nothing lies.
std::optional<Engine::Vec2> FindWayToLevel();

}  // namespace Game
