// The home screen of a player who has met everything: all entries beside the path.
#include "engine/draw/CanvasPicture.h"
#include "engine/draw/Renderer.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/web/H5GaneEntryControl.h"
#include "sdk/host/HostPhone.h"
#include "shell/widgets/MidLayoutMono.h"
#include "tests/play/watersort/Regular.h"
#include "tests/support/Work.h"

using namespace DrombPuzzle;

namespace {

SceneObject& RaceTrack(const Player& app) { return *app.Find("objLeft")->Parent()->Find("objCompetition"); }

/// As many as a player can have at once, with their times and dots.
void ShowAllEntries(Player& app) {
    RaceTrack(app).SetActive(true);
    for (const char* column : {"objLeft", "objRightLayout"}) {
        int place = 0;
        for (SceneObject* entry : app.Find(column)->Children()) {
            // of each pair that excludes the other, one
            static const std::set<std::string> never{"btnDairlyModel",  "btnEndLessLevelModel", "btnWheelR",
                                                     "btnChampionship", "btnValentine",         "btnH5GameEntry"};
            entry->SetActive(!never.contains(entry->Name()));
            if (!entry->ActiveSelf()) continue;
            ++place;
            if (SceneObject* time = entry->Find("Time"); place % 2) {
                time->SetActive(true);
                time->GetBelow<Text>(true)->SetText(place % 4 == 1 ? "04:12" : "2d 05h");
            }
            if (SceneObject* dot = entry->Find("Dot")) dot->SetActive(place % 3 == 0);
        }
        app.Find(column)->Get<MidLayoutMono>()->ResetLayOut();
    }
}

TEST(WaterSortHomeEntries, AllOfThemLeaveTheScreenCalm) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", false), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(768, 1024), "tablet", false), std::tuple(Vec2(1080, 2400), "tall", true)}) {
        Regular app(90, size, chinese);
        ASSERT_TRUE(app.isHome) << app.Errors();
        CanvasPicture::mixes = true;  // counts the calls that a graphics card gets
        app.Wait(3);
        ASSERT_TRUE(app.BackHome()) << app.Errors();
        app.Wait(3);
        ASSERT_TRUE(app.BackHome()) << app.Errors();
        ShowAllEntries(app);
        app.Wait(3);
        EXPECT_TRUE(app.Shot(std::string("home-entries-") + name));
        const int batches = Renderer::LastFrame().batches;
        std::printf("home screen %s: %d draw calls\n", name, batches);
        EXPECT_LE(batches, 30);
        // nothing covers an entry, and no entry the way to the next level
        std::vector<const SceneObject*> buttons{app.Find("btnStart"), app.Find("btnSetting"), &RaceTrack(app)};
        for (const char* column : {"objLeft", "objRightLayout"})
            for (const SceneObject* entry : app.Find(column)->Children())
                if (entry->ActiveSelf()) buttons.push_back(entry);
        for (const SceneObject* button : buttons) EXPECT_TRUE(app.PointOf(*button)) << button->Name() << " " << name;
        app.Wait(60);  // ornaments rest by now
        const int64_t before = Renderer::FramesShown();
        app.Wait(10);
        EXPECT_LE(Renderer::FramesShown() - before, 10) << "only the clocks change";
        CanvasPicture::mixes = false;
    }
}

/// Where online parameters open them, the home screen leads there once, and tells the reports that it did.
TEST(WaterSortHomeEntries, WebGamesAreFound) {
    Regular app(30);
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    ConfigMgr& online = ConfigMgr::Instance();
    online.jyvEnterH5SwiftControlData.isOpen = true;
    online.jyvEnterH5SwiftControlData.unlockLv = 20;
    online.jyvEnterH5GameURLData.h5GameUrl = "https://games.example/berries";
    online.jyvEnterH5GameNameData.h5GameName = "Berries";
    H5GaneEntryControl::I().CheckIsNeedPopUI();
    HomeMenuUICtrl::Instance().ShowPopUI();
    ASSERT_TRUE(app.TapWhenReady("EnterH5UnlockPopUI/btnExit")) << app.Errors();
    ASSERT_TRUE(app.WaitFor("ForceGuideUI"));
    app.Wait(1);
    EXPECT_EQ(app.Find("btnH5GameEntry")->Find("Time")->GetBelow<Text>()->text, "Berries");
    app.Shot("home-web-games");

    auto& phone = ZephSDK::HostPhone::I();
    phone.keepsCalls = true;
    const auto goes = [&](const char* tapped, const char* reported) {
        phone.calls.clear();
        ASSERT_TRUE(app.TapWhenReady(tapped));
        ASSERT_TRUE(app.WaitUntil([&] { return phone.EventLines().find("activity_enter") != std::string::npos; }));
        EXPECT_NE(phone.EventLines().find(reported), std::string::npos) << phone.EventLines();
    };
    const SettingConfig& names = online.settingConfig;
    ASSERT_NE(names.EnterH5GameByGuide, names.EnterH5Game);
    app.Drag(*app.PointOf(*app.Find("ForceGuideUI/Finger")), {360, 700});
    app.Wait(0.5f);
    EXPECT_EQ(app.Find("btnH5GameEntry")->LocalScale().x, 1) << "let go when the finger has slid off";
    goes("ForceGuideUI/Finger", names.EnterH5GameByGuide.c_str());
    app.Wait(1);
    EXPECT_FALSE(app.Find("ForceGuideUI"));
    goes("btnH5GameEntry", names.EnterH5Game.c_str());
    EXPECT_EQ(app.Errors(), "");
}

/// The work until the screen stands, without what it leaves: it opens once more from itself.
double Built(int level) {
    Regular app(level);
    EXPECT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    std::vector<double> costs;
    for (int i = 0; i < 41; ++i) {
        app.Wait(0.5f);
        costs.push_back(Cost([&] {
            NormalLevelControl::I().ExitModel(true, false);
            for (int frame = 0; frame < 8 || !app.Find("objCup"); ++frame) app.Step();
        }));
    }
    std::sort(costs.begin(), costs.end());
    return costs[costs.size() / 2];
}

TEST(WaterSortSpeed, EntriesHardlyDelayTheHomeScreen) {
    std::vector<double> times;
    for (int i = 0; i < 5; ++i) {  // by turns, as the machine is quicker now and slower then
        const double without = Built(3), with = Built(90);
        times.push_back(with / without);
        std::printf("the home screen stands after %.2f ms of work, with all entries of a regular after %.2f\n", without,
                    with);
    }
    std::sort(times.begin(), times.end());
    EXPECT_TRUE(Within(times[2], 1.9)) << "the entries take as long as all the rest";
}

}  // namespace
