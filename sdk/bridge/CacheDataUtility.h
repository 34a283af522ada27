#pragma once
#include "engine/base/Base.h"

namespace ZephSDK::CacheData {

struct GuideCacheData {
    int guideId = 0, count = 0;
    FIELDS(guideId, count)
};

/// What the SDK layer remembers of one game.
struct CacheData {
    std::vector<GuideCacheData> StartguideCount, CompleteguideCount;
    std::vector<std::string> OnceReportKeys;  // events that are sent only once, and were
    std::vector<std::string> OnceReportEvent, EventReportQueue, EventReportFailQueue;
    FIELDS(StartguideCount, CompleteguideCount, OnceReportKeys, OnceReportEvent, EventReportQueue, EventReportFailQueue)

    /// The guide's counter, added where it is missing. Null without a list.
    static GuideCacheData* GetGuideCacheData(int guideId, std::vector<GuideCacheData>* list);
};

/// What it remembers of all games.
struct GlobalCacheData {
    std::vector<std::string> GameIsplayed;  // played at least once
    std::string lastGameName;
    std::optional<std::string> dev_id;  // this device, as the SDK layer calls it
    FIELDS(GameIsplayed, lastGameName, dev_id)
};

/// Both records, in memory and in enciphered files.
class CacheDataUtility {
public:
    static CacheData& SDKCacheData() { return game; }
    static GlobalCacheData& SDKGlobalCacheData() { return global; }
    /// When a game starts: that game's record, a new one on its first start.
    static void LoadCacheData();
    /// The record is that of the current game, and not still the last one's.
    static bool IsLoaded();
    /// Into the file of the game that the record was loaded for.
    static bool SaveCacheData();
    static bool SaveGlobalCacheData();
    /// For events that are sent once. Mark one after it was handed over.
    static bool WasReported(const std::string& eventId);
    static void MarkReported(const std::string& eventId);
    static void ResetStatics();

private:
    static inline CacheData game;
    static inline GlobalCacheData global;
    static inline std::string loadedGame;
};

}  // namespace ZephSDK::CacheData
