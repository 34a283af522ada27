#pragma once
#include <pugixml.hpp>

#include "tools/pack/WholeFiles.h"

/// A document that can say in which line an element stands.
struct XmlSource {
    std::string path, text;
    pugi::xml_document document;

    explicit XmlSource(const std::string& path) : path(path), text(ReadAll(path)) {
        if (const auto result = document.load_string(text.c_str()); !result) Fail(result.offset, result.description());
    }
    [[noreturn]] void Fail(ptrdiff_t offset, const std::string& what) const {
        const auto end = text.begin() + std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(text.size()));
        throw std::runtime_error(Format("{0}:{1}: {2}", path, 1 + int64_t(std::count(text.begin(), end, '\n')), what));
    }
};
