using Engine;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A text, or the key of one, which is translated. It can be revealed letter by letter.</summary>
public class FluidText : Label
{
    /// <summary>Seconds per letter.</summary>
    public const float DefaultTypewriteTimestep = 0.01f;

    Action? onTypewriterCompleted;
    float typewriterTimer;

    /// <summary>The text as it was set; <see cref="DisplayText"/> is the translated one.</summary>
    public override string Text
    {
        get => base.Text;
        set
        {
            SkipTypewriterEffect();
            base.Text = value;
        }
    }

    public string InputText => Text;
    public string DisplayText => IgnoreLoc || StringTableComponent.Instance is not { } texts ? Text : texts.SafeLocalize(Text);
    public override string ShownText => IsRunning ? DisplayText : InputText;

    /// <summary>Whether keys are shown without translation.</summary>
    public bool IgnoreLoc { get; set; }

    /// <summary>The seconds per letter while the text is being revealed, else -1.</summary>
    public float TypewriterTimestep { get; private set; } = -1;

    public bool TypewriterTextEnabled => TypewriterTimestep > 0;
    public bool IsTypeWriterActive => VisibleCharacters < DisplayText.Length;

    [Offered]
    public bool IsShowingFullText => ShownText.Length == DisplayText.Length;

    public void SetTextWithTypewriterEffect(string text, float timeStep) => SetTextWithTypewriterEffect(text, null, timeStep);

    public void SetTextWithTypewriterEffect(string text, Action? onCompleted, float timeStep)
    {
        Text = text;
        if (timeStep <= 0)
        {
            onCompleted?.Invoke();
            return;
        }
        VisibleCharacters = 1;
        (TypewriterTimestep, typewriterTimer, onTypewriterCompleted) = (timeStep, timeStep, onCompleted);
        GameLoopEventInvoker.Instance.OnUpdateEvent += Reveal;
    }

    public void SkipTypewriterEffect()
    {
        if (!TypewriterTextEnabled) return;
        GameLoopEventInvoker.Instance.OnUpdateEvent -= Reveal;
        (VisibleCharacters, TypewriterTimestep) = (int.MaxValue, -1);
        var completed = onTypewriterCompleted;
        onTypewriterCompleted = null;
        completed?.Invoke();
    }

    protected override void OnEnable()
    {
        SkipTypewriterEffect();
        Reshape();
    }

    protected override void OnDisable()
    {
        SkipTypewriterEffect();
        Reshape();
    }

    /// <summary>Also runs while the game is slowed down or paused.</summary>
    void Reveal(float seconds)
    {
        typewriterTimer += GameTime.RealDelta;
        VisibleCharacters = Math.Max((int)(typewriterTimer / TypewriterTimestep), 1);
        if (!IsTypeWriterActive) SkipTypewriterEffect();
    }
}

/// <summary>Shows names and chat as they were written, in any script and without markup. Only keys are translated.</summary>
[Offered]
public class FluidDynamicText : Label
{
    public FluidDynamicText() => ReadsMarkup = false;

    public override string Text
    {
        get => base.Text;
        set => base.Text = StringTableComponent.Instance?.SafeLocalize(value) ?? value;
    }
}
