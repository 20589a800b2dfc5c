#pragma once

#include <cstdint>
#include <functional>

// Chance for looks only: sparks, idle moves, which cry a creature gives. Never
// for rules, which draw from the seeded stream of the game.
namespace Engine {

int RandomInt(int from, int to);          // from included, to not
float RandomFloat(float from, float to);  // both included

// Where the numbers come from; none puts the usual source back. For tests.
void SetRandomSource(std::function<std::uint32_t()> source);

}  // namespace Engine
