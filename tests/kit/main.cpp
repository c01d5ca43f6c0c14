#include "engine/core/log.h"

#include <gmock/gmock.h>

int main(int count, char** arguments)
{
    testing::InitGoogleMock(&count, arguments);
    quarrytide::logToTerminal(false);
    return RUN_ALL_TESTS();
}
