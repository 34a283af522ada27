#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/world/BoxWorld.h"

namespace {

std::string told;
std::string Told() { return std::exchange(told, {}); }

template <class... H>
struct Teller : Component, H... {
    std::function<void()> reaction;
    void Say(const char* word) {
        told += Owner()->Name() + "." + word + " ";
        if (reaction) reaction();
    }
};
struct Presser : Teller<PressHandler, ReleaseHandler, ClickHandler> {
    void OnPress(PointerEvent&) override { Say("press"); }
    void OnRelease(PointerEvent&) override { Say("release"); }
    void OnClick(PointerEvent&) override { Say("click"); }
};
struct Crosser : Teller<EnterHandler, ExitHandler> {
    void OnEnter(PointerEvent&) override { Say("enter"); }
    void OnExit(PointerEvent&) override { Say("exit"); }
};
struct Dragger : Teller<DragBeginHandler, DragHandler, DragEndHandler> {
    void OnDragBegin(PointerEvent&) override { Say("begin"); }
    void OnDrag(PointerEvent& event) override { Say(("drag" + ToText(event.movement.x)).c_str()); }
    void OnDragEnd(PointerEvent&) override { Say("end"); }
};
struct Toucher : Teller<ColliderPressHandler, ColliderTapHandler> {
    void OnColliderPress() override { Say(Pointers::OverCanvas() ? "press-below" : "press"); }
    void OnColliderTap() override { Say("tap"); }
};
struct Dropper : Teller<DropHandler> {
    void OnDrop(PointerEvent& event) override { Say(("drop-of-" + event.dragged->Name()).c_str()); }
};
struct Selector : Teller<SelectHandler, DeselectHandler> {
    void OnSelect(PointerEvent&) override { Say("select"); }
    void OnDeselect(PointerEvent&) override { Say("deselect"); }
};

/// A canvas as large as the screen, 720 x 1280, with boxes that are named and placed by their lower left corner.
struct PointerTest : testing::Test {
    PointerTest() {
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>();
        canvas->Add<PointerReceiver>();
        Told();
    }
    ~PointerTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
        Pointers::Clear();
        Input::Clear();
    }
    SceneObject* Box(std::string_view name, Rect area, SceneObject* parent = nullptr) {
        SceneObject* box = SceneObject::Make(name, parent ? parent : canvas);
        box->SetAnchors({0, 0});
        box->SetPivot({0, 0});
        box->SetAnchoredPosition({area.x, area.y});
        box->SetSize(area.Size());
        box->Add<Image>();
        return box;
    }
    static void Touch(TouchPhase phase, Vec2 at, int id = 0) {
        Input::Feed({id, phase, at, {}});
        Input::Step();
        Pointers::Step();
    }
    static void Tap(Vec2 at) { Touch(TouchPhase::Began, at), Touch(TouchPhase::Ended, at); }
    SceneObject* canvas;
};

TEST_F(PointerTest, TheOrderWhenAFingerIsLifted) {
    SceneObject* box = Box("box", {100, 100, 200, 200});
    box->Add<Presser>(), box->Add<Crosser>(), box->Add<Dragger>(), box->Add<Dropper>();
    Touch(TouchPhase::Began, {150, 150});
    EXPECT_EQ(Told(), "box.enter box.press ");
    Touch(TouchPhase::Moved, {155, 150});
    EXPECT_EQ(Told(), "") << "not far enough to be a drag";
    Touch(TouchPhase::Moved, {180, 150});
    Touch(TouchPhase::Moved, {190, 150});
    EXPECT_EQ(Told(), "box.begin box.drag25 box.drag10 ");
    Touch(TouchPhase::Ended, {190, 150});
    EXPECT_EQ(Told(), "box.release box.click box.drop-of-box box.end box.exit ");
    Tap({500, 500});
    EXPECT_EQ(Told(), "");
}

TEST_F(PointerTest, ADragTakenOverCancelsTheClick) {
    SceneObject* list = Box("list", {0, 0, 600, 600});
    list->Add<Dragger>();
    Box("button", {100, 100, 100, 100}, list)->Add<Presser>();
    Tap({150, 150});
    EXPECT_EQ(Told(), "button.press button.release button.click ");
    Touch(TouchPhase::Began, {150, 150});
    Touch(TouchPhase::Moved, {170, 150});
    EXPECT_EQ(Told(), "button.press list.begin button.release list.drag20 ");
    Touch(TouchPhase::Ended, {150, 150});
    EXPECT_EQ(Told(), "list.end ");
}

