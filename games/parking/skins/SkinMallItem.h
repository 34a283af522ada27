#pragma once
#include "games/parking/data/SaveRecords.h"
#include "games/parking/data/SkinRows.h"
#include "games/parking/toolkit/ParkingScreen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik::UI::MainMenu {

/// A look in the shop: its picture, whether it can be had, and whether it is chosen. A tap on one that can be used asks
/// the shop to choose it.
class SkinMallItem : public ParkingItem {
public:
    struct Data {
        ISkin config;
        int challengeSuccessCount = 0;  // on the page of people
        int cumulativeFinish = 0;       // levels toward the next place, on the page of places
    };

    void InitializeComponent() override;
    void LetGo() override;

    void OnRenderer(const Data& shown);
    void OnSelect();
    void OnDeSelect() { Show(sel_img, false); }
    /// It can be used from now on: nothing tells of the way there any more.
    void OnGoldUnlock();
    int SkinId() const { return data.config.skin_id; }

protected:
    virtual void ShowRedDot(bool shown);

    Outlet<Image> RP{this, "RP"};

private:
    /// By its number of levels or challenges.
    bool Reached() const;
    bool CanSelect() const;
    std::pair<int, int> Progress() const;
    void OnItemClick();
    static void GiveForVideo(int skin);
    void OnUnlocked();

    Data data;
    GameSkinData gameSkinData;
    int rpEffectId = -1;
    Outlet<Image> Icon{this, "Icon"};
    Outlet<Button> btn_click{this, "btn_click"};
    Outlet<Text> unlock_progress{this, "unlock_progress"};
    Outlet<Image> unlock_progress_di{this, "unlock_progress_di"};
    Outlet<Image> Trophy{this, "Trophy"};  // else the progress counts levels
    Outlet<UIVideoBtn> btn_video{this, "btn_video"};
    Outlet<Image> sel_img{this, "sel_img"};
    Outlet<StateComponent> lockImg{this, "lockImg"};
    Outlet<SceneObject> objVideoBtn{this, "objVideoBtn"};
};

/// Its red dot is a picture.
class SkinMallNewItem : public SkinMallItem {
    void ShowRedDot(bool shown) override {
        if (RP) RP->SetAlpha(1);  // the row may have served the first layout
        Show(RP, shown);
    }
};

}  // namespace Proj_Tavik::UI::MainMenu
