#include "games/watersort/skins/SkinControls.h"

#include "engine/canvas/Image.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle {

// --- all kinds ---

namespace {

const ConfigMgr::Skins& SkinsOf(NewSkinConst::SkinType type) { return ConfigMgr::Instance().SkinsOf(type); }
}  // namespace

NewSkinControl::NewSkinControl(NewSkinConst::SkinType type) : skinType(type) {
    noSkin.skinType = type;
    noSkin.unlockType = static_cast<int>(NewSkinConst::UnlockType::SpecialActivity);
}

// --- in use ---

int NewSkinControl::CurUseSkinId() const {
    const ConfigMgr::Skins& skins = SkinsOf(skinType);
    return skins.Find(record->curUseSkinId) ? record->curUseSkinId : ConfigMgr::Instance().GetDefaultSkinId(skins);
}
const NewSkinConfig* NewSkinControl::GetCurSkinConfig() const {
    const NewSkinConfig* const* row = SkinsOf(skinType).Find(CurUseSkinId());
    return row ? *row : nullptr;
}
int NewSkinControl::curResId() const {
    const NewSkinConfig* row = GetCurSkinConfig();
    return row ? row->resIndex : 1;
}

void NewSkinControl::UseSkin(int id) {
    record->curUseSkinId = id;
    LevelControl::I().SaveSoon();
    AdControl::I().ReportSkinUse(id, skinType);
    for (const Delegate<>& action : std::vector(refreshSkinActions)) action();
}

void NewSkinControl::AddRefreshSkinAction(const Delegate<>& action) { AddOnce(refreshSkinActions, action); }
void NewSkinControl::RemoveRefreshSkinAction(const Delegate<>& action) { std::erase(refreshSkinActions, action); }

// --- the shop ---

NewSkinControl::Skins NewSkinControl::ShownSkins() const {
    const ProcessControl& process = ProcessControl::I();
    std::map<int, const NewSkinConfig*> byPlace;
    size_t places = 0;
    for (const auto& [id, row] : SkinsOf(skinType)) {
        const auto unlock = static_cast<NewSkinConst::UnlockType>(row->unlockType);
        const bool canBeGot = unlock == NewSkinConst::UnlockType::Coin ||
                              (unlock == NewSkinConst::UnlockType::Task && Switches().isOpenArchieve) ||
                              (unlock == NewSkinConst::UnlockType::EveryChall && Switches().isOpenNEveryChall);
        if (const int place = process.GetSkinRawIndex(id); place > 0 && (canBeGot || CheckIsUnlock(id))) {
            byPlace[place] = row;
            ++places;
        }
    }
    Skins shown;
    for (const auto& [place, row] : byPlace) shown.push_back(row);
    shown.resize(places, &noSkin);  // of two skins for one place the later has it, and another one stays empty
    return shown;
}

NewSkinControl::Skins NewSkinControl::CoinLockedSkins() const {
    Skins locked = ShownSkins();
    std::erase_if(locked, [this](const NewSkinConfig* row) {
        return row->unlockType != static_cast<int>(NewSkinConst::UnlockType::Coin) || CheckIsUnlock(row->id);
    });
    return locked;
}

int NewSkinControl::unlockCoinParam() const {
    int price = 0;
    for (const NewSkinConfig* row : ShownSkins())
        if (row->unlockType == static_cast<int>(NewSkinConst::UnlockType::Coin))
            if (const int own = ProcessControl::I().GetSkinUnlockParam(row->id); own != 0) price = own;
    return price;
}

std::string NewSkinControl::unlockAllTipStr() const {
    using Texts = LangConfigHelper;
    constexpr std::string (*names[])() = {Texts::SkinUI_tipCup, Texts::SkinUI_TipBg, Texts::SkinTitle03,
                                          Texts::SkinTitle03_01, Texts::ComeffSkin_T};
    return Format(Texts::SkinUI_SkinIsAllUnlock(), names[skinType]());
}

// --- owning ---

void NewSkinControl::InitSkinState(Ref<NewSkinManager> found) {
    record.Set(std::move(found));
    TakeOldRecord();
    AddUnlockSkinId(CurUseSkinId());
    AddUnlockSkinId(ConfigMgr::Instance().GetDefaultSkinId(SkinsOf(skinType)));
    for (const NewSkinConfig* row : CoinLockedSkins())
        if (ProcessControl::I().GetSkinUnlockParam(row->id) == 0) AddUnlockSkinId(row->id);
}

