#pragma once
#include "engine/base/Json.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/Languages.h"
#include "framework/data/lang/LangData.h"

namespace GameFramework {

/// Texts and pictures by key, in the app's language. The statics outlive the game; the tables are the running game's.
///
///     LangText("Home_Title")
///     LangText("Home_Level", level)   // with {0}, {1} ... filled in
class LangModule : public GameFrameModule {
public:
    static LangModule& I() { return *GameFrameEntry::GetModule<LangModule>(); }

    /// Picks the app's language: the project's setting bounds it, the player's earlier choice wins, else the phone's
    /// locale decides.
    static ELangType GetAPPLangType(LocalELangLibrary library, ELangType defaultLanguage);
    static inline ELangType LangTypeStatic = ELangType::ZH_CN;
    static inline ELangType DefaultLangStatic = ELangType::EN;
    static inline LocalELangLibrary LangLibraryStatic = 0;
    static inline bool IsChinaPhone = true;
    /// A simplified-Chinese phone with the app in simplified Chinese; once it was false it stays so.
    static bool CheckIsChinaPhone();

    void SetLocalLangLibrary(LocalELangLibrary library, ELangType defaultLanguage);
    ELangType LangType() const { return langType; }
    /// The player's choice: kept for the next start, and all open windows change at once. A language that the build
    /// doesn't carry gives the default one.
    void SetLangType(ELangType language);

    /// With line breaks for "\n". A key that the table lacks comes back itself.
    std::string Get(const std::string& key);
    /// As it stands in the table.
    std::string Get(const std::string& key, ELangType language);
    template <class... A>
    std::string GetFormat(const std::string& key, const A&... arguments) {
        return GetFormat(key, langType, {ToText(arguments)...});
    }
    std::string GetFormat(const std::string& key, ELangType language, const std::vector<std::string>& arguments);

    /// Sprite and atlas; two empty texts where there is none.
    const std::vector<std::string>& GetImageData(const std::string& key) { return GetImageData(key, langType); }
    const std::vector<std::string>& GetImageData(const std::string& key, ELangType language);

    /// Whole tables from elsewhere.
    void SetLangData(OrderedMap<std::string, LangData> table);
    void SetImageData(OrderedMap<std::string, ImageData> table);

    /// Tells the core how to look texts up. Once at start-up.
    static void FillHooks();
    /// As when the process starts. For tests.
    static void ResetStatics();

    int Priority() const override { return ModulePriority::LangModule; }
    void Init(const Args& args) override;
    void Shutdown() override;

private:
    /// The parsed table as it came: a row is looked at when its text is asked for.
    struct TextTable {
        JsonDocument document;
        std::unordered_map<std::string_view, JsonNode> rows;
        std::optional<OrderedMap<std::string, LangData>> given;  // in place of the document
        std::optional<std::string_view> Find(const std::string& key, ELangType language) const;
        /// A row that somebody began and forgot: an empty text may be meant, none at all isn't.
        bool IsBare(const std::string& key) const;
    };
    void ReadLangData();
    void ReadImageData();

    ELangType langType = ELangType::ZH_CN;
    std::optional<TextTable> texts;  // none before `Init`
    std::optional<OrderedMap<std::string, ImageData>> images;
    bool textsLoaded = false, imagesLoaded = false;
};

/// A text in the app's language, with {0}, {1} ... filled in.
inline std::string LangText(const std::string& key) { return LangModule::I().Get(key); }
template <class First, class... A>
std::string LangText(const std::string& key, const First& first, const A&... more) {
    return LangModule::I().GetFormat(key, first, more...);
}

/// A localised field of a config row: its text is looked up when it is read.
struct Lang {
    std::string key;
    FIELDS(key)
    std::string Value() const { return LangModule::I().Get(key); }
    std::string GetValue(ELangType language) const { return LangModule::I().Get(key, language); }
};

}  // namespace GameFramework
