#pragma once

#include <array>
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

    // False, after a log line, when the text could not be written. The newest whole one stays. A file
    // that could not be used is moved aside first; one that could not even be read is left alone.
    bool Save(std::string_view json);  // an object with at least one member

private:
    enum class Content { Known, Useless, Unread };

    std::optional<std::string> ReadText(bool fileA);
    bool Try(bool fileA, const std::string& text, const Reader& read);
    bool SetFlag();
    void MoveAside(bool fileA);
    Content& ContentOf(bool fileA) { return contents_[fileA ? 1 : 0]; }
    std::string Path(bool fileA) const;

    std::string fileName_;
    std::string flagKey_;
    std::string secret_;
    std::array<Content, 2> contents_{};  // of the B and the A file
    bool storeA_;  // the next write goes to the A file, the newest text is in the other
};

}  // namespace Store
