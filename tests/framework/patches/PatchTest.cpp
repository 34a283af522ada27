#include "engine/app/FrameLoop.h"
#include "engine/assets/BundleFormat.h"
#include "engine/scene/Scenes.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/UpdateManager.h"
#include "framework/patches/ContentUpdate.h"
#include "framework/tools/MD5Utils.h"
#include "tests/framework/net/NetTest.h"
#include "tests/framework/resources/TestGame.h"
#include "tests/gameserver/GameServer.h"

namespace CommonGameModule::Patch {

using namespace GameFramework;
using testing::ElementsAre;

namespace {

/// A small game whose texts say which version they are, and a server with newer ones.
class PatchTest : public NetTest {
protected:
    void SetUp() override {
        NetTest::SetUp();
        server.enciphersLists = false;
        for (const char* domain : {"cdn-hz", "cdn-xjp"}) Phone().settings.domains.Put(domain, server.Address());
        game.emplace("TestGame");
        for (const char* name : {"hero", "sky", "tree"}) game->AddBytes(BundleOf(name), Bundle(name, "old"));
        ASSERT_TRUE(game->Start()) << log.Text();
        Begin();
    }
    void TearDown() override {
        UpdateManager::Drop();
        game.reset();
        NetTest::TearDown();
    }

    static std::string BundleOf(const std::string& name) { return name + ".engine3d"; }
    static std::string Bundle(const std::string& name, const std::string& text) {
        return WriteBundle(name, {{name, AssetKind::Text, text}});
    }
    static GameServer::File File(const std::string& name, const std::string& text) {
        return {name + ".bin", Bundle(name, text)};
    }
    void Publish(int version, const OrderedMap<std::string, std::string>& texts) {
        OrderedMap<std::string, GameServer::File> files;
        for (const auto& [name, text] : texts) files.Put(BundleOf(name), File(name, text));
        server.Publish("TestGame", version, files);
    }

    /// After half of "hero" and "sky" was lost or never came.
    void ComesWhenTheServerIsBack() {
        Begin();
        server.Spoil("AppVersionInfo.txt", GameServer::Fault::Refused);
        Update();
        EXPECT_THAT(Texts(), ElementsAre("old", "old", "old")) << "half a patch counts for nothing";
        server.Mend();
        Begin();
        Update();
        EXPECT_THAT(Texts(), ElementsAre("new", "new", "old"));
    }
    /// As after the start of the app: what was in memory is gone.
    void Begin() {
        GameFrameEntry::Shutdown();
        UpdateManager::Drop();
        GameFramework::WebRequest::WebRequestManager::Instance().Shutdown();
        FreeDestroyedObjects();
        GamePath::Drop();
        GamePath::Instance().FindMineGamePath();
        ASSERT_TRUE(game->Run<VersionMondule>() && game->Run<AssetbundleModule>() &&
                    game->Run<Resources::ResourcesModule>());
        ASSERT_TRUE(game->Run<Fsm::FsmManager>());
    }
    /// The start of the game, up to where it reads its content.
    void Update() {
        bool ready = false;
        ContentUpdate::Begin([&] { ready = true; });
        ASSERT_TRUE(Until([&] { return ready; }, 60)) << log.Text();
    }
    std::string TextOf(const std::string& name) { return TestGame::MainText(TestGame::Load(name)); }
    std::vector<std::string> Texts() { return {TextOf("hero"), TextOf("sky"), TextOf("tree")}; }
    static std::vector<std::string> FilesBelow(const std::string& folder) {
        std::vector<std::string> names;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) names.push_back(entry.path().filename());
        return names;
    }

