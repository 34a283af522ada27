#include "engine/base/Random.h"
#include "framework/tools/Json.h"

using namespace GameFramework::Tools;

namespace {

enum class Lock : int { Closed, Open, Done };

struct Part {
    int id = 0;
    std::optional<std::string> name;
    FIELDS(id, name)
};

struct Record {
    int id = 5;
    int64_t time = 0;
    float volume = 1;
    double exact = 0;
    bool on = false;
    std::string text = "new";
    Lock state = Lock::Closed;
    std::vector<int> levels;
    std::vector<Part> parts;
    OrderedMap<int, std::string> byNumber;
    std::map<std::string, int> byName;
    FIELDS(id, time, volume, exact, on, text, state, levels, parts, byNumber, byName)
};

TEST(FrameworkJson, TheStoredForm) {
    Record record;
    record.state = Lock::Done;
    record.levels = {1, 2};
    record.parts = {{7, std::nullopt}};
    record.byNumber = {{1, "a"}, {2, "b"}};
    record.volume = 10000000;
    EXPECT_EQ(
        Json::ToJson(record),
        R"({"id":5,"time":0,"volume":1E+07,"exact":0,"on":false,"text":"new","state":{"value__":2},"levels":[1,2],)"
        R"("parts":[{"id":7,"name":null}],"byNumber":{1:"a",2:"b"},"byName":{}})");
    EXPECT_EQ(Json::ToJson(std::map<int, std::optional<int>>{{1, std::nullopt}, {2, 3}}), "{2:3}");
}

TEST(FrameworkJson, ReadsBackWhatItWrites) {
    const std::string nasty = "say \"hi\"\r\n \\u4e2d \\ \\n {a:1}, [x] \t中文😀\\";
    Record record;
    record.id = -1;
    record.time = 9223372036854775807;
    record.volume = 0.1f;
    record.exact = 1e300;
    record.on = true;
    record.text = nasty;
    record.state = Lock::Open;
    record.levels = {3, -4};
    record.parts = {{1, nasty}, {2, std::nullopt}, {3, ""}};
    record.byNumber = {{-1, nasty}};
    record.byName = {{"", 1}, {" a:{}\"\n ", 2}, {nasty, 3}};
    const std::string json = Json::ToJson(record);
    const auto read = Json::ToObject<Record>(json);
    ASSERT_TRUE(read);
    EXPECT_EQ(Json::ToJson(*read), json);
    EXPECT_EQ(read->text, nasty);
    EXPECT_EQ(read->time, record.time);
    EXPECT_EQ(read->parts[0].name, nasty);
    EXPECT_EQ(read->byName, record.byName);
    record.text = "\xE6\xB0";
    EXPECT_EQ(Json::ToObject<Record>(Json::ToJson(record))->text, "\uFFFD")
        << "the file of a record takes whole text only";

    Random random(4);
    for (int i = 0; i < 3000; ++i) {
        Part part;
        part.name.emplace();
        for (int length = random.Range(0, 12); length > 0; --length)
            *part.name += "\"\\u0n{}[]:, \r\n\ta"[random.Range(0, 15)];
        const auto back = Json::ToObject<Part>(Json::ToJson(part));
        ASSERT_TRUE(back && back->name == part.name) << *part.name;
    }
}

TEST(FrameworkJson, LenientReading) {
    struct Case {
        const char *text, *written;
    };
    for (const Case& c :
         {Case{R"({"a":1,"b":"x","c":true,"d":null,"e":[1,2],"f":{}})",
               R"({"a":1,"b":"x","c":true,"d":null,"e":[1,2],"f":{}})"},
          Case{"[1,null,2]", "[1,2]"},
          Case{R"({"a":1,})", R"({"a":1})"},
          Case{"[1,,2,]", "[1,2]"},
          Case{R"({"a":"x")", R"({"a":"x"})"},
          Case{R"({"a":1 )", R"({"a":1})"},
          Case{R"({"a":"x" )", nullptr},
          Case{R"({" a ":1})", R"({"a":1})"},
          Case{"{a:1}", R"({"a":1})"},
          Case{R"({"a":TRUE, "b":true , "c":tru})", R"({"a":true,"b":true,"c":false})"},
          Case{R"({"a":})", R"({"a":null})"},
          Case{R"({"a":-1.5E+02,"b":1.50,"c":100000000000000000000})", R"({"a":-150,"b":1.5,"c":1E+20})"},
          Case{"{\n\t\"a\" :\t[ \"x\" \"y\" ]\r\n}", R"({"a":["x","y"]})"},
          Case{R"({"a":1,"b":2,"a":3})", R"({"a":3,"b":2})"},
          Case{R"({"a":"C:\new"})", R"({"a":"C:\new"})"},
          Case{"", nullptr},
          Case{"5", nullptr},
          Case{"   ", nullptr},
          Case{R"({"a":x})", nullptr},
          Case{"[1}", nullptr},
          Case{R"({"a":"\"b"})", nullptr}}) {
        const auto data = Json::ToObject(c.text);
        EXPECT_EQ(data ? Json::ToJson(*data) : "none", c.written ? c.written : "none") << c.text;
    }
    EXPECT_FALSE(Json::ToObject(std::string(100000, '['))) << "deep nesting ends in none, not in a crash";

    std::string damaged = Json::ToJson(Record());
    Random random(9);
    for (int i = 0; i < 5000; ++i) {  // whatever a file holds, reading it ends
        std::string text = damaged;
        for (int hits = random.Range(1, 4); hits > 0; --hits)
            text[static_cast<size_t>(random.Range(0, static_cast<int>(text.size()) - 1))] =
                "{}[]:,\"x 1"[random.Range(0, 9)];
        try {
            Json::ToObject<Record>(text);
        } catch (const std::invalid_argument&) {}
    }
}

TEST(FrameworkJson, Fields) {
    const auto read =
        Json::ToObject<Record>(R"({"ID":1,"text":12,"volume":"0.25","levels":[1,null,2],"byNumber":{},"other":[1]})");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->id, 5) << "letter case counts";
    EXPECT_EQ(read->text, "12");
    EXPECT_EQ(read->volume, 0.25f);
    EXPECT_EQ(read->levels, (std::vector{1, 2}));
    EXPECT_EQ(Json::ToObject<std::vector<int>>("[1,2,3]"), (std::vector{1, 2, 3}));
    for (const char* wrong : {R"({"id":1.5})", R"({"id":"x"})", R"({"id":[1]})", R"({"id":3000000000})"})
        EXPECT_THROW(Json::ToObject<Record>(wrong), std::invalid_argument) << wrong;
}

TEST(FrameworkJson, PlainValues) {
    const JsonData all(JsonData::List{JsonData(Value(1.5)), JsonData(Value(true)), JsonData(Value("x")), JsonData()});
    EXPECT_EQ(all.ToValue().Get<std::vector<JsonData>>().size(), 4u);
    EXPECT_EQ(all.Get(0)->ToValue().Get<float>(), 1.5f);
    EXPECT_TRUE(all.Get(1)->ToValue().Get<bool>());
    EXPECT_EQ(all.Get(2)->ToValue().Text(), "x");
}

}  // namespace
