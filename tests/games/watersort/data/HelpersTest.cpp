// Texts, layout and records of the water-sort game.
#include "framework/core/GameFrameEntry.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/services/AdControl.h"
#include "tests/framework/core/TestClock.h"
#include "tests/games/watersort/data/GameTables.h"

using namespace GameFramework;

namespace DrombPuzzle {
namespace {

struct InLanguage {
    explicit InLanguage(ELangType language) {
        LangModule::ResetStatics();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<LangModule>(), [] {});
        LangModule::I().SetLocalLangLibrary(LangBit(language), language);
    }
    ~InLanguage() {
        GameFrameEntry::ResetStatics();
        LangModule::ResetStatics();
    }
};

TEST(Texts, Numbers) {
    EXPECT_EQ(ExtesionMethod::IntToString(7, true), "07");
    EXPECT_EQ(ExtesionMethod::IntToString(7), "7");
    EXPECT_EQ(ExtesionMethod::IntToString(123, true), "123");
    EXPECT_EQ(ExtesionMethod::IntToString(-45), "-45");
    EXPECT_EQ(ExtesionMethod::IntToString(INT_MIN), "-2147483648");
    EXPECT_EQ(ExtesionMethod::GetMulSignCoinStr(3), "X3");
    EXPECT_EQ(ExtesionMethod::Str_ToList("3;1;3;x", ';'), (std::vector<int>{3, 1, 0}));
    EXPECT_TRUE(ExtesionMethod::Str_ToList("", ';').empty());
}

TEST(Texts, LengthsOfTime) {
    struct Case {
        int seconds;
        const char *minutes, *largest, *withUnits;
    };
    InLanguage english(ELangType::EN);
    for (const Case& c : {Case{125, "02:05", "02:05", "02m 05s"}, Case{3599, "59:59", "59:59", "59m 59s"},
                          Case{3725, "62:05", "01:02", "01h 02m"}, Case{86400, "1440:00", "24:00", "24h 00m"},
                          Case{90000, "1500:00", "01:01", "01d 01h"}}) {
        EXPECT_EQ(ExtesionMethod::GetMinSecStr(c.seconds), c.minutes) << c.seconds;
        EXPECT_EQ(ExtesionMethod::GetMinSecStr_H(c.seconds), c.largest) << c.seconds;
        EXPECT_EQ(ExtesionMethod::GetMinSecStr_H(c.seconds, true), c.withUnits) << c.seconds;
    }
}

TEST(Texts, InTheLanguageOfTheApp) {
    GameTables tables;
    {
        InLanguage english(ELangType::EN);
        EXPECT_EQ(LangConfigHelper::Home_Diff01(), "Hard");
        EXPECT_EQ(LangConfigHelper::GetMonthLang(3, false), "March");
        EXPECT_EQ(ExtesionMethod::GetTimeCountLangStr(3600), "01h 00m");
        EXPECT_EQ(ExtesionMethod::GetTimeCountLangStr(89999), "24h 59m");
        EXPECT_EQ(Mode().NoWayText(), LangText("NoWayTip")) << "endless modes say something else";
    }
    InLanguage chinese(ELangType::ZH_CN);
    EXPECT_EQ(LangConfigHelper::GetMonthLang(3, false), "03");
    EXPECT_EQ(LangConfigHelper::GetMonthLang(12, true), "12月");
    EXPECT_EQ(ExtesionMethod::GetMinSecStr(125, true), "02分 05秒");
    const InLanguage traditional(ELangType::ZH_TW);
    EXPECT_EQ(ExtesionMethod::GetMinSecStr_H(3725, true), "01時 02分");
}

TEST(Lists, TurnWithoutTheirEnd) {
    struct Case {
        int offset, keep;
        std::vector<std::string> turned;
    };
    for (const Case& c :
         {Case{1, 1, {"b", "c", "a", "d"}}, Case{0, 1, {"a", "b", "c", "d"}}, Case{5, 0, {"b", "c", "d", "a"}},
          Case{2, 4, {"a", "b", "c", "d"}}, Case{3, 1, {"a", "b", "c", "d"}}}) {
        std::vector<std::string> texts{"a", "b", "c", "d"};
        ExtesionMethod::AdjuestStrSort(texts, c.offset, c.keep);
        EXPECT_EQ(texts, c.turned) << c.offset << " " << c.keep;
    }
}

TEST(Layout, RowsStandInTheMiddle) {
    const auto xs = [](const std::vector<Vec2>& places) {
        std::vector<float> x;
        for (const Vec2& place : places) x.push_back(place.x);
        return x;
    };
    EXPECT_EQ(xs(UtilityHelper::GetMidLayoutPos(3, 100, 600, 5)), (std::vector<float>{200, 300, 400}));
    EXPECT_EQ(xs(UtilityHelper::GetMidLayoutPos(2, 100, 600, 5)), (std::vector<float>{250, 350}));
    EXPECT_EQ(UtilityHelper::GetMidLayoutPosHor(4, 100, 300), (std::vector<float>{0, 100, 200, 300}));
    EXPECT_EQ(UtilityHelper::GetMidLayoutPosHor(1, 100, 300), std::vector<float>{150});
    EXPECT_EQ(UtilityHelper::GetMidLayoutPosHor(2, 100, 400), (std::vector<float>{50, 350}));
    EXPECT_EQ(xs(Sizes().GetTargetPosMidDif(1, 600, 1)), std::vector<float>{300});
    EXPECT_TRUE(Sizes().GetTargetPosMidDif(0, 600, 1).empty());
}

TEST(SaveRecords, AdsKeepTheirClock) {
    struct Case {
        const char* stored;
        float clock;
        float later;
        int saved;
    };
    for (const Case& c : {Case{"", -1, -1, -1000}, Case{R"({"lastShowCupInsertADT":3500})", 3.5f, 7.25f, 7250},
                          Case{R"({"lastShowCupInsertADT":0})", 0, 1e30f, INT_MAX}}) {
        ADManager ads;
        ads.saveLocal = ads.autoSyn = false;
        ads.UpdateDataCallBack(c.stored);
        EXPECT_EQ(AdControl::I().lastSpT, c.clock) << c.stored;
        AdControl::I().lastSpT = c.later;
        ads.OnSave();
        EXPECT_EQ(ads.data.lastShowCupInsertADT, c.saved) << c.stored;
        AdControl::Drop();
        ads.OnSave();
        EXPECT_EQ(ads.data.lastShowCupInsertADT, c.saved) << "a game that has ended changes nothing";
    }
}

TEST(SaveRecords, OldRecordsAreHandedOverOnce) {
    struct Props : PropManager {
        std::vector<std::string> saved;
        bool SaveLocalData(const std::string& text) override { return saved.push_back(text), true; }
    } props;
    props.UpdateDataCallBack(R"({"tipItemNum":4,"isAlreadyAddCupLevels":[3,9]})");
    props.OnSave();
    EXPECT_TRUE(props.saved.empty()) << "nobody has taken it over yet";
    ASSERT_TRUE(props.propData());
    EXPECT_EQ(props.propData()->tipItemNum, 4);
    EXPECT_EQ(props.propData()->isAlreadyAddCupLevels, (std::vector<int>{3, 9}));
    props.OnSave();
    EXPECT_EQ(props.saved, std::vector<std::string>{""});
    EXPECT_FALSE(props.propData());
}

}  // namespace
}  // namespace DrombPuzzle
