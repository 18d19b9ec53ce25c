/*
 * Edits a guild banner on a working copy, which lives in bannerItem.Banner. SetBannerData loads a
 * banner into it, and the picture, colour and random buttons change it and redraw. ShowTab
 * switches between frames, emblems and patterns and decides which colour the upper row of swatches
 * changes. Accepting closes the window and passes the copy to the GuildModalWindow, while going
 * back drops it. InitViews must have filled the lists before their buttons can be marked as
 * chosen.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A picture that can be chosen for a part of the banner.</summary>
public sealed class SelectableBannerElement : Component
{
    public required FluidButton button;
    public required FluidImage picture;
    public required SceneObject selector;

    /// <summary>
    /// The image name that goes into the banner. For a frame it differs from the picture on the
    /// button, which is the frame's mask.
    /// </summary>
    public string ElementString { get; set; } = "";
}

/// <summary>
/// Lets the player design a banner from a frame, an emblem, a pattern and three colours. Changes are kept only if he accepts them.
/// </summary>
public sealed class GuildBannerEditorScreen : Window
{
    enum ColorTarget { Primary, Secondary, Icon }

    /// <summary>Emblems have the wide margins that they need on a banner, below more than above, but not on a button.</summary>
    const float EmblemScale = 1.75f, EmblemRise = 14;

    /// <summary>Matching colours for the emblem, the pattern and the cloth.</summary>
    static readonly (string Icon, string Primary, string Secondary)[] ColorCombos =
    [
        ("FFE3A0FF", "3F78C8FF", "2C4F96FF"), ("FFF6E5FF", "C8503FFF", "8F2F2AFF"), ("FFE3A0FF", "4E9B4AFF", "2F6B3AFF"),
        ("FFF6E5FF", "8A56C2FF", "573584FF"), ("17203AFF", "E0A030FF", "A86A1CFF"), ("FFF6E5FF", "2FA3A0FF", "1D6670FF"),
        ("FFB454FF", "5A6A94FF", "2A3A6CFF"), ("8F2F2AFF", "D9CDB4FF", "A9987AFF"),
    ];

    /// <summary>Frames, emblems and patterns, in the order of their kinds.</summary>
    public required FluidToggle[] tabButtons;

    /// <summary>
    /// Indexed by the number of the BannerFacadeEntryType, like tabButtons. ShowTab walks both
    /// arrays with one index, so they must line up.
    /// </summary>
    public required FluidScrollRect[] lists;
    public required FluidViewPool<SelectableBannerElement> buttonPool;
    public required GuildBannerItem bannerItem;
    public required FluidButton acceptButton, backButton, randomizeButton;
    public required SceneObject colors, secondaryRow;

    /// <summary>The name of the part that the upper row of colours changes.</summary>
    public required FluidText targetText;

    /// <summary>Each button gives its part of the banner the button's colour.</summary>
    public required FluidButton[] primaryColors, secondaryColors;

    /// <summary>
    /// Set by ShowTab and read at the moment of a press, so the same upper buttons colour the
    /// emblem on its tab and the pattern on the pattern tab.
    /// </summary>
    ColorTarget upperTarget;

    /// <summary>
    /// The three colours come from one combination so that they match, while frame, emblem and
    /// pattern are drawn independently. Each kind needs at least one part, as there is nothing to
    /// pick from an empty list.
    /// </summary>
    public static Banner CreateRandomBanner()
    {
        var colors = Pick(ColorCombos);
        return new()
        {
            Frame = Any(BannerFacadeEntryType.Frame),
            Icon = Any(BannerFacadeEntryType.Icon),
            BackgroundPrimaryImage = Any(BannerFacadeEntryType.Background),
            BackgroundPrimaryColor = new(colors.Primary),
            BackgroundSecondaryColor = new(colors.Secondary),
            IconColor = new(colors.Icon),
        };

        static string Any(BannerFacadeEntryType type) => Pick(Tables.BannerParts.Of(type)).Image;
        static T Pick<T>(IReadOnlyList<T> among) => among[Luck.Dice.Next(among.Count)];
    }

    public void SetBannerData(Banner banner)
    {
        // This comes first, because IsChosen and MarkColors read the banner that it copies into
        // bannerItem. The caller's own banner stays untouched by later edits.
        bannerItem.SetData(banner);
        foreach (var element in buttonPool.Allocated) element.selector.SetActive(IsChosen(element.ElementString));
        MarkColors();
    }

    public void ShowTab(BannerFacadeEntryType tab)
    {
        for (var i = 0; i < lists.Length; i++)
        {
            // The Changed handlers of these toggles call ShowTab themselves, which is why the
            // state is set through SetQuietly here.
            tabButtons[i].SetQuietly(i == (int)tab);
            lists[i].SceneObject.SetActive(i == (int)tab);
        }
        // A frame has no colour, so its tab hides both rows. An emblem has one, so its tab shows
        // the upper row alone, and a pattern shows both.
        colors.SetActive(tab != BannerFacadeEntryType.Frame);
        secondaryRow.SetActive(tab == BannerFacadeEntryType.Background);
        (upperTarget, targetText.Text) = tab == BannerFacadeEntryType.Icon
            ? (ColorTarget.Icon, "$GUILD_BANNER_EMBLEM")
            : (ColorTarget.Primary, "$GUILD_BANNER_PATTERN");
        // Needs the new upperTarget: the same row must now mark the emblem's colour instead of the
        // pattern's, or the reverse.
        MarkColors();
    }

    protected override void InitViews()
    {
        acceptButton.Clicked.Add(OnAcceptButtonClicked);
        backButton.Clicked.Add(Close);
        randomizeButton.Clicked.Add(() => SetBannerData(CreateRandomBanner()));
        for (var i = 0; i < tabButtons.Length; i++)
        {
            // A variable of its own for each round. The handler would otherwise see the shared i,
            // which has run past the last tab by the time of a press.
            var tab = (BannerFacadeEntryType)i;
            tabButtons[i].Changed.Add(on =>
            {
                if (on) ShowTab(tab);
            });
            Fill(tab);
        }
        foreach (var button in primaryColors) button.Clicked.Add(() => SetTargetColor(upperTarget, button));
        foreach (var button in secondaryColors) button.Clicked.Add(() => SetTargetColor(ColorTarget.Secondary, button));
        ShowTab(BannerFacadeEntryType.Frame);
    }

    protected override void OnShowBegin() => GuildPermissionsUpdated.AddListener(this, OnGuildPermissionsUpdated);

    void Fill(BannerFacadeEntryType type)
    {
        foreach (var part in Tables.BannerParts.Of(type))
        {
            // a frame's picture shows its shape
            var name = part.Image;
            var shown = type == BannerFacadeEntryType.Frame ? part.Mask : part.Image;
            // A part is left out if its own picture or the one for the button is missing.
            // GuildBannerItem would keep drawing the old picture for such a name.
            if (GuildBannerItem.PictureOf(name) is null || GuildBannerItem.PictureOf(shown) is not { } picture) continue;
            buttonPool.Acquire(lists[(int)type].Content!, element =>
            {
                (element.ElementString, element.picture.Sprite) = (name, picture);
                if (type == BannerFacadeEntryType.Icon)
                {
                    element.picture.Transform.LocalScale = new(EmblemScale);
                    element.picture.RectTransform.AnchoredPosition = new(0, -EmblemRise);
                }
                element.button.Clicked.Add(() => Choose(type, name));
            });
        }
    }

    /// <summary>
    /// Changes the working copy in place, then runs it through SetBannerData to redraw it and move
    /// the selection marks.
    /// </summary>
    void Choose(BannerFacadeEntryType type, string name)
    {
        var banner = bannerItem.Banner;
        if (type == BannerFacadeEntryType.Frame) banner.Frame = name;
        else if (type == BannerFacadeEntryType.Icon) banner.Icon = name;
        else banner.BackgroundPrimaryImage = name;
        SetBannerData(banner);
    }

    void SetTargetColor(ColorTarget target, FluidButton button)
    {
        var (banner, color) = (bannerItem.Banner, Utility.ColorToFluidColor(button.SceneObject.Part<Swatch>().Color));
        if (target == ColorTarget.Icon) banner.IconColor = color;
        else if (target == ColorTarget.Primary) banner.BackgroundPrimaryColor = color;
        else banner.BackgroundSecondaryColor = color;
        // A colour doesn't change which parts are chosen, so a redraw and new colour marks are
        // enough, without going through the picture buttons.
        bannerItem.Refresh();
        MarkColors();
    }

    void MarkColors()
    {
        var banner = bannerItem.Banner;
        Mark(primaryColors, upperTarget == ColorTarget.Icon ? banner.IconColor : banner.BackgroundPrimaryColor);
        Mark(secondaryColors, banner.BackgroundSecondaryColor);

        static void Mark(FluidButton[] buttons, FluidColor? chosen)
        {
            foreach (var button in buttons) button.SceneObject.Part<Swatch>().Mark(chosen);
        }
    }

    /// <summary>
    /// The name is compared with all three parts regardless of its kind, so names must differ
    /// between frames, emblems and patterns.
    /// </summary>
    bool IsChosen(string name) =>
        bannerItem.Banner is var banner && (name == banner.Frame || name == banner.Icon || name == banner.BackgroundPrimaryImage);

    void OnAcceptButtonClicked()
    {
        // Closing comes first, so that Menu.Screen is asked for what lies below the editor. The
        // design is handed on only if that is a GuildModalWindow.
        Close();
        if (Menu.Screen is GuildModalWindow papers) papers.SetBannerData(bannerItem.Banner);
    }

    void OnGuildPermissionsUpdated()
    {
        // A player who is founding a guild has none yet and may go on editing. Without a
        // GuildPermissions instance the comparison with false fails too, so the window stays open
        // until a refusal is known.
        if (GuildUtilities.LocalPlayerGuild is not null
            && GuildPermissions.Instance?.IsPermissionGranted(GuildAction.updateBanner) == false)
        {
            Close();
        }
    }
}

/// <summary>A button for one colour.</summary>
public sealed class Swatch : Component
{
    public required Color Color { get; init; }

    /// <summary>Pale around the colour that is chosen.</summary>
    public required RoundedBox Edge { get; init; }

    /// <summary>
    /// Compares the hex texts of both colours. With no chosen colour the right side is null, so no
    /// swatch is marked.
    /// </summary>
    public void Mark(FluidColor? chosen) =>
        Edge.Color = Utility.ColorToFluidColor(Color).ToHex() == chosen?.ToHex() ? "#FFE3A0" : "#3A4A7C";
}
