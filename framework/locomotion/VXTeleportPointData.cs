namespace Vorlix.Locomotion;

/// <summary>A place where the player can stand, as its authors know it.</summary>
internal sealed class VXTeleportPointData : DataAsset
{
    internal VXTeleportPoint.Accessibility _accessibility;

    /// <summary>Levels in which it begins otherwise; the first that fits counts.</summary>
    internal IReadOnlyList<LevelAccessibility> _levelAccessibilityOverrides = [];

    internal VXPhysicsSFXManager.FootstepSubstance _footstepSubstance;

    /// <summary>Metres across and deep: the space around the point that the player's head has to stay in.</summary>
    internal Vector3 _boundaries = new(1, 0, 1);

    /// <summary>The points that it can be reached from. For a way there and back, each of the two lists the other.</summary>
    internal readonly List<VXTeleportPointData> _defaultLinkedPoints = [];

    /// <summary>For points that are aimed at in another place from each side.</summary>
    internal IReadOnlyList<PointConnectionConfig> _allPossibleConnectionConfigs = [];

    /// <summary>Opens the ways between all of these, there and back.</summary>
    public static void LinkAll(params ReadOnlySpan<VXTeleportPointData> points)
    {
        foreach (var point in points)
        {
            foreach (var other in points)
            {
                if (other != point && !point._defaultLinkedPoints.Contains(other))
                    point._defaultLinkedPoints.Add(other);
            }
        }
    }

    public Vector3 Boundaries => _boundaries;

    public IReadOnlyList<PointConnectionConfig> AllPossibleConnectionConfigs => _allPossibleConnectionConfigs;

    public VXPhysicsSFXManager.FootstepSubstance GetFootstepSubstance() => _footstepSubstance;

    public VXTeleportPoint.Accessibility GetDefaultAccessibilityState() => _accessibility;

    /// <summary>A list of one's own.</summary>
    public List<VXTeleportPointData> GetDefaultLinkedPoints() => [.. _defaultLinkedPoints];

    /// <summary>Whether the present level wants it otherwise.</summary>
    public bool HasDefaultAccessibilityOverride(out VXTeleportPoint.Accessibility accessibility)
    {
        accessibility = VXTeleportPoint.Accessibility.Available;
        var level = LevelManager.instance?.ActiveLevel;
        foreach (var levelOverride in _levelAccessibilityOverrides)
        {
            if (levelOverride.level != level)
                continue;

            accessibility = levelOverride.accessibility;
            return true;
        }

        return false;
    }

    public sealed record LevelAccessibility(LevelData level, VXTeleportPoint.Accessibility accessibility);
}

/// <summary>Where one has to look, coming from a certain point.</summary>
internal struct PointConnectionConfig(VXTeleportPointData fromPoint, TransformSettings triggerSettings)
{
    readonly VXTeleportPointData _fromPoint = fromPoint;
    readonly TransformSettings _triggerSettings = triggerSettings;
    Collider? _Collider;

    /// <summary>The point that the player stands on.</summary>
    public readonly VXTeleportPointData FromPoint => _fromPoint;

    /// <summary>A box, as seen from the point that it leads to.</summary>
    public readonly TransformSettings TriggerSettings => _triggerSettings;

    /// <summary>Takes the trigger that was built for it.</summary>
    public void Init(Collider collider) => _Collider = collider;

    public readonly void ToggleCollider(bool on) => _Collider?.Enabled = on;
}

/// <summary>Some places that belong together. It is nothing but their name.</summary>
internal sealed class VXTeleportRegionData : DataAsset;

/// <summary>How places show what they are good for.</summary>
internal sealed class VXTeleportAccessibilityData : DataAsset
{
    internal IReadOnlyList<AccessibilitySettings> _Settings = [];

    /// <summary>Null if nobody has chosen any.</summary>
    public AccessibilitySettings? GetSettingsForAccessibility(VXTeleportPoint.Accessibility accessibility)
    {
        foreach (var settings in _Settings)
        {
            if (settings.Accessibility == accessibility)
                return settings;
        }

        return null;
    }

    public sealed class AccessibilitySettings(VXTeleportPoint.Accessibility accessibility, Color color)
    {
        readonly VXTeleportPoint.Accessibility _accessibility = accessibility;
        readonly Color _color = color;

        public VXTeleportPoint.Accessibility Accessibility => _accessibility;
        public Color Color => _color;
    }
}
