namespace Korvessa;

public class TokenRequest
{
    public string token = "";
}

public class TokenReponse
{
    public string server = "";
    public bool online;
}
