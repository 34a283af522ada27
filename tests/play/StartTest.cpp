#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

#include "app/App.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "shell/ABTestRunTime.h"
#include "tests/play/PlayDriver.h"

namespace {

TEST(Start, TheAppComesUp) {
    PlayDriver app;
    ASSERT_TRUE(app.Started());
    EXPECT_TRUE(app.WaitUntil([] { return !Scenes::Tops().empty(); })) << app.Errors();
    app.Wait(2);
    ASSERT_TRUE(ABTestRunTime::I());
    EXPECT_EQ(ABTestRunTime::I()->channelID, 0) << "settled before the menu";
    EXPECT_TRUE(app.Shot("start"));
    EXPECT_EQ(app.Errors(), "");
}

TEST(Start, ASecondInstanceSaysSoAndEnds) {
    EngineOptions options;
    options.window = options.sound = false;
    options.dataFolder = std::filesystem::temp_directory_path() / ("second_" + Device::NewGuid()) / "";
    ASSERT_TRUE(Files::Write(options.dataFolder + "lock", ""));
    const int first = open((options.dataFolder + "lock").c_str(), O_RDWR);
    ASSERT_EQ(flock(first, LOCK_EX), 0);
    LogCapture log;
    EXPECT_FALSE(StartApp(options));
    EXPECT_TRUE(log.Has("running already")) << log.Text();
    close(first);
    EXPECT_TRUE(StartApp(options));
    StopApp();
    std::filesystem::remove_all(options.dataFolder);
}

}  // namespace
