#include "catalogue/dump.h"

#include "board/model/items_list.h"
#include "data/translations/lazy_translation.h"

#include <cstdio>
#include <gtest/gtest.h>

namespace quarrytide {
namespace {

// Not a check but a tool: prints every group for people who compare the catalogue with its tables.
//   test_catalogue --gtest_also_run_disabled_tests --gtest_filter='*Print' | less
TEST(Catalogue, DISABLED_Print)
{
    for (const ItemFamily& family : ItemsList::allFamilies()) std::puts(dump(family.itemGroup()).c_str());
}

}
}
