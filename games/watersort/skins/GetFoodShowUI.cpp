#include "games/watersort/skins/GetFoodShowUI.h"

#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

void GetFoodShowUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    imgNew->SetActive(GetArg<bool>(1));
    AddClick(btnBack, Clicks([this] { CloseSelf(); }));
    AddClick(MaskImg, &GetFoodShowUI::CloseSelf);
}

void GetFoodShowUI::Refresh() {
    const int food = GetArg<int>(0);
    const std::string number = ExtesionMethod::IntToString(food, true);
    texName->SetText(GameFramework::LangText("PickItemName" + number));
    texGetData->SetText(Format(LangConfigHelper::ModelUnlock_title(), Shop().FoodDay(food)));
    imgIcon->SetAlpha(0);  // until it has come
    GameServices::I().loadSpriteCtrl.SetSprite("Food/" + number + ".png", {this, [this](Sprite* sprite) {
                                                                               if (!imgIcon) return;
                                                                               imgIcon->SetSprite(sprite);
                                                                               imgIcon->SetAlpha(1);
                                                                           }});
}

}  // namespace DrombPuzzle::UI::MainMenu
