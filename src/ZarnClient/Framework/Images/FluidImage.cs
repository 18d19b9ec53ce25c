using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>
/// An image whose picture is set directly or named in an atlas. A named picture is only loaded while the image is visible, so that hidden
/// screens keep no pictures.
/// </summary>
public class FluidImage : Image
{
    bool spriteFromAtlas;

    /// <summary>Must be set before the name. Setting it removes a picture that was set directly.</summary>
    public SpriteAtlas? Atlas
    {
        get;
        set
        {
            if (value is null)
            {
                DeInit();
                AtlasedSpriteName = "";
            }
            field = value;
            if (!spriteFromAtlas) Sprite = null;
        }
    }

    public string AtlasedSpriteName
    {
        get;
        set
        {
            if (HasValidSprite && field == value) return;
            field = value;
            Init();
        }
    } = "";

    public bool HasValidSprite => Sprite is not null;
    public bool HasValidAtlasInfo => Atlas is not null && AtlasedSpriteName.Length > 0;

    public void Init()
    {
        DeInit();
        if (!HasValidAtlasInfo || !IsRunning) return;
        Sprite = Atlas!.Find(AtlasedSpriteName);
        spriteFromAtlas = HasValidSprite;
    }

    public void DeInit()
    {
        if (spriteFromAtlas) Sprite = null;
        spriteFromAtlas = false;
    }

    /// <summary>Changes the fill amount over some game time. Only the last caller is told about the end.</summary>
    public void SetFillAmountTimed(float value, float duration, Easing? easing = null, Action? onComplete = null) =>
        SceneObject.GetOrAdd<FillMotion>().Start(this, Math.Clamp(value, 0, 1), duration, easing, onComplete);

    protected override void OnEnable() => Init();
    protected override void OnDisable() => DeInit();
}

/// <summary>Animates the fill amount of the image on the same object.</summary>
sealed class FillMotion : Component
{
    readonly FloatTween tweener = new();
    FluidImage? image;
    Action? onCompleteFill;

    public void Start(FluidImage filled, float value, float duration, Easing? easing, Action? onComplete)
    {
        (image, onCompleteFill) = (filled, onComplete);
        tweener.Start(filled.FillAmount, value, duration, easing);
        filled.FillAmount = tweener.Value;
        Enabled = true;
    }

    protected override void OnUpdate()
    {
        tweener.Advance(GameTime.Delta);
        image!.FillAmount = tweener.Value;
        if (tweener.IsRunning) return;
        Enabled = false;
        onCompleteFill?.Invoke();
    }
}
