/*
 * Checks which reminders are planned when the player leaves the game. A Calendar takes the place
 * of Reminders.Current and keeps the last list given to Plan; sending true through Host.Paused is
 * leaving, false is coming back, which has to empty the list.
 */
using TolmCommon.Core;
using ZarnClient;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class NotificationTests : GameTest
{
    sealed class Calendar : Reminders
    {
        public IReadOnlyList<Reminder> Planned { get; private set; } = [];
        public override void Plan(IReadOnlyList<Reminder> reminders) => Planned = reminders;
    }

    readonly Calendar calendar = new();

    /// <summary>
    /// The calendar has to be in place before the game starts, and End puts the usual one back only
    /// after the game has ended, since Current is shared by all tests.
    /// </summary>
    protected override void Start()
    {
        Reminders.Current = calendar;
        base.Start();
    }

    protected override void End()
    {
        base.End();
        Reminders.Current = new();
    }

    /// <summary>
    /// Hours are rounded because the clock may move on between planning and checking. Reminders
    /// about missions are left out here; the last test looks for them in the calendar itself.
    /// </summary>
    IEnumerable<(NotificationType, int Hours)> Planned => calendar.Planned
        .Select(reminder => ((NotificationType)reminder.Id, (int)Math.Round((reminder.Due - Clock.UtcNow).TotalHours)))
        .Where(reminder => reminder.Item1 != NotificationType.MissionsAvailable);

    [Fact]
    public void WhoeverLeavesIsRemindedOfHisVaultsUntilHeComesBack()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The hold");
        var vaults = LocalPlayer.LocalProfile.Vaults;
        Engine.Host.Paused.Send(true);
        Assert.Equal([(NotificationType.FreeVault, 4), (NotificationType.VaultReminder, 28)], Planned);
        Engine.Host.Paused.Send(false);
        Assert.Empty(Planned);

        vaults.RemoveAll(vault => vault.State == VaultState.Unlocking);
        vaults.Add(new() { Id = "won", Type = VaultType.Raid, Tier = 2, State = VaultState.Locked, UnlockDuration = 3600 });
        Engine.Host.Paused.Send(true);
        // With nothing unlocking, the locked vault is recalled at once: 0 means within half an
        // hour, not after its 3600 seconds.
        Assert.Equal([(NotificationType.ForgotVaultUnlock, 0)], Planned);
    }

    [Fact]
    public void WhoeverHasErrandsIsToldWhenThereAreNewOnes()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The hold");
        LocalPlayer.LocalProfile.MissionsPlus.Add(new() { MissionId = 101, Completed = true });
        Engine.Host.Paused.Send(true);
        var news = Assert.Single(calendar.Planned, reminder => reminder.Id == (int)NotificationType.MissionsAvailable);
        Assert.InRange(news.Due - Clock.UtcNow, TimeSpan.Zero, TimeSpan.FromDays(1));
    }
}
