#include "games/watersort/endgames/EndgameSelectUI.h"

#include "framework/core/settings/SDKExtension.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/VideoReward.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
EndgameLevelContrl& Endgames() { return EndgameLevelContrl::I(); }
}

void EndgameSelectUI::Refresh() {
    constexpr int aFrame = 4;
    Endgames().RefreshSelectIndex();
    RefreshSelect();
    const auto show = [this](EndgameLevelItem& item, int place) {
        item.SetData(place + 1);
        item.onClick = [this](int level) { SelectLevel(level); };
        Content->RefreshOneChildLayout(item.gameObject.Get());
    };
    endgameLevelItems.Fill(
        "ui/MainMenu/items/EndgameLevelItem", Content.Object(), Endgames().LevelCount(), show,
        [this] { ScrollToSelectLevel(); }, aFrame);
}

void EndgameSelectUI::RegisterClickEvents() {
    Leave(btnExit);
    AddClick(btnStart, Clicks([this] { StartLevel(); }));
    const auto chosen = [] { return Endgames().CurSelectLevelIndex(); };
    const auto pay = [](int level) {
        Endgames().PayTry(level);
        if (auto* list = UIModule::I().GetLoaded<EndgameSelectUI>()) list->RefreshSelect();  // it may be open again
    };
    BindVideoReward(btnStartAD.Get(), this, {chosen, pay}, [this] { StartLevel(); });
    if (!std::exchange(Endgames().isInGuiding, false)) return;
    Endgames().SetIsComGuide();
    PlayerProgress::I().SaveSoon();
    StartGuide();
}

// --- the list ---

void EndgameSelectUI::SelectLevel(int level) {
    AudioCtrl::PlayAudio(SoundId::Click);
    Endgames().SetCurSelectLevelIndex(level);
    for (const Ref<EndgameLevelItem>& item : endgameLevelItems)
        if (item) item->SetSelect(level);
    RefreshSelect();
}

void EndgameSelectUI::RefreshSelect() {
    const int level = Endgames().CurSelectLevelIndex();
    const bool isCom = Endgames().IsWon(level), isUnlocked = Endgames().IsUnlocked(level),
               isOpen = isUnlocked && !isCom;
    const bool hasVideos = GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo);
    // without videos nobody could try again; a win whose result is still to come isn't another try
    const bool isFree = isOpen && (Endgames().IsFresh(level) || !hasVideos || Endgames().IsUnpaid());
    objStartAD->SetActive(isOpen && !isFree);
    btnStart.Object()->SetActive(isFree);
    texComTip.Object()->SetActive(isCom);
    texLockTip->SetActive(!isCom && !isUnlocked);
    if (const LevelConfig* row = Endgames().dicLevel().Find(level))
        texUnlockTip->SetText(Format(LangConfigHelper::EndgameModelLevelS(), row->unlockLvCon));
}

float GridView::OffsetFor(int selected) const {
    const int visible = perRow * static_cast<int>(viewHeight / std::max(1.f, rowHeight));
    const int all = perRow * ((count + perRow - 1) / perRow);
    if (selected <= visible) return 0;
    if (all < selected + visible) return std::max(0.f, listHeight - viewHeight);
    return static_cast<float>((selected + perRow - 1) / perRow - 1) * (rowHeight + rowGap);
}

void EndgameSelectUI::ScrollToSelectLevel() {
    if (!Content) return;
    SceneObject* list = Content.Object();
    const GridView view{Content->itemRowNum, Endgames().LevelCount(), Content->perItemH,
                        Content->itemGapH,   list->Size().y,          list->Parent()->Size().y};
    list->SetAnchoredPosition({list->AnchoredPosition().x, view.OffsetFor(Endgames().CurSelectLevelIndex())});
}

// --- ways out ---

void EndgameSelectUI::StartLevel() {
    if (std::exchange(isLeaving, true)) return;
    Endgames().EnterModel();
    CloseSelf();
}

void EndgameSelectUI::StartGuide() {
    imgGuideHand->SetActive(true);
    guideTween.Stop();
    guideTween = ScaleTo(imgGuideHand.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(3, Loop::Yoyo).Under(this);
    guideTween.OnComplete([this] { imgGuideHand->SetActive(false); });
}

void EndgameSelectUI::CloseBefore() {
    EventPopUI::CloseBefore();
    endgameLevelItems.Recycle();
    guideTween.Stop();
}

}  // namespace DrombPuzzle::UI::MainMenu
