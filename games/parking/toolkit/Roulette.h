#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"

namespace Proj_Tavik::UI::MainMenu {

/// Multipliers that are lit one after the other: a video pays what is lit. The template has one slot, the others are
/// its copies.
class Roulette {
public:
    /// `product` names the text that tells what the video would pay.
    Roulette(OutletOwner* window, const char* product);

    void Start(Scope& scope, int won);
    void Stop();
    int Product() const { return product; }
    /// The best that it can bring.
    static int Highest(int won);

    Outlet<UIVideoBtn> btn_watchVedio;

private:
    struct Slot {
        int times;
        Ref<SceneObject> light;
        Ref<Text> label;
    };
    void MakeSlots();
    Routine Spin();
    void Light(size_t lit);

    bool stopped = false;
    int won = 0, product = 0;
    std::vector<Slot> slots;
    Outlet<SceneObject> Img_Multiply;
    Outlet<Text> Txt_Multiply, Txt_Product;
};

}  // namespace Proj_Tavik::UI::MainMenu
