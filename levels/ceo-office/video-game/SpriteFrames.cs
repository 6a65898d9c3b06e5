/// <summary>A looping flipbook: shows its frames one after the other.</summary>
internal sealed class SpriteFrames : Component
{
    internal required Renderer[] _frames;
    internal float _frameTime = 0.12f; // seconds

    protected override void OnEnable() => Show();

    protected override void OnTick() => Show();

    void Show()
    {
        var shown = (int)(Time.Now / _frameTime) % _frames.Length;
        for (var i = 0; i < _frames.Length; i++)
            _frames[i].Enabled = i == shown;
    }
}
