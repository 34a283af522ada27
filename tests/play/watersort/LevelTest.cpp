// The in-level screen with its tubes, as players see them: places, orders, sizes and texts, and what is used again.
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/board/views/WaterItem.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "tests/play/watersort/Player.h"

namespace DrombPuzzle {
namespace {

using UI::MainMenu::CupItem;
using UI::MainMenu::WaterItem;

CupItemCtrl& Cup(size_t tube) { return *CupCtrl::Instance().itemControl.cupItemCtrls.at(tube); }
CupItem& View(size_t tube) { return dynamic_cast<CupItem&>(*Cup(tube).m_cupItem); }
UI::MainMenu::MainFunUI& Screen() { return dynamic_cast<UI::MainMenu::MainFunUI&>(*LevelScreen::Shown()); }

struct WaterSortLevel : testing::Test, Player {
    /// Later levels open in the same screen.
    bool Open(int level) {
        if ((!MainFunUICtrl::TryGet() || !LevelScreen::Shown()) && !(OpenGame() && StartLevel()))
            return Shot("x-wview"), false;
        UseTestBoards();
        Levels().SetCurLevelIndex(level);
        NormalLevelControl::I().EnterModel();
        Step();
        return WaitForBoard();
    }
};

TEST_F(WaterSortLevel, NoWhiteBarsStandForTheGlassWhileItLoads) {
    ASSERT_TRUE(OpenGame()) << Errors();
    Wait(1);
    ASSERT_TRUE(Tap("btnStart"));
    int seen = 0;
    for (int frame = 0; frame < 30; ++frame, Step())
        for (const auto& cup : Cups().itemControl.cupItemCtrls) {
            if (!cup) continue;
            const Image& glass = *dynamic_cast<CupItem&>(*cup->m_cupItem).glass.imgFrame;
            EXPECT_TRUE(glass.sprite || !glass.EnabledSelf()) << "frame " << frame;
            seen += glass.sprite && glass.EnabledSelf();
        }
    EXPECT_GT(seen, 0);
}

TEST_F(WaterSortLevel, TubesDropInAndCanBeTakenOnTheirWay) {
    ASSERT_TRUE(Open(12)) << Errors();
    NormalLevelControl::I().EnterModel();
    ASSERT_TRUE(WaitUntil([] { return Levels().levelLoadCom; }));
    Step(2);
    const auto above = [](size_t tube) { return View(tube).AnchoredPosition() - Cup(tube).cupItemData.initPos; };
    for (size_t tube = 0; tube < Board().size(); ++tube) EXPECT_GT(above(tube).y, 1) << tube;
    ASSERT_TRUE(TapTube(1));
    Wait(1);
    for (size_t tube = 0; tube < Board().size(); ++tube)
        EXPECT_EQ(above(tube), Vec2(0, tube == 1 ? Cups().cupSizeAdpatSystem.CupUpH() : 0)) << tube;
}

TEST_F(WaterSortLevel, TubesRiseTiltAndSort) {
    ASSERT_TRUE(Open(3)) << Errors();
    Wait(3);
    CupItem &first = View(0), &second = View(1);

    first.AddSortingOrder(-1), second.AddSortingOrder(-1);
    EXPECT_EQ(first.SortingOrder(), 53);
    EXPECT_EQ(second.SortingOrder(), 56) << "each before those lifted earlier";
    second.ResetSortingOrder(false), first.ResetSortingOrder(true);
    EXPECT_EQ(first.SortingOrder() + second.SortingOrder() + Cups().cupMaxSort, 100);

    const Vec2 start = Cup(0).cupItemData.initPos;
    bool arrived = false;
    first.CupUp([&] { arrived = true; });
    for (int i = 0; i < 30; ++i) {
        Step();
        EXPECT_EQ(first.AnchoredPosition().x, start.x);
    }
    EXPECT_TRUE(arrived);
    EXPECT_EQ(first.AnchoredPosition(), start + Vec2(0, Cups().cupSizeAdpatSystem.CupUpH()));
    first.CupDown({}), Wait(0.5f);
    EXPECT_EQ(first.AnchoredPosition(), start);

    const Vec3 seen = first.objCup->Position();
    first.SetCupPivot({0, 0.9f});
    EXPECT_EQ(first.objCup->Position(), seen) << "another pivot doesn't move the picture";
    first.SetCupPivot({0.5f, 1});
    EXPECT_EQ(first.AnchoredPosition(), start);
}

TEST_F(WaterSortLevel, FinishedTubesLeapUntilTheResultComes) {
    ASSERT_TRUE(Open(9)) << Errors();
    for (const IStep& step : Way()) ASSERT_TRUE(Pour(step) && WaitUntil(AtRest));
    std::vector<float> highest(Board().size());
    const auto resultComes = [&] {
        for (size_t tube = 0; tube < highest.size(); ++tube)
            highest[tube] = std::max(highest[tube], View(tube).AnchoredPosition().y - Cup(tube).cupItemData.initPos.y);
        return Find("GameSettleUI") != nullptr;
    };
    ASSERT_TRUE(WaitUntil(resultComes, 5));
    for (size_t tube = 0; tube < highest.size(); ++tube) {
        EXPECT_EQ(highest[tube] > 50, !Board()[tube].empty()) << tube;
        EXPECT_LT(Distance(View(tube).AnchoredPosition(), Cup(tube).cupItemData.initPos), 0.01f) << tube;
    }
}

TEST_F(WaterSortLevel, APouringTubeDoesntKeepTapsFromItsNeighbours) {
    ASSERT_TRUE(Open(8)) << Errors();
    Wait(3);
    std::vector<std::optional<Vec2>> points;
    for (size_t tube = 0; tube < Board().size(); ++tube) points.push_back(PointOf(*View(tube).gameObject));
    const std::vector<IStep> way = Way();
    for (size_t pour = 0; pour < 4; ++pour) {
        ASSERT_TRUE(Pour(way[pour]));
        for (; !AtRest(); Step())
            for (size_t tube = 0; tube < points.size(); ++tube)
                if (Cup(tube).cupStateCtrl->CurCupIsIdelState())
                    ASSERT_EQ(PointOf(*View(tube).gameObject), points[tube]) << "tube " << tube << ", pour " << pour;
    }
}

TEST_F(WaterSortLevel, LayersStayLevelAndKeepTheirArea) {
    ASSERT_TRUE(Open(3)) << Errors();
    const CupSizeAdpatSystem& sizes = Cups().cupSizeAdpatSystem;
    const auto& waters = Cup(0).waterItemCtrl.m_waterItems;
    const float height = sizes.CurPerWaterH(), width = sizes.CurCupWRemoveMinGap(), area = height * width;
    const auto tilt = [&](float degrees) {
        std::vector<float> heights;
        for (const auto& water : waters) water->SetLocalEulerAng({0, 0, degrees}), heights.push_back(water->Height());
        return heights;
    };
    tilt(0);
    for (size_t i = 0; i < waters.size(); ++i)
        EXPECT_NEAR(waters[i]->AnchoredPosition().y, static_cast<float>(i) * (height - 1) - 1, 0.01f)
            << "each a unit into the one below";
    EXPECT_EQ(tilt(350), tilt(10));
    for (const float degrees : {20.f, 59.f, 61.f, 80.f}) {
        const std::vector<float> heights = tilt(degrees);
        const float cosine = std::cos(ToRadians(degrees)), tangent = std::tan(ToRadians(degrees));
        EXPECT_NEAR(heights[1] * width / cosine, area, 1) << "a band across the tube";
        // the bottom layer: a band on a corner, or only a corner
        const float corner = width * width * tangent / 2, bottom = heights[0] * width / cosine;
        EXPECT_NEAR(
            degrees < 60 ? bottom - corner : heights[0] * heights[0] / (2 * std::sin(ToRadians(degrees)) * cosine),
            area, area * 0.01f)
            << degrees;
    }
    for (const float height : tilt(95)) EXPECT_GE(height, 0);
    EXPECT_NEAR(tilt(90)[0], sizes.CupRealH() / area, 0.001f) << "next to nothing";
}

TEST_F(WaterSortLevel, ACoveredLevelShowsWhatLiesOnTop) {
    ASSERT_TRUE(Open(27)) << Errors();
    const auto covered = [] {
        std::vector<std::string> tubes;
        for (const auto& cup : Cups().itemControl.cupItemCtrls)
            for (tubes.emplace_back(); const auto& water : cup->waterItemCtrl.m_waterItems)
                tubes.back() += dynamic_cast<WaterItem&>(*water).imgWaterMask.Object()->Active() ? '?' : '.';
        return tubes;
    };
    const std::vector<std::string> start = covered();
    EXPECT_EQ(start, (std::vector<std::string>{"???.", "??..", "???.", "???.", "???.", "....", "...."}))
        << "a run of one colour counts as one";
    ASSERT_TRUE(Pour({0, 5}));
    ASSERT_TRUE(WaitUntil(AtRest));
    EXPECT_EQ(covered()[0], "??..") << "the next colour is seen";
    EXPECT_EQ(covered()[5], "....") << "and what was poured";
    ASSERT_TRUE(Tap("btnRestart"));
    Wait(1.5f);
    EXPECT_EQ(covered(), start);
}

TEST_F(WaterSortLevel, ACompletedTubeGetsItsCap) {
    ASSERT_TRUE(Open(5)) << Errors();
    Wait(1);
    const auto complete = [] {
        const auto& cups = Cups().itemControl.cupItemCtrls;
        const auto found = std::find_if(cups.begin(), cups.end(), [](const auto& cup) { return cup->haveComAnimOver; });
        return found == cups.end() ? nullptr : dynamic_cast<CupItem*>((*found)->m_cupItem.Get());
    };
    for (const IStep& step : Way()) {
        ASSERT_TRUE(Pour(step));
        ASSERT_TRUE(WaitUntil([&] { return complete() || AtRest(); }));
        if (complete()) break;
    }
    CupItem* tube = complete();
    ASSERT_TRUE(tube);
    const SceneObject* cap = tube->cap.imgCap.Object();
    EXPECT_TRUE(cap->Active());
    const float above = cap->AnchoredPosition().y;
    Wait(0.4f);
    EXPECT_LT(cap->AnchoredPosition().y, above - 50) << "it falls";
    EXPECT_GT(cap->Child(0)->ChildCount(), 0) << "and sparkles";
    Wait(0.12f);
    EXPECT_TRUE(Shot("watersort-complete"));
    ASSERT_TRUE(WaitUntil(AtRest));
    EXPECT_EQ(Cups().itemControl.GetCurComFillCup(), 1);
}

TEST_F(WaterSortLevel, BothTapsOfAPourAreHeardAtOnce) {
    std::vector<std::string> heard;
    ASSERT_TRUE(Open(9)) << Errors();
    GameFramework::MsgDispatcher::AddEventListener("AudioPlayStart", [&](const Args& args) {
        const SceneObject* sound = Scenes::Find("once_" + args[0].Text());
        if (const auto* source = sound ? sound->Get<SoundSource>() : nullptr) heard.push_back(source->clip->Name());
    });
    const IStep pour = Way().front();
    ASSERT_TRUE(TapTube(pour.from));
    EXPECT_EQ(heard, (std::vector<std::string>{"lift"}));
    Wait(0.2f);
    ASSERT_TRUE(TapTube(pour.to));
    EXPECT_EQ(heard, (std::vector<std::string>{"lift", "lift"})) << "long before the water flows";
}

TEST_F(WaterSortLevel, CapsRiseToTheChordOfTheLast) {
    std::vector<float> caps;
    std::string last;
    ASSERT_TRUE(Open(5)) << Errors();
    GameFramework::MsgDispatcher::AddEventListener("AudioPlayStart", [&](const Args& args) {
        const SceneObject* sound = Scenes::Find("once_" + args[0].Text());
        const auto* source = sound ? sound->Get<SoundSource>() : nullptr;
        if (!source || !EndsWith(source->clip->Name(), "cap")) return;
        last = source->clip->Name();
        if (last == "cap") caps.push_back(source->pitch);
    });
    ASSERT_TRUE(Solve()) << Errors();
    EXPECT_EQ(last, "lastcap");
    ASSERT_GT(caps.size(), 1u);
    EXPECT_TRUE(std::ranges::is_sorted(caps, std::less_equal())) << "each higher than the one before";
}

TEST_F(WaterSortLevel, TheScreenGoesFromLevelToLevel) {
    ASSERT_TRUE(Open(4)) << Errors();
    Wait(3);
    const auto objects = [] {
        size_t count = 0;
        for (SceneObject* top : Scenes::Tops()) top->Walk([&](SceneObject&) { return ++count, true; });
        return count;
    };
    ASSERT_TRUE(Open(4)) << Errors();
    Wait(3);
    const size_t before = objects();
    for (int i = 0; i < 5; ++i) {
        ASSERT_TRUE(Open(4)) << Errors();
        Wait(1);
    }
    Wait(2);
    EXPECT_LE(objects(), before + 20) << "tubes and layers are used again";

    // A notice that is shown already isn't started anew; afterwards the board is looked at again.
    Screen().RefreshLvStateTip(true, "no way", true);
    Wait(0.7f);
    Screen().RefreshLvStateTip(true, "no way", true);
    EXPECT_TRUE(Screen().objStateTip.Object()->Active());
    Wait(0.7f);
    EXPECT_FALSE(Screen().objStateTip.Object()->Active());

    Screen().RefreshComCupShow(0.5f, true, false);
    Wait(0.3f);
    EXPECT_NEAR(Screen().imgComProV->Size().x, 241, 0.1f);
    Screen().RefreshComCupShow(0, false, false);
    EXPECT_EQ(Screen().imgComProV->Size().x, 0) << "back at once";
    EXPECT_EQ(Errors(), "");
}

/// What a tube at rest still shows of pours, as words.
std::string LeftOver(const CupItemCtrl& cup) {
    const auto& view = dynamic_cast<const CupItem&>(*cup.m_cupItem);
    const auto near = [](float a, float b) { return std::abs(a - b) < 0.1f; };
    std::string left;
    const auto check = [&](bool isRight, const char* what) { left += isRight ? "" : std::string(what) + " "; };
    check(view.AnchoredPosition() == cup.cupItemData.initPos && view.LocalEuler().z == 0, "place");
    check(view.gameObject->Pivot() == Vec2(0.5f, 1) && view.waters->AnchoredPosition() == Vec2(), "pivot");
    check(view.stream.imgMidLine->color.a == 0, "stream");
    check(!view.wave.imgReceiveWave.Object()->ActiveSelf() && !view.imgPushWave.Object()->ActiveSelf(), "wave");
    check(view.cap.imgCap.Object()->ActiveSelf() == cup.cupItemData.isFillCom, "cap");
    check(!view.marks.flag.IsShown(), "flag");
    for (const auto& water : cup.waterItemCtrl.m_waterItems)
        check(near(water->Height(), cup.waterItemCtrl.waterH()) && near(water->AnchoredPosition().x, 0), "layer");
    return left;
}

TEST_F(WaterSortLevel, WildTapsLeaveNothingBehind) {
    std::minstd_rand dice(3);
    const auto roll = [&](unsigned sides) { return static_cast<int>(dice() / 7 % sides); };
    for (const int level : {9, 60, 155, 240}) {
        ASSERT_TRUE(Open(level)) << Errors();
        for (int taps = 0; taps < 80; ++taps) {
            const auto tube = static_cast<size_t>(roll(static_cast<unsigned>(Board().size())));
            const SceneObject* target = View(tube).gameObject.Get();
            if (roll(12) == 0) target = Find("btnRestart");
            if (const auto point = PointOf(*target)) TapAt(*point);
            Wait(static_cast<float>(roll(60)) / 60);
            if (Find("btnBack")) Wait(1), Tap("btnBack");  // stuck
        }
        Wait(4);
        if (const CupItemCtrl* lifted = Cups().itemControl.CurSelectCupItem.Get()) TapTube(lifted->cupItemData.index);
        ASSERT_TRUE(WaitUntil(AtRest)) << level;
        Wait(1);
        for (size_t tube = 0; tube < Board().size(); ++tube)
            EXPECT_EQ(LeftOver(Cup(tube)), "") << "level " << level << ", tube " << tube;
        Tubes seen;
        Cups().itemControl.GetCurCupDatas(seen);
        EXPECT_EQ(seen, Board()) << level;
    }
    EXPECT_EQ(Errors(), "");
}

TEST_F(WaterSortLevel, SaysWhatTheHeaderIsAskedFor) {
    ASSERT_TRUE(Open(1)) << Errors();
    EXPECT_EQ(TextOf("texCoin"), "100");
    EXPECT_TRUE(Screen().texPushTip.Object()->Active()) << "the first level explains itself";
    Levels().AddCoin(5);
    GameFramework::MsgDispatcher::SendMessage("RefreshCoinShow");
    EXPECT_EQ(TextOf("texCoin"), "105");
    ASSERT_TRUE(Open(12)) << Errors();
    EXPECT_TRUE(WaitUntil([] { return !Screen().texPushTip.Object()->Active(); }));
    EXPECT_TRUE(Shot("watersort-level-12"));
}

}  // namespace
}  // namespace DrombPuzzle
