/// <summary>
/// A button for each hand skin, with its name and a sample. A card describes the one that is worn, and an apple is there to be held.
/// </summary>
internal sealed class SkinsStation : WorkshopStation
{
    const string MODEL = "workshop/skins";

    SceneObject _set = null!;

    static HandSkinRoster Roster => HandSkins.All.Roster;

    public override void Build()
    {
        _set = Model.Load(MODEL).Place("skins", Bench);
        for (var i = 0; i < Roster.Count; i++)
            PlaceButton(i, Roster.GetSkinAtIndex(i).SkinData);

        var card = PlaceText("description", "", size: 0.052f);
        card.Object.Add(
            new HandSkinShowcase
            {
                _Description = card,
                _Point = TeleportPoint,
                _Stands = [.. Enumerable.Range(0, Roster.Count).Select(i => _set.Part($"stand_{i}").Transform)],
            }
        );
        LooseItems.Place(MODEL, "apple", Locator("Apple place", 0.35f, 0.036f, -0.3f), mass: 0.15f);
    }

    void PlaceButton(int index, HandSkinData skin)
    {
        var button = Controls.PlaceButton("button_small", _set.Part($"button_{index}").Transform, pushed: null);
        button.Object.Name = $"Skins_{skin.Name}";
        button.Object.Add(new DebugHandPresentButton { _Button = button, _HandSkinData = skin });
        PlaceText($"name_{index}", Localisation.Translate(skin.NameToken).ToUpperInvariant(), size: 0.032f);
    }

    Text PlaceText(string locator, string content, float size)
    {
        var text = new Text
        {
            Content = content,
            Size = size,
            TextColor = Palette.Ink,
            Shading = Shading.FLAT,
        };
        return _set.Part(locator).Add(text);
    }
}

/// <summary>Writes the worn skin's description, and puts a hand of each skin on its stand once the player comes to look.</summary>
internal sealed class HandSkinShowcase : Component
{
    internal required Text _Description;
    internal required VXTeleportPoint _Point;

    /// <summary>In the order of the roster.</summary>
    internal required IReadOnlyList<Transform> _Stands;

    protected override void OnEnable() => Hear(PlayerHandSkinManager.OnSkinApplied, Describe);

    protected override void OnStart() => StartRoutine(PlaceSamples());

    void Describe(HandSkinData skin) =>
        _Description.Content = string.Join('\n', skin.DescriptionTokens.Select(static term => Localisation.Translate(term)));

    IEnumerator PlaceSamples()
    {
        // Not at the scene's start, which would then wait for every skin's model.
        while (VXTeleportManager.GetCurrentPoint() != _Point)
            yield return null;

        for (var i = 0; i < _Stands.Count; i++)
        {
            var skin = HandSkins.All.Roster.GetSkinAtIndex(i).SkinData;
            _Stands[i].LocalEuler = new Vector3(-90, 0, 0);
            _Stands[i].Object.Add(new MeshRenderer { Mesh = skin.RightRenderer.Mesh, Material = skin.Material ?? Material.Opaque });
        }
    }
}
