#include "framework/ui/RegisterUI.h"

#include "engine/base/ClassRegistry.h"
#include "engine/draw/Renderer.h"
#include "framework/data/AddClasses.h"
#include "framework/ui/AtlasLoader.h"
#include "framework/ui/ButtonScale.h"
#include "framework/ui/EventListener.h"
#include "framework/ui/ReverseMark.h"
#include "framework/ui/ScreenFit.h"
#include "framework/ui/Spinner.h"
#include "framework/ui/TextGradients.h"
#include "framework/ui/UIOutlet.h"

namespace GameFramework {

void RegisterUIClasses(ClassRegistry& registry) {
    AddAll<UIOutlet, ButtonScale, LongPressEventTrigger, LongPressOrClickEventTrigger, ReverseMark, Spinner>(registry);
    AddAll<TextVerticalGradientThreeColor, TextVerticalGradientTwoColor, CameraAdjust, AdaptiveBangs, AtlasLoader>(
        registry);
    SortingLayers::Set({"Default", "UIMain", "UIWindow", "UIPopup", "UITip", "UIAlert", "UIStory", "UIMessage", "Top"});
}

}  // namespace GameFramework
