#include "engine/text/TextLooks.h"
#include "tests/engine/canvas/Stage.h"
#include "tests/engine/Kept.h"

namespace {

struct Sample {
    explicit Sample(std::string_view content, Vec2 size = {400, 200}) {
        text = stage.Add<Text>({0, 0, size.x, size.y});
        text->fontSize = 40;
        text->SetText(content);
    }
    /// What stands in each line, blanks at the end left out.
    std::vector<std::string> Lines() const {
        std::vector<std::string> lines(size_t(text->LineCount()));
        for (const Text::Character& c : text->Characters()) AppendUtf8(lines[size_t(c.line)], c.letter);
        for (std::string& line : lines) line = Trim(line);
        return lines;
    }
    Stage stage;
    Text* text;
};

using Lines = std::vector<std::string>;

}  // namespace

TEST(Text, BreaksLinesWhereEachLanguageMay) {
    struct Case {
        const char* text;
        float width;
        Lines lines;
    };
    for (const Case& c :
         {Case{"one two three", 1000, {"one two three"}}, Case{"one two three", 170, {"one two", "three"}},
          Case{"one\ntwo\n", 400, {"one", "two", ""}}, Case{"a  b", 30, {"a", "b"}},
          Case{"Wassersortieren", 150, {"Wasser", "sortiere", "n"}},  // a word that is too long for any line
          Case{"你好，世界。", 125, {"你好，", "世界。"}},            // no line begins with a comma
          Case{"ยินดีด้วยครับ", 150, {"ยินดีด้วย", "ครับ"}},                  // words without blanks between them
          Case{"", 100, {""}}}) {
        Sample sample(c.text, {c.width, 300});
        EXPECT_EQ(sample.Lines(), c.lines) << c.text;
    }
    Sample sample("one two three", {100, 300});
    sample.text->wrap = false;
    EXPECT_EQ(sample.text->LineCount(), 1);
}

TEST(Text, KnowsItsSizeAtOnce) {
    Sample sample("one two three");
    const float width = sample.text->PreferredWidth(), line = sample.text->PreferredHeight(width + 1);
    EXPECT_GT(width, 150);
    EXPECT_NEAR(line, 50, 1);  // the first font's lines are 1.25 letters high
    EXPECT_NEAR(sample.text->PreferredHeight(width * 0.7f), 2 * line, 0.1f);
    sample.text->lineSpacing = 1.5f;
    EXPECT_NEAR(sample.text->PreferredHeight(width * 0.7f), 2.5f * line, 0.1f);
    sample.text->SetFontSize(80);
    EXPECT_NEAR(sample.text->PreferredWidth(), 2 * width, 0.1f);
    sample.text->SetText("one");
    EXPECT_LT(sample.text->PreferredWidth(), width);
}

TEST(Text, BestFitTakesTheLargestSizeThatFits) {
    struct Case {
        const char* shows;
        Vec2 box;
        float least, most, smallest, largest;
    };
    for (const Case& c :
         {Case{"plenty of room", {2000, 500}, 10, 60, 60, 60},
          Case{"limited by the width of a word", {100, 500}, 10, 60, 12, 14},
          Case{"limited by the height", {2000, 30}, 10, 60, 23, 24}, Case{"nothing fits", {5, 5}, 12, 60, 12, 12}}) {
        Sample sample("Congratulations", c.box);
        sample.text->bestFit = true;
        sample.text->bestFitLeast = c.least, sample.text->bestFitMost = c.most;
        sample.text->Refresh();
        EXPECT_GE(sample.text->ShownSize(), c.smallest - 0.3f) << c.shows;
        EXPECT_LE(sample.text->ShownSize(), c.largest) << c.shows;
        if (c.smallest > c.least) EXPECT_EQ(sample.text->LineCount(), 1) << c.shows;
    }
}

TEST(Text, ReadsTags) {
    struct Case {
        const char* text;
        const char* shown;
    };
    for (const Case& c :
         {Case{"<color=#ff8800>a</color>b", "ab"}, Case{"<b>a</b><i>b</i>", "ab"}, Case{"<size=30>a</size>", "a"},
          Case{"<color=red>a</color>", "a"}, Case{"1 < 2 > 0", "1 < 2 > 0"}, Case{"<what>a</what>", "<what>a</what>"},
          Case{"<color=#zz>a", "<color=#zz>a"}, Case{"</color>a", "a"}, Case{"<b", "<b"},
          Case{"\xff\xc3(", "\uFFFD\uFFFD("}, Case{"a<space=76>b", "a\uFFFCb"},
          Case{"<color=red><font=X>a</font></color>", "<font=X>a</font>"}})
        EXPECT_EQ(Sample(c.text, {1000, 100}).Lines()[0], c.shown) << c.text;
    Sample plain("<b>a</b>");
    plain.text->tags = false;
    EXPECT_EQ(plain.Lines()[0], "<b>a</b>");

    Sample sized("a<size=80>a</size><space=76>a", {1000, 200});
    const auto& letters = sized.text->Characters();
    EXPECT_NEAR(letters[1].box.width, 2 * letters[0].box.width, 0.1f);
    EXPECT_NEAR(letters[2].box.width, 76, 0.1f);
    EXPECT_EQ(letters[1].source, 10u);
}

