#include "games/watersort/chapters/OnlineALevelCtrl.h"

#include "framework/data/AddClasses.h"
#include "framework/resources/ResourcesModule.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUI.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/chapters/OnlineLevelUI.h"
#include "games/watersort/chapters/PlaxpuzzleShowUI.h"
#include "games/watersort/chapters/SPBlockItem_S.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/WebRequestTool.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;
using GameFramework::DateTime;

namespace {

/// "2027/1/15/0/0/0"
DateTime ParseDateTime(const std::string& text) {
    const std::vector<std::string> parts = Split(text, '/');
    if (parts.size() != 6) {
        CLog::Error("Error：时间配置错误:" + text);
        return GameClock::GetCurDataTime();
    }
    for (const std::string& part : parts)
        if (!ParseInt(part)) CLog::Error("Error：时间配置错误：" + part);
    return DateTime::Of(NumberAt(parts, 0), NumberAt(parts, 1), NumberAt(parts, 2), NumberAt(parts, 3),
                        NumberAt(parts, 4), NumberAt(parts, 5));
}

bool IsBetween(DateTime first, DateTime last) {
    const DateTime now = GameClock::GetCurDataTime();
    return first <= now && now <= last;
}

}  // namespace

void OnlineALevelCtrl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    PictureWindow::AddShader();
    GameFramework::AddRecords<OnlineALevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<BlockTexture, PictureWindow, SPBlockItem, SPBlockItem_S, OnlineLevelUI, OnlineLevelPuzzleUI,
                          PlaxpuzzleShowUI>(registry);
}

// --- the record ---

void OnlineALevelManager::OnSave() {
    if (OnlineALevelCtrl* event = OnlineALevelCtrl::TryGet()) event->SaveDataInfos();
    LimTimeALevelMgerBase::OnSave();
}

void OnlineALevelCtrl::SaveDataInfos() {
    if (levelIndexsInfo) levelIndexsInfo->SaveDataInfos();
    if (curComLevelIndexInfo) curComLevelIndexInfo->SaveDataInfos();
    if (!cirParamRecordInfo) return;
    cirParamRecordInfo->SaveDataInfos();
    std::vector<std::string>& pictures = Saved().getPlaxpuzzleRecord;
    pictures.clear();
    for (const ChapterGetYearData& year : GetPlaxpuzzleRecordList)
        for (const auto& chapter : year.chapterDatas) pictures.push_back(chapter->RecordGetInfo());
}

// --- starting ---

void OnlineALevelCtrl::OnInit() {
    levelManager.Find();
    levelModelType = LevelModelType::OnlineTimeLevel;
    LevelModelName = Settings().OnlineTimeModelName;
    if (IsOpenModel()) ReadLevels(LevelConfigType::OnlineLevelConfig);
}

void OnlineALevelCtrl::OnLevelsRead() {
    InitConfig();
    OnlineALevelData& saved = Saved();
    ReadGetRecords();
    levelIndexsInfo.emplace(saved.curlevelIndexs).ReadDataInfos();
    curComLevelIndexInfo.emplace(saved.curComLevelIndexs).ReadDataInfos();
    cirParamRecordInfo.emplace(saved.cirParamRecord, dicLevel()).ReadDataInfos();
    if (!chapterDatas.empty()) {
        const auto pieces = static_cast<size_t>(FirstLevelOf(static_cast<int>(chapterDatas.size()) + 1) - 1);
        const std::string name = std::exchange(saved.curActivityNameKey, curActivityConfig->nameLangKey);
        const int id = std::exchange(saved.curActivityId, curActivityConfig->id);
        const bool isOther = name != saved.curActivityNameKey || (id != 0 && id != saved.curActivityId);
        if (isOther || levelIndexsInfo->dataList.size() != pieces) ResetAcitivity();
    }
    InitChapterComLevelData();
    StartClock();
}

