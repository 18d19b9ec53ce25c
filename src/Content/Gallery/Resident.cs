using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>
/// Signs in a player who has lived here for a while, with no service behind him. It has to be the first component, so that it wakes before
/// those that show him.
/// </summary>
/// <param name="lived">What else has happened to him.</param>
public sealed class Resident(Action<PlayerProfile>? lived = null) : Component
{
    static readonly (string Picture, int Level, int Count)[] Owned =
    [
        ("hero-marda-quill", 5, 34), ("hero-tobin-ashgrove", 5, 52), ("hero-isolde-fenn", 4, 11), ("hero-gorrim-millward", 3, 12),
        ("hero-brannoch-oxgate", 2, 1), ("hero-yewl-marrow", 1, 0), ("hero-corvane-threadle", 1, 0), ("kiln-breath", 4, 0),
        ("pitch-pot", 3, 0), ("powder-keg", 3, 12), ("poppy-smoke", 2, 1), ("room-guardroom", 4, 9), ("room-seat-hall", 3, 11),
        ("room-gold-cellar", 4, 2), ("map-stone-yard", 1, 3),
    ];

    protected override void OnWake()
    {
        var player = Renew<LocalPlayer>().Profile = new()
        {
            PlayerId = "p-1", PlayerName = "Lampwright", Tag = "K7Q2M", Avatar = "lampwright", Level = 7, NextLevelXp = 182,
            LeagueLevel = 4, Medals = 318, Gold = 12480, Crystals = 1940, PEP = 310, Crowns = 145,
            PlayerCards = [.. Owned.Select(card => Cards.Card(card.Picture, card.Level, card.Count))],
            SeasonTourBracket = new() { Title = 5 },
            PlayBoostInfo = new() { Inventory = new() { ["1"] = 2, ["2"] = 1 }, Slots = [new() { BoostId = 1 }] },
        };
        player.RaidParties = [.. Enumerable.Range(0, 3).Select(_ => PlayerProfile.GenerateValidRaidParty(player.PlayerCards))];
        lived?.Invoke(player);
        Renew<RaidDeckConfigComponent>();
        Renew<OrganizedPlayerCards>();
        EventManager.Instance.SendEvent(new PlayerAuthenticationSuccess());
    }

    static T Renew<T>() where T : class, IGameComponent, new()
    {
        GameComponentFactory.Instance.DestroyComponent<T>();
        return GameComponentFactory.Instance.CreateComponent<T>();
    }
}
