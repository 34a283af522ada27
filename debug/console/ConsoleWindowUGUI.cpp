#include "debug/console/ConsoleWindowUGUI.h"

#include "debug/core/StringTools.h"
#include "debug/upload/FeiShuTools.h"
#include "engine/scene/SceneEvents.h"
#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

using CommonGameModule::Debugger::UGUI::StringTools;
using ZephSDK::SDKToolManager;

namespace CommonGameModule::Debugger {

// --- lines come in, on any thread ---

void ConsoleWindowUGUI::InitStaticMember() {
    if (logHandler) return;
    logHandler = std::make_unique<ConsoleLogHandler>();
    logHandler->EventOnClear.Add([] { OnLogsCleared(); });
    engine::Log::AddSink(&OnLogMessageReceived);
}

namespace {
/// The word in the second pair of brackets: "[12:30:01:250-7]--[ErrorNoTresk:]".
std::string_view TagOf(std::string_view line) {
    const size_t first = line.find(']');
    const size_t begin = first == line.npos ? line.npos : line.find('[', first);
    const size_t end = begin == line.npos ? line.npos : line.find(']', begin);
    return end == line.npos || end < begin + 3 ? std::string_view() : line.substr(begin + 1, end - begin - 2);
}
}  // namespace

void ConsoleWindowUGUI::OnLogMessageReceived(const LogLine& line) {
    static constexpr LogType types[] = {LogType::Log, LogType::Warning, LogType::Error, LogType::Assert,
                                        LogType::Exception};
    const LogType type = TagOf(line.text) == "ErrorNoTresk" ? LogType::CustomError : types[int(line.level)];
    logHandler->CaptureLogThread(line.text, line.stack.Text(), type);
}

// --- set-up ---

void ConsoleWindowUGUI::Initialize(const Args&) {
    verticalLayout = Owner()->Get<RowLayout>();
    detailHeight = m_DetailedInfoTf->Size().y;
    m_LogItemPrefab.Object()->SetActive(false);
    viewSetting.logHandler = logHandler.get();
    viewSetting.select = Bind<&ConsoleWindowUGUI::ShowLogDetail>(this);
    logScrollView = std::make_unique<LogList>(*m_LogScroll, *m_LogItemPrefab.Object(), viewSetting);
    BindSwitches();
    scene->SetText(logHandler->currentScene);
    m_InputField->SetValue(logHandler->filterText);
    m_InputField->changed.Add(Bind<&ConsoleWindowUGUI::OnSearchTextChanged>(this));
    m_UploadAllBtn->AddClick(Bind<&ConsoleWindowUGUI::OnUploadAllClick>(this));
    m_UploadLogBtn->AddClick(Bind<&ConsoleWindowUGUI::OnUploadLogClick>(this));
    m_CopyLogBtn->AddClick(Bind<&ConsoleWindowUGUI::OnCopyLogClick>(this));
    RefreshLogList();
    logScrollView->MoveToIndex(logScrollView->Count() - 1);
    SceneEvents::loaded.Add(Bind<&ConsoleWindowUGUI::OnSceneLoaded>(this));
}

std::unique_ptr<ToggleBtn> ConsoleWindowUGUI::Switch(const Outlet<Button>& button, bool ConsoleLogHandler::*field,
                                                     const char* format, bool refreshes) {
    return std::make_unique<ToggleBtn>(button.Get(), logHandler.get()->*field, format,
                                       [this, field, refreshes](bool on) {
                                           logHandler.get()->*field = on;
                                           if (refreshes) RefreshLogList();
                                       });
}

void ConsoleWindowUGUI::BindSwitches() {
    using Handler = ConsoleLogHandler;
    btnClear->AddClick(Bind<&ConsoleWindowUGUI::OnClearClick>(this));
    collapse = Switch(btnCollapse, &Handler::collapse, "");
    clearOnNewScene = Switch(btnClearOnNewScene, &Handler::clearOnNewSceneLoaded, "", false);
    time = Switch(btnTime, &Handler::showTime, "Time:\n{0}");
    scene = Switch(btnScene, &Handler::showScene, "Scene:\n{0}");
    fps = Switch(btnFps, &Handler::showFps, "Fps:\n{0}");
    log = Switch(btnLog, &Handler::showLog, "Log:{0}");
    warning = Switch(btnWarning, &Handler::showWarning, "Warn:{0}");
    error = Switch(btnError, &Handler::showError, "Error:{0}");
    clogTime = Switch(btnClogTime, &Handler::showClogTime, "");
    customError = Switch(btnCustomError, &Handler::showCustomError, "CusErr:{0}");
    search =
        std::make_unique<ToggleBtn>(m_EnableSearchBtn.Get(), true, "", Bind<&ConsoleWindowUGUI::OnSearchToggle>(this));
}

void ConsoleWindowUGUI::Shutdown() {
    logHandler->SaveSetting();
    SceneEvents::loaded.Remove(Bind<&ConsoleWindowUGUI::OnSceneLoaded>(this));
}

// --- the list ---

void ConsoleWindowUGUI::OnEnter() {
    // Switched off and on again, the window has stopped listening.
    if (!SceneEvents::loaded.Has(Bind<&ConsoleWindowUGUI::OnSceneLoaded>(this)))
        SceneEvents::loaded.Add(Bind<&ConsoleWindowUGUI::OnSceneLoaded>(this));
    logScrollView->SetDirty(true);
}

void ConsoleWindowUGUI::RefreshLogList() {
    logScrollView->SetPrefabSize({100, viewSetting.RowHeight()});
    logHandler->calculateCurrentLog();
    logScrollView->SetDatas(logHandler->currentLog);
    if (const int index = logHandler->GetSelectLogIndex(); index >= 0) logScrollView->MoveToIndex(index);
}

void ConsoleWindowUGUI::OnStep(float, float) {
    if (logsClearedFlag.exchange(false)) {
        logHandler->selectedLog = nullptr;
        RefreshLogList();
        logScrollView->MoveToIndex(logScrollView->Count() - 1);
        engine::Log::Info("Logs 占用内存过多，清空一次");
    }
    logHandler->OnUpdate();
    ShowCounts();
    for (const ConsoleLogHandler::Change& change : logHandler->changeList)
        if (change.isNew)
            logScrollView->AddData(change.log);
        else
            logScrollView->ChangeData(change.index, change.log);
    logScrollView->OnUpdate();
    MeasureFps();
}

void ConsoleWindowUGUI::ShowCounts() {
    fps->SetText(logHandler->fpsText);
    time->SetText(Format("{0:0.00}", Clock::I().RealTime()));
    const ConsoleLogHandler::Counts& counts =
        logHandler->collapse ? logHandler->numOfCollapsedLogs : logHandler->numOfLogs;
    log->SetText(ToText(counts.logs));
    warning->SetText(ToText(counts.warnings));
    error->SetText(ToText(counts.errors));
    customError->SetText(ToText(counts.customErrors));
}

void ConsoleWindowUGUI::MeasureFps() {
    const double now = Clock::I().RealTime();
    if (frames < 0) {
        frames = 0;
        measuredAt = now;
        return;
    }
    ++frames;
    if (now - measuredAt <= 0.25 || frames <= 10) return;
    logHandler->fps = static_cast<float>(frames / (now - measuredAt));
    measuredAt = now;
    frames = 0;
}

// --- what is tapped ---

void ConsoleWindowUGUI::ShowLogDetail(LogPtr chosen) {
    logHandler->selectedLog = chosen;
    m_DetailedText->SetText(StringTools::InLimit(*chosen->condition, MAX_LOG_CONDITION_LENGTH) + "\n\n" +
                            StringTools::InLimit(*chosen->stacktrace, MAX_LOG_STACKTRACE_LENGTH));
    SceneObject* text = m_DetailedInfoScroll->content.Get();
    text->SetAnchoredPosition({text->AnchoredPosition().x, 0});
    m_DetailedInfoScroll->StopMovement();
    logScrollView->SetDirty(true);
}

void ConsoleWindowUGUI::OnClearClick() {
    m_DetailedText->SetText("No log selected");
    logHandler->clear();
    logsClearedFlag = false;
    logScrollView->ClearData();
}

void ConsoleWindowUGUI::OnSceneLoaded(const std::string& name) {
    logHandler->currentScene = name;
    scene->SetText(name);
    if (logHandler->clearOnNewSceneLoaded) OnClearClick();
}

void ConsoleWindowUGUI::OnSearchToggle(bool on) {
    logHandler->filterText = on ? m_InputField->value : "";
    RefreshLogList();
}

void ConsoleWindowUGUI::OnSearchTextChanged(const std::string& text) {
    logHandler->filterText = text;
    if (search->IsOn())
        RefreshLogList();
    else
        search->SetIsOn(true);
}

std::string ConsoleWindowUGUI::WholeText(const Log& log) { return *log.condition + "\n\n" + *log.stacktrace; }

void ConsoleWindowUGUI::OnCopyLogClick() {
    const LogPtr& chosen = logHandler->selectedLog;
    if (chosen) CLog::Log("OnCopyLogClick");
    SDKToolManager::Instance().CopyMsgToClipboard(chosen ? WholeText(*chosen) : "No log selected");
}

void ConsoleWindowUGUI::OnUploadLogClick() {
    if (!logHandler->selectedLog) return;
    CLog::Log("OnUploadLogClick");
    FeiShuTools::SendLogsTextToFeishu(WholeText(*logHandler->selectedLog));
}

void ConsoleWindowUGUI::OnUploadAllClick() {
    CLog::Log("OnUploadAllClick");
    std::string text;
    const std::string path = logHandler->SaveLogsToDevice(text);
    if (path.empty()) SDKToolManager::Instance().ShowToast("日志文件保存失败");  // the upload needs only the text
    FeiShuTools::SendLogsFileToFeishu(path, text);
}

// --- looks ---

void ConsoleWindowUGUI::FitBars(float width) const {
    constexpr float least = 50, height = 28, gap = 2;
    for (SceneObject* bar : {m_ToolsBar.Get(), m_SecondToolsBar.Get(), Actions.Get()}) {
        std::vector<InLine> buttons;
        for (SceneObject* button : bar->Children()) buttons.push_back({button, least});
        bar->SetHeight(PlaceInLines(buttons, width, 0, height, gap) - gap);
    }
}

void ConsoleWindowUGUI::RefreshSize(Vec2 size, bool isPortrait) {
    SceneObject *root = Owner(), *list = m_LogScroll.Object();
    constexpr float listPart = 0.6f;
    FitBars(isPortrait ? size.x : size.x * (1 - listPart));
    const float left = isPortrait ? HeightLeft(*verticalLayout, size.y, {list})
                                  : HeightLeft(*verticalLayout, size.y, {list, m_DetailedInfoTf.Get()});
    list->GetOrAdd<LayoutWish>()->ignored = !isPortrait;
    if (isPortrait) {
        root->Stretch();
        list->SetHeight(left);
        m_DetailedInfoTf->SetHeight(detailHeight);
    } else {
        const float width = size.x * (1 - listPart);
        root->SetAnchors({0.5f, 0.5f});
        root->SetSize({width, size.y});
        root->SetAnchoredPosition({(width - size.x) / 2, 0});
        list->SetAnchors({0.5f, 0.5f});
        list->SetSize({size.x * listPart, size.y});
        list->SetAnchoredPosition({size.x / 2, 0});
        m_DetailedInfoTf->SetHeight(left);
    }
    verticalLayout->Arrange();
    logScrollView->SetDirty(false);
}

void ConsoleWindowUGUI::ApplySkin(const DebuggerSystemSkinUGUI& skin) {
    const ConsoleWindowSkin& colours = *skin.consoleWindowSkin;
    btnClear.Object()->Find("Text")->Get<Text>()->SetColor(skin.toggleOffColor);
    for (Text* text : m_LogItemPrefab.Object()->GetAllBelow<Text>(true)) {
        text->SetFont(skin.RuntimeData()->font.Get());
        if (text->Owner()->Name() != "TextCount") text->SetColor(colours.textColor);
    }
    for (const SceneObject* scroll : {m_LogScroll.Object(), m_DetailedInfoScroll.Object()}) {
        if (auto* back = scroll->Get<Image>()) back->SetColor(colours.bgColor);
        for (Text* text : scroll->GetAllBelow<Text>(true))
            if (text->Owner()->Name() != "TextCount") text->SetColor(colours.textColor);
    }
    viewSetting.consoleWindowSkin = &colours;
    logScrollView->SetDirty(true);
}

}  // namespace CommonGameModule::Debugger
