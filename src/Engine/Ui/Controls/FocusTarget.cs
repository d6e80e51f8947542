namespace MorvaneWorld.Engine.Ui;

/// <summary>Lets Tab reach an element that is no control itself, but handles clicks and <see cref="ISubmit"/>.</summary>
public sealed class FocusTarget : Control;
