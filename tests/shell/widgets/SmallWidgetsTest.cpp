#include "engine/app/FrameLoop.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "shell/widgets/AnimationCurve.h"
#include "shell/widgets/AsyncGameObject.h"
#include "shell/widgets/BigNumExtension_M.h"
#include "shell/widgets/DynamicResolution.h"
#include "shell/widgets/HandleSection.h"
#include "shell/widgets/ImageText.h"
#include "shell/widgets/LetRest.h"
#include "shell/widgets/OUTLineRenderFeature.h"
#include "shell/widgets/QualityCheck.h"
#include "shell/widgets/RelativeUICanvas.h"
#include "shell/widgets/SafeAreaPanel.h"
#include "shell/widgets/StateComponent.h"
#include "shell/widgets/TMPHelper.h"
#include "shell/widgets/UIBGScaler.h"

namespace {

class Widgets : public testing::Test {
protected:
    Widgets() {
        Device::SetScreen({1080, 2340}, {0, 80, 1080, 2180});
        Device::SetRenderScale(1);
        object = SceneObject::Make("object");
    }
    ~Widgets() override {
        Scenes::Clear();
        FreeDestroyedObjects();
        Device::SetRenderScale(1);
    }
    SceneObject* object;
};

}  // namespace

TEST_F(Widgets, RichTextMarks) {
    struct Case {
        const char *shows, *text, *marked;
        size_t links, images;
        int start, end;
    };
    const std::string icon = ImageText::GetImageText("gem", 76), link = ImageText::GetLinkText("shop", "id=3");
    for (const Case& c : {Case{"a letter, a blank, a picture", "a <quad img=gem size=76 width=0.5 height=0.5/>",
                               "a <space=76>", 0, 1, 6, 11},
                          Case{"styles are no letters", "<b>ab</b><quad img=gem size=9 width=1 height=1/>",
                               "<b>ab</b><space=9>", 0, 1, 12, 17},
                          Case{"a link", "to <a href=id=3>shop</a>!", "to <color=yellow>shop</color>!", 1, 0, 18, 41},
                          Case{"no end", "to <a href=id=3>shop", "to <a href=id=3>shop", 0, 0, 0, 0},
                          Case{"no number", "x<quad img=gem size=big width=1 height=1/>", "x", 0, 0, 0, 0},
                          Case{"line ends", "a\r\nb", "a\nb", 0, 0, 0, 0},
                          Case{"letters of several bytes", "水排<quad img=a size=5 width=1 height=1/>", "水排<space=5>",
                               0, 1, 12, 17}}) {
        const ImageText::Marks marks = ImageText::Read(c.text, "<color=yellow>");
        EXPECT_EQ(marks.marked, c.marked) << c.shows;
        ASSERT_EQ(marks.links.size(), c.links) << c.shows;
        ASSERT_EQ(marks.images.size(), c.images) << c.shows;
        if (c.links)
            EXPECT_EQ(std::pair(marks.links[0].startIndex, marks.links[0].endIndex), std::pair(c.start, c.end))
                << c.shows;
        if (c.images)
            EXPECT_EQ(std::pair(marks.images[0].startIndex, marks.images[0].endIndex), std::pair(c.start, c.end))
                << c.shows;
    }
    const ImageText::Marks both = ImageText::Read(link + icon + icon, "");
    EXPECT_EQ(both.links[0].param, "id=3");
    EXPECT_EQ(both.images[1].imgPath, "gem");
    EXPECT_EQ(both.images[1].size, 76);
}

TEST_F(Widgets, LinksOfWrappedTexts) {
    object->SetSize({200, 400});
    auto* text = object->Add<ImageText>();
    text->fontSize = 30;
    text->SetText("x <a href=here>some words that need three lines or more</a>");
    const auto boxes = text->LinkBoxes(text->Current().links[0]);
    EXPECT_EQ(boxes.size(), static_cast<size_t>(text->LineCount()));
    EXPECT_GE(boxes.size(), 3u);
    for (const Rect& box : boxes) EXPECT_GT(box.width, 20);
}

TEST_F(Widgets, States) {
    SceneObject *lamp = SceneObject::Make("Lamp", object), *dark = SceneObject::Make("Dark", object);
    auto* states = object->Add<StateComponent>();
    states->states = {"on: Lamp -Dark", "off: -Lamp Dark", "on: -Lamp"};
    EXPECT_EQ(states->GetState(), "");
    states->SetState("on");
    EXPECT_TRUE(lamp->ActiveSelf());
    EXPECT_FALSE(dark->ActiveSelf());
    states->SetState("On");
    EXPECT_EQ(states->GetState(), "on") << "unknown names change nothing";
    dark->SetActive(true);
    states->SetState("on");
    EXPECT_FALSE(dark->ActiveSelf()) << "applied again";
    DestroyNow(lamp);
    states->SetState("off");
    EXPECT_TRUE(dark->ActiveSelf());
    EXPECT_FALSE(StateComponent::State(states->States()[0].State.StateObjects).StateObjects[1].Active);
}

