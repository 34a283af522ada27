#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/controllers/props/MainFunPropItem.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/NormalLevelControl.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "tests/play/PlayDriver.h"

using namespace DrombPuzzle;

namespace {

/// The game with a level on the screen.
class Level : public PlayDriver {
public:
    explicit Level(int level, Vec2 screen = {720, 1280}) : PlayDriver(screen) {
        if (!WaitFor("WaterSort")) return;
        Wait(1);
        Tap("WaterSort");
        if (!WaitFor("btnStart", 30)) return;
        Wait(1);
        LevelControl::I().SetCurLevelIndex(level);
        NormalLevelControl::I().EnterModel();
        GameFramework::UIModule::I().CloseForName("HomeMenuUI");
        isOpen = WaitUntil([] { return MainFunUICtrl::Instance().startAnimaCom; }, 30);
        Wait(1);
    }
    bool isOpen = false;
};

TEST(WaterSortProps, ALevelOpensWithItsProps) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    EXPECT_TRUE(game.Shot("watersort-level-9"));
    EXPECT_EQ(game.Errors(), "");
}

void Tap(PlayDriver& game, int tube) {
    auto& cup = *CupCtrl::Instance().itemControl.cupItemCtrls[static_cast<size_t>(tube)];
    const auto place = game.PointOf(*dynamic_cast<UI::MainMenu::CupItem&>(*cup.m_cupItem).gameObject);
    ASSERT_TRUE(place) << "tube " << tube;
    game.TapAt(*place);
}

Tubes& Board() { return CupCtrl::Instance().levelDataRecoder.curCupDatas; }
bool AtRest() { return CupCtrl::Instance().itemControl.CheckAllCupIsIdel(); }

std::map<int, int> Layers() {
    std::map<int, int> layers;
    for (const Tube& tube : Board())
        for (const int colour : tube) ++layers[colour];
    return layers;
}

TEST(WaterSortProps, EachDoesItsWorkAndLosesNoLayer) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    MainFunUICtrl& props = MainFunUICtrl::Instance();
    const Tubes start = Board();
    const auto layers = Layers();
    const auto button = [](MainFunPropControl& prop) { return prop.mainFunPropItem->gameObject.Get(); };
    const auto use = [&](MainFunPropControl& prop) {
        game.Wait(0.1f);
        const auto place = game.PointOf(*button(prop)->Find("btnDirecUseItem"));
        ASSERT_TRUE(place) << static_cast<int>(prop.propType);
        game.TapAt(*place);
        game.Wait(0.3f);
    };

    Tap(game, 0), game.Wait(0.3f), Tap(game, 4);
    ASSERT_TRUE(game.WaitUntil(AtRest));
    EXPECT_NE(Board(), start);
    use(*props.revoItemControl);
    EXPECT_EQ(Board(), start);
    EXPECT_EQ(props.revoItemControl->curHaveNum(), 4);

    use(*props.tipItemControl);
    ASSERT_TRUE(game.WaitUntil([&] { return Board() != start && AtRest(); }));
    EXPECT_EQ(props.tipItemControl->curHaveNum(), 2);

    use(*props.addCupItemControl);
    game.Wait(1);
    EXPECT_EQ(Board().size(), start.size() + 1);
    EXPECT_TRUE(game.Shot("watersort-extra-tube"));
    EXPECT_FALSE(props.addCupItemControl->curItemState == ItemState::NormalBtn) << "once a level";

    use(*props.rearrItemControl);
    EXPECT_TRUE(game.Shot("watersort-reshuffle"));
    game.Wait(3);
    EXPECT_TRUE(AtRest());
    EXPECT_EQ(Layers(), layers);

    Tap(game, 0), game.Wait(0.3f);
    EXPECT_TRUE(game.Shot("watersort-lifted"));
    ASSERT_TRUE(game.Tap("btnRestart"));
    game.Wait(1.5f);
    EXPECT_EQ(Layers(), layers);
    EXPECT_EQ(Board().size(), start.size() + 1) << "the tube was paid for";
    EXPECT_EQ(LevelControl::I().curStep, LevelControl::I().curLvStep());
    EXPECT_TRUE(game.Shot("watersort-restarted"));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, AWatchedVideoBringsNewOnes) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    TipItemControl& hint = *MainFunUICtrl::Instance().tipItemControl;
    for (MainFunPropControl* prop : {static_cast<MainFunPropControl*>(&hint), static_cast<MainFunPropControl*>(MainFunUICtrl::Instance().addCupItemControl.Get())})
        prop->SetCurHaveNum(0);
    game.Wait(0.5f);
    EXPECT_TRUE(game.Shot("watersort-prop-video"));
    EXPECT_EQ(hint.curItemState, ItemState::VideoBtn);
    for (const auto& [end, count] : {std::pair{"closed", 0}, {"watched", hint.addNumByAD}}) {
        game.NextVideo(end);
        ASSERT_TRUE(game.Tap("btnItemAD")) << end;
        game.Wait(6);  // the next video isn't asked for sooner
        EXPECT_EQ(hint.curHaveNum(), count) << end;
    }
    EXPECT_EQ(hint.curItemState, ItemState::NormalBtn);
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, ALostLevelGoesOnAfterBeingRevived) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelControl& level = LevelControl::I();
    level.AddCoin(1000);
    level.curStep = 1;
    Tap(game, 0), game.Wait(0.3f), Tap(game, 4);
    ASSERT_TRUE(game.WaitFor("btnRelive", 10)) << game.Errors();
    game.Wait(1);
    EXPECT_TRUE(game.Shot("watersort-lost"));
    const Tubes board = Board();
    ASSERT_TRUE(game.Tap("btnRelive"));
    game.Wait(1);
    EXPECT_GT(level.curStep, 0);
    Tap(game, 1), game.Wait(0.3f), Tap(game, 5);
    ASSERT_TRUE(game.WaitUntil(AtRest));
    EXPECT_NE(Board(), board);
    EXPECT_EQ(game.Errors(), "");
}

