#pragma once

#include "content/compiler/TableText.h"
#include "content/compiler/Workshop.h"

// Writes the tables of dates from the rules in calendar/, for twenty years: nobody types a
// date, and the calendar does not run out.
namespace Content {

void AddCalendar(Workshop& workshop, Tables& tables);

}  // namespace Content