TEST(Text, TagsNameFurtherFontsAndMaterials) {
    Sample sample("a<font=Other>a</font><material=Gold>a</material>", {2000, 100});
    EXPECT_EQ(sample.Lines()[0], "a<font=Other>a</font><material=Gold>a</material>") << "nobody knows them yet";
    Font* other = Kept(Font::FromFile("/usr/share/fonts/truetype/noto/NotoSerif-Regular.ttf"));
    ASSERT_TRUE(other);
    other->SetName("font/other");  // packing leaves small letters
    TextLooks::Add(other);
    Material* gold = Kept(New<Material>("Text"));
    gold->Set("_FaceColor", Color(1, 0.8f, 0));
    gold->Set("_OutlineColor", Color(0.5f, 0, 0));
    gold->Set("_OutlineWidth", 4.f);
    TextLooks::Add(TextLooks::KeyOf("Gold"), gold);
    EXPECT_EQ(sample.Lines()[0], "aaa");
    const auto& letters = sample.text->Characters();
    EXPECT_GT(std::abs(letters[1].box.width - letters[0].box.width), 0.2f);
    EXPECT_NEAR(letters[2].box.width, letters[0].box.width, 0.01f);
    CanvasMesh mesh;
    sample.text->Build(mesh);
    ASSERT_EQ(mesh.size(), 36u) << "an outline for each, seen where the material has one";
    const auto colourOf = [&](size_t letter) { return mesh[letter * 6].color; };
    EXPECT_EQ(colourOf(0).a, 0);
    EXPECT_EQ(colourOf(2), Color(0.5f, 0, 0));
    EXPECT_EQ(colourOf(3), sample.text->color);
    EXPECT_EQ(colourOf(5), Color(1, 0.8f, 0));

    TextLooks::Add(TextLooks::KeyOf("grey"), Kept(New<Material>("Grey")));
    Sample plain("<material=Grey>a</material>");
    CanvasMesh seen;
    plain.text->Build(seen);
    EXPECT_EQ(seen.back().color, plain.text->color) << "one that says nothing of letters changes none";
}

TEST(Text, ArabicRunsFromTheRight) {
    Sample sample("سلام 12 abc", {1000, 100});
    const auto& letters = sample.text->Characters();
    ASSERT_EQ(letters.size(), 11u);
    EXPECT_GT(letters[0].box.x, letters[2].box.x);  // letters of the word
    EXPECT_GT(letters[2].box.x, letters[5].box.x);  // the number follows on its left
    EXPECT_LT(letters[5].box.x, letters[6].box.x);  // but reads from the left itself
    EXPECT_LT(letters[8].box.x, letters[9].box.x);
    // Joined letters are narrower than single ones.
    EXPECT_LT(Sample("سس").text->PreferredWidth(), 2 * Sample("س").text->PreferredWidth());
}

TEST(Text, PlacesLettersWhereTheyAreSeen) {
    Sample sample("Hi", {400, 200});
    struct Case {
        Text::Align align;
        Text::Lines lines;
        float x, y;
    };
    for (const Case& c : {Case{Text::Align::Left, Text::Lines::Top, -200, 100},
                          Case{Text::Align::Right, Text::Lines::Bottom, 200, -50}}) {
        sample.text->align = c.align, sample.text->lines = c.lines;
        sample.text->Refresh();
        const auto& letters = sample.text->Characters();
        EXPECT_NEAR(c.x < 0 ? letters[0].box.x : letters[1].box.Right(), c.x, 0.1f);
        EXPECT_NEAR(letters[0].box.Top(), c.y, 0.1f);
        sample.stage.Draw();
        const Rect h = letters[0].box;
        // The H's left stem is white, the space above its bar isn't.
        EXPECT_GT(sample.stage.At(h.x + 6, letters[0].baseline + 5).r, 0.6f);
        EXPECT_LT(sample.stage.At(h.Center().x, letters[0].baseline + 24).r, 0.2f);
    }
    // Letters stand in the mesh behind the layers of shadow and outline, all alike.
    sample.text->SetOutline(Color::Black(), 3);
    sample.text->shadow = Color::Black();
    CanvasMesh mesh;
    sample.text->Build(mesh);
    EXPECT_EQ(mesh.size(), 3u * 2 * 6);
    EXPECT_EQ(sample.text->LayerVertices(), 12);
    EXPECT_EQ(sample.text->Characters()[1].vertex, 30);
    sample.text->effects = false;
    mesh.clear();
    sample.text->Build(mesh);
    EXPECT_EQ(mesh.size(), 12u);
}

TEST(Text, WithoutFontsItSaysSoAndGoesOn) {
    LogCapture log;
    EXPECT_EQ(Font::FromBytes("broken.ttf", "no font at all"), nullptr);
    EXPECT_EQ(log.Count("broken.ttf"), 1);
    EXPECT_EQ(Font::FromFile("/no/such/font.ttf"), nullptr);
    EXPECT_EQ(log.Count("/no/such/font.ttf"), 1);
    Sample sample("Hello");
    sample.text->SetFont(Kept(New<Font>()));  // an empty chain
    EXPECT_EQ(sample.text->PreferredWidth(), 0);
    sample.stage.Draw();
}
