#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/IUILang.h"
#include "tests/framework/lang/Tables.h"
#include "tests/framework/ui/Windows.h"

namespace {

using L = ELangType;

struct LangTest : Windows {
    LangTest() {
        Store::Clear();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<LangModule>(), [] {});
    }
    ~LangTest() override {
        Store::Clear();
        LangModule::ResetStatics();
        appHooks.localeLanguageCode = appHooks.systemLanguage = [] { return 0; };
        AppSetting::ResetStatics();
    }
    static void Phone(int locale) {
        appHooks.localeLanguageCode = [locale] { return locale; };
    }
    LogCapture log;
};

TEST_F(LangTest, ChoosesTheAppsLanguage) {
    const int all = -1;
    struct Case {
        const char* shows;
        int locale, library;
        L otherwise;
        int chosen;
        L language;
    };
    for (const Case& c :
         {Case{"the phone's", 0, all, L::ZH_CN, -1, L::EN},
          {"two codes are Spanish", 7, all, L::EN, -1, L::SP},
          {"the last code", 29, all, L::EN, -1, L::Cs},
          {"unknown code", 18, all, L::JA, -1, L::JA},
          {"code beyond the table", 300, all, L::JA, -1, L::JA},
          {"unknown code, and no English either", 18, LangBit(L::JA), L::JA, -1, L::JA},
          {"a language that the build lacks", 10, LangBit(L::EN) | LangBit(L::JA), L::JA, -1, L::JA},
          {"a simplified phone reads traditional texts", 1, LangBit(L::ZH_TW), L::EN, -1, L::ZH_TW},
          {"a choice that is no language", 1, all, L::EN, 99, L::ZH_CN},
          {"the player's choice wins, whatever the build carries", 1, LangBit(L::EN), L::EN, 4, L::KO}}) {
        Phone(c.locale);
        Store::Clear();
        if (c.chosen >= 0) Store::Set("ELangType", c.chosen);
        EXPECT_EQ(LangModule::GetAPPLangType(c.library, c.otherwise), c.language) << c.shows;
        EXPECT_EQ(LangModule::LangTypeStatic, c.language);
    }
    // The project's file bounds both, but the settings keep what the scene said.
    Store::Clear();
    AppSetting::PSetting = std::make_shared<ProjectSetting>();
    AppSetting::PSetting->defaultLang = static_cast<int>(L::JA);
    AppSetting::PSetting->langLibrary = LangBit(L::JA);
    LangModule::I().SetLocalLangLibrary(LangBit(L::EN), L::EN);
    EXPECT_EQ(LangModule::I().LangType(), L::JA);
    EXPECT_EQ(GlobalData::appDefaultLangType, L::EN);
}

TEST_F(LangTest, ChinesePhonesAreRecognisedOnce) {
    LangModule::LangTypeStatic = L::ZH_CN;
    appHooks.systemLanguage = [] { return 1; };
    EXPECT_TRUE(LangModule::CheckIsChinaPhone());
    LangModule::LangTypeStatic = L::EN;
    EXPECT_FALSE(LangModule::CheckIsChinaPhone());
    LangModule::LangTypeStatic = L::ZH_CN;
    EXPECT_FALSE(LangModule::CheckIsChinaPhone()) << "it doesn't come back";
}

constexpr const char* columns[] = {"zh_cn", "zh_tw", "en", "ja", "ko", "ru", "sp", "fr", "po", "ge", "ar", "It", "Ma",
                                   "Vi",    "In",    "Th", "PL", "Tr", "Sv", "Ro", "Nl", "Nb", "Fi", "Hu", "Cs"};

