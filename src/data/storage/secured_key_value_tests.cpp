#include "data/storage/secured_key_value_tests.h"

#include "data/storage/secured_key_value.h"

namespace quarrytide {

namespace {
constexpr auto testKey = "test.SecuredKeyValue";

struct SavedNumber : JSONSupport {
    int32_t value = 0;
    void fields(Fields& f) override { f("value", value); }
};

// The writes overlap; the last one counts.
std::vector<Task<>> saveNumbers()
{
    std::vector<Task<>> writes;
    for (int i = 0; i < 5; ++i) {
        SavedNumber number;
        number.value = i;
        writes.push_back(SecuredKeyValue::writeAsync(testKey, number.toJSON()));
    }
    return writes;
}

void report(const std::string& name, bool passed)
{
    const std::string line = "SecuredKeyValue_Tests." + name;
    passed ? logInfo(line + " [OK]") : logError(line + " [FAILED]");
}
}

Task<> SecuredKeyValue_Tests::test()
{
    co_await testMultipleSaves();
    co_await testNullSaves();
}

Task<> SecuredKeyValue_Tests::testMultipleSaves()
{
    co_await whenAll(saveNumbers());
    const auto stored = co_await SecuredKeyValue::readAsync<SavedNumber>(testKey);
    report("testMultipleSaves", stored && stored->value == 4);
}

Task<> SecuredKeyValue_Tests::testNullSaves()
{
    auto writes = saveNumbers();
    writes.push_back(SecuredKeyValue::writeAsync(testKey, nullptr));
    co_await whenAll(writes);
    report("testNullSaves", !co_await SecuredKeyValue::readAsync<SavedNumber>(testKey));
}

}
