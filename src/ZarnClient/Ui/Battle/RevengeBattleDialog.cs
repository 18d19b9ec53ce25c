/*
 * Shows the attacker of an earlier battle beside the heroes of the player's current raid party.
 * The battle's id is stored when the data is set, and the attack button uses it to mark the raid
 * as avenged and to ask for the revenge battle. The heroes are read anew each time the dialog
 * begins to show.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Lets the player take revenge on someone who has raided him. Shows the opponent and the player's raid party.</summary>
public sealed class RevengeBattleDialog : Window
{
    public required FluidImage otherPlayerAvatar;
    public required FluidText otherPlayerName, otherPlayerLevel;
    public required DisplayCard[] cards;
    public required FluidButton attackButton, cancelButton, exitButton, editButton;

    string battleId = "";

    public void SetData(BattleSummary battle)
    {
        battleId = battle.Id;
        // The battle must have an attacker; only a missing avatar id or name is replaced by an
        // empty text.
        var raider = battle.Attacker!;
        otherPlayerAvatar.Sprite = CardLooks.Avatar(raider.AvatarId ?? "");
        otherPlayerName.Text = raider.PlayerName ?? "";
        otherPlayerLevel.Text = $"{raider.Level}";
    }

    protected override void InitViews()
    {
        attackButton.Clicked.Add(Attack);
        cancelButton.Clicked.Add(Close);
        exitButton.Clicked.Add(Close);
        editButton.Clicked.Add(() => Menu.Open<BattleScreenGlobal>());
    }

    protected override void OnShowBegin()
    {
        var heroes = LocalPlayer.LocalProfile.CurrentCoreRaidParty.Cards.OfType<Card>()
            .Where(card => card.CardType == CardType.Hero).ToList();
        for (var i = 0; i < cards.Length; i++)
        {
            // Views without a hero are hidden, and heroes beyond the last view are left out.
            cards[i].SceneObject.SetActive(i < heroes.Count);
            if (i >= heroes.Count) continue;
            cards[i].SetData(heroes[i]);
            (cards[i].ShowLevel, cards[i].ShowActionPoints) = (true, false);
        }
    }

    void Attack()
    {
        Close();
        // there is only one revenge for a raid
        if (GameComponentFactory.Instance.TryGetComponent<RecentActivityComponent>(out var recent))
            recent.RecentAttacks.Find(attack => attack.Id == battleId)?.Revengeable = false;
        // Sent even if the raid isn't among the recent attacks.
        CombatEntryEventStartRevengeBattle.SendMessage(battleId);
    }
}
