/*
 * Displays one side of a battle's result, with the profile at the top and the stars below. A
 * star's index is the same in stars and requirements, and SetResultAnimation sets off both
 * animators together. ShowStarsAndRequirements puts them back to their start for each battle, and
 * EmitFromWonStars later reads from the animators which stars were won.
 */
using System.Globalization;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>One side in the result of a battle: the player, his stars, and how they are won.</summary>
public sealed class PlayerInfoContainer : Component
{
    const float FullHeight = 520, NameHeight = 106;

    /// <summary>
    /// Both triggers must exist in the animators of the stars and of the requirements.
    /// </summary>
    public const string TriggerStarWin = "TriggerWin", TriggerStarLose = "TriggerLose";

    public required FluidText nameText, levelText;
    public required FluidImage avatar;
    public required Engine.Interface.Graphic[] tintTargets;
    public required Animator[] stars, requirements;
    public required SceneObject starsRoot;

    public void SetPlayerProfile(PlayerProfile profile) => SetPlayerProfile(profile.PlayerName ?? "", profile.Level, profile.Avatar ?? "");

    public void SetPlayerProfile(string name, int level, string avatarName)
    {
        (nameText.Text, levelText.Text) = (name, level.ToString(CultureInfo.InvariantCulture));
        avatar.Sprite = CardLooks.Avatar(avatarName);
    }

    public void SetStarRequirements(IReadOnlyList<string> texts)
    {
        // Goes over the slots, not the texts, so that no slot keeps an old text: with two texts
        // and three slots, the third reads as locked.
        for (var i = 0; i < requirements.Length; i++)
            requirements[i].SceneObject.Part<FluidText>().Text = i < texts.Count ? texts[i] : "$TEXT_LOCKED";
    }

    /// <summary>No star is won yet. False shows only the player's name.</summary>
    public void ShowStarsAndRequirements(bool show)
    {
        // Without this, a star from the previous battle could still be in its "Won" state and send
        // out medals.
        foreach (var animator in stars.Concat(requirements)) animator.Rebind();
        starsRoot.SetActive(show);
        Height = show ? FullHeight : NameHeight;
    }

    /// <summary>Stars that don't count are grey.</summary>
    public bool StarsAreKept
    {
        set
        {
            // No material gives a star its normal colours back.
            foreach (var star in stars) star.SceneObject.Find("won")!.Image.Material = value ? null : Ui.Greyed;
        }
    }

    public float Height { set => RectTransform.SizeDelta = RectTransform.SizeDelta with { Y = value }; }

    public void SetColors(Color color)
    {
        foreach (var image in tintTargets) image.Color = color;
    }

    /// <summary>Lets something fly from each star that was won to where it is counted.</summary>
    public void EmitFromWonStars(SceneObject template, RectTransform to)
    {
        if (!starsRoot.ActiveSelf) return;
        // Asks the animator, not the result, so a star whose animation hasn't reached "Won" yet
        // sends nothing.
        foreach (var star in stars.Where(star => star.IsIn("Won"))) WorldCurrencyVFX.Fly(template, star.Transform.Position, to);
    }

    /// <summary>
    /// The star counts from 0 and must be a valid index in both arrays.
    /// </summary>
    public void SetResultAnimation(int star, bool won)
    {
        var trigger = won ? TriggerStarWin : TriggerStarLose;
        stars[star].SetTrigger(trigger);
        requirements[star].SetTrigger(trigger);
    }
}
