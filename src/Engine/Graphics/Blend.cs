namespace Engine.Graphics;

/// <summary>How drawn colours are combined with those behind them: the values of a material's "_SrcBlend" and "_DstBlend".</summary>
public enum Blend { Zero = 0, One = 1, SourceColour = 3, SourceAlpha = 5, OneMinusSourceAlpha = 10 }
