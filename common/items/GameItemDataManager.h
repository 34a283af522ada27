#pragma once
#include "common/items/GlobalItemManager.h"
#include "framework/data/DataManagerBase.h"

namespace CommonGameModule {

/// The item data manager of a game: keeps what `GlobalItemManager` counts. A game derives one, marks it for itself like
/// its other data managers, and says which kinds of items it knows and what happens when one is got.
class GameItemDataManager : public GameFramework::DataManagerBase, public IItemManager {
public:
    void OnInit() override { UpdataData(true); }
    void UpdateDataCallBack(const std::string& text) override {
        if (!GlobalItemManager::Instance().Init(text, this)) TextIsDamaged();
        loaded = true;
    }
    void OnSave() override {
        if (loaded && GlobalItemManager::TryGet()) SaveLocalData(GlobalItemManager::Instance().OnSave());
    }
    void OnRelease() override {
        if (GlobalItemManager::TryGet()) GlobalItemManager::Instance().OnRelease();
    }
    void SynServerTime(int64_t time) override { GlobalItemManager::Instance().SynServerTime(time); }

    ItemPtr GetItem(const GameItemConfig&) override { return nullptr; }
    void AddRewards(const Rewards&) override {}
    void ExpendReward(const Rewards&) override {}
    /// In a released app the server's time, as soon as there is one: nobody gets another day by setting his clock.
    GameFramework::DateTime GetNowDateTime() override;

private:
    bool loaded = false;
};

}  // namespace CommonGameModule