    std::optional<TestGame> game;
};

TEST_F(PatchTest, NewContentComesAtOnceAndStaysWithoutTheServer) {
    Publish(9, {{"hero", "new"}, {"sky", "new"}});
    std::vector<std::string> progress;
    MsgDispatcher::AddEventListener(PatchHelper::DownOverEvent, [&](const Args& args) {
        const auto info = args[0].Get<DownPatchInfo>();
        progress.push_back(Format("{0}/{1}", info.DownCount, info.TotalCount));
    });
    Update();
    EXPECT_THAT(Texts(), ElementsAre("new", "new", "old"));
    EXPECT_THAT(progress, ElementsAre("1/2", "2/2"));

    Begin();
    Update();
    EXPECT_EQ(server.Count("hero.bin"), 1) << "nothing is newer";
    EXPECT_THAT(Texts(), ElementsAre("new", "new", "old"));

    using enum GameServer::Fault;
    for (const auto fault : {Refused, Silent, Nonsense}) {
        server.Spoil("AppVersionInfo.txt", fault);
        Begin();
        Update();
        EXPECT_THAT(Texts(), ElementsAre("new", "new", "old")) << int(fault);
        server.Mend();
    }

    Publish(10, {{"hero", "newest"}, {"sky", "new"}});
    engine::Files::Write(PatchDefine::PrePatchAseetsPath() + MD5Utils::MD5("other") + ".download", "half a bundle");
    Begin();
    Update();
    EXPECT_THAT(Texts(), ElementsAre("newest", "new", "old"));
    EXPECT_EQ(server.Count("sky.bin"), 1) << "it is there already";
    EXPECT_EQ(FilesBelow(PatchDefine::PrePatchAseetsPath()).size(), 2u) << "what nobody names any more is gone";
}

TEST_F(PatchTest, AnAppThatIsKilledHalfWayGoesOnFromThere) {
    Publish(9, {{"hero", "new"}, {"sky", "new"}});
    server.Spoil("sky.bin", GameServer::Fault::Silent);
    ContentUpdate::Begin([] {});
    ASSERT_TRUE(
        Until([] { return PatchCache::LoadCache(PatchDefine::Path_TempPatchCashe()).DicPatchInfo().Count() == 1; }));
    ComesWhenTheServerIsBack();
    EXPECT_EQ(server.Count("hero.bin"), 1);
    EXPECT_EQ(server.Count("sky.bin"), 2);
}

/// Killed after the patch had taken force, and before its download was forgotten; then the next patch breaks off.
TEST_F(PatchTest, AKillWhileItTakesForceCostsNothing) {
    Publish(9, {{"hero", "new"}, {"sky", "new"}});
    Update();
    PatchCache(PatchDefine::Path_TempPatchCashe())
        .CacheDownloadPatchFiles(PatchCache::LoadCache(PatchDefine::Path_PatchCashe()).All());
    Publish(10, {{"hero", "newest"}, {"sky", "newest"}});
    server.Spoil("10/sky.bin", GameServer::Fault::Refused);
    for (const char* time : {"at once", "later"}) {
        Begin();
        Update();
        EXPECT_THAT(Texts(), ElementsAre("new", "new", "old")) << time;
    }
}

TEST_F(PatchTest, AFullDiskLeavesThePatchInForce) {
    Publish(9, {{"hero", "new"}, {"sky", "new"}});
    Update();
    Publish(10, {{"hero", "newest"}, {"sky", "newest"}});
    const std::string blocked = PatchDefine::Path_PatchCashe() + ".temp";
    std::filesystem::create_directory(blocked);
    Begin();
    Update();
    EXPECT_THAT(Texts(), ElementsAre("new", "new", "old"));
    EXPECT_TRUE(log.Has("can't be written")) << log.Text();
    std::filesystem::remove(blocked);
    server.Spoil("", GameServer::Fault::Refused);
    Begin();
    Update();
    EXPECT_THAT(Texts(), ElementsAre("newest", "newest", "old")) << "all of it was there already";
}

TEST_F(PatchTest, OneFileMayServeSeveralBundles) {
    const GameServer::File shared{"a.bin", Bundle("any", "shared")}, next{"b.bin", Bundle("any", "next")};
    server.Publish("TestGame", 9, {{BundleOf("hero"), shared}, {BundleOf("sky"), shared}});
    Update();
    EXPECT_THAT(Texts(), ElementsAre("shared", "shared", "old"));
    server.Publish("TestGame", 10, {{BundleOf("hero"), next}, {BundleOf("sky"), shared}});
    for (int time = 0; time < 2; ++time) {
        Begin();
        Update();
        EXPECT_THAT(Texts(), ElementsAre("next", "shared", "old"));
        server.Spoil("", GameServer::Fault::Refused);
    }
}

TEST_F(PatchTest, ALostBundleComesAgain) {
    Publish(9, {{"hero", "new"}, {"sky", "new"}});
    Update();
    std::filesystem::resize_file(PatchDefine::PrePatchAseetsPath() + MD5Utils::MD5(Bundle("hero", "new")), 3);
    ComesWhenTheServerIsBack();
    EXPECT_EQ(server.Count("hero.bin"), 2);
    EXPECT_EQ(server.Count("sky.bin"), 1);
}

TEST_F(PatchTest, WhateverTheServerSendsTheGameBegins) {
    using enum GameServer::Fault;
    const struct {
        const char* name;
        std::string file;
        GameServer::Fault fault;
        const char* line;  // in the log
    } cases[] = {
        {"no version", "AppVersionInfo.txt", Refused, "HttpError"},
        {"silence", "AppVersionInfo.txt", Silent, "takes too long"},
        {"a version that is none", "AppVersionInfo.txt", Nonsense, "AppVersionReadException"},
        {"a list that is none", "9/ABFiles.txt", Nonsense, "解析RemoteCorePatch文件发送错误"},
        {"half a list", "9/ABFiles.txt", Cut, "PatchSystem:"},
        {"a damaged bundle", "hero.bin", Damaged, "[hero.engine3d]文件校验失败"},
        {"half a bundle", "hero.bin", Cut, "重试次数超过3次"},
        {"a silent bundle", "hero.bin", Silent, "takes too long"},
        {"a byte now and then", "hero.bin", Slow, "takes too long"},
    };
    server.slowBytesPerSecond = 1;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Publish(9, {{"hero", "new"}, {"sky", "new"}});
        server.Spoil(c.file, c.fault);
        log.Clear();
        Update();
        EXPECT_THAT(Texts(), ElementsAre("old", "old", "old"));
        EXPECT_TRUE(log.Has(c.line)) << log.Text();
        server.Mend();
        Begin();
    }
    // One bad answer is made good by the next.
    server.Spoil("hero.bin", Damaged, 1);
    server.Spoil("sky.bin", Refused, 2);
    Update();
    EXPECT_THAT(Texts(), ElementsAre("new", "new", "old"));
    // Nor does a wrong number in a list keep all later ones away.
    Publish(10, {{"sky", "misprinted"}});
    const std::string place = "/patches/TestGame/10/", misprinted = Bundle("sky", "misprinted");
    server.PutFile(place + "ABFiles.txt", Format("2000000000|x|0\nsky.engine3d|sky.bin|{0}|{1}",
                                                 MD5Utils::MD5(misprinted), misprinted.size()));
    Begin();
    Update();
    Publish(11, {{"hero", "newest"}, {"sky", "newest"}});
    Begin();
    Update();
    EXPECT_THAT(Texts(), ElementsAre("newest", "newest", "old"));
}

