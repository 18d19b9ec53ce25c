using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A slot for a boost. A locked slot shows the level at which it opens.</summary>
public sealed class PlayBoostSlotView : Component
{
    public const string Hop = "Hop";

    public required FluidButton button;
    public required FluidImage icon;

    /// <summary>Lets a bottle hop that has just been packed.</summary>
    public required Animator animator;

    /// <summary>Shown in an open slot without a boost.</summary>
    public required SceneObject emptyMark;

    public required SceneObject lockContainer, selectionFrame, counterBadge;
    public required FluidText lockText, counterText;

    public PlayBoostSlot? Slot { get; private set; }

    /// <param name="opensAt">The player's level at which the slot opens.</param>
    public void Init(PlayBoostSlot? slot, int opensAt)
    {
        var player = LocalPlayer.LocalProfile;
        var (isLocked, before) = (player.Level < opensAt, Slot);
        Slot = isLocked ? null : slot;
        lockContainer.SetActive(isLocked);
        lockText.Text = StringTableComponent.Instance!.LocalizeFormat("$PLAYBOOST_LEVEL", opensAt);
        icon.SceneObject.SetActive(Slot is not null);
        emptyMark.SetActive(Slot is null && !isLocked);
        counterBadge.SetActive(Slot is not null);
        if (Slot is null) return;
        icon.Sprite = Sprites.Find("icons/" + Tables.Boosts[Slot.BoostId].Icon);
        var held = player.PlayBoostInfo.CountOf(Slot.BoostId);
        icon.Material = held > 0 ? null : Ui.Greyed;
        counterText.Text = $"{held}";
        if (button.IsRunning && before?.BoostId != Slot.BoostId) animator.SetTrigger(Hop);
    }

    public void SetIsSelected(bool on) => selectionFrame.SetActive(on);
}

/// <summary>The slots for boosts that are taken into a raid.</summary>
public sealed class PlayBoostSlotGroup : Component
{
    public required PlayBoostSlotView[] slotViews;

    /// <summary>Called with the number of the pressed slot.</summary>
    public Action<int> Pressed { get; set; } = slot => PlayBoostScreen.LoadScreen(slot);

    public void Show(IReadOnlyList<PlayBoostSlot?> slots)
    {
        var levels = PlayBoostScreen.GetBoostUnlockLevels();
        for (var i = 0; i < slotViews.Length; i++)
        {
            slotViews[i].SceneObject.SetActive(i < levels.Length);
            if (i < levels.Length) slotViews[i].Init(slots.ElementAtOrDefault(i), levels[i]);
        }
    }

    protected override void OnWake()
    {
        for (var i = 0; i < slotViews.Length; i++)
        {
            var place = i;
            slotViews[i].button.Clicked.Add(() => Pressed(place));
        }
    }
}
