using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// A short play for two puppets, who speak in turn. Its title is the text with its key, its lines have that key and a number.
/// </summary>
public sealed record Play(string Key, string Scenery, string Left, string Right)
{
    public const int Lines = 4;

    public string LineAt(int number) => $"{Key}_{number + 1}";
}

/// <summary>The stage of the travelling troupe: the curtain opens, two puppets talk, and the curtain falls.</summary>
public sealed class PlayScreen : Dialog
{
    const float CurtainSeconds = 1, LineSeconds = 2.5f, Length = 2 * CurtainSeconds + Play.Lines * LineSeconds;

    /// <summary>The width of an open curtain, in shares of the closed one.</summary>
    const float Open = 0.13f;

    const float Hop = 26, Sway = 5, Listening = 0.6f;

    public required Play[] plays;
    public required FluidText titleText, words;
    public required FluidImage scenery, progress;
    public required FluidImage[] puppets;

    /// <summary>They hang at their outer edges.</summary>
    public required Transform[] curtains;

    public required FluidButton leaveButton;

    Action<bool> onEnd = _ => { };
    Play play = null!;
    float time;
    int line;
    bool isOver;

    /// <param name="ended">Told whether the player has seen the whole play.</param>
    public void SetData(Action<bool> ended)
    {
        (onEnd, time, line, isOver) = (ended, 0, -1, false);
        play = plays[LocalPlayer.LocalProfile.AdData.Sum(watched => watched.Count) % plays.Length];
        scenery.Sprite = Sprites.Find("parts/" + play.Scenery);
        puppets[0].Sprite = Sprites.Find("parts/bust-" + play.Left);
        puppets[1].Sprite = Sprites.Find("parts/bust-" + play.Right);
        titleText.Text = play.Key;
        words.Text = "";
        ShowMoment();
    }

    protected override void InitViews() => leaveButton.Clicked.Add(Close);

    protected override void OnShowBegin() => Applaud();

    protected override void OnPop() => onEnd(isOver);

    protected override void OnUpdate()
    {
        if (isOver || !IsInShownState) return;
        time += GameTime.RealDelta;
        ShowMoment();
        isOver = time >= Length;
        if (isOver) Close();
    }

    static void Applaud() => AudioManager.Instance?.PlayUIAudio(UIAudioClipID.AttackIntroScreenCrowdSurge);

    void ShowMoment()
    {
        progress.FillAmount = time / Length;
        var opened = Math.Clamp(Math.Min(time, Length - time) / CurtainSeconds, 0, 1);
        opened *= opened * (3 - 2 * opened);
        foreach (var curtain in curtains) curtain.LocalScale = new(1 - (1 - Open) * opened, 1, 1);

        var now = (int)MathF.Floor((time - CurtainSeconds) / LineSeconds);
        if (now != line)
        {
            line = now;
            words.Text = line is >= 0 and < Play.Lines ? play.LineAt(line) : "";
            if (line == Play.Lines) Applaud();
        }
        for (var i = 0; i < puppets.Length; i++)
        {
            var speaks = line is >= 0 and < Play.Lines && line % 2 == i;
            var puppet = puppets[i].RectTransform;
            puppet.AnchoredPosition = puppet.AnchoredPosition with { Y = speaks ? MathF.Abs(MathF.Sin(time * 7)) * Hop : 0 };
            puppet.LocalEulerAngles = new(0, 0, MathF.Sin(time * (speaks ? 6 : 1.5f) + i) * Sway);
            puppets[i].Color = speaks ? Color.White : new(Listening, Listening, Listening + 0.1f);
        }
    }
}
