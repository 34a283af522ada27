#include "engine/canvas/Image.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/challenges/GetMoreLivesUI.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/screens/overlays/GameEmoji.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/toolkit/TipControl.h"
#include "games/parking/toolkit/widgets/ButtonPro.h"
#include "games/parking/toolkit/widgets/SliderFill.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::MsgDispatcher;

/// What comes up over the board for a moment.
class ParkingOverlays : public testing::Test, public Player {
protected:
    void SetUp() override {
        ASSERT_TRUE(OpenGame());
        Wait(2);
    }
    static PlayerControl& Car(size_t place) { return *Game().Cars()[place]; }
    static std::vector<SceneObject*> Shown(std::string_view name, bool withHidden = false) {
        std::vector<SceneObject*> found;
        for (const auto* image : Scenes::FindComponents<Image>(withHidden))
            if (image->Owner()->Name() == name) found.push_back(image->Owner());
        return found;
    }
};

/// On a slow phone the first board may stand before the curtain has come, which is dark at first.
TEST_F(ParkingOverlays, ALateCurtainHidesNoBoard) {
    UIModuleHelp::Close("SceneSwitchUI");
    Wait(0.2f);
    UIModuleHelp::Open("SceneSwitchUI");
    Wait(0.2f);
    EXPECT_EQ(Find("switchBg")->Get<Image>()->color.a, 0);
}

TEST_F(ParkingOverlays, ACarShowsOneFaceAndFacesAreUsedAgain) {
    const auto faces = [] { return Shown("emoji"); };
    BoardOverlay& overlay = *BoardOverlay::open;
    overlay.ShowEmoji(Car(0));
    Wait(0.7f);
    ASSERT_EQ(faces().size(), 1u);
    EXPECT_LT(faces()[0]->LocalScale().x, 0.9f);
    overlay.ShowEmoji(Car(0));
    overlay.ShowEmojiFollow(Car(1));
    ASSERT_EQ(faces().size(), 2u);
    for (const SceneObject* face : faces()) EXPECT_EQ(face->LocalScale().x, 1);
    Wait(0.7f);
    EXPECT_EQ(faces().size(), 2u) << "the first one's time has begun anew";
    Wait(0.5f);
    EXPECT_TRUE(faces().empty());

    const size_t made = Shown("emoji", true).size();
    overlay.ShowEmoji(Car(2));
    EXPECT_EQ(faces().size(), 1u);
    EXPECT_EQ(Shown("emoji", true).size(), made);
    MsgDispatcher::SendMessage(Msg::OnLevelLoadFinish);
    EXPECT_TRUE(faces().empty()) << "another board stands there";
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    overlay.ShowEmoji(Car(0));
    EXPECT_TRUE(faces().empty()) << "nothing is played just now";
}

TEST_F(ParkingOverlays, CoinsFlyToTheirPlaceAndRestAlsoWhenThereAreTooFew) {
    const Vec3 from(0, -3, 0), to(2, 4, 0);
    const auto flying = [] { return Shown("flyGold_img"); };
    for (int burst = 0; burst < 6; ++burst) MsgDispatcher::SendMessage(Msg::FlyGold, {from, to});
    ASSERT_EQ(flying().size(), 120u);
    for (const SceneObject* coin : flying()) {
        const Vec3 apart = coin->Position() - from;
        EXPECT_LE(std::max(std::abs(apart.x), std::abs(apart.y)), 1.51f);
    }
    Wait(0.98f);
    ASSERT_FALSE(flying().empty());
    EXPECT_LT((flying()[0]->Position() - to).Length(), 0.1f);
    Wait(0.4f);
    EXPECT_TRUE(flying().empty());
    const size_t made = Shown("flyGold_img", true).size();
    MsgDispatcher::SendMessage(Msg::FlyGold, {from, to});
    EXPECT_EQ(Shown("flyGold_img", true).size(), made);
}

TEST_F(ParkingOverlays, ATipThatStaysGivesWayToTheNextAndGoesWhenItIsClosed) {
    auto& tips = TipControl::I();
    tips.CloseTipInTavik();  // none is there
    for (const char* text : {"First", "Second"}) {
        tips.ShowTipInTavik(text);
        Wait(3);
        EXPECT_EQ(TextOf("objTipNormal"), text);
    }
    Game().PauseGame();
    Wait(0.1f);
    EXPECT_FALSE(Find("objTipNormal")) << "it speaks of the board, and would lie over other windows";
    Game().ContinueGame(false);
    Wait(0.1f);
    EXPECT_TRUE(Find("objTipNormal"));
    tips.CloseTipInTavik();
    Wait(0.1f);
    EXPECT_FALSE(Find("objTipNormal"));
}

TEST_F(ParkingOverlays, TipsThatComeWhileTheirWindowLoadsAreShown) {
    auto& tips = TipControl::I();
    UIModuleHelp::Close("TipTextUI");
    Wait(0.1f);
    for (const char* text : {"First", "Second"}) tips.ShowTip(text);
    tips.ShowTipInTavik("Stays");
    Wait(0.5f);
    std::string shown;
    for (const SceneObject* tip : Shown("objTip")) shown += tip->GetBelow<Text>(true)->text + " ";
    EXPECT_EQ(shown, "First Second ");
    EXPECT_EQ(TextOf("objTipNormal"), "Stays");
}

TEST_F(ParkingOverlays, AnInvisibleButtonWorksOnlyWhileItMayBeUsed) {
    auto* button = SceneObject::Make("Button")->Add<ButtonPro>();
    int taps = 0;
    button->onClick.Add([&] { ++taps; });
    PointerEvent finger;
    for (bool usable : {true, false}) {
        button->interactable = usable;
        button->OnPress(finger);
        Wait(0.2f);
        EXPECT_FLOAT_EQ(button->Owner()->LocalScale().x, usable ? 0.8f : 1);
        button->OnRelease(finger);
        button->OnClick(finger);
        Wait(0.2f);
        EXPECT_FLOAT_EQ(button->Owner()->LocalScale().x, 1);
        EXPECT_EQ(taps, 1);
    }
}

TEST(ParkingWidgets, ABarSlidesInFromTheLeft) {
    auto* bar = SceneObject::Make("Bar")->Add<SliderFill>();
    bar->fill = SceneObject::Make("Fill", bar->Owner());
    bar->fill->SetSize({400, 20});
    bar->SetValue(0.25f);
    EXPECT_EQ(bar->fill->AnchoredPosition().x, -300);
    DestroyNow(bar->Owner());
}

TEST(ParkingWidgets, TheWaitForEnergyNamesHoursOnlyWhenThereAreAny) {
    using UI::MainMenu::GetMoreLivesUI;
    EXPECT_EQ(GetMoreLivesUI::CountdownText(75), "01:15");
    EXPECT_EQ(GetMoreLivesUI::CountdownText(3599), "59:59");
    EXPECT_EQ(GetMoreLivesUI::CountdownText(3725), "1:02:05");
}

}  // namespace
}  // namespace Proj_Tavik
