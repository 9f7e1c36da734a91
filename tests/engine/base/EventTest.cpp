/*
 * Checks that dead listeners don't pile up: after 1000 brief ones Count stays below eight, and the
 * living one still hears Raise once.
 */
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include <gtest/gtest.h>

using namespace engine;

TEST(Event, ListenersWhoAreGoneTakeNoRoom)
{
    struct Listener : Mortal
    {
        int heard = 0;
        void Hear() { heard++; }
    } one;
    Event<> event;
    event.Add(&one, &Listener::Hear);
    for (int i = 0; i < 1000; i++)
    {
        Listener brief;
        event.Add(&brief, &Listener::Hear);
    }
    EXPECT_LT(event.Count(), 8);
    event.Raise();
    EXPECT_EQ(one.heard, 1);
}
