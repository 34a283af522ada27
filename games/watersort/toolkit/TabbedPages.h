#pragma once
#include "engine/base/Scope.h"
#include "shell/widgets/NorSliderHorMono.h"

namespace DrombPuzzle {

/// Pages of a window that lie side by side in a slider, each with its tab: those that are open, from left to right.
template <class Name>
class TabbedPages {
public:
    struct Page {
        Name name;
        SceneObject *tab, *view;
    };
    std::vector<Page> open;
    std::function<void(Name)> onShown = [](Name) {};
    /// Gives a page its content: when it is shown, and before it slides into view.
    std::function<void(Name)> onFill = [](Name) {};

    bool IsOpen(Name name) const { return NumberOf(name) > 0; }
    bool IsShown(Name name) const { return slider && slider->CurPage() == NumberOf(name); }

    /// With the first page where `name` isn't open. Drags beyond the pages go to `parent`.
    void Start(Scope& scope, NorSliderHorMono& in, Name name, SceneObject* parent, std::function<void()> onPress = {}) {
        slider = &in;
        slider->InitContent();
        slider->InitData(std::max(1, NumberOf(name)), 1, static_cast<int>(open.size()),
                         scope.Guard([this](int number) { OnPageChanged(number); }), scope.Guard([this] { OnSlide(); }),
                         std::move(onPress), parent);
    }
    void Show(Name name, bool animate = true) { slider->ShowPageTw(std::max(1, NumberOf(name)), true, animate); }

private:
    /// From 1; 0 for a page that isn't open.
    int NumberOf(Name name) const {
        const auto page = std::find_if(open.begin(), open.end(), [name](const Page& one) { return one.name == name; });
        return page == open.end() ? 0 : static_cast<int>(page - open.begin()) + 1;
    }

    void OnPageChanged(int number) {
        if (number < 1 || number > static_cast<int>(open.size())) return;
        const Name shown = open[static_cast<size_t>(number - 1)].name;
        Place();
        for (const Page& page : open) LightTab(page.tab, page.name == shown);
        onShown(shown);
        onFill(shown);
    }

    void OnSlide() {
        Place();
        for (const Page& page : open) onFill(page.name);
    }

    void Place() {
        for (const Page& page : open) slider->PlacePage(NumberOf(page.name), page.view);
    }

    static void LightTab(SceneObject* tab, bool isOn) {
        tab->Find("Selected")->SetActive(isOn);
        tab->Find("Icon")->SetLocalScale(isOn ? 1.12f : 0.92f);
    }

    Ref<NorSliderHorMono> slider;
};

}  // namespace DrombPuzzle
