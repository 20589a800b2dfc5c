#pragma once

// What every test includes. Only a build speed-up, see engine/Precompiled.h.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Precompiled.h"
