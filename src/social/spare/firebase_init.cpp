/*
 * Checks whether cloud authentication is usable and keeps the answer for later calls.
 */
#include "social/spare/firebase_init.h"

#include "engine/core/log.h"
#include "engine/device/account_sign_in.h"

namespace quarrytide {

Task<bool> FirebaseInit::initFirebase()
{
    static PerRun<bool> initMade, isUsable;
    if (std::exchange(*initMade, true)) co_return *isUsable;
    try {
        *isUsable = co_await CloudAuthentication::current().checkDependencies();
    } catch (const std::exception& error) {
        // After an error the answer stays no for the rest of the run, as the check isn't repeated.
        logException(error);
    }
    co_return *isUsable;
}

}
