/*
 * Checks the import of glTF files from raw bytes to placed objects. Small models are built in
 * memory: one Glb overload and PackedGlb supply a description and binary data, and the other Glb
 * overload wraps them into a file. Model.Read takes such bytes and throws on damage, whereas
 * Model.Load goes through asset paths, logs what is wrong and puts boxes in place of what it can't
 * get. The log texts gather in _log for tests that count messages, and several tests use the
 * game's own receptionist model.
 */
using System.Text;
using System.Text.Json;

/// <summary>Importing models from glTF files.</summary>
public sealed class ModelTests : IDisposable
{
    readonly Run _run = new();
    readonly List<string> _log = [];

    public ModelTests()
    {
        Log.IsSilent = true;
        Log.Written.AddCallback(entry => _log.Add(entry.Text));
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_nodes_primitives_merge_into_one_mesh_with_the_transparent_ones_last()
    {
        // The description names the transparent primitive first, so the importer has to swap the
        // two.
        var placed = Model.Read("thing", Glb()).Place("thing").Get<MeshRenderer>()!;

        var mesh = placed.Mesh!;
        // A sub-mesh is a start and a count in Triangles, and sub-mesh and material with the same
        // index belong together.
        Assert.Equal([new SubMesh(0, 3), new SubMesh(3, 3)], mesh.SubMeshes);
        Assert.Equal([Material.Opaque, Material.Transparent], placed.Materials);

        // Triangles holds vertex indices: entry 0 begins the opaque sub-mesh and entry 3 the
        // transparent one.
        var solid = mesh.Vertices[mesh.Triangles[0]];
        var clear = mesh.Vertices[mesh.Triangles[3]];
        // Colour and shading travel in the vertices, which lets differently coloured parts share
        // the two standard materials. The file's colours are linear, so the stored ones are
        // converted back before comparing.
        AssertNear(new Vector4(1, 0.25f, 0, 1), solid.Color.ToLinear());
        AssertNear(new Vector4(0, 0, 1, 0.5f), clear.Color.ToLinear());
        AssertNear(
            new Vector4(0.8f, 1, 1.5f, 0),
            new Vector4(solid.Shading.Gloss, solid.Shading.Metal, solid.Shading.Emit, solid.Shading.Rim)
        );
        Assert.True(clear.Shading.IsGlass);
    }

    [Fact]
    public void Keywords_and_properties_give_a_sub_mesh_its_own_material_which_equal_models_share()
    {
        const string SHADING = """
            "shading":{"keywords":["SWAY"],"properties":{"_Color":"#FF0000","_Scale":2,"_Wind":[1,0,-3]}},
            """;
        // Only the blue material has this colour, so only it gets the shading block. Raising its
        // alpha to 1 and clearing the glass flag makes it opaque. It would otherwise count as
        // transparent and come last.
        var file = Glb(json =>
            json.Replace("\"look\":{\"color\":[0,0,1]", SHADING + "\"look\":{\"color\":[0,0,1]")
                .Replace("0.5", "1")
                .Replace("\"glass\":1", "\"glass\":0")
        );

        var materials = Model.Read("reed", file).Place("thing").Get<MeshRenderer>()!.Materials;

        var swaying = materials[0];
        // Both parts are opaque now, so they keep the file's order, in which the blue one is
        // first.
        Assert.Equal([swaying, Material.Opaque], materials);
        Assert.True(swaying.HasKeyword("SWAY"));
        // The keyword needs a material of its own, since setting it on the shared one would make
        // other models sway.
        Assert.False(Material.Opaque.HasKeyword("SWAY"));
        Assert.Equal(Color.Hex("#FF0000"), swaying.Color);
        Assert.Equal(2, swaying.Properties.GetFloat(ShaderProperty.Id("_Scale")));
        // A list of three numbers fills a vector of four, with 0 for W.
        Assert.Equal(new Vector4(1, 0, -3, 0), swaying.Properties.GetVector(ShaderProperty.Id("_Wind")));
        // A model with another name but the same settings gets the very same material instance.
        Assert.Same(swaying, Model.Read("rush", file).Place("thing").Get<MeshRenderer>()!.Materials[0]);
    }

    [Fact]
    public void Quantised_normalised_and_sparse_accessors_are_decoded()
    {
        var mesh = Model.Read("packed", PackedGlb()).Roots[0].Mesh!;

        var vertex = mesh.Vertices[1];
        // The stored value 0x8002 is 32770 when read as unsigned, which gives -1 + 32770 * 0.5 =
        // 16384. Read as signed it would be negative. Z is 3 + 1 * 0.25, negated for the
        // left-handed space.
        Assert.Equal(new Vector3(-1 + 0x8002 * 0.5f, 2, -3.25f), vertex.Position);
        // The byte 0x81 is -127 as a signed number, which normalises to -1.
        AssertNear(new Vector4(-1, 0, 0, 0), new Vector4(vertex.Normal, 0));
        // The stored shade is squared on reading: 128 / 255 is about 0.502, and its square is
        // about 0.25.
        AssertNear(new Vector4(0.25f, 1, 0, 1), vertex.BakedLight);
        Assert.Equal(new Vector2(1, 0), vertex.Uv);

        var shape = Assert.Single(mesh.BlendShapes);
        // The sparse accessor has no base data, so rows it doesn't list are zero. The listed value
        // is -32768, which divided by 32767 falls just below -1 and must be clamped to compare
        // equal.
        Assert.Equal([Vector3.Zero, Vector3.Zero, new Vector3(0, -1, 0)], shape.Positions);
        // This accessor has neither a buffer view nor sparse rows, so it reads as zeros.
        Assert.All(shape.Normals, normal => Assert.Equal(Vector3.Zero, normal));
    }

    [Fact]
    public void Coordinates_are_converted_to_left_handed()
    {
        var root = Assert.Single(Model.Read("thing", Glb()).Roots);

        // glTF is right-handed and looks along -Z; the engine is left-handed and looks along +Z.
        Assert.Equal(new Vector3(1, 2, 3), root.Position);
        // The file's quaternion turns by -90 degrees about Y. Mirroring the Z axis reverses the
        // sense of that turn, hence +90.
        Assert.Equal(90, Rotations.ToEuler(root.Rotation).Y, 0.01f);

        // The winding order agrees with the normals.
        var mesh = root.Mesh!;
        var (a, b, c) = (mesh.Vertices[mesh.Triangles[0]], mesh.Vertices[mesh.Triangles[1]], mesh.Vertices[mesh.Triangles[2]]);
        // The points lie at Z = 0 and don't move when Z is mirrored, but the normal flips from -Z
        // to +Z. The importer therefore has to reverse the order of the corners, or the triangle
        // would face away from its normal.
        Assert.True(Vector3.Dot(Vector3.Cross(b.Position - a.Position, c.Position - a.Position), a.Normal) > 0);
        Assert.Equal(1, a.Normal.Z, 0.01f);
    }

    [Fact]
    public void Blend_shapes_morph_the_mesh_and_back()
    {
        var character = Model.Load("cast/receptionist").Place();
        var face = character.GetInChildren<SkinnedRenderer>()!;
        var before = face.Bake().Vertices.ToArray();

        face.SetBlendShape("blink", 100);
        var blinking = face.Bake().Vertices.ToArray();
        face.SetBlendShape("blink", 0);

        var moved = before.Zip(blinking).Count(pair => pair.First.Position != pair.Second.Position);
        // A blink moves part of the face only: at least 20 vertices move and at least 20 stay.
        Assert.InRange(moved, 20, before.Length - 20);
        // Back at 0 the positions must be exactly the old ones, so no trace of the shape may
        // remain in the mesh.
        Assert.Equal(before.Select(vertex => vertex.Position), face.Bake().Vertices.ToArray().Select(vertex => vertex.Position));
        // The renderer still refers to the model's own mesh, so morphing must not have replaced
        // it.
        Assert.Same(Model.Load("cast/receptionist").Find("piece_face")!.Mesh, face.Mesh);

        // A skinned mesh is located by its bones.
        character.Transform.Position = new Vector3(10, 0, 0);
        Assert.InRange(face.Bounds.Centre.X, 9.5f, 10.5f);
        Assert.InRange(face.Bounds.Centre.Y, 1.2f, 1.6f);
    }

    [Fact]
    public void A_missing_model_or_node_is_logged_once_and_replaced_by_a_box()
    {
        var missing = Model.Load("nobody_made_this").Place();
        // The same model is missing again, now asked for by node, and this must not add a line to
        // the log.
        Model.Load("nobody_made_this").Place("handle");
        var part = Model.Load("cast/receptionist").Place("third_leg");

        Assert.NotNull(missing.GetInChildren<MeshRenderer>()!.Mesh);
        Assert.NotNull(part.GetInChildren<MeshRenderer>()!.Mesh);
        // Collection demands exactly one entry per check, in this order, so a repeated message
        // would fail.
        Assert.Collection(_log, line => Assert.Contains("nobody_made_this", line), line => Assert.Contains("third_leg", line));
    }

    [Fact]
    public void Boxes_stand_in_the_places_of_a_missing_models_parts()
    {
        // The real position has to be read before the redirect takes the model's file away.
        var whole = Model.Load("cast/receptionist").Place().Part("hand.L").Transform.Position;
        AssetFiles.Redirect("models/cast/receptionist.glb", "nowhere");
        Assert.Equal(0, Vector3.Distance(whole, Model.Load("cast/receptionist").Place().Part("hand.L").Transform.Position), 0.01f);
    }

    [Fact]
    public void The_outlines_are_those_of_the_present_models()
    {
        using var outlines = JsonDocument.Parse(AssetFiles.ReadText("models/outlines.json")!);
        // Pairs each model's name and size in bytes, as in cast/receptionist for
        // models/cast/receptionist.glb, and drops the pairs that outlines.json also has. What is
        // left is new or has changed in size.
        var outdated = AssetFiles
            .Find("models", ".glb")
            .Select(static file => ($"{file["models/".Length..^".glb".Length]}", new FileInfo(AssetFiles.PathOf(file)).Length))
            .Except(
                outlines.RootElement.EnumerateObject().Select(static model => (model.Name, model.Value.GetProperty("bytes").GetInt64()))
            );
        Assert.True(!outdated.Any(), $"Run art/models/outlines.py, since these have changed: {string.Join(", ", outdated)}");
    }

    [Fact]
    public void A_missing_part_or_clip_is_logged_once_and_replaced_by_a_placeholder()
    {
        var model = Model.Load("cast/receptionist");
        // The second round asks for the same missing part and clip and must not log them again.
        for (var i = 0; i < 2; i++)
        {
            var character = model.Place();
            // The placeholder is hung directly below the character, so callers can go on using its
            // transform.
            Assert.Equal(character.Transform, character.Part("tail").Transform.Parent);
            // The unknown clip still yields something that plays, and Play reports success.
            Assert.True(character.Add(new ClipPlayer(model.Clips["wag"])).Play("wag"));
        }

        Assert.Collection(_log, line => Assert.Contains("tail", line), line => Assert.Contains("wag", line));
    }

    [Fact]
    public void A_damaged_file_is_refused_on_loading()
    {
        var whole = Glb();
        // The cuts at 40 and ^30 fall into the description and the binary data. The binary part is
        // 80 bytes long, so ^80 puts NaN into the first coordinate. The reworded cases make a node
        // its own child, a count negative and a mesh index fractional, and sparse row 3 lies
        // outside three rows. The last case chains 100,000 nodes, which would overflow the stack
        // if they were walked by recursion, and .NET can't catch that.
        byte[][] damaged =
        [
            [],
            whole[..40],
            whole[..^30],
            [.. "no model at all, only words"u8],
            [.. whole[..^4], 9, 0, 0, 0], // a vertex index out of range
            [.. whole[..^80], .. BitConverter.GetBytes(float.NaN), .. whole[^76..]],
            Reworded("\"translation\":[1,2,-3]", "\"children\":[0]"),
            Reworded("\"count\":3", "\"count\":-3"),
            Reworded("\"mesh\":0", "\"mesh\":0.5"),
            PackedGlb(sparseRow: 3),
            Reworded(
                "\"nodes\":[",
                "\"nodes\":[" + string.Concat(Enumerable.Range(1, 100_000).Select(static child => $$"""{"children":[{{child}}]},"""))
            ),
        ];

        // Throws accepts exactly this type, so an exception that escapes from the JSON reader or
        // an array access fails the test.
        Assert.All(damaged, static file => Assert.Throws<AssetException>(() => Model.Read("damaged", file)));

        // The old text must match the description to the letter. Otherwise the file stays whole,
        // loads without an exception and fails the test.
        static byte[] Reworded(string was, string now) => Glb(description => description.Replace(was, now));
    }

    [Fact]
    public void Of_a_file_that_ends_too_early_the_whole_pieces_stay()
    {
        var path = Path.Combine(Application.DataFolder, "cut");
        // Of the 80 binary bytes 50 are left: the positions are whole, the normals are cut and the
        // indices are gone. Model.Read refuses these same bytes in the test above.
        File.WriteAllBytes(path, Glb()[..^30]);
        AssetFiles.Redirect("models/cut.glb", path);

        var thing = Model.Load("cut").Place().Find("thing")!;
        Assert.Equal(new Vector3(1, 2, 3), thing.Transform.LocalPosition);
        // The node keeps its name and place, but its mesh is replaced by a box, which has 8
        // corners with 3 vertices each.
        Assert.Equal(8 * 3, thing.Get<MeshRenderer>()!.Mesh!.Vertices.Length);
        Assert.Contains("models/cut.glb", Assert.Single(_log));
    }

    static void AssertNear(Vector4 expected, Vector4 actual) =>
        Assert.True(Vector4.Distance(expected, actual) < 0.02f, $"{actual} is not {expected}");

    /// <summary>One node with an opaque and a transparent triangle, turned 90 degrees to the left in right-handed space.</summary>
    static byte[] Glb(Func<string, string>? reword = null)
    {
        // Tests change this text by searching for pieces of it, so a new spelling or spacing here
        // can break them.
        const string DESCRIPTION = """
            {"asset":{"version":"2.0"},"nodes":[{"name":"thing","mesh":0,"translation":[1,2,-3],"rotation":[0,-0.70710678,0,0.70710678]}],
            "meshes":[{"name":"thing","primitives":[{"attributes":{"POSITION":0,"NORMAL":1},"indices":2,"material":1},{"attributes":{"POSITION":0,"NORMAL":1},"indices":2,"material":0}]}],
            "materials":[{"extras":{"look":{"color":[1,0.25,0],"gloss":0.8,"metal":1,"emit":1.5,"alpha":1,"rim":0,"glass":0,"flat":0}}},
            {"extras":{"look":{"color":[0,0,1],"gloss":0,"metal":0,"emit":0,"alpha":0.5,"rim":0,"glass":1,"flat":0}}}],
            "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},{"bufferView":1,"componentType":5126,"count":3,"type":"VEC3"},{"bufferView":2,"componentType":5123,"count":3,"type":"SCALAR"}],
            "bufferViews":[{"buffer":0,"byteLength":36},{"buffer":0,"byteOffset":36,"byteLength":36},{"buffer":0,"byteOffset":72,"byteLength":6}],"buffers":[{"byteLength":80}]}
            """;
        // Counter-clockwise as seen from -Z.
        float[] positionsAndNormals = [0, 0, 0, 0, 1, 0, 1, 0, 0, 0, 0, -1, 0, 0, -1, 0, 0, -1];
        // The indices 0, 1 and 2 follow as little-endian 16-bit numbers, then two bytes of
        // padding: 36 + 36 + 6 + 2 = 80, the length given in the description.
        return Glb(
            reword?.Invoke(DESCRIPTION) ?? DESCRIPTION,
            [.. positionsAndNormals.SelectMany(BitConverter.GetBytes), 0, 0, 1, 0, 2, 0, 0, 0]
        );
    }

    /// <summary>One triangle as the modelling kit packs it, with a blend shape that moves one vertex.</summary>
    static byte[] PackedGlb(byte sparseRow = 2)
    {
        // The accessors with data share one buffer view and find it by byte offset: positions at
        // 0, normals at 18, shades at 27, texture coordinates at 36, indices at 42, the sparse row
        // at 45 and its value at 46, 52 bytes in all. An array that changes in size shifts the
        // offsets after it.
        const string JSON = """
            {"nodes":[{"mesh":0}],"meshes":[{"extras":{"targetNames":["sag"]},"primitives":[
            {"attributes":{"POSITION":0,"NORMAL":1,"_SHADE":2,"TEXCOORD_0":3},"indices":4,"targets":[{"POSITION":5,"NORMAL":6}]}]}],"accessors":[
            {"bufferView":0,"componentType":5123,"count":3,"type":"VEC3","extras":{"offset":[-1,2,3],"scale":[0.5,1,0.25]}},
            {"bufferView":0,"byteOffset":18,"componentType":5120,"normalized":true,"count":3,"type":"VEC3"},
            {"bufferView":0,"byteOffset":27,"componentType":5121,"normalized":true,"count":3,"type":"VEC3"},
            {"bufferView":0,"byteOffset":36,"componentType":5121,"normalized":true,"count":3,"type":"VEC2"},
            {"bufferView":0,"byteOffset":42,"componentType":5121,"count":3,"type":"SCALAR"},
            {"componentType":5122,"normalized":true,"count":3,"type":"VEC3","sparse":{"count":1,
            "indices":{"bufferView":0,"byteOffset":45,"componentType":5121},"values":{"bufferView":0,"byteOffset":46}}},
            {"componentType":5120,"normalized":true,"count":3,"type":"VEC3"}],"bufferViews":[{"buffer":0,"byteLength":52}]}
            """;
        // Three little-endian 16-bit numbers per vertex, so the second vertex is (0x8002, 0, 1).
        byte[] positions = [0, 0, 0, 0, 0, 0, 0x02, 0x80, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0];
        byte[] normals = [0, 127, 0, 0x81, 0, 0, 0, 127, 0];
        byte[] shades = [0, 0, 0, 128, 255, 0, 0, 0, 0];
        byte[] uvs = [0, 0, 255, 0, 0, 255];
        // After the arrays come the three indices, the row that the sparse accessor replaces, and
        // its value (0, 0x8000, 0). Row 2 is the last valid one, and passing 3 makes the file
        // damaged.
        return Glb(JSON, [.. positions, .. normals, .. shades, .. uvs, 0, 1, 2, sparseRow, 0, 0, 0x00, 0x80, 0, 0]);
    }

    static byte[] Glb(string json, byte[] binary)
    {
        // Chunks have to end on a multiple of four bytes, so the text is filled up with spaces,
        // from 10 characters to 12 for example. Characters are counted here, not bytes, so the
        // description must stay plain ASCII. The binary data isn't padded and has to come in a
        // fitting length, as 80 and 52 are.
        var text = Encoding.UTF8.GetBytes(json.PadRight((json.Length + 3) / 4 * 4));
        // The 28 bytes on top of text and data are the seven numbers written here: five before the
        // text and two before the binary data.
        return
        [
            .. Words(0x46546C67, 2, 28 + text.Length + binary.Length, text.Length, 0x4E4F534A),
            .. text,
            .. Words(binary.Length, 0x004E4942),
            .. binary,
        ];

        static IEnumerable<byte> Words(params int[] words) => words.SelectMany(BitConverter.GetBytes);
    }
}
