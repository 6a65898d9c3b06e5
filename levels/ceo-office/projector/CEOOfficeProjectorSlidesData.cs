/// <summary>The slides of the CEO's projector. An index below or beyond them means the first or last.</summary>
internal sealed class CEOOfficeProjectorSlidesData : DataAsset
{
    internal required Slide[] _slides;

    public enum SlideType
    {
        Blank = 0,
        Presentation = 1,
        Popcorn = 2,
    }

    public Slide GetSlide(int index) => _slides[Math.Clamp(index, 0, _slides.Length - 1)];

    /// <summary>-1 if there is none.</summary>
    public int GetFirstSlideIndexOfType(SlideType type) => Array.FindIndex(_slides, slide => slide._type == type);

    /// <summary>There must be at least one slide of the type.</summary>
    public int GetRandomSlideIndexOfType(SlideType type)
    {
        var candidates = Array.FindAll(_slides, slide => slide._type == type);
        return Array.IndexOf(_slides, candidates[RandomSource.Gameplay.Range(0, candidates.Length)]);
    }

    public Slide GetFirstSlideOfType(SlideType type, out int index) => GetSlide(index = GetFirstSlideIndexOfType(type));

    /// <inheritdoc cref="GetRandomSlideIndexOfType"/>
    public Slide GetRandomSlideOfType(SlideType type, out int index) => GetSlide(index = GetRandomSlideIndexOfType(type));

    internal readonly record struct Slide(Texture _texture, SlideType _type);
}
