/*
 * Keeps two indices into one list of options: the arrows move the hovered one, and only a
 * confirmation copies it to the selected one. Set must supply at least one option before Hovered
 * is read, since an empty list has nothing to return. Changes end in UpdateSelectorWithoutNotify,
 * which redraws the name and the confirm button, while OnValueChanged is raised by ClickConfirm
 * alone.
 */
namespace MorvaneWorld.Core;

/// <summary>Selects one of several options with two arrow buttons and an optional button for confirmation.</summary>
public abstract class OptionSelector<T> : Component
{
    private readonly List<T> options = [];
    private int hoveredOptionIndex;
    private int selectedOptionIndex;

    public event Action<T>? OnValueChanged;

    public required Button LeftButton { get; init; }

    public required Button RightButton { get; init; }

    public required Label OptionName { get; init; }

    public Button? ConfirmButton { get; init; }

    protected T Hovered => options[hoveredOptionIndex];

    /// <summary>The last confirmed option.</summary>
    public T? GetCurrentValue() => selectedOptionIndex < options.Count ? options[selectedOptionIndex] : default;

    /// <summary>Sets the options and the current one. If that is not in the list, the first is selected.</summary>
    public void Set(IEnumerable<T> newOptions, T? current = default)
    {
        options.Clear();
        options.AddRange(newOptions);
        // For int, an omitted current is 0 and not null, so IntSelector searches for 0: in [30, 0]
        // it selects index 1. A value that is not found gives −1, which Max raises to 0.
        selectedOptionIndex = hoveredOptionIndex = current is null ? 0 : Math.Max(0, options.IndexOf(current));
        UpdateSelectorWithoutNotify();
    }

    public void ClickLeft() => Hover(hoveredOptionIndex - 1);

    public void ClickRight() => Hover(hoveredOptionIndex + 1);

    public void ClickConfirm()
    {
        if (options.Count == 0)
            return;
        // The selection moves first, so OnConfirmed and the handlers of OnValueChanged already get
        // the new option from GetCurrentValue.
        selectedOptionIndex = hoveredOptionIndex;
        OnConfirmed();
        OnValueChanged?.Invoke(Hovered);
        UpdateSelectorWithoutNotify();
    }

    protected override void OnCreated()
    {
        LeftButton.OnClick(ClickLeft);
        RightButton.OnClick(ClickRight);
        ConfirmButton?.OnClick(ClickConfirm);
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
        // The arrows wrap around: with three options, a left click at index 0 asks for −1 and ends
        // at 2.
        hoveredOptionIndex = index.Modulo(options.Count);
        UpdateSelectorWithoutNotify();
    }

    private void UpdateSelectorWithoutNotify()
    {
        OptionName.Text = options.Count == 0 ? "" : NameOf(Hovered);
        if (ConfirmButton is not null)
            ConfirmButton.Interactable = hoveredOptionIndex != selectedOptionIndex;
    }
}

public sealed class IntSelector : OptionSelector<int>;
