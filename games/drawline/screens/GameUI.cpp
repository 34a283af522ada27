#include "games/drawline/screens/GameUI.h"

#include "common/game/BoardHold.h"
#include "framework/core/time/TimeModule.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/OptionalParts.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/level/InsertControl.h"
#include "games/drawline/level/LevelNumbers.h"
#include "games/drawline/level/LineStars.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/race/RaceInfoUI.h"
#include "games/drawline/screens/PauseUI.h"
#include "games/drawline/screens/SelectLevelUI.h"
#include "games/drawline/skin/CarSkinUI.h"
#include "games/drawline/skin/SkinControl.h"
#include "sdk/managers/AdsManager.h"

using Proj_Quib::Race::RaceControl;

namespace Proj_Quib::UI::MainMenu {

namespace {

constexpr const char* atlas = "GameUI";
void CheckDrawLine() { MsgDispatcher::SendMessage(Msg::CheckDrawLine); }
/// A copy of the star swells, falls and shrinks in its place.
void DropStar(SceneObject* star) {
    if (!star || !star->ActiveSelf()) return;
    SceneObject* falling = star->Copy(star->Parent());
    star->SetActive(false);
    ScaleTo(falling, 1.3f, 0.12f).OnComplete([falling] {
        MoveAnchoredTo(falling, falling->AnchoredPosition() - Vec2(0, 220), 0.45f).SetEase(Ease::InQuad);
        ScaleTo(falling, 0, 0.45f).SetEase(Ease::InQuad).OnComplete([falling] { Destroy(falling); });
    });
}
/// Special levels bear the number of the one that comes after them.
int LevelInPlay() { return Levels().curlevelisSpecial ? -Levels().CurLevelId() : Levels().CurLevelId(); }
/// The group of a text in its frame.
SceneObject* FrameOf(const Outlet<Text>& text) { return text ? text->Owner()->Parent()->Parent() : nullptr; }

}  // namespace

// --- opening and closing ---

/// The video was asked for on a screen that has gone: the player is in the garage, or back already.
void GameUI::PaySkip(const std::pair<Ref<GameUI>, int>& asked) {
    if (GameFramework::Stands(asked.first.Get()) || Levels().IsWin || asked.second != LevelInPlay()) return;
    Levels().skipIsPaid = true;
    if (auto* screen = UIModule::I().GetLoaded<GameUI>()) screen->SkipOrRestart(true);
}

void GameUI::Awake() {
    Listen();
    for (size_t i = 0; raceProcess && i < Race::racers.size(); ++i)
        raceMarkers.Put(Race::racers[i], raceProcess->Owner()->Child(static_cast<int>(i)));
    const auto eachMinute = [this](int, int) {
        if (raceShown) RefreshRaceProcess(RaceControl::I().RefreshRaceRank());
    };
    raceTimerId = GameFrameEntry::GetModule<TimeModule>()->SetEveryMinute({this, eachMinute}, 1);
    const auto played = [this] { return std::pair(Ref(this), LevelInPlay()); };
    VideoReward(played, &PaySkip).Bind(videoBtn.Get(), this, [this] { SkipOrRestart(true); });
    VideoReward::OnFailure(videoBtn.Get(), this, [this] { SkipOrRestart(false); });
    const VideoReward tip([] { Levels().curSpecialLevelAlreadyShowTip = true; });  // seen on the way back, too
    tip.Bind(btnTipVideo.Get(), this, [this] {
        Level::LevelControl::I().ShowGuideLine(true);
        Show(btnTipVideo, false);
    });
    VideoReward::OnFailure(btnTipVideo.Get(), this, [] { CLog::LogByColor(1, 0, 0, 1, "广告播放失败"); });
    Show(videoBtn, false);
    Show(btnTipVideo, false);
    Insert::InsertControl::I().ShowBanner();
}

void GameUI::Listen() {
    const auto on = [this](const char* name, auto action) {
        MsgDispatcher::AddEventListener(name, {this, std::move(action)});
    };
    on(Msg::ShieldSkipBtn, [this](const Args&) {
        Levels().restartTime = 0;
        HideHelp();
    });
    on(Msg::ShieldSkipBtn_Boom, [this](const Args&) { HideHelp(); });
    on(Msg::DisplaySkinUI, [this](const Args& args) { Show(SkinGroup(), args[0].As<bool>()); });
    on(Msg::RefreshSkinItem, [this](const Args&) { ShowRedPoint(); });
    on(Msg::CarIsStuck, [this](const Args&) { PointAtRestart(); });
    on(Msg::PlayTipAnim, [this](const Args&) { OnPlayTipAnim(); });
    on(Msg::StopTipAnim, [this](const Args&) { OnStopTipAnim(); });
    on(Msg::GameUISpecialLevel, [this](const Args& args) { OnGameUISpecialLevel(args[0].As<bool>()); });
    on(Msg::CountDown, [this](const Args& args) {
        Show(txtCountDown, args[1].As<bool>());
        SetText(txtCountDown, ToText(args[0].As<float>()));
    });
    on(Msg::HideBgmapSlid, [this](const Args& args) { OnHideBgmapSlid(args[0].As<bool>()); });
    on(Msg::DrawLineLength, [this](const Args& args) { OnDrawLineLength(args[0].As<float>()); });
    on(Msg::HideDrawXing, [this](const Args&) { Show(DrawXing, false); });
    on(Msg::ShowRaceProcess, [this](const Args& args) { SetActive_racePrecess(args[0].As<bool>()); });
}

void GameUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(Restart, &GameUI::OnRestart);
    const auto opens = [this](const auto& button, auto window) {
        AddClick(button, [window] {
            if (!CommonGameModule::BoardHold::Any()) window();  // else another one is there, or about to come
        });
    };
    opens(btnSetting, [] {
        Levels().shieldHit = true;
        UIModule::I().Show<PauseUI>();
    });
    opens(btn_skin, [this] { OnSkinButton(); });
    opens(btnSelectLv, [] { UIModule::I().Show<SelectLevelUI>(); });
    opens(raceProcess, [] { UIModule::I().Show<RaceInfoUI>(); });
    if (raceProcess)  // lines begin there, too, and a line isn't a tap
        UIExtension::AddDragStart(raceProcess->Owner(),
                                  {this, [](PointerEvent& finger) { finger.clickAllowed = false; }});
    AddClick(imgTransition, [this] { Show(imgTransition, false); });
    if (Levels().curSpecialLevelAlreadyShowTip) Level::LevelControl::I().ShowGuideLine(true);
    if (Levels().curlevelisSpecial) OnGameUISpecialLevel(true);
    if (Levels().skipIsPaid) SkipOrRestart(true);
}

