using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>A short message that closes when its opening animation has ended.</summary>
public sealed class ToastWidget : FluidLayout
{
    public required FluidText message;
    public required FluidImage image;

    public BaseEvent OnShowComplete { get; } = new();
    public BaseEvent OnHideComplete { get; } = new();

    /// <summary>True from the start of the opening animation to the end of the closing one.</summary>
    public bool IsShowing { get; private set; }

    /// <summary>False for one that was closed early.</summary>
    public bool IsReadable => IsShowing && message.Enabled;

    public string InputText => message.Text;

    public void SetData(string text) => message.Text = text;

    /// <summary>Makes the message invisible at once. Its animation still runs to the end.</summary>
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
