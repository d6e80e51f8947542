namespace MorvaneWorld.Ui;

/// <summary>Assigns a window template to a type of content: <c>WindowKind.Of&lt;LetterData&gt;(LetterWindows.Letter)</c>.</summary>
public sealed class WindowKind
{
    private readonly Action<WindowKind, Container> bind;

    private WindowKind(Type content, Template template, Action<WindowKind, Container> bind)
    {
        Content = content;
        Template = template;
        this.bind = bind;
    }

    public Type Content { get; }

    /// <summary>Its root object has a <see cref="Window{T}"/> for this content.</summary>
    public Template Template { get; }

    /// <summary>The address of the template.</summary>
    public string Address => $"ui/windows/{Content.FullName}";

    public static WindowKind Of<T>(Template template)
        where T : class, IWindowContent =>
        new(typeof(T), template, static (kind, container) =>
            container.Bind<WindowLoaderDispatcher<T>>().As<IWindowLoader>().As<ITickable>().With(kind.Address));

    public void Bind(Container container) => bind(this, container);
}
