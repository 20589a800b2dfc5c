#include <cstdio>
#include <string>
#include <string_view>

#include "content/compiler/Bindings.h"
#include "content/compiler/Package.h"
#include "content/compiler/Reports.h"
#include "content/compiler/Steps.h"
#include "content/compiler/Workshop.h"

// Run by the build, never by hand:
//   content_compiler bindings SOURCE FOLDER DEPENDENCIES        writes the classes of the pages
//   content_compiler reports SOURCE FOLDER                      writes the classes of the game's reports
//   content_compiler package SOURCE FOLDER DEPENDENCIES CACHE   writes what the game loads
// DEPENDENCIES is the list of everything read, which the build watches.
namespace {

using Step = void (*)(Content::Workshop&, Content::Package&);
constexpr Step Steps[] = {
    Content::PackPictures, Content::PackSounds, Content::PackWrittenFiles, Content::PackTables,
    Content::PackTexts,    Content::PackFonts,  Content::PackSettings,
};

std::string Escaped(std::string path) {
    for (std::size_t i = path.find(' '); i != std::string::npos; i = path.find(' ', i + 2)) path.insert(i, "\\");
    return path;
}

void WriteDependencies(const Content::Workshop& workshop, const std::string& target, const char* file) {
    std::string dependencies = Escaped(target) + ":";
    for (const auto& input : workshop.Inputs()) dependencies += " \\\n  " + Escaped(input.string());
    Content::WriteIfChanged(file, dependencies + "\n");
}

void MakePackage(Content::Workshop& workshop, const std::string& folder) {
    Content::Package package;
    for (Step step : Steps) {
        try {
            step(workshop, package);
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
    if (!workshop.Problems().empty()) return;  // what could not be made would be missed everywhere
    for (const Content::Problem& missing : package.Names().Missing()) workshop.Report(missing);
    if (!workshop.Problems().empty()) return;
    package.Write(folder);
    workshop.ForgetUnused();
}

}  // namespace

int main(int count, char** arguments) {
    std::string_view order = count > 1 ? arguments[1] : "";
    bool isPackage = order == "package" && count == 6;
    bool isReports = order == "reports" && count == 4;
    if (!isPackage && !isReports && !(order == "bindings" && count == 5)) {
        std::fprintf(stderr, "usage: see content/CMakeLists.txt\n");
        return 2;
    }
    std::string folder = arguments[3];
    Content::Workshop workshop(arguments[2], isPackage ? arguments[5] : "");
    try {
        if (isPackage) MakePackage(workshop, folder);
        if (isReports) {
            Content::WriteIfChanged(folder + "/Reports.h", Content::ReportClasses(workshop));
            Content::WriteIfChanged(folder + "/ReportCatalogue.h", Content::ReportCatalogue(workshop));
            return 0;
        }
        if (!isPackage) Content::WriteBindings(workshop, folder);
        WriteDependencies(workshop, folder + (isPackage ? "/AssetBundle/manifest.json" : "/Register.cpp"), arguments[4]);
    } catch (const std::exception& problem) {
        workshop.Report(problem);
    }
    return workshop.Problems().empty() ? 0 : 1;
}
