using Engine;
using Engine.Input;
using Halvane.Pilot;
using Microsoft.Data.Sqlite;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.UI;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

/// <summary>A player who does only what a lesson shows, and closes the game again and again, each time one step later.</summary>
public class InterruptedLessonTests : GameTest
{
    const string OthersDone =
        """
        profile = json_set(profile, '$.completedTutorials',
            json('["firstRaid","firstGrowth","firstRoom","firstVault","openVault","firstJourney","firstFlight","leagues","visitors",
                "pikemen","firstTrap","boost_purchase"]'))
        """;

    protected override bool HasLessons => true;

    [Theory]
    [InlineData("firstRaid", "", 5)]
    [InlineData("firstGrowth", "'$.playerCards[0].count', 3", 4)]
    [InlineData("firstRoom", "'$.level', 2, '$.playerCards[0].count', 1", 4)]
    [InlineData("firstTrap", "'$.level', 3", 5)]
    [InlineData("firstVault", """'$.vaults', json('[{"id":"won","type":1,"tier":2,"state":1,"slot":2}]')""", 3)]
    [InlineData("openVault", """'$.vaults', json('[{"id":"won","type":1,"tier":2,"state":3}]')""", 1)]
    [InlineData("boost_purchase", "'$.level', 4", 4)]
    public void WhoClosesTheGameAtAnyStepOfALessonCanGoOnWithIt(string lesson, string belongings, int steps)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        End();
        Change($"{OthersDone.Replace($"\"{lesson}\"", "\"none\"")}");
        if (belongings != "") Change($"profile = json_set(profile, {belongings})");
        Start();
        for (var closedAfter = 0; Begins() && closedAfter <= steps; closedAfter++)
        {
            for (var step = 0; step < closedAfter; step++) Follow();
            End();
            Start();
        }
        if (FTUEComponent.Instance!.HasActiveTutorial)
        {
            GameMenu.Instance!.GetLayout<TutorialSkipWidget>().skipButton.Clicked.Send();
            PlayUntil(() => !FTUEComponent.Instance.HasActiveTutorial, "The end of the lesson");
        }
        PlayUntil(() => KVPStore.Instance[KVPStore.KeyInputBlockerRefCount] is null or 0, "Free hands");
    }

    /// <summary>Once the player has done what a lesson wants, it doesn't come again.</summary>
    bool Begins()
    {
        PlayUntil(() => Menu.Screen is YourFortressScreen, "Home");
        for (var frame = 0; frame < 60 && !FTUEComponent.Instance!.HasActiveTutorial; frame++) Host.Frame(1 / 30f);
        return FTUEComponent.Instance!.HasActiveTutorial;
    }

    void Change(string what)
    {
        using var house = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "house.db")};Pooling=False");
        house.Open();
        using var command = house.CreateCommand();
        command.CommandText = $"UPDATE player SET {what}";
        command.ExecuteNonQuery();
    }

    static void Follow()
    {
        var hand = new Hand();
        List<InputEvent> happened = [];
        foreach (var _ in Guidance.Follow(hand, "20"))
        {
            hand.Tell(happened);
            Host.Frame(1 / 30f, [.. happened]);
            happened.Clear();
        }
    }
}
