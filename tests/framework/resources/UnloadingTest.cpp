// When bundles close: released, by force, and with the game.
#include "tests/framework/resources/TestGame.h"

namespace GameFramework {

using Resources::ResourcesInfo;

// Bundles a and b both need shared, so its reference count is 2 and it may close only after both
// have been released. The test walks one asset through release, reload before the minute is up, a
// halted clock and the final close.
TEST(Unloading, ClosesAMinuteAfterTheLastRelease) {
    TestGame game;
    game.Add("a.engine3d", {"a.txt"}, {"shared.engine3d"});
    game.Add("b.engine3d", {"b.txt"}, {"shared.engine3d"});
    game.Add("shared.engine3d", {"shared.txt"});
    ASSERT_TRUE(game.Start());
    ResourcesInfo *a = game.Load("a"), *b = game.Load("b");
    const Ref<Asset> asset = a->mainObject();
    EXPECT_EQ(AssetBundleManager::GetLoadedAssetBundle("shared.engine3d")->m_ReferencedCount, 2);

    // Releasing empties the record's main object at once, but the bundle stays open for the time
    // being: `asset`, taken beforehand, is still alive 59 seconds later.
    game.Module().UnloadUnusedBundle(a);
    EXPECT_FALSE(a->mainObject()) << "empty for all holders";
    LogCapture log;
    game.Module().UnloadUnusedBundle(a);
    EXPECT_TRUE(log.Has("资源已经被释放了"));
    // A Ref turns false once its object is gone. It has to be made before the frames run, since
    // the raw pointer `a` can't tell that its record has been destroyed.
    const Ref<ResourcesInfo> released = a;
    game.Frame(59);
    EXPECT_FALSE(released) << "released records don't pile up";
    EXPECT_TRUE(asset);
    // The old record is gone, so `a` must be fetched anew. Loading within the minute calls off the
    // close; otherwise the 120 seconds that follow would be more than enough for it.
    a = game.Load("a");
    game.Frame(120);
    EXPECT_TRUE(asset) << "asked for again in time";

    // The countdown runs on scaled game time. With a scale of 0 the 120 seconds don't count, and
    // the close comes only after another 61 at normal speed.
    Clock::I().timeScale = 0;
    game.Module().UnloadUnusedBundle(a);
    game.Frame(120);
    EXPECT_TRUE(asset) << "the game stands still";
    Clock::I().timeScale = 1;
    game.Frame(61);
    EXPECT_FALSE(asset);
    EXPECT_FALSE(game.IsOpen("a.engine3d"));
    EXPECT_TRUE(game.IsOpen("shared.engine3d")) << "b needs it";
    game.Module().UnloadUnusedBundle(b);
    game.Frame(61);
    EXPECT_FALSE(game.IsOpen("shared.engine3d"));
}

TEST(Unloading, UnloadAllAnswersWhatIsUnderWay) {
    TestGame game;
    for (const char* name : {"kept", "loaded", "running", "queued"})
        game.Add(std::string(name) + ".engine3d", {"x.txt"});
    game.Add("data/config.engine3d", {"rows.txt"});
    ASSERT_TRUE(game.Start());
    ResourcesInfo *kept = game.Load("Kept"), *loaded = game.Load("loaded"), *config = game.Load("data/config");
    std::map<std::string, int> answers;
    // The sums keep the two kinds of answer apart: 1 is exactly one null, 100 exactly one record,
    // and 2 or 101 would reveal a request answered twice.
    const auto count = [&](const char* name) {
        return [&answers, name](ResourcesInfo* info) { answers[name] += info ? 100 : 1; };
    };
    // One request has been started, one waits in the queue, one asks for a kept bundle and one for
    // a scene. The unload must treat each differently.
    ResLoadHelper::LoadAssetNow("running", count("running"));
    ResLoadHelper::LoadAsset("queued", count("queued"));
    ResLoadHelper::LoadAsset("kept", count("kept"));
    ResLoadHelper::LoadScene("Nowhere", count("scene"));

    // The call writes to this list as well: it appends data/config, which therefore survives
    // without having been named.
    std::vector<std::string> keep = {"Kept", "kept"};
    game.Module().UnloadAllAssetBundle(keep);
    EXPECT_EQ(keep.back(), "data/config");
    // No frame has run since the call, so the cancelled requests get their null answer inside
    // UnloadAllAssetBundle itself.
    EXPECT_EQ(answers["running"], 1);
    EXPECT_EQ(answers["queued"], 1);
    EXPECT_EQ(game.MainText(kept), "x.txt");
    EXPECT_EQ(game.MainText(config), "rows.txt");
    EXPECT_TRUE(loaded->isUnloaded);
    EXPECT_TRUE(game.Until([&] { return answers["kept"] == 100; })) << "it is still there";
    EXPECT_TRUE(game.Until([&] { return answers["scene"] == 1; })) << "scene loads go on";
    EXPECT_TRUE(game.Load("running")->mainObject());

    // Also out of a handler, in the step that starts the next load.
    answers.clear();
    // An empty keep list, passed while an answer is being delivered: the unload changes the queue
    // that is being worked through at that moment.
    ResLoadHelper::LoadAsset("running",
                             [&](ResourcesInfo*) { game.Module().UnloadAllAssetBundle(std::vector<std::string>{}); });
    ResLoadHelper::LoadAsset("queued", count("queued"));
    game.Module().UpdateModule(0, 0);
    // Twenty more frames give a second, late answer the time to show up; the count must stay at
    // one null.
    for (int i = 0; i < 20; ++i) game.Frame();
    EXPECT_EQ(answers["queued"], 1);
    EXPECT_FALSE(game.IsOpen("queued.engine3d")) << "nobody waits for it any more";
    EXPECT_TRUE(game.Load("loaded")->mainObject());
}

TEST(Unloading, AGameThatIsLeftAnswersNobodyAndLeavesNothingOpen) {
    // Leaving after 0 to 4 frames catches the loads at different stages. Bundle b is wanted twice,
    // directly and as a dependency of a.
    for (int frames = 0; frames < 5; ++frames) {
        TestGame game;
        game.Add("a.engine3d", {"a.txt"}, {"b.engine3d"});
        game.Add("b.engine3d", {"b.txt"});
        ASSERT_TRUE(game.Start());
        int answers = 0;
        const auto count = [&](ResourcesInfo*) { ++answers; };
        ResLoadHelper::LoadAsset("a", count);
        ResLoadHelper::LoadAssetNow("b", count);
        ResLoadHelper::LoadScene("Nowhere", count);
        for (int i = 0; i < frames; ++i) game.Frame();
        const int before = answers;
        GameFrameEntry::Shutdown();
        // The engine goes on stepping without the game, so that a load finishing late could still
        // call a handler or leave a bundle open.
        for (int i = 0; i < 5; ++i) FrameLoop::Step();
        EXPECT_EQ(answers, before) << "left after " << frames << " frames";
        EXPECT_TRUE(Bundle::AllOpen().empty()) << "left after " << frames << " frames";
        EXPECT_TRUE(GameFrameEntry::GetAllModule().empty());
    }
}

TEST(Unloading, ClosedByForceWhileSomebodyWaits) {
    TestGame game;
    game.Add("window.engine3d", {"window.txt"}, {"icons.engine3d"});
    game.Add("icons.engine3d", {"icons.txt"});
    ASSERT_TRUE(game.Start());
    // In the first round the waiting request is for the closed bundle itself, in the second for
    // window, which merely depends on it.
    for (const char* wanted : {"icons", "window"}) {
        // Loading and releasing at once leaves icons open with its close pending, so the new
        // request finds a bundle that is already there.
        game.Module().UnloadUnusedBundle(game.Load("icons"));
        std::string text;
        ResLoadHelper::LoadAsset(wanted, [&](ResourcesInfo* info) { text = game.MainText(info); });
        // One update takes up the request, then the bundle is closed under it. The request must
        // still be answered with its asset, which takes opening icons again.
        game.Module().UpdateModule(0, 0);
        AssetBundleManager::ForceUnloadAssetBundle("icons.engine3d");
        EXPECT_TRUE(game.Until([&] { return !text.empty(); })) << wanted << ": never answered";
        EXPECT_EQ(text, std::string(wanted) + ".txt");
        EXPECT_TRUE(game.IsOpen("icons.engine3d"));
        game.Module().UnloadUnusedBundle(wanted);
    }
    AssetBundleManager::ForceUnloadAssetBundle("icons.engine3d");
    EXPECT_FALSE(game.IsOpen("icons.engine3d"));
}

TEST(Unloading, AStartThatWasBrokenOffLeavesNothingBehind) {
    TestGame game;
    game.Add("a.engine3d", {"a.txt"});
    ASSERT_TRUE(game.Start());
    GameFrameEntry::Shutdown();
    FrameLoop::Step();
    int ready = 0;
    const auto start = [&] {
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<AssetbundleModule>(), [&] { ++ready; });
    };
    ASSERT_TRUE(game.Run<VersionMondule>());
    // This start is broken off before a single frame has run. Its callback must stay silent, and
    // its manager and manifest must not add to those of the next start.
    start();
    GameFrameEntry::Shutdown();
    ASSERT_TRUE(game.Run<VersionMondule>());
    start();
    // A second start while the first is under way must not load twice: one callback, one manager
    // and one open bundle remain.
    start();
    EXPECT_TRUE(game.Until([&] { return ready > 0; }));
    for (int i = 0; i < 5; ++i) game.Frame();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Scenes::FindComponents<AssetBundleManager>(true).size(), 1u);
    EXPECT_EQ(Bundle::AllOpen().size(), 1u) << "the manifest";
}

}  // namespace GameFramework
