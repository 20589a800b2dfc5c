/*
 * Checks the static message hub: listeners are called in the order they were added, changes made
 * during a dispatch wait for the next one, and argument types must match those of the listeners
 * already there. The listeners append to one shared string, so its content shows who was called
 * and in which order.
 */
#include <gtest/gtest.h>

#include <string>

#include "core/message/Messager.h"

namespace Message {
namespace {

struct Listener {
    std::string* heard;
    char name;
    void Hear() { *heard += name; }
    // Swaps itself for Hear from inside a dispatch, so the list changes while it is being walked.
    void HearOnce() {
        *heard += name;
        Messager::Remove(MessageCmd::OnUpdate, this, &Listener::HearOnce);
        Messager::Add(MessageCmd::OnUpdate, this, &Listener::Hear);
    }
    void HearDays(int days) { *heard += std::to_string(days); }
};

class MessagerTest : public testing::Test {
protected:
    // The hub outlives the test, and its entries point at a and b, which die right after this
    // body.
    ~MessagerTest() override { Messager::Clear(); }
    std::string heard;
    Listener a{&heard, 'a'}, b{&heard, 'b'};
};

TEST_F(MessagerTest, CallsInOrderAndRemovesTheLastTwin) {
    Messager::Dispatch(MessageCmd::OnUpdate);
    Messager::Add(MessageCmd::OnUpdate, &a, &Listener::Hear);
    Messager::Add(MessageCmd::OnUpdate, &b, &Listener::Hear);
    Messager::Add(MessageCmd::OnUpdate, &a, &Listener::Hear);
    Messager::Dispatch(MessageCmd::OnUpdate);
    Messager::Remove(MessageCmd::OnUpdate, &a, &Listener::Hear);
    Messager::Dispatch(MessageCmd::OnUpdate);
    // Two rounds: a, b, a, then a, b once the later a is gone. Removing the first a instead would
    // give ababa.
    EXPECT_EQ(heard, "abaab");
}

TEST_F(MessagerTest, ChangesDuringADispatchCountFromTheNext) {
    Messager::Add(MessageCmd::OnUpdate, &a, &Listener::HearOnce);
    Messager::Dispatch(MessageCmd::OnUpdate);
    EXPECT_EQ(heard, "a");
    Messager::Dispatch(MessageCmd::OnUpdate);
    EXPECT_EQ(heard, "aa");
}

TEST_F(MessagerTest, RefusesOtherArgumentTypes) {
    Messager::Add(MessageCmd::OnCrossDay, &a, &Listener::HearDays);
    Messager::Dispatch(MessageCmd::OnCrossDay, 3);
    EXPECT_THROW(Messager::Dispatch(MessageCmd::OnCrossDay), TypeError);
    EXPECT_THROW(Messager::Dispatch(MessageCmd::OnCrossDay, 3.0f), TypeError);
    EXPECT_THROW(Messager::Add(MessageCmd::OnCrossDay, &a, &Listener::Hear), TypeError);
    EXPECT_EQ(heard, "3");

    Messager::Remove(MessageCmd::OnCrossDay, &a, &Listener::Hear);  // it is not there
    Messager::Remove(MessageCmd::OnCrossDay, &a, &Listener::HearDays);
    Messager::Add(MessageCmd::OnCrossDay, &a, &Listener::Hear);  // nobody is left who wants other types
    Messager::Dispatch(MessageCmd::OnCrossDay);
    EXPECT_EQ(heard, "3a");
}

}  // namespace
}  // namespace Message
