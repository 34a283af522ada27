#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/resources/BundleServices.h"

namespace GameFramework {

TEST(PatchManifest, ReadsHeadersAndLines) {
    struct Case {
        const char *shows, *text;
        int version;
        const char *label, *seed;
        bool enciphered;
        size_t count;
        int elementVersion;
    };
    for (const Case& c :
         {Case{"four fields take the list's version", "5|label\na|file|md5|10\n", 5, "label", "", false, 1, 5},
          Case{"five have their own", "5|label|x|seed\na|file|md5|10|7", 5, "label", "seed", true, 1, 7},
          Case{"six don't", "5|label|x|seed|more\na|file|md5|10|7|8", 5, "label", "seed", true, 1, 5},
          Case{"an empty seed still enciphers", "5|label||\na|file|md5|10", 5, "label", "", true, 1, 5},
          Case{"short lines are skipped", " 5 |label\na|b|c\n\na|file|md5|10\n", 5, "label", "", false, 1, 5},
          Case{"no file lies outside the folder", "5|label\nb|../../b|c|1\na|file|md5|10\n", 5, "label", "", false, 1,
               5},
          Case{"lines from other systems", "5|label|x\r\na|file|md5|10|7\r\n", 5, "label", "", false, 1, 7},
          Case{"a header alone", "-2|", -2, "", "", false, 0, 0}, Case{"nothing", "", 0, "", "", false, 0, 0}}) {
        const PatchManifest manifest(c.text);
        EXPECT_EQ(manifest.ResourceVersion, c.version) << c.shows;
        EXPECT_EQ(manifest.ResourceVersionData, c.label) << c.shows;
        EXPECT_EQ(manifest.RandomSeed(), c.seed) << c.shows;
        EXPECT_EQ(manifest.IsEncrypAB, c.enciphered) << c.shows;
        ASSERT_EQ(manifest.DicPatchInfo().Count(), c.count) << c.shows;
        if (c.count) {
            EXPECT_EQ(manifest.Find("a")->Version, c.elementVersion) << c.shows;
            EXPECT_EQ(manifest.Find("a")->Size, 10u) << c.shows;
        }
    }
    for (const char* broken : {"5", "x|label", "5|l\na|f|m|ten", "5|l\na|f|m|-1", "5|l\na|f|m|1|x",
                               "5|l\na|f|m|1\na|g|m|1", "99999999999|l"})
        EXPECT_THROW(PatchManifest{broken}, GameFrameworkException) << broken;
}

TEST(PatchManifest, ComparesElements) {
    const PatchManifest manifest("1|l\na|f|Ab|1|3");
    struct Case {
        const char* name;
        int version, answer;
    };
    for (const Case& c : {Case{"a", 3, 0}, Case{"a", 4, 1}, Case{"a", 2, 2}, Case{"b", 1, 1}})
        EXPECT_EQ(manifest.CheckVer({.EName = c.name, .Version = c.version}), c.answer) << c.name << c.version;
    EXPECT_TRUE(manifest.ContainsByMD5({.EName = "a", .MD5 = "Ab"}));
    EXPECT_FALSE(manifest.ContainsByMD5({.EName = "a", .MD5 = "ab"}));

    const PatchManifest again("9|l\n" + manifest.Find("a")->GetFileString());
    EXPECT_EQ(ToJson(*again.Find("a")), ToJson(*manifest.Find("a")));
}

TEST(BundleServices, TellWhereThingsLie) {
    Device::SetFolders("/data", "/app");
    const char* list = "1|l|x|secret\ndata/config.engine3d|c.bin|md5|9|4\nmodel/car.engine3d|common/m.bin|md5|9";
    struct Case {
        GPAssetPackType type;
        bool bundlesInApp;
    };
    for (const Case& c : {Case{GPAssetPackType::InstallTime, true}, Case{GPAssetPackType::FastFollow, false},
                          Case{GPAssetPackType::Ondemand, false}}) {
        LogCapture log;
        AssetPackBundleServices services(list, "/packs/shop", c.type);
        const BundleAssetInfo info = services.GetAssetBundleInfo("data/config.engine3d");
        EXPECT_EQ(info.LocalPath, "/packs/shop/c.bin");
        EXPECT_EQ(services.GetAssetBundleInfo("model/car.engine3d").LocalPath, "/app/Android/common/m.bin")
            << "other games use it, too, so that it never comes with the pack of one";
        EXPECT_EQ(info.RandomSeed, "secret");
        EXPECT_TRUE(info.IsEncrypAB);
        EXPECT_EQ(info.Version, 4);
        EXPECT_EQ(info.IsInAPP, c.bundlesInApp);
        EXPECT_FALSE(services.GetRawAssetInfo("data/config.engine3d").IsInAPP);
        EXPECT_TRUE(services.CheckHaveLocalAsset("anything"));
        EXPECT_EQ(services.GetAssetBundleInfo("other").LocalPath, "");
        EXPECT_TRUE(log.Has("Not found element in patch manifest : other"));
        EXPECT_FALSE(log.Has("secret"));
    }
    StreamingBundleServices unread;
    EXPECT_FALSE(unread.CheckHaveLocalAsset("data/config.engine3d"));
    EXPECT_EQ(unread.GetAssetBundleInfo("data/config.engine3d").LocalPath, "");
}

}  // namespace GameFramework
