#include "games/watersort/ranking/RankList_insertUI.h"

#include "games/watersort/data/UtilityHelper.h"

namespace DrombPuzzle::UI::MainMenu {

void RankList_insertUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (auto* page = GetArg<SceneObject*>(0)) {
        gameObject->SetParent(page, Keep::Local);
        gameObject->Stretch();
    }
}

void RankList_insertUI::Refresh() {
    const auto* carousel = GetArg<Component*>(1);
    Ranking->Show(carousel ? carousel->Owner() : nullptr);
}

void RankList_insertUI::CloseBefore() {
    BaseUI::CloseBefore();
    if (isInstance) Ranking->Close();
}

}  // namespace DrombPuzzle::UI::MainMenu