TEST_F(LangTest, LooksTextsUp) {
    LangModule& lang = LangModule::I();
    EXPECT_EQ(lang.Get("early"), "early");
    EXPECT_TRUE(log.Has("Lang:配置文件AB资源为null"));

    std::string all = "{\"id\":\"all\"";
    for (const char* column : columns) all += std::string(",\"") + column + "\":\"" + column + "!\"";
    const Tables tables(
        {{"LanguageConfig",
          "{\"Datas\":[" + all +
              "},"
              R"({"id":"lines","zh_cn":"a\\nb","en":"one\\ntwo"},{"id":"level","zh_cn":"第{0}关 {1:F1} {2}"},{"id":"lines","zh_cn":"twice"},{"id":"none","en":""},{"id":"bare"}]})"},
         {"MLanguageImageConfig", R"([{"id":"logo","zh_cn":["logo_cn","Home"],"en":["logo_en"]}])"}});
    for (size_t i = 0; i < std::size(columns); ++i)
        EXPECT_EQ(lang.Get("all", static_cast<L>(i)), std::string(columns[i]) + "!");
    EXPECT_EQ(log.Count("表[语言表]中有相同键(lines)"), 1);
    EXPECT_EQ(lang.Get("all", static_cast<L>(25)), "all");
    EXPECT_EQ(lang.Get("all", static_cast<L>(-3)), "all");
    EXPECT_EQ(lang.Get("lines"), "a\nb");
    EXPECT_EQ(lang.Get("lines", L::EN), "one\\ntwo") << "as stored";
    EXPECT_EQ(lang.Get("lines", L::KO), "one\\ntwo") << "a text without Korean yet comes in the default language";
    EXPECT_EQ(lang.Get("no\\nkey"), "no\nkey");
    EXPECT_EQ(LangText("level", 12, 0.5f), "第12关 0.5 {2}");
    EXPECT_EQ(Lang{"lines"}.GetValue(L::ZH_CN), "a\\nb");
    int reported = 0;
    appHooks.reportClientError = [&](int code) { reported = code; };
    EXPECT_EQ(lang.Get("none"), "") << "meant so";
    EXPECT_EQ(reported, 0);
    EXPECT_EQ(lang.Get("bare"), "bare");
    EXPECT_EQ(reported, 1004);
    appHooks.reportClientError = {};

    EXPECT_EQ(lang.GetImageData("logo"), (std::vector<std::string>{"logo_cn", "Home"}));
    EXPECT_EQ(lang.GetImageData("logo", static_cast<L>(99)), (std::vector<std::string>{"", ""}));
    EXPECT_EQ(&lang.GetImageData("none"), &lang.GetImageData("other"));

    OrderedMap<std::string, LangData> other;
    other["mine"].ko = "내 것";
    lang.SetLangData(other);
    EXPECT_EQ(lang.Get("mine", L::KO), "내 것");
    EXPECT_EQ(lang.Get("all", L::KO), "all");
}

TEST_F(LangTest, DamagedTablesGiveTheKeys) {
    for (const char* text : {"", "[{\"id\":\"a\",\"zh_cn\":\"x\"},{\"i", "{\"Datas\":5}", "[1,null,{\"id\":7}]"}) {
        const Tables tables({{"LanguageConfig", text}});
        GameFrameEntry::ShutdownModule<LangModule>();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<LangModule>(), [] {});
        EXPECT_EQ(LangModule::I().Get("a"), "a") << text;
    }
}

struct Label : Component, IUILang {
    std::string key = "title", shown;
    std::string Key() const override { return key; }
    void SetKey(const std::string& to) override { key = to; }
    std::string Value() const override { return shown; }
    void SetValue(const std::string& value) override { shown = value; }
    void Refresh() override { shown = LangText(key); }
};

TEST_F(LangTest, OpenWindowsChangeTheirLanguage) {
    const Tables tables({{"LanguageConfig", R"([{"id":"title","zh_cn":"设置","en":"Settings"}])"}});
    LangModule::LangLibraryStatic = LangBit(L::ZH_CN) | LangBit(L::EN);
    auto* label = SceneObject::Make("label", module->UIRoot.Get())->Add<Label>();
    label->Owner()->SetActive(false);
    LangModule& lang = LangModule::I();
    lang.SetLangType(L::EN);
    EXPECT_EQ(label->shown, "Settings") << "also what isn't active";
    EXPECT_EQ(Store::Int("ELangType", -1), 2);

    label->shown = "";
    lang.SetLangType(L::KO);  // the build has none
    EXPECT_EQ(lang.LangType(), LangModule::DefaultLangStatic);
    lang.SetLangType(static_cast<L>(40));
    EXPECT_EQ(label->shown, "");
    EXPECT_EQ(Store::Int("ELangType", -1), 2);
}

}  // namespace