TEST_F(Widgets, SafeArea) {
    object->Add<SafeAreaPanel>();
    EXPECT_EQ(object->AnchorMin(), Vec2(0, 80 / 2340.f));
    EXPECT_EQ(object->AnchorMax(), Vec2(1, 2260 / 2340.f));
}

TEST_F(Widgets, BackgroundCoversTheCanvas) {
    using namespace UIComponment;
    Device::SetScreen({1080, 1920}, {0, 0, 1080, 1920});
    object->Add<Canvas>()->SetReference({1080, 1920}, 1);
    SceneObject* picture = SceneObject::Make("picture", object);
    auto* scaler = picture->Add<UIBGScaler>();
    struct Case {
        HorizontalAnchor side;
        float x;
    };
    for (const Case& c :
         {Case{HorizontalAnchor::Center, 0}, Case{HorizontalAnchor::Left, 420}, Case{HorizontalAnchor::Right, -420}}) {
        scaler->horizontalAnchor = c.side;
        scaler->Scaler();
        EXPECT_EQ(picture->Size(), Vec2(1920, 1920));
        EXPECT_NEAR(picture->AnchoredPosition().x, c.x, 0.5f);
    }
}

TEST_F(Widgets, CanvasAboveItsParent) {
    auto* parent = object->Add<Canvas>();
    parent->SetOrder(10);
    auto* relative = SceneObject::Make("part", object)->Add<UIComponment::RelativeUICanvas>();
    relative->offset = 5;
    FrameLoop::Step();
    EXPECT_EQ(relative->Owner()->Get<Canvas>()->order, 15);
    parent->SetOrder(20);
    FrameLoop::Step();
    EXPECT_EQ(relative->Owner()->Get<Canvas>()->order, 25);
}

/// Two windows closed one soon after the other: the rest that the second one asks for is as long as the first.
TEST_F(Widgets, TheLastRestCounts) {
    LetRest(object);
    FrameLoop::Step(0.4f);
    LetRest(object);
    FrameLoop::Step(0.4f);
    EXPECT_FALSE(AlphaGroup::TouchableAt(object));
    FrameLoop::Step(0.2f);
    EXPECT_TRUE(AlphaGroup::TouchableAt(object));
}

TEST_F(Widgets, ResolutionFollowsSlowFrames) {
    object->Add<DynamicResolution>();
    FrameLoop::Step();
    const auto width = [] { return std::lround(Device::RenderScale() * 1080); };
    EXPECT_EQ(width(), 972);
    for (int window = 1; window <= 14; ++window) {
        for (int i = 0; i < 31; ++i) FrameLoop::Step(1 / 30.f);
        EXPECT_EQ(width(), window < 5 ? 972 : window < 8 ? 864 : 756) << window;
    }
    SceneObject::Make("next scene's")->Add<DynamicResolution>();
    FrameLoop::Step();
    EXPECT_EQ(width(), 756) << "it never comes up again";
}

TEST_F(Widgets, QualityFollowsSlowFrames) {
    Device::SetQuality(2);
    object->Add<Proj_Nolt::QualityCheck>();
    for (int i = 0; i < 60 * 40; ++i) FrameLoop::Step(1 / 60.f);
    EXPECT_EQ(Device::Quality(), 2);
    for (int i = 0; i < 40 * 100; ++i) FrameLoop::Step(1 / 40.f);
    EXPECT_EQ(Device::Quality(), 0);
}

TEST_F(Widgets, Curves) {
    AnimationCurve curve;
    ASSERT_TRUE(ReadField("0 0 0 30 0 0.01; 0.5 0.25; 1 0 -30 0 0.01 0", curve));
    struct Case {
        float time, value;
    };
    for (const Case& c : {Case{-1, 0}, Case{0, 0}, Case{0.5f, 0.25f}, Case{1, 0}, Case{2, 0}})
        EXPECT_NEAR(curve.At(c.time), c.value, 1e-4) << c.time;
    for (float time = 0; time < 1; time += 0.01f) {
        EXPECT_GE(curve.At(time), 0);
        EXPECT_LE(curve.At(time), 0.2501f) << "steep but light tangents don't overshoot";
        EXPECT_NEAR(curve.At(time), curve.At(1 - time), 1e-3);
    }
    for (const char* broken : {"0", "0 0; x 1", "1 0; 0 1", "0 0 0 0 0 0 0"})
        EXPECT_FALSE(ReadField(broken, curve)) << broken;
}

