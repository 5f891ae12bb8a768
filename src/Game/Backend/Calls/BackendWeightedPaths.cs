using Orvane.Engine;

namespace Orvane;

/// <summary>
/// The base addresses of the backend. Each request draws one by its weight: addresses that answer gain, those that time
/// out lose, and one that was just drawn steps back so that all get their turn.
/// </summary>
public sealed class BackendWeightedPaths
{
    public sealed class BackendWeightedUrl(string url)
    {
        public readonly string url = url;

        /// <summary>What other addresses are matched against.</summary>
        public readonly string urlSimple = url.Replace("http://", "").Replace("https://", "");

        /// <summary>How well it answers, from 0.01 to 100.</summary>
        public float weight = 1;

        /// <summary>How long ago it was drawn, from 0.25 to 2.</summary>
        public float selectionWeight = 1;
    }

    const float AvoidedWeight = 0.0001f;

    public readonly BackendWeightedUrl[] weightedBackends;

    /// <param name="text">Addresses with ";" between them.</param>
    public BackendWeightedPaths(string text) =>
        weightedBackends = [.. text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(url => new BackendWeightedUrl(url))];

    /// <param name="isFixed">Always the first, for names that must not change.</param>
    /// <param name="avoidUrl">An address below a base that shall hardly be drawn.</param>
    public string GetBackendUrl(bool isFixed, string? avoidUrl, bool isLog)
    {
        if (isFixed || weightedBackends.Length == 0)
            return weightedBackends.Length == 0 ? "" : weightedBackends[0].url;
        float sum = 0;
        foreach (var backend in weightedBackends)
        {
            float weight = DrawingWeight(backend, avoidUrl);
            sum += weight;
            if (isLog)
                OrvDebug.LogWarningFormat("[BackendWeightedPaths].GetBackendUrl {0} ({1})", backend.url, weight);
        }
        float rest = RandomSource.Shared.Value() * sum;
        BackendWeightedUrl? chosen = null;
        foreach (var backend in weightedBackends)
        {
            rest -= DrawingWeight(backend, avoidUrl);
            bool isChosen = chosen == null && rest <= 0;
            if (isChosen)
                chosen = backend;
            backend.selectionWeight = Math.Clamp(backend.selectionWeight * (isChosen ? 0.66f : 1.5f), 0.25f, 2);
        }
        return (chosen ?? weightedBackends[0]).url;
    }

    /// <summary>The same address below another base; a first draw when there is none yet.</summary>
    public string GetNewBackendPath(string? curUrl, bool isLog)
    {
        if (string.IsNullOrEmpty(curUrl))
            return GetBackendUrl(false, null, false);
        string? old = Array.Find(weightedBackends, backend => curUrl.Contains(backend.urlSimple))?.url;
        string fresh = GetBackendUrl(false, curUrl, isLog);
        return string.IsNullOrEmpty(old) || fresh.Length == 0 ? curUrl : curUrl.Replace(old, fresh);
    }

    public void OnSuccess(string? url) => Weigh(url, 5);

    public void OnTimeout(string? url) => Weigh(url, 0.2f);

    /// <summary>What is left without the base address.</summary>
    public string GetRelativePath(string fullUrl)
    {
        foreach (var backend in weightedBackends)
            fullUrl = fullUrl.Replace(backend.url + "/", "");
        return fullUrl;
    }

    void Weigh(string? url, float factor)
    {
        foreach (var backend in weightedBackends)
            if (url != null && url.Contains(backend.urlSimple))
                backend.weight = Math.Clamp(backend.weight * factor, 0.01f, 100);
    }

    static float DrawingWeight(BackendWeightedUrl backend, string? avoidUrl) =>
        avoidUrl != null && avoidUrl.Contains(backend.urlSimple) ? AvoidedWeight : backend.weight * backend.selectionWeight;
}
