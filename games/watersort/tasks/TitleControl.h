#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

enum class TitleType : int {
    ComLevel = 101, ComLevelNoItem, ChangeName, SignDay, VideoPlay, GetHeadAndHeadFrame, GetSkin, GetCoin,
};

/// The player's titles. None can be won yet.
class TitleControl : public GameFramework::ControlBase<TitleControl> {
public:
    std::vector<int> needShowRedPointIDs;

    int GetCoinNum() const { return coins; }
    void SetGetCoinNum(int value) { coins = value; }
    int VideoPlayNum() const { return videos; }
    void SetVideoPlayNum(int value) { videos = value; }
    int SignDayNum() const { return signDays; }
    void SetSignDayNum(int value) { signDays = value; }
    void AddComLevelNoItem(int /*level*/) {}
    void CheckHaveComTitle(TitleType) {}

private:
    int coins = 0, videos = 0, signDays = 0;
};

}  // namespace DrombPuzzle
