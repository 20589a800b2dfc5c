#pragma once

#include <cstddef>
#include <utility>
#include <vector>

namespace Utils {

// Takes one entry out; the last one moves into its place.
template <class T>
T TakeAt(std::vector<T>& list, std::size_t index) {
    std::swap(list[index], list.back());
    T taken = std::move(list.back());
    list.pop_back();
    return taken;
}

}  // namespace Utils
