#pragma once

#include "app/cloud_saveable.h"
#include "meta/statistics/records.h"
#include "platform/base/tracked.h"

#include <map>
#include <memory>
#include <span>
#include <stdexcept>

namespace KRT {

// A set of records by key. An update can change several records, for example that for all games and that for one type
// of game; it skips records of another class. Updates with unknown keys are errors of the caller and throw
// std::out_of_range.
class KRTStatistics : public KRTISaveable, public KRTICloudSaveable, public Tracked {
public:
    using Keys = std::span<const std::string>;

    explicit KRTStatistics(std::vector<std::unique_ptr<KRTRecord>> argRecords);

    KRTRecord* GetRecord(const std::string& argKey) const;  // null for an unknown key
    template <typename Record>
    Record* GetRecord(const std::string& argKey) const {
        KRTRecord* record = GetRecord(argKey);
        if (!record) throw std::out_of_range("Unknown record: " + argKey);
        return dynamic_cast<Record*>(record);
    }
    void ResetAllRecords();

    // These return one result for each key, in the same order.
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
    // Adds what another device has counted since the last merge, or takes over its records if it has reset them.
    void MergeNewDataFromCloud(KRTIStorageReader& argNewData, KRTIStorageReader* argPreviousData) override;

private:
    template <typename Result, typename Record, typename Update>
    std::vector<Result> UpdateEach(Keys argKeys, Update argUpdate);

    std::map<std::string, std::unique_ptr<KRTRecord>> records;
    int latestResetRequestCounter = 0;
    int lastResetRequestHandled = 0;
};

}  // namespace KRT
