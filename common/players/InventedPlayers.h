#pragma once
#include <iterator>

#include "framework/core/settings/Languages.h"
#include "framework/tools/RandomHelper.h"

// Players whom the games make up: rivals in races, neighbours in rankings. Who they can be stands in each game's own
// tables: a person is a row with a column for each language, a country says in which one its people are called.
//
//     for (const AINameConfig* person : DrawPeople(ConfigMgr::Instance().dicAIName, 4))
//         names.push_back(NameIn(*person, static_cast<ELangType>(country.LangKey)));
namespace CommonGameModule {

/// Languages of names by the numbers that some tables use instead of `ELangType`.
enum class AINameLangeType : int { ZH_CN, ZH_TW, EN, JA, KO, RU, SP, FR, PO, GE, VI, IN, IT, MA };

/// What a person is called in a language; English in those that the table has no column for.
template <class Row>
const std::string& NameIn(const Row& person, GameFramework::ELangType language) {
    using enum GameFramework::ELangType;
    if constexpr (requires { person.zh_ch; }) {
        if (language == ZH_CN) return person.zh_ch;
        if (language == ZH_TW) return person.zh_tw;
    }
    switch (language) {
        case JA: return person.ja;
        case KO: return person.ko;
        case RU: return person.ru;
        case SP: return person.sp;
        case Fr: return person.fr;
        case Po: return person.po;
        case Ge: return person.ge;
        case In: return person.In;
        case It: return person.It;
        case Ma: return person.Ma;
        default: return person.en;
    }
}
template <class Row>
const std::string& NameIn(const Row& person, AINameLangeType language) {
    using enum GameFramework::ELangType;
    constexpr GameFramework::ELangType columns[] = {ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, Vi, In, It, Ma};
    const auto at = static_cast<size_t>(language);
    return NameIn(person, at < std::size(columns) ? columns[at] : EN);
}

/// `count` rows of a table in no order: none twice while there are others, and only such as `mayCome` lets in. None
/// from an empty table. Rows may stand in the table themselves or as pointers.
template <class Table, class Test>
auto DrawPeople(const Table& table, int count, Test mayCome) {
    using Entry = std::remove_cvref_t<decltype((*table.begin()).second)>;
    using Row = std::remove_const_t<std::remove_pointer_t<Entry>>;
    std::vector<const Row*> all, drawn;
    for (const auto& [id, entry] : table) {
        const Row* row;
        if constexpr (std::is_pointer_v<Entry>)
            row = entry;
        else
            row = &entry;
        if (row && mayCome(*row)) all.push_back(row);
    }
    while (!all.empty() && static_cast<int>(drawn.size()) < count)
        for (const Row* row : RandomHelper::RandomGetNum(all, count - static_cast<int>(drawn.size())))
            drawn.push_back(row);
    return drawn;
}
template <class Table>
auto DrawPeople(const Table& table, int count) {
    return DrawPeople(table, count, [](const auto&) { return true; });
}

/// `count` names of people who have one in this language: nobody twice while there are others.
template <class Table, class Language>
std::vector<std::string> DrawNames(const Table& people, int count, Language language) {
    std::vector<std::string> names;
    for (const auto* person :
         DrawPeople(people, count, [&](const auto& each) { return !NameIn(each, language).empty(); }))
        names.push_back(NameIn(*person, language));
    return names;
}

}  // namespace CommonGameModule
