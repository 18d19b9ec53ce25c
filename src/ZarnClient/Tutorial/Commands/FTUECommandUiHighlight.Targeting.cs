/*
 * Finds what a highlight should point at and works out where it is on the screen. FindTarget
 * clears the four target fields, fills the one that fits Mode and tells whether something usable
 * was found; TargetRect then projects or reads that target anew at each call, and Missing gives
 * the text to log after a failure. Elements found by name, text or component are searched layout
 * by layout, with Int3Value choosing among several hits in the same layout. Rooms, portals and
 * kingdom buildings come from the fortress or the map instead.
 */
using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient.FirstTimeUserExperience;

public sealed partial class FTUECommandUiHighlight
{
    /// <summary>How the target is found. It determines the meaning of the other properties.</summary>
    public enum TargetingMode
    {
        /// <summary>
        /// Counting starts at -1, so ButtonText is 0. A name inserted in the middle would shift the
        /// numbers of those after it.
        /// </summary>
        Hide = -1, ButtonText, ButtonName, Card, Vault, RectTransform, Room, SpriteName, HeroSummary, Portal, ButtonContainerName,
        HighlightTarget, CampaignLevel, KingdomFortress, KingdomOutpost, KingdomCard,
    }

    /// <summary>
    /// What the first number says of things on the kingdom map. The second one is the type of an outpost or the card of a building; the two
    /// lower bytes of the third one are the lowest and the highest level, counted from the player's.
    /// </summary>
    [Flags]
    public enum KingdomFlags { OwnedByLocalPlayer = 1, IsDestroyed = 2 }

    RectTransform? targetRT;
    IRoom? targetRoom;
    IPortal? targetPortal;
    KingdomMapBuilding? targetBuilding;

    /// <summary>
    /// Half the width and depth of the box taken for a building, around its foot. A foot at (10, 0,
    /// 20) gives a box from (8.1, 0, 18.8) to (11.9, 1.5, 21.2).
    /// </summary>
    static readonly Vector3 HalfBuilding = new(1.9f, 0, 1.2f);
    const float BuildingHeight = 1.5f;

    /// <summary>The current rectangle of the target, in pixels from the lower left corner of the screen.</summary>
    Rect? TargetRect
    {
        get
        {
            if (targetBuilding is { SceneObject.IsDestroyed: false, Transform.Position: var foot })
                return FTUEBattle.OnScreen(foot - HalfBuilding, foot + HalfBuilding + new Vector3(0, BuildingHeight, 0));
            if (targetPortal is { } portal)
            {
                var size = Grid.Instance.Cell(portal.GridPos).ToNavNodeScaler;
                Vector3 place = Nodes.ToSpawnPosition(portal),
                    reach = new Vector3(size.x, size.y, 0) * ZarnCore.AStarInterface.NodeDistance;
                // The spawn position is taken as the middle of the portal's lower edge, so half
                // the width is subtracted along x and nothing along y: at x 10, a reach of 4 spans
                // 8 to 12.
                var corner = place with { X = place.X - reach.X / 2, Z = 0 };
                return FTUEBattle.OnScreen(corner, corner + reach);
            }
            if (targetRoom is { } room)
            {
                // A room's position is taken as its corner, so the whole scale is added. Depth is
                // dropped from both to get a flat rectangle.
                var corner = Nodes.ToWorldSpacePosition(room) with { Z = 0 };
                return FTUEBattle.OnScreen(corner, corner + Nodes.ToWorldSpaceScale(room) with { Z = 0 });
            }
            // A hidden element gives null but stays the target, so its rectangle returns when it
            // is shown again.
            return targetRT is { SceneObject: { IsDestroyed: false, ActiveInHierarchy: true } } ? targetRT.ScreenRect : null;
        }
    }

