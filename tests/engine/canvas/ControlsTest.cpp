#include "engine/canvas/Controls.h"
#include "engine/canvas/Layouts.h"
#include "engine/input/Input.h"
#include "tests/engine/canvas/Stage.h"

namespace {

/// Fingers on a stage; positions in canvas units from the middle. Each call is one frame.
struct Fingers {
    Stage stage;
    ~Fingers() {
        Pointers::Clear();
        Input::Clear();
    }
    void Frame() {
        Clock::I().Advance(1.f / 60);
        Input::Step();
        Pointers::Step();
    }
    void Touch(TouchPhase phase, Vec2 at) {
        const Vec2 screen = Device::ScreenSize() / 2 + at;
        Input::Feed(engine::Touch{0, phase, screen, screen - last});
        last = screen;
        Frame();
    }
    void Tap(Vec2 at) {
        Touch(TouchPhase::Began, at);
        Touch(TouchPhase::Ended, at);
        Frame();
    }
    void Drag(Vec2 from, Vec2 to, int steps = 10) {
        Touch(TouchPhase::Began, from);
        for (int i = 1; i <= steps; ++i) Touch(TouchPhase::Moved, Lerp(from, to, float(i) / float(steps)));
    }
    void Lift(Vec2 at) { Touch(TouchPhase::Ended, at); }
    Vec2 last;
};

template <class T>
T* With(Image* image) {
    return image->Owner()->Add<T>();
}

}  // namespace

TEST(Controls, ButtonsClickWhileTheyMay) {
    Fingers fingers;
    Image* box = fingers.stage.Box({0, 0, 100, 100}, {});
    auto* button = With<Button>(box);
    int clicks = 0;
    button->AddClick([&] { ++clicks; });
    fingers.Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    fingers.Tap({80, 0});
    EXPECT_EQ(clicks, 1);
    auto* group = fingers.stage.root->Add<AlphaGroup>();
    group->SetTouchable(false);
    fingers.Tap({0, 0});
    button->Click();
    group->SetTouchable(true);
    button->SetInteractable(false);
    fingers.Tap({0, 0});
    button->Click();
    EXPECT_EQ(clicks, 1);
    fingers.stage.Draw();
    EXPECT_LT(fingers.stage.At(0, 0).r, 0.6f);  // greyed out, without losing its own colour
    EXPECT_EQ(box->color, Color::White());
    button->SetInteractable(true);
    fingers.stage.Draw();
    EXPECT_EQ(fingers.stage.At(0, 0).r, 1);
}

/// A fingertip is 80 units wide here.
TEST(Controls, SmallButtonsTakeTapsBesideThem) {
    Fingers fingers;
    std::string clicked;
    const auto add = [&](const char* name, Rect area, SceneObject* parent = nullptr) {
        auto* button = With<Button>(fingers.stage.Box(area, {}, parent));
        button->AddClick([&clicked, name] { clicked += name; });
        return button;
    };
    const auto tap = [&](Vec2 at) {
        clicked.clear();
        fingers.Tap(at);
        return clicked;
    };
    fingers.stage.Box({0, 0, 700, 1200}, {});  // a panel, which nobody taps
    Button* small = add("a", {0, 0, 40, 40});
    add("b", {70, 0, 40, 40});
    add("c", {0, 200, 100, 100});
    EXPECT_EQ(tap({0, -38}), "a");
    EXPECT_EQ(tap({0, -42}), "");
    EXPECT_EQ(tap({33, 0}), "a") << "the nearest";
    EXPECT_EQ(tap({37, 0}), "b");
    EXPECT_EQ(tap({55, 0}), "b") << "a hit counts more";
    EXPECT_EQ(tap({0, 255}), "") << "large enough";
    add("d", {0, -60, 300, 60});
    EXPECT_EQ(tap({0, -36}), "d") << "what is hit itself comes first";
    small->SetInteractable(false);
    EXPECT_EQ(tap({-38, 0}), "");
    fingers.stage.Box({0, 0, 700, 1200}, {});
    EXPECT_EQ(tap({70, 38}), "") << "covered";
}

TEST(Controls, TogglesOfAGroup) {
    Fingers fingers;
    auto* group = fingers.stage.root->Add<ToggleGroup>();
    std::string events;
    Toggle* toggles[2];
    for (int i = 0; i < 2; ++i) {
        Image* box = fingers.stage.Box({float(i) * 200, 0, 100, 100}, {});
        toggles[i] = With<Toggle>(box);
        toggles[i]->mark = fingers.stage.Box({0, 0, 10, 10}, {}, box->Owner());
        toggles[i]->SetEnabled(false);
        toggles[i]->group = group;
        toggles[i]->SetEnabled(true);
        toggles[i]->changed.Add([&events, i](bool on) { events += std::to_string(i) + (on ? "+" : "-"); });
    }
    toggles[0]->SetOn(true);
    EXPECT_EQ(events, "0+");
    EXPECT_TRUE(toggles[0]->mark->Enabled());
    toggles[0]->SetOn(true);
    EXPECT_EQ(events, "0+") << "nothing changed";
    fingers.Tap({200, 0});
    EXPECT_EQ(events, "0+0-1+");
    fingers.Tap({200, 0});
    EXPECT_EQ(events, "0+0-1+") << "one of them stays on";
    EXPECT_FALSE(toggles[0]->mark->Enabled());
    group->allowsNone = true;
    toggles[1]->SetOnSilently(false);
    EXPECT_EQ(events, "0+0-1+");
    EXPECT_EQ(group->On(), nullptr);
}

