/*
 * Derives the look of an icon from a name alone, so nothing has to be stored for it. Of first
 * hashes the name with Seeded, then scans Words from the top for a word that occurs in it. A match
 * fixes the main colour and the emblem, and only the second colour comes from the hash; without a
 * match the hash picks both colours and the emblem. The result depends on nothing but the name and
 * the tables, so reordering or resizing a table changes the look of existing names.
 */
namespace MorvaneWorld.Content.Icons;

/// <summary>An appearance derived from a record's name: colours, emblem, and a number that selects a shape of the family.</summary>
public sealed record IconStyle(Color Color, Color Second, string Emblem, int Seed)
{
    /// <summary>Words in names, with colour and emblem. The first match is used.</summary>
    private static readonly (string Word, string Color, string Emblem)[] Words =
    [
        ("bloodhound", "C0504A", "paw"), ("invitation", "A8453C", "paw"), ("pest_control", "8C9A5A", "spider"), ("landlord", "B08C5A", "key"),
        ("worn_soles", "7F8A66", "mountain"), ("respectable_age", "8FA3A8", "hourglass"), ("weeds", "7FA45C", "leaf"), ("titles", "D2AC54", "crown"),
        ("nothing", "A04A44", "heart"), ("handwriting", "9AA8D0", "quill"), ("finders", "D9B15F", "crown"), ("applause", "D8C25A", "hand"),
        ("helping", "D6C6A6", "bone"), ("encore", "6FA396", "spiral"), ("dentist", "E8E0D0", "fang"), ("acquaintances", "8FA86B", "paw"),
        ("memory", "9A7FB8", "hourglass"), ("manners", "B8605A", "fist"),
        ("fire", "E0662F", "flame"), ("ember", "E0662F", "flame"), ("temper", "D8502E", "flame"), ("kiln", "C65A2E", "flame"), ("pyrra", "E0662F", "flame"),
        ("warm_hands", "DB7A3C", "hand"), ("warm", "DB7A3C", "flame"), ("fuse", "DB7A3C", "bomb"),
        ("frost", "7FC2DC", "snow"), ("null", "8C8FA3", "spiral"), ("wind", "9CC9C4", "wind"),
        ("sneeze", "D9CF8A", "wind"), ("ox", "B98A5A", "horns"), ("sow", "A06C54", "horns"), ("owl", "C99A4B", "eye"), ("eye", "69B6B0", "eye"),
        ("nose", "A9876A", "paw"), ("gutter", "7C9460", "drop"), ("rain", "6F9CC4", "drop"), ("oily", "C2A04A", "drop"), ("clock", "C9A25A", "gear"),
        ("tinker", "C08A4A", "gear"), ("stone", "8E8A7C", "mountain"), ("hill", "7F8A66", "mountain"), ("scholar", "9A7FB8", "book"),
        ("school", "7F8FC0", "book"),
        ("notes", "B7A27C", "book"), ("undertaker", "7D6C8E", "skull"), ("grave", "8A8F98", "skull"), ("coffin", "77806A", "skull"),
        ("bill", "A8453C", "skull"),
        ("sexton", "8B8792", "skull"), ("scale", "5FA38F", "fang"), ("molar", "D8CDB4", "fang"), ("jaw", "6F8B56", "fang"), ("gnaw", "9A948A", "fang"),
        ("rot", "94A24A", "mushroom"), ("rancid", "B4894E", "bone"), ("marrow", "D6C6A6", "bone"), ("hound", "9B7A5E", "paw"), ("bridge", "8794A6", "shield"),
        ("guard", "8FA3B8", "shield"), ("skin", "B08A68", "shield"), ("plate", "B9C0CC", "shield"), ("toll", "C9A85A", "crown"), ("keeper", "A98F58", "key"),
        ("salt", "DCD8CC", "star"), ("saint", "E2CE8A", "sun"), ("church", "D8DCE4", "sun"), ("cellar", "7C8E5A", "spider"), ("spinner", "93A0B4", "spider"),
        ("clicker", "8C9A5A", "spider"), ("leash", "A9764C", "paw"), ("tar", "4C4750", "drop"), ("ichor", "3E3A4C", "drop"), ("black", "4A4656", "moon"),
        ("widow", "8B6AA8", "moon"), ("mourner", "6A5A86", "moon"), ("quiet", "6E7FA6", "moon"), ("sleepless", "C4505A", "eye"), ("spectral", "A9C8CE", "wind"),
        ("tenant", "B7BFCB", "candle"), ("candle", "E2B45C", "candle"), ("moth", "C2AE86", "feather"), ("ash", "A49C92", "flame"), ("moss", "7F9A58", "leaf"),
        ("mint", "86BE8E", "leaf"), ("fern", "6E9460", "leaf"), ("herb", "7FA45C", "leaf"), ("garden", "84A55E", "leaf"), ("bark", "94724E", "leaf"),
        ("wort", "8D72B0", "leaf"), ("heart", "C9573F", "heart"), ("honest", "C7B48C", "heart"), ("honey", "DDA63E", "heart"), ("bitter", "A7A04C", "leaf"),
        ("silver", "CBD3DE", "star"), ("powder", "D6CFC0", "star"), ("bell", "C39A52", "bell"), ("dinner", "C98A4A", "bell"), ("loud", "C39A52", "bell"),
        ("quick_hand", "D8C25A", "swipe"), ("heavy_hand", "C07A5C", "fist"), ("doorstop", "8A6A4C", "hand"), ("hand", "C99A74", "hand"),
        ("impatient", "D08A4A", "hourglass"),
        ("patience", "8FA3A8", "hourglass"),
        ("tax", "D2AC54", "crown"), ("pocket", "A87F50", "pouch"), ("pantry", "B08C5A", "key"), ("kettle", "9DA6A8", "drop"), ("glass", "9CC4CC", "drop"),
        ("edge", "C4CCD8", "sword"), ("swing", "D08050", "sword"), ("blow", "78A8D8", "fist"), ("hunter", "8A7A50", "paw"), ("vorth", "9CC9C4", "wind"),
        ("tessel", "78A8D8", "shield"), ("sender", "D9B15F", "bolt"), ("nerve", "D8B84A", "bolt"), ("quick", "D8C25A", "bolt"), ("heavy", "A06A54", "sword"),
        ("last_word", "C8B088", "skull"), ("word", "C8B088", "quill"), ("clerical", "B8A888", "quill"), ("letter", "B8A888", "quill"),
        ("company", "9A7FB8", "skull"),
        ("spirit", "B4D0D2", "wind"),
    ];

