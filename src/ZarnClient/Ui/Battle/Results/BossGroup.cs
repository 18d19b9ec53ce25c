/*
 * Counts the damage up one figure at a time and lets the player share the replay or return to the
 * map. Init connects the buttons and DeInit empties them again, so the two calls must come in
 * pairs, or one press would act twice. SetData starts the count and keeps the battle's id for
 * ShareReplay.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The end of a fight against a gatekeeper: the damage that the party has done for its guild.</summary>
public sealed class BossGroup : Component
{
    public const string Strike = "Strike";

    const float SecondsPerFigure = 0.2f;

    public required SceneObject shareReplayButtonContainer;
    public required FluidText bossDamage;
    public required FluidButton returnToMapButton, shareReplayButton;

    /// <summary>It strikes once for each figure.</summary>
    public required Animator sword;

    public required ClipData figureClip, lastFigureClip;

    string battle = "";

    static string GuildHash => LocalPlayer.LocalProfile.Guild?.Hash ?? "";

    public void Init()
    {
        returnToMapButton.Clicked.Add(ReturnToMap);
        shareReplayButton.Clicked.Add(ShareReplay);
    }

    public void DeInit()
    {
        returnToMapButton.Clicked.Clear();
        shareReplayButton.Clicked.Clear();
    }

    public void SetData(int damage, string battleId, CombatCompleteCondition condition)
    {
        battle = battleId;
        Start(CountUp(Math.Abs(damage)));
        // Sharing needs a guild, and a surrender without any damage isn't offered.
        shareReplayButtonContainer.SetActive(GuildHash.Length > 0 && (damage != 0 || condition != CombatCompleteCondition.Surrender));
    }

    IEnumerator<Wait> CountUp(int damage)
    {
        bossDamage.Text = "";
        // Begins at the highest place and divides by ten: 1234 shows 1, 12, 123, 1234. Zero has
        // one figure, so it still shows 0 with one strike. The last round has place 1 and gets the
        // last clip.
        for (var place = (int)Math.Pow(10, $"{damage}".Length - 1); place > 0; place /= 10)
        {
            yield return Wait.RealSeconds(SecondsPerFigure);
            bossDamage.Text = (damage / place).ToString("N0", StringTableComponent.CultureInfo);
            sword.Play(Strike);
            AudioManager.Instance?.PlayUIAudio(place > 1 ? figureClip : lastFigureClip);
        }
    }

    void ShareReplay()
    {
        House.Service.ShareReplayToGuild(GuildHash, battle, "");
        ReturnToMap();
    }

    static void ReturnToMap() => CombatExitEventFinishBattle.SendMessage();
}
