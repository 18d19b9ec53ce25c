/*
 * Draws one border mesh per landowner from the hexes in view whose map data is flagged as changed.
 * Each late update compares a flagged hex's old owners with its new ones, moves it between their
 * lands and notes whose land differs; only those outlines are then rebuilt. Guild news marks
 * owners the same way, since it can alter a colour without moving a border.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>Shows whose land is whose on the kingdom map, by a line around it.</summary>
public sealed class MapBoundaries : MapBaseView
{
    static readonly Material Line = FlatMaterial.Of(null);

    /// <summary>
    /// Mirrors the hex sets in the lands, so both must change together. A hex without owners has no
    /// entry, which IsHexOwned relies on.
    /// </summary>
    readonly Dictionary<Int2, List<string>> owners = [];
    readonly Dictionary<string, Land> lands = [];
    /// <summary>
    /// Every name in here must already have a land, because drawing looks it up by index.
    /// </summary>
    readonly HashSet<string> changed = [];

    public Color localPlayerBoundaryColor, guildPlayerBoundaryColor, otherPlayerBoundaryColor;

    sealed class Land(MeshRenderer line)
    {
        public HashSet<Int2> Hexes { get; } = [];
        public MeshRenderer Line => line;

        /// <summary>Of the owner's guild; empty for none.</summary>
        public string Guild { get; set; } = "";
    }

    public bool IsHexOwned(Int2 hex) => owners.ContainsKey(hex);

    protected override void OnWake()
    {
        KingdomMapHelper.MapBoundaries = this;
        FortressCreated.AddListener(this, (owner, guild, _) =>
        {
            // A fortress may be announced before any of its hexes; LandOf then makes an empty land
            // that keeps the guild.
            if (LandOf(owner).Guild == guild) return;
            LandOf(owner).Guild = guild;
            changed.Add(owner);
        });
        // strangers may be friends now
        EventManager.Instance.AddListener<GuildUpdated>(this, () => changed.UnionWith(lands.Keys));
    }

    protected override void OnDestroy() => KingdomMapHelper.MapBoundaries = null;

    protected override void OnLateUpdate()
    {
        if (Map is not { Initialized: true } map) return;
        UpdateGridSize();
        for (var x = TopLeft.x; x <= BottomRight.x; x++)
            for (var y = TopLeft.y; y <= BottomRight.y; y++)
                if (map.GetHexData(new(x, y)) is { BoundariesChanged: true } hex)
                {
                    // Hexes out of view keep their flag, and are taken in once the camera gets
                    // there.
                    hex.BoundariesChanged = false;
                    SetOwners(new(x, y), hex.BordIds ?? []);
                }
        if (changed.Count == 0) return;
        foreach (var owner in changed) Draw(owner, lands[owner]);
        if (changed.Contains(LocalPlayer.LocalProfile.PlayerId!)) KingdomFortressPointsChanged.SendMessage();
        changed.Clear();
    }

    void SetOwners(Int2 hex, List<string> now)
    {
        // If the owners go from A and B to B and C, A and C are redrawn and B is not.
        foreach (var owner in owners.GetValueOrDefault(hex) ?? [])
            if (!now.Contains(owner) && lands[owner].Hexes.Remove(hex)) changed.Add(owner);
        foreach (var owner in now)
            if (LandOf(owner).Hexes.Add(hex)) changed.Add(owner);
        if (now.Count > 0) owners[hex] = now;
        else owners.Remove(hex);
    }

    Land LandOf(string owner)
    {
        if (lands.TryGetValue(owner, out var land)) return land;
        var line = new SceneObject("Boundary").With(new MeshRenderer { SharedMaterial = Line });
        line.Transform.SetParent(Transform);
        return lands[owner] = new(line.Get<MeshRenderer>()!);
    }

    void Draw(string owner, Land land)
    {
        // A land without hexes is hidden but kept, so its line and guild serve again later.
        land.Line.SceneObject.SetActive(land.Hexes.Count > 0);
        if (land.Hexes.Count == 0) return;
        var player = LocalPlayer.LocalProfile;
        land.Line.Mesh = BorderMesh.Around(land.Hexes,
            owner == player.PlayerId ? localPlayerBoundaryColor
            : land.Guild.Length > 0 && land.Guild == player.Guild?.Hash ? guildPlayerBoundaryColor
            : otherPlayerBoundaryColor);
    }
}
