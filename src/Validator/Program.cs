using Orvane.Engine;
using Orvane.Zarkona.Validator;

// A server's log is all that its keeper sees of it.
Log.PrintUpTo = LogKind.Log;
return await new ValidatorComponent(Environment.GetCommandLineArgs()).Run();
