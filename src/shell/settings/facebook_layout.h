#pragma once

namespace quarrytide {

// The looks of a pop-up that has something to do with the social log-in. The members' names are the ids of the states.
enum class FacebookLayout {
    WithFacebookСonnected = 0, // The "С" is a Cyrillic letter.
    NoFacebook = 1,
    WithFacebook = 2,
    NoFacebookOrRate = 3,
};

}
