/*
 * Turns the records of MapDataHandler into scene objects, with signs taken from pools. Once the
 * map data is ready, every late update walks the hexes in view, and Rebuild clears away and builds
 * anew those marked BuildingChanged. Both Build methods end in Finish, which enters the building
 * in the shared dictionary and then announces it. What leaves the view is destroyed and its record
 * marked again, so that it is rebuilt on return. Ruins and burnt-down outposts are kept in a
 * second set, which is checked until they are whole again.
 */
using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Everything that was built on the kingdom map, as far as it is in view: fortresses, outposts and the buildings around them.
/// </summary>
public sealed class MapHexObjects : MapBaseView
{
    public const string CanvasName = "Screen3DCanvas(Clone)";
    const int HoldSizes = 8;

    /// <summary>
    /// Finish writes the entries and RemoveBuildingAtHex takes them out along with sign and scene
    /// object. Ruins are in here too, but an outpost that has burnt down is not.
    /// </summary>
    readonly Dictionary<Int2, Standing> buildings = [];
    /// <summary>
    /// Filled and emptied within one call of ForgetWhatIsOutOfView; as a field its storage is used
    /// again.
    /// </summary>
    readonly List<Int2> gone = [];

    /// <summary>Outposts that have burnt down, and buildings that are broken. They come back by themselves.</summary>
    readonly HashSet<Int2> away = [];
    SceneObject labels = null!;

    /// <summary>Knows what a building does; its look is added when it is put on the map.</summary>
    public required SceneObject building;

    /// <summary>The light of a gatekeeper who is awake, a turret's shot, and its end.</summary>
    public required SceneObject awake, shot, burst;

    public required FluidViewPool<PlayerBasicInfo> playerInfo;
    public required FluidViewPool<OutpostInfo> outpostInfo;
    public required FluidViewPool<HarvesterInfo> harvesterInfo;

    /// <summary>
    /// The label is null for ruins, and for cards that aren't a harvester of the player's own.
    /// </summary>
    sealed record Standing(KingdomMapBuilding Building, MapLabel? Label);

    /// <summary>Where all signs over the map hang, behind every screen.</summary>
    public Transform Labels => labels.Transform;

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static bool IsPlacingCards => KingdomMapHelper.KingdomMap is { CardPlacementActive: true };

    public KingdomMapBuilding? GetBuildingAtHex(Int2 hex) => buildings.GetValueOrDefault(hex)?.Building;
    public HarvesterInfo? GetHarvesterAtHex(Int2 hex) => buildings.GetValueOrDefault(hex)?.Label as HarvesterInfo;

    /// <summary>The building whose sign is there on the screen.</summary>
    public KingdomMapBuilding? BuildingOfSignAt(Vector2 screenPoint) => buildings.Values
        .FirstOrDefault(one => one.Building.SceneObject.Get<BoxCollider>()!.Enabled && one.Label?.IsAt(screenPoint) == true)?.Building;

    /// <summary>The building nearest to the player's fortress that passes.</summary>
    public bool TryGetBuilding(Func<Int2, KingdomMapBuilding, bool> isWanted, out Int2 hex, out KingdomMapBuilding? found)
    {
        // Without a fortress, distances count from hex (0, 0). If nothing passes, hex is (0, 0) as
        // well, so callers must go by the result and not by the hex.
        var home = Player.KingdomMap?.FortressInfo?.Position ?? default;
        var nearest = buildings.Where(one => isWanted(one.Key, one.Value.Building))
            .OrderBy(one => HexGrid.Distance(one.Key, home)).FirstOrDefault();
        (hex, found) = (nearest.Key, nearest.Value?.Building);
        return found is not null;
    }

    /// <summary>A building of a card, which nobody has put on the map yet.</summary>
    public KingdomMapBuilding MakeCard(int cardId) => Make(Tables.MapBuildings[cardId].Template, KingdomMapBuildingType.Card);

    /// <summary>
    /// Leaves the hex's record alone: unless BuildingChanged is set on it, nothing is built there
    /// again. An empty hex is no error.
    /// </summary>
    public void RemoveBuildingAtHex(Int2 hex)
    {
        if (!buildings.Remove(hex, out var standing)) return;
        // The sign goes back to the pool that it came from, so a new kind of label needs its own
        // case here.
        switch (standing.Label)
        {
            case PlayerBasicInfo player: playerInfo.Release(player); break;
            case OutpostInfo outpost: outpostInfo.Release(outpost); break;
            case HarvesterInfo harvester: harvesterInfo.Release(harvester); break;
        }
        Scene.Destroy(standing.Building.SceneObject);
    }

