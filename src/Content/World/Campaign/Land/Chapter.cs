using System.Numerics;
using Content.World.Map;
using Engine.Graphics;
using static Content.World.Campaign.Outlook;

namespace Content.World.Campaign;

/// <summary>Something at a spot of the picture, on ground of that height.</summary>
/// <param name="Hangs">Whether it hangs there instead, and throws no shade on the ground.</param>
sealed record Thing(string Model, float X, float Y, float Top = 0, float Scale = 1, bool Hangs = false);

/// <summary>A bank of clouds behind the horizon: where it is seen, how wide it is, which one it is, and how thick.</summary>
readonly record struct CloudBank(float X, float Y, float Width, int Bank, float Cover);

/// <summary>Where sun or moon stands over the horizon, and the road of light that it lays on the water.</summary>
readonly record struct LowLight(float X, float Width, float Strength, bool IsSun);

/// <summary>How a chapter of the campaign looks: everything in which it differs from the others.</summary>
sealed class Chapter
{
    public required string Name { get; init; }
    public required Soils Soils { get; init; }
    public required Air Air { get; init; }

    /// <summary>The houses of the levels, in their order.</summary>
    public required (float X, float Y, float Top)[] Houses { get; init; }

    /// <summary>Where visitors come over the water, if there is one level more than houses.</summary>
    public required (float X, float Y) Boat { get; init; }

    /// <summary>First the land below each house, then what else there is.</summary>
    public required Shelf[] Shelves { get; init; }
    public required Thing[] Things { get; init; }

    /// <summary>The size of the last house beside the others.</summary>
    public float Grand { get; init; } = 0.9f;

    public LowLight LowLight { get; init; }
    public CloudBank[] Clouds { get; init; } = [];

    /// <summary>The houses from which a washing line leads to the next one.</summary>
    public int[] Washing { get; init; } = [];

    /// <summary>Where water falls from a cliff: from which shelf, and how far east.</summary>
    public (int Shelf, float East)[] Falls { get; init; } = [];

    /// <summary>The sea ends here, and the sky begins. So there is a horizon, although the camera looks down.</summary>
    public float SeaEnd { get; init; } = 47;

    /// <summary>How much of the ground shows on the ways: all of it at 1, only footprints at less than a half.</summary>
    public float Trodden { get; init; } = 1;

    public Winter? Winter { get; init; }

    /// <summary>What closes the land in, if it lies below ground.</summary>
    public Cave? Cave { get; init; }

    /// <summary>How the names of boards, posts and lanterns beside the ways begin.</summary>
    public string Wayside { get; init; } = "campaign";

    /// <summary>What grows somewhere, by a number from 0 to 1.</summary>
    public required Func<float, (string Model, int Variants, float Scale)?> Growth { get; init; }

    public Vector3 House(int index) => On(Houses[index].X, Houses[index].Y, Houses[index].Top);

    /// <summary>The height of the ground, or less than the sea's where there is none.</summary>
    public float Ground(Vector2 at) => Shelves.Where(shelf => shelf.Within(at) > 0).Select(shelf => shelf.Top).DefaultIfEmpty(-9).Max();

    public static Shelf Around(float x, float y, float top, float width, float depth, int salt, float shiftX = 0, float shiftZ = 0)
    {
        var at = On(x, y, top);
        return new(new(at.X + shiftX, at.Z - 1.4f + shiftZ), new(width, depth), top, salt);
    }

    public static Air Evening(string[] sky, Vector3 key, Vector3 fogNear, Vector3 fogFar, (float X, float Y) moon, float size) => new()
    {
        ToKey = MapLight.ToKey, Key = key, ShadowCentre = new(0, 2, 4), ShadowRadius = 62, ShadowEdge = 0.14f,
        CloudShade = 0.45f, Exposure = 1.16f, Vignette = 0.3f,
        FogNear = fogNear, FogFar = fogFar, Fog = new(16, 0.05f),
        // the camera looks down, so that the horizon hangs lower than the real one
        Sky = [.. sky.Select(Light.Of)], SkyStops = new(-0.225f, -0.262f, -0.295f, -0.325f),
        ToMoon = Vector3.Normalize(Through(moon.X, moon.Y).Ray), MoonSize = size,
    };

