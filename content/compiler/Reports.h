#pragma once

#include <string>

#include "content/compiler/Workshop.h"

// Makes the classes of the game's reports from content/reports.txt: a plain class for
// each event with a field for each key, and an enumeration for each set of words.
namespace Content {

std::string ReportClasses(Workshop& workshop);    // a whole header
std::string ReportCatalogue(Workshop& workshop);  // another: the list itself, for tests

}  // namespace Content
