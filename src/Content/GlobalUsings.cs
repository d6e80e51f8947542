global using MorvaneWorld.Content.Icons;
global using MorvaneWorld.Content.Look;
global using MorvaneWorld.Content.Ui;
global using static MorvaneWorld.Content.Look.Widgets;
global using static MorvaneWorld.Engine.Ui.Elements;
