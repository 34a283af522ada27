// The numbers over the board: the clock that turns red, and the endless counter that rolls.
#include "engine/base/Clock.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scenes.h"
#include "games/watersort/endless/EndlessCounter.h"
#include "games/watersort/screens/level/LevelClock.h"

namespace DrombPuzzle {
namespace {

using UI::MainMenu::EndlessCounter;
using UI::MainMenu::LevelClock;

struct Header : testing::Test, OutletOwner {
    LevelClock clock{this};
    EndlessCounter counter{this};
    SceneObject* root = SceneObject::Make("Header");

    Header() {
        root->SetSize({330, 90});
        root->SetPivot({0.5f, 0});  // it stands on the line below
        for (const OutletBase* outlet : Outlets()) {
            SceneObject* part = SceneObject::Make(outlet->Name(), root);
            part->SetSize({200, 70});
            if (outlet->Kind() != "SceneObject" && outlet->Kind() != "Image") part->Add<Text>();
            if (outlet->Kind() == "Image") part->Add<Image>();
        }
        BindOutlets(*root);
    }
    ~Header() override {
        Tween::Clear();
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    void Run(float seconds) {
        for (float t = 0; t < seconds; t += 0.02f) Clock::I().Advance(0.02f), Tween::StepAll();
    }
    Text& TextOf(const char* name) { return *root->Find(name)->Get<Text>(); }
    float HeightOf(const char* name) { return root->Find(name)->AnchoredPosition().y; }
};

TEST_F(Header, TheClockWarnsAtTheMinuteAndInTheLastSeconds) {
    const LevelClock::Look look{.calm = Color::Black(), .late = Color::White(), .mark = 60, .last = 10};
    const Text& time = TextOf("texEndlessTv");
    const struct {
        int seconds;
        bool warn;
        const char* text;
        Color colour;
    } ticks[] = {
        {61, true, "01:01", look.calm}, {60, true, "01:00", look.late},  {59, true, "00:59", look.late},
        {58, true, "00:58", look.calm}, {11, true, "00:11", look.calm},  {10, true, "00:10", look.late},
        {0, true, "00:00", look.late},  {60, false, "01:00", look.calm},
    };
    for (const auto& tick : ticks) {
        clock.Tick(tick.seconds, tick.warn, look);
        EXPECT_EQ(time.text, tick.text);
        EXPECT_EQ(time.color, tick.colour) << tick.seconds;
    }
}

TEST_F(Header, TheCounterRollsUpToMoreAndDownToLess) {
    counter.SetNumbers(3, 9);
    for (const int next : {4, 2}) {
        const float side = next == 4 ? 1 : -1;
        counter.Roll(next);
        EXPECT_EQ(HeightOf("texComCupNumAfter"), -side * 70) << "the new line comes from behind the old one";
        Run(0.3f);
        EXPECT_GT(HeightOf("texComCupNumBefore") * side, 0);
        if (next == 4) EXPECT_GT(HeightOf("AddText"), 0) << "+1 rises beside it";
        Run(0.3f);
        EXPECT_EQ(TextOf("texComCupNumBefore").text, ToText(next));
        EXPECT_EQ(HeightOf("texComCupNumBefore"), 0);
        EXPECT_EQ(HeightOf("texComCupNumAfter"), -70);
    }
    counter.Roll(2);
    Run(0.1f);
    EXPECT_EQ(HeightOf("texComCupNumBefore"), 0) << "the same number stays where it is";
}

}  // namespace
}  // namespace DrombPuzzle