    /// <summary>What to log when there is no target.</summary>
    string Missing => Mode switch
    {
        TargetingMode.ButtonText => $"No button with key '{StringValue}' found",
        TargetingMode.ButtonName => $"No button with name '{StringValue}' found",
        TargetingMode.ButtonContainerName => $"No button with parent named '{StringValue}' found",
        TargetingMode.Card => $"No card with id '{IntValue}' found, LayoutName:{LayoutName}",
        TargetingMode.Vault => $"No vault of tier '{IntValue}' and state '{Int2Value}' found",
        TargetingMode.RectTransform => $"No rect transform with name '{StringValue}' found, LayoutName:{LayoutName}",
        TargetingMode.SpriteName => $"No image with sprite named '{StringValue}' found, LayoutName:{LayoutName}",
        TargetingMode.HighlightTarget => $"No highlight target with ID '{StringValue}' found",
        TargetingMode.Room => $"No room with id '{IntValue}' found",
        TargetingMode.Portal => $"No portal found at index {IntValue}",
        TargetingMode.CampaignLevel => $"No CampaignMapLevelOverlay with chapter id '{IntValue}' level id '{Int2Value}' found",
        TargetingMode.KingdomFortress or TargetingMode.KingdomOutpost or TargetingMode.KingdomCard =>
            $"No {Mode} with id '{Int2Value}' found on the kingdom map",
        _ => $"Unsupported targeting mode '{Mode}'",
    };

    bool FindTarget()
    {
        (targetRT, targetRoom, targetPortal, targetBuilding) = (null, null, null, null);
        switch (Mode)
        {
            case TargetingMode.ButtonText:
                targetRT = FindControl(control => control.SceneObject.GetBelow<Label>(inactiveToo: true)?.Text == StringValue);
                break;
            case TargetingMode.ButtonName:
                targetRT = FindControl(control => control.SceneObject.Name == StringValue);
                if (ButtonDiscount) targetRT?.SceneObject.Get<UpgradeButton>()?.ForceShowDiscount();
                break;
            case TargetingMode.ButtonContainerName:
                targetRT = FindControl(control => control.Transform.Parent?.SceneObject.Name == StringValue);
                break;
            case TargetingMode.Card:
                // Asks the deck to show the card before the search, as it may be out of view.
                if (Menu.Screen is EditFortressScreen build)
                    build.cardList.ShowCard(IntValue);
                targetRT = Find<DisplayCard>(card => card.Card?.CardId == IntValue);
                break;
            case TargetingMode.Vault:
                // A vault id in StringValue takes precedence; tier and state are compared just
                // when it is empty.
                targetRT = Find<DisplayVault>(slot =>
                    slot.Vault is { } vault
                    && (StringValue.Length > 0
                        ? vault.Id == StringValue
                        : vault.Tier == IntValue && FTUETriggerInFortressViewWithVault.IsSearched(vault, (VaultState)Int2Value)));
                break;
            case TargetingMode.RectTransform:
                // CanBeUsed is checked during the search as well, so that a picture of the same
                // name isn't chosen in place of the control.
                targetRT = FindElement(element => element.Name == StringValue && CanBeUsed(element) ? element.RectTransform : null);
                break;
            case TargetingMode.SpriteName:
                targetRT = Find<FluidImage>(image => image.Sprite?.Name == StringValue);
                break;
            case TargetingMode.HighlightTarget:
                // LayoutName and Int3Value play no part here.
                targetRT = FTUEHighlightTarget.GetTransform(StringValue);
                break;
            case TargetingMode.Room:
                targetRoom = FTUEBattle.FindRoom(IntValue);
                break;
            case TargetingMode.Portal:
                // Without an initialized register the portal counts as not found.
                targetPortal = PortalPlacementRegister.Initialized ? PortalPlacementRegister.Instance.PortalByIndex(IntValue) : null;
                break;
            case TargetingMode.CampaignLevel:
                targetRT = FindCampaignLevel();
                break;
            case TargetingMode.KingdomFortress or TargetingMode.KingdomOutpost or TargetingMode.KingdomCard:
                FindBuilding();
                break;
        }
        // An element of the interface must also pass CanBeUsed; things in the world are accepted
        // as found.
        return targetRoom is not null || targetPortal is not null || targetBuilding is not null
            || targetRT?.SceneObject is { } found && CanBeUsed(found);
    }

