#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/settings/GlobalData.h"

namespace GameFramework {

/// For tools of testers: its object is there only while the app isn't a released one.
class ReleaseVerSwitch : public Component {
public:
    void OnFirstFrame() override { Owner()->SetActive(!GlobalData::IsReleaseVersion()); }
};

}  // namespace GameFramework