void OnlineALevelCtrl::InitConfig() {
    const ConfigMgr& tables = ConfigMgr::Instance();
    curActivityConfig = nullptr;
    for (const auto& [id, row] : tables.dicOnlineLvActivity) {
        preDateTime = ParseDateTime(row.ActivityPreData);
        startDateTime = ParseDateTime(row.ActivityStartData);
        endDateTime = ParseDateTime(row.ActivityEndData);
        if (endDateTime < GameClock::GetCurDataTime()) continue;
        curActivityConfig = &row;
        break;
    }
    chapterDatas.clear();
    if (!curActivityConfig) return;
    for (const int id : curActivityConfig->chapterIDs)
        if (const OnlineLvChapterConfig* row = tables.dicOnlineLvChapter.Find(id)) AddChapter(*row);
    if (!chapterDatas.empty()) curChapterData = chapterDatas.front();
}

void OnlineALevelCtrl::AddChapter(const OnlineLvChapterConfig& row) {
    for (const auto& known : chapterDatas)
        if (known->showTexNameIndex == row.showTexNameIndex) return;
    if (!curActivityConfig)  // its dates were set by hand: the newest event lends it name and icon
        for (const auto& [id, activity] : ConfigMgr::Instance().dicOnlineLvActivity) curActivityConfig = &activity;
    const auto chapter = std::make_shared<ChapterData>(row.showTexNameIndex);
    chapter->index = static_cast<int>(chapterDatas.size()) + 1;
    chapter->drombpuzzleNameKey = row.nameLangKey;
    if (curActivityConfig) chapter->acticityNameKey = curActivityConfig->nameLangKey;
    chapter->diffType = static_cast<DiffType>(row.DiffType);
    chapter->LevelNum = row.levelNum;
    chapter->SetLevelWeight(row.levelWeight);
    if (Candidates(*chapter).empty())
        CLog::Error(Format("chapter {0}: there are no levels for it", row.nameLangKey));
    else
        chapterDatas.push_back(chapter);
}

/// Counts what was won of each chapter.
void OnlineALevelCtrl::InitChapterComLevelData() {
    int level = 1;
    for (const auto& chapter : chapterDatas) {
        chapter->comLevelNum = 0;
        for (int i = 0; i < chapter->LevelNum; ++i) chapter->comLevelNum += CheckLevelIsCom(level++);
        CLog::Log(Format("InitChapterComLevelData:{0}:{1}", chapter->comLevelNum, chapter->index));
    }
}

// --- pictures that were won ---

void OnlineALevelCtrl::ReadGetRecords() {
    GetPlaxpuzzleRecordList.clear();
    for (const std::string& record : Saved().getPlaxpuzzleRecord) {
        const std::vector<std::string> parts = Split(record, '-');
        if (parts.size() < 4) {
            CLog::Error("a record of a picture can't be read: " + record);
            continue;
        }
        const auto chapter = std::make_shared<ChapterData>(NumberAt(parts, 1));
        const std::vector<std::string> day = Split(parts[3], '/');
        chapter->drombpuzzleNameKey = parts[0];
        chapter->acticityNameKey = parts[2];
        chapter->getTimeDateTime = DateTime::Of(NumberAt(day, 0), NumberAt(day, 1), NumberAt(day, 2));
        AddPicture(chapter);
    }
}

void OnlineALevelCtrl::AddPicture(std::shared_ptr<ChapterData> chapter) {
    const int year = chapter->getTimeDateTime.Year();
    auto found = std::find_if(GetPlaxpuzzleRecordList.begin(), GetPlaxpuzzleRecordList.end(),
                              [year](const ChapterGetYearData& each) { return each.year == year; });
    if (found == GetPlaxpuzzleRecordList.end())
        found = GetPlaxpuzzleRecordList.insert(found, ChapterGetYearData{year, {}});
    found->Add(std::move(chapter));
}

void OnlineALevelCtrl::LoadPicture(ChapterData& chapter) {
    LoadTexture(Format("PlaxPuzzleImgs/{0}.png", chapter.showTexNameIndex), Bind<&ChapterData::SetTex>(&chapter));
}

