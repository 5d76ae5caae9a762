using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Korvessa.Tests.Live;

/// <summary>Lets a server's lobby fall silent, as when its computer has broken down and nobody has noticed that yet.</summary>
[Kind("silent lobby")]
public sealed class SilentLobby : ServerPart, IIncomingGrainCallFilter
{
    TaskCompletionSource? silence;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddSingleton(this).AddSingleton<IIncomingGrainCallFilter>(this);

    public async Task Invoke(IIncomingGrainCallContext call)
    {
        if (silence is { } now && call.Grain is ILobby) await now.Task;
        await call.Invoke();
    }

    internal void Begin() => silence = new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal void End() => silence?.TrySetResult();
}
