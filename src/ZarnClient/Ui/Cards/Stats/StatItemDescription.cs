using Engine.Graphics;

namespace ZarnClient.UI;

/// <summary>A line of a card's details with its formatted texts.</summary>
/// <param name="Index">The line's number in the card's list.</param>
/// <param name="UpgradeText">What the next level adds. Empty if it adds nothing.</param>
public sealed record StatItemDescription(int Index, string Title, string ValueText, string UpgradeText, Sprite? Icon);
