#include "framework/ui/VideoBtnManager.h"

#include "framework/data/ConfigRead.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

const VideoBtnData* VideoBtnManager::GetVideoBtnData(int id) {
    LoadVideoBtnTable();
    const VideoBtnData* row = videoBtnTable.Find(id);
    if (!row) CLog::ReleaseLog(Format("未找到视频按钮数据===[{0}]", id));
    return row;
}

void VideoBtnManager::SetVideoBtnData(OrderedMap<int, VideoBtnData> table) {
    videoBtnTable = std::move(table);
    isLoaded = true;
}

void VideoBtnManager::ClearState() {
    videoBtnTable.Clear();
    isLoaded = false;
}

void VideoBtnManager::LoadVideoBtnTable() {
    if (isLoaded || !ConfigRead::CanRead("videoBtn")) return;
    CLog::Log("videoBtn:读取视频按钮数据");
    videoBtnTable.Clear();
    for (VideoBtnData& row : ConfigRead::ReadConfigList<VideoBtnData>("VideoBtnConfig")) {
        const int id = row.id;
        if (!videoBtnTable.Add(id, std::move(row))) CLog::Error(Format("表[视频表]中有相同键({0})", id));
    }
    isLoaded = true;
}

}  // namespace GameFramework
