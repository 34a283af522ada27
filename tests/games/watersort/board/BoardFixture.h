#pragma once
#include "framework/core/GameFrameEntry.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "tests/games/watersort/board/FakeViews.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {

inline std::map<int, int> LayersByColour(const Tubes& board) {
    std::map<int, int> layers;
    for (const Tube& tube : board)
        for (int colour : tube) ++layers[colour];
    return layers;
}

/// The real board under views that draw nothing.
class BoardFixture : public testing::Test {
protected:
    BoardFixture() {
        Log::SetEcho(false);
        SettingConfig& settings = ConfigMgr::Instance().settingConfig;
        settings.perFlowWaterT = 300;
        settings.cupUpRatio = {1, 10};
        CupCtrl::Drop();  // whatever asked for it before has other settings
        level.cupWaterNum = 4;
        LevelControl::I().SetCurLevelModelType(LevelModelConst::LevelModelType::NormalModel);
        LevelControl::I().curLevelConfig = &level;
    }
    ~BoardFixture() override {
        LevelControl::I().curLevelConfig = nullptr;
        CupCtrl::Instance().RecycleCups();
        CupCtrl::Drop();
        MainFunUICtrl::Drop();
        AdControl::Drop();  // it counts levels, and wild taps win one now and then
        Tween::Clear();
        FreeDestroyedObjects();
        Log::SetEcho(true);
    }

    CupCtrl& Board() { return CupCtrl::Instance(); }
    Tubes& Record() { return Board().levelDataRecoder.curCupDatas; }
    CupItemCtrl& Cup(int index) { return *Board().itemControl.cupItemCtrls[static_cast<size_t>(index)]; }
    void Tap(int index) {
        if (auto click = Cup(index).m_cupItem->onClick) click();
    }

    void Frame(float seconds) {
        Clock::I().Advance(seconds);
        GameFramework::GameFrameEntry::GetModule<GameFramework::Fsm::FsmManager>()->UpdateModule(
            Clock::I().delta, Clock::I().unscaledDelta);
        RoutineScheduler::StepFrame();
        Tween::StepAll();
        RoutineScheduler::StepEndOfFrame();
        FreeDestroyedObjects();
    }
    void Run(float seconds, float framesASecond = 60) {
        for (int left = static_cast<int>(seconds * framesASecond); left > 0; --left) Frame(1 / framesASecond);
    }

    void Load(const Tubes& tubes) {
        Board().RecycleCups();
        Board().levelDataRecoder.ClearCupDatas();
        LevelControl::I().levelLoadCom = false;
        const int count = static_cast<int>(tubes.size());
        for (int i = 0; i < count; ++i) {
            auto* view = New<FakeCup>(CupPlace{0, 0, count, i});
            CupItemData data;
            data.index = i;
            data.waterDates = TubeText(tubes[static_cast<size_t>(i)]);
            data.initPos = {static_cast<float>(i) * 100, 0};
            data.waterNum = level.cupWaterNum;
            Board().itemControl.cupItemCtrls.emplace_back();
            auto* cup = New<CupItemCtrl>(view, data);
            view->cup = cup;
            Board().itemControl.cupItemCtrls.back() = cup;
        }
        Run(0.2f);
        Board().levelDataRecoder.RecordOriginLevelDatas(true);
        LevelControl::I().levelLoadCom = true;
    }

    /// At rest the layers on screen are those of the record.
    void ExpectViewsMatch() {
        for (const auto& cup : Board().itemControl.cupItemCtrls) {
            EXPECT_TRUE(cup->cupStateCtrl->CurCupIsIdelState()) << cup->cupItemData.index;
            EXPECT_EQ(cup->cupAnchoredPosition(), cup->cupItemData.initPos) << cup->cupItemData.index;
            Tube seen;
            float fill = 0;
            for (const auto& water : cup->waterItemCtrl.m_waterItems) {
                fill += water->FillValue();
                if (water->IsFill()) seen.push_back(water->ColorId());
            }
            EXPECT_EQ(seen, *Board().levelDataRecoder.GetCupData(cup.Get())) << cup->cupItemData.index;
            EXPECT_EQ(fill, static_cast<float>(seen.size()))
                << "a half filled layer in tube " << cup->cupItemData.index;
        }
    }

    LevelConfig level;
};

}  // namespace DrombPuzzle