    /// <summary>Whoever waits for a press needs something that can be pressed, and not a picture of the same name.</summary>
    bool CanBeUsed(SceneObject element) => Wait != WaitingMode.Click || !WaitsForControl || ControlOf(element) is not null;

    /// <summary>
    /// The nearest building that fits. One above the player's level is taken only if there is no other. The view moves there.
    /// </summary>
    void FindBuilding()
    {
        var type = Mode switch
        {
            TargetingMode.KingdomFortress => KingdomMapBuildingType.Fortress,
            TargetingMode.KingdomOutpost => KingdomMapBuildingType.Outpost,
            _ => KingdomMapBuildingType.Card,
        };
        // Int3Value packs two signed bytes: 765 is 0x02FD, whose low byte is -3 and whose next
        // byte is 2, so levels from three below the player's to two above are allowed.
        var (lowest, highest, flags) = ((sbyte)Int3Value, (sbyte)(Int3Value >> 8), (KingdomFlags)IntValue);
        // Raises the upper limit step by step: a highest level of 2 tries 0, 1 and 2, while -1
        // tries just -1. The first hit ends the loop, which is why buildings above the player's
        // level come last.
        for (var above = Math.Min(0, (int)highest); above <= highest; above++)
        {
            var wanted = new WantedBuilding(type, Int2Value, lowest, above)
            {
                IsOwn = flags.HasFlag(KingdomFlags.OwnedByLocalPlayer), IsDestroyed = flags.HasFlag(KingdomFlags.IsDestroyed),
            };
            if (!wanted.TryFind(out var hex, out targetBuilding)) continue;
            CenterOnHexEvent.SendMessage(hex);
            return;
        }
    }

    /// <summary>Buttons are searched before toggles.</summary>
    RectTransform? FindControl(Predicate<Component> isWanted)
    {
        // A toggle in an earlier layout wins over a button in a later one. The index from
        // Int3Value counts buttons or toggles, not both together.
        foreach (var layout in FTUEElements.InLayouts(LayoutName))
            if ((Choose([.. In<FluidButton>(layout, isWanted)]) ?? Choose([.. In<FluidToggle>(layout, isWanted)])) is { } found)
                return found;
        return null;
    }

    RectTransform? Find<T>(Predicate<T> isWanted) where T : Component =>
        FindElement(element => element.Get<T>() is { } part && isWanted(part) ? element.RectTransform : null);

    RectTransform? FindElement(Func<SceneObject, RectTransform?> find)
    {
        // The first layout with a hit decides; OfType drops the elements for which find gave null.
        foreach (var layout in FTUEElements.InLayouts(LayoutName))
            if (Choose([.. FTUEElements.Below(layout).Select(find).OfType<RectTransform>()]) is { } found) return found;
        return null;
    }

    static IEnumerable<RectTransform> In<T>(FluidLayout layout, Predicate<Component> isWanted) where T : Component =>
        from element in FTUEElements.Below(layout)
        let control = element.Get<T>()
        where control is not null && isWanted(control)
        select control.RectTransform;

    /// <summary>
    /// Int3Value is clamped to the list: of three hits, 5 takes the last and -1 the first. A large
    /// index therefore doesn't go on to the next layout, but an empty list does.
    /// </summary>
    RectTransform? Choose(List<RectTransform> found) => found.Count == 0 ? null : found[Math.Clamp(Int3Value, 0, found.Count - 1)];

    /// <summary>
    /// The chapter must be open already, since it isn't switched here. The wrong screen or chapter
    /// is logged and gives null.
    /// </summary>
    RectTransform? FindCampaignLevel()
    {
        if (Menu.Screen is not CampaignMapScreen map)
        {
            Log.Error("Top screen must be the CampaignMapScreen in order to highlight a campaign level");
            return null;
        }
        if (map.Chapter.Id == IntValue) return Find<CampaignMapLevelOverlay>(overlay => overlay.Level.Id == Int2Value);
        Log.Error($"The current selected chapter id is '{map.Chapter.Id}', but we want chapter id '{IntValue}'");
        return null;
    }
}
