#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class IElectorsController;
class IMergeTableController;
class MergeGameRunner;

// The controllers of a table, for a player who has logged in.
Own<IMergeTableController> tableOf(const std::string& tableId);
Own<IElectorsController> electorsOf(const std::string& tableId);

// A runner of the main island that has its working table and its orders controller, but no logics,
// features or view. A test adds the logics that it is about.
Own<MergeGameRunner> makeBareRunner();

}
