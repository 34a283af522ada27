#pragma once
#include <deque>

#include "engine/base/Routine.h"
#include "engine/scene/SceneObject.h"

namespace CommonGameModule {

/// How a tip comes and goes.
enum class TipAnima : int { TipAnima_None = 1, TipAnima_Scale, TipAnima_ScaleX, TipAnima_ScaleY, TipAnima_Alpha };
enum class ShowUIType : int { ShowIn = 1, ShowOut };
void PlayTipAnima(SceneObject* tip, TipAnima kind, ShowUIType type, float seconds);

/// Short texts that stay a while, each above the next younger one. A member of the window that shows them; a tip is a
/// copy of a hidden part of it.
class TipStack : public Object {
public:
    struct Style {
        TipAnima in = TipAnima::TipAnima_Alpha, out = TipAnima::TipAnima_Alpha;
        float comes = 0.2f, stays = 1.4f;  // seconds
        int most = 3;                      // at once
    };
    /// `first` is the text for which the window was opened; those pushed while it loaded follow.
    void Begin(SceneObject* tipTemplate, const Style& look, const std::string& first = {});
    void Push(const std::string& text);
    void HideAll();
    /// Such a copy, which is the caller's.
    static SceneObject* Write(const SceneObject* copied, const std::string& text);

private:
    Routine Live(Ref<SceneObject> tip, TipAnima in);
    Routine Remove(Ref<SceneObject> tip);
    void MoveUp();

    Ref<SceneObject> copied;
    Style style;
    std::deque<Ref<SceneObject>> tips;  // the oldest first
    std::vector<std::string> early;     // the window still loads
};

}  // namespace CommonGameModule
