using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    static readonly Lazy<SceneObject> ModelCamera = new(() =>
        Templates.Make("ModelCamera", () => new SceneObject().With(new Camera { Main = false, FieldOfView = 24, Layers = 1u << Layers.Ui3D })));

    /// <summary>A figure or a thing that stands among the widgets and can be turned about with a finger.</summary>
    /// <param name="template">Its name; the model can also be set later, before it is shown.</param>
    /// <param name="towards">How far it is turned at first; people look away from the player.</param>
    public SceneObject Model(string template = "", float towards = 180)
    {
        var picture = new CameraImage();
        return New("model").Sized(400, 500).With(picture, new Fluid3DObject
        {
            picture = picture, cameraTemplate = ModelCamera.Value, RenderTemplate = template.Length > 0 ? Templates.Find(template) : null,
            addCollider = true, initialRotation = new(0, towards), rotationMax = new(10, 0), wrapRotationY = true, objectOffsets = new(0, 0, -6),
        });
    }
}