TEST_F(Widgets, LargeNumbers) {
    using namespace GameFramework;
    BigNumExtension_M::units = {{"K", 3}, {"M", 6}};
    struct Case {
        const char *shown, *hundredths;
    };
    for (const Case& c : {Case{"1.5K", "150000"}, Case{"12M", "1200000000"}, Case{"123", "12300"}, Case{"12X", "12X00"},
                          Case{"", "0"}, Case{"1.03K", "103000"}, Case{"1.5", "150"}, Case{"K", "0"},
                          Case{"0.05K", "5000"}, Case{"1.23456789K", "123456"}})
        EXPECT_EQ(BigNumExtension_M::GetLargeNumStr(c.shown), c.hundredths) << c.shown;
    struct Whole {
        float value;
        int number, decimals;
    };
    for (const Whole& c : {Whole{2.5f, 25, 1}, Whole{7, 7, 0}, Whole{1.23f, 123, 2}, Whole{-0.5f, -5, 1}}) {
        int decimals = -1;
        EXPECT_EQ(ExtesionMethod::FloatToInt(c.value, decimals), c.number);
        EXPECT_EQ(decimals, c.decimals);
    }
    BigNumExtension_M::units.clear();
}

TEST_F(Widgets, Hashes) {
    EXPECT_EQ(TMPHelper::StringToValueHashCode(""), 0);
    EXPECT_EQ(TMPHelper::StringToValueHashCode("a"), 97);
    EXPECT_EQ(TMPHelper::StringToValueHashCode("ab"), 3299);
}

TEST_F(Widgets, Paths) {
    auto* line = object->Add<LineScript>();
    line->endPoint = {10, 0, 0};
    line->weight = 1;
    auto* curve = object->Add<CircleScript>();
    curve->startPoint = {10, 0, 0};
    curve->controlPoint = {15, 10, 0};
    curve->endPoint = {20, 0, 0};
    curve->weight = 3;
    auto* section = object->Add<HandleSection>();
    struct Case {
        float t;
        Vec3 point;
    };
    for (const Case& c : {Case{-1, {0, 0, 0}}, Case{0.125f, {5, 0, 0}}, Case{0.25f, {10, 0, 0}},
                          Case{0.625f, {15, 5, 0}}, Case{2, {20, 0, 0}}})
        EXPECT_EQ(section->GetPoint(c.t), c.point) << c.t;
}

TEST_F(Widgets, OutlinesOfMeshes) {
    ASSERT_TRUE(Renderer::Start(200, 100));
    object->SetPosition({0, 0, -10});
    object->Add<Camera>()->background = Color(0, 0, 1);
    OUTLineRenderFeature::AddLooks();
    auto* feature = object->Add<OUTLineRenderFeature>();
    SceneObject* box = SceneObject::Make("box");
    box->SetLocalScale(4);
    auto* shown = box->Add<MeshRenderer>();
    shown->mesh = Mesh::Cube();
    Ref<Material> look = New<Material>("BaseRenderer");
    look->queue = 2000;
    look->Set("_Color", Color(1, 0, 0));
    look->Set("_OutlineColor", Color(0, 1, 0));
    look->Set("_OutlineWidth", 0.5f);
    shown->materials = {look};
    /// The strongest of red, green and blue, that many units right of the middle.
    const auto colourAt = [](int units) {
        FrameLoop::Step();
        Renderer::DrawFrame();
        const std::vector<uint8_t> pixels = Renderer::ReadScreen();
        const auto at = pixels.begin() + (50 * 200 + 100 + units * 10 + 5) * 4;
        return std::max_element(at, at + 3) - at;
    };
    const int red = 0, green = 1, blue = 2;
    for (const bool orthographic : {true, false}) {
        object->Get<Camera>()->orthographic = orthographic;
        EXPECT_EQ(colourAt(0), red);
        EXPECT_EQ(colourAt(2), green);
        EXPECT_EQ(colourAt(6), blue);
    }
    object->Get<Camera>()->orthographic = true;
    look->Set("_OutlineWidth", 0.f);
    EXPECT_EQ(colourAt(2), blue) << "it follows the material";
    look->Set("_OutlineWidth", 0.5f);
    EXPECT_EQ(colourAt(2), green);
    feature->SetEnabled(false);
    EXPECT_EQ(colourAt(2), blue);
    Destroy(shown->mesh);
    Destroy(look);
    Renderer::Stop();
}
