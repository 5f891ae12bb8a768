namespace Orvane;

public sealed partial class OrvAuthService
{
    /// <summary>One account of this device.</summary>
    public sealed class OrvAuth
    {
        public string? accountID;

        /// <summary>The account's secret; whoever has it can log in.</summary>
        public string? customID;

        /// <summary>Proves the latest login; empty before one.</summary>
        public string? cognitoOpenIDToken;

        public string? GetCognitoOpenIDToken() => cognitoOpenIDToken;

        public void SetCognitoOpenIDToken(string? token) => cognitoOpenIDToken = token;

        /// <summary>What every server call shows of the account.</summary>
        public Dictionary<string, string?> LambdaParams() =>
            new() { ["accountID"] = accountID, ["cognitoOpenIDToken"] = cognitoOpenIDToken };
    }

    /// <summary>All accounts of this device, each once, and which of them plays.</summary>
    public sealed class OrvAuthModel
    {
        public List<OrvAuth> allAccounts = [];
        public string? curAccountID;

        /// <summary>False for an account that is not here.</summary>
        public bool SetCur(string? id)
        {
            if (GetAccountByID(id) == null)
                return false;
            curAccountID = id;
            return true;
        }

        public OrvAuth? GetCur() => GetAccountByID(curAccountID);

        public void ClearCur() => curAccountID = null;

        public OrvAuth? GetAccountByID(string? id) => id == null ? null : allAccounts.Find(account => account.accountID == id);

        /// <summary>An account that is here already stays as it is.</summary>
        public void Add(OrvAuth auth)
        {
            if (GetAccountByID(auth.accountID) == null)
                allAccounts.Add(auth);
        }

        /// <summary>Takes over accounts that are missing here, and tokens for those that have none.</summary>
        public void MergeWith(OrvAuthModel other)
        {
            foreach (var account in other.allAccounts)
            {
                if (GetAccountByID(account.accountID) is not { } known)
                    allAccounts.Add(account);
                else if (string.IsNullOrEmpty(known.cognitoOpenIDToken) && !string.IsNullOrEmpty(account.cognitoOpenIDToken))
                    known.cognitoOpenIDToken = account.cognitoOpenIDToken;
            }
        }
    }
}
