// The scenes, clocks and tasks of the engine are one for the whole program.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
