/*
 * Publishes the start link first and then follows later ones, which replace it.
 */
#include "runtime/spare/deep_links.h"

#include "engine/device/system_services.h"

namespace quarrytide {

void DeepLinks::made()
{
    setLink(SystemServices::current().startLink);
    SystemServices::current().linkOpened.AddListener(this, &DeepLinks::setLink);
}

}
