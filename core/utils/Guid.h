#pragma once

#include <string>

namespace Utils {

// A new id that no other device or moment makes: 36 characters, as in
// 0f8fad5b-d9cb-469f-a165-70867728950e.
std::string NewGuid();

}  // namespace Utils
