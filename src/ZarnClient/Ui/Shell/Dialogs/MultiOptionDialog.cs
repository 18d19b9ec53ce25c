using Engine;
using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Asks or tells the player something, with a button for each answer, and closes by itself.</summary>
public class MultiOptionDialog : Dialog
{
    static readonly HashSet<string> Destroying =
        ["$BTN_SURRENDER", "$BTN_EXIT", "$BTN_LEAVE_GUILD", "$BTN_CLEAR", "$TEXT_FORTRESS_ACTIVATE_BUTTON_DISCARD"];

    // set by templates
    public FluidText titleText = null!, messageText = null!;
    public FluidButton[] buttons = [];
    public FluidButton cancelButton = null!;
    public FluidImage icon = null!;

    /// <summary>The pictures for some questions, by their title.</summary>
    public IReadOnlyDictionary<string, string> icons = new Dictionary<string, string>();

    /// <summary>The texts of a dialog that always explains the same.</summary>
    public string ownTitle = "", ownMessage = "";

    TaskCompletionSource<int?>? asked;
    Func<bool>? isStillAsked;
    int answerCount;

    /// <summary>The result is the number of the answer, or null if the player wants none of them.</summary>
    /// <param name="none">The button for this; without one there is a cross.</param>
    public Task<int?> Ask(string title, string message, string[] answers, string? none, Func<bool>? asLongAs = null)
    {
        (titleText.Text, messageText.Text) = (title, message);
        (asked, isStillAsked, answerCount) = (new(), asLongAs, answers.Length);
        icon.SceneObject.SetActive(icons.ContainsKey(title));
        if (icons.TryGetValue(title, out var picture)) icon.Sprite = Sprites.Find("icons/" + picture);

        string[] labels = none is null ? answers : [.. answers, none];
        for (var i = 0; i < buttons.Length; i++)
        {
            buttons[i].SceneObject.SetActive(i < labels.Length);
            buttons[i].Transform.SetAsLastSibling();
            if (i < labels.Length) Write(buttons[i], labels[i], refuses: i == answers.Length && i > 0);
        }
        cancelButton.SceneObject.SetActive(none is null);
        return asked.Task;
    }

    protected override void InitViews()
    {
        for (var i = 0; i < buttons.Length; i++)
        {
            var number = i;
            buttons[i].Clicked.Add(() => Answer(number < answerCount ? number : null));
        }
        cancelButton.Clicked.Add(() => Answer(null));
    }

    protected override void OnShowBegin()
    {
        if (ownTitle.Length > 0) Ask(ownTitle, ownMessage, [], "$BTN_OK");
    }

    protected override void OnUpdate()
    {
        if (isStillAsked?.Invoke() == false) Answer(null);
    }

    /// <summary>Somebody else has closed the question. Whoever asked it goes on when that is done.</summary>
    protected override void OnRemoved()
    {
        if (asked is { } question) FrameTasks.After(null, Wait.Frame, () => question.SetResult(null));
        asked = null;
    }

    protected override bool OnBackButtonPressed()
    {
        Answer(null);
        return true;
    }

    /// <summary>A refusal is on the left.</summary>
    static void Write(FluidButton button, string label, bool refuses)
    {
        button.SetText(label);
        button.SceneObject.Get<ButtonLook>()!.Faces = Ui.Faces(refuses ? "blue" : Destroying.Contains(label) ? "red" : "amber");
        if (refuses) button.Transform.SetAsFirstSibling();
    }

    /// <summary>
    /// Only the first press counts; the dialog is still closing when the next one comes. Behind another one it waits for its turn.
    /// </summary>
    void Answer(int? chosen)
    {
        if (asked is not { } question || LayoutStack is { TopLayout: var front } && front != this) return;
        asked = null;
        Close();
        question.SetResult(chosen);
    }
}

/// <summary>Explains how the player gets and uses stone.</summary>
public sealed class StoneLoopDialog : MultiOptionDialog;
