/*
 * Shows every template whose name starts with "fx-" on a grid, each over a figure of its own.
 * GalleryEffects collects the names and sets the backdrop and the camera to suit the number of
 * rows. Replays places the figures once and then, each 1.5 seconds, destroys the last round of
 * effects and copies in a new one.
 */
using Engine;
using Engine.Graphics;

namespace Content.Gallery;

/// <summary>All effects of a battle at once, each on a figure, repeated for ever.</summary>
static class Effects
{
    const int Columns = 8;
    const float Across = 24, Up = 22;

    [Template]
    public static SceneObject GalleryEffects()
    {
        // Ordinal order keeps each effect in the same place whatever the culture.
        string[] names = [.. Templates.Names.Where(name => name.StartsWith("fx-")).Order(StringComparer.Ordinal)];
        // Rounds up: 8 names give 1 row, 9 give 2. With no names it is still 1, so the wall keeps
        // a height.
        var rows = (names.Length - 1) / Columns + 1;
        var dusk = new SceneObject("dusk").With(
            new MeshRenderer { Mesh = Wall(Columns * Across, rows * Up), SharedMaterial = FlatMaterial.Of(null) });
        dusk.Transform.LocalPosition = new(0, 0, 12);
        var camera = new SceneObject("camera").With(new Camera { FieldOfView = 30 });
        // Centred on the eight columns at x 84, and further back as rows are added: three rows put
        // it at z -128.7.
        camera.Transform.LocalPosition = new((Columns - 1) * Across / 2, (rows - 0.5f) * Up / 2, -rows * Up * 1.95f);
        return new SceneObject("effects").With(new Replays(names)).Add(dusk, camera);
    }

    /// <summary>
    /// The corners reach one full size beyond the grid on each side, so the wall is three times as
    /// wide and high as asked.
    /// </summary>
    static Mesh Wall(float width, float height) => new(
        [
            .. from corner in ((int X, int Y)[])[(-1, -1), (-1, 2), (2, 2), (2, -1)]
               select FlatMaterial.Vertex(new(corner.X * width, corner.Y * height, 0), default, "#3A3550"),
        ],
        [0, 1, 2, 0, 2, 3]);

    sealed class Replays(string[] names) : Component
    {
        const float Seconds = 1.5f;

        readonly List<SceneObject> shown = [];
        /// <summary>
        /// Starts at the full interval, so the first update plays the effects without a wait.
        /// </summary>
        float age = Seconds;

        protected override void OnStart()
        {
            for (var i = 0; i < names.Length; i++) Put("corvane-threadle", i).Transform.LocalEulerAngles = new(0, 180, 0);
        }

        protected override void OnUpdate()
        {
            if ((age += GameTime.Delta) < Seconds) return;
            age = 0;
            shown.ForEach(Scene.Destroy);
            shown.Clear();
            for (var i = 0; i < names.Length; i++) shown.Add(Put(names[i], i, HeightOf(names[i])));
        }

        /// <summary>
        /// Place 10 is the third column of the second row, at x 48 and y 22. The template must
        /// exist, since the result of Find is used unchecked.
        /// </summary>
        SceneObject Put(string template, int place, float height = 0)
        {
            var made = Templates.Copy(Templates.Find(template)!, Transform);
            made.Transform.LocalPosition = new(place % Columns * Across, place / Columns * Up + height, 0);
            return made;
        }

        /// <summary>Effects of blows appear at the height of the chest.</summary>
        static float HeightOf(string name) => name.StartsWith("fx-hit") || name.StartsWith("fx-tick") ? 3.6f : 0;
    }
}
