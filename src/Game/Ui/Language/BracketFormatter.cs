namespace MorvaneWorld.Ui;

/// <summary>What the marks "[2{" and "}2]" around a part of a text become.</summary>
/// <param name="ID">The number in the marks.</param>
/// <param name="Color">The colour of the part; nothing to leave it as it is.</param>
public sealed record BracketFormatter(int ID, Color? Color = null, string Open = "", string Close = "");
