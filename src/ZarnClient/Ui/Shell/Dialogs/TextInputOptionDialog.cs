using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Asks the player for a line of text. The text is passed to the answer's action.</summary>
public sealed class TextInputOptionDialog : Dialog
{
    public required FluidText titleText;
    public required FluidInputField inputText;
    public required FluidButton[] buttons;

    Action<string>?[] actions = [];

    public bool ClearDataOnClicked { get; set; } = true;
    public bool IsActive { get; private set; }

    public void SetData(string title, string startText, string label0, Action<string>? action0, string label1, Action<string>? action1)
    {
        Reset();
        (titleText.Text, inputText.Text) = (title, startText);
        EnableButton(0, label0, action0);
        EnableButton(1, label1, action1);
    }

    public void EnableButton(int index, string label, Action<string>? action)
    {
        buttons[index].SceneObject.SetActive(true);
        buttons[index].SetText(label);
        actions[index] = action;
    }

    public void Reset()
    {
        titleText.Text = inputText.Text = "";
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].SetText("");
            buttons[i].SceneObject.SetActive(false);
            actions[i] = null;
        }
    }

    public void OnButtonClicked(int index)
    {
        var (written, action) = (inputText.Text, actions[index]);
        if (ClearDataOnClicked) Reset();
        action?.Invoke(written);
    }

    protected override void InitViews()
    {
        actions = new Action<string>?[buttons.Length];
        for (var i = 0; i < buttons.Length; i++)
        {
            var index = i;
            buttons[i].Clicked.Add(() => OnButtonClicked(index));
        }
    }

    protected override void OnShowBegin()
    {
        IsActive = true;
        inputText.Focus();
    }

    protected override void OnHideEnd() => IsActive = false;
}
