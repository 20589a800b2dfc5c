#pragma once

#include <string>

#include "engine/draw/Texture.h"

namespace Engine {

// Pictures of the game as files, for people and tests to look at. Both throw with the reason.
void WritePng(const std::string& path, const Pixels& pixels);
Pixels ReadPng(const std::string& path);

}  // namespace Engine
