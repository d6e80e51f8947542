using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    public const string CloseTerm = "UI/PANELS/FRIENDS/CLOSE";

    /// <summary>Explains an icon without a caption while the mouse rests on it.</summary>
    public static T Explained<T>(this T element, string term)
        where T : Component => element.Explained(() => Texts.Translate(term));

    public static T Explained<T>(this T element, Func<string?> text)
        where T : Component
    {
        if (element.GetComponent<Graphic>() is { } graphic)
            graphic.TakesPointer = true;
        return element.With(new Tooltip(text));
    }

    /// <summary>For slots without the name of their item.</summary>
    public static T ExplainsItem<T>(this T slot)
        where T : ItemSlot => slot.Explained(() => slot.HeldItem?.Name);

    /// <summary>For elements whose click uses the item, instead of describing it.</summary>
    public static T DescribesItem<T>(this T element, Func<Item?> held)
        where T : Component => element.Explained(() => held() is { } item ? $"<b>{item.Name}</b>\n{item.Description}" : null);
}
