using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>A short message that comes, stays as long as its coming takes, and goes.</summary>
public sealed class ToastWidget : FluidLayout
{
    public required FluidText message;
    public required FluidImage image;

    public BaseEvent OnShowComplete { get; } = new();
    public BaseEvent OnHideComplete { get; } = new();

    /// <summary>From the beginning of its coming to the end of its going.</summary>
    public bool IsShowing { get; private set; }

    public string InputText => message.Text;

    public void SetData(string text) => message.Text = text;

    /// <summary>Vanishes at once; its time runs out unseen.</summary>
    public void ForceClose() => SetVisible(false);

    protected override void OnShowBegin()
    {
        IsShowing = true;
        SetVisible(true);
    }

    protected override void OnShowEnd() => OnShowComplete.SendMessage();

    protected override void OnHideEnd()
    {
        IsShowing = false;
        OnHideComplete.SendMessage();
    }

    void SetVisible(bool visible) => message.Enabled = image.Enabled = visible;
}
