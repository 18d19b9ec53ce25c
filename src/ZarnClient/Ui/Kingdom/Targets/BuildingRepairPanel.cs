/*
 * Sells back lost wall health for stone, either a tenth of the full health or all that is missing.
 * UpdateRepairPanel has to supply the walls first, because the amounts and prices on both buttons
 * are computed from them. A click sends the request, writes the health from the answer into the
 * same FortressInfo and raises Repaired, so that a listener can draw the walls again.
 */
using Engine;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Repairs a part of the walls, or all that is broken, for stone.</summary>
public sealed class BuildingRepairPanel : Component
{
    const int PartOfWalls = 10;

    public required UpgradeButton repairButton, repairFullButton;

    FortressInfo? walls;
    string owner = "";

    public BaseEvent Repaired { get; } = new();

    static int StonePerHealth => Tuning.Kingdom.StonePerHealth;
    static PlayerProfile Player => LocalPlayer.LocalProfile;

    int FullHealth => Tables.Walls[walls!.FortressLevel].Health;
    int Missing => Math.Max(0, FullHealth - walls!.FortressHealth);
    /// <summary>
    /// With 1000 full health and 950 left, 50 is missing and the part is 50, not 100. It then
    /// equals the full repair, and UpdateRepairPanel hides the partial button.
    /// </summary>
    int Part => Math.Min(Missing, FullHealth / PartOfWalls);

    public void UpdateRepairPanel(FortressInfo walls, string ownerId)
    {
        (this.walls, owner) = (walls, ownerId);
        SceneObject.SetActive(Missing > 0 && StonePerHealth > 0);
        repairButton.SceneObject.SetActive(Part < Missing);
        Show(repairButton, Part);
        Show(repairFullButton, Missing);
    }

    protected override void OnWake()
    {
        (repairButton.Title, repairFullButton.Title) = ("$BTN_REPAIR", "$BTN_REPAIR_FULL");
        repairButton.SpriteNumber = repairFullButton.SpriteNumber = SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone);
        repairButton.Clicked.Add(() => Repair(Part));
        repairFullButton.Clicked.Add(() => Repair(Missing));
    }

    static void Show(UpgradeButton button, int health) =>
        button.SetData(health * StonePerHealth, Player.Stone >= health * StonePerHealth, RewardType.Stone);

    async void Repair(int health)
    {
        // Taken before the wait, because UpdateRepairPanel can put other walls into the fields
        // until the answer comes.
        var (repaired, repairedOwner, before) = (walls!, owner, walls!.FortressHealth);
        var answer = await House.WhileHandsAreTied(service => service.HealKingdomMapFortress(
            repaired.MapId, repaired.X, repaired.Y, health, Player.CalculateExpectedCosts(RewardType.Stone, health * StonePerHealth)));
        if (answer.BaseResponse.HasErrors) return;
        TelemetryRepairFortress.SendMessage(before, health, health * StonePerHealth, repairedOwner);
        // The stone is spent and reported by now, even if the panel has been destroyed meanwhile.
        if (!this.IsAlive()) return;
        repaired.FortressHealth = answer.NewFortressHealth;
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.BuildModePlaceRoom);
        RequestMapData.SendMessage(repaired.X, repaired.Y, repaired.X, repaired.Y);
        Repaired.SendMessage();
    }
}