void OnlineALevelCtrl::LoadCurActivityIcon(Delegate<Texture*> done) {
    if (activityIconTex) return done(activityIconTex.Get());
    if (!curActivityConfig) return;
    onActivityIconLoaded.Add(std::move(done));
    if (std::exchange(isIconLoading, true)) return;
    LoadTexture(Format("ActivityIcons/{0}_icon.png", curActivityConfig->iconIndex),
                {this, [this](Texture* icon) {
                     isIconLoading = false;
                     if (!icon) return;  // asked for again by the next window
                     activityIconTex = icon;
                     onActivityIconLoaded(icon);
                     onActivityIconLoaded.Clear();
                 }});
}

/// What the app doesn't hold, as an event came later than it, is on the web.
void OnlineALevelCtrl::LoadTexture(const std::string& path, Delegate<Texture*> done) {
    auto& files = *GameFramework::GameFrameEntry::GetModule<GameFramework::Resources::ResourcesModule>();
    if (files.CheckLocalAssetHave(Lower("textures/" + path) + GameFramework::AppSetting::ExtName))
        return GameServices::I().loadSpriteCtrl.SetTexture(path, std::move(done));
    WebRequestTool::I().LoadPicture(path, scope.Guard([done](Texture* picture) { done(picture); }));
}

// --- the event's levels ---

const LevelCirData* OnlineALevelCtrl::Level(int number) const {
    const auto place = static_cast<size_t>(number - 1);
    return levelIndexsInfo && number > 0 && place < levelIndexsInfo->dataList.size() ? &levelIndexsInfo->dataList[place]
                                                                                     : nullptr;
}

bool OnlineALevelCtrl::CheckLevelIsCom(int number) const {
    const LevelCirData* level = Level(number);
    return level && curComLevelIndexInfo && curComLevelIndexInfo->CheckContains(*level);
}

const ChapterData* OnlineALevelCtrl::ChapterOf(int level) const {
    int last = 0;
    for (const auto& chapter : chapterDatas)
        if ((last += chapter->LevelNum) >= level) return chapter.get();
    return nullptr;
}

int OnlineALevelCtrl::GetCurLevelChapter() const {
    const ChapterData* chapter = ChapterOf(Saved().curLevelIndex);
    return chapter ? chapter->index : -1;
}

int OnlineALevelCtrl::FirstLevelOf(int chapter) const {
    int first = 1;
    for (const auto& each : chapterDatas)
        if (each->index < chapter) first += each->LevelNum;
    return first;
}

void OnlineALevelCtrl::GoOnIn(const ChapterData& chapter) {
    int next = Saved().curLevelIndex;
    if (ChapterOf(next) != &chapter || CheckLevelIsCom(next)) {
        next = FirstLevelOf(chapter.index);
        while (CheckLevelIsCom(next)) ++next;
    }
    ChooseLevel(next);
}

void OnlineALevelCtrl::ChooseLevel(int level) {
    Saved().curLevelIndex = level;
    if (const ChapterData* chapter = ChapterOf(level))
        curChapterData = chapterDatas[static_cast<size_t>(chapter->index - 1)];
}

/// All levels of the chapter's kind and groups; again and again until there are enough.
std::vector<LevelRandomData> OnlineALevelCtrl::Candidates(const ChapterData& chapter) const {
    std::vector<LevelRandomData> found;
    size_t before = 0;
    do {
        before = found.size();
        for (const auto& [id, level] : dicLevel())
            if (CirParamRecordInfo::KindOf(level) == CirParamRecordInfo::KindOf(chapter.diffType))
                if (const int* weight = chapter.levelWeight.Find(level.levelDiffId)) found.emplace_back(id, *weight);
    } while (found.size() > before && static_cast<int>(found.size()) < chapter.LevelNum);
    return found;
}

