#include "games/parking/player/UserDataManager.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeModule.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

using CommonGameModule::StatisticId;
using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace {
constexpr int StrengthItem = 3;  // for reports
const UserData newPlayer;

/// Where the look of that kind is noted that the player uses.
int UserData::*Slot(SkinTP type) {
    switch (type) {
        case SkinTP::Car: return &UserData::carSkin;
        case SkinTP::Trail: return &UserData::trailSkin;
        case SkinTP::Env: return &UserData::env_Skin;
        case SkinTP::Npc: return &UserData::npc_Skin;
    }
    return nullptr;
}
}  // namespace

double UserDataManager::Now() { return double(GameFrameEntry::GetModule<TimeModule>()->GetNowTimeLong()); }

// --- loading ---

void UserDataManager::OnInit() {
    everyTime = std::max(1, Tables().Constant(ConstantConfig::EnergySeconds, everyTime));
    UpdataData(false);
    if (data.realTavikConfigId == 0)
        MakeNew();
    else
        TakeGold();
    ReadAreas();
    OnSave();
    GameFrameEntry::GetModule<TimeModule>()->SetEverySecond(Bind<&UserDataManager::OnStrengthRefillTick>(this));
}

/// Records of a login are made sound, too. On a day outside the week no gift could be taken, and its window has no
/// other way out.
void UserDataManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.SignInDay = std::clamp(data.SignInDay, 0, DaysWithGifts - 1);
    CheckSkins();
    CatchUpStrength();
}

void UserDataManager::MakeNew() {
    data.realTavikConfigId = 1;
    data.gold = GlobalData::CommonGold;
}

/// The app's purse is the one that counts; earlier versions kept the gold here.
void UserDataManager::TakeGold() {
    if (!data.goldIsCommon && UserDataPrefs::GetInt("KVRN_FirstSyncGold", -1) != 1 &&
        !ZephSDK::AppInfoManager::Instance().IsInstallVersion()) {
        GlobalData::CommonGold = data.gold;
        UserDataPrefs::SetInt("KVRN_FirstSyncGold", 1);
    }
    if (const int money = UserDataPrefs::GetInt("KVRN_Money", -1); money >= 0) {
        GlobalData::CommonGold = money;
        UserDataPrefs::DeleteKey("KVRN_Money");
    }
    data.gold = GlobalData::CommonGold;
}

void UserDataManager::OpenPurse() {
    DataManagerPool::GetModel<PurseManager>()->Open(data.goldIsCommon ? 0 : data.gold);
    data.gold = GlobalData::CommonGold;
    data.goldIsCommon = true;
}

void UserDataManager::CheckSkins() {
    for (SkinTP type : {SkinTP::Car, SkinTP::Trail, SkinTP::Env, SkinTP::Npc}) {
        const auto slot = Slot(type);
        const ISkin* worn = Tables().Skin(data.*slot);
        if (!worn || SkinTP(worn->skin_tp) != type) data.*slot = newPlayer.*slot;
    }
    if (data.env_Skin == 3024) data.env_Skin = newPlayer.env_Skin;  // was taken out
}

void UserDataManager::ReadAreas() {
    for (const std::string& entry : Split(UserDataPrefs::GetString("KVRN_AreaData"), ';')) {
        const auto parts = Split(entry, '_');
        if (parts.size() != 3) continue;
        const auto level = ParseInt(parts[0]), cost = ParseInt(parts[1]), unlocked = ParseInt(parts[2]);
        if (level && cost) game_weskel_areaDatas.push_back({*level, *cost, unlocked == 1});
    }
}

void UserDataManager::OnSave() {
    RecordManager::OnSave();
    GlobalData::CommonGold = data.gold;
}

// --- gold ---

void UserDataManager::AddGold(int amount, bool counted) {
    data.gold = Utils::Sum(data.gold, amount);
    MsgDispatcher::SendMessage(Msg::UserGoldChange);
    ItemControl::I().RefreshGoldNum(data.gold);
    GlobalData::CommonGold = data.gold;
    Tasks().AddTaskProgress(TaskTp::GetGold, amount);
    if (!counted) Statistics::AddEventCount(StatisticId::ItemsGained, ItemManager::Gold, amount);
    MsgDispatcher::SendMessage(Msg::RefreshTaskRp);
}

bool UserDataManager::SpendGold(int amount, bool counted) {
    if (data.gold < amount) return false;
    data.gold = Utils::Sum(data.gold, -amount);
    MsgDispatcher::SendMessage(Msg::UserGoldChange);
    if (!counted) Statistics::AddEventCount(StatisticId::ItemsSpent, ItemManager::Gold, amount);
    OnSave();
    ItemControl::I().RefreshGoldNum(data.gold);
    return true;
}

// --- energy: the clock runs only below the full measure, and never takes what a reward gave beyond it ---

void UserDataManager::ReportStrength(int gained, const std::string& reason) const {
    ReportMediator::ReportItemGet(StrengthItem, 3, gained, data.challengeStrength, reason);
}

void UserDataManager::CatchUpStrength() {
    const int before = data.challengeStrength;
    WaitNoLonger();
    if (data.challengeStrengthRefreshTimeTK > 0) {
        const int passed = int(std::clamp(Now() - data.challengeStrengthRefreshTimeTK, 0.0, 1e9));
        if (passed > 0) {
            const int points = before + passed / everyTime;
            data.challengeStrength = std::max(before, std::min(points, FullStrength));
            data.challengeStrengthRefreshTimeTK = points >= FullStrength ? 0 : Now() + everyTime - passed % everyTime;
        }
    }
    if (data.challengeStrengthRefreshTimeTK <= 0 && data.challengeStrength == 0) data.challengeStrength = FullStrength;
    if (data.challengeStrength > before) ReportStrength(data.challengeStrength - before, "initAdd");
}