TEST_F(PointerTest, ReleaseComesOnceWhateverItsHandlerDoes) {
    SceneObject* list = Box("list", {0, 0, 600, 600});
    list->Add<Dragger>();
    auto* button = Box("button", {100, 100, 100, 100}, list)->Add<Presser>();
    Touch(TouchPhase::Began, {150, 150});
    button->reaction = [] { Pointers::SetOn(false); };
    Touch(TouchPhase::Moved, {170, 150});
    EXPECT_EQ(Told(), "button.press list.begin button.release list.end ");
}

TEST_F(PointerTest, ClicksNeedTheirObjectUnderTheFinger) {
    Box("a", {0, 0, 100, 100})->Add<Presser>();
    Box("b", {200, 0, 100, 100})->Add<Presser>();
    struct Case {
        const char* shows;
        Vec2 up;
        TouchPhase phase;
        const char* told;
    };
    for (const Case& c : {Case{"elsewhere", {500, 500}, TouchPhase::Ended, "a.press a.release "},
                          Case{"on another", {250, 50}, TouchPhase::Ended, "a.press a.release "},
                          Case{"taken away by the system", {50, 50}, TouchPhase::Canceled, "a.press a.release "},
                          Case{"on itself", {60, 50}, TouchPhase::Ended, "a.press a.release a.click "}}) {
        Touch(TouchPhase::Began, {50, 50});
        Touch(c.phase, c.up);
        EXPECT_EQ(Told(), c.told) << c.shows;
    }
}

TEST_F(PointerTest, AButtonThatShrinksUnderTheFingerIsClicked) {
    Box("behind", {0, 0, 600, 600})->Add<Presser>();
    SceneObject* button = Box("button", {0, 0, 100, 100});
    SceneObject* cover = Box("cover", {0, 0, 600, 600});
    button->Add<Presser>();
    const auto press = [&](Vec2 up, bool covered, bool active = true) {
        button->SetSize({100, 100}), cover->SetActive(false);
        Touch(TouchPhase::Began, {95, 50});
        button->SetSize({80, 80}), cover->SetActive(covered), button->SetActive(active);
        Touch(TouchPhase::Ended, up);
        button->SetActive(true);
        return Told();
    };
    EXPECT_EQ(press({94, 50}, false), "button.press button.release button.click ");
    EXPECT_EQ(press({120, 50}, false), "button.press button.release ") << "the finger has left it";
    EXPECT_EQ(press({95, 50}, true), "button.press button.release ") << "a window has come between";
    EXPECT_EQ(press({95, 50}, false, false), "button.press ") << "it has gone";
}

TEST_F(PointerTest, EnterAndExitGoUpToWhatBothShare) {
    SceneObject* panel = Box("panel", {0, 0, 400, 400});
    panel->Add<Crosser>();
    Box("a", {0, 0, 100, 100}, panel)->Add<Crosser>();
    Box("b", {200, 0, 100, 100}, panel)->Add<Crosser>();
    Touch(TouchPhase::Began, {50, 50});
    EXPECT_EQ(Told(), "a.enter panel.enter ");
    Touch(TouchPhase::Moved, {250, 50});
    EXPECT_EQ(Told(), "a.exit b.enter ");
    Touch(TouchPhase::Ended, {250, 50});
    EXPECT_EQ(Told(), "b.exit panel.exit ");
}

TEST_F(PointerTest, APressSelectsAButtonUntilTheNext) {
    SceneObject* button = Box("button", {0, 0, 100, 100});
    button->Add<Button>();
    button->Add<Selector>();
    SceneObject* label = Box("label", {10, 10, 50, 50}, button);
    Box("board", {200, 0, 100, 100});
    Tap({20, 20});
    EXPECT_EQ(Pointers::Selected(), button) << "through its label";
    EXPECT_EQ(Told(), "button.select ");
    Tap({250, 50});
    EXPECT_EQ(Pointers::Selected(), nullptr);
    EXPECT_EQ(Told(), "button.deselect ");
    button->Get<Button>()->SetInteractable(false);
    Tap({20, 20});
    EXPECT_EQ(Pointers::Selected(), nullptr);
    EXPECT_EQ(Pointers::HitsAt({20, 20}), (std::vector<SceneObject*>{label, button}));
}

