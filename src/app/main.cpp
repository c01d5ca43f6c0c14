#include "engine/core/log.h"

int main()
{
    quarrytide::logInfo("Quarrytide");
    return 0;
}
