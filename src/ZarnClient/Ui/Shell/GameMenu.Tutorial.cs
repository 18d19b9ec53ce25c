/*
 * Opens and closes the tutorial layouts and the dialogue in the Misc group. The open methods load
 * a layout if it is missing, while the close methods go through CloseIfOpen, which doesn't load
 * one merely to remove it. A dialogue also holds back toasts from its opening until
 * CloseDialogueWidget.
 */
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Layouts that tutorials open over everything else.</summary>
public sealed partial class GameMenu
{
    /// <summary>
    /// A name of its own gives tutorials a second copy of the highlighter, so closing one doesn't
    /// touch the other.
    /// </summary>
    const string TutorialHighlighter = "TutorialHighlighterWidget";

    public TutorialOverlayWidget OpenTutorialOverlayWidget() => OpenMiscWidget<TutorialOverlayWidget>();
    public void CloseTutorialOverlayWidget() => CloseIfOpen<TutorialOverlayWidget>();
    public TutorialSkipWidget OpenTutorialSkipWidget() => OpenMiscWidget<TutorialSkipWidget>();
    public void CloseTutorialSkipWidget() => CloseIfOpen<TutorialSkipWidget>();

    /// <summary>A highlighter only for tutorials. It is also drawn over dialogs.</summary>
    public RectTransformHighlighterWidget OpenTutorialHighlighter()
    {
        var highlighter = GetLayout<RectTransformHighlighterWidget>(TutorialHighlighter);
        Misc.AddLayoutToGroup(highlighter);
        return highlighter;
    }

    public void CloseTutorialHighlighter() => CloseIfOpen<RectTransformHighlighterWidget>(TutorialHighlighter);

    public DialogueWidget OpenDialogueWidget(Conversation conversation)
    {
        LetSpeak(true);
        var dialogue = OpenMiscWidget<DialogueWidget>();
        // The conversation must be set before DisplayNext can show its first part.
        dialogue.SetData(conversation);
        dialogue.DisplayNext();
        return dialogue;
    }

    public void CloseDialogueWidget()
    {
        CloseIfOpen<DialogueWidget>();
        // Also runs if no dialogue was open, so waiting toasts are released in either case.
        LetSpeak(false);
    }

    void CloseIfOpen<T>(string? name = null) where T : FluidLayout
    {
        if (TryGetLayout<T>(out var widget, name)) Misc.RemoveLayoutFromGroup(widget);
    }
}
