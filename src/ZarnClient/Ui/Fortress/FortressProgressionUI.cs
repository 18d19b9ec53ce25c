using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using Corners = ZarnCore.FortressMap.GridSpaceConvertor.SubCellPositions;

namespace ZarnClient.UI;

/// <summary>An area of the fortress from its lower left to its upper right cell, and the condition that unlocks it.</summary>
public readonly record struct FortressProgressionAreaInfo(Vector2 BottomLeftCoordinates, Vector2 TopRightCoordinates, int UnlockLevel);

/// <summary>Covers the areas in which the player can't build yet, and shows the level that unlocks each.</summary>
public sealed class FortressProgressionUI : FluidLayout
{
    readonly List<FortressProgressionLockedArea> lockedAreaUIs = [];

    public required FortressProgressionLockedArea template;

    /// <summary>The area at index i is unlocked at unlock level i + 1.</summary>
    public FortressProgressionAreaInfo[] areaInfos = [];

    protected override void DeinitViews() => Clear();

    /// <summary>The player may have reached another level since he was here.</summary>
    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        Clear();
        if (Grid.Instance is { NumFortressUnlockLevels: > 0 } grid) Create(grid.FortressUnlockLevel);
    }

    protected override void OnShowEnd()
    {
        base.OnShowEnd();
        UpdateFortressProgression.AddListener(this, OnUnlockLevel);
    }

    void OnUnlockLevel(int unlockLevel)
    {
        Clear();
        Create(unlockLevel);
    }

    void Create(int unlockLevel)
    {
        for (var i = areaInfos.Length - 1; i >= unlockLevel; i--)
        {
            var area = Templates.Copy(template, Transform);
            area.SetData(areaInfos[i]);
            lockedAreaUIs.Add(area);
        }
    }

    void Clear()
    {
        foreach (var area in lockedAreaUIs) Scene.Destroy(area.SceneObject);
        lockedAreaUIs.Clear();
    }
}

/// <summary>Covers a locked area on the screen. A press shows what is needed to unlock it.</summary>
public sealed class FortressProgressionLockedArea : Component
{
    const string ShowInfoParameter = "ShowInfo";

    public required RectTransform root;
    public required FluidText text;

    /// <summary>The size of the sign in world units.</summary>
    public float desiredWidth = 40, desiredHeight = 14;

    /// <summary>The height of the text at its original size. 0 if the text isn't scaled.</summary>
    public float textControlHeight;

    Vector3 bottomLeftWorldPos, topRightWorldPos;
    bool showing;

    public void SetData(FortressProgressionAreaInfo area)
    {
        bottomLeftWorldPos = GridSpaceConvertor.ToWorldSpacePosition(
            CellAt(area.BottomLeftCoordinates), Corners.LeftVertical | Corners.BottomHoriz);
        topRightWorldPos = GridSpaceConvertor.ToWorldSpacePosition(
            CellAt(area.TopRightCoordinates), Corners.RightVertical | Corners.TopHoriz);
        PlaceSign(new(0.5f));
        text.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$FORTRESS_UNLOCK", Grid.Instance.PlayerUnlockLevels?.ElementAtOrDefault(area.UnlockLevel) ?? 0);

        static XnaGeometry.Int2 CellAt(Vector2 place) => new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    /// <param name="middle">In shares of the area.</param>
    void PlaceSign(Vector2 middle)
    {
        var size = topRightWorldPos - bottomLeftWorldPos;
        var half = new Vector2(desiredWidth / size.X, desiredHeight / size.Y) / 2;
        (root.AnchorMin, root.AnchorMax) = (middle - half, middle + half);
    }

    public void ShowInfo(bool show)
    {
        if (show == showing) return;
        SceneObject.Get<Animator>()?.SetBool(ShowInfoParameter, show);
        showing = show;
        if (show) Fingers.Drag.Add(OnDrag);
        else Fingers.Drag.Remove(OnDrag);
    }

    protected override void OnEnable()
    {
        ShowInfo(false);
        Fingers.Tap.Add(this, OnTap);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
    }

    protected override void OnDisable() => ShowInfo(false);

    protected override void OnLateUpdate()
    {
        ScreenRects.Cover(RectTransform, bottomLeftWorldPos, topRightWorldPos - bottomLeftWorldPos);
        if (MathF.Abs(textControlHeight) < 1e-4f) return;
        var scale = text.RectTransform.Rect.Size.Y / textControlHeight;
        text.Transform.LocalScale = new(scale, scale, 1);
    }

    /// <summary>The sign appears at the finger, so that it covers nothing else.</summary>
    void OnTap(Finger finger)
    {
        var isMeant = !showing && !finger.OverInterface && RectTransform.Contains(finger.Position);
        if (isMeant) PlaceSign((finger.Position - RectTransform.ScreenRect.Min) / RectTransform.ScreenRect.Size);
        ShowInfo(isMeant);
    }

    void OnDrag(Finger finger) => ShowInfo(false);

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        if (entered.StateType == typeof(GameModeYourFortressState)) ShowInfo(false);
    }
}
