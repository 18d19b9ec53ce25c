using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnCore;

namespace ZarnClient.UI;

public enum FortressLayoutButtonState { Locked, Unpurchased, Owned, OwnedAndActivated }

/// <summary>A button for one of the player's layouts. The layout in use can be cleared.</summary>
public sealed class FortressLayoutButton : FluidButton
{
    const int LevelForExtraOptions = 3;
    const float NamedWidth = 250;

    public required FluidText displayText, price;

    /// <summary>The picture beside the number or lock. It is hidden if a price needs the room.</summary>
    public required SceneObject hold;

    public required SceneObject lockIcon, extraOptions;
    public required FluidButton clearLayoutButton, renameButton;

    /// <summary>A name gets more room than a number, as far as there is any.</summary>
    public required LayoutElement width;

    public ButtonLook look = null!;

    public FortressLayoutButtonState ActiveState { get; private set; }

    /// <param name="name">What the player calls this layout. It takes the place of the number.</param>
    public void SetData(FortressLayoutButtonState state, string label, string? name = null)
    {
        displayText.Text = price.Text = string.IsNullOrWhiteSpace(name) ? label : name;
        width.PreferredWidth = string.IsNullOrWhiteSpace(name) ? width.MinimumWidth : NamedWidth;
        SetState(state);
    }

    public void SetState(FortressLayoutButtonState state)
    {
        ActiveState = state;
        extraOptions.SetActive(false);
        lockIcon.SetActive(state == FortressLayoutButtonState.Locked);
        hold.SetActive(state != FortressLayoutButtonState.Unpurchased);
        price.SceneObject.SetActive(state == FortressLayoutButtonState.Unpurchased);
        displayText.SceneObject.SetActive(state >= FortressLayoutButtonState.Owned);
        look.Chosen = state == FortressLayoutButtonState.OwnedAndActivated;
        look.Faces = Ui.Faces(look.Chosen ? "blue" : "night");
    }

    protected override void OnClick()
    {
        base.OnClick();
        var mayShow = ActiveState == FortressLayoutButtonState.OwnedAndActivated
            && LocalPlayer.LocalProfile.Level >= LevelForExtraOptions
            && FTUEComponent.Instance is not { HasActiveTutorial: true };
        extraOptions.SetActive(mayShow && !extraOptions.ActiveSelf);
    }

    protected override void OnEnable() => clearLayoutButton.Clicked.Add(this, Clear);

    async void Clear()
    {
        extraOptions.SetActive(false);
        if (await Menu.Ask("$TEXT_FORT_RESET_HEADER", "$TEXT_FORT_RESET_MESSAGE", "$BTN_CLEAR"))
            BuildModeSerialization.Instance?.ClearFort();
    }
}
