using Vorlix;

/// <summary>The sign of the house over the clouds: what the player sees before there are any rooms.</summary>
internal sealed class SunriseBackdrop : Component
{
    const int RAY_COUNT = 15;

    /// <summary>Teal, like the doors.</summary>
    public static Camera Camera => new() { Background = Color.Hex("#2F6B6B") };

    public static SunriseBackdrop Place() => Model.Load("splash").Place().Add(new SunriseBackdrop());

    /// <summary>One of the things that it is made of.</summary>
    public Transform Find(string name) => Object.Part(name).Transform;

    protected override void OnStart()
    {
        // By one ray, and it looks as before.
        Tween.LocalRotation(Find("rays"), Rotations.Euler(0, 0, 360f / RAY_COUNT), 7).Ease(Ease.Linear).Loops(Tween.INFINITE);
        Drift("clouds_near", 0.14f, 3.5f);
        Drift("clouds_far", -0.1f, 4.5f);
        StartRoutine(Twinkle());
    }

    void Drift(string name, float distance, float seconds) =>
        Tween.LocalX(Find(name), distance, seconds).Ease(Ease.InOutSine).Loops(Tween.INFINITE, LoopKind.Yoyo);

    /// <summary>Every other bulb, in turn.</summary>
    IEnumerator Twinkle()
    {
        var (lit, dim) = (Find("bulbs_even").Object.Get<Renderer>()!, Find("bulbs_odd").Object.Get<Renderer>()!);
        while (true)
        {
            lit.Color = Color.WHITE;
            dim.Color = Color.Hex("#C08A4A");
            (lit, dim) = (dim, lit);
            yield return VXYielders.WaitForSeconds(0.35f);
        }
    }
}
