#include "games/parking/chest/CollectKeyUI.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr float BelowCounters = 130;
}  // namespace

void CollectKeyUI::OpenLater() {
    ParkingScreen::OpenLater();
    Listen(Msg::CarOnRoad, Bind<&CollectKeyUI::OnCarOnRoad>(this));
    Listen(Msg::FlyKey, Bind<&CollectKeyUI::OnFlyKey>(this));
    const GameManager* game = GameManager::Instance();
    if (game && (game->limits.HasSteps() || game->limits.HasTime()))
        ObjKey->SetAnchoredPosition(ObjKey->AnchoredPosition() - Vec2(0, BelowCounters));
    ShowKeys();
}

void CollectKeyUI::CloseBefore() {
    Keys().DestroyKey();
    ParkingScreen::CloseBefore();
}

std::vector<Image*> CollectKeyUI::Slots() const {
    std::vector<Image*> slots;
    for (const SceneObject* slot : ObjKey->Children())
        if (auto* image = slot->Get<Image>()) slots.push_back(image);
    return slots;
}

void CollectKeyUI::ShowKey(Image* place, bool there) {
    UIExtension::SetSprite(place, there ? "yelm_yx_ tubiaoNew14" : "yelm_yx_tubiaoNew15", "ChestUI");
}

void CollectKeyUI::ShowKeys() {
    Show(ObjKey, true);
    Show(Img_ShowKey, false);
    Show(KeyTips, false);
    const std::vector<int>& keys = Keys().GetKeyList();
    const auto slots = Slots();
    for (size_t i = 0; i < slots.size(); ++i) ShowKey(slots[i], i < keys.size() && keys[i] == 1);
    Keys().GreateKey();
}

void CollectKeyUI::OnCarOnRoad(const Args& args) {
    if (Keys().IsCollecting() && Keys().isHasKey(*args[0].As<SceneObject*>()))
        MsgDispatcher::SendMessage(Msg::FlyKey, args);
}

void CollectKeyUI::OnFlyKey() {
    Keys().DestroyKey();
    Keys().LightingKey();
    flyKeyIndex = Keys().GetKeyList().size() - 1;
    CLog::Log(Format("点亮钥匙的index:{0}", flyKeyIndex));
    const auto slots = Slots();
    const SceneObject* car = Keys().GetHasKeyCar();
    if (flyKeyIndex >= slots.size() || !car || !top) return;
    const Vec2 from = Levels().WorldToLocalPos(*top, car->Position());
    SceneObject* key = Img_ShowKey.Object();
    key->SetLocalPosition({from.x, from.y, 0});
    key->SetActive(true);
    MoveTo(key, slots[flyKeyIndex]->Owner()->Position(), 1).SetEase(Ease::InOutSine).OnComplete([this] {
        OnKeyArrived();
    });
}

void CollectKeyUI::OnKeyArrived() {
    StreetSound::Play(StreetSound::Unlocked);
    Show(Img_ShowKey, false);
    const auto slots = Slots();
    ShowKey(slots[flyKeyIndex], true);
    PunchScale(slots[flyKeyIndex]->Owner(), {0.4f, 0.4f, 0}, 0.5f, 4);
    Show(KeyTips, true);
    SetText(Txt_KeyTips, LangText(Keys().SetIsFull() ? "Tavik.KeysWait" : "Tavik.KeyFound"));
    Txt_KeyTips->SetAlpha(0);
    FadeTo(Txt_KeyTips.Object(), 1, 0.3f);
    scope.Start(HideKeyTipsLater());
}

Routine CollectKeyUI::HideKeyTipsLater() {
    co_await Seconds(2);
    Show(KeyTips, false);
}

}  // namespace Proj_Tavik::UI::MainMenu
