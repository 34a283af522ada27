#include "games/parking/days/SignInUI.h"

#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/GoldFlight.h"
#include "games/parking/toolkit/LevelCover.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int LastDay = UserDataManager::DaysWithGifts;
constexpr const char* Report = "SignIn";

SignInConfig RowOf(int day) {
    const SignInConfig* row = Tables().dicSignIn.Find(day);
    if (!row) Log::Error(Format("Day {0} has no present", day));
    return row ? *row : SignInConfig();
}

}  // namespace

// --- a day ---

void SignInItem::InitializeComponent() {
    DynamicBaseItem::InitializeComponent();
    if (auto* btn_signIn = state ? state.Object()->Get<Button>() : nullptr) {
        btn_signIn->ClearClicks();
        AddClick(btn_signIn, &SignInItem::OnDayClick);
    }
}

void SignInItem::OnRenderer(int index) {
    data = dataList->GetData(index);
    txt_day->SetText(LangText("1042", data.day));
    txt_gold->SetText(Format("+{0}", data.config.rewardNum));
    SetStatus(data.status);
}

void SignInItem::SetStatus(SignInStatus status) {
    data.status = status;
    state->SetState(EnumName(status));
    if (auto* button = state.Object()->Get<Button>()) button->SetInteractable(status == SignInStatus::Current);
}

void SignInItem::OnDayClick() {
    AudioMediator::PlayClickAudio();
    auto* window = UIModule::I().GetUI<SignInUI>();
    if (data.status != SignInStatus::Current || !window) return;
    SetStatus(SignInStatus::Done);
    Done->Play("TAVIK_Effect_qiandao_gou");
    StreetSound::Play(StreetSound::Stamp);
    window->OnSignIn(gameObject.Get());
}

// --- the week ---

void SignInUI::OpenLater() {
    ParkingScreen::OpenLater();
    SetText(gold_Text, ToText(User().GetGold()));
    openedAt = GameTaskC::I().GetDateTime();
    const int signedDays = User().userData.SignInDay;
    CLog::Log(Format("signInDay:{0}", signedDays));
    for (int day = 1; day < LastDay; ++day) {
        const auto status = signedDays >= day       ? SignInStatus::Done
                            : signedDays == day - 1 ? SignInStatus::Current
                                                    : SignInStatus::None;
        days.datas.push_back({day, status, RowOf(day)});
    }
    dynamicList->InitRendererList<SignInItem>(days);
    days.UpdateList();

    const bool last = signedDays == LastDay - 1;
    SetText(txt_day7, LangText("1042", LastDay));
    SetText(txt_gold7, Format("+{0}", RowOf(LastDay).rewardNum));
    btn_day7->SetInteractable(last);
    Show(eff, last);
    ReportMediator::ReportSigninStart(Report);
    OnTap(btn_day7, [this] { SignInDay7(); });
}

void SignInUI::SignInDay7() {
    OnSignIn(btn_day7.Object());
    UIExtension::SetSprite(Image.Get(), "yelm_mrqd_img_dk", "PublicIconNew");
    btn_day7->SetInteractable(false);
}

void SignInUI::OnSignIn(SceneObject* from) {
    if (std::exchange(taken, true)) return;
    const auto offered = std::min(openedAt, GameTaskC::I().GetDateTime());  // before midnight: the new one has its own
    const int day = User().SignIn(GameTaskC::DateText(offered)), amount = RowOf(day).rewardNum;
    User().AddGold(amount);
    ReportMediator::ReportGoldItemAdd(amount, Report, false);
    ReportMediator::ReportSigninSuccess(Report, day - 1, day);
    GoldFlight::Start(*this, from, gold_fly_end_Img, gold_Text, amount);
    scope.Start(CloseLater());
}

Routine SignInUI::CloseLater() {
    const InputMask mask;
    co_await RealSeconds(GoldFlight::Landed);
    CloseSelf();
}

}  // namespace Proj_Tavik::UI::MainMenu
