#include <gtest/gtest.h>

#include "games/watersort/screens/home/LoadingUI.h"

using namespace DrombPuzzle;

namespace {

TEST(LoadingScreen, SpeaksThePlayersLanguage) {
    using GameFramework::ELangType;
    using UI::MainMenu::LoadingUI;
    EXPECT_STREQ(LoadingUI::LoadingText(ELangType::ZH_CN), "加载中...");
    EXPECT_STREQ(LoadingUI::LoadingText(ELangType::Th), "กำลังโหลด…");
    EXPECT_STREQ(LoadingUI::LoadingText(ELangType::Tr), "Loading");
}

}  // namespace
