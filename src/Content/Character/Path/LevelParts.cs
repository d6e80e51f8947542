namespace MorvaneWorld.Content.Character;

/// <summary>The stone with the number of a level.</summary>
/// <param name="Reached">Shown once the player has reached the level.</param>
internal sealed record Milestone(Box Stone, Label Number, Box Reached);

/// <summary>The card of the rank that a level brings.</summary>
internal sealed record RankCard(Button Button, Image Art, Label Name, Image Claimed);