TEST(Controls, SlidersFollowFingerAndCode) {
    Fingers fingers;
    Image* rail = fingers.stage.Box({0, 0, 200, 40}, {});
    auto* slider = With<Slider>(rail);
    slider->filled = fingers.stage.Box({0, 0, 0, 0}, Color(1, 0, 0), rail->Owner())->Owner();
    slider->most = 10;
    std::vector<float> values;
    slider->changed.Add([&](float value) { values.push_back(value); });
    slider->SetValue(5);
    slider->SetValue(5);
    slider->SetValue(50);
    slider->SetValue(std::nanf(""));
    EXPECT_EQ(values, (std::vector<float>{5, 10}));
    fingers.Drag({-50, 0}, {0, 0}, 2);
    fingers.Lift({0, 0});
    EXPECT_EQ(values, (std::vector<float>{5, 10, 2.5f, 3.75f, 5}));
    EXPECT_NEAR(slider->filled->AnchorMax().x, 0.5f, 1e-5);
    slider->whole = true;
    slider->SetValue(3.4f);
    EXPECT_EQ(slider->value, 3);
    slider->most = slider->least = 0;
    slider->SetValue(1);
    EXPECT_EQ(slider->Part(), 0);
}

namespace {
struct List {
    ScrollView* view;
    SceneObject* content;
    List(Fingers& fingers, Rect area, Vec2 inside, SceneObject* parent = nullptr) {
        Image* back = fingers.stage.Box(area, {}, parent);
        view = With<ScrollView>(back);
        content = SceneObject::Make("Content", back->Owner());
        content->SetAnchors({0, 1});
        content->SetPivot({0, 1});
        content->SetSize(inside);
        content->SetAnchoredPosition({0, 0});
        view->content = content;
    }
};
}  // namespace

TEST(Controls, ScrollViewsAtTheirEdges) {
    struct Case {
        ScrollView::Edge edge;
        bool inertia;
        float dragged, afterwards;
    };
    using Edge = ScrollView::Edge;
    // Content of 500 in a view of 200, pulled down by 100 beyond its top.
    for (const Case& c :
         {Case{Edge::Free, false, -100, -100}, Case{Edge::Clamped, true, 0, 0}, Case{Edge::Elastic, true, -43, 0}}) {
        Fingers fingers;
        List list(fingers, {0, 0, 200, 200}, {200, 500});
        list.view->edge = c.edge, list.view->inertia = c.inertia;
        fingers.Touch(TouchPhase::Began, {0, 0});
        fingers.Touch(TouchPhase::Moved, {0, -20});  // where the drag begins
        for (int i = 1; i <= 10; ++i) {
            fingers.Touch(TouchPhase::Moved, {0, -20 - float(i) * 10});
            list.view->OnLateUpdate();
        }
        EXPECT_NEAR(list.content->AnchoredPosition().y, c.dragged, 1) << int(c.edge);
        fingers.Lift({0, -120});
        for (int i = 0; i < 120; ++i) {
            fingers.Frame();
            list.view->OnLateUpdate();
        }
        EXPECT_NEAR(list.content->AnchoredPosition().y, c.afterwards, 0.01f) << int(c.edge);
    }
}

TEST(Controls, ScrollViewsGoOnAndStop) {
    Fingers fingers;
    List list(fingers, {0, 0, 200, 200}, {200, 5000});
    int told = 0;
    list.view->moved.Add([&] { ++told; });
    fingers.Touch(TouchPhase::Began, {0, -50});
    for (int i = 1; i <= 10; ++i) {
        fingers.Touch(TouchPhase::Moved, {0, -50 + float(i) * 20});
        list.view->OnLateUpdate();
    }
    fingers.Lift({0, 150});
    const float lifted = list.content->AnchoredPosition().y;
    EXPECT_GT(list.view->Velocity().y, 500);
    for (int i = 0; i < 600; ++i) {
        fingers.Frame();
        list.view->OnLateUpdate();
    }
    EXPECT_GT(list.content->AnchoredPosition().y, lifted + 200);
    EXPECT_EQ(list.view->Velocity().y, 0);

    told = 0;
    list.view->SetVerticalPart(0.5f);
    EXPECT_EQ(told, 1);
    EXPECT_NEAR(list.content->AnchoredPosition().y, 2400, 0.1f);
    EXPECT_NEAR(list.view->Part().y, 0.5f, 1e-4);
    list.view->SetVerticalPart(0.5f);
    EXPECT_EQ(told, 1);
    list.view->SetVerticalPart(1);
    EXPECT_NEAR(list.content->AnchoredPosition().y, 0, 0.1f);
    list.content->SetSize({200, 50});  // smaller than the view: rests at the top
    EXPECT_EQ(list.view->Part().y, 1);
}

