using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>What the window beside a target can tell. Each kind of target shows its own part of it.</summary>
public sealed class TargetPanels
{
    public required BuildingHeaderInfo Header { get; init; }
    public required BuildingTravelInfo Travel { get; init; }
    public required BuildingHealthMeter Health { get; init; }
    public required BuildingLootInfo Loot { get; init; }
    public required BuildingHealthMod Towers { get; init; }
    public required IncomingAttackers Others { get; init; }
    public required BuildingRepairPanel Repair { get; init; }
    public required BuildingUpgradePanel Upgrade { get; init; }
    public required CardPictureRow Heroes { get; init; }

    public void HideAll()
    {
        foreach (var panel in (Component[])[Travel, Health, Loot, Towers, Others, Repair, Upgrade, Heroes])
            panel.SceneObject.SetActive(false);
        Header.ShowGuild(null);
        Loot.Clear();
    }
}

/// <summary>Who the window is about.</summary>
public sealed class BuildingHeaderInfo : Component
{
    public required FluidImage face;
    public required FluidText title, level, guildName, shieldedText;
    public required SceneObject guild;
    public required GuildBannerItem banner;

    /// <summary>By the clock of the service, in milliseconds. None for targets that are never protected.</summary>
    long? shieldExpireTime;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    public void Init(Building fortress)
    {
        var title = fortress.OwnerId == Player.PlayerId ? "$KINGDOM_QUERY_TITLE_MYFORT" : fortress.Name;
        Show(title, CardLooks.Avatar(Tables.Avatars.Find(fortress.AvId)?.Texture ?? ""), fortress.Lvl);
        shieldExpireTime = fortress.ShieldedUntilTs;
    }

    public void Init(Outpost outpost) => Show(
        Tables.MapPlaces[outpost.Type.ToString()].Name,
        CardLooks.Avatar(Tables.Avatars.Find(outpost.AvId)?.Texture ?? ""), outpost.Lvl);

    /// <summary>The player's own parties are numbered, those of others named after their owner.</summary>
    public void InitRaidParty(string raidId, string owner)
    {
        var (texts, own) = (StringTableComponent.Instance!, Player.KingdomMap?.RaidParties?.FindIndex(party => party.Id == raidId) ?? -1);
        Show(
            own >= 0
                ? texts.LocalizeFormat("$KINGDOM_QUERY_TITLE_AIRSHIP", own + 1)
                : texts.LocalizeFormat("$KINGDOM_QUERY_TITLE_AIRSHIP_OTHER_PLAYER", owner),
            own >= 0 ? CardLooks.Avatar(Player.Avatar ?? "") : Sprites.Find("icons/kite"), null);
    }

    public void ShowGuild(Guild? of)
    {
        guild.SetActive(of is not null);
        guildName.Text = of?.Name ?? "";
        banner.SetData(of?.Banner);
    }

    protected override void OnUpdate()
    {
        var left = shieldExpireTime is { } until
            ? BackendManager.ServerTimestampToDateTime(until) - BackendManager.UtcNowServerAdjusted
            : TimeSpan.Zero;
        shieldedText.SceneObject.SetActive(left > TimeSpan.Zero);
        if (left > TimeSpan.Zero)
            shieldedText.Text = StringTableComponent.Instance!.LocalizeFormat(
                "$TEXT_KINGDOMS_PLAYER_SHIELDED", Utility.FormatTimerText(left, animating: true));
    }

    void Show(string? name, Sprite? picture, int? number)
    {
        (title.Text, face.Sprite, shieldExpireTime) = (name ?? "", picture, null);
        level.Text = $"{number}";
        SceneObject.SetActive(number is not null);
    }
}

/// <summary>How far away the target is.</summary>
public sealed class BuildingTravelInfo : Component
{
    public required FluidText travelTimeText, coordsText;

    public TimeSpan TravelTime { get; private set; }

    public void SetPosition(Int2 hex) => coordsText.Text = KingdomMapHelper.NameOf(hex);

    /// <summary>The time follows when the service has answered.</summary>
    public void Init()
    {
        SceneObject.SetActive(true);
        travelTimeText.Text = "...";
    }

    public void HandleResponse(KingdomLocationQueryResponse answer)
    {
        if (answer.TravelTime is not { } seconds) return;
        TravelTime = TimeSpan.FromSeconds(seconds + KingdomMapHelper.TravelTimeErrorMargin);
        travelTimeText.Text = Utility.FormatTimerText(TravelTime, animating: true);
    }
}

/// <summary>The health that is left of a fortress's walls, and what a raid would take from them.</summary>
public sealed class BuildingHealthMeter : Component
{
    const float AnimationTime = 1;

    public required FluidText amountText, healthDamage;
    public required FluidImage fill;

    /// <summary>The part of the bar that a raid would take away.</summary>
    public required RectTransform lost;

    /// <summary>Tells what the damage is about.</summary>
    public required SceneObject damageLine;

    int health, full = 1;
    float shown;

    public void Show(int health, int level)
    {
        SceneObject.SetActive(true);
        (this.health, full) = (health, Tables.Walls.Find(level)?.Health ?? 1);
        shown = Share(health);
        SetUpEnemyDamage(0);
    }

    /// <summary>The bar rises to the new health.</summary>
    public void AnimateFill(int newHealth, int level)
    {
        var before = shown;
        Show(newHealth, level);
        shown = before;
    }

    public void SetUpEnemyDamage(int damage)
    {
        damageLine.SetActive(damage > 0);
        lost.SceneObject.SetActive(damage > 0);
        healthDamage.Text = $"-{damage.ToString("N0", StringTableComponent.CultureInfo)}";
        (lost.AnchorMin, lost.AnchorMax) = (new(Share(health - damage), 0), new(Share(health), 1));
        amountText.Text = health.ToString("N0", StringTableComponent.CultureInfo);
    }

    protected override void OnUpdate()
    {
        var (goal, step) = (Share(health), GameTime.Delta / AnimationTime);
        shown = shown < goal ? Math.Min(goal, shown + step) : Math.Max(goal, shown - step);
        fill.FillAmount = shown;
    }

    float Share(int of) => Math.Clamp((float)of / full, 0, 1);
}

/// <summary>What the buildings around a fortress take from each hero who comes to raid it.</summary>
public sealed class BuildingHealthMod : Component
{
    public required FluidText damageText;

    public void SetDamage(int? damage)
    {
        SceneObject.SetActive(damage > 0);
        damageText.Text = $"-{damage}";
    }
}
