#pragma once
#include "framework/data/DataManagerBase.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

// What is kept of each prop. Each manager's class name is the name of its file.

struct MainFunPropData {
    bool isUnlock = false;
    int curHaveNum = 0;
    FIELDS(isUnlock, curHaveNum)
};
struct AddCupItemData : MainFunPropData {
    std::vector<int> useAddCupLevels;  // numbers of the levels that got their tube, see `CurModelLevelIndex`
    FIELDS_OF(MainFunPropData, useAddCupLevels)
};
struct TapItemData : MainFunPropData {
    int showGuideTime = 2;  // how often the tutorial still comes first
    FIELDS_OF(MainFunPropData, showGuideTime)
};
struct RevoItemData : MainFunPropData {};
struct TipItemData : MainFunPropData {};
struct RearrItemData : MainFunPropData {};

class AddCupManager : public GameFramework::RecordManager<AddCupItemData> {};
class TapItemManager : public GameFramework::RecordManager<TapItemData> {};
class RevoItemManager : public GameFramework::RecordManager<RevoItemData> {};
class TipItemManager : public GameFramework::RecordManager<TipItemData> {};
class RearrItemManager : public GameFramework::RecordManager<RearrItemData> {};

}  // namespace DrombPuzzle
