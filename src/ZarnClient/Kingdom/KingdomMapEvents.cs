using Engine;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

// coming and going

/// <summary>The player goes to the kingdom map (true) or back to the fortress.</summary>
public sealed class ToggleKingdomsMode : StaticBaseEvent<ToggleKingdomsMode, bool>;

/// <summary>Whether the map's labels and buttons are shown. Full screens over the map hide them.</summary>
public sealed class KingdomMapHideUI : StaticBaseEvent<KingdomMapHideUI, bool>;

/// <summary>The map is needed from the first hex (column, row) to the last, both included.</summary>
public sealed class RequestMapData : StaticBaseEvent<RequestMapData, int, int, int, int>;

// what stands on the map

/// <summary>The owner, the hash of his guild (empty for none), and the hex.</summary>
public sealed class FortressCreated : StaticBaseEvent<FortressCreated, string, string, Int2>;

public sealed class KingdomMapBuildingInstanceCreated : StaticBaseEvent<KingdomMapBuildingInstanceCreated, Int2, KingdomMapBuilding>;
public sealed class KingdomMapBuildingInstanceClicked : StaticBaseEvent<KingdomMapBuildingInstanceClicked, Int2, KingdomMapBuilding>;

/// <summary>Only this building can still be tapped.</summary>
public sealed class KingdomMapDisableBuildingColliders : StaticBaseEvent<KingdomMapDisableBuildingColliders, KingdomMapBuilding>;

public sealed class KingdomMapEnableAllBuildingColliders : StaticBaseEvent<KingdomMapEnableAllBuildingColliders>;

/// <summary>An outpost has burnt down.</summary>
public sealed class KingdomMapOutpostDestroyed : StaticBaseEvent<KingdomMapOutpostDestroyed, Int2>;

/// <summary>The stone that was paid, the hexes it moved, the hexes to the nearest gatekeeper, and nobody.</summary>
public sealed class KingdomMoveFortress : StaticBaseEvent<KingdomMoveFortress, int, int, int, string>;

/// <summary>The new level of the fortress on the map, and the stone it cost.</summary>
public sealed class KingdomFortressUpgrade : StaticBaseEvent<KingdomFortressUpgrade, int, int>;

// placing cards

public enum KingdomCardPlacementMode { Add, Remove }

/// <summary>The player begins or ends placing cards around his fortress.</summary>
public sealed class KingdomMapInventoryMode : StaticBaseEvent<KingdomMapInventoryMode, bool>;

/// <summary>A card, by what it builds, was drawn from the tray.</summary>
public sealed class SetKingdomCard : StaticBaseEvent<SetKingdomCard, int>;

/// <summary>Takes everything back since the player began.</summary>
public sealed class KingdomMapUndoCardPlacement : StaticBaseEvent<KingdomMapUndoCardPlacement>;

/// <summary>The card in the player's hand goes back to where it stood.</summary>
public sealed class KingdomMapUndoMoveCard : StaticBaseEvent<KingdomMapUndoMoveCard>;

public sealed class KingdomMapSaveCardPlacement : StaticBaseEvent<KingdomMapSaveCardPlacement>;

/// <summary>A card was placed, or removed (true), since the player began.</summary>
public sealed class KingdomCardsEdited : StaticBaseEvent<KingdomCardsEdited, int, bool>;

/// <summary>What the player can still place may have changed.</summary>
public sealed class KingdomFortressPointsChanged : StaticBaseEvent<KingdomFortressPointsChanged>;

/// <summary>Whether the chosen hex is marked.</summary>
public sealed class KingdomMapInventoryEnableHighlight : StaticBaseEvent<KingdomMapInventoryEnableHighlight, bool>;

/// <summary>Whether the player holds a card under his finger.</summary>
public sealed class KingdomMapInventoryActivePlacement : StaticBaseEvent<KingdomMapInventoryActivePlacement, bool>;

/// <summary>The panel beside the tray tells about this card, which can be taken away; none hides it.</summary>
public sealed class SelectedTileEvent : StaticBaseEvent<SelectedTileEvent, Card?>;

/// <summary>The chosen card is to be taken away.</summary>
public sealed class RemoveKingdomCardEvent : StaticBaseEvent<RemoveKingdomCardEvent, KingdomCardPlacementMode>;

// parties on their way

/// <summary>A party's airship has come to the end of its way.</summary>
public sealed class AirshipArrived : StaticBaseEvent<AirshipArrived, SceneObject>;

/// <summary>A party, by its id, is home again.</summary>
public sealed class RaidPartyReachedDestination : StaticBaseEvent<RaidPartyReachedDestination, string>;

public sealed class KingdomRaidPartySent : StaticBaseEvent<KingdomRaidPartySent>;

/// <summary>A battle begins. Its party, by its id, comes home afterwards.</summary>
public sealed class KingdomRaidPartyWillReturn : StaticBaseEvent<KingdomRaidPartyWillReturn, string>;

/// <summary>The seconds that the party will fly.</summary>
public sealed class KingdomSendRaidParty : StaticBaseEvent<KingdomSendRaidParty, int>;

/// <summary>The hexes and seconds of the way, and the crowns that a party paid to arrive at once.</summary>
public sealed class KingdomSpeedUpRaidParty : StaticBaseEvent<KingdomSpeedUpRaidParty, int, int, int>;

// opponents nearby

public sealed class KingdomSearchingForOpponentsStart : StaticBaseEvent<KingdomSearchingForOpponentsStart>;
public sealed class KingdomSearchingForOpponentsEnd : StaticBaseEvent<KingdomSearchingForOpponentsEnd>;
