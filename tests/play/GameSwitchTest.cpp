// From the menu into a game out of its packed bundles and back, and what happens when there is nothing to start.
#include <filesystem>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Device.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/IGameStart.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/FileManager.h"
#include "framework/ui/TransitionAnima.h"
#include "sdk/host/HostPhone.h"
#include "shell/Main.h"
#include "shell/U3DMineGameEntry.h"
#include "tests/play/PlayDriver.h"

using namespace GameFramework;

namespace {

int started = 0;

/// A game that only starts, and leaves when it is told to.
struct DemoStart : IGameStart {
    void InitPatchManager() override { LoadingUIShow(); }
    void InitConfig(Resources::ResourcesInfo*) override { InitConfigOver(); }
    void StartGame() override {
        ++started;
        MsgDispatcher::AddEventListener(GlobalEventType::ReadyExitGame,
                                        [] { MsgDispatcher::SendMessage(GlobalEventType::ExitGame); });
        TransitionAnima::I().Show();
    }
};

class GameSwitchTest : public testing::Test {
protected:
    GameSwitchTest() : folder(Device::ContentFolder() + "Android/DemoGame/") {
        started = 0;
        ClassRegistry::I().Add<DemoStart>();
        std::filesystem::create_directories(folder);
        std::string list = "1|demo|0\n";
        const auto add = [&](const std::string& name, std::vector<BundleInput> assets) {
            const std::string file = "f" + std::to_string(list.size());
            Tools::FileManager::Instance().WriteBytes(folder + file, WriteBundle(name, assets));
            list += name + "|" + file + "|md5|1\n";
        };
        add("DemoGame", {{"AssetBundleManifest", AssetKind::Text, ""}});
        add("data/config.engine3d", {{"data/config/rows.txt", AssetKind::Text, "[]"}});
        add("scene/minegamemain.unity.engine3d",
            {{"scene/minegamemain.unity", AssetKind::Scene,
              "<Scene><Object name='Game'><with class='GameStartEntry'/><with class='DemoStart'/></Object></Scene>"}});
        Tools::FileManager::Instance().SaveFileByEncrypt(folder + "ABFiles.txt", list);
    }
    ~GameSwitchTest() override { std::filesystem::remove_all(folder); }

    bool Menu() {
        return app.WaitUntil([] {
            return Scenes::ActiveName() == "SampleScene" &&
                   TransitionAnima::I().CurrentState() != TransitionAnimaType::Hide;
        }) && app.WaitFor("WaterSort");
    }
    void Enter(const std::string& game) {
        app.Wait(1);
        app.Find("WaterSort")->Get<U3DMineGameEntry>()->mineGameName = game;
        ASSERT_TRUE(app.Tap("WaterSort"));
    }

    PlayDriver app;
    std::string folder;
};

/// Whether a phone has a page of games of its own or not: here nobody serves one.
TEST_F(GameSwitchTest, WithoutAPageOfThePhoneTheWayBackLeadsToTheMenu) {
    for (const bool ignoresSdk : {false, true}) {
        ASSERT_TRUE(Menu());
        ZephSDK::HostPhone::I().settings.answers.Put("getGameHomePageEngineStatic", "0");
        AppSetting::IsIgnoreSDK = ignoresSdk;
        Enter("DemoGame");
        ASSERT_TRUE(app.WaitUntil([] { return std::exchange(started, 0) == 1; })) << app.Errors();
        GameFrameEntry::BackToGameGameMenu();
        EXPECT_TRUE(Menu()) << ignoresSdk;
        EXPECT_TRUE(app.WaitFor("Parking")) << "all games can be chosen";
    }
    AppSetting::IsIgnoreSDK = false;
}

/// As an app that consists of one game: it knows its own name.
TEST(GameAlone, FindsItsContent) {
    for (const char* game : {"WaterSort", "Parking", "ColourParking", "Packing"}) {
        PlayDriver app({360, 640});
        ASSERT_TRUE(app.TapWhenReady(game, 30));
        AppSetting::IsGameColletion = false;
        app.WaitUntil([] { return Scenes::ActiveName() == "MineGameMain"; });
        app.Wait(8);
        EXPECT_TRUE(app.Shot(std::string("alone-") + game));
        EXPECT_EQ(app.Errors(), "") << game;
        AppSetting::IsGameColletion = true;
    }
}

TEST_F(GameSwitchTest, IntoAGameAndBack) {
    ASSERT_TRUE(Menu());
    for (int round = 1; round <= 2; ++round) {
        Enter("DemoGame");
        ASSERT_TRUE(app.WaitUntil([=] { return started == round; })) << app.Errors();
        EXPECT_EQ(Scenes::ActiveName(), "MineGameMain");
        EXPECT_EQ(Clock::I().timeScale, 1) << "the game before was left in its pause";
        EXPECT_EQ(Physics2D::gravity, Vec2(0, -9.81f));
        Physics2D::gravity = {5, 0};
        GameFrameEntry::PauseGame(true, true);
        GameFrameEntry::BackToGameGameMenu();
        ASSERT_TRUE(Menu()) << app.Errors();
    }
}

TEST_F(GameSwitchTest, AGameThatIsntThereLeadsBack) {
    ASSERT_TRUE(Menu());
    Enter("Nowhere");
    ASSERT_TRUE(app.WaitUntil([] { return Scenes::ActiveName() != "SampleScene"; }));
    ASSERT_TRUE(Menu()) << app.Errors();
    Enter("DemoGame");
    EXPECT_TRUE(app.WaitUntil([] { return started == 1; })) << "the menu works on";
}

TEST_F(GameSwitchTest, AGameWithoutItsSceneLeadsBack) {
    for (const auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().filename() != "ABFiles.txt") std::filesystem::remove(file);
    ASSERT_TRUE(Menu());
    Enter("DemoGame");
    ASSERT_TRUE(app.WaitUntil([] { return Scenes::ActiveName() != "SampleScene"; }));
    EXPECT_TRUE(Menu()) << app.Errors();
}

TEST_F(GameSwitchTest, TheStoredGameStartsAtOnce) {
    ASSERT_TRUE(Menu());
    const auto launch = [&](const char* defaultGame) {
        SceneObject* object = SceneObject::Make("launcher");
        object->SetActive(false);
        auto* launcher = object->Add<GameCollection::Main>();
        launcher->JumpChoiseGame = true;
        launcher->DefaultGame = defaultGame;
        object->SetActive(true);
    };
    GameFrameEntry::GameMenuSceneName.clear();  // as at the app's start
    launch("DemoGame");
    ASSERT_TRUE(app.WaitUntil([] { return started == 1; }));
    EXPECT_EQ(GlobalData::MineGameMainGame.Get(), "DemoGame");
    GameFrameEntry::BackToGameGameMenu();
    ASSERT_TRUE(Menu());
    launch("Another");
    EXPECT_TRUE(app.WaitUntil([] { return started == 2; })) << "the stored one counts";
}

}  // namespace
