#pragma once

/// Pixels with straight alpha, rows from top to bottom.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;

    static Picture Blank(int width, int height) {
        return {width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
    }
    uint8_t* At(int x, int y) { return &rgba[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &rgba[(size_t(y) * width + x) * 4]; }
};

/// Copies `source` with its upper left corner to (x, y); what lies outside is cut off.
void Paste(Picture& target, const Picture& source, int x, int y);

/// Gives transparent pixels the colours around them, so that scaled pictures get no dark rims.
void SpreadColours(Picture& picture);

/// All throw `std::runtime_error` with the file's name.
Picture ReadPng(const std::string& path);
void WritePng(const std::string& path, const Picture& picture);
std::pair<int, int> PngSize(const std::string& path);
