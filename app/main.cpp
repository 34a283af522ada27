// app [--offscreen] [--size 720x1280] [--data FOLDER] [--log FILE] [--server ADDRESS]

#include <fstream>
#include <iostream>

#include "app/App.h"
#include "engine/app/FrameLoop.h"

namespace {

/// All that happens goes into the file, and only what is wrong to the terminal.
void LogInto(const std::string& path) {
    Log::SetEcho(false);
    Log::AddSink([file = std::make_shared<std::ofstream>(path)](const LogLine& line) {
        *file << line.text << std::endl;
        if (line.level != LogLevel::Info) std::cerr << line.text << std::endl;
    });
}

bool ReadOptions(std::span<char*> arguments, EngineOptions& options, std::string& server) {
    for (size_t i = 1; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        const std::string_view value = i + 1 < arguments.size() ? arguments[i + 1] : "";
        if (name == "--offscreen") {
            options.window = false;
        } else if (name == "--size" && Split(value, 'x').size() == 2) {
            options.width = ParseInt(Split(value, 'x')[0]).value_or(0);
            options.height = ParseInt(Split(value, 'x')[1]).value_or(0);
            ++i;
        } else if (name == "--data" && !value.empty()) {
            options.dataFolder = value;
            ++i;
        } else if (name == "--log" && !value.empty()) {
            LogInto(std::string(value));
            ++i;
        } else if (name == "--server" && !value.empty()) {
            server = value;
            ++i;
        } else {
            Log::Error("app: unknown option " + std::string(name));
            return false;
        }
    }
    return options.width >= 100 && options.height >= 100;
}

}  // namespace

int main(int argc, char** argv) {
    EngineOptions options;
    std::string server;
    if (!ReadOptions({argv, static_cast<size_t>(argc)}, options, server)) return 2;
    if (!StartApp(options)) return 1;
    if (!server.empty()) UseServer(server);
    FrameLoop::Run();
    StopApp();
    return 0;
}