    protected override void OnWake()
    {
        KingdomMapHelper.MapHexObjects = this;
        labels = new SceneObject("MapUIContainer", new RectTransform());
        labels.Transform.SetParent(Scene.Find(CanvasName)!.Transform);
        labels.RectTransform.Stretch();
        labels.Transform.SetAsFirstSibling();
        KingdomMapHideUI.AddListener(this, labels.SetActive);
        // The place in the away set is what brings the outpost back: the late update asks there
        // whether it is active again.
        KingdomMapOutpostDestroyed.AddListener(this, hex =>
        {
            RemoveBuildingAtHex(hex);
            away.Add(hex);
        });
        KingdomMapDisableBuildingColliders.AddListener(this, tappable => SetColliders(building => building == tappable));
        KingdomMapEnableAllBuildingColliders.AddListener(this, () => SetColliders(_ => true));
    }

    /// <summary>
    /// The signs hang under the canvas and not under this object, so they are destroyed separately.
    /// </summary>
    protected override void OnDestroy()
    {
        Scene.DestroyNow(labels);
        KingdomMapHelper.MapHexObjects = null;
    }

    protected override void OnLateUpdate()
    {
        if (Map is not { Initialized: true } map) return;
        if (UpdateGridSize()) ForgetWhatIsOutOfView(map);
        // This only marks the records. Rebuild adds to and takes from the same set, so it has to
        // wait for the loop below. A hex out of view stays marked until it is seen.
        foreach (var hex in away)
            if (map.GetHexData(hex) is { } known && (known.Building is null ? known.IsOutpostActive(out _) : !known.IsInRuins()))
                known.BuildingChanged = true;
        // Both corners count. Hexes beyond the edge of the map have no record and are passed over.
        for (var x = TopLeft.x; x <= BottomRight.x; x++)
            for (var y = TopLeft.y; y <= BottomRight.y; y++)
                if (map.GetHexData(new(x, y)) is { BuildingChanged: true } hex) Rebuild(new(x, y), hex);
    }

    /// <summary>It is built again when it comes back.</summary>
    void ForgetWhatIsOutOfView(MapDataHandler map)
    {
        gone.AddRange(buildings.Keys.Where(hex => !GridPosInView(hex)));
        foreach (var hex in gone)
        {
            // Without this mark the hex would stay bare when it comes back into view, because its
            // data needn't have changed.
            if (map.GetHexData(hex) is { } known) known.BuildingChanged = true;
            RemoveBuildingAtHex(hex);
        }
        gone.Clear();
    }

    /// <summary>
    /// The old building has to go first, or Finish would overwrite its entry and leave object and
    /// sign behind. The hex also leaves the away set first, since Build may put it back. With
    /// neither owner nor outpost it simply stays empty.
    /// </summary>
    void Rebuild(Int2 at, MapHexData hex)
    {
        hex.BuildingChanged = false;
        away.Remove(at);
        RemoveBuildingAtHex(at);
        if (hex.Building is { OwnerId.Length: > 0 } owned) Build(at, owned, hex.IsInRuins());
        else if (hex.Outpost is { } outpost)
        {
            if (hex.IsOutpostActive(out var secondsToBurn)) Build(at, outpost, secondsToBurn);
            else away.Add(at);
        }
    }

    void Build(Int2 at, Building owned, bool isInRuins)
    {
        var isCard = owned.CardId != 0;
        // Two levels share a size: 1 and 2 give hold 1, 7 gives (7 + 1) / 2 = 4, and from 15 on it
        // stays at 8. Level 0 is raised to 1.
        var look = isCard
            ? Tables.MapBuildings[owned.CardId].Template
            : $"map-hold-{Math.Clamp((owned.Lvl + 1) / 2, 1, HoldSizes)}";
        var standing = Put(at, look, isCard ? KingdomMapBuildingType.Card : KingdomMapBuildingType.Fortress);
        standing.SetBuildingData(owned.OwnerId!, IsPlacingCards, isInRuins);
        // Ruins get no sign, turret or colours; the away set has them rebuilt once they are whole.
        if (isInRuins)
        {
            away.Add(at);
            Finish(at, standing, null);
        }
        else if (isCard)
        {
            if (standing.Look?.Find("Head") is { } head)
                standing.SceneObject.Add(new KingdomCardTurret
                {
                    rotateBoneTransform = head.Transform, projectileVFXTemplate = shot, projectileExplosionVFXTemplate = burst,
                });
            Finish(at, standing, Harvester(at, owned, standing));
        }
        else
        {
            ShowColours(standing, owned);
            var full = Tables.Walls[owned.FortLvl].Health;
            // 300 left of 1200 gives 0.25. Missing health counts as 0.
            standing.SetDestructionVFX((float)(owned.FortHlth ?? 0) / full);
            Finish(at, standing, Label(playerInfo, at, standing, label => label.SetFortressData(owned, standing)));
            // Sent after Finish, so that listeners already find the fortress by its hex. It is
            // sent again at each rebuild.
            FortressCreated.SendMessage(owned.OwnerId!, owned.GldHash ?? "", at);
        }
    }

