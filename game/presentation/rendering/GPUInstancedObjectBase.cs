/// <summary>Gives renderers shader values of their own when it is created, so that things with one material can look different.</summary>
internal abstract class GPUInstancedObjectBase : Component, IContentCheck
{
    internal required Renderer?[] _Renderers;

    /// <summary>The name of the shader property for each value.</summary>
    internal required string[] _instancedProperties;

    protected abstract int ValuesCount { get; }

    protected override void OnCreate() => SetInstancedValue();

    public void SetInstancedValue()
    {
        foreach (var renderer in _Renderers.OfType<Renderer>())
            SetValues(renderer.Properties);
    }

    public void SetValues(PropertyBlock block)
    {
        for (var i = 0; i < Math.Min(ValuesCount, _instancedProperties.Length); i++)
            SetValue(i, block, ShaderProperty.Id(_instancedProperties[i]));
    }

    /// <summary>Removes all of the renderers' own values, also those that others have written.</summary>
    public void ClearValues()
    {
        foreach (var renderer in _Renderers)
            renderer?.Properties.Clear();
    }

    public IEnumerable<string> FindContentProblems() =>
        ValuesCount > _instancedProperties.Length
            ? [$"There are {ValuesCount} values for {_instancedProperties.Length} shader properties."]
            : [];

    protected abstract void SetValue(int index, PropertyBlock block, int propertyID);
}

internal sealed class GPUInstancedFloat : GPUInstancedObjectBase
{
    internal required float[] _values;

    protected override int ValuesCount => _values.Length;

    protected override void SetValue(int index, PropertyBlock block, int propertyID) => block.Set(propertyID, _values[index]);
}

internal sealed class GPUInstancedColor : GPUInstancedObjectBase
{
    internal required Color[] _values;

    /// <summary>For values that were given in linear space.</summary>
    internal bool _applyGammaCorrection;

    protected override int ValuesCount => _values.Length;

    protected override void SetValue(int index, PropertyBlock block, int propertyID) =>
        block.Set(propertyID, _applyGammaCorrection ? Color.FromLinear(_values[index].ToVector()) : _values[index]);
}

internal sealed class GPUInstancedVector : GPUInstancedObjectBase
{
    internal required Vector4[] _values;

    protected override int ValuesCount => _values.Length;

    protected override void SetValue(int index, PropertyBlock block, int propertyID) => block.Set(propertyID, _values[index]);
}
