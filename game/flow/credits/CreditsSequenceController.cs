/*
 * Runs the credits as one routine: Play hides all panels through their Setup, then waits for Show
 * to bring in, hold and slide out each of them before the next. Disabling stops the routines, so
 * enabling again can't leave two sequences running over the same panels.
 */
using static UITransitions;

/// <summary>Shows panels of credits one after another, in unscaled time. It starts from the first whenever it is enabled.</summary>
internal sealed class CreditsSequenceController : Component
{
    const float SLIDE_SCALE = 0.2f;

    internal IReadOnlyList<CreditsPanel> creditsPanels = [];
    internal bool _loop;

    protected override void OnEnable() => StartRoutine(Play());

    protected override void OnDisable() => StopRoutines();

    IEnumerator Play()
    {
        do
        {
            foreach (var panel in creditsPanels)
                panel.Setup();

            foreach (var panel in creditsPanels)
                yield return Show(panel);
        } while (_loop && creditsPanels.Count > 0);
    }

    IEnumerator Show(CreditsPanel panel)
    {
        yield return SlideInObject(panel.Transform, SlideDirection.Up, SLIDE_SCALE);
        foreach (var (header, names) in panel.creditsListings)
        {
            // Not waited for, so the header fades in together with its first name, while the names
            // wait for one another.
            StartRoutine(FadeInObject(header.Transform));
            foreach (var name in names)
                yield return FadeInObject(name.Transform);
        }

        yield return Wait.RealSeconds(panel.transitionDuration);
        yield return SlideOutObject(panel.Transform, SlideDirection.Down, SLIDE_SCALE);
    }
}
