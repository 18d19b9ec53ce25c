using System.Numerics;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Knows which room, hatch or spell the player has selected.</summary>
public sealed class RoomSelectionComponent : IGameComponent
{
    public static RoomSelectionComponent? Instance { get; private set; }

    public IBuildItem? Selected { get; private set; }

    /// <summary>The position of the finger when the item was last held.</summary>
    public Vector3 HitPoint { get; set; }

    public void Create() => Instance = this;

    public void Destroy()
    {
        if (!AppState.Instance.OnQuitting) RoomDeSelected.SendMessage();
        Instance = null;
        Selected = null;
    }

    /// <summary>Closes the card of the selected room.</summary>
    /// <returns>Whether one was open.</returns>
    public static bool LetGo()
    {
        if (Instance is not { Selected: not null } selection) return false;
        selection.RequestNewSelection(null, false);
        return selection.Selected is null;
    }

    /// <summary>An item that is being placed stays selected, unless it can return to its old place or the change is forced.</summary>
    public void RequestNewSelection(IBuildItem? pickedBuildItem, bool forceNewSelection)
    {
        if (pickedBuildItem == Selected) return;
        if (!forceNewSelection && Selected is { IsPlacing: true } && BuildItemPlacerComponent.Instance is not { CanUndoPlacement: true })
            return;
        if (Selected is not null) RoomDeSelected.SendMessage();
        Selected = pickedBuildItem;
        if (Selected is not null) RoomSelected.SendMessage(Selected);
    }
}
