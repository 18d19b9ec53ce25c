using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Asks the player for a line of text.</summary>
public sealed class TextInputOptionDialog : Dialog
{
    public required FluidText titleText;
    public required FluidInputField inputText;
    public required FluidButton yes, no;

    TaskCompletionSource<string?> asked = new();
    string? written;

    /// <summary>Closes by itself. The result is what the player has written, or null if he wants nothing.</summary>
    public Task<string?> Ask(string title, string before)
    {
        (titleText.Text, inputText.Text) = (title, before);
        (asked, written) = (new(), null);
        return asked.Task;
    }

    protected override void InitViews()
    {
        no.Clicked.Add(Close);
        yes.Clicked.Add(Accept);
        inputText.Submitted.Add(_ => Accept());
    }

    protected override void OnShowBegin() => inputText.Focus();

    void Accept()
    {
        written = inputText.Text;
        Close();
    }

    protected override void OnRemoved()
    {
        var (question, answer) = (asked, written);
        FrameTasks.After(null, Wait.Frame, () => question.TrySetResult(answer));
    }
}
