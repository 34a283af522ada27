#include "engine/app/FrameLoop.h"
#include "engine/assets/Assets.h"
#include "engine/assets/BundleFormat.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/packages/NewResLoadHelper.h"
#include "framework/packages/PackageSource.h"
#include "framework/packages/PatchManager.h"
#include "framework/resources/ResLoadGroup.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/MD5Utils.h"
#include "sdk/managers/AppInfoManager.h"
#include "tests/framework/net/NetTest.h"
#include "tests/gameserver/GameServer.h"

namespace GameFramework {

using testing::ElementsAre;

namespace {

/// Writes the files of a package, as a build would.
struct PackageBuild {
    PackageManifest manifest;
    std::map<std::string, std::string> files;

    explicit PackageBuild(const std::string& version) { manifest.PackageVersion = version; }
    void Add(const std::string& location, const std::string& text, const IEncryptionServices* encryption = nullptr,
             const std::vector<std::string>& needs = {}, AssetKind kind = AssetKind::Text) {
        const std::string name = Replace(location, "/", "_") + ".bundle", built = testing::TempDir() + "built";
        Files::Write(built, WriteBundle(name, {{location, kind, text}}));
        const EncryptResult stored =
            encryption ? encryption->Encrypt({name, built}) : EncryptResult{LoadMethod::Plain, *Files::Read(built)};
        const std::string hash = MD5Utils::MD5(stored.bytes);
        manifest.Bundles.push_back(
            {name, hash, hash, int64_t(stored.bytes.size()), int(stored.loadMethod), {}, needs, false});
        manifest.Assets.Put(Lower(location), name);
        files[hash] = stored.bytes;
    }
    void Finish() {
        files["TestGame.version"] = manifest.PackageVersion;
        files["TestGame_" + manifest.PackageVersion + ".json"] = ToJson(manifest);
    }
};

class PackageTest : public NetTest {
protected:
    void SetUp() override {
        NetTest::SetUp();
        Device::SetFolders(PathOf("data/"), PathOf("content/"));
        for (const char* domain : {"cdn-hz", "cdn-xjp", "cdn-hz-whc", "cdn-xjp-whc"})
            Phone().settings.domains.Put(domain, server.Address());
        FillPackageHooks();
        GameFrameEntry::GetModule<YOResourcesModule>();
    }
    void TearDown() override {
        GameFrameEntry::Shutdown();
        GameFrameEntry::ResetStatics();
        NetTest::TearDown();
    }
    YOResourcesModule& Module() { return *GameFrameEntry::GetModule<YOResourcesModule>(); }
    void Ship(PackageBuild build) {
        build.Finish();
        for (const auto& [name, bytes] : build.files)
            Files::Write(PathOf("content/") + AppSetting::PlatformName() + "/TestGame/" + name, bytes);
    }
    void Publish(PackageBuild build) {
        build.Finish();
        const std::string place =
            YOResourcesModule::GetHostServerURL(TeamType::Team3, "").substr(server.Address().size()) + "/";
        for (const auto& [name, bytes] : build.files) server.PutFile(place + name, bytes);
    }
    bool Start(EPlayMode mode) {
        bool over = false;
        GameFrameEntry::Initialize(&Module(), [&] { over = true; }, {int(mode), TeamType::Team3});
        return Until([&] { return over; });
    }
    std::string TextOf(const std::string& location) {
        AssetHandle loaded;
        Module().LoadAsset(location, [&](const AssetHandle& handle) { loaded = handle; });
        EXPECT_FALSE(loaded) << "never inside the call";
        Until([&] { return loaded != nullptr; });
        const auto* text = loaded ? dynamic_cast<TextAsset*>(loaded->AssetObject.Get()) : nullptr;
        const std::string found = text ? text->text : "none";
        if (loaded) loaded->Release();
        return found;
    }
};

TEST_F(PackageTest, EveryStoredFormComesBackAsItWasBuilt) {
    const FileOffsetEncryption offset;
    const FileStreamEncryption stream;
    const MemoryEncryptionHigh high;
    const MemoryEncryptionLow low;
    const IEncryptionServices* services[] = {nullptr, &offset, &stream, &high, &low};
    for (const bool onServer : {false, true}) {
        PackageBuild build("3");
        for (int i = 0; i < 5; ++i) build.Add("Texts/Form" + ToText(i) + ".txt", "form " + ToText(i), services[i]);
        build.Add("Texts/data_config.txt", "data", &offset);
        EXPECT_EQ(build.manifest.Bundles.back().loadMethod, int(LoadMethod::MemoryHigh)) << "whatever was chosen";
        onServer ? Publish(build) : Ship(build);
        ASSERT_TRUE(Start(onServer ? EPlayMode::HostPlayMode : EPlayMode::OfflinePlayMode));
        if (onServer) {  // nothing came with the app: the patch brings the list
            PatchManager patch(PatchProcess::V2);
            bool over = false;
            patch.OnPreDownloadSizeCallBack = [&](int64_t bytes) {
                EXPECT_GT(bytes, 0);
                patch.ConfirmStart();
            };
            patch.StartPatch([&] { over = true; },
                             [](const std::string& error, PatchResultErrorType) { FAIL() << error; });
            ASSERT_TRUE(Until([&] { return over; })) << log.Text();
        }
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(TextOf("TEXTS/form" + ToText(i) + ".txt"), "form " + ToText(i)) << onServer;
        EXPECT_EQ(TextOf("Texts/data_config.txt"), "data");
        EXPECT_EQ(TextOf("Texts/nothing.txt"), "none");
        EXPECT_EQ(Module().GetBundleName("Texts/nothing.txt"), "");
        GameFrameEntry::Shutdown();
        std::filesystem::remove_all(PathOf("content/"));
    }
}

TEST_F(PackageTest, HeadersAndMasksFollowTheName) {
    const std::string path = PathOf("file");
    Files::Write(path, "built");
    const std::string ten(10, 'n'), many(300, 'n');
    const FileOffsetEncryption offset;
    EXPECT_EQ(offset.Encrypt({ten, path}).bytes.size(), 138 + 5u);
    EXPECT_EQ(offset.Encrypt({many, path}).bytes.size(), 428 + 5u);
    EXPECT_EQ(offset.Encrypt({ten, path}, "").bytes, offset.Encrypt({ten, path}, AppKeys::Get("bundleKey")).bytes);
    EXPECT_EQ(offset.Encrypt({ten, path}, "other").bytes.substr(138), "built");
    EXPECT_EQ(MemoryEncryptionLow::Mask(many), MemoryEncryptionLow::Mask(std::string(44, 'n')));
    EXPECT_THROW(offset.Encrypt({ten, path + "none"}), std::exception);

    const std::string masked = FileStreamEncryption().Encrypt({ten, path}).bytes;
    Files::Write(path, masked);
    std::string buffer(10, '.');
    EXPECT_EQ(BundleStream(ten, path).Read(buffer, 3, 4), 4u);
    EXPECT_EQ(buffer, "...buil...");
    EXPECT_THROW(WebDecryptionServices().LoadFromFileOffset({}), std::exception);
    EXPECT_EQ(WebDecryptionServices().LoadFromMemory({.BundleName = ten, .loadMethod = LoadMethod::MemoryLow}), "");
}

TEST_F(PackageTest, ANewVersionReplacesWhatCameWithTheApp) {
    PackageBuild old("11"), now("12");
    old.Add("a.txt", "old a");
    old.Add("b.txt", "old b");
    now.Add("a.txt", "new a");
    now.Add("b.txt", "old b");
    Ship(old);
    Publish(now);
    ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
    EXPECT_EQ(TextOf("a.txt"), "old a");
    Module().UnloadUnusedAssets();

    const auto cached = [&] {
        std::set<std::string> names;
        for (const auto& file : std::filesystem::directory_iterator(Module().Package()->CachePath("")))
            names.insert(file.path().filename());
        return names;
    };
    ASSERT_TRUE(Files::Write(Module().Package()->CachePath("of an earlier version.new.download"), "half"));
    server.Spoil(now.manifest.Bundles[0].FileName, GameServer::Fault::Damaged, 5);
    PatchManager patch(PatchProcess::V2);
    patch.ConfirmStart();
    std::vector<std::string> notes;
    patch.OnDownloadProgressCallback = [&](int total, int done, int64_t, int64_t) {
        notes.push_back(Format("{0}/{1}", done, total));
    };
    patch.StartPatch([&] { notes.push_back("done"); },
                     [&](const std::string&, PatchResultErrorType type) {
                         notes.push_back(EnumName(type));
                         patch.Retry();
                     });
    ASSERT_TRUE(Until([&] { return !notes.empty() && notes.back() == "done"; })) << log.Text();
    EXPECT_THAT(notes, ElementsAre("DownResError", "1/1", "done")) << "four tries, and one more after the retry";
    EXPECT_EQ(Module().GetLocalVersion(), "12");
    EXPECT_EQ(TextOf("a.txt"), "new a");
    EXPECT_EQ(TextOf("b.txt"), "old b");
    EXPECT_EQ(cached(), (std::set{now.manifest.Bundles[0].FileName, std::string("TestGame.version"),
                                  std::string("TestGame_12.json")}));

    // The app is updated, and there is no server any more.
    PackageBuild newest("13");
    newest.Add("a.txt", "newest a");
    newest.Add("c.txt", "newest c");
    // As if its first start had been killed while it tidied up.
    ASSERT_TRUE(Files::Remove(Module().Package()->CachePath("TestGame_12.json")));
    GameFrameEntry::Shutdown();
    std::filesystem::remove_all(PathOf("content/"));
    Ship(newest);
    server.Spoil("", GameServer::Fault::Refused);
    ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
    EXPECT_EQ(TextOf("a.txt"), "newest a");
    EXPECT_EQ(TextOf("c.txt"), "newest c");
    EXPECT_EQ(cached(), std::set{std::string("TestGame.version")}) << "nothing stays of what nobody will ask for";
}

TEST_F(PackageTest, NoFileIsUsedUnchecked) {
    PackageBuild build("12");
    build.Add("a.txt", "a");
    const PackageBundle& bundle = build.manifest.Bundles[0];
    Publish(build);
    ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
    // What a power cut leaves, and a server that never stops.
    ASSERT_TRUE(Files::Write(Module().Package()->CachePath(bundle.FileName), ""));
    const std::string place = YOResourcesModule::GetHostServerURL(TeamType::Team3, "").substr(server.Address().size());
    server.PutFile(place + "/" + bundle.FileName, std::string(3'000'000, 'x'));
    server.slowBytesPerSecond = 400'000;
    server.Spoil(bundle.FileName, GameServer::Fault::Slow);
    PatchManager patch(PatchProcess::V2);
    patch.ConfirmStart();
    std::string end;
    patch.StartPatch([&] { end = "success"; },
                     [&](const std::string& error, PatchResultErrorType) {
                         if (!std::exchange(end, error).empty()) return;
                         server.Mend();
                         Publish(build);
                         patch.Retry();
                     });
    ASSERT_TRUE(Until([&] { return end == "success"; })) << end << log.Text();
    EXPECT_EQ(TextOf("a.txt"), "a");

    // Damage that its size doesn't show is found when it is opened.
    Module().UnloadUnusedAssets();
    ASSERT_TRUE(Files::Write(Module().Package()->CachePath(bundle.FileName), std::string(bundle.FileSize, '\0')));
    EXPECT_EQ(TextOf("a.txt"), "none");
    EXPECT_EQ(TextOf("a.txt"), "a") << "fetched anew";

    // Nor is as much memory taken as a list asks for.
    const FileStreamEncryption stream;
    PackageBuild boasts("13");
    boasts.Add("b.txt", "b", &stream);
    boasts.Add("c.txt", "c");
    for (PackageBundle& each : boasts.manifest.Bundles) each.FileSize = INT64_MAX;
    Publish(boasts);
    end.clear();
    patch.StartPatch([&] { end = "success"; }, [&](const std::string& error, PatchResultErrorType) { end = error; });
    ASSERT_TRUE(Until([&] { return !end.empty(); }));
    EXPECT_EQ(TextOf("b.txt"), "b") << end << log.Text();
}

TEST_F(PackageTest, PartsOfAGameComeByTheirTags) {
    PackageBuild build("12");
    for (const char* part : {"start", "winter", "broken"}) {
        build.Add(std::string(part) + ".txt", part);
        build.manifest.Bundles.back().Tags = {part};
    }
    const auto file = [&](size_t part) { return build.manifest.Bundles[part].FileName; };
    Publish(build);
    build.files.clear();
    Ship(build);  // the app comes with the list alone
    ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
    server.Spoil(file(2), GameServer::Fault::Refused);

    TagPatchManager parts;
    std::vector<std::string> notes;
    parts.OnStartDownloadFileCallback = [&](const std::string& name, int64_t) { notes.push_back(name); };
    const auto fetch = [&](std::vector<std::string> tags) {
        notes.clear();
        parts.StartPatch(
            tags, [&] { notes.push_back("done"); }, [&](const std::string&) { notes.push_back("failed"); });
        EXPECT_TRUE(Until([&] { return !notes.empty() && notes.back().size() < 10; })) << log.Text();
        return notes;
    };
    EXPECT_THAT(fetch({"winter", "summer"}), ElementsAre(file(1), "done"));
    EXPECT_THAT(fetch({"winter"}), ElementsAre("done")) << "it is there already";
    EXPECT_EQ(fetch({"broken"}).back(), "failed");

    GameFrameEntry::Shutdown();
    notes.clear();
    parts.StartPatch({"start"}, [&] { notes.push_back("done"); });
    EXPECT_THAT(notes, ElementsAre("done")) << "inside the call, where nothing can be downloaded";
}

TEST_F(PackageTest, APatchThatCantBeAskedFor) {
    PackageBuild own("12");
    own.Add("a.txt", "a");
    Ship(own);
    const auto run = [&](EPlayMode mode, PatchProcess process) {
        GameFrameEntry::Shutdown();
        EXPECT_TRUE(Start(mode));
        PatchManager patch(process);
        std::string end;
        patch.StartPatch([&] { end = "success"; },
                         [&](const std::string&, PatchResultErrorType type) { end = EnumName(type); });
        Until([&] { return !end.empty(); });
        return end;
    };
    EXPECT_EQ(run(EPlayMode::OfflinePlayMode, PatchProcess::V2), "success");
    EXPECT_TRUE(server.Seen().empty());
    EXPECT_EQ(run(EPlayMode::HostPlayMode, PatchProcess::V2), "RequestRemoteError");
    EXPECT_EQ(run(EPlayMode::HostPlayMode, PatchProcess::V1), "success");
    for (const auto& [version, end] :
         {std::pair("11", "success"), std::pair("-1", "CheckForceUpdate"), std::pair("twelve", "RequestRemoteError")}) {
        Publish(PackageBuild(version));
        EXPECT_EQ(run(EPlayMode::HostPlayMode, PatchProcess::V2), end) << version;
    }
}

TEST_F(PackageTest, AStartAlwaysEnds) {
    EXPECT_TRUE(Start(EPlayMode::None)) << "no such mode";
    EXPECT_EQ(Module().LoadAssetSync("a.txt"), nullptr);
    EXPECT_TRUE(log.Has("not Initialize"));
    EXPECT_TRUE(Start(EPlayMode::OfflinePlayMode)) << "no content";
    EXPECT_FALSE(Module().m_Initialized);

    PackageBuild build("1");
    build.Add("scene/Room.txt", "a");
    Ship(build);
    int over = 0;
    for (int i = 0; i < 2; ++i)
        GameFrameEntry::Initialize(&Module(), [&] { ++over; }, {int(EPlayMode::OfflinePlayMode), TeamType::Team3});
    ASSERT_TRUE(Until([&] { return over > 0; }));
    EXPECT_EQ(over, 1) << "the second joins the first";
    EXPECT_TRUE(Module().m_Initialized);
    const AssetHandle handle = Module().LoadAssetSync("SCENE/room.txt");
    ASSERT_TRUE(handle && handle->AssetObject);
    Module().UnloadUnusedAssets();
    EXPECT_TRUE(handle->AssetObject) << "somebody keeps it";
}

TEST_F(PackageTest, OnlyTheLoaderThatIsSwitchedOnAnswers) {
    PackageBuild build("1");
    build.Add("Materials/Red.mat", "red");
    build.Add("b.txt", "b");
    Ship(build);
    ASSERT_TRUE(Start(EPlayMode::OfflinePlayMode));
    EXPECT_EQ(NewResLoadHelper::LoadAsset("b.txt", [](const AssetHandle&) { FAIL(); }), nullptr);
    EXPECT_TRUE(log.Has("当前使用的是旧资源加载，请使用ResLoadHelper"));
    EXPECT_TRUE(NewResLoadHelper::LoadAssetSync("b.txt")) << "asks in any case";

    AppSetting::UseNewRes = true;
    EXPECT_EQ(ResLoadHelper::LoadAsset("b.txt", [](Resources::ResourcesInfo*) { FAIL(); }), nullptr);
    std::string text;
    NewResLoadHelper::LoadMaterial("Red", [&](const AssetHandle& handle) {
        text = static_cast<TextAsset*>(handle->mainObject())->text;
        handle->Release();
    });
    std::vector<float> parts;
    ResLoadGroup group([&](float part) { parts.push_back(part); });
    group.AddResLoad("B.txt");
    group.AddResLoad("nothing");
    ASSERT_TRUE(Until([&] { return group.AllComplete() && !text.empty(); })) << log.Text();
    EXPECT_EQ(text, "red");
    EXPECT_THAT(parts, ElementsAre(0.5f, 1.f));

    std::vector<std::string> closed;
    NewResLoadHelper::SetCustomUnLoadABDelegate([&](Bundle* bundle, bool objects) {
        closed.push_back(bundle->AssetNames().front());
        bundle->Close(objects);
    });
    NewResLoadHelper::UnloadUnusedAssets();
    EXPECT_THAT(closed, ElementsAre("materials/red.mat")) << "the group keeps the other";
    NewResLoadHelper::SetCustomUnLoadABDelegate({});
    AppSetting::UseNewRes = false;
}

/// A picture that a window shows lies in another bundle.
TEST_F(PackageTest, WhatABundleNeedsIsFetchedAndKeptWithIt) {
    PackageBuild build("12");
    build.Add("ui/window.txt", "window", nullptr, {"atlas.bundle"});
    build.Add("ui/other.txt", "other", nullptr, {"atlas.bundle", "ui_window.txt.bundle"});
    build.Add("atlas", "atlas", nullptr, {"frame.bundle", "ui_other.txt.bundle"});  // in a circle
    build.Add("frame", "frame");
    build.Add("scene/room.unity", R"(<Scene><Object name="Hero"/></Scene>)", nullptr, {"frame.bundle"},
              AssetKind::Scene);
    Publish(build);
    ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
    ResourcePackage& package = *Module().Package();
    bool updated = false;
    const auto update = [](ResourcePackage& package, bool& updated) -> Routine {
        updated = (co_await package.UpdatePackageManifestAsync("12", 10)).Succeeded();
    };
    const Routine updating = update(package, updated);
    ASSERT_TRUE(Until([&] { return updated; }));
    const auto open = [] {
        std::set<std::string> names;
        for (const Bundle* bundle : Bundle::AllOpen()) names.insert(bundle->AssetNames().front());
        return names;
    };

    std::vector<AssetHandle> loaded;
    const auto take = [&](const AssetHandle& handle) { loaded.push_back(handle); };
    for (const char* location : {"ui/window.txt", "ui/other.txt"}) Module().LoadAsset(location, take);
    ASSERT_TRUE(Until([&] { return loaded.size() == 2; })) << log.Text();
    for (const PackageBundle& bundle : build.manifest.Bundles)
        EXPECT_EQ(server.Count("/" + bundle.FileName), bundle.BundleName == "scene_room.unity.bundle" ? 0 : 1)
            << "two who wait for a bundle share its download: " << bundle.BundleName;
    EXPECT_THAT(open(), ElementsAre("atlas", "frame", "ui/other.txt", "ui/window.txt"));
    EXPECT_TRUE(package.IsOpen("UI/Window.txt"));

    loaded[0]->Release();
    Module().UnloadUnusedAssets();
    EXPECT_FALSE(loaded[0]->mainObject()) << "empty for all who share it";
    EXPECT_EQ(open().size(), 4u) << "the other window still needs them";
    const AssetHandle late = Module().LoadAsset("frame", take);
    late->Release();  // before it has come
    ASSERT_TRUE(Until([&] { return loaded.size() == 3; }));
    Scenes::SetSource(&PackageManager::BuildScene);
    Module().LoadScene("room", take);
    ASSERT_TRUE(Until([&] { return loaded.size() == 4; })) << log.Text();
    for (const AssetHandle& handle : loaded) handle->Release();
    Module().UnloadUnusedAssets();
    EXPECT_THAT(open(), ElementsAre("frame", "scene/room.unity")) << "what a scene shows stays";
    Scenes::SetSource({});
    Scenes::Clear();
}

TEST_F(PackageTest, GamesMaySendTheRequestsForBundlesThemselves) {
    const MemoryEncryptionHigh high;
    PackageBuild build("12");
    build.Add("a.txt", "a", &high);
    build.Add("b.txt", "b", &high);
    Publish(build);
    std::vector<std::string> sums;
    NewResLoadHelper::SetDownLoadRequesetDelegate([&](const std::string& address, const std::string& checksum) {
        sums.push_back(checksum);
        return engine::WebRequest::Send({.address = address});
    });
    ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
    PatchManager patch(PatchProcess::V2);
    patch.ConfirmStart();
    bool over = false;
    patch.StartPatch([&] { over = true; }, [](const std::string& error, PatchResultErrorType) { FAIL() << error; });
    ASSERT_TRUE(Until([&] { return over; })) << log.Text();
    EXPECT_THAT(sums, ElementsAre(build.manifest.Bundles[0].FileHash, build.manifest.Bundles[1].FileHash));
    EXPECT_EQ(TextOf("a.txt"), "a");
    NewResLoadHelper::SetDownLoadRequesetDelegate({});

    // A platform of the web keeps what it has fetched, if the game doesn't forbid it.
    for (const bool keeps : {true, false}) {
        GameFrameEntry::Shutdown();
        std::filesystem::remove_all(PathOf("data/"));
        if (!keeps) NewResLoadHelper::SetCacheSystemDisableCacheOnWebGL();
        PackageBuild list("12");  // comes with the page, its bundles don't
        list.manifest = build.manifest;
        Ship(list);
        ASSERT_TRUE(Start(EPlayMode::WebPlayMode));
        EXPECT_EQ(TextOf("b.txt"), "b") << log.Text();
        const std::string stored = Module().Package()->CachePath(build.manifest.Bundles[1].FileName);
        EXPECT_EQ(Files::Exists(stored), keeps);
        if (!keeps) continue;
        GameFrameEntry::Shutdown();
        ASSERT_TRUE(Start(EPlayMode::WebPlayMode));
        EXPECT_TRUE(Files::Exists(stored));
        GameFrameEntry::Shutdown();
        Ship(PackageBuild("13"));
        ASSERT_TRUE(Start(EPlayMode::WebPlayMode));
        EXPECT_FALSE(Files::Exists(stored)) << "the next page has no use for it";
    }
    ResourcePackage::KeepsWebCache = true;
}

TEST_F(PackageTest, AGamesSceneComesOutOfItsPackageWhereThatLoaderIsOn) {
    PackageBuild build("1");
    build.Add("scene/minegamemain.unity", R"(<Scene><Object name="Hero"/></Scene>)", nullptr, {}, AssetKind::Scene);
    build.Add("prefabs/coin.prefab", R"(<Object name="Coin"/>)", nullptr, {}, AssetKind::Template);
    Ship(build);
    ASSERT_TRUE(Start(EPlayMode::OfflinePlayMode));
    Scenes::SetSource(&PackageManager::BuildScene);
    AppSetting::UseNewRes = true;
    AssetSource::I().LoadScene("MineGameMain", [] {});
    EXPECT_TRUE(Until([] { return Scenes::ActiveName() == "MineGameMain"; })) << log.Text();
    EXPECT_TRUE(Scenes::Find("Hero"));

    const AssetHandle coin = Module().LoadAssetSync("Prefabs/Coin.prefab");
    ASSERT_TRUE(coin);
    IResCallBackInfo& loaded = *coin;  // as of a bundle
    const SceneObject *shown = loaded.Instantiate(), *hidden = loaded.Instantiate("Coin", false);
    ASSERT_TRUE(shown && hidden);
    EXPECT_EQ(shown->Name(), "Coin");
    EXPECT_TRUE(shown->Active() && !hidden->Active());
    coin->Release();
    EXPECT_FALSE(loaded.Instantiate() || loaded.Instantiate("Coin", true));
    AppSetting::UseNewRes = false;
    Scenes::SetSource({});
    Scenes::Clear();
}

TEST_F(PackageTest, APatchEndsWithTheGameThatItIsFor) {
    PackageBuild build("12");
    build.Add("a.txt", std::string(100'000, 'a'));
    Publish(build);
    server.slowBytesPerSecond = 400'000;
    for (const std::string& slow : {std::string("TestGame_12.json"), build.manifest.Bundles[0].FileName}) {
        ASSERT_TRUE(Start(EPlayMode::HostPlayMode));
        server.Spoil(slow, GameServer::Fault::Slow);
        PatchManager patch(PatchProcess::V2);
        patch.ConfirmStart();
        patch.StartPatch([] { FAIL(); }, [](const std::string& error, PatchResultErrorType) { FAIL() << error; });
        ASSERT_TRUE(Until([&] { return server.Count("/" + slow) > 0; }));
        GameFrameEntry::Shutdown();
        log.Clear();
        Until([] { return false; }, 0.5);
        EXPECT_EQ(log.Text(), "") << slow;
        server.Mend();
    }
}

TEST_F(PackageTest, AddressesComeFromThePhone) {
    const std::string end = "/" + YOResourcesModule::GetAppVersionName(),
                      package = ZephSDK::AppInfoManager::GetPackageName();
    EXPECT_EQ(YOResourcesModule::GetHostServerURL("https://a.example/path", "x"),
              "https://a.example/path/" + package + "_x" + end);
    EXPECT_EQ(YOResourcesModule::BuildVersionUrl("https://a.example/path"),
              server.Address() + "/path/" + package + end);
    EXPECT_EQ(YOResourcesModule::BuildVersionUrl("https://a.example"), "https://a.example/" + package + end);
    EXPECT_EQ(YOResourcesModule::BuildVersionUrl(Value()), "error");
    YOResourcesModule::CustomVersionUrl = "mine";
    EXPECT_EQ(YOResourcesModule::BuildVersionUrl(TeamType::Team3), "mine");
    YOResourcesModule::CustomVersionUrl.clear();
}

}  // namespace
}  // namespace GameFramework
