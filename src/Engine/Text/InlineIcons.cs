/*
 * Turns an icon's number into a sprite through a table of names, read from packed JSON at the
 * first lookup; unknown numbers give null.
 */
using System.Text.Json;
using Engine.Graphics;
using TolmCommon.Core;

namespace Engine.Text;

/// <summary>The icons that texts refer to by number.</summary>
public static class InlineIcons
{
    static readonly Lazy<Dictionary<int, string>> Names = new(() =>
        JsonSerializer.Deserialize<Dictionary<int, string>>(PackedContent.ReadText("pictures/inline.json"))!);

    public static Sprite? Find(int number) => Names.Value.TryGetValue(number, out var name) ? Sprites.Find(name) : null;
}