TEST_F(PointerTest, SwitchingOffLetsGoWithoutAClick) {
    SceneObject* box = Box("box", {0, 0, 100, 100});
    auto* presser = box->Add<Presser>();
    box->Add<Dragger>();
    Touch(TouchPhase::Began, {50, 50});
    Touch(TouchPhase::Moved, {80, 50});
    Told();
    Pointers::SetOn(false);
    EXPECT_EQ(Told(), "box.release box.end ");
    Touch(TouchPhase::Ended, {80, 50});
    Tap({50, 50});
    Touch(TouchPhase::Began, {50, 50});
    EXPECT_EQ(Input::Touches().size(), 1u) << "the touches can still be read";
    Pointers::SetOn(true);
    Touch(TouchPhase::Ended, {50, 50});
    EXPECT_EQ(Told(), "") << "nothing of a touch that began meanwhile";
    Tap({50, 50});
    EXPECT_EQ(Told(), "box.press box.release box.click ");

    presser->reaction = [] { Pointers::SetOn(false); };
    Tap({50, 50});
    EXPECT_EQ(Told(), "box.press box.release ") << "from inside a handler, too";
}

TEST_F(PointerTest, HandlersMayDestroyWhatIsPressed) {
    SceneObject* box = Box("box", {0, 0, 100, 100});
    box->Add<Crosser>();
    box->Add<Presser>()->reaction = [box] { DestroyNow(box); };
    Box("below", {0, 0, 100, 100})->SetFirst();
    canvas->Find("below")->Add<Presser>();
    Touch(TouchPhase::Began, {50, 50});
    Touch(TouchPhase::Moved, {60, 50});
    Touch(TouchPhase::Ended, {60, 50});
    EXPECT_EQ(Told(), "box.enter box.press ") << "what lay below has seen no press, so it gets no click";
}

TEST_F(PointerTest, SeveralFingersAndWhatIsOnACanvas) {
    Box("a", {0, 0, 100, 100})->Add<Presser>();
    Box("b", {200, 0, 100, 100})->Add<Presser>();
    Touch(TouchPhase::Began, {50, 50}, 0);
    Touch(TouchPhase::Began, {250, 50}, 1);
    EXPECT_TRUE(Pointers::OverCanvas(0) && Pointers::OverCanvas(1));
    Touch(TouchPhase::Ended, {50, 50}, 0);
    Touch(TouchPhase::Ended, {250, 50}, 1);
    EXPECT_EQ(Told(), "a.press a.release a.click ") << "nobody presses two buttons at once";
    Touch(TouchPhase::Began, {500, 500});
    EXPECT_FALSE(Pointers::OverCanvas());
    Touch(TouchPhase::Began, {250, 50}, 1);
    Touch(TouchPhase::Ended, {250, 50}, 1);
    EXPECT_EQ(Told(), "b.press b.release b.click ") << "beside a thumb that rests on nothing";
    Touch(TouchPhase::Ended, {500, 500});
    canvas->Get<PointerReceiver>()->SetEnabled(false);
    Tap({50, 50});
    EXPECT_EQ(Told(), "");
}

