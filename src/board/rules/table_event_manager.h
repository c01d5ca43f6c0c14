#pragma once

#include "board/rules/table_event.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// The one channel for the events of both boards. Board code fires them through ControllersExtensions, which adds the
// id of the running board.
class TableEventManager : public Manager<TableEventManager> {
public:
    Subject<TableEvent> tableEvent;

    void init() override { }
    void fireEvent(const TableEvent& newEvent) { tableEvent.emit(newEvent); }
};

}
