#pragma once

#include "engine/base/Fields.h"

namespace Store {

// A part of the save. Its members have three kinds of start values: the declared
// ones stand where a stored record lacks a member; Reset gives those of a new
// player; and what a record keeps through a Reset it says there itself.
template <class T>
struct Record {
    void Reset() { static_cast<T&>(*this) = T(); }
};

}  // namespace Store
