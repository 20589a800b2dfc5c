/*
 * Keeps the table of phone classes and a log of the calls made to them. Calls::Class finds an
 * object by name, and its Invoke looks up the method, records the call and runs it. The log is
 * shared by all objects, including those that are not in the table.
 */
#include "device/Calls.h"

namespace Device {
namespace {

constexpr std::size_t MostRecorded = 1000;

// Made on first use, so it is ready even for code that runs before main.
std::map<std::string, PhoneObject, std::less<>>& Classes() {
    static std::map<std::string, PhoneObject, std::less<>> classes;
    return classes;
}

std::deque<Calls::Record>& Records() {
    static std::deque<Calls::Record> records;
    return records;
}

}  // namespace

Value PhoneObject::Invoke(std::string_view method, std::vector<Value> arguments) {
    auto found = methods_.find(method);
    if (found == methods_.end()) throw CallError(fmt::format("the phone has no {}.{}", name_, method));
    // Recorded before it runs, so a method that throws still appears; an unknown one does not.
    Records().push_back({name_, std::string(method), arguments});
    if (Records().size() > MostRecorded) Records().pop_front();
    return found->second(arguments);
}

PhoneObject& Calls::Class(std::string_view name) {
    auto found = Classes().find(name);
    if (found == Classes().end()) throw CallError(fmt::format("the phone has no class {}", name));
    return found->second;
}

// A class that exists keeps its methods. References stay valid while others are added, until
// Clear.
PhoneObject& Calls::AddClass(const std::string& name) { return Classes().try_emplace(name, name).first->second; }

bool Calls::HasClass(std::string_view name) { return Classes().contains(name); }

void Calls::Clear() {
    Classes().clear();
    Records().clear();
}

const std::deque<Calls::Record>& Calls::Recorded() { return Records(); }
void Calls::ForgetRecorded() { Records().clear(); }

ObjectRef CurrentActivity() { return Calls::Class("Activity").Field<ObjectRef>("current"); }

}  // namespace Device
