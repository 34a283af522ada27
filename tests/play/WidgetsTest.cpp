// The shared widgets as they look, with lists scrolled from end to end by a finger.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/device/Device.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/HandleSection.h"
#include "shell/widgets/ImageText.h"
#include "shell/widgets/PostEffectBase.h"
#include "shell/widgets/SafeAreaPanel.h"
#include "shell/widgets/StateComponent.h"
#include "shell/widgets/TMPFontMaterialReference.h"
#include "shell/widgets/TMProWarpText.h"
#include "shell/widgets/UICircularScrollView.h"
#include "tests/play/PlayDriver.h"

namespace {

Sprite* Kit(const std::string& name) {
    Ref<Sprite> sprite;
    EXPECT_TRUE(ReadField("kit/" + name, sprite)) << name;
    return sprite.Get();
}

SceneObject* Place(SceneObject* parent, const char* name, Rect area) {
    SceneObject* object = SceneObject::Make(name, parent);
    object->SetSize({area.width, area.height});
    object->SetAnchoredPosition({area.x, area.y});
    return object;
}

Image* Picture(SceneObject* parent, const char* name, Rect area, const std::string& sprite) {
    auto* image = Place(parent, name, area)->Add<Image>();
    image->SetSprite(Kit(sprite));
    if (image->sprite && image->sprite->border.x > 0) image->SetType(Image::Type::Sliced);
    return image;
}

template <class T = Text>
T* Words(SceneObject* parent, const char* name, Rect area, float size, std::string_view text) {
    auto* made = Place(parent, name, area)->Add<T>();
    made->fontSize = size;
    made->SetText(text);
    made->SetColor(Color::Hex(0x6B3F1D));
    return made;
}

ScrollView* Scroller(SceneObject* parent, const char* name, Rect area) {
    Image* back = Picture(parent, name, area, "panel-inner");
    back->Owner()->Add<RectClip>();
    auto* scroll = back->Owner()->Add<ScrollView>();
    SceneObject* content = SceneObject::Make("Content", back->Owner());
    content->SetAnchors({0, 1});
    content->SetPivot({0, 1});
    content->SetSize({area.width, area.height});
    scroll->content = content;
    return scroll;
}

std::set<int> seenRows;

struct RankItem : UIComponment::DynamicBaseItem {
    Outlet<Text> txtName{this, "txtName"}, txtPlace{this, "txtPlace"};
    void OnCreate(IDynamicListProvider& provider) override {
        rows = static_cast<DynamicListProvider<std::string>*>(&provider);
    }
    void OnRenderer(int index) override {
        seenRows.insert(index);
        txtPlace->SetText(ToText(index + 1));
        txtName->SetText(rows->GetData(index));
    }
    DynamicListProvider<std::string>* rows = nullptr;
};

class WidgetsTest : public testing::Test {
protected:
    WidgetsTest() : app({1080, 1920}) {
        EXPECT_TRUE(app.WaitFor("btn_setting"));
        app.Wait(1);
        SceneObject* root = SceneObject::Make("Gallery");
        auto* canvas = root->Add<Canvas>();
        canvas->SetReference({1080, 1920}, 0);
        canvas->SetOrder(50);
        root->Add<PointerReceiver>();
        page = Picture(root, "Page", {0, 0, 1080, 1920}, "white")->Owner();
        page->Get<Image>()->SetColor(Color::Hex(0xFFF3DC));
    }
    PlayDriver app;
    SceneObject* page;
};

}  // namespace

