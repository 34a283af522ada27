#include "games/parking/skins/SkinMallItem.h"

#include "framework/data/effects/EffectModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"

namespace Proj_Tavik::UI::MainMenu {

void SkinMallItem::InitializeComponent() {
    ParkingItem::InitializeComponent();
    AddClick(btn_click, &SkinMallItem::OnItemClick);
    OnVideo(btn_video, {[this] { return SkinId(); }, &GiveForVideo}, [this] { OnUnlocked(); });
    Listen(Msg::SkinItem_CloseEffect, [this] { ShowRedDot(false); });
}

void SkinMallItem::LetGo() {
    ShowRedDot(false);
    ParkingItem::LetGo();
}

// --- what is shown ---

std::pair<int, int> SkinMallItem::Progress() const {
    const ISkin& row = data.config;
    const int now = row.skin_unlock_tp == ISkin::Level ? Levels().GetlevelID() - 1 : data.challengeSuccessCount;
    return {now, row.skin_unlock_condition};
}

bool SkinMallItem::Reached() const {
    const auto [now, needed] = Progress();
    return gameSkinData.get_status == GameSkinData::Got || now >= needed;
}

void SkinMallItem::OnRenderer(const Data& shown) {
    data = shown;
    const ISkin& row = data.config;
    gameSkinData = Skins().GetGameSkinDataWithID(row.skin_id);
    UIExtension::SetSprite(Icon.Get(), row.skin_icon, row.skin_iconAtlas);

    const bool missing = gameSkinData.get_status == GameSkinData::Missing;
    const bool waits =
        row.skin_unlock_tp == ISkin::LevelsAndVideo && gameSkinData.get_status == GameSkinData::WaitsForVideo;
    const bool counts = row.skin_unlock_tp == ISkin::Level || row.skin_unlock_tp == ISkin::Challenges;
    const bool unseen = gameSkinData.RP_status == 0;
    const bool underWay = counts && !Reached();
    const bool locked = counts ? underWay : missing && row.skin_unlock_tp != ISkin::Free;
    const bool news = counts ? !underWay && unseen : row.skin_unlock_tp == ISkin::Gold ? !missing && unseen : waits;

    ShowRedDot(news);
    Show(unlock_progress_di, underWay);
    Show(Trophy, row.skin_unlock_tp == ISkin::Challenges);
    const auto [now, needed] = Progress();
    SetText(unlock_progress, underWay ? Format("{0}/{1}", now, needed) : std::string());
    Show(lockImg, locked);
    if (locked && lockImg) lockImg->SetState(counts ? "lock1" : "lock2");
    Show(objVideoBtn, waits);
    if (waits && btn_video) btn_video->VideoBtnShow(true);
    Show(sel_img, false);
}

void SkinMallItem::OnSelect() {
    Show(sel_img, true);
    CLog::Log(Format("展示皮肤模型：{0}:{1}", data.config.skin_tp, data.config.showResId));
}

void SkinMallItem::OnGoldUnlock() {
    Show(unlock_progress_di, false);
    SetText(unlock_progress, {});
    Show(lockImg, false);
    Show(objVideoBtn, false);
}

/// An effect; the picture that the newer layout shows is only its place.
void SkinMallItem::ShowRedDot(bool shown) {
    if (RP) RP->SetAlpha(0);
    Show(RP, true);
    if (rpEffectId != -1) EffectModule::I().Close(std::exchange(rpEffectId, -1));
    if (shown) rpEffectId = EffectModule::I().Show(RedDotEffect, RP.Object());
}

// --- what a tap does ---

bool SkinMallItem::CanSelect() const {
    switch (data.config.skin_unlock_tp) {
        case ISkin::Free: return true;
        case ISkin::Level:
        case ISkin::Challenges: return Reached();
        default: return Skins().Has(SkinId());  // it may have been bought since it was drawn
    }
}

void SkinMallItem::OnItemClick() {
    if (!CanSelect()) return;
    AudioMediator::PlayClickAudio();
    CLog::Log(Format("点击item:{0}", SkinId()));
    MsgDispatcher::SendMessage(Msg::OnSelectUnlockSkinID, {SkinId()});
    ShowRedDot(false);
}

void SkinMallItem::GiveForVideo(int skin) {
    Skins().Give(skin);
    UserData& user = User().userData;
    if (user.tryOut_envSkin == 1 && user.env_Skin == skin) user.tryOut_envSkin = 0;  // it is his own now
}

void SkinMallItem::OnUnlocked() {
    MsgDispatcher::SendMessage(Msg::OnSelectUnlockSkinID, {SkinId()});
    Show(objVideoBtn, false);
    ShowRedDot(false);
}

}  // namespace Proj_Tavik::UI::MainMenu
