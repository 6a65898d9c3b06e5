/// <summary>
/// The trainer's short answers to whoever hits him, holds something out to him or is after his mugs, in the middle of any task.
/// </summary>
internal sealed class TrainerComebacks
{
    [Raises]
    readonly BasicEventData _offered,
        _mugsWanted;

    public TrainerComebacks(CharacterBase trainer)
    {
        var name = trainer.Object.Name;
        Hit = Channel($"{name}_Hit");
        _offered = Channel($"{name}_Offered");
        _mugsWanted = Channel($"{name}_MugsWanted");
        ChannelRelay.On(trainer.Object.Get<BodyCollision>()!.OnHit).Raise(Hit);
        const float FACE = 0.12f; // metres
        var face = trainer.PlaceInHead("Face");
        ReachWatcher.Place($"{name}'s face", face, FACE).Where(static item => item is not null).Raise(_offered);
        ReachWatcher.Place($"{name} patted", face, FACE, isWordless: true).Is(null).Call(_ => ReachAnswer.Squash(trainer.Transform));
        var mug = trainer.Object.Part("mug").Transform;
        ReachWatcher
            .Place($"{name}'s mugs", mug, size: 0.22f, isWordless: true)
            .Raise(_mugsWanted)
            .Call(() =>
            {
                ReachAnswer.Squash(trainer.Transform);
                VXAudioManager.PlaySound3DAtTransform("Collide_Glass_Light", mug);
            });
    }

    [Raises]
    public BasicEventData Hit { get; }

    /// <summary>Gives the answers to a tree that ends in a task. One that answers a hit itself keeps its own words.</summary>
    public void AddTo(TextTreeData tree)
    {
        foreach (var (answer, tried) in new[] { ("Hit", Hit), ("Offered", _offered), ("Mugs", _mugsWanted) })
        {
            if (!tree.PendingTask!.Twins.Exists(twin => twin.Tried == tried))
                tree.TwinTerm($"Trainer_Comeback_{answer}", tried).Gesturing("shake");
        }
    }
}
