#include <cstdio>

#include "tools/look/Look.h"

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    try {
        if (arguments.size() >= 3 && (arguments[0] == "models" || arguments[0] == "pictures")) {
            const auto models = ReadModels("content", {arguments.begin() + 2, arguments.end()});
            if (models.empty()) throw std::runtime_error("there is no model");
            return !(arguments[0] == "models" ? DrawModels(models, arguments[1]) : DrawPictures(models, arguments[1]));
        }
        if (arguments.size() >= 3 && arguments[0] == "scene") {
            const auto side = [&](size_t at, int otherwise) {
                return std::clamp(at < arguments.size() ? ParseInt(arguments[at]).value_or(otherwise) : otherwise, 16,
                                  4096);
            };
            return !DrawScene(ReadLookScene("content", arguments[2]), arguments[1], side(3, 720), side(4, 1280));
        }
        std::puts(
            "Draws what content holds, from the project's folder:\n"
            "look models TO.png PATH...                models of recipes and folders, side by side\n"
            "look pictures FOLDER PATH...              each alone, without a ground, 256 x 256\n"
            "look scene TO.png SCENE.xml [WIDTH HEIGHT]  a scene of models, such as those in tests/engine/draw/looks");
    } catch (const std::exception& error) {
        std::printf("error: %s\n", error.what());
    }
    return 1;
}
