/*
 * Starts a game's version module under different conditions and checks whether its bundle list is
 * accepted. A start runs over several frames: it ends either in the callback given to Initialize
 * or in a log line or toast, and then the callback stays silent. An accepted list is kept in a
 * static cache under the game's name and serves the next start, except for asset packs, whose list
 * is read again. Where a pack lies is decided by the global appHooks, which the last test replaces
 * and puts back.
 */
#include "framework/tools/AppHooks.h"
#include "tests/framework/resources/TestGame.h"

namespace GameFramework {

TEST(VersionMondule, StopsWithoutAListAndTellsWhy) {
    struct Case {
        const char* shows;
        std::function<void(TestGame&)> spoil;
        const char* line;
    };
    // `spoil` runs after the game's folder exists and before the start. The first case leaves the
    // list out, the second has text where the number belongs.
    for (const Case& c :
         {Case{"no list", [](TestGame&) {}, "加载ABFileStreaming错误："},
          Case{"a broken one", [](TestGame& game) { std::ofstream(game.folder + "ABFiles.txt") << "no number|x\n"; },
               "ABFiles of Shop"},
          Case{"enciphered with another key",
               [](TestGame& game) {
                   // The text itself would be well formed, with a number in front, so only the key
                   // can make this start fail.
                   AppSetting::IsReleaseAB = true;
                   std::ofstream(game.folder + "ABFiles.txt", std::ios::binary)
                       << Tools::XXTEAHelper::Encrypt("1|x\n", "wrong");
               },
               "ABFiles of Shop"}}) {
        TestGame game;
        c.spoil(game);
        LogCapture log;
        bool done = false;
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<VersionMondule>(), [&] { done = true; });
        EXPECT_TRUE(game.Until([&] { return log.Has(c.line); })) << c.shows << "\n" << log.Text();
        EXPECT_FALSE(done);
    }
}

TEST(VersionMondule, KnowsAGameThatComesBack) {
    TestGame game;
    ASSERT_TRUE(game.Start());
    const auto services = VersionMondule::BundleServicesCache.At("Shop");
    GameFrameEntry::Shutdown();
    // With the list deleted, the second start can succeed only from the cache, which the
    // comparison of the services confirms.
    std::filesystem::remove(game.folder + "ABFiles.txt");
    ASSERT_TRUE(game.Run<VersionMondule>());
    EXPECT_EQ(game.Module().bundleServices, services);
    bool inside = false;
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<VersionMondule>(), [&] { inside = true; });
    // No frame runs in between, so the callback must have been called within Initialize.
    EXPECT_TRUE(inside) << "initialised already";
}

TEST(VersionMondule, AssetPacks) {
    const AppHooks before = appHooks;
    for (const GPAssetPackType type : {GPAssetPackType::InstallTime, GPAssetPackType::FastFollow}) {
        TestGame game;
        const std::string folder = game.root + "content/packs";
        std::filesystem::create_directories(folder);
        // The header line is followed by one row: bundle a lies in file f of the pack, hence the
        // expected LocalPath of `folder` + "/f".
        Tools::FileManager::Instance().SaveFileByEncrypt(folder + "/ABFiles.txt", "4|pack\na|f|m|1\n");
        appHooks.assetPackType = [=](const std::string&) { return type; };
        appHooks.assetPackFolder = [=](const std::string&) {
            // An install-time pack names a place among the app's assets, which resolves to
            // content/packs under the game's root. The other type gives the full path.
            return type == GPAssetPackType::InstallTime ? "assets/packs" : folder;
        };
        ASSERT_TRUE(game.Run<VersionMondule>());
        EXPECT_EQ(game.Module().bundleServices->GetAssetBundleInfo("a").LocalPath, folder + "/f");
        EXPECT_FALSE(VersionMondule::BundleServicesCache.Has("Shop")) << "a pack's list is read at each start";

        GameFrameEntry::Shutdown();
        // An empty folder stands for a pack that can't be found. As its list was not cached, this
        // start has to look for it again and stops with a toast.
        appHooks.assetPackFolder = [](const std::string&) { return ""; };
        std::string toast;
        appHooks.showToast = [&](const std::string& text) { toast = text; };
        bool done = false;
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<VersionMondule>(), [&] { done = true; });
        EXPECT_TRUE(game.Until([&] { return !toast.empty(); }));
        EXPECT_FALSE(done);
    }
    // The hooks are global and refer to variables of the loop, so they must not outlive this test.
    appHooks = before;
}

}  // namespace GameFramework
