using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    static readonly Lazy<SceneObject> ModelCamera = new(() =>
        Templates.Make("ModelCamera", () =>
            new SceneObject().With(new Camera { Main = false, FieldOfView = 24, Layers = 1u << Layers.Ui3D })));

    /// <summary>A model among the widgets that can be turned with a finger.</summary>
    /// <param name="template">The model's template. It can also be set later, before the widget is shown.</param>
    /// <param name="towards">The first angle. Figures look away from the player at 0.</param>
    public SceneObject Model(string template = "", float towards = 180)
    {
        var picture = new CameraImage();
        return New("model").Sized(400, 500).With(picture, new Fluid3DObject
        {
            picture = picture, cameraTemplate = ModelCamera.Value, RenderTemplate = template.Length > 0 ? Templates.Find(template) : null,
            addCollider = true, initialRotation = new(0, towards), rotationMax = new(10, 0), wrapRotationY = true,
            objectOffsets = new(0, 0, -6),
        });
    }
}
