using Engine.Input;

namespace Engine.Interface;

/// <summary>A control that is on or off.</summary>
public class Toggle : Selectable, IPointerClick
{
    bool isOn;

    /// <summary>Sends the new state, also after a change by code.</summary>
    public Signal<bool> Changed { get; } = new();

    /// <summary>Shown while the toggle is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Only one toggle of a group is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Toggles.Remove(this);
            field = value;
            field?.Toggles.Add(this);
        }
    }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value || !value && Group is { } group && !group.Toggles.Exists(other => other != this && other.isOn)) return;
            isOn = value;
            ShowMark();
            if (value) Group?.TurnOthersOff(this);
            Changed.Send(value);
        }
    }

    /// <summary>Changes the state without an event.</summary>
    public void SetQuietly(bool on)
    {
        isOn = on;
        ShowMark();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Flip();

    protected void Flip()
    {
        if (IsRunning && IsInteractable) IsOn = !IsOn;
    }

    protected override void OnEnable() => ShowMark();

    void ShowMark() => Mark?.SetActive(isOn);
}

public class ToggleGroup : Component
{
    public List<Toggle> Toggles { get; } = [];

    internal void TurnOthersOff(Toggle chosen)
    {
        foreach (var toggle in Toggles.ToArray())
            if (toggle != chosen) toggle.IsOn = false;
    }
}
