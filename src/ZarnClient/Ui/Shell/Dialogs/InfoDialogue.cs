using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>A window with a long text. The screen behind it stays visible.</summary>
public abstract class InfoPage : Window
{
    public FluidText title = null!, body = null!;
    public FluidButton exitButton = null!;

    public void SetTitleText(string text) => title.Text = text;
    public void SetBodyText(string text) => body.Text = text;

    /// <summary>Uses the card's name as the title, and a text about the card.</summary>
    public void SetContentWithCardId(int cardId)
    {
        var look = Tables.Cards[cardId].Look;
        SetTitleText(look.Name);
        SetBodyText(WordsOf(look));
    }

    protected abstract string WordsOf(CardLookRow look);

    protected override void InitViews() => exitButton.Clicked.Add(Close);
}

/// <summary>Explains something. For a card, shows its background story.</summary>
public sealed class InfoDialogue : InfoPage
{
    public static void DisplayInfoDialogue(string title, string body) => Menu.Open<InfoDialogue>(page =>
    {
        page.SetTitleText(title);
        page.SetBodyText(body);
    });

    protected override string WordsOf(CardLookRow look) => look.Fiction;
}

/// <summary>The same, but for a card it describes the effect.</summary>
public sealed class InfoDialogueFullScreen : InfoPage
{
    public static void Show(int cardId) => Menu.Open<InfoDialogueFullScreen>(page => page.SetContentWithCardId(cardId));

    public static void Show(string title, string description) => Menu.Open<InfoDialogueFullScreen>(page =>
    {
        page.SetTitleText(title);
        page.SetBodyText(description);
    });

    protected override string WordsOf(CardLookRow look) => look.Description;
}
