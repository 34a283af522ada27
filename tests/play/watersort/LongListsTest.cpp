// Lists of 200 rows, flung from end to end.
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/AutoLayout_M.h"
#include "tests/play/watersort/Regular.h"
#include "tests/support/Work.h"

using namespace DrombPuzzle;

namespace {

constexpr size_t wanted = 200;

double Frame(Regular& app) {
    return Cost([&] { app.Step(), Renderer::DrawDue(); });
}

/// As many as that, whatever the tables have.
void FillUp(Regular& app, SceneObject& content) {
    auto* layout = content.Get<AutoLayout_M>();
    while (content.Children().size() < wanted) {
        SceneObject* row = content.Child(0)->Copy(&content);
        if (layout) layout->RefreshOneChildLayout(row);
    }
    app.Wait(0.5f);
}

/// The longest frame on the way. Each place is passed some times, as other programs hold up this one now and then.
double Fling(Regular& app, ScrollView& list) {
    constexpr int frames = 20;
    std::vector<double> best(frames + 1, 1e9);
    for (int pass = 0; pass < 3; ++pass)
        for (int i = 0; i <= frames; ++i) {
            list.SetVerticalPart(1 - float(i) / frames);
            best[size_t(i)] = std::min(best[size_t(i)], Frame(app));
        }
    return *std::max_element(best.begin(), best.end());
}

TEST(WaterSortSpeed, TwoHundredRowsScroll) {
    Regular app(90);
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    auto& endgames = const_cast<OrderedMap<int, LevelConfig>&>(EndgameLevelContrl::I().dicLevel());
    for (int id = int(endgames.Count()) + 1; endgames.Count() < wanted; ++id)
        endgames.Put(id, LevelConfig(endgames.Nth(0).second));
    Device::SetRenderScale(0.1f);  // painting is a graphics card's work, but for what the app prepares
    const auto check = [&](const char* window, const char* list, const std::function<bool()>& open) {
        Renderer::DrawDue();
        ASSERT_TRUE(open()) << window;
        double opening = 0;
        for (int i = 0; i < 120; ++i) {
            opening = std::max(opening, Cost([&] { app.Step(); }));
            Renderer::DrawDue();  // apart, as the graphics driver prepares itself for a new screen
        }
        GameFramework::BaseUI* shown = GameFramework::UIModule::I().GetUI(window);
        ASSERT_TRUE(shown && shown->gameObject) << window;
        auto* view = shown->gameObject->FindDeep(list)->Get<ScrollView>();
        const size_t own = view->content->Children().size();
        FillUp(app, *view->content);
        const double longest = Fling(app, *view);
        const int drawn = Renderer::LastFrame().vertices;
        std::printf(
            "%-18s with %3zu rows: longest frame when it opens %.1f ms; with %zu when it scrolls %.1f ms, %d corners "
            "drawn\n",
            window, own, opening, view->content->Children().size(), longest, drawn);
        EXPECT_TRUE(Within(longest, 8 * slower)) << window;
        EXPECT_TRUE(Within(opening, 20 * slower)) << window;
        EXPECT_LT(drawn, 12000) << window << " draws what nobody sees";
    };
    for (const auto& [window, list] : {std::pair("EndgameSelectUI", "List"), {"NewSkinUI", "CupSkinScrollView"}}) {
        check(window, list, [window = window] { return OpenWindow(window) != nullptr; });
        GameFramework::UIModule::I().CloseForName(window);
        app.Wait(1);
    }
    check("AchievementUI", "TaskScrollView",
          [&] { return app.TapWhenReady("btnRank") && app.WaitFor("AchievementUI"); });
    Device::SetRenderScale(1);
}

}  // namespace
