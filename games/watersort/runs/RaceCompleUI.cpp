#include "games/watersort/runs/RaceCompleUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/tasks/TaskControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
Competition& Event() { return Events().OpenCompetition(); }
}  // namespace

void RaceCompleUI::Awake() {
    EventPopUI::Awake();
    const bool isRace = Events().raceLevelCtrl->isOpenAcitivityFunc;
    objChampionshipGet->SetActive(!isRace);
    texGetNum->SetText(ExtesionMethod::GetMulSignCoinStr(Event().Player().racePro));
    texTitle->SetText(isRace ? LangConfigHelper::Race_Title() : LangConfigHelper::Championship_T());
    ShowRank(Event().Player().raceRank);
    Event().Finish();
    PlayerProgress::I().SaveSoon();
    Home::I().RefreshEntries();
}

void RaceCompleSucUI::ShowRank(int rank) {
    constexpr const char* cups[] = {"cup-yellow", "cup-grey", "cup-orange"};
    constexpr const char* chests[] = {"chest-open-purple", "chest-open-blue", "chest-open-orange"};
    const int shown = std::clamp(rank, 1, 3), coins = Event().PlayerReward();
    const auto place = static_cast<size_t>(shown) - 1;
    if (shown == 1) TaskControl::I().SetGetRaceFirst(TaskControl::I().GetRaceFirst() + 1);
    texTitle->SetText(GameFramework::LangText("Race_Place" + std::to_string(shown)));
    AtlasExtension::SetSpriteNew(imgRank.Get(), cups[place], "Prizes");
    AtlasExtension::SetSpriteNew(imgCoinIcon.Get(), chests[place], "Prizes");
    texCoin->SetText(ExtesionMethod::GetAddSignStr(coins));
    CountCoins();
    PlayerProgress::I().AddCoin(coins);
    AudioCtrl::PlayAudio(SoundId::Reward);
}

void RaceCompleFailUI::ShowRank(int rank) {
    texRank->SetText(std::to_string(rank));
    AudioCtrl::PlayAudio(SoundId::Lose);
}

}  // namespace DrombPuzzle::UI::MainMenu
