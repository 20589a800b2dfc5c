#pragma once

#include <string>
#include <string_view>

// Text is UTF-8 everywhere. A few rules count or change 16-bit units instead.
namespace Engine {

std::u16string ToUtf16(std::string_view text);  // what is no UTF-8 becomes U+FFFD
std::string ToUtf8(std::u16string_view text);   // and so does half a surrogate pair

std::string FirstCharacter(std::string_view text);  // a whole one, however many bytes it has
std::string ToUpper(std::string_view text);

}  // namespace Engine
