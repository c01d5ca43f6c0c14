#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace quarrytide {

enum class LogLevel { Info, Warning, Error, Exception };

// The game's log. Lines may come from any thread; a sink sees one at a time. An exception line never throws.
void logInfo(std::string_view text);
void logWarning(std::string_view text);
void logError(std::string_view text);
void logException(std::string_view text);
void logException(const std::exception& error);
void logException(std::exception_ptr error);

std::string messageOf(const std::exception_ptr& error);

// Shows only the last four characters of a device id or a token.
std::string masked(std::string_view secret);

using LogSink = std::function<void(LogLevel, const std::string&)>;
int addLogSink(LogSink sink);
void removeLogSink(int id);
void logToTerminal(bool on); // Logging to the terminal is on by default.

}
