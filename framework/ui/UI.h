#pragma once
// What a window or an item needs: `#include "framework/ui/UI.h"` in its header is enough.

#include "engine/canvas/Button.h"
#include "engine/canvas/Controls.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Outlet.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/ui/BaseItem.h"
#include "framework/ui/BaseUI.h"
#include "framework/ui/UIModule.h"
#include "framework/ui/UIUtils.h"

using namespace GameFramework;
