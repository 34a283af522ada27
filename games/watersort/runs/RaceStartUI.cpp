#include "games/watersort/runs/RaceStartUI.h"

#include "common/players/InventedPlayers.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
bool IsRace() { return Events().raceLevelCtrl->isOpenAcitivityFunc; }
constexpr const char* bigPlainFrame = "jyv_gkll_txkbig";
}  // namespace

// --- one of them ---

void PlayerRaceBigItem::SetData(const RaceJointData& info, int others) {
    reel.Stop();
    imgPLayerBg->SetActive(info.isPlayer && !ProcessControl::I().raceModelNeedFrame);
    texName->SetText(info.Name());
    ShowPortrait(Img_country.Get(), imgFrame.Get(), info.Portrait(), info.Frame(bigPlainFrame));
    Img_country.Object()->SetAnchoredPosition({});
    img_countryTemp01.Object()->SetActive(!info.isPlayer && others > 0);
    if (info.isPlayer || others < 1) return;

    std::vector<RaceJointData> faces;
    for (const std::string& name : CommonGameModule::DrawNames(ConfigMgr::Instance().dicAIName_M, others,
                                                               GameFramework::LangModule::I().LangType())) {
        RaceJointData& face = faces.emplace_back();
        face.infoName = GetAIRandomHeadName() + ";" + name;
        face.imgFramName = GetAIRandomHeadFrameName();
    }
    if (!faces.empty()) faces.insert(faces.end() - 1, info);  // he flashes by before it stops on him
    faces.push_back(info);
    const float height = Img_country.Object()->Size().y, seconds = 0.5f + 0.12f * static_cast<float>(others);
    auto run = [this, faces = std::move(faces), height, shown = -1](float part) mutable {
        const float place = part * static_cast<float>(faces.size() - 1);
        const int first = std::min(static_cast<int>(place), static_cast<int>(faces.size()) - 1);
        const RaceJointData &face = faces[static_cast<size_t>(first)],
                            &next = faces[std::min(static_cast<size_t>(first) + 1, faces.size() - 1)];
        if (std::exchange(shown, first) != first) {
            ShowPortrait(Img_country.Get(), imgFrame.Get(), face.Portrait(), face.Frame(bigPlainFrame));
            ShowPortrait(img_countryTemp01.Get(), nullptr, next.Portrait(), "");
        }
        texName->SetText(faces[static_cast<size_t>(std::lround(place))].Name());
        const float gone = (place - static_cast<float>(first)) * height;
        Img_country.Object()->SetAnchoredPosition({0, -gone});
        img_countryTemp01.Object()->SetAnchoredPosition({0, height - gone});
    };
    run(0);
    reel = Tween::Run(run, seconds);
    reel.SetEase(Ease::OutCubic).Under(this).OnComplete([this] {
        PunchScale(gameObject.Get(), {0.08f, 0.08f, 0}, 0.3f, 3);
    });
}

void PlayerRaceBigItem::Recycle() {
    reel.Stop();
    PooledItem::Recycle();
}

// --- the invitation ---

void RaceStartUI::Awake() {
    EventPopUI::Awake();
    AudioCtrl::PlayAudio(SoundId::Notice);
    Events().OpenCompetition().UpdateRaceInfo();
    texTitle->SetText(IsRace() ? LangConfigHelper::Race_Title() : LangConfigHelper::Championship_T());
    AtlasExtension::SetSpriteNew(imgRank.Get(), IsRace() ? "cup-yellow" : "cup-orange", "Prizes");
}

void RaceStartUI::Refresh() {
    const Competition& event = Events().OpenCompetition();
    const int last = Events().raceLevelCtrl->Data().endLevelIndex;
    texLevel.Object()->Parent()->SetActive(IsRace());
    objFacts->ResetLayOut();
    texLevel->SetText(Format(LangConfigHelper::MainFunUI_Level(), last));
    texTip->SetText(IsRace() ? Format(LangConfigHelper::RaceStart_Tip(), last)
                             : LangConfigHelper::EndlessTimeCount() +
                                   ExtesionMethod::GetMinSecStr_H(Events().chanpionshipTCtrl->activityTime(), true));
    texCoinNum->SetText(ExtesionMethod::GetAddSignStr(event.Rewards().empty() ? 0 : event.Rewards().front()));
    const int shown = std::min(5, static_cast<int>(event.raceJointDatas.size()));
    raceItems.Fill("ui/mainmenu/items/PlayerRaceBigItem", objPlayer.Get(), shown,
                   [this](PlayerRaceBigItem& item, int place) {
                       ShowPlayer(item, Events().OpenCompetition().raceJointDatas[static_cast<size_t>(place)]);
                   });
}

/// The player stands in the middle.
void RaceStartUI::ShowPlayer(PlayerRaceBigItem& item, const RaceJointData& info) {
    constexpr float Gap = 14;
    constexpr int slots[] = {-2, -1, 1, 2};
    const std::vector<int>& others = Settings().AIRandomNums;
    SceneObject& row = *item.gameObject;
    row.SetAnchoredPosition({});
    if (info.isPlayer) return item.SetData(info, 0);
    row.SetAnchoredPosition({(row.Size().x + Gap) * static_cast<float>(slots[opponents % std::size(slots)]), 0});
    item.SetData(info, opponents < others.size() ? others[opponents] : 0);
    ++opponents;
}

void RaceStartUI::RegisterClickEvents() {
    Leave(btnStart, [] {
        Events().OpenCompetition().StartActivity();
        PlayerProgress::I().SaveSoon();
        Home::I().RefreshEntries();
        if (IsRace()) return Home::I().ShowRaceLevelPro();
        GameFramework::MsgDispatcher::SendMessage(Msg::RefreshChampionTShow);
    });
}

void RaceStartUI::CloseBefore() {
    EventPopUI::CloseBefore();
    raceItems.Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
