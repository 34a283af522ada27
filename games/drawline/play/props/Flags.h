#pragma once
#include "engine/base/Value.h"
#include "engine/scene/Component.h"
#include "games/drawline/play/cars/Car.h"

namespace Proj_Quib {

/// A flag celebrates when a car of its colour has arrived. The clips are its grandparent's.
class Flag : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    virtual void OnGameVictory(const Args&) {}
    void Play(std::string_view clip = {});
};
class FlagRotate : public Flag {
    void OnGameVictory(const Args& args) override;
};
class BuleFlagRotate : public Flag {
    void OnGameVictory(const Args& args) override;
};

/// On the goal: its area reaches outwards from the middle of the level, and lines go round its foot.
class FlagPosition : public Component {
public:
    void OnFirstFrame() override;
};

}  // namespace Proj_Quib