TEST(Controls, ScrollViewsHandDragsAcrossToTheOneAbove) {
    Fingers fingers;
    List pages(fingers, {0, 0, 200, 200}, {600, 200});
    pages.view->horizontal = true, pages.view->vertical = false;
    List list(fingers, {-200, 0, 200, 200}, {200, 500}, pages.content);
    int clicks = 0;
    auto* button = With<Button>(fingers.stage.Box({0, 0, 200, 500}, {}, list.content));
    button->AddClick([&] { ++clicks; });

    fingers.Drag({50, 0}, {-50, 5});
    fingers.Lift({-50, 5});
    EXPECT_LT(pages.content->AnchoredPosition().x, -50);
    EXPECT_EQ(list.content->AnchoredPosition().y, 0);
    const float page = pages.content->AnchoredPosition().x;
    fingers.Drag({-60, -50}, {-55, 50});
    fingers.Lift({-55, 50});
    EXPECT_EQ(pages.content->AnchoredPosition().x, page);
    EXPECT_GT(list.content->AnchoredPosition().y, 50);
    EXPECT_EQ(clicks, 0) << "the list took the drag over";
}

TEST(Controls, InputFieldsTakeWhatIsTyped) {
    Fingers fingers;
    Image* box = fingers.stage.Box({0, 0, 300, 60}, {});
    auto* input = With<InputField>(box);
    input->shownText = fingers.stage.Add<Text>({0, 0, 300, 60}, box->Owner());
    input->limit = 6;
    std::string ended;
    int changes = 0;
    input->ended.Add([&](const std::string& text) { ended = text; });
    input->changed.Add([&] { ++changes; });
    const auto type = [&](std::string_view text) {
        Input::FeedText(text);
        fingers.Frame();
    };
    const auto press = [&](Key key) {
        Input::Feed(KeyEvent{key});
        fingers.Frame();
    };
    type("lost");  // nothing is selected
    fingers.Tap({0, 0});
    type("水ab");
    press(Key::Left);
    press(Key::Backspace);
    type("😀c");  // counts two
    EXPECT_EQ(input->value, "水😀cb");
    type("xyz");
    EXPECT_EQ(Utf16Length(input->value), 6u);
    EXPECT_EQ(input->shownText->text, input->value);
    fingers.Tap({0, 300});
    EXPECT_EQ(ended, input->value);
    EXPECT_EQ(changes, 4);
    fingers.Tap({0, 0});
    type("!");
    ended.clear();
    box->Owner()->SetActive(false);
    EXPECT_EQ(ended, input->value) << "closing its window ends the typing, too";
    box->Owner()->SetActive(true);
    fingers.Tap({0, 0});
    press(Key::Backspace);
    EXPECT_LT(input->value.size(), ended.size()) << "and the next tap begins anew";
    input->digitsOnly = true;
    input->SetValue("a1b2");
    EXPECT_EQ(input->value, "12");
    input->password = true;
    input->SetValue("123");
    EXPECT_EQ(input->shownText->text, "•••");
}

TEST(Controls, DropdownsOpenChooseAndClose) {
    Fingers fingers;
    Image* box = fingers.stage.Box({0, 0, 200, 50}, {});
    auto* dropdown = With<Dropdown>(box);
    dropdown->caption = fingers.stage.Add<Text>({0, 0, 200, 50}, box->Owner());
    dropdown->list = fingers.stage.Box({0, -125, 200, 150}, {}, box->Owner())->Owner();
    Image* item = fingers.stage.Box({0, 0, 200, 50}, {}, dropdown->list.Get());
    With<Toggle>(item);
    fingers.stage.Add<Text>({0, 0, 200, 50}, item->Owner())->touchable = false;
    dropdown->item = item->Owner();
    dropdown->list->Add<RowLayout>()->vertical = true;
    dropdown->list->SetActive(false);
    dropdown->SetOptions({"one", "two", "three"});
    std::vector<int> chosen;
    dropdown->changed.Add([&](int place) { chosen.push_back(place); });
    // Something lies over the place where the list opens.
    With<Button>(fingers.stage.Box({0, -125, 300, 300}, {}));

    EXPECT_EQ(dropdown->caption->text, "one");
    dropdown->Click();
    Canvas::UpdateAll();
    fingers.Tap({0, -125});  // the middle one
    EXPECT_EQ(chosen, std::vector<int>{1});
    EXPECT_EQ(dropdown->caption->text, "two");
    EXPECT_FALSE(dropdown->list->ActiveSelf());
    FreeDestroyedObjects();
    EXPECT_EQ(dropdown->list->ChildCount(), 1);
    dropdown->Click();
    fingers.Tap({0, 400});  // beside it
    EXPECT_FALSE(dropdown->list->ActiveSelf());
    EXPECT_EQ(chosen.size(), 1u);
}
