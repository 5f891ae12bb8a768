/*
 * Spreads file reading over frame updates. LoadFileAsync queues one operation per filename, and
 * OnUpdate moves the operations at the head of the list on by one slice each. The file is opened
 * at an operation's first turn, so a missing file is reported from an update and not to the caller
 * of LoadFileAsync. A finished or failed operation leaves the list, closes its file and then calls
 * its callbacks. Destroying the component closes the files without calling anybody.
 */
using Orvane.Engine;

/// <summary>
/// Reads whole files a slice a frame, a few at a time and the oldest first, so that no frame has to wait for long.
/// Whoever asks for a file that is being read already gets the same bytes.
/// </summary>
public sealed class OrvFileLoadAsync : Orvane.SceneSingleton<OrvFileLoadAsync>
{
    /// <summary>Hears an error or the file's bytes, never both.</summary>
    public delegate void DoneCallback(string? error, byte[]? bytes);

    readonly List<OrvFileLoadAsyncOperation> m_loadOps = [];

    // Until the player's settings are there, slices are small and few.
    public static short numSegments => Orvane.AssetSettings.Current?.fileLoadAsyncNumSegments ?? 10;
    public static int minChunkSize => Orvane.AssetSettings.Current?.fileLoadAsyncMinBytes ?? 1024;
    public static int maxChunkSize => Orvane.AssetSettings.Current?.fileLoadAsyncMaxBytes ?? 2048;
    public short numWorkers => Orvane.AssetSettings.Current?.fileLoadAsyncNumWorkers ?? 2;

    public void LoadFileAsync(string filename, DoneCallback? doneCallback)
    {
        // Names are compared as exact strings, so another spelling of the same path is read
        // separately.
        var operation = m_loadOps.Find(op => op.filename == filename);
        if (operation == null)
            m_loadOps.Add(operation = new(filename));
        if (doneCallback != null)
            operation.doneCallbacks.Add(doneCallback);
    }

    public bool IsLoading(string filename) => m_loadOps.Exists(op => op.filename == filename);

    protected override void OnUpdate()
    {
        // The window shrinks with each removal, so nobody new moves up within the frame: with two
        // workers and A, B, C queued, A finishing leaves B its turn, and C waits for the next
        // update.
        int window = Math.Min(numWorkers, m_loadOps.Count);
        for (int i = 0; i < window;)
        {
            var operation = m_loadOps[i];
            string? error = operation.Process();
            if (error == null && !operation.IsDone)
            {
                i++;
                continue;
            }
            // Removal comes before the callbacks, so one that asks for the same file again starts
            // a new read instead of growing the callback list while it is walked.
            m_loadOps.RemoveAt(i);
            window--;
            operation.Finish(error);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var operation in m_loadOps)
            operation.CleanUp();
        m_loadOps.Clear();
    }

    sealed class OrvFileLoadAsyncOperation(string filename)
    {
        /// <summary>What is left may be so many slices long to be read with the last one.</summary>
        const float LastSlice = 1.34f;

        public readonly string filename = filename;
        public readonly List<DoneCallback> doneCallbacks = [];
        FileStream? fs;
        byte[]? allBytes;
        int bytesRead, chunkSize;

        /// <summary>
        /// An empty file is done after its first turn, with an array of length zero.
        /// </summary>
        public bool IsDone => allBytes != null && bytesRead == allBytes.Length;

        /// <summary>Reads one slice; gives an error's code when that fails.</summary>
        public string? Process()
        {
            if (fs == null && Init() is { } error)
                return error;
            // With slices of 1024, 1300 bytes left are read at once (1024 * 1.34 is about 1372),
            // while 1400 are read as 1024 and 376.
            int left = allBytes!.Length - bytesRead, length = chunkSize * LastSlice > left ? left : chunkSize;
            try
            {
                int read = fs!.Read(allBytes, bytesRead, length);
                // Without this, a file cut short would never be done; the exception is an
                // IOException, so the catch below turns it into the error code.
                if (read == 0 && left > 0)
                    throw new EndOfStreamException("the file has become shorter");
                bytesRead += read;
                return null;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Orvane.OrvDebug.Log("[OrvFileLoadAsyncOperation].Process ReadBytes error: " + failure.Message);
                return "READ_BYTES_ERROR";
            }
        }

        public void Finish(string? error)
        {
            CleanUp();
            foreach (var callback in doneCallbacks)
            {
                try
                {
                    callback(error, error == null ? allBytes : null);
                }
                catch (Exception failure)
                {
                    Log.Exception(failure);
                }
            }
        }

        public void CleanUp() => fs?.Dispose();

        string? Init()
        {
            if (!File.Exists(filename))
            {
                Orvane.OrvDebug.Log("[OrvFileLoadAsync].Init file info failed: " + filename);
                return "ERROR_FILEINFO";
            }
            try
            {
                fs = new(filename, FileMode.Open, FileAccess.Read, FileShare.Read);
                allBytes = new byte[fs.Length];
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or OverflowException)
            {
                Orvane.OrvDebug.Log("[OrvFileLoadAsync].Init failed to open filestream: " + failure.Message);
                return "ERROR_FILESTREAM";
            }
            int slice = numSegments > 0 ? allBytes.Length / numSegments : 0;
            // With 10 segments and limits of 1024 and 2048, 15000 bytes give slices of 1500, 5000
            // bytes give 1024, and 100000 bytes give 2048 and so take more than 10 turns.
            chunkSize = Math.Min(Math.Max(slice, minChunkSize), maxChunkSize);
            return null;
        }
    }
}