void OnlineALevelCtrl::DrawLevelIndexs() {
    std::vector<LevelCirData>& levels = levelIndexsInfo->dataList;
    levels.clear();
    for (const auto& chapter : chapterDatas) {
        int shift = 0;  // levels that were played before come in other colours, and so do those after them
        for (const LevelRandomData& drawn : RandomHelper::GetRandomWeight(Candidates(*chapter), chapter->LevelNum)) {
            const int row = drawn.levelIndexInConfig;
            if (levelIndexsInfo->CheckContains(row) || Contains(Saved().curComLevelConfigIndexs, row))
                shift = cirParamRecordInfo->AddLevelDiffCirParam(CirParamRecordInfo::KindOf(chapter->diffType),
                                                                 dicLevel().At(row).levelDiffId);
            LevelCirData level{row, shift};
            while (levelIndexsInfo->CheckContains(level)) ++level.cirParam;  // one that is won must not count for two
            levels.push_back(level);
            CLog::Log(Format("ReadLevelWeightConfig:{0}:{1}:{2}", chapter->diffType, row, level.cirParam));
        }
    }
    if (!chapterDatas.empty()) curChapterData = chapterDatas.front();
}

// --- the event's time ---

bool OnlineALevelCtrl::IsOpenModel() const { return Switches().isOpenOnTimelevel; }
int OnlineALevelCtrl::PreTime() {
    return IsBetween(preDateTime, startDateTime) ? GameClock::GetCurGapTimeSec(startDateTime) : 0;
}
int OnlineALevelCtrl::RunTime() { return GameClock::GetCurGapTimeSec(endDateTime); }
bool OnlineALevelCtrl::LevelIsCom() { return !IsBetween(preDateTime, endDateTime) || chapterDatas.empty(); }

void OnlineALevelCtrl::ReadCurActivityState() {
    OnlineALevelData& saved = Saved();
    const bool announced = IsBetween(preDateTime, startDateTime), runs = IsBetween(startDateTime, endDateTime);
    saved.curDairlyState = runs ? DairlyState::Run : announced ? DairlyState::Pre : DairlyState::WaitPre;
    saved.curTimeDown = runs ? RunTime() : announced ? PreTime() : 0;
}

void OnlineALevelCtrl::OnNewLevel() {
    if (IsOpenModel() && levelIndexsInfo && !IsAlreadyUnlock() &&
        LevelControl::I().CurLevelIndex() > Settings().OnlineLevelUnlockLv)
        UnlockDairlyModel();
}

void OnlineALevelCtrl::UnlockDairlyModel() {
    ReadCurActivityState();
    LimTimeALevelCtrlBase::UnlockDairlyModel();
}

void OnlineALevelCtrl::ResetAcitivity() {
    OnlineALevelData& saved = Saved();
    levelIndexsInfo->dataList.clear();
    curComLevelIndexInfo->dataList.clear();
    saved.isFirstPre = saved.haveFirstPopStartUI = saved.haveShowGuide = isHavePopActivityUI = false;
    saved.curLevelIndex = 1;
    for (const auto& chapter : chapterDatas) chapter->comLevelNum = 0;
    DrawLevelIndexs();
}

void OnlineALevelCtrl::OnHome() {
    onActivityIconLoaded.Clear();  // who asked on the screen before is gone
    const OnlineALevelData& saved = Saved();
    Home& home = Home::I();
    const bool isDue = !saved.haveShowGuide || !isHavePopActivityUI;
    if (IsAlreadyUnlock() && saved.curDairlyState == DairlyState::Run && saved.curTimeDown > 0 && isDue &&
        !home.popups.Waits(static_cast<int>(PopUIType::OnlineLevelPuzzleUI)))
        home.AddInPopUI(PopUIType::OnlineLevelStartUI);
}

void OnlineALevelCtrl::StartActivity() {
    Home& home = Home::I();
    home.AddInPopUI(PopUIType::OnlineLevelStartUI);
    home.ShowAnnounced();
    home.RefreshEntries();
}

void OnlineALevelCtrl::ActivityComplete() {
    AdControl::I().ReportActivityCom(ActivityLevelType::OnlineTimeActivity);
    Home& home = Home::I();
    for (const PopUIType type : {PopUIType::OnlineLevelStartUI, PopUIType::OnlineLevelPuzzleUI})
        home.popups.Remove(static_cast<int>(type));
    home.RefreshEntries();
    OnlineLevelPuzzleUICtrl::Instance().CloseAllActivityUI();
}

