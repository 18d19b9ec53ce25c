/*
 * Shows the surrender flag to the player of a battle and keeps it hidden while a replay or a
 * defence is watched. A click and the back button both lead to Surrender.AskInBattle.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The flag with which the player gives up.</summary>
public sealed class SurrenderWidget : FluidLayout
{
    public required FluidButton flagButton;

    static bool IsWatching =>
        GameComponentFactory.Instance.ContainsComponent<GameModeReplayState>()
        || CombatMetadataComponent.Instance is { IsDefenseMode: true };

    protected override void InitViews() => flagButton.Clicked.Add(Surrender.AskInBattle);

    protected override void OnShowBegin()
    {
        flagButton.SceneObject.SetActive(!IsWatching);
        GameFinishedEvent.AddListener(this, () => flagButton.SceneObject.SetActive(false));
    }

    protected override bool OnBackButtonPressed()
    {
        // While the flag is hidden the press isn't consumed, and nobody is asked.
        if (!flagButton.SceneObject.ActiveSelf) return false;
        Surrender.AskInBattle();
        return true;
    }
}
