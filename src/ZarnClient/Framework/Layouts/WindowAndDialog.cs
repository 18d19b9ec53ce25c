namespace TolmCommon.Client;

/// <summary>A layout over a screen that stays visible behind it. Any other takes the screen's place until it closes.</summary>
public abstract class Window : FluidLayout;

/// <summary>Interrupts the player whatever he is doing. It stays when the screens change, and of several only the last is seen.</summary>
public abstract class Dialog : FluidLayout;
