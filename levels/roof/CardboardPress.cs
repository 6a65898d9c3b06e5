/// <summary>Presses models flat along Z, and mounts them on card that is cut round their silhouette.</summary>
internal static class CardboardPress
{
    /// <summary>The share of its depth that a model keeps. With less, eyes and buttons would z-fight.</summary>
    const float DEPTH = 0.06f;

    const float BORDER = 0.03f; // metres
    const float THICKNESS = 0.02f; // metres
    const float ROW_HEIGHT = 0.01f; // metres

    static readonly Color _paper = Color.Hex("#FFF8EA"),
        _card = Color.Hex("#C99A6B");

    /// <summary>The opaque triangles of a model as it is posed now, in world space.</summary>
    public static List<Facet> Bake(SceneObject model)
    {
        foreach (var piece in model.GetAllInChildren<SkinnedRenderer>().Where(static piece => piece.Object.ActiveSelf))
            piece.Object.Add(new SkinnedPoseBaker { _Renderer = piece }).BakeMesh();

        var facets = new List<Facet>();
        foreach (var still in model.GetAllInChildren<MeshRenderer>())
        {
            var skin = still.Object.Get<SkinnedRenderer>();
            var pieces = MeshCombiner.PiecesOf(still, Matrix4x4.Identity).Where(static piece => piece.Material.BlendMode == BlendMode.None);
            foreach (var (mesh, part, _, toWorld) in pieces)
            {
                for (var i = part.First; i < part.First + part.Count; i += 3)
                    facets.Add(new(Corner(i), Corner(i + 1), Corner(i + 2), skin?.Bones[skin.Mesh!.Weights[mesh.Triangles[i]].Bone0]));

                Vertex Corner(int index)
                {
                    var vertex = mesh.Vertices[mesh.Triangles[index]];
                    return vertex with
                    {
                        Position = Vector3.Transform(vertex.Position, toWorld),
                        Normal = Vector3.TransformNormal(vertex.Normal, toWorld).Normalized(),
                    };
                }
            }
        }

        return facets;
    }

    /// <summary>The print faces +Z. It keeps the model's normals, which shade it like a photograph.</summary>
    public static Mesh Press(IEnumerable<Facet> facets)
    {
        var front = facets
            .Where(static facet => Vector3.Cross(facet.B.Position - facet.A.Position, facet.C.Position - facet.A.Position).Z > 0)
            .ToList();
        List<Vertex> corners = [.. front.SelectMany(static facet => (Vertex[])[facet.A, facet.B, facet.C])];
        if (corners.Count == 0)
            return new Mesh("Blank card");

        var back = corners.Min(static corner => corner.Position.Z);
        corners = corners.ConvertAll(corner =>
            corner with
            {
                Position = corner.Position with { Z = 0.002f + DEPTH * (corner.Position.Z - back) },
                Shading = new Shading(Emit: corner.Shading.Emit, IsFlat: corner.Shading.IsFlat),
            }
        );
        AddCard(corners, Silhouette(front));
        return Weld(corners);
    }

    /// <summary>A lolly stick from the origin to a point.</summary>
    public static Mesh Stick(Vector3 end)
    {
        var mesh = Mesh.Box(new Vector3(0.04f, end.Length(), 0.01f));
        var turn = Rotations.Look(Vector3.UnitZ, end.Normalized());
        foreach (ref var vertex in mesh.WriteVertices(mesh.Vertices.Length))
            vertex = new Vertex(Vector3.Transform(vertex.Position, turn) + end / 2, Vector3.Transform(vertex.Normal, turn), _card);

        return mesh;
    }

    /// <summary>The left and right edge at each height, from the bottom up, widened by the border.</summary>
    static List<Row> Silhouette(List<Facet> facets)
    {
        var rows = new SortedDictionary<int, (float Left, float Right)>();
        foreach (var (a, b, c, _) in facets)
        {
            Trace(a.Position, b.Position);
            Trace(b.Position, c.Position);
            Trace(c.Position, a.Position);
        }

        var reach = (int)MathF.Round(BORDER / ROW_HEIGHT);
        foreach (var (row, (left, right)) in rows.ToList())
        {
            for (var step = -reach; step <= reach; step++)
            {
                var margin = ROW_HEIGHT * MathF.Sqrt(reach * reach - step * step);
                Include(row + step, left - margin, right + margin);
            }
        }

        return [.. rows.Select(static row => new Row(row.Key * ROW_HEIGHT, row.Value.Left, row.Value.Right))];

        void Trace(Vector3 from, Vector3 to)
        {
            var steps = 1 + (int)(MathF.Abs(to.Y - from.Y) / ROW_HEIGHT);
            for (var step = 0; step < steps; step++)
            {
                var point = Vector3.Lerp(from, to, (float)step / steps);
                Include((int)MathF.Round(point.Y / ROW_HEIGHT), point.X, point.X);
            }
        }

        void Include(int row, float left, float right) =>
            rows[row] = rows.TryGetValue(row, out var known) ? (Math.Min(known.Left, left), Math.Max(known.Right, right)) : (left, right);
    }

    /// <summary>White in front, and bare card at the back and the sides.</summary>
    static void AddCard(List<Vertex> corners, List<Row> rows)
    {
        var back = -THICKNESS * Vector3.UnitZ;
        foreach (var (low, high) in rows.Zip(rows.Skip(1)))
        {
            Vector3 a = new(low.Left, low.Height, 0),
                b = new(low.Right, low.Height, 0),
                c = new(high.Right, high.Height, 0),
                d = new(high.Left, high.Height, 0);
            AddQuad(a, b, c, d, Vector3.UnitZ, _paper);
            AddQuad(d + back, c + back, b + back, a + back, -Vector3.UnitZ, _card);
            AddQuad(b, b + back, c + back, c, Vector3.UnitX, _card);
            AddQuad(a + back, a, d, d + back, -Vector3.UnitX, _card);
        }

        void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, Color color) =>
            corners.AddRange(((Vector3[])[a, b, c, a, c, d]).Select(position => new Vertex(position, normal, color)));
    }

    /// <summary>Makes an indexed mesh of loose triangles, in which equal corners share a vertex.</summary>
    static Mesh Weld(List<Vertex> corners)
    {
        var indices = new Dictionary<(Vector3, Vector3, Color), int>();
        var (vertices, triangles) = (new List<Vertex>(), new List<int>());
        foreach (var corner in corners)
        {
            var key = (corner.Position, corner.Normal, corner.Color);
            if (indices.TryAdd(key, vertices.Count))
                vertices.Add(corner);

            triangles.Add(indices[key]);
        }

        return Mesh.Of("Cut-out", [.. vertices], [.. triangles]);
    }

    /// <summary>A triangle, and the bone that moved it, if any.</summary>
    internal readonly record struct Facet(Vertex A, Vertex B, Vertex C, Transform? Bone)
    {
        public bool Follows(Transform bone) => Bone?.IsSelfOrDescendantOf(bone) ?? false;
    }

    readonly record struct Row(float Height, float Left, float Right);
}
