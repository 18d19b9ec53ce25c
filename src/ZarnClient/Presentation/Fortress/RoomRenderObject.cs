using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// The model of a room, which also shows how full its storage is. Its guards are children of it, so that they move with it.
/// </summary>
public sealed class RoomRenderObject : BuildItemRenderObject<IRoom>
{
    const string Celebrate = "Celebrate";

    /// <summary>The middle of the model relative to the root.</summary>
    static readonly System.Numerics.Vector3 ModelOffset = new(0, 0, 0.5f * AStarInterface.NodeDistance);

    readonly BuildModeTweenDrop? dropTween;
    readonly SceneObject? roomObject;
    readonly Animator? roomAnimator;

    /// <param name="before">How many rooms of the kind the hold has already.</param>
    public RoomRenderObject(IRoom room, Transform parent, int before) : base(room, parent, "roomRoot")
    {
        if (FortressJSONSerialization.IsLocalPlayer) dropTween = new(RootTransform, room);
        var model = room.TypeId == StairPlacementOperations.StairCapRoomTypeHashId ? "" : room.Rules.Template;
        if (model.Length > 0 && Templates.Find(Models.OfRoom(model, before)) is { } template)
        {
            roomObject = Templates.Copy(template, RootTransform);
            roomObject.Transform.LocalPosition = ModelOffset;
            roomAnimator = roomObject.GetBelow<Animator>(inactiveToo: true);
            BannerRenderer.CreateGuildAndLeagueBanners(roomObject);
        }
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        CombatEventsGameFinished.AddListener(this, GameFinished);
        if (Tables.Storages.IsStorageRoom(room.TypeId)) RefreshStorageRoom(null, OwnerProfile);
    }

    public IRoom Room => Item;

    static PlayerProfile? OwnerProfile =>
        FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;

    public override void Destroy()
    {
        dropTween?.Deinit();
        base.Destroy();
    }

    public void SetGridPosition(RoomPositionChangedEvent change)
    {
        if (change.SkipRenderUpdate || Room.GridPos == new XnaGeometry.Int2(change.PreviousPosX, change.PreviousPosY) || !IsInGrid) return;
        if (!change.Interpolate || dropTween is null) RootTransform.LocalPosition = Centre;
        else if (PlacementTween!.IsAnimating) PlacementTween.UpdatePosition(Centre);
        else dropTween.UpdatePosition(Centre);
    }

    public override void SetSelectedAnimation(bool selected)
    {
        RootTransform.LocalScale = System.Numerics.Vector3.One;
        base.SetSelectedAnimation(selected);
    }

    /// <summary>Attaches guards and objects of the room. They are at the right position once the room has stopped moving.</summary>
    public void ParentCombatRendererType(Transform presentation)
    {
        var inRoom = presentation.Position - Centre;
        presentation.SetParent(RootTransform);
        presentation.LocalPosition = inRoom;
    }

    /// <summary>For each currency that has changed; without a previous profile, for all of them.</summary>
    public void RefreshStorageRoom(PlayerProfile? previous, PlayerProfile? current)
    {
        if (current is null || roomObject is null) return;
        foreach (var component in roomObject.Components)
        {
            if (component is not RoomStorageRenderLevels { Currency: var currency } levels) continue;
            if (previous?.GetCurrencyAmount(currency) == current.GetCurrencyAmount(currency)) continue;
            if (Tables.Storages.Find(Room.TypeId, 1, currency) is null) continue;
            levels.SetFill(CoreUtilities.CalculateFortressFullness(current, currency));
        }
    }

    public void ShowLeague() => BannerRenderer.CreateLeagueBanners(roomObject);

    void OnGuildUpdated() => BannerRenderer.ShowLocalGuild(roomObject);

    void OnPlayerProfileUpdated(PlayerProfileUpdated update)
    {
        if (!FortressJSONSerialization.IsLocalPlayer) return;
        RefreshStorageRoom(update.Previous, update.Current);
    }

    /// <summary>The room shows that its owner has won.</summary>
    void GameFinished(CombatOutcome outcome)
    {
        if (Accessors.CombatRenderer is not { } battle || roomAnimator?.HasState(Celebrate) != true) return;
        if (outcome != (battle.Defensive ? CombatOutcome.Victory : CombatOutcome.Loss)) return;
        roomAnimator.Play(Celebrate);
        if (roomObject!.GetBelow<RoomAudio>() is { } people)
            AudioManager.Instance?.Play3dSFX(people.GetEventClip(RoomAudioEvent.Cheer), RootTransform);
    }
}
