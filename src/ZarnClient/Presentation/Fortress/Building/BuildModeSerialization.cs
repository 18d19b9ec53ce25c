using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>An edited fortress was sent to the game service.</summary>
public sealed class FortressChanged : StaticBaseEvent<FortressChanged>;

/// <summary>The card was added to the layout with this key, or removed from it (true).</summary>
public sealed class FortressEdited : StaticBaseEvent<FortressEdited, Card, bool, string>;

/// <summary>
/// Stores the fortress as it was at the beginning of build mode, and then saves or undoes the edits, or replaces them by another layout.
/// </summary>
public sealed partial class BuildModeSerialization : IGameComponent
{
    static readonly Dictionary<ErrorCode, string> Explained = new() { [ErrorCode.BadData] = "$ERROR_MSG_HOLD_REFUSED" };

    /// <summary>An empty fortress has its seat.</summary>
    static readonly FortressLayout Empty = new() { Rooms = [new(TypeHashId: 9, X: 10, Y: 7)], Items = [] };

    List<BuildItemSummary> initialBuildItems = [];
    string initialLayout = "";

    public static BuildModeSerialization? Instance { get; private set; }

    /// <summary>Where the player wants to go when he has built.</summary>
    public static bool IsFromMap { get; set; }

    /// <summary>What the player calls the layout that he edits. Until he saves it, his profile knows only the name from before.</summary>
    public string? Name { get; set; }

    /// <summary>The name under which the layout is stored.</summary>
    public string? SavedName { get; private set; }

    public bool HasPendingFortressEdits => HasFortressChanged(out _, out _);

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>An errand may ask for something that the hold has had for long.</summary>
    static bool IsSavingWanted => Profile.MissionsPlus.Exists(mission =>
        !mission.Completed && Tables.Missions[mission.MissionId].Requirement == MissionPlusRequirementType.SaveFortressWithDoubleRoom);

    /// <summary>All items except stairs, which the game places itself.</summary>
    static IEnumerable<IBuildItem> Placed =>
    [
        .. RoomPlacementRegister.Instance.Where(room => !StairPlacementOperations.IsStairs(room.TypeId)),
        .. HatchPlacementRegister.Instance, .. SpellPlacementRegister.Instance,
    ];

    public void Create()
    {
        Remember();
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        IsFromMap = false;
    }

    // saving the edits

    public async void SaveAndQuit()
    {
        if (await SaveFortress()) Quit();
    }

    /// <returns>False if the fortress can't stay like this. Then the player knows why, and goes on editing.</returns>
    public async Task<bool> SaveFortress()
    {
        if (!AreRoomsInOrder()) return false;
        var hasChanged = HasFortressChanged(out var added, out var removed);
        if (!hasChanged && !IsSavingWanted) return true;
        foreach (var item in added) TellEdit(item, false);
        foreach (var item in removed) TellEdit(item, true);
        if (hasChanged) FortressChanged.SendMessage();
        FortressJSONSerialization.LayoutKey = Profile.GetLayoutKey();
        FortressJSONSerialization.FortressName = Name;
        var data = FortressJSONSerialization.Serialize(Profile.PlayerName);
        var answer = await House.WhileHandsAreTied(
            service => service.SaveFortress(Profile.PlayerName ?? "", data), "$DLG_WAIT_MSG_SAVING_FORTRESS");
        if (!House.Agrees(answer, Explained)) return false;
        SavedName = Name;
        Profile.Fortress?.RawData = data;
        return true;
    }

    static void TellEdit(BuildItemSummary item, bool removed)
    {
        if (item.BuildItemType == BuildItemType.Hatch) return;
        var type = CoreUtilities.GetCardType(item.BuildItemType);
        if (Profile.PlayerCards.Find(card => card.TargetId == item.TypeHashId && card.CardType == type) is { } card)
            FortressEdited.SendMessage(card, removed, Profile.GetLayoutKey());
    }

    // undoing the edits

    /// <summary>If rooms are missing or exist twice, the player can't leave before he has corrected that.</summary>
    public void RevertAndQuit()
    {
        if (!AreRoomsInOrder()) return;
        if (HasPendingFortressEdits) Rebuild(initialLayout);
        Quit();
    }

    /// <summary>Removes everything except the seat.</summary>
    public void ClearFort()
    {
        Log.Message("Reverting player fortress");
        Rebuild($"{Empty}");
        EventManager.Instance.SendEvent(new BuildModeFortressClearedEvent());
    }

    /// <summary>Replaces the fortress by another layout of the player.</summary>
    public void SwapActiveFortressLayout(Fortress fortress)
    {
        Profile.Fortress?.RawData = fortress.RawData;
        Rebuild(fortress.RawData!);
        Remember();
        if (FortressJSONSerialization.LeftOut is > 0 and var lost)
            Menu.Tell("", StringTableComponent.Instance!.LocalizeFormat("$START_MSG_THINGS_LEFT_OUT", lost));
        EventManager.Instance.SendEvent(new BuildModeFortressChangedEvent { Fort = fortress });
    }

    static void Rebuild(string layout)
    {
        BuildItemPlacerComponent.NotifyFortressStateChanging(true);
        FortressJSONSerialization.Rebuild(layout, Profile);
        BuildItemPlacerComponent.NotifyFortressStateChanging(false);
        BuildModeRevertedEvent.SendMessage(false);
    }

    // leaving build mode

    /// <summary>The player returns to where he came from.</summary>
    public static void Quit()
    {
        BuildModeCombineMeshEvent.SendMessage(true);
        EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(
            () =>
            {
                Grid.Instance.UpdateWaysBelowGround();
                OnDemandAssetLoadOp.Instance.TransitionFromBuildModeToFortressEnv();
                if (IsFromMap) OnDemandAssetLoadOp.Instance.LoadKingdomMapBundle(KingdomsHUDWidget.EnterKingdoms);
                else GameModeStateMachineContainer.SetNextState(typeof(GameModeYourFortressState));
            },
            IsFromMap ? "$SWITCH_TO_KINGDOMS" : "$SWITCH_TO_FORTRESS",
            ScreenTransitionType.CloudsWithText));
    }

    void Remember()
    {
        initialBuildItems = [.. Placed.Select(item => new BuildItemSummary(item))];
        initialLayout = FortressJSONSerialization.Serialize(Profile.PlayerName);
        Name = SavedName = Profile.Fortress?.FortressName;
    }

    /// <summary>Compares the items by type and position. An item that was only moved is neither added nor removed.</summary>
    bool HasFortressChanged(out List<BuildItemSummary> added, out List<BuildItemSummary> removed)
    {
        var (moved, left) = (false, initialBuildItems.ToList());
        added = [];
        foreach (var item in Placed)
        {
            var now = new BuildItemSummary(item);
            if (left.Remove(now)) continue;
            var before = left.FindIndex(other => other.TypeHashId == now.TypeHashId && other.BuildItemType == now.BuildItemType);
            if (before < 0) added.Add(now);
            else left.RemoveAt(before);
            moved |= before >= 0;
        }
        removed = left;
        return moved || Name != SavedName || added.Count + removed.Count > 0;
    }
}
