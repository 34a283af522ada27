#include "games/watersort/start/GMWindow.h"

#include "common/messages/DebugCostomControl.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "framework/core/time/DateTime.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "sdk/managers/AdsManager.h"

using CommonGameModule::Debugger::DebuggerSystemUGUI;
using GameFramework::DateTime;

namespace DrombPuzzle {

namespace {

int NumberOf(const std::string& text) { return ParseInt(text).value_or(0); }

/// "2023-1-1-23-0-0"; none where it isn't six numbers, or no such day or hour.
std::optional<DateTime> DateOf(const std::string& text) {
    const std::vector<std::string> parts = Split(text, '-');
    if (parts.size() != 6) return std::nullopt;
    std::array<int, 6> n;
    for (size_t i = 0; i < n.size(); ++i) n[i] = NumberOf(parts[i]);
    const DateTime date = DateTime::Of(n[0], n[1], n[2], n[3], n[4], n[5]);
    const bool stands = std::tuple(date.Year(), date.Month(), date.Day(), date.Hour(), date.Minute(), date.Second()) ==
                        std::tuple(n[0], n[1], n[2], n[3], n[4], n[5]);
    return stands ? std::optional(date) : std::nullopt;
}

}  // namespace

void GMWindow::AddCommand() {
    CommonGameModule::DebugCostomControl::AddFunction("打开全屏GM", [](const std::string&) {
        DebuggerSystemUGUI* console = DebuggerSystemUGUI::I();
        console->SetShowFullWindow(false);
        console->Owner()->GetOrAdd<GMWindow>()->SetShowGM(true);
    });
}

void GMWindow::SetShowGM(bool on) {
    if (on && !panel) {
        panel = &GMPanel::Make("GMWindow");
        DrawWindow();
    }
    if (panel) panel->SetShown(on);
}

void GMWindow::CloseWindow() { Destroy(this); }

/// Not `OnDestroyed`, which an inactive console never hears.
GMWindow::~GMWindow() {
    if (panel) panel->Close();
}

void GMWindow::DrawWindow() {
    panel->Row().Button("关闭", Bind<&GMWindow::CloseWindow>(this));
    panel->Row()
        .Number(coinText)
        .Button("点击增加金币(不会即时刷新显示)",
                [this] {
                    LevelControl::I().AddCoin(NumberOf(coinText));
                    CloseWindow();
                })
        .Button("点击快速通过当前关卡", [] { LevelControl::I().QucickPassGM(); });
    DrawGifts();
    DrawServices();
    DrawProps();
    DrawChapters();
    DrawScrolling();
    DrawRace();
}

void GMWindow::DrawGifts() {
    panel->Row().Number(diamondText).Button("点击增加钻石(不会即时刷新显示)", [this] {
        DiamondPlaxpuzzleControl::I().AddDiamond(NumberOf(diamondText));
        CloseWindow();
    });

    OnlineRewardControl& playTime = OnlineRewardControl::I();
    const auto isOpen = [this, &playTime] {
        if (stageTimesText.empty()) stageTimesText = playTime.GetStageTimes();
        return Switches().isOpenOnlineReward;
    };
    panel->Row(isOpen).Field(stageTimesText).Button("设置在线时长档位（min）", [this, &playTime] {
        playTime.SetStageTimes(stageTimesText);
    });
    panel->Row(isOpen).Field(onlineSecondsText).Button("增加在线时长(s)", [this, &playTime] {
        playTime.AddTimeCount(NumberOf(onlineSecondsText));
    });
}

void GMWindow::DrawServices() {
    bool& tip = ProcessControl::I().stickModelOpenTip;
    const auto grills = [] { return LevelControl::I().hasSticks || ProcessControl::isStickHome; };
    panel->Row(grills).Button(
        "StickTip", [&tip] { return tip ? "点击显示烧烤模式游戏中飘字提示" : "点击开启烧烤模式游戏中飘字提示"; },
        [&tip] { tip = !tip; });
    panel->Row().Field(finishTubeParamText).Button("设置完成试管在线参数（示例：0_2_10_20_35）", [this] {
        if (!finishTubeParamText.empty()) AdControl::I().SetJyvGamingInsertControlInsertADValue_GM(finishTubeParamText);
    });
    panel->Row().Button("一键解锁所有皮肤", [] {
        NewSkinUIControl& skins = NewSkinUIControl::I();
        for (NewSkinControl* kind : std::initializer_list<NewSkinControl*>{
                 &skins.headSkinControl, &skins.headFrameSkinControl, &skins.cupSkinControl, &skins.bgSkinControl,
                 &skins.comEffectSkinControl})
            kind->UnlockAllSkin();
    });
    panel->Row().Number(bannerMultipleText).Button("点击设置banner倍数", [this] {
        const float part = ZephSDK::AdsManager::Instance().GetBannerSizeScale(1);
        const auto multiple = static_cast<float>(NumberOf(bannerMultipleText));
        LevelControl::I().bannerH = std::trunc(part * multiple * LevelControl::I().UIScreenHeight());
    });
}

void GMWindow::DrawChapters() {
    OnlineALevelCtrl& chapters = OnlineALevelCtrl::I();
    const auto waits = [&chapters] {
        return chapters.IsOpenModel() && chapters.curDairlyState() == DairlyState::WaitPre;
    };
    const auto field = [&](const char* label, std::string& text) {
        panel->Row(waits).Label(GMPanel::Always(label)).Field(text);
    };
    field("设置限时活动预热时间：年-月-日-时-分-秒（eg:2023-1-1-23-0-0）", preTimeText);
    field("设置限时活动开始时间：年-月-日-时-分-秒（eg:2023-1-1-23-0-0）", startTimeText);
    field("设置限时活动结束时间：年-月-日-时-分-秒（eg:2023-1-1-23-0-0））", endTimeText);
    field("设置拼图id(eg:1001-1002)(可使用测试id:1001、1002、1003)", puzzleIdsText);
    const auto isFilled = [this, waits] {
        return waits() && !preTimeText.empty() && !startTimeText.empty() && !endTimeText.empty() &&
               !puzzleIdsText.empty();
    };
    panel->Row(isFilled).Button("点击设置限时活动配置", [this, &chapters] {
        if (const auto date = DateOf(preTimeText)) chapters.preDateTime = *date;
        if (const auto date = DateOf(startTimeText)) chapters.startDateTime = *date;
        if (const auto date = DateOf(endTimeText)) chapters.endDateTime = *date;
        for (const std::string& id : Split(puzzleIdsText, '-'))
            if (const auto* row = ConfigMgr::Instance().dicOnlineLvChapter.Find(NumberOf(id)))
                chapters.AddChapter(*row);
    });
}

/// Opponents of a race, to be moved along it. Their rows follow whoever holds the place.
void GMWindow::DrawRace() {
    RaceLevelCtrl& race = *Events().raceLevelCtrl;
    const auto runs = [&race] { return race.IsInActivity(); };
    panel->Row(runs).Label(GMPanel::Always("竞赛ai进度："));
    std::vector<std::string> names;
    for (const RaceJointData& one : race.raceJointDatas)
        if (!one.isPlayer) names.push_back(one.Name());
    for (const std::string& name : names) {
        const auto find = [&race, name]() -> RaceJointData* {
            for (RaceJointData& one : race.raceJointDatas)
                if (one.Name() == name) return &one;
            return nullptr;
        };
        panel->Row([runs, find] { return runs() && find(); })
            .Slider(
                name.c_str(), 0, static_cast<float>(race.curRaceLen()),
                [find] { return find() ? static_cast<float>(find()->racePro) : 0.f; },
                [find, &race](float to) {
                    if (RaceJointData* one = find()) one->racePro = static_cast<int>(to);
                    race.UpdateRaceRank();
                },
                "{0:0}");
    }
}

void GMWindow::DrawProps() {
    auto& row = panel->Row().Number(propCountText);
    const std::pair<const char*, ItemType> props[] = {{"增加提示道具", ItemType::TipItem},
                                                      {"增加水龙头道具", ItemType::AddTap},
                                                      {"增加撤回道具", ItemType::Revoca},
                                                      {"增加空试管道具", ItemType::AddCup},
                                                      {"增加重排", ItemType::RearrItem}};
    for (const auto& [name, type] : props)
        row.Button(name, [this, type = type] {
            if (MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type))
                prop->SetCurHaveNum(
                    std::clamp(prop->curHaveNum() + std::clamp(NumberOf(propCountText), -9999, 9999), 0, 9999));
        });
}

void GMWindow::DrawScrolling() {
    const struct {
        const char* name;
        float HomeMenuUICtrl::*value;
        float most;
    } sliders[] = {{"滑动距离增倍参数", &HomeMenuUICtrl::sliderMoveDisRatio, 3},
                   {"惯性灵敏度", &HomeMenuUICtrl::inertiaSliderSensitivity, 10},
                   {"惯性距离（单位：item）", &HomeMenuUICtrl::scrollSlideInMoveP, 4}};
    for (const auto& slider : sliders)
        panel->Row().Slider(
            slider.name, 1, slider.most, [value = slider.value] { return HomeMenuUICtrl::Instance().*value; },
            [value = slider.value](float to) {
                HomeMenuUICtrl::Instance().*value = to;
                HomeMenuUICtrl::Instance().UpdateSlideParam();
            });
}

}  // namespace DrombPuzzle
