#include "games/drawline/skin/CarSkinUI.h"

#include "engine/device/Device.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/RandomHelper.h"
#include "framework/ui/OptionalParts.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/skin/SkinControl.h"
#include "shell/widgets/LetRest.h"
#include "shell/widgets/Nudge.h"

using Proj_Quib::Skin::SkinControl;

namespace Proj_Quib::UI::MainMenu {

namespace {

constexpr int cars = 1, trails = 2, videoCoins = 100;
void PayVideoCoins() {
    auto& skins = SkinControl::I();
    skins.AddMoney(videoCoins);
    ReportControl::Instance().Report_item_get(coinItem, videoCoins, skins.CurMoney(), fromVideo, 0, 0);
}
bool CanPay() { return SkinControl::I().CurMoney() >= SkinControl::Price; }

}  // namespace

// --- a skin ---

void SkinCell::Awake() { AddClick(gameObject->Get<Button>(), &SkinCell::OnItemClick); }

void SkinCell::SetData(int id) {
    skinId = id;
    if (const SkinConfig* row = ConfigMgr::Instance().dicSkin.Find(id)) {
        UIExtension::SetTexturesSpriteForAll(owned.Get(), row->icon);
        UIExtension::SetTexturesSpriteForAll(grey.Get(), row->Icon_Grey);
    }
    RefreshItemUI();
}

void SkinCell::RefreshItemUI() {
    const auto& worn = SkinControl::I().choosedSkinList();
    const bool has = SkinControl::I().GetAreUnlocked(skinId);
    Closeimg_brige(std::find(worn.begin(), worn.end(), skinId) != worn.end());
    Show(redPoint, !has && CanPay());
    Show(owned, has);
    Show(grey, !has);
    if (img_lock) Show(img_lock->Parent(), !has);
}

void SkinCell::Closeimg_brige(bool on) { Show(img_brige, on); }

void SkinCell::OnItemClick() {
    if (!SkinControl::I().isCanTouch) return;
    auto& skins = SkinControl::I();
    skins.preViewSkinId = skinId;
    if (skins.GetAreUnlocked(skinId)) {
        ReportControl::Instance().Report_item_use(skinId, 0, 1, SkinConfig::TypeOf(skinId) - 1);
        skins.Wear(skinId);
    } else {
        Nudge::Shake(gameObject.Get());
    }
    MsgDispatcher::SendMessage(Msg::RefreshSkinUIBtn);
    MsgDispatcher::SendMessage(Msg::RefreshSkinItem);
}

// --- the screen ---

void CarSkinUI::Awake() {
    const Vec2 screen = Device::ScreenSize();
    if (btn_buyPar && screen.y / screen.x >= 16.f / 9)
        btn_buyPar->SetAnchoredPosition(btn_buyPar->AnchoredPosition() + Vec2(0, 40));
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkin) {
        if (const int type = SkinConfig::TypeOf(id); type == cars)
            cells.push_back(NewItem<MainMenu::CarSkinItem>(CarSkinItem.Get(), Content_Car.Get()));
        else if (type == trails)
            cells.push_back(NewItem<MainMenu::GasSkinItem>(GasSkinItem.Get(), Content_Gas.Get()));
        else
            continue;
        cells.back()->SetData(id);
    }
    SkinControl::I().isCanTouch = true;
    SkinControl::I().preViewSkinId = SkinControl::I().CurSkinId();
    RefreshBuyButton();
    MsgDispatcher::AddEventListener(Msg::RefreshSkinUIBtn, {this, [this](const Args&) { RefreshBuyButton(); }});
    MsgDispatcher::AddEventListener(Msg::RefreshSkinItem, {this, [this](const Args&) { RefreshSkinItem(); }});
}

void CarSkinUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btn_back, &CarSkinUI::OnBackButton);
    UIExtension::AddClick(tog_skin.Get(), {this, [this](PointerEvent&) { OpenTab(cars); }});
    UIExtension::AddClick(tog_weiqi.Get(), {this, [this](PointerEvent&) { OpenTab(trails); }});
    if (btn_addmoney) {
        VideoReward(&PayVideoCoins).Bind(btn_addmoney.Get(), this);
        LetRest(btn_addmoney.Object());  // it lies where the finger has just opened the garage
    }
    AddClick(btn_buy, &CarSkinUI::OnBuyButton);
}

void CarSkinUI::Refresh() {
    if (tog_skin) tog_skin->SetOnSilently(curTab == cars);
    if (tog_weiqi) tog_weiqi->SetOnSilently(curTab == trails);
    Show(Scroll_Car, curTab == cars);
    Show(img_carIcon, curTab == cars);
    Show(Scroll_Gas, curTab == trails);
    Show(img_ggasIcon, curTab == trails);
    SetText(txt_moneyV, ToText(SkinControl::I().CurMoney()));
}

void CarSkinUI::OpenTab(int tab) {
    if (SkinControl::I().isCanTouch) curTab = tab;
    Refresh();
    RefreshBuyButton();
}

