#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "framework/data/BaseConfig.h"
#include "framework/tools/CLog.h"

namespace engine {
class Asset;
}

namespace GameFramework {

namespace Resources {
class ResourcesInfo;
}

/// The wrapper of a table: {"Datas": [rows]}.
template <class T>
struct UnSerialization {
    std::vector<T> Datas;
    FIELDS(Datas)
    void Add(T row) { Datas.push_back(std::move(row)); }
};

/// Reads config tables: one text asset each, named like the row's class, as a list of rows, as {"Datas": [rows]} or,
/// for settings, as one object. What stands before the first bracket is skipped. One file of the wrapped form serves
/// every reader of rows.
///
/// A missing, damaged or doubled table or row gives a log line, and what could be read stays.
class ConfigRead {
public:
    /// Shared modules choose the wrapped form by it. Off again at each shutdown.
    static inline bool IsUserJsonUtility = false;
    /// The config bundle that a game got at its start.
    static inline Ref<Resources::ResourcesInfo> configRes;

    /// Whether the running game's tables are there already; else an error line in the name of who asks. For readers
    /// that try again at their next use.
    static bool CanRead(const std::string& who);

    /// Files the rows under their keys. The first row of a key stays, also one that was there before.
    template <class K, class T>
    static void readConfig(OrderedMap<K, T>& rows) {
        const Reading counted;
        File(ListText(Checked(ShortClassName<T>())), ShortClassName<T>(), rows);
    }
    template <class K, class T>
    static void readConfigByEngineJson(OrderedMap<K, T>& rows) {
        const Reading counted;
        File(ObjectText(Checked(ShortClassName<T>())), ShortClassName<T>(), rows);
    }
    /// Replaces all rows, but only by a table that could be read.
    template <class K, class T>
    static void ReloadConfig(OrderedMap<K, T>& rows) {
        OrderedMap<K, T> read;
        if (File(ListText(Checked(ShortClassName<T>())), ShortClassName<T>(), read)) rows = std::move(read);
    }
    template <class T>
    static std::vector<T> readConfig() {
        return Rows<T>(ListText(Text(ShortClassName<T>())), ShortClassName<T>());
    }
    template <class T>
    static std::optional<T> readConfigV() {
        std::vector<T> rows = Rows<T>(ListText(Checked(ShortClassName<T>())), ShortClassName<T>());
        return rows.empty() ? std::nullopt : std::optional<T>(std::move(rows.front()));
    }
    /// The settings table of one object.
    template <class T>
    static std::optional<T> readConfigVByEngineJson() {
        return One<T>(Checked(ShortClassName<T>()));
    }
    /// By another name than the class's; a missing one is silent.
    template <class T>
    static std::vector<T> ReadConfigList(const std::string& name) {
        const MaybeText text = Text(name, false);
        return Rows<T>(IsUserJsonUtility ? ObjectText(text) : ListText(text), name);
    }
    /// Records that "^" ends, by the text between the first ":" and the first ",".
    template <class T>
    static OrderedMap<std::string, std::string> readConfigB() {
        const Reading counted;
        return Records(Checked(ShortClassName<T>()), ShortClassName<T>());
    }

    // With the package loader only; the callback runs once the rows are there, and not for a missing table.
    template <class K, class T>
    static void readConfigByEngineJson(OrderedMap<K, T>& rows, std::function<void()> done) {
        LoadLater(ShortClassName<T>(), [&rows, done = std::move(done)](MaybeText text) {
            File(ObjectText(text), ShortClassName<T>(), rows);
            if (done) done();
        });
    }
    template <class T>
    static void readConfigVByEngineJson(std::function<void(T)> done) {
        LoadLater(ShortClassName<T>(), [done = std::move(done)](MaybeText text) {
            if (auto row = One<T>(text)) done(std::move(*row));
        });
    }