void OnlineALevelCtrl::RefreshDairlyTimeDown() { OnlineLevelPuzzleUICtrl::Instance().RefreshTimeShow(); }

std::vector<HomeEntry> OnlineALevelCtrl::HomeEntries() {
    const auto isAnnounced = [] { return I().curDairlyState() == DairlyState::Pre; };
    return {{.button = "btnOnlineLevelModel",
             .isShown =
                 [isAnnounced] {
                     const bool runs = I().curDairlyState() == DairlyState::Run && !I().LevelIsCom();
                     return I().IsAlreadyUnlock() && (runs || isAnnounced());
                 },
             .window = "OnlineLevelUI",
             .tap = [isAnnounced] { Home::I().OpenFromHome("OnlineLevelUI", Args::Of(isAnnounced())); },
             .text =
                 [isAnnounced] {
                     return isAnnounced() ? LangConfigHelper::OnlineLevel_preBtnT()
                                          : ExtesionMethod::GetTimeCountLangStr(I().CurTimeDown());
                 },
             .refresh = [](SceneObject& button) {  // the sign that its windows show, too
                 if (!button.ActiveSelf()) return;
                 I().LoadCurActivityIcon(
                     {[icon = Ref(button.Find("Icon")), sign = Ref(button.Find("Sign"))](Texture* texture) {
                         if (!texture || !icon || !sign) return;
                         sign->Get<RawImage>()->SetTexture(texture);
                         sign->SetActive(true);
                         icon->SetActive(false);
                     }});
             }}};
}

// --- the mode ---

const LevelConfig* OnlineALevelCtrl::GetModelLevelConfig() {
    const LevelCirData* level = Level(Saved().curLevelIndex);
    const LevelConfig* row = level ? dicLevel().Find(level->levelIndex) : nullptr;
    return row ? row : dicLevel().Find(1);
}

void OnlineALevelCtrl::OnLevelDataMixed() {
    const LevelCirData* level = Level(Saved().curLevelIndex);
    curCirMixParam = level ? level->cirParam : 0;
}

bool OnlineALevelCtrl::IsMaskLevel() const {
    const ChapterData* chapter = ChapterOf(Saved().curLevelIndex);
    return chapter && chapter->diffType == DiffType::Mask;
}

void OnlineALevelCtrl::ComOneLevel() {
    OnlineALevelData& saved = Saved();
    const int won = saved.curLevelIndex;
    const LevelCirData* level = Level(won);
    const ChapterData* found = ChapterOf(won);
    if (!level || !found || CheckLevelIsCom(won)) return;
    curChapterData = chapterDatas[static_cast<size_t>(found->index - 1)];
    ++curChapterData->comLevelNum;
    AdControl::I().ReportActivitySuc(ActivityLevelType::OnlineTimeActivity);
    AddOnce(saved.curComLevelConfigIndexs, level->levelIndex);
    curComLevelIndexInfo->dataList.push_back(*level);
    isComLevelBackUI = true;
    OnlineLevelPuzzleUICtrl::Instance().curComLevelBlockIndex = won;

    if (curChapterData->IsCom()) {
        AdControl::I().ReportActivityReward(ActivityLevelType::OnlineTimeActivity, curChapterData->showTexNameIndex);
        curChapterData->getTimeDateTime = GameClock::GetCurDataTime();
        AddPicture(curChapterData);
    } else {
        GoOnIn(*curChapterData);
        CLog::Log(Format("限时模式更新关卡：{0}", saved.curLevelIndex));
    }
    LevelControl::I().SaveSoon();
}

void OnlineALevelCtrl::ExitModel(bool backHome, bool isPassLevelBack) {
    if (curDairlyState() == DairlyState::Run) Home::I().AddInPopUI(PopUIType::OnlineLevelPuzzleUI);
    LevelMode::ExitModel(backHome, isPassLevelBack);
}

}  // namespace DrombPuzzle
