using System.Globalization;
using MorvaneWorld.Content.Creatures.Shaping;
using Part = MorvaneWorld.Content.Creatures.Shaping.Part;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// Parses the definition of a body. A line consists of a keyword and its values; "#" starts a comment.
/// <code>
/// skeleton biped              type of skeleton, for animations
/// color skin 8C8A78           defines a colour
/// bone  thigh* hips  .1 .9 0  .11 .5 .03  .09 .06  skin  hair .04
/// </code>
/// A "bone" line contains the bone's name and parent, followed by head, tail, two radii and a colour. Lines that start with "flesh", "hollow",
/// "horn", "ball", "plate", "turned", "eye" or "blade" create no bone; they only name the bone that they are attached to. A star after a name
/// creates the part on both sides: as written on the right, mirrored on the left. A "membrane" is stretched between bones, for wings, robes and
/// manes. "like" includes the definition of another body; colours that were defined before it override its own. "grow" scales a bone and all
/// parts attached to it in the lines above. "frame" contains scale, distance and rotation in a fight, "map" a factor for the size on the map.
/// "follow" makes a bone copy the rotation of another by a fraction. "rises" contains the seconds in which the monster comes out of the ground when it enters a fight.
/// </summary>
public static class BodyReader
{
    public static Body Read(string name, string table)
    {
        var colors = new Dictionary<string, Color>(StringComparer.Ordinal);
        var body = new Body { Name = name, Colors = colors };
        ReadInto(body, table, colors);
        return body;
    }

