using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Lets the player build around his fortress: cards drawn from the tray are put down on his land, and what stands there is moved or taken
/// away. The game service is told at once.
/// </summary>
public sealed class MapCardPlacement : Component
{
    const float SnapDistance = 1.2f, SecondsUntilSeen = 10;

    static readonly Color Free = "#FFF6E54D", Good = "#FFE3A0", Bad = "#FF5A4A";

    readonly List<(Int2 Hex, KingdomMapBuilding Building, double Until)> built = [];
    MapCardPlacementCache? cache;
    Held? held;
    SceneObject? places, mark;
    bool isDragging;

    /// <summary>What the player has in his hand, and where it stood, unless it comes from the tray.</summary>
    sealed record Held(int CardId, KingdomMapBuilding Building, Int2? From);

    public int TilesAvailableForPlacement => Map?.GetPlayerHexes().Count(HexValidForBuildingPlacement) ?? 0;

    /// <summary>Whether anything stands otherwise than when the player began.</summary>
    public bool CanUndo => cache?.IsAsBefore(Fortress) == false;

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static FortressInfo Fortress => Player.KingdomMap!.FortressInfo!;
    static MapDataHandler? Map => KingdomMapHelper.MapDataHandler;
    static MapHexObjects? Buildings => KingdomMapHelper.MapHexObjects;

    /// <summary>On the player's own dry land, where nothing stands or will come back, and beside nobody's fortress.</summary>
    public bool HexValidForBuildingPlacement(Int2 hex) =>
        Map is { } map && map.IsPlayers(hex) && map.GetHexData(hex) is { Valid: true, Outpost: null }
        && !MapHexBinaryData.Instance.IsHexWater(hex)
        && Buildings?.GetBuildingAtHex(hex) is null && !built.Exists(one => one.Hex == hex)
        && !HexGrid.Within(hex, 1).Any(near => map.GetHexData(near)?.Building is { TypeId: BuildingTypes.playerFortress });

    protected override void OnWake()
    {
        KingdomMapHelper.MapCardPlacement = this;
        KingdomMapInventoryMode.AddListener(this, OnInventoryMode);
        SetKingdomCard.AddListener(this, OnCardDrawn);
        RemoveKingdomCardEvent.AddListener(this, _ => RemoveHeld());
        KingdomMapUndoMoveCard.AddListener(this, PutBack);
        KingdomMapUndoCardPlacement.AddListener(this, UndoAll);
        KingdomMapSaveCardPlacement.AddListener(this, Save);
        Fingers.Drag.Add(this, OnDrag);
        Fingers.Up.Add(this, OnUp);
        Fingers.Tap.Add(this, OnTap);
    }

    protected override void OnDestroy()
    {
        Scene.Destroy(places);
        Scene.Destroy(mark);
        KingdomMapHelper.MapCardPlacement = null;
    }

    /// <summary>What was put down stays until the map shows the real building there.</summary>
    protected override void OnUpdate()
    {
        for (var i = built.Count - 1; i >= 0; i--)
            if (Buildings?.GetBuildingAtHex(built[i].Hex) is not null || GameTime.Now >= built[i].Until) TakeAway(built[i]);
    }

    void TakeAway((Int2, KingdomMapBuilding Building, double) one)
    {
        Scene.Destroy(one.Building.SceneObject);
        built.Remove(one);
    }

    void OnInventoryMode(bool on)
    {
        if (on) cache = new(Fortress);
        else
        {
            Save();
            cache = null;
        }
    }

    // taking up

    /// <summary>The finger that draws it from the tray brings it along.</summary>
    void OnCardDrawn(int cardId)
    {
        PutBack();
        if (Buildings?.MakeCard(cardId) is not { } building) return;
        Take(new(cardId, building, null));
        Carry(true);
    }

    bool TakeFrom(Int2 hex)
    {
        if (Fortress.CardAt(hex) is not { } placed || Buildings?.GetBuildingAtHex(hex) is not { IsBurning: false } building) return false;
        PutBack();
        Take(new(placed.CardId, building, hex));
        SelectedTileEvent.SendMessage(Player.GetPlayerCard(placed.CardId));
        ShowMark(hex, Good);
        return true;
    }

    void Take(Held taken)
    {
        held = taken;
        Scene.Destroy(places);
        places = new SceneObject("Places").With(new MeshRenderer
        {
            Mesh = BorderMesh.Each(Map!.GetPlayerHexes().Where(HexValidForBuildingPlacement), Free), SharedMaterial = FlatMaterial.Of(null),
        });
        KingdomMapInventoryEnableHighlight.SendMessage(true);
    }

    // carrying

    void OnDrag(Finger finger)
    {
        if (cache is null || finger.Index != 0) return;
        if (!isDragging)
        {
            if (finger.BeganOverInterface || Vector2.Distance(finger.Position, finger.DownPosition) < Pointers.DragThreshold) return;
            var start = KingdomMapHelper.GetHexPosFromWorldPos(KingdomMapHelper.GroundAt(finger.DownPosition));
            if (held is null && !TakeFrom(start)) return;
            Carry(true);
        }
        if (held?.Building.IsAlive() != true) return;
        var place = KingdomMapHelper.GroundAt(finger.Position);
        var hex = KingdomMapHelper.GetHexPosFromWorldPos(place);
        var middle = KingdomMapHelper.GetHexWorldPos(hex);
        var isValid = CanStand(hex);
        held.Building.Transform.Position = isValid && Vector3.Distance(middle, place) < SnapDistance ? middle : place;
        ShowMark(hex, isValid ? Good : Bad);
    }

