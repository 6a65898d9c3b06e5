/// <summary>The colours that all floors share. The models take theirs from art/models/kit/materials.py.</summary>
internal static class Palette
{
    /// <summary>Lettering on light ground, and outlines.</summary>
    public static readonly Color Ink = Color.Hex("#2A2F4F");

    /// <summary>Lettering on dark ground, and paper.</summary>
    public static readonly Color Cream = Color.Hex("#F6EAD2");

    /// <summary>Lit lamps, readouts and highlights.</summary>
    public static readonly Color Amber = Color.Hex("#FFC247");

    /// <summary>Reserved for what answers to a hand.</summary>
    public static readonly Color Touch = Color.Hex("#FF6A2B");

    /// <summary>Reserved for the player's own things.</summary>
    public static readonly Color Player = Color.Hex("#8792FF");

    /// <summary>Reserved for attach points and their ghosts.</summary>
    public static readonly Color Snap = Color.Hex("#5FF0CF");
}
