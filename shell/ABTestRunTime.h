#pragma once
#include "engine/scene/Component.h"
#include "shell/ABTestManager.h"

/// Settles the app's A/B channel. Belongs in the first scene of an app with a test, before the screens that look
/// different by channel.
class ABTestRunTime : public Component {
public:
    ABMappingData mappingData;  // the built-in table's where nobody sets it

    /// Once a run; tells the SDK when the channel changes. -1 is no test.
    int SetAB();
    static ABTestRunTime* I() { return instance.Get(); }
    std::optional<int> channelID;

    void OnCreated() override;
    void OnFirstFrame() override { SetAB(); }

private:
    void CheckCurrentVersion(int channel);
    void TakeMapping(int channel);
    static inline Ref<ABTestRunTime> instance;
};