void GameUI::Dispose() {
    if (auto* time = GameFrameEntry::GetModule<TimeModule>()) time->RemoveTime(raceTimerId);
    BaseUI::Dispose();
}

// --- what it shows ---

void GameUI::Refresh() {
    auto& levels = Level::LevelControl::I();
    if (!isInstance || !levelID || levels.ResultIsNear()) return;
    Show(GuideTxt, levels.CurLevelId() == 1);
    Show(Restart, true);
    Show(RestartHand, false);
    ShowRedPoint();
    if (const DeadTipConfig* tip = ConfigMgr::Instance().dicDeadTip.Find(levels.TipTime);
        tip && levels.DeadTime >= tip->DeadTIme) {
        ++levels.TipTime;
        OnPlayTipAnim();
    }
    const bool stuck = levels.restartTime >= 2;
    if (stuck) Show(videoBtn, true);
    Show(btnTipVideo, stuck && !levels.curSpecialLevelAlreadyShowTip && levels.curlevelisSpecial);
    levelID->SetText(ToText(levels.CurLevelId()));
    // On a slow phone the line may have come first: what goes with it doesn't come any more.
    Show(SkinGroup(), !levels.lineLies);
    Show(btnSelectLv, !levels.lineLies && levels.OpenSelectLevel());
    const bool onTheWay = !levels.lineLies && !levels.CurLevelisRepeat() && !levels.curlevelisSpecial;
    Show(BgmapSlid, onTheWay);
    SetActive_racePrecess(onTheWay);
    if (onTheWay) RefreshMapProgress();
    if (imgProgress) imgProgress->SetAmount(1);
    ShowStars();
    Show(DrawXing, !levels.curlevelisSpecial && levels.OpenLengthLimit());
}

