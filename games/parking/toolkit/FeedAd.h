#pragma once
#include "sdk/managers/AdsManager.h"

namespace Proj_Tavik {

/// An advertisement that the phone draws over a part of a window. It goes with its window.
class FeedAd {
public:
    FeedAd() = default;
    FeedAd(const FeedAd&) = delete;
    ~FeedAd() { Remove(); }

    void Show(SceneObject* area) {
        if (!area) return;
        area->SetActive(true);
        auto& ads = ZephSDK::AdsManager::Instance();
        ads.SetInformationFlowUIColor(54, 106, 102, 255, 185, 95, 255, 255, 255);
        constexpr int Scene = 2;
        id = ads.ShowInformationFlowNew(area, Scene);
        area->SetActive(Shown());
    }
    bool Shown() const { return id != -1; }
    void Remove() {
        if (id != -1) ZephSDK::AdsManager::Instance().RemoveInformationFlow(std::exchange(id, -1));
    }

private:
    int id = -1;
};

}  // namespace Proj_Tavik