TEST(Input, PhasesFollowEachOtherFrameByFrame) {
    Input::Clear();
    const auto frame = [] {
        Input::Step();
        std::string seen;
        for (const Touch& touch : Input::Touches())
            seen += ToText(touch.id) + EnumName(touch.phase) + ToText(touch.movement.x) + " ";
        return seen;
    };
    const auto feed = [](int id, TouchPhase phase, float x) { Input::Feed({id, phase, {x, 0}, {}}); };
    feed(0, TouchPhase::Began, 0), feed(0, TouchPhase::Moved, 5), feed(0, TouchPhase::Moved, 9),
        feed(0, TouchPhase::Ended, 10);
    feed(0, TouchPhase::Began, 50), feed(0, TouchPhase::Ended, 50);
    feed(1, TouchPhase::Began, 0);
    EXPECT_EQ(frame(), "0Began0 1Began0 ");
    EXPECT_EQ(frame(), "0Ended10 1Stationary0 ") << "what happened in between comes in one";
    feed(1, TouchPhase::Canceled, 3);
    EXPECT_EQ(frame(), "1Canceled3 0Began0 ");
    EXPECT_EQ(frame(), "0Ended0 ");
    EXPECT_EQ(frame(), "");
    feed(4, TouchPhase::Ended, 0);
    EXPECT_EQ(frame(), "") << "a touch that never began";
    feed(0, TouchPhase::Began, 0);
    EXPECT_EQ(frame(), "0Began0 ");
    EXPECT_EQ(frame(), "0Stationary0 ");
    feed(0, TouchPhase::Began, 50), feed(0, TouchPhase::Ended, 50);
    EXPECT_EQ(frame() + frame() + frame(), "0Canceled0 0Began0 0Ended0 ") << "one whose end got lost";
    EXPECT_EQ(frame(), "");

    Input::SetMultiTouch(false);
    feed(0, TouchPhase::Began, 0), feed(1, TouchPhase::Began, 0);
    EXPECT_EQ(frame(), "0Began0 ");
    Input::Clear();

    Input::Feed(KeyEvent{Key::Back});
    Input::Feed(KeyEvent{Key::Character, U'A'});
    Input::Feed(KeyEvent{Key::Back, 0, false});
    Input::FeedText("水");
    Input::FeedWheel(2, {1, 1});
    Input::Step();
    EXPECT_EQ(Input::Keys().size(), 3u);
    EXPECT_TRUE(Input::Pressed(Key::Back));
    EXPECT_EQ(Input::TypedText(), "水");
    EXPECT_EQ(Input::Wheel(), 2);
    Input::Step();
    EXPECT_FALSE(Input::Pressed(Key::Back));
    EXPECT_EQ(Input::TypedText() + ToText(Input::Wheel()), "0");
}

TEST_F(PointerTest, BoxesInTheWorldArePressedAndTapped) {
    auto* camera = SceneObject::Make("camera")->Add<Camera>();
    camera->Owner()->SetPosition({0, 0, -10});
    const auto cube = [](const char* name, Vec3 at, int layer = 0) {
        SceneObject* object = SceneObject::Make(name);
        object->SetPosition(at);
        object->SetLayer(layer);
        object->Add<BoxCollider>();
        object->Add<Toucher>();
        return object;
    };
    SceneObject* near = cube("near", {0, 0, 0});
    cube("far", {0, 0, 5});
    cube("side", {2, 0, 0});
    cube("unseen", {0, 0, -3}, 5);
    camera->layers = ~Layers::Mask(5);
    const Vec2 middle = camera->WorldToScreen({0, 0, 0}), side = camera->WorldToScreen({2, 0, 0});

    Tap(middle);
    EXPECT_EQ(Told(), "near.press near.tap ");
    Touch(TouchPhase::Began, middle), Touch(TouchPhase::Moved, side), Touch(TouchPhase::Ended, side);
    EXPECT_EQ(Told(), "near.press ") << "lifted over another one";
    Touch(TouchPhase::Began, middle), Touch(TouchPhase::Canceled, middle);
    EXPECT_EQ(Told(), "near.press ");
    Box("button", {middle.x - 50, middle.y - 50, 100, 100});
    Tap(middle);
    EXPECT_EQ(Told(), "near.press-below near.tap ");
    near->Get<Toucher>()->reaction = [&] { DestroyNow(near); };
    Tap(middle);
    EXPECT_EQ(Told(), "near.press-below ");
    Tap(middle);
    EXPECT_EQ(Told(), "far.press-below far.tap ");
    auto* above = SceneObject::Make("overlay", camera->Owner())->Add<Camera>();
    above->depth = 1, above->layers = Layers::Mask(5), above->base = camera;
    Tap(middle);
    EXPECT_EQ(Told(), "unseen.press-below unseen.tap ") << "the uppermost camera shows it now";
    Tap(side);
    EXPECT_EQ(Told(), "side.press side.tap ") << "and hides nothing of what the one below shows";
    Pointers::SetOn(false);
    Tap(middle);
    EXPECT_EQ(Told(), "");
    Pointers::SetOn(true);
}

}  // namespace
