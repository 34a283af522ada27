#include "games/colourparking/start/Procedures.h"

#include "common/game/LangFont.h"
#include "common/start/SharedModules.h"
#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/ui/TransitionAnima.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/flow/PopUIManger.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/start/DebugCommands.h"
#include "games/colourparking/toolkit/AudioMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace GameFramework;

namespace Proj_Pelk::Procedure {

namespace {

/// Those of a win in front of whose result the app was ended.
void GrantSavedCoins() { LevelControl::PayWaitingCoins(); }

/// What the player may be told between two levels, in this order.
void AddNews() {
    PopUIManger& news = PopUIManger::Instance();
    news.RegisterEvent({PopUIRegisterType::OnLevelComplete, "NewCollectionUnlockUI", [](Args&) {
                            const LevelControl& levels = LevelControl::I();
                            return Setting().CollectionUnlocklevel < levels.GetlevelID() &&
                                   levels.mlevelDatamanager->CurUnlockingCollectionId() != -1;
                        }});
    news.RegisterEvent(
        {PopUIRegisterType::OnLevelComplete, "NewSkinUI", [](Args&) { return SkinControl::I().CheckShowNewSkinUI(); }});
    news.RegisterEvent({PopUIRegisterType::OnLevelStart, "NewUnlockUI", [](Args& args) {
                            const UnlockNewType unlocked = LevelControl::I().CheckNewUnlock();
                            if (unlocked != UnlockNewType::None) args = {unlocked};
                            return unlocked != UnlockNewType::None;
                        }});
}

void StartFirstLevel() {
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
    LevelControl& levels = LevelControl::I();
    levels.CurrentID = levels.GetlevelID();
    levels.StartLevel();
    AssetBundleManager::CloseAutoUnLoadAssetBundle = true;  // the game is small: what was read once stays
}

}  // namespace

void ProcedurePreLoad::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    GlobalData::UseGameCollectionNetVersion = false;
    CommonGameModule::StartSharedModules(&GrantSavedCoins);
    CLog::Log("预加载完成");
    CommonGameModule::LangFont::SetLangFont();
    ChangeState<ProcedureStarGame>(fsm);
}

void ProcedureStarGame::EnterHome() {
    CLog::LogByColor(0, 1, 0, 1, "当前语言:" + std::string(EnumName(LangModule::I().LangType())));
    CLog::LogByColor(0, 1, 0, 1, Format("当前是否是发布版本:{0}", GlobalData::IsReleaseVersion()));
    LevelControl& levels = LevelControl::I();
    levels.mlevelDatamanager->InitStatChapter();
    GameFrameEntry::EnterHomeUI();
    UIShowHelper::Show("GuideUI");
    UIShowHelper::Show("SceneSwitchUI");
    AddNews();
    levels.PreloadGameScene(&StartFirstLevel);
    AudioMediator::Play(Sound::Music);
    AddDebugCommands();
}

void ProcedureStarGame::ChangeToExit() { ChangeState<ProcedureExitGame>(machine.Get()); }

void ProcedureExitGame::OnEnter(ProcedureOwner* fsm) {
    TransitionAnima::I().Hide();
    Device::SetRenderScale(1);  // the other games aren't drawn as this one's scene had to be
    ExitProcedure::OnEnter(fsm);
}

}  // namespace Proj_Pelk::Procedure
