/// <summary>
/// Letters the signs of a model. Each of its nodes called <c>sign_NAME</c> shows the term <c>PREFIX_NAME</c> in the width, height and ink
/// that the node states.
/// </summary>
internal static class SignLettering
{
    const string SIGN = "sign_";
    const float LINE_SHARE = 0.62f; // of a sign's height

    /// <param name="placed">The model, or one of its nodes, as it stands in the scene.</param>
    /// <param name="model">The name of the model's file.</param>
    /// <param name="prefix">What the terms begin with.</param>
    public static void Write(SceneObject placed, string model, string prefix)
    {
        foreach (var child in placed.Transform.Children)
        {
            if (child.Object.Name.StartsWith(SIGN, StringComparison.Ordinal))
                Write(child, Model.Load(model).Node(child.Object.Name), prefix);
            else
                Write(child.Object, model, prefix);
        }
    }

    static void Write(Transform at, ModelNode sign, string prefix)
    {
        // Words that stand on a sign twice have nodes called NAME and NAME.001.
        var name = sign.Name[SIGN.Length..].Split('.')[0];
        var ink = sign.Text("ink") is { Length: > 0 } color ? Color.Hex(color) : Palette.Ink;
        // Painted on, so it is as bright as its sign.
        LocalisedText.Place(at, $"{prefix}_{name}", ink, LINE_SHARE * sign.Number("height"), sign.Number("width")).Shading = default;
    }
}
