/*
 * Checks how values are put into the placeholders of a text, and how the first character and the
 * capitals of UTF-8 texts are found.
 */
#include <gtest/gtest.h>

#include "engine/base/Unicode.h"
#include "engine/text/Format.h"

using namespace Engine;

TEST(FormatTest, PutsValuesIntoTranslatedTexts) {
    struct Case {
        const char* text;
        std::vector<TextArgument> values;
        const char* expected;
    };
    // A placeholder that can't be read stays as it is typed, while a plain one without a value
    // becomes empty. A value is not searched for placeholders again. Rounding follows the decimal
    // as typed: 2.675f is stored slightly below 2.675 and still gives 2.68. In a list of forms, 1
    // takes the first, and # becomes the number.
    const Case cases[] = {
        {"{0}/{1}", {3, 20}, "3/20"},
        {"{1} before {0}", {"b", std::string_view("a")}, "a before b"},
        {"{0} {1} {2}", {3.0f, 2.5f, 4.99f}, "3 2.5 4.99"},
        {"{0:#0.00} {0:#0.0}", {2.675f}, "2.68 2.7"},
        {"{0:#0.00}", {1.005f}, "1.01"},
        {"{0:#0.0}", {-0.01f}, "0.0"},
        {"{0:#0.00}", {7}, "7.00"},
        {"{0}{1}!", {"only"}, "only!"},
        {"{name} {0", {1}, "{name} {0"},
        {"{0:#0.0 of {1}", {1, 2}, "{0:#0.0 of 2"},
        {"{0:soon} {5:soon}", {1.5f}, "{0:soon} {5:soon}"},
        {"{ {0} }{}", {1}, "{ 1 }{}"},
        {"{0}", {"{1}"}, "{1}"},
        {"{99999999999999999999}", {1}, "{99999999999999999999}"},
        {"{0|one move|# moves} of {1}", {1, 5}, "one move of 5"},
        {"{0|one move|# moves}", {0}, "0 moves"},
        {"{0|one move|# moves}", {"12"}, "12 moves"},
        {"{0|one|two|# few|# many}", {2.0f}, "two"},
        {"{0|one|two|# few|# many}", {10}, "10 few"},
        {"{0|one|two|# few|# many}", {103}, "103 few"},
        {"{0|one|two|# few|# many}", {102}, "102 many"},
        {"", {}, ""},
    };
    for (const Case& one : cases) EXPECT_EQ(FormatText(one.text, one.values), one.expected) << one.text;
}

TEST(FormatTest, KnowsWholeCharactersAndTheirCapitals) {
    EXPECT_EQ(FirstCharacter("\U0001F600x"), "\U0001F600");
    EXPECT_EQ(FirstCharacter(""), "");
    // ß has no single capital in common use and stays, as does a script without capitals.
    EXPECT_EQ(ToUpper("anna élan ß жук 泡"), "ANNA ÉLAN ß ЖУК 泡");
}