    private static void ReadInto(Body body, string table, Dictionary<string, Color> colors)
    {
        var number = 0;
        foreach (var line in table.Split('\n'))
        {
            number++;
            var text = line.Split('#')[0];
            var words = new Words(text.Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries), colors);
            if (words.IsAtEnd)
                continue;
            try
            {
                ReadLine(body, words, colors, text);
            }
            catch (FormatException exception)
            {
                throw new FormatException($"{body.Name}, line {number}: {exception.Message}", exception);
            }
        }
    }

    private static void ReadLine(Body body, Words words, Dictionary<string, Color> colors, string text)
    {
        var word = words.Next();
        switch (word)
        {
            case "skeleton": body.Skeleton = words.Next(); break;
            case "size": body.Size = words.Number(); break;
            case "shader": body.Shader = words.Next(); break;
            case "cell": body.Cell = words.Number(); break;
            case "rough": body.Roughness = words.Number(); break;
            case "mist": body.Mist = words.Number(); break;
            case "fur": body.Fur = words.Number(); break;
            case "color": colors.TryAdd(words.Next(), Color.FromHex(words.Next())); break;
            case "like": ReadInto(body, CreatureLibrary.Table(words.Next()), colors); break;
            case "belly": body.BellyColor = words.Color(); break;
            case "stance": body.Stance += text[(text.IndexOf("stance", StringComparison.Ordinal) + 6)..].Trim() + "; "; break;
            case "pattern":
                body.Pattern = new(Enum.Parse<PatternKind>(words.Next(), ignoreCase: true), words.Color(), words.Number(), words.Number());
                break;
            case "bone": AddRow(body, words, PartKind.Soft, makesBone: true); break;
            case "flesh": AddRow(body, words, PartKind.Soft); break;
            case "hollow": AddRow(body, words, PartKind.Hollow); break;
            case "horn": AddRow(body, words, PartKind.Horn); break;
            case "ball": AddRow(body, words, PartKind.Ball); break;
            case "plate": AddRow(body, words, PartKind.Plate); break;
            case "turned": AddRow(body, words, PartKind.Turned); break;
            case "eye": AddRow(body, words, PartKind.Eye); break;
            case "blade": AddRow(body, words, PartKind.Blade); break;
            case "grow": Grow(body, words.Next(), words.Number()); break;
            case "frame": body.Frame = new(words.Number(), words.Number(), words.Number()); break;
            case "map": body.MapScale = words.Number(); break;
            case "follow": body.Followers.Add(new(words.Next(), words.Next(), words.Number())); break;
            case "rises": body.RiseSeconds = words.Number(); break;
            case "membrane": AddMembrane(body, words); break;
            default: throw new FormatException($"Unknown keyword \"{word}\".");
        }
    }

    private static void AddRow(Body body, Words words, PartKind kind, bool makesBone = false)
    {
        var name = words.Next();
        var isMirrored = name.EndsWith('*');
        var bone = makesBone ? isMirrored ? name[..^1] + ".r" : name : null;
        var on = FindBone(body, makesBone ? words.Next() : name);
        var head = words.Vector();
        var part = kind switch
        {
            PartKind.Ball or PartKind.Eye => new Part(bone, on, head, head, words.Number(), 0, words.Color()),
            PartKind.Turned or PartKind.Blade => new Part(bone, on, head, head, 0, 0, words.Color()) { Profile = words.Profile() },
            _ => new Part(bone, on, head, words.Vector(), words.Number(), words.Number(), words.Color()),
        } with
        { Kind = kind };
        while (!words.IsAtEnd)
        {
            var word = words.Next();
            part = word switch
            {
                "blend" => part with { Blend = words.Number() },
                "squash" => part with { Squash = words.Vector() },
                "bend" => part with { Bend = words.Vector() },
                "hair" => part with { Hair = words.Number() },
                "round" => part with { IsRound = true },
                "laid" => part with { IsOnSkin = true },
                "frown" => part with { Frown = words.Number() },
                "bright" => part with { IsBright = true },
                "wet" => part with { Roughness = 0.4f },
                "glow" => part with { Roughness = 0 },
                _ => throw new FormatException($"Unknown property \"{word}\"."),
            };
        }

        body.Parts.Add(part);
        if (isMirrored)
            body.Parts.Add(part.Mirrored());
    }

    private static void Grow(Body body, string name, float factor)
    {
        var right = FindBone(body, name)!;
        foreach (var root in name.EndsWith('*') ? new[] { right, right[..^1] + "l" } : [right])
        {
            var pivot = body.Parts.Find(part => part.Bone == root)!.Head;
            var grown = new HashSet<string?> { root };
            for (var i = 0; i < body.Parts.Count; i++)
            {
                var part = body.Parts[i];
                if (part.Bone != root && !grown.Contains(part.On))
                    continue;
                grown.Add(part.Bone ?? root);
                body.Parts[i] = part.Scaled(pivot, factor);
            }
        }
    }

    /// <summary>Format: "membrane", colour, raggedness of the edge from 0 to 1, and the bones between which it is stretched.</summary>
    private static void AddMembrane(Body body, Words words)
    {
        var color = words.Color();
        var ragged = words.Number();
        var names = new List<string>();
        while (!words.IsAtEnd)
            names.Add(words.Next());
        var sides = names.Exists(name => name.EndsWith('*')) ? new[] { ".r", ".l" } : [""];
        foreach (var side in sides)
            body.Membranes.Add(new([.. names.Select(name => name.EndsWith('*') ? name[..^1] + side : name)], color, ragged));
        if (body.Membranes[^1].Bones.FirstOrDefault(name => !body.Parts.Exists(part => part.Bone == name)) is { } missing)
            throw new FormatException($"There is no bone \"{missing}\" above this line.");
    }

    /// <summary>A mirrored row can be attached to bones on both sides, or to one in the middle.</summary>
    private static string? FindBone(Body body, string name)
    {
        if (name == "-")
            return null;
        var plain = name.TrimEnd('*');
        foreach (var wanted in name == plain ? [plain] : new[] { plain + ".r", plain })
            if (body.Parts.Exists(part => part.Bone == wanted))
                return wanted;
        throw new FormatException($"There is no bone \"{plain}\" above this line.");
    }

    private sealed class Words(string[] words, Dictionary<string, Color> colors)
    {
        private int next;

        public bool IsAtEnd => next >= words.Length;

        public string Next() => next < words.Length ? words[next++] : throw new FormatException("A value is missing at the end of the line.");

        public float Number()
        {
            var word = Next();
            return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new FormatException($"\"{word}\" is not a number.");
        }

        /// <summary>Reads pairs of radius and height.</summary>
        public Vector2[] Profile()
        {
            var rings = new List<Vector2>();
            while (next < words.Length && (char.IsDigit(words[next][0]) || words[next][0] is '-' or '.'))
                rings.Add(new(Number(), Number()));
            return [.. rings];
        }

        public Vector3 Vector() => new(Number(), Number(), Number());

        public Color Color()
        {
            var word = Next();
            return colors.TryGetValue(word, out var color)
                ? color
                : throw new FormatException($"There is no colour \"{word}\" above this line.");
        }
    }
}
