namespace Engine.Desktop.Drawing;

/// <summary>What the machine can draw: all of it, or what runs well without a graphics card. Stills take their time.</summary>
public enum DrawingClass { Low, High, Still }
