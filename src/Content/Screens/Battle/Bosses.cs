/*
 * Builds the pieces of the interface for a fight against a gatekeeper: the intro, the stakes on
 * the kingdom map and the result. Each method first lays out its widgets at fixed places, then
 * hands references to them to a component or info object (BossIntro, KingdomsAttackUIInfo,
 * BossGroup) that fills them in while the game runs. Texts therefore start empty or at zero here.
 * Clips find their targets by the names given with Named, so a renamed widget must be renamed in
 * its clip too.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>What the player reads while he fights a gatekeeper.</summary>
static class Bosses
{
    /// <summary>The gatekeeper has risen, and leans over the raiders.</summary>
    const float NameSeconds = 3.3f;

    /// <summary>
    /// Height of the two dark bands and also the distance they slide, so they start just outside
    /// the picture; the lower one rests at 1080 - 92 = 988.
    /// </summary>
    const float Stripe = 92;

    [Template]
    public static SceneObject BossIntro(Ui ui)
    {
        var name = ui.Word("", 104).At(Hang.B, 160, 822, 1600, 130).Named("name");
        // The name is invisible from the first frame until its clip fades it in, and it lets
        // touches through.
        name.With(new CanvasGroup { Alpha = 0, CatchesTouches = false });
        var skip = ui.Button("night", "$BTN_SKIP", size: 34).Named("skip").At(Hang.BR, 1690, 995, 206, 72);
        // The y in At grows downwards but the y of a clip grows upwards: the upper band comes from
        // +92 and the lower from -92. The name waits for 3.3 s, is fully visible at 3.55 s and has
        // shrunk from 1.7 to its own size at 3.65 s.
        var show = new Clip()
            .Move("above", y: Motions.Out(Stripe, 0, 0.6f))
            .Move("below", y: Motions.Out(-Stripe, 0, 0.6f))
            .Fade("name", Curve.Resting((NameSeconds, 0), (NameSeconds + 0.25f, 1)))
            .Scale("name", Curve.Resting((NameSeconds, 1.7f), (NameSeconds + 0.35f, 1)));
        return ui.Group(Edge("above", Hang.T, 0), Edge("below", Hang.B, 1080 - Stripe), name, skip)
            .With(new Animator(new AnimatorState("Show", show)), new BossIntro { bossName = name.Text, skipButton = skip.Button });

        // Starting at -960 and 3840 wide, a band reaches 960 beyond both sides of a 1920 layout,
        // so wider screens show no gap.
        SceneObject Edge(string side, Hang hang, float y) =>
            ui.Cover("#060814").At(hang, -960, y, 3840, Stripe).Named(side);
    }

    /// <summary>What is at stake on the kingdom map: a gatekeeper's health and the party's damage, or the loot of an outpost.</summary>
    public static (SceneObject[] Pieces, KingdomsAttackUIInfo Info) Stakes(Ui ui)
    {
        const float width = 812;
        var name = ui.Word("", 36, TextAlignment.Left).At(24, 8, 480, 46);
        // The bar is 812 - 150 = 662 wide and ends at 684, ten short of the portrait at 694.
        var bar = ui.Bar("red", 1).At(22, 56, width - 150, 34);
        var health = ui.Word("", 28).At(22, 54, width - 150, 38);
        var face = ui.Face("portraits/threshing-gate", 112).At(width - 118, -6);
        var boss = ui.Panel(width, 104, children: [name, bar, health, face]).Named("boss");
        // With its pivot in the upper right corner, the panel keeps that corner in place when its
        // size or scale changes.
        boss.RectTransform.Pivot = new(1, 1);
        // the clock in the middle keeps its room
        boss.At(Hang.TR, 1084, 20).Add(new Shrinking { Taken = 160 + 4 * 24 });
        var dealt = ui.Word("0", 40, TextAlignment.Left).At(72, 4, 210, 56);
        var damage = ui.Tray(270, 64, ui.Icon("attack", 52).At(14, 6), dealt).Named("damage").At(Hang.TR, 1626, 136);
        var (gold, crystals) = (Loot("gold"), Loot("crystals"));
        // The pieces come back without a parent, so the caller has to add them to its own tree.
        // Info points at the same objects.
        return ([boss, damage, gold.Group, crystals.Group], new()
        {
            bossResourceGroup = boss,
            bossName = name.Text,
            bossHealth = health.Text,
            bossHealthBar = Ui.FillOf(bar),
            bossPortrait = face.Find("picture")!.Image,
            playerBossDamage = damage,
            playerBossDamageText = dealt.Text,
            gold = gold,
            crystals = crystals,
        });

        // The currency names both the icon and the tray. Both loot trays get the same place, which
        // the damage tray overlaps too, so they suit being shown one at a time.
        KingdomsAttackUIInfo.Loot Loot(string currency)
        {
            var (amount, taken) = (ui.Amount("", 36, TextAlignment.Left), ui.Amount("", 30));
            taken.Text.Color = Ui.Quiet;
            var coin = ui.Icon(currency, 52).At(14, 6);
            var tray = ui.Tray(318, 64, coin, amount.At(74, 6, 120, 52), ui.Icon("room", 40).At(200, 12), taken.At(240, 8, 66, 48));
            return new(tray.Named(currency).At(Hang.TR, 1578, 120), amount.Text, taken.Text);
        }
    }

    /// <summary>After the fight only the damage counts.</summary>
    public static SceneObject Dealt(Ui ui)
    {
        var damage = ui.Word("", 132, TextAlignment.Left).At(252, 28, 520, 150);
        var back = ui.Button("amber", "$BTN_RETURN_TO_MAP", size: 44).Named("to-map").At(Hang.B, 740, 866, 440, 124);
        var share = ui.Button("blue", "$BTN_SHARE_REPLAY", "share", 34, 56).Named("show-guild").At(Hang.B, 1210, 880, 380, 96);
        // The strike state bears the name BossGroup.Strike and no transition leads to it here, so
        // it has to be started by that name.
        var sword = ui.Icon("attack", 160).At(58, 23)
            .With(new Animator(new("Rest"), new(BossGroup.Strike, Motions.Hop)) { InRealTime = true });
        var board = ui.Panel(760, 206, nails: true, children: [sword, damage]).At(Hang.B, 580, 634);
        // The sword's animator was attached above, which is why Part can fetch it here.
        return ui.Group(board, back, share).Named("boss").With(new BossGroup
        {
            sword = sword.Part<Animator>(),
            figureClip = new("FigureFalls"),
            lastFigureClip = new("LastFigureFalls"),
            shareReplayButtonContainer = share,
            bossDamage = damage.Text,
            returnToMapButton = back.Button,
            shareReplayButton = share.Button,
        });
    }
}
