using ZarnCore;

namespace Core.Tests.Battle;

public class CombatRandomTests
{
    /// <summary>Recorded battles need the same numbers that a seeded <see cref="Random"/> returns.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(-7)]
    [InlineData(int.MinValue)]
    public void DrawsTheNumbersThatRecordedBattlesCountOn(int seed)
    {
        var (random, expected) = (new CombatRandom(seed), new Random(seed));
        for (var bound = 1; bound < 500; bound++)
            Assert.Equal((expected.Next(bound), expected.Next(3, bound + 3)), (random.Next(bound), random.Next(3, bound + 3)));
    }
}
