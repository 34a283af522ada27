#include "tests/play/PlayDriver.h"

#include <gtest/gtest.h>

TEST(Launcher, ShowsTheGameMenu) {
    PlayDriver app;
    ASSERT_TRUE(app.Started());
    app.Wait(3);
    EXPECT_TRUE(app.Shot("launcher"));
    EXPECT_EQ(app.Errors(), "");
}
