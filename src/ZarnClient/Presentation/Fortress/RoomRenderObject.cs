using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>A room in the scene, with what its stores hold to be seen. Its inhabitants hang on it, so that they go where it goes.</summary>
public sealed class RoomRenderObject : BuildItemRenderObject<IRoom>
{
    const string Celebrate = "Celebrate";

    /// <summary>The model's middle, seen from the root.</summary>
    static readonly System.Numerics.Vector3 ModelOffset = new(0, 0, 0.5f * AStarInterface.NodeDistance);

    readonly BuildModeTweenDrop? dropTween;
    readonly SceneObject? roomObject;
    readonly Animator? roomAnimator;

    public RoomRenderObject(IRoom room, Transform parent) : base(room, parent, "roomRoot")
    {
        if (FortressJSONSerialization.IsLocalPlayer) dropTween = new(RootTransform, room);
        var model = RoomRulesDataFacade.Instance.GetTemplateFileName(room.DataSetTableIndex);
        if (room.TypeId != StairPlacementOperations.StairCapRoomTypeHashId && model.Length > 0 && Templates.Find(model) is { } template)
        {
            roomObject = Templates.Copy(template, RootTransform);
            roomObject.Transform.LocalPosition = ModelOffset;
            roomAnimator = roomObject.GetBelow<Animator>(inactiveToo: true);
            BannerRenderer.CreateGuildAndLeagueBanners(roomObject);
        }
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        CombatEventsGameFinished.AddListener(this, GameFinished);
        if (StorageProgressionDataFacade.Instance.IsStorageRoom(room.TypeId)) RefreshStorageRoom(null, OwnerProfile);
    }

    public IRoom Room => Item;

    static PlayerProfile? OwnerProfile => FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;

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

    /// <summary>Takes over what belongs in the room. It stands where it should once the room has come to rest.</summary>
    public void ParentCombatRendererType(Transform presentation)
    {
        var inRoom = presentation.Position - Centre;
        presentation.SetParent(RootTransform);
        presentation.LocalPosition = inRoom;
    }

    /// <summary>Of each currency that has changed. Without an earlier profile, of all.</summary>
    public void RefreshStorageRoom(PlayerProfile? previous, PlayerProfile? current)
    {
        if (current is null || roomObject is null) return;
        foreach (var component in roomObject.Components)
        {
            if (component is not RoomStorageRenderLevels { Currency: var currency } levels) continue;
            if (previous?.GetCurrencyAmount(currency) == current.GetCurrencyAmount(currency)) continue;
            if (StorageProgressionDataFacade.Instance.GetTableIndex(Room.TypeId, 1, currency) < 0) continue;
            levels.SetFill(CoreUtilities.CalculateFortressFullness(current, currency));
        }
    }

    void OnGuildUpdated(object? sender, EventArgs arguments) => BannerRenderer.ShowLocalGuild(roomObject);

    void OnPlayerProfileUpdated(object? sender, EventArgs arguments)
    {
        if (!FortressJSONSerialization.IsLocalPlayer) return;
        var update = (PlayerProfileUpdated)sender!;
        RefreshStorageRoom(update.Previous, update.Current);
    }

    /// <summary>The house rejoices when its owner has won.</summary>
    void GameFinished(CombatOutcome outcome)
    {
        if (Accessors.CombatRenderer is not { } battle || roomAnimator?.HasState(Celebrate) != true) return;
        if (outcome == (battle.Defensive ? CombatOutcome.Victory : CombatOutcome.Loss)) roomAnimator.Play(Celebrate);
    }
}
