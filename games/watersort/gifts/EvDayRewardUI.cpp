#include "games/watersort/gifts/EvDayRewardUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/EvDayRewardUICtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
EvDayRewardUICtrl& Cards() { return EvDayRewardUICtrl::Instance(); }

/// "Chances:50-80Coins:25%;1-1Hint:25%;" with a line for each thing: "50-80 Coins: 25%", "1 Hint: 25%".
std::string ByLines(const std::string& chances) {
    const std::string heading = LangConfigHelper::EvDayR_Probability();
    if (!chances.starts_with(heading)) return chances;  // written before another language was chosen
    std::string lines = heading;
    for (const std::string& chance : Split(std::string_view(chances).substr(heading.size()), ';', false)) {
        const size_t dash = chance.find('-'), name = chance.find_first_not_of("0123456789-");
        const size_t colon = chance.rfind(':');
        if (dash >= name || colon < name || colon == std::string::npos) continue;
        const std::string least = chance.substr(0, dash), most = chance.substr(dash + 1, name - dash - 1);
        lines += Format("\n{0} {1}: {2}", least == most ? least : least + "-" + most, chance.substr(name, colon - name),
                        chance.substr(colon + 1));
    }
    return lines;
}
}  // namespace

void EvDayRewardUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    Cards().OnInit();
    AdControl::I().HideBanner();
    texInfoContent->SetText(ByLines(EvDayRewardCtrl::I().rewardSystem->infoContent));
}

void EvDayRewardUI::Refresh() {
    for (SceneObject* later : {btnGetGift.Object(), texNoAdd.Object(), imgMask.Object(), objAddGiftAD.Get(),
                               btnInfoShow.Object(), objRewardInfo.Get()})
        later->SetActive(false);
    texTip->SetText(LangConfigHelper::EvDayR_Tip());
    PutInOrder();
}

/// The cards lie between the screen and what is shown above them; a picked one rises above the mask.
void EvDayRewardUI::PutInOrder() {
    if (const auto* own = gameObject->Get<Canvas>()) {
        Cards().sortLayName = own->sortingLayer;
        Cards().sortOrder = own->order + 13;
    }
    const std::string& layer = Cards().sortLayName;
    const int order = Cards().sortOrder;
    imgMask->SetSorting(layer, order);
    imgTexTip->SetSorting(layer, order + 1);
    imgBannerBg->SetSorting(layer, order + 2);
    if (auto* button = btnGetGift.Object()->Get<Canvas>()) button->SetSorting(layer, order + 1);
}

void EvDayRewardUI::OpenLater() {
    BaseUI::OpenLater();
    Cards().LoadGiftCards(objGifts.Get());
    const auto click = [this](const auto& target, std::function<void()> then) {
        AddClick(target, [this, then = std::move(then)] {
            AudioCtrl::PlayAudio(SoundId::Click);
            RefreshInfoShow(false);
            then();
        });
    };
    click(btnGetGift, [this] { Leave(); });
    click(texNoAdd, [this] { ShowRewardGet(); });
    AddClick(btnInfoShow, Clicks([this] { RefreshInfoShow(!isInfoShown); }));
    for (SceneObject* beside : {imgBg.Object(), imgMask.Object()}) AddClick(beside, [this] { RefreshInfoShow(false); });
    BindVideoReward(
        btnAddGiftAD.Get(), this, [] { EvDayRewardCtrl::I().AddPaidPick(1); },
        [this] {
            ++Cards().curHasSelectTimes;
            RefreshInfoShow(false);
            objAddGiftAD->SetActive(false);
            texNoAdd.Object()->SetActive(false);
            texTip.Object()->SetActive(true);
        });
    constexpr float Edge = 56;
    imgInfoContent->SetHeight(texInfoContent->Preferred().y + 2 * Edge);
}

void EvDayRewardUI::RefreshInfoShow(bool show) {
    if (std::exchange(isInfoShown, show) != show) objRewardInfo->SetActive(show);
}

void EvDayRewardUI::AfterGetBtnShow() {
    objAddGiftAD->SetActive(true);
    if (!btnAddGiftAD.Object()->ActiveSelf()) return ShowRewardGet();  // no videos here: there is nothing to refuse
    texTip.Object()->SetActive(false);                                 // no card can be picked for the moment
    texNoAdd.Object()->SetActive(true);
    btnInfoShow.Object()->SetActive(!ProcessControl::I().IsRPAndroidPlatform());
}

void EvDayRewardUI::ShowRewardGet() {
    if (imgMask.Object()->ActiveSelf()) return;
    imgMask.Object()->SetActive(true);
    texTip->SetText(LangConfigHelper::EvDayR_TipB());
    texTip.Object()->SetActive(true);
    btnGetGift.Object()->SetActive(true);
    for (SceneObject* over : {objAddGiftAD.Get(), texNoAdd.Object(), btnInfoShow.Object()}) over->SetActive(false);
    Cards().ShowOtherGiftCard();
}

void EvDayRewardUI::Leave() {
    if (!Cards().isHaveCoin) return CloseSelf();
    coinFly.Set(
        objFlyCoins.Get(), Home::I().coinIconPos, [this] { OnCoinFlyStart(); },
        [this] {
            GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
            CloseSelf();
        });
    coinFly.StartFlyCoin();
}

void EvDayRewardUI::OnCoinFlyStart() {
    AudioCtrl::PlayAudio(SoundId::Coins);
    objFlyCoins->SetPosition(btnGetGift.Object()->Position());
    objUI->SetActive(false);
    // it grows light, so that one sees them arrive
    for (const char* dark : {"Dim", "Night", "Rays", "imgMask"})
        if (SceneObject* picture = gameObject->Find(dark)) FadeTo(picture, 0, 0.2f).Under(this);
    if (HomeScreen* home = HomeInUse::Shown(); home && home->isInstance)
        home->CountCoinsFrom(Purse::I().CurCoinNum() - Cards().wonCoins);
}

void EvDayRewardUI::CloseBefore() {
    BaseUI::CloseBefore();
    coinFly.KillAnimaSqe();
    Cards().UICloseBefore();
}

}  // namespace DrombPuzzle::UI::MainMenu
