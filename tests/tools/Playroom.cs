/// <summary>Test fixture: a floor, two scripted hands, and the objects that a test adds.</summary>
internal sealed class Playroom : IDisposable
{
    readonly Run _run = new();
    readonly FakeHeadset _headset = new();

    /// <param name="populate">Adds the test's objects while the scene is built.</param>
    /// <param name="hasPlayerHands">The player's whole hands, with models and colliders, in place of bare interactors.</param>
    public Playroom(Action? populate = null, bool hasPlayerHands = false)
    {
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => (entry.Level == LogLevel.Error ? Errors : LogLines).Add(entry.Text));
        MoveRight(new Vector3(0.2f, 1, 0.4f));
        MoveLeft(new Vector3(-0.2f, 1, 0.4f));
        TestScene.Enter("Playroom", () =>
        {
            Box("Floor", new Vector3(0, -0.5f, 0), new Vector3(20, 1, 20));
            if (hasPlayerHands)
                GameLayers.Define();

            Right = hasPlayerHands ? PlayerHands.Place(isRight: true) : MakeHand(VXInput.Controller.RHandController, VXNode.RightHand);
            Left = hasPlayerHands ? PlayerHands.Place(isRight: false) : MakeHand(VXInput.Controller.LHandController, VXNode.LeftHand);
            populate?.Invoke();
        });
        Play(0.3f);
    }

    public HavrelHand Right { get; private set; } = null!;
    public HavrelHand Left { get; private set; } = null!;

    /// <summary>The state that the headset reports from the next tick on.</summary>
    public ref DeviceState Device => ref _headset.State;

    public List<string> LogLines { get; } = [];
    public List<string> Errors { get; } = [];

    public static SceneObject Box(string name, Vector3 position, Vector3 size)
    {
        var box = new SceneObject(name);
        box.Transform.Position = position;
        box.Add(new BoxCollider { Size = size });
        return box;
    }

    /// <summary>Adds an interactive box without gravity, ten centimetres wide by default.</summary>
    public static T AddItem<T>(T item, Vector3 position, float size = 0.1f)
        where T : VXInteractiveObjectBase
    {
        var box = Box("Thing", position, new Vector3(size));
        box.Add(new Body { UsesGravity = false });
        return box.Add(item);
    }

    /// <summary>Adds the avatar, for components that ask it for the player's head or hips.</summary>
    public static Player AddPlayer()
    {
        GameLayers.Define();
        return AvatarBuilder.Place(Scenes.FindFirst<VXCameraRig>()!.Object, PlayerRig.PlaceMouth());
    }

    /// <summary>Puts the right hand there from the next tick on. It takes up to three ticks to hover what is there.</summary>
    public void MoveRight(Vector3 position, Quaternion? rotation = null) =>
        _headset.State.Right.Pose = new Pose(position, rotation ?? Quaternion.Identity);

    public void MoveLeft(Vector3 position, Quaternion? rotation = null) =>
        _headset.State.Left.Pose = new Pose(position, rotation ?? Quaternion.Identity);

    public void SqueezeRight(bool on = true)
    {
        _headset.State.Right.Trigger = on ? 1 : 0;
        Tick(2);
    }

    public void SqueezeLeft(bool on = true)
    {
        _headset.State.Left.Trigger = on ? 1 : 0;
        Tick(2);
    }

    public void Tick(int count = 1) => _run.Tick(count);

    public void Play(float seconds) => _run.Play(seconds);

    public void Dispose() => _run.Dispose();

    static HavrelHand MakeHand(VXInput.Controller controller, VXNode node) =>
        new SceneObject($"{node}").Add(
            new HavrelHand
            {
                controller = controller,
                attachParams = { nodeToAttachWith = node },
                dropDistance = 0.25f,
                _useDistanceGrab = false,
            }
        );
}
