#pragma once
#include "games/colourparking/data/LevelDatamanager.h"
#include "games/colourparking/toolkit/Screen.h"
#include "shell/widgets/DynamicList.h"

namespace Proj_Pelk::UI::MainMenu {

/// A thing that somebody left in a car. Grey and nameless until it is found.
class CollectionItem : public UIComponment::DynamicBaseItem {
public:
    void OnCreate(IDynamicListProvider& shown) override {
        provider = static_cast<DynamicListProvider<CollectionData>*>(&shown);
    }
    void OnRenderer(int index) override;

private:
    Ref<DynamicListProvider<CollectionData>> provider;
    Outlet<Image> Icon{this, "Icon"}, bg{this, "bg"};
    Outlet<Text> txt_no{this, "txt_no"}, txt_name{this, "txt_name"};
};

/// The album of all that was found in the cars, and what is still to be found.
class CollectionUI : public Screen {
public:
    void Awake() override;
    void OpenLater() override;

private:
    DynamicListProvider<CollectionData> provider;
    Outlet<Button> btn_cancel{this, "btn_cancel"};
    Outlet<DynamicList> CollectionDynamicList{this, "CollectionDynamicList"};
    Outlet<Text> txt_found{this, "txt_found"};
};

/// A new piece of the collection.
class NewCollectionUnlockUI : public Screen {
public:
    void Awake() override;

private:
    Outlet<Image> Icon{this, "Icon"};
    Outlet<Text> txt_name{this, "txt_name"};
    Outlet<Button> btnNext{this, "btnNext"};
};

}  // namespace Proj_Pelk::UI::MainMenu
