#pragma once
#include "engine/base/Base.h"

namespace ZephSDK {

enum class JavaType : uint8_t { Void, Boolean, Int, Long, Float, String };

/// A Java object whose class's static methods are called by name. Arguments are int32, bool, int64, float, string,
/// `Ints`, `Texts` or null.
class JavaObject {
public:
    virtual ~JavaObject() = default;
    /// Throws where there is no such method, or where it fails.
    virtual Value CallStatic(const std::string& method, const std::vector<Value>& arguments, JavaType result) = 0;
};

/// The platform's way to Java.
class JavaBridge {
public:
    virtual ~JavaBridge() = default;
    /// Throws where there is no such class.
    virtual std::unique_ptr<JavaObject> Create(const std::string& className) = 0;

    /// Where none was installed, the stand-in of `sdk/host` serves. Null takes the installed one out again.
    static void Install(JavaBridge* bridge);
    static JavaBridge& I();
};

/// The helper classes on the phone's side.
enum class JavaHelper : uint8_t {
    GameCommonActHelper,
    GameActHelper,
    BaseActivityHelper,
    UserAppHelper,
    AdsManagerTemplate,
    Cocos2dxAdsViewHelper,
    FeedAdsGameHelper,
    AdsManager,
    ShareHelper,
};

/// One object for each helper class, made when it is first needed. While `ZephSDKManager::useCommonGameActHelper` is
/// on, the common helper stands for all others.
class AndroidClass {
public:
    static JavaObject& Get(JavaHelper helper);
    /// For another bridge.
    static void Forget();
};

}  // namespace ZephSDK
