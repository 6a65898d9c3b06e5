using System.Diagnostics.CodeAnalysis;

/// <summary>Something that followers gather on, as flies do on honey. Each admitted follower gets a location of its own.</summary>
internal sealed class FollowTarget : Component
{
    /// <summary>The locations. With none, the target's own transform is the only one.</summary>
    internal IReadOnlyList<Transform> _OptionalFollowTransforms = [];

    internal int _importance = -1;
    internal int _maxFollowers = 1;

    /// <summary>Metres within which a follower has arrived.</summary>
    internal float _minFollowRadius = 0.1f;

    internal readonly Delegates _Delegates = new();

    // Slot k holds the follower that stands at location k.
    Follower?[] _followers = [];
    FollowLocation[] _FollowLocations = [];
    VXInteractorBase? _Interactor;

    /// <summary>Ranks targets for followers that can choose.</summary>
    public int Importance => _importance;

    public float MinFollowRadius => _minFollowRadius;

    public float SqrMinFollowRaius => _minFollowRadius * _minFollowRadius;

    public Transform FollowTransform => _OptionalFollowTransforms.Count > 0 ? _OptionalFollowTransforms[0] : Transform;

    public bool IsFollowed { get; private set; }

    public VXCallback<bool> OnFollowedUpdated { get; } = new();

    public int FollowerCount
    {
        get;
        set
        {
            field = value;
            SetFollowed(value > 0);
        }
    }

    public bool AddFollower(Follower follower) => AddFollower(follower, out _);

    public bool AddFollower(Follower follower, [NotNullWhen(true)] out FollowLocation? followLocation)
    {
        followLocation = null;
        var slot = Array.IndexOf(_followers, null);
        if (FollowerCount >= _maxFollowers || slot < 0 || slot >= _FollowLocations.Length)
            return false;

        _followers[slot] = follower;
        followLocation = _FollowLocations[slot];
        followLocation.IsAvailable = false;
        FollowerCount++;
        return true;
    }

    /// <summary>Releases the follower in the lowest slot, and returns it.</summary>
    public Follower? RemoveFollower() =>
        Array.Find(_followers, static follower => follower is not null) is { } first && RemoveFollower(first) ? first : null;

    public bool RemoveFollower(Follower f)
    {
        var slot = Array.IndexOf(_followers, f);
        if (slot < 0)
            return false;

        _followers[slot] = null;
        _FollowLocations[slot].IsAvailable = true;
        FollowerCount--;
        return true;
    }

    /// <summary>Also for followers that take no slot.</summary>
    public void SetFollowed(bool val)
    {
        if (IsFollowed == val)
            return;

        IsFollowed = val;
        OnFollowedUpdated.Run(val);
        if (val)
            _Delegates.OnFollowed?.Invoke();
    }

    /// <summary>Rumbles the controller if the target is on one of the player's hands.</summary>
    public void TryRumble(VXInput.RumblePulseStrength strength, VXInput.RumblePusleLength length)
    {
        if (_Interactor is not null)
            VXInput.StartRumblePulse(_Interactor.controller, strength, length);
    }

    protected override void OnCreate()
    {
        _FollowLocations = [.. _OptionalFollowTransforms.DefaultIfEmpty(Transform).Select(place => new FollowLocation(place))];
        _followers = new Follower?[_maxFollowers];
        _Interactor = Object.Get<VXInteractorBase>();
    }

    public sealed class FollowLocation(Transform place)
    {
        public Transform transform => place;

        public bool IsAvailable { get; set; } = true;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnFollowed;
    }
}
