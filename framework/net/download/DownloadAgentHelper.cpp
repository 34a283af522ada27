#include "framework/net/download/DownloadAgentHelper.h"

#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"

namespace GameFramework::Download {

DownloadAgentHelperUpdateBytesEventArgs DownloadAgentHelperUpdateBytesEventArgs::Create(std::span<const char> bytes,
                                                                                        int offset, int length) {
    const auto refuse = [](const char* what) {
        throw GameFrameworkException(std::string("Create DownloadAgentHelperUpdateBytesEventArgs: ") + what +
                                     " is invalid.");
    };
    const auto size = static_cast<int64_t>(bytes.size());
    if (!bytes.data()) refuse("Bytes");
    if (offset < 0 || offset >= size) refuse("Offset");
    if (length <= 0 || int64_t{offset} + length > size) refuse("Length");
    DownloadAgentHelperUpdateBytesEventArgs args;
    args.bytes = bytes, args.Offset = offset, args.Length = length;
    return args;
}

DownloadAgentHelperUpdateLengthEventArgs DownloadAgentHelperUpdateLengthEventArgs::Create(int deltaLength) {
    if (deltaLength < 1)
        throw GameFrameworkException("Create DownloadAgentHelperUpdateLengthEventArgs: Delta length is invalid.");
    DownloadAgentHelperUpdateLengthEventArgs args;
    args.DeltaLength = deltaLength;
    return args;
}

DownloadAgentHelperCompleteEventArgs DownloadAgentHelperCompleteEventArgs::Create(int length) {
    if (length < 0) throw GameFrameworkException("DownloadAgentHelperCompleteEventArgs下载的长度是无效的");
    DownloadAgentHelperCompleteEventArgs args;
    args.Length = length;
    return args;
}

void DownloadAgentHelperBase::OnCreated() { Scenes::KeepAlways(Owner()); }

bool EngineDownloadAgentHelper::HasHandlers() const {
    return DownloadAgentHelperUpdateBytes.Count() > 0 && DownloadAgentHelperUpdateLength.Count() > 0 &&
           DownloadAgentHelperComplete.Count() > 0 && DownloadAgentHelperError.Count() > 0;
}

void EngineDownloadAgentHelper::Download(const std::string& uri, const Value&) { Send(uri, ""); }
void EngineDownloadAgentHelper::Download(const std::string& uri, int fromPosition, const Value&) {
    Send(uri, Format("bytes={0}-", fromPosition));
}
void EngineDownloadAgentHelper::Download(const std::string& uri, int fromPosition, int toPosition, const Value&) {
    Send(uri, Format("bytes={0}-{1}", fromPosition, toPosition));
}

void EngineDownloadAgentHelper::Send(const std::string& uri, const std::string& range) {
    if (!HasHandlers()) return CLog::Error("Download agent helper handler is invalid.");
    Reset();
    WebCall call{.address = uri, .timeoutSeconds = 0};  // the agent counts
    if (!range.empty()) call.headers.emplace_back("Range", range);
    call.received = scope.Guard([this](std::string_view bytes) { Receive(bytes); });
    request =
        engine::WebRequest::Send(std::move(call), scope.Guard([this](const WebAnswer& given) { answer = given; }));
}

void EngineDownloadAgentHelper::Receive(std::string_view bytes) {
    const int own = run;
    if (request.ReceivedBytes() > INT32_MAX) return DownloadAgentHelperError({true, "the file is too long"});
    for (; !bytes.empty() && own == run; bytes.remove_prefix(std::min(bytes.size(), CachedBytesLength))) {
        const auto length = static_cast<int>(std::min(bytes.size(), CachedBytesLength));
        DownloadAgentHelperUpdateBytes(
            DownloadAgentHelperUpdateBytesEventArgs::Create({bytes.data(), static_cast<size_t>(length)}, 0, length));
        if (own == run) DownloadAgentHelperUpdateLength(DownloadAgentHelperUpdateLengthEventArgs::Create(length));
    }
}

void EngineDownloadAgentHelper::Reset() {
    ++run;
    std::exchange(request, {}).Abort();
    answer.reset();
}

void EngineDownloadAgentHelper::Shutdown() {
    Reset();
    Destroy(Owner());
}

void EngineDownloadAgentHelper::OnUpdate() {
    if (!answer) return;
    const WebAnswer given = *std::exchange(answer, std::nullopt);
    if (given.Ok())
        return DownloadAgentHelperComplete(
            DownloadAgentHelperCompleteEventArgs::Create(static_cast<int>(request.ReceivedBytes())));
    const std::string error =
        given.connectionError.empty() ? "HTTP error " + ToText(given.status) : given.connectionError;
    DownloadAgentHelperError({given.status == RangeNotSatisfiableErrorCode, error});
}

}  // namespace GameFramework::Download
