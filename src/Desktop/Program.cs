Console.Error.WriteLine("Nothing to run yet.");
