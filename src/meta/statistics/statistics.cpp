#include "meta/statistics/statistics.h"

#include "foundation/logger.h"

#include <algorithm>

namespace KRT {

namespace {

// Loads another version of a local record.
template <typename Record>
Record ReadFrom(KRTIStorageReader* argData, const KRTRecord& argLocal) {
    Record record(argLocal.Key());
    if (argData) record.LoadMyData(*argData);
    return record;
}

void Merge(KRTCumulativeIntRecord& argLocal, KRTIStorageReader& argNew, KRTIStorageReader* argPrevious) {
    const int latest = ReadFrom<KRTCumulativeIntRecord>(&argNew, argLocal).Value();
    const int previous = ReadFrom<KRTCumulativeIntRecord>(argPrevious, argLocal).Value();
    argLocal.Update(std::max(latest - previous, 0));
    argLocal.SetValue(std::max(latest, argLocal.Value()));
}

void Merge(KRTAverageRecord& argLocal, KRTIStorageReader& argNew, KRTIStorageReader* argPrevious) {
    const auto latest = ReadFrom<KRTAverageRecord>(&argNew, argLocal);
    const auto previous = ReadFrom<KRTAverageRecord>(argPrevious, argLocal);
    if (latest.Sum() < previous.Sum()) return argLocal.Copy(latest);
    argLocal.Combine(latest.Sum() - previous.Sum(), latest.GetCount() - previous.GetCount());
}

}  // namespace

KRTStatistics::KRTStatistics(std::vector<std::unique_ptr<KRTRecord>> argRecords) {
    for (std::unique_ptr<KRTRecord>& record : argRecords) {
        const std::string key = record->Key();
        if (!records.emplace(key, std::move(record)).second) throw std::invalid_argument("Duplicate record: " + key);
    }
}

KRTRecord* KRTStatistics::GetRecord(const std::string& argKey) const {
    const auto record = records.find(argKey);
    return record == records.end() ? nullptr : record->second.get();
}

void KRTStatistics::ResetAllRecords() {
    for (const auto& [key, record] : records) record->Reset();
}

template <typename Result, typename Record, typename Update>
std::vector<Result> KRTStatistics::UpdateEach(Keys argKeys, Update argUpdate) {
    std::vector<Result> results(argKeys.size());
    for (std::size_t i = 0; i < argKeys.size(); ++i) {
        if (Record* record = GetRecord<Record>(argKeys[i])) results[i] = argUpdate(*record);
    }
    return results;
}

std::vector<int> KRTStatistics::UpdateCumulativeRecord(int argValue, Keys argKeys) {
    return UpdateEach<int, KRTCumulativeIntRecord>(argKeys, [&](auto& record) { return record.Update(argValue); });
}

std::vector<bool> KRTStatistics::UpdateMinMaxRecord(int argValue, Keys argKeys) {
    return UpdateEach<bool, KRTMinMaxIntRecordBase>(argKeys, [&](auto& record) { return record.Update(argValue); });
}

std::vector<double> KRTStatistics::UpdateAverageRecord(int argValue, Keys argKeys) {
    return UpdateEach<double, KRTAverageRecord>(argKeys, [&](auto& record) { return record.Update(argValue); });
}

std::vector<int> KRTStatistics::UpdateRecentValuesRecord(int argValue, Keys argKeys) {
    return UpdateEach<int, KRTRecentValuesRecord>(argKeys, [&](auto& record) { return record.Update(argValue); });
}

void KRTStatistics::UpdateIntRecord(int argValue, Keys argKeys) {
    for (const std::string& key : argKeys) {
        if (auto* record = GetRecord<KRTIntRecord>(key)) record->Update(argValue);
    }
}

void KRTStatistics::IncrementAllRecentValuesRecord(int argDelta, Keys argKeys) {
    for (const std::string& key : argKeys) {
        if (auto* record = GetRecord<KRTRecentValuesRecord>(key)) record->UpdateAverageByAmount(argDelta);
    }
}

void KRTStatistics::RemoveLastRecentValuesRecord(Keys argKeys) {
    for (const std::string& key : argKeys) {
        if (auto* record = GetRecord<KRTRecentValuesRecord>(key)) record->RemoveLast();
    }
}

void KRTStatistics::CopyRecord(const std::string& argFrom, const std::string& argTo) {
    const KRTRecord* from = GetRecord(argFrom);
    KRTRecord* to = GetRecord(argTo);
    if (from && to) return to->Copy(*from);
    KRTLogger::LogErrorFormat("****** Failed to copy stat from [{0}] to [{1}]", argFrom, argTo);
}

void KRTStatistics::SaveMyData(KRTIStorageWriter& argWriter) {
    for (const auto& [key, record] : records) record->SaveMyData(argWriter);
}

void KRTStatistics::LoadMyData(KRTIStorageReader& argReader) {
    for (const auto& [key, record] : records) record->LoadMyData(argReader);
}

void KRTStatistics::MergeNewDataFromCloud(KRTIStorageReader& argNewData, KRTIStorageReader* argPreviousData) {
    latestResetRequestCounter =
        std::max(latestResetRequestCounter, argNewData.GetInt("latestResetRequestCounter", latestResetRequestCounter));
    if (lastResetRequestHandled < latestResetRequestCounter) {
        // Another device has reset its statistics, so this one does the same.
        ResetAllRecords();
        KRTStatistics::LoadMyData(argNewData);  // only the records; other data of a derived class is not reset
        lastResetRequestHandled = latestResetRequestCounter;
        return;
    }
    for (const auto& [key, record] : records) {
        if (auto* total = dynamic_cast<KRTCumulativeIntRecord*>(record.get())) {
            Merge(*total, argNewData, argPreviousData);
        } else if (auto* highest = dynamic_cast<KRTMaximumIntRecord*>(record.get())) {
            highest->Combine(ReadFrom<KRTMaximumIntRecord>(&argNewData, *highest));
        } else if (auto* lowest = dynamic_cast<KRTMinimumIntRecord*>(record.get())) {
            lowest->Combine(ReadFrom<KRTMinimumIntRecord>(&argNewData, *lowest));
        } else if (auto* average = dynamic_cast<KRTAverageRecord*>(record.get())) {
            Merge(*average, argNewData, argPreviousData);
        }
    }
}

}  // namespace KRT
