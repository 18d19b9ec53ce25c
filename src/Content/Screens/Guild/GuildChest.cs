/*
 * Builds the guild's shared vault twice: as a small panel for the guild's card and as a full
 * screen where members give cards. Both use Chest, Tier and Time for the pieces and Progress to
 * tie them into one GuildVaultProgress, so a change in those helpers shows in both places. On the
 * full screen, a grid of pooled Donation tiles stands beside the chest, and the Popup under the
 * chest shows the chosen card with the buttons to give one or all.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>The vault that a guild fills together: its place on the guild's card, and the screen where members give cards.</summary>
static class GuildChest
{
    /// <summary>
    /// Side is the width of the left panel, and the other two are the size of a donation tile. Six
    /// tiles with five gaps take 6 * 176 + 5 * 18 = 1146 of the 1188 that the right part has at a
    /// screen width of 1920, so a much wider Tile costs a column.
    /// </summary>
    const float Side = 540, Tile = 176, TileHigh = 318;

    /// <summary>492 x 218.</summary>
    public static SceneObject OnCard(Ui ui)
    {
        var (chest, tier, time, bar) = (Chest(ui, 160), Tier(ui), Time(ui, out var left), ui.Bar("amber", 0, " ", 24));
        var give = ui.Button("blue", "$BTN_GUILD_DONATE", size: 28).Named("give").At(196, 146, 276, 66);
        // Takes exactly the place of the give button, so the two can't be read together. The note
        // starts hidden, and the widget holds both.
        var note = ui.Sentence("", 22, TextAlignment.Left).At(196, 146, 276, 66);
        note.Text.Color = Ui.Quiet;
        var filling = ui.Group(
            chest.At(16, 36), tier.At(196, 66, 140, 38), time.At(336, 64), bar.At(196, 104, 276, 36), give, note.Hidden());
        // The component goes on the filling group, so it is active just while that group is shown.
        var progress = filling.Add(Progress(chest, tier, left, bar));

        var slot = Vaults.Slot(ui).Named("guild-chest").At(28, 44);
        var words = ui.Sentence("", 25, TextAlignment.UpperLeft).At(196, 68, 280, 130);
        var waiting = ui.Group(slot, words);
        // Filling and waiting cover the same panel below a common title. The widget gets both as
        // parents to switch between a vault in progress and none; the card starts with the first.
        return ui.Inset(492, 218, ui.Word("$TEXT_GUILD_VAULT", 30, TextAlignment.Left).At(196, 20, 280, 40), filling, waiting.Hidden())
            .Named("chest")
            .With(new GuildVaultWidget
            {
                displayVault = slot.Part<DisplayVault>(),
                progress = progress,
                noGuildVaultInProgressParent = waiting,
                guildVaultInProgressParent = filling,
                noGuildVaultText = words.Text,
                donateButton = give.Button,
                donationNote = note.Text,
            });
    }

    [Template]
    public static SceneObject GuildVaultScreen(Ui ui)
    {
        var close = ui.Close();
        var purse = Pieces.Purse(ui, RewardType.Gold).At(Hang.TR, 460, 50, 1260, 56);
        var (chest, tier, time, bar) = (Chest(ui, 220), Tier(ui), Time(ui, out var left), ui.Bar("amber", 0, " ", 28));
        // Popup makes itself Side - 44 = 496 wide, so starting at 22 leaves 22 on the right too.
        // Below, 296 + 520 = 816 leaves another 22 of the panel's 838.
        var popup = Popup(ui).At(22, 296, Side - 44, 520);
        var info = ui.Square("info", size: 64).Named("info").At(Side - 84, 18);
        SceneObject[] pieces =
            [chest.At(28, 18), tier.At(276, 64, 160, 44), time.At(276, 118), info, bar.At(28, 230, Side - 56, 44), popup];
        var side = ui.Panel(Side, 838, children: pieces).At(Hang.TL, 84, 170);
        // Tier gives a size of 25 for the guild's card; the larger panel overrides it here.
        tier.Text.FontSize = 34;
        var progress = side.Add(Progress(chest, tier, left, bar));

        // The header is 74 high. The bar keeps 40 free below it and so takes the upper 34, and the
        // allowance starts at 38. Both keep 364 free on the right: 344 for the sorting button and
        // 20 for a gap.
        var given = ui.Bar("blue", 0, " ", 24).Filling(0, 0, 364, 40);
        var allowance = ui.Sentence("", 24, TextAlignment.Left).Filling(4, 38, 364, 0);
        allowance.Text.Wraps = false;
        var sorting = ui.Button("night", " ", "sort", 28, 46).Named("sorting").At(Hang.TR, 1920 - 344, 0, 344, 74);
        var header = ui.Group(given, allowance, sorting).At(0, 0, 0, 74).AlongTop(0);
        var tiles = ui.Scroll(new GridLayoutGroup { CellSize = new(Tile, TileHigh), Spacing = new(18), Padding = new(14, 20, 14, 20) });
        var nothing = ui.Sentence("$GUILD_DONATION_NOTHING", 30).Sized(700, 120).Centered();
        // Starts 24 to the right of the side panel: 84 + 540 + 24 = 648. The tiles begin at 90,
        // which leaves 16 below the header.
        var right = ui.Group(header, tiles.Filling(0, 90, 0, 0), nothing.Hidden()).Filling(84 + Side + 24, 170, 84, 72);
        var page = ui.Page(ui.Icon("vault"), "$TEXT_GUILD_VAULT", close, purse, ui.Well(146), side, right);
        // The pools and the gift effect are made from templates, while the pieces around them
        // exist once. Templates are known by name, so each name here has to be its own.
        return Pieces.LargeWindow(ui, page, new GuildVaultScreen
        {
            closeButton = close.Button,
            infoButton = info.Button,
            sortingButton = sorting.Button,
            cardPool = new(Templates.Make("donation", () => Donation(ui)).Part<DonationCard>()),
            scrollRect = tiles.Part<FluidScrollRect>(),
            nothingToGive = nothing,
            popup = popup.Part<DonationCardPopup>(),
            donationProgressText = given.Part<FluidText>(),
            timerText = allowance.Text,
            fillProgress = Ui.FillOf(given),
            currencies = purse.Part<TopLevelCurrencyWidget>(),
            guildVault = progress,
            donationVfx = Templates.Make("gift", () => Pieces.Coins("star-full")),
        });
    }

    /// <summary>A press on the chest shows what will be in it.</summary>
    static SceneObject Chest(Ui ui, float width)
    {
        // The height is 0.9 of the width, so 160 gives 144 and 220 gives 198. Touchable lets the
        // picture receive the press for its button, which Progress hands on as toolTipButton.
        var picture = ui.Picture("vaults/guild-closed").Sized(width, width * 0.9f).Touchable().Named("contents").With(new FluidButton());
        picture.Image.KeepsShape = true;
        return picture;
    }

    /// <summary>
    /// Takes pieces that are already built and only reads their parts, so the tier needs a text,
    /// the bar a text and a fill, and the chest a button before this call.
    /// </summary>
    static GuildVaultProgress Progress(SceneObject chest, SceneObject tier, FluidText left, SceneObject bar) => new()
    {
        tier = tier.Text,
        progress = bar.Part<FluidText>(),
        timeRemaining = left,
        fillProgress = Ui.FillOf(bar),
        toolTipButton = chest.Button,
    };

    static SceneObject Tier(Ui ui)
    {
        var tier = ui.Sentence("", 25, TextAlignment.Left);
        tier.Text.Color = Ui.Quiet;
        tier.Text.Wraps = false;
        return tier;
    }

    /// <summary>
    /// The object returned is for placing; the text inside is handed out separately, because the
    /// progress component has to write the remaining time into it.
    /// </summary>
    static SceneObject Time(Ui ui, out FluidText left)
    {
        var amount = ui.Amount("", 26, TextAlignment.Left).At(44, 3, 120, 36);
        left = amount.Text;
        return Ui.New("time").Sized(170, 42).Add(ui.Icon("time", 40).At(0, 0), amount);
    }

    static SceneObject Popup(Ui ui)
    {
        const float wide = Side - 44;
        var hint = ui.Sentence("$TEXT_GUILDVAULT_TOOLTIP", 28).Filling(30, 30, 30, 30);
        var face = Cards.Face(ui, 150).At(24, 34);
        var name = ui.Word("", 30, TextAlignment.Left).At(196, 26, wide - 286, 44);
        var copies = ui.Sentence("", 25, TextAlignment.Left).At(196, 72, wide - 210, 40);
        copies.Text.Color = Ui.Quiet;
        var gold = ui.Amount("", 32, TextAlignment.Left).At(58, 4, 200, 44);
        var xp = ui.Amount("", 32, TextAlignment.Left).At(58, 60, 200, 44);
        var rewards = Ui.New("rewards").Sized(260, 112)
            .Add(ui.Icon("gold", 48).At(0, 2), gold, ui.Icon("laurel", 48).At(0, 58), xp).At(196, 124);
        var hopping = new Clip().Scale("rewards", Curve.Through((0, 1), (0.1f, 1.25f), (0.3f, 1)));
        // No way leads into or out of the second state here, so the hop runs when
        // DonationCardPopup plays the state named by Given. The clip ends at size 1, as it began,
        // so the rewards rest at their normal size afterwards.
        var hop = new Animator(new("Calm"), new(DonationCardPopup.Given, hopping)) { InRealTime = true };
        var close = ui.Square("close", size: 64).Named("put-back").At(wide - 76, 12);
        var give = ui.Button("amber", " ", size: 32).Named("give-one").At(20, 290, wide - 40, 96);
        var giveAll = ui.Button("blue", " ", size: 32).Named("give-all").At(20, 402, wide - 40, 96);
        var container = ui.Group(face, name, copies, rewards, close, give, giveAll).With(hop);
        // The hint and the container fill the same inset. The hint shows until a card is chosen,
        // so the container starts hidden.
        return ui.Inset(wide, 520, hint, container.Hidden()).Named("chosen").With(new DonationCardPopup
        {
            container = container,
            hint = hint,
            displayCard = face.Part<DisplayCard>(),
            cardName = name.Text,
            copies = copies.Text,
            xpAmount = xp.Text,
            goldAmount = gold.Text,
            donateButton = give.Button,
            donateAllButton = giveAll.Button,
            closeButton = close.Button,
            rewardAnimation = hop,
        });
    }

    static SceneObject Donation(Ui ui)
    {
        var face = Cards.Face(ui, 140).At(18, 16);
        var points = ui.Word("", 30).At(0, TileHigh - 54, Tile, 42);
        points.Text.Color = "#FFD27A";
        var block = ui.Block("night", ui.Group(face, points)).Named("give-card").Sized(Tile, TileHigh);
        // The picture of the card lies over the block and would otherwise catch the press meant
        // for the block's button.
        face.Part<CardPicture>().SceneObject.Part<DisplayCard>().RaycastTarget = false;
        return block.With(new DonationCard { displayCard = face.Part<DisplayCard>(), pointValueText = points.Text, button = block.Button });
    }
}