/// One record held all kinds once.
void NewSkinControl::TakeOldRecord() {
    const auto records = GameFramework::DataManagerPool::GetModel<SkinManager>();
    if (!records || !records->skinData() || skinType == NewSkinConst::comEffectSkin) return;
    const SkinData& old = *records->skinData();
    const auto exists = [&](int id) { return SkinsOf(skinType).Find(id) != nullptr; };
    for (const std::string& part : Split(old.alreadyUnLockSkinInfo, '_'))
        if (const int id = ParseInt(part).value_or(0); exists(id)) AddUnlockSkinId(id);
    constexpr int SkinData::*used[] = {&SkinData::curUseCupSkinId, &SkinData::curUseBgSkinId,
                                       &SkinData::curUseHeadSkinId, &SkinData::curUseHeadFrameSkinId};
    if (const int id = old.*used[skinType]; exists(id)) record->curUseSkinId = id;
}

bool NewSkinControl::CheckIsUnlock(int id) const { return Contains(record->curUnlockSkinIds, id); }

/// Tells nobody: what a player has anyway is added at the start, before those who would hear of it have their records.
void NewSkinControl::AddUnlockSkinId(int id) {
    if (id > 0 && !CheckIsUnlock(id)) record->curUnlockSkinIds.push_back(id);
}

void NewSkinControl::UnlockSkin(int id, const Got& done) {
    const NewSkinConfig* const* row = SkinsOf(skinType).Find(id);
    if (!row) return CLog::Warning(Format("there is no skin {0}", id));
    AddUnlockSkinId(id);
    LevelEvents::TellAll(&LevelEvents::OnSkin);
    AdControl::I().ReportSkinGet(id, skinType);
    UseSkin(id);
    if (done) done(**row);
}

bool NewSkinControl::RandomUnlockOneSkin(const Got& done) {
    const Skins left = CoinLockedSkins();
    CLog::Log(Format("GetReward:RandomUnlockOneSkin{0}！！！", left.size()));
    if (left.empty()) return false;
    UnlockSkin(RandomHelper::Random(left)->id, done);
    NewSkinUIControl::I().CheckSkinUnlockRedPoint();
    return true;
}

/// Coins and skin go into one save.
bool NewSkinControl::CheckRandomIsCanUnlockByCoin(const Got& done) {
    if (isUnlockAllCoinSkin()) return false;
    if (!LevelControl::I().UseCoin(unlockCoinParam())) {
        UtilityHelper::ShowTips(GameFramework::LangText("SkinUI_LackCoinTip"));
        return false;
    }
    return RandomUnlockOneSkin(done);
}

void NewSkinControl::UnlockAllSkin() {
    for (const auto& [id, row] : SkinsOf(skinType))
        if (ProcessControl::I().GetSkinRawIndex(id) > 0) AddUnlockSkinId(id);
    LevelEvents::TellAll(&LevelEvents::OnSkin);
    LevelControl::I().SaveSoon();
}

// --- backgrounds ---

void BgSkinControl::SetCurBgSprite(Delegate<Texture*> done) const {
    constexpr int Moods = 5, LevelsEach = 10;
    LevelControl& level = LevelControl::I();
    const int mood = (std::max(1, level.CurLevelIndex()) - 1) / LevelsEach % Moods + 1;
    const std::string path = curResId() == 1 && mood > 1 ? "SkinImgs/bg_01_" + std::to_string(mood) + ".jpg"
                                                         : NewSkinConst::GetBgPath(curResId());
    level.loadSpriteCtrl.SetTexture(path, std::move(done));
}
void BgSkinControl::ShowOn(RawImage* picture) const {
    SetCurBgSprite({picture, [picture](Texture* texture) {
                        if (texture) picture->SetTexture(texture);
                    }});
}

NewSkinConst::BgColorAdjustType BgSkinControl::colorAdjustType() const {
    const NewSkinConfig* row = GetCurSkinConfig();
    return row ? static_cast<NewSkinConst::BgColorAdjustType>(row->typeParam) : NewSkinConst::BgColorAdjustType::Soft;
}
std::string BgSkinControl::GetTipGuideBg(Color& textColour) const {
    const bool otherLayout = ProcessControl::I().isOpenIOS_CSK;
    textColour = Color::Hex(otherLayout ? 0xE46B22 : 0x00BFCF);
    return NewSkinConst::GetTipGuideBg(otherLayout ? 2 : 1);
}
std::string BgSkinControl::GetTipGuideArrow() const {
    return NewSkinConst::GetTipGuideArrow(ProcessControl::I().isOpenIOS_CSK ? 2 : 1);
}
float BgSkinControl::GetCupInsideAph() const {
    const std::vector<int>& alphas = Settings().cupInsideAlphs;
    const auto place = static_cast<size_t>(colorAdjustType());
    return place < alphas.size() ? static_cast<float>(alphas[place]) / 255 : 1;
}

// --- tubes ---

int CupSkinControl::CurUseSkinId() const { return Mode().TubeSkin().value_or(NewSkinControl::CurUseSkinId()); }

}  // namespace DrombPuzzle
