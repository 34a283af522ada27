#include "games/parking/skins/SkinMall_01UI.h"

#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/GoldFlight.h"

namespace Proj_Tavik::UI::MainMenu {

/// A kind's titles (none: the page has no such part), and its place among the tabs.
struct SkinMall_01UI::Page {
    SkinTP kind;
    const char *state, *title;
    const char* sections[Parts];
    int tab;
};
const SkinMall_01UI::Page SkinMall_01UI::pages[] = {
    {SkinTP::Car, "Car", "2001", {"Activity_ActUnlock", "TAVIK.SkinUI.TaskUnlock", "2005", "2006"}, 1},
    {SkinTP::Env, "Env", "2003", {"Activity_ActUnlock", "TAVIK.SkinUI.TaskUnlock", "2005", nullptr}, 2},
    {SkinTP::Npc, "Npc", "2004", {"Activity_ActUnlock", nullptr, "2008", nullptr}, 3},
    {SkinTP::Trail, "Trail", "2002", {"Activity_ActUnlock", nullptr, "TAVIK.SkinUI.ChestUnlock", "2005"}, 4},
};

namespace {

constexpr int CelebrationEffect = 5;
constexpr int WithdrawnPlace = 3024;   // shown no more
constexpr int OnceOwnedPerson = 4007;  // only to whoever has it
constexpr int Columns = 3;
constexpr float TitleHeight = 100, RowHeight = 210, BelowAll = 200;
constexpr float ScreenWidth = 1080, SlideSeconds = 0.2f;
constexpr int RollSteps = 5;
constexpr float RollStep = 0.2f, ApplySeconds = 0.2f;

int GoldOfAVideo() { return Tables().Constant(ConstantConfig::GoldOfAVideo, 0); }

}  // namespace

const SkinMall_01UI::Page& SkinMall_01UI::PageOf(SkinTP kind) {
    return *std::find_if(std::begin(pages), std::end(pages), [kind](const Page& page) { return page.kind == kind; });
}

// --- opening ---

void SkinMall_01UI::InitializeComponent() {
    LevelCover::InitializeComponent();
    Listen(Msg::OnSelectUnlockSkinID, [this](const Args& args) { OnSelectUnlockSkinID(args[0].As<int>()); });
    AddDown(btn_video_getGold, [this] { tween_btn_video.Pause(); });
    AddUp(btn_video_getGold, [this] { PlayVideoBtnPulse(); });
    Show(block, false);
    UpdateGoldLockShow();
}

void SkinMall_01UI::OpenLater() {
    LevelCover::OpenLater();
    SetText(gold_Text, ToText(User().GetGold()));
    SetText(getGoldText, Format("+{0}", GoldOfAVideo()));
    PlayVideoBtnPulse();
    SetText(title, LangText(PageOf(SkinTP::Car).title));
    AddClick(btn_cancel, &SkinMall_01UI::OnCloseClick);
    AddClick(btn_cars, &SkinMall_01UI::Tab, SkinTP::Car);
    AddClick(btn_trail, &SkinMall_01UI::Tab, SkinTP::Trail);
    AddClick(btn_env, &SkinMall_01UI::Tab, SkinTP::Env);
    AddClick(btn_npc, &SkinMall_01UI::Tab, SkinTP::Npc);
    OnTap(btn_buy, [this] { OnBuyClick(); });
    const auto pay = [] {
        User().AddGold(GoldOfAVideo());
        User().OnSave();
        ReportMediator::ReportGoldItemAdd(GoldOfAVideo(), "VideoGetGold", false);
    };
    OnVideo(
        btn_video_getGold, pay, [this] { ShowVideoGold(); }, true);
    GameManager::StopTime();
    scope.Start(Open());
}

Routine SkinMall_01UI::Open() {
    const InputMask mask;
    ShowSkinPage(true, 0);
    co_await RealSeconds(0.2);
}

// --- pages ---

void SkinMall_01UI::Tab(SkinTP kind) {
    if (isAni || kind == skinTP) return;
    const bool fromLeft = PageOf(skinTP).tab > PageOf(kind).tab;
    skinTP = kind;
    ShowSkinPage(fromLeft, SlideSeconds);
    AudioMediator::PlayClickAudio();
}

/// Without a time the first page stands at once.
void SkinMall_01UI::ShowSkinPage(bool fromLeft, float seconds) {
    ++pageNumber;
    lastItems.insert(lastItems.end(), items.begin(), items.end());
    items.clear();
    isAni = seconds != 0;
    if (isAni) isLeft = !isLeft;
    Panel &to = isLeft ? left : right, &from = isLeft ? right : left;

    const Page& page = PageOf(skinTP);
    SetText(title, LangText(page.title));
    if (gold) FadeTo(gold.Object(), skinTP == SkinTP::Car ? 1.f : 0.f, 0.5f).SetUnscaled();
    if (state_sel) state_sel->SetState(page.state);
    FillPage(to, page);
    ShowBuyButton();
    ShowTabNews();
    Slide(from, to, fromLeft, seconds);
}

/// Else nobody finds what the dot on the level's screen is about.
void SkinMall_01UI::ShowTabNews() {
    const std::pair<SkinTP, const Outlet<Button>*> tabs[] = {
        {SkinTP::Car, &btn_cars}, {SkinTP::Env, &btn_env}, {SkinTP::Npc, &btn_npc}, {SkinTP::Trail, &btn_trail}};
    std::set<int> news;  // kinds
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck)
        if (Skins().HasSkinRedDot(Skins().GetGameSkinDataWithID(id), row)) news.insert(row.skin_tp);
    for (const auto& [kind, tab] : tabs)
        if (*tab) Show(tab->Object()->Find("News"), news.contains(int(kind)));
}

