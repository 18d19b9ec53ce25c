/*
 * Builds the line with the newest message on the kingdom map and the chat panel that opens above
 * it. Log makes the line and holds the result of Panel hidden until KingdomsLogWidget needs it.
 * Panel has the tabs, the list and the input, and gives GlobalChatView templates from Message and
 * Event, with headings for the days from GuildWall. Details makes the box about a speaker, which
 * is hidden as well and stands beside the panel.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Chat;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>What neighbours say on the kingdom map, and what has happened there.</summary>
static class KingdomChat
{
    /// <summary>
    /// The panel's size; the list, the input and the rows are measured from it, so they follow a
    /// change.
    /// </summary>
    const float Wide = 740, High = 624, EventHigh = 58;

    /// <summary>The newest message or event. It grows upwards for a long one. A press opens the others above it.</summary>
    public static SceneObject Log(Ui ui)
    {
        var newest = ui.Sentence("", 24, TextAlignment.Left).Filling(62, 0, 20, 0);
        newest.Text.SmallestSize = 22;
        // The icon is placed from the middle: 32 - 740 / 2 = -338 puts its centre 32 from the left
        // edge. It ends at 52, and the text begins at 62.
        var line = ui.Tray(Wide, 52, ui.Icon("chat", 40).Centered(right: 32 - Wide / 2), newest).Filling().Named("log");
        // Add gives back the button it has added, which the widget below needs.
        var open = line.Add(new FluidButton());
        // Stands above the line: High and a gap of 14 upwards, so at -638.
        var all = Panel(ui).At(0, -High - 14).Hidden();
        var log = Ui.New("events").Add(line, all)
            .With(new KingdomsLogWidget { openLogButton = open, singleLogText = newest.Text, fullLog = all.Part<GlobalChatView>() });
        // With the pivot at the lower left, a greater height moves the upper edge and leaves the
        // lower one where it is.
        log.RectTransform.Pivot = Vector2.Zero;
        return log;
    }

    static SceneObject Panel(Ui ui)
    {
        var group = new ToggleGroup();
        // Panel reads these by index further down, as everything, talk and events, so a new order
        // here must be matched there.
        SceneObject[] tabs =
        [
            ui.Tab("kingdom", "$TEXT_CHAT_ALL", group, chosen: true).Named("chat-all"),
            ui.Tab("chat", "$TEXT_CHAT_TALK", group).Named("chat-talk"),
            ui.Tab("flag", "$TEXT_CHAT_EVENTS", group).Named("chat-events"),
        ];
        // Three tabs of 196 with gaps of 10 take 608 of the row's 628. In less space they may
        // shrink to 150.
        foreach (var tab in tabs) tab.Add(new LayoutElement { Minimum = new(150, 66), Preferred = new(196, 66) });
        var row = ui.Row(10, tabs).At(16, 14, Wide - 112, 66);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var close = ui.Square("close", "red", 62).Named("close-log").At(Wide - 78, 13);
        // Leaves 96 free at the bottom for the input, which starts at 624 - 84 = 540, so 12 stay
        // between them.
        var list = ui.Scroll(spacing: 8).Filling(16, 92, 16, 96).Named("messages");
        // Covers the same area as the list and starts hidden; the view gets it to show in place of
        // an empty list.
        var quiet = ui.Sentence("$TEXT_CHAT_NO_EVENTS", 27).Filling(40, 92, 40, 96);
        quiet.Text.Color = Ui.Quiet;
        var input = ui.Input("$TEXT_CHAT_HINT").Named("say").At(16, High - 84, Wide - 116, 68);
        var send = ui.Square("arrow", "blue", 64).Named("send-message").At(Wide - 84, High - 84);
        // Begins 12 beyond the right edge, so it opens next to the panel and hides no messages.
        var details = Details(ui).At(Wide + 12, 0);
        var panel = ui.Panel(Wide, High, children: [row, close, list, quiet.Hidden(), input, send, details.Hidden()]).Named("chat");
        return panel.With(group, new GlobalChatView
        {
            everything = tabs[0].Part<FluidToggle>(),
            talk = tabs[1].Part<FluidToggle>(),
            events = tabs[2].Part<FluidToggle>(),
            closeButton = close.Button,
            sendButton = send.Button,
            messageInputField = input.Part<FluidInputField>(),
            messageScrollView = list.Part<FluidScrollRect>(),
            days = new(Templates.Make("day", () => GuildWall.Day(ui).Sized(Wide - 48, 40)).Part<GuildWallItemDateHeader>()),
            playerMessages = new(Templates.Make("chat-message", () => Message(ui)).Part<PlayerMessageView>()),
            kingdomEvents = new(Templates.Make("event", () => Event(ui)).Part<KingdomsLogWidgetItem>()),
            messageDetails = details.Part<PlayerMessageDetails>(),
            quiet = quiet,
        });
    }

    static SceneObject Message(Ui ui)
    {
        // The view gets both colours and picks one for each message, because an object from the
        // pool can serve different authors in turn. The background starts with the other players'
        // colour.
        Color own = "#35508F", other = "#2A3A6C";
        var level = ui.Badge("", "blue");
        var author = ui.Word("", 25, TextAlignment.Left);
        var guild = ui.Sentence("", 22, TextAlignment.Left);
        var time = ui.Sentence("", 22, TextAlignment.Right);
        author.Text.OutlineWidth = 0;
        author.Text.Color = "#FFB454";
        foreach (var quiet in (SceneObject[])[guild, time]) (quiet.Text.Color, quiet.Text.Wraps) = (Ui.Quiet, false);
        // The guild's name takes the spare width and so pushes the time to the right edge.
        guild.Add(new LayoutElement { Flexible = new(1, 0) });
        var banner = Guilds.Banner(ui, 31).With(new LayoutElement { Minimum = new(31, 37), Preferred = new(31, 37) });
        var head = ui.Row(12, level, author, banner, guild, time).With(new LayoutElement { Preferred = new(-1, 38) });
        var words = ui.Sentence("", 26, TextAlignment.UpperLeft);
        var background = new RoundedBox { Color = other, Radius = 14 };
        var button = new FluidButton();
        // The layout group stacks the head, 38 high, over the words, with 8 above and 12 below.
        // The words may wrap, so 90 is a first height and not a fixed one.
        return Ui.New("chat-message").Sized(Wide - 48, 90).Add(head, words).With(
            background,
            button,
            new VerticalLayoutGroup { Padding = new(16, 8, 16, 12), StretchesAcross = true },
            new PlayerMessageView
            {
                authorName = author.Text,
                level = level.Text,
                guildName = guild.Text,
                banner = banner.Part<GuildBannerItem>(),
                time = time.Text,
                message = words.Text,
                background = background,
                currentPlayerColor = own,
                otherPlayerColor = other,
                button = button,
            });
    }

    static SceneObject Event(Ui ui)
    {
        var words = ui.Sentence("", 24, TextAlignment.Left).Filling(16, 0, 16, 0);
        // The clear image gives the button a surface to catch touches without drawing over the
        // entry.
        var entry = ui.Entry(Wide - 48, EventHigh, children: [words]).With(new FluidImage { Color = Color.Clear });
        var item = new KingdomsLogWidgetItem { goToEventButton = entry.Add(new FluidButton()), eventDescriptionText = words.Text };
        return entry.With(new LayoutElement { Preferred = new(-1, EventHigh) }, item);
    }

    static SceneObject Details(Ui ui)
    {
        const float wide = 280, high = 74;
        var name = ui.Word("", 28).At(14, 14, wide - 28, 40);
        (string Icon, string Text, string Color)[] ways =
        [
            ("hero", "$BTN_CHAT_PROFILE", "blue"), ("room", "$BTN_CHAT_HOLD", "blue"), ("guild", "$BTN_CHAT_GUILD", "blue"),
            ("flag", "$BTN_CHAT_REPORT", "night"), ("sound-off", "$BTN_CHAT_IGNORE", "night"),
        ];
        SceneObject[] buttons = [.. ways.Select(way =>
            ui.Button(way.Color, way.Text, way.Icon, 27, 42).Named("chat-" + way.Icon).Sized(wide - 28, high))];
        // Five buttons of 74 and four gaps of 10 make 5 * 74 + 40 = 410. From 64 the column
        // reaches 474, and the panel's height of 494 leaves 20 below it.
        var column = ui.Column(10, buttons).At(14, 64, wide - 28, 5 * high + 40);
        column.Part<VerticalLayoutGroup>().Alignment = TextAlignment.Upper;
        return ui.Panel(wide, 64 + 5 * high + 60, children: [name, column]).Named("speaker").With(new PlayerMessageDetails
        {
            authorName = name.Text,
            profileButton = buttons[0].Button,
            fortressButton = buttons[1].Button,
            guildButton = buttons[2].Button,
            reportButton = buttons[3].Button,
            ignoreButton = buttons[4].Button,
        });
    }
}
