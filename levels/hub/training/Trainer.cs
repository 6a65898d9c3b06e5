/// <summary>He teaches new staff to take, place and throw. Never has a mug fallen from his head, and he keeps an eye on whoever is new.</summary>
internal sealed class Trainer : Component
{
    internal readonly Listeners _Listeners = new();

    Animator _animator = null!;
    LookAtSolver _gaze = null!;

    /// <summary>Somebody has hit the bin.</summary>
    public void Cheer() => _animator.SetTrigger("wave");

    protected override void OnCreate()
    {
        var model = Model.Load("trainer");
        var body = model.Place(Transform);
        Object.Add(new CapsuleCollider { Radius = 0.3f, Height = 1.9f, Centre = new Vector3(0, 0.95f, 0), Surface = "Clothing" });
        _animator = body.Add(new Animator(Manners(model.Clips)));
        _gaze = body.Add(new LookAtSolver { Bones = [(body.Find("body")!.Transform, 0.15f), (body.Find("head")!.Transform, 0.6f)], MaxSideways = 60 });
    }

    protected override void OnStart()
    {
        _gaze.Target = Headset.Eyes?.Transform;
        Cheer();
    }

    protected override void OnEnable() => _Listeners.OnDoneWell?.Subscribe(Cheer);

    protected override void OnDisable() => _Listeners.OnDoneWell?.Unsubscribe(Cheer);

    static AnimatorGraph Manners(IReadOnlyDictionary<string, Clip> clips)
    {
        var graph = new AnimatorGraph().Trigger("wave");
        var body = graph.Layer("Body");
        body.State("Idle", clips["idle"].Looped());
        body.State("Wave", clips["wave"]);
        body.From("Idle").To("Wave", 0.2f).If("wave");
        body.From("Wave").To("Idle", 0.3f).AtEnd();
        return graph;
    }

    internal sealed class Listeners
    {
        /// <summary>He is proud of the player.</summary>
        public BasicEventData? OnDoneWell;
    }
}
