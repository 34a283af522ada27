#pragma once
#include "framework/tools/BigInteger.h"
#include "games/watersort/ranking/RankItemData.h"
#include "games/watersort/toolkit/PooledItems.h"

namespace DrombPuzzle::UI::MainMenu {

/// A row of a ranking as it is seen. Its object comes from the game's pool and goes back there.
class RankItem : public PooledItem {
public:
    void Awake() override;
    void Dispose() override;
    void SetData(const RankItemData& data);
    void Recycle() override;

    void RefreshName(const std::string& name);
    void RefreshHead(const std::string& head, const std::string& frame);
    void SetRank(int rank);
    /// What a level has brought. Nothing for 0.
    void ShowGains(int places, const BigInteger& score);
    /// They go after a while.
    void HideGains(float seconds);

    RankItemData Data;

    Outlet<SceneObject> imgBg{this, "imgBg"}, imgPlayerBg{this, "imgPlayerBg"};
    Outlet<Text> texRank{this, "texRank"}, texPlayerName{this, "texPlayerName"}, texValue{this, "texValue"},
        texRankUp{this, "texRankUp"}, texScoreUp{this, "texScoreUp"};
    Outlet<Image> imgCountry{this, "imgCountry"}, imgCountryFram{this, "imgCountryFram"};
    Outlet<SceneObject> imgRankUpShow{this, "imgRankUpShow"}, imgScoreShow{this, "imgScoreShow"};

private:
    void ShowPlayerHead();
    void ForgetSkins();
};

}  // namespace DrombPuzzle::UI::MainMenu
