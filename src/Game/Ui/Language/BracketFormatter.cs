namespace MorvaneWorld.Ui;

/// <summary>The replacement for the marks "[2{" and "}2]" around a part of a text.</summary>
/// <param name="ID">The number in the marks.</param>
/// <param name="Color">The colour of the part. Null to keep the current one.</param>
public sealed record BracketFormatter(int ID, Color? Color = null, string Open = "", string Close = "");
