#pragma once

namespace CommonGameModule {

/// What a store tells on `CommonMsgDispatcher`; [store id].
struct StoreMsg {
    static constexpr const char* ShelfChanged = "CommonGameModule_Store_RefreshShopList";
    static constexpr const char* Restocked = "CommonGameModule_Store_RefreshSingleStore";
};

}  // namespace CommonGameModule
