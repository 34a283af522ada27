#include "engine/assets/Assets.h"
#include "engine/assets/TemplateReader.h"
#include "engine/scene/Scenes.h"

namespace {

class Lamp : public Component {
public:
    int power = 1;
    Ref<Lamp> next;
    Ref<SceneObject> shade;
    FIELDS(power, next, shade)
    void OnCreated() override { powerWhenCreated = power; }
    int powerWhenCreated = -1;
};

class TemplateTest : public testing::Test {
protected:
    void SetUp() override { ClassRegistry::I().Add<Lamp>(); }
    void TearDown() override {
        Scenes::Clear();
        FreeDestroyedObjects();
        ClassRegistry::I().Clear();
    }
    SceneObject* Make(std::string_view xml, SceneObject* parent = nullptr) {
        Template* from = ReadTemplate(xml);
        SceneObject* made = from->Make(parent);
        DestroyNow(from);
        return made;
    }
};

}  // namespace

TEST_F(TemplateTest, PlacesInEachDirectionByItself) {
    SceneObject* parent = SceneObject::Make("Parent");
    parent->SetSize({1000, 600});
    struct Case {
        const char* attributes;
        Vec2 low, high;  // corners, from the parent's lower left corner
    };
    for (const Case& c : {
             Case{"size='100 50'", {450, 275}, {550, 325}},
             Case{"size='100 50' x='20' y='-5'", {470, 270}, {570, 320}},
             Case{"size='100 50' left='10' bottom='70'", {10, 70}, {110, 120}},
             Case{"size='100 50' right='10' top='20'", {890, 530}, {990, 580}},
             Case{"size='100 50' right='10' x='-5'", {885, 275}, {985, 325}},
             Case{"height='50' left='10' right='30' top='0'", {10, 550}, {970, 600}},
             Case{"stretch='true'", {0, 0}, {1000, 600}},
             Case{"stretch='20'", {20, 20}, {980, 580}},
             Case{"stretch='true' pivot='0 1'", {0, 0}, {1000, 600}},
             Case{"size='100 50' pivot='0 0'", {500, 300}, {600, 350}},
             Case{"anchors='0 0 0.5 1'", {0, 0}, {500, 600}},
         }) {
        SceneObject* made = Make(std::string("<Object ") + c.attributes + "/>", parent);
        const Vec3 corner = parent->ToWorld(Vec3(-500, -300, 0));
        EXPECT_EQ(Vec2(made->Corners()[0] - corner), c.low) << c.attributes;
        EXPECT_EQ(Vec2(made->Corners()[2] - corner), c.high) << c.attributes;
    }
}

TEST_F(TemplateTest, SetsFieldsAndLinksBeforeAnythingIsCreated) {
    SceneObject* made = Make(R"(<Lamp name="A" power="5" next="Deep" shade="B" tag="Light" layer="3">
        <Object name="B" active="false"><Lamp name="Deep" next="A"/></Object></Lamp>)");
    Lamp* lamp = made->Get<Lamp>();
    ASSERT_TRUE(lamp);
    EXPECT_EQ(made->Name(), "A");
    EXPECT_EQ(made->Tag(), "Light");
    EXPECT_EQ(made->Layer(), 3);
    EXPECT_EQ(lamp->powerWhenCreated, 5);
    EXPECT_EQ(lamp->shade, made->Find("B"));
    EXPECT_EQ(lamp->next, made->FindDeep("Deep")->Get<Lamp>());
    EXPECT_EQ(lamp->next->next, lamp) << "links lead into the copy";
    EXPECT_FALSE(made->Find("B")->ActiveSelf());
}

TEST_F(TemplateTest, NamesEveryMistakeAndGoesOn) {
    struct Case {
        const char *xml, *complaint;
    };
    for (const Case& c :
         {Case{"<Lampe name='A'/>", "Template A/A: there is no component \"Lampe\""},
          Case{"<Object name='A'><Lamp name='B' powr='5'/></Object>", "Template A/A/B: has no field \"powr\""},
          Case{"<Lamp name='A' power='much'/>", "power=\"much\" is no such value"},
          Case{"<Lamp name='A' next='C'/>", "next=\"C\" names no object that fits"},
          Case{"<Lamp name='A' next='B'><Object name='B'/></Lamp>", "next=\"B\" names no object that fits"},
          Case{"<Object name='A' size='12'/>", "size=\"12\" is no such value"},
          Case{"<Object name='A' x='1e300'/>", "x=\"1e300\" is no such value"},
          Case{"<Object name='A' layer='32'/>", "layer=\"32\" is no such value"},
          Case{"<Object name='A'><with class='Lump'/></Object>", "there is no component \"Lump\""}}) {
        LogCapture log;
        EXPECT_TRUE(Make(c.xml)) << c.xml;
        EXPECT_TRUE(log.Has(c.complaint)) << c.xml << "\n" << log.Text();
    }
    EXPECT_THROW(ReadTemplate("<Object"), std::runtime_error);
    std::string deep;
    for (int i = 0; i < 100'000; ++i) deep += "<Object>";
    for (int i = 0; i < 100'000; ++i) deep += "</Object>";
    EXPECT_THROW(ReadTemplate(deep), std::runtime_error);
}

TEST_F(TemplateTest, ScenesLinkAcrossTheirTops) {
    ASSERT_TRUE(
        BuildSceneObjects("<Scene><Lamp name='One' power='7'/><Object name='Off' active='false'/></Scene>", "room"));
    SceneObject* one = Scenes::Find("One");
    ASSERT_TRUE(one);
    EXPECT_EQ(one->Get<Lamp>()->powerWhenCreated, 7);
    EXPECT_FALSE(Scenes::Find("Off"));
    LogCapture log;
    EXPECT_FALSE(BuildSceneObjects("<Scene>", "broken"));
    EXPECT_TRUE(log.Has("broken"));
}
