#include "meta/statistics/records.h"

#include "foundation/text_format.h"
#include "localization/localization.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace KRT {

namespace {

constexpr std::string_view kTextForm = "StatRecord: {0} = {1}";

// Limits a value to the range of int, without the two numbers that mean "no value".
int ClampToRecord(std::int64_t argValue) {
    return static_cast<int>(std::clamp<std::int64_t>(argValue, KRTSingleIntRecordBase::kNoMaximum + 1,
                                                     KRTSingleIntRecordBase::kNoMinimum - 1));
}

}  // namespace

// --- One number ---

void KRTSingleIntRecordBase::SetValue(int argValue) {
    storedValue = argValue;
    hasValidData = true;
}

void KRTSingleIntRecordBase::Reset() {
    storedValue = 0;
    hasValidData = false;
}

void KRTSingleIntRecordBase::SaveMyData(KRTIStorageWriter& argWriter) const {
    argWriter.SetInt(GetStorageKey(), storedValue);
}

void KRTSingleIntRecordBase::LoadMyData(KRTIStorageReader& argReader) {
    if (!argReader.HasKey(GetStorageKey())) return;
    storedValue = argReader.GetInt(GetStorageKey(), 0);
    hasValidData = !IsSentinel(storedValue);
}

std::string KRTSingleIntRecordBase::ValueString(const Culture& argCulture) const {
    return argCulture.Number(Value());
}

std::string KRTSingleIntRecordBase::ToString() const {
    return text::Format(kTextForm, Key(), Value());
}

void KRTSingleIntRecordBase::Copy(const KRTRecord& argSource) {
    const auto* source = dynamic_cast<const KRTSingleIntRecordBase*>(&argSource);
    if (!source) return;
    if (source->hasValidData)
        SetValue(source->Value());
    else
        Reset();  // a stored 0 would be saved, and loaded as a value
}

int KRTCumulativeIntRecord::Update(int argAmount) {
    SetValue(ClampToRecord(std::int64_t{Value()} + argAmount));
    return storedValue;
}

void KRTCumulativeIntRecord::Combine(const KRTCumulativeIntRecord& argOther) {
    if (argOther.HasValidData()) Update(argOther.Value());
}

bool KRTMinMaxIntRecordBase::Update(int argValue) {
    if (hasValidData && !IsBetter(argValue)) return false;
    SetValue(argValue);
    return true;
}

void KRTMinMaxIntRecordBase::Combine(const KRTMinMaxIntRecordBase& argOther) {
    if (argOther.HasValidData()) Update(argOther.Value());
}

void KRTMaximumIntRecord::Reset() {
    storedValue = kNoMaximum;
    hasValidData = false;
}

void KRTMinimumIntRecord::Reset() {
    storedValue = kNoMinimum;
    hasValidData = false;
}

// --- Averages ---

float KRTAverageRecord::Value() const {
    return hasValidData && count > 0 ? static_cast<float>(sum) / static_cast<float>(count) : 0.0f;
}

int KRTAverageRecord::IntValue() const {
    return static_cast<int>(std::lrint(Value()));
}

double KRTAverageRecord::Update(int argValue) {
    Combine(argValue, 1);
    return Value();
}

void KRTAverageRecord::Combine(std::int64_t argOtherSum, int argOtherCount) {
    if (argOtherCount <= 0) return;
    sum += argOtherSum;
    count = ClampToRecord(std::int64_t{count} + argOtherCount);
    hasValidData = true;
}

void KRTAverageRecord::Combine(const KRTAverageRecord& argOther) {
    if (argOther.hasValidData) Combine(argOther.sum, argOther.count);
}

void KRTAverageRecord::Reset() {
    sum = 0;
    count = 0;
    hasValidData = false;
}

void KRTAverageRecord::SaveMyData(KRTIStorageWriter& argWriter) const {
    if (!hasValidData) return;
    argWriter.SetLong(GetStorageKey() + "Sum", sum);
    argWriter.SetInt(GetStorageKey() + "Count", count);
}

void KRTAverageRecord::LoadMyData(KRTIStorageReader& argReader) {
    if (!argReader.HasKey(GetStorageKey() + "Sum")) return;
    sum = argReader.GetLong(GetStorageKey() + "Sum", 0);
    count = argReader.GetInt(GetStorageKey() + "Count", 0);
    hasValidData = count > 0;
}

