#pragma once

#include <cstddef>
#include <memory>
#include <span>

namespace Engine {

// Bytes of a pack that somebody has unpacked or copied: they no longer count as the program's
// memory. Whoever needs them again finds them. Does nothing when the owner is no pack on the disk.
void LetGo(std::span<const std::byte> bytes, const std::shared_ptr<const void>& owner);

}  // namespace Engine
