#include "debug/info/InformationWindows.h"
#include "debug/info/MemoryWindows.h"

namespace CommonGameModule::Debugger {
namespace {

using testing::ElementsAre;

TEST(Information, ShowsSizesAndStatesInWords) {
    const std::pair<int64_t, const char*> sizes[] = {
        {0, "0 Bytes"},       {1023, "1023 Bytes"},          {1024, "1.00 KB"},     {1536, "1.50 KB"},
        {1 << 20, "1.00 MB"}, {int64_t{5} << 40, "5.00 TB"}, {INT64_MAX, "8.00 EB"}};
    for (const auto& [bytes, text] : sizes) EXPECT_EQ(BaseInformationWindowUGUI::GetByteLengthString(bytes), text);
    EXPECT_EQ(TimeInformationWindowUGUI::ScaleText(0), "0 [Pause]");
    EXPECT_EQ(TimeInformationWindowUGUI::ScaleText(0.5f), "0.5 [Slower]");
    EXPECT_EQ(TimeInformationWindowUGUI::ScaleText(1), "1 [Normal]");
    EXPECT_EQ(SystemInfomationWindowUGUI::BatteryText(-1), "Unavailable");
    EXPECT_EQ(SystemInfomationWindowUGUI::BatteryText(0.85f), "85 %");
    EXPECT_EQ(ScreenInformationWindowUGUI::SleepText(-1), "Never Sleep");
    EXPECT_EQ(GraphicsInformationWindowUGUI::ShaderText(45), "Shader Model 4.5");
}

TEST(Memory, MarksWhatLiesThereTwice) {
    const std::vector<LoadedObject> objects{{"sky", "Texture", 10}, {"car", "Texture", 30}, {"sky", "Texture", 10},
                                            {"sky", "Texture", 10}, {"sky", "Texture", 11}, {"tune", "SoundClip", 20}};
    std::vector<std::string> rows;
    for (const MemoryObjectRecord& record : RuntimeMemoryInformationWindowUGUI::Sorted(objects))
        rows.push_back(Format("{0} {1}{2}", record.Name, record.Size, record.Highlight ? "!" : ""));
    EXPECT_THAT(rows, ElementsAre("car 30", "tune 20", "sky 11", "sky 10", "sky 10!", "sky 10!"));

    std::vector<std::string> sums;
    for (const MemoryTypeRecord& record :
         RuntimeMemorySummaryWindowUGUI::Sum({{"", "B", 5}, {"", "C", 5}, {"", "A", 2}, {"", "A", 3}}))
        sums.push_back(Format("{0} {1} {2}", record.Name, record.Count, record.Size));
    EXPECT_THAT(sums, ElementsAre("B 1 5", "C 1 5", "A 2 5")) << "of equal sizes the fewer, then by name";
}

}  // namespace
}  // namespace CommonGameModule::Debugger
