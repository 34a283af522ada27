#include "engine/scene/Scenes.h"
#include "framework/data/lang/LangModule.h"
#include "framework/data/UserDataPrefs.h"
#include "sdk/host/HostPhone.h"
#include "shell/ABTestRunTime.h"
#include "shell/ChannelDifference.h"
#include "shell/DisplayShowUI.h"

using namespace GameFramework;

TEST(DisplayShowUI, TextsByLanguage) {
    DisplayShowUI::ReadLangData();
    DisplayShowUI::ReadLangData();
    EXPECT_EQ(DisplayShowUI::LangeDatas.Count(), 12u);
    struct Case {
        ELangType language;
        const char* text;
    };
    for (const Case& c : {Case{ELangType::ZH_CN, "音乐"}, Case{ELangType::ZH_TW, "音樂"}, Case{ELangType::EN, "BGM"},
                          Case{ELangType::KO, "음악"}, Case{ELangType::RU, "Музыка"}, Case{ELangType::Fr, "BGM"},
                          Case{ELangType::Vi, "Âm Nhạc"}, Case{ELangType::In, "Musik"}}) {
        LangModule::LangTypeStatic = c.language;
        EXPECT_EQ(DisplayShowUI::GetCurLange("SettingUI_Muisc"), c.text);
    }
    EXPECT_EQ(DisplayShowUI::GetCurLange("nothing"), "nothing");
    LangModule::ResetStatics();
}

TEST(ChannelDifference, PlacesByChannel) {
    using namespace GCFramework;
    SceneObject* object = SceneObject::Make("element");
    auto* difference = object->Add<ChannelDifference>();
    ASSERT_TRUE(ReadField("10 20", difference->Difference_A));
    ASSERT_TRUE(ReadField("1 2 hidden", difference->Difference_B));
    EXPECT_FALSE(ReadField("left", difference->Difference_C));
    struct Case {
        GameHelp::AppChanneType channel;
        Vec2 place;
        bool active;
    };
    for (const Case& c : {Case{GameHelp::Old, {0, 0}, true}, Case{GameHelp::A, {10, 20}, true},
                          Case{GameHelp::B, {1, 2}, false}, Case{GameHelp::D, {1, 2}, false}}) {
        difference->Show(c.channel);
        EXPECT_EQ(object->AnchoredPosition(), c.place);
        EXPECT_EQ(object->ActiveSelf(), c.active);
    }
    Scenes::Clear();
}

/// The channel that the app runs with, and what the SDK is told, at the first start of a version and at the next.
TEST(ABTestRunTime, SettlesTheChannel) {
    const auto element = [](int channel) { return AbElement{static_cast<ChannelID>(channel)}; };
    struct Case {
        const char* shows;
        bool installVersion;
        std::vector<std::pair<int, int>> mapping;
        std::vector<int> current;
        int channel, answer, told;
    };
    constexpr int nothing = -99;
    for (const Case& c : {
             Case{"a new installation isn't mapped", true, {{0, 1}}, {0}, 0, 0, nothing},
             Case{"mapped", false, {{0, 1}, {1, 2}}, {1, 2}, 0, 1, 1},
             Case{"not listed", false, {{0, 1}}, {1}, 5, -1, -1},
             Case{"listed", false, {{0, 1}}, {5}, 5, 5, nothing},
             Case{"all to one", false, {{-1, 3}}, {3}, 0, 3, -1},
             Case{"no table", false, {}, {}, 2, -1, -1},
         }) {
        UserDataPrefs::ResetStatics();
        UserDataPrefs::OnInit();
        UserDataPrefs::DeleteAll();
        int channel = c.channel, told = nothing;
        ZephSDK::HostPhone& phone = ZephSDK::HostPhone::I();
        phone.Answer("isInstallVersion", [&](const auto&) { return Value(c.installVersion); });
        phone.Answer("getVersionName", [](const auto&) { return Value("1.2.0"); });
        phone.Answer("getAppChannelId", [&](const auto&) { return Value(channel); });
        phone.Answer("setAppChannelId",
                     [&](const auto& arguments) { return channel = told = arguments[0].template As<int>(), Value(); });
        for (int start = 1; start <= 2; ++start) {
            auto* runTime = SceneObject::Make("ABTest")->Add<ABTestRunTime>();
            runTime->mappingData = {};
            for (const auto& [from, to] : c.mapping)
                runTime->mappingData.mappingItemDatas.push_back({element(from), element(to)});
            for (const int listed : c.current) runTime->mappingData.currentABelements.push_back(element(listed));
            EXPECT_EQ(runTime->SetAB(), c.answer) << c.shows << ", start " << start;
            EXPECT_EQ(runTime->SetAB(), c.answer);
            if (start == 1) EXPECT_EQ(told, c.told) << c.shows;
            Scenes::Clear();
            FreeDestroyedObjects();
        }
    }
}

TEST(ABTestManager, AnEditedMappingKeepsOneTargetForEachChannel) {
    const auto element = [](ChannelID channel) { return AbElement{channel}; };
    ABTestManager& manager = ABTestManager::Instance();
    manager.Init({{{element(ChannelID::A), element(ChannelID::B)}}, {}});
    EXPECT_TRUE(manager.RemoveConnection(element(ChannelID::A)));
    EXPECT_FALSE(manager.RemoveConnection(element(ChannelID::B)));
    manager.SetMappingData(element(ChannelID::A), element(ChannelID::C));
    manager.SetMappingData(element(ChannelID::B), element(ChannelID::C));
    EXPECT_EQ(manager.elementDic.Count(), 2u);
    EXPECT_EQ(manager.elementDic.Find(ChannelID::A)->channelID, ChannelID::C);
    manager.RemoveMappingData(element(ChannelID::A));
    EXPECT_FALSE(manager.RemoveConnection(element(ChannelID::A)));
    EXPECT_EQ(manager.runTimeMapping.Find(ChannelID::A)->channelID, ChannelID::B) << "until the table is read again";
    manager.Init({});
}
