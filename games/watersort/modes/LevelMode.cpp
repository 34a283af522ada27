#include "games/watersort/modes/LevelMode.h"

#include "framework/data/ConfigRead.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

using GameFramework::UIModule;

// --- the levels ---

const LevelTable& LevelMode::dicLevel() const { return levels.Empty() ? ConfigMgr::Instance().dicLevel : levels; }

void LevelMode::ReadLevels(LevelConfigType type) {
    const std::string path = LevelControl::GetLevelConfigABPath(type);
    CLog::Log("ReadLevelConfig:" + path);
    GameFramework::ResLoadHelper::LoadAssetNow(path, [this, path](GameFramework::Resources::ResourcesInfo* info) {
        const auto* table = info ? info->mainObject<TextAsset>() : nullptr;
        if (table)
            ReadLevelTable(table->text, levels);
        else
            CLog::Warning("配置不存在" + path);
        OnLevelsRead();
    });
}

bool ReadLevelTable(std::string_view text, LevelTable& levels) {
    const size_t start = text.find('{');
    GameFramework::UnSerialization<LevelConfig> table;
    if (start == std::string_view::npos || !FromJson(text.substr(start), table) || table.Datas.empty()) {
        CLog::Warning("配置不存在");
        return false;
    }
    LevelTable read;
    for (LevelConfig& row : table.Datas) {
        const int id = row.id;
        if (!read.Add(id, std::move(row)))
            CLog::Error(Format("表[{0}]中有相同键({1})", ShortClassName<LevelConfig>(), id));
    }
    levels = std::move(read);
    return true;
}

std::vector<std::string> LevelMode::LevelStrings() {
    const LevelConfig* row = LevelControl::I().curLevelConfig;
    return row ? row->waters : std::vector<std::string>();
}
std::vector<int> LevelMode::CupsPerRow() const {
    const LevelConfig* row = LevelControl::I().curLevelConfig;
    return row ? row->cups : std::vector<int>();
}
int LevelMode::LayersPerTube() const {
    const LevelConfig* row = LevelControl::I().curLevelConfig;
    return row ? row->cupWaterNum : UsualLayers;
}

int LevelMode::CulComCupNum() const { return LevelControl::I().CurLevelcomCupNum(); }
std::string LevelMode::NoWayText() const { return GameFramework::LangText("NoWayTip"); }
std::string LevelMode::NextText() const { return LangConfigHelper::GameSettleUI_Next(); }
SoundId LevelMode::Music() const { return SoundId::Music; }

int LevelMode::LevelColorMix(int colourId) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const int count =
        static_cast<int>(LevelControl::I().hasSticks ? tables.dicStickRes.Count() : tables.dicWaterColor.Count());
    if (count == 0) return colourId + curCirMixParam;
    const int mixed = (colourId + curCirMixParam) % count;
    return mixed == 0 ? count : mixed;
}

void LevelMode::LevelDataMix(std::vector<std::string>& tubes) {
    OnLevelDataMixed();
    curCirMixParam = std::clamp(curCirMixParam, 0, 1'000'000);  // records can be damaged
    const auto empty =
        std::count(tubes.begin(), tubes.end(), ExtesionMethod::signEnumToStr(ExtesionMethod::specialSign));
    ExtesionMethod::AdjuestStrSort(tubes, curCirMixParam, static_cast<int>(empty));
}

// --- entering ---

namespace {

/// A level screen that can't be loaded (a damaged download) would leave the player before nothing.
Routine GoHomeWithoutScreen(Ref<GameFramework::BaseUI> screen) {
    co_await NextFrame();  // the one before closes meanwhile
    co_await Until([screen] { return !screen || screen->isInstance; });
    if (screen || !UIModule::I().UIList().Empty()) co_return;
    CLog::Error("The level screen can't be opened: back home");
    LevelControl::I().ExitModel(true, false);
}

}  // namespace

void LevelMode::EnterModel() {
    LevelControl& level = LevelControl::I();
    level.StopQuickPass();
    isInModelState = true;
    level.SetCurLevelModelType(levelModelType);
    if (!IsOnPath()) level.SetCurMaxLevelIndex(level.ReachedLevel());
    level.curLevelConfig = level.GetCurLevelConfig();
    if (!level.curLevelConfig) {
        CLog::Error(Format("{0}: there is no level to play", levelModelType));
        return ExitModel(true, false);
    }

    // a full skewer couldn't be refilled
    LevelControl::I().hasSticks = HasSticks() || (ProcessControl::isStickHome && !RefillsTubes());
    OnModelLevelStart();

    if (LevelScreen* screen = LevelScreen::Shown()) {
        if (screen->isInstance) screen->LoadLevelShow(false);  // else it loads the level when it has opened
        return;
    }
    level.scope.Start(GoHomeWithoutScreen(OpenWindow(BoardLook::IsForSticks() ? "MainFun_StickModelUI" : "MainFunUI")));
    HomeInUse::Close();
}

// --- leaving ---

void LevelMode::ExitModel(bool backHome, bool isPassLevelBack) {
    LevelControl::I().hasSticks = false;
    isInModelState = false;
    LevelControl::I().StopQuickPass();
    if (backHome) return ExitModel_BackHomePage(PageType::HomePage, isPassLevelBack);
    if (StaysInMode()) return EnterModel();
    RulesOf(LevelModelType::NormalModel).control().EnterModel();
}

void LevelMode::LeaveResult(bool backHome, bool isLevelUp, bool) { ExitModel(backHome, isLevelUp); }

void LevelMode::ExitModel_BackHomePage(PageType page, bool isPassLevelBack) {
    LeaveLevel();
    HomeInUse::Open(isPassLevelBack, page);
}

void LevelMode::ExitModel_BackHomePage(NPageType page, bool isPassLevelBack) {
    LeaveLevel();
    OpenWindow("HomeMenu_StickModelUI", Args::Of(isPassLevelBack, page));
}

void LevelMode::LeaveLevel() {
    LevelControl::I().hasSticks = false;
    isInModelState = false;
    LevelControl::I().SetCurLevelModelType(LevelModelType::None);
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::None);
    LevelEvents::TellAll(&LevelEvents::OnLeave);
    UIModule::I().CloseAllNow();
}

}  // namespace DrombPuzzle
