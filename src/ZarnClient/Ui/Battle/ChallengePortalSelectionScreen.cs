/*
 * Lets the player pick a portal and start the challenge that CombatMetadataComponent holds. The
 * choice lives in PortalPlacementRegister: toggles write it there, and PortalSelectedEvent brings
 * it back to OnPortalSelected, which marks the matching button and enables the start. Opening the
 * screen selects the first open portal and fills one ChallengeWaveInfo per wave, which in turn
 * fills one WaveVisitor per group of attackers.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Shows the waves of attackers of a challenge and its reward. The player chooses the portal for them.</summary>
public sealed class ChallengePortalSelectionScreen : GameScreen
{
    public required FluidText titleText, descriptionText, rewardText, bonusText;
    public required BonusVault bonusVault;
    public required PortalButton[] portals;
    public required FluidButton startButton, exitButton;
    public required Transform waveInfoParent;
    public required FluidViewPool<ChallengeWaveInfo> waveInfoPool;

    static PortalPlacementRegister Register => PortalPlacementRegister.Instance;

    /// <summary>The portals at which the challenge hasn't been won yet.</summary>
    public static IEnumerable<int> OpenPortals =>
        Enumerable.Range(0, Register.Count)
            .Where(portal => Register.PortalByIndex(portal)!.Enabled && !LocalPlayer.LocalProfile.HasHeldPortal(portal));

    /// <summary>
    /// Only a toggle going on writes to the register. The one going off at the same time must not,
    /// or it could overwrite the new choice. A button without a portal changes nothing.
    /// </summary>
    protected override void InitViews()
    {
        startButton.Clicked.Add(Start);
        exitButton.Clicked.Add(Leave);
        foreach (var portal in portals) portal.toggle.Changed.Add(on =>
        {
            if (on && portal.Portal is { } chosen) Register.SelectedPortal = chosen;
        });
    }

    protected override void OnPush()
    {
        base.OnPush();
        // Listens before the first selection is made below, so that an event sent by it is not
        // missed.
        PortalSelectedEvent.AddListener(this, OnPortalSelected);
        for (var i = 0; i < portals.Length; i++)
            portals[i].Show(Register.PortalByIndex(i), isClosed: LocalPlayer.LocalProfile.HasHeldPortal(i));
        // With no open portal this is -1, because the usual default of 0 would be the index of a
        // real portal.
        Register.SelectedPortalIndex = OpenPortals.FirstOrDefault(-1);

        var challenge = CombatMetadataComponent.Instance!.Challenge!;
        titleText.Text = challenge.Title;
        descriptionText.Text = "$GODDESS_CHLG_DESC";
        // The reward grows with the player: with a base of 100 and 10 per level, level 5 reads
        // +150.
        var rewardForLevel = Tuning.Game.ChallengeRewardPerPlayerLevel * LocalPlayer.LocalProfile.Level;
        rewardText.Text = $"+{Tuning.Game.ChallengeReward + rewardForLevel}";
        bonusText.Text = $"+{Tuning.Game.BonusPointsPerChallenge}";
        bonusVault.Init(BonusVault.BonusVaultTier.Goddess);
        waveInfoPool.ReleaseAll();
        for (var wave = 0; wave < challenge.WaveCount; wave++)
            waveInfoPool.Acquire(waveInfoParent, row => row.SetData(challenge, wave));
    }

    protected override bool OnBackButtonPressed()
    {
        if (!RoomSelectionComponent.LetGo()) Leave();
        return true;
    }

    /// <summary>Also called when the portal was touched in the world.</summary>
    void OnPortalSelected(IPortal? portal)
    {
        // A null portal matches no button, not even one that has no portal itself, and leaves the
        // start disabled.
        if (Array.Find(portals, button => portal is not null && button.Portal == portal) is { } chosen) chosen.toggle.IsOn = true;
        startButton.Interactable = portal is not null;
    }

    static void Start() => GameModeStateMachineContainer.SetNextState(typeof(GameModeDefenseLoadingState));
    static void Leave() => CombatExitEventFinishBattle.SendMessage();
}

/// <summary>The attackers of one wave. Its height follows from their number.</summary>
public sealed class ChallengeWaveInfo : Component
{
    public required FluidText title;
    public required GridLayoutGroup grid;
    public required FluidViewPool<WaveVisitor> visitors;

    public void SetData(ChallengeRow challenge, int wave)
    {
        // Wave numbers count from 0, and the range excludes its end, so a troop that spawns at
        // WaveEnd is not listed here. The first wave begins at turn 0 whatever WaveStart says.
        var (from, to) = (wave == 0 ? 0 : challenge.WaveStart(wave), challenge.WaveEnd(wave));
        var troops = Array.FindAll(challenge.Entries, entry => entry.SpawnTurn >= from && entry.SpawnTurn < to);
        title.Text = StringTableComponent.Instance!.LocalizeFormat("$GODDESS_CHALLENGE_WAVE", wave + 1);
        visitors.ReleaseAll();
        foreach (var troop in troops) visitors.Acquire(grid.Transform, visitor => visitor.SetData(troop));
        // Rounds up, and an empty wave still gets one line. With 3 columns, 7 troops give (7 + 2)
        // / 3 = 3 lines.
        var lines = Math.Max(1, (troops.Length + grid.ConstraintCount - 1) / grid.ConstraintCount);
        // Lines have one gap fewer than their number, hence the last subtraction: 3 lines of 50
        // with gaps of 10 and a padding of 20 give 20 + 180 - 10 = 190.
        RectTransform.SetSize(1, grid.Padding.Vertical + lines * (grid.CellSize.Y + grid.Spacing.Y) - grid.Spacing.Y);
    }
}

/// <summary>A group of the same attackers.</summary>
public sealed class WaveVisitor : Component
{
    public required FluidImage picture;
    public required FluidText count;

    public void SetData(ChallengeEntry troop)
    {
        picture.Sprite = Sprites.Find("portraits/" + Tables.Characters[troop.CombatantId].Look.Picture);
        count.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_COUNT", troop.Count);
    }
}
