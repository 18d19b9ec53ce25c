/*
 * Keeps two texts current during a challenge: OnStart resets the counters and subscribes to the
 * battle's events, OnEnd ends the subscriptions. Depending on the spawn type, the wave number
 * comes from the turn count or from spawn events.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>In a defence, shows the number of the current wave and how many attackers have been killed.</summary>
public sealed class WaveInfoGroup : Component
{
    public const string NewWave = "NewWave";

    public required FluidText waveTitle, countText;

    ChallengeRow challenge = null!;
    int turn, nextWave, waveIndex, troopsKilled;

    public void OnStart(ChallengeRow begun)
    {
        (challenge, turn, troopsKilled) = (begun, 0, 0);
        SetWave(0);
        ShowCount();
        // In the default type, waves follow from turns; otherwise the event hands its wave to
        // SetWave directly.
        if (challenge.SpawnType == ChallengeSpawnType.Default) CombatEventsTurnUpdated.AddListener(this, OnTurn);
        else CombatEventsChallengeWaveSpawned.AddListener(this, SetWave);
        CombatEventsCombatantRemoved.AddListener(this, OnRemoved);
    }

    public void OnEnd() => Listening.End(this);

    void SetWave(int wave)
    {
        waveIndex = wave;
        // Waves count from 0, so wave 0 is shown as 1.
        waveTitle.Text = StringTableComponent.Instance?.LocalizeFormat("$GODDESS_CHALLENGE_WAVE", wave + 1) ?? "";
        SceneObject.Get<Animator>()!.Play(NewWave);
        nextWave = challenge.WaveEnd(wave);
    }

    void OnTurn(int now)
    {
        if (now == turn) return;
        turn = now;
        // If WaveEnd gives 5 for wave 0, turn 4 changes nothing and turn 5 begins wave 1.
        if (now >= nextWave) SetWave(waveIndex + 1);
    }

    /// <summary>Summoned attackers aren't counted.</summary>
    void OnRemoved(Combatant combatant)
    {
        if (combatant.TeamId != Constants.AttackerTeamID || combatant.OwnerId != 0) return;
        troopsKilled++;
        ShowCount();
    }

    void ShowCount() =>
        countText.Text = StringTableComponent.Instance?.LocalizeFormat("$TEXT_RATIO", troopsKilled, challenge.TroopCount) ?? "";
}
