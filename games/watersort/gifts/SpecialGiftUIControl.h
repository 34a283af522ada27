#pragma once
#include "common/timers/Countdown.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

namespace UI::MainMenu {
class SpecialGiftPropItem;
}

struct SpecialGiftUIData {
    int curTimeCount = 0;                                            // seconds left of the offer
    int64_t lastTimeSpan = 0;                                        // when the player left while it ran
    int64_t startTimeSpan = 0;                                       // when the last one began; 0: there was none
    int rePlayTime = 0;                                              // restarts of the newest level
    SpecialGiftConfig specialGiftConfig_coin, specialGiftConfig_Ad;  // this player's packs
    int startLevel = 0;                                              // from which the next offer comes
    int startLimitLevel = 0;                                         // from which one may come for restarts
    bool isStart = false, isSellOut1 = false, isSellOut2 = false;    // it runs; the packs are taken
    bool isActiveLevel = false;                                      // one came for restarts of this level
    FIELDS(curTimeCount, lastTimeSpan, startTimeSpan, rePlayTime, specialGiftConfig_coin, specialGiftConfig_Ad,
           startLevel, startLimitLevel, isStart, isSellOut1, isSellOut2, isActiveLevel)
};

class SpecialGiftUIManager
    : public CommonGameModule::CountdownManager<SpecialGiftUIData, &SpecialGiftUIData::curTimeCount,
                                                &SpecialGiftUIData::lastTimeSpan> {
public:
    void UpdateDataCallBack(const std::string& json) override;
};

enum class SpecialGiftType : int { coinGift = 1, AdGift = 2 };

/// Two packs of props for a day: one for coins, one for a video. They come every few levels, and to whoever is stuck.
class SpecialGiftUIControl : public GameFramework::ControlBase<SpecialGiftUIControl>, public LevelEvents {
public:
    void OnInit() override;
    void OnNewLevel() override;
    void OnTryLost() override { ++dataManager->rePlayTime; }
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    /// Begins an offer where one is due. The home screen asks when it shows its entries.
    void CheckActivity();
    bool isStart() const { return dataManager->isStart; }
    int CurTimeCount() const { return dataManager->curTimeCount; }
    int GiftPrice() const { return dataManager->specialGiftConfig_coin.GiftPrice; }
    bool IsSellOut(SpecialGiftType pack) const {
        return pack == SpecialGiftType::coinGift ? dataManager->isSellOut1 : dataManager->isSellOut2;
    }
    int RePlayTime() const { return dataManager->rePlayTime; }

    // --- the packs ---
    void LoadSpecialGift(SceneObject* parent, SpecialGiftType pack);
    /// Takes the price and hands the pack out, both in one save. False with too few coins, and for a taken pack.
    bool BuyCoinProp(Vec3 flyTo);
    /// After a video.
    void GetAdProp(Vec3 flyTo) { HandOut(SpecialGiftType::AdGift, flyTo); }
    void Recycle();

private:
    /// Those that fly first, then those that stay in their places.
    using Tiles = UI::MainMenu::PooledItems<UI::MainMenu::SpecialGiftPropItem>;
    const SpecialGiftConfig& Row(SpecialGiftType pack) const;
    Tiles& TilesOf(SpecialGiftType pack) { return pack == SpecialGiftType::coinGift ? coinTiles : adTiles; }
    void StartSpecialGift();
    void End();
    void HandOut(SpecialGiftType pack, Vec3 flyTo);
    void CheckSellOut();

    GameFramework::SavedRecord<SpecialGiftUIManager> dataManager;
    Tiles coinTiles, adTiles;
    CommonGameModule::Countdown time{[this] {
        return GameFramework::AwayCountdown{dataManager->curTimeCount, dataManager->lastTimeSpan};
    }};
};

}  // namespace DrombPuzzle
