#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Sarn {

/// How the things of a group stand: positions and angles within it.
struct ItemGroupInfo {
    std::vector<Vec3> LocalPosArray, localRotArray;
};

/// Poses by group and count, "12_5", out of a table: positions "x y z, x y z, ...", with three more numbers for the
/// angles where a thing is turned.
class ItemGroupInfoSO : public Component {
public:
    std::string table;
    FIELDS(table)
    /// At least `count` poses. Where the key is missing, those of the next smaller count, and the rest at the origin.
    ItemGroupInfo PosesOf(int groupId, int count);

private:
    OrderedMap<std::string, ItemGroupInfo> poses;  // read when the first is asked for: most games need one table
};

}  // namespace Proj_Sarn
