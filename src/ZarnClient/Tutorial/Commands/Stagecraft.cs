using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Adds an object from its template to the scene for the tutorial.</summary>
public sealed class FTUECommandLoadBundle : FTUEImmediateCommand
{
    /// <summary>The category of objects that bring sounds for lessons.</summary>
    public const string Sounds = "ftueaudio";

    public string CategoryName { get; set; } = "";
    public string TemplateToCreate { get; set; } = "";

    protected override void Do()
    {
        var thing = Stage.SetUp(TemplateToCreate, Vector3.Zero);
        if (CategoryName == Sounds) AudioManager.Instance?.FTUEAudioOverride = thing?.GetBelow<FTUEAudio>();
    }
}

public sealed class FTUECommandUnloadBundle : FTUEImmediateCommand
{
    public string CategoryName { get; set; } = "";
    public string TemplateToDestroy { get; set; } = "";

    protected override void Do()
    {
        if (CategoryName == FTUECommandLoadBundle.Sounds) AudioManager.Instance?.FTUEAudioOverride = null;
        Scene.Destroy(Scene.Find($"{TemplateToDestroy}(Clone)"));
    }
}

/// <summary>Loads the objects of a cutscene, optionally behind a dark screen. There can be only one at a time.</summary>
public sealed class FTUECommandLoadCutsceneBundle : FTUECommand
{
    public const string CutsceneObjectName = "CutsceneObject";

    public bool UseScreenFade { get; set; }
    public string TemplateToCreate { get; set; } = "";
    public Vector3 PositionForTemplate { get; set; }

    public override void Run()
    {
        if (UseScreenFade) EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(Load, "", ScreenTransitionType.Fade));
        else Load();
    }

    void Load()
    {
        Scene.Destroy(Scene.Find(CutsceneObjectName));
        Stage.SetUp(TemplateToCreate, PositionForTemplate)?.Name = CutsceneObjectName;
        Complete();
        if (UseScreenFade) CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.Fade);
    }
}

/// <summary>Ends the cutscene. If the screen is dark, its objects are removed, and the screen stays dark for the next command.</summary>
public sealed class FTUECommandUnloadCutsceneBundle : FTUECommand
{
    public bool UseScreenFade { get; set; }

    public override void Run()
    {
        if (!UseScreenFade) Complete();
        else EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(() =>
        {
            Scene.Destroy(Scene.Find(FTUECommandLoadCutsceneBundle.CutsceneObjectName));
            Complete();
        }, "", ScreenTransitionType.Fade));
    }
}

/// <summary>Lets something in the scene play its clip of this name, and waits for the end.</summary>
public sealed class FTUECommandWaitForAnimation : FTUECommand
{
    public string AnimationClipName { get; set; } = "";

    public override void Run()
    {
        AnimationClipFinishedPlaying.AddListener(this, OnFinished);
        PlayAnimationClipEvent.SendMessage(AnimationClipName);
        if (PlayAnimationClip.IsPlaying(AnimationClipName)) return;
        Log.Warning($"{nameof(FTUECommandWaitForAnimation)}: nobody plays {AnimationClipName}");
        Complete();
    }

    void OnFinished(string clip)
    {
        if (clip == AnimationClipName) Complete();
    }
}

public sealed class FTUECommandLoadLocation : FTUEImmediateCommand
{
    public enum Location { Kingdoms, YourFortress }

    public Location Target { get; set; }

    protected override void Do()
    {
        if (Target == Location.Kingdoms) KingdomsHUDWidget.TransitionToKingdoms(nameof(FTUECommandLoadLocation));
        else if (KingdomsStateContainer.IsInKingdoms) KingdomsHUDWidget.TransitionToFortress();
        else GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(GameModeYourFortressState));
    }
}

static class Stage
{
    /// <returns>Null if there is no such template; that is logged.</returns>
    public static SceneObject? SetUp(string template, Vector3 position)
    {
        if (Templates.Find(template) is not { } found) return null;
        var thing = Templates.Copy(found);
        thing.Transform.Position = position;
        return thing;
    }
}

/// <summary>Shows or hides every object of that name that allows it.</summary>
public sealed class FTUECommandShowSceneObject : FTUEImmediateCommand
{
    public string SceneObjectName { get; set; } = "";
    public bool Show { get; set; }

    protected override void Do() => ShowSceneObjectEvent.SendMessage(SceneObjectName, Show);
}
