using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Shows the player's hold in the evening as he last saw it. Until he has been at home, it is the one on the title.</summary>
public sealed class HoldPicture : FluidRawImage
{
    const float TitleRatio = 16 / 9f;

    static readonly Texture Latest = new("hold", 1, 1);
    static float latestRatio;

    /// <summary>Another player's profile doesn't show the hold of the one who reads it.</summary>
    public bool IsOwn { get; set { field = value; Choose(); } } = true;

    /// <returns>What the hold is to be drawn into.</returns>
    public static Texture Take()
    {
        latestRatio = (float)Screen.Width / Screen.Height;
        return Latest;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Choose();
    }

    void Choose()
    {
        var isKnown = IsOwn && latestRatio > 0;
        (Texture, Uv) = isKnown ? (Latest, new(0, 1, 1, -1)) : (Sprites.Find("scenes/evening")?.Texture, new Rect(0, 0, 1, 1));
        SceneObject.Part<AspectRatioFitter>().Ratio = isKnown ? latestRatio : TitleRatio;
    }
}
