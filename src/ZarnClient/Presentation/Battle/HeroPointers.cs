/*
 * Pointers are dealt out afresh at each update, so none belongs to a certain hero. Living heroes
 * with an active root take them in list order, and the rest are hidden.
 */
using Engine;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>Tells the player where the heroes are whom the camera doesn't show.</summary>
sealed class HeroPointers
{
    const string Template = "UI_HeroPointer";

    readonly HeroPointer[] pointers;

    public HeroPointers(Transform container)
    {
        pointers = new HeroPointer[Tuning.Game.HeroesPerParty];
        for (var i = 0; i < pointers.Length; i++)
        {
            pointers[i] = Templates.Copy(Templates.Find(Template)!, container).Get<HeroPointer>()!;
            pointers[i].SceneObject.SetActive(false);
        }
    }

    public void Update(List<Character> characters)
    {
        var next = 0;
        foreach (var character in characters)
            if (next < pointers.Length && character is { IsHero: true, IsDead: false, RenderObject.Root.ActiveSelf: true })
                pointers[next++].Point(character.RenderObject.Rules, character.RenderObject.Ground);
        // With five pointers and three such heroes, next is 3 here, and pointers 3 and 4 are
        // switched off.
        for (; next < pointers.Length; next++) pointers[next].SceneObject.SetActive(false);
    }
}
