/*
 * Builds the records of the save root and puts them into a new player's state. StoreRoot's member
 * initializers call Make for each record, then the constructor runs Reset over everything that
 * FIELDS names.
 */
#include "core/store/StoreRoot.h"

#include <stdexcept>

#include "core/store/AllRecords.h"
#include "device/Profile.h"
#include "engine/time/Clock.h"

namespace Store {
namespace {

struct Resetter {
    std::size_t records = 0;

    // Catches Version, the root's plain int, which is neither reset nor counted.
    void operator()(std::string_view, int&) {}
    template <class T>
    void operator()(std::string_view, T& record) {
        record.Reset();
        ++records;
    }
};

}  // namespace

std::unique_ptr<StoreRoot> StoreRoot::Inst;

template <class T>
T& StoreRoot::Make() {
    auto record = std::make_shared<T>();
    records_.push_back(record);
    return *record;
}

StoreRoot::StoreRoot() { Reset(); }

void StoreRoot::Reset() {
    Resetter resetter;
    Fields(resetter);
    // With 29 records made and 28 listed in FIELDS, this throws as soon as a root is constructed.
    if (resetter.records != records_.size()) throw std::logic_error("StoreRoot.h: FIELDS lacks a record, which is never saved");
}

void CommonData::Reset() {
    // Carried over the wipe below, unlike the other members.
    std::string kept = BigVersion;
    *this = {};
    BigVersion = kept;
    InstallTime = Engine::Clock::Now();
    InstallVersion = Device::Profile::Current().applicationVersion;
    AbTestGroupId = -1;
}

}  // namespace Store