std::vector<int> CarSkinUI::Locked() const {
    std::vector<int> locked;
    for (int id : ConfigMgr::Instance().dicSkin.Keys())
        if (SkinConfig::TypeOf(id) == curTab && !SkinControl::I().GetAreUnlocked(id)) locked.push_back(id);
    return locked;
}

void CarSkinUI::RefreshBuyButton() {
    if (const SkinConfig* row = ConfigMgr::Instance().dicSkin.Find(SkinControl::I().preViewSkinId))
        SetText(txt_money, ToText(row->skinUnlockParam));
    Show(btn_buy, !Locked().empty());
    SetBuyLook(!CanPay());
}

/// Grey or not, its texts stay easy to read.
void CarSkinUI::SetBuyLook(bool grey) {
    if (!btn_buy) return;
    UIExtension::SetGray(btn_buy.Object(), grey);
    constexpr Color white{1, 1, 1, 1}, pale{0.874f, 0.874f, 0.874f, 1}, dark{0.38f, 0.38f, 0.38f, 1};
    for (const auto& [place, greyed] : {std::pair(0, white), {2, pale}}) {
        SceneObject* part = btn_buy.Object()->Child(place);
        auto* text = part ? part->Get<Text>() : nullptr;
        if (!text) continue;
        text->effects = true;
        text->shadow = grey ? dark : Color{0, 0, 0, 0};
        text->SetMaterial(nullptr);
        text->SetColor(grey ? greyed : white);
    }
}

void CarSkinUI::RefreshSkinItem() {
    if (!gameObject) return;  // the window goes a frame after it
    for (SkinCell* cell : cells) cell->RefreshItemUI();
    SetText(txt_moneyV, ToText(SkinControl::I().CurMoney()));
}

// --- buying ---

void CarSkinUI::OnBuyButton() {
    if (!CanPay()) return Nudge::Shake(btn_buy.Object());
    if (SkinControl::I().isCanTouch && !Locked().empty()) scope.Start(Lottery());
}

/// Lights up six skins, never one twice in a row; the last is the player's. One that is left over is bought at once.
Routine CarSkinUI::Lottery() {
    SkinControl::I().isCanTouch = false;
    if (btn_addmoney) btn_addmoney->SetInteractable(false);
    Light(0);
    const std::vector<int> locked = Locked();
    int drawn = RandomHelper::Random(locked);
    DovTool::LogDov(Format("defaultSkinId：{0}", drawn));
    for (int lights = 0; lights < 6 && locked.size() > 1; ++lights) {
        do drawn = RandomHelper::Random(locked);
        while (drawn == lastLitSkinId);
        Light(lastLitSkinId = drawn);
        UIAudioManager::PlaySound(Sounds::SkinLights);
        co_await Seconds(0.35f);
    }
    SkinControl::I().BuySkin(drawn);
    UIAudioManager::PlaySound(Sounds::NewSkin);
    GlideTo(drawn);
    RefreshBuyButton();
    SkinControl::I().isCanTouch = true;
    if (btn_addmoney) btn_addmoney->SetInteractable(true);
}

void CarSkinUI::Light(int skin) {
    for (SkinCell* cell : cells) cell->Closeimg_brige(cell->SkinId() == skin);
}

/// Its list moves it into the middle, as far as there is anything to scroll.
void CarSkinUI::GlideTo(int skin) {
    const auto bought =
        std::find_if(cells.begin(), cells.end(), [skin](const SkinCell* cell) { return cell->SkinId() == skin; });
    const Outlet<ScrollView>& scroll = SkinConfig::TypeOf(skin) == cars ? Scroll_Car : Scroll_Gas;
    if (bought == cells.end() || !scroll || !scroll->content) return;
    const SceneObject &content = *scroll->content, &cell = *(*bought)->gameObject;
    const float view = scroll.Object()->Size().y, room = content.Size().y - view;
    if (room <= 0) return;
    scroll->StopMovement();
    const float place = content.ToLocal(cell.Position()).y;
    MoveAnchoredAxisTo(scroll->content.Get(), Axis::Y, std::clamp(-place - view / 2, 0.f, room), 0.8f);
}

// --- back to the level ---

void CarSkinUI::OnBackButton() {
    if (!SkinControl::I().isCanTouch || !std::exchange(canExit, false)) return;
    if (auto* own = gameObject->Get<ClipPlayer>()) own->Play("CarSkinUI_Exit");
    GameContext::FarCamera();
    // Not at the end of the camera's way: that goes with its level, which a car on the road may win meanwhile.
    Tween::Call([this] { AfterExit(); }, GameContext::WaySeconds).Under(this);
}

void CarSkinUI::AfterExit() {
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::CheckDrawLine);
    MsgDispatcher::SendMessage(Msg::ShowGas, {0});
}

}  // namespace Proj_Quib::UI::MainMenu
