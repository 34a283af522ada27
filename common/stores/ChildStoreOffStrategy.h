#pragma once
#include "common/stores/StoreActivity.h"

namespace CommonGameModule::Activity::Store {

/// What a store does over time: takes expired offers away, and restocks its shelf on schedule.
class ChildStoreOffStrategy : public Object {
public:
    explicit ChildStoreOffStrategy(ChildStoreActivity& activity);
    ~ChildStoreOffStrategy() override;

    /// The schedule begins anew, with a new shelf.
    void OnReset();
    /// Clears the shelf up to what is offered once in a life, and chooses new offers.
    void RefreshStore();

private:
    using Product = const GameProductConfig*;

    void OnClockTick();
    void RemoveExpired();
    RefreshSchedule Schedule() const;

    /// One offer from each product group.
    void FillByGroups(const PubStoreConfig& row);
    /// The fixed products, then drawn ones up to the capacity. False when the fixed ones left no place for those behind
    /// them: such a shelf stays as it is, without a word.
    bool FillFromProducts(const PubStoreConfig& row);
    void PlaceFixedProduct(const GameProductConfig& row);
    void Offer(const GameProductConfig& row);
    void Sort();
    bool IsOffered(const GameProductConfig& row) const;
    /// Offered once in a life, and standing there already.
    bool IsSpent(const GameProductConfig& row) const;

    StoreItemData& Store() const { return *activity.storeData; }

    ChildStoreActivity& activity;
    bool unsoundLogged = false;
};

/// Whether a product may be offered now.
bool MeetsRefreshCondition(const GameProductConfig& row);

}  // namespace CommonGameModule::Activity::Store
