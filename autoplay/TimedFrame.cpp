/*
 * Measures the processor time of this thread around a frame. Begin sets the start; Step takes the
 * frame, returns the milliseconds since then and forgets the start, so a Step without a Begin
 * starts its own measurement.
 */
#include "autoplay/TimedFrame.h"

#include <time.h>

#include "engine/app/Application.h"
#include "engine/draw/Camera.h"

namespace Game {
namespace {

double ProcessorMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
}

}  // namespace

void TimedFrame::Begin() { start_ = ProcessorMs(); }

double TimedFrame::Step(float seconds) {
    if (!start_) Begin();
    Engine::Application::Step(seconds);
    double spent = ProcessorMs() - *start_;
    start_.reset();
    return spent;
}

std::size_t TimedFrame::DrawCalls() {
    Engine::DrawList::Get().Build(Engine::Camera::View(), frame_);
    return frame_.batches.size();
}

}  // namespace Game
