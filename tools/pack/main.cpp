#include <cstdio>
#include <filesystem>

#include "engine/assets/AppKeys.h"
#include "tools/pack/AtlasPacker.h"
#include "tools/pack/Packer.h"

namespace {

/// All pictures of some files and folders on one, to look at.
void DrawSheet(const std::string& style, const std::string& target, std::vector<std::string> paths) {
    const SvgPainter painter(style);
    std::vector<DrawnSprite> sprites;
    for (size_t i = 0; i < paths.size(); ++i) {  // grows while it is walked
        if (std::filesystem::is_directory(paths[i])) {
            std::vector<std::string> inside;
            for (const auto& entry : std::filesystem::directory_iterator(paths[i])) inside.push_back(entry.path());
            std::sort(inside.begin(), inside.end());
            paths.insert(paths.end(), inside.begin(), inside.end());
        } else if (EndsWith(paths[i], ".svg") || EndsWith(paths[i], ".png"))
            for (DrawnSprite& sprite : painter.Draw(paths[i])) sprites.push_back(std::move(sprite));
    }
    if (sprites.empty()) throw std::runtime_error("there is no picture");
    PackedAtlas atlas = PackAtlas(sprites, 8192);
    Picture& page = atlas.pages.front();
    constexpr uint8_t sky[3] = {126, 200, 235};
    for (size_t i = 0; i < page.rgba.size(); i += 4) {
        const int alpha = std::exchange(page.rgba[i + 3], uint8_t(255));
        for (size_t c = 0; c < 3; ++c)
            page.rgba[i + c] = uint8_t((page.rgba[i + c] * alpha + sky[c] * (255 - alpha)) / 255);
    }
    WritePng(target, page);
}

}  // namespace

/// Read by the sanitizer: the fonts that a library keeps for the whole process are no leak of ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    try {
        if (arguments.size() >= 3 && arguments[0] == "sheet") {
            DrawSheet("content/style", arguments[1], {arguments.begin() + 2, arguments.end()});
            return 0;
        }
        const bool web = arguments.size() == 3 && arguments[2] == "web";
        const bool package = arguments.size() == 4 && arguments[2] == "package";
        if (arguments.size() == 2 || web || package) {
            AppKeys::Load(arguments[0] + "/settings/keys.json");
            return Packer(arguments[0], arguments[1], {.web = web, .package = package ? arguments[3] : ""}).Run() > 0;
        }
        std::puts(
            "pack CONTENT OUTPUT                     packs a content folder\n"
            "pack CONTENT OUTPUT web                 the same for a platform that loads it from the web\n"
            "pack CONTENT OUTPUT package ENCRYPTION  with the games as packages; ENCRYPTION is one of those below\n"
            "pack sheet TO.png PATH...               draws all pictures on one, from the project's folder\n");
        std::puts(PackageForm::Choice().c_str());
    } catch (const std::exception& error) {
        std::printf("error: %s\n", error.what());
    }
    return 1;
}
