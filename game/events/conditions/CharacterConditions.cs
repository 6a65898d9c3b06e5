/// <summary>Base class of conditions that watch a character. It is looked up in the first frame.</summary>
internal abstract class CharacterCondition : ConditionBase
{
    internal required CharacterData _CharacterData;

    protected CharacterBase? _Character;

    protected override void OnStart() => _Character = Require(CharacterManager.GetCharacter(_CharacterData), "character", _CharacterData);
}

/// <summary>Met while a character is visible.</summary>
internal sealed class CharacterVisibilityCondition : CharacterCondition
{
    protected override void OnEnable()
    {
        Hear(_Character?.OnVisibilityUpdated, OnVisibilityUpdated);
        base.OnEnable();
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (_Character is null)
            return;

        _Character.OnVisibilityUpdated.AddCallback(OnVisibilityUpdated);
        IsMet = _Character.IsVisible;
    }

    protected override bool? ReadSource() => _Character?.IsVisible;

    void OnVisibilityUpdated(bool isVisible) => IsMet = isVisible;
}
