/*
 * Fills three debug windows with memory figures as text rows. The heap window reads fresh numbers
 * from the C allocator and the kernel each time its rows are filled. The other two work from a
 * sample: the button's TakeSample stores the time and the sorted records and asks for a refresh,
 * and FillRows only shows what was stored. An empty sample time means that nothing has been taken
 * yet, so a sample that finds no objects still counts as one.
 */
#include "debug/info/MemoryWindows.h"

#include <malloc.h>

#include <fstream>

#include "engine/draw/Texture.h"
#include "framework/core/time/DateTime.h"

namespace CommonGameModule::Debugger {

namespace {

std::string Now() { return GameFramework::DateTime::Now().Text("yyyy-MM-dd HH:mm:ss"); }

/// Kilobytes of a line in /proc/self/status, as bytes.
int64_t FromStatus(std::string_view name) {
    // The name must include its colon. The one character after it is skipped and atoll passes over
    // further blanks, so "VmRSS:" followed by a tab and "1234 kB" gives 1234 * 1024 = 1263616. A
    // name that isn't found, or a file that can't be opened, gives 0.
    std::ifstream file("/proc/self/status");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(name)) return std::atoll(line.c_str() + name.size() + 1) * 1024;
    return 0;
}

// Adds up the sizes of the loaded textures; other graphics memory, such as buffers, isn't in this
// sum.
int64_t GraphicsBytes() {
    int64_t bytes = 0;
    for (const LoadedObject& texture : LoadedObjects(ObjectKind::Texture)) bytes += texture.bytes;
    return bytes;
}

}  // namespace

// --- the heap ---

void ProfilerInformationWindowUGUI::OnEnter() {
    BaseInformationWindowUGUI::OnEnter();
    windowUgui->SetTitle("<b>Profiler Information</b>");
}

void ProfilerInformationWindowUGUI::FillRows() {
    // In glibc's figures, arena is what the heap took from the system without the separately
    // mapped blocks, and hblkhd is the size of those blocks. Both used and total size therefore
    // add hblkhd, while fordblks is the free part inside the arena.
    const struct mallinfo2 heap = mallinfo2();
    const auto size = [](auto bytes) { return GetByteLengthString(static_cast<int64_t>(bytes)); };
    AppendRow("Supported", "False");
    AppendRow("Enabled", "False");
    AppendRow("Enable Binary Log", "False");
    AppendRow("Area Count", "0");
    AppendRow("Max Used Memory", size(FromStatus("VmHWM:")));
    AppendRow("Native Used Size", size(heap.uordblks + heap.hblkhd));
    AppendRow("Native Heap Size", size(heap.arena + heap.hblkhd));
    // The same sum as "Native Used Size" above, so the two rows agree.
    AppendRow("Used Heap Size", size(heap.uordblks + heap.hblkhd));
    AppendRow("Total Allocated Memory", size(FromStatus("VmRSS:")));
    AppendRow("Total Reserved Memory", size(FromStatus("VmSize:")));
    AppendRow("Total Unused Reserved Memory", size(heap.fordblks));
    AppendRow("Allocated Memory For Graphics Driver", size(GraphicsBytes()));
    AppendRow("Temp Allocator Size", size(0));
}

// --- by class ---

void RuntimeMemorySummaryWindowUGUI::OnEnter() {
    BaseInformationWindowUGUI::OnEnter();
    windowUgui->SetTitle("<b>Runtime Memory Summary</b>");
    windowUgui->AddButton("Take Sample", Bind<&RuntimeMemorySummaryWindowUGUI::TakeSample>(this));
}

std::vector<MemoryTypeRecord> RuntimeMemorySummaryWindowUGUI::Sum(const std::vector<LoadedObject>& objects) {
    // One record grows per class name; the first object of a class creates it with zero count and
    // size.
    OrderedMap<std::string, MemoryTypeRecord> byType;
    for (const LoadedObject& object : objects) {
        MemoryTypeRecord& record = byType[object.type];
        record.Name = object.type;
        ++record.Count;
        record.Size += object.bytes;
    }
    std::vector<MemoryTypeRecord> records;
    for (const auto& [type, record] : byType) records.push_back(record);
    std::sort(records.begin(), records.end(), [](const MemoryTypeRecord& a, const MemoryTypeRecord& b) {
        // Swapping a and b for the size alone sorts it downwards, while count and name go upwards.
        // Of two classes with 100 bytes each, the one with 1 object comes before the one with 4.
        return std::tie(b.Size, a.Count, a.Name) < std::tie(a.Size, b.Count, b.Name);
    });
    return records;
}

