#include "games/parking/screens/results/GameCompleteUI.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/TryOut.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/ResLoaderUIImg.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr const char* NewSkinScreen = "NewEnvSkinUI";
constexpr float FlightAfter = 0.6666667f, CountSeconds = 1, ContinueAfter = 1.5f;
}  // namespace

// --- opening ---

void GameCompleteUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    gameObject->GetOrAdd<AlphaGroup>();
    if (const GameManager* game = GameManager::Instance()) addMoney = game->RewardMoney;
    beforeGold = User().GetGold() - addMoney;  // which the win has paid
    CountTryOutLevel();
    const bool onRoadTrip = ActControl::I().GetRoadTripIsStart();
    Show(add_roadScore, onRoadTrip);
    SetText(add_roadScore_Text, "+" + ToText(Setting().RoadCollectActScore));
}

void GameCompleteUI::OpenLater() {
    ParkingScreen::OpenLater();
    SetText(gold_Text, ToText(beforeGold));
    SetText(add_gold_Text, Format("+{0}", addMoney));
    Show(add_gold, true);
    Show(add_christmasItem, false);
    Show(InformationFlowRoot, false);
    SetText(title_txt, LangText(ToText(RandomHelper::Random(2010, 2013))));
    CelebrateWin();
    Listen(Msg::GameCompleteUI_Hide, [this] { gameObject->Get<AlphaGroup>()->SetAlpha(0); });
    Listen(Msg::GameCompleteUI_SetLostGet, [this] { SetText(env_slider_text, LangText("2022")); });
    Listen(Msg::GameCompleteUI_SetNewSkinGet, [this] {
        CLog::Log("SetNewSkinGet");
        SetText(env_slider_text, LangText("2007"));
    });
    Listen(Msg::GameCompleteUI_OnCloseNewEnvSkinWin, Bind<&GameCompleteUI::OnCloseNewSkin>(this));
    Listen(Msg::AddGoldTween, [this](const Args& args) { AddGoldTween(args[0].As<Vec3>()); });
}

void GameCompleteUI::CloseBefore() {
    Show(InformationFlowRoot, false);
    feedAd.Remove();
    ParkingScreen::CloseBefore();
}

// --- the next scenery ---

GameCompleteUI::SkinProgress GameCompleteUI::ShowSkinProgress() {
    const LevelConfig* level = Levels().GetCurrentLevelConfig();
    const GameManager* game = GameManager::Instance();
    const auto record = game ? game->EarningSkin : std::nullopt;
    const ISkin* skin = record ? Tables().Skin(record->skin_id) : nullptr;
    if (!level || !skin || skin->skin_unlock_condition <= 0) return SkinProgress::None;
    const bool earned = Skins().CurrentUnlockSkinData && Skins().CurrentUnlockSkinData->skin_id == record->skin_id;
    // After the last scenery the board still remembers it.
    if (!earned && Skins().GetGameSkinDataWithID(record->skin_id).get_status != GameSkinData::Missing)
        return SkinProgress::None;
    CLog::Log(Format("gameSkinData.skin_id:{0}", record->skin_id));
    CLog::Log(Format("skinMallConfig.resID:{0}", skin->showResId));
    // It is seen once the first picture has come: until then it would be a white disc.
    const auto icon = [this, index = skin->skin_showResId](bool unlocked) {
        UIExtension::SetTexturesSprite(envImage.Get(), ResLoaderUIImg::GetSkinIconSpPath(index, unlocked), false,
                                       {this, [this] {
                                            if (envImage) envImage->SetAlpha(1);
                                        }});
    };
    icon(false);
    const float whole = float(skin->skin_unlock_condition), step = float(level->skin_value) / whole;
    if (!earned) {
        const float now = float(Levels().mlevelDatamanager->GetCumulativeFinish()) / whole;
        FillSkinBar(now - step, now);
        return SkinProgress::Grows;
    }
    FillSkinBar(1 - step, 1, [this, icon] {
        StreetSound::Play(StreetSound::Earned);
        SetText(env_slider_text, LangText("1032"));
        icon(true);
        PunchScale(envImage.Object(), {0.1f, 0.1f, 0.1f}, 0.5f, 5, 1).SetUnscaled();
    });
    if (UIModuleHelp::Exists(NewSkinScreen)) {
        if (add_gold) add_gold->SetLocalScale(0);
        UIModuleHelp::Open(NewSkinScreen, {skin->skin_id});
    }
    return SkinProgress::Earned;
}

void GameCompleteUI::FillSkinBar(float from, float to, std::function<void()> full) {
    const auto show = [this](float value) {
        if (env_Slider) env_Slider->SetValueSilently(value);
        SetText(env_slider_text, Format("{0}%", int(value * 100)));
    };
    show(from);
    Tween::Run([=](float part) { show(from + (to - from) * part); }, CountSeconds)
        .SetUnscaled()
        .Under(this)
        .OnComplete(std::move(full));
}

void GameCompleteUI::HideSkinProgress() {
    if (envGo) envGo->SetLocalScale(0);
    feedAd.Show(InformationFlowRoot.Get());
    if (envGo && !feedAd.Shown()) MakeLower(envGo->Parent(), envGo->Size().y);
}

/// Asked, not remembered: one that couldn't be loaded never closes.
bool GameCompleteUI::IsCovered() { return UIModuleHelp::Get(NewSkinScreen) != nullptr; }

void GameCompleteUI::OnCloseNewSkin() {
    gameObject->Get<AlphaGroup>()->SetAlpha(1);
    if (add_gold) add_gold->SetLocalScale(1);
    ShowContinue();
}

// --- gold ---

void GameCompleteUI::FlyGoldSoon() {
    Tween::Call([this] { AddGoldTween(flyGold ? flyGold.Object()->Position() : Vec3()); }, FlightAfter).Under(scope);
}

void GameCompleteUI::AddGoldTween(Vec3 from) {
    if (gold) gold->SetAlpha(1);
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    // Not this window's: taps come back even if it closes on the way.
    Tween::Call([] { MsgDispatcher::SendMessage(Msg::HideMaskView); }, CountSeconds)
        .SetUnscaled()
        .Under(Levels().scope);
    Tween::Run(
        [this, start = beforeGold](float part) {
            beforeGold = start + int(std::lround(float(addMoney) * part));
            SetText(gold_Text, ToText(beforeGold));
        },
        CountSeconds)
        .SetEase(Ease::InQuart)
        .SetUnscaled()
        .Under(this);  // most coins arrive late
    if (gold_fly_end_Img) MsgDispatcher::SendMessage(Msg::FlyGold, {from, gold_fly_end_Img.Object()->Position()});
}

// --- on ---

void GameCompleteUI::ShowContinueLater() {
    Tween::Call(
        [this] {
            if (!IsCovered()) ShowContinue();  // else it comes when that one closes
        },
        ContinueAfter)
        .Under(scope);
}

void GameCompleteUI::GoOn() {
    CloseSelf();
    MsgDispatcher::SendMessage(Msg::Complete);
}

}  // namespace Proj_Tavik::UI::MainMenu
