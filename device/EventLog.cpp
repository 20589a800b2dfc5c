/*
 * Collects lines in a queue under a mutex, from which one thread appends them to a file about once
 * a second. Until Agree is called the queue stays in memory and loses its oldest lines beyond the
 * limit. The destructor wakes the thread for a last round and waits for it.
 */
#include "device/EventLog.h"

#include <cerrno>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <utility>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace Device {
namespace {

constexpr std::uintmax_t LargestFile = 2 << 20;
constexpr std::size_t MostHeld = 1000;  // lines, while the player has not agreed
constexpr std::chrono::seconds Pause{1};

}  // namespace

// The thread starts at once, so writer_ has to stay the last member: what Write uses is then built
// before it.
EventLog::EventLog()
    : file_(Engine::Files::InData("Phone/Events.jsonl")),
      older_(Engine::Files::InData("Phone/Events.old.jsonl")),
      writer_([this] { Write(); }) {}

EventLog::~EventLog() {
    {
        std::lock_guard lock(mutex_);
        isOver_ = true;
    }
    wake_.notify_one();
    writer_.join();
}

void EventLog::Add(std::string line) {
    std::lock_guard lock(mutex_);
    lines_.push_back(std::move(line));
    if (!isAgreed_ && lines_.size() > MostHeld) lines_.pop_front();
}

void EventLog::Agree() {
    std::lock_guard lock(mutex_);
    isAgreed_ = true;
}

void EventLog::Write() {
    std::unique_lock lock(mutex_);
    for (bool isLast = false; !isLast;) {
        isLast = wake_.wait_for(lock, Pause, [this] { return isOver_; });
        if (!isAgreed_ || lines_.empty()) continue;
        // Taking the whole queue under the lock lets Add go on while the disk is busy.
        std::deque<std::string> lines = std::exchange(lines_, {});
        lock.unlock();
        Append(lines);
        lock.lock();
    }
}

void EventLog::Append(const std::deque<std::string>& lines) const {
    namespace fs = std::filesystem;
    std::error_code noFolder, error;
    fs::create_directories(fs::path(file_).parent_path(), noFolder);
    // On an error file_size returns the largest number there is, so a file that does not exist yet
    // would seem full without the second test.
    bool isFull = fs::file_size(file_, error) > LargestFile && !error;
    if (isFull) fs::rename(file_, older_, error);
    std::ofstream file(file_, std::ios::app);
    for (const std::string& line : lines) file << line << '\n';
    if (!file.flush()) Engine::LogError("cannot write {}: {}", file_, noFolder ? noFolder.message() : std::strerror(errno));
}

}  // namespace Device
