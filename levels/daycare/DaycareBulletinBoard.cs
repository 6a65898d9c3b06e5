/// <summary>The board with a name tag for each creature that lives in the daycare. The tags are its children.</summary>
internal sealed class DaycareBulletinBoard : Component
{
    readonly Dictionary<ZedAveveData, DaycareNametag> _nametags = [];
    DaycareNametag? _litTag;

    /// <summary>Has the tag of the creature that is talked about stand out, and no other.</summary>
    public void LightTagOf(ZedAveveData? duvuv)
    {
        var tag = duvuv is null ? null : _nametags.GetValueOrDefault(duvuv);
        if (tag == _litTag)
            return;

        _litTag?.SetLit(false);
        _litTag = tag;
        tag?.SetLit(true);
    }

    protected override void OnCreate()
    {
        foreach (var tag in Object.GetAllInChildren<DaycareNametag>())
        {
            _nametags[tag.DuvuvData] = tag;
            tag.Hide();
        }
    }

    protected override void OnEnable() => Hear(DaycareController.OnDuvuvAddedToDaycare, OnDuvuvAdded);

    protected override void OnStart()
    {
        foreach (var resident in DaycareController.instance!.InDaycareDuvuvs)
            FindTag(resident)?.Show();
    }

    void OnDuvuvAdded(DaycareController.DuvuvDataMap duvuv) => FindTag(duvuv)?.HangUp();

    DaycareNametag? FindTag(DaycareController.DuvuvDataMap duvuv) =>
        duvuv.zedAveveData is { } data ? _nametags.GetValueOrDefault(data) : null;
}

/// <summary>One creature's tag on the <see cref="DaycareBulletinBoard"/>.</summary>
internal sealed class DaycareNametag : Component
{
    [SoundName]
    const string HANG_SOUND = "Daycare_Nametag";

    const float LIT_SCALE = 1.18f, // short of the neighbours' letters and the board's frame
        LIT_DEPTH = -0.02f, // metres: before its neighbours
        LIGHT_TIME = 0.25f; // seconds

    internal required ZedAveveData _DuvuvData;
    internal required Text _TextMesh;

    /// <summary>The paper under the text.</summary>
    internal required Renderer _Card;

    /// <summary>The tag with its text. Its origin is on the peg.</summary>
    internal required SceneObject _ArtContainer;

    public ZedAveveData DuvuvData => _DuvuvData;

    public bool IsShown => _ArtContainer.ActiveSelf;

    public void Hide() => _ArtContainer.ActiveSelf = false;

    public void Show() => (_TextMesh.Content, _ArtContainer.ActiveSelf) = (_DuvuvData.LocalizedName, true);

    /// <summary>Shines and comes forward, or hangs like the others again.</summary>
    public void SetLit(bool isLit)
    {
        var tag = _ArtContainer.Transform;
        _Card.Color = isLit ? Palette.Amber : Color.WHITE;
        Tween.Scale(tag, isLit ? LIT_SCALE : 1, LIGHT_TIME).Ease(isLit ? Ease.OutBack : Ease.OutQuad);
        Tween.LocalZ(tag, isLit ? LIT_DEPTH : 0, LIGHT_TIME);
    }

    /// <summary>Shows the tag, and lets it swing on its peg.</summary>
    public void HangUp()
    {
        Show();
        Tween.PunchRotation(_ArtContainer.Transform, new Vector3(0, 0, 28), 1.6f, vibrato: 4);
        VXAudioManager.PlaySound3DAtTransform(HANG_SOUND, Transform);
    }
}