TEST(WaterSortProps, ABoardWithoutAWayOutSaysSo) {
    Level game(9);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    LevelConfig row = *LevelControl::I().curLevelConfig;
    row.cups = {4};
    row.cpuLine = 1;
    row.waters = {"1/2/1/3", "2/1/2/2", "#", "3/3/3/4"};  // one layer of colour 4 can't be sorted
    LevelControl::I().curLevelConfig = &row;
    MainFunUICtrl::Instance().mainFunUI()->LoadLevelShow(false);
    ASSERT_TRUE(game.WaitUntil([] { return Board().size() == 4 && LevelControl::I().levelLoadCom && AtRest(); }));
    game.Wait(1);
    EXPECT_FALSE(game.Find("GameEndPopUI")) << "an empty tube gives hope";
    Tap(game, 0), game.Wait(0.3f), Tap(game, 2);
    ASSERT_TRUE(game.WaitFor("btnBack", 10)) << game.Errors();
    game.Wait(1);
    EXPECT_TRUE(game.Shot("watersort-no-way"));
    ASSERT_TRUE(game.Tap("btnBack"));
    game.Wait(1);
    EXPECT_TRUE(game.Shot("watersort-no-way-tip"));
    EXPECT_FALSE(game.Find("btnBack")) << "it is said once for each pour";
    EXPECT_TRUE(game.Find("objStateTip"));
    MainFunUICtrl::Instance().revoItemControl->Use(1, true);
    game.Wait(1);
    EXPECT_FALSE(game.Find("objStateTip")) << "an empty tube is there again";
    EXPECT_EQ(game.Errors(), "");
    LevelControl::I().curLevelConfig = nullptr;
}

/// The phone may kill the app without a word, at any time.
TEST(WaterSortProps, ProgressIsOnTheDiskAtOnce) {
    Level game(12);
    ASSERT_TRUE(game.isOpen) << game.Errors();
    const auto saved = [] {
        LevelData data;
        EXPECT_TRUE(FromJson(GameFramework::DataManagerPool::GetModel<LevelManager>()->ReadLocalData(), data));
        return data;
    };
    EXPECT_EQ(saved().curleveIndex, 12);
    LevelControl::I().AddCoin(77);
    game.Step(2);
    EXPECT_EQ(saved().coinNum, LevelControl::I().CurCoinNum());
    LevelControl::I().SetCurModelLevelIndex(13);
    game.Step(2);
    EXPECT_EQ(saved().curleveIndex, 13);
    EXPECT_EQ(saved().curMaxLevelIndex, 13);
}

}  // namespace
