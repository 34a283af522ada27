#include "app/App.h"
#include "engine/assets/AppKeys.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/patches/PatchCache.h"
#include "framework/tools/MD5Utils.h"
#include "framework/tools/XXTEAHelper.h"
#include "tests/gameserver/GameServer.h"
#include "tests/play/PlayDriver.h"

using namespace CommonGameModule::Patch;

namespace {

/// The water-sort game, with a server that has other pictures for its home screen.
struct Update : testing::Test {
    Update() {
        const std::string folder = Device::ContentFolder() + "Android/DrombPuzzle/";
        const std::string list = GameFramework::Tools::XXTEAHelper::Decrypt(
            Files::Read(folder + "ABFiles.txt").value_or(""), AppKeys::Get("bundleKey"));
        const GameFramework::PatchManifest app(list);
        OrderedMap<std::string, GameServer::File> patch;
        const auto replace = [&](const std::string& name, const std::string& by) {
            for (const char* ending : {".jpg.engine3d", ".engine3d"}) {
                const auto* old = app.Find("textures/skinimgs/" + name + ending);
                const auto* now = app.Find("textures/skinimgs/" + by + ".engine3d");
                ASSERT_TRUE(old && now) << name;
                patch.Put(old->EName, {name, *Files::Read(folder + now->ObfuscatorName)});
            }
        };
        for (const char* old : {"bg_01", "bg_01_2", "bg_01_3"})
            replace(old, old == std::string("bg_01") ? "bg_07" : "bg_08");
        server->Publish("DrombPuzzle", 2, patch);
    }
    ~Update() override { UseServer(""); }

    bool Open(PlayDriver& app) {
        if (server) UseServer(server->Address());
        return app.TapWhenReady("WaterSort");
    }
    static bool IsHome(PlayDriver& app) {
        return app.WaitForServer([&] {
            const SceneObject* start = app.Find("btnStart");
            return start && app.PointOf(*start);
        });
    }
    std::unique_ptr<GameServer> server = std::make_unique<GameServer>();
};

TEST_F(Update, APatchComesBeforeTheGameAndGoesOnAfterAKill) {
    PlayDriver app;
    ASSERT_TRUE(app.Started());
    ASSERT_TRUE(app.TapWhenReady("WaterSort") && IsHome(app));
    app.Wait(2);
    EXPECT_TRUE(app.Shot("update-before"));
    EXPECT_TRUE(server->Seen().empty()) << "nobody has told the app of it";
    ASSERT_TRUE(app.KillAndRestart());
    server->slowBytesPerSecond = 10'000;  // the kill comes before its end on any machine
    server->Spoil("/bg_01_2", GameServer::Fault::Slow);
    ASSERT_TRUE(Open(app));
    ASSERT_TRUE(app.WaitForServer([&] { return app.Find("UpdateBar"); })) << app.Errors();
    ASSERT_TRUE(app.WaitForServer(
        [] { return PatchCache::LoadCache(PatchDefine::Path_TempPatchCashe()).DicPatchInfo().Count() == 1; }));
    const auto shown = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    app.WaitForServer([&] { return std::chrono::steady_clock::now() > shown; });
    EXPECT_TRUE(app.Shot("update-progress"));
    ASSERT_TRUE(app.KillAndRestart());
    server->Mend();
    ASSERT_TRUE(Open(app));
    ASSERT_TRUE(IsHome(app)) << app.Errors();
    app.Wait(2);
    EXPECT_TRUE(app.Shot("update-home"));
    EXPECT_EQ(server->Count("/bg_01") + server->Count("/bg_01_2") + server->Count("/bg_01_3"), 3)
        << "two, one of them twice";

    server.reset();
    ASSERT_TRUE(app.KillAndRestart());
    ASSERT_TRUE(Open(app));
    ASSERT_TRUE(IsHome(app)) << "the server is gone, and the patch isn't: " << app.Errors();
    app.Wait(2);
    EXPECT_TRUE(app.Shot("update-offline"));
}

TEST_F(Update, ContentThatHasNotChangedIsNotFetched) {
    server->PublishContent(Device::ContentFolder(), 3);
    PlayDriver app({360, 640});
    ASSERT_TRUE(Open(app) && IsHome(app)) << app.Errors();
    EXPECT_EQ(server->Count("3/ABFiles.txt"), 1);
    for (const auto& request : server->Seen())
        EXPECT_TRUE(!StartsWith(request.path, "/patches/") || EndsWith(request.path, "ABFiles.txt")) << request.path;
}

}  // namespace
