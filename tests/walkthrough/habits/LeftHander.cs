/// <summary>Does everything with the other hand.</summary>
internal sealed class LeftHander : PersistentPlayer
{
    public LeftHander(Walkthrough walk, Visit visit)
        : base(walk, visit) => Run.Get<Handedness>().IsLeft = true;
}
