using Engine;
using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// Shows a dot for each reward of a vault, yellow for those that were already presented. If there are too many, shows a text instead.
/// </summary>
public sealed class RewardCounter : Component
{
    static readonly Color Out = "#FFD23F", Inside = "#3A4A78";

    public required FluidImage[] dots;
    public required FluidText countText;

    public void Show(int revealed, int total)
    {
        var fits = total <= dots.Length;
        for (var i = 0; i < dots.Length; i++)
        {
            dots[i].Transform.Parent!.SceneObject.SetActive(fits && i < total);
            dots[i].Color = i < revealed ? Out : Inside;
        }
        countText.Text = fits ? "" : StringTableComponent.Instance!.LocalizeFormat("$VAULT_REWARD_RATIO", revealed, total);
    }
}
