// A pooled list, as the path of levels on a home screen, driven by scripted fingers.
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "shell/widgets/UScrollRect.h"
#include "tests/support/Work.h"

namespace {

struct Row : Object, IUScrollRectItem {
    SceneObject* object;
    int index;
    Row(SceneObject* parent, int index) : object(SceneObject::Make("Row", parent)), index(index) {}
    SceneObject* RectTrans() const override { return object; }
    int ShowIndex() const override { return index; }
    void RefreshShowIndex(int showIndex) override { index = showIndex; }
};

/// Rows of 100, levels 1 to 50 upwards, a window of 400; level 10 stands at -200.
class PathList : public testing::Test {
protected:
    PathList() {
        Device::SetScreen({1080, 1920}, {0, 0, 1080, 1920});
        content = SceneObject::Make("Content");
        content->SetSize({200, 400});
        list = content->Add<UScrollRect>();
        list->perItemH = 80;
        list->itemGapH = 20;
    }
    ~PathList() override {
        Scenes::Clear();
        FreeDestroyedObjects();
        Forget();
    }
    void Forget() {
        for (Row* row : std::exchange(rows, {})) delete row;
    }
    void Start(int level = 10, int last = 50) {
        list->SetShowContent(150, -550);
        list->InitData(8, level, -200, 1, last,
                       [this](const ChildItem& low, const ChildItem&) { lowest = low.ShowIndex(); });
        list->SetBoundComPos(0, -300);
        for (int i = 0; i < 8; ++i) {
            rows.push_back(new Row(content, std::max(1, level - 3) + i));
            list->InitChildRect(rows.back(), i);
        }
        list->StartRun();
    }
    void Frame(float seconds = 1 / 60.f) {
        Clock::I().Advance(seconds);
        list->OnUpdate();
    }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) Frame();
    }
    void Press() {
        finger.position = {};
        list->OnDragBegin(finger);
    }
    void Pull(float way, int steps = 1) {
        for (int i = 0; i < steps; ++i) {
            finger.position.y += way / static_cast<float>(steps);
            list->OnDrag(finger);
            Frame();
        }
    }
    float YOf(int level) const {
        for (const Row* row : rows)
            if (row->index == level) return row->object->AnchoredPosition().y;
        return NAN;
    }
    /// All levels that belong into the window stand there, once, in their places.
    void ExpectWhole() {
        std::map<int, float> seen;
        for (const Row* row : rows)
            EXPECT_TRUE(seen.emplace(row->index, row->object->AnchoredPosition().y).second) << "twice: " << row->index;
        const float base = seen.begin()->second;
        for (const auto& [index, y] : seen)
            ASSERT_NEAR(y, base + 100 * static_cast<float>(index - seen.begin()->first), 0.5f) << index;
        EXPECT_GE(seen.rbegin()->second, 0) << "a gap at the top";
        EXPECT_LE(base, -300) << "a gap at the bottom";
        for (const Row* row : rows) EXPECT_EQ(row->object->ActiveSelf(), row->index >= 1) << row->index;
    }

    SceneObject* content;
    UScrollRect* list;
    std::vector<Row*> rows;
    PointerEvent finger;
    int lowest = 0;
};

TEST_F(PathList, FollowsTheFingerThroughManyLevels) {
    Start();
    EXPECT_EQ(YOf(10), -200);
    Press();
    Pull(-1500, 30);
    EXPECT_NEAR(YOf(25), -200, 0.5f);
    ExpectWhole();
    Pull(700, 70);
    EXPECT_NEAR(YOf(18), -200, 0.5f) << "also in small steps";
    ExpectWhole();
    EXPECT_EQ(
        lowest,
        std::min_element(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->index < b->index; })[0]->index);
}