TEST_F(PatchTest, NothingIsWrittenOutsideThePatchFolder) {
    const std::string good = Bundle("hero", "new"), digest = MD5Utils::MD5(good);
    const auto list = [&](const std::string& file, const std::string& md5, size_t size) {
        Publish(9, {{"sky", "new"}});
        server.PutFile("/patches/TestGame/9/" + file, good);
        server.PutFile("/patches/TestGame/9/ABFiles.txt", Format("9|x|0\nhero.engine3d|{0}|{1}|{2}", file, md5, size));
    };
    const std::string before = ToText(FilesBelow(game->root).size());
    const std::string outside = game->root + "evil";
    for (const std::string& file : {std::string("../evil"), std::string("../../../../evil"), outside,
                                    std::string("a\\..\\evil"), std::string("")}) {
        list(file, digest, good.size());
        Update();
        EXPECT_EQ(TextOf("hero"), "old") << file;
        EXPECT_FALSE(std::filesystem::exists(outside));
        Begin();
    }
    for (const std::string& md5 : {std::string("../../evil"), std::string("x"), std::string()}) {
        list("hero.bin", md5, good.size());
        Update();
        EXPECT_EQ(TextOf("hero"), "old") << md5;
        Begin();
    }
    list("hero.bin", digest, 10);  // longer than it says
    Update();
    EXPECT_EQ(TextOf("hero"), "old");
    Begin();
    list("deep/hero.bin", digest, good.size());
    Update();
    EXPECT_EQ(TextOf("hero"), "new") << "a folder below is fine";
}

