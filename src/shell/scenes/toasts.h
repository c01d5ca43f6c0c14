#pragma once

#include "engine/audio/audio.h"
#include "engine/core/vector.h"
#include "engine/draw/picture.h"

#include <string>

namespace quarrytide {

enum class DisplayMode {
    OneAtTime = 0, // dropped while another one of its kind is on the screen
    Multiple = 1
};

// A short text that rises over the scene and fades.
struct ToastConfig {
    std::string text;
    Own<Picture> sprite; // may be none
    DisplayMode displayMode = DisplayMode::OneAtTime;
    int depth = 0; // The depth of the scene or pop-up that the toast belongs to.
};

// The same at a place of the board.
struct LocalToastConfig {
    enum class LocalToastType { MergeBonus = 0, ImageWithMessage = 1 };
    std::string text;
    Own<Picture> sprite;
    Vector3 toastPosition;
    AudioClip audioClip;
    LocalToastType localToastType = LocalToastType::MergeBonus;
    int depth = 0;
};

class IToastViewer : public virtual Object {
public:
    virtual void showToast(const ToastConfig& toastConfig) = 0;
};

class ILocalToastViewer : public virtual Object {
public:
    virtual void showToast(const LocalToastConfig& toastConfig, float delay) = 0; // The delay is in seconds.
};

}