    /// The list of rows as it stands in the table, for readers that keep the parsed document; none for a missing table.
    static std::optional<std::string> RowsText(const std::string& table) {
        const MaybeText text = ListText(Text(table, false));
        return text ? std::optional<std::string>(*text) : std::nullopt;
    }

    /// Lengths in seconds of the one-shot sounds, by clip name.
    static void readOnceAudioConfig(OrderedMap<std::string, float>& lengths);

    /// Ends in the first frame in which every reading that was begun has ended.
    static Routine waitLoadComplate();

    // Where all tables are loaded before the game starts. They stay until somebody lets go of them, or the game ends.
    static void SetDictForNewResWebgl(const std::vector<Ref<engine::Asset>>& assets,
                                      std::function<void()> release = {});
    static void CleaWebglConfigHandler();
    static Ref<engine::Asset> GetConfigDataForNewResWebgl(std::string_view name);

    /// Forgets the last game's tables; done at each shutdown.
    static void Reset();

private:
    using MaybeText = std::optional<std::string_view>;  // inside the asset; none for a missing one

    /// Counts a reading as ended on every way out.
    struct Reading {
        Reading() { ++startedReads; }
        ~Reading() { ++finishedReads; }
    };

    static MaybeText Text(const std::string& name, bool logMissing = true);
    /// With a line when there is nothing to read from at all.
    static MaybeText Checked(const std::string& name);
    static void LoadLater(const std::string& name, const std::function<void(MaybeText)>& done);
    static MaybeText Between(MaybeText text, char open, char close);
    static MaybeText ListText(MaybeText text) { return Between(text, '[', ']'); }
    static MaybeText ObjectText(MaybeText text) { return Between(text, '{', '}'); }
    static OrderedMap<std::string, std::string> Records(MaybeText text, const std::string& name);
    /// Logs what is wrong with the text.
    static bool Open(MaybeText text, const std::string& name, JsonDocument& document);
    static void LogDoubled(const std::string& name, const std::string& key);

    /// Row by row, as a large table shouldn't stand in memory twice.
    template <class T, class F>
    static bool EachRow(MaybeText text, const std::string& name, F&& take) {
        JsonDocument document;
        if (!Open(text, name, document)) return false;
        const JsonNode root = document.Root();
        (root.Type() == JsonNode::Kind::Map ? root["Datas"] : root).EachItem([&](JsonNode node) {
            T row;
            ReadJson(node, row);
            take(std::move(row));
        });
        return true;
    }
    template <class T>
    static std::vector<T> Rows(MaybeText text, const std::string& name) {
        std::vector<T> rows;
        EachRow<T>(text, name, [&](T&& row) { rows.push_back(std::move(row)); });
        return rows;
    }
    template <class T>
    static std::optional<T> One(MaybeText text) {
        JsonDocument document;
        if (!Open(ObjectText(text), ShortClassName<T>(), document)) return std::nullopt;
        std::optional<T> row(std::in_place);
        ReadJson(document.Root(), *row);
        return row;
    }
    template <class K, class T>
    static bool File(MaybeText text, const std::string& name, OrderedMap<K, T>& into) {
        return EachRow<T>(text, name, [&](T&& row) {
            const K key = KeyOf<K>(row);
            if (!into.Add(key, std::move(row))) LogDoubled(name, ToText(key));
        });
    }
    template <class K, class T>
    static K KeyOf(const T& row) {
        if (const Value id = row.UniqueID(); !id.IsNull()) return id.As<K>();
        std::optional<K> key;
        VisitFields(row, [&](std::string_view, const auto& field) {
            if constexpr (std::is_convertible_v<decltype(field), K>) {
                if (!key) key = field;
            }
        });
        return key.value_or(K{});
    }

    static inline int startedReads = 0, finishedReads = 0;
    static inline std::optional<OrderedMap<std::string, Ref<engine::Asset>>> newResLoadForWebgl;
    static inline std::function<void()> allConfigsHandle;
};

}  // namespace GameFramework
