/*
 * Describes one chapter purely as data, which ChapterLand, ChapterWays and ChapterSheet turn into
 * land, ways and ground. Most places are spots in the 1280 x 720 picture with a height, while the
 * cave's walls and the fall's X are given in the world's units. Nothing here runs later except
 * Growth, which picks plants from a dice.
 */
using System.Numerics;
using static Content.World.Campaign.Chapter;

namespace Content.World.Campaign;

/// <summary>A cavern with a lake, crystals for street lamps, and one spot of daylight on which everybody has reserved a chair.</summary>
static class DeepChapter
{
    /// <summary>
    /// The spot of daylight, as a place in the picture and a height. The last shelf, the cave's
    /// light and the thing standing there all use these three numbers, so they move together.
    /// </summary>
    const float NoonX = 768, NoonY = 292, NoonTop = 7;
    const string Nest = "campaign-deep-nest";

    /// <summary>
    /// The order of the lists matters. The first six shelves repeat the places and heights of the
    /// six houses, because ChapterLand takes shelf i for the ground of house i; the seventh has no
    /// house and so gets no lit cliff. In Falls, 4 is the index of the shelf at (480, 354), and
    /// -3.6 must lie within that shelf's width. Growth checks the higher limit first: 0.5 gives
    /// mushrooms, 0.3 crystals, and 0.16 or less nothing.
    /// </summary>
    public static readonly Chapter NoonWell = new()
    {
        Name = "deep",
        Wayside = "campaign-deep",
        Soils = new("#2F7C74", "#58588E", "#4E6C80", "#1E3450", "#8FC8C8"),
        Air = Evening(
            ["#050C18", "#071524", "#0A2234", "#0E3444"], new Vector3(0.56f, 0.84f, 1) * 1.05f,
            new(0.010f, 0.040f, 0.075f), new(0.016f, 0.088f, 0.135f), (640, -4000), 0.0005f) with
        {
            Fog = new(14, 0.036f),
            CloudShade = 0,
            Vignette = 0.42f,
            Exposure = 1.22f,
        },
        Houses = [(690, 575, 2), (420, 592, 2.8f), (160, 576, 3.8f), (205, 348, 6), (480, 354, 7), (1046, 322, 8)],
        Boat = (610, 290),
        Grand = 0.82f,
        Falls = [(4, -3.6f)],
        LowLight = new(790, 8, 0.0f, false),
        Shelves =
        [
            Around(690, 575, 2, 8, 6.2f, 31, 0.4f),
            Around(420, 592, 2.8f, 7.8f, 6.2f, 32, 0, -0.3f),
            Around(160, 576, 3.8f, 8.8f, 6.4f, 33, -1),
            Around(205, 348, 6, 9.4f, 6.8f, 34, -1, 0.8f),
            Around(480, 354, 7, 8, 6.4f, 35, 0, 1),
            Around(1046, 322, 8, 11, 7.6f, 36, 1, 1.2f),
            Around(NoonX, NoonY, NoonTop, 7, 5.4f, 37, 0, 0.6f),
        ],
        Cave = new(
            new("#2F7C74", "#58588E", "#3E6078", "#16304A", "#5FA0A8"),
            [
                new(new(-62, 34), new(26, 24), 19, 41), new(new(-30, 56), new(24, 16), 21, 42), new(new(2, 60), new(24, 14), 22, 43),
                new(new(34, 56), new(22, 15), 21, 44), new(new(66, 36), new(24, 26), 19, 45),
            ],
            [
                new(52, 150, 1.5f, Nest), new(98, 108, 1.3f, Nest + "~1"), new(150, 150, 1.2f, Nest + "~2"), new(186, 96, 1.1f, Nest),
                new(300, 108, 1.1f, Nest + "~1"), new(338, 92, 1, Nest), new(372, 112, 1.1f, Nest + "~2"), new(566, 106, 1, Nest),
                new(604, 92, 0.9f, Nest + "~1"), new(655, 108, 1, Nest + "~2"), new(912, 104, 1, Nest + "~1"), new(950, 88, 0.9f, Nest),
                new(1178, 112, 1.2f, Nest + "~2"), new(1222, 146, 1.3f, Nest), new(1256, 100, 1.3f, Nest + "~1"),
            ],
            Outlook.On(NoonX, NoonY, NoonTop)),
        Things =
        [
            new("campaign-deep-noon", NoonX, NoonY, NoonTop, 1.9f),
            new("campaign-deep-teeth", 60, 118, 13, 3.2f, true), new("campaign-deep-teeth~1", 225, 70, 15, 2.6f, true),
            new("campaign-deep-teeth~2", 385, 48, 17, 2, true), new("campaign-deep-teeth~1", 560, 40, 18, 1.7f, true),
            new("campaign-deep-teeth", 690, 34, 18, 1.5f, true), new("campaign-deep-teeth~2", 960, 44, 18, 1.7f, true),
            new("campaign-deep-teeth~1", 1235, 105, 13, 3.2f, true),
            new("map-boat", 600, 440, 0, 1.4f), new("map-boat~1", 905, 452, 0, 1.5f), new("map-boat~2", 330, 262, 0, 1.2f),
            new("map-boat", 620, 236, 0, 1),
        ],
        Growth = dice => dice > 0.42f ? ("campaign-deep-mushrooms", 5, 1.5f) : dice > 0.16f ? ("campaign-deep-crystals", 4, 1.3f) : null,
    };
}
