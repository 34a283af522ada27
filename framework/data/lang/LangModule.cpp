#include "framework/data/lang/LangModule.h"

#include "engine/device/Device.h"
#include "engine/text/Font.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/ConfigRead.h"
#include "framework/data/lang/GameFrameWorkLang.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"

namespace GameFramework {

void LangModule::FillHooks() {
    appHooks.frameworkText = [](const std::string& key) { return GameFrameWorkLang::Get(key); };
    appHooks.isChinaPhone = [] { return IsChinaPhone; };
    appHooks.setLanguages = [](int library, int language) {
        I().SetLocalLangLibrary(library, static_cast<ELangType>(language));
    };
}

void LangModule::ResetStatics() {
    LangTypeStatic = ELangType::ZH_CN;
    DefaultLangStatic = ELangType::EN;
    LangLibraryStatic = 0;
    IsChinaPhone = true;
}

// --- choosing the language ---

namespace {

constexpr const char* chosenKey = "ELangType";

/// By the phone's locale code, from 0 on.
std::optional<ELangType> LanguageOfLocale(int code) {
    using L = ELangType;
    static constexpr std::optional<L> none;
    static constexpr std::optional<L> languages[] = {
        L::EN, L::ZH_CN, L::ZH_TW, L::Fr, L::It, L::Ge, L::SP, L::SP, L::Nl, L::RU, L::KO, L::JA, L::Hu, L::Po, L::AR,
        L::Nb, L::PL,    L::Tr,    none,  L::Ro, none,  none,  L::In, L::Vi, none,  L::Ma, L::Th, L::Sv, L::Fi, L::Cs};
    return code >= 0 && code < static_cast<int>(std::size(languages)) ? languages[code] : none;
}

/// The bit of a language that may come unchecked from a file.
LocalELangLibrary BitOf(ELangType language) {
    const int number = static_cast<int>(language);
    return number >= 0 && number <= static_cast<int>(ELangType::Cs) ? LangBit(language) : 0;
}

ELangType LanguageOfPhone(LocalELangLibrary library, ELangType defaultLanguage) {
    const int code = appHooks.localeLanguageCode();
    CLog::LangLog("系统语言：" + std::to_string(code));
    std::optional<ELangType> language = LanguageOfLocale(code);
    const ELangType wanted = language.value_or(ELangType::EN);
    if (!language || language == defaultLanguage) {
        CLog::LangLog("不属于5大语言，使用默认语言：" + EnumName(defaultLanguage));
        language = defaultLanguage;
    }
    if (library & LangBit(wanted)) return *language;

    Log::Info(Format("本地未配置{0}语言库，准备回退到默认语言库--{1}", wanted, defaultLanguage));
    if (wanted == ELangType::ZH_CN && library & LangBit(ELangType::ZH_TW)) {
        Log::Info("本地配置繁体语言库，简体手机使用繁体语言库");
        defaultLanguage = ELangType::ZH_TW;
    }
    CLog::LangLog(Format("本地版本库没有当前语言[{0}]：回退到默认语言[{1}]", wanted, defaultLanguage));
    return defaultLanguage;
}

}  // namespace

ELangType LangModule::GetAPPLangType(LocalELangLibrary library, ELangType defaultLanguage) {
    if (AppSetting::PSetting && AppSetting::PSetting->VerifyLangValue()) {
        defaultLanguage = AppSetting::PSetting->DefaultLang;
        library = AppSetting::PSetting->LangLibrary;
        CLog::LangLog(Format("使用工程配置文件里面填写的语言设置：DefaultLang=[{0}] LangLibrary=[{1}]", defaultLanguage,
                             library));
    }
    DefaultLangStatic = defaultLanguage;
    LangLibraryStatic = library;

    int chosen = Store::Int(chosenKey, -1);
    if (chosen != -1 && !BitOf(static_cast<ELangType>(chosen))) {
        Log::Warning("There is no language " + std::to_string(chosen) + ", which the store names");
        chosen = -1;
    }
    CLog::LangLog(Format("检查APP 是否主动设置过语言=[{0}]", chosen != -1));
    if (chosen != -1) {
        CLog::LangLog("APP主动设置的语言:" + std::to_string(chosen));
        LangTypeStatic = static_cast<ELangType>(chosen);
    } else {
        LangTypeStatic = LanguageOfPhone(library, defaultLanguage);
    }
    CLog::LangLog("APP语言环境为:" + EnumName(LangTypeStatic));
    return LangTypeStatic;
}

bool LangModule::CheckIsChinaPhone() {
    const bool systemIs = appHooks.systemLanguage() == 1, appIs = LangTypeStatic == ELangType::ZH_CN;
    Log::Info("是否为简体地区：" + ToText(systemIs));
    Log::Info("是否为简体语言：" + ToText(appIs));
    if (!systemIs || !appIs) IsChinaPhone = false;
    return IsChinaPhone;
}

void LangModule::SetLocalLangLibrary(LocalELangLibrary library, ELangType defaultLanguage) {
    GlobalData::appDefaultLangType = defaultLanguage;
    GlobalData::localELangLibrary = library;
    langType = GetAPPLangType(library, defaultLanguage);
    CheckIsChinaPhone();
}

void LangModule::SetLangType(ELangType language) {
    if (language == langType) return;
    if (!(BitOf(language) & LangLibraryStatic)) {
        CLog::LangLog("当前选择的语言，本地没有相应的语言库，即将使用默认语言");
        langType = DefaultLangStatic;
        return;
    }
    langType = LangTypeStatic = language;
    if (auto* windows = GameFrameEntry::HaveModule<UIModule>()) windows->RefreshLang();
    Store::Set(chosenKey, static_cast<int>(language));
    Store::Save();
    CLog::LangLog("主动设置语言=" + EnumName(language));
}

// --- texts ---

std::optional<std::string_view> LangModule::TextTable::Find(const std::string& key, ELangType language) const {
#define LANG_COLUMN_NAME(column) #column,
    static constexpr const char* columns[] = {ENGINE_FOR_EACH(LANG_COLUMN_NAME, LANG_COLUMNS)};
    const auto column = static_cast<size_t>(language);
    if (column >= std::size(columns)) return std::nullopt;
    if (given) {
        const LangData* row = given->Find(key);
        return row ? std::optional<std::string_view>(*LangColumn(*row, language)) : std::nullopt;
    }
    const auto row = rows.find(key);
    return row == rows.end() ? std::nullopt : std::optional(row->second[columns[column]].Text());
}

bool LangModule::TextTable::IsBare(const std::string& key) const {
    const auto row = rows.find(key);
    return !given && row != rows.end() && row->second.Count() < 2;
}

std::string LangModule::Get(const std::string& key, ELangType language) {
    ReadLangData();
    if (!texts) {
        appHooks.reportClientError(1003, "多语言集合为空");
        return key;
    }
    auto text = texts->Find(key, language);
    if (text && text->empty()) text = texts->Find(key, DefaultLangStatic);  // a further language, without this text yet
    if (text && text->empty() && texts->IsBare(key)) {
        appHooks.reportClientError(1004, "多语言配置为空，当前语种" + EnumName(language));
        return key;
    }
    return text ? std::string(*text) : key;
}

std::string LangModule::Get(const std::string& key) { return Replace(Get(key, langType), "\\n", "\n"); }

std::string LangModule::GetFormat(const std::string& key, ELangType language,
                                  const std::vector<std::string>& arguments) {
    return FormatList(Replace(Get(key, language), "\\n", "\n"), arguments);
}

void LangModule::SetLangData(OrderedMap<std::string, LangData> table) {
    if (!texts) texts.emplace();
    texts->given = std::move(table);
    textsLoaded = true;
}

void LangModule::ReadLangData() {
    if (textsLoaded || !texts || !ConfigRead::CanRead("Lang")) return;
    CLog::LangLog("Lang:设置多语言数据");
    textsLoaded = true;
    const auto text = ConfigRead::RowsText("LanguageConfig");
    std::string error;
    if (text && !texts->document.Parse(*text, &error)) return CLog::Error("LanguageConfig: " + error);
    if (!text) return;
    const JsonNode root = texts->document.Root();
    texts->rows.reserve(root.Count());
    root.EachItem([this](JsonNode row) {
        const std::string_view id = row["id"].Text();
        if (!texts->rows.emplace(id, row).second) CLog::Error("表[语言表]中有相同键(" + std::string(id) + ")");
        Font::Prepare(texts->Find(std::string(id), langType).value_or(""));
    });
}

// --- pictures ---

const std::vector<std::string>& LangModule::GetImageData(const std::string& key, ELangType language) {
    static const std::vector<std::string> none(2);
    ReadImageData();
    const ImageData* row = images ? images->Find(key) : nullptr;
    const auto* image = row ? LangColumn(*row, language) : nullptr;
    return image ? *image : none;
}

void LangModule::SetImageData(OrderedMap<std::string, ImageData> table) {
    images = std::move(table);
    imagesLoaded = true;
}

void LangModule::ReadImageData() {
    if (imagesLoaded || !images || !ConfigRead::CanRead("Lang")) return;
    CLog::LangLog("Lang:设置多语言数据图片");
    imagesLoaded = true;
    for (ImageData& row : ConfigRead::ReadConfigList<ImageData>("MLanguageImageConfig")) {
        const std::string id = row.id;
        if (!images->Add(id, std::move(row))) CLog::Error("表[多语言图片表]中有相同键(" + id + ")");
    }
}

// --- the module ---

void LangModule::Init(const Args&) {
    texts.emplace();
    images.emplace();
    InitOver();
}

void LangModule::Shutdown() {
    m_Initialized = false;
    if (texts) texts.emplace();
}

}  // namespace GameFramework
