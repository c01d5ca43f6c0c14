/*
 * Hands out consecutive tween field numbers, so no two calls share one.
 */
#include "shell/tween/custom_action.h"

namespace quarrytide {

int UCustomField::generateField()
{
    static int nextFieldId = 5000;
    return nextFieldId++;
}

}
