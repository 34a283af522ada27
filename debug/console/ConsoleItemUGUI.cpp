#include "debug/console/ConsoleItemUGUI.h"

#include "debug/core/StringTools.h"

using LogType = CommonGameModule::Debugger::LogRecords::LogType;

namespace CommonGameModule::Debugger {

namespace {

void SetColor(Image& image, Color colour) {
    if (!(image.color == colour)) image.SetColor(colour);
}

/// What follows the time in "[12:30:01:250-777] words".
std::string_view WithoutClogTime(std::string_view line) {
    const size_t end = line.find(']');
    const bool hasTime = line.size() > 3 && line[0] == '[' && line[1] >= '0' && line[1] <= '9' && end != line.npos;
    return hasTime ? line.substr(end + 1) : line;
}

}  // namespace

const LogRecords::Sample& LogItemViewSetting::GetSampleByID(int id) const {
    static const LogRecords::Sample EmptySample;
    const auto& samples = logHandler->samples;
    return id >= 0 && id < static_cast<int>(samples.size()) ? samples[static_cast<size_t>(id)] : EmptySample;
}

void ConsoleItemUGUI::Refresh(const LogRecords::LogPtr& shown, int at, LogItemViewSetting& view) {
    viewSetting = &view;
    log = shown;
    index = at;
    if (const ConsoleWindowSkin* skin = view.consoleWindowSkin) {
        const LogType type = log->logType;
        SetColor(*m_TypeIcon, type == LogType::Warning ? skin->warningIconColor
                              : type == LogType::Log   ? skin->logIconColor
                                                       : skin->errorIconColor);
        SetColor(*m_Bg, log == view.logHandler->selectedLog ? skin->textBgColorSelected
                        : index % 2 == 1                    ? skin->textBgColor2
                                                            : skin->textBgColor1);
    }
    m_Text->SetText(ShownText());
    if (Owner()->Size().y != view.RowHeight()) Owner()->SetHeight(view.RowHeight());
    ShowInfo();
    ShowCount();
}

/// The beginning of the first line: more than a row can show, and little to lay out.
std::string_view ConsoleItemUGUI::ShownText() const {
    constexpr size_t most = 300;
    if (!viewSetting->logHandler->showClogTime && !log->conditionWithOutClogTime) {
        log->conditionWithOutClogTime = std::make_shared<const std::string>(WithoutClogTime(*log->condition));
        viewSetting->logHandler->AddLogMemUsage(log->conditionWithOutClogTime);
    }
    const std::string_view text =
        viewSetting->logHandler->showClogTime ? *log->condition : *log->conditionWithOutClogTime;
    return UGUI::StringTools::Leading(text.substr(0, text.find('\n')), most);
}

void ConsoleItemUGUI::ShowInfo() {
    const ConsoleLogHandler& handler = *viewSetting->logHandler;
    const LogRecords::Sample& sample = viewSetting->GetSampleByID(log->sampleId);
    if (handler.showTime) m_TextShowTime->SetText(Format("Time:{0:0.00}", sample.time));
    if (handler.showScene) m_TextShowScene->SetText(sample.GetSceneName());
    if (handler.showFps) m_TextShowFps->SetText("FPS:" + sample.fpsText);

    const int key = handler.showTime + 10 * handler.showScene + 100 * handler.showFps;
    if (std::exchange(layoutKey, key) == key) return;
    const std::pair<SceneObject*, bool> texts[] = {{m_TextShowTime.Object(), handler.showTime},
                                                   {m_TextShowScene.Object(), handler.showScene},
                                                   {m_TextShowFps.Object(), handler.showFps}};
    const int count = handler.showTime + handler.showScene + handler.showFps;
    layoutGroup->SetActive(count > 0);
    int place = 0;
    for (const auto& [text, isShown] : texts) {
        text->SetActive(isShown);
        if (!isShown) continue;
        text->SetAnchors({static_cast<float>(place) / static_cast<float>(count), 0},
                         {static_cast<float>(place + 1) / static_cast<float>(count), 1});
        text->SetOffsets({}, {});
        ++place;
    }
}

void ConsoleItemUGUI::ShowCount() {
    SceneObject* badge = m_TextCollapse.Object()->Parent();
    const bool isShown = viewSetting->logHandler->collapse;
    if (badge->ActiveSelf() != isShown) badge->SetActive(isShown);
    if (!isShown) return;
    m_TextCollapse->SetText(ToText(log->count));
    const float width = m_TextCollapse->PreferredWidth() + 10;
    if (badge->Size().x != width) badge->SetWidth(width);
}

void ConsoleItemUGUI::OnClick(PointerEvent&) {
    if (viewSetting && log) viewSetting->select(log);
}

}  // namespace CommonGameModule::Debugger
