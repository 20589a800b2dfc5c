/*
 * Checks board elements on their own, without a board: how they are made, recycled, copied,
 * switched between creatures and turned. An element comes either from the pool through
 * PlayDataFactory or from a short text through BoardText::ReadElement. Setters then change it, and
 * the result is compared as text from BoardText::WriteElement, with separate checks for flags the
 * text does not show. The pool and the random generator are shared by the tests, so a test that
 * depends on a draw sets the seed first.
 */
#include <gtest/gtest.h>

#include "core/random/RandomDefine.h"
#include "play/model/BoardText.h"
#include "play/model/ElementKinds.h"
#include "play/model/PlayDataDefine.h"
#include "play/model/PlayDataFactory.h"

namespace Data::Play::Element {
namespace {

using Utils::HexDir;
using ElementRef = ::Pool::Ref<ElementData>;

// The three numbers are the same for each element made here. Tests in which position or round of
// birth matter call CreateElement or set the value themselves.
ElementRef Make(ElementType kind) { return PlayDataFactory::CreateElementByPool(kind, 1, 2, 3); }

// The element must not be null. A cast to the wrong class throws std::bad_cast, so a wrong kind
// fails the test instead of reading foreign memory. The result is a plain reference and holds
// nothing: with a temporary Ref it may be used only within the same expression.
template <class Kind>
Kind& As(const ElementRef& element) {
    return dynamic_cast<Kind&>(*element);
}

// Seeds whose next draw below 100 is 7, and 70.
constexpr int LowDraw = 0, HighDraw = 7;

TEST(Element, EachKindOfTheLevelFileHasItsClass) {
    // The factory answers with an empty reference for a kind it cannot build, also for the bare
    // numbers 77 and -1. Callers therefore have to test the result before using it.
    for (ElementType none : {ElementType::None, ElementType::Board, static_cast<ElementType>(77), static_cast<ElementType>(-1)}) {
        EXPECT_FALSE(Make(none));
    }
    // The kind asked for and the kind received can differ: a Double is built as a Color element.
    EXPECT_EQ(Make(ElementType::Double)->GetElementType(), ElementType::Color);
    EXPECT_TRUE(As<BoardData>(Make(ElementType::Board1)).IsFirstGroup);
    EXPECT_TRUE(Make(ElementType::Board2)->IsSameElementType(ElementType::Board1));
    // Board is excused because the first loop expects nothing for it. A new entry in Kinds()
    // without a class behind it fails here, with its number in the message.
    for (const Kind& kind : Kinds())
        EXPECT_TRUE(Make(kind.Type) || kind.Type == ElementType::Board) << static_cast<int>(kind.Type);
}

TEST(Element, IsAsNewWhenItComesFromThePool) {
    ElementRef pot = Make(ElementType::Pot);
    // Variant, creature, ghost, child and state are all changed, so that a reset which forgets one
    // of them shows up in the text or the flags below.
    pot->SetSubType(SubType::PotOne);
    pot->SetMonsterType(MonsterType::Ghost);
    pot->SetGhost(true);
    pot->AddChild(Make(ElementType::Boom));
    pot->ElementState = ElementState::CanEffect;
    // Kept as a bare address for comparing, because a second Ref would keep the element in use and
    // out of the pool.
    PotData* first = &As<PotData>(pot);

    PlayDataFactory::PushElement(pot);
    EXPECT_NE(Make(ElementType::Pot), first);  // still held here: nobody else may have it
    // Moving gives up the test's own reference, so now the same object may be handed out again.
    // The address check that follows matters: if a new object came instead, the checks for a clean
    // state would prove nothing about recycling.
    PlayDataFactory::PushElement(std::move(pot));
    ElementRef again = Make(ElementType::Pot);
    EXPECT_EQ(again, first);
    // The bare word means that no variant, creature, ghost or child is left over. The flags after
    // it do not appear in the text and are read one by one.
    EXPECT_EQ(BoardText::WriteElement(*again), "Pot");
    EXPECT_FALSE(again->HasChild());
    EXPECT_TRUE(again->CanDestroy && again->CanOpenEffectInHit() && !again->Forbid && !again->CanPass);
}

TEST(Element, CopiesAreWholeAndApart) {
    ElementRef ice = BoardText::ReadElement("Ice(Painter:R+Lock)+Ghost!");
    ElementRef copy = PlayDataFactory::CopyElement(*ice);
    // The written text is fuller than the one read: the painter's number was left out and comes
    // back as 2.
    EXPECT_EQ(BoardText::WriteElement(*copy), "Ice(Painter:R:2+Lock)+Ghost!");
    // The ice holds another element. The copy needs its own, or a later change inside one ice
    // would show in the other.
    EXPECT_NE(As<IceData>(copy).Data, As<IceData>(ice).Data);
    // An active ghost lets shots pass and cannot be destroyed. Switching it off on the copy must
    // restore both flags there and leave the original as it was.
    copy->SetGhost(false);
    EXPECT_TRUE(ice->GhostActive && ice->CanPass && !ice->CanDestroy);
    EXPECT_TRUE(copy->CanDestroy && !copy->CanPass);
    EXPECT_TRUE(PlayDataFactory::CopyElement(*Make(ElementType::Board2)));
}

TEST(Element, CreaturesGiveBackWhatTheyChanged) {
    ElementRef bubble = BoardText::ReadElement("R+PufferFish!");
    EXPECT_TRUE(bubble->Forbid);
    // The creature is exchanged directly, without None in between. SetMonsterType must take back
    // the Forbid of the puffer fish before the lock sets its own LinkSelf, or the bubble would
    // keep both.
    bubble->SetMonsterType(MonsterType::Lock);
    EXPECT_FALSE(bubble->Forbid);
    EXPECT_TRUE(bubble->LinkSelf);
    bubble->SetMonsterType(MonsterType::None);
    EXPECT_FALSE(bubble->LinkSelf);
}

TEST(Element, APlainBubbleTakesOverFromItsClone) {
    ElementRef clone = BoardText::ReadElement("Clone+Elf+Ghost!");
    // The rounds of birth are 2 and 5, three apart. The ghost is active now and changes from round
    // to round, so counted from the bubble's own birth it has to start from the opposite state:
    // the text still ends in "Ghost!" while InitGhost is false.
    clone->BirthRound = 2;
    ElementRef bubble = PlayDataFactory::CreateElement(ElementType::Color, 0, 0, 5, ItemColor::Blue);
    bubble->CloneToColor(*clone);
    EXPECT_EQ(BoardText::WriteElement(*bubble), "B+Elf+Ghost!");
    EXPECT_FALSE(bubble->InitGhost);  // born an odd number of rounds later

    // A fish that is closed in this round is still due to open in the next.
    clone = BoardText::ReadElement("Clone+PufferFish!");
    clone->SetPufferFishActive(false);
    bubble = PlayDataFactory::CreateElement(ElementType::Color, 0, 0, 0, ItemColor::Blue);
    bubble->CloneToColor(*clone);
    EXPECT_EQ(BoardText::WriteElement(*bubble), "B+PufferFish");
    // The text shows the fish as closed, without its exclamation mark. The state it starts from is
    // not in the text and has to be read from the creature.
    EXPECT_TRUE(dynamic_cast<Monster::PufferFishMonsterData&>(*bubble->MonsterData).InitOpen);
}

TEST(Element, ArrowsTurnThroughTheirDirections) {
    struct Case {
        ElementType kind;
        HexDir from;
        BuffType buff;
        int seed;
        HexDir to;
    };
    using enum HexDir;
    // An Arrow skips the downward directions: clockwise from Right it goes straight to Left, and
    // one set to RightDown stays there. A PacMan uses them. For Random the draw picks the side: 7
    // turns RightDown back to Right, 70 turns it on to LeftDown.
    for (auto [kind, from, buff, seed, to] : {
             Case{ElementType::Arrow, Right, BuffType::RightRotate, 0, Left},
             {ElementType::Arrow, Right, BuffType::LeftRotate, 0, RightUp},
             {ElementType::Arrow, RightDown, BuffType::LeftRotate, 0, RightDown},
             {ElementType::PacMan, LeftDown, BuffType::RightRotate, 0, Left},
             {ElementType::PacMan, RightDown, BuffType::Random, LowDraw, Right},
             {ElementType::PacMan, RightDown, BuffType::Random, HighDraw, LeftDown},
         }) {
        ElementRef element = Make(kind);
        element->SetBuffType(buff);
        As<TurningData>(element).Dir = from;
        // The seed is set directly before the turn, because any other draw in between would shift
        // the sequence. It has no influence on the cases with a fixed side.
        Random::RandomDefine::SetPlayRandomSeed(seed);
        As<TurningData>(element).RotateData();
        EXPECT_EQ(As<TurningData>(element).Dir, to) << static_cast<int>(from);
    }
}

TEST(Element, ColorsStepAlongTheColorsOfTheGame) {
    const ItemColor two[] = {ItemColor::Red, ItemColor::Yellow};
    const ItemColor three[] = {ItemColor::Red, ItemColor::Yellow, ItemColor::Blue};
    struct Case {
        const char* before;
        // A span does not own its colors, so the arrays above must outlive the table. The empty
        // one stands for a game without colors.
        std::span<const ItemColor> colors;
        const char* after;
    };
    // The expected values follow one step along the list, with wrapping at its ends. RB turned
    // right among three gives R to Y and B to R, so RY. With two colors RY merely swaps its halves
    // and looks unchanged. Without a rotating buff or without colors nothing moves.
    for (auto [before, colors, after] : {
             Case{"RY+RightRotate", two, "RY+RightRotate"},
             {"RB+RightRotate", three, "RY+RightRotate"},
             {"R+LeftRotate", three, "B+LeftRotate"},
             {"R+Elf", three, "R+Elf"},
             {"R+LeftRotate", {}, "R+LeftRotate"},
         }) {
        ElementRef bubble = BoardText::ReadElement(before);
        As<ColorData>(bubble).RotateData(colors);
        EXPECT_EQ(BoardText::WriteElement(*bubble), after);
    }
    ElementRef stranger = BoardText::ReadElement("G+LeftRotate");
    As<ColorData>(stranger).RotateData(three);
    // Green is not in the list and so has no next color. The test asks just that the bubble does
    // not keep it, not which color it gets.
    EXPECT_NE(stranger->Color, ItemColor::Green);
}

TEST(Element, LevelVariantsSetWhatTheKindReadsFromThem) {
    struct Case {
        ElementType kind;
        SubType subType;
        const char* text;
    };
    // The same variant can mean different things to different kinds: PotFour leaves a Pot at its
    // default, so no number is written, but gives a BigPot the number 0. For PotThree a BigPot is
    // at its default.
    for (auto [kind, subType, text] : {
             Case{ElementType::Pot, SubType::PotTwo, "Pot:1"},
             {ElementType::Pot, SubType::PotFour, "Pot"},
             {ElementType::BigPot, SubType::PotFour, "BigPot:0"},
             {ElementType::BigPot, SubType::PotThree, "BigPot"},
             {ElementType::Coin, SubType::FiveCoin, "Coin:5"},
             {ElementType::Arrow, SubType::ArrowRightUpNoMove, "Arrow:RightUp"},
             {ElementType::DirectChain, SubType::ArrowLeftDownNoMove, "DirectChain:LeftDown"},
             {ElementType::Board2, SubType::DirRightUp, "Board2:RightUp"},
             {ElementType::Painter, SubType::PainterGreen, "Painter:G:2"},
             {ElementType::Gear, SubType::GearClockwise, "Gear:yes"},
         }) {
        ElementRef element = Make(kind);
        element->SetSubType(subType);
        EXPECT_EQ(BoardText::WriteElement(*element), text);
        // Reading the text and writing it again must give the same text, or boards written as text
        // would change on the way.
        EXPECT_EQ(BoardText::WriteElement(*BoardText::ReadElement(text)), text);
    }
}

TEST(Element, BoardPiecesKnowTheirEnds) {
    ElementRef host = Make(ElementType::Board1);
    std::vector<ElementRef> pieces;
    for (int x = 0; x < 3; ++x) {
        pieces.push_back(PlayDataFactory::CreateElement(ElementType::Board1, x, 0, 0));
        host->AddFollow(pieces.back());
    }
    // The host is not one of the three pieces. It shares the cell of the last one and knows the
    // pieces through its Follow list, which RefreshPos goes through.
    host->SetPos(2, 0);
    EXPECT_TRUE(As<BoardData>(pieces[0]).CanJoin(*pieces[1]));
    EXPECT_FALSE(As<BoardData>(pieces[0]).CanJoin(*pieces[2]));
    As<BoardData>(host).RefreshPos();
    // The ends run against x: the piece at x = 0 gets Right and the one at x = 2 gets Left.
    EXPECT_EQ(As<BoardData>(pieces[0]).BoardPos, BoardPosType::Right);
    EXPECT_EQ(As<BoardData>(pieces[1]).BoardPos, BoardPosType::Middle);
    EXPECT_EQ(As<BoardData>(pieces[2]).BoardPos, BoardPosType::Left);
}

TEST(Element, ColorValuesGiveTheirBasicColors) {
    // The colors are flags in one value. They come out in a fixed order, so Red is first although
    // Blue is named first here.
    auto mixed = ItemColor::Blue | ItemColor::Red;
    std::vector<ItemColor> colors;
    for (ItemColor color : PlayDataDefine::GetColors(mixed)) colors.push_back(color);
    EXPECT_EQ(colors, (std::vector{ItemColor::Red, ItemColor::Blue}));
    EXPECT_EQ(PlayDataDefine::GetFirstColor(mixed), ItemColor::Red);
    EXPECT_EQ(PlayDataDefine::GetFirstColor(ItemColor::None), ItemColor::None);
}

TEST(BoardText, RefusesWhatItDoesNotKnow) {
    // Each word breaks another rule: an unknown kind, an unknown addition, a variant of the wrong
    // sort, an open bracket and a color in lower case.
    for (const char* word : {"Bomb", "R+Wings", "Pot:Left", "Ice(R", "r"}) {
        EXPECT_THROW(BoardText::ReadElement(word), std::invalid_argument) << word;
    }
}

}  // namespace
}  // namespace Data::Play::Element