    void Carry(bool begins)
    {
        isDragging = begins;
        KingdomMapInventoryActivePlacement.SendMessage(begins);
    }

    bool CanStand(Int2 hex) => hex == held?.From || HexValidForBuildingPlacement(hex);

    // putting down

    void OnUp(Finger finger)
    {
        if (!isDragging || finger.Index != 0) return;
        Carry(false);
        if (finger.OverInterface) PutBack();
        else PutDown(KingdomMapHelper.GetHexPosFromWorldPos(KingdomMapHelper.GroundAt(finger.Position)));
    }

    /// <summary>A tap takes up a building, and the next one puts it down elsewhere.</summary>
    void OnTap(Finger finger)
    {
        if (cache is null || finger is not { Index: 0, BeganOverInterface: false, OverInterface: false }) return;
        var hex = KingdomMapHelper.GetHexPosFromWorldPos(
            KingdomMapHelper.BuildingAt(finger.Position)?.Transform.Position ?? KingdomMapHelper.GroundAt(finger.Position));
        if (hex == held?.From) PutBack();
        else if (!TakeFrom(hex) && held is not null) PutDown(hex);
    }

    /// <summary>Where it can't stand it stays in the player's hand.</summary>
    void PutDown(Int2 hex)
    {
        if (hex == held?.From) PutBack();
        if (held is null || !CanStand(hex)) return;
        held.Building.Transform.Position = KingdomMapHelper.GetHexWorldPos(hex);
        held.Building.SetPlacementVFX();
        var (cardId, building, from) = held;
        LetGo();
        built.Add((hex, building, GameTime.Now + SecondsUntilSeen));
        if (from is null) Place(cardId, hex);
        else Move(cardId, from.Value, hex);
        AudioManager.Instance?.PlayUIAudio(
            from is null ? UIAudioClipID.KingdomsBuildModePlaceRoom : UIAudioClipID.KingdomsBuildModeMoveRoom);
    }

    /// <summary>Back to where it stood, or into the tray.</summary>
    void PutBack()
    {
        if (held is null) return;
        var (_, building, from) = held;
        LetGo();
        if (!building.IsAlive()) return;
        if (from is { } hex) building.Transform.Position = KingdomMapHelper.GetHexWorldPos(hex);
        else Scene.Destroy(building.SceneObject);
    }

    void LetGo()
    {
        (held, isDragging) = (null, false);
        Scene.Destroy(places);
        Scene.Destroy(mark);
        (places, mark) = (null, null);
        SelectedTileEvent.SendMessage(null);
        KingdomMapInventoryEnableHighlight.SendMessage(false);
    }

    void ShowMark(Int2 hex, Color color)
    {
        Scene.Destroy(mark);
        mark = new SceneObject("Mark").With(new MeshRenderer
        {
            Mesh = BorderMesh.Each([hex], color), SharedMaterial = FlatMaterial.Of(null),
        });
    }

    // the service

    void RemoveHeld()
    {
        if (held is not { From: { } hex }) return;
        PutBack();
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.KingdomsBuildModeRemoveRoom);
        Remove(hex);
    }

    /// <summary>Everything goes back to how it was when the player began.</summary>
    void UndoAll()
    {
        PutBack();
        if (cache is null) return;
        cache.Restore(Fortress, HexValidForBuildingPlacement, Map!.GetPlayerHexes(), Place, Remove, Move);
        // a hex that changed twice was only asked for after the first time
        Map.Refresh(Fortress.Position, MapDataHandler.WidestLand);
    }

    /// <summary>Everything stands already. Each change is told once, also when another screen interrupts the player.</summary>
    void Save()
    {
        PutBack();
        if (cache is null || LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo is not { } now) return;
        foreach (var (cardId, wasRemoved) in cache.Changes(now)) KingdomCardsEdited.SendMessage(cardId, wasRemoved);
        cache = new(now);
    }

    void Place(int cardId, Int2 hex) => Tell(backend => backend.PlaceKingdomCard(cardId, hex.x, hex.y), hex);

    void Move(int cardId, Int2 from, Int2 to) =>
        Tell(backend => backend.MoveKingdomCard(cardId, from.x, from.y, to.x, to.y), from, to);

    void Remove(Int2 hex) => Tell(backend => backend.RemoveKingdomCard(hex.x, hex.y), hex);

    /// <summary>The changed hexes are asked for right behind. Where the service refuses, they are shown as they were.</summary>
    async void Tell(Func<IBackendCommunicator, Task<BackendResponse.BasicResponse>> request, params Int2[] hexes)
    {
        var told = House.WhileHandsAreTied(request);
        foreach (var hex in hexes) RequestMapData.SendMessage(hex.x, hex.y, hex.x, hex.y);
        if (!House.Agrees(await told))
        {
            foreach (var hex in hexes) Map?.GetHexData(hex)?.BuildingChanged = true;
            foreach (var refused in built.FindAll(one => hexes.Contains(one.Hex))) TakeAway(refused);
        }
        KingdomFortressPointsChanged.SendMessage();
    }
}
