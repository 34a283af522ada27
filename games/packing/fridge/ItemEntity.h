#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxCollider.h"
#include "games/packing/fridge/DrawerCells.h"
#include "shell/widgets/AsyncPrefabAssetPool.h"

namespace Proj_Sarn {

class ItemGroupEntity;

/// A thing to be packed. It waits in its group on the belt, or lies in a drawer. The object itself jumps from one to
/// the other; its model hops after it. Its origin is the middle of its lower left front cell.
class ItemEntity : public Component {
public:
    // set in the template
    int SizeX = 2, SizeY = 2, SizeZ = 2;  // cells
    Ref<SceneObject> ModelObjParent;
    float waitingSize = 1;  // of the model while it waits
    FIELDS(SizeX, SizeY, SizeZ, ModelObjParent, waitingSize)

    std::string Token;  // group and count: the key of its poses
    Vec3 LocalPosInItemGroup, LocalRotInItemGroup;
    Cell inGridPos;
    std::vector<Cell> allLocalPoints, bottomLocalPoints;
    Ref<ItemGroupEntity> ItemGroup;
    Ref<SceneObject> prefab;
    std::string ResPath;
    Ref<SceneObject> modelObj;

    static constexpr float fallSeconds = 0.2f;  // of `DropIn`

    Cell Size() const { return {SizeX, SizeY, SizeZ}; }
    /// Whether a thing of that size with its corner there would lie on this one, in the same drawer.
    bool Carries(Cell corner, Cell size) const;
    void OnCreated() override;
    void LoadModel(const std::string& path, Delegate<> loaded = {});
    void ResetLocalPose();
    void SetBoxCollider(bool on);

    /// Trembles while it may be taken out.
    void Shake(bool on);
    /// The little jump of joy of one that was packed.
    void SetPlaceScale();

    /// Where the model rests: in its group, or on what lies below it in the drawer.
    void RestInGroup();
    void RestInDrawer(float lift);
    /// From where the model was to where it rests now, after some seconds. A proud one takes its time, and turns round
    /// on the way.
    void HopFrom(Vec3 world, float height, bool proud = false, float wait = 0);
    /// Falls to where it rests, after that many seconds.
    void DropIn(float delay);
    /// On the spot.
    void Jump(float height);
    /// Stretches a little, while nothing else moves it.
    void Bob(float by);
    /// Shakes its head: it doesn't fit there.
    void Refuse();
    /// Shown on a cell without lying there, in another material. Null gives the model its own back.
    void ShowOn(Cell cell);
    void Paint(Material* material);
    /// Leans away, as when something lands beside it.
    void Sway(float degrees);
    /// How high it really is, in a drawer.
    float Height() const;
    float Lift() const { return lift; }

private:
    void OnModelLoaded(SceneObject* loaded);
    void Rest(Vec3 position, float size);

    Ref<Resource::IAsyncObj> asyncModel;
    Ref<BoxCollider> boxCollider;
    Vec3 modelEuler, shakeBaseEuler, shakeAmplitude{0, 0, 2};
    Tween shakeSequence, hop, sway;
    Vec3 restPosition;
    float restSize = 1, lift = 0;
    Delegate<> onLoaded;
    std::vector<std::pair<Ref<MeshRenderer>, std::vector<Ref<Material>>>> painted;  // with what they had
};

}  // namespace Proj_Sarn
