#include "games/watersort/festivals/FestivalUI.h"

#include "framework/core/settings/SDKExtension.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/festivals/Festivals.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/ModeRules.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/rewards/RewardIcon.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

ISpecialActivityLevel& NewYearNoticeUI::Festival() const { return NewYearLevelControl::I(); }
ISpecialActivityLevel& NewYearActivityUI::Festival() const { return NewYearLevelControl::I(); }
ISpecialActivityLevel& NewYearLvGameSucUI::Festival() const { return NewYearLevelControl::I(); }
ISpecialActivityLevel& ValentineNoticeUI::Festival() const { return ValentineLevelControl::I(); }
ISpecialActivityLevel& ValentineActivityUI::Festival() const { return ValentineLevelControl::I(); }
ISpecialActivityLevel& ValentineGameSucUI::Festival() const { return ValentineLevelControl::I(); }

// --- it comes ---

void NewYearNoticeUI::Awake() {
    EventPopUI::Awake();
    Festival().SetHaveAutoPopNotice();
    PlayerProgress::I().SaveSoon();
    AdControl::I().ReportActivityWarmUp(Festival().rules.activityLevelType);
    AudioCtrl::PlayAudio(SoundId::Notice);
}

void NewYearNoticeUI::Refresh() {
    RefreshTimeShow();
    timer.AddTimeCount({}, Bind<&NewYearNoticeUI::RefreshTimeShow>(this));
}

void NewYearNoticeUI::CloseBefore() {
    EventPopUI::CloseBefore();
    timer.RemoveTimeCount();
}

/// When it has begun, its own screen can be opened.
void NewYearNoticeUI::RefreshTimeShow() {
    if (!Festival().IsInNoticeAct()) return CloseSelf();
    TEX_tiemDown->SetText(ExtesionMethod::GetMinSecStr_H(Festival().NoticeTime(), true));
}

void NewYearNoticeUI::RegisterClickEvents() {
    Leave(btnGood);
    AddClick(imgMask, &NewYearNoticeUI::CloseSelf);
}

// --- a day ---

void SpecialFRewardItem::SetData(int day, const ISpecialActivityLevel& festival) {
    dayIndex = day;
    const std::vector<int>& rewards = festival.rules.loadRewardList;
    const int reward = static_cast<size_t>(day) < rewards.size() ? rewards[static_cast<size_t>(day)] : 0;
    ShowRewardIcon(imgItemIcon.Get(), reward / 1000);
    texNum->SetText(ExtesionMethod::GetMulSignCoinStr(reward % 1000));
    texDay->SetText(Format(LangConfigHelper::NewYearActi_Day01(), day + 1));
    RefreshGetState(festival);
}

void SpecialFRewardItem::RefreshGetState(const ISpecialActivityLevel& festival) {
    const bool isTaken = dayIndex < festival.LoadGetRewardNum(),
               isNext = dayIndex == festival.LoadGetRewardNum() && festival.CheckIsCanGetLoadReward();
    imgAlreadyGet->SetActive(isTaken);
    imgSelect->SetActive(isNext);
    AtlasExtension::SetSpriteNew(imBg.Get(), isTaken ? "day-green" : isNext ? "day-orange" : "day-pink", "Events");
}

// --- the festival ---

void NewYearActivityUI::Refresh() {
    const ISpecialActivityLevel& festival = Festival();
    AdControl::I().ReportAcitivityEnter(festival.rules.activityLevelType);
    const auto date = [](const std::vector<int>& parts) { return Format("{0}.{1}.{2}", parts[0], parts[1], parts[2]); };
    texData->SetText(date(festival.rules.startDate) + " — " + date(festival.rules.endDate));
    texCupDec->SetText(festival.LevelName(true));
    texBgDec->SetText(festival.LevelName(false));
    const auto show = [](const Outlet<RawImage>& picture, const std::vector<int>& skins, size_t place, auto path) {
        const NewSkinConfig* skin = place < skins.size() ? ConfigHelper::GetNewSkinConfig(skins[place]) : nullptr;
        const auto appear = [image = picture.Get()](Texture* texture) {
            if (texture) image->SetTexture(texture), image->SetAlpha(1);
        };
        if (skin) GameServices::I().loadSpriteCtrl.SetTexture(path(skin->resIndex), {picture.Get(), appear});
    };
    show(imgCupSkin, festival.rules.skinIds, 0, NewSkinConst::GetCupIconPath);
    show(imgBgSkin, festival.rules.skinIds, 1, NewSkinConst::GetBgIconPath);
    specialFRewardItems.Fill(
        "ui/mainmenu/items/SpecialFRewardItem", objRewardLoadCards.Get(), ISpecialActivityLevel::Days,
        [this](SpecialFRewardItem& item, int day) { item.SetData(day, Festival()); },
        [this] {
            if (auto* layout = objRewardLoadCards->Get<MidLayoutMono>()) layout->ResetLayOut();
        },
        ISpecialActivityLevel::Days);
    RefreshGetState();
    for (const auto& [cupLevel, play, flag] : {std::tuple(true, btnChallengCup.Object(), imgGetCupFlag.Get()),
                                               std::tuple(false, btnChallengBg.Object(), imgGetBgFlag.Get())}) {
        play->SetActive(!festival.IsCom(cupLevel));
        flag->SetActive(festival.IsCom(cupLevel));
    }
    timer.AddTimeCount({}, Bind<&NewYearActivityUI::OnSecond>(this));
}

