#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Groups of server addresses that a build may use; `None` is called "O" by the SDK.
enum class DomainGroup : int { None, A, B, C, D, E, F, G, H };

/// What a build brings along for the SDK's prompts: the built-in text "ResourceCollection".
struct ResourceCollection {
    DomainGroup domainGroup = DomainGroup::A;
    std::string Evaluate;  // paths of built-in templates: the rating prompt ...
    std::string LoginoutUIV, LoginoutUIH;
    FIELDS(domainGroup, Evaluate, LoginoutUIV, LoginoutUIH)

    /// None when the app has no such text, or a broken one.
    static std::optional<ResourceCollection> Load();
    /// Tells developer and tester when the build was published for another group than it was made for.
    void CheckDomainGroup() const;
};

}  // namespace GameFramework
