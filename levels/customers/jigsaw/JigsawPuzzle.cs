/// <summary>A jigsaw with a slot for each missing piece. Nothing counts down, so each piece must attach to its slot for good.</summary>
internal sealed class JigsawPuzzle : FirstShiftChallengeBase
{
    internal required ItemAttachPoint[] _AttachPoints;

    /// <summary>The board's parts that show the picture.</summary>
    internal required Renderer[] _PieceRenderers;

    /// <summary>One for each picture.</summary>
    internal required Material[] _PuzzleMats;

    int _correctPuzzlePieceCount;

    public void ApplyMaterialToPuzzlePieces(int index)
    {
        foreach (var renderer in _PieceRenderers)
            renderer.Material = _PuzzleMats[index];
    }

    public void IncrementCorrectPuzzlePieceCount() => SetCorrectPuzzlePieceCount(_correctPuzzlePieceCount + 1);

    public void SetCorrectPuzzlePieceCount(int count)
    {
        _correctPuzzlePieceCount = count;
        if (count >= _AttachPoints.Length)
            SetChallengeComplete(true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var slot in _AttachPoints)
            Hear(slot.OnFinalItemAttached, OnFinalItemAttached);
    }

    protected override void ChallengeActiveStatusUpdated(bool active)
    {
        foreach (var slot in _AttachPoints)
        {
            if (active)
                slot.Activate();
            else
                slot.Deactivate();

            slot.SetAttachedObjectsSelectable(active);
        }
    }

    void OnFinalItemAttached(AttachableItem piece)
    {
        // The piece is now a part of the picture, and would throw its shadow on it.
        piece.Object.Get<BlobShadow>()?.Enabled = false;
        IncrementCorrectPuzzlePieceCount();
    }
}

/// <summary>A loose piece, which shows its share of the picture.</summary>
internal sealed class JigsawPiece : Component
{
    internal required Renderer _Renderer;

    /// <summary>In the order of the board's.</summary>
    internal required Material[] _Mats;

    public void SetMaterial(int index) => _Renderer.Material = _Mats[index];
}
