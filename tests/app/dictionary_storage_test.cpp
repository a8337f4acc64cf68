#include "app/dictionary_storage.h"

#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <functional>
#include <limits>
#include <stdexcept>
#include <string>

namespace KRT {

namespace {

struct Saved : KRTISaveable {
    void SaveMyData(KRTIStorageWriter& argWriter) override { save(argWriter); }
    void LoadMyData(KRTIStorageReader& argReader) override { load(argReader); }
    std::function<void(KRTIStorageWriter&)> save;
    std::function<void(KRTIStorageReader&)> load;
};

TEST(DictionaryStorage, ReadsAValueOnlyAsTheTypeItWasWrittenAs) {
    KRTDictionaryStorage storage;
    storage.SetInt("k", 5);
    EXPECT_EQ(storage.GetInt("k", 0), 5);
    expected_log::Expect("Exception while getting key=[k]");
    EXPECT_EQ(storage.GetLong("k", 7), 7);
    expected_log::Expect("Exception while getting key=[k]");
    EXPECT_EQ(storage.GetString("k", "none"), "none");
    EXPECT_EQ(storage.GetUInt("other", 9u), 9u);
    EXPECT_FALSE(storage.HasKey("other"));

    storage.SetString("t", "text");
    storage.SetString("t", std::nullopt);
    EXPECT_EQ(storage.GetString("t", ""), "text");
    EXPECT_THROW(storage.SetInt({}, 1), std::invalid_argument);
}

TEST(DictionaryStorage, StoresTheDefaultForAMissingDate) {
    KRTDictionaryStorage storage;
    const DateTime date(2024, 3, 7, 12, 0, 0, DateTime::Kind::Local);
    EXPECT_EQ(storage.GetDateTime("d", date), date);
    EXPECT_EQ(storage.GetDateTime("d", DateTime()), date);
    EXPECT_EQ(storage.GetDateTime("d", DateTime()).GetKind(), DateTime::Kind::Local);
    storage.SetLong("broken", std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(storage.GetDateTime("broken", date), date);
}

TEST(DictionaryStorage, NestsPrefixesAndRemovesThemAfterTheCall) {
    KRTDictionaryStorage storage;
    Saved inner;
    inner.save = [](KRTIStorageWriter& argWriter) {
        argWriter.SetInt("k", 1);
        throw std::runtime_error("full");
    };
    Saved outer;
    outer.save = [&](KRTIStorageWriter& argWriter) { argWriter.SaveMyDataWithPrefix(inner, "P"); };
    EXPECT_THROW(storage.SaveMyDataWithPrefix(outer, "Q"), std::runtime_error);
    EXPECT_TRUE(storage.HasKey("QPk"));
    EXPECT_FALSE(storage.HasKey("k"));

    int loaded = 0;
    inner.load = [&](KRTIStorageReader& argReader) { loaded = argReader.GetInt("k", 0); };
    storage.LoadMyDataWithPrefix(inner, "QP");
    EXPECT_EQ(loaded, 1);
    storage.RemoveKeyPrefix("X");
    EXPECT_EQ(storage.GetKeyWithCurrPrefix("k"), "k");
}

}  // namespace

}  // namespace KRT
