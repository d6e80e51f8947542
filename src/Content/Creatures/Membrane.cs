namespace MorvaneWorld.Content.Creatures;

/// <summary>Thin skin or cloth between bones, with one patch between each pair of neighbours.</summary>
/// <param name="Ragged">0 is a smooth edge that hangs slightly inwards, 1 is a strongly torn edge.</param>
public sealed record Membrane(string[] Bones, Color Color, float Ragged);
