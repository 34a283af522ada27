#include "engine/canvas/Layouts.h"
#include "tests/engine/canvas/Stage.h"

namespace {

/// Left and top edge of each child within its parent, then its size.
std::vector<std::array<int, 4>> Places(const SceneObject& parent) {
    std::vector<std::array<int, 4>> places;
    const Rect area = parent.Area();
    for (const SceneObject* child : parent.Children()) {
        const Rect own = child->Area();
        const Vec3 at = child->LocalPosition();
        places.push_back({int(std::lround(at.x + own.x - area.x)), int(std::lround(area.Top() - at.y - own.Top())),
                          int(std::lround(own.width)), int(std::lround(own.height))});
    }
    return places;
}
using Wanted = std::vector<std::array<int, 4>>;

}  // namespace

TEST(Layout, Rows) {
    struct Case {
        const char* shows;
        void (*set)(RowLayout&);
        Wanted places;
    };
    for (const Case& c : {Case{"from the left", [](RowLayout&) {}, {{0, 0, 50, 20}, {50, 0, 30, 40}}},
                          Case{"spacing and padding",
                               [](RowLayout& l) {
                                   l.spacing = 10, l.padding = {5, 0, 0, 7};
                               },
                               {{5, 7, 50, 20}, {65, 7, 30, 40}}},
                          Case{"in the middle",
                               [](RowLayout& l) { l.corner = Layout::Corner::MiddleCenter; },
                               {{60, 40, 50, 20}, {110, 30, 30, 40}}},
                          Case{"a column from below",
                               [](RowLayout& l) { l.vertical = true, l.corner = Layout::Corner::LowerRight; },
                               {{150, 40, 50, 20}, {170, 60, 30, 40}}},
                          Case{"backwards", [](RowLayout& l) { l.reversed = true; }, {{30, 0, 50, 20}, {0, 0, 30, 40}}},
                          Case{"spread",
                               [](RowLayout& l) { l.sizeWidth = l.sizeHeight = l.spreadWidth = l.spreadHeight = true; },
                               {{0, 0, 110, 100}, {110, 0, 90, 100}}}}) {
        Stage stage;
        auto* row = stage.Add<RowLayout>({0, 0, 200, 100});
        stage.Box({0, 0, 50, 20}, {}, row->Owner());
        stage.Box({0, 0, 30, 40}, {}, row->Owner());
        stage.Box({0, 0, 99, 99}, {}, row->Owner())->Owner()->SetActive(false);
        c.set(*row);
        row->Arrange();
        Wanted places = Places(*row->Owner());
        places.resize(2);
        EXPECT_EQ(places, c.places) << c.shows;
    }
}

namespace {
/// Fills its row while it is being measured, as lists do.
struct Filler : Component {
    void OnResized() override {
        SceneObject* row = Owner()->Parent();
        if (row->ChildCount() > 30) DestroyNow(row->Child(0));
        for (int i = 0; i < 20; ++i) SceneObject::Make("entry", row)->SetSize({5, 5});
    }
};
}  // namespace

TEST(Layout, ARowMayChangeWhileItIsArranged) {
    Stage stage;
    auto* row = stage.Add<RowLayout>({0, 0, 200, 100});
    for (int i = 0; i < 3; ++i) {
        auto* text = stage.Add<Text>({0, 0, 10, 10}, row->Owner());
        text->SetText("words");
        text->Owner()->Add<FitContent>();
        text->Owner()->Add<Filler>();
    }
    Canvas::UpdateAll();
    Canvas::UpdateAll();
    const Wanted places = Places(*row->Owner());
    EXPECT_GT(places.size(), 40u);
    for (size_t i = 1; i < places.size(); ++i) EXPECT_NEAR(places[i][0], places[i - 1][0] + places[i - 1][2], 1) << i;
}