TEST_F(PatchTest, ASilentServerIsWaitedForOnce) {
    server.Spoil("AppVersionInfo.txt", GameServer::Fault::Silent);
    const auto seconds = [&] {
        const double start = Clock::I().unscaledTime;
        Update();
        return Clock::I().unscaledTime - start;
    };
    EXPECT_NEAR(seconds(), ContentUpdate::LongestWait, 1);
    EXPECT_LT(seconds(), 1) << "the next game begins at once";
}

TEST_F(PatchTest, WithoutAServerNothingIsAsked) {
    Phone().settings.domains.Clear();
    bool ready = false;
    ContentUpdate::Begin([&] { ready = true; });
    EXPECT_TRUE(ready) << "inside the call";
    EXPECT_TRUE(server.Seen().empty());
}

TEST_F(PatchTest, TheCommonLibraryComesWhenTheGameAsks) {
    const std::string picture = Bundle("picture", "from afar"), poster = Bundle("poster", "from afar");
    server.PutFile("/patches/pictures/ABFiles.txt",
                   Format("4|x|0\npicture.engine3d|p.bin|{0}|{1}\nposter.engine3d|q.bin|{2}|{3}",
                          MD5Utils::MD5(picture), picture.size(), MD5Utils::MD5(poster), poster.size()));
    server.PutFile("/patches/pictures/p.bin", picture);
    server.PublishCommon("TestGame", 4, "patches/pictures/");
    Update();
    auto& module = TestGame::Module();
    EXPECT_FALSE(module.CheckLocalAssetHave("picture.engine3d"));
    EXPECT_EQ(module.DownloadAsset("nobody.engine3d", 0), -1);
    const int id = module.DownloadAsset("picture.engine3d", 0);
    EXPECT_EQ(module.DownloadAsset("picture.engine3d", 5), id) << "it is on its way";
    ASSERT_TRUE(Until([&] { return module.CheckLocalAssetHave("picture.engine3d"); })) << log.Text();
    EXPECT_EQ(TextOf("picture"), "from afar");
    EXPECT_EQ(module.DownloadAsset("picture.engine3d", 0), -1);
    EXPECT_THAT(Texts(), ElementsAre("old", "old", "old"));
    // One that arrived after the player had left the game was never checked.
    const std::string place = PatchDefine::PrePatchAseetsPath() + MD5Utils::MD5(poster);
    ASSERT_TRUE(engine::Files::Write(place, Bundle("poster", "something else")));
    EXPECT_EQ(TextOf("poster"), "none");

    for (int start = 0; start < 2; ++start) {
        Begin();
        Update();
        EXPECT_EQ(TextOf("picture"), "from afar");
    }
    EXPECT_EQ(server.Count("pictures/ABFiles.txt"), 1) << "the list is there";
}

TEST_F(PatchTest, AnAppThatBringsNewerContentUsesIt) {
    Publish(9, {{"hero", "patched"}});
    Update();
    EXPECT_EQ(TextOf("hero"), "patched");
    // The app was updated: its own list is of version 20 now.
    std::string list = Content(game->folder + "ABFiles.txt");
    ASSERT_TRUE(engine::Files::Write(game->folder + "ABFiles.txt", "20" + list.substr(list.find('|'))));
    VersionMondule::BundleServicesCache.Clear();
    Begin();
    Update();
    EXPECT_EQ(TextOf("hero"), "old") << "which is the newer one";
}

}  // namespace
}  // namespace CommonGameModule::Patch
