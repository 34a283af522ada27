#include "games/watersort/tutorials/ItemUseGuideUI.h"

#include "framework/core/GameFrameEntry.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

DemonstrationPopup::DemonstrationPopup(int SettingConfig::*row, GuideAnimType type)
    : UtilityPopUIBase(EUINode::UIAlert), row(row), type(type) {}

void DemonstrationPopup::InitializeComponent() {
    UtilityPopUIBase::InitializeComponent();
    const ConfigMgr& tables = ConfigMgr::Instance();
    ItemUseGuideUICtrl::Instance().SetGuideData(tables.dicAnimaGuide.Find(tables.settingConfig.*row), type);
}

void DemonstrationPopup::OpenLater() {
    Clock::I().timeScale = 1;
    if (CupCtrl* board = CupCtrl::TryGet()) board->itemControl.PutDownSelected();
    UtilityPopUIBase::OpenLater();
    ItemUseGuideUICtrl::Instance().LoadGuideDataCups(objGIF.Get());
}

void DemonstrationPopup::RegisterClickEvents() {
    AddClick(btnExit, [this] {
        CLog::Log("关闭界面");
        AudioCtrl::PlayAudio(SoundId::Click);
        CloseSelf();
    });
    AddClick(imgMask, &DemonstrationPopup::CloseSelf);
}

void DemonstrationPopup::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    ItemUseGuideUICtrl::Instance().ClosePropGuideUI();
    // Not what it was before: the level may have been won behind this window, and its pause is over.
    Clock::I().timeScale = GameFrameEntry::IsPauseGame() ? 0.f : 1.f;
}

// --- the faucet ---

ItemUseGuideUI::ItemUseGuideUI() : DemonstrationPopup(&SettingConfig::tapGuideAnimDataID, GuideAnimType::TapGuide) {}

void ItemUseGuideUI::RegisterClickEvents() {
    DemonstrationPopup::RegisterClickEvents();
    AddClick(btnCancel, Clicks([this] { CloseSelf(); }));
    AddClick(btnUseItem, &ItemUseGuideUI::Use);
}

void ItemUseGuideUI::Use() {
    if (std::exchange(isUsed, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
    MainFunUICtrl::Instance().tapItemControl->Use(1, false);
}

void ItemUseGuideUI::CloseBefore() {
    DemonstrationPopup::CloseBefore();
    if (!isUsed) MainFunUICtrl::Instance().tapItemControl->UseOver();
}

// --- the quick pass ---

QuickPassPopUI::QuickPassPopUI()
    : DemonstrationPopup(&SettingConfig::quickPassAnimDataID, GuideAnimType::QucikPassGuide) {}

}  // namespace DrombPuzzle::UI::MainMenu
