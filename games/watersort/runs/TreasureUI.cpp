#include "games/watersort/runs/TreasureUI.h"

#include "framework/ui/UIExtension.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/runs/GiftGetUI.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

TreasureLevelCtrl& Treasure() { return *Events().treasureLevelCtrl; }
NTreasureLevelCtrl& Hunt() { return *Events().nTreasureLevelCtrl; }

/// The next popup waits until the chest is open.
void OpenChest() {
    Home::I().popups.Hold(OpenWindow("GiftGetUI", Args::Of(static_cast<int>(GiftGetType::TreaseBoxLevel))));
}

}  // namespace

// --- what has happened ---

void TreasureTipUI::Awake() {
    EventPopUI::Awake();
    const auto tip = static_cast<BoxTip>(GetArg<int>(0));
    objFindKey->SetActive(tip == BoxTip::FindKey);
    objLoseKey->SetActive(tip == BoxTip::LoseKey);
    objBoxTip->SetActive(tip == BoxTip::BoxFind);
    texTime->SetText(ExtesionMethod::GetMinSecStr(Treasure().initTimeCount(), true));
    texLoseTip->SetText(Hunt().isOpenAcitivityFunc ? LangConfigHelper::NTreasure_LoseKeyDec()
                                                   : LangConfigHelper::Treasure_LoseKey());
    const bool isKeyLost = tip == BoxTip::LoseKey && !Hunt().isOpenAcitivityFunc;
    AtlasExtension::SetSpriteNew(imgIcon.Get(), tip == BoxTip::FindKey || isKeyLost ? "key" : "chest-purple", "Prizes");
    GameFramework::UIExtension::SetGray(imgIcon.Get(), isKeyLost);
    AudioCtrl::PlayAudio(tip == BoxTip::LoseKey ? SoundId::Lose : SoundId::Notice);
}

void TreasureTipUI::RegisterClickEvents() {
    const auto searchKey = [] {
        Treasure().InitStartTreasureLevel();
        PlayerProgress::I().SaveSoon();
        Home& home = Home::I();
        home.RefreshEntries();
        home.ShowKeyLevelPro();
    };
    Leave(btnFindKey, searchKey);
    Leave(btnLoseKey, [searchKey] {
        if (!Treasure().isOpenAcitivityFunc) return;
        Treasure().ResetLevel();
        searchKey();
    });
    Leave(btnOpenKey, OpenChest);
}

// --- the hunt begins ---

void NTreasureBoxFindUI::Awake() {
    EventPopUI::Awake();
    Hunt().culOpenLevelCon = Settings().NTreasureShowCon;
    texTime->SetText(ExtesionMethod::GetMinSecStr_H(Hunt().Data().curInitTimeCount, true));
    AudioCtrl::PlayAudio(SoundId::Notice);
}

void NTreasureBoxFindUI::RegisterClickEvents() {
    Leave(btnFindKey, [] {
        Hunt().Data().isAlreadyUnlock = true;
        Hunt().StartActivity();
        PlayerProgress::I().SaveSoon();
        Home::I().RefreshEntries();
    });
}

// --- its chests ---

void OpenNTreasurePopUI::Refresh() {
    NTreasureLevelCtrl& hunt = Hunt();
    const std::vector<int>& states = hunt.Data().curBoxStates;
    for (size_t box = 0; box < boxes.size(); ++box) {
        const bool isOpen = box < states.size() && states[box] == 1;
        opened[box]->Object()->SetActive(isOpen);
        closed[box]->Object()->SetActive(!isOpen);
    }
    const auto first = std::find(states.begin(), states.end(), 0);
    if (first != states.end()) Select(static_cast<size_t>(first - states.begin()));
    const bool isDone = hunt.ActivityIsSucOver(), canOpen = hunt.IsCanOpenBox();
    texKeyNum.Object()->Parent()->SetActive(!isDone);
    texKeyNum->SetText(Format("{0} / {1}", hunt.Data().haveKeyNum, hunt.GetCurNeedKeyNum()));
    texOperaBtn->SetText(canOpen ? LangConfigHelper::NTreasure_OpenBoxBtn() : LangConfigHelper::Treasure_Ok());
    texTip->SetText(isDone    ? GameFramework::LangText("NTreasure_AllOpen")
                    : canOpen ? LangConfigHelper::NTreasure_OpenBoxDec02()
                              : Format(LangConfigHelper::NTreasure_OpenBoxDec01(), hunt.GetCurNeedKeyNum()));
    ShowTime();
    timer.AddTimeCount({}, Bind<&OpenNTreasurePopUI::ShowTime>(this));
}

void OpenNTreasurePopUI::CloseBefore() {
    EventPopUI::CloseBefore();
    timer.RemoveTimeCount();
    Home::I().RefreshEntries();  // all chests are open, or the time ran out meanwhile: the hunt ends
}

void OpenNTreasurePopUI::ShowTime() { texTime->SetText(ExtesionMethod::GetMinSecStr_H(Hunt().CurTimeCount(), true)); }

/// The chosen chest wants to be opened.
void OpenNTreasurePopUI::Select(size_t box) {
    const std::vector<int>& states = Hunt().Data().curBoxStates;
    if (box >= states.size() || states[box] == 1) return;
    Hunt().curSelectBoxIndex = box;
    ready.Stop();
    for (const auto* each : boxes) each->Object()->SetLocalEuler({}), each->Object()->SetLocalScale(1);
    boxes[box]->Object()->SetLocalScale(1.12f);
    ready = PunchRotation(boxes[box]->Object(), {0, 0, 8}, 0.6f, 6).SetDelay(0.9f).SetLoops(-1).SetRest().Under(this);
}

void OpenNTreasurePopUI::RegisterClickEvents() {
    Leave(btnExit);
    for (size_t box = 0; box < boxes.size(); ++box) AddClick(*boxes[box], Clicks([this, box] { Select(box); }));
    Leave(btnOpen, [] {
        if (Hunt().IsCanOpenBox()) OpenChest();
    });
}

}  // namespace DrombPuzzle::UI::MainMenu
