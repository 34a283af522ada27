#include "framework/components/RegisterComponents.h"

#include "engine/base/ClassRegistry.h"
#include "framework/components/AntiAddiction.h"
#include "framework/components/CanvasAdaptive.h"
#include "framework/components/MLangImage.h"
#include "framework/components/ModelClick.h"
#include "framework/components/ModelOutlet.h"
#include "framework/components/ModelVideoBtn.h"
#include "framework/components/ReleaseVerSwitch.h"
#include "framework/components/ScreenFitCamera.h"
#include "framework/components/SpriteAtlasList.h"
#include "framework/components/UILangText.h"
#include "framework/components/UIPolygonImage.h"
#include "framework/components/UIVideoBtn.h"
#include "framework/components/ZEPHVideoBtn.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/AddClasses.h"
#include "framework/data/lang/LocalLangLibrary.h"

namespace GameFramework {

void RegisterComponents(ClassRegistry& registry) {
    AddAll<GameFrameworkLoad, GameStartEntry, AntiAddiction, CanvasAdaptive, GFUILangText, LocalLangLibrary, MLangImage,
           ModelClick, ModelOutlet, ModelVideoBtn, ReleaseVerSwitch, ScreenFitCamera, SpriteAtlasList, UILangText,
           UIPolygonImage, UIVideoBtn, UpdateManager, ZEPHVideoBtn>(registry);
}

}  // namespace GameFramework
