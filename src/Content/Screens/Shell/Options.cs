/*
 * Builds the player's window with its tabs, and the settings page. OptionsScreen first makes the
 * toggles, texts and links whose references the layout needs, then places them in two half-width
 * columns, settings on the left and the player's card on the right, and finally hands them to the
 * layout. The position of a toggle or link in its array decides which member it feeds, so the
 * arrays and the initializer must change together.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The player's own window, and its page of settings.</summary>
static class Options
{
    /// <summary>
    /// Width of the frame in which positions hung from the right are counted: Right - 130 = 1790
    /// puts a toggle's left edge 130 before the right edge.
    /// </summary>
    const float Right = 1920;

    [Template]
    public static SceneObject PlayerProfileScreen(Ui ui)
    {
        var close = ui.Close();
        // One group is shared by the tabs and added to the page below, so that choosing one tab
        // releases the others.
        var group = new ToggleGroup();
        SceneObject[] tabs =
        [
            ui.Tab("raid", "$BTN_BATTLES_TAB", group).Named("tab-battles"),
            ui.Tab("hero", "$BTN_PROFILE_TAB", group).Named("tab-profile"),
            ui.Tab("settings", "$BTN_OPTIONS_TAB", group).Named("tab-options"),
        ];
        var row = ui.Row(18, tabs);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var page = ui.Page(
                ui.Icon("hero"),
                "$BTN_PROFILE_TAB",
                close,
                ui.Well(),
                row.At(Hang.TL, 76, 146, 1200, 74))
            .With(group);
        return Pieces.LargeWindow(ui, page, new PlayerProfileScreen
        {
            tabButtons = [.. tabs.Select(tab => tab.Part<FluidToggle>())],
            exitButton = close.Button,
        });
    }

    [Template]
    public static SceneObject OptionsScreen(Ui ui)
    {
        SceneObject[] toggles = [.. Enumerable.Range(0, 5).Select(_ => ui.Toggle())];
        var face = ui.Face("avatars/fox", 124);
        // Built ahead of its column because the layout gets the whole row as well as the toggle in
        // it.
        var nextSteps = Row(ui, 822, "hint", "$TEXT_OPTIONS_NEXT_STEPS", toggles[4]);
        var name = Line(ui, "", 36);
        var tag = Quiet(ui, "", 24);
        var version = Quiet(ui, "", 22);
        version.Text.Alignment = TextAlignment.Right;
        var account = ui.Word("$GOOGLE_PLAY_ACCOUNT_BINDING", 30, TextAlignment.Left);
        // The order follows the indices used in the initializer, not the screen, where the account
        // link stands on top and the first two links at the bottom.
        SceneObject[] links =
        [
            Link(ui, "$BTN_FAQ"),
            Link(ui, "$BTN_TOS"),
            Link(ui, "$BTN_COMMUNITY", "mail").Named("news"),
            Link(ui, "$BTN_CHAT_SERVER", "chat").Named("chat"),
            Link(ui, account, "hero").Named("account"),
        ];

        var left = Column(
            ui, 0, 92,
            -28,
            Line(ui, "$TEXT_OPTIONS_SOUND").At(4, 270),
            Row(ui, 326, "music", "$TEXT_OPTIONS_MUSIC", toggles[0]),
            Row(ui, 430, "sound", "$TEXT_OPTIONS_SOUNDS", toggles[1]),
            Line(ui, "$TEXT_OPTIONS_PLAYING").At(4, 558),
            Row(ui, 614, "time", "$TEXT_OPTIONS_SLOW_TIME", toggles[2]),
            Row(ui, 718, "smile", "$TEXT_OPTIONS_EMOJI", toggles[3]),
            nextSteps);
        // the player's name stands over his land, and below it what leads elsewhere
        var land = Pieces.Hold();
        var view = Ui.New("view").Filling(5, 5, 5, 5).With(new Mask())
            .Add(land.Centered(0, -70), Ui.Nightfall("#10182EF0").Filling(0, 380, 0, 0));
        var who = ui.Tray(
            0, 172,
            face.At(26, 24),
            name.At(176, 26, 460, 50),
            tag.At(176, 76, 460, 36),
            Quiet(ui, "$TEXT_OPTIONS_KEPT_HERE", 24).At(176, 112, 460, 36));
        // The rows gather at the lower edge, and the bottom margin of 56 keeps them clear of the
        // version text, which reaches up to 46.
        var ways = ui.Column(12, ui.Row(14, links[4]), ui.Row(14, links[2], links[3]), ui.Row(14, links[0], links[1]))
            .Filling(22, 190, 22, 56);
        (ways.Part<VerticalLayoutGroup>().StretchesAcross, ways.Part<VerticalLayoutGroup>().Alignment) = (true, TextAlignment.Lower);
        var card = ui.Panel(0, 0, children: [view, who.At(0, 22, 0, 172).AlongTop(22), ways, version]).Filling(0, 266, 0, 72);
        (version.RectTransform.AnchorMin, version.RectTransform.AnchorMax) = (default, new(1, 0));
        (version.RectTransform.OffsetMin, version.RectTransform.OffsetMax) = (new(28, 16), new(-28, 46));
        var right = Column(ui, 0.5f, 24, -84, card);

        return ui.Group(ui.Group(left, right).With(new WidthFitter()))
            .With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), new OptionsScreen
            {
                transitionType = FluidLayoutTransitionType.Animation,
                musicToggle = On(0),
                sfxToggle = On(1),
                cardPlaySlowdownToggle = On(2),
                emojiToggle = On(3),
                helpMissionToggle = On(4),
                faqButton = links[0].Button,
                tosButton = links[1].Button,
                communityButton = links[2].Button,
                chatButton = links[3].Button,
                accountButton = links[4].Button,
                accountName = account.Text,
                nextSteps = nextSteps,
                playerFace = face.Find("picture")!.Image,
                playerName = name.Text,
                playerTag = tag.Text,
                versionText = version.Text,
            });

        FluidToggle On(int index) => toggles[index].Part<FluidToggle>();
    }

    /// <summary>Takes one half of the window's width, so that both columns shrink on narrow screens.</summary>
    static SceneObject Column(Ui ui, float from, float left, float right, params ReadOnlySpan<SceneObject> rows)
    {
        var column = ui.Group(rows);
        var rect = column.RectTransform;
        // The anchors take half of the parent and the offsets trim it. At a width of 1920 the left
        // column runs from 92 to 960 - 28 = 932, so 840 wide, and the right one from 984 to 1836,
        // so 852 wide.
        rect.AnchorMin = new(from, 0);
        rect.AnchorMax = new(from + 0.5f, 1);
        rect.OffsetMin = new(left, 0);
        rect.OffsetMax = new(right, 0);
        return column;
    }

    /// <summary>
    /// The text keeps 146 free on the right, 16 more than the toggle's 130, and stays on one line.
    /// Rows are 92 high, so steps of 104 in y leave gaps of 12.
    /// </summary>
    static SceneObject Row(Ui ui, float y, string icon, string text, SceneObject toggle)
    {
        var words = ui.Sentence(text, 28, TextAlignment.Left);
        words.Text.Wraps = false;
        return ui.Inset(840, 92, ui.Icon(icon, 56).At(20, 18), words.Filling(100, 18, 146, 18), toggle.At(Hang.TR, Right - 130, 18)).Named(
                "option-" + icon).At(0, y)
            .AlongTop(0);
    }

    static SceneObject Link(Ui ui, string text, string icon = "open") => Link(ui, ui.Word(text, 30, TextAlignment.Left), icon);

    /// <summary>
    /// Takes ready-made words so that a caller can keep hold of their text, as the account link
    /// does for accountName. The flexible width lets links in one row share its spare width
    /// equally.
    /// </summary>
    static SceneObject Link(Ui ui, SceneObject words, string icon)
    {
        var content = ui.Group(
            words.Filling(32, 0, 84, 0),
            ui.Icon(icon, 42).At(Hang.TR, Right - 68, 20));
        return ui.Block("night", content).With(new LayoutElement { Preferred = new(40, 92), Flexible = new(1, 0) });
    }

    static SceneObject Line(Ui ui, string text, float size = 32)
    {
        var line = ui.Word(text, size, TextAlignment.Left).Sized(600, 46);
        line.Text.OutlineWidth = 0;
        return line;
    }

    static SceneObject Quiet(Ui ui, string text, float size)
    {
        var words = ui.Sentence(text, size, TextAlignment.Left);
        words.Text.Color = Ui.Quiet;
        words.Text.Wraps = false;
        return words;
    }
}
