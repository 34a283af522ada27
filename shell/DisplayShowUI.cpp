#include "shell/DisplayShowUI.h"

#include "framework/data/lang/LangModule.h"

using namespace GameFramework;

namespace {

// key, then Chinese, English, Japanese, Korean, Spanish, Russian, Indonesian, Vietnamese, Portuguese, traditional
// Chinese. The keys are what the menu's labels ask for, spelling included.
constexpr const char* builtInTexts =
    "SettingUI_Title#设  置#Settings#設定#설정#AJUSTES#Настройки игры#Pengaturan#Cài đặt#Configurações#設  定$"
    "SettingUI_Muisc#音乐#BGM#BGM#음악#BGM#Музыка#Musik#Âm Nhạc#BGM#音樂$"
    "SettingUI_Sound#声音#Sound#サウンド#사운드#SONIDO#Звук#Suara#Âm thanh#Som#聲音$"
    "SettingUI_Vibra#震动#Vibration#振動#진동#VIBRACIÓN#Вибрация#Gentaran#Rung#Vibração#震動$"
    "SettingUI_Share#分享#Share#シェア#공유#COMPARTIR#Поделиться#Berbagi#Chia sẻ#Compartilhar#分享$"
    "SettingUI_Feedback#反馈#Feedback#フィードバック#피드백#COMENTARIO#Обратная связь#"
    "Umpan Balik#Phản hồi#Feedback#回饋$"
    "SettingUI_privStra#隐私政策#Privacy Policy# プライバシー#개인정보 처리방침#POLÍTICA DE PRIVACIDAD#"
    "Политика конфиденциальности#Kebijakan Pribadi#Chính sách bảo mật#Política de Privacidade#隱私政策$"
    "SettingUI_usePro#用户协议#User Agreement#ユーザプロトコル#이용약관#ACUERDO DE USUARIO#"
    "Соглашение пользователи#Perjanjian Pengguna#Thỏa thuận người dùng#Acordo do Usuário#服務條款$"
    "MainUI_Yelm#挪车出库#Parking#Parking#Parking#Parking#Parking#Parking#Parking#Parking#挪車出庫$"
    "MainUI_Vusk#彩色停车场#Colour Parking#Colour Parking#Colour Parking#Colour Parking#Colour Parking#"
    "Colour Parking#Colour Parking#Colour Parking#彩色停車場$"
    "MainUI_Gorv#整理大师#Packing#Packing#Packing#Packing#Packing#Packing#Packing#Packing#整理大師$"
    "MainUI_QUIB#画线开车#Draw a Line#Draw a Line#Draw a Line#Draw a Line#Draw a Line#"
    "Draw a Line#Draw a Line#Draw a Line#畫線開車";

}  // namespace

void DisplayShowUI::ReadLangData() {
    for (const std::string& row : Split(builtInTexts, '$')) {
        const std::vector<std::string> fields = Split(row, '#');
        LangData data;
        data.id = fields.at(0);
        std::string* columns[] = {&data.zh_cn, &data.en, &data.ja, &data.ko, &data.sp,
                                  &data.ru,    &data.In, &data.Vi, &data.po, &data.zh_tw};
        for (size_t i = 0; i < std::size(columns); ++i) *columns[i] = fields.at(i + 1);
        LangeDatas.Add(data.id, data);
    }
}

std::string DisplayShowUI::GetCurLange(const std::string& key) {
    const LangData* data = LangeDatas.Find(key);
    if (!data) return key;
    const std::string* text = LangColumn(*data, LangModule::LangTypeStatic);
    return text && !text->empty() ? *text : data->en;
}
