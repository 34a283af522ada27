// The tables that ship: complete, spelt like their rows, and at one with each other.
#include <regex>

#include "engine/base/Json.h"
#include "framework/data/audio/AudioData.h"
#include "framework/data/effects/BaseEffect.h"
#include "framework/data/lang/LangData.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

JsonDocument Parse(const std::string& table) {
    JsonDocument document;
    std::string error;
    EXPECT_TRUE(document.Parse(GameTables::TextOf(table), &error)) << table << ": " << error;
    return document;
}

template <class Row>
std::set<std::string> ColumnsOf() {
    std::set<std::string> names;
    Row row;
    VisitFields(row, [&](std::string_view name, auto&) { names.emplace(name); });
    return names;
}

/// What is misspelt in a table is silently left at 0.
template <class Row>
void ExpectColumns(bool optional = false) {
    const std::string table = ShortClassName<Row>();
    const JsonDocument document = Parse(table);
    const std::set<std::string> columns = ColumnsOf<Row>();
    auto check = [&](JsonNode row) {
        std::set<std::string> found;
        row.EachMember([&](std::string_view name, JsonNode) { found.emplace(name); });
        if (optional)
            EXPECT_TRUE(std::includes(columns.begin(), columns.end(), found.begin(), found.end())) << table;
        else
            EXPECT_EQ(found, columns) << table;
    };
    if (const JsonNode rows = document.Root()["Datas"]; rows.Type() == JsonNode::Kind::List)
        rows.EachItem(check);
    else
        check(document.Root());
}

template <class... Rows>
void ExpectAllColumns() {
    (ExpectColumns<Rows>(), ...);
}

TEST(Tables, NameTheirColumnsLikeTheRows) {
    ExpectAllColumns<
        AINameConfig, AINameNewConfig, AnimaGuideConfig, CountryConfigConfig, CupSizeVConfig, DrombPuzzleChapterConfig,
        GuideConfig, HeadAINameConfigConfig, ItemConfig, LargeNumConfig, NewRankSettingConfig, NewSkinConfig,
        NormalAwardConfig, OnlineLvActivityConfig, OnlineLvChapterConfig, OnlineValueConfig, PlaxpuzzleLvActivityConfig,
        PlayerTitleConfig, ProcesChannelConfig, ProcessDyConfig, RankSubAConfig, RankSubBConfig, RankSubConfig,
        SettingConfig, SpecialGiftConfig, StickResConfig, TaskConfig, TaskStickConfig, TaskTypeConfig, TitleStyleConfig,
        TrophyLevelDiffConfig, UIMonitorConfigConfig, WaterColorConfig, WheelEvAwardConfig, WorldPlaxpuzzleAConfig>();
    ExpectColumns<LevelConfig>(true);
}

TEST(Tables, AreReadWithoutComplaint) {
    LogCapture log;
    GameTables tables;
    for (const LogLine& line : log.Lines()) EXPECT_LT(line.level, LogLevel::Warning) << line.text;
    const ConfigMgr& config = ConfigMgr::Instance();
    EXPECT_EQ(ProcessControl::I().curDyProcessConfig.ProcessID, 2001);
    EXPECT_EQ(config.dicWaterColor.Count(), 12u);
    for (int id = 1001; id <= 1010; ++id) EXPECT_TRUE(config.dicOnlineValue.Has(id)) << id;
    for (int type = 100; type <= 109; ++type)
        EXPECT_TRUE(config.dicTaskType.Has(type) && config.taskConfigs.Has(type)) << type;
    for (const auto& [id, row] : config.cupSkinConfig)
        EXPECT_TRUE(config.dicCupSizeV.Has(id)) << "no sizes for tube skin " << id;
    for (const auto* skins : {&config.cupSkinConfig, &config.bgSkinConfig, &config.headSkinConfig,
                              &config.headFrameSkinConfig, &config.comEffectSkinConfig})
        EXPECT_GT(config.GetDefaultSkinId(*skins), 0);
    for (const auto& [id, row] : config.dicCupSizeV) {
        EXPECT_EQ(row.fourWaterAngle.size(), 4u) << id;
        EXPECT_EQ(row.fifWaterAngle.size(), 5u) << id;
        EXPECT_TRUE(row.capW > 0 && row.capH > 0) << id;
    }
    std::vector<int> props = config.mainfunItemSortList;
    std::sort(props.begin(), props.end());
    EXPECT_EQ(props, (std::vector<int>{1, 2, 3, 4, 5})) << "each prop has a place of its own";
}

// The board finds a layer's colour id by the colour that is shown.
TEST(Tables, LiquidColoursAreFoundAgain) {
    GameTables tables;
    for (const auto& [id, row] : ConfigMgr::Instance().dicWaterColor)
        EXPECT_EQ(ConfigHelper::ColorToName(ConfigHelper::NameToColor(id)), id);
    EXPECT_EQ(ConfigHelper::NameToColor(99), Color::White());
    EXPECT_EQ(ConfigHelper::ColorToName(Color::Hex(0x123456)), 0);
}

