/*
 * Checks the encryption of stored texts against the openssl command line tool in both directions,
 * then covers salting, input that can't be deciphered, and the hash. The first test needs openssl
 * on the path, while the others rely on the class alone.
 */
#include "data/storage/crypto.h"
#include "kit/log_lines.h"

#include <gmock/gmock.h>

#include <array>
#include <cstdio>
#include <memory>

using namespace quarrytide;

// The input stands between single quotes in a shell command, so it must not contain one. Error
// output is dropped and a failing command gives an empty or wrong text, which the comparison
// catches. Output beyond 4096 bytes would be cut off.
static std::string openssl(const std::string& input, const std::string& options)
{
    const std::string command = "printf '%s' '" + input
        + "' | openssl enc -aes-256-cbc -md md5 -a -A -pass pass:secret " + options + " 2>/dev/null";
    const std::unique_ptr<FILE, int (*)(FILE*)> pipe(popen(command.c_str(), "r"), pclose);
    std::array<char, 4096> buffer{};
    return {buffer.data(), fread(buffer.data(), 1, buffer.size(), pipe.get())};
}

TEST(Crypto, SpeaksTheFormatOfOpenssl)
{
    const std::string text = "{\"coins\":12,\"name\":\"moss\"}";
    EXPECT_EQ(openssl(Crypto::encode(text, "secret"), "-d"), text);
    EXPECT_EQ(Crypto::decode(openssl(text, "-salt"), "secret"), text);
}

TEST(Crypto, EachTextIsSaltedAfresh)
{
    const std::string once = Crypto::encode("", "p"), again = Crypto::encode("", "p");
    EXPECT_NE(once, again);
    // Eight bytes of header, eight of salt and one padded block of 16 make 32 bytes, which are 44
    // characters in Base64.
    EXPECT_EQ(once.size(), 44u);
    EXPECT_EQ(Crypto::decode(once, "p"), "");
    EXPECT_EQ(Crypto::decode("AAAA" + once.substr(4), "p"), ""); // nobody looks at the first eight bytes
}

TEST(Crypto, WhatCantBeDecipheredIsNone)
{
    struct Case {
        std::string text;
        size_t logged;
    };
    const std::string good = Crypto::encode("a text of several blocks, to be sure", "right");
    // Text that decodes but is too short fails silently, while text that isn't Base64 logs one
    // error.
    for (const auto& [text, logged] :
        {Case{"", 0}, Case{"U2FsdGVkX18AAAAAAAAAAA==", 0} /* 16 bytes */, Case{"U2FsdGVkX18AAAAAAAAAAAAA", 0} /* 18 */,
            Case{"no base64!", 1}, Case{"QUJD=A==", 1}, Case{"QUJ", 1}}) {
        LogLines log;
        EXPECT_EQ(Crypto::decode(text, "right"), std::nullopt) << text;
        EXPECT_EQ(log.errors().size(), logged) << text;
    }
    // A wrong password can by chance leave valid padding and yield garbage instead of nullopt, so
    // only a difference is required.
    EXPECT_NE(Crypto::decode(good, "wrong"), Crypto::decode(good, "right"));
}

TEST(Crypto, HashesAreShort)
{
    // The SHA-1 digest of "abc" in Base64: 20 bytes, 28 characters.
    EXPECT_EQ(Crypto::hash64("abc"), "qZk+NkcGgWq6PiVxeFDCbJzQ2J0=");
}
