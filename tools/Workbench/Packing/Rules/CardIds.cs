using System.Globalization;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>The ids of cards by their names, and the rewards that are written with them, such as "Gold*100+@powder-keg*4+Rare*2".</summary>
sealed class CardIds : Dictionary<string, int>
{
    public int Number(string word) => word[0] == '@' ? Of(word[1..]) : int.Parse(word, CultureInfo.InvariantCulture);

    public Reward[] Rewards(Entry entry, string field) => Read(entry, field, Rewards);

    public ScriptedRewards Prize(Entry entry, string field) => Read(entry, field, Prize);

    public Reward[] Rewards(string words) => [.. words.Split('+').Select(RewardOf)];

    /// <summary>One reward. "UnlockedVault*1:11" also has the id of the thing, for types that need one.</summary>
    Reward RewardOf(string words)
    {
        var parts = words.Split('*', ':');
        if (parts.Length < 2) throw new ContentException($"\"{words}\" doesn't say how many, like \"{words}*3\"");
        return parts[0][0] == '@'
            ? new() { Type = RewardType.Card, Count = Number(parts[1]), TypeId = Of(parts[0][1..]) }
            : new()
            {
                Type = Enum.TryParse<RewardType>(parts[0], out var type) ? type : throw new ContentException($"there is no {parts[0]}"),
                Count = Number(parts[1]),
                TypeId = parts.Length > 2 ? Number(parts[2]) : 0,
            };
    }

    /// <summary>The same, but "Rare*2" stands for random cards, and "Crowns*5~40" comes in 40 of 100 times.</summary>
    ScriptedRewards Prize(string words)
    {
        var parts = words.Split('+').ToLookup(part => Enum.TryParse<CardRarity>(part.Split('*')[0], out _));
        return new()
        {
            Predetermined =
            [
                .. from part in parts[false]
                   let chance = part.Split('~')
                   let reward = RewardOf(chance[0])
                   select new PredeterminedReward
                   {
                       Type = reward.Type,
                       Count = reward.Count,
                       TypeId = reward.TypeId,
                       PercentChance = chance.Length > 1 ? Number(chance[1]) : 100,
                   },
            ],
            RandomizedCards =
            [
                .. parts[true].Select(part => part.Split('*')).Select(part => new RandomCardReward
                {
                    Rarity = Enum.Parse<CardRarity>(part[0]), Count = Number(part[1]), Spread = Spread(Number(part[1])),
                }),
            ],
        };
    }

    static T Read<T>(Entry entry, string field, Func<string, T> read)
    {
        var words = entry.Needed(field);
        try
        {
            return read(words);
        }
        catch (Exception mistake) when (mistake is FormatException or ArgumentException or ContentException)
        {
            throw entry.Mistake($"{field}: {mistake.Message}");
        }
    }

    int Of(string slug) => TryGetValue(slug, out var id) ? id : throw new ContentException($"no card is called @{slug}");

    /// <summary>How many different cards a number of copies is divided into: a third of it, but at most four.</summary>
    public static int Spread(int cards) => Math.Min(4, (cards + 2) / 3);
}
