#include <cstdio>
#include <filesystem>

#include "tools/pack/AtlasPacker.h"

int main(int argc, char** argv) {
    SvgPainter painter(argv[1]);
    std::vector<Sprite> all;
    std::vector<std::string> files;
    for (int i = 3; i < argc; ++i)
        if (std::filesystem::is_directory(argv[i])) {
            for (auto& e : std::filesystem::directory_iterator(argv[i]))
                if (e.path().extension() == ".svg") files.push_back(e.path());
        } else
            files.push_back(argv[i]);
    std::sort(files.begin(), files.end());
    for (auto& f : files)
        try {
            for (auto& s : painter.Draw(f)) all.push_back(s);
        } catch (std::exception& e) { std::puts(e.what()); }
    PackedAtlas atlas = PackAtlas(all);
    for (size_t i = 0; i < atlas.pages.size(); ++i) {
        Picture& page = atlas.pages[i];
        for (size_t p = 0; p < page.rgba.size(); p += 4) {
            int a = page.rgba[p + 3];
            const uint8_t back[3] = {126, 200, 235};
            for (int c = 0; c < 3; ++c) page.rgba[p + c] = uint8_t((page.rgba[p + c] * a + back[c] * (255 - a)) / 255);
            page.rgba[p + 3] = 255;
        }
        WritePng(std::string(argv[2]) + std::to_string(i) + ".png", page);
    }
}
