Console.WriteLine("Morvane World server");
