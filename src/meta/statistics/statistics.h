#pragma once

#include "app/cloud_saveable.h"
#include "meta/statistics/records.h"
#include "platform/base/tracked.h"

#include <map>
#include <memory>
#include <span>
#include <stdexcept>

namespace KRT {

// A set of records by key. One update goes to several of them, such as the one for all games and the one for this kind
// of game, and passes over those of another class. An unknown key is the caller's mistake and throws std::out_of_range.
class KRTStatistics : public KRTISaveable, public KRTICloudSaveable, public Tracked {
public:
    using Keys = std::span<const std::string>;

    explicit KRTStatistics(std::vector<std::unique_ptr<KRTRecord>> argRecords);

    KRTRecord* GetRecord(const std::string& argKey) const;  // null for an unknown key
    template <typename Record>
    Record* GetRecord(const std::string& argKey) const {
        return dynamic_cast<Record*>(records.at(argKey).get());
    }
    void ResetAllRecords();

    // One answer for each key, in their order.
    std::vector<int> UpdateCumulativeRecord(int argValue, Keys argKeys);    // the new totals
    std::vector<bool> UpdateMinMaxRecord(int argValue, Keys argKeys);       // whether it is the best so far
    std::vector<double> UpdateAverageRecord(int argValue, Keys argKeys);    // the new averages
    std::vector<int> UpdateRecentValuesRecord(int argValue, Keys argKeys);  // the new sums
    void UpdateIntRecord(int argValue, Keys argKeys);
    void IncrementAllRecentValuesRecord(int argDelta, Keys argKeys);
    void RemoveLastRecentValuesRecord(Keys argKeys);
    void CopyRecord(const std::string& argFrom, const std::string& argTo);

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    // What another device has counted since the last time is added to what this one has.
    void MergeNewDataFromCloud(KRTIStorageReader& argNewData, KRTIStorageReader* argPreviousData) override;

private:
    template <typename Result, typename Record, typename Update>
    std::vector<Result> UpdateEach(Keys argKeys, Update argUpdate);

    std::map<std::string, std::unique_ptr<KRTRecord>> records;
    int latestResetRequestCounter = 0;
    int lastResetRequestHandled = 0;
};

}  // namespace KRT
