#pragma once
#include "games/watersort/gifts/SpecialGiftUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

/// A thing in a pack of the special gift.
class SpecialGiftPropItem : public PooledItem {
public:
    std::function<void(SpecialGiftPropItem&)> onClick;

    void Awake() override;
    void Init(SpecialGiftType pack, int itemType, int count);
    /// Flies there and is gone.
    void GetAni(Vec3 to);
    void Recycle() override;

    Outlet<Image> imgPropBg{this, "imgPropBg"};
    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<Text> textPropNum{this, "textPropNum"};

private:
    Tween move, shrink;
};

}  // namespace DrombPuzzle::UI::MainMenu
