using Microsoft.Extensions.Hosting;

namespace Korvessa.Server;

/// <summary>One subject that the server looks after. A new one is one new class, marked with its name.</summary>
public abstract class ServerPart
{
    /// <summary>Adds what it needs or offers to others, before anything runs.</summary>
    public virtual void Prepare(IHostApplicationBuilder builder) { }

    /// <summary>Says where it can be reached.</summary>
    public virtual void Open(WebApplication server) { }
}
