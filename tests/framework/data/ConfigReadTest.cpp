#include "engine/assets/BundleFormat.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/ConfigRead.h"
#include "framework/resources/ResourcesInfo.h"

using namespace GameFramework;

namespace Toy {

struct ItemConfig : BaseConfig {
    int id = 0;
    std::string name;
    std::vector<ListArrayInt> costs;
    FIELDS(id, name, costs)
};
struct SkinConfig : BaseConfig {
    int order = 0;
    std::string key;
    FIELDS(order, key)
    Value UniqueID() const override { return key; }
};
struct SettingConfig : BaseConfig {
    int lives = 3;
    float speed = 1;
    FIELDS(lives, speed)
};
struct OldConfig : BaseConfig {};
struct BrokenConfig : SettingConfig {};
struct MissingConfig : SettingConfig {};

}  // namespace Toy

namespace {

struct ConfigReadTest : testing::Test {
    ConfigReadTest() {
        const auto table = [](const char* name, const char* text) {
            return BundleInput{std::string("Data/Config/") + name + ".txt", AssetKind::Text, text};
        };
        bundle = Bundle::Open(
            "data/config",
            WriteBundle(
                "data/config",
                {table("ItemConfig",
                       "\xEF\xBB\xBF{\"Datas\":[{\"id\":5,\"name\":\"cup "
                       "[a]\",\"costs\":[{\"datas\":[1,2]}]},\n{\"id\":5,\"name\":\"twice\"},{\"id\":6,\"more\":1}]}"),
                 table("SkinConfig", "// made by hand\n[{\"order\":1,\"key\":\"red\"},{\"order\":2,\"key\":\"blue\"}]"),
                 table("SettingConfig", "{\"lives\":5}"), table("BrokenConfig", "[{\"lives\":5},{\"li"),
                 table("OldConfig", "{\"id\":1001,\"a\":1}^{\"id\":\"x\",2}^^{\"id\":\"\",3}^{4}^{\"id\":9,not ended"),
                 table("OnceAudioConfig", "{\"AudioInfos\":[{\"Name\":\"click\",\"Length\":\"0.25\"}]}")}));
        info.SetBundle(bundle);
        ConfigRead::configRes = &info;
    }
    ~ConfigReadTest() override {
        ConfigRead::Reset();
        bundle->Close(true);
    }
    bool AllRead() {
        Routine wait = ConfigRead::waitLoadComplate();
        return wait.Finished();
    }
    Bundle* bundle;
    Resources::ResourcesInfo info;
    LogCapture log;
};

TEST_F(ConfigReadTest, RowsByKey) {
    OrderedMap<int, Toy::ItemConfig> items;
    ConfigRead::readConfig(items);
    ASSERT_EQ(items.Count(), 2u);
    EXPECT_EQ(items.At(5).name, "cup [a]");
    EXPECT_EQ(items.At(5).costs.at(0).datas, (std::vector{1, 2}));
    EXPECT_EQ(log.Count("表[ItemConfig]中有相同键(5)"), 1);
    items[5].name = "old";
    ConfigRead::readConfigByEngineJson(items);
    EXPECT_EQ(items.At(5).name, "old") << "who was there first stays";
    ConfigRead::ReloadConfig(items);
    EXPECT_EQ(items.At(5).name, "cup [a]");

    OrderedMap<std::string, Toy::SkinConfig> skins;
    ConfigRead::readConfig(skins);
    EXPECT_EQ(skins.At("blue").order, 2);
    EXPECT_EQ(ConfigRead::readConfig<Toy::SkinConfig>().size(), 2u);
    EXPECT_EQ(ConfigRead::readConfigV<Toy::SkinConfig>()->key, "red");
    EXPECT_EQ(ConfigRead::readConfigVByEngineJson<Toy::SettingConfig>()->lives, 5);
    for (bool wrapped : {false, true}) {
        ConfigRead::IsUserJsonUtility = wrapped;
        EXPECT_EQ(ConfigRead::ReadConfigList<Toy::ItemConfig>("ItemConfig").size(), 3u);
    }
    const auto records = ConfigRead::readConfigB<Toy::OldConfig>();
    EXPECT_EQ(records.Keys(), (std::vector<std::string>{"1001", "x"}));
    EXPECT_EQ(log.Count("]不合法"), 2);
    OrderedMap<std::string, float> lengths;
    ConfigRead::readOnceAudioConfig(lengths);
    EXPECT_EQ(lengths.At("click"), 0.25f);
    EXPECT_TRUE(AllRead());
}

TEST_F(ConfigReadTest, BadTablesAreLoggedAndPassedOver) {
    OrderedMap<int, Toy::BrokenConfig> rows;
    rows[1].lives = 9;
    ConfigRead::ReloadConfig(rows);
    ConfigRead::readConfig(rows);
    EXPECT_EQ(rows.At(1).lives, 9) << "a table that can't be read replaces nothing";
    EXPECT_EQ(log.Count("配置文件BrokenConfig解析失败"), 2);
    EXPECT_EQ(ConfigRead::readConfigV<Toy::MissingConfig>(), std::nullopt);
    EXPECT_TRUE(log.Has("配置文件不存在MissingConfig"));
    const int before = log.Count("");
    EXPECT_TRUE(ConfigRead::ReadConfigList<Toy::MissingConfig>("MissingConfig").empty());
    EXPECT_EQ(log.Count(""), before) << "asked for by name, a missing one is silent";
    ConfigRead::Reset();
    ConfigRead::readConfigB<Toy::MissingConfig>();
    EXPECT_TRUE(log.Has("ResourcesInfo为NULL"));
    ConfigRead::readConfigVByEngineJson<Toy::SettingConfig>([](const auto&) { FAIL(); });
    EXPECT_TRUE(log.Has("不支持旧资源加载"));
    EXPECT_TRUE(AllRead());
}

}  // namespace
