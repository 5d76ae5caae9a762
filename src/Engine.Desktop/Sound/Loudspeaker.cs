using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvessa.Engine.Desktop;

/// <summary>Plays a world's sounds on the computer's sound device. Without one the world is silent, and the log says so.</summary>
sealed unsafe class Loudspeaker : IDisposable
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
        Raylib.InitAudioDevice();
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