TEST_F(PathList, EndsHoldOrSpringBack) {
    for (bool springs : {false, true}) {
        Forget();
        list->isOpenBound = springs;
        list->boundSliderSensitivity = 12;
        Start(3);
        Press();
        Pull(900, 20);
        EXPECT_EQ(YOf(1) > -300.5f && YOf(1) < -299.5f, !springs) << YOf(1);
        list->OnDragEnd(finger);
        Run(120);
        EXPECT_NEAR(YOf(1), -300, 1);
        EXPECT_FALSE(list->Moving());
    }
}

TEST_F(PathList, GlidesASetWay) {
    list->isOpenInertia = true;
    list->inertiaSliderSensitivity = 5;
    list->scrollSlideInMoveP = 2;
    Start(20);
    Press();
    Pull(-50, 5);
    list->OnDragEnd(finger);
    Run(200);
    EXPECT_NEAR(YOf(20), -450, 1.5f) << "50 by the finger, two rows by itself";

    Press();
    Pull(-50, 5);
    list->OnDragEnd(finger);
    Run(3);
    Press();
    const float held = YOf(22);
    Run(30);
    EXPECT_EQ(YOf(22), held) << "a finger stops it";

    Pull(-50, 5);
    const float left = YOf(22);
    Run(15);
    list->OnDragEnd(finger);
    Run(30);
    EXPECT_EQ(YOf(22), left) << "it stays where the finger rested";
}

TEST_F(PathList, RunsToALevel) {
    Start();
    int ended = 0;
    EXPECT_TRUE(list->SetStartGoto(40, -200, 5000, [&] { ++ended; }));
    EXPECT_FALSE(list->SetStartGoto(12, -200, 5000, {})) << "one at a time";
    Press();
    Pull(100);
    Run(100);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(YOf(40), -200);
    ExpectWhole();
    Pull(20);
    EXPECT_EQ(YOf(40), -180) << "what the finger did meanwhile isn't made up for";
    list->OnDragEnd(finger);
    Press();
    EXPECT_EQ(ended, 1) << "a later finger doesn't end it again";
    list->OnDragEnd(finger);

    EXPECT_TRUE(list->SetStartGoto(2, -200, 100, [&] { ++ended; }));
    Run(5);
    list->ForceStopAutoGoto();
    EXPECT_EQ(ended, 2);
    list->DisableScroll();
    Run(2);
    EXPECT_FALSE(list->SetStartGoto(2, -200, 100, {}));
}

using PathListSpeed = PathList;
TEST_F(PathListSpeed, StaysWholeUnderAnyFinger) {
    list->isOpenInertia = list->isOpenBound = true;
    list->inertiaSliderSensitivity = 6;
    list->boundSliderSensitivity = 12;
    Start(2500, 5000);
    Random::I().Seed(7);
    const double start = Worked();
    constexpr int Rounds = 700, FramesARound = 15;
    for (int i = 0; i < Rounds; ++i) {
        if (i % 5 == 4) list->SetStartGoto(Random::I().Range(1, 5000), -200, 10000, {});
        Press();
        Pull(static_cast<float>(Random::I().Range(-900, 900)), 5);
        list->OnDragEnd(finger);
        Run(FramesARound - 5);
        if (i % 50 == 0) ExpectWhole();
    }
    const double frame = (Worked() - start) / (Rounds * FramesARound);
    std::printf("a frame of the list takes %.3f ms\n", frame);
    EXPECT_TRUE(Within(frame, 0.1 * slower));
}

TEST(PathGrid, RowsOfColumns) {
    SceneObject* content = SceneObject::Make("Content");
    auto* grid = content->Add<UScrollRectGrid>();
    grid->perItemH = 100;
    grid->itemPosXs = {-100, 0, 100};
    grid->InitData(0, 1, -50, 1, 99, {});
    for (const auto& [index, place] : {std::pair(1, Vec2(-100, -50)), std::pair(3, Vec2(100, -50)),
                                       std::pair(4, Vec2(-100, 50)), std::pair(8, Vec2(0, 150))})
        EXPECT_EQ(grid->GetItemInitPos(index), place) << index;
    Scenes::Clear();
    FreeDestroyedObjects();
}

}  // namespace
