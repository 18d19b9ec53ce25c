using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Shows (true) or hides all objects of this name that have a <see cref="ShowSceneObject"/>.</summary>
public sealed class ShowSceneObjectEvent : StaticBaseEvent<ShowSceneObjectEvent, string, bool>;

/// <summary>Lets lessons show and hide its object by name.</summary>
[Offered]
public sealed class ShowSceneObject : Component
{
    protected override void OnWake() => ShowSceneObjectEvent.AddListener(this, (name, show) =>
    {
        if (name == SceneObject.Name) SceneObject.SetActive(show);
    });
}
