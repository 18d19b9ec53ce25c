using Engine.Graphics;

namespace Engine.Text;

/// <summary>The pictures that texts show by number.</summary>
public static class InlineIcons
{
    static readonly Dictionary<int, Sprite> Numbered = [];

    public static void Set(int number, Sprite sprite) => Numbered[number] = sprite;
    public static Sprite? Find(int number) => Numbered.GetValueOrDefault(number);
}
