/// <summary>Makes a push button of a model's own cap.</summary>
internal static class CapButton
{
    /// <param name="sinksBy">Metres.</param>
    /// <param name="reach">Metres from the cap within which a hand pushes it.</param>
    public static PushButtonAdvanced AddTo(SceneObject cap, float sinksBy, BasicEventData? pushed, float reach)
    {
        cap.Add(new Body { IsKinematic = true });
        cap.SetLayer(GameLayers.INTERACTABLE);
        return cap.Add(
            new PushButtonAdvanced
            {
                _buttonBehavior = new()
                {
                    Name = cap.Name,
                    _movement =
                    {
                        localMoveAmount = new Vector3(0, -sinksBy, 0),
                        moveTime = 0.1f,
                        easeType = Ease.OutQuad,
                    },
                    _sounds = { activate = "Button_Press_Large" },
                },
                _distanceToActivate = reach,
                _EventDelegates = { OnActivate = pushed },
            }
        );
    }
}
