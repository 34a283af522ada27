// The road from one game to the next: boot scene, staged bring-up, main loop, leaving, coming back. Scenes, frames and
// components are the real ones; the modules above the core are stand-ins that finish now or later.
#include <filesystem>

#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/games/KnownGames.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/core/machines/ProcedureManager.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {
namespace {

std::vector<std::string> road;  // what happened, in order
void Note(const std::string& what) { road.push_back(what); }

// --- stand-ins for the modules above ---

int framesToInit = 0;

template <int Rank>
struct StandIn : GameFrameModule {
    static inline std::string name;
    int Priority() const override { return Rank; }
    void Init(const Args& args) override {
        std::string line = "init " + name;
        for (const Value& arg : args) line += " " + arg.Text();
        Note(line);
        if (framesToInit > 0)
            scope.Start(Finish(framesToInit));
        else
            InitOver();
    }
    Routine Finish(int frames) {
        while (frames-- > 0) co_await NextFrame();
        InitOver();
    }
    void UpdateModule(float, float) override { ++steps; }
    void Shutdown() override {
        Note("end " + name);
        m_Initialized = false;
    }
    int steps = 0;
};

template <int Rank>
void StandInFor(const std::string& fullName) {
    StandIn<Rank>::name = fullName.substr(fullName.rfind('.') + 1);
    GameFrameEntry::AddModuleTypeAs<StandIn<Rank>>(fullName);
}
using ResourcesStandIn = StandIn<119>;

// --- two small games ---

struct ProcedureExitGame : Procedure::ProcedureBase {
    void OnEnter(Procedure::ProcedureOwner* fsm) override {
        ProcedureBase::OnEnter(fsm);
        MsgDispatcher::SendMessage(GlobalEventType::ExitGame);
    }
};

struct ProcedureStarGame : Procedure::ProcedureBase {
    void OnEnter(Procedure::ProcedureOwner* fsm) override {
        ProcedureBase::OnEnter(fsm);
        MsgDispatcher::AddEventListener(GlobalEventType::ReadyExitGame,
                                        {this, [this, fsm] { ChangeState<ProcedureExitGame>(fsm); }});
        GameStartEntry::EnterGame = true;
    }
};

struct GameControl : ControlBase<GameControl> {
    void OnInit() override { Note("controller of " + AppSetting::MineGameName()); }
    void Updata(float, float) override { ++steps; }
    void OnDispose() override {
        Note("controller ends");
        ControlBase::OnDispose();
    }
    int steps = 0;
};

std::string throwsAt;  // the step of the game that fails

struct TestGame : IGameStart {
    static void Note(const std::string& what) {
        GameFramework::Note(what);
        if (what == throwsAt) throw std::runtime_error("no");
    }
    void InitPatchManager() override {
        Note("patch");
        if (framesToInit > 0)
            scope.Start(ShowLoading());
        else
            LoadingUIShow();
    }
    Routine ShowLoading() {
        co_await NextFrame();
        LoadingUIShow();
    }
    void InitConfig(Resources::ResourcesInfo*) override { Note("config"), InitConfigOver(); }
    void InitConfig_newRes() override { Note("config of packages"), InitConfigOver(); }
    void RegisterProcedure() override {
        Note("register");
        GameFrameEntry::GetModule<Procedure::ProcedureManager>()->Register(
            {New<ProcedureStarGame>(), New<ProcedureExitGame>()});
    }
    void RegisterLogicCtr() override {
        GameFrameEntry::GetModule<MineGameLogicModule>()->RegisterLogicCtr(GameControl::I());
    }
    void StartGame() override {
        Note("play " + AppSetting::MineGameName());
        GameFrameEntry::GetModule<Procedure::ProcedureManager>()->StartProcedure<ProcedureStarGame>();
    }
};

class GameRoadTest : public testing::Test {
protected:
    GameRoadTest() {
        char name[] = "/tmp/gameroadXXXXXX";
        folder = std::string(mkdtemp(name)) + "/";
        Launch();
    }
    ~GameRoadTest() override {
        Clear();
        std::filesystem::remove_all(folder);
    }

