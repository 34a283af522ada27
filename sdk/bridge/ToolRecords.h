#pragma once
#include "framework/tools/AppHooks.h"

// What SDKToolManager exchanges with the phone's side.

namespace ZephSDK {

/// A notification that the phone shows later.
struct NotifyData {
    std::string notifyId, content, startTimeStr;
    int repeatType = 0;
    std::string endTimeStr, title, imgUrl, mParams;
    FIELDS(notifyId, content, startTimeStr, repeatType, endTimeStr, title, imgUrl, mParams)
};
/// With what the app was opened from a notification.
struct NotifyParams {
    std::string CM_TYPE, CM_ACTION, CM_DATAFIELD;
};

using GameFramework::GPAssetPackType;
struct GameInfo {
    int GameIndex = 0;
    std::string GameName;
    GPAssetPackType GPAssetPackType = GPAssetPackType::Disable;
    std::string GPAssetPackName;
    FIELDS(GameIndex, GameName, GPAssetPackType, GPAssetPackName)
};

/// The verdict on a text that the player entered.
struct CheckSensitiveReult {
    bool IsOk = false;
    std::string riskDescription, riskresult;
};
struct SensitiveInfo {
    struct Data {
        std::string riskDescription, riskresult, requestId;
        bool levelFlag = false;
        FIELDS(riskDescription, riskresult, requestId, levelFlag)
    };
    std::string code, msg;
    Data data;
    FIELDS(code, msg, data)
};

struct CDKActivity {
    int id = 0;
    std::string name;
};
struct CDKInfo {
    int id = 0, rewardType = 0, status = 0;
    std::string codeType, createTime, dateType, deviceId, endDate, extraParam, name, startDate;
    FIELDS(id, rewardType, status, codeType, createTime, dateType, deviceId, endDate, extraParam, name, startDate)
};

struct UpLoadCloudArchiveResult {
    int code = 0;
    std::string key, msg;
    FIELDS(code, key, msg)
};
struct PullCloudArchiveResult {
    int code = 0;
    std::string key, value, msg;
    FIELDS(code, key, value, msg)
};

}  // namespace ZephSDK
