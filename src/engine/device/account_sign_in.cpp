/*
 * Answers sign-in requests from preset fields, one frame after the question. The fields are read
 * after that frame, so a change made meanwhile still counts.
 */
#include "engine/device/account_sign_in.h"

namespace quarrytide {

Task<AppleSignIn::Result> AppleSignIn::signIn()
{
    note("sign in");
    co_await nextFrame();
    co_return result;
}

void GoogleSignIn::configure(const std::string&)
{
    note("configure");
}

Task<std::optional<SignedInUser>> GoogleSignIn::signIn()
{
    note("sign in");
    co_await nextFrame();
    co_return user;
}

Task<bool> CloudAuthentication::checkDependencies()
{
    note("check dependencies");
    co_await nextFrame();
    co_return usable;
}

Task<std::optional<SignedInUser>> CloudAuthentication::signIn(std::string)
{
    note("sign in");
    co_await nextFrame();
    // Remembered for token() and currentUser() until signOut(). An empty user replaces an earlier
    // one too.
    signedIn = user;
    co_return signedIn;
}

Task<std::string> CloudAuthentication::token()
{
    co_await nextFrame();
    co_return signedIn ? signedIn->token : "";
}

void CloudAuthentication::signOut()
{
    note("sign out");
    signedIn.reset();
}

}
