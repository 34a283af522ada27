#include <fstream>
#include <iostream>

#include "app/App.h"
#include "engine/app/FrameLoop.h"

namespace {

constexpr const char* usage =
    "app [--offscreen] [--size 720x1280] [--data FOLDER] [--log FILE] [--server ADDRESS]\n"
    "A size has at least 100 pixels each way.\n";

/// All that happens goes into the file, and only what is wrong to the terminal.
bool LogInto(const std::string& path) {
    const auto file = std::make_shared<std::ofstream>(path);
    if (!*file) return false;
    Log::SetEcho(false);
    Log::AddSink([file](const LogLine& line) {
        *file << line.text << std::endl;
        if (line.level != LogLevel::Info) std::cerr << line.text << std::endl;
    });
    return true;
}

bool ReadSize(std::string_view text, EngineOptions& options) {
    const std::vector<std::string> sides = Split(text, 'x');
    if (sides.size() != 2) return false;
    options.width = ParseInt(sides[0]).value_or(0);
    options.height = ParseInt(sides[1]).value_or(0);
    return options.width >= 100 && options.height >= 100;
}

bool ReadOptions(std::span<char*> arguments, EngineOptions& options, std::string& server) {
    for (size_t i = 1; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        const std::string_view value = i + 1 < arguments.size() ? arguments[i + 1] : "";
        if (name == "--offscreen") {
            options.window = false;
        } else if (name == "--size" && ReadSize(value, options)) {
            ++i;
        } else if (name == "--data" && !value.empty()) {
            options.dataFolder = value;
            ++i;
        } else if (name == "--log" && LogInto(std::string(value))) {
            ++i;
        } else if (name == "--server" && !value.empty()) {
            server = value;
            ++i;
        } else {
            std::cerr << "app: can't use " << name << ' ' << value << '\n' << usage;
            return false;
        }
    }
    return true;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 2 && (argv[1] == std::string_view("--help") || argv[1] == std::string_view("-h"))) {
        std::cout << usage;
        return 0;
    }
    EngineOptions options;
    std::string server;
    if (!ReadOptions({argv, static_cast<size_t>(argc)}, options, server)) return 2;
    if (!StartApp(options)) return 1;
    if (!server.empty()) UseServer(server);
    FrameLoop::Run();
    StopApp();
    return 0;
}
