using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>A value of a card with its name and, in green, what the next level adds. A value with details can be pressed.</summary>
public sealed class StatsContainer : Component
{
    /// <summary>A value up to this width is never cut off. Longer texts may be.</summary>
    const float NumberWidth = 200;

    public required FluidText title, details, upgradeDelta;
    public required LayoutElement detailsRoom;
    public required FluidImage icon;
    public required SceneObject info;
    public required FluidButton button;

    /// <summary>Plays "DoUpgrade", which calls <see cref="UpdateStatDetails"/> on the way.</summary>
    public required Animator animator;

    StatItemDescription? shown;
    bool showsUpgrade;

    public int StatIndex => shown?.Index ?? -1;
    public bool IsParent => info.ActiveSelf;
    public BaseEvent<StatsContainer> OnClicked { get; } = new();

    /// <param name="isParent">Whether the lines that follow are details of this one.</param>
    public void SetData(StatItemDescription line, bool isParent, bool showUpgrade)
    {
        (shown, showsUpgrade) = (line, showUpgrade);
        (title.Text, icon.Sprite, button.Interactable) = (line.Title, line.Icon, isParent);
        info.SetActive(isParent);
        UpdateStatDetails();
    }

    /// <summary>Shows the new value after an upgrade, with an animation.</summary>
    public void DoUpgrade(StatItemDescription line, bool showUpgrade)
    {
        var grows = line.ValueText != shown?.ValueText && animator.IsRunning;
        (shown, showsUpgrade) = (line, showUpgrade);
        if (grows) animator.SetTrigger("DoUpgrade");
        else UpdateStatDetails();
    }

    public void UpdateStatDetails()
    {
        details.Text = shown!.ValueText;
        detailsRoom.MinimumWidth = Math.Min(details.PreferredWidth, NumberWidth);
        upgradeDelta.Text = shown.UpgradeText;
        var grows = showsUpgrade && shown.UpgradeText.Length > 0;
        upgradeDelta.SceneObject.SetActive(grows);
        // beside two numbers there may be no room for a name in one line
        title.Wraps = grows;
    }

    protected override void OnEnable() => button.Clicked.Add(this, SendOnClickedEvent);

    void SendOnClickedEvent() => OnClicked.SendMessage(this);
}
