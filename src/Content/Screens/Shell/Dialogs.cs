/*
 * Builds modal windows as scene templates: questions, explanations, notices, a text prompt and a
 * purchase offer. Each template makes its pieces through Ui, stacks them with Growing, and hands
 * the parts that change or react to a layout object, which Modal attaches to the group of cover
 * and window. Options and Info are the shared builders behind several templates. The order of
 * steps matters in Growing and Explaining, which depend on what has already been added or
 * assigned.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

static class Dialogs
{
    /// <summary>
    /// Side is the margin left and right, so content is 880 - 2 * 47 = 786 wide; Band is kept free
    /// at the top before the content starts.
    /// </summary>
    const float Width = 880, Band = 92, Side = 47;

    /// <summary>The icon of a dialog, by the key of its title.</summary>
    static readonly Dictionary<string, string> Icons = new()
    {
        ["$TEXT_SURRENDER_HEADER"] = "flag",
        ["$DLG_EXIT_GAME_TITLE"] = "leave",
        ["$DLG_EXIT_BUILD_MODE_TITLE"] = "undo",
        ["$TEXT_FORT_RESET_HEADER"] = "remove",
        ["$TEXT_FORTRESS_BUY_HEADER"] = "build",
        ["$ERROR_DLG_TITLE"] = "info",
        ["$BTN_LEAVE_GUILD"] = "leave",
        ["$GUILD_JOIN"] = "guild",
        ["$GUILD_SEND_REQUEST"] = "mail",
        ["$BTN_SHARE"] = "share",
    };

    /// <summary>Dialogs that tutorials open by name, each with one explanation.</summary>
    static readonly (string Name, string Text, string Icon)[] Explanations =
    [
        ("DragAndAimDialog", "AIM", "spell"),
        ("DragAndHoldDialog", "HOLD", "time"),
        ("DragAndLeashDialog", "LEASH", "range"),
        ("DragAndPoisonDialog", "POISON", "trap"),
        ("DragAndQuickFireDialog", "QUICK", "speed"),
        ("DragAndRallyDialog", "RALLY", "flag"),
        ("DragAnywhereDialog", "ANYWHERE", "action-point"),
        ("FakeBuildModeButtonDialog", "BUILD", "build"),
        ("FakeCollectionsButtonDialog", "CARDS", "cards"),
        ("FakeHelpDialog", "NEXT", "hint"),
        ("FakeTrialsButtonDialog", "TRIALS", "protection"),
        ("CoreLoopDialog", "LOOP", "raid"),
        ("LeagueCoreLoopDialog", "LEAGUES", "medals"),
    ];

    [Template] public static SceneObject MultiOptionDialog(Ui ui) => Options(ui, new MultiOptionDialog());
    [Template] public static SceneObject StoneLoopDialog(Ui ui) => Explaining(ui, new StoneLoopDialog(), "STONE", "stone");

    /// <summary>
    /// Yields one name and builder per row of Explanations. A scene is built when its builder is
    /// called, and each call makes a new Ui and a new dialog, so scenes do not share them.
    /// </summary>
    [TemplateFamily]
    public static IEnumerable<(string, Func<SceneObject>)> ExplainingDialogs() =>
        Explanations.Select(one => (one.Name, (Func<SceneObject>)(() => Explaining(new(), new MultiOptionDialog(), one.Text, one.Icon))));

    /// <summary>
    /// The text key gives both strings: AIM becomes $HELP_AIM_TITLE and $HELP_AIM.
    /// </summary>
    static SceneObject Explaining(Ui ui, MultiOptionDialog dialog, string text, string icon)
    {
        dialog.ownTitle = $"$HELP_{text}_TITLE";
        dialog.ownMessage = $"$HELP_{text}";
        var built = Options(ui, dialog);
        // Must follow Options, which assigns the shared Icons table. A new table with this one
        // title replaces the reference, so Icons itself stays unchanged.
        dialog.icons = new Dictionary<string, string> { [dialog.ownTitle] = icon };
        return built;
    }

    /// <summary>
    /// This window has no corner cross, so cancelling goes through the no button. In the
    /// initializer, yes and no on the left are members of the layout, on the right the local
    /// pieces.
    /// </summary>
    [Template]
    public static SceneObject TextInputOptionDialog(Ui ui)
    {
        var title = ui.Title("");
        var input = ui.Input("$TEXT_WRITE_HERE", 32);
        var no = ui.Button("blue", "$BTN_CANCEL");
        var yes = ui.Button("amber", "$BTN_ACCEPT");
        return Modal(
            ui,
            Growing(ui, title, 380, Filling(input, 84), Answers(ui, no, yes)),
            new TextInputOptionDialog
            {
                titleText = title.Text, inputText = input.Part<FluidInputField>(), yes = yes.Button, no = no.Button,
            });
    }

    [Template] public static SceneObject InfoDialogue(Ui ui) => Info(ui, 300, new InfoDialogue());
    [Template] public static SceneObject InfoDialogueFullScreen(Ui ui) => Info(ui, 300, new InfoDialogueFullScreen());

    [Template]
    public static SceneObject RateUsDialog(Ui ui)
    {
        var love = ui.Button("amber", "$BTN_RATE_US_LOVE").Named("love");
        var meh = ui.Button("blue", "$BTN_RATE_US_NOT_MUCH").Named("not-much");
        var later = Cross(ui);
        return Modal(
            ui,
            Growing(
                    ui,
                    ui.Title("$TEXT_RATE_US_TITLE"),
                    470,
                    ui.Icon("smile", 104),
                    Message(ui, "$TEXT_RATE_US_MESSAGE"),
                    Answers(ui, meh, love))
                .Add(later),
            new RateUsDialog
            {
                rateButton = love.Button,
                surveyButton = meh.Button,
                cancelButton = later.Button,
            });
    }

    [Template]
    public static SceneObject ComingSoonScreen(Ui ui)
    {
        var close = Cross(ui);
        // The indices below fix this order: pages[0], [1] and [2] become the three containers, so
        // a page inserted in the middle would shift the others to the wrong member.
        SceneObject[] pages =
        [
            Page("gatekeeper", "$TEXT_COMING_SOON_GATEKEEPER"),
            Page("ninepin", "$TEXT_COMING_SOON_GATEKEEPER2"),
            Page("guild", "$TEXT_COMING_SOON_GUILDS"),
        ];
        var time = ui.Amount("", 32).Sized(700, 50);
        var window = Growing(ui, ui.Title("$TEXT_KINGDOMS_NEW_EVENT"), 420, [.. pages, time]).Add(close);
        return Modal(ui, window, new ComingSoonScreen
        {
            timeText = time.Text,
            exitButton = close.Button,
            windowContainer = window,
            gateKeeperContainer = pages[0],
            gateKeeper2Container = pages[1],
            guildContainer = pages[2],
        });

        // A page is 786 wide, so the 140 icon sits at (786 - 140) / 2 = 323 and the 700 text at
        // (786 - 700) / 2 = 43, both centred.
        SceneObject Page(string icon, string text)
        {
            var picture = ui.Icon(icon, 140);
            var words = ui.Sentence(text, 30);
            return ui.Group(picture.At(323, 10), words.At(43, 170, 700, 110)).At(0, 0, Width - 2 * Side, 290);
        }
    }

    [Template]
    public static SceneObject DeepLinkDialog(Ui ui)
    {
        var close = Cross(ui);
        var amount = ui.Amount("", 44).Sized(500, 60);
        var picture = ui.Icon("gold", 130);
        var outside = ui.Cover(Ui.Veil);
        picture.Image.KeepsShape = true;
        var spend = Pieces.CostButton(ui, "amber").Sized(440, 128);
        var window = Growing(ui, ui.Title("$TEXT_NOT_ENOUGH_TITLE"), 470, picture, amount, spend).Add(close);
        // Passes its own cover because the dialog needs a button on it. Arguments are evaluated
        // left to right, so the FluidButton is added before the initializer reads outside.Button.
        return Modal(ui, outside.With(new FluidButton()), window, new DeepLinkDialog
        {
            closeButton = close.Button,
            invisibleCloseButton = outside.Button,
            spendButton = spend.Part<UpgradeButton>(),
            purchaseImage = picture.Image,
            purchaseText = amount.Text,
        });
    }

    /// <summary>
    /// The flexible height lets the text take up spare room when the window is held at its minimum
    /// height.
    /// </summary>
    static SceneObject Message(Ui ui, string text)
    {
        var message = ui.Sentence(text, 30);
        message.Add(new LayoutElement { PreferredWidth = 680, Flexible = new(0, 1) });
        return message;
    }

    static SceneObject Info(Ui ui, float least, InfoPage page)
    {
        var title = ui.Title("");
        var body = ui.Sentence("", 30);
        var close = Cross(ui);
        body.Add(new LayoutElement { PreferredWidth = 720, Flexible = new(0, 1) });
        page.title = title.Text;
        page.body = body.Text;
        page.exitButton = close.Button;
        return Modal(ui, Growing(ui, title, least, body).Add(close), page);
    }

    /// <summary>The button in the corner that closes a dialog.</summary>
    static SceneObject Cross(Ui ui) =>
        ui.Square("close", "red", 66).Named("cancel").At(Width - 82, 13).With(new LayoutElement { IgnoresLayout = true });

    /// <summary>
    /// Fills in the dialog it is given, so the caller can go on changing it afterwards, as
    /// Explaining does. The buttons keep the order of answers, matching the names answer-0 and
    /// answer-1.
    /// </summary>
    static SceneObject Options(Ui ui, MultiOptionDialog dialog)
    {
        var title = ui.Title("");
        var message = Message(ui, "");
        var icon = ui.Icon("info", 104);
        SceneObject[] answers = [ui.Button("amber", " ").Named("answer-0"), ui.Button("amber", " ").Named("answer-1")];
        var cancel = Cross(ui);

        dialog.titleText = title.Text;
        dialog.messageText = message.Text;
        dialog.icon = icon.Image;
        dialog.icons = Icons;
        dialog.buttons = [.. answers.Select(answer => answer.Button)];
        dialog.cancelButton = cancel.Button;
        return Modal(ui, Growing(ui, title, 470, icon, message, Answers(ui, answers)).Add(cancel), dialog);
    }

    /// <summary>Puts a window over a dark cover and lets it grow when it is shown.</summary>
    internal static SceneObject Modal(Ui ui, SceneObject window, FluidLayout layout) => Modal(ui, ui.Cover(Ui.Veil), window, layout);

    /// <summary>
    /// The veil comes first in the group so that the window is drawn over it. Transition type, safe
    /// area and depth overwrite whatever the caller set on the layout.
    /// </summary>
    static SceneObject Modal(Ui ui, SceneObject veil, SceneObject window, FluidLayout layout)
    {
        layout.transitionType = FluidLayoutTransitionType.Animation;
        layout.ignoreSafeArea = true;
        layout.depth = Depths.Opened;
        return ui.Group(veil, window).With(new CanvasGroup(), Motions.Transitions(Motions.WindowIn, Motions.WindowOut), layout);
    }

    /// <summary>A window that is as high as its content, but at least as high as asked.</summary>
    static SceneObject Growing(Ui ui, SceneObject title, float least, params ReadOnlySpan<SceneObject> children)
    {
        var window = ui.Window(Width, least, title);
        // Takes the pieces the window already has out of the stacking. This has to run before the
        // children are added, or they would be ignored as well; a cross added later carries its
        // own IgnoresLayout.
        foreach (var piece in window.Transform.Children) piece.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // The minimum height and the fitter work together: the text prompt needs 92 + 22 + 84 + 22
        // + 90 + 30 = 340, below its least of 380, so 380 holds.
        return window.Add(children).With(
            new LayoutElement { MinimumHeight = least },
            new VerticalLayoutGroup { Padding = new(Side, Band + 22, Side, 30), Spacing = 22, Alignment = TextAlignment.Upper },
            new ContentFitter());
    }

    static SceneObject Answers(Ui ui, params ReadOnlySpan<SceneObject> buttons)
    {
        var row = ui.Row(34, buttons).Named("answers");
        return Filling(row, 90);
    }

    /// <summary>
    /// Asks for the full content width of 786, so the piece reaches from margin to margin.
    /// </summary>
    static SceneObject Filling(SceneObject piece, float height) =>
        piece.With(new LayoutElement { Preferred = new(Width - 2 * Side, height) });
}
