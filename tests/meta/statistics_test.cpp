#include "meta/statistics/statistics.h"
#include "app/dictionary_storage.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

TEST(Records, KeepTheHighestAndTheLowestValue) {
    KRTMaximumIntRecord highest("high");
    KRTMinimumIntRecord lowest("low");
    EXPECT_EQ(highest.ValueString(Culture::Invariant()), "0");
    struct Step {
        int value;
        bool isHighest, isLowest;
    };
    for (const Step& step : {Step{-5, true, true}, {-5, false, false}, {3, true, false}, {-9, false, true}}) {
        EXPECT_EQ(highest.Update(step.value), step.isHighest) << step.value;
        EXPECT_EQ(lowest.Update(step.value), step.isLowest) << step.value;
    }
    EXPECT_EQ(highest.Value(), 3);
    EXPECT_EQ(lowest.Value(), -9);
}

TEST(Records, AreSavedWithoutAValueAfterACopyOfAnEmptyRecord) {
    KRTMinimumIntRecord empty("lowest"), copy("lowest"), loaded("lowest");
    copy.Update(5);
    copy.Copy(empty);
    KRTDictionaryStorage saved;
    copy.SaveMyData(saved);
    loaded.LoadMyData(saved);
    EXPECT_FALSE(loaded.HasValidData()) << "no value can be lower than the loaded " << loaded.Value();
}

TEST(Records, RoundAveragesToEven) {
    KRTAverageRecord average("average");
    EXPECT_EQ(average.ValueString(Culture::Invariant()), "0.00");
    average.Update(1);
    EXPECT_DOUBLE_EQ(average.Update(2), 1.5);
    EXPECT_EQ(average.IntValue(), 2);
    EXPECT_EQ(average.ToString(), "StatRecord: average = 1.5");
    average.Combine(7, 2);
    EXPECT_EQ(average.IntValue(), 2) << "a sum of 10 in 4 values";
    EXPECT_EQ(average.ValueString(Culture::Invariant()), "2.50");
}

TEST(Records, LimitTotalsInsteadOfOverflowing) {
    KRTCumulativeIntRecord total("total");
    total.Update(2'000'000'000);
    total.Update(2'000'000'000);
    EXPECT_EQ(total.Update(1), 2'147'483'646) << "the next number means that there is no value";
}

TEST(Records, SumOnlyTheMostRecentValues) {
    KRTRecentValuesRecord recent("recent", 3);
    for (const int value : {1, 2, 3}) recent.Update(value);
    EXPECT_EQ(recent.Update(4), 9);
    EXPECT_FLOAT_EQ(recent.AverageValue(), 3.0f);
    KRTDictionaryStorage saved;
    recent.SaveMyData(saved);
    KRTRecentValuesRecord loaded("recent", 3);
    loaded.LoadMyData(saved);
    EXPECT_EQ(loaded.ValueString(Culture::Invariant()), "2, 3, 4, ");
}

class StatisticsTest : public testing::Test {
protected:
    static KRTStatistics Make() {
        std::vector<std::unique_ptr<KRTRecord>> records;
        records.push_back(std::make_unique<KRTCumulativeIntRecord>("total"));
        records.push_back(std::make_unique<KRTMaximumIntRecord>("best"));
        records.push_back(std::make_unique<KRTAverageRecord>("average"));
        return KRTStatistics(std::move(records));
    }
    static void Add(KRTStatistics& argStatistics, int argValue) {
        const std::string keys[]{"total", "best", "average"};  // each update ignores keys of other record types
        argStatistics.UpdateCumulativeRecord(argValue, keys);
        argStatistics.UpdateMinMaxRecord(argValue, keys);
        argStatistics.UpdateAverageRecord(argValue, keys);
    }
    static std::string Read(const KRTStatistics& argStatistics) {
        std::string text;
        for (const char* key : {"total", "best", "average"}) {
            text += argStatistics.GetRecord(key)->ValueString(Culture::Invariant()) + " ";
        }
        return text;
    }
};

TEST_F(StatisticsTest, AreRestoredFromASave) {
    KRTStatistics played = Make(), unplayed = Make(), loaded = Make();
    Add(played, 4);
    Add(played, 7);
    KRTDictionaryStorage saved, empty;
    played.SaveMyData(saved);
    unplayed.SaveMyData(empty);
    loaded.LoadMyData(saved);
    EXPECT_EQ(Read(loaded), "11 7 5.50 ");
    KRTStatistics fresh = Make();
    fresh.LoadMyData(empty);
    Add(fresh, -2);
    EXPECT_EQ(Read(fresh), "-2 -2 -2.00 ") << "a record without a value must not be restored as 0";
}

TEST_F(StatisticsTest, NameAnUnknownRecordInTheError) {
    try {
        Make().GetRecord<KRTIntRecord>("lost");
        FAIL();
    } catch (const std::out_of_range& error) {
        EXPECT_STREQ(error.what(), "Unknown record: lost");
    }
}

TEST_F(StatisticsTest, AddTheCountsOfAnotherDevice) {
    KRTStatistics other = Make(), own = Make();
    Add(other, 10);
    KRTDictionaryStorage before, now;
    other.SaveMyData(before);
    own.LoadMyData(before);
    Add(other, 30);
    other.SaveMyData(now);
    Add(own, 2);
    own.MergeNewDataFromCloud(now, &before);
    EXPECT_EQ(Read(own), "42 30 14.00 ");
    now.SetInt("latestResetRequestCounter", 1);
    own.MergeNewDataFromCloud(now, &before);
    EXPECT_EQ(Read(own), "40 30 20.00 ") << "the other device has been reset";
}

}  // namespace
}  // namespace KRT
