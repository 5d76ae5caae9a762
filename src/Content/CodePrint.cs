using System.Collections.Concurrent;
using System.IO.Hashing;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.InteropServices;
using System.Text;

namespace Korvessa.Content;

/// <summary>
/// Tells whether the code behind a workshop changed: follows every method of ours that it can reach and takes the
/// print of their instructions. So a change to the carving tools makes all carved bundles anew, and no others.
/// </summary>
sealed class CodePrint
{
    static readonly Dictionary<short, OpCode> opCodes = typeof(OpCodes).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>What each type and method says, and what it leads to: most workshops share most of it.</summary>
    static readonly ConcurrentDictionary<MemberInfo, CodePrint> known = new();

    readonly UInt128 own;
    readonly HashSet<MemberInfo> uses = [];

    /// <summary>Changes with any line of the program: while it is the same, no closer look is needed.</summary>
    internal static string OfProgram() => string.Join(' ', OwnAssemblies().Select(assembly => assembly.ManifestModule.ModuleVersionId));

    internal static string Of(Type workshop)
    {
        var reached = new List<MemberInfo> { workshop };
        var seen = new HashSet<MemberInfo>(reached);
        var prints = new List<UInt128>();
        for (int i = 0; i < reached.Count; i++)
        {
            var print = known.GetOrAdd(reached[i], static member => new(member));
            prints.Add(print.own);
            reached.AddRange(print.uses.Where(seen.Add));
        }
        prints.Sort(); // reflection promises no order
        return Convert.ToHexStringLower(XxHash128.Hash(MemoryMarshal.AsBytes(prints.AsSpan())));
    }

    CodePrint(MemberInfo member) =>
        own = XxHash128.HashToUInt128(Encoding.UTF8.GetBytes(member is Type type ? Read(type) : Read((MethodBase)member)));

    static IEnumerable<Assembly> OwnAssemblies()
    {
        var own = typeof(CodePrint).Assembly;
        return own.GetReferencedAssemblies().Where(name => name.Name!.StartsWith("Korvessa")).Select(Assembly.Load)
            .Append(own).OrderBy(assembly => assembly.FullName, StringComparer.Ordinal);
    }

    static bool IsOurs(Type type) => type.Assembly.GetName().Name!.StartsWith("Korvessa");

    void Use(Type? type)
    {
        if (type == null) return;
        foreach (var argument in type.GetGenericArguments()) if (!argument.IsGenericParameter) Use(argument);
        if (type.HasElementType) Use(type.GetElementType());
        if (type.IsGenericType) type = type.GetGenericTypeDefinition();
        if (IsOurs(type)) uses.Add(type);
    }

    void Use(MethodBase method)
    {
        Use(method.DeclaringType);
        if (method.IsGenericMethod)
            foreach (var argument in method.GetGenericArguments()) if (!argument.IsGenericParameter) Use(argument);
        if (method.IsGenericMethod && method.DeclaringType == typeof(Kinds)) UseKinds(method.GetGenericArguments()[0]);
        if (method.DeclaringType is not { IsArray: false } owner || !IsOurs(owner)) return; // arrays of ours with several ranks have methods without code
        uses.Add(owner.Module.ResolveMethod(method.MetadataToken)!);
    }

    /// <summary>Classes found by the names they are marked with are called without being mentioned.</summary>
    void UseKinds(Type sought)
    {
        foreach (var type in OwnAssemblies().SelectMany(assembly => assembly.GetTypes()))
            if (type.IsDefined(typeof(KindAttribute), inherit: false) && type.IsAssignableTo(sought))
                foreach (var constructor in type.GetConstructors(All)) Use(constructor);
    }

    /// <summary>Whoever has a thing of this type may call, through a base class or interface, whatever it overrides.</summary>
    string Read(Type type)
    {
        Use(type.BaseType);
        if (type.TypeInitializer is { } start) Use(start);
        foreach (var method in type.GetMethods(All)) if (method.IsVirtual) Use(method);
        if (type == typeof(PartList)) foreach (var carver in PartList.carvers.Values) Use(carver); // content asks for these too
        var marks = type.GetCustomAttributes<KindAttribute>(inherit: false).Select(mark => mark.Name); // content asks for it by these
        var fields = type.GetFields(All).Select(field => $"{field}"); // their order and size are part of what is saved
        return $"{type} {string.Join(' ', marks)}: {string.Join(", ", fields)}";
    }

    string Read(MethodBase method)
    {
        if (method.GetMethodBody() is not { } body) return "";
        var code = body.GetILAsByteArray()!;
        var told = new StringBuilder($"{method.DeclaringType} {method}:");
        for (int at = 0; at < code.Length;)
        {
            short value = code[at++];
            if (value == 0xFE) value = (short)(0xFE00 | code[at++]);
            var opCode = opCodes[value];
            int size = SizeOfOperand(opCode.OperandType, code, at);
            told.Append(' ').Append(opCode.Name).Append(' ');
            if (Names(opCode.OperandType)) told.Append(Name(method, opCode, BitConverter.ToInt32(code, at)));
            else told.Append(Convert.ToHexString(code, at, size));
            at += size;
        }
        return told.ToString();
    }

    static bool Names(OperandType operand) =>
        operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok or OperandType.InlineString;

    static int SizeOfOperand(OperandType operand, byte[] code, int at) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
        _ => 4,
    };

    /// <summary>Numbers of members shift with every new one in the program, so the print takes their names.</summary>
    string Name(MethodBase method, OpCode opCode, int token)
    {
        if (opCode.OperandType == OperandType.InlineString) return method.Module.ResolveString(token);
        var ofType = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var member = method.Module.ResolveMember(token, ofType, method.IsGenericMethod ? method.GetGenericArguments() : null)!;
        if (member is MethodBase called) Use(called);
        else Use(member as Type ?? member.DeclaringType);
        return $"{member.DeclaringType}.{member}";
    }
}
