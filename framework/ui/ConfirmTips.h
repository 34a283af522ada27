#pragma once
#include "framework/data/lang/GameFrameWorkLang.h"

namespace GameFramework {

/// The framework's own message dialog and loading cover, which work before and beside all windows. The dialog shows two
/// buttons or the one for connecting again. A button hides the dialog first, so its callback may open it anew.
class ConfirmTips {
public:
    using Action = std::function<void()>;
    /// A label: a text key of the game, or a built-in one.
    using Label = std::variant<std::string, GameFrameWorkLangKey>;

    static void ShowConfirm(const std::string& content, Action onTrue, Action onFalse);
    static void ShowConfirm(const std::string& content, Action onTrue, const Label& trueLabel, const Label& falseLabel,
                            Action onFalse);
    static void ShowConfirm(const std::string& content, const Label& reconnectLabel, Action onReconnect);
    static void CloseConfirm();

    static void ShowLoadingUI();
    static void CloseLoadingUI();
};

}  // namespace GameFramework
