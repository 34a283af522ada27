#include "games/packing/helpers/PoolControl.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

/// Templates come and go with their bundles, and the next one may stand where the last one stood.
TEST(Pool, CopiesAreOfTheirOwnTemplate) {
    PoolControl& pool = PoolControl::I();
    pool.OnInit();
    for (int i = 0; i < 50; ++i) {
        const std::string name = "Drawer" + ToText(i);
        SceneObject* made = SceneObject::Make(name);
        const Ref<SceneObject> copy = pool.Take(made);
        ASSERT_EQ(copy->Name(), name);
        pool.Recycle(copy.Get());
        EXPECT_EQ(pool.Take(made), copy.Get()) << "one that came back is used again";
        pool.Recycle(copy.Get());
        DestroyNow(made);
        FreeDestroyedObjects();
    }
    pool.OnDispose();
}

}  // namespace
}  // namespace Proj_Sarn
