#include "games/watersort/calendar/DairlyLevelItem.h"

#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
const Color otherColor = Color::Hex(0x8A6A4A);
}  // namespace

void DairlyLevelItem::Awake() { AddClick(imgGiftCloseIcon, &DairlyLevelItem::OnClickGift); }

void DairlyLevelItem::SetData(int stage, bool, int number) {
    levelIndex = stage;
    boxIndex = number;
    ShowRewardInfo(false);
    RefreshProShow();
}

bool DairlyLevelItem::IsWaiting() const { return Contains(Days().WaitGetRewardLevels(), levelIndex); }

void DairlyLevelItem::RefreshProShow() {
    const int progress = Days().GetCurShowLevelPro();
    const bool roundIsOver = progress >= Days().maxShowPro() && !Days().CurLevelIsCom();  // a new one begins today
    isCur = !roundIsOver && progress >= levelIndex;
    isCom = isCur && !IsWaiting();
    rewardDatas.clear();
    if (!isCom && Days().everyChallRDsystem)
        rewardDatas = Days().everyChallRDsystem->RefreshRewardDatas(Args::Of(levelIndex));
    ShowBoxIcons();
    RefreshLook();
}

void DairlyLevelItem::ShowBoxIcons() {
    constexpr const char* colours[] = {"orange", "blue", "purple"};
    const std::string colour = colours[static_cast<size_t>(boxIndex + 2) % 3];
    AtlasExtension::SetSpriteNew(imgGiftCloseIcon.Get(), "chest-" + colour, "Prizes");
    AtlasExtension::SetSpriteNew(imgGiftOpenIcon.Get(), "chest-open-" + colour, "Prizes");
    const bool waits = IsWaiting();
    LigEffObj->SetActive(waits);
    ready.Stop();
    SceneObject* box = imgGiftCloseIcon.Object();
    box->SetLocalEuler({});
    if (waits)  // it wants to be opened
        ready = PunchRotation(box, {0, 0, 9}, 0.6f, 6).SetDelay(0.9f).SetLoops(-1).SetRest().Under(this);
}

void DairlyLevelItem::RefreshLook() {
    texIndex->SetText(std::to_string(levelIndex));
    imgGiftCloseIcon.Object()->SetActive(!isCom);
    imgGiftOpenIcon.Object()->SetActive(isCom);
    imgSelect.Object()->SetActive(isCom || isCur);
    texIndex->SetColor(isCom || isCur ? Color() : otherColor);
}

void DairlyLevelItem::OnClickGift() {
    if (rewardDatas.empty()) return;
    if (IsWaiting()) return TakeReward();
    AudioCtrl::PlayAudio(SoundId::Click);
    ShowRewardInfo(!objReward->ActiveSelf());
}

void DairlyLevelItem::TakeReward() {
    std::erase(Days().WaitGetRewardLevels(), levelIndex);
    AudioCtrl::PlayAudio(SoundId::Click);  // the window of the reward has its jingle
    RewardSystem<ComRewardData>::GetRewards(rewardDatas, {.coins = true, .window = true});
    PlayerProgress::I().SaveSoon();  // with the chest that is empty now
    isCom = isCur = true;
    rewardDatas.clear();
    ShowBoxIcons();
    RefreshLook();
    ShowRewardInfo(false);
    Home::I().RefreshEntries();
}

void DairlyLevelItem::ShowRewardInfo(bool show) {
    constexpr float Gap = 18;
    RewardShower* const places[] = {objRewardIcon01.Get(), objRewardIcon02.Get()};
    if (show && rewardDatas.size() > std::size(places)) return;
    objReward->SetActive(show);
    if (!show) return;
    const bool several = rewardDatas.size() > 1;
    float width = several ? 14 : 20;
    for (size_t i = 0; i < std::size(places); ++i) {
        SceneObject* place = places[i]->Owner();
        place->SetActive(i < rewardDatas.size());
        if (i >= rewardDatas.size()) continue;
        const float own = places[i]->ShowReward(rewardDatas[i]);
        place->SetAnchoredPosition({width, 0});
        width += static_cast<float>(i + 1) * Gap + own;
    }
    objReward->SetWidth(several ? width - 10 : width);
    Chests().RefreshOtherPreShow(levelIndex);
}

void DairlyLevelItem::Recycle() {
    ready.Stop();
    ShowRewardInfo(false);
}

}  // namespace DrombPuzzle::UI::MainMenu
