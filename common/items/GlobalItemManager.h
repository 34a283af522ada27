#pragma once
#include "common/items/GameProductBase.h"
#include "common/items/IItemManager.h"
#include "common/items/ItemConfigMgr.h"
#include "common/items/ProductUserData.h"

namespace CommonGameModule {

struct ItemUserData {
    int itemId = 0;
    int64_t itemCount = 0;
    int holdTime = 0;
    FIELDS(itemId, itemCount, holdTime)
};

struct ItemManagerData {
    int64_t saveTimestamp = -1;
    int lastExitDayOfYear = -1;
    std::vector<ItemUserData> itemUserDatas;
    std::vector<ProductUserData> productUserDatas;
    FIELDS(saveTimestamp, lastExitDayOfYear, itemUserDatas, productUserDatas)
};

/// What the player owns, and what he bought. A game's item data manager reads its saved text, hands it to `Init`
/// together with itself, stores what `OnSave` gives, and ends it by `OnRelease`.
///
///     GlobalItemManager::Instance().AddRewards({{ItemConst::ItemId_Gold, 50}});
///
/// Changes are told on the framework's bus, as `ItemMsg` has them.
class GlobalItemManager : public Object {
public:
    static GlobalItemManager& Instance();
    /// Null when nobody has used it yet.
    static GlobalItemManager* TryGet() { return instance.Get(); }

    // --- life ---
    /// Answers whether the text was understood. One that wasn't changes nothing, and the first one gives a fresh
    /// record; the caller keeps it aside, as `GameItemDataManager` does.
    bool Init(const std::string& saved, IItemManager* game);
    /// The record's text; empty before `Init`.
    std::string OnSave();
    void OnRelease();
    void SynServerTime(int64_t timeStamp);
    GameFramework::DateTime GetNowDateTime() const;

    // --- counts ---
    int64_t GetItemCount(int itemId) const;
    bool CheckItemCount(int itemId, int64_t needed) const;
    /// Without reports.
    void SetItem(int itemId, int64_t count);
    /// May fall below 0: whoever takes something checks before.
    void ChangeItemCount(int itemId, int64_t change);
    /// Gives all counts to the statistics, which start later than the items.
    void TellStatistics() const;

    // --- rewards ---
    /// Counts them, then tells the game.
    void AddRewards(const Rewards& rewards);
    void AddRewardsModel(const Rewards& rewards);
    /// Each item's kind adds itself, so that packages open; then tells the game.
    void AddRewardsByItemSelf(const Rewards& rewards);
    void ExpendReward(const Rewards& rewards);
    /// Null for what neither the shared modules nor the game know.
    ItemPtr GetItem(const GameItemConfig* row) const;

    // --- products ---
    const OrderedMap<int, ItemUserData>& ItemUserDatas() const { return items; }
    const OrderedMap<int, ProductUserData>& ProductUserDatas() const { return products; }
    std::optional<ProductUserData> GetUserProductData(int recordId) const;
    /// A copy of the product's record; it is made under that id when there is none.
    ProductUserData GetOrCreateProductUserData(int recordId, int productId);
    int GetProductLastBuyCount(int recordId, ProductBuyType type, int costItemId) const;
    /// A new period begins, where the product has periods.
    void UpdateProductBuyLimit(int recordId);
    /// Checks nothing: use `GameProductBase::Buy`.
    void BuyProduct(GameProductBase& product, ProductBuyType type, int storeId, const std::function<void(int)>& done,
                    int units, int costItemId);

    // --- what a module may do in place of this one ---
    std::function<ItemPtr(const GameItemConfig&)> GetCommonItem;  // asked before the game
    std::function<void(const Rewards&, int)> AddRewardsDel, AddRewardsModelDel;
    std::function<void(const Rewards&)> AddRewardsByItemSelfDel, ExpendRewardsDel;
    std::function<void(int, int64_t, int)> ReportDel;

    bool isdirty = false;  // something has changed since the last save

private:
    void Update();
    /// What is won, paid or bought is saved in this very frame.
    void Changed();
    void Count(int itemId, int64_t count);
    static void TellStatistics(const ItemUserData& item);
    void ReportItemChange(int itemId, int64_t change);
    int UseProductRecord(int recordId, int productId);
    int CreateProductRecord(int recordId, int productId);
    void CheckProductPeriods(bool dayChanged);
    void LoadItems();
    void LoadProducts();

    std::optional<ItemManagerData> data;  // the lists hold what has no row now; it is saved along
    OrderedMap<int, ItemUserData> items;
    OrderedMap<int, ProductUserData> products;
    IItemManager* game = nullptr;
    int updateHandleId = -1;
    float tickTimer = 0;
    std::set<int> unsoundPeriods;  // products that were logged for it

    static inline Ref<GlobalItemManager> instance;
};

}  // namespace CommonGameModule
