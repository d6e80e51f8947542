namespace MorvaneWorld.Items;

/// <summary>A section with hints on where to find an item. Hidden if there are none.</summary>
public sealed class ItemHints : Component
{
    private ObjectPool<Hint, string> rows = null!;
    [Inject] private IReadOnlyList<BracketFormatter> formatters = [];

    public required Transform HintsRoot { get; init; }

    public required Template HintRow { get; init; }

    /// <summary>Shows the hints in reverse order of their keys.</summary>
    public void HandleHints(IReadOnlyList<string> keys)
    {
        ClearHints();
        Object.ActiveSelf = keys.Count > 0;
        foreach (var key in keys)
        {
            var text = LocalizationHelper.ReplaceFormatters(Texts.Translate(GUIConstants.HINTS_BASE_PATH + key), formatters);
            rows.Spawn(text, HintsRoot).Transform.SetAsFirst();
        }
    }

    public void ClearHints() => rows.DespawnAll();

    private void Construct(Container container) => rows = new(container, new PoolPlan(HintRow, Root: Transform));
}
