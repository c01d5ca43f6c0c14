#pragma once

#include "engine/core/object.h"

#include <string>

namespace quarrytide {

// What the console's pages ask of the program: its end, and values that outlive it. Absent keys read as "" and 0.
class IAppManager : public virtual Object {
public:
    virtual void stopApp() = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual std::string GetString(const std::string& key) = 0;
    virtual void SetInt(const std::string& key, int value) = 0;
    virtual int GetInt(const std::string& key) = 0;
};

}
