#include "games/watersort/chapters/ChapterData.h"

#include "framework/data/lang/LangModule.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Lists.h"

namespace DrombPuzzle {

// --- chapters ---

void ChapterData::SetLevelWeight(const std::string& text) {
    for (const std::string& entry : Split(text, '_')) {
        const std::vector<std::string> parts = Split(entry, '/');
        if (parts.size() == 2) levelWeight.Add(NumberAt(parts, 0), NumberAt(parts, 1));
    }
}

std::string ChapterData::RecordGetInfo() const {
    return Format("{0}-{1}-{2}-{3}/{4}/{5}", drombpuzzleNameKey, showTexNameIndex, acticityNameKey,
                  getTimeDateTime.Year(), getTimeDateTime.Month(), getTimeDateTime.Day());
}

std::string ChapterData::GetDayStr_Dot(bool withColour) const {
    const std::string day = getTimeDateTime.Text("yyyy.MM.dd");
    return withColour ? "<color=\"#6D69A1\">" + day + "</color>" : day;
}

void ChapterData::LoadTex(Delegate<Texture*> done) {
    if (showTex) return done(showTex.Get());
    RefreshShowTex.Add(std::move(done));
    if (!std::exchange(isTexLoading, true)) RequestTex();
}

void ChapterData::SetTex(Texture* texture) {
    showTex = texture;
    isTexLoading = false;
    if (texture) RefreshShowTex(texture);
}

Material* ChapterData::PieceLook() {
    if (!showTex) return nullptr;
    if (!pieceLook) {
        pieceLook = New<Material>("Unlit/SPBlockShade");
        pieceLook->Set("_MainTex", showTex.Get());
    }
    return pieceLook.Get();
}

void ChapterData::RequestTex() { OnlineALevelCtrl::I().LoadPicture(*this); }

bool ChapterData_S::CheckAllLevelIsCom(int& firstOpen) const {
    const auto open = std::find_if(plaxpuzzleLevelDataRecords.begin(), plaxpuzzleLevelDataRecords.end(),
                                   [](const PlaxpuzzleLevelDataRecord& piece) { return !piece.isCom; });
    if (open == plaxpuzzleLevelDataRecords.end()) return true;
    firstOpen = static_cast<int>(open - plaxpuzzleLevelDataRecords.begin());
    return false;
}

void ChapterData_S::RequestTex() {
    GameServices::I().loadSpriteCtrl.SetTexture(GetPlaxpuzzleImagePath(), Bind<&ChapterData_S::SetTex>(this));
}

void ChapterData_S::LoadIconTex(Delegate<Texture*> done) {
    if (showIconTex) return done(showIconTex.Get());
    RefreshShowIconTex.Add(std::move(done));
    if (!std::exchange(isIconLoading, true))
        GameServices::I().loadSpriteCtrl.SetTexture(GetActivityIconPath(), Bind<&ChapterData_S::SetIconTex>(this));
}

void ChapterData_S::SetIconTex(Texture* texture) {
    showIconTex = texture;
    isIconLoading = false;
    RefreshShowIconTex(texture);
}

void ChapterGetYearData::Add(std::shared_ptr<ChapterData> chapter) { AddOnce(chapterDatas, chapter); }

// --- levels of an event ---

void CurLevelIndexsInfo::ReadDataInfos() {
    dataList.clear();
    for (const std::string& saved : dataStr) {
        const std::vector<std::string> parts = Split(saved, '/');
        dataList.push_back({NumberAt(parts, 0), NumberAt(parts, 1)});
    }
}

void CurLevelIndexsInfo::SaveDataInfos() {
    dataStr.clear();
    for (const LevelCirData& level : dataList) dataStr.push_back(Format("{0}/{1}", level.levelIndex, level.cirParam));
}

bool CurLevelIndexsInfo::CheckContains(int levelIndex) const {
    return std::any_of(dataList.begin(), dataList.end(),
                       [&](const LevelCirData& level) { return level.levelIndex == levelIndex; });
}

bool CurLevelIndexsInfo::CheckContains(const LevelCirData& level) const { return Contains(dataList, level); }

// --- how often groups have come again ---

DiffType CirParamRecordInfo::KindOf(const LevelConfig& level) {
    constexpr int fiveLayers = 5;
    return level.cupWaterNum == fiveLayers ? DiffType::FifWater : KindOf(static_cast<DiffType>(level.Difficult));
}

DiffType CirParamRecordInfo::KindOf(DiffType chapter) {
    return chapter == DiffType::FifWater || chapter == DiffType::MutliCups ? chapter : DiffType::Normal;
}

void CirParamRecordInfo::ReadDataInfos() {
    dataDir.Clear();
    const auto add = [this](DiffType kind, LevelDiffData group) {
        std::vector<LevelDiffData>& groups = dataDir[kind];
        const bool known = std::any_of(groups.begin(), groups.end(),
                                       [&](const LevelDiffData& each) { return each.levelDiff == group.levelDiff; });
        if (!known) groups.push_back(group);
    };
    if (dataStr.empty())
        for (const auto& [id, level] : levels) add(KindOf(level), {level.levelDiffId, 0});
    for (const std::string& saved : dataStr) {
        const std::vector<std::string> parts = Split(saved, '-');
        const auto kind = static_cast<DiffType>(NumberAt(parts, 0));
        dataDir[kind];
        for (size_t i = 1; i < parts.size(); ++i) {
            const std::vector<std::string> group = Split(parts[i], '/');
            add(kind, {NumberAt(group, 0), NumberAt(group, 1)});
        }
    }
}

void CirParamRecordInfo::SaveDataInfos() {
    dataStr.clear();
    for (const auto& [kind, groups] : dataDir) {
        std::string& saved = dataStr.emplace_back(std::to_string(static_cast<int>(kind)));
        for (const LevelDiffData& group : groups) saved += Format("-{0}/{1}", group.levelDiff, group.cirParam);
    }
}

int CirParamRecordInfo::AddLevelDiffCirParam(DiffType kind, int levelDiff) {
    if (std::vector<LevelDiffData>* groups = dataDir.Find(kind))
        for (LevelDiffData& group : *groups)
            if (group.levelDiff == levelDiff) return ++group.cirParam;
    return 0;
}

// --- titles ---

bool HasShortTitles() {
    constexpr GameFramework::ELangType shortTitles[] = {
        GameFramework::ELangType::ZH_CN, GameFramework::ELangType::ZH_TW, GameFramework::ELangType::KO,
        GameFramework::ELangType::RU,    GameFramework::ELangType::Po,    GameFramework::ELangType::It,
        GameFramework::ELangType::Ma};
    return std::find(std::begin(shortTitles), std::end(shortTitles), GameFramework::LangModule::I().LangType()) !=
           std::end(shortTitles);
}

std::string GetCurChapterName(const std::string& key) { return "—" + GameFramework::LangText(key); }

}  // namespace DrombPuzzle
