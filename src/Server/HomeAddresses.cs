using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Orvane.Zarkona.Server;

/// <summary>The addresses under which others at home reach a server on this machine.</summary>
static class HomeAddresses
{
    /// <summary>The likeliest first: that of the network that leads on to others. Never none.</summary>
    /// <param name="address">Where the server listens. Unless that is everywhere, there is no choice.</param>
    public static string[] Of(string address)
    {
        var listening = new Uri(address);
        if (!IPAddress.TryParse(listening.Host.Trim('[', ']'), out var only) || !only.Equals(IPAddress.Any) && !only.Equals(IPAddress.IPv6Any))
            return [address];
        string[] hosts = [.. NetworkInterface.GetAllNetworkInterfaces()
            .Where(network => network.OperationalStatus != OperationalStatus.Down && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
            .Select(network => network.GetIPProperties())
            .OrderByDescending(network => network.GatewayAddresses.Count > 0)
            .SelectMany(network => network.UnicastAddresses)
            .Where(own => own.Address.AddressFamily == AddressFamily.InterNetwork)
            .Select(own => own.Address.ToString())];
        return Array.ConvertAll(hosts is [] ? ["127.0.0.1"] : hosts, host => $"{listening.Scheme}://{host}:{listening.Port}");
    }
}
