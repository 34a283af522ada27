#include "games/watersort/gifts/WheelRewardUI.h"

#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/gifts/WheelRewardUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"

namespace DrombPuzzle::UI::MainMenu {

void WheelRewardUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    AdControl::I().ShowBanner();
    UtilityHelper::ChangeFont(gameObject.Get());
    for (SceneObject* later :
         {btnStart.Object(), btnStarADGray.Object(), objBtnStartAD.Get(), texCount.Object(), texTip.Object()})
        later->SetActive(false);
    WheelRewardUICtrl::Instance().StartLoadWheelItems(imgWeelContent.Get(), scope.Guard([this] {
        BindButtons();
        RefreshBtnShow();
    }));
}

void WheelRewardUI::BindButtons() {
    AddClick(btnStart, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        WheelRewardUICtrl::Instance().Draw(true);
        Spin();
    });
    AddClick(btnStarADGray, Clicks([] { UtilityHelper::ShowTips(LangConfigHelper::wheelTip03()); }));
    AddClick(btnClose, [this] {
        obj->SetTouchable(false);
        AudioCtrl::PlayAudio(SoundId::Click);
        CloseSelf();
    });
    const auto spin = [this] {
        btnClose.Object()->SetActive(false);
        Spin();
    };
    BindVideoReward(
        btnStarAD.Get(), this, [] { WheelRewardUICtrl::Instance().Draw(false); }, spin,
        [this](bool waits) { obj->SetTouchable(!waits); });
}

void WheelRewardUI::Spin() {
    obj->SetTouchable(false);
    lights.PlayEffect(imgWeelContent->Parent());
    WheelRewardUICtrl::Instance().StartRot(imgWeelContent.Get(), scope.Guard([this] {
        lights.CloseEffect();
        obj->SetTouchable(true);
        RefreshBtnShow();
    }));
}

void WheelRewardUI::RefreshBtnShow() {
    const bool free = Gifts().IsCanFreeGet() >= 1, video = !free && Gifts().CanVideoGetCount() > 0,
               none = !free && !video;
    texTip.Object()->SetActive(true);
    texTip->SetText(free    ? LangConfigHelper::wheelTip01()
                    : video ? LangConfigHelper::wheelTip02()
                            : LangConfigHelper::wheelTip03());
    btnStart.Object()->SetActive(free);
    objBtnStartAD->SetActive(video);
    btnStarADGray.Object()->SetActive(none);
    imgPoint.Object()->SetActive(!none);
    imgPointGray.Object()->SetActive(none);
    btnClose.Object()->SetActive(!free);
    texCount.Object()->SetActive(video);
    if (video) texCount->SetText(Gifts().GetVideoCountTex());
}

void WheelRewardUI::CloseBefore() {
    BaseUI::CloseBefore();
    lights.CloseEffect();
    WheelRewardUICtrl::Instance().CloseUIBefore();
    AdControl::I().HideBanner();
}

}  // namespace DrombPuzzle::UI::MainMenu
