/*
 * Checks that classes turn into JSON and back by way of the members they name in FIELDS, and that
 * free JSON trees keep the kinds of their values. Shelf holds one member of each sort that
 * matters: wide and fractional numbers, text, an enum, an optional, maps, pointers and a nested
 * class. Failure reads into a fresh Shelf and returns the message of the error, so that tests can
 * compare it.
 */
#include <gmock/gmock.h>

#include <memory>

#include "engine/base/Fields.h"
#include "engine/files/JsonFields.h"

using namespace Engine;
using testing::HasSubstr;

namespace {

enum class Fruit { None, Apple, Pear };

struct Basket {
    int Count = 3;
    FIELDS(Count)
};

struct Shelf {
    std::int64_t Big = 0;
    float Price = 0;
    std::string Name;
    Fruit Best = Fruit::None;
    std::optional<std::vector<int>> Marks;
    OrderedMap<Fruit, int> Stock;
    OrderedMap<int, OrderedMap<int, bool>> Days;
    std::vector<std::unique_ptr<Basket>> Baskets;
    // Differs from Basket's own 3, so a test can tell which default was used.
    Basket Own{7};
    FIELDS(Big, Price, Name, Best, Marks, Stock, Days, Baskets, Own)
};

std::string Failure(std::string_view text) {
    try {
        Shelf shelf;
        ReadJson(text, shelf);
    } catch (const JsonError& error) {
        return error.what();
    }
    // Empty means that the text was read without an error.
    return "";
}

}  // namespace

TEST(Json, WritesAndReadsWhatAClassLists) {
    Shelf shelf;
    // One beyond 2 to the power of 53, which a double cannot hold; passing through one would
    // change the last digit.
    shelf.Big = -9'007'199'254'740'993;
    shelf.Price = 4.99f;
    shelf.Name = "\"Крона\" 冠\n";
    shelf.Best = Fruit::Pear;
    shelf.Stock[Fruit::Pear] = 2;
    shelf.Stock[Fruit::Apple] = 1;
    shelf.Days[2026][12] = true;
    shelf.Baskets.push_back(std::make_unique<Basket>(1));

    std::string text = WriteJson(shelf);
    // Members come in the order of FIELDS and map entries in the order of adding. An enum is a
    // number as a value but a name as a key. Marks is absent and left out.
    EXPECT_EQ(text, R"({"Big":-9007199254740993,"Price":4.99,"Name":"\"Крона\" 冠\n","Best":2,"Stock":{"Pear":2,"Apple":1},)"
                    R"("Days":{"2026":{"12":true}},"Baskets":[{"Count":1}],"Own":{"Count":7}})");
    EXPECT_THAT(WriteJson(shelf, {.writeAbsent = true}), HasSubstr(R"("Marks":null)"));

    Shelf back;
    ReadJson(text, back);
    EXPECT_EQ(WriteJson(back), text);
}

TEST(Json, MissingMembersKeepTheirDeclaredValues) {
    Shelf shelf;
    shelf.Price = 2;
    ReadJson(R"({"own":{"Count":1},"Own":{},"Price":null,"Marks":[],"Stock":{"Pear":4,"Mango":5,"2":6},"More":[{}]})", shelf);
    EXPECT_EQ(shelf.Price, 2);
    // "own" is no match while case counts. The empty object builds a new Basket, so Count is 3 and
    // not the 7 that Shelf gives.
    EXPECT_EQ(shelf.Own.Count, 3);
    EXPECT_TRUE(shelf.Marks);
    EXPECT_EQ(shelf.Stock.Count(), 1);
    // "2" is Pear by its number and overwrites the 4; Mango is unknown and dropped, which leaves
    // one entry.
    EXPECT_EQ(shelf.Stock.Get(Fruit::Pear), 6);

    ReadJson(R"({"OWN":{"Count":1}})", shelf, {.ignoreNameCase = true});
    EXPECT_EQ(shelf.Own.Count, 1);
}

TEST(Json, NamesWhatIsWrong) {
    // The message names the path to the member, from the outside in.
    EXPECT_THAT(Failure(R"({"Own":{"Count":"x"}})"), HasSubstr("Own: Count: expected a number"));
    EXPECT_THAT(Failure(R"({"Own":{"Count":4294967296}})"), HasSubstr("too large"));
    EXPECT_THAT(Failure(R"({"Own":{"Count":)"), HasSubstr("no JSON"));
    EXPECT_THAT(Failure("[]"), HasSubstr("expected an object"));
    // A limit on the depth has to stop this before the stack runs out.
    EXPECT_THAT(Failure(std::string(1'000'000, '[')), HasSubstr("nested too deeply"));
    EXPECT_THAT(Failure("\"\xFF\""), HasSubstr("no JSON"));
}

TEST(Json, ReadsBackATextThatWasCutInsideALetter) {
    // The lone first byte of a two-byte letter is replaced on writing; the parser would refuse it
    // as it stands.
    EXPECT_EQ(Json::Parse(Json(std::string("Zoë Zo\xC3")).Text()).ToText(), "Zoë Zo\uFFFD");
}

TEST(Json, KeepsTheKindOfFreeValues) {
    Json tree = Json::Parse(R"({"a":1,"b":5000000000,"c":1.5,"d":true,"e":"x","f":{"g":[1,null]}})");
    EXPECT_TRUE(tree.Find("a")->Is<std::int32_t>());
    // Too large for 32 bits, so the wider type is chosen.
    EXPECT_TRUE(tree.Find("b")->Is<std::int64_t>());
    EXPECT_TRUE(tree.Find("c")->Is<double>());
    EXPECT_EQ(tree.Find("f")->ToText(), R"({"g":[1,null]})");
    EXPECT_EQ(tree.Find("e")->ToText(), "x");
    tree.Set("a", 2.0f);
    EXPECT_TRUE(tree.Remove("b"));
    EXPECT_EQ(tree.Find("b"), nullptr);
    // Written with its fraction, so that it is still a double when read again.
    EXPECT_EQ(tree.Find("a")->Text(), "2.0");
}
