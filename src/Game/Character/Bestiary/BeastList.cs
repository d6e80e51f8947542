using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

/// <summary>One page of the bestiary: the cards of one rarity.</summary>
public sealed class BeastList : SlidingPanel
{
    public required ExtendedScrollRect<MonsterKnowledge> BestiaryScrollRect { get; init; }

    public override void ResetToTop()
    {
        BestiaryScrollRect.ResetPosition();
        BestiaryScrollRect.StopMovement();
    }
}