std::string KRTAverageRecord::ValueString(const Culture& argCulture) const {
    return argCulture.Number(Value(), 2);
}

std::string KRTAverageRecord::DecimalValueString(const Culture& argCulture) const {
    return argCulture.Number(Value());
}

std::string KRTAverageRecord::ToString() const {
    return text::Format(kTextForm, Key(), Value());
}

void KRTAverageRecord::Copy(const KRTRecord& argSource) {
    if (const auto* source = dynamic_cast<const KRTAverageRecord*>(&argSource)) {
        sum = source->sum;
        count = source->count;
        hasValidData = source->hasValidData;
    }
}

// --- The newest values ---

KRTRecentValuesRecord::KRTRecentValuesRecord(std::string argKey, int argMaxValuesAllowed)
    : KRTRecord(std::move(argKey)) {
    SetMaxValuesAllowed(argMaxValuesAllowed);
}

void KRTRecentValuesRecord::SetMaxValuesAllowed(int argCount) {
    if (argCount <= 0) return;
    maxValuesAllowed = argCount;
    Trim();
}

void KRTRecentValuesRecord::Trim() {
    const auto most = static_cast<std::size_t>(maxValuesAllowed);
    if (values.size() > most) values.erase(values.begin(), values.end() - maxValuesAllowed);
}

std::int64_t KRTRecentValuesRecord::Sum() const {
    return std::accumulate(values.begin(), values.end(), std::int64_t{0});
}

int KRTRecentValuesRecord::Value() {
    Trim();
    return ClampToRecord(Sum());
}

float KRTRecentValuesRecord::AverageValue() {
    Trim();
    return values.empty() ? 0.0f : static_cast<float>(Sum()) / static_cast<float>(values.size());
}

int KRTRecentValuesRecord::Update(int argValue) {
    values.push_back(argValue);
    hasValidData = true;
    return Value();
}

void KRTRecentValuesRecord::RemoveLast() {
    if (!values.empty()) values.pop_back();
}

void KRTRecentValuesRecord::UpdateAverageByAmount(int argDelta) {
    for (int& value : values) value = ClampToRecord(std::int64_t{value} + argDelta);
}

void KRTRecentValuesRecord::Reset() {
    values.clear();
    hasValidData = false;
}

void KRTRecentValuesRecord::SaveMyData(KRTIStorageWriter& argWriter) const {
    if (!hasValidData || values.empty()) return;
    argWriter.SetInt(GetStorageKey() + "NUM_VALUES_SAVED", static_cast<int>(values.size()));
    for (std::size_t i = 0; i < values.size(); ++i) {
        argWriter.SetInt(GetStorageKey() + "VALUES" + std::to_string(i), values[i]);
    }
}

void KRTRecentValuesRecord::LoadMyData(KRTIStorageReader& argReader) {
    if (!argReader.HasKey(GetStorageKey() + "NUM_VALUES_SAVED")) return;
    const int count = argReader.GetInt(GetStorageKey() + "NUM_VALUES_SAVED", 0);
    // Stops at the first missing value, because a damaged count may be much too large.
    for (int i = 0; i < count; ++i) {
        const std::string key = GetStorageKey() + "VALUES" + std::to_string(i);
        if (!argReader.HasKey(key)) break;
        values.push_back(argReader.GetInt(key, 0));
    }
    hasValidData = !values.empty();
}

std::string KRTRecentValuesRecord::ValueString(const Culture&) const {
    std::string text;
    for (const int value : values) text += std::to_string(value) + ", ";
    return text;
}

void KRTRecentValuesRecord::Copy(const KRTRecord& argSource) {
    if (const auto* source = dynamic_cast<const KRTRecentValuesRecord*>(&argSource)) {
        values = source->values;
        maxValuesAllowed = source->maxValuesAllowed;
        hasValidData = source->hasValidData;
    }
}

// --- Times ---

template <typename Record>
std::string KRTTimeRecord<Record>::ValueString(const Culture&) const {
    return KRTLocalization::ToTimeString(static_cast<int>(this->Value()));
}
template class KRTTimeRecord<KRTCumulativeIntRecord>;
template class KRTTimeRecord<KRTMaximumIntRecord>;
template class KRTTimeRecord<KRTMinimumIntRecord>;
template class KRTTimeRecord<KRTAverageRecord>;

}  // namespace KRT
