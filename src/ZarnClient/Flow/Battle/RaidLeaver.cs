using Engine;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>
/// Whoever closes the window in the middle of a raid gives the raid up. He is asked first, and the game closes as soon as the service
/// knows. Closing it again means yes, and a third time that he doesn't want to wait.
/// </summary>
/// <param name="raid">Owns what is heard, so that no later raid ends the game.</param>
sealed class RaidLeaver(object raid)
{
    int timesClosed;

    static bool IsRaiding =>
        Surrender.IsFighting && CombatMetadataComponent.Instance is { IsAttackMode: true, IsReplay: false, IsCampaign: false };

    public async void OnWindowClosing(WindowClosing closing)
    {
        if (!IsRaiding || ++timesClosed > 2) return;
        closing.IsPutOff = true;
        if (timesClosed == 2 || await Menu.Ask(
            "$DLG_EXIT_GAME_TITLE", "$TEXT_SURRENDER_CONFIRMATION", "$BTN_EXIT", asLongAs: () => IsRaiding))
        {
            CombatRewardsReceived.AddListener(raid, (_, _) => AppState.ApplicationQuit());
            Surrender.GiveUp();
        }
        else timesClosed = 0;
    }
}