    /// As when the process starts.
    void Launch() {
        Clear();
        Device::SetFolders(folder, "content/");
        StandInFor<130>("GameFramework.VersionMondule");
        StandInFor<120>("GameFramework.AssetbundleModule");
        StandInFor<119>("GameFramework.Resources.ResourcesModule");
        StandInFor<40>("GameFramework.UIModule");
        StandInFor<30>("GameFramework.LangModule");
        StandInFor<20>("GameFramework.EffectModule");
        StandInFor<0>("GameFramework.YOResourcesModule");
        Scenes::SetSource(BuildScene);
        appHooks.saveUserData = [] { Note("save user data"); };
        appHooks.saveRecords = [] { Note("save records"); };
        appHooks.endRecords = [] { Note("records end"); };
        appHooks.closeAllWindows = [] { Note("close windows"); };
        appHooks.hideBanner = [] { Note("hide banner"); };
        appHooks.destroyAudio = [] { Note("audio ends"); };
        AppSetting::IsGameColletion = true;
        GameFrameWorkMono::Init();
    }
    void Clear() {
        GameFrameEntry::ResetStatics();
        Scenes::Clear();
        Scenes::SetSource({});
        MsgDispatcher::ClearEvent();
        AppSetting::ResetStatics();
        GlobalData::ResetStatics();
        GamePath::Drop();
        GameFrameworkLoad::IsFirstEnterLoadScene = true;
        GameStartEntry::EnterGame = false;
        Clock::I() = {};
        framesToInit = 0;
        throwsAt.clear();
        hasStartClass = true;
        appHooks = saved;
        FreeDestroyedObjects();
        road.clear();
    }
    static bool BuildScene(std::string_view scene) {
        Note("scene " + std::string(scene));
        if (scene == "GameFrameworkLoad") SceneObject::Make("load")->Add<GameFrameworkLoad>();
        if (scene == "MineGameMain") {
            SceneObject* object = SceneObject::Make("game");
            object->SetActive(false);  // as a scene does: components wake when all are there
            if (hasStartClass) object->Add<TestGame>();
            object->Add<GameStartEntry>()->m_AutoSaveData = true;
            object->SetActive(true);
        }
        return true;
    }
    /// Steps until the game plays, or gives up.
    static void Play(int frames = 60) {
        while (frames-- > 0 && !GameStartEntry::EnterGame) FrameLoop::Step();
    }
    static void Step(int frames) {
        while (frames-- > 0) FrameLoop::Step();
    }
    static std::vector<std::string> Road() { return std::exchange(road, {}); }

