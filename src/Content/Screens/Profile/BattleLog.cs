/*
 * Builds the log of battles, the search for replays and the dialog before a revenge. LogSubScreen
 * and ReplaySelectionScreen both fill their lists from a template made by Row, so a change there
 * shows in both. Row gathers its parts from Hero, Stars and Amount, which return the scene object
 * together with the images or texts to be filled, and passes them to ActivityLogItem. OfProfile is
 * shared with the profile page, so that the pages of the player's window change in the same way.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>The log of past battles, and the dialog that begins a revenge.</summary>
static class Battles
{
    /// <summary>
    /// A row is as wide as the list at full width: 1920 less a margin of 76 on both sides is 1768.
    /// </summary>
    const float Right = 1920, RowWidth = 1768, RowHeight = 142;

    /// <summary>What the profile's own tabs and the margins take of the width.</summary>
    const float BesideTabs = 1030;

    /// <summary>
    /// The order here is the order in which the amounts stand in a row's grid. The grid has two
    /// columns and room for three lines of 44 within 142, so a seventh kind would not fit.
    /// </summary>
    static readonly (RewardType Type, string Icon)[] Loot =
    [
        (RewardType.Medals, "medals"),
        (RewardType.Gold, "gold"),
        (RewardType.Crystals, "crystals"),
        (RewardType.Stone, "stone"),
        (RewardType.PEP, "spirit"),
    ];

    [Template]
    public static SceneObject LogSubScreen(Ui ui)
    {
        // One group for both tabs, so that choosing one releases the other. It is put on the page
        // further down, and the tabs refer to it before that.
        var group = new ToggleGroup();
        // Defence comes first and is chosen at the start. LogSubScreen receives the toggles in
        // this order.
        SceneObject[] tabs = [Tab("protection", "$TEXT_LOG_DEFENSE", 86, chosen: true), Tab("attack", "$TEXT_LOG_ATTACK", 336)];
        var list = ui.LongList(spacing: 12).Filling(76, 250, 76, 52);
        // as long as nobody has fought, the evening is quiet
        var land = Pieces.Hold();
        // Anchored to the middle of the lower edge and raised by 70, so the words stay near the
        // foot of the picture at any height.
        var nothing = ui.Word("", 38).Sized(1200, 60);
        (nothing.RectTransform.AnchorMin, nothing.RectTransform.AnchorMax) = (new(0.5f, 0), new(0.5f, 0));
        nothing.RectTransform.AnchoredPosition = new(0, 70);
        // The mask trims the landscape to this area. The nightfall begins 470 below the top and
        // lies over the land but under the words, which keeps them legible.
        var peace = Ui.New("peace").Filling(64, 246, 64, 52).With(new Mask())
            .Add(land.Centered(0, -30), Ui.Nightfall("#121B38F2").Filling(0, 470, 0, 0), nothing);
        var search = ui.Square("spyglass", size: 74).Named("search").At(0, 0);
        // The search and two tabs end at 336 + 234 = 570, the width given to the choice below.
        var choice = Ui.New("choice").Add([search, .. tabs]).With(new Shrinking { Taken = BesideTabs, Sharers = 1 });
        // With the pivot at the right edge, a smaller scale draws the choice towards the right
        // margin and not towards its middle.
        choice.RectTransform.Pivot = new(1, 0.5f);
        var page = ui.Group(list, peace.Hidden(), choice.At(Hang.TR, 1274, 146, 570, 74)).With(new WidthFitter(), group);
        return OfProfile(ui, page, new LogSubScreen
        {
            tabButtons = [.. tabs.Select(tab => tab.Part<FluidToggle>())],
            nothing = nothing.Text,
            peace = peace,
            searchButton = search.Button,
            rows = new(list, Templates.Make("battle", () => Row(ui)).Part<ActivityLogItem>()),
        });

        // Adds each tab to the group above. The x counts within the choice: 86 leaves 12 after the
        // search button, and 336 leaves 16 after the first tab.
        SceneObject Tab(string icon, string text, float x, bool chosen = false) =>
            ui.Tab(icon, text, group, chosen).At(x, 0, 234, 74);
    }

    [Template]
    public static SceneObject ReplaySelectionScreen(Ui ui)
    {
        const float line = 76;
        var close = ui.Close();
        var name = ui.Input("$REPLAY_SEARCH_HINT").Named("query").Filling(76, 150, 390, 0);
        // Filling stretched the field over the whole height. Moving the lower anchor to the top
        // edge gives it a fixed height while the width still follows the window, so this has to
        // come after Filling.
        name.RectTransform.AnchorMin = new(0, 1);
        // The lower edge lies at -226 and the upper at -150, which makes the field 76 high. It
        // ends 390 before the right edge, 24 short of the button.
        name.RectTransform.OffsetMin = new(76, -150 - line);
        var go = ui.Button("amber", "$BTN_REPLAYS_SEARCH", "spyglass", 30, 52).Named("search").At(Hang.TR, Right - 366, 150, 290, line);
        var list = ui.LongList(spacing: 12).Filling(76, 250, 76, 52);
        var nothing = ui.Sentence("", 32).Centered(0, 90);
        return ui.Page(ui.Icon("replay"), "$BTN_REPLAYS_TITLE", close, name, go, list, nothing.Hidden()).With(new ReplaySelectionScreen
        {
            close = close.Button,
            searchButton = go.Button,
            searchInput = name.Part<FluidInputField>(),
            rows = new(list, Templates.Make("battle", () => Row(ui)).Part<ActivityLogItem>()),
            nothing = nothing.Text,
        });
    }

    /// <summary>Makes a page of the player's own window, which stays while its pages change.</summary>
    public static SceneObject OfProfile(Ui ui, SceneObject page, FluidLayout layout)
    {
        // Set here for each page, so a caller need not do it. The canvas group goes along for the
        // fading in and out.
        layout.transitionType = FluidLayoutTransitionType.Animation;
        return ui.Group(page).With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), layout);
    }

    /// <summary>A battle in the log. Where it is narrow, it does without the heroes, then sharing, then the stars.</summary>
    public static SceneObject Row(Ui ui)
    {
        // Edge and tint are built white, so that the colours the item holds for them appear
        // unchanged.
        var edge = BattleFrame.Box("outcome", 20, RowHeight, 10, Color.White);
        // how it ended colours the row's beginning
        const float tinted = 540;
        var tint = Ui.Nightfall(Color.White, Hang.L).Named("tint").At(14, 0, tinted, RowHeight).With(new CanvasGroup { Alpha = 0.5f });
        var outcome = Plain(ui.Word("", 34, TextAlignment.Left)).At(44, 32, 160, 46);
        var time = ui.Sentence("", 20, TextAlignment.Left).At(44, 78, 160, 32);
        time.Text.Color = "#D5DCEA";
        (time.Text.Wraps, time.Text.SmallestSize) = (false, 17);
        var face = ui.Face("avatars/fox");
        var level = ui.Badge("", "blue").At(-6, 62);
        var emoji = ui.Icon("emoji-happy", 46).At(66, -8);
        // The clear image gives the button a surface to be touched across the whole 98 by 98,
        // without being seen.
        var profile = ui.Group(face, level, emoji).Named("opponent").Sized(98, 98).At(212, 22)
            .With(new FluidImage { Color = Color.Clear }, new FluidButton());
        var name = Plain(ui.Word("", 30, TextAlignment.Left)).Filling(0, 26, 0, 26);
        name.Text.Wraps = true;

        ActivityLogItem.HeroView[] heroes = [.. Enumerable.Range(0, 3).Select(i => Hero(ui, i * 88))];
        // Three heroes 88 apart end at 252, and the remaining 24 of 276 stay free.
        var fighters = Ui.New("heroes").Add([.. heroes.Select(hero => hero.Place)]).Sized(276, 76);
        var attack = Stars(ui, "attack", 24);
        var defence = Stars(ui, "protection", 80);
        var stars = Ui.New("stars").Add(attack.Row, defence.Row).Sized(180, RowHeight);
        ActivityLogItem.RewardView[] loot = [.. Loot.Select(one => Amount(ui, one.Type, one.Icon))];
        // Two cells of 138 fill the 276, so the grid breaks into two columns.
        var rewards = Ui.New("loot").Sized(276, RowHeight).Add(Ui.New("amounts").Filling(0, 0, 0, 0)
            .With(new GridLayoutGroup { CellSize = new(138, 44), Alignment = TextAlignment.Left })
            .Add([.. loot.Select(view => view.Place)]));

        var replay = ui.Square("play", size: 76).Named("replay");
        var share = ui.Square("share", size: 76).Named("share");
        var revenge = ui.Button("amber", "$TEXT_REVENGE", size: 31).Named("revenge").At(0, 0, 200, 82);

        // The item receives these holders as well as the buttons, so a holder can be hidden and
        // its place in the line given up.
        var watching = Ui.New("watching").Sized(76, 76).Add(replay);
        var sharing = Ui.New("sharing").Sized(76, 76).Add(share);
        // A second holder around the first. The width decides about this one and the item has the
        // inner one, so neither undoes what the other has hidden.
        var sharingIfWide = ui.Row(0, sharing);
        var avenging = Ui.New("avenging").Sized(200, 82).Add(revenge);
        // what happened takes all the room that the buttons leave
        var story = ui.Row(
                10,
                Ui.New("name").Add(name)
                    .With(new LayoutElement { Minimum = new(160, RowHeight), Preferred = new(270, RowHeight), Flexible = new(1, 0) }),
                fighters.With(new LayoutElement { Minimum = new(276, 76), Preferred = new(276, 76), Flexible = new(1, 0) }),
                stars.With(new LayoutElement { Minimum = new(180, RowHeight), Preferred = new(180, RowHeight), Flexible = new(1, 0) }),
                rewards)
            .With(
                new LayoutElement { Minimum = new(446, RowHeight), Preferred = new(446, RowHeight), Flexible = new(1, 0) },
                new Sparing { Pieces = [(fighters, 932), (stars, 638)] });
        // most battles can be watched, so that stands last and every row ends alike
        var line = ui.Row(10, story, avenging, sharingIfWide, watching).Filling(326, 0, 20, 0);
        var row = ui.Entry(RowWidth, RowHeight, EntryLook.Plain, [tint, edge, outcome, time, profile, line]).Named("battle");
        return row.With(
            new LayoutElement { Preferred = new(-1, RowHeight) },
            new Sparing { Pieces = [(sharingIfWide, 1370)] },
            new ActivityLogItem
            {
                victor = outcome.Text,
                time = time.Text,
                opponentName = name.Text,
                opponentLevel = level.Text,
                opponentAvatar = face.Find("picture")!.Image,
                emoji = emoji.Image,
                edge = edge.Part<RoundedBox>(),
                tint = tint.Part<RoundedBox>(),
                bgColors = ["#5BAA3C", "#CF3F4E", "#727A8E"],
                attackerStars = attack.Stars,
                defenderStars = defence.Stars,
                heroes = heroes,
                rewardViews = loot,
                profileButton = profile.Button,
                replayButton = replay.Button,
                shareButton = share.Button,
                revengeButton = revenge.Button,
                watching = watching,
                sharing = sharing,
                avenging = avenging,
            });
    }

    static ActivityLogItem.HeroView Hero(Ui ui, float x)
    {
        // The portrait is larger than the window of 70 around it, so its edges are cut off and the
        // frame stays clean.
        var portrait = ui.Picture("portraits/marda-quill").Sized(76, 76).Centered(0, 4);
        var slash = BattleFrame.Box("slash", 92, 7, 3, "#E0455A").Centered();
        slash.Transform.LocalEulerAngles = new(0, 0, 45);
        // The slash lies over the portrait and is handed out separately, so the item can show or
        // hide it for each hero.
        var window = Ui.New("window").At(3, 3, 70, 70).With(new Mask()).Add(portrait, slash);
        var place = Ui.New("hero").At(x, 0, 76, 76)
            .Add(BattleFrame.Box("frame", 76, 76, 10, Ui.Ink), BattleFrame.Box("ground", 70, 70, 7, "#3A4A78").At(3, 3), window);
        return new(place, portrait.Image, slash);
    }

    /// <summary>
    /// The icon that names the side stands in the row but not in the returned array, which holds
    /// only the three stars from left to right.
    /// </summary>
    static (SceneObject Row, FluidImage[] Stars) Stars(Ui ui, string icon, float y)
    {
        SceneObject[] stars = [.. Enumerable.Range(0, 3).Select(i => ui.Icon("star-empty", 38).At(50 + i * 44, 0))];
        // The stars are made once in an array, so the images returned belong to the same objects
        // that stand in the row.
        return (Ui.New(icon).At(0, y, 192, 38).Add([ui.Icon(icon, 36).At(0, 1), .. stars]), [.. stars.Select(star => star.Image)]);
    }

    static ActivityLogItem.RewardView Amount(Ui ui, RewardType type, string icon)
    {
        var amount = ui.Amount("", 27, TextAlignment.Left).At(44, 4, 98, 36);
        // The object takes its name from the reward type. The type is returned too, so that a view
        // can be matched to a reward without relying on its position.
        return new(type, Ui.New($"{type}").Add(ui.Icon(icon, 40).At(0, 2), amount), amount.Text);
    }

    /// <summary>Removes the outline: on a plain ground the text is legible without.</summary>
    static SceneObject Plain(SceneObject word)
    {
        word.Text.OutlineWidth = 0;
        return word;
    }

    [Template]
    public static SceneObject RevengeBattleDialog(Ui ui)
    {
        const float width = 880, height = 720;
        var face = ui.Face("avatars/fox", 150).At(365, 116);
        var name = ui.Word("", 40).At(60, 280, width - 120, 54);
        var level = ui.Badge("", "blue").At(360, 214);
        // Cards of 132 stand 156 apart and end at 564, which leaves 56 before the button that
        // changes them.
        SceneObject[] heroes = [.. Enumerable.Range(0, 3).Select(i => Cards.Place(ui, 132).At(120 + i * 156, 352))];
        var edit = ui.Square("edit", size: 90).Named("change").At(620, 396);
        // Both this button and the cross are passed on, as cancelButton and exitButton.
        var stay = ui.Button("blue", "$BTN_CANCEL").Named("stay").At(47, 592);
        var attack = ui.Button("amber", "$BTN_START_ATTACK", "raid", iconSize: 58).Named("begin").At(457, 592);
        var close = ui.Square("close", "red", 66).Named("cancel").At(width - 82, 13);
        var window = ui.Window(width, height, ui.Title("$TEXT_REVENGE"), [face, level, name, .. heroes, edit, stay, attack, close]);
        return Dialogs.Modal(ui, window, new RevengeBattleDialog
        {
            otherPlayerAvatar = face.Find("picture")!.Image,
            otherPlayerName = name.Text,
            otherPlayerLevel = level.Text,
            cards = [.. heroes.Select(hero => hero.Part<DisplayCard>())],
            attackButton = attack.Button,
            cancelButton = stay.Button,
            exitButton = close.Button,
            editButton = edit.Button,
        });
    }
}
