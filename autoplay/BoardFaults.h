#pragma once

#include <set>
#include <string>
#include <vector>

// What can be told about the board in play before anybody shoots.
namespace Logic {

constexpr int AllRows = 1000;

// The special things in its lowest rows, named as the icons of their hints.
std::set<std::string> HintsFor(int rows);

// What is wrong with the board of this main level, which has just begun: for whoever drew it.
std::vector<std::string> BoardFaults(int level);

}  // namespace Logic
