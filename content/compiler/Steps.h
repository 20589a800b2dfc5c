#pragma once

#include "content/compiler/Package.h"
#include "content/compiler/Workshop.h"

// One step for each kind of content. Each reads its own folder and adds what it
// makes to the package; problems are reported to the workshop.
namespace Content {

void PackPictures(Workshop& workshop, Package& package);
void PackWrittenFiles(Workshop& workshop, Package& package);
void PackTables(Workshop& workshop, Package& package);
void PackSounds(Workshop& workshop, Package& package);
void PackTexts(Workshop& workshop, Package& package);
void PackFonts(Workshop& workshop, Package& package);
void PackSettings(Workshop& workshop, Package& package);

}  // namespace Content
