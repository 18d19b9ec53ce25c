/*
 * Holds the inks that rooms and props share, as read-only values. A plain hex string converts to
 * an ink without gloss or glow; Shiny, Glowing and Times return changed copies, so deriving one
 * ink leaves its source as it was.
 */
namespace Content.World.Shaping;

public static class Palette
{
    /// <summary>
    /// Initialisers run from top to bottom: Teal reads Defender, so it must stay below it, or it
    /// would turn black. The casts are needed because a string literal has no Shiny or Glowing.
    /// </summary>
    public static readonly Ink
        Stone = "#9C8F88",
        Mortar = "#564C52",
        DarkStone = "#4E4A55",
        CellarStone = "#77748A",
        Timber = "#8A5A34",
        Plaster = "#D8C3A0",
        Slate = "#586E86",
        Copper = "#5C8A80",
        Leather = "#6B4026",
        Cream = "#F1DFC0",
        Straw = "#C9A257",
        Parchment = "#E6D3A6",
        Rope = "#A98C5F",
        Ivory = "#DDD3BC",
        Wine = "#7C3040",
        Skin = "#E8B08A",
        Attacker = "#E4572E",
        Defender = "#2BB3A3",
        Teal = Defender.Times(0.75f),
        Brass = ((Ink)"#B98A3E").Shiny(0.7f),
        Gold = ((Ink)"#FFCB52").Shiny(0.9f),
        Steel = ((Ink)"#98A3B4").Shiny(0.65f),
        Iron = ((Ink)"#8F9AA8").Shiny(0.6f),
        DarkIron = ((Ink)"#4A505C").Shiny(0.4f),
        Crystal = ((Ink)"#4FC4EE").Shiny(0.8f).Glowing(0.42f),
        Ember = ((Ink)"#FF7A3C").Glowing(3),
        Flame = ((Ink)"#FF7E18").Glowing(1.7f),
        FlameHeart = ((Ink)"#FFD05A").Glowing(2.6f),
        Wax = ((Ink)"#F3E3BE").Shiny(0.1f).Glowing(0.25f),
        LampGlass = ((Ink)"#FFC668").Glowing(4),
        LitPane = ((Ink)"#FFB85C").Glowing(2.1f),
        DuskPane = ((Ink)"#5E86B8").Shiny(0.2f).Glowing(0.75f);
}
