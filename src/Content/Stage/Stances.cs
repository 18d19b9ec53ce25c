using Engine;
using ZarnClient;
using ZarnCore.StatusEffects;

namespace Content.Stage;

/// <summary>What is seen of figures who can take a stance.</summary>
static class Stances
{
    public static SceneObject WithStances(this SceneObject figure, string name)
    {
        if (name != "ruel-emptycoat") return figure;
        var vigil = Effects.Vigil();
        vigil.SetActive(false);
        return figure.Add(vigil)
            .With(new StanceRendering { stanceGroup = new(stance => stance == Stance.Type.Offesive ? [vigil] : []) });
    }
}
