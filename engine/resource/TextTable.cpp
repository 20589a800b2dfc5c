/*
 * Keeps texts in a map sorted by key, so equal tables are written alike whatever the order in
 * which they were filled.
 */
#include "engine/resource/TextTable.h"

#include "engine/resource/ByteStream.h"

namespace Engine {

std::shared_ptr<TextTable> TextTable::Read(const AssetBytes& source) {
    constexpr std::size_t SmallestText = 2 * sizeof(std::uint32_t), LongestText = 5000;  // bytes
    auto table = std::make_shared<TextTable>();
    ByteReader reader(source.bytes);
    for (std::size_t left = reader.ReadCount(SmallestText); left > 0; --left) {
        // The two are initialised from left to right, so the key is read before its text, as Write
        // puts them.
        std::string_view key = reader.ReadText(), text = reader.ReadText();
        // Counts bytes, not characters: 5000 pass, 5001 throw.
        if (text.size() > LongestText) throw std::runtime_error("no label has room for a text this long");
        table->Add(key, std::string(text));
    }
    return table;
}

std::vector<std::byte> TextTable::Write() const {
    ByteWriter writer;
    writer.Write<std::uint32_t>(static_cast<std::uint32_t>(texts_.size()));
    for (const auto& [key, text] : texts_) {
        writer.WriteText(key);
        writer.WriteText(text);
    }
    return writer.Release();
}

void TextTable::Add(std::string_view key, std::string text) { texts_.insert_or_assign(std::string(key), std::move(text)); }

const std::string* TextTable::Find(std::string_view key) const {
    // The pointer given out stays good while other keys are added.
    auto found = texts_.find(key);
    return found == texts_.end() ? nullptr : &found->second;
}

}  // namespace Engine
