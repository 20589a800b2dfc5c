/*
 * The tests open the finished BuiltIn.pack and check that it fits the game's code: a page's node
 * bindings, the templates that the shop offers name, and the loudness of the sound effects. Each
 * test opens the resources itself and closes them at its end, after whatever was made from them is
 * gone.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/app/StartEngine.h"
#include "engine/base/Enum.h"
#include "engine/files/Files.h"
#include "engine/resource/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/sound/SoundChannel.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiRect.h"
#include "progress/shop/Offers.h"
#include "start/GameClasses.h"
#include "ui/bindings/SkipStageUI.h"

// What the build made of the real content.

TEST(Package, APageHasItsNodesWhenItIsMade) {
    Engine::StartEngine();
    // The page carries a component of the game, UI::SkipStageUI, so the game's classes are
    // registered before the template is made.
    Logic::RegisterGameClasses();
    ASSERT_TRUE(Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack")));
    Engine::Node* page = Engine::Template::Make("Prefab/UI/SkipStageUI");
    ASSERT_TRUE(page);
    auto* nodes = page->Get<UI::SkipStageUI>();
    ASSERT_TRUE(nodes && nodes->Canvas && nodes->Content && nodes->SkipBtnBtn && nodes->SkipTextText);
    // A binding that is merely set could still point to the wrong node, so its node is compared
    // with the one found by path.
    EXPECT_EQ(&nodes->SkipBtnBtn->GetNode(), page->Find("Content/SkipBtn"));
    EXPECT_EQ(&nodes->SkipTextTrans->GetNode(), page->Find("Content/SkipBtn/SkipText"));
    Engine::Scene::Clear();
    Engine::Resources::Close();
}

TEST(Package, EveryOfferHasItsBoardAndItsPlaceInTheShop) {
    Engine::StartEngine();
    Logic::RegisterGameClasses();
    ASSERT_TRUE(Engine::Resources::Open(Engine::Files::InPackage("BuiltIn.pack")));
    for (const Data::Shop::Offer& offer : Data::Shop::Offers()) {
        // A missing path counts as a failure too: the null check comes first, so Load is not
        // called with it.
        for (const char* path : {offer.Board, offer.ShopItem})
            EXPECT_TRUE(path && Engine::Resources::Load<Engine::Template>(path)) << Engine::EnumName(offer.Type) << ": " << path;
    }
    Engine::Resources::Close();
}

// Also at full volume, with the music under them.
TEST(Package, SixteenEffectsAtOnceDoNotClip) {
    using namespace Engine;
    SoundDevice::BeSilent();
    ASSERT_TRUE(Resources::Open(Engine::Files::InPackage("BuiltIn.pack")));
    {
        // The channels live in a scope of their own, so they are gone before Resources::Close.
        SoundChannel music, effects;
        music.SetClip(Resources::Load<Sound>("Sound/GameBgm"));
        music.Play();
        for (const char* name : {"BombBoom", "ElementBlackBreak", "ElementPlace", "ElementPop1", "ElementPop2", "ElementPop3",
                                 "ElementPop4", "GamePlayShoot", "GamePlayRebound", "GamePlayItemRocket", "RainbowBreak",
                                 "ElementPiranhaDead", "GetCoin", "ElementOctopus", "ElementDrop", "GamePlayWin3"}) {
            SoundRef sound = Resources::Load<Sound>(std::string("Sound/") + name);
            ASSERT_TRUE(sound) << name;
            effects.PlayOnce(sound);
        }
        // The sample comes in as an int, so that -32768, whose absolute value does not fit in 16
        // bits, counts as well.
        auto isAtTheLimit = [](int sample) { return std::abs(sample) >= 32767; };
        std::vector<std::int16_t> mix = SoundDevice::Render(1);
        // Without this, a silent mix would pass the test for cuts.
        EXPECT_GT(std::ranges::max(mix), 16000);
        // The limiter touches the edge with one sample; a wave that is cut off stays there.
        int cuts = 0;
        // Compares each sample with the one two places before it. 32767, 5, 32767 counts as one
        // cut, while a single 32767 between quieter samples counts as none.
        for (std::size_t i = 2; i < mix.size(); ++i) cuts += isAtTheLimit(mix[i - 2]) && isAtTheLimit(mix[i]);
        EXPECT_EQ(cuts, 0);
    }
    Resources::Close();
}
