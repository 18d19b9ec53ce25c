using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>One triangle that covers the whole target.</summary>
sealed class Screen
{
    readonly uint array = Rlgl.LoadVertexArray();

    public int Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        return 1;
    }
}
