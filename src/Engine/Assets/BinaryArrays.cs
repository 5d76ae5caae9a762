using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Korvessa.Engine;

/// <summary>Reads and writes whole arrays of numbers at once.</summary>
public static class BinaryArrays
{
    public static void WriteArray<T>(this BinaryWriter writer, T[] values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(BytesOf(values));
    }

    /// <summary>
    /// Writes the first byte of every value, then every second one, and so on: what is alike lies side by side, and a
    /// squeezed bundle gets far smaller.
    /// </summary>
    public static void WriteColumns<T>(this BinaryWriter writer, T[] values) where T : unmanaged
    {
        var columns = new byte[values.Length * Unsafe.SizeOf<T>()];
        Turn(BytesOf(values), columns, Unsafe.SizeOf<T>());
        writer.WriteArray(columns);
    }

    public static T[] ReadColumns<T>(this BinaryReader reader) where T : unmanaged
    {
        var columns = reader.ReadArray<byte>();
        var (length, rest) = Math.DivRem(columns.Length, Unsafe.SizeOf<T>());
        if (rest != 0) throw new InvalidDataException($"{columns.Length} bytes are no whole number of {typeof(T)}");
        var values = new T[length];
        Turn(columns, MemoryMarshal.AsBytes(values.AsSpan()), length);
        return values;
    }

    /// <summary>Makes columns of rows that are so wide, and so rows of columns.</summary>
    static void Turn(ReadOnlySpan<byte> rows, Span<byte> columns, int width)
    {
        int at = 0;
        for (int column = 0; column < width; column++)
            for (int i = column; i < rows.Length; i += width) columns[at++] = rows[i];
    }

    static ReadOnlySpan<byte> BytesOf<T>(T[] values) where T : unmanaged
    {
        if (BytesOfFields(typeof(T)) is var used && used != Unsafe.SizeOf<T>())
            throw new ArgumentException(
                $"{typeof(T)} has {Unsafe.SizeOf<T>()} bytes, but its fields only {used}: what lies between them would differ from file to file");
        return MemoryMarshal.AsBytes(values.AsSpan());
    }

    static int BytesOfFields(Type type) => type.IsPrimitive || type.IsEnum ? RuntimeHelpers.SizeOf(type.TypeHandle)
        : (type.GetCustomAttribute<InlineArrayAttribute>()?.Length ?? 1)
            * type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Sum(field => BytesOfFields(field.FieldType));

    public static T[] ReadArray<T>(this BinaryReader reader) where T : unmanaged
    {
        int length = reader.ReadInt32();
        if (length < 0) throw new InvalidDataException($"an array has {length} entries");
        // In pieces, so that a damaged length fails at the end of the file and not for want of memory.
        const int piece = 1 << 16;
        var values = new T[Math.Min(length, piece)];
        for (int read = 0; read < length; read += piece)
        {
            if (values.Length < length && read > 0) Array.Resize(ref values, Math.Min(length, Math.Max(read + piece, 2 * read)));
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan(read, Math.Min(piece, length - read))));
        }
        return values;
    }
}
