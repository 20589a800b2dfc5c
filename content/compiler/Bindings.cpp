/*
 * Writes C++ classes for page templates and prepares the templates to use them. A table tells
 * which components become fields. BindingWriter walks a template once, collecting the marked nodes
 * and their paths, and writes both header and source from that one list, so the fields and the
 * code that sets them agree. WriteBindings does this for each page and registers those that
 * worked; WithBinding puts the page's component into the template text.
 */
#include "content/compiler/Bindings.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <set>

#include "content/compiler/Problem.h"
#include "content/compiler/TableText.h"
#include "content/compiler/TemplateTree.h"
#include "content/compiler/Xml.h"

namespace fs = std::filesystem;

namespace Content {
namespace {

constexpr const char* KindFile = "bindings.txt";

struct Kind {
    std::string suffix, type, header;
};
using Kinds = std::multimap<std::string, Kind>;

struct Field {
    std::string name;
    // Points into the Kinds map, which has to outlive the field.
    const Kind* kind;
    int index;  // which component of this class on the node
};

struct BoundNode {
    // Points into the template tree, which has to outlive the writer.
    const TemplateNode* node;
    std::vector<int> path;  // child by child from the root
    std::vector<Field> fields;
};

// A component may have several rows, and each one gives a field of its own.
Kinds ReadKinds(Workshop& workshop) {
    Kinds kinds;
    for (TableText::Row& row : TableText::Read(KindFile, workshop.Read(KindFile)).rows) {
        kinds.emplace(row.cells["Component"], Kind{row.cells["Suffix"], row.cells["Class"], row.cells["Header"]});
    }
    return kinds;
}

// Numbers count from the second field with the same suffix: a node Buy with two components of
// suffix Text gets BuyText with index 0 and BuyText2 with index 1.
std::vector<Field> FieldsOf(const TemplateNode& node, const Kinds& kinds) {
    std::vector<Field> fields;
    std::map<std::string, int> count;
    for (const std::string& component : node.components) {
        auto [first, last] = kinds.equal_range(component);
        for (auto kind = first; kind != last; ++kind) {
            int index = count[kind->second.suffix]++;
            std::string name = node.name + kind->second.suffix;
            fields.push_back({index == 0 ? name : name + std::to_string(index + 1), &kind->second, index});
        }
    }
    return fields;
}

// Item_2 passes; 2nd and "Buy now" do not. The letters go through unsigned char because the
// character functions are undefined for negative values.
bool CanBeNamed(std::string_view name) {
    return !name.empty() && !std::isdigit(static_cast<unsigned char>(name[0])) &&
           std::ranges::all_of(name, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

class BindingWriter {
public:
    // Collects at once, so a bad name throws before any file is written. The file and the kinds
    // are kept by reference and must outlive the writer.
    BindingWriter(const fs::path& file, const TemplateNode& root, const Kinds& kinds) : file_(file), kinds_(kinds) {
        std::vector<int> path;
        Collect(root, path);
    }

    std::string Header() const {
        // Map and set put each class once and in a fixed order, so the same template gives the
        // same text. The fields are pointers, for which these forward declarations are enough.
        std::map<std::string, std::set<std::string>> classes;  // by namespace
        for (const BoundNode& bound : bound_) {
            for (const Field& field : bound.fields) {
                // Engine::UiRect splits into the namespace Engine and the class UiRect.
                std::size_t end = field.kind->type.rfind("::");
                classes[field.kind->type.substr(0, end)].insert(field.kind->type.substr(end + 2));
            }
        }
        std::string text =
            fmt::format("// Made from content/{}.\n#pragma once\n\n#include \"ui/framework/BaseUI.h\"\n\n", file_.string());
        for (const auto& [space, names] : classes) {
            text += fmt::format("namespace {} {{\n", space);
            for (const std::string& name : names) text += fmt::format("class {};\n", name);
            text += fmt::format("}}  // namespace {}\n", space);
        }
        text += fmt::format("\nnamespace UI {{\n\nclass {} : public Core::BaseUI {{\npublic:\n", Name());
        for (const BoundNode& bound : bound_) {
            text += fmt::format("    Engine::Node* {}Go = nullptr;\n", bound.node->name);
            if (bound.node->hasRect) text += fmt::format("    Engine::UiRect* {}Trans = nullptr;\n", bound.node->name);
            for (const Field& field : bound.fields) text += fmt::format("    {}* {} = nullptr;\n", field.kind->type, field.name);
        }
        return text + "\n    void Create() override;\n};\n\n}  // namespace UI\n";
    }

    std::string Source() const {
        // Unlike the header, the source needs the complete classes; the set includes each header
        // once.
        std::set<std::string> headers = {"engine/scene/Node.h"};
        for (const BoundNode& bound : bound_) {
            for (const Field& field : bound.fields) headers.insert(field.kind->header);
        }
        std::string text = fmt::format("#include \"ui/bindings/{}.h\"\n\n", Name());
        for (const std::string& header : headers) text += fmt::format("#include \"{}\"\n", header);
        text += fmt::format("\nnamespace UI {{\n\nvoid {}::Create() {{\n    BaseUI::Create();\n", Name());
        for (const BoundNode& bound : bound_) {
            const std::string& name = bound.node->name;
            // The doubled braces print as single ones, so the path 0, 2 becomes {0, 2}.
            text += fmt::format("    {}Go = &Core::ChildAt(GetNode(), {{{}}});\n", name, fmt::join(bound.path, ", "));
            if (bound.node->hasRect) text += fmt::format("    {}Trans = {}Go->Rect();\n", name, name);
            for (const Field& field : bound.fields) {
                text += fmt::format("    {} = Core::Nth<{}>(*{}Go, {});\n", field.name, field.kind->type, name, field.index);
            }
        }
        return text + "}\n\n}  // namespace UI\n";
    }

private:
    std::string Name() const { return file_.stem().string(); }

    // The last number of the path is the place among the current parent's children; it is removed
    // at the end, so the caller finds its path unchanged. The third child of the root's first
    // child has the path 0, 2. Unmarked nodes are counted and searched as well, but the root
    // itself gets no field.
    void Collect(const TemplateNode& parent, std::vector<int>& path) {
        path.push_back(0);
        for (const TemplateNode& child : parent.children) {
            if (child.isBound) Add(child, path);
            Collect(child, path);
            ++path.back();
        }
        path.pop_back();
    }

    void Add(const TemplateNode& node, const std::vector<int>& path) {
        if (!CanBeNamed(node.name))
            throw Problem(file_, node.line, fmt::format("the name \"{}\" cannot become a field", node.name));
        bool isNew = names_.insert(node.name).second;
        // Fields are named after their nodes, so twins would declare the same member twice.
        if (!isNew) throw Problem(file_, node.line, fmt::format("two marked nodes are named {}", node.name));
        bound_.push_back({&node, path, FieldsOf(node, kinds_)});
    }

    const fs::path& file_;
    const Kinds& kinds_;
    std::vector<BoundNode> bound_;
    std::set<std::string> names_;
};

std::string Registration(const std::vector<std::string>& pages) {
    std::string text = "#include \"engine/scene/ClassRegistry.h\"\n";
    for (const std::string& page : pages) text += fmt::format("#include \"ui/bindings/{}.h\"\n", page);
    text += "#include \"ui/framework/BaseUI.h\"\n\nnamespace UI::Core {\n\nvoid RegisterBindings() {\n";
    for (const std::string& page : pages) text += fmt::format("    Engine::RegisterComponent<{0}>(\"{0}\");\n", page);
    return text + "}\n\n}  // namespace UI::Core\n";
}

}  // namespace

bool IsPage(const fs::path& file) { return file.stem().string().ends_with("UI"); }

void WriteBindings(Workshop& workshop, const fs::path& folder) {
    Kinds kinds = ReadKinds(workshop);
    std::vector<std::string> pages;
    for (const fs::path& file : workshop.Files("templates", ".xml")) {
        if (!IsPage(file)) continue;
        // A page with a problem is reported, and the others are still written.
        try {
            TemplateNode root = TemplateReader(workshop).Read(file);
            BindingWriter writer(file, root, kinds);
            // Reached only after the template was read and its names accepted, so a page refused
            // there is not registered.
            pages.push_back(file.stem().string());
            WriteIfChanged(folder / (pages.back() + ".h"), writer.Header());
            WriteIfChanged(folder / (pages.back() + ".cpp"), writer.Source());
        } catch (const std::exception& problem) {
            workshop.Report(problem);
        }
    }
    WriteIfChanged(folder / "Register.cpp", Registration(pages));
}

std::string WithBinding(const fs::path& file, std::string text) {
    constexpr std::string_view Mark = " bind=\"";
    // Removes everything from the space before bind to its closing quote. The search goes on at
    // the same index, where the following text has moved to: <Node bind="1" name="A"> becomes
    // <Node name="A">.
    for (std::size_t i = text.find(Mark); i != text.npos; i = text.find(Mark, i)) {
        text.erase(i, text.find('"', i + Mark.size()) + 1 - i);
    }
    if (!IsPage(file)) return text;

    pugi::xml_document document;
    ParseXml(document, file, text);
    // The offset counts in the text that was parsed, so the marks must be gone before and the text
    // must not change in between.
    auto end = static_cast<std::size_t>(document.document_element().offset_debug());
    // Walks to the end of the root's opening tag. Quotes switch inValue, so a > inside an
    // attribute does not count.
    for (bool inValue = false; inValue || text[end] != '>'; ++end) inValue ^= text[end] == '"';
    std::string component = fmt::format("<{}/>", file.stem().string());
    bool isClosed = text[end - 1] == '/';
    if (isClosed) throw Problem(file, LineOf(text, static_cast<std::ptrdiff_t>(end)), "a page needs something inside");
    // Goes in right behind the tag without a line break, so later lines keep their numbers.
    return text.insert(end + 1, component);
}

}  // namespace Content
