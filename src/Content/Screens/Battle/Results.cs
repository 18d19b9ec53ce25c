/*
 * Builds the screens shown after a battle as one scene tree, driven by an Animator whose states
 * carry the names of sequence states. CombatResultsScreen lays out two boards made by Side, the
 * ribbon, the rewards and the continue button, then hands their parts to the screen component
 * together with Sequence, which tells for each state whether it goes on by itself or waits for
 * input. Clips reach their pieces by name, such as "own", "ribbon" or "rewards", so a piece's name
 * and the name in a clip must change together. Visit adds other contents to the same two boards,
 * and Star and Requirement get their animators from Decided.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using static ZarnClient.UI.CombatResultsSequenceState;
using static ZarnClient.UI.StarResultsTransitionType;

namespace Content.Screens;

/// <summary>The screens after a battle: who won, the stars, and the rewards.</summary>
static class Results
{
    /// <summary>Battles in the kingdom and challenges have no stars, so they begin with the winner.</summary>
    static readonly CombatResultsStateBinding[] Sequence =
    [
        new(BannersEnter, AutoAdvance, true, StarSummary),
        new(StarSummary, AutoAdvance, true, DeclareWinner),
        new(DeclareWinner, AutoAdvance, true, RevealResults),
        new(ShowWin, WaitForInput, true, End),
        new(ShowLoss, WaitForInput, true, End),
        new(Boss, WaitForInput, true, End),
        new(Outpost, WaitForInput, true, End),
        new(Challenge, WaitForInput, true, End),
    ];

    /// <summary>
    /// DeclareWinner leads on to RevealResults, which has no row in Sequence and no animator state,
    /// so the table alone does not choose between ShowWin and ShowLoss. Those two have no sound in
    /// their clips, because DeclareWinner has already asked for PlayWinLoseClip. No row leads to
    /// Boss, Outpost or Challenge, so each asks for it in its own clip.
    /// </summary>
    [Template]
    public static SceneObject CombatResultsScreen(Ui ui)
    {
        var own = Side(ui).Named("own");
        var other = Side(ui).Named("other");
        // Each board is held at its outer edge, so a change of scale moves only the inner edge and
        // keeps the margin. At full size both margins are 24: own begins at 24, and other ends at
        // 1376 + 520 = 1896 of 1920.
        own.RectTransform.Pivot = new(0, 0.5f);
        other.RectTransform.Pivot = new(1, 0.5f);
        own.At(Hang.L, 24, 262).Add(new Shrinking { Taken = 560 });
        other.At(Hang.R, 1376, 262).Add(new Shrinking { Taken = 560 });
        var visit = Visit(ui, own, other);
        var reason = ui.Word("", 34);
        var ribbon = ui.Ribbon("").At(Hang.T, 490, 50, 940, 152).Named("ribbon").With(new CanvasGroup { Alpha = 0 });
        // No children were passed to the ribbon, so its first child is one it made itself. It is
        // fetched by position, which holds only while that child stays first.
        var cloth = ribbon.Transform.Children[0].SceneObject.Image;
        // As a child of the ribbon the reason fades and scales along with it and needs no track of
        // its own.
        ribbon.Add(reason.At(70, 154, 800, 48));
        // the heroes stand between both boards, over the prizes
        var anywhere = Ui.New("anywhere").Filling(-2000, -1000, -2000, -1000)
            .With(new Dusk { Color = "#0E1530D8", Middle = new(0, 40) }, new FluidButton(), new NoDragging());
        var glory = new SceneObject("glory", new RectTransform()).Filling()
            .With(new Rays { CatchesTouches = false, Color = "#FFC870", Above = 420 });
        var rewards = ui.Group().Named("rewards");
        // Shrinking sits on this outer piece while End scales the inner rewards, so the two never
        // work on the same object.
        var prizes = Ui.New("prizes").At(Hang.C, 640, 640, 640, 160).Add(rewards).With(new Shrinking { Taken = 960, Sharers = 1 });
        rewards.With(new CanvasGroup())
            .Add(new RewardsContainer
            {
                tileTemplate = Templates.Make("reward", () => Tile(ui)),
                rewardClip = new("VaultGives", MixerType.VaultReward) { Volume = 0.8f },
            });
        var proceed = ui.Button("amber", "$BTN_CONTINUE", size: 50).Named("continue").At(Hang.C, 760, 866, 400, 124);
        var tip = Pieces.Tip(ui, out var tipText).At(0, 134, 400, 56);
        tip.Add(new Shrinking { Within = glory.RectTransform, Taken = 2 * 200, Sharers = 1 });
        // Still fades this CanvasGroup and switches its touches. The tip is a child of the button
        // and so appears and vanishes with it.
        proceed.Add(tip).Add(new CanvasGroup());
        var boss = Bosses.Dealt(ui);
        // Children are drawn in this order: dusk and rays lie lowest, and the boss comes last,
        // over the prizes. Glory starts at alpha 0, as the ribbon does, so neither is seen before
        // a clip brings it in.
        return ui.Group(anywhere, glory.With(new CanvasGroup { Alpha = 0 }), own, other, ribbon, prizes, proceed, boss)
            .With(
                new Animator(
                    new AnimatorState(
                        nameof(BannersEnter),
                        Still(0, 0, 0.4f).Move("own", x: Motions.Out(-1000, 0, 0.4f)).Move("other", x: Motions.Out(1000, 0, 0.4f))
                            .At(0, "PlayDrumroll")),
                    new AnimatorState(
                        nameof(StarSummary),
                        Still(0, 0, 1.3f)
                            .At(0.1f, "SetResultAnimation")
                            .At(0.4f, "SetResultAnimation", number: 1)
                            .At(0.7f, "SetResultAnimation", number: 2)),
                    new AnimatorState(
                        nameof(DeclareWinner),
                        Still(0, 0)
                            .Fade("ribbon", Motions.Out(0, 1, 0.2f))
                            .Scale("ribbon", Motions.Out(1.4f, 1, 0.3f))
                            .Fade("glory", Motions.Out(0, 1, 0.5f)).At(0.05f, "PlayWinLoseClip")),
                    new AnimatorState(nameof(ShowWin), End()),
                    new AnimatorState(nameof(ShowLoss), End()),
                    // its damage comes first
                    new AnimatorState(nameof(Boss), End().At(1.4f, "PlayWinLoseClip")),
                    new AnimatorState(nameof(Outpost), End().At(0.05f, "PlayWinLoseClip")),
                    new AnimatorState(nameof(Challenge), End().At(0.05f, "PlayWinLoseClip")))
                { InRealTime = true },
                new CombatResultsScreen
                {
                    groupedLayouts = [BeforeBattle.Grouped("EmojiWidget")],
                    animatorBindings = Sequence,
                    friendlyColor = BattleFrame.Friends,
                    enemyColor = BattleFrame.Enemies,
                    own = own.Part<PlayerInfoContainer>(),
                    other = other.Part<PlayerInfoContainer>(),
                    bossGroup = boss.Part<BossGroup>(),
                    rewardScreen = rewards.Part<RewardsContainer>(),
                    visit = visit,
                    fsExitResultsButton = anywhere.Button,
                    proceed = proceed.Button,
                    outcome = ribbon.Text,
                    ribbon = cloth,
                    reason = reason.Text,
                    tip = tip,
                    tipText = tipText,
                    medalTemplate = Templates.Make("medals", () => Pieces.Coins("medals")),
                    glory = glory,
                    starEarningClips = [new("Star1"), new("Star2"), new("Star3")],
                    drumrollClip = new("Drumroll"),
                    winClip = new("Victory"),
                    loseClip = new("Defeat"),
                });

        // Gives the tracks that the clips have in common. The button value is the alpha of
        // "continue", and the ribbon value that of both "ribbon" and "glory".
        static Clip Still(float ribbon, float button, float length = 0)
        {
            // Alpha alone would leave an unseen button open to touches, so the same curve also
            // turns them off at 0.
            var clip = new Clip(length).Fade("continue", Curve.Constant(button))
                .Set<CanvasGroup>("continue", (shown, value) => shown.CatchesTouches = value > 0, Curve.Constant(button));
            // Ribbon and glory are held only when a value or a length is given. Still(0, 0, 0.4f)
            // keeps them hidden and Still(1, 1) keeps them shown, but Still(0, 0) leaves them out,
            // because DeclareWinner adds its own fades for both and a constant track would compete
            // with them.
            return ribbon > 0 || length > 0 ? clip.Fade("ribbon", Curve.Constant(ribbon)).Fade("glory", Curve.Constant(ribbon)) : clip;
        }

        // A closing state sets the ribbon, glory and button itself, so it looks right whichever
        // state came before, even one that never ran DeclareWinner. Only the rewards move, from
        // 0.9 to full size within 0.25 s.
        static Clip End() =>
            Still(1, 1)
                .Scale("ribbon", Curve.Constant(1))
                .Fade("rewards", Motions.Out(0, 1, 0.25f))
                .Scale("rewards", Motions.Out(0.9f, 1, 0.25f));
    }

    /// <summary>One player's board with his stars and what each was earned for.</summary>
    static SceneObject Side(Ui ui)
    {
        const float width = 520;
        var name = ui.Word("", 36, TextAlignment.Left);
        var level = ui.Word("", 28);
        var face = ui.Face("avatars/fox", 84);
        var head = BattleFrame.Box("head", width - 10, 95, 11, Color.White).At(5, 5);
        head.Get<RoundedBox>()!.LowerColor = "#B0B0B8";
        var badge = ui.Picture("parts/disc").Sized(50, 50).At(width - 75, 28).Add(level.Filling());
        badge.Image.Color = "#3F5788";
        // The centres lie at 120, 260 and 400, and half of each star's size is taken off to get
        // its left edge: 62, 192 and 342. The middle star is 20 larger and starts higher, so that
        // the lower edges nearly agree, at 250 and 252.
        SceneObject[] stars = [.. Enumerable.Range(0, 3)
            .Select(i => Star(ui, i == 1 ? 136 : 116).At(width / 2 + (i - 1) * 140 - (i == 1 ? 68 : 58), i == 1 ? 116 : 134))];
        // Rows start at 268, 348 and 428. Each is 68 high, which leaves gaps of 12 and ends the
        // last at 496, inside the board's 520.
        SceneObject[] rows = [.. Enumerable.Range(0, 3).Select(i => Requirement(ui).At(24, 268 + i * 80))];
        // Stars and rows share one root, so they can be hidden at once when the board has to show
        // something else in their place.
        var all = ui.Group([.. stars, .. rows]);
        return ui.Panel(width, 520, children: [head, face.At(24, 12), name.At(128, 26, width - 220, 54), badge, all])
            .With(new PlayerInfoContainer
            {
                nameText = name.Text,
                levelText = level.Text,
                avatar = face.Find("picture")!.Image,
                tintTargets = [head.Get<RoundedBox>()!],
                stars = [.. stars.Select(star => star.Part<Animator>())],
                requirements = [.. rows.Select(row => row.Part<Animator>())],
                starsRoot = all,
            });
    }

    /// <summary>After visitors: on the owner's board the rooms that they broke, and on theirs who came.</summary>
    static VisitBoards Visit(Ui ui, SceneObject own, SceneObject other)
    {
        const float card = 70;
        const int inRow = 6;
        var waves = ui.Scroll(spacing: 10).At(24, 112, 472, 540);
        var count = ui.Word("", 30, TextAlignment.Left).At(92, 12, 364, 44);
        // Six cards of 70 with five gaps of 9 take 465 of the 472, so inRow, card and the spacing
        // must be changed together. Three rows hold 18 rooms.
        SceneObject[] rows = [.. Enumerable.Range(0, 3).Select(i => ui.Row(9).At(26, 196 + i * 112, 472, 104))];
        var damage = ui.Group([ui.Inset(472, 68, ui.Icon("room", 56).At(20, 6), count).At(24, 112), .. rows]);
        var visit = new VisitBoards
        {
            damage = damage,
            waves = waves.Part<FluidScrollRect>(),
            count = count.Text,
            rows = [.. rows.Select(row => row.Transform)],
            waveInfos = new(Templates.Make("wave", () => Defending.Wave(ui)).Part<ChallengeWaveInfo>()),
            rooms = new(Templates.Make(
                    "room", () => ui.Card(card, "room-guardroom").With(new LayoutElement { Minimum = new(card, card * 1.4f) }))
                .Part<CardPicture>()),
            inRow = inRow,
        };
        // The component goes on the board itself and not on the damage group, so it stays active
        // while that group is hidden. Both groups start hidden, and an ordinary battle shows the
        // stars alone.
        own.Add(damage.Hidden()).Add(visit);
        other.Add(waves.Hidden());
        return visit;
    }

    /// <summary>
    /// The full star lies over the empty one at alpha 0, so winning only has to fade it in. The
    /// name "won" is what the clips look for.
    /// </summary>
    static SceneObject Star(Ui ui, float size) => new SceneObject("star", new RectTransform()).Sized(size, size)
        .Add(ui.Icon("star-empty", size).At(0, 0), ui.Icon("star-full", size).At(0, 0).Named("won").With(new CanvasGroup { Alpha = 0 }))
        .With(Decided(
            new Clip().Fade("won", Motions.Out(0, 1, 0.12f)).Scale("won", Motions.Out(1.4f, 1, 0.25f)),
            new Clip().Fade("won", Curve.Constant(0))));

    static SceneObject Requirement(Ui ui)
    {
        var text = ui.Sentence("", 26, TextAlignment.Left).At(76, 14, 380, 42).Named("text").With(new CanvasGroup { Alpha = 0.7f });
        text.Text.Wraps = false;
        return ui.Inset(
                472, 68,
                BattleFrame.Box("open", 26, 26, 8, "#5A6A94").At(22, 21),
                ui.Icon("check", 42).At(14, 13).Named("won").With(new CanvasGroup { Alpha = 0 }),
                text)
            .With(Decided(Marks(1), Marks(0)));

        // One number drives all three tracks: at 1 the check is shown, the text has alpha 0.7 +
        // 0.3 = 1 and the box is clear; at 0 the check is gone, the text is at 0.7 and the box has
        // its colour. The box gives way because both marks are centred on the same point, 35, 34.
        static Clip Marks(float won) => new Clip().Fade("won", Curve.Constant(won)).Fade("text", Curve.Constant(0.7f + 0.3f * won))
            .Set<RoundedBox>("open", (box, value) => box.Color = value > 0 ? Color.Clear : "#5A6A94", Curve.Constant(won));
    }

    /// <summary>
    /// Open and Lost play the same clip but are separate states, so an undecided piece looks like a
    /// lost one. Either trigger works from any state, which lets a piece be decided again without a
    /// way back to Open.
    /// </summary>
    static Animator Decided(Clip won, Clip lost) => new(new("Open", lost), new("Won", won), new("Lost", lost))
    {
        InRealTime = true,
        Anytime = [new("Won") { On = PlayerInfoContainer.TriggerStarWin }, new("Lost") { On = PlayerInfoContainer.TriggerStarLose }],
    };

    static SceneObject Tile(Ui ui)
    {
        var image = ui.Icon("gold", 84).Centered(0, -24);
        // The card is centred, (204 - 66) / 2 = 69, in the same space as the image, so a tile has
        // room for one of them at a time.
        var card = ui.Card(66, "room-guardroom").At(69, 8);
        var count = ui.Word("", 36).At(10, 104, 184, 46);
        // Stands below the panel, which ends at 160, and reaches 10 past it on either side.
        var note = ui.Word("", 24).At(-10, 164, 224, 36);
        note.Text.Color = "#FFB454";
        var button = new FluidButton { Interactable = false };
        return ui.Panel(204, 160, children: [image, card, count, note]).Centered()
            .With(button, new RewardTile
            {
                button = button,
                image = image.Image,
                card = card.Part<CardPicture>(),
                count = count.Text,
                note = note.Text,
            });
    }
}
