/*
 * Builds the page of the player's own guild as a tree of scene objects and hands the parts that
 * change to components. MyGuild lays out the hall on top, the card with rank, chest and leave
 * button on the left, and the wall with its input on the right. It then attaches a
 * GuildMyGuildContentScreen, which holds the texts, the buttons and a template for each kind of
 * wall entry. The other methods build those templates with empty texts and an item component.
 * News, Request and BossReplay share their layout through Told, while Replay builds its two
 * fighters with Side.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The player's own guild: its description on the left, its wall of messages on the right.</summary>
static class GuildWall
{
    const float NewsHigh = 58, CardWide = 540;

    public static SceneObject MyGuild(Ui ui)
    {
        // 742 is the height that Guilds.GuildScreen leaves for this page: 1080 less 266 above and
        // 72 below. With the hall and a gap of 18 taken off, the card gets 742 - 262 = 480. If the
        // margins there change, this number must change too.
        const float hallHigh = 244, below = hallHigh + 18, cardHigh = 742 - below;
        // the guild's hall, with its banner and name on the wall
        var banner = Guilds.Banner(ui, 164).At(30, 22);
        var name = ui.Word("", 46, TextAlignment.Left).At(222, 16, 560, 62);
        var hash = Quiet("", 25).At(224, 76, 110, 36);
        var members = Guilds.Count(ui, "hero").At(350, 70);
        var medals = Guilds.Count(ui, "medals").At(506, 70);
        var words = ui.Sentence("", 25, TextAlignment.UpperLeft).Named("about").At(224, 122, 520, 104);
        // The description doubles as a button, so its text has to catch touches itself; there is
        // no other picture under it that would.
        words.With(new FluidButton()).Text.CatchesTouches = true;
        var edit = ui.Square("edit", size: 70).Named("edit-guild").At(Hang.TR, 1920 - 88, 16);
        // it is dark behind the words
        const float dark = 330, falls = 560;
        Color shade = "#121B38E8";
        // The shade is solid for the first 330 units, behind banner and name, and then fades out
        // over the next 560. Both parts need the same colour, or a seam would show at 330.
        var dusk = Ui.Nightfall(shade, Hang.L).At(dark, 0, falls, hallHigh);
        var night = Ui.New("night").At(0, 0, dark, hallHigh).With(new RoundedBox { Radius = 0, Color = shade, CatchesTouches = false });
        var view = Guilds.Hall(ui).Filling(5, 5, 5, 5).Add(night, dusk);
        // The view comes first among the children so that the words and the edit button are drawn
        // over it. The width of 0 does not matter, since AlongTop stretches the panel across its
        // parent.
        var hall = ui.Panel(0, hallHigh, children: [view, banner, name, hash, members, medals, words, edit])
            .At(0, 0, 0, hallHigh).AlongTop(0).Named("hall");

        // Fact gives back the whole line, which is placed on the card, and its value, which the
        // screen component fills in.
        var (rank, ownRank) = Guilds.Fact(ui, "$TEXT_GUILD_YOUR_RANK");
        // Counted up from the lower edge: the button starts at 480 - 88 = 392, is 64 high and
        // leaves 24 below it. The chest above ends at 116 + 218 = 334.
        var leave = ui.Button("night", "$BTN_LEAVE_GUILD", "leave", 28, 40).Named("leave-guild").At(24, cardHigh - 88, CardWide - 48, 64);
        var chest = GuildChest.OnCard(ui);
        SceneObject[] pieces = [rank.At(24, 26, CardWide - 48, 58), chest.At(24, 116, CardWide - 48, 218), leave];
        var card = ui.Panel(CardWide, cardHigh, children: pieces).At(0, below);

        // The 96 left free at the bottom hold the input, which is 78 high, and a gap of 18.
        var wall = ui.Scroll(spacing: 12).Filling(CardWide + 20, below, 0, 96).Named("wall");
        var input = ui.Input("$GUILD_WALL_HINT").Named("write");
        var send = ui.Square("arrow", "blue", 76).Named("send");
        input.Filling(CardWide + 20, 0, 100, 0);
        // Filling has stretched the input over the whole page. Moving the upper anchor to the
        // bottom edge turns it into a strip 78 high, so these two lines must come after Filling.
        // The 100 on the right leave room for the send button, 76 wide and 4 from the edge.
        input.RectTransform.AnchorMax = new(1, 0);
        input.RectTransform.OffsetMax = new(-100, 78);
        input.Part<FluidInputField>().CharacterLimit = 200;

        // The component gets one template for each kind of entry. Own and other messages need two,
        // because the side of the bubble is settled when a message is built.
        return ui.Group(hall, card, wall, input, send.At(Hang.BR, 1920 - 80, 1080 - 80)).With(new GuildMyGuildContentScreen
        {
            guildName = name.Text,
            guildDescription = words.Text,
            guildHash = hash.Text,
            memberCount = members.Text,
            medalsCount = medals.Text,
            playerRank = ownRank.Text,
            banner = banner.Part<GuildBannerItem>(),
            guildVaultWidget = chest.Part<GuildVaultWidget>(),
            editButton = edit.Button,
            descriptionButton = words.Button,
            leaveGuildButton = leave.Button,
            messageWallScrollRect = wall.Part<FluidScrollRect>(),
            messageInputField = input.Part<FluidInputField>(),
            postButton = send.Button,
            dateHeaders = new(Templates.Make("day", () => Day(ui)).Part<GuildWallItemDateHeader>()),
            ownMessages = new(Templates.Make("own-message", () => Message(ui, isOwn: true)).Part<GuildWallItemChat>()),
            otherMessages = new(Templates.Make("message", () => Message(ui, isOwn: false)).Part<GuildWallItemChat>()),
            news = new(Templates.Make("news", () => News(ui)).Part<GuildWallItemNews>()),
            requests = new(Templates.Make("request", () => Request(ui)).Part<GuildWallItemRequestInvite>()),
            replays = new(Templates.Make("replay", () => Replay(ui)).Part<GuildWallItemShareReplay>()),
            bossReplays = new(Templates.Make("boss-replay", () => BossReplay(ui)).Part<GuildWallItemBossReplay>()),
        });

        SceneObject Quiet(string text, float size)
        {
            var quiet = ui.Sentence(text, size, TextAlignment.Left);
            (quiet.Text.Color, quiet.Text.Wraps) = (Ui.Quiet, false);
            return quiet;
        }
    }

    /// <summary>
    /// Both lines have the same flexible width and the date has none, so they share the free space
    /// equally and the date stays in the middle, however long it is.
    /// </summary>
    public static SceneObject Day(Ui ui)
    {
        var day = ui.Sentence("", 24);
        day.Text.Color = Ui.Quiet;
        day.Text.Wraps = false;
        var left = Line();
        var right = Line();
        return ui.Row(24, left, day, right).Sized(1160, 40)
            .With(new LayoutElement { Preferred = new(-1, 40) }, new GuildWallItemDateHeader { dateText = day.Text });

        static SceneObject Line() =>
            Ui.New("line").With(
                new RoundedBox { Color = "#3A4A7C", Radius = 0, CatchesTouches = false },
                new LayoutElement { Preferred = new(60, 2), Flexible = new(1, 0) });
    }

    /// <summary>A chat message. Its bubble points to the author: others are on the left, the player on the right.</summary>
    static SceneObject Message(Ui ui, bool isOwn)
    {
        // Far and Inset belong to GuildWallItemChat, which is also handed the bubble and the
        // column. Take them from there, so that the layout built here agrees with what the
        // component reckons with.
        const float face = 76, gap = 16, far = GuildWallItemChat.Far, inset = GuildWallItemChat.Inset;
        var near = face + gap;
        // On each side the text keeps the bubble's margin plus the inset. On the portrait's side
        // that is 76 + 16 = 92 plus the inset, on the other side far plus the inset. The margins
        // given to the bubble below must match.
        var padding = isOwn ? new Padding(far + inset, 12, face + gap + inset, 14) : new(face + gap + inset, 12, far + inset, 14);
        var bubble = Ui.New("bubble").With(
            new RoundedBox { Color = isOwn ? "#35508F" : "#2A3A6C", Radius = 14, CatchesTouches = false },
            new LayoutElement { IgnoresLayout = true });
        if (isOwn) bubble.Filling(far, 0, near, 0);
        else bubble.Filling(near, 0, far, 0);
        // Bubble and portrait ignore the layout, so the column stacks only the head and the words.
        // The bubble is also added first, to lie behind them.
        var portrait = ui.Face("avatars/fox", face).With(new LayoutElement { IgnoresLayout = true });
        portrait.At(isOwn ? Hang.TR : Hang.TL, isOwn ? 1920 - face : 0, 0);
        var author = ui.Word("", 25, TextAlignment.Left);
        var rank = ui.Sentence("", 23, TextAlignment.Left);
        var time = ui.Sentence("", 22, TextAlignment.Right);
        author.Text.OutlineWidth = 0;
        author.Text.Color = "#FFB454";
        rank.Text.Color = Ui.Quiet;
        rank.Text.Wraps = false;
        time.Text.Color = Ui.Quiet;
        time.Text.Wraps = false;
        // The rank takes up the free width, which pushes the time to the far end of the line.
        rank.Add(new LayoutElement { Flexible = new(1, 0) });
        var head = ui.Row(14, author, rank, time).With(new LayoutElement { Preferred = new(-1, 34) });
        var words = ui.Sentence("", 27, TextAlignment.UpperLeft);
        var column = new VerticalLayoutGroup { Padding = padding, StretchesAcross = true };
        // The height follows from the text, but a message of one short line must still be as high
        // as the portrait, hence the minimum of 76.
        return Ui.New("message").Sized(1160, 100)
            .Add(bubble, portrait, head, words)
            .With(column, new LayoutElement { MinimumHeight = face }, new GuildWallItemChat
            {
                authorText = author.Text,
                rankText = rank.Text,
                timestampText = time.Text,
                messageText = words.Text,
                avatar = portrait.Find("picture")!.Image,
                bubble = bubble.RectTransform,
                column = column,
                isOwn = isOwn,
            });
    }

    /// <summary>
    /// Icon and text start as null because Told creates and sets them. An item made here is
    /// complete only after Told has returned.
    /// </summary>
    static SceneObject News(Ui ui) => Told(ui, new GuildWallItemNews { icon = null!, text = null! });

    /// <summary>
    /// The buttons are made before the item, which refers to them, and are then passed to Told,
    /// which puts them at the end of the row in the order given: look, turn away, let in.
    /// </summary>
    static SceneObject Request(Ui ui)
    {
        var look = ui.Square("info", size: 54).Named("look");
        var no = ui.Square("close", size: 54).Named("turn-away");
        var yes = ui.Square("check", "blue", 54).Named("let-in");
        return Told(
            ui,
            new GuildWallItemRequestInvite
            {
                icon = null!,
                text = null!,
                queryPlayerButton = look.Button,
                denyButton = no.Button,
                approveButton = yes.Button,
            },
            look,
            no,
            yes);
    }

    static SceneObject BossReplay(Ui ui)
    {
        // As high as the row itself, 58, which is NewsHigh. A higher button would stick out of the
        // entry.
        var watch = ui.Button("blue", "$BTN_WATCH", size: 26).Named("watch").Sized(150, 58);
        return Told(ui, new GuildWallItemBossReplay { icon = null!, text = null!, watchButton = watch.Button }, watch);
    }

    /// <summary>A piece of news: an icon, a text, buttons that react to it, and its time.</summary>
    static SceneObject Told(Ui ui, GuildWallItemNews item, params ReadOnlySpan<SceneObject> buttons)
    {
        var icon = ui.Icon("guild", 44);
        var words = ui.Sentence("", 26, TextAlignment.Left);
        var time = ui.Sentence("", 22, TextAlignment.Right);
        time.Text.Color = Ui.Quiet;
        time.Text.Wraps = false;
        // The text is the only flexible piece, so it takes what icon, time and buttons leave, and
        // shrinks as more buttons are passed.
        words.Add(new LayoutElement { Preferred = new(200, 60), Flexible = new(1, 0) });
        // The item is a GuildWallItemNews or a type derived from it. It is attached as it is, so
        // MyGuild can ask the finished template for the derived type.
        item.icon = icon.Image;
        item.text = words.Text;
        item.timestampText = time.Text;
        var row = ui.Row(16, [icon, words, time, .. buttons]).Filling(20, 0, 20, 0);
        return Ui.New("news").Sized(1160, NewsHigh)
            .Add(ui.Entry(100, NewsHigh).Filling(), row)
            .With(new LayoutElement { Preferred = new(-1, NewsHigh) }, item);
    }

    static SceneObject Replay(Ui ui)
    {
        const float high = 132;
        var words = ui.Sentence("", 24, TextAlignment.Left).At(Hang.TL, 22, 8, 700, 32);
        // The time ends 142 - 120 = 22 before the right edge, as far in as the words start on the
        // left.
        var time = ui.Sentence("", 22, TextAlignment.Right).At(Hang.TR, 1920 - 142, 8, 120, 32);
        words.Text.Wraps = false;
        time.Text.Color = Ui.Quiet;
        time.Text.Wraps = false;
        var (from, attacker, less) = Side(ui);
        var (to, defender, more) = Side(ui);
        var watch = ui.Button("blue", "$BTN_WATCH", size: 26).Named("watch").Sized(150, 66);
        var against = ui.Icon("attack", 48);
        // The row starts at 36, under the line of text, and so has 132 - 36 = 96 for the sides,
        // which are 90 high.
        var row = ui.Row(14, from, against, to, watch).Filling(14, 36, 16, 0);
        // Sparing gets the face and league of both sides and the icon between them, each with the
        // width 980. The cast gives the collection a type, without which Select could not be
        // called on it.
        return Ui.New("replay").Sized(1160, high)
            .Add(ui.Entry(100, high).Filling(), words, time, row)
            .With(
                new LayoutElement { Preferred = new(-1, high) },
                new Sparing { Pieces = [.. ((SceneObject[])[.. less, against, .. more]).Select(piece => (piece, 980f))] },
                new GuildWallItemShareReplay
                {
                    messageText = words.Text,
                    timestampText = time.Text,
                    watchButton = watch.Button,
                    attacker = attacker,
                    defender = defender,
                });
    }

    /// <summary>A player, how he fought, and the pieces that narrow windows leave out.</summary>
    static (SceneObject, GuildWallItemShareReplay.Side, SceneObject[]) Side(Ui ui)
    {
        // The level badge becomes a child of the face, so it disappears along with the face in a
        // narrow window.
        var face = ui.Face("avatars/fox", 76);
        var level = ui.Badge("", "blue");
        var league = ui.Icon("league-rope", 40);
        var name = ui.Word("", 25, TextAlignment.Left).Filling(0, 8, 0, 46);
        var guild = ui.Sentence("", 21, TextAlignment.Left).Filling(0, 44, 0, 10);
        guild.Text.Color = Ui.Quiet;
        guild.Text.Wraps = false;
        SceneObject[] stars = [.. Enumerable.Range(0, 3).Select(_ => ui.Icon("star-empty", 30))];
        // A long name may shrink from 25 down to 17 before it runs out of room.
        name.Text.SmallestSize = 17;
        var names = ui.Group(name, guild).With(new LayoutElement { Minimum = new(90, 86), Preferred = new(170, 86), Flexible = new(1, 0) });
        // At full size the pieces need 76 + 170 + 40 + 3 * 30 and five gaps of 4, in all 396 of
        // the preferred 420. The minimum of 200 holds only once face and league are gone: 90 + 90
        // and three gaps make 192.
        var side = ui.Row(4, [face.Add(level.At(-8, 44)), names, league, .. stars]).With(new LayoutElement
        {
            Minimum = new(200, 90),
            Preferred = new(420, 90),
            Flexible = new(1, 0),
        });
        // These arguments go by position, and the first three are all texts, so a swapped pair
        // would compile and show the wrong words.
        return (
            side,
            new(name.Text, guild.Text, level.Text, face.Find("picture")!.Image, league.Image, [.. stars.Select(star => star.Image)]),
            [face, league]);
    }
}
