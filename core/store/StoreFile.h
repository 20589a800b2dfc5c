#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

// One JSON object in two files that are written in turn, so that the newest whole one
// outlives any accident. The texts are scrambled: that hides them from a casual
// look and protects nothing.
namespace Store {

class StoreFile {
public:
    using Reader = std::function<void(const std::string& text)>;

    // `secret` scrambles; an empty one leaves the text as it is.
    StoreFile(std::string fileName, std::string_view secret);

    // Hands `read` the newest text, and the older one when the newest is missing, was altered
    // or `read` throws. What went wrong is logged. False when neither could be read.
    bool Load(const Reader& read);

    // False, after a log line, when the text could not be written. The newest whole one stays.
    bool Save(std::string_view json);  // an object with at least one member

private:
    std::optional<std::string> ReadText(bool fileA) const;
    bool Try(bool fileA, const std::string& text, const Reader& read);
    std::string Path(bool fileA) const;

    std::string fileName_;
    std::string flagKey_;
    std::string secret_;
    bool storeA_;  // the next write goes to the A file, the newest text is in the other
};

}  // namespace Store