void UserDataManager::UserChallengeStrength() {
    if (data.challengeStrength <= 0) return;
    --data.challengeStrength;
    if (data.challengeStrength < FullStrength && data.challengeStrengthRefreshTimeTK <= 0)
        data.challengeStrengthRefreshTimeTK = Now() + everyTime;
    ReportMediator::ReportItemCost(StrengthItem, 3, 1, data.challengeStrength, "video");
}

void UserDataManager::AddChallengeStrength() {
    if (data.challengeStrength < FullStrength) AddChallengeStrength(1, "video");
}

void UserDataManager::AddChallengeStrength(int amount, const std::string& reason) {
    data.challengeStrength = Utils::Sum(data.challengeStrength, amount);
    if (data.challengeStrength >= FullStrength) data.challengeStrengthRefreshTimeTK = 0;
    OnSave();
    ReportStrength(amount, reason);
}

int UserDataManager::GetStrengthColdTime() const {
    return int(std::clamp(data.challengeStrengthRefreshTimeTK - Now(), 0.0, 1e9));
}

/// A clock that was ahead when the last point was used must not stop the next one until that day.
void UserDataManager::WaitNoLonger() {
    data.challengeStrengthRefreshTimeTK = std::min(data.challengeStrengthRefreshTimeTK, Now() + everyTime);
}

void UserDataManager::OnStrengthRefillTick() {
    WaitNoLonger();
    if (data.challengeStrengthRefreshTimeTK <= 0 || data.challengeStrengthRefreshTimeTK > Now()) return;
    if (data.challengeStrength < FullStrength) ++data.challengeStrength;
    const bool full = data.challengeStrength >= FullStrength;
    data.challengeStrengthRefreshTimeTK = full ? 0 : Now() + everyTime;
    if (full) OnSave();
}

// --- looks ---

int UserDataManager::GetUseSkinIDWithSkinType(SkinTP type) const {
    const auto slot = Slot(type);
    if (!slot) return 0;
    return Tables().Skin(data.*slot) ? data.*slot : newPlayer.*slot;
}

void UserDataManager::SetUseSkinIDWithSkinType(SkinTP type, int skinId) {
    const ISkin* skin = Tables().Skin(skinId);
    if (!skin) {
        CLog::LogByColor(1, 0, 0, 1, "NotContaint");
        return MsgDispatcher::SendMessage(Msg::EndChangeSkin);
    }
    const auto slot = Slot(type);
    if (!slot || data.*slot == skinId) return;
    data.*slot = skinId;
    switch (type) {
        case SkinTP::Car:
            CLog::LogByColor(0, 1, 0, 1, Format("点击换肤：{0}", skinId));
            MsgDispatcher::SendMessage(Msg::OnChangeCarSkin, {skinId});
            break;
        case SkinTP::Trail: MsgDispatcher::SendMessage(Msg::OnSwicthTWEff, {skin->skin_attribute}); break;
        case SkinTP::Env:
            data.tryOut_envSkin = 0;  // what he chooses himself is no try-out any more
            MsgDispatcher::SendMessage(Msg::OnChangeEnvSkin, {skin});
            MsgDispatcher::SendMessage(Msg::ChangeSceneSkin, {skin});
            break;
        case SkinTP::Npc: MsgDispatcher::SendMessage(Msg::OnChangeNPCSkin, {skinId, false}); break;
    }
    ReportMediator::ReportItemUse(skinId, 2, skin->skin_tp);
    OnSave();
}

bool UserDataManager::CheckWhetherShowTryOutUI() {
    if (data.tryOut_envSkin != 0) return false;
    const SettingConfig& setting = Setting();
    if (!Skins().CheckAllEnvSkinLevelUnlock()) {
        if (data.tryOut_giveUpTimes < setting.tryOut_giveUpTimes || !Skins().CurrentUnlockSkinData) return false;
        data.tryOut_giveUpTimes = 0;
        tryOutSkin = Skins().CurrentUnlockSkinData->skin_id;
        return true;
    }
    if (data.tryOut_passLevelTimes >= 1) return false;
    const std::vector<int> offered = Skins().ReturnEnvSkinNeedAdUnlock();
    if (offered.empty()) return false;
    const auto last = std::find(offered.begin(), offered.end(), data.tryOut_displayLastTime);
    tryOutSkin = last == offered.end() || last + 1 == offered.end() ? offered.front() : *(last + 1);
    data.tryOut_displayLastTime = tryOutSkin;
    data.tryOut_passLevelTimes = setting.tryOut_passLevelNum;
    return true;
}

// --- days and levels ---

int UserDataManager::SignIn(const std::string& date) {
    const int day = data.SignInDay + 1;
    data.SignInDay = day % DaysWithGifts;
    data.SignDataStr = date;
    OnSave();
    return day;
}

void UserDataManager::AddBossId(int step) {
    data.showBossId += step;
    OnSave();
}

void UserDataManager::AddCollisionLimitInterval() {
    const int next = data.CollisionLimitInterval + 1;
    data.CollisionLimitInterval = next > Setting().CollisionIntervalLevel + 1 ? 1 : next;
}

void UserDataManager::SetLastActivityID(int id) {
    data.lastActivityID = id;
    OnSave();
}

void UserDataManager::SetClickedChristmasAct(bool clicked) {
    data.ClickedChristmasAct = clicked;
    OnSave();
}

}  // namespace Proj_Tavik
