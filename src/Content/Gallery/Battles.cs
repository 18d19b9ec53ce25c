/*
 * Builds gallery scenes of the battle log, the revenge dialog and the player profile out of
 * made-up battles. Summaries yields short Battle records, and the implicit conversion on Battle
 * expands each into the full BattleSummary that the screens take. That conversion reads
 * LocalPlayer, so it is left to the callbacks handed to Told and Shown. Open gives each scene its
 * backdrop and its Resident, then adds the screens in the order given.
 */
using System.Text.Json;
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>The battle log with a battle of every kind, and the profile pages that open from it.</summary>
static class Battles
{
    const string Long = "Old Threadneedle von Donaudampfschifffahrt";

    [Template]
    public static SceneObject GalleryBattles(Ui ui)
    {
        // Summaries is a lazy iterator, so each row's callback converts its own battle and builds
        // a fresh set of all six for OffersOf. The rows share no summary objects.
        var rows = Summaries()
            .Select(battle => Screens.Battles.Row(ui)
                .With(new Told<ActivityLogItem>(row => row.SetData(battle, ActivityLogItem.OffersOf([.. Summaries()])))))
            .ToArray();
        var page = ui.Group(ui.Scroll(spacing: 12, items: rows).Filling(76, 250, 76, 52)).With(new WidthFitter());
        return Open(ui, Screens.Options.PlayerProfileScreen(ui), page);
    }

    /// <summary>
    /// First takes whatever Summaries yields first, so the order there matters: the Emberly battle
    /// is the one marked Revengeable.
    /// </summary>
    [Template]
    public static SceneObject GalleryRevenge(Ui ui) =>
        Open(
            ui,
            Screens.Battles.RevengeBattleDialog(ui).With(new Shown<RevengeBattleDialog>(revenge => revenge.SetData(Summaries().First()))));

    [Template]
    public static SceneObject GalleryProfile(Ui ui) =>
        Open(ui, Screens.Profile.PlayerProfileModalWindow(ui).With(new Shown<PlayerProfileModalWindow>(_ => { })));

    static SceneObject Open(Ui ui, params ReadOnlySpan<SceneObject> screens) =>
        ui.Group(ui.Cover("#5F8AA0")).With(new Resident()).Add(screens);

    static IEnumerable<Battle> Summaries()
    {
        yield return new Battle("Emberly", 9, "fox", Hours: 2, 3, 0) with { Loot = [-14, -860, -120, -75], Revengeable = true };
        yield return new Battle(Long, 7, "plumed-knight", Hours: 5, 0, 3) with { Loot = [11], Fallen = 3 };
        yield return new Battle("Saltmarsh", 8, "ram", Hours: 9, 2, 1) with { Loot = [-9, -410], Fallen = 1, Emoji = EmojiTypeEnum.Happy };
        yield return new Battle("Wickwillow", 6, "owl", Hours: 26, 2, 2) with { Fallen = 2 };
        yield return new Battle("Kilnwarden", 8, "beekeeper", Hours: 50, 1, 2) with
        {
            Loot = [16, 12480, 1940, 860, 310],
            IsAttack = true,
            IsRevenge = true,
        };
        yield return new Battle("The Baker of Millstairs", 20, "baker", Hours: 0, 3, 0) with { Loot = [26], IsAttack = true };
    }

    sealed record Battle(string Name, int Level, string Avatar, int Hours, int AttackerStars, int DefenderStars)
    {
        /// <summary>
        /// Loot is matched to these by position, so a change of order here changes what every Loot
        /// array means.
        /// </summary>
        static readonly RewardType[] Currencies =
            [RewardType.Medals, RewardType.Gold, RewardType.Crystals, RewardType.Stone, RewardType.PEP];

        public int[] Loot { get; init; } = [];
        public int Fallen { get; init; }
        public EmojiTypeEnum? Emoji { get; init; }
        public bool Revengeable { get; init; }
        public bool IsAttack { get; init; }
        public bool IsRevenge { get; init; }

        public static implicit operator BattleSummary(Battle battle)
        {
            // The party holds the player's cards whose picture is listed here, in the order of
            // PlayerCards. Without a player or a profile it is empty.
            string[] heroes = ["hero-marda-quill", "hero-tobin-ashgrove", "hero-isolde-fenn"];
            var party = LocalPlayer.Instance?.Profile?.PlayerCards.FindAll(card => heroes.Contains(CardLooks.PictureOf(card.CardId))) ?? [];
            var other = new ProfileSummary
            {
                PlayerId = "other",
                PlayerName = battle.Name,
                Level = battle.Level,
                AvatarId = battle.Avatar,
            };
            var own = new ProfileSummary { PlayerId = LocalPlayer.Instance?.Profile?.PlayerId };
            var (attacker, defender) = battle.IsAttack ? (own, other) : (other, own);
            attacker.RaidDeck = new() { Cards = [.. party] };
            // GetProperty throws if the generated JSON has no rulesDataVersions property.
            attacker.RulesDataVersions = JsonElement.Parse(ZarnRulesDataKeysRegistry.Instance.GenerateSimVersions())
                .GetProperty("rulesDataVersions")
                .Deserialize<Dictionary<string, JsonElement>>();
            // Hours become milliseconds in long arithmetic, so 26 puts the battle 93,600,000
            // before now. Take yields fewer cards when the party is smaller than Fallen. Zip stops
            // at the shorter list: Loot [-9, -410] becomes Medals -9 and Gold -410 with no entry
            // for the rest, and an empty Loot gives an empty dictionary.
            return new()
            {
                Attacker = attacker,
                Defender = defender,
                AttackerStars = battle.AttackerStars,
                DefenderStars = battle.DefenderStars,
                TurnCount = 1,
                CompletedTs = BackendManager.UtcNowServerAdjustedTs - battle.Hours * 3_600_000L,
                Emoji = battle.Emoji,
                Revengeable = battle.Revengeable,
                IsRevengeAttack = battle.IsRevenge,
                HeroesKilled = [.. party.Take(battle.Fallen).Select(card => card.CardId)],
                Rewards = Currencies.Zip(battle.Loot).ToDictionary(),
            };
        }
    }
}
