#pragma once
#include "debug/info/BaseInformationWindowUGUI.h"
#include "debug/info/LoadedObjects.h"

namespace CommonGameModule::Debugger {

class ProfilerInformationWindowUGUI : public BaseInformationWindowUGUI {
public:
    using BaseInformationWindowUGUI::BaseInformationWindowUGUI;
    void OnEnter() override;

protected:
    void FillRows() override;
};

struct MemoryTypeRecord {
    std::string Name;
    int Count = 0;
    int64_t Size = 0;
};

/// How many objects of each class there are, and how large they are together; counted when its button is tapped.
class RuntimeMemorySummaryWindowUGUI : public BaseInformationWindowUGUI {
public:
    using BaseInformationWindowUGUI::BaseInformationWindowUGUI;
    void OnEnter() override;
    /// The largest first.
    static std::vector<MemoryTypeRecord> Sum(const std::vector<LoadedObject>& objects);

protected:
    void FillRows() override;

private:
    void TakeSample();
    std::vector<MemoryTypeRecord> records;
    std::string sampleTime;  // empty before the first
    int sampleCount = 0;
    int64_t sampleSize = 0;
};

struct MemoryObjectRecord {
    std::string Name, Type;
    int64_t Size = 0;
    bool Highlight = false;  // just like the one before it
};

/// The objects of one kind, one by one.
class RuntimeMemoryInformationWindowUGUI : public BaseInformationWindowUGUI {
public:
    RuntimeMemoryInformationWindowUGUI(InformationWindowUGUI& view, ObjectKind kind)
        : BaseInformationWindowUGUI(view), kind(kind), kindName(EnumName(kind)) {}
    void OnEnter() override;
    /// The largest first; probable doubles are marked.
    static std::vector<MemoryObjectRecord> Sorted(const std::vector<LoadedObject>& objects);
    static constexpr size_t ShowCount = 300;

protected:
    void FillRows() override;

private:
    void TakeSample();
    std::string Summary() const;
    ObjectKind kind;
    std::string kindName;
    std::vector<MemoryObjectRecord> records;
    std::string sampleTime;
};

}  // namespace CommonGameModule::Debugger
