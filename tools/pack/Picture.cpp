#include "tools/pack/Picture.h"

#include <png.h>

void Paste(Picture& target, const Picture& source, int x, int y) {
    const int left = std::max(0, -x), right = std::min(source.width, target.width - x);
    if (left >= right) return;
    for (int row = std::max(0, -y); row < std::min(source.height, target.height - y); ++row)
        std::memcpy(target.At(x + left, y + row), source.At(left, row), size_t(right - left) * 4);
}

void SpreadColours(Picture& picture) {
    if (picture.width < 2 && picture.height < 2) return;
    // Half the size, each pixel the mean of what is seen of four; its own holes are filled first.
    Picture half = Picture::Blank((picture.width + 1) / 2, (picture.height + 1) / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            int sum[3] = {}, weight = 0;
            for (int i = 0; i < 4; ++i) {
                const int fromX = 2 * x + i % 2, fromY = 2 * y + i / 2;
                if (fromX >= picture.width || fromY >= picture.height) continue;
                const uint8_t* from = picture.At(fromX, fromY);
                for (int c = 0; c < 3; ++c) sum[c] += from[c] * from[3];
                weight += from[3];
            }
            if (weight == 0) continue;
            for (int c = 0; c < 3; ++c) half.At(x, y)[c] = uint8_t(sum[c] / weight);
            half.At(x, y)[3] = 255;
        }
    SpreadColours(half);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (picture.At(x, y)[3] == 0) std::memcpy(picture.At(x, y), half.At(x / 2, y / 2), 3);
}

Picture ReadPng(const std::string& path) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, path.c_str())) throw std::runtime_error(path + ": " + image.message);
    image.format = PNG_FORMAT_RGBA;
    constexpr uint32_t largest = 8192;
    if (image.width > largest || image.height > largest) {
        png_image_free(&image);
        throw std::runtime_error(path + ": larger than 8192 pixels");
    }
    Picture picture = Picture::Blank(int(image.width), int(image.height));
    if (!png_image_finish_read(&image, nullptr, picture.rgba.data(), 0, nullptr))
        throw std::runtime_error(path + ": " + image.message);
    return picture;
}

void WritePng(const std::string& path, const Picture& picture) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = uint32_t(picture.width);
    image.height = uint32_t(picture.height);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, path.c_str(), 0, picture.rgba.data(), 0, nullptr))
        throw std::runtime_error(path + ": " + image.message);
}

std::pair<int, int> PngSize(const std::string& path) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&image, path.c_str())) throw std::runtime_error(path + ": " + image.message);
    png_image_free(&image);
    return {int(image.width), int(image.height)};
}
