#include "common/players/InventedPlayers.h"
#include "common/wheel/Wheel.h"
#include "engine/app/FrameLoop.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/SceneObject.h"

// Invented players and wheels of fortune.
namespace CommonGameModule {
namespace {

using GameFramework::ELangType;

struct Person {
    std::string en, ja, ko, ru, sp, fr, po, ge, In, It, Ma;
};
struct PersonOfChina : Person {
    std::string zh_ch, zh_tw;
};

TEST(InventedPlayers, AreNamedInTheLanguageOfTheirCountry) {
    PersonOfChina person;
    person.en = "Ben", person.ja = "Haruto", person.In = "Budi", person.It = "Luca", person.zh_ch = "Xiao Ming";
    EXPECT_EQ(NameIn(person, ELangType::JA), "Haruto");
    EXPECT_EQ(NameIn(person, ELangType::ZH_CN), "Xiao Ming");
    EXPECT_EQ(NameIn(static_cast<const Person&>(person), ELangType::ZH_CN), "Ben") << "a table without Chinese names";
    EXPECT_EQ(NameIn(person, ELangType::Tr), "Ben");
    // The same languages under the other numbers.
    EXPECT_EQ(NameIn(person, AINameLangeType::IN), "Budi");
    EXPECT_EQ(NameIn(person, AINameLangeType::IT), "Luca");
    EXPECT_EQ(NameIn(person, AINameLangeType::VI), "Ben");
    EXPECT_EQ(NameIn(person, static_cast<AINameLangeType>(99)), "Ben") << "a damaged table";
}

TEST(InventedPlayers, NobodyComesTwiceWhileThereAreOthers) {
    engine::OrderedMap<int, Person> people;
    for (int id = 1; id <= 5; ++id) {
        people[id].en = "P" + std::to_string(id);
        if (id > 3) people[id].ru = "R" + std::to_string(id);
    }
    for (int count : {0, 3, 5, 12}) {
        std::map<std::string, int> times;
        const auto names = DrawNames(people, count, ELangType::EN);
        ASSERT_EQ(static_cast<int>(names.size()), count);
        for (const std::string& name : names) ++times[name];
        for (const auto& [name, often] : times) EXPECT_LE(often, (count + 4) / 5) << name << " of " << count;
    }
    EXPECT_THAT(DrawNames(people, 2, ELangType::RU), testing::UnorderedElementsAre("R4", "R5"));
    EXPECT_TRUE(DrawNames(engine::OrderedMap<int, Person*>(), 4, ELangType::EN).empty());
}

TEST(Wheel, StopsWithTheDrawnSlotUnderThePointer) {
    for (const Wheel& wheel : {Wheel{8, false}, Wheel{8, true}, Wheel{7, true}})
        for (int slot = 0; slot < wheel.slots; ++slot) {
            EXPECT_EQ(wheel.SlotAt(wheel.StopAngle(slot, 6)), slot);
            EXPECT_NEAR(std::remainder(wheel.SlotAngle(slot) + wheel.StopAngle(slot, 3), 360), 0, 0.001);
        }
    EXPECT_FLOAT_EQ((Wheel{8, false}).StopAngle(3, 2), -855);
    EXPECT_FLOAT_EQ((Wheel{8, true}).StopAngle(3), 135);
}

TEST(Wheel, ASpinOfStretchesHasNoJumpAndEndsAtRest) {
    const SpinPlan plan(30, {{0.5f, -60}, {1, -500}, {3, -1200}});
    EXPECT_FLOAT_EQ(plan.AngleAt(0), 30);
    EXPECT_NEAR(plan.AngleAt(0.5f), -60, 0.01);
    EXPECT_NEAR(plan.AngleAt(1.5f), -500, 0.01);
    EXPECT_FLOAT_EQ(plan.AngleAt(plan.Seconds()), -1200);
    constexpr float step = 0.01f;
    float last = 0;
    for (float time = 0; time < plan.Seconds(); time += step) {
        const float speed = (plan.AngleAt(time) - plan.AngleAt(time + step)) / step;
        EXPECT_GE(speed, -0.01f) << "turns back at " << time;
        EXPECT_LT(std::abs(speed - last), 20) << "jerks at " << time;
        last = speed;
    }
    EXPECT_LT(last, 10);
}

TEST(Wheel, OnlyTheLastClicksAreHeardAlone) {
    engine::SceneObject* disc = engine::SceneObject::Make("disc");
    std::string clicks;
    SpinWheel(disc, Wheel(), -2160, 3, [&](bool alone) { clicks += alone ? '!' : '.'; });
    for (int i = 0; i < 200; ++i) engine::FrameLoop::Step(1.f / 60);
    engine::DestroyNow(disc);
    EXPECT_GT(clicks.size(), 20u);
    EXPECT_EQ(clicks.find('!'), clicks.find_last_of('.') + 1) << clicks;
    EXPECT_TRUE(clicks.ends_with('!')) << clicks;
}

}  // namespace
}  // namespace CommonGameModule
