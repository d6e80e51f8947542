/*
 * Lays out people in a grid of live pictures, for checking their looks by eye. A table of sheets
 * pairs a name and a column count with a function that builds the sitters, and an entry of the
 * gallery wraps one row of that table. Opening an entry runs the function, divides the canvas into
 * cells and passes the sitters to Film, which gives each a place in the world and a camera that
 * renders into its cell. Models are built only at that point, not when the entries are listed.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>Contact sheets of all characters, with one picture each.</summary>
public sealed class PeoplePages : GalleryEntry
{
    private const float Width = 1125;
    private const float Height = 2436;

    private static readonly Shot Close = new(Span: 0.42f, BelowEyes: -0.01f);
    private static readonly Shot WaistUp = new(Span: 1.08f, BelowEyes: 0.28f);
    private static readonly Shot Whole = new(Span: 2.05f, BelowEyes: 0.74f);

    private static readonly Sheet[] Sheets =
    [
        new("people", "The cast and every head, from the waist up, speaking", 3, () => Everybody(WaistUp)),
        new("people-close", "The same faces close up", 3, () => Everybody(Close)),
        new("people-cast", "The cast with their props, and close up", 3, CastWithProps),
        new("people-props", "Every prop from the front, the side and behind", 6, Props),
        new("people-moods", "Every mood on three faces", 4, Moods),
        new("people-gestures", "Every gesture", 3, Gestures),
        new("avatar", "Every armour on a man and on a woman", 4, () => Outfits(turn: 164, speed: 0)),
        new("avatar-walk", "The same, walking", 4, () => Outfits(turn: 120, speed: 1.4f)),
        new("avatar-back", "The same, running away", 4, () => Outfits(turn: 30, speed: 3)),
        new("avatar-side", "The same from the side", 4, () => Outfits(turn: 80, speed: 0)),
        new("avatar-ride", "The same on horseback", 3, Riders),
        .. Cast.All.Select(member => new Sheet($"person-{member.Slug}", "At the size of a dialogue", 1, () => Talking(member))),
    ];

    private readonly Sheet sheet;

    public PeoplePages() : this(Sheets[0])
    {
    }

    private PeoplePages(Sheet sheet) => this.sheet = sheet;

    public override string Name => sheet.Name;

    public override string About => sheet.About;

    protected override IEnumerable<GalleryEntry> Entries => Sheets.Select(each => new PeoplePages(each));

    /// <summary>
    /// Heads and armours are paired by position, and Zip stops at the shorter list: 4 heads and 6
    /// armours would give 4 pairs. Each pair then appears once per gender.
    /// </summary>
    private static IEnumerable<(string Head, string Armor, Gender Gender)> Players =>
        PlayerHeads.Slugs.Zip(Armors.Slugs).SelectMany(pair => Enum.GetValues<Gender>().Select(gender => (pair.First, pair.Second, gender)));

    public override void Open()
    {
        // The list is needed because the row height depends on the count, and a second run of the
        // iterator would build the models again.
        var sitters = sheet.Sitters().ToList();
        // The cast sheet has 6 * 3 = 18 sitters in 3 columns, so 6 rows of cells of 375 by 406.
        // The cast to float keeps a last, incomplete row, which integer division would drop.
        var size = new Vector2(Width / sheet.Columns, Height / MathF.Ceiling((float)sitters.Count / sheet.Columns));
        var rows = sitters.Select((sitter, index) => Film(sitter, index, size)).Chunk(sheet.Columns).Select(row => (Part)Row(0, row));
        Canvas("People", 1, Box(BoxStyle.Empty.Filled(Palette.Night)).Stretch(), Column(0, [.. rows]).Size(Width, Height).Pin(Anchor.Center));
    }

    private static Part Film(Sitter sitter, int index, Vector2 size)
    {
        const float lens = 18;
        // An 18 degree lens sees about 2.5 metres to either side at the far plane of 16 metres in
        // a square picture, so a spacing of 20 keeps neighbours out of view.
        var place = new Vector3(index * 20, 0, 0);
        var shot = sitter.Shot;
        // Tall, narrow cells get a larger span so that the visible width doesn't cut off the
        // shoulders. With a height of twice the width, a span of 1.08 becomes 1.08 * 2 / 1.5 =
        // 1.44. Shots are records and compare by value, so one altered using "with" takes the 1.5
        // branch.
        var span = shot.Span * MathF.Max(1, size.Y / size.X / (shot == Whole ? 2.3f : 1.5f));
        var middle = place + Vector3.UnitY * (sitter.EyeHeight - shot.BelowEyes);
        var camera = new SceneObject("Camera").Add(new Camera
        {
            FieldOfView = lens,
            Far = 16,
            Clear = ClearMode.Color,
            ClearColor = Color.FromHex(index % 2 == 0 ? "4A5466" : "525A68"),
            Lighting = PortraitLight.For(0, shot.Span * 1.2f),
            Target = new("Person", (int)size.X, (int)size.Y),
            Focus = middle,
        });
        // The distance at which the lens shows the span: 1.08 / 2 / tan(9°) is about 3.4 metres.
        // The camera stays just below eye level and is then tilted to the middle, so LookAt must
        // come after the position.
        camera.Transform.Position = place + new Vector3(0, sitter.EyeHeight - 0.03f, -span / 2 / MathF.Tan(lens / 2 * Rotation.Radians));
        camera.Transform.LookAt(middle);
        sitter.Model.Transform.Position = place;
        sitter.Model.Transform.EulerAngles = new(0, sitter.Turn, 0);
        // Searches the children too, since the model of a rider's sitter is the horse.
        sitter.Model.GetComponentInChildren<PersonFace>()!.LookTarget = camera.Transform;
        var picture = Element<RawImage>("Person").Size(size.X, size.Y);
        picture.Texture = camera.Target;
        return picture;
    }

    /// <summary>
    /// Calling what Of returns gives the object to film. The eye height comes from the member,
    /// because the default would aim the camera too high for small characters.
    /// </summary>
    private static Sitter Seat(CastMember member, Shot shot) => new(PersonTemplate.Of(member)(), shot, member.EyeHeight);

    private static IEnumerable<Sitter> Everybody(Shot shot)
    {
        var players = Players.Select(player => new Sitter(PersonTemplate.Build(player.Head, player.Armor, null, player.Gender), shot));
        foreach (var (index, sitter) in players.Concat(Cast.All.Select(member => Seat(member, shot))).Index())
        {
            // The pauses cycle through 0.6, 1.6, 2.6 and 3.6 seconds, so neighbours don't speak in
            // step.
            sitter.Model.Add(new GestureDemo(pause: 0.6f + index % 4));
            yield return sitter;
        }
    }

    private static IEnumerable<Sitter> Talking(CastMember member)
    {
        foreach (var sitter in (Sitter[])[Seat(member, WaistUp), Seat(member, Close)])
        {
            sitter.Model.Add(new GestureDemo(pause: 0.4f));
            yield return sitter;
        }
    }

    private static IEnumerable<Sitter> CastWithProps()
    {
        // Three sitters per member fill the three columns, so a row belongs to one member.
        foreach (var member in Cast.All)
        {
            yield return Seat(member, Whole) with { Turn = 200 };
            yield return Holder(member, member.Thing, member.Thing);
            yield return Seat(member, Close);
        }
    }

    private static IEnumerable<Sitter> Props()
    {
        // Props that no member carries are assigned an owner below. A new entry in HeldProps.All
        // needs one as well, or the lookup in the loop throws.
        var owners = Cast.All.ToDictionary(member => member.Thing);
        owners[Hold.Broom] = Cast.Villager;
        owners[Hold.Sword] = Cast.Flautist;
        owners[Hold.SilverSword] = Cast.Orvik;
        // The flute appears a second time with a different pose, which is why prop and pose are
        // separate values.
        foreach (var (prop, pose) in HeldProps.All.Select(prop => (prop, prop)).Append((Hold.Flute, Hold.LoweredFlute)))
            foreach (var turn in (float[])[170, 90, 20])
                yield return Holder(owners[prop], prop, pose) with { Turn = turn };
    }

    private static Sitter Holder(CastMember member, Hold prop, Hold pose)
    {
        var holder = Seat(member, WaistUp with { Span = 0.95f, BelowEyes = 0.22f });
        // Attaching the prop to its bone and posing the arm are two steps: the copy alone would
        // leave the arm in its idle position.
        HeldProps.Of(prop).Copy(holder.Model.Find(PersonGestures.PropBone)!.Transform);
        holder.Model.Require<PersonGestures>().SetHold(pose);
        return holder;
    }

    private static IEnumerable<Sitter> Moods()
    {
        foreach (var member in (CastMember[])[Cast.Flautist, Cast.Hedda, Cast.Orvik])
            foreach (var mood in Enum.GetValues<Mood>())
            {
                var sitter = Seat(member, Close with { Span = 0.36f });
                sitter.Model.GetComponentInChildren<PersonFace>()!.Mood = mood;
                yield return sitter;
            }
    }

    private static IEnumerable<Sitter> Gestures()
    {
        foreach (var gesture in Enum.GetValues<Gesture>())
        {
            // The remainder chooses among the first four members: a gesture with value 5 is shown
            // by index 1, Hedda.
            var sitter = Seat(Cast.All[(int)gesture % 4], WaistUp with { Span = 1.35f });
            sitter.Model.Add(new GestureDemo(pause: 0.1f, gesture));
            yield return sitter;
        }
    }

    private static IEnumerable<Sitter> Outfits(float turn, float speed)
    {
        foreach (var (head, armor, gender) in Players)
        {
            var person = PersonTemplate.Build(head, armor, "sword_plain_answer", gender);
            person.Require<Animator>().SetFloat("Speed", speed);
            yield return new(person, Whole) { Turn = turn };
        }
    }

    private static IEnumerable<Sitter> Riders()
    {
        // Only the model of these sitters is used, so their turn is irrelevant and the speed of 0
        // keeps the rider from walking in the saddle.
        foreach (var rider in Outfits(0, 0))
        {
            var horse = CreatureTemplate.Build("horse");
            horse.Require<Animator>().SetFloat("Speed", 5);
            PersonTemplate.Mount(rider.Model, horse);
            // The horse becomes the sitter, so turning and placing it carries the rider along.
            // Eyes at 2.3 metres less 0.7 put the centre of the picture at 1.6.
            yield return new(horse, new(Span: 2.3f, BelowEyes: 0.7f), EyeHeight: 2.3f) { Turn = 125 };
        }
    }

    /// <summary>
    /// Sitters is a function so that a sheet can be listed without building its people.
    /// </summary>
    private sealed record Sheet(string Name, string About, int Columns, Func<IEnumerable<Sitter>> Sitters);

    /// <summary>In metres: the height of the visible area, and its centre below the eyes.</summary>
    private sealed record Shot(float Span, float BelowEyes);

    private sealed record Sitter(SceneObject Model, Shot Shot, float EyeHeight = HumanSkeleton.EyeHeight)
    {
        /// <summary>
        /// 180 faces the camera and values near 0 show the back, so the default is turned 14
        /// degrees aside, as in the face picture.
        /// </summary>
        public float Turn { get; init; } = 166;
    }
}