/// Midnight brings the next gift, or the end.
void NewYearActivityUI::OnSecond() {
    if (!Festival().IsInAct()) return CloseSelf();
    if (btnGet.Object()->ActiveSelf() != Festival().CheckIsCanGetLoadReward()) RefreshGetState();
}

void NewYearActivityUI::RefreshGetState() {
    const bool can = Festival().CheckIsCanGetLoadReward();
    const bool hasVideos = GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo);
    btnGet.Object()->SetActive(can);
    objGetDouAD->SetActive(can && hasVideos);
    if (!hasVideos) btnGet.Object()->SetAnchoredPosition({0, btnGet.Object()->AnchoredPosition().y});
    objAlreadyGet->SetActive(!can);
    texAlreadyTip->SetText(Festival().LoadRewardIsAllGet() ? LangConfigHelper::AlreadyGetAll()
                                                           : LangConfigHelper::NewYearActi_Tip());
    for (const Ref<SpecialFRewardItem>& day : specialFRewardItems) day->RefreshGetState(Festival());
}

int NewYearActivityUI::LookAtGift() {
    coinsBefore = Purse::I().CurCoinNum();
    return gift = Festival().LoadGetRewardNum();
}

void NewYearActivityUI::ShowTaken() {
    RefreshGetState();
    const int won = Purse::I().CurCoinNum() - coinsBefore;
    if (won > 0) Home::I().FlyWonCoins(won, btnGet.Object()->Position());
    AudioCtrl::PlayAudio(won > 0 ? SoundId::Stamp : SoundId::Reward);
    if (const auto place = static_cast<size_t>(gift); place < specialFRewardItems.size())
        PunchScale(specialFRewardItems[place]->gameObject.Get(), {0.14f, 0.14f, 0}, 0.4f, 4);
}

void NewYearActivityUI::Play(bool cupLevel) {
    Festival().IsCupLevel = cupLevel;
    Festival().EnterModel();
}

void NewYearActivityUI::RegisterClickEvents() {
    Leave(btnClose);
    Leave(btnChallengCup, [this] { Play(true); });
    Leave(btnChallengBg, [this] { Play(false); });
    AddClick(imgMask, &NewYearActivityUI::CloseSelf);
    AddClick(btnGet, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (!Festival().CheckIsCanGetLoadReward()) return;
        LookAtGift();
        Festival().GetCurLoadReward(false);
        ShowTaken();
    });
    const auto today = [this] { return std::pair(Festival().levelModelType, LookAtGift()); };
    const auto twice = [](std::pair<LevelModelConst::LevelModelType, int> gift) {
        auto* festival = dynamic_cast<ISpecialActivityLevel*>(&RulesOf(gift.first).control());
        if (festival) festival->DoubleReward(gift.second);
    };
    BindVideoReward(btnGetDouAD.Get(), this, {today, twice}, [this] { ShowTaken(); });
}

void NewYearActivityUI::CloseBefore() {
    EventPopUI::CloseBefore();
    timer.RemoveTimeCount();
    specialFRewardItems.Recycle();
}

// --- a level is won ---

void NewYearLvGameSucUI::Awake() {
    EventPopUI::Awake();
    AdControl::I().ReportLevelSucceed();
    GameServices::I().CloseBgAudio();
    AudioCtrl::PlayAudio(SoundId::Festival);
    ISpecialActivityLevel& festival = Festival();
    festival.ComOneLevel();
    if (festival.ActivityIsCom()) AdControl::I().ReportActivityCom(festival.rules.activityLevelType);
    AdControl::I().ReportActivitySuc(festival.rules.activityLevelType, festival.GetLevelReportIndex());
    AdControl::I().ReportActivityReward(festival.rules.activityLevelType, -1);
    texName->SetText(festival.LevelName(festival.IsCupLevel));
    NewSkinUIControl& skins = NewSkinUIControl::I();
    NewSkinControl& kind =
        festival.IsCupLevel ? static_cast<NewSkinControl&>(skins.cupSkinControl) : skins.bgSkinControl;
    kind.UnlockSkin(festival.RewardSkinID(), [&](const NewSkinConfig& skin) {
        const bool isTube = festival.IsCupLevel;
        GameServices::I().loadSpriteCtrl.SetSprite(
            isTube ? NewSkinConst::GetCupIconPath(skin.resIndex) : NewSkinConst::GetBgIconPath(skin.resIndex),
            {this, [this](Sprite* icon) {
                 if (icon && imgSkinIcon) imgSkinIcon->SetSprite(icon), imgSkinIcon->SetAlpha(1);
             }});
    });
}

void NewYearLvGameSucUI::RegisterClickEvents() {
    Leave(btnGet, [this] { Festival().ExitModel(true, false); });
}

}  // namespace DrombPuzzle::UI::MainMenu
