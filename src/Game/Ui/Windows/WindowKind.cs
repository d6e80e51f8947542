namespace MorvaneWorld.Ui;

/// <summary>Ties a kind of content to the window that shows it: <c>WindowKind.Of&lt;LetterData&gt;(LetterWindows.Letter)</c>.</summary>
public sealed class WindowKind
{
    private readonly Action<WindowKind, Container> bind;

    private WindowKind(Type content, Template template, Action<WindowKind, Container> bind) =>
        (Content, Template, this.bind) = (content, template, bind);

    public Type Content { get; }

    /// <summary>Has a <see cref="Window{T}"/> of this content on its topmost object.</summary>
    public Template Template { get; }

    /// <summary>Leads to the template.</summary>
    public string Address => $"ui/windows/{Content.FullName}";

    public static WindowKind Of<T>(Template template)
        where T : class, IWindowContent =>
        new(typeof(T), template, static (kind, container) =>
            container.Bind<WindowLoaderDispatcher<T>>().As<IWindowLoader>().As<ITickable>().With(kind.Address));

    public void Bind(Container container) => bind(this, container);
}
