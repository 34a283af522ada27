#include "games/parking/city/screens/BuildUI.h"

#include "common/statistics/GameStatistics.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/BuildAreaManager.h"
#include "games/parking/city/CitySound.h"
#include "games/parking/city/ModelCameraHelper.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/player/Reports.h"
#include "games/parking/toolkit/TipControl.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
bool CanPay(const DecorateConfig& row) {
    return row.type == FirstArea || Player::PlayerControl::I().CheckVirtrulCurrency(row.price);
}
}  // namespace

const DecorateConfig* BuildUI::Building() const { return BuildAreaManager::BuildingOf(GetArg<int>(0)); }

void BuildUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    AddClick(btnClose, [this] {
        CitySound::Play(CitySound::Closes);
        CloseSelf();
    });
    AddClick(btnBuild, &BuildUI::Build);
}

void BuildUI::Refresh() {
    const AreaConfig* area = Tables().dicArea.Find(GetArg<int>(0));
    const DecorateConfig* row = Building();
    if (!area || !row) return;
    SetText(name, LangText(area->name));
    SetText(cost, ToText(row->price));
    Show(cost, row->type != FirstArea);
    Show(Free, row->type == FirstArea);
    SetText(outPut, Format("+{0}", row->output));
    GameFramework::UIExtension::SetGray(btnBuild.Get(), !CanPay(*row));
    ModelCameraHelper::Instance().GetIcon(*this, icon.Get(), *row);
}

void BuildUI::Build() {
    const DecorateConfig* row = Building();
    if (!row) return CloseSelf();
    if (!CanPay(*row)) return TipControl::I().ShowTip(LangText("WESKAL_GoldNorEnough"));
    ReportMediator::ReportDevelopUnlock("WeskelGameLevelMode", ToText(row->reporeType_2));
    CitySound::Play(CitySound::Bought);
    MsgDispatcher::SendMessage(CityMsg::Build, {row});
    GuideSystem::I().SendClickTarget(group.Get());
    CommonGameModule::GameStatisticsExpansion::AddEventCount(BoughtInCity, 1);
    CloseSelf();
}

void BuildUI::Dispose() {
    ModelCameraHelper::Instance().Dispose();
    MsgDispatcher::SendMessage(CityMsg::FocusOut);
    ParkingScreen::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
