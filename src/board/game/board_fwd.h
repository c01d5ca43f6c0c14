#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// The names that the headers of a running board pass around without looking inside.

class CellContentRenderer;
class ISubjectContext;
class MergeAnimationsLogic;
class MergeGameRunner;
class MergeMechanics;
class MergeRules;
class TableContentRenderer;
struct MergeCell;
struct MergeCellContent;
struct MergeItem;
struct MergeMoveResult;
struct MergeTable;
enum class MoveType;
enum class PendingActionMode;
enum class RefererCategory;

}
