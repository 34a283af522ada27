#pragma once
#include "framework/core/settings/Languages.h"
#include "framework/data/BaseConfig.h"

namespace GameFramework {

// The language columns of every language table, in the order of ELangType.
#define LANG_COLUMNS \
    zh_cn, zh_tw, en, ja, ko, ru, sp, fr, po, ge, ar, It, Ma, Vi, In, Th, PL, Tr, Sv, Ro, Nl, Nb, Fi, Hu, Cs

/// A row of "LanguageConfig".
struct LangData : BaseConfig {
    std::string id;
    std::string LANG_COLUMNS;
    FIELDS(id, LANG_COLUMNS)
};

/// A row of "MLanguageImageConfig": each language has a sprite and the atlas that holds it.
struct ImageData : BaseConfig {
    std::string id;
    std::vector<std::string> LANG_COLUMNS;
    FIELDS(id, LANG_COLUMNS)
};

/// The same rows as a server delivers them, with the first fourteen languages. Nothing fetches them yet.
struct LangServerConfig {
    std::string id, zh_cn, zh_tw, en, ja, ko, ru, sp, fr, po, ge, ar, It, Ma, Vi;
    FIELDS(id, zh_cn, zh_tw, en, ja, ko, ru, sp, fr, po, ge, ar, It, Ma, Vi)
};
struct LangImageServerConfig {
    std::string id;
    std::vector<std::string> zh_cn, zh_tw, en, ja, ko, ru, sp, fr, po, ge, ar, It, Ma, Vi;
    FIELDS(id, zh_cn, zh_tw, en, ja, ko, ru, sp, fr, po, ge, ar, It, Ma, Vi)
};

/// The column of a language; null for a number that is no language.
template <class Row>
auto LangColumn(const Row& row, ELangType language) -> const decltype(row.zh_cn)* {
#define LANG_COLUMN_PLACE(column) &row.column,
    const decltype(row.zh_cn)* columns[] = {ENGINE_FOR_EACH(LANG_COLUMN_PLACE, LANG_COLUMNS)};
    const auto place = static_cast<size_t>(language);
    return place < std::size(columns) ? columns[place] : nullptr;
}

}  // namespace GameFramework
