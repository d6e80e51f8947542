using BenchmarkDotNet.Running;
using MorvaneWorld.Bench;

// "server-load [seconds]" measures waiting times under load, "map [--map FILE]" the making of a town, "ride" the frames of a way through it: no single run of a
// method shows these.
if (args is ["server-load", ..])
    await ServerLoad.Run(TimeSpan.FromSeconds(args.Length > 1 ? int.Parse(args[1]) : 60));
else if (args is ["map", ..])
    MapMeshing.Run(args is [_, "--map", var file] ? file : null);
else if (args is ["ride"])
    MapRide.Run();
else
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
