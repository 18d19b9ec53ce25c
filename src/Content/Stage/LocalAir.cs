using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace Content.Stage;

/// <summary>Sets the light and the sky as long as its place is shown.</summary>
sealed class LocalAir : Component
{
    public required Air Air { get; init; }

    /// <summary>The sky behind a gatekeeper who rises, seen from below.</summary>
    public Air? Entrance { get; init; }

    protected override void OnEnable()
    {
        Engine.Graphics.World.Stage.Air = Air;
        if (Entrance is not null && EventManager.Instance.IsActive)
            EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnMode);
    }

    protected override void OnDisable() => Engine.Graphics.World.Stage.Air = new();

    void OnMode(GameModeStateEnteredEvent entered)
    {
        var rises = entered.StateType == typeof(GameModeAttackBossIntroState);
        Engine.Graphics.World.Stage.Air = rises ? Entrance! : Air;
    }
}
