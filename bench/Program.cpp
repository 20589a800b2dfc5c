#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <vector>

#include "bench/Bench.h"

namespace {

namespace fs = std::filesystem;

struct Run {
    double seconds;
    double megabytes;  // the most it held
    double processorSeconds;
    std::vector<double> heldBytes;  // at every step "memory"
};

// The real program, played by a script; see tests/drive. It goes on where the one before it ended.
Run GoOn(const char* steps) {
    fs::path program = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "drive";
    fs::path folder = Bench::Folder() / "play";
    fs::create_directories(folder);
    fs::path scenario = folder / "steps", log = folder / "log";
    std::ofstream(scenario) << steps;

    auto start = std::chrono::steady_clock::now();
    pid_t child = fork();
    if (child == 0) {
        if (!std::freopen(log.c_str(), "w", stderr)) _exit(126);
        execl(program.c_str(), "drive", scenario.c_str(), folder.c_str(), nullptr);
        _exit(127);
    }
    int status = 0;
    rusage used{};
    wait4(child, &status, 0, &used);
    double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) throw std::runtime_error("The game did not run: see " + log.string());
    std::ifstream memory(folder / "memory");
    std::vector<double> held(std::istream_iterator<double>(memory), {});
    auto spent = [](const timeval& time) { return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6; };
    return {seconds, static_cast<double>(used.ru_maxrss) / 1024, spent(used.ru_utime) + spent(used.ru_stime), held};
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

double Bench::HomeCpuS() {
    Play("wait 14\nreach 60\nwait 4");
    return GoOn("wait 11\nexpect GameLevelItem").processorSeconds;
}

double Bench::ShellMemoryMb() { return Play("wait 10\nshot shell").megabytes; }

double Bench::MemoryGrowthMb() {
    std::vector<double> held = Play("wait 13\nplayon 10\nmemory\nplayon 490\nmemory").heldBytes;
    return (held.at(1) - held.at(0)) / (1024 * 1024);
}
