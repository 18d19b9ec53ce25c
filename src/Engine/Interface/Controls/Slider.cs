using Engine.Input;

namespace Engine.Interface;

/// <summary>A value between two limits that the player sets by dragging a handle.</summary>
public class Slider : Selectable, IBeginDrag, IDrag, IEndDrag
{
    float value;

    public Signal<float> Changed { get; } = new();

    /// <summary>Its anchors follow the value, so its parent has to be as wide as the handle's path.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Reaches from the left end to the handle.</summary>
    public RectTransform? Fill { get; set; }

    public float MinValue { get; set; }
    public float MaxValue { get; set; } = 1;
    public bool WholeNumbers { get; set; }

    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, MinValue, MaxValue);
            if (WholeNumbers) value = MathF.Round(value);
            if (this.value == value) return;
            this.value = value;
            Show();
            Changed.Send(value);
        }
    }

    public float NormalizedValue => Maths.InverseLerp(MinValue, MaxValue, value);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public virtual void OnBeginDrag(PointerEvent pointer) { }
    public virtual void OnDrag(PointerEvent pointer) => Follow(pointer);
    public virtual void OnEndDrag(PointerEvent pointer) { }

    protected override void OnEnable() => Show();

    void Follow(PointerEvent pointer)
    {
        if (pointer.Id != 0 || !IsInteractable) return;
        var way = Handle?.Parent as RectTransform ?? RectTransform;
        Value = Maths.Lerp(MinValue, MaxValue, (way.ScreenToLocal(pointer.Position).X - way.Rect.X) / way.Size.X);
    }

    void Show()
    {
        var at = NormalizedValue;
        if (Handle is not null) (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin with { X = at }, Handle.AnchorMax with { X = at });
        if (Fill is not null) Fill.AnchorMax = Fill.AnchorMax with { X = at };
    }
}

/// <summary>Shows which part of a list is visible, and scrolls it. While all of the list is, there is no handle.</summary>
public class Scrollbar : Selectable, IBeginDrag, IDrag
{
    float grip;

    public Signal<float> Changed { get; } = new();
    public RectTransform? Handle { get; set; }

    /// <summary>0 at the bottom, 1 at the top.</summary>
    public float Value { get; private set; }

    /// <summary>The visible share of the content.</summary>
    public float Size { get; private set; } = 1;

    public void Set(float value, float size)
    {
        (Value, Size) = (Math.Clamp(value, 0, 1), Math.Clamp(size, 0.08f, 1));
        if (Handle is null) return;
        Handle.SceneObject.SetActive(Size < 1);
        var from = Value * (1 - Size);
        (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin with { Y = from }, Handle.AnchorMax with { Y = from + Size });
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        var at = At(pointer);
        var from = Value * (1 - Size);
        // a gripped handle stays under the pointer; after a press beside it, its middle moves there
        grip = at >= from && at <= from + Size ? at - from : Size / 2;
        Move(at);
    }

    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnDrag(PointerEvent pointer) => Move(At(pointer));

    void Move(float at)
    {
        if (Size >= 1 || !IsInteractable) return;
        Set((at - grip) / (1 - Size), Size);
        Changed.Send(Value);
    }

    float At(PointerEvent pointer)
    {
        var way = Handle?.Parent as RectTransform ?? RectTransform;
        return (way.ScreenToLocal(pointer.Position).Y - way.Rect.Min.Y) / way.Size.Y;
    }
}
