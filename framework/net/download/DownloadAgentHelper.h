#pragma once
#include "engine/device/Web.h"
#include "engine/scene/Component.h"
#include "framework/core/GameFrameworkException.h"

namespace GameFramework::Download {

/// Adds a listener, or takes it out.
template <class Event, class Listener>
void SetListening(bool on, Event& event, const Listener& listener) {
    if (on)
        event.Add(listener);
    else
        event.Remove(listener);
}

/// The records are valid during the call that brings them, and so are the bytes.
struct DownloadAgentHelperUpdateBytesEventArgs : GameFrameworkEventArgs {
    /// Throws where the part doesn't lie within the bytes.
    static DownloadAgentHelperUpdateBytesEventArgs Create(std::span<const char> bytes, int offset, int length);
    std::span<const char> GetBytes() const { return bytes; }
    int Offset = 0, Length = 0;
    void Clear() override { *this = {}; }

private:
    std::span<const char> bytes;
};
struct DownloadAgentHelperUpdateLengthEventArgs : GameFrameworkEventArgs {
    static DownloadAgentHelperUpdateLengthEventArgs Create(int deltaLength);
    int DeltaLength = 0;
    void Clear() override { DeltaLength = 0; }
};
struct DownloadAgentHelperCompleteEventArgs : GameFrameworkEventArgs {
    static DownloadAgentHelperCompleteEventArgs Create(int length);
    int Length = 0;
    void Clear() override { Length = 0; }
};
struct DownloadAgentHelperErrorEventArgs : GameFrameworkEventArgs {
    DownloadAgentHelperErrorEventArgs(bool deleteDownloading, std::string message)
        : DeleteDownloading(deleteDownloading), ErrorMessage(std::move(message)) {}
    bool DeleteDownloading = false;  // what has come is of no use
    std::string ErrorMessage;
    void Clear() override { DeleteDownloading = false, ErrorMessage.clear(); }
};

/// Fetches one address at a time for an agent, piece by piece.
class IDownloadAgentHelper {
public:
    virtual ~IDownloadAgentHelper() = default;
    Event<const DownloadAgentHelperUpdateBytesEventArgs&> DownloadAgentHelperUpdateBytes;
    Event<const DownloadAgentHelperUpdateLengthEventArgs&> DownloadAgentHelperUpdateLength;
    Event<const DownloadAgentHelperCompleteEventArgs&> DownloadAgentHelperComplete;
    Event<const DownloadAgentHelperErrorEventArgs&> DownloadAgentHelperError;

    virtual void Download(const std::string& uri, const Value& userData) = 0;
    virtual void Download(const std::string& uri, int fromPosition, const Value& userData) = 0;
    virtual void Download(const std::string& uri, int fromPosition, int toPosition, const Value& userData) = 0;
    /// Breaks off what runs; nothing is told of it.
    virtual void Reset() = 0;
    virtual void Shutdown() = 0;
};

/// Outlives the scenes.
class DownloadAgentHelperBase : public Component, public IDownloadAgentHelper {
public:
    static constexpr int RangeNotSatisfiableErrorCode = 416;
    void OnCreated() override;
};

class EngineDownloadAgentHelper : public DownloadAgentHelperBase {
public:
    static constexpr size_t CachedBytesLength = 4096;  // of the longest piece

    void Download(const std::string& uri, const Value& userData) override;
    void Download(const std::string& uri, int fromPosition, const Value& userData) override;
    void Download(const std::string& uri, int fromPosition, int toPosition, const Value& userData) override;
    void Reset() override;
    void Shutdown() override;
    void OnUpdate() override;

protected:
    void OnDestroyed() override { Reset(); }

private:
    bool HasHandlers() const;
    void Send(const std::string& uri, const std::string& range);
    void Receive(std::string_view bytes);

    engine::WebRequest request;
    int run = 0;  // counts the requests, so that pieces of one that was broken off are noticed
    std::optional<WebAnswer> answer;
};

}  // namespace GameFramework::Download
