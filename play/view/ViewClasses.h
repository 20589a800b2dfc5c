#pragma once

namespace View::Play {

// Makes the views of the board known to their templates. Called at start.
void RegisterViewClasses();

}  // namespace View::Play
