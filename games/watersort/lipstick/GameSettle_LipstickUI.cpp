#include "games/watersort/lipstick/GameSettle_LipstickUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/pools/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr Vec2 largestLipstick{128, 440};
constexpr float boxWall = 30, boxFloor = 18;

LipstickLevelControl& Mode() { return LipstickLevelControl::I(); }

}  // namespace

// --- opening ---

void GameSettle_LipstickUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AdControl::I().ReportLevelSucceed();
    GameServices::I().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Win);
    coinFly.Set(objCoinFly.Get(), MainFunUICtrl::Instance().coinFlyPos, {}, {});
    for (SceneObject* later : {objbtnRatioCoinAD_NoCom.Get(), objbtnRatioCoinAD_Com.Get(), texNextLevel.Object(),
                               texNextExit.Object(), objNext.Object()})
        Show(later, false);
}

void GameSettle_LipstickUI::Refresh() {
    UtilityHelper::HideTips();
    LipstickLevelControl& mode = Mode();
    lipstickCount = mode.CurLevelIndex();
    mode.ComOneLevel();
    setComplete = !mode.IsAlreadyStart();
    Purse::I().AddCoin(mode.curLevelCoinNum() + (setComplete ? mode.comCoinNum() : 0));

    SetText(texCoinNum, ExtesionMethod::GetAddSignStr(mode.curLevelCoinNum()));
    SetText(texCoinNumCom, ExtesionMethod::GetAddSignStr(mode.comCoinNum()));
    SetText(texRatioCoin, ExtesionMethod::GetAddSignStr(mode.curLevelRatioCoinNum()));
    SetText(texRatio, Format(LangConfigHelper::GameSettleUI_Get(), mode.levelCoinRatio()));

    LayOutBox();
    for (int number = 1; number <= lipstickCount; ++number)
        GameServices::I().normalPool.SpawnFor(this, "Prefabs/FlyLipstick", [this, number](SceneObject* lipstick) {
            PlaceLipstick(lipstick, number);
            return true;
        });
}

void GameSettle_LipstickUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(texNextLevel, Clicks([this] { CollectLevel(imgCoin.Get()); }));
    AddClick(texNextExit, Clicks([this] { CollectSet(imgCoin_Com.Get()); }));
    BindOffer(btnRatioCoinAD_NoCom.Get(), objDown.Get(), Mode().curLevelRatioCoinNum() - Mode().curLevelCoinNum(),
              [this] { CollectLevel(btnRatioCoinAD_NoCom.Object()); });
    BindOffer(btnRatioCoinAD_Com.Get(), objNext.Get(), Mode().comCoinNum(),
              [this] { CollectSet(btnRatioCoinAD_Com.Object()); });
    ShowButtons(objbtnRatioCoinAD_NoCom.Get(), texNextLevel.Object());
}

void GameSettle_LipstickUI::ShowButtons(SceneObject* video, SceneObject* plain) {
    const float wait = InSeconds(Settings().lipModelBtnDelyT);
    Tween::Call([video] { Show(video, true); }, wait).Under(this);
    Tween::Call([plain] { Show(plain, true); }, wait + InSeconds(Settings().lipstickNormalBtnS)).Under(this);
}

void GameSettle_LipstickUI::BindOffer(UIVideoBtn* button, AlphaGroup* group, int more, std::function<void()> collect) {
    BindVideoReward(button, this, {[more] { return more; }, [](int coins) { Purse::I().AddCoin(coins); }},
                    std::move(collect), [group](bool waits) { group->SetTouchable(!waits); });
}

// --- the bag ---

void GameSettle_LipstickUI::LayOutBox() {
    const int slots = std::max(Mode().needLevelNum(), lipstickCount);
    const Vec2 box = imgLipStickBox->Size();
    const float usable = box.x - 2 * boxWall, slot = std::min(usable / static_cast<float>(slots), largestLipstick.x);
    lipstickSize = largestLipstick * (slot / largestLipstick.x);
    slotPositions.clear();
    for (const float x : UtilityHelper::GetMidLayoutPosHor(slots, slot, usable))
        slotPositions.push_back({x + boxWall - box.x / 2, lipstickSize.y / 2 - box.y / 2 + boxFloor});
}

