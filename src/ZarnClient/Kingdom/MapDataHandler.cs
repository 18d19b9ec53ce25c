using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Knows what is on the kingdom map around the picture, as the game service told it last. It asks for blocks of hexes as they come into
/// view, and again after a while. Its records are marked where they have changed; each view redraws what it shows of them and takes its
/// mark away.
/// </summary>
public sealed class MapDataHandler : Component
{
    /// <summary>How far a player's land can reach from his fortress.</summary>
    public const int WidestLand = 4;

    const int BlockWidth = 40, BlockHeight = 25, AroundFortress = 5;

    /// <summary>The camps near a fortress come and go with it.</summary>
    const int AroundMovedFortress = 7;

    /// <summary>So far from the edge of the map the view stops: beyond is only water, and nobody should lose himself there.</summary>
    const int OpenSea = 7;

    const float SecondsAfterFailure = 3;

    /// <summary>Goes on from visit to visit, so that an answer that comes too late is nobody's.</summary>
    static int lastRequest;

    readonly Dictionary<Int2, MapHexData> hexes = [];

    /// <summary>When what is known of a group has to be asked for again.</summary>
    readonly Dictionary<int, double> groups = [];

    readonly Dictionary<int, (int, int, int, int)> requests = [];

    /// <summary>What somebody wants to do as soon as it is known what is on a hex.</summary>
    readonly List<(Int2 Hex, Action<MapHexData?> Then)> awaited = [];

    /// <summary>Where the player's fortress stood last. While he is led to a new place, he has none.</summary>
    Int2? home;

    HashSet<Int2> blocks = [];
    bool isWaiting;
    double pauseUntil;

    /// <summary>The player's own fortress is known, and with it all around it.</summary>
    public bool Initialized { get; private set; }

    /// <summary>The hexes in the picture, both corners included. They may lie beyond the edge of the map.</summary>
    public Int2 TopLeft { get; private set; }

    public Int2 BottomRight { get; private set; }

    static PlayerProfile? Player => LocalPlayer.Instance?.Profile;
    static double ValidUntil => GameTime.Now + Tuning.Kingdom.SecondsCachedDataValid;

    public MapHexData? GetHexData(Int2 hex) => hexes.GetValueOrDefault(hex);

    /// <summary>The land around the player's fortress, which grows with his level.</summary>
    public IEnumerable<Int2> GetPlayerHexes() =>
        Player?.KingdomMap?.FortressInfo is { } fortress ? HexGrid.Within(fortress.Position, WidestLand).Where(IsPlayers) : [];

    public bool IsPlayers(Int2 hex) => GetHexData(hex)?.BordIds?.Contains(Player!.PlayerId!) == true;

    public void RemovedRaidParty(string raidId, Int2 hex) => hexes.GetValueOrDefault(hex)?.RemovedRaid(raidId);

    /// <summary>
    /// Runs the action when it is known what is on the hex, which may be at once. It gets null for an empty one. When the service can't
    /// tell, the player has to ask again.
    /// </summary>
    public void WhenKnown(Int2 hex, Action<MapHexData?> then)
    {
        if (hexes.TryGetValue(hex, out var known))
        {
            then(known);
            return;
        }
        awaited.Add((hex, then));
        NewMapRequest(hex.x, hex.y, hex.x, hex.y);
    }

    /// <summary>Asks for the hexes from the first corner to the last, unless they are on their way.</summary>
    public async void NewMapRequest(int x1, int y1, int x2, int y2)
    {
        var (right, bottom) = (HexGrid.Width - 1, HexGrid.Height - 1);
        var wanted = (Math.Clamp(x1, 0, right), Math.Clamp(y1, 0, bottom), Math.Clamp(x2, 0, right), Math.Clamp(y2, 0, bottom));
        if (Player?.KingdomMap?.FortressInfo is null || requests.ContainsValue(wanted)) return;
        requests.Add(++lastRequest, wanted);
        isWaiting = true;
        var answer = await House.Service.GetKingdomMapData(
            lastRequest, wanted.Item1, wanted.Item2, wanted.Item3, wanted.Item4);
        if (this.IsAlive()) Take(answer);
    }

    public void Refresh(Int2 middle, int around) =>
        NewMapRequest(middle.x - around, middle.y - around, middle.x + around, middle.y + around);

    protected override void OnWake()
    {
        KingdomMapHelper.MapDataHandler = this;
        home = Player?.KingdomMap?.FortressInfo?.Position;
        RequestMapData.AddListener(this, NewMapRequest);
        CenterOnHexEvent.AddListener(this, KingdomMapHelper.SetCameraLocation);
        CenterOnFortressEvent.AddListener(this, CenterOnFortress);
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        EventManager.Instance.AddListener<KingdomMapSync>(this, OnMapSync);
        CameraSetBounds.SendMessage(new(
            KingdomMapHelper.GetHexWorldPos(new(OpenSea, HexGrid.Height - OpenSea)),
            KingdomMapHelper.GetHexWorldPos(new(HexGrid.Width - OpenSea, OpenSea))));
    }

    protected override void OnDestroy() => KingdomMapHelper.MapDataHandler = null;

    /// <summary>All that is in view is asked for anew as soon as one group of it has grown old.</summary>
    protected override void OnUpdate()
    {
        var isOld = false;
        foreach (var (group, due) in groups)
        {
            if (GameTime.Now < due) continue;
            if (IsInView(group)) isOld = true;
            else groups.Remove(group);
        }
        if (!isOld) return;
        foreach (var group in groups.Keys.Where(IsInView)) groups[group] = ValidUntil;
        NewMapRequest(TopLeft.x, TopLeft.y, BottomRight.x, BottomRight.y);
    }

