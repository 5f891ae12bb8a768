/*
 * Lists the error codes of the server's functions by reading the compiled instructions of its
 * assembly. Read takes the types marked with AnswersAttribute and hands them to CodesOf, which
 * follows calls from the type's methods through Targets until nothing new turns up. Look decodes
 * one method into the methods and strings it refers to and caches them in read. Strings count as
 * codes if they stand in a method that makes a CallError and match the Code pattern.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Orvane.Zarkona.Server;

namespace Orvane.Game.Tests.Backend;

/// <summary>
/// Reads out of the built server with which errors each of its functions can answer: the codes that stand in any method
/// on the way from the function to where the error is made.
/// </summary>
static partial class ServerCodes
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Must stay above the fields that call Find: static initializers run in textual order, and
    /// Find reads this one.
    /// </summary>
    static readonly Assembly server = typeof(LocalServer).Assembly;

    static readonly Type error = Find("CallError"), function = Find("ServerFunction"), mark = Find("AnswersAttribute");

    static readonly Dictionary<short, OpCode> instructions = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>
    /// Decoded methods, kept across types because functions share helpers.
    /// </summary>
    static readonly Dictionary<MethodBase, (List<MethodBase> Calls, List<string> Texts)> read = [];

    /// <summary>An underscore at the end stands before what the server adds.</summary>
    public static IEnumerable<(string Function, string Action, string Code)> Read() =>
        from type in server.GetTypes()
        from answers in type.GetCustomAttributesData()
        where answers.AttributeType == mark
        let name = answers.ConstructorArguments
        from code in CodesOf(type)
        select ((string)name[0].Value!, (string)name[1].Value!, code);

    /// <summary>
    /// Capitals and underscores, so "QUEUE_IN_LOCK_MODE" passes while "Error/Login" and texts with
    /// digits do not.
    /// </summary>
    [GeneratedRegex("^[A-Z]+(_[A-Z]*)*$")]
    private static partial Regex Code { get; }

    static Type Find(string name) => server.GetType("Orvane.Zarkona.Server." + name, throwOnError: true)!;

    static IEnumerable<string> CodesOf(Type type)
    {
        var open = new Stack<MethodBase>();
        // All has DeclaredOnly, so inherited methods are gathered by climbing the base types,
        // stopping before object.
        for (var level = type; level != typeof(object); level = level.BaseType!)
            Array.ForEach(level.GetMethods(All), open.Push);
        var seen = new HashSet<MethodBase>();
        // The seen set ends the walk when methods call each other in a circle.
        while (open.TryPop(out var method))
            if (seen.Add(method))
                foreach (var called in Look(method).Calls.SelectMany(Targets))
                    open.Push(called);
        // If A calls Fail("NOT_FOUND") and Fail builds the CallError without strings of its own, A
        // counts as making errors and its text is kept.
        return seen.Where(IsMakingErrors).SelectMany(method => Look(method).Texts).Where(text => Code.IsMatch(text)).Distinct();
    }

    /// <summary>Also by way of a helper that takes any code.</summary>
    static bool IsMakingErrors(MethodBase method) =>
        MakesError(method) || Look(method).Calls.Exists(called => MakesError(called) && Look(called).Texts.Count == 0);

    static bool MakesError(MethodBase method) => Look(method).Calls.Exists(called => called.DeclaringType == error && called.IsConstructor);

    /// <summary>What a call may lead to: a feature's interface to every feature, an iterator to its steps. A function's own methods are in already.</summary>
    static IEnumerable<MethodBase> Targets(MethodBase called)
    {
        var type = called.DeclaringType!;
        if (type.Assembly != server || function.IsAssignableFrom(type) && called.IsVirtual)
            return [];
        // The method that returns an iterator merely constructs it, so the steps would be missed
        // without taking the class's methods here.
        if (called.IsConstructor && type.IsDefined(typeof(CompilerGeneratedAttribute)))
            return type.GetMethods(All);
        if (!called.IsAbstract)
            return [called];
        // Matched by name alone, so overloads of the same name are included too.
        return from other in server.GetTypes()
               where type.IsAssignableFrom(other)
               from method in other.GetMethods(All)
               where method.Name == called.Name
               select method;
    }

    static (List<MethodBase> Calls, List<string> Texts) Look(MethodBase method)
    {
        if (read.TryGetValue(method, out var known))
            return known;
        // The cache holds these same two lists, which the loop below fills.
        var (calls, texts) = read[method] = ([], []);
        // Methods of other assemblies and those without a body get an empty one, and so no calls
        // or texts.
        byte[] body = method.DeclaringType?.Assembly == server && method.GetMethodBody()?.GetILAsByteArray() is { } code ? code : [];
        var typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int at = 0; at < body.Length;)
        {
            // Two-byte instructions begin with 0xFE. The bytes are swapped for the little-endian
            // read: FE 01 becomes 0xFE01, the key in the table.
            var instruction = instructions[body[at] == 0xFE ? BitConverter.ToInt16([body[at + 1], body[at]]) : body[at]];
            at += instruction.Size;
            if (instruction.OperandType == OperandType.InlineString)
                texts.Add(method.Module.ResolveString(BitConverter.ToInt32(body, at)));
            else if (instruction.OperandType == OperandType.InlineMethod)
                calls.Add(method.Module.ResolveMethod(BitConverter.ToInt32(body, at), typeArguments, arguments)!);
            // Skips the operand; a wrong size would make the next round read operand bytes as an
            // instruction. A switch with 3 targets takes 4 + 4 * 3 = 16 bytes.
            at += instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
        return (calls, texts);
    }
}