TEST(Layout, Grids) {
    struct Case {
        const char* shows;
        void (*set)(GridLayout&);
        int cell;
        std::array<int, 2> place;
    };
    for (const Case& c : {Case{"as many as fit", [](GridLayout&) {}, 3, {0, 50}},
                          Case{"fixed columns", [](GridLayout& l) { l.columns = 2; }, 3, {60, 50}},
                          Case{"fixed rows", [](GridLayout& l) { l.rows = 1; }, 4, {240, 0}},
                          Case{"down first", [](GridLayout& l) { l.downFirst = true, l.rows = 2; }, 3, {60, 50}},
                          Case{"a last row of one", [](GridLayout& l) { l.columns = 4; }, 4, {0, 50}}}) {
        Stage stage;
        auto* grid = stage.Add<GridLayout>({0, 0, 180, 300});
        grid->cell = {50, 40}, grid->spacing = {10, 10};
        for (int i = 0; i < 5; ++i) stage.Box({0, 0, 7, 7}, {}, grid->Owner());
        c.set(*grid);
        grid->Arrange();
        const auto place = Places(*grid->Owner())[size_t(c.cell)];
        EXPECT_EQ((std::array{place[0], place[1]}), c.place) << c.shows;
        EXPECT_EQ(place[2], 50);
    }
}

TEST(Layout, FollowsWhatChanges) {
    Stage stage;
    auto* list = stage.Add<RowLayout>({0, 0, 400, 10});
    list->vertical = true, list->fitHeight = true, list->sizeHeight = true, list->spacing = 10;
    auto* text = stage.Add<Text>({0, 0, 400, 1}, list->Owner());
    text->SetText("one line");
    auto* inner = stage.Add<RowLayout>({0, 0, 400, 10}, list->Owner());
    inner->fitHeight = true;
    SceneObject* box = stage.Box({0, 0, 20, 30}, {}, inner->Owner())->Owner();
    Canvas::UpdateAll();
    EXPECT_NEAR(list->Owner()->Size().y, 40 + 10 + 30, 0.1f);
    box->SetSize({20, 100});
    Canvas::UpdateAll();
    EXPECT_NEAR(list->Owner()->Size().y, 40 + 10 + 100, 0.1f);
    text->SetText("two\nlines");
    Canvas::UpdateAll();
    EXPECT_NEAR(list->Owner()->Size().y, 80 + 10 + 100, 0.1f);
    auto* wish = box->Add<LayoutWish>();
    wish->ignored = true;
    text->Owner()->SetActive(false);
    Canvas::UpdateAll();
    EXPECT_NEAR(list->Owner()->Size().y, 0, 0.1f);
}

TEST(Layout, SingleObjects) {
    Stage stage;
    auto* text = stage.Add<Text>({0, 0, 10, 10});
    text->SetText("Some words that fill a bubble");
    auto* fit = text->Owner()->Add<FitContent>();
    Canvas::UpdateAll();
    EXPECT_NEAR(text->Owner()->Size().x, text->PreferredWidth(), 0.1f);
    EXPECT_EQ(text->LineCount(), 1);
    fit->most = 200;
    fit->Refresh();
    Canvas::UpdateAll();
    EXPECT_EQ(text->Owner()->Size().x, 200);
    EXPECT_GT(text->LineCount(), 1);
    EXPECT_NEAR(text->Owner()->Size().y, 40.f * float(text->LineCount()), 0.1f);

    struct Case {
        KeepAspect::By by;
        Vec2 size;
    };
    for (const Case& c : {Case{KeepAspect::By::Width, {50, 25}}, Case{KeepAspect::By::Height, {80, 40}},
                          Case{KeepAspect::By::FitInside, {100, 50}}, Case{KeepAspect::By::FillOutside, {400, 200}}}) {
        Image* frame = stage.Box({0, 0, 100, 200}, {});
        auto* aspect = stage.Add<KeepAspect>({0, 0, 50, 40}, frame->Owner());
        aspect->ratio = 2, aspect->by = c.by;
        Canvas::UpdateAll();
        EXPECT_LT(Distance(aspect->Owner()->Size(), c.size), 0.01f) << int(c.by);
    }
}
