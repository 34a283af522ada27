#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"

namespace ZephSDK {

/// Forms of the store rating, chosen by the online parameter "pingjia2020".
enum class EvaluateLayout : int { Close, old, new2Point4, new2Point5, new2Point51, new3Point4, new3Point5, new2Point1 };

/// Asks the player to rate the app: by three buttons, by stars, or by a question. There is one for the whole run;
/// `AppUserManager::ShowEvaluate_M` decides when it may come up.
class EvaluateUI : public Object {
public:
    using MakeLayout = std::function<SceneObject*()>;

    explicit EvaluateUI(const std::string& version);
    /// Shows the dialog, built by `makeLayout` or of the app's own layout; one that was built before is used again.
    static void ShowEvaluateUI(const std::string& version, const MakeLayout& makeLayout, Delegate<> closeBackCall);
    /// For tests.
    static void Drop() { DestroyNow(std::exchange(instance, nullptr)); }

protected:
    void OnDestroyed() override { Destroy(dialog); }

private:
    bool HasStars() const { return layout != EvaluateLayout::old && layout != EvaluateLayout::new2Point51; }
    int StarsForStore() const;

    void Build(SceneObject* object);
    void BuildOld();
    void BuildQuestion();
    void BuildStars();

    void OpenStore();
    void OpenFeedback();
    void ChooseStars(const std::string& starName);
    void Done();
    void Report(const std::string& label);
    void CloseDialog();

    /// Logs an error where the layout lacks the name.
    SceneObject* GetOutletObject(const std::string& name) const;
    void Show(const std::string& name, bool on) const;
    void SetLabel(SceneObject* object, const std::string& textKey) const;
    /// A button with its label and what it does.
    void Wire(const std::string& name, const std::string& textKey, Delegate<> action) const;

    EvaluateLayout layout = EvaluateLayout::new2Point5;
    Ref<SceneObject> dialog;
    Delegate<> closeCallBack;

    static inline Ref<EvaluateUI> instance;
};

/// A game's own rating dialog that rewards a good rating. The game opens the dialog, which tells the stars to
/// `AppUserManager::DriveEvaluateUserChoise`.
class IDriveEvaluateProcedure : public Object {
public:
    /// "3.4" or "3.5"; another version keeps what is set.
    void StartDriveEvaluate(const std::string& version);
    /// Counts once. Enough stars lead to the store, and to the reward five seconds later.
    void OnStarsChosen(int stars);

protected:
    virtual void OpenDirveEvaluateUI() = 0;
    virtual void SendReward() = 0;
    virtual void CloseDirveEvaluateUI() = 0;

private:
    Routine RewardLater();
    EvaluateLayout layout = EvaluateLayout::new3Point4;
    int threshold = 4;
    bool done = false;
};

}  // namespace ZephSDK
