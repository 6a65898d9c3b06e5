/// <summary>
/// Outlines the item that a click at a desk takes out of the open pack. The wells are too close together for a waiting hand to point one out.
/// </summary>
internal sealed class InventoryOutline(InventoryFannyPack pack) : Component
{
    VXHighlight? _shown;

    protected override void OnLate() => Show(pack.IsOpen ? FindAimed() : null);

    protected override void OnDisable() => Show(null);

    void Show(VXHighlight? highlight)
    {
        if (highlight != _shown)
            _shown.Live()?.Highlight(false);

        _shown = highlight;
        // Each time, since a hand that has been near takes the outline away.
        highlight?.Highlight(true);
    }

    VXHighlight? FindAimed()
    {
        foreach (var slot in pack._InventorySlots)
        {
            if (slot.Item?.InteractiveObject is { IsAimedAt: true } thing)
                return thing.Highlight;
        }

        return null;
    }
}
