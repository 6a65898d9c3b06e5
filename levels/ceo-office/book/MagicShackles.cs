/*
 * Hangs a MagicShackle on each of two knobs of the desk, with a line, sparks and a hand of its
 * own. Build gives each one a separate activation event, so the bands can rise at different
 * moments, while both let go on the same EndingScenarioStart. No reference is kept afterwards: the
 * events alone drive them.
 */
using static OfficeChannels;

/// <summary>
/// The shackles that the desk keeps for whoever reads the spell book aloud: bands of light, from two of its knobs to the CEO's hands.
/// </summary>
internal sealed class MagicShackles(CEOOffice office, SceneObject desk) : RoomPart(office)
{
    public override void Build()
    {
        PlaceShackle("shackle_left", BodyReferences.Part.HandLeft, ActivateShackleLeft);
        PlaceShackle("shackle_right", BodyReferences.Part.HandRight, ActivateShackleRight);
    }

    void PlaceShackle(string knob, BodyReferences.Part hand, BasicEventData activated)
    {
        var anchor = desk.Part(knob).Transform;
        // The sparks need an object of their own, because MagicShackle moves it to the hand and
        // switches it on and off.
        var sparks = Place("Shackle", anchor).Add(SpellBookEffects.Shackle());
        var band = new Line
        {
            Width = 0.035f,
            WidthCurve = Curve.Smooth((0, 0.5f), (0.5f, 1), (1, 0.7f)),
            ColorGradient = new((0, Color.Hex("#FFF1FF")), (0.5f, Color.Hex("#D79BFF")), (1, Color.Hex("#8E4FD8"))),
        };
        // The component's object sits at the knob, and its position is the fixed end of the band.
        Place(
            $"Magic {knob}",
            anchor,
            new MagicShackle
            {
                _LineRenderer = Place("Band", anchor).Add(band),
                _Particles = sparks,
                _CEOData = OfficeCast.CEO,
                _attachedBodyPart = hand,
                _lineResolution = 48,
                _minBend = 0.05f,
                _maxBend = 0.13f,
                _Listeners = { OnActivate = activated, OnDeactivate = EndingScenarioStart },
            }
        );
    }
}
