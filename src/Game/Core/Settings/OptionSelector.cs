namespace MorvaneWorld.Core;

/// <summary>Selects one of several options with two arrow buttons and an optional button for confirmation.</summary>
public abstract class OptionSelector<T> : Component
{
    private readonly List<T> options = [];
    private int hovered;
    private int selected;

    public event Action<T>? OnValueChanged;

    public required Button Left { get; init; }

    public required Button Right { get; init; }

    public required Label OptionName { get; init; }

    public Button? Confirm { get; init; }

    protected T Hovered => options[hovered];

    /// <summary>The last confirmed option.</summary>
    public T? GetCurrentValue() => selected < options.Count ? options[selected] : default;

    /// <summary>Sets the options and the current one. If that is not in the list, the first is selected.</summary>
    public void Set(IEnumerable<T> newOptions, T? current = default)
    {
        options.Clear();
        options.AddRange(newOptions);
        selected = hovered = current is null ? 0 : Math.Max(0, options.IndexOf(current));
        Refresh();
    }

    public void ClickLeft() => Hover(hovered - 1);

    public void ClickRight() => Hover(hovered + 1);

    public void ClickConfirm()
    {
        if (options.Count == 0)
            return;
        selected = hovered;
        OnConfirmed();
        OnValueChanged?.Invoke(Hovered);
        Refresh();
    }

    protected override void OnCreated()
    {
        Left.OnClick(ClickLeft);
        Right.OnClick(ClickRight);
        Confirm?.OnClick(ClickConfirm);
    }

    /// <summary>The displayed text of an option.</summary>
    protected virtual string NameOf(T option) => option?.ToString() ?? "";

    protected virtual void OnConfirmed()
    {
    }

    private void Hover(int index)
    {
        if (options.Count == 0)
            return;
        hovered = index.Modulo(options.Count);
        Refresh();
    }

    private void Refresh()
    {
        OptionName.Text = options.Count == 0 ? "" : NameOf(Hovered);
        if (Confirm is not null)
            Confirm.Interactable = hovered != selected;
    }
}

public sealed class IntSelector : OptionSelector<int>;
