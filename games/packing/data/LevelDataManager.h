#pragma once
#include "framework/data/DataManagerBase.h"

namespace Proj_Sarn {

/// Another model for the things of a group, bought in the shop.
struct SkinData {
    int groupId = 0;
    int itemId = 0;     // of `ShopItemConfig`
    int itemCount = 0;  // levels for which it still holds
    FIELDS(groupId, itemId, itemCount)
};

/// The player's progress.
struct LevelData {
    int CurrentLevel = 1;
    int wonGold = -1;                         // of a level that is won, until its result pays it; -1: none
    bool IsEvaluate = false;                  // was asked for a rating
    OrderedMap<std::string, SkinData> skins;  // by shop item
    bool isShowUserDeal = false;
    int recallCount = 0;
    int curTimeDown = 0;    // seconds left of the running challenge
    int lastTimestamp = 0;  // when the app was last left during one
    FIELDS(CurrentLevel, IsEvaluate, skins, isShowUserDeal, recallCount, curTimeDown, lastTimestamp, wonGold)
};

/// Saved at once when a level is won; everything else comes along with the next save of all managers.
class LevelDataManager : public GameFramework::RecordManager<LevelData> {
public:
    LevelData& GetLevelData() { return data; }
    int CurrentLevel() const { return data.CurrentLevel; }
    bool IsEvaluate() const { return data.IsEvaluate; }
    void SetIsEvaluate(bool asked) { data.IsEvaluate = asked; }
    int RecallCount() const { return data.recallCount; }
    void SetRecallCount(int count) { data.recallCount = count; }
    void SetIsShowUserDeal(bool shown) { data.isShowUserDeal = shown; }

    void UpdateDataCallBack(const std::string& json) override;
    void SetNextLevel() { GMSkipLevel(data.CurrentLevel + 1); }
    /// There is no level before the first.
    void GMSkipLevel(int level);
};

/// Shows whether saving works: its text is always the same.
class TestDataManager : public GameFramework::DataManagerBase {
public:
    void OnInit() override;
    void OnSave() override;
    void OnRelease() override;

private:
    std::string text = "TestDataManager";
};

}  // namespace Proj_Sarn