std::optional<SkinMall_01UI::Part> SkinMall_01UI::PartOf(const ISkin& row) const {
    if (row.skin_id == OnceOwnedPerson) return Skins().Has(row.skin_id) ? std::optional(Middle) : std::nullopt;
    const int unlock = row.skin_unlock_tp;
    if (unlock == ISkin::Activity || (unlock == ISkin::Season && ShowsSeasons())) return Upper;
    if (unlock == ISkin::Task) return MiddleUpper;
    if (unlock == ISkin::Chest) return Middle;
    if (skinTP == SkinTP::Trail) return Down;
    if (unlock == ISkin::Gold) return Down;
    if (unlock == ISkin::Free && skinTP == SkinTP::Car) return Down;
    if (unlock < ISkin::Free || unlock > ISkin::LevelsAndVideo || row.skin_id == WithdrawnPlace) return std::nullopt;
    return Middle;
}

void SkinMall_01UI::FillPage(Panel& panel, const Page& page) {
    const int challenges = skinTP == SkinTP::Npc ? Levels().m_challengeLevelDataManager->challengeSuccessCount : 0;
    const int finished = skinTP == SkinTP::Env ? Levels().mlevelDatamanager->GetCumulativeFinish() : 0;
    std::vector<SkinMallItem::Data> rows[Parts];
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck)
        if (row.skin_tp == int(skinTP))
            if (const auto part = PartOf(row)) rows[*part].push_back({row, challenges, finished});

    const UserData& user = User().userData;
    const bool tried = skinTP == SkinTP::Env && user.tryOut_envSkin == 1;
    const int* chosen = keepSkinId.Find(skinTP);
    const int worn = tried ? user.tryOut_tryOutBefore : User().GetUseSkinIDWithSkinType(skinTP);
    const int selected = chosen ? *chosen : worn;
    selectData = nullptr;
    float height = BelowAll;
    for (int part = 0; part < Parts; ++part) {
        const Section& section = panel.sections[part];
        const bool shown = page.sections[part] && !rows[part].empty();
        Show(section.bar, shown);
        Show(section.grid, shown);
        if (!shown) continue;
        SetText(section.title, LangText(page.sections[part]));
        const int lines = (int(rows[part].size()) + Columns - 1) / Columns;
        const float gridHeight = float(lines) * RowHeight + float(lines - 1) * RowGap();
        section.grid->SetHeight(gridHeight);
        height += TitleHeight + gridHeight;
        FillSection(section, rows[part], selected);
    }
    panel.content->SetHeight(height);
}

/// The cells come from a pool, some of them later.
void SkinMall_01UI::FillSection(const Section& section, const std::vector<SkinMallItem::Data>& rows, int selected) {
    for (int i = 0; i < int(rows.size()); ++i)
        Skins().GetSkinItemMall(i, [this, self = Ref(this), grid = Ref(section.grid.Get()), row = rows[size_t(i)],
                                    selected, page = pageNumber](int, SceneObject* cell) {
            if (!self || m_isDispose || page != pageNumber || !grid) return Skins().RecycleSkinItemMall(cell);
            cell->SetParent(grid.Get(), Keep::Local);
            SkinMallItem* item = MakeItem(cell);
            item->OnRenderer(row);
            items.emplace_back(item);
            if (item->SkinId() == selected) Select(item);
        });
}

