#pragma once
#include "engine/scene/SceneObject.h"

/// A piece of a path.
class BaseScript : public Component {
public:
    float weight = 1;          // its share of the whole path
    float start = 0, end = 0;  // set by the section
    FIELDS(weight)
    /// 0 to 1 along the piece.
    virtual Vec3 GetPoint(float t) const = 0;
};

class LineScript : public BaseScript {
public:
    Vec3 startPoint, endPoint;
    FIELDS_OF(BaseScript, startPoint, endPoint)
    Vec3 GetPoint(float t) const override { return Lerp(startPoint, endPoint, Clamp01(t)); }
};

class CircleScript : public BaseScript {
public:
    Vec3 startPoint, endPoint, controlPoint;
    FIELDS_OF(BaseScript, startPoint, endPoint, controlPoint)
    Vec3 GetPoint(float t) const override;
};

/// A path of several pieces, with six movers that travel along it.
class HandleSection : public Component {
public:
    std::vector<Ref<BaseScript>> baseScripts;  // those below this object where none are set
    Ref<SceneObject> go;                       // the movers' template
    FIELDS(baseScripts, go)
    /// 0 to 1 along the whole path.
    Vec3 GetPoint(float t) const;
    void OnCreated() override;
};

class TestItem : public Component {
public:
    Ref<HandleSection> section;
    float process = 0;
    FIELDS(section, process)
    void OnUpdate() override;
};
