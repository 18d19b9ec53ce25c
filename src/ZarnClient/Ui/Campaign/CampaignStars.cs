using Engine;

namespace ZarnClient.UI;

public sealed class CampaignStars : Component
{
    /// <summary>The full stars, which cover the empty ones.</summary>
    public required SceneObject[] starObjects;

    public int Count { get; private set; }

    public void SetData(int stars)
    {
        Count = stars;
        for (var i = 0; i < starObjects.Length; i++) starObjects[i].SetActive(i < stars);
    }
}
