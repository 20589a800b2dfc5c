#pragma once

namespace Engine {

constexpr float WorldUnit = 0.01f;  // of a canvas unit

}
