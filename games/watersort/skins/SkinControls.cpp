#include "games/watersort/skins/SkinControls.h"

#include "engine/scene/SceneObject.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

std::string NewSkinConst::Name(const char* prefix, int number) {
    return prefix + ExtesionMethod::IntToString(number, true);
}

// --- all kinds ---

namespace {

const ConfigMgr::Skins& SkinsOf(NewSkinConst::SkinType type) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    switch (type) {
        case NewSkinConst::cupSkin: return tables.cupSkinConfig;
        case NewSkinConst::bgSkin: return tables.bgSkinConfig;
        case NewSkinConst::headSkin: return tables.headSkinConfig;
        case NewSkinConst::headFramSkin: return tables.headFrameSkinConfig;
        case NewSkinConst::comEffectSkin: break;
    }
    return tables.comEffectSkinConfig;
}

}  // namespace

int NewSkinControl::CurUseSkinId() const { return ConfigMgr::Instance().GetDefaultSkinId(SkinsOf(skinType)); }
const NewSkinConfig* NewSkinControl::GetCurSkinConfig() const {
    const NewSkinConfig* const* row = SkinsOf(skinType).Find(CurUseSkinId());
    return row ? *row : nullptr;
}
int NewSkinControl::curResId() const {
    const NewSkinConfig* row = GetCurSkinConfig();
    return row ? row->resIndex : 1;
}

void NewSkinControl::AddRefreshSkinAction(Delegate<> action) {
    if (std::find(refreshSkinActions.begin(), refreshSkinActions.end(), action) == refreshSkinActions.end())
        refreshSkinActions.push_back(std::move(action));
}
void NewSkinControl::RemoveRefreshSkinAction(const Delegate<>& action) { std::erase(refreshSkinActions, action); }

// --- backgrounds ---

void BgSkinControl::SetCurBgSprite(Delegate<Texture*> done) const {
    constexpr int Moods = 5, LevelsEach = 10;
    LevelControl& level = LevelControl::I();
    const int mood = (std::max(1, level.CurLevelIndex()) - 1) / LevelsEach % Moods + 1;
    const std::string path = curResId() == 1 && mood > 1 ? "SkinImgs/bg_01_" + std::to_string(mood) + ".jpg"
                                                         : NewSkinConst::GetBgPath(curResId());
    level.loadSpriteCtrl.SetTexture(path, std::move(done));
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
    const std::vector<int>& alphas = ConfigMgr::Instance().settingConfig.cupInsideAlphs;
    const auto place = static_cast<size_t>(colorAdjustType());
    return place < alphas.size() ? static_cast<float>(alphas[place]) / 255 : 1;
}

// --- tubes ---

int CupSkinControl::CurUseSkinId() const {
    constexpr int lipstickTube = 1001;
    return LipstickLevelControl::I().isInModelState ? lipstickTube : NewSkinControl::CurUseSkinId();
}
const CupSizeVConfig* CupSkinControl::SizeRow() const { return ConfigMgr::Instance().dicCupSizeV.Find(CurUseSkinId()); }

void CupSkinControl::SetCurCupInsideSprite(Delegate<Sprite*> done) const {
    LevelControl::I().loadSpriteCtrl.SetSprite(NewSkinConst::GetCupInsidePath(curResId()), std::move(done));
}
void CupSkinControl::SetCurCupFrameSprite(Delegate<Sprite*> done) const {
    LevelControl::I().loadSpriteCtrl.SetSprite(NewSkinConst::GetCupFramePath(curResId()), std::move(done));
}
std::string CupSkinControl::GetCurCapName() const { return NewSkinConst::GetCapName(curResId()); }
void CupSkinControl::SetCapImgLayout(SceneObject* cap) const {
    const CupSizeVConfig* row = SizeRow();
    if (!row) return;
    if (row->capLayoutLevel == static_cast<int>(NewSkinConst::CapLayoutLevel::DownCup))
        cap->SetFirst();
    else
        cap->SetLast();
}
int CupSkinControl::GetCupComEffID() const {
    const CupSizeVConfig* row = SizeRow();
    return row ? row->comEffID : 1002;
}
std::string CupSkinControl::GetReceiveWaveEffABPath() const {
    const CupSizeVConfig* row = SizeRow();
    return row ? row->waveEffABPath : "effect/ui/jyv_effect_shuihua";
}

}  // namespace DrombPuzzle