    /// <summary>
    /// The length is a divisor in Of, so adding, removing or moving an entry recolours names
    /// without a matching word, and changes the second colour of the others too.
    /// </summary>
    private static readonly string[] Colors = ["C9824A", "8FA86B", "7FB2C8", "B8605A", "D9B15F", "9A7FB8", "6FA396", "B59A78"];
    private static readonly string[] DefaultEmblems = ["star", "moon", "leaf", "drop", "sun", "spiral", "feather", "eye"];

    /// <summary>
    /// The name must not be null, as Seeded loops over its characters. Equal names give equal
    /// records.
    /// </summary>
    public static IconStyle Of(string name)
    {
        var seed = Seeded(name);
        foreach (var (word, color, emblem) in Words)
        {
            // A case-sensitive substring test, so "ox" also matches inside "fox". Specific words
            // must stand before general ones: "warm_hands" gets the hand because it is tested
            // before "warm", which would give the flame.
            if (name.Contains(word, StringComparison.Ordinal))
                return new IconStyle(Color.FromHex(color), Color.FromHex(Colors[seed / 7 % Colors.Length]), emblem, seed);
        }

        // The seed is divided by 7 and 11 before the remainder is taken, so that the three choices
        // do not move in step. Seed 100 gives colour 100 % 8 = 4, second colour 14 % 8 = 6 and
        // emblem 9 % 8 = 1, the moon.
        return new IconStyle(Color.FromHex(Colors[seed % Colors.Length]), Color.FromHex(Colors[seed / 7 % Colors.Length]),
            DefaultEmblems[seed / 11 % DefaultEmblems.Length], seed);
    }

    /// <summary>A hash that is the same on all systems and in all runs.</summary>
    private static int Seeded(string name)
    {
        // Start value and multiplier of 32-bit FNV-1a. string.GetHashCode would not do, because
        // .NET randomises it for each process.
        var hash = 2166136261u;
        // Takes UTF-16 units, not bytes, and relies on the uint product wrapping around.
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619u;
        // Keeping 24 bits makes the int range from 0 to 16777215, so the remainders in Of are
        // never negative and are valid indexes.
        return (int)(hash & 0xFFFFFF);
    }
}
