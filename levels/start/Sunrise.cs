using Vorlix;

/// <summary>The sign of the house over the clouds: what the player sees before there are any rooms.</summary>
internal sealed class Sunrise : Component
{
    const int RAYS = 15;

    /// <summary>Teal, like the doors.</summary>
    public static Camera Eyes => new() { Background = Color.Hex("#2F6B6B") };

    public static Sunrise Place() => Model.Load("splash").Place().Add(new Sunrise());

    /// <summary>One of the things that it is made of.</summary>
    public Transform Find(string name) => Object.Part(name).Transform;

    protected override void OnStart()
    {
        // By one ray, and it looks as before.
        Tween.LocalRotation(Find("rays"), Rotations.Euler(0, 0, 360f / RAYS), 7).Ease(Ease.Linear).Loops(Tween.ENDLESS);
        Drift("clouds_near", 0.14f, 3.5f);
        Drift("clouds_far", -0.1f, 4.5f);
        StartRoutine(Twinkle());
    }

    void Drift(string name, float way, float seconds) =>
        Tween.LocalX(Find(name), way, seconds).Ease(Ease.InOutSine).Loops(Tween.ENDLESS, LoopKind.Yoyo);

    /// <summary>Every other bulb, in turn.</summary>
    IEnumerator Twinkle()
    {
        var (shining, dim) = (Find("bulbs_even").Object.Get<Renderer>()!, Find("bulbs_odd").Object.Get<Renderer>()!);
        while (true)
        {
            shining.Color = Color.WHITE;
            dim.Color = Color.Hex("#C08A4A");
            (shining, dim) = (dim, shining);
            yield return VXYielders.WaitForSeconds(0.35f);
        }
    }
}
