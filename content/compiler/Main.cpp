#include <cstdio>
#include <string>

#include "content/compiler/Package.h"
#include "content/compiler/Steps.h"
#include "content/compiler/Workshop.h"

// Run by the build, never by hand:
//   content_compiler SOURCE CACHE PACKAGE DEPENDENCIES
// The last is the list of everything read, which the build watches.
namespace {

using Step = void (*)(Content::Workshop&, Content::Package&);
constexpr Step Steps[] = {
    Content::PackPictures, Content::PackWrittenFiles, Content::PackTables, Content::PackFonts, Content::PackSettings,
};

std::string Escaped(std::string path) {
    for (std::size_t i = path.find(' '); i != std::string::npos; i = path.find(' ', i + 2)) path.insert(i, "\\");
    return path;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 5) {
        std::fprintf(stderr, "usage: %s SOURCE CACHE PACKAGE DEPENDENCIES\n", arguments[0]);
        return 2;
    }
    std::string output = arguments[3];
    Content::Workshop workshop(arguments[1], arguments[2]);
    Content::Package package;
    for (Step step : Steps) {
        try {
            step(workshop, package);
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
    if (!workshop.Problems().empty()) return 1;
    try {
        package.Write(output);
        workshop.ForgetUnused();
        std::string dependencies = Escaped(output + "/AssetBundle/manifest.json") + ":";
        for (const auto& input : workshop.Inputs()) dependencies += " \\\n  " + Escaped(input.string());
        Content::WriteIfChanged(arguments[4], dependencies + "\n");
    } catch (const std::exception& problem) {
        workshop.Report(problem);
        return 1;
    }
}
