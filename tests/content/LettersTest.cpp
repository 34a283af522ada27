#include <filesystem>
#include <set>

#include <gtest/gtest.h>
#include <unicode/unistr.h>

#include "app/App.h"
#include "engine/device/Files.h"
#include "engine/text/Font.h"

/// The packed fonts hold common letters only. Texts in all languages must get along with them.
TEST(Letters, FontsHaveAllThatTheContentSays) {
    ASSERT_TRUE(StartApp(
        {.window = false, .sound = false, .dataFolder = testing::TempDir() + "letters/", .contentFolder = {}}));
    std::set<char32_t> letters;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content")) {
        if (file.path().extension() != ".json" && file.path().extension() != ".xml") continue;
        const auto text = icu::UnicodeString::fromUTF8(Files::Read(file.path()).value_or(""));
        for (int32_t i = 0; i < text.length(); i = text.moveIndex32(i, 1))
            letters.insert(static_cast<char32_t>(text.char32At(i)));
    }
    EXPECT_GT(letters.size(), 1500u);
    std::string missing;
    for (const char32_t letter : letters)
        if (letter > ' ' && !Font::Default()->Covers(letter)) AppendUtf8(missing, letter);
    EXPECT_EQ(missing, "");
    StopApp();
}