    protected override void OnLateUpdate()
    {
        if (KingdomMapHelper.KingdomMap is not { PlayerJoinedAndInitialized: true } || !KingdomMapHelper.IsInPicture) return;
        MeasureView();
        if (isWaiting || GameTime.Now < pauseUntil) return;

        var seen = BlocksInView();
        var entering = seen.Except(blocks).ToArray();
        if (entering.Length == 0) return;
        blocks = seen;
        NewMapRequest(
            entering.Min(block => block.x) * BlockWidth, entering.Min(block => block.y) * BlockHeight,
            (entering.Max(block => block.x) + 1) * BlockWidth - 1, (entering.Max(block => block.y) + 1) * BlockHeight - 1);
    }

    /// <summary>The upper edge of the picture shows the most columns.</summary>
    void MeasureView()
    {
        var (above, below, right) = (At(new(0, Screen.Size.Y)), At(new(Screen.Size.X, 0)), At(Screen.Size));
        TopLeft = new((int)MathF.Floor(above.X), (int)MathF.Floor(above.Y));
        BottomRight = new((int)MathF.Ceiling(right.X), (int)MathF.Ceiling(below.Y));

        Vector2 At(Vector2 corner)
        {
            var point = KingdomMapHelper.GroundAt(corner);
            return new(point.X / KingdomMapHelper.ColumnWidth - KingdomMapHelper.HexWidth / 2, -point.Z / KingdomMapHelper.HexHeight);
        }
    }

    /// <summary>The block in the middle of the picture and those around it.</summary>
    HashSet<Int2> BlocksInView()
    {
        var (x, y) = ((TopLeft.x + BottomRight.x) / 2 / BlockWidth, (TopLeft.y + BottomRight.y) / 2 / BlockHeight);
        return
        [
            .. from column in Enumerable.Range(x - 1, 3)
               from row in Enumerable.Range(y - 1, 3)
               where HexGrid.Contains(new(column * BlockWidth, row * BlockHeight))
               select new Int2(column, row),
        ];
    }

    bool IsInView(int group)
    {
        var first = FirstHexOf(group);
        return blocks.Contains(new(first.x / BlockWidth, first.y / BlockHeight));
    }

    static Int2 FirstHexOf(int group) => HexGrid.GroupOf(group) * new Int2(HexGrid.GroupWidth, HexGrid.GroupHeight);

    void Take(BackendResponse.GetKingdomMapDataResponse answer)
    {
        isWaiting = false;
        if (!requests.Remove(answer.MapRequestId, out var asked)) return;
        var (left, top, right, bottom) = asked;
        var answered = awaited.FindAll(one => one.Hex.x >= left && one.Hex.x <= right && one.Hex.y >= top && one.Hex.y <= bottom);
        awaited.RemoveAll(answered.Contains);
        if (answer.BaseResponse.HasErrors)
        {
            blocks = [];
            pauseUntil = GameTime.Now + SecondsAfterFailure;
            return;
        }
        foreach (var group in answer.MapDataRoot?.MapData ?? []) Take(group);
        Initialized |= Player?.KingdomMap?.FortressInfo is { } fortress && hexes.ContainsKey(fortress.Position);
        foreach (var (hex, then) in answered) then(GetHexData(hex));
    }

    void Take(MapData group)
    {
        groups[group.Id] = ValidUntil;
        var told = new HashSet<Int2>();
        foreach (var sent in group.H)
        {
            if (sent is { Building: null, Outpost: null, Orp: null, Irp: null, BordIds: null }) continue;
            var hex = HexGrid.HexOf(sent.Id);
            told.Add(hex);
            if (hexes.TryGetValue(hex, out var known)) sent.CompareData(known);
            else sent.SetAllChanged();
            hexes[hex] = sent;
        }
        // whatever the service leaves out is empty now
        var first = FirstHexOf(group.Id);
        for (var x = first.x; x < first.x + HexGrid.GroupWidth; x++)
            for (var y = first.y; y < first.y + HexGrid.GroupHeight; y++)
            {
                if (told.Contains(new(x, y)) || !hexes.TryGetValue(new(x, y), out var emptied)) continue;
                emptied.SetAllChanged();
                emptied.ResetAll();
            }
    }

    static void CenterOnFortress()
    {
        if (Player?.KingdomMap?.FortressInfo is { } fortress) KingdomMapHelper.SetCameraLocation(fortress.Position);
    }

    /// <summary>The fortresses of the player's guild fly its new banner, and all others may be friends or strangers now.</summary>
    void OnGuildUpdated()
    {
        foreach (var hex in hexes.Values)
        {
            if (hex.Building is not { TypeId: BuildingTypes.playerFortress } fortress) continue;
            if (fortress.OwnerId == Player?.PlayerId || Player?.Guild is { Hash: { } own } && own == fortress.GldHash)
                fortress.GldBanner = Player?.Guild?.Banner;
            hex.BuildingChanged = true;
        }
    }

    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        if (update.Current.KingdomMap?.FortressInfo is not { } now) return;
        var before = update.Previous?.KingdomMap?.FortressInfo;
        if (before?.FortressHealth != now.FortressHealth || update.Previous!.Level != update.Current.Level)
            Refresh(now.Position, AroundFortress);
        if (home is { } left && left != now.Position) OnFortressMoved(left, now.Position);
        home = now.Position;
    }

    void OnMapSync(KingdomMapSync sync)
    {
        if (!sync.FortressPositionChanged) return;
        var old = new Int2(sync.OldX, sync.OldY);
        GetHexData(old)?.Building = null;
        OnFortressMoved(old, new(sync.NewX, sync.NewY));
    }

    void OnFortressMoved(Int2 from, Int2 to)
    {
        Refresh(from, AroundMovedFortress);
        Refresh(to, AroundMovedFortress);
    }
}
