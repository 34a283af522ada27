#include "games/watersort/runs/RaceTrack.h"

#include "games/watersort/home/Home.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/runs/ActivityLevelFactory.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
constexpr const char* plainFrame = "jyv_gkll_txksmall_held";
}

void PlayerRaceItem::SetData(const RaceJointData& info) {
    constexpr Color Badges[] = {Color::Hex(0xffb81f), Color::Hex(0x93a3b8), Color::Hex(0xe07f35), Color::Hex(0x3f9be8)};
    infoName = info.infoName;
    imgName->SetActive(info.isPlayer);
    ShowPortrait(Img_country.Get(), imgFrame.Get(), info.Portrait(), info.Frame(plainFrame));
    texRank->SetText(std::to_string(info.raceRank));
    Img_rank->SetColor(Badges[std::min(static_cast<size_t>(std::max(1, info.raceRank)), std::size(Badges)) - 1]);
}

void PlayerRaceItem::MoveTo(float height, float delay) {
    move.Stop();
    if (gameObject->AnchoredPosition().y != height)
        move = MoveAnchoredTo(gameObject.Get(), {0, height}, 0.7f).SetEase(Ease::InOutQuad).SetDelay(delay);
}

void RaceTrack::OnEnabled() {
    standings.clear();
    Refresh();
    timer.AddTimeCount({}, Bind<&RaceTrack::Refresh>(this));
}

PlayerRaceItem* RaceTrack::FaceOf(const RaceJointData& one) const {
    for (const Ref<PlayerRaceItem>& face : playerRaceItems)
        if (face->infoName == one.infoName) return face.Get();
    return nullptr;
}

void RaceTrack::Refresh() {
    constexpr float Behind = 44;  // those who are level look out from behind each other
    RaceLevelCtrl& race = *Events().raceLevelCtrl;
    const std::vector<RaceJointData>& all = race.raceJointDatas;
    std::string now;
    for (const RaceJointData& one : all) now += one.DataToStr() + one.Frame(plainFrame) + "|";
    if (std::exchange(standings, now) == now) return;

    const bool isOther = std::any_of(all.begin(), all.end(), [this](auto& one) { return !FaceOf(one); });
    while (playerRaceItems.size() < all.size()) {
        playerRaceItems.push_back(GameFramework::NewItem<PlayerRaceItem>(Owner()->Child(0), Owner()));
        playerRaceItems.back()->gameObject->SetActive(true);
    }
    for (size_t place = all.size(); place-- > 0;) {  // the best one in front
        const RaceJointData& one = all[place];
        PlayerRaceItem& face = isOther ? *playerRaceItems[place] : *FaceOf(one);
        face.SetData(one);
        face.gameObject->SetLast();
        const auto ahead = std::count_if(all.begin(), all.begin() + static_cast<ptrdiff_t>(place),
                                         [&](const RaceJointData& other) { return other.racePro == one.racePro; });
        const float start = Behind * static_cast<float>(all.size() - 1),
                    way = Owner()->Size().y - face.gameObject->Size().y - start;
        const float height = start + way * race.PartOf(one) - Behind * static_cast<float>(ahead);
        const bool hasWon = isOther && one.isPlayer && one.racePro > 0 && Home::I().isPassLevelBack;
        if (isOther)
            face.gameObject->SetAnchoredPosition(
                {0, hasWon ? height - way / static_cast<float>(race.curRaceLen()) : height});
        face.MoveTo(height, hasWon ? 1 : 0);  // he sees himself get on
    }
}

}  // namespace DrombPuzzle::UI::MainMenu
