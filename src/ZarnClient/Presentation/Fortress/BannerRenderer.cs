using Engine;
using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Fills the places for banners on rooms and walls: the banner of the owner's league, and the shield of his guild.</summary>
public static class BannerRenderer
{
    const string GuildBannerTemplate = "Template_WP_TowerShield",
        GuildBannerNode = "GuildRoomBanner",
        LeagueBannerNode = "LeagueRoomBanner";

    /// <summary>By league level, beginning with the first.</summary>
    public static readonly string[] Leagues = ["Bronze", "Silver", "Gold", "Jade", "Ruby", "Diamond", "Masters", "Champions"];

    /// <summary>The league of the owner of the fortress on the screen.</summary>
    public static int LeagueIndex
    {
        get
        {
            var level = FortressJSONSerialization.IsLocalPlayer
                ? FortressSkinningComponent.Instance?.DisplayedLeagueLevel
                : DefendingPlayer.Instance?.Profile?.LeagueLevel;
            return Math.Clamp(level - 1 ?? 0, 0, Leagues.Length - 1);
        }
    }

    static PlayerProfile? Owner =>
        FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;

    public static void CreateGuildAndLeagueBanners(SceneObject? thing)
    {
        foreach (var slot in Slots(thing, ""))
            if (slot.SceneObject.Name.Contains(LeagueBannerNode)) CreateLeagueBanner(slot);
            else if (slot.SceneObject.Name.Contains(GuildBannerNode)) CreateGuildBanner(slot);
    }

    public static void CreateLeagueBanners(SceneObject? thing)
    {
        foreach (var slot in Slots(thing, LeagueBannerNode)) CreateLeagueBanner(slot);
    }

    public static void CreateGuildBanners(SceneObject? thing, Banner banner)
    {
        foreach (var slot in Slots(thing, GuildBannerNode))
        {
            DeleteAllChildObjects(slot);
            CreateGuildBanner(slot, banner);
        }
    }

    public static void ResetGuildBanners(SceneObject? thing)
    {
        foreach (var slot in Slots(thing, GuildBannerNode)) DeleteAllChildObjects(slot);
    }

    /// <summary>The banner of the player's own guild has changed, or he is in another guild.</summary>
    public static void ShowLocalGuild(SceneObject? thing)
    {
        // while he raids, another guild's banners hang there
        if (!FortressJSONSerialization.IsLocalPlayer) return;
        if (GuildUtilities.LocalPlayerGuild is { } guild) CreateGuildBanners(thing, guild.Banner);
        else ResetGuildBanners(thing);
    }

    public static void CreateLeagueBanner(Transform slot)
    {
        DeleteAllChildObjects(slot);
        if (Templates.Find($"Template_WP_{Leagues[LeagueIndex]}_RoomBanner") is { } template) Templates.Copy(template, slot);
    }

    public static void CreateGuildBanner(Transform slot)
    {
        DeleteAllChildObjects(slot);
        if (Owner?.Guild is { } guild) CreateGuildBanner(slot, guild.Banner);
    }

    /// <summary>The objects are destroyed at the end of the frame.</summary>
    public static void DeleteAllChildObjects(Transform parent)
    {
        foreach (var child in parent.Children) Scene.Destroy(child.SceneObject);
    }

    static void CreateGuildBanner(Transform slot, Banner banner)
    {
        if (Templates.Find(GuildBannerTemplate) is not { } template
            || Templates.Copy(template, slot).GetBelow<MeshRenderer>() is not { } shield)
        {
            return;
        }
        shield.Material.Set("_MainTex", GuildHeraldry.Paint(banner));
    }

    static IEnumerable<Transform> Slots(SceneObject? thing, string name) =>
        thing is null
            ? []
            : thing.Transform.Children.Where(child => child.SceneObject.Name.Contains(name, StringComparison.Ordinal)).ToArray();
}
