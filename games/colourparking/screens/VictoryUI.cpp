#include "games/colourparking/screens/VictoryUI.h"

#include "engine/input/Input.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/screens/NewUnlockUI.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "sdk/managers/AdsManager.h"

namespace Proj_Pelk::UI::MainMenu {

namespace {
constexpr int FramesLit = 15;
constexpr int Confetti = 1;  // effect

void GiveGold(int amount) { ItemControl::I().AddItem(CommonGameModule::ItemConst::ItemId_Gold, amount); }
}  // namespace

void GameCompleteBeforeUI::Awake() {
    const bool won = GetArg<bool>();
    Title->SetText(LangText(won ? "GameCompleteBeforeUI.victory" : "GameCompleteBeforeUI.fail"));
    Show(Won, won), Show(Lost, !won);
}

void VictoryUI::Awake() {
    coins->SetAmount(ItemControl::I().GoldCount());
    addMoney = LevelControl::PayWaitingCoins();  // his already; a video adds to it
    add_gold_Text->SetText("+" + ToText(addMoney));
    OnTap(btnNext, [this] { Take(addMoney); });
    OnVideo(btnADReward, {[this] { return multipliedMoney - addMoney; }, &GiveGold}, [this] { Take(multipliedMoney); });
    UIExtension::AddClick(gameObject.Get(), {this, [this](PointerEvent&) {
                                                 if (rewardTaken) GoldFlyEffect->Hurry();
                                             }});
    FillRoller();
    ShowUnlockProgress();
    celebration = EffectModule::I().Show(Confetti, gameObject.Get());
}

void VictoryUI::Dispose() {
    EffectModule::I().Close(celebration);
    Screen::Dispose();
}

// --- the roller ---

void VictoryUI::FillRoller() {
    for (const int times : Setting().GoldMultiply) {
        const SceneObject* slot = static_cast<int>(slots.size()) < Img_Multiply->ChildCount()
                                      ? Img_Multiply->Child(static_cast<int>(slots.size()))
                                      : nullptr;
        if (!slot) break;
        slots.push_back({times, slot->Child(0), slot->Child(1)->GetBelow<Text>(true)});
        slots.back().label->SetText("X" + ToText(times));
    }
    const bool offered = !slots.empty() && addMoney > 0 && GameFramework::GlobalData::ActiveVideoBtn();
    Show(Go_Multiply, offered);
    Show(btnADReward, offered);
    if (offered) scope.Start(Roll());
}

Routine VictoryUI::Roll() {
    for (size_t lit = 0; !rewardTaken; lit = (lit + 1) % slots.size()) {
        Light(lit);
        for (int frame = 0; frame < FramesLit && !rewardTaken; co_await NextFrame())
            if (!ZephSDK::AdsManager::Instance().AwaitsVideo() && Input::Pace(30) > 0)  // or while nobody is there
                ++frame;
    }
}

void VictoryUI::Light(size_t lit) {
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i].light->SetActive(i == lit);
        slots[i].label->SetColor(Color::Hex(i == lit ? 0xffffff : 0x707070));
    }
    multipliedMoney = addMoney * slots[lit].times;
    Txt_Multiply->SetText(LangText("VictoryUI.GetReward", slots[lit].times));
    Txt_MutiplyNum->SetText(ToText(multipliedMoney));
}

// --- what comes next ---

void VictoryUI::ShowUnlockProgress() {
    const LevelControl& levels = LevelControl::I();
    const UnlockNewType next = NewUnlockUI::NextNews();
    const int total = levels.GetTotalPassLevelCount(next);
    const int current = levels.GetCurPassLevelCount(next) - (next == UnlockNewType::UnlockCarport ? 1 : 0);
    const bool shown = next != UnlockNewType::None && total > 0 && total >= current;
    Show(UnlockTip, shown);
    if (!shown) return;
    txt_progress->SetText(Format("{0}/{1}", current, total));
    sliderFill->SetAmount(static_cast<float>(current) / static_cast<float>(total));
    UIExtension::SetSprite(UnlockIcon.Get(), NewUnlockUI::SmallPicture(next), "SettleUI");
}

// --- taking the coins ---

void VictoryUI::Take(int reward) {
    if (std::exchange(rewardTaken, true)) return GoldFlyEffect->Hurry();
    btnADReward->SetInteractable(false);
    coins->SetAmount();
    if (reward < 1) return CloseAndComplete();
    FlyItemControl::FlyCurrency(GoldFlyEffect.Get(), goldIcon->Position(), reward, [this] { CloseAndComplete(); });
}

void VictoryUI::CloseAndComplete() {
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::Complete);
}

}  // namespace Proj_Pelk::UI::MainMenu
