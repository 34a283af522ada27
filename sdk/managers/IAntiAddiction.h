#pragma once
#include <string>

#include "engine/scene/SceneObject.h"

namespace ZephSDK {

/// The healthy-gaming advisory that runs along an edge of the home screen, once a run.
class IAntiAddiction {
public:
    virtual ~IAntiAddiction() = default;
    virtual void InitAntiAddiction(SceneObject* parent, SceneObject* area, bool isTop, float offsetY) = 0;
    /// A colour as "#FFFFFF"; an empty text keeps the advisory's own.
    virtual void ShowAntiAddiction(const std::string& contentColor, const std::string& txtContent) = 0;
    virtual void CloseAntiAddiction() = 0;
};

}  // namespace ZephSDK
