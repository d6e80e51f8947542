using MorvaneWorld.Content.People;
using MorvaneWorld.Journal;

namespace MorvaneWorld.Content.Journal;

/// <summary>
/// A person on the journal's page of people: a picture with the name below it. Where the page is wide, name and description stand beside the
/// picture.
/// </summary>
internal static class PersonSlotTemplate
{
    private const float Side = 8;

    private static readonly Vector2 Size = new(312, 380);
    private static readonly Vector2 WideSize = new(1039, 324);

    /// <summary>Two wide ones fit side by side.</summary>
    public static Vector2 SizeIn(PageRoom room) => room >= PageRoom.Wide ? WideSize : Size;

    public static SceneObject Build()
    {
        var name = Title("").OneLine();
        // All have the same size. The person's window shows the whole text.
        var description = Label("", Lettering.Note with { LineHeight = 0.94f });
        description.AvoidsShortEnd = true;
        var known = Element<CanvasGroup>("Known", Element<RawImage>("Face").Out(out var face), name, description).Stretch();
        face.CornerRadius = 18;
        face.IsStill = true;
        var unknown = Image(IconBook.Get("question"), 130).Pin(Anchor.Center);
        unknown.Alpha = 0.25f;
        var card = Element<Button>("Person", known, unknown, UnreadMark().Size(52, 52).Pin(Anchor.TopRight, -12, -12).Out(out var unread));
        card.With(new Box { Style = Plates.Card });
        SetPlate(card, Plates.Card, Plates.EmptySlot);
        return card.Heard().With(new Layout { Face = face, Name = name, Description = description }).With(new GlossarySlot
        {
            SlotButton = card,
            Face = face,
            TitleText = name,
            Description = description,
            Unread = unread.Object,
            VisibleBackground = known.Object,
            HiddenBackground = unknown.Object,
        }).Object;
    }

    /// <summary>Follows the width of the slot, which is that of the grid's cells.</summary>
    private sealed class Layout : WindowLayout
    {
        private bool? wasWide;

        public required RawImage Face { get; init; }

        public required Label Name { get; init; }

        public required Label Description { get; init; }

        protected override void Arrange()
        {
            var isWide = this.Rect.Size.X >= WideSize.X;
            if (isWide == wasWide)
                return;
            wasWide = isWide;
            Description.Object.ActiveSelf = isWide;
            Name.Align = isWide ? TextAlign.Left : TextAlign.Center;
            Name.Style = isWide ? Lettering.Title : Lettering.Title with { Size = 42 };
            Name.ShrinksTo = isWide ? 36 : 30;
            if (isWide)
                PlaceBeside();
            else
                PlaceBelow();
        }

        private void PlaceBelow()
        {
            const float height = 64, below = 10;
            Face.Stretch(new Edges(Side, Side, Side, Size.Y - Side - FacePicture.Height));
            Name.Rect.AnchorMin = Anchor.BottomLeft;
            Name.Rect.AnchorMax = Anchor.BottomRight;
            Name.Rect.OffsetMin = new(2 * Side, below);
            Name.Rect.OffsetMax = new(-2 * Side, below + height);
        }

        private void PlaceBeside()
        {
            const float gap = 32, top = 14, nameHeight = 62;
            var height = WideSize.Y - 2 * Side;
            var width = MathF.Round(height * FacePicture.Width / FacePicture.Height);
            var left = Side + width + gap;
            Face.Stretch(new Edges(Side, Side, WideSize.X - Side - width, Side));
            // Leaves room for the mark in the corner.
            Name.Stretch(new Edges(left, top, 2 * gap, WideSize.Y - top - nameHeight));
            Description.Stretch(new Edges(left, top + nameHeight, gap, top));
        }
    }
}
