#pragma once
#include "engine/canvas/Image.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

struct DecorateConfig;

/// Living pictures of what can be bought. Three cameras of the city draw one model each, on a layer of its own; a
/// fourth picture takes the first one's camera. A picture belongs to who asked for it.
class ModelCameraHelper : public Object {
public:
    static ModelCameraHelper& Instance();
    static void Setnull();
    static int LayerMask() { return 0b111 << FirstLayer; }

    /// The old picture of who asks goes first.
    void GetIcon(const Object& requester, RawImage* image, const DecorateConfig& row);
    void DisposeBySerId(const Object& requester);
    void Dispose();
    /// The cameras rest.
    static void ReleaseCameraRT();

private:
    struct Picture {
        Ref<SceneObject> model;  // none yet while it loads
        size_t camera;
        int number;
    };
    void Show(SceneObject& model, size_t camera, RawImage& image, const DecorateConfig& row);
    void FindCameras();
    /// Half the size of a frame into which it fits however it is turned; it is shifted into the frame's middle.
    static float Centre(SceneObject& model);

    static constexpr int FirstLayer = 21, Count = 3;
    int layer = FirstLayer - 1, camera = -1, asked = 0;
    std::vector<Ref<Camera>> cameras;
    std::vector<Ref<RenderTexture>> textures;
    OrderedMap<uint64_t, Picture> pictures;
    static inline Ref<ModelCameraHelper> instance;
};

}  // namespace Proj_Tavik
