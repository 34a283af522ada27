#pragma once
#include "framework/ui/UI.h"

namespace GameName::UI::MainMenu {

/// An empty window to try templates with.
class GameCollectionTestUI : public BaseUI {
    Outlet<Image> image{this, "Image"};
    Outlet<Text> text{this, "Text"};
    Outlet<UIOutlet> item{this, "GCTestItem"};
};

}  // namespace GameName::UI::MainMenu
