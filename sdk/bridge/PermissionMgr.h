#pragma once
#include "engine/base/Base.h"

namespace ZephSDK::Permission {

enum class PermissionType : int { Push, IDFA };

struct PermissionPriority {
    static constexpr int PushPriority = 10, IDFAPriority = 20;
};

/// Asks the player for a permission of the system, once a home screen has been opened often enough and the app has run
/// long enough.
class PermissionRequest {
public:
    virtual ~PermissionRequest() = default;
    virtual int GetPriority() const { return 0; }
    virtual bool CanRequest(int openCount, float gameTime) = 0;
    virtual void RequestPermission() = 0;
    /// The player asks for it.
    virtual void ActivelyRequestPermission() {}

protected:
    /// "3_120": the third opening, and 120 seconds. Logs what is wrong.
    bool ParsingParams(const std::string& text);
    std::string Thresholds() const { return ToText(needOpenUICount) + "_" + ToText(needGameTimes); }
    bool Reached(int openCount, float gameTime) const {
        return openCount >= needOpenUICount && gameTime >= needGameTimes;
    }

    int needOpenUICount = 2;
    float needGameTimes = 60;
    bool isNeedRequestPermission = false;
};

class IDFAPermissionRequest : public PermissionRequest {
public:
    IDFAPermissionRequest();
    int GetPriority() const override { return PermissionPriority::IDFAPriority; }
    bool CanRequest(int openCount, float gameTime) override;
    void RequestPermission() override;
};

class PushPermissionRequest : public PermissionRequest {
public:
    PushPermissionRequest();
    int GetPriority() const override { return PermissionPriority::PushPriority; }
    bool CanRequest(int openCount, float gameTime) override;
    void RequestPermission() override;
    void ActivelyRequestPermission() override;
};

/// The game menu defines the requests; each opening of a home screen fires at most one of them.
class PermissionMgr {
public:
    static void DefineRequestPermission(PermissionType type);
    static void TriggerPermissionRequest(int openCount, float gameTime);
    static void ActivelyRequestPermission(PermissionType type);
    static void Clear();
    static bool IDFAPermission();
    static bool UserNotificationPermission();

private:
    static inline bool isRequestOpen = false;
    static inline OrderedMap<PermissionType, std::unique_ptr<PermissionRequest>> requests;
};

}  // namespace ZephSDK::Permission
