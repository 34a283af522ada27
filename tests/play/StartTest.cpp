#include "engine/scene/Scenes.h"
#include "tests/play/PlayDriver.h"

namespace {

TEST(Start, TheAppComesUp) {
    PlayDriver app;
    ASSERT_TRUE(app.Started());
    EXPECT_TRUE(app.WaitUntil([] { return !Scenes::Tops().empty(); })) << app.Errors();
    app.Wait(2);
    EXPECT_TRUE(app.Shot("start"));
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