void SkinMall_01UI::Slide(Panel& from, Panel& to, bool fromLeft, float seconds) {
    SceneObject *coming = to.view.Object(), *going = from.view.Object();
    if (!coming || !going) return;
    for (SceneObject* panel : {coming, going}) Tween::StopAll(panel);
    to.view->StopMovement();
    to.view->SetVerticalPart(1);
    if (seconds == 0) return;
    const float side = fromLeft ? -1 : 1;
    coming->SetAnchoredPosition({going->AnchoredPosition().x + side * ScreenWidth, going->AnchoredPosition().y});
    MoveAnchoredAxisTo(going, Axis::X, -side * ScreenWidth, seconds).SetUnscaled();
    MoveAnchoredAxisTo(coming, Axis::X, 0, seconds).SetUnscaled().OnComplete([this] {
        RecycleLastPageItems();
        isAni = false;
    });
}

void SkinMall_01UI::RecycleLastPageItems() {
    EffectModule::I().Close(std::exchange(celebration, 0));  // it hangs on a cell
    for (const auto& item : std::exchange(lastItems, {})) {
        if (!item || !item->gameObject || !Levels().skinDataManager) continue;  // the game ends, and its pools with it
        SceneObject* cell = item->gameObject.Get();
        item->LetGo();
        Skins().RecycleSkinItemMall(cell);
    }
}

// --- choosing ---

void SkinMall_01UI::OnSelectUnlockSkinID(int skinId) {
    const ISkin* skin = Tables().Skin(skinId);
    if (!skin) return;
    const auto kind = SkinTP(skin->skin_tp);  // its page may be on the way out
    if (skinId != User().GetUseSkinIDWithSkinType(kind))
        keepSkinId.Put(kind, skinId);
    else
        keepSkinId.Remove(kind);
    GameSkinData record = Skins().GetGameSkinDataWithID(skinId);
    if (record.RP_status != 1) {
        record.RP_status = 1;
        Skins().SaveSkinData(record);
        ShowTabNews();
    }
    SkinMallItem* item = Find(skinId);
    if (!item) return;
    Select(item);
    item->OnGoldUnlock();
}

SkinMallItem* SkinMall_01UI::Find(int skinId) const {
    for (const auto& item : items)
        if (item && item->SkinId() == skinId) return item.Get();
    return nullptr;
}

void SkinMall_01UI::Select(SkinMallItem* item) {
    if (selectData) selectData->OnDeSelect();
    selectData = item;
    if (item) item->OnSelect();
}

// --- a car by luck, for gold ---

/// The more cars the player has bought, the dearer is the next one.
void SkinMall_01UI::UpdateGoldLockShow() {
    gold_lock_car_skins.clear();
    int owned = 0;
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck) {
        if (row.skin_tp != int(SkinTP::Car) || row.skin_unlock_tp != ISkin::Gold) continue;
        if (Skins().GetGameSkinDataWithID(id).get_status != GameSkinData::Missing)
            ++owned;
        else
            gold_lock_car_skins.push_back(id);
    }
    const auto& prices = Tables().dicSkinMallUnlockGold;
    CLog::Log(Format("UpdateGoldLockShow,unlockCount:{0},Keys.Count:{1}", owned, prices.Count()));
    const SkinMallUnlockGoldConfig* price = prices.Find(std::min(owned + 1, int(prices.Count())));
    if (!price) gold_lock_car_skins.clear();  // what has no price isn't sold
    goldUnlockSpend = price ? price->unlock_gold : 0;
    SetText(buyText, ToText(goldUnlockSpend));
    ShowBuyButton();
}

void SkinMall_01UI::ShowBuyButton() {
    const bool affordable = !gold_lock_car_skins.empty() && User().GetGold() >= goldUnlockSpend;
    SetBuyState(affordable);
    BtnRpShow(affordable && skinTP == SkinTP::Car);
    Show(btn_buy, skinTP == SkinTP::Car);
    Show(btn_video_getGold, skinTP == SkinTP::Car);
}

void SkinMall_01UI::OnBuyClick() {
    if (gold_lock_car_skins.empty()) return MsgDispatcher::SendMessage(Msg::ShowMsg, {LangText("TAVIK.SkinAllUnlock")});
    if (User().GetGold() < goldUnlockSpend) return MsgDispatcher::SendMessage(Msg::ShowMsg, {LangText("1045")});
    scope.Start(PlayRandomRoll());
}

