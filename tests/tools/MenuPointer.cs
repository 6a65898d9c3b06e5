/// <summary>Works the headset's menu with the pointer.</summary>
internal static class MenuPointer
{
    /// <param name="across">From 0 at the control's left edge to 1 at its right.</param>
    public static Vector2 PointAt(this HeadsetMenu menu, string term, float across = 0.5f)
    {
        var area = menu.Controls.Single(control => control.Term == term).Area;
        return new Vector2(float.Lerp(area.Left, area.Right, across), area.MidY);
    }

    public static void Click(this HeadsetMenu menu, string term, float across = 0.5f)
    {
        menu.PressPointer(menu.PointAt(term, across));
        menu.ReleasePointer(menu.PointAt(term, across));
        menu.Update();
    }
}
