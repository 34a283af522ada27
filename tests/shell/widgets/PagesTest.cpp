// Pages, rows and layouts that the screens of the games share.
#include "engine/scene/Scenes.h"
#include "shell/widgets/ActivieCtrlMono.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/NorSliderHorMono.h"
#include "shell/widgets/ScrollBarAutoRaw.h"
#include "shell/widgets/UIDragEventPass.h"
#include "shell/widgets/UScrollRectHor.h"
#include "shell/widgets/VFXClip_M.h"
#include "tests/engine/canvas/Stage.h"

namespace {

class Toolkit : public testing::Test {
protected:
    Toolkit() { screen->SetSize({1000, 2000}); }
    ~Toolkit() override {
        Tween::Clear();
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    void Run(float seconds) {
        for (float t = 0; t < seconds; t += 0.02f) {
            Clock::I().Advance(0.02f);
            Tween::StepAll();
        }
    }
    SceneObject* Child(SceneObject* parent, Vec2 size = {100, 100}) {
        SceneObject* child = SceneObject::Make("Child", parent);
        child->SetSize(size);
        return child;
    }
    std::vector<float> XsOf(const SceneObject* parent) {
        std::vector<float> xs;
        for (const SceneObject* child : parent->Children()) xs.push_back(child->AnchoredPosition().x);
        return xs;
    }
    template <class Scroller>
    void Swipe(Scroller& scroller, Vec2 way) {
        PointerEvent finger;
        finger.position = finger.pressPosition = {500, 500};
        scroller.OnDragBegin(finger);
        finger.position += way;
        scroller.OnDrag(finger);
        scroller.OnDragEnd(finger);
        Run(0.3f);
    }
    SceneObject* screen = SceneObject::Make("Screen");
};

struct Pages : Toolkit {
    NorSliderHorMono* carousel;
    std::vector<int> told;
    void Start(int first, int from, int count) {
        SceneObject* content = SceneObject::Make("Content", screen);
        for (int i = 0; i < 3; ++i) SceneObject::Make("Page", content)->Add<PageShow>();
        carousel = content->Add<NorSliderHorMono>();
        carousel->InitContent();
        carousel->InitData(first, from, count, [this](int page) { told.push_back(page); });
    }
    int ShownPage() const {
        int page = 0;
        for (const Ref<PageShow>& place : carousel->PageShows())
            if (place->Owner()->ActiveSelf()) {
                EXPECT_EQ(page, 0) << "one at a time";
                page = place->curPageIndex;
                EXPECT_NEAR(place->Owner()->Position().x, 0, 0.1f) << "in the middle of the screen";
            }
        return page;
    }
};

TEST_F(Pages, TurnBySwipeAndJump) {
    struct Case {
        const char* shows;
        int count, start;
        Vec2 swipe;
        int jump, page;
    };
    for (const Case& c :
         {Case{"a swipe to the left goes on", 3, 2, {-400, 0}, 0, 3},
          Case{"to the right goes back", 3, 2, {400, 0}, 0, 1}, Case{"a short one stays", 3, 2, {-200, 0}, 0, 2},
          Case{"so does a steep one", 3, 2, {-400, 500}, 0, 2},
          Case{"nothing behind the last page", 3, 3, {-400, 0}, 0, 3}, Case{"a jump", 3, 1, {}, 3, 3},
          Case{"no such page", 3, 1, {}, 4, 1}, Case{"four pages share three places", 4, 2, {-400, 0}, 0, 3},
          Case{"to the last of four", 4, 1, {}, 4, 4}, Case{"from there back to the first", 4, 4, {}, 1, 1},
          Case{"from the last of four by a swipe", 4, 4, {400, 0}, 0, 3}}) {
        told.clear();
        Start(c.start, 1, c.count);
        EXPECT_EQ(ShownPage(), c.start) << c.shows;
        if (c.jump)
            carousel->ShowPageTw(c.jump, true, true), Run(0.3f);
        else
            Swipe(*carousel, c.swipe);
        EXPECT_EQ(ShownPage(), c.page) << c.shows;
        EXPECT_EQ(told.back(), c.page) << c.shows;
    }
}

TEST_F(Pages, OnlyThoseThatExist) {
    Start(2, 2, 2);
    Swipe(*carousel, {400, 0});
    Swipe(*carousel, {-400, 0});
    EXPECT_EQ(ShownPage(), 2);
    EXPECT_EQ(told, std::vector{2});
}

TEST_F(Pages, AsTallAsTheScreen) {
    Start(2, 1, 3);
    screen->SetHeight(screen->Size().y + 300);
    EXPECT_EQ(carousel->Owner()->Size().y, screen->Size().y);
}

TEST_F(Pages, VerticalListInsideHandsSidewaysDragsOut) {
    for (const bool scrollerFirst : {false, true}) {
        Start(3, 1, 3);
        SceneObject* list = SceneObject::Make("List", screen);
        auto* scroller = scrollerFirst ? list->Add<ScrollView>() : nullptr;
        list->Add<UIDragEventPass>()->parentScroll = carousel->Owner();
        if (!scroller) scroller = list->Add<ScrollView>();
        scroller->content = Child(list, {100, 5000});
        const auto drag = [&](Vec2 way) {  // as the pointer module does it
            PointerEvent finger;
            finger.dragged = list;
            finger.pressPosition = {500, 500};
            finger.position = finger.pressPosition + way * 0.1f;
            Pointers::SendTo(finger.dragged.Get(), &DragBeginHandler::OnDragBegin, finger);
            finger.position += way;
            Pointers::SendTo(finger.dragged.Get(), &DragHandler::OnDrag, finger);
            Pointers::SendTo(finger.dragged.Get(), &DragEndHandler::OnDragEnd, finger);
            Run(0.3f);
        };
        const auto drags = [&](Vec2 way, int page, bool scrolls) {
            const float before = scroller->content->AnchoredPosition().y;
            drag(way);
            EXPECT_EQ(ShownPage(), page) << way.x;
            EXPECT_EQ(scroller->content->AnchoredPosition().y != before, scrolls) << way.x;
        };
        drags({300, 400}, 3, true);
        drags({400, 100}, 2, false);
        drags({100, 400}, 2, true);
        drags({400, 100}, 1, false);
    }
}

TEST_F(Pages, AJumpCutShortLeavesNothingBehind) {
    Start(2, 1, 4);
    carousel->ShowPageTw(4, true, true);
    Run(0.1f);
    carousel->ShowPageTw(2, true, true);
    Run(0.3f);
    Swipe(*carousel, {-400, 0});
    EXPECT_EQ(ShownPage(), 3);
}

TEST_F(Toolkit, RowOfButtons) {
    auto* row = screen->Add<MidLayoutMono>();
    row->leftGap = row->rightGap = 50;
    row->perItemW = 200;
    std::vector<SceneObject*> buttons = {Child(screen), Child(screen), Child(screen), Child(screen)};
    buttons[1]->SetActive(false);
    row->ResetLayOut();
    EXPECT_EQ(buttons[2]->AnchoredPosition().x, 400);
    EXPECT_EQ(buttons[3]->AnchoredPosition().x, 750);
    for (int i : {2, 3}) buttons[static_cast<size_t>(i)]->SetActive(false);
    row->ResetLayOut();
    EXPECT_EQ(buttons[0]->AnchoredPosition().x, 50) << "a single one";

    row->IsContentFix = false;
    row->horGap = 10;
    for (SceneObject* button : buttons) button->SetActive(true);
    row->ResetLayOut();
    EXPECT_EQ(screen->Size().x, 930);
}

TEST_F(Toolkit, GridAndColumn) {
    auto* grid = screen->Add<GridLayout_M>();
    grid->itemRowNum = 3;
    grid->perItemW = grid->perItemH = 100;
    grid->itemGapW = grid->itemGapH = 20;
    for (int i = 0; i < 5; ++i) Child(screen);
    screen->Child(1)->SetActive(false);
    grid->noLayoutChilds.push_back(screen->Child(4));
    grid->RefreshChildsLayout();
    EXPECT_EQ(screen->Size(), Vec2(340, 220)) << "hidden ones count in the height, those left alone don't";
    EXPECT_EQ(screen->Child(0)->AnchoredPosition(), Vec2(50, 0));
    EXPECT_EQ(screen->Child(3)->AnchoredPosition(), Vec2(290, 0));

    SceneObject* other = Child(screen);
    auto* column = other->Add<VerticalLayout_M>();
    column->topHaveGap = true;
    column->topGap = 30;
    column->itemGapH = 10;
    for (float height : {100.f, 50.f, 20.f}) Child(other, {80, height});
    column->RefreshChildsLayout();
    EXPECT_EQ(other->Child(2)->AnchoredPosition().y, -200);
    EXPECT_EQ(other->Size().y, 220);
}

TEST_F(Toolkit, RowThatSnaps) {
    SceneObject* content = SceneObject::Make("Content", screen);
    for (int i = 0; i < 6; ++i) Child(content);
    content->SetSize({6000, 100});
    auto* row = screen->Add<UScrollRectHor>();
    row->content = content;
    row->horizontal = true;
    int shown = -1;
    row->SetData([&](int index) { shown = index; }, nullptr, 800, 200);
    for (const auto& [from, way, to] : {std::tuple(2, -240.f, 3), std::tuple(2, -150.f, 2), std::tuple(2, 100.f, 1)}) {
        row->ShowIndex(from);
        PointerEvent finger;
        row->OnDragBegin(finger);
        content->SetAnchoredPosition(content->AnchoredPosition() + Vec2(way, 0));
        row->OnDragEnd(finger);
        EXPECT_EQ(shown, to) << way;
        Run(0.3f);
        EXPECT_EQ(content->AnchoredPosition().x, -1000.f * static_cast<float>(to)) << way;
    }
}

struct DrivenList : Component, IScrollBarCtrl {
    float place = -1;
    void SetContentValue(float value) override { place = value; }
};

TEST_F(Toolkit, ABarDrivesItsList) {
    SceneObject* track = Child(screen, {40, 500});
    track->SetActive(false);
    auto* bar = Child(track)->Add<ScrollBarAutoRaw>();
    auto* list = Child(screen)->Add<DrivenList>();
    bar->objScrollRect = list->Owner();
    bar->SetRectInspectorByDirection();
    track->SetActive(true);
    EXPECT_EQ(bar->Owner()->Size(), Vec2(40, 100));
    PointerEvent finger;
    bar->OnDragBegin(finger);
    for (const auto& [way, place, y] : {std::tuple(Vec2(0, -100), 0.25f, -100.f),
                                        {{60, -40}, 0.35f, -100},
                                        {{0, -60}, 0.5f, -200},
                                        {{0, -900}, 1.f, -400}}) {
        finger.position += way;
        bar->OnDrag(finger);
        EXPECT_FLOAT_EQ(list->place, place);
        EXPECT_EQ(bar->Owner()->AnchoredPosition(), Vec2(0, y)) << "a drag aside leaves it behind";
    }
    bar->SetValue(0);
    EXPECT_EQ(bar->Owner()->AnchoredPosition().y, -400) << "it is held";
    bar->OnExit(finger);
    bar->SetValue(0.5f);
    EXPECT_EQ(bar->Owner()->AnchoredPosition().y, -200);
}

TEST_F(Toolkit, ShownBeforeItsScreenIs) {
    SceneObject* window = Child(screen);
    window->SetActive(false);
    auto* late = Child(window)->Add<ActivieCtrlMono>();
    late->defaultAlpha = 0;
    late->SetActive(true);
    window->SetActive(true);
    EXPECT_TRUE(late->isActive);
    EXPECT_EQ(late->Owner()->Get<AlphaGroup>()->alpha, 1);
}

/// Pictures with the look "Clipped" end where the panels around them end.
TEST(EffectClip, InsideThePanels) {
    VFXClip_M::AddShader();
    Stage stage;
    const auto panel = [&](Rect area, SceneObject* parent) { return stage.Add<VFXClip_M>(area, parent); };
    VFXClip_M* outer = panel({0, 0, 200, 200}, nullptr);
    VFXClip_M* inner = panel({50, 0, 200, 100}, outer->Owner());
    Image* picture = stage.Box({0, 0, 400, 400}, Color::White(), inner->Owner());
    picture->SetMaterial(Kept(New<Material>("Clipped")));
    inner->RefreshMask(picture->OwnMaterial());
    const auto seen = [&](float x, float y) { return stage.At(x, y).r > 0.5f; };
    stage.Draw();
    EXPECT_TRUE(seen(-40, 0) && seen(90, 40));
    EXPECT_FALSE(seen(-60, 0)) << "left of its own panel";
    EXPECT_FALSE(seen(110, 0)) << "beyond the outer one";
    EXPECT_FALSE(seen(0, 60));
    outer->Owner()->SetAnchoredPosition({0, 200});
    inner->OnLateUpdate();
    stage.Draw();
    EXPECT_TRUE(seen(0, 200)) << "follows the panel";
    EXPECT_FALSE(seen(0, 0));
}

}  // namespace