/// The frame hops over the cars; which one it will be is drawn at the end.
Routine SkinMall_01UI::PlayRandomRoll() {
    const InputMask mask;
    for (int step = 0; step < RollSteps; ++step) {
        co_await RealSeconds(RollStep);
        const int skinId = RandomHelper::Random(gold_lock_car_skins);
        CLog::Log(Format("随机选中皮肤ID:{0}", skinId));
        Select(Find(skinId));
        ScrollTo(skinId);
        StreetSound::Play(StreetSound::Countdown);
    }
    BuyRandomGoldSkin();
}

void SkinMall_01UI::BuyRandomGoldSkin() {
    const int price = goldUnlockSpend, skinId = RandomHelper::Random(gold_lock_car_skins);
    if (!User().SpendGold(price)) return;
    ReportMediator::ReportGoldItemCost(price, "buy_skin");
    SetText(gold_Text, ToText(User().GetGold()));
    Skins().Give(skinId);
    UpdateGoldLockShow();
    ScrollTo(skinId);
    OnSelectUnlockSkinID(skinId);
    StreetSound::Play(StreetSound::Earned);
    EffectModule::I().Close(std::exchange(celebration, 0));
    if (const SkinMallItem* item = Find(skinId))
        celebration = EffectModule::I().Show(CelebrationEffect, item->gameObject.Get());
}

/// To the middle of the view.
void SkinMall_01UI::ScrollTo(int skinId) {
    const Panel& panel = isLeft ? left : right;
    const SkinMallItem* item = Find(skinId);
    if (!item || !item->gameObject || !panel.view) return;
    const SceneObject& content = *panel.content;
    const float view = panel.view.Object()->Size().y, room = content.Size().y - view;
    const float below = content.ToLocal(item->gameObject->Position()).y - content.Area().y;
    if (room > 0) panel.view->SetVerticalPart(std::clamp((below - view / 2) / room, 0.f, 1.f));
}

// --- gold for a video ---

void SkinMall_01UI::ShowVideoGold() {
    GoldFlight::Start(*this, flyGoldStart.Get(), flyGoldEnd, gold_Text, GoldOfAVideo());
    ShowBuyButton();
}

void SkinMall_01UI::PlayVideoBtnPulse() {
    if (tween_btn_video.Alive()) return tween_btn_video.Restart();
    if (btn_video_getGold)
        tween_btn_video = ScaleTo(btn_video_getGold.Object(), {1.2f, 1.2f, 1}, 1)
                              .SetEase(Ease::InOutSine)
                              .SetLoops(-1, Loop::Yoyo)
                              .SetRest(12)
                              .SetUnscaled();
}

void SkinMall_01UI::SetBuyState(bool affordable) {
    UIExtension::SetSprite(btn_buy ? btn_buy.Object()->Get<Image>() : nullptr,
                           affordable ? "yelm_ btn_huangda" : "yelm_tz_btn_huixiao btn", "uitupian");
    UIExtension::SetSprite(Icon_buy.Get(), affordable ? "yelm_jinbi" : "yelm_jinbi_h", "gamemain");
}

void SkinMall_01UI::BtnRpShow(bool shown) {
    if (rp_unlock_gold) rp_unlock_gold->SetAlpha(0);  // as with the rows, the effect stands for it
    if (shown && effctId == -1) effctId = EffectModule::I().Show(RedDotEffect, rp_unlock_gold.Object());
    if (!shown && effctId != -1) EffectModule::I().Close(std::exchange(effctId, -1));
}

// --- closing ---

/// The street changes its looks one after the other behind the screen.
void SkinMall_01UI::OnCloseClick() {
    AudioMediator::PlayClickAudio();
    Show(block, true);
    CLog::Log(Format("keepSkinId:{0}", keepSkinId.Count()));
    Keys().isChangeSkin = keepSkinId.Has(SkinTP::Car);
    for (const auto& [kind, skinId] : keepSkinId) User().SetUseSkinIDWithSkinType(kind, skinId);
    Tween::Call([this] { FinishClose(); }, ApplySeconds * float(keepSkinId.Count())).SetUnscaled().Under(scope);
}

void SkinMall_01UI::FinishClose() {
    keepSkinId.Clear();
    MsgDispatcher::SendMessage(Msg::UpdateSkinMallRP);
    if (Keys().IsCollecting() && Keys().isChangeSkin) {
        Keys().SetKeyPosition();
        CLog::Log("setkeypos");
    }
    CloseSelf();
}

void SkinMall_01UI::CloseBefore() {
    LevelCover::CloseBefore();
    BtnRpShow(false);
}

void SkinMall_01UI::Dispose() {
    MsgDispatcher::SendMessage(Msg::SkinItem_CloseEffect);
    lastItems.insert(lastItems.end(), items.begin(), items.end());
    RecycleLastPageItems();
    LevelCover::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
