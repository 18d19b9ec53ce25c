/*
 * Fills the window for a fortress whose walls the player can repair. InitRepair first shows the
 * health known from the map, then passes on the owner's profile: at once if it is the player's
 * own, otherwise after asking the service. Both ways end in Show, which runs again after a repair
 * and, for his own fortress, when his profile is updated.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>The player's own fortress, or that of somebody in his guild. Its walls can be repaired, and his own also raised.</summary>
public sealed class RepairQuery : Component
{
    public required TargetPanels panels;

    /// <summary>Explains what stone is for.</summary>
    public required FluidButton infoButton;

    /// <summary>What belongs only to the player's own fortress.</summary>
    public required SceneObject fortressButtonsGroup;

    string ownerId = "";
    PlayerProfile? owner;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    public async void InitRepair(Building fortress, List<KingdomRaidParty>? inboundRaids)
    {
        SceneObject.SetActive(true);
        ownerId = fortress.OwnerId!;
        fortressButtonsGroup.SetActive(ownerId == Player.PlayerId);
        panels.Others.Show(inboundRaids);
        panels.Health.Show((int)(fortress.FortHlth ?? 0), fortress.FortLvl);
        if (ownerId == Player.PlayerId) Show(Player);
        else OnAnswer(await House.Service.GetKingdomPlayerProfile(ownerId));
    }

    protected override void OnWake()
    {
        infoButton.Clicked.Add(ExplainStone);
        // The repair has written the new health into the walls of this same profile, so showing it
        // again is enough. The panel gets its walls from Show, which sets the owner first.
        panels.Repair.Repaired.AddListener(() => Show(owner!));
    }

    protected override void OnEnable() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, () =>
    {
        if (ownerId == Player.PlayerId) Show(Player);
    });

    void OnAnswer(GetAnyPlayerProfileResponse answer)
    {
        // The window may be closed or about another fortress by now; comparing the ids drops an
        // answer that came too late.
        if (IsRunning && answer is { BaseResponse.HasErrors: false, PlayerProfile: { } owner } && owner.PlayerId == ownerId) Show(owner);
    }

    static void ExplainStone() => Menu.Open<StoneLoopDialog>();

    void Show(PlayerProfile owner)
    {
        this.owner = owner;
        if (owner.KingdomMap?.FortressInfo is not { } walls) return;
        panels.Header.ShowGuild(owner.Guild);
        // The bar moves from the value it shows now, such as the one from the map, instead of
        // jumping.
        panels.Health.AnimateFill(walls.FortressHealth, walls.FortressLevel);
        panels.Towers.SetDamage(CoreUtilities.GetTurretDamage(owner, BackendManager.UtcNowServerAdjustedTs));
        panels.Repair.UpdateRepairPanel(walls, ownerId);
        // The upgrade panel reads the local player's profile, so it would show the wrong walls for
        // anybody else's fortress.
        if (ownerId != Player.PlayerId) return;
        panels.Upgrade.SetUpgradeDisplay();
        CTAHelperKingdoms.Instance?.MarkWallsAsSeen(walls);
    }
}
