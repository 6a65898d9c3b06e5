/// <summary>The backdrop of the splash and loading screens: the title sign above the clouds.</summary>
internal sealed class SunriseBackdrop : Component
{
    const int RAY_COUNT = 15;

    /// <summary>Creates the camera for this backdrop. Its background is the teal of the doors.</summary>
    public static Camera Camera => new() { Background = Color.Hex("#2F6B6B") };

    public static SunriseBackdrop Place() => Model.Load("start/splash").Place().Add(new SunriseBackdrop());

    /// <summary>Finds a part of the backdrop's model by name.</summary>
    public Transform Find(string name) => Object.Part(name).Transform;

    protected override void OnStart()
    {
        // Rotating by exactly one ray makes the loop seamless.
        Tween.LocalRotation(Find("rays"), Rotations.Euler(0, 0, 360f / RAY_COUNT), 7).Ease(Ease.Linear).Loops(Tween.INFINITE);
        Drift("clouds_near", 0.14f, 3.5f);
        Drift("clouds_far", -0.1f, 4.5f);
        Object.Add(new ChasingBulbs { Even = Object.Part("bulbs_even"), Odd = Object.Part("bulbs_odd") });
    }

    void Drift(string name, float distance, float seconds) =>
        Tween.LocalX(Find(name), distance, seconds).Ease(Ease.InOutSine).Loops(Tween.INFINITE, LoopKind.Yoyo);
}
