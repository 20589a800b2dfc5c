#pragma once

// Every table, for the few sources that need them all. AllTables.cpp says in which pack each comes.
#include "core/config/CommonTable.h"
#include "core/config/DailyTables.h"
#include "core/config/DeviceTables.h"
#include "core/config/EventTables.h"
#include "core/config/ItemTables.h"
#include "core/config/LevelTables.h"
#include "core/config/ShopTables.h"
