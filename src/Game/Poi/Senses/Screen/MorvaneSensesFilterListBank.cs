using MorvaneWorld.Audio;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Poi;

/// <summary>One entry of the filter carousel.</summary>
/// <param name="ShowCentered">Is given 1 in the middle, falling to 0 one place beside it.</param>
public sealed record MorvaneSensesFilterListBox(RaritySettings Rarity, Button Button, Action<float> ShowCentered);

/// <summary>A circular carousel of rarities, turned by a swipe, a click on a neighbour or the wheel. The centred one is the filter.</summary>
public sealed class MorvaneSensesFilterListBank : Component, IDrag, IEndDrag, IWheel
{
    private const float SnapSpeed = 14;

    private SignalBus signalBus = null!;

    // In entries, and not wrapped, so that the carousel takes the short way.
    private float position;
    private int centered;
    private bool isDragged;

    public required IReadOnlyList<MorvaneSensesFilterListBox> Boxes { get; init; }

    /// <summary>UI units from one entry to the next.</summary>
    public required float Spacing { get; init; }

    public RaritySettings Selected => Boxes[(centered % Boxes.Count + Boxes.Count) % Boxes.Count].Rarity;

    private void Construct(SignalBus signalBus)
    {
        this.signalBus = signalBus;
        foreach (var (index, box) in Boxes.Index())
            box.Button.OnClick(() => Center((int)MathF.Round(position + OffsetOf(index))));
        Arrange();
    }

    /// <summary>Back to the first entry, at once and in silence.</summary>
    public void Reset()
    {
        (position, centered, isDragged) = (0, 0, false);
        Arrange();
        signalBus.SafeFire(new SetMorvaneSensesFilterSignal(Selected));
    }

    public void OnDrag(PointerEvent pointer)
    {
        isDragged = true;
        position -= pointer.Delta.X / Host.Current.Ui.UnitSize / Spacing;
        Center((int)MathF.Round(position));
        Arrange();
    }

    public void OnEndDrag(PointerEvent pointer) => isDragged = false;

    public void OnWheel(PointerEvent pointer) => Center(centered - MathF.Sign(pointer.Wheel));

    protected override void OnUpdate()
    {
        if (isDragged || position == centered)
            return;
        var left = (centered - position) * MathF.Exp(-SnapSpeed * Host.Current.Clock.UnscaledFrameTime);
        position = MathF.Abs(left) < 0.002f ? centered : centered - left;
        Arrange();
    }

    private void Center(int entry)
    {
        if (entry == centered)
            return;
        centered = entry;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.ToggleOn));
        signalBus.SafeFire(new SetMorvaneSensesFilterSignal(Selected));
    }

    private float OffsetOf(int index) => MathF.IEEERemainder(index - position, Boxes.Count);

    private void Arrange()
    {
        for (var i = 0; i < Boxes.Count; i++)
        {
            var offset = OffsetOf(i);
            Boxes[i].Button.Rect.AnchoredPosition = new Vector2(offset * Spacing, 0);
            Boxes[i].Button.Object.ActiveSelf = isDragged || MathF.Abs(offset) < 1.9f;
            Boxes[i].Button.Fade(Math.Clamp(2 * (1.5f - MathF.Abs(offset)), 0, 1));
            Boxes[i].ShowCentered(MathF.Max(0, 1 - MathF.Abs(offset)));
        }
    }
}
