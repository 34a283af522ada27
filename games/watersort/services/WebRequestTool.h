#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// Web requests, one after the other. There are none yet.
class WebRequestTool : public GameFramework::ControlBase<WebRequestTool> {};

}  // namespace DrombPuzzle
