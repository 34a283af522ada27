#pragma once
#include "engine/canvas/Groups.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/skins/SkinMallItem.h"
#include "games/parking/toolkit/LevelCover.h"

namespace Proj_Tavik::UI::MainMenu {

/// The garage: cars, trails, places and people, each kind on a page of its own. What is chosen here is put into use
/// when the player leaves by the button; what he gets is his at once.
class SkinMall_01UI : public LevelCover {
public:
    SkinMall_01UI() : LevelCover(EUINode::UIPopup) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;

protected:
    // --- what the two layouts have each in its own way ---
    virtual float RowGap() const { return 10; }
    virtual SkinMallItem* MakeItem(SceneObject* row) { return BindItem<SkinMallItem>(row); }
    /// What seasons bring has a place only in the newer one.
    virtual bool ShowsSeasons() const { return false; }
    virtual void SetBuyState(bool affordable);
    virtual void BtnRpShow(bool shown);

    Outlet<Button> btn_buy{this, "btn_buy"};
    Outlet<Image> Icon_buy{this, "Icon_buy"};
    Outlet<Image> rp_unlock_gold{this, "rp_unlock_gold"};

private:
    // --- pages: two panels take turns ---
    enum Part : int { Upper, MiddleUpper, Middle, Down, Parts };
    struct Section {
        Outlet<SceneObject> bar;
        Outlet<Text> title;
        Outlet<SceneObject> grid;
    };
    struct Panel {
        Outlet<ScrollView> view;
        Outlet<SceneObject> content;
        Section sections[Parts];
    };
    struct Page;
    static const Page pages[];
    static const Page& PageOf(SkinTP kind);

    void Tab(SkinTP kind);
    void ShowSkinPage(bool fromLeft, float seconds);
    void ShowTabNews();
    std::optional<Part> PartOf(const ISkin& row) const;
    void FillPage(Panel& panel, const Page& page);
    void FillSection(const Section& section, const std::vector<SkinMallItem::Data>& rows, int selected);
    void Slide(Panel& from, Panel& to, bool fromLeft, float seconds);
    void RecycleLastPageItems();

    // --- choosing and getting ---
    void OnSelectUnlockSkinID(int skinId);
    void Select(SkinMallItem* item);
    SkinMallItem* Find(int skinId) const;
    void UpdateGoldLockShow();
    void ShowBuyButton();
    void OnBuyClick();
    Routine PlayRandomRoll();
    void BuyRandomGoldSkin();
    void ScrollTo(int skinId);
    void ShowVideoGold();
    void PlayVideoBtnPulse();

    Routine Open();
    void OnCloseClick();
    void FinishClose();

    SkinTP skinTP = SkinTP::Car;
    bool isLeft = true, isAni = false;                // the page is on the left panel; one slides in
    int pageNumber = 0;                               // rows that arrive for an earlier one go back
    std::vector<Ref<SkinMallItem>> items, lastItems;  // of the page, and of the one that slides out
    Ref<SkinMallItem> selectData;
    OrderedMap<SkinTP, int> keepSkinId;  // chosen, not in use yet
    std::vector<int> gold_lock_car_skins;
    int goldUnlockSpend = 0;
    int effctId = -1, celebration = 0;
    Tween tween_btn_video;

    Panel left{{this, "ScrollViewLeft"},
               {this, "LeftContent"},
               {{{this, "TitleBottomUp"}, {this, "UpperText"}, {this, "UpperContent"}},
                {{this, "TitleBottom_MiddleUP"}, {this, "MiddleUPText"}, {this, "MiddleUPContent"}},
                {{this, "TitleBottomMiddle"}, {this, "MiddleText"}, {this, "MiddleContent"}},
                {{this, "TitleBottomDown"}, {this, "DownText"}, {this, "DownContent"}}}};
    Panel right{{this, "ScrollViewRight"},
                {this, "RightContent"},
                {{{this, "TitleBottomUpRight"}, {this, "UpperTextRight"}, {this, "UpperContentRight"}},
                 {{this, "TitleBottomMiddleUpRight"}, {this, "MiddleUpTextRight"}, {this, "MiddleUpContentRight"}},
                 {{this, "TitleBottomMiddleRight"}, {this, "MiddleTextRight"}, {this, "MiddleContentRight"}},
                 {{this, "TitleBottomDownRight"}, {this, "DownTextRight"}, {this, "DownContentRight"}}}};
    Outlet<Button> btn_cancel{this, "btn_cancel"};
    Outlet<Text> title{this, "title"};
    Outlet<StateComponent> state_sel{this, "state_sel"};
    Outlet<Button> btn_cars{this, "btn_cars"};
    Outlet<Button> btn_trail{this, "btn_trail"};
    Outlet<Button> btn_env{this, "btn_env"};
    Outlet<Button> btn_npc{this, "btn_npc"};
    Outlet<Text> buyText{this, "buyText"};
    Outlet<UIVideoBtn> btn_video_getGold{this, "btn_video_getGold"};
    Outlet<Text> getGoldText{this, "getGoldText"};
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<AlphaGroup> gold{this, "gold"};
    Outlet<SceneObject> flyGoldStart{this, "flyGoldStart"};
    Outlet<Image> flyGoldEnd{this, "flyGoldEnd"};
    Outlet<SceneObject> block{this, "block"};
};

}  // namespace Proj_Tavik::UI::MainMenu