void RuntimeMemorySummaryWindowUGUI::TakeSample() {
    sampleTime = Now();
    records = Sum(LoadedObjects(ObjectKind::Object));
    sampleCount = 0;
    sampleSize = 0;
    // The totals are summed from the records, so the title agrees with the rows below it.
    for (const MemoryTypeRecord& record : records) sampleCount += record.Count, sampleSize += record.Size;
    RefreshSoon();
}

void RuntimeMemorySummaryWindowUGUI::FillRows() {
    if (sampleTime.empty()) return AppendRow("<b>Please take sample first.</b>");
    // The title is set anew on each fill, because its totals and time belong to the latest sample.
    windowUgui->SetTitle(Format("<b>Runtime Memory Summary</b>\n<b>{0} Objects ({1}) obtained at {2}.</b>", sampleCount,
                                GetByteLengthString(sampleSize), sampleTime));
    AppendRow("<b>Type</b>", "<b>Count</b>", "<b>Size</b>");
    for (const MemoryTypeRecord& record : records)
        AppendRow(record.Name, ToText(record.Count), GetByteLengthString(record.Size));
}

// --- one by one ---

void RuntimeMemoryInformationWindowUGUI::OnEnter() {
    BaseInformationWindowUGUI::OnEnter();
    windowUgui->SetTitle(Format("<b>{0} Runtime Memory Information</b>", kindName));
    windowUgui->AddButton("Take Sample for " + kindName, Bind<&RuntimeMemoryInformationWindowUGUI::TakeSample>(this));
}

std::vector<MemoryObjectRecord> RuntimeMemoryInformationWindowUGUI::Sorted(const std::vector<LoadedObject>& objects) {
    std::vector<MemoryObjectRecord> records;
    for (const LoadedObject& object : objects) records.push_back({object.name, object.type, object.bytes});
    // Largest first, then by type and name. Equal records thereby end up next to each other, which
    // the marking below depends on.
    std::sort(records.begin(), records.end(), [](const MemoryObjectRecord& a, const MemoryObjectRecord& b) {
        return std::tie(b.Size, a.Type, a.Name) < std::tie(a.Size, b.Type, b.Name);
    });
    const auto facts = [](const MemoryObjectRecord& record) { return std::tie(record.Name, record.Type, record.Size); };
    // Compares each record with its predecessor only. Of three equal ones the first stays unmarked
    // and the other two are marked, so the marks count the surplus copies.
    for (size_t i = 1; i < records.size(); ++i) records[i].Highlight = facts(records[i]) == facts(records[i - 1]);
    return records;
}

void RuntimeMemoryInformationWindowUGUI::TakeSample() {
    sampleTime = Now();
    records = Sorted(LoadedObjects(kind));
    RefreshSoon();
}

// Three equal records of 10 bytes give a size of 30, with 2 doubles that make up 20. The sums
// cover the whole sample, also the records beyond ShowCount that get no row.
std::string RuntimeMemoryInformationWindowUGUI::Summary() const {
    int64_t size = 0, doubled = 0;
    int doubles = 0;
    for (const MemoryObjectRecord& record : records) {
        size += record.Size;
        if (record.Highlight) doubled += record.Size, ++doubles;
    }
    // Both patterns get the same arguments; the short one just leaves the last two unused.
    return Format(doubles < 1 ? "<b>{0} {1}s ({2}) obtained at {3}.</b>"
                              : "<b>{0} {1}s ({2}) obtained at {3}, while {4} {1}s ({5}) might be duplicated.</b>",
                  records.size(), kindName, GetByteLengthString(size), sampleTime, doubles,
                  GetByteLengthString(doubled));
}

void RuntimeMemoryInformationWindowUGUI::FillRows() {
    if (sampleTime.empty()) return AppendRow("<b>Please take sample for " + kindName + " first.</b>");
    windowUgui->SetTitle(Summary());
    if (!records.empty()) AppendRow("<b>" + kindName + " Name</b>", "<b>Type</b>", "<b>Size</b>");
    // At most ShowCount rows are made; as the records are sorted by size, the smallest ones are
    // left out.
    for (size_t i = 0; i < std::min(records.size(), ShowCount); ++i) {
        const MemoryObjectRecord& record = records[i];
        const auto shown = [&](const std::string& text) {
            return record.Highlight ? "<color=yellow>" + text + "</color>" : text;
        };
        AppendRow(shown(record.Name), shown(record.Type), shown(GetByteLengthString(record.Size)));
    }
}

}  // namespace CommonGameModule::Debugger
