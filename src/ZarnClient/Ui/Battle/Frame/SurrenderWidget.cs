using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The flag button with which the player can surrender.</summary>
public sealed class SurrenderWidget : FluidLayout
{
    public required FluidButton flagButton, confirmButton, cancelButton;
    public required Engine.SceneObject panel;

    bool isShown, canSurrender;

    static bool IsWatching =>
        GameComponentFactory.Instance.ContainsComponent<GameModeReplayState>()
        || CombatMetadataComponent.Instance is { IsDefenseMode: true };

    public void ToggleWidget(bool active)
    {
        isShown = active;
        panel.SetActive(active);
    }

    protected override void InitViews() => CombatEventsGameFinished.AddListener(this, OnGameFinished);

    protected override void OnShowBegin()
    {
        ToggleWidget(false);
        canSurrender = true;
        flagButton.SceneObject.SetActive(!IsWatching);
        if (IsWatching) return;
        flagButton.Clicked.Add(() => ToggleWidget(!isShown));
        confirmButton.Clicked.Add(OnConfirm);
        cancelButton.Clicked.Add(() => ToggleWidget(false));
    }

    protected override void OnHideEnd()
    {
        flagButton.Clicked.Clear();
        confirmButton.Clicked.Clear();
        cancelButton.Clicked.Clear();
    }

    protected override bool OnBackButtonPressed()
    {
        if (IsWatching) return false;
        ToggleWidget(!isShown);
        return true;
    }

    void OnConfirm()
    {
        if (canSurrender) Surrender.Ask(() => SurrenderRaid.SendMessage(false), () => ToggleWidget(false));
    }

    void OnGameFinished(CombatOutcome outcome)
    {
        canSurrender = false;
        Surrender.Dialogs.PopAllLayouts();
        ToggleWidget(false);
    }
}
