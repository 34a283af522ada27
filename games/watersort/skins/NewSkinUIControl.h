#pragma once
#include "common/timers/Countdown.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/skins/SkinControls.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class NewSkinItem;
class NewSkinUI;
}

/// Pages of the skin screen.
enum class SkinUIPageType : int { CupSkinPage = 1, ComEffSkinPage, BgSkinPage, FoodPage, HeadSkinPage };

struct NewSkinUIData {
    int curTimeCount = 0;          // seconds until the next video for coins
    int64_t lastExitTimeSpan = 0;  // since when they run without the game
    std::vector<int> unlockFoods, alreadyShowFoods;
    std::vector<std::string> recodUnlockFoodDatas;  // "7_2024/3/9": food 7, and the day on which it was collected
    FIELDS(curTimeCount, lastExitTimeSpan, unlockFoods, alreadyShowFoods, recodUnlockFoodDatas)
};
class NewSkinUIManager : public CommonGameModule::CountdownManager<NewSkinUIData, &NewSkinUIData::curTimeCount,
                                                                   &NewSkinUIData::lastExitTimeSpan> {};

/// The skins of all kinds, and what their shop does.
class NewSkinUIControl : public GameFramework::ControlBase<NewSkinUIControl>, public LevelEvents {
public:
    void OnInit() override;
    void OnCoins() override { CheckSkinUnlockRedPoint(); }
    static void RegisterClasses(ClassRegistry& registry);

    CupSkinControl cupSkinControl;
    BgSkinControl bgSkinControl;
    HeadSkinControl headSkinControl;
    HeadFrameSkinControl headFrameSkinControl;
    ComEffectSkinControl comEffectSkinControl;
    NewSkinControl& Of(NewSkinConst::SkinType type);
    const NewSkinControl& Of(NewSkinConst::SkinType type) const {
        return const_cast<NewSkinUIControl*>(this)->Of(type);
    }

    // --- the screen ---
    SkinUIPageType curShowPageType = SkinUIPageType::CupSkinPage;
    SkinUIPageType pageToOpen = SkinUIPageType::CupSkinPage;  // asked for before the screen is there
    bool isNeedShowHeadSkinPage() const;
    bool isNeedShowComEffSkinPage() const;
    bool isNeedShowFoodPage = false;  // goes with the stick mode's home, where foods are found
    bool HasPage(SkinUIPageType page) const;
    /// The kinds that a page sells.
    std::vector<NewSkinConst::SkinType> KindsOf(SkinUIPageType page) const;
    bool isUnlockAllCoinSkin(SkinUIPageType page) const;
    /// No page has a coin skin that is still to be bought.
    bool isUnlockAllCoinSkin() const;
    int curUnlockSkinNum() const;

    /// The kind of that page's next surprise, at whose price it is offered. Null when nothing is left.
    NewSkinControl* NextSurprise(SkinUIPageType page);
    /// Buys it on the page that is shown. False when nothing was bought.
    bool RandomUnlockOneCoinSkin(const NewSkinControl::Got& show = ShowUnlocked);
    static void ShowUnlocked(const NewSkinConfig& skin);
    /// Whether a skin can be bought now. Without `show` the home screen's mark is told.
    void CheckSkinUnlockRedPoint(const Delegate<bool>& show = {});

    // --- coins for a video, once in a while ---
    int adCanAddCoinNum = 0;
    int CurTimeCount() const { return skinUIManager->curTimeCount; }
    void StartVideoCooldown();

    /// The item whose way to unlock it is read; others hide theirs.
    Ref<UI::MainMenu::NewSkinItem> lastClickItem;
    void HideTaskFlag(const UI::MainMenu::NewSkinItem* except = nullptr);

    // --- foods, collected in levels with sticks ---
    static constexpr int foods = 15;  // from 1 on
    int curSelectFoodIndex = -1;      // looked at last
    std::vector<int>& UnlockFoods() { return skinUIManager->unlockFoods; }
    std::vector<int>& AlreadyShowFoods() { return skinUIManager->alreadyShowFoods; }
    /// The first time counts. What is no part of the collection is passed over: late levels have such food, too.
    void RecordFoodGet(int food);
    /// "2024.03.09"; empty for one that wasn't found.
    std::string FoodDay(int food) const;

private:
    GameFramework::SavedRecord<NewSkinUIManager> skinUIManager;
    CommonGameModule::Countdown cooldown{[this] {
        return GameFramework::AwayCountdown{skinUIManager->curTimeCount, skinUIManager->lastExitTimeSpan};
    }};
    NewSkinConst::SkinType nextSurprise = NewSkinConst::cupSkin;
};

inline NewSkinUIControl& Shop() { return NewSkinUIControl::I(); }

}  // namespace DrombPuzzle
