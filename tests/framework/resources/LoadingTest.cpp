// Bundles on disk, loaded through the real modules, frames and engine.
#include "engine/base/Random.h"
#include "framework/core/MsgDispatcher.h"
#include "framework/resources/LoadHelper.h"
#include "framework/resources/ResLoadGroup.h"
#include "tests/framework/resources/TestGame.h"

namespace GameFramework {

using Resources::ResourcesInfo;

TEST(Loading, OneBundleForAllWhoAsk) {
    TestGame game;
    game.Add("ui/shop.engine3d", {"ui/shop.txt", "ui/price.txt"});
    ASSERT_TRUE(game.Start());

    std::vector<std::string> calls;
    ResourcesInfo *first = nullptr, *second = nullptr;
    auto* loader =
        ResLoadHelper::LoadAsset("UI/Shop", [&](ResourcesInfo* info) { first = info, calls.push_back("first"); }, {1});
    EXPECT_EQ(ResLoadHelper::LoadAsset(
                  "ui/shop", [&](ResourcesInfo* info) { second = info, calls.push_back("second"); }, {7, "text"}),
              loader);
    EXPECT_TRUE(calls.empty()) << "never inside the call";
    ASSERT_TRUE(game.Until([&] { return calls.size() == 2; }));
    EXPECT_EQ(calls, (std::vector<std::string>{"first", "second"}));
    ASSERT_TRUE(first);
    EXPECT_EQ(first, second);
    EXPECT_EQ(first->GetArg<int>(), 7) << "the latest request's arguments";
    EXPECT_EQ(first->GetArg<std::string>(1), "text");
    EXPECT_EQ(first->GetArg<std::string>(2), "");
    EXPECT_EQ(game.MainText(first), "ui/shop.txt");
    EXPECT_EQ(first->LoadAsset<TextAsset>("price")->text, "ui/price.txt");

    ResourcesInfo* now = nullptr;
    ResLoadHelper::LoadAssetNow("ui/shop", [&](ResourcesInfo* info) { now = info; });
    EXPECT_EQ(now, first) << "a loaded bundle answers inside the call";
}

TEST(Loading, AnswersWhateverIsWrong) {
    TestGame game;
    game.Add("good.engine3d", {"good.txt"});
    game.Add("gone.engine3d", {"gone.txt"});
    game.Add("cut.engine3d", {"cut.txt"});
    game.Add("needsgone.engine3d", {"needsgone.txt"}, {"gone.engine3d"});
    game.Add("needsunlisted.engine3d", {"needsunlisted.txt"}, {"nowhere.engine3d"});
    game.AddBytes("garbage.engine3d", std::string(3000, '\xff'));
    std::filesystem::remove(game.FileOf("gone.engine3d"));
    std::filesystem::resize_file(game.FileOf("cut.engine3d"), 20);
    const auto early = LoadHelper::LoadAsset<TextAsset>("good");
    EXPECT_TRUE(game.Until([&] { return early.Ready(); })) << "also before there is a game";
    ASSERT_TRUE(game.Start());

    std::vector<std::string> told;
    MsgDispatcher::AddEventListener(GlobalEventType::GF_ResLoadError,
                                    [&](const Args& args) { told.push_back(args[0].Text()); });
    for (const char* name : {"gone", "cut", "garbage", "unlisted", "needsgone", "needsunlisted"}) {
        LogCapture log;
        ResourcesInfo* info = game.Load(name);
        ASSERT_TRUE(info) << name;
        EXPECT_FALSE(info->mainObject()) << name;
        EXPECT_FALSE(info->Instantiate()) << name;
        EXPECT_FALSE(info->LoadAsset<TextAsset>(name)) << name;
        EXPECT_EQ(told.back(), std::string(name) + ".engine3d");
        EXPECT_TRUE(log.Has(name)) << log.Text();
        EXPECT_EQ(game.Load(name), info) << "the empty record serves until it is released";
        game.Module().UnloadUnusedBundle(info);
        EXPECT_NE(game.Load(name), info) << "then it is tried again";
    }
    MsgDispatcher::ClearEvent();
    EXPECT_EQ(game.MainText(game.Load("good")), "good.txt");

    // The file has come: an earlier failure doesn't stand in the way.
    std::ofstream(game.FileOf("gone.engine3d"), std::ios::binary)
        << WriteBundle("gone.engine3d", {{"gone.txt", AssetKind::Text, "back"}});
    game.Module().UnloadUnusedBundle("gone");
    game.Module().UnloadUnusedBundle("needsgone");
    EXPECT_EQ(game.MainText(game.Load("needsgone")), "needsgone.txt");
    EXPECT_EQ(game.MainText(game.Load("gone")), "back");
}

TEST(Loading, EncipheredBundles) {
    TestGame game("Shop", "a secret seed");
    game.Add("data/config.engine3d", {"data/config/rows.txt"});
    game.Add("ui/shop.engine3d", {"ui/shop.txt"});
    LogCapture log;
    ASSERT_TRUE(game.Start());
    EXPECT_EQ(game.MainText(game.Load("data/config")), "data/config/rows.txt");
    EXPECT_EQ(game.MainText(game.Load("ui/shop")), "ui/shop.txt");
    EXPECT_FALSE(log.Has("a secret seed"));

    std::ofstream(game.FileOf("data/config.engine3d"), std::ios::binary)
        << Tools::XXTEAHelper::Encrypt(std::string(400, 'x'), "another key");
    game.Module().UnloadUnusedBundle("data/config");
    AssetBundleManager::ForceUnloadAssetBundle("data/config.engine3d");
    EXPECT_EQ(game.MainText(game.Load("data/config")), "none") << "the wrong key is answered, too";
}

TEST(Loading, ClosesAMinuteAfterTheLastRelease) {
    TestGame game;
    game.Add("a.engine3d", {"a.txt"}, {"shared.engine3d"});
    game.Add("b.engine3d", {"b.txt"}, {"shared.engine3d"});
    game.Add("shared.engine3d", {"shared.txt"});
    ASSERT_TRUE(game.Start());
    ResourcesInfo *a = game.Load("a"), *b = game.Load("b");
    const Ref<Asset> asset = a->mainObject();
    EXPECT_EQ(AssetBundleManager::GetLoadedAssetBundle("shared.engine3d")->m_ReferencedCount, 2);

    game.Module().UnloadUnusedBundle(a);
    EXPECT_FALSE(a->mainObject()) << "empty for all holders";
    LogCapture log;
    game.Module().UnloadUnusedBundle(a);
    EXPECT_TRUE(log.Has("资源已经被释放了"));
    const Ref<ResourcesInfo> released = a;
    game.Frame(59);
    EXPECT_FALSE(released) << "released records don't pile up";
    EXPECT_TRUE(asset);
    a = game.Load("a");
    game.Frame(120);
    EXPECT_TRUE(asset) << "asked for again in time";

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

TEST(Loading, UnloadAllAnswersWhatIsUnderWay) {
    TestGame game;
    for (const char* name : {"kept", "loaded", "running", "queued"})
        game.Add(std::string(name) + ".engine3d", {"x.txt"});
    game.Add("data/config.engine3d", {"rows.txt"});
    ASSERT_TRUE(game.Start());
    ResourcesInfo *kept = game.Load("Kept"), *loaded = game.Load("loaded"), *config = game.Load("data/config");
    std::map<std::string, int> answers;
    const auto count = [&](const char* name) {
        return [&answers, name](ResourcesInfo* info) { answers[name] += info ? 100 : 1; };
    };
    ResLoadHelper::LoadAssetNow("running", count("running"));
    ResLoadHelper::LoadAsset("queued", count("queued"));
    ResLoadHelper::LoadAsset("kept", count("kept"));
    ResLoadHelper::LoadScene("Nowhere", count("scene"));

    std::vector<std::string> keep = {"Kept", "kept"};
    game.Module().UnloadAllAssetBundle(keep);
    EXPECT_EQ(keep.back(), "data/config");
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
    ResLoadHelper::LoadAsset("running",
                             [&](ResourcesInfo*) { game.Module().UnloadAllAssetBundle(std::vector<std::string>{}); });
    ResLoadHelper::LoadAsset("queued", count("queued"));
    game.Module().UpdateModule(0, 0);
    for (int i = 0; i < 20; ++i) game.Frame();
    EXPECT_EQ(answers["queued"], 1);
    EXPECT_FALSE(game.IsOpen("queued.engine3d")) << "nobody waits for it any more";
    EXPECT_TRUE(game.Load("loaded")->mainObject());
}

TEST(Loading, AGameThatIsLeftAnswersNobodyAndLeavesNothingOpen) {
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
        for (int i = 0; i < 5; ++i) FrameLoop::Step();
        EXPECT_EQ(answers, before) << "left after " << frames << " frames";
        EXPECT_TRUE(Bundle::AllOpen().empty()) << "left after " << frames << " frames";
        EXPECT_TRUE(GameFrameEntry::GetAllModule().empty());
    }
}

TEST(Loading, ClosedByForceWhileSomebodyWaits) {
    TestGame game;
    game.Add("window.engine3d", {"window.txt"}, {"icons.engine3d"});
    game.Add("icons.engine3d", {"icons.txt"});
    ASSERT_TRUE(game.Start());
    for (const char* wanted : {"icons", "window"}) {
        game.Module().UnloadUnusedBundle(game.Load("icons"));
        std::string text;
        ResLoadHelper::LoadAsset(wanted, [&](ResourcesInfo* info) { text = game.MainText(info); });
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

TEST(Loading, AStartThatWasBrokenOffLeavesNothingBehind) {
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
    start();
    GameFrameEntry::Shutdown();
    ASSERT_TRUE(game.Run<VersionMondule>());
    start();
    start();
    EXPECT_TRUE(game.Until([&] { return ready > 0; }));
    for (int i = 0; i < 5; ++i) game.Frame();
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Scenes::FindComponents<AssetBundleManager>(true).size(), 1u);
    EXPECT_EQ(Bundle::AllOpen().size(), 1u) << "the manifest";
}

TEST(Loading, AtMostAHundredAtOnce) {
    TestGame game;
    for (int i = 0; i < 150; ++i) game.Add("b" + std::to_string(i) + ".engine3d", {"x.txt"});
    ASSERT_TRUE(game.Start());
    std::vector<int> done;
    for (int i = 0; i < 150; ++i)
        ResLoadHelper::LoadAsset("b" + std::to_string(i), [&done, i](ResourcesInfo*) { done.push_back(i); });
    CLog::ActiveLogTag(-1);
    {
        LogCapture log;
        game.Module().UpdateModule(0, 0);
        EXPECT_EQ(log.Count("资源加载路径"), 100);
    }
    CLog::ActiveLogTag(0xFFFFFF);
    ASSERT_TRUE(game.Until([&] { return done.size() == 150; }));
    EXPECT_EQ(std::set(done.begin(), done.end()).size(), 150u);
}

TEST(Loading, ScenesWithProgress) {
    TestGame game;
    game.AddBytes("scene/main/level1.unity.engine3d",
                  WriteBundle("level", {{"scene/main/level1.scene", AssetKind::Scene,
                                         R"(<Scene><Object name="Hero"/></Scene>)"}}));
    ASSERT_TRUE(game.Start());
    Scenes::SetSource(&AssetBundleManager::BuildScene);
    std::vector<float> progress;
    int answers = 0;
    ResLoadHelper::LoadScene(
        "Main/Level1", [&](ResourcesInfo* info) { answers += info ? 100 : 1; }, false,
        [&](float part) { progress.push_back(part); });
    ASSERT_TRUE(game.Until([&] { return answers > 0; }));
    EXPECT_EQ(answers, 1) << "scenes have no record";
    EXPECT_EQ(progress.back(), 1);
    EXPECT_EQ(Scenes::ActiveName(), "Level1");
    EXPECT_TRUE(Scenes::Find("Hero"));

    LogCapture log;
    answers = 0;
    ResLoadHelper::LoadScene("Nowhere", [&](ResourcesInfo*) { ++answers; });
    EXPECT_TRUE(game.Until([&] { return answers == 1; }));
    EXPECT_TRUE(log.Has("Cant load AB : scene/nowhere.unity.engine3d"));
    EXPECT_EQ(Scenes::ActiveName(), "Level1");

    for (int frames = 0; frames < 6; ++frames) {
        DestroyNow(Scenes::Find("Hero"));
        answers = 0;
        ResLoadHelper::LoadScene("Main/Level1", [&](ResourcesInfo*) { ++answers; });
        ResLoadHelper::LoadScene("Nowhere", [&](ResourcesInfo*) { ++answers; });
        game.Module().UpdateModule(0, 0);
        for (int i = 0; i < frames; ++i) game.Frame();
        game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
        ASSERT_TRUE(game.Until([&] { return answers == 2; }));
        EXPECT_TRUE(Scenes::Find("Hero")) << "everything was let go " << frames << " frames after the call";
    }

    constexpr int most = Resources::ResourcesModule::MaxLoadingCount;
    answers = 0;
    for (int i = 0; i < most; ++i) {
        ResLoadHelper::LoadScene("Main/Level1", [&](ResourcesInfo*) { ++answers; });
        game.Module().UpdateModule(0, 0);
    }
    ASSERT_TRUE(game.Until([&] { return answers == most; }));
    LogCapture next;
    for (const char* name : {"one", "other"}) ResLoadHelper::LoadAsset(name, {});
    game.Module().UpdateModule(0, 0);
    EXPECT_EQ(next.Count("本地资源未找到"), 2)
        << "a scene that is asked for while it loads gives all its places among the loads back";
    Scenes::SetSource({});
}

TEST(Loading, SingleAssets) {
    TestGame game;
    game.Add("ui/shop.engine3d", {"ui/shop.txt", "ui/other.txt"});
    game.AddBytes("ui/both.engine3d", WriteBundle("both", {{"ui/both.txt", AssetKind::Text, "words"},
                                                           {"ui/both.prefab", AssetKind::Template, "<Object/>"}}));
    ASSERT_TRUE(game.Start());
    const auto wait = [&](const Later<Ref<TextAsset>>& later) {
        EXPECT_TRUE(game.Until([&] { return later.Ready(); }));
        return later.Value() ? later.Value()->text : "none";
    };
    EXPECT_EQ(wait(LoadHelper::LoadAsset<TextAsset>("UI/Shop")), "ui/shop.txt");
    EXPECT_EQ(wait(LoadHelper::LoadAsset<TextAsset>("UI/Shop", "other")), "ui/other.txt");
    LogCapture log;
    EXPECT_EQ(wait(LoadHelper::LoadAsset<TextAsset>("ui/shop", "third")), "none");
    EXPECT_TRUE(log.Has("加载资源失败:ui/shop.engine3d  AssName:third"));

    int id = 0, loadedId = 0;
    TextAsset* loaded = nullptr;
    const LoadHelper::Loaded<TextAsset> keep = [&](int number, TextAsset* asset) { loadedId = number, loaded = asset; };
    LoadHelper::LoadAsset<TextAsset>("ui/shop", keep, [&](int number) { id = number; });
    EXPECT_GT(id, 0) << "told before the load begins";
    ASSERT_TRUE(game.Until([&] { return loadedId == id; }));
    EXPECT_EQ(loaded->text, "ui/shop.txt");
    LoadHelper::LoadAsset<TextAsset>("ui/shop", keep);
    EXPECT_EQ(loadedId, id + 1) << "from the cache, inside the call";

    std::string names;
    LoadHelper::LoadAsset<TextAsset>("ui/both", [&](int, TextAsset* text) { names += text ? text->text : "none"; });
    ASSERT_TRUE(game.Until([&] { return !names.empty(); }));
    LoadHelper::LoadAsset<Template>("ui/both",
                                    [&](int, Template* model) { names += model ? " and template" : " and none"; });
    ASSERT_TRUE(game.Until([&] { return names.size() > 5; }));
    EXPECT_EQ(names, "words and template") << "one name, two types";

    std::optional<SceneObject*> copy;
    LoadHelper::LoadPrefab("Missing", [&](int, SceneObject* object) { copy = object; });
    EXPECT_TRUE(game.Until([&] { return copy.has_value(); })) << "a missing template is answered, too";
    EXPECT_FALSE(*copy);
}

TEST(Loading, Templates) {
    TestGame game;
    game.AddBytes("prefabs/hero.prefab.engine3d",
                  WriteBundle("hero", {{"prefabs/hero.prefab", AssetKind::Template,
                                        R"(<Object name="Hero"><Object name="Hat"/></Object>)"}}));
    ASSERT_TRUE(game.Start());
    std::vector<SceneObject*> copies;
    const auto keep = [&](int, SceneObject* object) { copies.push_back(object); };
    LoadHelper::LoadPrefab("Hero", keep);
    ASSERT_TRUE(game.Until([&] { return copies.size() == 1; }));
    LoadHelper::LoadPrefab("Hero", keep);
    ASSERT_EQ(copies.size(), 2u) << "the template is there";
    ASSERT_TRUE(copies[0] && copies[1]);
    EXPECT_NE(copies[0], copies[1]);
    EXPECT_EQ(copies[1]->Name(), "Hero");
    EXPECT_TRUE(copies[1]->Find("Hat"));

    ResourcesInfo* info = game.Load("prefabs/hero.prefab");
    SceneObject* off = info->Instantiate(false);
    ASSERT_TRUE(off);
    EXPECT_FALSE(off->ActiveSelf());
    EXPECT_TRUE(info->Instantiate("hero", true)->ActiveSelf());
    EXPECT_EQ(info->Instantiate({1, 2, 3}, {}, true)->Position(), Vec3(1, 2, 3));
}

TEST(Loading, PicturesMadeOfTexturesEndWithTheGame) {
    Ref<Sprite> icon, sky;
    {
        TestGame game;
        game.AddBytes("textures/coin.png.engine3d",
                      WriteBundle("coin", {{"textures/coin.png", AssetKind::Texture, StoreAtlas({{1, 1, "rgba"}}, {})}}));
        ASSERT_TRUE(game.Start());
        const auto one = LoadHelper::LoadSprite("coin"), other = LoadHelper::LoadSprite("coin");
        ASSERT_TRUE(game.Until([&] { return one.Ready() && other.Ready(); }));
        icon = one.Value();
        EXPECT_TRUE(icon);
        EXPECT_EQ(other.Value(), icon);
        sky = game.Load("textures/coin.png")->LoadSprite(0.5f, 0.5f);
        game.Module().UnloadUnusedBundle("textures/coin.png");
        EXPECT_TRUE(sky) << "it may still be shown";
    }
    EXPECT_FALSE(icon);
    EXPECT_FALSE(sky);
}

TEST(Loading, GroupsCountWhatHasCome) {
    TestGame game;
    game.Add("a.engine3d", {"a.txt"});
    game.Add("b.engine3d", {"b.txt"});
    ASSERT_TRUE(game.Start());
    std::vector<float> parts;
    ResLoadGroup group([&](float part) { parts.push_back(part); });
    EXPECT_EQ(group.GetProgress(), 1) << "empty";
    for (const char* name : {"A", "a", "b", "missing"}) group.AddResLoad(name);
    Routine waiting = group.WaiteComplete();
    EXPECT_FALSE(waiting.Finished());
    EXPECT_FALSE(group.GetResourcesInfo("a"));
    ASSERT_TRUE(game.Until([&] { return waiting.Finished(); }));
    EXPECT_EQ(parts.size(), 3u);
    EXPECT_FLOAT_EQ(parts[0], 1 / 3.f);
    EXPECT_EQ(parts.back(), 1);
    EXPECT_EQ(game.MainText(group.GetResourcesInfo("A")), "a.txt");
}

TEST(Loading, ShortNames) {
    TestGame game;
    struct Case { const char* shows; std::vector<std::string> assets; const char *asked, *answer; };
    for (const Case& c :
         {Case{"a file of this name", {"a/hero.prefab", "b/superhero.prefab"}, "Hero.prefab", "a/hero.prefab"},
          Case{"two of them", {"a/hero.prefab", "b/hero.prefab"}, "Hero.prefab", "hero.prefab"},
          Case{"only the ending", {"b/superhero.prefab"}, "Hero.prefab", "b/superhero.prefab"},
          Case{"none", {"a/coin.prefab"}, "Hero.prefab", "hero.prefab"}}) {
        std::vector<BundleInput> inputs;
        for (const std::string& path : c.assets) inputs.push_back({path, AssetKind::Text, ""});
        Bundle* bundle = Bundle::Open("memory", WriteBundle("names", inputs));
        ResLoadHelper::ClearNameCaches();
        for (int i = 0; i < 2; ++i)
            EXPECT_EQ(ResLoadHelper::GetIntactBundleName(c.asked, *bundle), c.answer) << c.shows;
        bundle->Close(true);
    }
}

TEST(Loading, FirstPackCarriesOtherBundles) {
    TestGame game;
    game.Add("firstpack.engine3d", {"pack/main.txt", "ui/coin.txt"});
    game.Add("ui/coin.engine3d", {"ui/coin.txt"});
    Bundle* builtIn =
        Bundle::Open("memory", WriteBundle("builtin", {{"firstpack.txt", AssetKind::Text, R"(["ui/coin.engine3d"])"}}));
    BuiltIn::SetBundle(builtIn);
    ASSERT_TRUE(game.Start());
    ResourcesInfo* coin = game.Load("ui/coin");
    EXPECT_EQ(game.MainText(coin), "pack/main.txt");
    EXPECT_FALSE(game.IsOpen("ui/coin.engine3d"));
    game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
    EXPECT_EQ(game.MainText(game.Load("ui/coin")), "pack/main.txt") << "the pack stays";

    AssetBundleManager::ForceUnloadAssetBundle("firstpack.engine3d");
    game.Module().UnloadUnusedBundle("ui/coin");
    EXPECT_EQ(game.MainText(game.Load("ui/coin")), "ui/coin.txt") << "a closed pack is none";
    BuiltIn::SetBundle(nullptr);
    builtIn->Close(true);
}

TEST(Loading, Variants) {
    TestGame game;
    game.manifest = "*ui.sd\n*ui.hd\n";
    ASSERT_TRUE(game.Start());
    struct Case { std::vector<std::string> active; const char *name, *answer; };
    for (const Case& c : {Case{{"hd", "sd"}, "ui", "ui.hd"}, Case{{"sd"}, "ui.engine3d", "ui.sd"},
                          Case{{}, "ui", "ui.sd"}, Case{{"hd"}, "other", "other"}}) {
        AssetBundleManager::ActiveVariants = c.active;
        EXPECT_EQ(AssetBundleManager::RemapVariantName(c.name), c.answer);
    }
    AssetBundleManager::ActiveVariants.clear();
}

/// Everything at once, with nobody waiting for anybody.
TEST(Loading, EachRequestIsAnsweredOnceWhateverHappensMeanwhile) {
    constexpr int count = 8;
    for (int seed = 1; seed <= 30; ++seed) {
        Random random(seed);
        const auto pick = [&](int most) { return random.Range(0, most - 1); };
        TestGame game;
        for (int i = 0; i < count; ++i) {
            std::vector<std::string> needs;
            for (int other = i + 1; other <= count; ++other)  // the last one isn't there
                if (pick(4) == 0) needs.push_back("b" + std::to_string(other) + ".engine3d");
            game.Add("b" + std::to_string(i) + ".engine3d", {"x.txt"}, needs);
        }
        game.AddBytes("scene/room.unity.engine3d",
                      WriteBundle("room", {{"scene/room.scene", AssetKind::Scene, "<Scene><Object name='Hero'/></Scene>"}}));
        ASSERT_TRUE(game.Start());
        Scenes::SetSource(&AssetBundleManager::BuildScene);

        std::vector<int> answers;
        const auto request = [&] {
            answers.push_back(0);
            return [&, place = answers.size() - 1](auto* info) {
                ++answers[place];
                if constexpr (std::is_same_v<decltype(info), ResourcesInfo*>)
                    if (info && pick(3) == 0) game.Module().UnloadUnusedBundle(info);
            };
        };
        for (int step = 0; step < 150; ++step) {
            const std::string name = "b" + std::to_string(pick(count + 1));
            switch (pick(12)) {
                case 0: case 1: case 2: ResLoadHelper::LoadAsset(name, request()); break;
                case 3: ResLoadHelper::LoadAssetNow(name, request()); break;
                case 4: ResLoadHelper::LoadScene(pick(2) ? "Room" : "Nowhere", request()); break;
                case 5:
                    GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadAsset<TextAsset>(name, "x", request());
                    break;
                case 6: game.Module().UnloadUnusedBundle(name); break;
                case 7: AssetBundleManager::ForceUnloadAssetBundle(name + ".engine3d"); break;
                case 8:
                    if (pick(4) == 0) game.Module().UnloadAllAssetBundle(std::vector<std::string>{name});
                    break;
                case 9: game.Frame(static_cast<float>(pick(40))); break;
                default: game.Frame();
            }
        }
        game.Until([&] { return std::ranges::count(answers, 0) == 0; });
        ASSERT_EQ(std::ranges::count(answers, 1), std::ssize(answers)) << "seed " << seed;

        for (int i = 0; i < 5; ++i) game.Frame();  // a scene asked for twice was answered with its first load
        game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
        game.Frame(61);
        game.Frame(61);
        EXPECT_EQ(Bundle::AllOpen().size(), 1u) << "the manifest, seed " << seed;
        Scenes::SetSource({});
    }
}

/// Random loads, releases, forced unloads and game changes against a plain model: who holds what.
TEST(Loading, NothingInUseClosesAndNothingStaysOpen) {
    constexpr int count = 12;
    Random random(5);
    const auto pick = [&](int most) { return random.Range(0, most - 1); };
    const auto nameOf = [](int i) { return "b" + std::to_string(i) + ".engine3d"; };
    for (int round = 0; round < 3; ++round) {
        TestGame game("Game" + std::to_string(round));
        std::vector<std::vector<int>> needs(count);
        for (int i = 0; i < count; ++i) {
            std::vector<std::string> names;
            for (int other = i + 1; other < count; ++other)
                if (pick(3) == 0) needs[static_cast<size_t>(i)].push_back(other), names.push_back(nameOf(other));
            game.Add(nameOf(i), {"x.txt"}, names);
        }
        ASSERT_TRUE(game.Start());

        std::map<int, Ref<ResourcesInfo>> held;
        std::set<int> forced;  // closed by force, and not loaded since
        for (int step = 0; step < 400; ++step) {
            const int i = pick(count);
            switch (pick(10)) {
                case 0: case 1: case 2: case 3: {
                    ResourcesInfo* info = game.Load("b" + std::to_string(i));
                    ASSERT_TRUE(info);
                    if (!held.contains(i)) {
                        forced.erase(i);
                        for (const int other : needs[static_cast<size_t>(i)]) forced.erase(other);
                    }
                    held[i] = info;
                    break;
                }
                case 4: case 5: case 6:
                    if (held.contains(i)) game.Module().UnloadUnusedBundle(held[i].Get());
                    held.erase(i);
                    break;
                case 7:
                    if (held.contains(i)) game.Module().UnloadUnusedBundle(held[i].Get());
                    AssetBundleManager::ForceUnloadAssetBundle(nameOf(i));
                    held.erase(i);
                    forced.insert(i);
                    break;
                case 8: game.Frame(static_cast<float>(pick(70))); break;
                case 9:
                    if (pick(10) > 0) break;
                    game.Module().UnloadAllAssetBundle(std::vector<std::string>{"b" + std::to_string(i)});
                    std::erase_if(held, [&](const auto& each) { return each.first != i; });
                    break;
            }
            for (const auto& [bundle, info] : held) {
                ASSERT_TRUE(info->MyAssetBundle()) << "round " << round << ", step " << step << ", bundle " << bundle;
                for (const int other : needs[static_cast<size_t>(bundle)])
                    ASSERT_TRUE(forced.contains(other) || game.IsOpen(nameOf(other)))
                        << "step " << step << ": " << bundle << " needs " << other;
            }
        }
        for (const auto& [bundle, info] : held) game.Module().UnloadUnusedBundle(info.Get());
        for (int i = 0; i < count; ++i)
            game.Module().UnloadUnusedBundle(game.Load("b" + std::to_string(i)));  // those kept unused
        game.Frame(61);
        EXPECT_EQ(Bundle::AllOpen().size(), 1u) << "the manifest";
        GameFrameEntry::Shutdown();
        EXPECT_TRUE(Bundle::AllOpen().empty());
    }
}

}  // namespace GameFramework
