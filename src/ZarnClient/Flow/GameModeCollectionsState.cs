/*
 * Remembers whether an upgraded card has a counterpart placed in the fortress, and chooses the way
 * home by it. Without one, Leave switches to the fortress mode directly; otherwise it covers the
 * screen, serializes the fortress to memory and lets OnDemandAssetLoadOp make the transition, with
 * GoHome handed over as its callback.
 */
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.GameModes;

/// <summary>The player looks at his cards. Those that he upgrades are also upgraded in the fortress before he returns.</summary>
public sealed class GameModeCollectionsState : IGameComponent
{
    bool hasGrown, leaving;

    public void Create()
    {
        ExitCollectionsToYourFortress.AddListener(this, Leave);
        CardUpgraded.AddListener(this, OnCardUpgraded);
    }

    void OnCardUpgraded(Card card, int gold, int spirit, int experience)
    {
        // Hatch cards are rooms too, so their case comes first. Card types other than spell and
        // room have nothing to match.
        IEnumerable<IBuildItem> placed = card.CardType switch
        {
            CardType.Spell => SpellPlacementRegister.Instance,
            CardType.Room when CardUtilities.IsHatch(card) => HatchPlacementRegister.Instance,
            CardType.Room => RoomPlacementRegister.Instance,
            _ => [],
        };
        // Once true it stays true, whatever later upgrades find.
        hasGrown |= placed.Any(item => item.TypeId == card.TargetId);
    }

    void Leave()
    {
        if (leaving) return;
        leaving = true;
        if (!hasGrown) GoHome();
        else EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(() =>
        {
            var player = LocalPlayer.LocalProfile;
            FortressJSONSerialization.SerializeToMemoryBuffer();
            OnDemandAssetLoadOp.Instance.CombatToFortressTransition(GoHome, player.LeagueLevel, player.Level);
        }, "$SWITCH_TO_FORTRESS", ScreenTransitionType.CloudsWithText));
    }

    static void GoHome() => GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeYourFortressState));
}
