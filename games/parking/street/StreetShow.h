#pragma once
#include "common/street/StreetMood.h"
#include "engine/draw/WorldParticles.h"
#include "framework/core/messages/Listeners.h"

namespace Proj_Tavik {

class PlayerControl;

/// What flies and runs over the street when cars act, and how it mourns and feasts. Its things are made once and serve
/// all cars. Scenes without one are quiet.
class StreetShow : public Component {
public:
    Ref<WorldParticles> smoke, stars, paper;
    Ref<Sun> sun;
    Ref<SceneObject> arrows;   // three for each end of a car
    Ref<SceneObject> strokes;  // a fan before the bonnet
    FIELDS(smoke, stars, paper, sun, arrows, strokes)

    // --- cars ---
    /// Its lane answers, as the finger hides the car itself.
    static void Touched(PlayerControl& car);
    /// At the point where it ran into something.
    static void Bumped(Vec3 at);
    static void Honked(const PlayerControl& car);
    /// A board is there, or there again: its cars drop in, from the far end on.
    static void DropIn();
    /// It turns onto the road: dust flies to the outside, and a tone sounds, higher for each that soon follows another.
    static void Bends(PlayerControl& car);

    void OnCreated() override;

private:
    void RunArrows(PlayerControl& car, float way, int first);
    void SingNext();
    /// The last car leaps through the gate in a shower of paper.
    void OnWon();
    /// Engines sigh, people droop, and the colours fade.
    void OnLost();
    void OnBoard();  // another chance, another board, or the journey's map: all is bright again
    void Feast(PlayerControl& last);

    GameFramework::Listeners listeners;
    int inRow = 0;  // cars that got out one soon after the other
    double lastOut = -1e9;
    CommonGameModule::Gloom gloom;
    Tween shake, closer;
    std::vector<Ref<SceneObject>> mourners;
    static inline Ref<StreetShow> instance;
};

}  // namespace Proj_Tavik
