/// <summary>Finds the game's own classes by what they derive from or implement.</summary>
public static class ClassEnumerator
{
    /// <summary>The concrete classes that derive from the base, in its own assembly.</summary>
    public static IEnumerable<Type> GetClassesOfType(Type t) =>
        t.Assembly.GetTypes().Where(type => type.IsClass && !type.IsAbstract && type.IsSubclassOf(t));

    public static IEnumerable<Type> GetClassesOfType<T>() => GetClassesOfType(typeof(T));

    /// <summary>The game's classes that implement the interface and can be made without arguments.</summary>
    public static IEnumerable<Type> GetClassesImplementing<T>() =>
        typeof(ClassEnumerator).Assembly.GetTypes().Where(type =>
            type.IsClass && !type.IsAbstract && typeof(T).IsAssignableFrom(type) && type.GetConstructor(Type.EmptyTypes) != null);
}
