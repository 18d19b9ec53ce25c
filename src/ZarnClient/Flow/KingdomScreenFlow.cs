using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>The player looks at the kingdom map, and no more windows will open on their own.</summary>
public sealed class KingdomScreenEnteredIdleState : StaticBaseEvent<KingdomScreenEnteredIdleState>;

/// <summary>
/// Shows what is waiting when the player comes to the kingdom map: first the party that he has just fought with, then the same as at home.
/// </summary>
public sealed class KingdomScreenFlow : IGameComponent
{
    string returningRaidPartyId = "";

    public static KingdomScreenFlow? Instance { get; private set; }

    public bool IsIdle { get; private set; }

    public void Create()
    {
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, Update);
        KingdomRaidPartyWillReturn.AddListener(this, id => returningRaidPartyId = id);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    void Update()
    {
        if (GameMenu.Instance is not { } menu || KingdomMapHelper.KingdomMap is not { Initialized: true }
            || KingdomMapSceneObjectLifetime.Instance is not { SceneLoaded: true }
            || GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(ZarnCore.GameModes.GameModeKingdoms)) != true)
        {
            IsIdle = false;
            return;
        }
        if (Menu.Screen is not KingdomMapScreen { IsInShownState: true } || !menu.IsInView
            || KingdomMapAutoLoader.HasLocation)
        {
            IsIdle = false;
            return;
        }
        var wasIdle = IsIdle;
        IsIdle = !(ShowRaidParty() || YourFortressScreenFlow.OpenNext() || YourFortressScreenFlow.OpenLetters());
        if (IsIdle && !wasIdle) KingdomScreenEnteredIdleState.SendMessage();
    }

    bool ShowRaidParty()
    {
        var party = LocalPlayer.LocalProfile.GetKingdomRaidParty(returningRaidPartyId);
        returningRaidPartyId = "";
        if (party is null) return false;
        Menu.Open<KingdomObjectQuery>().SetPlayerProfileParty(party);
        return true;
    }
}
