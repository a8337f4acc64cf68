#pragma once

#include "app/storage.h"
#include "localization/culture.h"

#include <cstdint>
#include <limits>
#include <string>
#include <vector>

namespace KRT {

// A statistic about the player. It has no value until it is updated, or loaded from a save that contains one.
class KRTRecord {
public:
    explicit KRTRecord(std::string argKey) : key(std::move(argKey)) {}
    virtual ~KRTRecord() = default;

    const std::string& Key() const { return key; }
    std::string GetStorageKey() const { return "KRTStat." + key; }
    bool HasValidData() const { return hasValidData; }

    virtual void Reset() = 0;
    virtual void SaveMyData(KRTIStorageWriter& argWriter) const = 0;
    virtual void LoadMyData(KRTIStorageReader& argReader) = 0;  // keeps its value if the save has none
    virtual std::string ValueString(const Culture& argCulture) const = 0;
    virtual void Copy(const KRTRecord& argSource) = 0;  // ignores records of another kind

protected:
    KRTRecord(const KRTRecord&) = default;
    KRTRecord& operator=(const KRTRecord&) = default;

    bool hasValidData = false;

private:
    std::string key;
};

// A statistic with a single number. The largest and the smallest int mean that there is no value; Value returns 0 for
// them.
class KRTSingleIntRecordBase : public KRTRecord {
public:
    static constexpr int kNoMaximum = std::numeric_limits<int>::min();
    static constexpr int kNoMinimum = std::numeric_limits<int>::max();

    using KRTRecord::KRTRecord;

    int Value() const { return IsSentinel(storedValue) ? 0 : storedValue; }
    void SetValue(int argValue);

    void Reset() override;
    void SaveMyData(KRTIStorageWriter& argWriter) const override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    std::string ValueString(const Culture& argCulture) const override;
    std::string ToString() const;  // such as "StatRecord: wins = 3"
    void Copy(const KRTRecord& argSource) override;

protected:
    static bool IsSentinel(int argValue) { return argValue == kNoMaximum || argValue == kNoMinimum; }

    int storedValue = 0;
};

// The last value.
class KRTIntRecord : public KRTSingleIntRecordBase {
public:
    using KRTSingleIntRecordBase::KRTSingleIntRecordBase;
    void Update(int argValue) { SetValue(argValue); }
};

// A running total.
class KRTCumulativeIntRecord : public KRTSingleIntRecordBase {
public:
    using KRTSingleIntRecordBase::KRTSingleIntRecordBase;
    int Update(int argAmount);  // returns the new total, which is limited to the range of int
    void Combine(const KRTCumulativeIntRecord& argOther);
};

class KRTMinMaxIntRecordBase : public KRTSingleIntRecordBase {
public:
    using KRTSingleIntRecordBase::KRTSingleIntRecordBase;
    bool Update(int argValue);  // true for the first value and for every better one
    void Combine(const KRTMinMaxIntRecordBase& argOther);

protected:
    virtual bool IsBetter(int argValue) const = 0;
};

class KRTMaximumIntRecord : public KRTMinMaxIntRecordBase {
public:
    explicit KRTMaximumIntRecord(std::string argKey) : KRTMinMaxIntRecordBase(std::move(argKey)) { Reset(); }
    void Reset() final;

protected:
    bool IsBetter(int argValue) const override { return argValue > storedValue; }
};

class KRTMinimumIntRecord : public KRTMinMaxIntRecordBase {
public:
    explicit KRTMinimumIntRecord(std::string argKey) : KRTMinMaxIntRecordBase(std::move(argKey)) { Reset(); }
    void Reset() final;

protected:
    bool IsBetter(int argValue) const override { return argValue < storedValue; }
};

// The average of all values.
class KRTAverageRecord : public KRTRecord {
public:
    using KRTRecord::KRTRecord;

    float Value() const;
    int IntValue() const;  // halves are rounded to the even number
    int GetCount() const { return count; }
    std::int64_t Sum() const { return sum; }

    double Update(int argValue);  // returns the new average
    void Combine(std::int64_t argOtherSum, int argOtherCount);
    void Combine(const KRTAverageRecord& argOther);

    void Reset() override;
    void SaveMyData(KRTIStorageWriter& argWriter) const override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    std::string ValueString(const Culture& argCulture) const override;
    std::string DecimalValueString(const Culture& argCulture) const;
    std::string ToString() const;  // such as "StatRecord: points = 2.5"
    void Copy(const KRTRecord& argSource) override;

private:
    std::int64_t sum = 0;
    int count = 0;
};

// The sum and average of the newest values.
class KRTRecentValuesRecord : public KRTRecord {
public:
    KRTRecentValuesRecord(std::string argKey, int argMaxValuesAllowed);

    int Value();
    float AverageValue();
    void SetMaxValuesAllowed(int argCount);

    int Update(int argValue);  // returns the new sum
    void RemoveLast();
    void UpdateAverageByAmount(int argDelta);  // adds argDelta to every value

    void Reset() override;
    void SaveMyData(KRTIStorageWriter& argWriter) const override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    std::string ValueString(const Culture& argCulture) const override;
    void Copy(const KRTRecord& argSource) override;

private:
    void Trim();
    std::int64_t Sum() const;

    std::vector<int> values;  // oldest first
    int maxValuesAllowed = 0;
};

// A record whose numbers are seconds, shown as a time.
template <typename Record>
class KRTTimeRecord : public Record {
public:
    using Record::Record;
    std::string ValueString(const Culture& argCulture) const override;
};
using KRTCumulativeIntTimeRecord = KRTTimeRecord<KRTCumulativeIntRecord>;
using KRTMaximumIntTimeRecord = KRTTimeRecord<KRTMaximumIntRecord>;
using KRTMinimumIntTimeRecord = KRTTimeRecord<KRTMinimumIntRecord>;
using KRTAverageTimeRecord = KRTTimeRecord<KRTAverageRecord>;

}  // namespace KRT
