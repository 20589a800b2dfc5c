/*
 * Gives a name its colour and its initial, both worked out from the name alone, so the same name
 * gets the same look each time.
 */
#include "ui/events/contest/WeeklyContestViewDefine.h"

#include "engine/base/Unicode.h"

namespace UI::WeeklyContest {

void WeeklyContestViewDefine::SetColorByAscii(Engine::Image& image, std::string_view name) {
    using Engine::Color;
    static constexpr Color Colors[] = {Color::Bytes(220, 51, 51),  Color::Bytes(186, 111, 106), Color::Bytes(65, 115, 207),
                                       Color::Bytes(88, 150, 244), Color::Bytes(87, 223, 132),  Color::Bytes(246, 119, 63),
                                       Color::Bytes(223, 71, 157), Color::Bytes(186, 69, 224),  Color::Bytes(57, 199, 212),
                                       Color::Bytes(28, 173, 52)};
    // "Ab" gives 65 + 98 = 163, and 163 % 10 picks index 3, the lighter blue. An empty name sums
    // to 0 and takes the first colour.
    unsigned sum = 0;
    for (char16_t letter : Engine::ToUtf16(name)) sum += letter;
    image.SetColor(Colors[sum % std::size(Colors)]);
}

std::string WeeklyContestViewDefine::SimpleName(std::string_view name) {
    return name.empty() ? "Y" : Engine::ToUpper(Engine::FirstCharacter(name));
}

}  // namespace UI::WeeklyContest
