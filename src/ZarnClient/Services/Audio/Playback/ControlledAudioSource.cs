using Engine;
using Engine.Graphics;
using Engine.Sound;

namespace TolmCommon.Client.Audio;

/// <summary>How a sound changes while its source isn't visible.</summary>
public sealed record LocationalAudioControlData(float OffScreenGainDamp = 0.05f, int OffScreenPriorityAdjust = 10, float TweenTime = 1);

/// <summary>A sound with a position, on the screen or in the world.</summary>
public sealed class ControlledAudioSource(SoundSource channel, Component behaviour) : TolmAudioSource(channel, behaviour)
{
    Transform? anchor;
    bool visible;
    float startingVolume, hidden, from, glided;
    int startingPriority;

    /// <summary>Without a position the sound always has its full volume.</summary>
    public void ComeFrom(Transform? place, LocationalAudioControlData data)
    {
        (anchor, startingVolume, startingPriority) = (place, AudioSource.Volume, AudioSource.Priority);
        visible = IsInCameraViewport(place);
        (hidden, glided) = (visible ? 0 : 1, data.TweenTime);
        if (!visible) Apply(data);
    }

    public void Follow(LocationalAudioControlData data)
    {
        if (anchor is null || anchor.SceneObject.IsDestroyed) return;
        if (IsInCameraViewport(anchor) != visible) (visible, from, glided) = (!visible, hidden, 0);
        var goal = visible ? 0 : 1;
        if (hidden == goal) return;
        glided += GameTime.Delta;
        hidden = glided >= data.TweenTime ? goal : from + (goal - from) * glided / data.TweenTime;
        Apply(data);
    }

    /// <summary>
    /// An element of the interface is visible if one of its corners is; a position in the world, if it is in the picture at any depth.
    /// </summary>
    static bool IsInCameraViewport(Transform? place)
    {
        if (place is null) return true;
        if (place is RectTransform element)
        {
            if (!element.SceneObject.ActiveInHierarchy) return false;
            Span<System.Numerics.Vector3> corners = stackalloc System.Numerics.Vector3[4];
            element.GetWorldCorners(corners);
            foreach (var corner in corners)
                if (corner.X > 0 && corner.X < Screen.Width && corner.Y > 0 && corner.Y < Screen.Height) return true;
            return false;
        }
        return World.Camera?.ToPicture(place.Position) is { X: > 0 and < 1, Y: > 0 and < 1 };
    }

    void Apply(LocationalAudioControlData data)
    {
        AudioSource.Volume = startingVolume * (1 + (data.OffScreenGainDamp - 1) * hidden);
        AudioSource.Priority = startingPriority + (int)MathF.Round(data.OffScreenPriorityAdjust * hidden);
    }
}
