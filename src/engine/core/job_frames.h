#pragma once

namespace quarrytide::frame_steps {

// Each frame begins with it, ahead of everything that could begin a job. The results of such jobs come in a later one.
void startJobs();

}
