#pragma once
#include <map>

#include "framework/ui/BaseUI.h"

namespace GameFramework {

/// Windows that are due at the same moment, shown one after the other: each opens the next when it closes, whatever
/// closes it. The windows themselves needn't know of it.
///
///     popups.Add(1, [] { return UIModule::I().Show<SignInUI>(); });
///     if (!popups.ShowNext()) StartLevel();   // else `allClosed` goes on
class PopupQueue : public Object {
public:
    using Open = std::function<BaseUI*()>;  // null: there is nothing to show after all

    PopupQueue();
    ~PopupQueue() override;

    /// Smaller places come first. A place is taken once until its turn.
    void Add(int place, Open open);
    /// True while a window is open: the next one follows when that has closed.
    bool ShowNext();
    /// What an open one opens itself (a reward, for example): the next one waits for it, too.
    void Hold(BaseUI* window);
    /// Opens that one before its turn. False where it doesn't wait or has nothing to show.
    bool ShowEarly(int place);
    bool IsShowing() const;
    bool IsEmpty() const { return waiting.empty(); }
    size_t Count() const { return waiting.size(); }
    bool Waits(int place) const { return waiting.contains(place); }
    /// Another screen comes: those that wait do so until the next `ShowNext`, whatever closes meanwhile.
    void Suspend() { shown.clear(); }
    /// It is no longer due.
    void Remove(int place) { waiting.erase(place); }
    /// Those that wait are forgotten; an open one stays.
    void Clear() { waiting.clear(); }

    std::function<void()> allClosed;  // the last one has closed, and nothing waits

private:
    bool Show(std::map<int, Open>::iterator which);
    void OnCloseUI(const Args& args);
    std::map<int, Open> waiting;
    std::vector<Ref<BaseUI>> shown;
};

}  // namespace GameFramework