TEST_F(WidgetsTest, Lists) {
    Words(page, "Title", {0, 860, 900, 80}, 56, "10,000 rows, 9 objects");
    ScrollView* scroll = Scroller(page, "Ranks", {0, 330, 960, 900});
    SceneObject* item = Picture(scroll->content.Get(), "RankItem", {0, 0, 940, 130}, "card-white")->Owner();
    Picture(item, "Medal", {-380, 4, 90, 90}, "icon-star");
    Words(item, "txtPlace", {-250, 4, 150, 80}, 44, "");
    Words(item, "txtName", {100, 4, 500, 80}, 44, "");
    scroll->content->SetActive(false);
    auto* list = scroll->content->Add<DynamicList>();
    list->prefabItem = item;
    list->SpacingSize = {0, 12};
    list->m_ColumnAlignment = DynamicList::ColumnAlignment::Middle;
    scroll->content->SetActive(true);
    DynamicListProvider<std::string> rows;
    for (int i = 0; i < 10000; ++i) rows.datas.push_back("Player " + std::to_string(i + 1));
    list->InitRendererList<RankItem>(rows);
    rows.UpdateList();

    ScrollView* wide = Scroller(page, "Prizes", {0, -420, 960, 340});
    wide->horizontal = true;
    wide->vertical = false;
    SceneObject* cell = Picture(wide->content.Get(), "Cell", {0, 0, 200, 150}, "slot-white")->Owner();
    Picture(cell, "Icon", {0, 6, 90, 90}, "icon-gift");
    cell->SetActive(false);
    auto* prizes = wide->Owner()->Add<CircularScrollView::UICircularScrollView>();
    prizes->m_Row = 2;
    prizes->m_Spacing = 14;
    prizes->m_PointingFirstArrow = Picture(page, "First", {-510, -420, 50, 60}, "glyph-back")->Owner();
    prizes->m_PointingEndArrow = Picture(page, "End", {510, -420, 50, 60}, "glyph-next")->Owner();
    for (const Ref<SceneObject>& arrow : {prizes->m_PointingFirstArrow, prizes->m_PointingEndArrow})
        arrow->Get<Image>()->SetColor(Color::Hex(0xF77A0B));
    std::set<int> seenCells;
    prizes->Init([&](SceneObject*, int index) { seenCells.insert(index); });
    prizes->ShowList(31);
    app.Wait(0.3f);
    EXPECT_FALSE(prizes->m_PointingFirstArrow->ActiveSelf());
    EXPECT_TRUE(prizes->m_PointingEndArrow->ActiveSelf());
    EXPECT_TRUE(app.Shot("widgets-lists"));

    for (int i = 0; i < 6; ++i) app.Drag({800, 540}, {200, 540}, 0.2f), app.Wait(0.6f);
    EXPECT_EQ(seenCells.size(), 31u);
    EXPECT_TRUE(prizes->m_PointingFirstArrow->ActiveSelf());
    EXPECT_FALSE(prizes->m_PointingEndArrow->ActiveSelf());

    app.Drag({540, 1000}, {540, 1500}, 0.2f);
    app.Wait(1);
    EXPECT_GT(list->ShowMinIdx, 2) << "a flick goes on";
    for (int i = 0; i < 10000; i += 5) {
        list->CenteredWithIndex(i);
        app.Step();
    }
    list->Centered2Bottom(0.3f);
    app.Wait(0.5f);
    EXPECT_EQ(seenRows.size(), 10000u);
    EXPECT_EQ(list->ShowMaxIdx, 9999);
    EXPECT_LE(scroll->content->ChildCount(), 12);
    EXPECT_TRUE(app.Shot("widgets-lists-end"));
    EXPECT_EQ(app.Errors(), "");
}

