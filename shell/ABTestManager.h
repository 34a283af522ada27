#pragma once
#include "engine/base/Base.h"

/// The letters under which packages are distributed; `None` is a package without a test.
enum class ChannelID : int { None = -1, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z };

struct AbElement {
    ChannelID channelID = ChannelID::None;
    FIELDS(channelID)
};
/// A channel of an earlier version becomes one of this version.
struct MappingItemData {
    AbElement from, to;
    FIELDS(from, to)
};
/// The built-in table "ABMappingData".
struct ABMappingData {
    std::vector<MappingItemData> mappingItemDatas;
    std::vector<AbElement> currentABelements;  // that this version's packages use
    FIELDS(mappingItemDatas, currentABelements)
};

/// The mapping that the app runs with.
class ABTestManager {
public:
    static ABTestManager& Instance();
    /// Takes the mapping over. Throws for two targets of one channel.
    void Init(const ABMappingData& data);

    // --- for whoever edits the mapping; it works from the next `Init` of what was saved ---
    void SetMappingData(AbElement from, AbElement to);
    void RemoveMappingData(AbElement from);
    /// Whether the channel leads somewhere already, so that its old connection goes first.
    bool RemoveConnection(AbElement from) const;
    /// The editor writes the table.
    void Save() {}

    OrderedMap<ChannelID, AbElement> elementDic;
    OrderedMap<ChannelID, AbElement> runTimeMapping;
};
