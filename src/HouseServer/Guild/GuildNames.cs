using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Names, descriptions and banners for the guilds of computed players.</summary>
static class GuildNames
{
    static readonly string[] Firsts =
    [
        "Lamp", "Copper", "Night", "Kettle", "Lantern", "Salt", "Bramble", "Quiet", "Crooked", "Ninth", "Brass", "Poppy",
    ];
    static readonly string[] Seconds =
    [
        "Keepers", "Owls", "Millers", "Hammers", "Kites", "Wardens", "Snails", "Bellringers", "Hounds", "Lodgers", "Thatchers", "Foxes",
    ];

    /// <summary>The two colours of the cloth, and that of the emblem.</summary>
    static readonly (string Primary, string Secondary, string Emblem)[] Cloths =
    [
        ("3F78C8FF", "2C4F96FF", "FFE3A0FF"), ("C8503FFF", "8F2F2AFF", "FFF6E5FF"), ("4E9B4AFF", "2F6B3AFF", "FFE3A0FF"),
        ("8A56C2FF", "573584FF", "FFF6E5FF"), ("E0A030FF", "A86A1CFF", "17203AFF"), ("2FA3A0FF", "1D6670FF", "FFF6E5FF"),
        ("5A6A94FF", "2A3A6CFF", "FFB454FF"), ("D9CDB4FF", "A9987AFF", "8F2F2AFF"),
    ];

    public static int Most => Firsts.Length * Seconds.Length;

    /// <summary>Each number up to <see cref="Most"/> has a different name.</summary>
    public static string Name(int number)
    {
        var mixed = number * 37 % Most;
        return $"{Firsts[mixed / Seconds.Length]} {Seconds[mixed % Seconds.Length]}";
    }

    /// <summary>What the guild says about itself, in that language. The same is said by as few others as possible.</summary>
    public static string Description(int number, string language)
    {
        var all = TalkBook.In(language).Topics["description"];
        return all[number % all.Count].Line;
    }

    /// <summary>The initials of the name and a number: the short code by which players find the guild.</summary>
    public static string Hash(string name, int number) =>
        string.Concat(
            name.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(word => char.ToUpperInvariant(word[0]))
                .Where(char.IsAsciiLetterUpper).Take(2)) + number;

    public static Banner Banner(Dice dice)
    {
        var cloth = dice.Pick(Cloths);
        return new()
        {
            Frame = Any(BannerFacadeEntryType.Frame),
            Icon = Any(BannerFacadeEntryType.Icon),
            BackgroundPrimaryImage = Any(BannerFacadeEntryType.Background),
            BackgroundPrimaryColor = new(cloth.Primary),
            BackgroundSecondaryColor = new(cloth.Secondary),
            IconColor = new(cloth.Emblem),
        };

        string Any(BannerFacadeEntryType type) => dice.Pick(Tables.BannerParts.Of(type)).Image;
    }
}
