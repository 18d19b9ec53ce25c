/*
 * Returns a fixed health unchanged, and otherwise grows it by a tuned percentage, with a separate
 * rate for heroes.
 */
namespace ZarnCore;

static class HealthProgression
{
    public static int At(int level, int health, bool isFixed, bool likeHeroes) =>
        isFixed ? health : CombatUtilities.GetPercentageGrowth(health, PercentPerLevel(likeHeroes), level);

    static int PercentPerLevel(bool likeHeroes) => likeHeroes ? Tuning.Game.HeroHealthPercentPerLevel : Tuning.Game.HealthPercentPerLevel;
}
