#include "games/watersort/ranking/Portraits.h"

#include "engine/canvas/Image.h"
#include "engine/scene/SceneObject.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/NewSkinConst.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/ranking/RankControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

void ShowPortrait(Image* face, Image* frame, const std::string& portrait, const std::string& frameName) {
    constexpr const char* atlas = "CountryFlag";
    AtlasExtension::SetSpriteNew(face, portrait, atlas);
    if (!frame) return;
    const bool isFramed = !frameName.empty() && !ProcessControl::I().isUseCountryFlg;
    frame->Owner()->SetActive(isFramed);
    if (isFramed) AtlasExtension::SetSpriteNew(frame, frameName, atlas);
}

// --- the others ---

std::string GetAIRandomHeadName() {
    const ConfigMgr& tables = ConfigMgr::Instance();
    if (ProcessControl::I().isUseCountryFlg && !tables.countryRandomList.empty())
        return tables.dicCountryConfig.Find(RandomHelper::GetRandomWeight(tables.countryRandomList)->Value)
            ->countryFlagName;
    const std::vector<int>& heads = tables.aiRandomHeadResIdList;
    return heads.empty() ? "" : NewSkinConst::GetHeadName(RandomHelper::Random(heads));
}

std::string KnownPortrait(const std::string& known) {
    const bool isFlag = StartsWith(known, "country_");
    return isFlag == ProcessControl::I().isUseCountryFlg ? known : GetAIRandomHeadName();
}

std::string GetAIRandomHeadFrameName() {
    const std::vector<int>& frames = ConfigMgr::Instance().aiRandomHeadFrameResIdList;
    return frames.empty() ? "" : NewSkinConst::GetHeadFrameName(RandomHelper::Random(frames));
}

// --- the player ---

std::string ShownPlayerName() {
    const std::string& chosen = RankControl::I().PlayerName();
    return Switches().isOpenPlayerInfo && !chosen.empty() ? chosen : GameFramework::LangText("PlayerName");
}

std::string GetPlayerInfo() {
    std::string name = ShownPlayerName();
    if (name.empty()) {
        CLog::Error(Format("Error：当前语言下不存在玩家名字翻译：{0},默认使用英文！！！",
                           GameFramework::LangModule::I().LangType()));
        name = "You";
    }
    return RankControl::I().GetPlayerImgName() + ";" + name;
}

bool IsPlayerName(std::string_view info) {
    const std::string_view name = info.substr(info.rfind(';') + 1);
    if (ProcessControl::I().curDyProcessConfig.isOpenPlayerInfo == 1) return name == ShownPlayerName();
    constexpr std::string_view me[] = {"我",   "DU", "TU", "私", "VOUS", "ANDA", "YOU",
                                       "SAYA", "나", "TÚ", "ฉัน", "BẠN",  "VOCÊ", "ТЫ"};
    return std::find(std::begin(me), std::end(me), name) != std::end(me);
}

}  // namespace DrombPuzzle
