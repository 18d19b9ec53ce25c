/*
 * Show takes a text from the pool, places it above the combatant and starts it with the areas that
 * bars and other rising texts already cover. Update gives finished texts back, and without it the
 * pool would run dry. The two share usedFloatingText, which holds what was taken and not yet given
 * back.
 */
using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>The numbers that rise from combatants whose health changes. Their number is limited.</summary>
public sealed class FloatingTexts
{
    const int FloatingTextPoolSize = 40;
    const float OverBar = 1.8f;

    readonly SceneObject textContainer = new("TextContainer", new RectTransform());
    readonly Pool<FloatingText> floatingText;

    readonly List<FloatingText> usedFloatingText = [];

    IEnumerable<FloatingText> Risen => usedFloatingText.Where(text => text.IsAlive);

    public FloatingTexts(Transform canvas)
    {
        textContainer.Transform.SetParent(canvas);
        textContainer.Add<Canvas>();
        textContainer.Transform.SetAsFirstSibling();
        floatingText = new(FloatingTextPoolSize, () =>
        {
            var text = Templates.Copy(Templates.Find(CombatRendererConstants.FloatingText)!, textContainer.Transform).Get<FloatingText>()!;
            text.SceneObject.SetActive(false);
            return text;
        });
        CombatRendererSetDamageTextVisibility.AddListener(this, textContainer.SetActive);
    }

    /// <summary>The number appears over the health bar and the signs, if there are any.</summary>
    public void Show(BaseObject changed, int delta, int ability, bool bonus, IEnumerable<HealthBar> bars)
    {
        // The flag is tested first, so a thing without damage text takes nothing from the pool. If
        // the pool has none left, the number is dropped.
        if (changed is StationaryObject thing && thing.Options.HasFlag(StationaryRenderingOptions.NoDamageText)
            || floatingText.GetObject() is not { } text)
        {
            return;
        }
        // A bar with an owner sets the place. Otherwise it is the root, raised by the look's
        // offset for stationary objects and by 0 for others.
        var (anchor, offset) = changed.RenderObject.HealthBar is { Owner: { } owner } bar
            ? (owner, bar.Offset)
            : (changed.RenderObject.Root.Transform, (changed as StationaryObject)?.RenderObject.Look.HealthBarOffset ?? 0);
        var from = anchor.Position + new Vector3(0, offset + OverBar, 0);
        from.Y = Math.Max(from.Y, CombatVFXManager.Instance.TopOfSigns(changed.RenderObject.Id));
        text.SceneObject.SetActive(true);
        // The text joins the used ones only afterwards, so its own area isn't among those it is
        // given.
        text.DamageText(from, delta, ability, changed, bonus, [.. bars.Select(bar => bar.Area), .. Risen.Select(other => other.Area)]);
        usedFloatingText.Add(text);
    }

    public void Update()
    {
        // Runs backwards because RemoveAt shifts the later entries, and a forward loop would skip
        // one after each removal.
        for (var i = usedFloatingText.Count - 1; i >= 0; i--)
        {
            var text = usedFloatingText[i];
            if (text.IsAlive) continue;
            text.SceneObject.SetActive(false);
            floatingText.ReleaseObject(text);
            usedFloatingText.RemoveAt(i);
        }
    }

    public void Deinit()
    {
        Listening.End(this);
        Scene.Destroy(textContainer);
    }
}