    std::string folder;
    const AppHooks saved = appHooks;
    static inline bool hasStartClass = true;
};

using Lines = std::vector<std::string>;

Lines Joined(Lines a, const Lines& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

Lines BringUp(const std::string& game) {
    return {"scene GameFrameworkLoad", "close windows",
            // one a frame in the boot scene, then again in the game's own
            "init VersionMondule", "init AssetbundleModule", "init ResourcesModule", "scene MineGameMain",
            "init VersionMondule", "init AssetbundleModule", "init ResourcesModule", "init UIModule", "init LangModule",
            "init EffectModule", "patch", "config", "register", "controller of " + game, "save user data",
            "play " + game};
}

// What a running game does when it is left, and what ends in the boot scene, the lowest priority first.
const Lines exitGame = {"audio ends", "save records", "hide banner"};
const Lines shutdown = {"end EffectModule",    "end LangModule",        "end UIModule",
                        "end ResourcesModule", "end AssetbundleModule", "end VersionMondule"};

TEST_F(GameRoadTest, BringsAGameUpInOrderWhetherModulesFinishNowOrLater) {
    for (const int frames : {0, 1, 3}) {
        Launch();
        framesToInit = frames;
        GameFrameEntry::StartGame("alpha", "Menu");
        Play();
        EXPECT_EQ(Road(), Joined({"hide banner"}, BringUp("alpha"))) << frames;
        const int steps = GameControl::I().steps;
        Step(2);
        EXPECT_EQ(GameControl::I().steps, steps + 2);
    }
}

TEST_F(GameRoadTest, FromGameToGameToTheMenuAndBack) {
    GameFrameEntry::StartGame("alpha", "Menu");
    Play();
    Road();
    for (const std::string game : {"beta", "alpha"}) {
        GameFrameEntry::StartGame(game, "");
        EXPECT_FALSE(GameStartEntry::EnterGame);
        Play();
        Lines expected =
            Joined(exitGame, {"scene GameFrameworkLoad", "close windows", "records end", "controller ends"});
        for (const std::string& line : shutdown) expected.push_back(line);
        const Lines begin = BringUp(game);
        expected.insert(expected.end(), begin.begin() + 2, begin.end());
        EXPECT_EQ(Road(), expected);
        EXPECT_EQ(Scenes::FindComponents<GameStartEntry>().size(), 1u);
    }
    appHooks.isHomePageInEngine = [] { return true; };
    GameFrameEntry::BackToGameGameMenu();
    Step(4);
    EXPECT_EQ(Road().back(), "scene Menu") << "the menu is remembered";
    EXPECT_EQ(Scenes::ActiveName(), "Menu");
    GameFrameEntry::StartGame("beta", "Menu");
    Play();
    EXPECT_EQ(Road().back(), "play beta");
}

TEST_F(GameRoadTest, OneSwitchAtATimeAndTheLastTargetWins) {
    GameFrameEntry::StartGame("alpha", "Menu");
    Play();
    Road();
    std::vector<std::function<void()>> covered;
    appHooks.coverScreen = [&](std::function<void()> done) { covered.push_back(std::move(done)); };
    GameFrameEntry::StartGame("beta", "");
    GameFrameEntry::BackToGameGameMenu();
    GameFrameEntry::StartGame("gamma", "");
    Step(3);
    EXPECT_EQ(Road(), Lines()) << "the game goes on until the screen is black";
    ASSERT_EQ(covered.size(), 1u);
    covered[0]();
    GameFrameEntry::StartGame("delta", "");  // while the boot scene loads
    Play();
    const Lines road = Road();
    EXPECT_EQ(std::count(road.begin(), road.end(), "scene GameFrameworkLoad"), 1);
    EXPECT_EQ(std::count(road.begin(), road.end(), "audio ends"), 1);
    EXPECT_EQ(road.back(), "play delta");
}

TEST_F(GameRoadTest, AVideoKeepsItsOwnPauseFromTheGameAndNoLaterOne) {
    GameFrameEntry::StartGame("alpha", "Menu");
    Play();
    std::string pauses;
    MsgDispatcher::AddEventListener(GlobalEventType::GamePause,
                                    [&](const Args& args) { pauses += args[0].Bool() ? "pause " : "resume "; });
    GlobalData::IsLookVideo = true;  // the phone never tells its end
    for (const bool focused : {false, true}) FrameLoop::SetFocus(focused);
    EXPECT_EQ(pauses, "");
    for (const bool focused : {false, true}) FrameLoop::SetFocus(focused);
    EXPECT_EQ(pauses, "pause resume ");
}

TEST_F(GameRoadTest, AThrowingListenerOrModuleDoesntStrandThePlayer) {
    GameFrameEntry::StartGame("alpha", "Menu");
    Play();
    MsgDispatcher::AddEventListener(GlobalEventType::GamePause, [](const Args&) { throw std::runtime_error("no"); });
    Road();
    FrameLoop::SetFocus(false);
    EXPECT_EQ(Road(), (Lines{"save records"})) << "saved although a listener threw";
    GlobalData::IsLookVideo = true;
    FrameLoop::SetFocus(true);

    // The game's own listener stands behind this one, so the game never hears that it is left.
    MsgDispatcher::ClearEvent();
    MsgDispatcher::AddEventListener(GlobalEventType::ReadyExitGame,
                                    [](const Args&) { throw std::runtime_error("no"); });
    GameFrameEntry::StartGame("beta", "");
    Play(1);
    GameStartEntry::EnterGame = false;
    Play();
    EXPECT_EQ(Road().back(), "play beta");
    EXPECT_EQ(Scenes::FindComponents<GameStartEntry>().size(), 1u) << "the old game's entry is gone";
}

TEST_F(GameRoadTest, AGameLeftAtAnyMomentOfItsStartLeavesNothingBehind) {
    for (int frames = 0; frames < 40; ++frames) {
        Launch();
        framesToInit = 2;
        appHooks.isHomePageInEngine = [] { return true; };
        GameFrameEntry::StartGame("alpha", "Menu");
        Step(frames);
        GameFrameEntry::BackToGameGameMenu();
        Step(40);
        EXPECT_EQ(Scenes::ActiveName(), "Menu") << frames;
        EXPECT_FALSE(GameStartEntry::EnterGame) << frames;
        EXPECT_EQ(GameControl::TryGet(), nullptr) << frames;
        EXPECT_TRUE(GameFrameEntry::GetAllModule().empty()) << frames;
        EXPECT_TRUE(Scenes::FindComponents<GameStartEntry>(true).empty()) << frames;
        GameFrameEntry::StartGame("beta", "");
        Play();
        EXPECT_EQ(Road().back(), "play beta") << frames;
    }
}

TEST_F(GameRoadTest, AGameThatFailsToStartLeadsBackToTheMenu) {
    for (const char* step : {"patch", "config", "register", "play alpha"}) {
        for (const int frames : {0, 2}) {
            Launch();
            appHooks.isHomePageInEngine = [] { return true; };
            framesToInit = frames;
            throwsAt = step;
            LogCapture log;
            GameFrameEntry::StartGame("alpha", "Menu");
            Step(60);
            EXPECT_EQ(Road().back(), "scene Menu") << step;
            EXPECT_EQ(log.Count("start of the game"), 1) << step;
            EXPECT_EQ(GameControl::TryGet(), nullptr) << step;
        }
    }
}

TEST_F(GameRoadTest, WithoutAGameOfOurs) {
    std::function<void(std::string)> pick;
    appHooks.setStartGameAction = [&](std::function<void(std::string)> action) { pick = std::move(action); };
    appHooks.showUnionGame = [](int type, std::string name) { Note("sdk shows " + std::to_string(type) + name); };
    appHooks.goUnionGameHome = [] { Note("sdk home"); };
    LogCapture log;
    Scenes::Load("GameFrameworkLoad");
    Step(3);
    EXPECT_EQ(Road(), (Lines{"scene GameFrameworkLoad", "close windows"}))
        << "the first time the SDK's screen is up already";
    GameFrameEntry::StartOtherEngineGame(1, "x");
    Step(3);
    EXPECT_EQ(Road(), Lines()) << "a game of this engine isn't started this way";
    GameFrameEntry::StartOtherEngineGame(2, "x");
    Step(3);
    EXPECT_EQ(Road().back(), "sdk shows 2x");
    GameFrameEntry::BackToGameGameMenu();
    Step(3);
    EXPECT_EQ(Road().back(), "sdk home");

    knownGames = {"alpha", "beta"};
    for (const char* hostile : {"", "..", "a/b", "gamma"}) pick(hostile);
    Step(3);
    EXPECT_EQ(Road(), Lines());
    EXPECT_EQ(log.Count("非法的游戏名称"), 4);
    framesToInit = 3;
    pick("alpha");
    Step(5);
    pick("beta");
    Play();
    const Lines picked = Road();
    EXPECT_THAT(picked, testing::Contains("end VersionMondule")) << "what had begun of the first one is taken back";
    EXPECT_EQ(picked.back(), "play beta");

    GameFrameworkLoad::IsFirstEnterLoadScene = true;
    GameFrameEntry::StartOtherEngineGame(3, "y");
    Step(3);
    EXPECT_EQ(Road().back(), "sdk shows 3y") << "also from the first game of all";
}

TEST_F(GameRoadTest, SaysWhatIsMissing) {
    LogCapture log;
    hasStartClass = false;
    GameFrameEntry::StartGame("alpha", "");
    Play(10);
    EXPECT_TRUE(log.Has("游戏启动失败，缺少游戏启动入口脚本"));
    appHooks.isHomePageInEngine = [] { return true; };
    GameFrameEntry::BackToGameGameMenu();
    Step(3);
    EXPECT_TRUE(log.Has("游戏菜单场景是空的"));
}

}  // namespace
}  // namespace GameFramework
