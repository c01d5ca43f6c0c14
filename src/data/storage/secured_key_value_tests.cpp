/*
 * Checks on the real store that the last of several overlapping writes wins, whether it holds a
 * record or none. Both tests start their writes together, wait for all of them and then read the
 * key back.
 */
#include "data/storage/secured_key_value_tests.h"

#include "data/storage/secured_key_value.h"

namespace quarrytide {

namespace {
constexpr auto testKey = "test.SecuredKeyValue";

struct SavedNumber : JSONSupport {
    int32_t value = 0;
    void fields(Fields& f) override { f("value", value); }
};

Task<> saveNumber(int value)
{
    SavedNumber number;
    number.value = value;
    return SecuredKeyValue::writeAsync(testKey, number.toJSON());
}

// The writes overlap, and the last one counts.
std::vector<Task<>> saveNumbers()
{
    return {saveNumber(0), saveNumber(1), saveNumber(2), saveNumber(3), saveNumber(4)};
}

Task<std::optional<int>> getCurrentValue()
{
    // A null record becomes nullopt, so that a stored 0 differs from nothing stored.
    const auto stored = co_await SecuredKeyValue::readAsync<SavedNumber>(testKey);
    co_return stored ? std::optional(stored->value) : std::nullopt;
}

void report(const std::string& name, bool passed)
{
    const std::string line = "SecuredKeyValue_Tests." + name;
    passed ? logInfo(line + " [OK]") : logError(line + " [FAILED]");
}
}

Task<> SecuredKeyValue_Tests::test()
{
    // The tests share one key, so the second may start only after the first has ended.
    co_await testMultipleSaves();
    co_await testNullSaves();
}

Task<> SecuredKeyValue_Tests::testMultipleSaves()
{
    co_await whenAll(saveNumbers());
    report("testMultipleSaves", (co_await getCurrentValue()) == 4);
}

Task<> SecuredKeyValue_Tests::testNullSaves()
{
    auto writes = saveNumbers();
    // This write needs no worker and can finish before the five numbers are enciphered. They must
    // not reappear after it.
    writes.push_back(SecuredKeyValue::writeAsync(testKey, nullptr));
    co_await whenAll(writes);
    report("testNullSaves", !co_await getCurrentValue());
}

}
