#include "games/parking/city/screens/DecorateUI.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/AppHooks.h"
#include "games/parking/city/ArrowTarget.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/player/Reports.h"
#include "games/parking/toolkit/TipControl.h"
#include "shell/widgets/LetRest.h"

namespace Proj_Tavik::UI::MainMenu {

// --- something for sale ---

void DecorateItem::InitializeComponent() {
    BaseItem::InitializeComponent();
    AddClick(btnGoldBuy, &DecorateItem::OnGoldBuyClick);
    AddClick(btnCantAdBuy, [this] { OnCantAdBuyClick(); });
    if (!btnAdBuy) return;
    GameFramework::SDKExtension::BindFunctionBtn(GameFramework::SDKOpenFunction::AdsVideo, {btnAdBuy.Get()});
    btnAdBuy->AddVideoBtnEvent({this, [this](bool starts) {
                                    if (starts && videoRuns) videoRuns(true);
                                }});
    const auto buy = [](int id) {
        const DecorateConfig* bought = BuildAreaManager::FindDecorateConfig(id);
        if (bought) MsgDispatcher::SendMessage(CityMsg::AddDecorate, {bought});
        ReportControl::ReportEvent(Format("Day0_Gear_Click_{0}", id));
    };
    BindVideoReward(btnAdBuy.Get(), this, {[this] { return offered.decorateId; }, buy});
    btnAdBuy->AddVideoPlayCallBack({this, [this] {
                                        if (const auto over = videoRuns) over(false);
                                    }});
}

void DecorateItem::SetData(const DecorateSingData& data, bool canBeGuided) {
    offered = data;
    row = BuildAreaManager::FindDecorateConfig(data.decorateId);
    guided = canBeGuided;
}

/// A present costs nothing, whatever its row says.
bool DecorateItem::CanPay() const {
    return row->id == DecorateManager::GuideDecoration || Player::PlayerControl::I().CheckVirtrulCurrency(row->price);
}
bool DecorateItem::IsOwned() const {
    const BuildAreaItemData* area = BuildAreaControl::I().Area(row->type);
    return !area || area->Has(row->id);
}

void DecorateItem::Refresh() {
    if (!row) return;
    // All rows come from one template: only this one is the guide's.
    if (auto* target = gameObject->Get<GuideArrowTargetUI>(); target && !guided) target->id = -1;
    SetText(name, LangText(row->name));
    SetText(output, Format("+{0}", row->output));
    GameFramework::UIExtension::SetGray(btnGoldBuy.Get(), !CanPay());
    const bool forVideo = offered.buyType == BuyType::AD, isPresent = row->id == DecorateManager::GuideDecoration;
    GameFramework::Show(btnGoldBuy, !forVideo);
    const bool hasVideos = GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo);
    GameFramework::Show(btnAdParent, forVideo && hasVideos);
    GameFramework::Show(btnCantAdBuy, forVideo && !hasVideos);
    if (forVideo) ReportControl::ReportEvent(Format("Day0_Gear_Show_{0}", row->id));
    SetText(cost, ToText(row->price));
    GameFramework::Show(cost, !isPresent);
    GameFramework::Show(Free, isPresent);
    ModelCameraHelper::Instance().GetIcon(*this, icon.Get(), *row);
}

void DecorateItem::OnGoldBuyClick() {
    if (!row || offered.buyType != BuyType::Gold || IsOwned()) return;
    if (!CanPay()) return TipControl::I().ShowTip(LangText("WESKAL_GoldNorEnough"));
    const DecorateConfig* bought = row;  // the row goes with the purchase
    SceneObject* pressed = gameObject.Get();
    GuideSystem::I().SendClickTarget(pressed);
    CitySound::Play(CitySound::Bought);
    if (bought->id != DecorateManager::GuideDecoration)
        Player::PlayerControl::I().ConsumeVirtrulCurrency(bought->price);
    MsgDispatcher::SendMessage(CityMsg::AddDecorate, {bought});
    CommonGameModule::GameStatisticsExpansion::AddEventCount(BoughtInCity, 1);
}

void DecorateItem::OnCantAdBuyClick() const {
    TipControl::I().ShowTip(GameFramework::appHooks.frameworkText("Sdk_NoAdsTips"));
}

void DecorateItem::Dispose() {
    ModelCameraHelper::Instance().DisposeBySerId(*this);
    BaseItem::Dispose();
}

// --- the shop ---

void DecorateUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    AddClick(btnClose, [this] {
        CitySound::Play(CitySound::Closes);
        CloseSelf();
    });
    Show(DecorateItem, false);
    Listen(CityMsg::OfferSecond, Bind<&DecorateUI::RefreshTimeText>(this));
    Listen(CityMsg::OfferChanged, Bind<&DecorateUI::RefreshItems>(this));
}

void DecorateUI::Refresh() {
    RefreshTimeText();
    RefreshItems();
}

void DecorateUI::RefreshTimeText() {
    SetText(RefreshTime, LangText("WESKAL_DecorateUI_RefreshTime",
                                  GameFramework::TimeHelper::ToHHMMSS(DecorateControl::I().lastTime())));
}

/// What a video is being watched for stays until it has ended.
void DecorateUI::RefreshItems() {
    if (videoRuns) {
        changedMeanwhile = true;
        return;
    }
    if (!items.empty()) LetRest(layout.Get());
    GameFramework::UIExtension::Dispose(items);
    bool guideTaken = false, tooDear = false;
    const auto offer = DecorateControl::I().GetDecorateItemData(AreaId()).decorateSingDatas;
    for (const DecorateSingData& each : offer) {
        const auto* row = BuildAreaManager::FindDecorateConfig(each.decorateId);
        if (!row) continue;
        auto* item = GameFramework::NewItem<MainMenu::DecorateItem>(DecorateItem.Get(), layout.Get());
        item->videoRuns = scope.Guard([this](bool runs) {
            videoRuns = runs;
            if (!runs && std::exchange(changedMeanwhile, false)) RefreshItems();
        });
        const bool forGold = each.buyType == BuyType::Gold;
        item->SetData(each, forGold && !guideTaken);
        guideTaken |= forGold;
        items.emplace_back(item);
        item->Refresh();
        tooDear |= !Player::PlayerControl::I().CheckVirtrulCurrency(row->price);
    }
    Show(Empty, items.empty());
    if (tooDear) MsgDispatcher::SendMessage(CityMsg::TooDear, {true, AreaId()});
}

void DecorateUI::Dispose() {
    GameFramework::UIExtension::Dispose(items);
    ModelCameraHelper::Instance().Dispose();
    MsgDispatcher::SendMessage(CityMsg::FocusOut);
    ParkingScreen::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
