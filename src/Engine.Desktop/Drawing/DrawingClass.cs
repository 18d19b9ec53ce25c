namespace Engine.Desktop.Drawing;

/// <summary>
/// How much is drawn: High is everything, Low runs well without a graphics card, Still is for single pictures, whatever the time they take.
/// </summary>
public enum DrawingClass { Low, High, Still }
