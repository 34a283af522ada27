// Bundles on disk, loaded through the real modules, frames and engine.
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/LoadHelper.h"
#include "framework/resources/ResLoadGroup.h"
#include "tests/framework/resources/TestGame.h"
#include "tests/gameserver/GameServer.h"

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
        game.AddBytes(
            "textures/coin.png.engine3d",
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

/// A mini-game platform has the bundles on the web, whole and without a header.
TEST(Loading, OutOfTheWeb) {
    TestGame game("Shop", "seed");
    AppSetting::EPlatformType = EReleasePlatform::RPWebGL_DY;
    AppSetting::Webgl_dy_RemoteURL = game.root + "content";
    game.Add("ui/coin.engine3d", {"ui/coin.txt"});
    game.Add("data/config.engine3d", {"data/config/a.json"});
    ASSERT_TRUE(game.Start());
    EXPECT_EQ(game.MainText(game.Load("ui/coin")), "ui/coin.txt");
    EXPECT_EQ(game.MainText(game.Load("data/config")), "data/config/a.json");

    GameServer server;
    server.PutFile("/coin", WriteBundle("coin", {{"coin.txt", AssetKind::Font, std::string(60'000, 'c')}}));
    server.slowBytesPerSecond = 200'000;
    server.Spoil("/coin", GameServer::Fault::Slow);
    WebBundleRequest coin("coin", server.Address() + "/coin"), none("none", server.Address() + "/none");
    std::set<float> progress;
    EXPECT_TRUE(game.Until([&] {
        progress.insert(coin.Progress());
        return coin.IsDone() && none.IsDone();
    }));
    EXPECT_GT(progress.size(), 2u) << "between nothing and all";
    EXPECT_EQ(coin.Progress(), 1);
    EXPECT_TRUE(coin.m_assetBundle && !coin.IsError());
    EXPECT_TRUE(!none.m_assetBundle && none.IsError());
    if (coin.m_assetBundle) coin.m_assetBundle->Close(true);
}

TEST(Loading, ADevelopersOwnServer) {
    TestGame game;
    LogCapture log;
    AssetBundleManager::SetDevelopmentAssetBundleServer();
    EXPECT_TRUE(log.Has("Development Server URL could not be found."));
    Bundle* builtIn = Bundle::Open(
        "memory", WriteBundle("builtin", {{"AssetBundleServerURL.txt", AssetKind::Text, " http://192.168.0.2/ \n"}}));
    BuiltIn::SetBundle(builtIn);
    AssetBundleManager::SetDevelopmentAssetBundleServer();
    EXPECT_EQ(AssetBundleManager::BaseDownloadingURL, "http://192.168.0.2/Android/");
    BuiltIn::SetBundle(nullptr);
    builtIn->Close(true);

    ASSERT_TRUE(game.Start());
    GameFrameEntry::GetModule<VersionMondule>()->TestLoadPersistentABFiles(
        game.folder.substr(0, game.folder.size() - 1));
    EXPECT_TRUE(game.Until([&] { return log.Has("ABFilePersistent测试："); })) << log.Text();
}

TEST(Loading, ShortNames) {
    TestGame game;
    struct Case {
        const char* shows;
        std::vector<std::string> assets;
        const char *asked, *answer;
    };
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

/// Few games have one.
TEST(Loading, AMissingFirstPackIsNoNewsAMissingBundleIs) {
    TestGame game;
    LogCapture log;
    ASSERT_TRUE(game.Start());
    EXPECT_FALSE(log.Has("Not found element in patch manifest")) << log.Text();
    game.Load("ui/coin");
    EXPECT_TRUE(log.Has("Not found element in patch manifest : ui/coin.engine3d"));
}

TEST(Loading, FirstPackCarriesOtherBundles) {
    TestGame game;
    game.Add("firstpack.engine3d", {"pack/main.txt", "ui/coin.txt"});
    game.Add("ui/coin.engine3d", {"ui/coin.txt"});
    Bundle* builtIn =
        Bundle::Open("memory", WriteBundle("builtin", {{"firstpack.txt", AssetKind::Text, R"(["ui/coin.engine3d"])"}}));
    BuiltIn::SetBundle(builtIn);
    ASSERT_TRUE(game.Start());
    EXPECT_EQ(game.MainText(game.Load("ui/coin")), "ui/coin.txt") << "its own, not the pack's first";
    EXPECT_FALSE(game.IsOpen("ui/coin.engine3d"));
    game.Module().UnloadAllAssetBundle(std::vector<std::string>{});
    EXPECT_EQ(game.MainText(game.Load("ui/coin")), "ui/coin.txt");
    EXPECT_FALSE(game.IsOpen("ui/coin.engine3d")) << "the pack stays";

    AssetBundleManager::ForceUnloadAssetBundle("firstpack.engine3d");
    game.Module().UnloadUnusedBundle("ui/coin");
    EXPECT_EQ(game.MainText(game.Load("ui/coin")), "ui/coin.txt");
    EXPECT_TRUE(game.IsOpen("ui/coin.engine3d")) << "a closed pack is none";
    BuiltIn::SetBundle(nullptr);
    builtIn->Close(true);
}

TEST(Loading, Variants) {
    TestGame game;
    game.manifest = "*ui.sd\n*ui.hd\n*sky.png.engine3d\n*sky.hd.engine3d\n";
    for (const char* variant : {"png", "hd"})
        game.AddBytes(Format("sky.{0}.engine3d", variant),
                      WriteBundle(variant, {{"sky.png", AssetKind::Text, variant}}));
    ASSERT_TRUE(game.Start());
    struct Case {
        std::vector<std::string> active;
        const char *name, *answer;
    };
    for (const Case& c : {Case{{"hd", "sd"}, "ui", "ui.hd"}, Case{{"sd"}, "ui.engine3d", "ui.sd"},
                          Case{{}, "ui", "ui.sd"}, Case{{"hd"}, "other", "other"}}) {
        AssetBundleManager::ActiveVariants = c.active;
        EXPECT_EQ(AssetBundleManager::RemapVariantName(c.name), c.answer);
    }
    AssetBundleManager::ActiveVariants = {"hd"};
    EXPECT_EQ(game.MainText(game.Load("sky.png")), "hd");
    game.Module().UnloadUnusedBundle("sky.png");
    AssetBundleManager::ActiveVariants.clear();
    EXPECT_EQ(game.MainText(game.Load("sky.png")), "png") << "the usual one, where nobody has chosen";
}

}  // namespace GameFramework
