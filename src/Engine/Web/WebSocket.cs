namespace Korvessa.Engine;

/// <summary>
/// A line to a server on which both ends speak when they like. It outlives scenes, and each <see cref="ConnectAsync"/> lays
/// it anew. The work goes on beside the world, which hears of it at the beginning of a frame, in the order in which it happened.
/// </summary>
public sealed class WebSocket : Component
{
    readonly Uri address;
    SocketConnection? connection;

    /// <summary>Whether to tell of pings too.</summary>
    public bool EmitOnPing;

    /// <summary>Judges who answers; null leaves that to the system.</summary>
    public System.Net.Security.RemoteCertificateValidationCallback? trust;

    public event Action? OnOpen;
    public event Action<SocketMessage>? OnMessage;
    public event Action<string>? OnError;

    /// <summary>Told once for each connection, and for each attempt that led to none.</summary>
    public event Action<SocketClose>? OnClose;

    WebSocket(Uri address) => this.address = address;

    /// <summary>Nothing connects yet.</summary>
    /// <exception cref="ArgumentException">It is no address of a socket.</exception>
    public static WebSocket Create(string address)
    {
        var place = new Uri(address);
        if (place.Scheme != Uri.UriSchemeWs && place.Scheme != Uri.UriSchemeWss) throw new ArgumentException("Unsupported protocol: " + place.Scheme);
        var made = new WebSocket(place);
        World.Current.Add(new SceneObject("WebSocket") { made }).KeepAcrossScenes();
        return made;
    }

    public WebSocketState ReadyState { get; private set; } = WebSocketState.Closed;

    /// <summary>What went wrong last since the connection was begun; empty if nothing did.</summary>
    public string Error { get; private set; } = "";

    /// <summary>Ends when the connection stands or has failed; the events tell which.</summary>
    public IEnumerator<Wait> ConnectAsync()
    {
        connection?.Abandon();
        (Error, ReadyState) = ("", WebSocketState.Connecting);
        connection = new SocketConnection(EmitOnPing);
        connection.Begin(address, trust, World.Part<Web>().socketsInstead);
        yield return Wait.Until(() => ReadyState != WebSocketState.Connecting || Error != "");
    }

    /// <param name="sent">Told, on another thread, whether the text went out.</param>
    public void SendAsync(string text, Action<bool>? sent = null) => connection?.Send(text, sent);

    /// <summary>The event follows, with the same code.</summary>
    public void Close(ushort code)
    {
        if (connection == null || ReadyState == WebSocketState.Closing) return;
        ReadyState = WebSocketState.Closing;
        connection.Close(code);
    }

    protected internal override void Update()
    {
        while (connection is { } current && current.notices.TryDequeue(out var notice)) Tell(notice);
    }

    protected internal override void LateUpdate()
    {
        if (World.waitsForOutside) connection?.WaitForLine();
    }

    void Tell(object notice)
    {
        switch (notice)
        {
            case SocketMessage message:
                OnMessage.Tell(message);
                break;
            case SocketClose close:
                (connection, ReadyState) = (null, WebSocketState.Closed);
                OnClose.Tell(close);
                break;
            case string error:
                Error = error;
                OnError.Tell(error);
                break;
            default:
                if (ReadyState == WebSocketState.Connecting) ReadyState = WebSocketState.Open;
                OnOpen.Tell();
                break;
        }
    }

    protected internal override void Destroyed() => connection?.Abandon();
}
