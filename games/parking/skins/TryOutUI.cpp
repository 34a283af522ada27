#include "games/parking/skins/TryOutUI.h"

#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/Reports.h"
#include "games/parking/toolkit/ResLoaderUIImg.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
constexpr int FirstScenery = 3000;
constexpr float CancelAfter = 1.5f, CloseAfter = 2;
}  // namespace

void TryOutBase::ShowSkin(int skinId) {
    Show(btnCancel, false);
    if (const ISkin* skin = Tables().Skin(skinId))
        UIExtension::SetTexturesSprite(skinIcon.Get(), ResLoaderUIImg::GetSceneShowSpPath(skin->showResId), true);
}

void TryOutBase::ShowCancel() {
    if (!acted) Show(btnCancel, true);
}

void TryOutBase::ChangeSkinAndClose(int skinId, SceneObject* otherButton) {
    acted = true;
    Show(btnCancel, false);
    Show(otherButton, false);
    Listen(Msg::EndChangeSkin, [this] { CloseSelf(); });
    User().SetUseSkinIDWithSkinType(SkinTP::Env, skinId);
    Tween::Call([this] { CloseSelf(); }, CloseAfter).SetUnscaled().Under(scope);
}

// --- the offer ---

/// The end of one comes before the next offer.
std::vector<PopUIRegisterEvent> TryOutUI::PopUps() {
    using enum PopUIRegisterType;
    const auto isOver = [] { return User().userData.tryOut_envSkin == 1 && User().userData.tryOut_times < 1; };
    return {{OnLevelComplete, UIModuleHelp::MainMenu, "TryOutOverUI", isOver},
            {OnLevelComplete, UIModuleHelp::MainMenu, "TryOutUI", [] { return User().CheckWhetherShowTryOutUI(); }}};
}

void TryOutUI::InitializeComponent() {
    TryOutBase::InitializeComponent();
    skin = User().tryOutSkin;
    CLog::Log(Format("TryOutUI11:{0} TimeScale:{1}", m_isDispose, Clock::I().timeScale));
    ShowSkin(skin);
    scope.Start(ShowCancelLater());
}

Routine TryOutUI::ShowCancelLater() {
    CLog::Log(Format("TryOutUI22:{0}", m_isDispose));
    co_await Seconds(CancelAfter);
    CLog::Log(Format("TryOutUI33:{0}", m_isDispose));
    CLog::Log("TryOutUI显示试用按钮");
    ShowCancel();
}

void TryOutUI::OpenLater() {
    TryOutBase::OpenLater();
    OnTap(btnTryOut, [this] { TryOut(); });
    OnTap(btnCancel, [this] {
        acted = true;
        CloseSelf();
    });
}

void TryOutUI::TryOut() {
    UserData& user = User().userData;
    if (Skins().Has(user.env_Skin)) user.tryOut_tryOutBefore = user.env_Skin;
    ChangeSkinAndClose(skin, btnTryOut.Object());
    user.tryOut_envSkin = 1;  // after the change, which ends any other try-out
    user.tryOut_times = Setting().tryOut_totalTimes;
    User().OnSave();  // the change was saved as his own choice: killed now, he would keep the scenery for good
    ReportMediator::ReportDevelopTrail("0", Levels().GetlevelID(), ToText(skin), "skin_trail");
}

// --- the end ---

void TryOutOverUI::InitializeComponent() {
    TryOutBase::InitializeComponent();
    skin = User().userData.env_Skin;
    CLog::Log(Format("TryOutOverUI11:{0} TimeScale:{1}", m_isDispose, Clock::I().timeScale));
    ShowSkin(skin);
}

void TryOutOverUI::OpenLater() {
    TryOutBase::OpenLater();
    const auto keep = [](int kept) {
        Skins().Give(kept);
        User().userData.tryOut_envSkin = 0;
        User().OnSave();
    };
    OnVideo(
        btnTryGet, {[this] { return skin; }, keep}, [this] { CloseSelf(); }, true);
    VideoReward::OnFailure(btnTryGet.Get(), this, [this] { GiveBack(); });
    OnTap(btnCancel, [this] { GiveBack(); });
    CLog::Log("Enter!!!!!!!!!!!!!!!!!");
    Tween::Call([this] { ShowCancel(); }, CancelAfter).SetUnscaled().Under(scope);
}

void TryOutOverUI::GiveBack() {
    UserData& user = User().userData;
    ChangeSkinAndClose(user.tryOut_tryOutBefore ? user.tryOut_tryOutBefore : FirstScenery, btnTryGet.Object());
    user.tryOut_envSkin = 0;  // also where the scenery stays the same; else this window came after every level
    User().OnSave();
}

}  // namespace Proj_Tavik::UI::MainMenu
