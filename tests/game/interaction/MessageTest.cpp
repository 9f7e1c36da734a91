/*
 * Checks that a message keeps one element of a kind, the newest, and hands out copies.
 */
#include "game/interaction/BaseInteractionInfo.h"
#include <gtest/gtest.h>

namespace interaction {

TEST(Message, TellsTheNewestOfEachKind)
{
    BaseInteractionInfo info(nullptr, "Regeneration", nullptr);
    info.AddElement(DamagePowerInfoElement{7});
    info.AddElement(ArmorDamageInfoElement{0.5f, InteractionBodyPart::All});
    info.AddElement(DamagePowerInfoElement{3});
    EXPECT_EQ(info.GetElement<DamagePowerInfoElement>().Power, 3);
    EXPECT_EQ(info.GetElement<ArmorDamageInfoElement>().ArmorDamageFactor, 0.5f) << "others stay";
    EXPECT_FALSE(info.HasElement<ExplosionInfoElement>());

    // It starts with 2, so that the 0 below proves it was overwritten although nothing was found.
    // GetElement() throws in the same case, so it suits elements that must be there.
    CritInfoElement crit{2};
    EXPECT_FALSE(info.TryGetElement(crit));
    EXPECT_EQ(crit.DamageFactor, 0) << "what was in it is gone";
    EXPECT_THROW(info.GetElement<CritInfoElement>(), std::out_of_range);

    // What was read is a copy.
    DamagePowerInfoElement power;
    EXPECT_TRUE(info.TryGetElement(power));
    power.Power = 100;
    EXPECT_EQ(info.GetElement<DamagePowerInfoElement>().Power, 3);
}

}
