namespace MorvaneWorld.Content.Creatures;

/// <summary>Thin skin or cloth between bones, one patch from each to the next.</summary>
/// <param name="Ragged">0 = a smooth rim that hangs a little inwards, 1 = torn to shreds.</param>
public sealed record Membrane(string[] Bones, Color Color, float Ragged);
