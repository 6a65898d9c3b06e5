/// <summary>
/// Slides, fades and nudges for objects on a canvas, as routines in unscaled time. Distances are in canvas units and count from
/// the object's home: its local position at its first transition. Each transition waits for the one before it.
/// </summary>
internal static class UITransitions
{
    const float SLIDE_DISTANCE = 50,
        PRESS_DEPTH = 40,
        HOVER_LIFT = 10;
    const float SHORT_TIME = 0.2f; // seconds
    const float LONG_TIME = 0.3f; // seconds
    const float HOVER_TIME = 0.025f; // seconds

    public enum SlideDirection
    {
        Up = 0,
        Down = 1,
    }

    static Dictionary<Transform, Vector3> HomePositions => Run.Get<State>()._homePositions;

    /// <summary>Activates the object, and fades it in while it slides to its home.</summary>
    public static IEnumerator SlideInObject(Transform go, SlideDirection direction, float scale)
    {
        yield return WaitUntilIdle(go);
        go.Object.ActiveSelf = true;
        Fade(go, from: go.Object.Get<CanvasGroup>()?.Alpha ?? 0, to: 1, SHORT_TIME);
        if (Travel(direction, scale) is not { } travel)
            yield break;

        var home = GetHomePosition(go);
        go.LocalPosition = home - Vector3.UnitY * travel;
        yield return Tween.LocalHeight(go, home.Y, LONG_TIME).Ease(Ease.OutQuad).Unscaled();
    }

    /// <summary>Fades the object out while it slides away from its home, and deactivates it.</summary>
    public static IEnumerator SlideOutObject(Transform go, SlideDirection direction, float scale)
    {
        yield return WaitUntilIdle(go);
        Fade(go, from: Group(go).Alpha, to: 0, SHORT_TIME);
        if (Travel(direction, scale) is { } travel)
            yield return Tween.LocalHeight(go, GetHomePosition(go).Y + travel, SHORT_TIME).Ease(Ease.InQuad).Unscaled();

        go.Object.ActiveSelf = false;
    }

    public static IEnumerator FadeInObject(Transform go)
    {
        yield return WaitUntilIdle(go);
        go.Object.ActiveSelf = true;
        yield return Fade(go, from: 0, to: 1, LONG_TIME);
    }

    public static IEnumerator FadeOutObject(Transform go)
    {
        yield return WaitUntilIdle(go);
        yield return Fade(go, from: Group(go).Alpha, to: 0, LONG_TIME);
        go.Object.ActiveSelf = false;
    }

    /// <summary>Pushes the button in and out again, and then waits a quarter of a second of game time.</summary>
    public static IEnumerator OnButtonSelected(Transform button)
    {
        yield return WaitUntilIdle(button);
        var nudge = Nudge(button, PRESS_DEPTH, 0.05f).Loops(2, LoopKind.Yoyo);
        yield return VXYielders.WaitForSeconds(0.25f);
        yield return nudge;
    }

    public static IEnumerator OnButtonHoverEnter(Transform button)
    {
        yield return WaitUntilIdle(button);
        Nudge(button, -HOVER_LIFT, HOVER_TIME);
        yield return null;
    }

    public static IEnumerator OnButtonHoverExit(Transform? button)
    {
        if (button.Live() is not { } live)
            yield break;

        yield return WaitUntilIdle(live);
        Nudge(live, 0, HOVER_TIME);
    }

    /// <summary>The recorded home, or the origin and a warning if no transition has run on the object.</summary>
    public static Vector3 GetHomePosition(Transform transform)
    {
        if (!HomePositions.TryGetValue(transform, out var home))
            Log.Warning($"Couldn't find requested home position for transform {transform}");

        return home;
    }

    /// <summary>Records the current local position as the object's home, unless it has one.</summary>
    public static void CheckForDictionary(Transform transform) => HomePositions.TryAdd(transform, transform.LocalPosition);

    /// <summary>Forgets all homes. Every scene change does this.</summary>
    public static void OnEnterNewScene() => HomePositions.Clear();

    static IEnumerator WaitUntilIdle(Transform go)
    {
        CheckForDictionary(go);
        while (Tween.IsTweening(go))
            yield return null;
    }

    static float? Travel(SlideDirection direction, float scale) =>
        direction switch
        {
            SlideDirection.Up => SLIDE_DISTANCE * scale,
            SlideDirection.Down => -SLIDE_DISTANCE * scale,
            _ => null,
        };

    static CanvasGroup Group(Transform go) => go.Object.Get<CanvasGroup>() ?? go.Object.Add(new CanvasGroup());

    static Tween Fade(Transform go, float from, float to, float seconds)
    {
        var group = Group(go);
        group.Alpha = from;
        return Tween.Alpha(group, to, seconds).Unscaled().Target(go);
    }

    static Tween Nudge(Transform button, float depth, float seconds) =>
        Tween.LocalZ(button, GetHomePosition(button).Z + depth, seconds).Unscaled();

    sealed class State
    {
        public readonly Dictionary<Transform, Vector3> _homePositions = [];

        public State() => Scenes.ActiveChanged.AddCallback(_ => OnEnterNewScene());
    }
}
