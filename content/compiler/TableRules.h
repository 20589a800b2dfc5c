#pragma once

#include "content/compiler/TableText.h"
#include "content/compiler/Workshop.h"

// What tables must say beyond the type of each column, because the game relies on
// it. Looks at the rows in Config::Conf...::Data, after all tables were read.
namespace Content {

void CheckTables(Workshop& workshop, const Tables& written);

}  // namespace Content