    void Build(Int2 at, Outpost outpost, float secondsToBurn)
    {
        var look = Tables.MapPlaces[outpost.Type.ToString()].Template;
        var standing = Put(at, look, KingdomMapBuildingType.Outpost);
        standing.SetOutpostData(secondsToBurn, at);
        if (outpost.Type is OutpostEncounter.gateKeeper or OutpostEncounter.gateKeeper2)
            standing.SceneObject.Add(new KingdomMapBossBuilding
            {
                activeVFX = Templates.Copy(awake, standing.Effects),
                bossType = outpost.Type == OutpostEncounter.gateKeeper ? EventType.GateKeeper1 : EventType.GateKeeper2,
            });
        // The sign reads IsBurning from the building, which therefore got its seconds before.
        Finish(at, standing, Label(outpostInfo, at, standing, label => label.SetOutpostData(outpost, standing.IsBurning)));
    }

    /// <summary>
    /// The entry comes before the message, so a listener can look the building up at once.
    /// </summary>
    void Finish(Int2 at, KingdomMapBuilding standing, MapLabel? label)
    {
        buildings[at] = new(standing, label);
        KingdomMapBuildingInstanceCreated.SendMessage(at, standing);
    }

    KingdomMapBuilding Put(Int2 at, string look, KingdomMapBuildingType type)
    {
        var standing = Make(look, type);
        standing.Transform.Position = KingdomMapHelper.GetHexWorldPos(at);
        return standing;
    }

    /// <summary>
    /// The result has no place on the map and no entry in the dictionary; Put and Finish see to
    /// that. If no template has the name, no look is shown, hence the null checks on Look
    /// elsewhere.
    /// </summary>
    KingdomMapBuilding Make(string look, KingdomMapBuildingType type)
    {
        var standing = Templates.Copy(building, Transform).Get<KingdomMapBuilding>()!;
        standing.BuildingType = type;
        if (Templates.Find(look) is { } template) standing.ShowLook(template);
        return standing;
    }

    HarvesterInfo? Harvester(Int2 at, Building owned, KingdomMapBuilding standing) =>
        owned.OwnerId == Player.PlayerId && Player.KingdomMap?.FortressInfo?.CardAt(at)?.Harvester is { } harvester
            ? Label(harvesterInfo, at, standing, label => label.SetHarvesterData(harvester))
            : null;

    /// <summary>
    /// Owner and hex are set before the sign is filled, because OutpostInfo puts its leader beside
    /// the Owner while filling.
    /// </summary>
    T Label<T>(FluidViewPool<T> pool, Int2 at, KingdomMapBuilding standing, Action<T> fill) where T : MapLabel =>
        pool.Acquire(labels.Transform, label =>
        {
            (label.Owner, label.GridPos) = (standing.Transform, at);
            fill(label);
        });

    /// <summary>A look may keep places for the flag of its owner's league and the shield of his guild.</summary>
    static void ShowColours(KingdomMapBuilding standing, Building owned)
    {
        if (owned.GldBanner is { } banner) BannerRenderer.CreateGuildBanners(standing.Look, banner);
        // League levels start at 1 and the array at 0: level 3 takes entry 2. Levels outside the
        // array take the first or last league.
        var league = BannerRenderer.Leagues[Math.Clamp(owned.LgLvl, 1, BannerRenderer.Leagues.Length) - 1];
        var flag = $"Template_WP_{league}_Flag_Kingdoms";
        foreach (var slot in standing.Look?.Transform.Children.Where(child => child.SceneObject.Name == "LeagueFlagParent").ToArray() ?? [])
            if (Templates.Find(flag) is { } template) Templates.Copy(template, slot);
    }

    /// <summary>
    /// Reaches only buildings now in the dictionary, not those fresh from MakeCard. A building
    /// switched off here is also skipped by BuildingOfSignAt.
    /// </summary>
    void SetColliders(Func<KingdomMapBuilding, bool> isTappable)
    {
        foreach (var (building, _) in buildings.Values) building.SceneObject.Get<BoxCollider>()!.Enabled = isTappable(building);
    }
}
