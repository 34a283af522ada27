#include "framework/data/lang/GameFrameWorkLang.h"

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "framework/data/BaseConfig.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {

// By key; simplified and traditional Chinese, English, Japanese, Korean.
constexpr const char* langList[][5] = {
    {"广告尚未准备好", "廣告尚未準備好", "The ad is not ready", "広告はまだ用意されていない",
     "광고가 현재 준비 중입니다"},
    {"抵制不良游戏,拒绝盗版游戏.注意自我保护,谨防受骗上当.适度游戏益脑,沉迷游戏伤身.合理安排时间,享受健康生活。", "",
     "", "", ""},
    {"提示", "提示", "Notice", "お知らせ", "알림"},
    {"加载中...", "載入中...", "Loading...", "読み込み中...", "로딩 중..."},
    {"确认", "確認", "Yes", "Yes", "Yes"},
    {"取消", "取消", "No", "No", "No"},
    {"网络连接失败", "網絡連接失敗", "No network connection", "ネットワークに接続できません",
     "네트워크에 연결할 수 없습니다"},
    {"重试", "重試", "Try again", "再試行", "다시 시도"},
    {"退出", "退出", "Quit", "終了", "종료"},
    {"你喜欢我们的游戏吗？", "你喜歡我們的遊戲嗎？", "Yo~Baby~Do you like our game?", "このゲームがお好きですか？",
     "게임을 좋아하나요?"},
    {"不喜欢，去吐槽！", "不喜歡，給些建議", "No,I want to complain", "いいえ、ツッコミへ！", "아니요, 피드백!"},
    {"再玩一会", "再玩一會", "Review later", "もっと遊びに行く", "계속하기"},
    {"喜欢，去鼓励一下 :)", "喜歡，給點鼓勵 :)", "Yes,let's give you a big hand!", "いいね！良い評価を付ける",
     "좋아요, 평가하기 :)"},
    {"重新连接", "重新連接)", "Reconnect", "再接続", "다시 연결"},
    {"登录失败", "登錄失敗", "Login failed", "ログインに失敗しました", "로그인하지 못했습니다"},
    {"去登陆", "去登陸)", "To log in", "ログインします", "로그인하기"},
    {"          网络不佳，请检查网络", "          網絡不佳，請檢查網絡)",
     "The network is poor, please check the network", "ネットワークが貧弱です。ネットワークを確認してください",
     "네트워크 상태가 좋지 않습니다. 네트워크를 확인하십시오."},
    {"发现新版本，请更新", "發現新版本，請更新", "A new version is available, please update",
     "新しいバージョンがあります。更新してください", "새 버전이 있습니다. 업데이트해 주세요"},
};

/// A row of "Config/GFLanguageConfig".
struct GFLanguageConfig : BaseConfig {
    std::string id, ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, It, Ma, In, Th, Vi, PL, Tr, Sv, Ro, Ni;
    FIELDS(id, ZH_CN, ZH_TW, EN, JA, KO, RU, SP, Fr, Po, Ge, It, Ma, In, Th, Vi, PL, Tr, Sv, Ro, Ni)
    Value UniqueID() const override { return id; }

    /// Several columns are never read: those languages show the English text.
    const std::string& Text(ELangType language) const {
        switch (language) {
            case ELangType::ZH_CN: return ZH_CN;
            case ELangType::ZH_TW: return ZH_TW;
            case ELangType::JA: return JA;
            case ELangType::KO: return KO;
            case ELangType::RU: return RU;
            case ELangType::SP: return SP;
            case ELangType::Fr: return Fr;
            case ELangType::Po: return Po;
            case ELangType::Ge: return Ge;
            case ELangType::It: return It;
            case ELangType::Ma: return Ma;
            case ELangType::Vi: return Vi;
            case ELangType::In: return In;
            case ELangType::PL: return PL;
            case ELangType::Tr: return Tr;
            default: return EN;
        }
    }
};

std::optional<OrderedMap<std::string, GFLanguageConfig>> table;

void ReadTable() {
    table.emplace();
    const auto* asset = BuiltIn::Load<TextAsset>("Config/GFLanguageConfig");
    if (!asset) return CLog::Error("GFLanguageConfig配置文件不存在");
    std::vector<GFLanguageConfig> rows;
    std::string error;
    if (!FromJson(asset->text, rows, &error)) CLog::Error("GFLanguageConfig: " + error);
    for (GFLanguageConfig& row : rows) {
        const std::string id = row.id;
        if (!table->Add(id, std::move(row))) CLog::Error(Format("表[GFLanguageConfig]中有相同键({0})", id));
    }
}

}  // namespace

std::string GameFrameWorkLang::Get(GameFrameWorkLangKey key) {
    const auto row = static_cast<size_t>(key), column = static_cast<size_t>(LangModule::LangTypeStatic);
    if (row >= std::size(langList)) return {};
    return langList[row][column < 5 ? column : static_cast<size_t>(ELangType::EN)];
}

std::string GameFrameWorkLang::Get(const std::string& key) {
    return Replace(Get(key, LangModule::LangTypeStatic), "\\n", "\n");
}

std::string GameFrameWorkLang::Get(const std::string& key, ELangType language) {
    if (!table) ReadTable();
    const GFLanguageConfig* row = table->Find(key);
    return row ? row->Text(language) : key;
}

void GameFrameWorkLang::ResetStatics() { table.reset(); }

}  // namespace GameFramework
