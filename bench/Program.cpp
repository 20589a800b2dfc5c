/*
 * Runs the real programs as child processes and reads what the kernel reports when each one ends:
 * wall time, peak memory and processor time. Scripts reach "drive" through a file, and its state
 * stays in the folder "play", so GoOn can continue what Play began. The page figures come from
 * "tour", whose three visits are made once and serve three results. A child that fails ends the
 * measurement with an exception that names its log.
 */
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "bench/Bench.h"

namespace {

namespace fs = std::filesystem;

struct Run {
    double seconds;
    double megabytes;  // the most it held
    double processorSeconds;
    // Start leaves this empty; GoOn fills it from the file "memory".
    std::vector<double> heldBytes;  // at every step "memory"
};

// One of the real programs, beside this one, with its log in the folder.
Run Start(const char* name, const std::vector<std::string>& words, const fs::path& folder) {
    // Found from this executable and not from the working directory: for /build/bench/bench, the
    // name "drive" gives /build/drive.
    fs::path program = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / name;
    fs::create_directories(folder);
    fs::path log = folder / "log";
    auto start = std::chrono::steady_clock::now();
    pid_t child = fork();
    // The child leaves by execv or _exit and by no other way. Returning or calling exit would run
    // the parent's destructors and flush its buffers a second time.
    if (child == 0) {
        std::vector<char*> arguments{const_cast<char*>(name)};
        for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
        // execv finds the end of the list by this null.
        arguments.push_back(nullptr);
        if (!std::freopen(log.c_str(), "w", stderr)) _exit(126);
        execv(program.c_str(), arguments.data());
        _exit(127);
    }
    int status = 0;
    rusage used{};
    // Gives the usage of this one child; getrusage would add up all children that have ended so
    // far.
    wait4(child, &status, 0, &used);
    double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) throw std::runtime_error("The game did not run: see " + log.string());
    auto spent = [](const timeval& time) { return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6; };
    // Linux counts ru_maxrss in kilobytes, so 204800 becomes 200 megabytes.
    return {seconds, static_cast<double>(used.ru_maxrss) / 1024, spent(used.ru_utime) + spent(used.ru_stime), {}};
}

// The game, played by a script; see tests/drive. It goes on where the one before it ended.
Run GoOn(const char* steps) {
    fs::path folder = Bench::Folder() / "play", scenario = folder / "steps";
    fs::create_directories(folder);
    // The temporary stream closes at the end of this statement, so the script is completely
    // written before the child starts.
    std::ofstream(scenario) << steps;
    Run run = Start("drive", {scenario, folder}, folder);
    std::ifstream memory(folder / "memory");
    run.heldBytes.assign(std::istream_iterator<double>(memory), {});
    return run;
}

// ... as a new player.
Run Play(const char* steps) {
    fs::remove_all(Bench::Folder() / "play");
    return GoOn(steps);
}

}  // namespace

double Bench::FirstPictureS() {
    constexpr const char* OneFrame = "wait 0.02\nshot first";
    Play(OneFrame);  // once for the disk
    return Play(OneFrame).seconds;
}

double Bench::StartupCpuS() { return Play("wait 13\nexpect MoveNum").processorSeconds; }

// The first run only brings the player to level 60; the second starts from that folder and is the
// one measured.
double Bench::HomeCpuS() {
    Play("wait 14\nreach 60\nwait 4");
    return GoOn("wait 11\nexpect GameLevelItem").processorSeconds;
}

double Bench::ShellMemoryMb() { return Play("wait 10\nshot shell").megabytes; }

// Compares the two "memory" steps, so what the first 130 already hold is left out. If either
// number is missing, at() throws.
double Bench::MemoryGrowthMb() {
    std::vector<double> held = Play("wait 13\nplayon 130\nmemory\nplayon 370\nmemory").heldBytes;
    return (held.at(1) - held.at(0)) / (1024 * 1024);
}

double Bench::HomeMemoryMb() {
    Play("wait 14\nreach 480\nwait 4");
    return GoOn("paint\nwait 11\nexpect GameLevelItem\nshot map").megabytes;
}

// --- every page, one after another: see tests/tour

namespace {

struct Pages {
    double opening = 0, later = 0;  // their longest frames, in milliseconds
    double megabytes = 0;
};

// Each page at its best of three visits, as other programs disturb single frames.
const Pages& VisitPages() {
    // A static local is set up once, so whichever of the three results is asked for first pays for
    // the visits.
    static const Pages pages = [] {
        Pages visited;
        std::map<std::string, std::pair<double, double>> best;
        for (int visit = 0; visit < 3; ++visit) {
            fs::path folder = Bench::Folder() / "tour";
            fs::remove_all(folder);
            // Memory keeps the highest of the visits, while the frame times below keep the lowest.
            visited.megabytes = std::max(visited.megabytes, Start("tour", {folder}, folder).megabytes);
            std::ifstream frames(folder / "frames");
            std::string page;
            for (double opening, later; frames >> page >> opening >> later;) {
                auto [known, isNew] = best.try_emplace(page, opening, later);
                // For a new page this compares the numbers with themselves. Openings of 30, 22 and
                // 25 ms leave 22.
                known->second = {std::min(known->second.first, opening), std::min(known->second.second, later)};
            }
        }
        // The slowest page decides: pages whose best openings are 22 and 40 ms give 40. The two
        // maxima may come from different pages.
        for (const auto& [page, frames] : best) {
            visited.opening = std::max(visited.opening, frames.first);
            visited.later = std::max(visited.later, frames.second);
        }
        return visited;
    }();
    return pages;
}

}  // namespace

double Bench::PageOpenMs() { return VisitPages().opening; }
double Bench::PageFrameMs() { return VisitPages().later; }
double Bench::TourMemoryMb() { return VisitPages().megabytes; }
