#pragma once
#include "engine/canvas/Groups.h"
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "shell/widgets/FlyCoinAnima.h"

namespace DrombPuzzle::UI::MainMenu {

/// A won lipstick level: its lipstick flies into the bag beside the others of the set. A full bag flies off, and what
/// the set pays is shown. All of it belongs to the player as soon as the window stands.
class GameSettle_LipstickUI : public BaseUI {
public:
    GameSettle_LipstickUI() : BaseUI(EUINode::UITip) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> imgLipStickBox{this, "imgLipStickBox"};  // lipsticks stand between its back and its front
    Outlet<SceneObject> objBoxRect{this, "objBoxRect"};          // where the full one flies to
    Outlet<SceneObject> objFlyStartPoint{this, "objFlyStartPoint"};
    Outlet<SceneObject> objCoinFly{this, "objCoinFly"};
    // the level
    Outlet<AlphaGroup> objDown{this, "objDown"};
    Outlet<SceneObject> imgCoin{this, "imgCoin"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> objbtnRatioCoinAD_NoCom{this, "objbtnRatioCoinAD_NoCom"};
    Outlet<UIVideoBtn> btnRatioCoinAD_NoCom{this, "btnRatioCoinAD_NoCom"};
    Outlet<Text> texRatio{this, "texRatio"};
    Outlet<Text> texRatioCoin{this, "texRatioCoin"};
    Outlet<Button> texNextLevel{this, "texNextLevel"};
    // the whole set
    Outlet<AlphaGroup> objNext{this, "objNext"};
    Outlet<SceneObject> imgCoin_Com{this, "imgCoin_Com"};
    Outlet<Text> texCoinNumCom{this, "texCoinNumCom"};
    Outlet<SceneObject> objbtnRatioCoinAD_Com{this, "objbtnRatioCoinAD_Com"};
    Outlet<UIVideoBtn> btnRatioCoinAD_Com{this, "btnRatioCoinAD_Com"};
    Outlet<Button> texNextExit{this, "texNextExit"};

private:
    void LayOutBox();
    void PlaceLipstick(SceneObject* lipstick, int number);
    void OnLipstickArrived(SceneObject* lipstick);
    /// First the video's offer, then the plain way on.
    void ShowButtons(SceneObject* video, SceneObject* plain);
    void BindOffer(UIVideoBtn* button, AlphaGroup* group, int more, std::function<void()> collect);
    void CollectLevel(const SceneObject* from);
    void CollectSet(const SceneObject* from);
    void FlyCoins(const SceneObject* from, std::function<void()> then);
    void AfterLevelCoins();
    void FlyBox();

    FlyCoinAnima coinFly;
    bool coinsCollected = false, lipstickArrived = false, setComplete = false;
    int lipstickCount = 0;  // of the set so far, with this one
    Vec2 lipstickSize;
    std::vector<Vec2> slotPositions;
    std::vector<Ref<SceneObject>> spawnedLipsticks;
    Tween boxTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
