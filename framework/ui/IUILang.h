#pragma once
#include <string>

namespace GameFramework {

/// A component that shows a localised text or picture. The UI module refreshes all of them when the language changes.
class IUILang {
public:
    virtual ~IUILang() = default;
    virtual std::string Key() const = 0;
    virtual void SetKey(const std::string& key) = 0;
    virtual std::string Value() const = 0;
    virtual void SetValue(const std::string& value) = 0;
    /// Looks its content up again.
    virtual void Refresh() = 0;
};

}  // namespace GameFramework
