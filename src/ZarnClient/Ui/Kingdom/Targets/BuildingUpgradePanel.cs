/*
 * Shows the level of the player's own walls and sells the next one for stone. SetUpgradeDisplay
 * looks up the row after the current level in Tables.Walls, then shows either the button with its
 * price or a text that says why the walls can't grow. Upgrade sends the request and plays sound
 * and effect, but leaves the texts alone; they change with the next call of SetUpgradeDisplay.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Raises the walls around the player's fortress, never above his own level.</summary>
public sealed class BuildingUpgradePanel : Component
{
    public required FluidText upgradeLevelText, upgradeHealthText, maxUpgradeTooltip;
    public required UpgradeButton upgradeButton;
    public required ParticleSystem upgradeVFX;

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static int Level => Player.KingdomMap!.FortressInfo!.FortressLevel;

    public void SetUpgradeDisplay()
    {
        var (texts, level, next) = (StringTableComponent.Instance!, Level, Tables.Walls.Find(Level + 1));
        // Walls of level 4 can grow for a player of level 5, but not for one of level 4, nor while
        // stone is locked.
        var (isHighest, canGrow) = (next is null, level < Player.Level && Player.StoneUnlocked);
        SceneObject.SetActive(true);
        upgradeLevelText.Text = texts.LocalizeFormat("$TEXT_KINGDOMS_FORTRESS_LEVEL", level);
        // At the highest level next is null, which makes the whole difference null and the gain 0,
        // so the health text stays empty.
        var gain = next?.Health - Tables.Walls[level].Health ?? 0;
        upgradeHealthText.Text = gain > 0 ? texts.LocalizeFormat("$TEXT_KINGDOMS_FORTRESS_HEALTH_UPGRADE", gain) : "";
        maxUpgradeTooltip.Text = isHighest ? "$TEXT_KINGDOMS_MAXED_FORTRESS_LEVEL"
            : !Player.StoneUnlocked
                ? texts.LocalizeFormat("$TEXT_STONE_LOCKED_TOOLTIP", Tuning.Unlocks.Stone)
            : !canGrow ? "$TEXT_KINGDOMS_FORTRESS_LEVEL_REACH_PLAYER"
            : "";
        maxUpgradeTooltip.SceneObject.SetActive(isHighest || !canGrow);
        upgradeButton.SceneObject.SetActive(!isHighest && canGrow);
        if (next is not null) upgradeButton.SetData(next.Cost, Player.Stone >= next.Cost, RewardType.Stone);
    }

    protected override void OnWake()
    {
        (upgradeButton.Title, upgradeButton.SpriteNumber) =
            ("$BTN_UPGRADE", SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone));
        upgradeButton.Clicked.Add(Upgrade);
    }

    async void Upgrade()
    {
        // The button is hidden at the highest level, so a row for the next level exists here.
        var cost = Tables.Walls[Level + 1].Cost;
        var answer = await House.WhileHandsAreTied(service => service.UpgradeKingdomMapFortress(
            Player.CalculateExpectedCosts(RewardType.Stone, cost)));
        if (answer.BaseResponse.HasErrors) return;
        KingdomFortressUpgrade.SendMessage(Level, cost);
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.CardUpgrade);
        if (IsRunning) upgradeVFX.Play();
    }
}
