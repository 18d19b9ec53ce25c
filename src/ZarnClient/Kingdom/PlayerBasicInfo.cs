using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>Who lives in a fortress on the kingdom map, and the shield around it.</summary>
public sealed class PlayerBasicInfo : MapLabel
{
    public required FluidText nameText, playerLevelText, briefLevelText;

    /// <summary>The plate with the name, and what hangs over the player's own fortress instead.</summary>
    public required SceneObject plate, own;

    public Vector3 plateOffset, ownOffset;

    public required SceneObject shieldVFXTemplate;

    /// <summary>Leads to the walls, when they need the player or could be higher.</summary>
    public required FluidButton care;

    Building fortress = null!;
    SceneObject? shield;
    double shieldedUntil;

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    bool IsOwn => fortress.OwnerId == Player.PlayerId;

    public void SetFortressData(Building record, KingdomMapBuilding building)
    {
        fortress = record;
        nameOffset = IsOwn ? ownOffset : plateOffset;
        plate.SetActive(!IsOwn);
        own.SetActive(IsOwn);
        care.SceneObject.SetActive(NeedsCare());
        nameText.Text = fortress.Name ?? "";
        playerLevelText.Text = briefLevelText.Text = $"{fortress.Lvl}";
        var shielded = fortress.GetBuildingShielded().TotalSeconds;
        (shield, shieldedUntil) = (shielded > 0 ? Templates.Copy(shieldVFXTemplate, building.Effects) : null, GameTime.Now + shielded);
        building.ShieldedVFXInstance = shield;
    }

    protected override void OnWake() => care.Clicked.Add(() =>
    {
        if (Menu.Screen is not KingdomMapScreen) return;
        Menu.Open<KingdomObjectQuery>().SetRepairData(fortress, KingdomMapHelper.MapDataHandler?.GetHexData(GridPos)?.Irp, GridPos);
    });

    protected override void OnEnable() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, () =>
    {
        if (fortress is not null) care.SceneObject.SetActive(NeedsCare());
    });

    protected override void OnUpdate()
    {
        if (GameTime.Now >= shieldedUntil) shield?.SetActive(false);
    }

    /// <summary>The walls of friends only when they are badly hit; the player's own also as soon as he can pay for higher ones.</summary>
    bool NeedsCare()
    {
        if (!IsOwn && !Player.CompareGuilds(fortress.GldHash)) return false;
        var own = IsOwn ? Player.KingdomMap?.FortressInfo : null;
        var (level, health) = (own?.FortressLevel ?? fortress.FortLvl, own?.FortressHealth ?? fortress.FortHlth ?? 0);
        return health * 2 < Tables.Walls[level].Health
            || own is not null && Player.StoneUnlocked && level < Player.Level && Player.Stone >= Tables.Walls.Find(level + 1)?.Cost;
    }
}
