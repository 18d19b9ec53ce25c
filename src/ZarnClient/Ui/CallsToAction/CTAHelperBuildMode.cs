using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnClient.UI.CTATypeBuildMode;

namespace ZarnClient.UI;

/// <summary>Sets the markers for build mode when the player can build something.</summary>
public sealed class CTAHelperBuildMode : IGameComponent
{
    public static readonly CTAKey Key = new(CTACategory.BuildModeRootButton);

    /// <summary>This room can always be built and has no effect, so it isn't counted.</summary>
    const int FillerRoom = 822871471;

    /// <summary>What could be placed when the player was last in build mode. Nobody has to build, so it doesn't call again.</summary>
    HashSet<int> offered = [];

    public static int TotalPoints
    {
        get
        {
            return LocalPlayer.Instance?.Profile is { } player
                && Tables.PlayerLevels.Count > 0
                && Tables.PlayerLevels.Find(player.Level) is { } row
                ? row.MaxFortressPoints + row.MaxMightPoints
                : 0;
        }
    }

    /// <summary>
    /// Whether the player owns a card of this type and may place it with the points he has. A free card counts only until it has been
    /// placed.
    /// </summary>
    public static bool CanAffordToPlace(CardType type) => Affordable(type).Any();

    public static IEnumerable<Card> Affordable(CardType type) => (OrganizedPlayerCards.Instance?.GetCards(type) ?? []).Where(card =>
        card.Level > 0 && (CardUtilities.GetBaseBuildModeCost(card) == 0
            ? CardUtilities.Count(card) == 0
            : card.CardId != FillerRoom && CardUtilities.CanPlaceAnother(card)));

    public static void MarkFortressPointsSeen() =>
        CTAComponent.Instance?.SetCustomUserData(CTACustomUserDataKey.LastSeenFortressPoints, TotalPoints);

    public void Create()
    {
        CardsOrganized.AddListener(this, UpdateCTAs);
        FortressChanged.AddListener(this, UpdateCTAs);
        CTACustomUserDataChangedEvent.AddListener(this, OnSeen);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
    }

    void OnSeen(CTACustomUserDataKey key, long value) => UpdateCTAs();

    /// <summary>The markers are updated when the player returns home. Entering build mode marks the points as seen.</summary>
    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        var mode = entered.StateType;
        if (mode == typeof(ZarnCore.GameModes.GameModeBuildState))
        {
            offered = [.. Affordable(CardType.Room).Concat(Affordable(CardType.Spell)).Select(card => card.CardId)];
            MarkFortressPointsSeen();
        }
        else if (mode == typeof(ZarnCore.GameModes.GameModeYourFortressState)) UpdateCTAs();
    }

    public void UpdateCTAs()
    {
        if (CTAComponent.Instance is not { } store || LocalPlayer.Instance?.Profile is not { } player) return;
        if (!RoomPlacementRegister.Initialized || CombatMetadataComponent.Instance is not null) return;
        var canBuild = player.Level >= Tuning.Unlocks.BuildMode;
        Toggle(PointsIncreased, canBuild && store.GetCustomUserData(CTACustomUserDataKey.LastSeenFortressPoints) != TotalPoints);
        Toggle(CanPlaceRoom, canBuild && HasNew(CardType.Room));
        Toggle(CanPlaceSpell, player.Level >= Tuning.Unlocks.Spells && HasNew(CardType.Spell));

        bool HasNew(CardType type) => Affordable(type).Any(card => !offered.Contains(card.CardId));

        void Toggle(CTATypeBuildMode flag, bool on) => store.Toggle(Key, (int)flag, on, sessionOnly: true);
    }
}
