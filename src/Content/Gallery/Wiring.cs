/*
 * Builds a gallery page whose controls affect each other through pairs of triggers and events
 * alone. The pairs form a chain: the button toggles the lamp, the lamp toggles the note, and the
 * note's trigger swaps the picture and renames the button. GalleryWiring describes the pairs and
 * Wire attaches them.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using static TolmCommon.Client.FluidEvent;

namespace Content.Gallery;

static class Wiring
{
    /// <summary>Controls that do something without any code: a trigger says what has happened, and its events what follows.</summary>
    [Template]
    public static SceneObject GalleryWiring(Ui ui)
    {
        var switches = ui.Button("amber", "Switch").Centered(0, 150);
        var lamp = ui.Toggle().Centered(0, 30);
        var picture = ui.Icon("gold", 160).Centered(0, -120);
        var note = ui.Note("The stone is there").Centered(0, -250).Hidden();
        return Wire(
            ui.Group(ui.Cover("#2C4068"), switches, lamp, picture, note),
            new(
                new FluidButtonEventTrigger { TargetObject = switches },
                new FluidActivateToggleEvent { TargetObject = lamp, ToggleState = ActiveState.Toggle }),
            new(
                new FluidToggleEventTrigger { TargetObject = lamp, DesiredState = FluidToggleEventTrigger.ButtonState.Toggle },
                new FluidSetObjectActiveEvent { TargetObject = note, EnableObject = ActiveState.Toggle }),
            new(
                new FluidObjectEventTrigger { TargetObject = note },
                new FluidSetSpriteEvent { TargetObject = picture, NewSprite = Sprites.Find("icons/stone") },
                new FluidUpdateTextEvent { TargetObject = switches, NewTextString = "Switch again" }));
    }

    static SceneObject Wire(SceneObject page, params FluidEventTriggerPair[] pairs)
    {
        // Triggers and events are components, so each has to be on the page as well as in a pair;
        // the controller then gets a list of those same instances.
        foreach (var (trigger, events) in pairs) page.With([trigger!, .. events]);
        return page.With(new FluidEventController { EventList = pairs });
    }
}
