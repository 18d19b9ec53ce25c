using System.Numerics;
using Engine;
using TolmCommon.Core;

namespace Halvane.Pilot;

/// <summary>Plays without any aim, to find out whether something breaks. Equal seeds lead to equal ways.</summary>
static class Wandering
{
    static readonly string[] WaysOut = ["(Quit)", "(Leave)"];
    static readonly string[] Pauses = ["0.1", "0.4", "0.8", "2"];

    public static IEnumerable<object?> Go(Hand hand, int times)
    {
        for (var i = 0; i < times; i++)
        {
            foreach (var frame in DoSomething(hand)) yield return frame;
            foreach (var frame in Waiting.Seconds(Luck.Dice.GetItems(Pauses, 1)[0])) yield return frame;
        }
    }

    static IEnumerable<object?> DoSomething(Hand hand)
    {
        var controls = Elements.Pressable().FindAll(control => !WaysOut.Any(control.Name.Contains));
        switch (Luck.Dice.Next(16))
        {
            case 0:
                Console.WriteLine("  Escape");
                return hand.PressKey("Escape");
            case 1 or 2:
                var (from, to) = (controls.Count > 0 ? OneOf(controls).At : Anywhere(), Anywhere());
                Console.WriteLine($"  drags from {from} to {to}");
                return hand.Draw(from, to);
            case 3:
                var place = Anywhere();
                Console.WriteLine($"  presses {place}");
                return hand.Draw(place, place);
            default:
                if (controls.Count == 0) return [];
                var (name, at) = OneOf(controls);
                var isHasty = Luck.Dice.Next(3) == 0;
                Console.WriteLine($"  {name}{(isHasty ? " twice" : "")}");
                return isHasty ? hand.Draw(at, at).Concat(hand.Draw(at, at)) : hand.Draw(at, at);
        }
    }

    static (string Name, Vector2 At) OneOf(List<(string Name, Vector2 At)> controls) => controls[Luck.Dice.Next(controls.Count)];
    static Vector2 Anywhere() => new(Luck.Dice.Next((int)Screen.Width), Luck.Dice.Next((int)Screen.Height));
}
