#pragma once
#include "common/street/StreetMood.h"
#include "engine/draw/WorldParticles.h"

namespace Proj_Pelk {

class PlayerControl;

/// What flies over the board when cars act, and how it mourns and feasts. Its things are made once and serve all cars.
class BoardShow : public Component {
public:
    Ref<WorldParticles> steam, stars, paper;
    Ref<Sun> sun;
    FIELDS(steam, stars, paper, sun)

    /// At the point where a car ran into something.
    static void Bumped(Vec3 at);
    /// The last car leaves.
    static void Feast(const PlayerControl& last);
    /// Another board comes to light.
    static void DropIn();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    /// Engines sigh, and the colours fade.
    void OnLost();
    void OnBoard() { gloom.End(); }  // another chance or another board
    CommonGameModule::Gloom gloom;
    Tween shake;
    static inline Ref<BoardShow> instance;
};

}  // namespace Proj_Pelk
