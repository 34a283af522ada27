#include "framework/components/ModelClick.h"

#include "framework/tools/Utils.h"

namespace GameFramework {

void ModelClick::MouseDown() {
    if (!NeedCheck() || !Utils::IsClickOnUI()) engineEvent();
}

}  // namespace GameFramework
