#pragma once

#include <string>

#include "engine/files/Files.h"

namespace CodeCoverage {

// Where a tool that measures which code has run keeps its files. The game itself never opens them.
struct Const {
    static std::string PackageInfoPath() { return Engine::Files::InPackage("CoveragePackageInfo.json"); }
    static std::string RunningRecordFilePath() { return Engine::Files::InData("Coverage/Record.json"); }
};

}  // namespace CodeCoverage
