using System.Globalization;

namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>
/// Parses the movements of a skeleton. A line without indentation starts a movement; the indented lines below define it.
/// <code>
/// limb thigh* shin* foot*                 leg bones from the top, for inverse kinematics
/// use biped                               includes the movements of another skeleton
///
/// attack 1.1                              name and seconds; "loop" repeats it, "part" affects only its own bones
///   event .42 OnAttack                    calls a method, with an optional argument; see <see cref="EventArguments"/>
///   wave tail1 0 12 0  2 .1               rotation, periods, phase delay
///   gait .6 .12 .6  foot.r 0  foot.l .5   stride, lift, fraction on the ground, and phase offset of each foot
///   at .3  chest 20 -30 0; move 0 -.1 0; step foot.r 0 0 .3; planted 1
///   at .6  same; reach hand.r .2 1.1 .3  0 0 1  0 1 0; grip hand.r 0 1 .5
/// </code>
/// "same" copies the previous keyframe. "reach" sets the position of a wrist and the directions of fingers and palm; if used, every keyframe of
/// the movement needs it. "grip" closes the index finger, the other fingers and the thumb, each from 0 to 1. A star selects both sides. Values
/// for the left side are given as on the right, and mirrored.
/// </summary>
public static class MovementReader
{
    public static MovementSet Read(string text, Func<string, MovementSet> find)
    {
        var set = new MovementSet();
        Movement? current = null;
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var content = line.Split('#')[0];
            var words = content.Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            try
            {
                if (char.IsWhiteSpace(content[0]))
                    ReadDetail(current ?? throw new FormatException("There is no movement above this line."), words, content);
                else if (words[0] == "limb")
                    AddLimb(set, words);
                else if (words[0] == "use")
                    set.Add(find(words[1]));
                else
                    set.Add(current = new(words[0], Number(words[1]), words.Contains("loop")) { IsPartial = words.Contains("part") });
            }
            catch (Exception exception) when (exception is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"Line {number}, \"{content.Trim()}\": {exception.Message}", exception);
            }
        }

        return set;
    }

    /// <summary>Reads the values that follow "at" and a time.</summary>
    public static Pose ReadPose(string text, float time = 0, Pose? before = null)
    {
        var pose = new Pose(time);
        foreach (var entry in text.Split(';'))
        {
            var words = entry.Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            switch (words[0])
            {
                case "same": Copy(before ?? throw new FormatException("There is no keyframe before this one."), pose); break;
                case "reach": SetReach(pose, words[1], new(Vector(words, 2), Vector(words, 5), Vector(words, 8))); break;
                case "grip" when words[1].StartsWith("hand", StringComparison.Ordinal):
                    SetGrip(pose, words[1]["hand".Length..], Vector(words, 2));
                    break;
                case "move": pose.Shift = Vector(words, 1); break;
                case "planted": pose.Planted = Number(words[1]); break;
                case "step": Set(pose.Steps, words[1], Vector(words, 2), isTurn: false); break;
                default: Set(pose.Turns, words[0], Vector(words, 1), isTurn: true); break;
            }
        }

        return pose;
    }

    private static void ReadDetail(Movement movement, string[] words, string line)
    {
        switch (words[0])
        {
            case "at":
                movement.Keys.Add(
                    ReadPose(line[(line.IndexOf("at", StringComparison.Ordinal) + 2)..].TrimStart()[words[1].Length..], Number(words[1]),
                        movement.Keys.LastOrDefault()));
                break;
            case "event":
                movement.Events.Add((Number(words[1]), words[2], words.Length > 3 ? string.Join(' ', words[3..]) : null));
                break;
            case "wave":
                foreach (var (bone, turn) in Sides(words[1], Vector(words, 2), isTurn: true))
                    movement.Waves.Add(new(bone, turn, Number(words[5]), words.Length > 6 ? Number(words[6]) : 0));
                break;
            case "gait":
                var starts = new Dictionary<string, float>();
                for (var i = 4; i + 1 < words.Length; i += 2)
                    starts[words[i]] = Number(words[i + 1]);
                movement.Gait = new(Number(words[1]), Number(words[2]), Number(words[3]), starts);
                break;
            default:
                throw new FormatException($"Unknown keyword \"{words[0]}\".");
        }
    }

    private static void Copy(Pose from, Pose to)
    {
        to.Shift = from.Shift;
        to.Planted = from.Planted;
        foreach (var (bone, turn) in from.Turns)
            to.Turns[bone] = turn;
        foreach (var (foot, step) in from.Steps)
            to.Steps[foot] = step;
        foreach (var (side, reach) in from.Reaches)
            to.Reaches[side] = reach;
    }

    private static void SetReach(Pose pose, string hand, Reach reach)
    {
        if (hand != "hand.l")
            pose.Reaches[".r"] = reach;
        if (hand != "hand.r")
            pose.Reaches[".l"] = reach.Mirrored();
    }

    private static void SetGrip(Pose pose, string side, Vector3 closed)
    {
        Set(pose.Turns, "index1" + side, new(0, 0, -72 * closed.X), isTurn: true);
        Set(pose.Turns, "index2" + side, new(0, 0, -84 * closed.X), isTurn: true);
        Set(pose.Turns, "fingers1" + side, new(0, 0, -76 * closed.Y), isTurn: true);
        Set(pose.Turns, "fingers2" + side, new(0, 0, -88 * closed.Y), isTurn: true);
        Set(pose.Turns, "thumb" + side, new Vector3(12, -42, -14) * closed.Z, isTurn: true);
    }

    private static void AddLimb(MovementSet set, string[] words)
    {
        foreach (var side in words[1].EndsWith('*') ? new[] { ".r", ".l" } : [""])
            set.Limbs.Add(new(words[1].TrimEnd('*') + side, words[2].TrimEnd('*') + side, words[3].TrimEnd('*') + side));
    }

    private static void Set(Dictionary<string, Vector3> values, string name, Vector3 value, bool isTurn)
    {
        foreach (var (bone, own) in Sides(name, value, isTurn))
            values[bone] = own;
    }

    /// <summary>Values are for the right side, and are mirrored for the left.</summary>
    private static IEnumerable<(string Bone, Vector3 Value)> Sides(string name, Vector3 value, bool isTurn)
    {
        var mirrored = isTurn ? value with { Y = -value.Y, Z = -value.Z } : value with { X = -value.X };
        if (name.EndsWith('*'))
            return [(name[..^1] + ".r", value), (name[..^1] + ".l", mirrored)];
        return [(name, name.EndsWith(".l", StringComparison.Ordinal) ? mirrored : value)];
    }

    private static Vector3 Vector(string[] words, int first) => new(Number(words[first]), Number(words[first + 1]), Number(words[first + 2]));

    private static float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"\"{word}\" is not a number.");
}
