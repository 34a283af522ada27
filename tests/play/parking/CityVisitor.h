#pragma once
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "tests/play/parking/Player.h"

namespace Proj_Tavik {

/// Plays the city, too: taps, drags and pinches there.
class CityVisitor : public Player {
public:
    using Player::Player;

    static bool IsInCity() { return GlobalRegisterControl::InCity(); }
    static BuildAreaControl& Areas() { return BuildAreaControl::I(); }
    static int Gold() { return Levels().userDataManager->GetGold(); }
    static bool CloudsRest() { return !GlobalRegisterControl::Changing(); }

    /// Where the city's camera shows a point.
    static Vec2 InCity(Vec3 point) { return Areas().sceneCamera->WorldToScreen(point); }
    SceneObject* Place(int area) const { return Find(Format("{0}_Area", area)); }
    /// Of the panel over a place.
    SceneObject* Sign(int area, std::string_view name) const { return Place(area)->FindDeep(name); }
    void TapSign(int area, std::string_view name) { TapAt(InCity(Sign(area, name)->Position())); }

    /// By the button of the street, through the clouds.
    bool GoToCity() {
        if (!TapWhenReady("btn_city")) return false;
        const bool there = WaitUntil([] { return IsInCity() && CloudsRest() && Areas().IsSeen(); }, 10);
        Wait(Levels().GetlevelID() > ConfigMgr::Instance().settingConfig.InterstLevel ? 3 : 1.2f);  // an advertisement
        return there;
    }
    bool GoBack() {
        return TapWhenReady("btnHome") && WaitUntil([] { return !IsInCity() && CloudsRest(); }, 10) && WaitToPlay();
    }
    /// Drags the city up or down until that place is near the middle.
    bool BringIntoView(int area) {
        const Vec2 screen = Areas().sceneCamera->PixelSize();
        for (int tries = 0; tries < 20; ++tries) {
            const Vec2 off = InCity(Place(area)->Position()) - Vec2(screen.x / 2, screen.y * 0.45f);
            if (std::abs(off.y) < screen.y * 0.25f) return true;
            const float way = std::clamp(-off.y, -screen.y * 0.3f, screen.y * 0.3f);
            const Vec2 from(screen.x * 0.46f, screen.y * 0.5f - way / 2);
            PlayDriver::Drag(from, from + Vec2(0, way), 0.4f);
            Wait(1.5f);
        }
        return false;
    }
    /// Taps what the guide points at, if it is there by now.
    void FollowGuide() {
        for (const auto& [id, row] : ConfigMgr::Instance().dicGuide) {
            if (GuideSystem::I().GetGuideState(id) != EGuideState::Runing) continue;
            const IArrowTargetMono* target = GuideSystem::I().GetArrowMono(row.arrowId.front());
            if (!target) return;
            if (target->is3D()) return TapAt(InCity(target->Target()->Position()));
            const SceneObject* button = target->Target()->FindDeep(id == 2 ? "btnBuild" : "btnGoldBuy");
            if (const auto point = button ? PointOf(*button) : std::nullopt) return TapAt(*point);
        }
    }
    /// Through the rest of the guide and back to the street, wherever he is.
    bool LeaveCity() {
        if (!IsInCity()) return true;
        return WaitUntil(
            [this] {
                FollowGuide();
                for (const char* button : {"btnClose", "btnHome"}) TapIfSeen(button);
                return !IsInCity() && CloudsRest();
            },
            60);
    }
};

}  // namespace Proj_Tavik
