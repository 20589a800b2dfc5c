#include "engine/resource/TextTable.h"

#include "engine/resource/ByteStream.h"

namespace Engine {
namespace {

constexpr std::string_view English = "en";
constexpr std::size_t SmallestText = 2 * sizeof(std::uint32_t);

}  // namespace

std::shared_ptr<TextTable> TextTable::Read(const AssetBytes& source) {
    auto table = std::make_shared<TextTable>();
    ByteReader reader(source.bytes);
    std::size_t languages = reader.ReadCount(SmallestText);
    for (std::size_t i = 0; i < languages; ++i) {
        std::string language(reader.ReadText());
        std::size_t texts = reader.ReadCount(SmallestText);
        for (std::size_t j = 0; j < texts; ++j) {
            std::string_view key = reader.ReadText();
            table->Add(language, key, std::string(reader.ReadText()));
        }
    }
    return table;
}

std::vector<std::byte> TextTable::Write() const {
    ByteWriter writer;
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(languages_.size()));
    for (const auto& [language, texts] : languages_) {
        writer.WriteText(language);
        writer.Write<std::uint32_t>(static_cast<std::uint32_t>(texts.size()));
        for (const auto& [key, text] : texts) {
            writer.WriteText(key);
            writer.WriteText(text);
        }
    }
    return writer.Release();
}

void TextTable::Add(std::string_view language, std::string_view key, std::string text) {
    languages_[std::string(language)].insert_or_assign(std::string(key), std::move(text));
}

bool TextTable::Has(std::string_view language, std::string_view key) const {
    auto texts = languages_.find(language);
    return texts != languages_.end() && texts->second.contains(key);
}

const std::string* TextTable::Find(std::string_view language, std::string_view key) const {
    for (std::string_view tried : {language, English}) {
        auto texts = languages_.find(tried);
        if (texts == languages_.end()) continue;
        if (auto text = texts->second.find(key); text != texts->second.end()) return &text->second;
    }
    return nullptr;
}

}  // namespace Engine
