#include "games/parking/travel/PostCardUI.h"

#include "engine/canvas/Layouts.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/toolkit/RewardView.h"
#include "games/parking/toolkit/ShrinkToRoom.h"

namespace Proj_Tavik::UI::MainMenu {

void PostcardItem::SetData(int type) {
    typeId = type;
    constexpr const char* titles[] = {"TAVIK.PostCardUI.type_food", "TAVIK.PostCardUI.type_landscape",
                                      "TAVIK.PostCardUI.type_palaces", "TAVIK.PostCardUI.type_landmarks",
                                      "TAVIK.PostCardUI.type_friends"};
    SetText(Txt_type, type >= 0 && type < int(std::size(titles)) ? LangText(titles[type]) : std::string());
    Show(cardTemplate, false);
    for (const auto& [id, row] : Tables().dicPostCard) {
        if (row.type != type) continue;
        NewItem<CardItem>(cardTemplate.Get(), Go_postcard.Get())->SetData(id);
        RewardView{row.rewardID, 1}.ShowIcon(Img_reward.Get());
    }
    ShrinkToRoom(*Go_postcard);
    AddClick(Btn_getReward, [this] {
        if (TravelControl::I().GetStatus(typeId) != GetRewardStatus::UnlockAndNotGet) return;
        AudioMediator::PlayClickAudio();
        TravelControl::I().ClaimReward(typeId);
        StreetSound::Play(StreetSound::Earned);
        PunchScale(Img_reward.Object(), {0.3f, 0.3f, 0}, 0.5f, 4).SetUnscaled();
        RefreshStatus();
    });
    RefreshStatus();
}

void PostcardItem::RefreshStatus() {
    const GetRewardStatus status = TravelControl::I().GetStatus(typeId);
    Show(Img_Lock, status == GetRewardStatus::Lock);
    Show(Img_Getreward, status == GetRewardStatus::UnlockAndGet);
    Show(Rp, status == GetRewardStatus::UnlockAndNotGet);
    Show(Btn_getReward, status == GetRewardStatus::UnlockAndNotGet);
}

void PostCardUI::CloseBefore() {
    Show(gameObject.Get(), false);  // the map stands already
    ParkingScreen::CloseBefore();
}

void PostCardUI::OpenLater() {
    ParkingScreen::OpenLater();
    UIModuleHelp::Close("CarTravelUI");  // not before, or the street would flash up
    OnTap(btn_cancel, [] { UIModuleHelp::Open("CarTravelUI"); });
    Show(itemTemplate, false);
    const std::vector<int> types = TravelControl::I().Types();
    for (int type : types) NewItem<PostcardItem>(itemTemplate.Get(), itemTemplate->Parent())->SetData(type);
    // Opens at the first set whose look isn't his yet.
    const auto next = std::find_if(types.begin(), types.end(), [](int type) {
        return TravelControl::I().GetStatus(type) != GetRewardStatus::UnlockAndGet;
    });
    if (!sets || next == types.end()) return;
    if (auto* list = itemTemplate->Parent()->Get<RowLayout>()) list->Arrange();
    sets->SetVerticalPart(1 - float(next - types.begin()) / float(std::max<size_t>(2, types.size()) - 1));
}

}  // namespace Proj_Tavik::UI::MainMenu
