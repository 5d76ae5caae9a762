using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Plays a world's sounds on the computer's sound device. Without one the world is silent, and the log says so.</summary>
sealed unsafe partial class Loudspeaker : IDisposable
{
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    delegate void Fetch(void* samples, uint count);

    readonly SoundOutput output = new();
    readonly Fetch fetch; // kept here, or it would be collected while the device still calls it
    readonly AudioStream stream;
    readonly bool isOpen;

    public Loudspeaker()
    {
        fetch = (samples, count) => output.Fill(new Span<float>(samples, 2 * (int)count));
        KeepLinuxQuiet();
        Raylib.SetTraceLogLevel(TraceLogLevel.None); // it is told below, in one sentence
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        isOpen = Raylib.IsAudioDeviceReady();
        if (!isOpen)
        {
            Log.Warning("No sound device was found, so the game is silent.");
            return;
        }
        stream = Raylib.LoadAudioStream(SoundOutput.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, (delegate* unmanaged[Cdecl]<void*, uint, void>)Marshal.GetFunctionPointerForDelegate(fetch));
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Where there is no device, its sound library fills the terminal with complaints.</summary>
    static void KeepLinuxQuiet()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetErrorHandler(&Ignore); }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException) { } // another library plays
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    public void PlayFor(World world)
    {
        if (isOpen) world.Part<SoundMixer>().output = output;
    }

    public void Dispose()
    {
        if (!isOpen) return;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }
}
