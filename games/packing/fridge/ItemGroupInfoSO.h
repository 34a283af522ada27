#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Sarn {

/// How the things of a group stand: positions and angles within it.
struct ItemGroupInfo {
    std::vector<Vec3> LocalPosArray, localRotArray;
};

/// Poses by group and count, "12_5". Each value is a list "x y z, x y z, ...", with three more numbers for the angles
/// where a thing is turned.
class ItemGroupInfoSO : public Component {
public:
    std::vector<std::string> keys, values;
    FIELDS(keys, values)
    /// At least `count` poses. Where the key is missing, those of the next smaller count, and the rest at the origin.
    ItemGroupInfo PosesOf(int groupId, int count) const;

private:
    std::optional<ItemGroupInfo> Find(const std::string& key) const;
};

}  // namespace Proj_Sarn
