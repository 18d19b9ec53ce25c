using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>What belongs to a mode of the game.</summary>
/// <param name="Name">The class by which everybody calls it.</param>
/// <param name="Categories">It shares components with the other modes of these categories.</param>
public sealed record Mode(Type Name, GameModeStateCategory Categories)
{
    /// <summary>The component that does its work. It exists exactly as long as the mode.</summary>
    public Type? Work { get; private init; }

    /// <summary>A mode without a screen closes the last one's, unless it keeps them.</summary>
    public Type? Screen { get; private init; }

    public bool KeepsScreens { get; private init; }

    /// <summary>It starts while clouds cover the screen, and removes them itself.</summary>
    public bool ComesUnderClouds { get; private init; }

    public bool HasScreen => Screen is not null && Templates.Exists(Screen.Name);

    public Mode Does<TWork>() where TWork : IGameComponent => this with { Work = typeof(TWork) };
    public Mode Shows<TScreen>() where TScreen : FluidLayout => this with { Screen = typeof(TScreen) };
    public Mode KeepingScreens() => this with { KeepsScreens = true };
    public Mode UnderClouds() => this with { ComesUnderClouds = true };
}