    /// <summary>Green shelves at sunset.</summary>
    public static readonly Chapter UpperShelf = new()
    {
        Name = "shelf",
        Soils = new("#668C58", "#8C9450", "#90828C", "#4E4C62", "#FFB088"),
        Air = Evening(
            ["#2A3A6A", "#6A5A92", "#E08A78", "#FFC080"], new Vector3(1, 0.86f, 0.8f) * 1.36f,
            new(0.24f, 0.17f, 0.25f), new(0.80f, 0.42f, 0.27f), (650, 108), 0.0005f),
        Houses = [(140, 570, 1.6f), (400, 577, 2.8f), (670, 552, 4), (840, 378, 6), (545, 350, 7.5f), (235, 325, 9)],
        Boat = (1110, 300),
        Grand = 0.8f,
        Falls = [(5, -17)],
        Washing = [0, 1],
        Clouds = [new(250, 96, 34, 0, 0.75f), new(1010, 88, 30, 1, 0.8f), new(640, 44, 26, 2, 0.5f), new(1240, 40, 24, 3, 0.55f)],
        LowLight = new(650, 9, 1.1f, true),
        Shelves =
        [
            Around(140, 570, 1.6f, 9, 6.6f, 1, -1),
            Around(400, 577, 2.8f, 8, 6.8f, 2, 0, -0.3f),
            Around(670, 552, 4, 8.4f, 6.2f, 3),
            Around(840, 378, 6, 8.4f, 6.6f, 4, 0.5f, 1.2f),
            Around(545, 350, 7.5f, 9, 7.4f, 5, 0, 1.2f),
            Around(235, 325, 9, 12.5f, 8.6f, 6, -1.5f, 1.4f),
            // others live far away
            Around(1080, 146, 1.2f, 12, 2.4f, 7),
            Around(1190, 140, 2.6f, 7, 2, 8),
            Around(480, 140, 0.8f, 9, 2, 9),
        ],
        Things =
        [
            new("map-windmill", 1190, 134, 2.6f, 0.8f), new("map-farm", 1050, 143, 1.2f, 0.9f), new("map-farm", 450, 137, 0.8f, 0.8f),
            new("map-boat", 980, 330, 0, 1.7f), new("map-boat~1", 1130, 250, 0, 1.5f), new("map-boat~2", 925, 610, 0, 1.7f),
            new("map-boat~1", 1010, 200, 0, 1.2f),
            new("map-sheep", 345, 300, 9, 1.3f), new("map-hay~1", 95, 318, 9, 1.5f), new("map-hay", 60, 345, 9, 1.3f),
            new("map-sheep~1", 930, 385, 6, 1.1f),
            new("map-gulls", 1050, 330, 0, 1.3f), new("map-gulls~1", 620, 300, 0, 1.2f),
        ],
        Growth = dice => dice > 0.5f ? ("map-copse", 4, 1.5f) : dice > 0.2f ? ("map-meadow", 6, 1.3f) : null,
    };

    /// <summary>Violet islands by moonlight, with a lamp on every cliff.</summary>
    public static readonly Chapter LampCoast = new()
    {
        Name = "coast",
        Soils = new("#5C7E86", "#8C68AC", "#8680A4", "#3C4060", "#D0A8C8"),
        Air = Evening(
            ["#141C3E", "#2E3C72", "#6A6AA8", "#C894B0"], new Vector3(0.74f, 0.84f, 1.1f) * 1.3f,
            new(0.13f, 0.15f, 0.30f), new(0.42f, 0.30f, 0.46f), (925, 62), 0.026f),
        Houses = [(135, 560, 3), (300, 375, 4.5f), (450, 568, 3), (765, 540, 4), (640, 345, 6), (1050, 325, 7)],
        Boat = (835, 282),
        LowLight = new(925, 7, 0.8f, false),
        Clouds = [new(180, 86, 34, 1, 0.8f), new(560, 98, 30, 0, 0.7f), new(1180, 96, 26, 2, 0.75f), new(60, 34, 22, 3, 0.4f)],
        Shelves =
        [
            Around(135, 560, 3, 7.6f, 6, 11),
            Around(300, 375, 4.5f, 8.4f, 6.2f, 12, 0, 0.6f),
            Around(450, 568, 3, 7, 6, 13),
            Around(765, 540, 4, 7.4f, 6, 14),
            Around(640, 345, 6, 8, 6.2f, 15, 0, 1.4f),
            Around(1050, 325, 7, 10.6f, 7.8f, 16, 0.6f, 1),
            Around(90, 146, 1.4f, 13, 2.4f, 17),
            Around(420, 138, 0.8f, 8, 2, 18),
            Around(640, 150, 1.6f, 6, 1.8f, 19),
        ],
        Things =
        [
            new("map-boat", 470, 245, 0, 1.4f), new("map-boat~2", 100, 250, 0, 1.4f),
            new("map-boat", 900, 205, 0, 1.1f), new("map-boat~1", 560, 455, 0, 1.4f),
            new("map-lamp", 1222, 322, 7), new("map-lamp~1", 905, 318, 7, 0.9f), new("map-lamp~1", 178, 352, 4.5f),
            new("map-lamp", 428, 372, 4.5f), new("map-lamp", 525, 333, 6, 0.95f), new("map-lamp~1", 905, 545, 4, 1.05f),
            new("map-lamp", 232, 545, 3), new("map-lamp~1", 345, 610, 3), new("map-lamp", 25, 585, 3, 1.1f),
            new("map-lamp", 60, 140, 1.4f, 0.8f), new("map-lamp~1", 400, 133, 0.8f, 0.7f), new("map-lamp", 650, 143, 1.6f, 0.7f),
            new("map-gulls", 560, 400, 0, 1.3f), new("map-gulls~1", 880, 330, 0, 1.2f),
        ],
        Growth = dice => dice > 0.3f ? ("map-heath", 6, 1.6f) : dice > 0.2f ? ("map-pines", 3, 0.9f) : null,
    };

