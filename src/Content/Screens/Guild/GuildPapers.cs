/*
 * Builds two pages about a guild: the form with its name, description, way in, region and medals,
 * and the editor for its banner. In both, the choices share a ToggleGroup that is made first,
 * passed to each choice and finally attached to the page itself. The components receive toggles,
 * lists and colours as arrays, so the order in which the pieces are built here is the order the
 * components count by. The editor fills its lists from a pool of Part tiles and takes its colours
 * from Cloths.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The form that creates or changes a guild, and the editor of its banner.</summary>
static class GuildPapers
{
    /// <summary>
    /// Both rows of the palette offer these 16 colours after a light one put in front, so 17
    /// swatches each. A row takes 110 + 17 * 53 + 17 * 9 = 1164 of its 1180, so one more colour
    /// would run past the end.
    /// </summary>
    static readonly string[] Cloths =
    [
        "#3F78C8", "#2C4F96", "#2FA3A0", "#1D6670", "#4E9B4A", "#2F6B3A", "#E0A030", "#A86A1C", "#C8503F", "#8F2F2A", "#8A56C2", "#573584",
        "#D9CDB4", "#A9987A", "#5A6A94", "#17203A",
    ];

    public static SceneObject Papers(Ui ui)
    {
        const float width = 1080;
        var name = ui.Input("$GUILD_NAME_HINT").Named("guild-name");
        var words = ui.Input("$GUILD_DESCRIPTION_HINT", wraps: true).Named("guild-words");
        name.Part<FluidInputField>().CharacterLimit = 24;
        var group = new ToggleGroup();
        // Three choices of 348 with steps of 366 leave gaps of 18 and end at 732 + 348 = 1080, the
        // full width. Their order becomes the order of inviteOptionToggles, so moving one changes
        // what its index means to the screen.
        SceneObject[] ways = [.. new[] { "$GUILD_STATE_OPEN", "$GUILD_STATE_PRIVATE", "$GUILD_STATE_AUTO" }
            .Select((way, i) =>
                ui.Choice(
                        ui.Group(ui.Word(way, 28).Filling(10, 0, 10, 0)),
                        group)
                    .Named($"way-{i}").At(i * 366, 392, 348, 78))];
        var explained = ui.Sentence("", 25, TextAlignment.Left).At(6, 480, width, 40);
        explained.Text.Color = Ui.Quiet;
        var region = ui.Choice(520).Named("region");
        var medals = ui.Choice(520).Named("medals");
        var left = Ui.New("settings").Sized(width, 800)
            .Add(
                Label("$TEXT_GUILD_NAME", 0),
                name.At(0, 42, width, 76),
                Label("$TEXT_GUILD_WORDS", 146),
                words.At(0, 186, width, 134),
                Label("$TEXT_GUILD_WAY_IN", 342),
                explained,
                Label("$TEXT_GUILD_REGION", 548),
                region.At(0, 590),
                Label("$TEXT_GUILD_MEDALS_NEEDED", 548, 560),
                medals.At(560, 590))
            .Add(ways);

        var banner = Guilds.Banner(ui, 300).At(140, 40);
        var sew = ui.Button("blue", "$GUILD_BANNER_EDIT", "edit", 30, 48).Named("edit-banner").At(100, 430, 380, 84);
        // Create and save lie over each other in the lower part of the panel. The screen component
        // gets both, one for a new guild and one for an existing guild, and has to show the one
        // that fits.
        var create = Pieces.CostButton(ui, "amber").Named("create").At(60, 590, 460, 132);
        var save = ui.Button("amber", "$GUILD_SAVE", "check", 38, 58).Named("save").At(60, 600, 460, 108);
        var right = ui.Panel(580, 760, children: [banner, sew, create, save]);
        // The size follows from the parts: 1080 + 50 + 580 = 1710. A change to either part or to
        // the gap has to be carried over here.
        var row = ui.Row(50, left, right).Sized(1710, 790).Centered(0, 10).With(new Shrinking { Taken = 20, Sharers = 1 });
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Upper;
        var button = create.Part<UpgradeButton>();
        button.SpriteNumber = 23;
        return ui.Group(row).Hidden().With(group, new GuildCreateContentScreen
        {
            nameInputField = name.Part<FluidInputField>(),
            descInputField = words.Part<FluidInputField>(),
            createButton = button,
            editButton = save.Button,
            editBannerButton = sew.Button,
            medalReqPopup = medals.Part<FluidPopupList>(),
            regionPopup = region.Part<FluidPopupList>(),
            inviteOptionToggles = [.. ways.Select(way => way.Part<FluidToggle>())],
            inviteOptionDescription = explained.Text,
            bannerItem = banner.Part<GuildBannerItem>(),
        });

        SceneObject Label(string text, float y, float x = 0)
        {
            // Moved in by 6 from the given x, so that the label lines up with the explaining
            // sentence, which also starts at 6.
            var label = ui.Sentence(text, 24, TextAlignment.Left).At(x + 6, y, 500, 36);
            label.Text.Color = Ui.Quiet;
            label.Text.Wraps = false;
            return label;
        }
    }

    [Template]
    public static SceneObject GuildBannerEditorScreen(Ui ui)
    {
        var back = ui.Back();
        var group = new ToggleGroup();
        // The order of frame, emblem and cloth counts: one list is made for each tab in the same
        // order, and the component gets both arrays to pair by index.
        SceneObject[] tabs =
        [
            ui.Tab("protection", "$GUILD_BANNER_FRAME", group, chosen: true).Named("tab-frame"),
            ui.Tab("guild", "$GUILD_BANNER_EMBLEM", group).Named("tab-emblem"),
            ui.Tab("flag", "$GUILD_BANNER_CLOTH", group).Named("tab-cloth"),
        ];
        var row = ui.Row(18, tabs).With(new Shrinking { Taken = 720, Sharers = 1 });
        // With the pivot on the left edge, a change of scale leaves the start of the row in place
        // and takes the space from its end.
        row.RectTransform.Pivot = new(0, 0.5f);
        row.At(Hang.TL, 640, 146, 840, 74);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var banner = Guilds.Banner(ui, 400);
        var random = ui.Button("night", "$GUILD_BANNER_RANDOM", "replay", 30, 48).Named("random");
        var accept = ui.Button("amber", "$GUILD_BANNER_TAKE", "check", 38, 58).Named("accept");
        var card = ui.Panel(530, 830, children: [banner.At(65, 50), random.At(55, 590, 420, 84), accept.At(55, 696, 420, 104)]);

        // The lists lie on the same spot, one for each tab, so only the one of the chosen tab
        // should be seen. The 190 kept free at the bottom is for the palette, whose upper row
        // reaches 170 up, which leaves a gap of 20.
        SceneObject[] lists = [.. tabs.Select(_ =>
            ui.Scroll(new GridLayoutGroup { CellSize = new(172, 172), Spacing = new(18) }).Filling(0, 0, 0, 190))];
        var upper = Colors("pattern", out var target);
        var lower = Colors("cloth", out var ground);
        // The lower row has a fixed label. The upper one starts empty, and its text goes to the
        // component as targetText, since what that row colours depends on the tab.
        ground.Text = "$GUILD_BANNER_GROUND";
        foreach (var colors in (SceneObject[])[upper, lower])
        {
            colors.RectTransform.Pivot = new(0, 0.5f);
            colors.Add(new Shrinking { Taken = 0, Sharers = 1 });
        }
        var palette = ui.Group(upper.At(Hang.BL, 0, 1080 - 170, 1180, 76), lower.At(Hang.BL, 0, 1080 - 84, 1180, 76));
        var content = ui.Group([.. lists, palette]).Filling(650, 266, 76, 62);
        var page = ui.Page(
                back,
                "$GUILD_BANNER_EDITOR",
                Ui.New("nothing").Sized(0, 0),
                card.At(Hang.TL, 84, 170),
                row,
                ui.Well().Filling(630, 242, 60, 48),
                content)
            .With(group);
        // Primary and secondary colours are collected from the two rows in the order of the
        // swatches, hidden ones included, so an index stays the same whether or not a row is
        // shown. The lower row is also passed by itself so that it can be hidden without the upper
        // one.
        return Pieces.LargeWindow(ui, page, new GuildBannerEditorScreen
        {
            tabButtons = [.. tabs.Select(tab => tab.Part<FluidToggle>())],
            lists = [.. lists.Select(list => list.Part<FluidScrollRect>())],
            buttonPool = new(Templates.Make("banner-part", () => Part(ui)).Part<SelectableBannerElement>()),
            bannerItem = banner.Part<GuildBannerItem>(),
            acceptButton = accept.Button,
            backButton = back.Button,
            randomizeButton = random.Button,
            colors = palette,
            secondaryRow = lower,
            targetText = target,
            primaryColors = [.. upper.GetAllBelow<FluidButton>(inactiveToo: true)],
            secondaryColors = [.. lower.GetAllBelow<FluidButton>(inactiveToo: true)],
        });

        // The name becomes part of each swatch's name, as in "cloth-0" for the light colour in
        // front and "cloth-1" for the first of Cloths.
        SceneObject Colors(string name, out FluidText about)
        {
            var words = ui.Sentence("", 24, TextAlignment.Left).With(new LayoutElement { Preferred = new(110, 50) });
            about = words.Text;
            return ui.Row(9, [words, .. Cloths.Prepend("#FFF6E5").Select((color, i) => Color(color).Named($"{name}-{i}"))]).Named(name);
        }

        static SceneObject Color(Color color)
        {
            // The edge is a box of 53 and the ink a smaller one set in by 4, which leaves 45 of
            // colour with a rim around it. The ink lets touches through to the edge, and Swatch
            // keeps the edge so that the rim can change.
            var edge = new RoundedBox { Radius = 14 };
            var ink = Ui.New("ink").Filling(4, 4, 4, 4).With(new RoundedBox { Color = color, Radius = 11, CatchesTouches = false });
            return Ui.New("color").Sized(53, 53).With(edge).Add(ink).With(new FluidButton(), new Swatch { Color = color, Edge = edge });
        }
    }

    /// <summary>
    /// Makes a tile for the lists, 172 on each side to match their CellSize. The marker for the
    /// chosen one lies over the plain entry and below the picture, so showing it never covers the
    /// emblem. The emblem named here is just a first picture; the component holds the image to
    /// replace it.
    /// </summary>
    static SceneObject Part(Ui ui)
    {
        var picture = ui.Picture("banners/emblem-bell").Sized(136, 136).Centered();
        var chosen = ui.Entry(172, 172, EntryLook.Own).Filling();
        picture.Image.KeepsShape = true;
        var button = new FluidButton();
        return Ui.New("part").Sized(172, 172)
            .Add(ui.Entry(172, 172).Filling(), chosen.Hidden(), picture)
            .With(new FluidImage { Color = Engine.Graphics.Color.Clear }, button, new SelectableBannerElement
            {
                button = button,
                picture = picture.Image,
                selector = chosen,
            });
    }
}
