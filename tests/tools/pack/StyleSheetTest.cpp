#include "tools/pack/StyleSheet.h"

#include <filesystem>
#include <fstream>

namespace {

std::string Save(const std::string& name, const std::string& text) {
    const std::string path = testing::TempDir() + name;
    std::ofstream(path) << text;
    return path;
}

StyleSheet Sheet() {
    static const std::string orange = "#ffa500";
    StyleSheet sheet(
        [](const std::string& name) -> std::optional<SpriteFacts> {
            if (name == "kit/coin") return SpriteFacts{90, 80, false};
            if (name == "kit/button") return SpriteFacts{100, 60, true};
            return std::nullopt;
        },
        [](std::string_view name) { return name == "orange" ? &orange : nullptr; });
    sheet.Read(Save("styles.xml", R"(<Styles>
        <Text fontSize="40" left="10" right="10" height="50"/>
        <Text style="big" fontSize="80" color="$orange"/>
        <Icon is="Image" touchable="false"/>
        <Button size="400 148"><with class="Image" sprite="{sprite:kit/button}"/><Text name="Text" text="{text}"/></Button>
        <Button style="wide" width="900"/>
        <Tab is="Button.wide"/>
        <List is="Object"><Object name="Content"><Children/></Object></List>
        <Corner is="Object" right="5" top="5"/><Cover is="Object" stretch="true"/>
        <Loop is="Pool"/><Pool is="Loop"/><Doll><Doll/></Doll>
    </Styles>)"));
    return sheet;
}

/// On one line, as order and indentation don't matter here.
std::string Expanded(const std::string& xml) {
    std::string text = Sheet().Expand(Save("window.xml", xml), "Root").xml;
    for (const char* gap : {"\n", "  "}) text = Replace(text, gap, "");
    return Replace(Replace(text, " />", "/>"), "> <", "><");
}

}  // namespace

TEST(StyleSheet, WritesLooksOut) {
    struct Case {
        const char *shows, *from, *to;
    };
    for (
        const Case& c :
        {Case{"a kind without a style", "<Text text='Hi'/>",
              R"(<Text fontSize="40" left="10" right="10" height="50" text="Hi" name="Root"/>)"},
         Case{"a style over its kind, colours by name", "<Text style='big'/>",
              R"(<Text fontSize="80" left="10" right="10" height="50" color="#ffa500" name="Root"/>)"},
         Case{"one edge of a stretched one", "<Text left='3'/>",
              R"(<Text fontSize="40" left="3" right="10" height="50" name="Root"/>)"},
         Case{"another edge than the style's", "<Corner left='3'/>", R"(<Object top="5" left="3" name="Root"/>)"},
         Case{"one edge of one that fills its parent", "<Cover top='9'/>",
              R"(<Object left="0" right="0" bottom="0" top="9" name="Root"/>)"},
         Case{"a size unties a stretched one", "<Text size='9 9'/>", R"(<Text fontSize="40" size="9 9" name="Root"/>)"},
         Case{"pictures bring their size", "<Icon sprite='kit/coin'/>",
              R"(<Image touchable="false" sprite="kit/coin" name="Root" width="90" height="80"/>)"},
         Case{"inner elements, with and without their text", "<Button text='Go'/>",
              R"(<Button size="400 148" name="Root" type="Sliced"><with class="Image" sprite="kit/button"/>)"
              R"(<Text fontSize="40" left="10" right="10" height="50" name="Text" text="Go"/></Button>)"},
         Case{
             "a gap without a value leaves its element out; one side of a size", "<Tab/>",
             R"(<Button height="148" width="900" name="Root" type="Sliced"><with class="Image" sprite="kit/button"/></Button>)"},
         Case{"own children go to their place", "<List><Object name='A'/></List>",
              R"(<Object name="Root"><Object name="Content"><Object name="A"/></Object></Object>)"},
         Case{
             "texts by key", "<Text style='big' text='@Key'/>",
             R"(<Text fontSize="80" left="10" right="10" height="50" color="#ffa500" text="Key" name="Root"><with class="TMPLangText" key="Key"/></Text>)"}})
        EXPECT_EQ(Expanded(c.from), c.to) << c.shows;
}

TEST(StyleSheet, NamesTheLineOfAMistake) {
    struct Case {
        const char *xml, *complaint;
    };
    for (const Case& c : {Case{"<Object>\n<Text style='bgi'/></Object>", "window.xml:2: Text has no style \"bgi\""},
                          Case{"<Object>\n\n<Text color='$ornage'/>\n</Object>",
                               "window.xml:3: the style kit has no colour \"ornage\""},
                          Case{"<Object>\n<Text></Object>", "window.xml:2: "},
                          Case{"<Loop/>", "window.xml:1: styles that stand for each other"},
                          Case{"<Doll/>", "window.xml:1: \"Doll\" stands inside itself"}}) {
        try {
            Expanded(c.xml);
            ADD_FAILURE() << c.xml << " passed";
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(c.complaint));
        }
    }
}

TEST(StyleSheet, ListsSpritesWithoutAPicture) {
    const auto result = Sheet().Expand(
        Save("window.xml", "<Object class='ShopUI'><Icon sprite='Home/cat' size='50 40'/></Object>"), "Root");
    ASSERT_EQ(result.missing.size(), 1u);
    EXPECT_EQ(result.missing[0].name, "Home/cat");
    EXPECT_EQ(result.missing[0].height, 40);
    EXPECT_EQ(result.windowClass, "ShopUI");
}
