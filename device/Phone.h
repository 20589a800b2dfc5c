#pragma once

namespace Device {

// Switches the phone on: reads its profile and memory, puts its libraries and
// services in place, gives the screen its size. Once, before the first scene and
// after the packed resources are open.
void StartPhone();
// Everything as before the start; what the phone remembers stays on the disk. For tests.
void StopPhone();

}  // namespace Device
