/*
 * Runs the chosen benchmarks one after another in a single process and prints a line for each. The
 * table ties a name to its function and unit, and main walks it from top to bottom, whatever the
 * order of the arguments. The data directory is set before the first run and removed after the
 * last, once the phone has stopped.
 */
#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <vector>

#include "bench/Bench.h"
#include "device/Phone.h"
#include "engine/files/Files.h"

namespace {

struct Benchmark {
    const char* name;
    // Only printed: the function must already answer in this unit.
    const char* unit;
    double (*run)();
};

constexpr Benchmark Benchmarks[] = {
    {"sprites_ratio", "times", Bench::SpritesRatio},
    {"tweens_ms", "ms", Bench::TweensMs},
    {"page_build_ms", "ms", Bench::PageBuildMs},
    {"packs_ms", "ms", Bench::PacksMs},
    {"save_ms", "ms", Bench::SaveMs},
    {"save_wait_ms", "ms", Bench::SaveWaitMs},
    {"post_us", "us", Bench::PostUs},
    {"event_us", "us", Bench::EventUs},
    {"trace_us", "us", Bench::TraceUs},
    {"logic_step_ms", "ms", Bench::LogicStepMs},
    {"levels_per_second", "levels", Bench::LevelsPerSecond},
    {"busy_frame_ms", "ms", Bench::BusyFrameMs},
    {"busy_draw_calls", "calls", Bench::BusyDrawCalls},
    {"catch_up_ms", "ms", Bench::CatchUpMs},
    {"map_frame_ms", "ms", Bench::MapFrameMs},
    {"map_draw_calls", "calls", Bench::MapDrawCalls},
    {"home_cpu_s", "s", Bench::HomeCpuS},
    {"first_picture_s", "s", Bench::FirstPictureS},
    {"startup_cpu_s", "s", Bench::StartupCpuS},
    {"shell_memory_mb", "MB", Bench::ShellMemoryMb},
    {"memory_growth_mb", "MB", Bench::MemoryGrowthMb},
    {"home_memory_mb", "MB", Bench::HomeMemoryMb},
    {"page_open_ms", "ms", Bench::PageOpenMs},
    {"page_frame_ms", "ms", Bench::PageFrameMs},
    {"tour_memory_mb", "MB", Bench::TourMemoryMb},
    {"painted_frame_ms", "ms", Bench::PaintedFrameMs},
};

}  // namespace

// Needs at least one run. The steady clock cannot jump when the system time is set, and the middle
// is not moved by a few slow runs. With 100 runs it is the 51st smallest.
double Bench::MiddleMs(int runs, const std::function<void()>& call) {
    std::vector<double> times;
    for (int i = 0; i < runs; ++i) {
        auto start = std::chrono::steady_clock::now();
        call();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
    return times[runs / 2];
}

// The process number keeps two runs at the same time apart. Within one process the path is the
// same at each call, which lets main remove what the benchmarks wrote.
std::filesystem::path Bench::Folder() {
    return std::filesystem::temp_directory_path() / fmt::format("bubbles-bench-{}", getpid());
}

// Runs the named benchmarks, or all.
int main(int count, char** names) {
    Engine::Files::SetDataDirectory(Bench::Folder());
    for (const Benchmark& benchmark : Benchmarks) {
        auto isNamed = [&](const char* name) { return std::strcmp(name, benchmark.name) == 0; };
        // The first entry of names is the program itself. Without arguments everything runs, and a
        // name that is not in the table prints nothing.
        if (count > 1 && std::none_of(names + 1, names + count, isNamed)) continue;
        fmt::print("{} {:.3f} {}\n", benchmark.name, benchmark.run(), benchmark.unit);
    }
    Device::StopPhone();  // its log of events would write into the folder again
    std::filesystem::remove_all(Bench::Folder());
}
