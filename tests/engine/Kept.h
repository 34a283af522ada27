#pragma once

/// Destroys, at the end of the running test, the assets that nobody else owns.
class KeptAssets : public testing::EmptyTestEventListener {
public:
    static void Add(Object* asset) {
        static KeptAssets* const all = [] {
            auto* made = new KeptAssets;
            testing::UnitTest::GetInstance()->listeners().Append(made);
            return made;
        }();
        all->assets.push_back(asset);
    }

private:
    void OnTestEnd(const testing::TestInfo&) override {
        for (const Ref<Object>& asset : std::exchange(assets, {})) DestroyNow(asset);
        FreeDestroyedObjects();
    }
    std::vector<Ref<Object>> assets;
};

/// For an asset that a test makes itself.
template <class T>
T* Kept(T* asset) {
    KeptAssets::Add(asset);
    return asset;
}