    /// <summary>A village that the snow has tucked in, under northern lights, and a ship that has come after all.</summary>
    public static readonly Chapter Eiderdown = new()
    {
        Name = "snow",
        Soils = new("#9CBCE6", "#B4D0F2", "#5C7098", "#344C74", "#A8B8E0", "#B4C8EC"),
        Air = Evening(
            ["#0A1636", "#123058", "#1C5570", "#4FA09C"], new Vector3(0.72f, 0.92f, 1.1f) * 1.15f,
            new(0.06f, 0.13f, 0.25f), new(0.16f, 0.36f, 0.42f), (640, 2000), 0.0005f) with
        {
            SkyStops = new(-0.252f, -0.29f, -0.33f, -0.37f),
            Fog = new(18, 0.028f),
        },
        SeaEnd = 31,
        Trodden = 0.47f,
        Houses = [(735, 588, 1.5f), (470, 578, 2.8f), (150, 588, 4.2f), (222, 340, 8.5f), (500, 338, 9.5f), (840, 335, 0.2f)],
        Boat = (1165, 290),
        Grand = 0.9f,
        Shelves =
        [
            Around(735, 588, 1.5f, 9, 6.4f, 21),
            Around(470, 578, 2.8f, 8.6f, 6.6f, 22, 0, -0.2f),
            Around(150, 588, 4.2f, 10, 6.8f, 23, -1),
            Around(222, 340, 8.5f, 11.4f, 7.6f, 24, -1.6f, 1.2f),
            Around(500, 338, 9.5f, 9.4f, 7.4f, 25, 0, 1.4f),
            Around(860, 345, 0.2f, 15, 9.5f, 26, 1, 0) with { Soils = new("#6FA4BE", "#8FC0D0", "#5C9CB8", "#3C7C9C", "#A8D0E0") },
        ],
        Things =
        [
            new("campaign-snowplay", 335, 360, 8.5f, 1.3f), new("campaign-snowplay~1", 690, 385, 0.2f, 1.3f),
            new("campaign-snowplay~2", 60, 350, 8.5f, 1.2f), new("campaign-snowplay~1", 600, 620, 2.8f, 1.2f),
            new("campaign-skaters", 985, 395, 0.2f, 1.3f), new("campaign-skaters~1", 925, 420, 0.2f, 1.3f),
            new("campaign-hut", 1040, 350, 0.2f, 1.2f),
            new("map-gulls", 640, 260, 0, 1.2f), new("map-gulls~1", 1120, 300, 0, 1.2f),
        ],
        Winter = new(
            [new(60, 9, 20), new(330, 6, 14), new(600, 5, 13), new(790, 7.5f, 13), new(1010, 6, 12), new(1210, 10, 18)],
            [
                new(new(-40, 60), new(900, 120), -30, 110, "#50FFB0", "#7A50F0", 0.7f),
                new(new(420, 130), new(1320, 60), -20, 90, "#40F0C0", "#B048E0", 0.56f),
            ],
            [(4, -14, 2.6f)],
            "#4E9AA4"),
        Growth = dice => dice > 0.4f ? ("campaign-firs", 4, 1.5f) : null,
    };

    public static readonly Chapter[] All = [UpperShelf, LampCoast, Eiderdown, DeepChapter.NoonWell];
}