SceneObject* GameUI::SkinGroup() const { return btn_skin ? btn_skin->Owner()->Parent() : nullptr; }

void GameUI::ShowRedPoint() {
    const auto& skins = Skin::SkinControl::I();
    const auto& ids = ConfigMgr::Instance().dicSkin.Keys();
    const bool skinsLeft = std::any_of(ids.begin(), ids.end(), [&](int id) { return !skins.GetAreUnlocked(id); });
    Show(img_redPoint, skins.CurMoney() >= Skin::SkinControl::Price && skinsLeft);
}

void GameUI::OnDrawLineLength(float length) {
    const LevelConfig* row = Levels().curLevelConfig();
    if (!row) return;
    const int stars = Levels().CurlevelXingCount;
    if (imgProgress) imgProgress->SetAmount(1 - Level::StarsFor(length, *row).used);
    // One that is about to go trembles; lost, it swells and falls.
    SceneObject* const next = starsLeft == 3 ? imgXing3.Object() : starsLeft == 2 ? imgXing2.Object() : nullptr;
    if (!next) return;
    constexpr float near = 0.6f;
    if (stars < starsLeft) {
        starsLeft = stars;
        UIAudioManager::PlaySound(Sounds::StarFalls);
        Show(imgXing1, true);
        for (const auto& [star, place] : {std::pair(&imgXing3, 3), {&imgXing2, 2}})
            if (place > stars) DropStar(star->Object());
    } else if (Level::StarsFor(length + near, *row).stars < starsLeft) {
        next->SetLocalEuler({0, 0, 9 * std::sin(length * 30)});
    }
}

void GameUI::ShowStars() {
    starsLeft = 3;
    for (const auto* star : {&imgXing1, &imgXing2, &imgXing3}) {
        SceneObject* shown = star->Object();
        if (!shown) continue;
        shown->SetActive(true);
        shown->SetLocalEuler({});
    }
}

void GameUI::RefreshMapProgress() {
    const LevelSceneBgConfig* here = Levels().GetMapBgConfig();
    if (!here) return;
    UIExtension::SetSprite(imgMapLeft.Get(), here->mapBgSprite, atlas);
    if (const LevelSceneBgConfig* next = Levels().GetNextMapBgConfig(here->id))
        UIExtension::SetSprite(imgMapRight.Get(), next->mapBgSprite, atlas);
    const int step = (Levels().CurLevelId() - 1) % 10;
    for (int i = 0; imgMapProPar && i < imgMapProPar->ChildCount(); ++i) {  // also those that the last way had lit
        SceneObject* dot = imgMapProPar->Child(i);
        dot->SetActive(true);
        const int picture = i < step ? 2 : i == step ? 3 : 1;
        UIExtension::SetSprite(dot->Get<Image>(), "Quib_yx_cjlhjdt0" + ToText(picture), atlas);
    }
}

void GameUI::OnHideBgmapSlid(bool show) {
    Show(BgmapSlid, show);
    Show(btnSelectLv, show);
    SetActive_racePrecess(show);
}

void GameUI::OnGameUISpecialLevel(bool special) {
    Show(FrameOf(levelID), !special);
    Show(FrameOf(speciallevelID), special);
    SetText(speciallevelID, ToText(Levels().SpecialNumber()));
    const int caption = Level::SpecialLevelOf(Levels().CurLevelId());
    SetText(txtSpecialCaption, LangModule::I().Get("SpecialCaption" + ToText(caption)));
}

void GameUI::HideHelp() {
    Show(videoBtn, false);
    Show(Restart, false);
    Show(btnTipVideo, false);
}

void GameUI::PointAtRestart() {
    if (!Restart || !canRestart) return;
    Show(RestartHand, true);
    PunchScale(Restart.Object(), Vec3(0.25f, 0.25f, 0), 0.8f, 3);
}

