using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>
/// A picture that is set directly or named in an atlas. A named one is only held while the image is seen, so that hidden screens
/// keep no pictures.
/// </summary>
public class FluidImage : Image
{
    bool spriteFromAtlas;

    /// <summary>Comes before the name; a picture set directly makes room for it.</summary>
    public SpriteAtlas? Atlas
    {
        get;
        set
        {
            if (value is null)
            {
                DeInit();
                atlasedSpriteName = "";
            }
            field = value;
            if (!spriteFromAtlas) Sprite = null;
        }
    }

    public string AtlasedSpriteName
    {
        get => atlasedSpriteName;
        set
        {
            if (HasValidSprite && atlasedSpriteName == value) return;
            atlasedSpriteName = value;
            Init();
        }
    }

    string atlasedSpriteName = "";

    public bool HasValidSprite => Sprite is not null;
    public bool HasValidAtlasInfo => Atlas is not null && atlasedSpriteName.Length > 0;

    public void Init()
    {
        DeInit();
        if (!HasValidAtlasInfo || !IsRunning) return;
        Sprite = Atlas!.Find(atlasedSpriteName);
        spriteFromAtlas = HasValidSprite;
    }

    public void DeInit()
    {
        if (spriteFromAtlas) Sprite = null;
        spriteFromAtlas = false;
    }

    /// <summary>Fills up or empties over some game time. Whoever asks last is told when it is done.</summary>
    public void SetFillAmountTimed(float value, float duration, Easing? easing = null, Action? onComplete = null) =>
        SceneObject.GetOrAdd<FillMotion>().Start(this, Math.Clamp(value, 0, 1), duration, easing, onComplete);

    protected override void OnEnable() => Init();
    protected override void OnDisable() => DeInit();
}

/// <summary>Moves the fill amount of the image on the same object.</summary>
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