void GameSettle_LipstickUI::PlaceLipstick(SceneObject* lipstick, int number) {
    spawnedLipsticks.push_back(lipstick);
    const bool isNew = number == lipstickCount;
    ExtesionMethod::NodeInitSetV(lipstick, isNew ? objFlyStartPoint.Get() : imgLipStickBox.Get());
    lipstick->SetSize(lipstickSize);
    lipstick->Child(1)->SetActive(false);
    AtlasExtension::SetSpriteNew(lipstick->Child(0)->Get<Image>(), "jyv_kh" + std::to_string(number), "Lipstick");
    const Vec2 slot = slotPositions[static_cast<size_t>(number - 1)];
    constexpr int behindFront = 1;
    lipstick->SetParent(imgLipStickBox.Get());
    lipstick->SetPlace(behindFront);
    if (!isNew) return lipstick->SetLocalPosition(slot);
    const Vec2 start = lipstick->LocalPosition();
    boxTween = MoveAlong(lipstick, {slot, start, Vec2(slot.x, start.y)}, InSeconds(Settings().lipstickFlyAnimT),
                         Curve::Bezier, true)
                   .SetEase(Ease::InOutSine)
                   .OnComplete([this, lipstick] { OnLipstickArrived(lipstick); })
                   .Under(this);
}

void GameSettle_LipstickUI::OnLipstickArrived(SceneObject* lipstick) {
    lipstickArrived = true;
    lipstick->Child(1)->SetActive(true);
    AudioCtrl::PlayAudio(SoundId::Drop);
    PunchScale(imgLipStickBox.Get(), {0.05f, -0.05f, 0}, 0.35f, 3);
    if (setComplete && coinsCollected) FlyBox();
}

void GameSettle_LipstickUI::FlyBox() {
    Show(objDown, false);
    boxTween.Complete();
    SceneObject* box = imgLipStickBox.Get();
    const Vec2 start = box->AnchoredPosition(), way = objBoxRect->AnchoredPosition() - start;
    boxTween = Tween::Run(
                   [box, start, way](float part) {
                       box->SetLocalScale(1 - 0.5f * part);
                       box->SetAnchoredPosition(start + way * part);
                   },
                   InSeconds(Settings().lipstickBoxFlyAnimT))
                   .SetEase(Ease::InOutQuart)
                   .Under(this)
                   .OnComplete([this] {
                       Show(objNext, true);
                       AudioCtrl::PlayAudio(SoundId::Unlock);
                       ShowButtons(objbtnRatioCoinAD_Com.Get(), texNextExit.Object());
                   });
}

// --- ways on ---

void GameSettle_LipstickUI::FlyCoins(const SceneObject* from, std::function<void()> then) {
    objCoinFly->SetPosition(from->Position());
    coinFly.SetAfterCoinFlyCom([then = std::move(then)] {
        GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
        then();
    });
    AudioCtrl::PlayAudio(SoundId::Coins);
    coinFly.StartFlyCoin();
}

void GameSettle_LipstickUI::CollectLevel(const SceneObject* from) {
    if (!std::exchange(objDown->touchable, false)) return;  // a late video: they fly already
    CLog::Log("CloseSelf!!!LevelComBtnDeal");
    FlyCoins(from, [this] { AfterLevelCoins(); });
}

void GameSettle_LipstickUI::AfterLevelCoins() {
    CLog::Log(Format("CloseSelf!!!LevelComBtnDeal_AfterCoinFly:{0}", setComplete));
    if (!setComplete) {
        Mode().EnterModel();
        return CloseSelf();
    }
    coinsCollected = true;
    if (lipstickArrived) FlyBox();
}

void GameSettle_LipstickUI::CollectSet(const SceneObject* from) {
    if (!std::exchange(objNext->touchable, false)) return;
    FlyCoins(from, [this] {
        Mode().ExitModel(true, false);
        CloseSelf();
    });
}

void GameSettle_LipstickUI::CloseBefore() {
    BaseUI::CloseBefore();
    boxTween.Stop();
    coinFly.KillAnimaSqe();
    for (const Ref<SceneObject>& lipstick : std::exchange(spawnedLipsticks, {}))
        if (lipstick) GameServices::I().normalPool.UnSpawn(lipstick.Get());
    GameServices::I().PlayBgAudio();
}

}  // namespace DrombPuzzle::UI::MainMenu
