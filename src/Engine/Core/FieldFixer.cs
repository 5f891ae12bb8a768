using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;

namespace Orvane.Engine;

/// <summary>
/// For each type a small compiled method that passes those fields of a fresh copy through <see cref="ObjectCopier.Map"/>
/// that may need it. Made once a type, so that copying itself costs no reflection.
/// </summary>
static class FieldFixer
{
    static readonly ConcurrentDictionary<Type, Action<object>?> known = new();
    static readonly MethodInfo map = typeof(ObjectCopier).GetMethod(nameof(ObjectCopier.Map), BindingFlags.Static | BindingFlags.NonPublic)!;
    static readonly MethodInfo fixElements = typeof(ObjectCopier).GetMethod(nameof(ObjectCopier.FixElements), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static Action<object>? Of(Type type) => known.GetOrAdd(type, static type => Build(type));

    /// <summary>Compiles the methods for a type and for what its fields are declared as, on any thread.</summary>
    public static void Prepare(Type type)
    {
        if (type.IsAbstract || known.ContainsKey(type) || Of(type) is not { } fix || type.IsArray)
            return;
        fix(null!);
        foreach (var field in CopyRules.FieldsOf(type))
            if (!field.FieldType.IsValueType && !StartsEmpty(field) && CopyRules.KindOf(field.FieldType) is CopyKind.Container or CopyKind.Plain
                && !CopyRules.IsInTree(field.FieldType))
                Prepare(field.FieldType);
    }

    static Action<object>? Build(Type type)
    {
        if (type.GetElementType() is { } element)
            return CopyRules.IsAlwaysShared(element) ? null : fixElements.MakeGenericMethod(element).CreateDelegate<Action<object>>();
        var fields = new List<FieldInfo[]>();
        Collect(type, [], fields);
        if (fields.Count == 0)
            return null;

        var method = new DynamicMethod($"Fix{type.Name}", null, [typeof(object)], typeof(FieldFixer).Module, skipVisibility: true);
        var code = method.GetILGenerator();
        // It is compiled at its first call, which may so be made with nothing to fix.
        var end = code.DefineLabel();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Brfalse, end);
        foreach (var path in fields)
        {
            var field = path[^1];
            LoadOwner(path);
            if (StartsEmpty(field))
            {
                code.Emit(OpCodes.Ldflda, field);
                code.Emit(OpCodes.Initobj, field.FieldType);
                continue;
            }
            LoadOwner(path);
            code.Emit(OpCodes.Ldfld, field);
            code.Emit(path[0].IsInitOnly && type.IsAssignableTo(typeof(Component)) ? OpCodes.Ldc_I4_1 : OpCodes.Ldc_I4_0);
            code.Emit(OpCodes.Call, map);
            code.Emit(OpCodes.Castclass, field.FieldType);
            code.Emit(OpCodes.Stfld, field);
        }
        code.MarkLabel(end);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object>>();

        void LoadOwner(FieldInfo[] path)
        {
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(type.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, type);
            foreach (var step in path[..^1])
                code.Emit(OpCodes.Ldflda, step);
        }
    }

    static void Collect(Type type, FieldInfo[] path, List<FieldInfo[]> into)
    {
        foreach (var field in CopyRules.FieldsOf(type))
        {
            FieldInfo[] here = [.. path, field];
            if (StartsEmpty(field))
                into.Add(here);
            else if (field.IsDefined(typeof(SharedAttribute)) || CopyRules.IsAlwaysShared(field.FieldType))
                continue;
            else if (field.FieldType.IsValueType)
                Collect(field.FieldType, here, into);
            else
                into.Add(here);
        }
    }

    // A task or tween that runs belongs to the one that started it.
    static bool StartsEmpty(FieldInfo field) => field.IsDefined(typeof(NotCopiedAttribute)) || field.FieldType.IsAssignableTo(typeof(FrameTask));
}
