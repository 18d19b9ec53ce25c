/*
 * Builds the scene objects that lie over a fortress's rooms: a pooled overlay with the room's
 * spell card, the frame around the selected room and the sign above a harvester. The builders put
 * plain pieces together, hang a widget component on the outer object and hand it references to the
 * inner pieces, which it drives at run time. Animator clips and Find reach pieces by name, so a
 * name given with Named has to change together with the clip or lookup that uses it.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>What lies over the rooms of a fortress: the selection and what harvesters have produced.</summary>
static class FortressPieces
{
    const float SpellHeight = 154;

    public static RoomOverlayPool Overlays(Ui ui) => new(Templates.Make("RoomOverlay", () => RoomOverlay(ui)).Part<RoomOverlay>());

    /// <summary>Four corners around the selected room.</summary>
    public static SceneObject Selection(Ui ui, FluidButton? cancel = null)
    {
        var glow = ui.Cover("#FFF6E51A");
        // The glow lies over the whole frame and would otherwise take the touches meant for the
        // room beneath.
        glow.Image.CatchesTouches = false;
        SceneObject[] corners = [.. Enumerable.Range(0, 4).Select(turn => Corner(ui, turn))];
        var turning = ui.Group().Named("turning");
        var frame = ui.Group(glow, turning).Named("frame").Add(corners);
        SceneObject? reason = null;
        if (cancel is not null)
        {
            reason = ui.Note("", 26);
            frame.Add(reason.Below(16).Hidden(), cancel.SceneObject.Below(80));
        }
        // Just the frame starts hidden. The outer group with the widget stays active, so the
        // widget can show the frame again. Without a cancel button, both cancelButton and reason
        // are null.
        return ui.Group(frame.Hidden()).Named("selection").With(new RoomSelectedWidget
        {
            rootContainer = frame,
            rotatingContainer = turning.RectTransform,
            frame = [.. corners.Select(corner => corner.Image)],
            cancelButton = cancel,
            reason = reason,
        });
    }

    /// <summary>The selection at home. Below it stands what the room is called.</summary>
    public static SceneObject NamedSelection(Ui ui)
    {
        var selection = Selection(ui);
        var level = ui.Badge("", "blue").At(-14, -14);
        var name = ui.Button("night", " ", "cards", 26, 40).Named("room-name").Sized(300, 68).Add(level);
        // The name hangs on the frame and not on the outer group, so it comes and goes with the
        // corners. The lookup relies on the name "frame" that Selection gives.
        selection.Find("frame")!.Add(name);
        return selection.With(new SelectedRoomSign { button = name.Button, level = level.Text });
    }

    /// <summary>A sign above a harvester with what can be collected.</summary>
    public static SceneObject Harvester(Ui ui)
    {
        var amount = ui.Amount("", 28).Filling(48, 0, 14, 0);
        var icon = ui.Icon("gold", 56).At(-12, -4);
        var edge = new SceneObject("edge", new RectTransform()).Filling(-3, -3, -3, -3).With(new RoundedBox
        {
            Color = "#FFB454",
            Radius = 28,
            CatchesTouches = false,
        });
        var button = new FluidButton();
        // "Add" starts Hop from either state: the icon grows to 1.25 by 0.08 s and is back at 1 by
        // 0.2 s, when AtEnd leads to Still.
        var sign = ui.Tray(136, 52, icon.Named("icon"), amount).Named("collect").With(button, new Animator(
            new AnimatorState("Still"),
            new AnimatorState("Hop", new Clip().Scale("icon", Curve.Through((0, 1), (0.08f, 1.25f), (0.2f, 1))))
            {
                Ways = [new("Still") { AtEnd = true }],
            })
        {
            Anytime = [new("Hop") { On = "Add" }],
        });
        sign.Add(edge);
        // As the last child added, the edge would be drawn over the icon and the amount. As the
        // first sibling it comes behind them.
        edge.Transform.SetAsFirstSibling();
        return new SceneObject("harvester", new RectTransform()).Add(sign.Centered(0, -14)).With(new CanvasGroup(), new Yielding())
            .With(new DisplayHarvester
            {
                button = button,
                text = amount.Text,
                icon = icon.Image,
                fullEdge = edge,
                animator = sign.Part<Animator>(),
            });
    }

    /// <summary>
    /// In an expression inside this class the bare name RoomOverlay means this method, so the
    /// nameof below has to spell out the type with its namespace.
    /// </summary>
    static SceneObject RoomOverlay(Ui ui)
    {
        // The clear image gives the drag button a surface to be touched without hiding the room.
        // The spell above lets touches through, so they land here.
        var touch = new SceneObject("touch", new RectTransform()).Filling()
            .With(new FluidImage { Color = Color.Clear, HidesWorld = false }, new FluidDragButton());
        var level = ui.Picture("parts/level").Named("level").Sized(72, 72).Add(ui.Word("", 28).Filling()).At(64, 216)
            .With(new CanvasGroup(), new Yielding());
        // the card is small, and its level must stay legible
        level.Transform.LocalScale = new(2);
        var spell = ui.Card(SpellHeight / 1.4f, "powder-keg", CardShape.Spell, children: [level]).Named("spell").Centered()
            .With(new CanvasGroup { CatchesTouches = false });
        var root = ui.Group(spell).Named("root");
        // A normal placement runs Card, Held, Placed, Card: when "Selected" drops, Placed starts
        // at Held's size of 1.15, dips to 0.94 at 0.1 s, calls SpellPlaced at 0.12 s and ends at
        // Card's size of 1. Wrong leads back to Card alone, so a spell that stops being invalid
        // passes through Card before it can be held again, and SpellPlaced isn't called on that
        // path.
        var motion = new Animator(
            new AnimatorState("Card", Pose(1, 1)) { Ways = [To("Icon", "ShowSpell_Icon"), To("Held", "Selected"), To("Wrong", "Invalid")] },
            new AnimatorState("Icon", Pose(0.55f, 0.9f)) { Ways = [To("Card", "ShowSpell_Icon", on: false)] },
            new AnimatorState("Held", Pose(1.15f, 1)) { Ways = [To("Wrong", "Invalid"), To("Placed", "Selected", on: false)] },
            new AnimatorState(
                "Placed",
                new Clip()
                    .Scale("root", Curve.Through((0, 1.15f), (0.1f, 0.94f), (0.2f, 1)))
                    .At(0.12f, nameof(ZarnClient.UI.RoomOverlay.SpellPlaced)))
            { Ways = [new("Card") { AtEnd = true }] },
            new AnimatorState(
                "Wrong", new Clip(0.5f) { Loops = true }.Turn("root", z: Curve.Through((0, 0), (0.125f, 4), (0.375f, -4), (0.5f, 0))))
            {
                Ways = [To("Card", "Invalid", on: false)],
            });
        return new SceneObject("overlay", new RectTransform()).Add(touch, root).With(motion, new RoomOverlay
        {
            button = touch.Part<FluidDragButton>(),
            animator = motion,
            rootTransform = root.RectTransform,
            spellContainer = spell,
            spellPicture = spell.Part<CardPicture>(),
            spellLevel = level.Part<FluidText>(),
        });
    }

    /// <summary>
    /// Constant curves hold the state at one size and opacity; the visible change between two poses
    /// comes from the Blend in To.
    /// </summary>
    static Clip Pose(float size, float alpha) => new Clip().Scale("root", Curve.Constant(size)).Fade("spell", Curve.Constant(alpha));
    static Transition To(string state, string parameter, bool on = true) =>
        new(state) { If = animator => animator.GetBool(parameter) == on, Blend = 0.12f };

    static SceneObject Corner(Ui ui, int turn)
    {
        var corner = ui.Picture("parts/corner").Named("corner");
        var rect = corner.RectTransform;
        var half = corner.RectTransform.SizeDelta / 2 - new Vector2(16);
        // from the upper left corner clockwise
        var at = new Vector2(turn is 1 or 2 ? 1 : 0, turn < 2 ? 1 : 0);
        rect.AnchorMin = at;
        rect.AnchorMax = at;
        // Moves the picture inward from its anchor. For turn 0, at is (0, 1) and the factor (1,
        // -1), so right and down. With a centred pivot, a picture 64 wide has half = 16 and thus
        // sticks out 16 past the frame.
        rect.AnchoredPosition = half * new Vector2(1 - 2 * at.X, 1 - 2 * at.Y);
        rect.LocalEulerAngles = new(0, 0, -90 * turn);
        return corner;
    }

    /// <summary>Puts the piece below its parent, centred.</summary>
    static SceneObject Below(this SceneObject piece, float gap)
    {
        var rect = piece.RectTransform;
        rect.AnchorMin = new(0.5f, 0);
        rect.AnchorMax = new(0.5f, 0);
        // The size is read here, so the piece needs its final height before the call. With a
        // centred pivot, a height of 40 and a gap of 16 give -36, which puts the top edge 16 below
        // the parent.
        rect.AnchoredPosition = new(0, -gap - rect.SizeDelta.Y / 2);
        return piece;
    }
}
