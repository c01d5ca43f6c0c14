#pragma once

namespace quarrytide::frame_steps {

// Counts the frame. It comes first in each, ahead of everything that could begin a job, because a job's result is
// delivered in a later frame than the one in which the job began.
void countJobFrame();

}
