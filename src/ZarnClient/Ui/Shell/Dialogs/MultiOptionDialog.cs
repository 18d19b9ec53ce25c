using Engine;
using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// Shows a question or message with a button for each answer. An answer clears the dialog and runs its action. The action has to close the
/// dialog.
/// </summary>
public class MultiOptionDialog : Dialog
{
    /// <summary>The answers that change nothing. Their buttons are on the left, and the Escape key does the same.</summary>
    static readonly HashSet<string> Refusals = ["$BTN_CANCEL", "$BTN_NO"];

    static readonly HashSet<string> Destroying = ["$BTN_SURRENDER", "$BTN_EXIT", "$BTN_LEAVE_GUILD", "$BTN_CLEAR"];

    // set by templates
    public FluidText titleText = null!, messageText = null!;
    public FluidButton[] buttons = [];
    public FluidButton? cancelButton;
    public FluidImage? icon;
    public SceneObject? window;

    /// <summary>The pictures for some questions, by their title.</summary>
    public IReadOnlyDictionary<string, string> icons = new Dictionary<string, string>();

    /// <summary>The texts of a dialog that is shown without calling SetData.</summary>
    public string ownTitle = "", ownMessage = "";

    Action?[] actions = [];
    Action? cancelAction;
    bool canRefuse;
    TaskCompletionSource<int?>? asked;
    Func<bool>? isStillAsked;

    /// <summary>Whether the dialog is cleared before the answer's action runs.</summary>
    public bool ClearDataOnClicked { get; set; } = true;

    /// <summary>True from the start of the opening animation to the end of the closing one.</summary>
    public bool IsActive { get; private set; }

    /// <summary>
    /// Asks a question that closes by itself. The result is the number of the answer, or null if the player wants none of them.
    /// </summary>
    /// <param name="none">The button for this; without one there is a cross.</param>
    public Task<int?> Ask(string title, string message, IReadOnlyList<string> answers, string? none, Func<bool>? asLongAs)
    {
        SetData(title, message);
        var question = asked = new();
        isStillAsked = asLongAs;
        for (var i = 0; i < answers.Count; i++)
        {
            var number = i;
            EnableButton(i, answers[i], () => Answer(number));
        }
        Action refuse = () => Answer(null);
        if (none is not null) EnableButton(answers.Count, none, refuse, refuses: answers.Count > 0);
        EnableCancelButton(refuse);
        return question.Task;

        void Answer(int? chosen)
        {
            asked = null;
            Close();
            question.SetResult(chosen);
        }
    }

    public void SetData(string title, string message)
    {
        Reset();
        Write(title, message);
    }

    public void SetData(string title, string message, Action? cancel)
    {
        SetData(title, message);
        EnableCancelButton(cancel);
    }

    public void SetData(string title, string message, string label, Action? action)
    {
        SetData(title, message);
        EnableButton(0, label, action);
    }

    public void SetData(string title, string message, string label, Action? action, Action? cancel)
    {
        SetData(title, message, label, action);
        EnableCancelButton(cancel);
    }

    public void SetData(string title, string message, string label0, Action? action0, string label1, Action? action1)
    {
        SetData(title, message, label0, action0);
        EnableButton(1, label1, action1);
    }

    public void SetData(string title, string message, string label0, Action? action0, string label1, Action? action1, Action? cancel)
    {
        SetData(title, message, label0, action0, label1, action1);
        EnableCancelButton(cancel);
    }

    public void EnableButton(int index, string label, Action? action) => EnableButton(index, label, action, Refusals.Contains(label));

    void EnableButton(int index, string label, Action? action, bool refuses)
    {
        var button = buttons[index];
        actions[index] = action;
        button.SceneObject.SetActive(true);
        button.Transform.Parent?.SceneObject.SetActive(true);
        button.SetText(label);
        canRefuse |= refuses;
        if (refuses) button.Transform.SetAsFirstSibling();
        if (button.SceneObject.Get<ButtonLook>() is { } look)
            look.Faces = Ui.Faces(refuses ? "blue" : Destroying.Contains(label) ? "red" : "amber");
    }

    public void EnableCancelButton(Action? action)
    {
        if (cancelButton is null) return;
        cancelAction = action;
        // the close button isn't needed if an answer does the same
        cancelButton.SceneObject.SetActive(!canRefuse && !actions.Contains(action));
    }

    public void Reset()
    {
        titleText.Text = messageText.Text = "";
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].SetText("");
            buttons[i].SceneObject.SetActive(false);
            buttons[i].Transform.SetAsLastSibling();
            buttons[i].Transform.Parent?.SceneObject.SetActive(false);
            actions[i] = null;
        }
        cancelButton?.SceneObject.SetActive(false);
        (cancelAction, canRefuse) = (null, false);
    }

    public void OnButtonClicked(int index) => CallButtonAction(actions[index]);
    public void OnCancelButtonClicked() => CallButtonAction(cancelAction);

    protected override void InitViews()
    {
        actions = new Action?[buttons.Length];
        for (var i = 0; i < buttons.Length; i++)
        {
            var index = i;
            buttons[i].Clicked.Add(() => OnButtonClicked(index));
        }
        cancelButton?.Clicked.Add(OnCancelButtonClicked);
        Reset();
    }

    protected override void OnShowBegin()
    {
        IsActive = true;
        window?.SetActive(true);
        if (ownTitle.Length == 0 || titleText.Text.Length + messageText.Text.Length > 0) return;
        Write(ownTitle, ownMessage);
        if (cancelAction is null && actions.All(action => action is null)) EnableButton(0, "$BTN_OK", Close);
    }

    /// <summary>A dialog without texts is already answered, so it is hidden at once instead of closing empty.</summary>
    protected override void OnHideBegin() => window?.SetActive(titleText.Text.Length + messageText.Text.Length > 0);

    protected override void OnHideEnd() => IsActive = false;

    protected override void OnUpdate()
    {
        if (asked is not null && isStillAsked?.Invoke() == false) OnCancelButtonClicked();
    }

    /// <summary>Somebody else has closed the question. Whoever asked it goes on when that is done.</summary>
    protected override void OnRemoved()
    {
        if (asked is { } question) FrameTasks.After(null, Wait.Frame, () => question.SetResult(null));
        asked = null;
    }

    protected override bool OnBackButtonPressed()
    {
        if (cancelAction is null) return base.OnBackButtonPressed();
        OnCancelButtonClicked();
        return true;
    }

    void Write(string title, string message)
    {
        (titleText.Text, messageText.Text) = (title, message);
        icon?.SceneObject.SetActive(icons.ContainsKey(title));
        if (icon is not null && icons.TryGetValue(title, out var picture)) icon.Sprite = Sprites.Find("icons/" + picture);
    }

    void CallButtonAction(Action? action)
    {
        if (ClearDataOnClicked) Reset();
        action?.Invoke();
    }
}

/// <summary>Explains how the player gets and uses stone.</summary>
public sealed class StoneLoopDialog : MultiOptionDialog;