/// The skin button calls for attention.
void GameUI::OnPlayTipAnim() {
    if (auto* own = gameObject ? gameObject->Get<ClipPlayer>() : nullptr) own->Play("TipShow");
    if (img_skin) img_skin->Play("SkinScale");
}

void GameUI::OnStopTipAnim() {
    if (!img_skin || !img_skin->Playing()) return;
    DovTool::LogDov("停止StopTipAnim");
    img_skin->Stop();
    img_skin->Owner()->SetLocalScale(1);
}

// --- the race ---

void GameUI::SetActive_racePrecess(bool show) {
    Show(raceProcess, false);
    const RaceData& race = RaceControl::I().Racedata();
    if (!race.raceOpen || race.raceEnd) return;
    raceShown = show;
    Show(raceProcess, show);
    if (show) RefreshRaceProcess(RaceControl::I().RefreshRaceRank());
}

void GameUI::RefreshRaceProcess(const Race::Ranking& ranking) {
    if (!raceProcess) return;
    int rank = 0;
    for (const auto& [name, progress] : ranking) {
        ++rank;
        const Ref<SceneObject>* marker = raceMarkers.Find(name);
        if (!marker || !*marker) continue;
        (*marker)->SetFirst();
        SetText((*marker)->GetBelow<Text>(true), ToText(rank));
        UIExtension::SetSprite((*marker)->Get<Image>(), "Quib_hd_di0" + ToText(std::min(rank, 4) + 2), atlas);
        const float x = (raceProcess->Owner()->Size().x - 84) * std::clamp(progress, 0.f, 1.f) + 70;
        (*marker)->SetAnchoredPosition({x, (*marker)->AnchoredPosition().y});
    }
    if (const Ref<SceneObject>* own = raceMarkers.Find("YOU"); own && *own) (*own)->SetLast();
}

// --- what its buttons do ---

void GameUI::OnRestart() {
    if (!std::exchange(canRestart, false)) return;
    Levels().restartCarBoom = true;
    restarting = scope.Start(RestartSoon());
}

/// After the car has burst. An ad may come up before the level does; the game stands still meanwhile.
Routine GameUI::RestartSoon() {
    co_await Seconds(0.5f);
    Tween::Call([this] { canRestart = true; }, 1).Under(this);
    if (Levels().IsWin) co_return;  // another car was nearly there
    OnStopTipAnim();
    MsgDispatcher::SendMessage(Msg::DisplaySkinUI, {true});
    if (Levels().CurLevelId() > 3 && ConfigMgr::Instance().ShowInsetONline) {
        const bool ready = ZephSDK::AdsManager::Instance().IsCanShowInters();
        const bool ad = Insert::InsertControl::I().ShowInsert(ready) && ready;
        Show(imgMask, ad);
        if (ad)
            co_await RealSeconds(0.5f);
        else
            co_await NextFrame();
        Show(imgMask, false);
        Show(imgTransition, ad);
    }
    Level::LevelControl::I().Relax_ReStart();
    CheckDrawLine();
}

void GameUI::SkipOrRestart(bool skip) {
    Levels().skipIsPaid = false;
    if (Levels().IsWin) return;  // while the video was on its way
    OnStopTipAnim();
    if (skip) {
        Level::LevelControl::I().Relax_Skip();
        Show(videoBtn, false);
        Levels().restartTime = 0;
    } else {
        Level::LevelControl::I().Relax_ReStart();
    }
    MsgDispatcher::SendMessage(Msg::DisplaySkinUI, {true});
}

void GameUI::OnSkinButton() {
    auto& levels = Levels();
    if (restarting.Running()) return;  // it would end with this window, and leave the level without its car
    if (!std::exchange(levels.gameUI_btn_Skin_CanClick, false)) return;
    OnStopTipAnim();
    if (const CarPlaces* places = levels.Places())
        GameContext::NearCamera(DovTool::PraseStringToVector3(places->YellowCarPos),
                                DovTool::PraseStringToVector3(places->YellowCarScale).x > 0);
    UIModule::I().Close<GameUI>();
    UIModule::I().Show<CarSkinUI>()->CloseAction = [] { UIModule::I().Show<GameUI>(); };
}

}  // namespace Proj_Quib::UI::MainMenu
