using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// Players have no name and password to type: the device keeps their accounts, encrypted, and logs in for them.
/// Nothing secret ever reaches a log.
/// </summary>
public sealed partial class OrvAuthService : SceneSingleton<OrvAuthService>
{
    const string SAVE_STRING = "OrvAuthModel";
    const string CLOUD_READ_BEFORE = "CLOUD_READ_BEFORE";

    readonly OrvCloudSave m_orvCloudSave = new();
    OrvAuthModel? model;
    string? m_cloudCache;
    bool m_isCloudSaveReady;
    bool m_isCloudSaveFailed;

    public void Init() => GetAllAccounts(true);

    /// <summary>The accounts in memory, or read anew from the device and the cloud.</summary>
    public OrvAuthModel GetAllAccounts(bool forceReload)
    {
        if (!forceReload && model != null)
            return model;
        var read = ReadLocal();
        bool isCloudRead = m_isCloudSaveReady;
        if (m_isCloudSaveReady)
        {
            try
            {
                if (GetCachedCloudData() is { Length: > 0 } cloud)
                    read.MergeWith(Parse(cloud));
            }
            catch (Exception error) when (error is JsonException or FormatException)
            {
                OrvDebug.Log("Failed to decode icloud data " + error.Message);
                isCloudRead = false;
            }
        }
        Save(read, isCloudRead);
        foreach (var before in model?.allAccounts ?? [])
            if (!string.IsNullOrEmpty(before.cognitoOpenIDToken) && read.GetAccountByID(before.accountID) is { } now)
            {
                OrvDebug.Log("[OrvAuthService].GetAllAccounts Passing JWT: " + now.accountID);
                now.cognitoOpenIDToken = before.cognitoOpenIDToken;
            }
        return model = read;
    }

    /// <summary>An empty list is never saved, so that it cannot wipe out what a better read would find.</summary>
    public void Save(OrvAuthModel? model, bool performCloudSave)
    {
        if (model is not { allAccounts.Count: > 0 })
            return;
        string json = FullSerializerUtil.Serialize(model);
        SecretStore.Shared.Set(SAVE_STRING, json);
        // At once: an account that is lost here is lost for good.
        Preferences.Shared.Save();
        if (m_isCloudSaveReady && performCloudSave)
            CloudSave(json);
    }

    public void SetCurAccount(string? accountID)
    {
        var accounts = GetAllAccounts(false);
        if (accounts.SetCur(accountID))
            Save(accounts, true);
    }

    public string? GetCurAccountID() => GetAllAccounts(false).GetCur()?.accountID;

    public OrvAuth? GetAccount(string? id) => model?.GetAccountByID(id);

    /// <summary>Kept in memory only: the next start logs in anew.</summary>
    public void SetCognitoToken(string? accountID, string? token)
    {
        if (GetAccount(accountID) is not { } account)
        {
            OrvDebug.Log("[OrvAuthService].SetCognitoToken Failed to find account: " + accountID);
            return;
        }
        OrvDebug.Log("[OrvAuthService].SetCognitoToken: " + accountID);
        account.cognitoOpenIDToken = token;
    }

    public bool IsCloudSaveReady() => m_isCloudSaveReady;

    public bool IsCloudSaveFailed() => m_isCloudSaveFailed;

    public string GetCachedCloudData() => string.IsNullOrEmpty(m_cloudCache) ? "" : StringUtil.Base64Decode(m_cloudCache);

    public bool IsFirstCloudRead() => Preferences.Shared.GetInt(CLOUD_READ_BEFORE) < 1;

    public void SetIsFirstCloudRead() => Preferences.Shared.SetInt(CLOUD_READ_BEFORE, 1);

    protected override void OnStart() => m_orvCloudSave.ReadCloudSaveString(OnReadCloudSave);

    /// <summary>Takes the cloud's answer: an error, or none and the text.</summary>
    public void OnReadCloudSave(string? error, string data)
    {
        bool isFirst = !m_isCloudSaveReady;
        m_cloudCache = data;
        m_isCloudSaveFailed = OrvRestAPI.IsValidErr(error);
        m_isCloudSaveReady |= !m_isCloudSaveFailed;
        if (!isFirst || !m_isCloudSaveReady)
            return;
        GetAllAccounts(true);
        SetIsFirstCloudRead();
    }

    /// <summary>A shorter list never replaces a longer one in the cloud.</summary>
    void CloudSave(string json)
    {
        int cloud = GetCachedCloudData().Length;
        if (json.Length < cloud)
        {
            OrvDebug.Log($"[OrvAuthService] Not saving to cloud because length of saved account is longer: {cloud} vs {json.Length}");
            return;
        }
        OrvDebug.Log($"[OrvAuthService].CloudSave Local length: {json.Length} vs Cloud: {cloud}");
        m_orvCloudSave.SaveCloudSaveString(StringUtil.Base64Encode(json));
    }

    static OrvAuthModel ReadLocal()
    {
        // Older versions kept the list in the clear; saving it puts it away.
        string? stored = Preferences.Shared.GetString(SAVE_STRING);
        if (stored?.StartsWith('{') != true)
            stored = SecretStore.Shared.Get(SAVE_STRING);
        try
        {
            return string.IsNullOrEmpty(stored) ? new() : Parse(stored);
        }
        catch (JsonException error)
        {
            OrvDebug.Log("Failed to deserialize local orvauth data " + error.Message);
            return new();
        }
    }

    static OrvAuthModel Parse(string json)
    {
        var read = FullSerializerUtil.Deserialize<OrvAuthModel>(json) ?? new();
        read.allAccounts ??= [];
        return read;
    }
}