// Readers cut these texts apart, most of them in modes that are yet to come.
TEST(Tables, TextsHaveThePartsThatTheirReadersExpect) {
    GameTables tables;
    const ConfigMgr& config = ConfigMgr::Instance();
    const SettingConfig& settings = config.settingConfig;
    const auto check = [](const std::vector<std::string>& texts, const char* form) {
        for (const std::string& text : texts) EXPECT_TRUE(std::regex_match(text, std::regex(form))) << text;
    };
    const char *pair = R"(\d+_\d+)", *weights = R"(\d+/\d+(_\d+/\d+)*)", *rewards = R"(\d+_\d+_\d+(/\d+_\d+_\d+)*)";
    for (const auto* texts : {&settings.getVideoDiamondNum, &settings.onlineRewards, &settings.wheelAddSpeValue,
                              &settings.endLevelTLevelRule})
        check(*texts, pair);
    check(settings.evChalllevelDiffRule, R"(\d+_\d+(/\d+)*)");
    check(settings.evChallRewards_First, rewards);
    check(settings.evChallRewards_After, rewards);
    for (const auto& [id, row] : config.dicDrombPuzzleChapter) check({row.levelWeight}, weights);
    for (const auto& [id, row] : config.dicOnlineLvChapter) check({row.levelWeight}, weights);
    for (const auto& [id, row] : config.dicOnlineLvActivity)
        check({row.ActivityPreData, row.ActivityStartData, row.ActivityEndData}, R"(\d{4}(/\d+){5})");
    for (const auto& [id, row] : config.dicAnimaGuide)
        for (const std::string& text : row.stepDatas) {
            check({text}, R"(\d+_\d+_\d+_\d+)");
            const std::vector<std::string> step = Split(text, '_');  // from, to, colour, layers
            EXPECT_NE(row.cupDatas.at(std::stoul(step[0])).find(step[2]), std::string::npos) << id << " " << text;
        }
}

std::set<std::string> Placeholders(const std::string& text) {
    std::set<std::string> found;
    for (size_t at = text.find('{'); at != std::string::npos; at = text.find('{', at + 1))
        found.insert(text.substr(at, 3));
    return found;
}

TEST(Tables, EveryTextIsThereInChineseAndEnglish) {
    std::map<std::string, GameFramework::LangData> texts;
    const JsonDocument document = Parse("LanguageConfig");
    document.Root()["Datas"].EachItem([&](JsonNode node) {
        GameFramework::LangData row;
        ReadJson(node, row);
        EXPECT_TRUE(texts.emplace(row.id, row).second) << row.id << " stands there twice";
        EXPECT_FALSE(row.zh_cn.empty() || row.en.empty()) << row.id;
        EXPECT_EQ(Placeholders(row.zh_cn), Placeholders(row.en)) << row.id;
    });
    std::vector<std::string> keys{
        "PlayerName",    "SkinUI_CoinSkinAllUnlock",  "SkinUI_SkinIsAllUnlock", "taskCupTip",
        "SkinUI_tipCup", "EndlessTip_NoWayAutoReset", "EndlessNoWayTip",        "NoWay_EndgameModel",
        "NoWayTip"};
#define X(key) keys.push_back(#key);
    WATERSORT_TEXTS(X)
#undef X
    for (int month = 1; month <= 12; ++month)
        keys.push_back((month < 10 ? "TrophyGetTime_0" : "TrophyGetTime_") + std::to_string(month));
    GameTables tables;
    const ConfigMgr& config = ConfigMgr::Instance();
    keys.push_back(ProcessControl::I().curDyProcessConfig.exitBtnNameKey);
    for (const auto& [id, row] : config.dicTaskType) keys.insert(keys.end(), {row.TaskTypeName, row.TaskDescri});
    for (const auto& [id, row] : config.dicPlayerTitle)
        keys.insert(keys.end(), {row.titleNameLangeKey, row.titleDescLangKey});
    for (const auto& [id, row] : config.dicDrombPuzzleChapter) keys.push_back(row.nameLangKey);
    for (const auto& [id, row] : config.dicOnlineLvChapter) keys.push_back(row.nameLangKey);
    for (const std::string& key : keys) EXPECT_TRUE(texts.count(key)) << key;
}

TEST(Tables, ScreensFindTheirTexts) {
    std::set<std::string> keys;
    std::vector<std::string> parts{"LanguageConfig"};  // and those of features
    for (const auto& file : std::filesystem::directory_iterator(std::string(GameTables::folder) + parts.front()))
        parts.push_back(parts.front() + "/" + file.path().stem().string());
    for (const std::string& part : parts)
        Parse(part).Root()["Datas"].EachItem([&](JsonNode row) { keys.emplace(row["id"].Text()); });
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/watersort")) {
        if (file.path().extension() != ".xml") continue;
        const std::string screen = *Files::Read(file.path());
        for (size_t at = screen.find("=\"@"); at != std::string::npos; at = screen.find("=\"@", at + 3)) {
            const std::string key = screen.substr(at + 3, screen.find('"', at + 3) - at - 3);
            EXPECT_TRUE(keys.count(key)) << file.path() << " shows " << key;
        }
    }
}

bool HasContent(const std::string& path) {
    return Files::Exists("content/watersort/" + path) || Files::Exists("content/common/" + path);
}

TEST(Tables, SoundsAndEffectsHaveTheirContent) {
    Parse("AudioConfig").Root()["Datas"].EachItem([](JsonNode node) {
        GameFramework::AudioData row;
        ReadJson(node, row);
        EXPECT_TRUE(HasContent(row.ResPath + ".json")) << row.id << " " << row.ResPath;
    });
    Parse("EffectConfig").Root()["Datas"].EachItem([](JsonNode node) {
        GameFramework::EffectData row;
        ReadJson(node, row);
        EXPECT_TRUE(HasContent("Effect/UI/" + row.res + ".xml")) << row.id << " " << row.res;
    });
}

}  // namespace
}  // namespace DrombPuzzle
