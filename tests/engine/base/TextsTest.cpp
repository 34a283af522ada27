#include "engine/base/Json.h"
#include "engine/base/Random.h"

namespace {

enum class Colour : int { Red = 1, Blue = 7 };

TEST(Texts, NumbersPrintWithoutALocale) {
    struct Case {
        std::string printed, expected;
    };
    for (const Case& c : {Case{ToText(10.f), "10"}, Case{ToText(0.1f), "0.1"}, Case{ToText(1234567.8f), "1234568"},
                          Case{ToText(12345678.f), "1.234568E+07"}, Case{ToText(0.00001f), "1E-05"},
                          Case{ToText(1.0 / 3), "0.333333333333333"}, Case{ToText(-0.0), "0"},
                          Case{ToText(true), "True"}, Case{ToText(int64_t{1} << 62), "4611686018427387904"},
                          Case{ToText(Colour::Blue), "Blue"}, Case{ToText(Colour(3)), "3"}})
        EXPECT_EQ(c.printed, c.expected);
}

TEST(Texts, PatternsTakeWhatTheyKnow) {
    struct Case {
        const char* pattern;
        std::vector<std::string> arguments;
        const char* expected;
    };
    for (const Case& c :
         {Case{"{0} of {1}", {"1", "2"}, "1 of 2"}, Case{"{1}{1}", {"a", "b"}, "bb"},
          Case{"{2} {x} %s {", {"a"}, "{2} {x} %s {"}, Case{"{{0}}", {"a"}, "{0}"},
          Case{"{0:00}:{1:00}", {"5", "12"}, "05:12"}, Case{"{0:F2}", {"2.5"}, "2.50"},
          Case{"{0:0.00}", {"0.125"}, "0.13"}, Case{"{0:F0}", {"2.5"}, "3"}, Case{"{0:F1}", {"99.95"}, "100.0"},
          Case{"{0:F2}", {"1.005"}, "1.01"}, Case{"{0:0.##}", {"1.50"}, "1.5"},
          Case{"{0:N0}", {"1234567"}, "1,234,567"}, Case{"{0:N0}", {"-1234"}, "-1,234"}, Case{"{0:F0}", {"-0.2"}, "0"},
          Case{"{0:F2}", {"word"}, "word"}, Case{"{0:D3}", {"7"}, "007"}, Case{"{0}", {"{0}"}, "{0}"}})
        EXPECT_EQ(FormatList(c.pattern, c.arguments), c.expected) << c.pattern;
}

TEST(Texts, ParsingIsExact) {
    for (const char* bad : {"", " ", "1 2", "1.5", "0x10", "2147483648", "--1", "+-1"})
        EXPECT_FALSE(ParseInt(bad)) << bad;
    EXPECT_EQ(ParseInt(" +12 "), 12);
    EXPECT_EQ(ParseInt("-2147483648"), std::numeric_limits<int32_t>::min());
    EXPECT_EQ(ParseDouble("1e3"), 1000);
    EXPECT_FALSE(ParseDouble("1,5"));
    EXPECT_EQ(ParseBool("True"), true);
    EXPECT_EQ(ToInt(1e20), std::numeric_limits<int32_t>::max());
    EXPECT_EQ(ToInt(-1.9), -1);
    EXPECT_EQ(ToInt(std::nan("")), 0);
    for (const auto& [number, rounded] : {std::pair{0.5, 0}, {1.5, 2}, {2.5, 2}, {-0.5, 0}, {-1.5, -2}, {2.6, 3}})
        EXPECT_EQ(RoundToEven(number), rounded) << number;
}

TEST(Texts, Utf8) {
    const std::string text = "aé水😀";
    EXPECT_EQ(ToCodePoints(text), U"aé水😀");
    EXPECT_EQ(Utf16Length(text), 5u);
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    for (const char* broken : {"\xC3", "\xFF", "\xC0\x80", "\xED\xA0\x80"}) EXPECT_EQ(ToCodePoints(broken)[0], 0xFFFDu);
    EXPECT_EQ(ToCodePoints("\xE6\xB0\x61"), U"\uFFFDa") << "a cut letter doesn't swallow the next";
    EXPECT_EQ(Split("a,,b", ','), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(Split("a,,b", ',', false), (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(Replace("aaa", "aa", "b"), "ba");
}

struct Inner {
    int a = 1;
    std::optional<std::string> text;
    FIELDS(a, text)
};
struct Record {
    int64_t big = 0;
    int small = 5;
    bool flag = true;
    float number = 0.1f;
    double exact = 0;
    Colour colour = Colour::Red;
    std::string name = "水\"\n";
    std::vector<Inner> list;
    OrderedMap<std::string, int> map;
    std::map<int, std::string> byNumber;
    FIELDS(big, small, flag, number, exact, colour, name, list, map, byNumber)
};

TEST(Json, RecordsComeBack) {
    Record record;
    record.big = std::numeric_limits<int64_t>::max();
    record.number = 123456.789f;
    record.exact = 1.0 / 3;
    record.colour = Colour::Blue;
    record.list = {{2, "x"}, {3, {}}};
    record.map = {{"z", 1}, {"a", 2}};
    record.byNumber = {{-4, "four"}};
    const std::string json = ToJson(record);
    EXPECT_EQ(
        json,
        R"({"big":9223372036854775807,"small":5,"flag":true,"number":123456.79,"exact":0.3333333333333333,"colour":7,"name":"水\"\n",)"
        R"("list":[{"a":2,"text":"x"},{"a":3,"text":null}],"map":{"z":1,"a":2},"byNumber":{"-4":"four"}})");
    Record read;
    EXPECT_TRUE(FromJson(json, read));
    EXPECT_EQ(ToJson(read), json);
    EXPECT_EQ(read.number, record.number);
}

TEST(Json, NumbersOfAnySizeReadBack) {
    for (const double number : {9.2e18, 9223372036854775808., 18446744073709551615., 18446744073709551616., -3e19, 1e21,
                                1e22, 1.5e300, 5e-324}) {
        std::string json = "[";
        AppendJsonNumber(json, number);
        std::vector<double> read;
        EXPECT_TRUE(FromJson(json + "]", read)) << json;
        EXPECT_EQ(read, std::vector{number}) << json;
    }
}

TEST(Json, ForeignAndBrokenInput) {
    Record record;
    EXPECT_TRUE(FromJson(R"({"unknown":[1,{}],"small":"text","flag":null,"list":[{"a":7}],"big":12.9})", record));
    EXPECT_EQ(record.small, 5) << "a value of another kind keeps the default";
    EXPECT_TRUE(record.flag);
    EXPECT_EQ(record.list.at(0).a, 7);
    EXPECT_EQ(record.big, 12);
    for (const char* broken : {"", "{", R"({"small":9,})", R"({"small":9} x)", "\xFF"}) {
        std::string error;
        EXPECT_FALSE(FromJson(broken, record, &error)) << broken;
        EXPECT_FALSE(error.empty());
    }
    EXPECT_EQ(record.small, 5) << "broken input changes nothing";
}

TEST(OrderedMap, KeepsTheOrderOfAdding) {
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}, {"c", 3}};
    map.Put("a", 5);
    map.Remove("b");
    map["b"] = 7;
    EXPECT_EQ(map.Keys(), (std::vector<std::string>{"a", "c", "b"}));
    EXPECT_EQ(*map.Find(std::string_view("a")), 5);
    EXPECT_FALSE(map.Add("a", 6));
    EXPECT_EQ(*map.Find("b"), 7) << "the index follows a removal";
    EXPECT_THROW(map.At("x"), std::out_of_range);
}

TEST(Random, BothEndsIncludedAndSeedable) {
    Random random(1), same(1);
    std::set<int> seen;
    for (int i = 0; i < 200; ++i) {
        const int drawn = random.Range(3, -1);
        EXPECT_EQ(drawn, same.Range(-1, 3));
        seen.insert(drawn);
    }
    EXPECT_EQ(seen, (std::set<int>{-1, 0, 1, 2, 3}));
    random.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
    Random fixed(42);
    EXPECT_EQ(fixed.Range(0, 1000000), 198295) << "the same on every device";
}

struct Gadget : Object {};

TEST(Value, ExactAndConverted) {
    struct Case {
        Value value;
        std::string text;
        int64_t whole;
        double number;
        bool truth;
    };
    for (const Case& c :
         {Case{5, "5", 5, 5, true}, Case{2.5f, "2.5", 2, 2.5, true}, Case{"12", "12", 12, 12, true},
          Case{"1.5", "1.5", 1, 1.5, true}, Case{"word", "word", -1, -1, true}, Case{false, "False", 0, 0, false},
          Case{Colour::Blue, "Blue", 7, 7, true}, Case{nullptr, "", -1, -1, true}}) {
        EXPECT_EQ(c.value.Text(), c.text);
        EXPECT_EQ(c.value.Int(-1), c.whole) << c.text;
        EXPECT_EQ(c.value.Number(-1), c.number) << c.text;
        EXPECT_EQ(c.value.Bool(true), c.truth) << c.text;
    }
    EXPECT_TRUE(Value(5).Is<int>() && !Value(5).Is<int64_t>() && !Value(5).Is<float>() && !Value(5).Is<Colour>());
    EXPECT_EQ(Value(int64_t{1} << 40).As<int>(), std::numeric_limits<int>::max());
    EXPECT_EQ(Value(std::vector<int>{1, 2}).Get<std::vector<int>>().size(), 2u);

    Ref<Gadget> thing = New<Gadget>();
    const Args args = Args::Of(1, thing, "text");
    EXPECT_EQ(args.First<Gadget*>(), thing.Get());
    EXPECT_EQ(args.First<std::string>(), "text");
    EXPECT_TRUE(args[9].IsNull());
    DestroyNow(thing);
    EXPECT_TRUE(args[1].IsNull()) << "an object that is gone reads as null";
    FreeDestroyedObjects();
}

}  // namespace
