#pragma once

#include <filesystem>
#include <functional>

// Each measures one thing and answers in the unit that Main.cpp prints beside its
// name. Comparisons run both sides in turn, so that a busy machine slows both.
namespace Bench {

double TweensMs();         // a frame with 10,000 running tweens and 1,000 sleeping routines
double PageBuildMs();      // a page of 300 nodes with 60 labels from its template
double PacksMs();          // reading the tables and the level file
double SaveMs();           // the save of a player of three years, until it and its flag are on the disk for good
double SaveWaitMs();       // ... and what a frame loses when it is written beside the game, as after a win
double PostUs();           // posting a message to 20 listeners
double EventUs();          // the largest report, from the game to the phone
double TraceUs();          // a shot traced on a full board, bounces included
double LevelsPerSecond();  // whole main levels without a window, the player's thinking included
double LogicStepMs();      // the longest single step of the rules in any of them
double SpritesRatio();     // 5,000 moving sprite nodes against the same quads written by hand
double BusyFrameMs();      // sixty bubbles of a full board burst: the longest frame, the renderer aside
double BusyDrawCalls();    // ... and the most draw calls
double CatchUpMs();        // the events of a player who comes back after a year
double MapFrameMs();       // the map of 2,000 levels is flung from end to end: the longest frame, the renderer aside
double MapDrawCalls();     // ... and the most draw calls
double HomeCpuS();         // processor time from the start of the process to the map of a long-time player
double FirstPictureS();    // from the start of the process until its first picture lies on the disk
double StartupCpuS();      // processor time until the first level stands, with every frame of the waits
double ShellMemoryMb();    // the most that the running shell held, software renderer included
double MemoryGrowthMb();   // from the 130th level in a row, by way of the map, to the 500th
double HomeMemoryMb();     // the most that a long-time player's game held on the map, software renderer included
double PageOpenMs();       // the longest frame in which any page opens for the first time, the renderer aside
double PageFrameMs();      // ... and the longest of any open page after that
double TourMemoryMb();     // the most that the game held while every page was opened
double PaintedFrameMs();   // a whole frame of the map, or of a full board, painted in software at 540 x 960

// The middle of many runs, in milliseconds.
double MiddleMs(int runs, const std::function<void()>& call);

// For what the game writes while it is measured: its data directory. Gone when the program ends.
std::filesystem::path Folder();

}  // namespace Bench
