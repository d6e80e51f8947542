using BenchmarkDotNet.Running;
using MorvaneWorld.Bench;

// No single run of a method shows these: "server-load [seconds]" measures waiting times under load, "map [--map FILE]" the
// making of a town, "ride [--map FILE]" the frames of a way through it, "fights [level] [frames a second]" the balance,
// "hud" the garbage of the fight HUD, "frames [scene...]" the cost of drawing in a real window, and of the start.
// "careless MINUTES [seed]" plays at random and reports faults. "leaks [fights]" shows what fights and windows leave behind.
var extract = args is [.., "--map", var file] ? file : null;
if (args is ["server-load", ..])
    await ServerLoad.Run(TimeSpan.FromSeconds(args.Length > 1 ? int.Parse(args[1]) : 60));
else if (args is ["map", ..])
    MapMeshing.Run(extract);
else if (args is ["ride", ..])
    MapRide.Run(extract);
else if (args is ["fights", ..])
    Fights.Run(args.Length > 1 ? int.Parse(args[1]) : 1, args.Length > 2 ? int.Parse(args[2]) : 60);
else if (args is ["frames", .. var scenes])
    FrameRates.Run(scenes);
else if (args is ["careless", var minutes, ..])
    Careless.Run(TimeSpan.FromMinutes(int.Parse(minutes)), args.Length > 2 ? int.Parse(args[2]) : 1);
else if (args is ["leaks", ..])
    Leaks.Run(args.Length > 1 ? int.Parse(args[1]) : 50);
else if (args is ["hud", ..])
    FightHud.Run();
else
    BenchmarkSwitcher.FromAssembly(typeof(FrameRates).Assembly).Run(args);
