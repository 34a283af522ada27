#include "tools/pack/Picture.h"

#include <png.h>

void Paste(Picture& target, const Picture& source, int x, int y) {
    const int left = std::max(0, -x), right = std::min(source.width, target.width - x);
    if (left >= right) return;
    for (int row = std::max(0, -y); row < std::min(source.height, target.height - y); ++row)
        std::memcpy(target.At(x + left, y + row), source.At(left, row), size_t(right - left) * 4);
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