TEST_F(WidgetsTest, TextsStatesAndSafeArea) {
    Text* title = Words(page, "Title", {0, 700, 900, 200}, 110, "Well done!");
    title->SetColor(Color::Hex(0xFFD426));
    title->SetOutline(Color::Hex(0x5A3216), 10);
    title->Owner()->Add<TMProWarpText>()->yCurveScaling = 240;

    auto* rich =
        Words<ImageText>(page, "Rich", {0, 360, 700, 360}, 44,
                         "You won 50 " + ImageText::GetImageText("kit/icon-gem", 76) + " and " +
                             ImageText::GetImageText("kit/icon-coin", 76) + " 1,200. Spend them in " +
                             ImageText::GetLinkText("the big shop around the corner", "shop") + " or keep them.");
    rich->linkColor = "<color=#1787dc>";
    std::string clicked;
    rich->HelfClick = [&](const std::string& param) { clicked = param; };

    SceneObject* lamps = Place(page, "Lamps", {0, 60, 600, 200});
    Picture(lamps, "Off", {0, 0, 300, 150}, "button-grey");
    Picture(lamps, "On", {0, 0, 300, 150}, "button-green");
    auto* states = lamps->Add<StateComponent>();
    states->states = {"on: On -Off", "off: Off -On"};
    states->SetState("off");

    Device::SetScreen({1080, 1920}, {0, 60, 1080, 1700});
    SceneObject* safe = SceneObject::Make("Safe", page);
    safe->Stretch();
    safe->Add<SafeAreaPanel>();
    for (const float y : {0.f, 1.f}) {
        SceneObject* edge = Picture(safe, "Edge", {0, 0, 1080, 8}, "white")->Owner();
        edge->SetAnchors({0.5f, y});
        edge->Get<Image>()->SetColor(Color::Hex(0xDD2F33));
    }
    app.Wait(0.2f);
    EXPECT_TRUE(app.Shot("widgets-texts"));
    EXPECT_FALSE(lamps->Find("On")->ActiveSelf());

    const auto boxes = rich->LinkBoxes(rich->Current().links[0]);
    ASSERT_GE(boxes.size(), 2u) << "it wraps";
    for (const Rect& box : boxes) {
        clicked.clear();
        app.TapAt(Vec2(540, 960) + Vec2(0, 360) + box.Center());
        app.Wait(0.1f);
        EXPECT_EQ(clicked, "shop");
    }
    EXPECT_EQ(app.Errors(), "");
}

TEST_F(WidgetsTest, TextsNameTheAppsFontsAndMaterials) {
    Text* text = Words(page, "Words", {0, 0, 900, 100}, 44, "<font=Default>a</font><material=UIGray>b</material>");
    auto* known = text->Owner()->Add<TMPFontMaterialReference>();
    ASSERT_TRUE(ReadField("Font/Default", known->tMP_FontAssets));
    ASSERT_TRUE(ReadField("Materials/UILight|Materials/UIGray", known->tempMaterials));
    known->UpdateFontsAndMaterials();
    EXPECT_EQ(text->Characters().size(), 2u);
}

TEST_F(WidgetsTest, ColourOfACamera) {
    for (SceneObject* top : Scenes::Tops()) top->SetActive(false);
    SceneObject* eye = SceneObject::Make("eye");
    eye->SetPosition({0, 0, -10});
    eye->Add<Camera>()->background = Color::Hex(0x8080C0);
    auto* effect = eye->Add<ColorAdjustEffect>();
    const auto middle = [&] {
        app.Step(2);
        EXPECT_TRUE(app.Shot("widgets-colour"));
        const std::vector<uint8_t> pixels = Renderer::ReadScreen();
        const size_t place = (960 * 1080 + 540) * 4;
        return std::array<int, 3>{pixels[place], pixels[place + 1], pixels[place + 2]};
    };
    struct Case {
        const char* shows;
        float brightness, saturation, contrast;
        std::array<int, 3> colour;
    };
    for (const Case& c : {Case{"as it is", 1, 1, 1, {0x80, 0x80, 0xC0}}, Case{"darker", 0.5f, 1, 1, {0x40, 0x40, 0x60}},
                          Case{"grey", 1, 0, 1, {133, 133, 133}}, Case{"flat", 1, 1, 0, {128, 128, 128}}}) {
        effect->brightness = c.brightness, effect->saturation = c.saturation, effect->contrast = c.contrast;
        const auto colour = middle();
        for (size_t i = 0; i < 3; ++i) EXPECT_NEAR(colour[i], c.colour[i], 2) << c.shows;
    }
    effect->SetEnabled(false);
    EXPECT_NEAR(middle()[2], 0xC0, 2) << "without it";
}

TEST(Widgets, MarksTravelAlongAPath) {
    PlayDriver app({360, 640});
    ASSERT_TRUE(app.WaitFor("WaterSort"));
    Scenes::Load("PathScene");
    app.Wait(1);
    const auto marks = Scenes::FindComponents<TestItem>();
    ASSERT_EQ(marks.size(), 6u);
    const Vec3 before = marks[0]->Owner()->Position();
    app.Wait(0.2f);
    EXPECT_GT((marks[0]->Owner()->Position() - before).Length(), 0.1f);
    EXPECT_TRUE(app.Shot("widgets-path"));
}
