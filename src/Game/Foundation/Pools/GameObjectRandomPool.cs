/*
 * Varies the copies of a pool by drawing a template, weighted, whenever the base pool reads
 * prefabInstance to make one.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>A pool whose new copies come from one of several templates, drawn by weight.</summary>
public sealed class GameObjectRandomPool : GameObjectPool
{
    public sealed class PrefabData
    {
        public GameObject? prefab;
        public float weight = 1;
    }

    public PrefabData[] prefabs = [];

    /// <summary>
    /// Summed once in OnCreated, so prefabs and their weights must be set before then.
    /// </summary>
    float m_totalWeight;

    public override GameObject? prefabInstance
    {
        get
        {
            if (prefabs is [var only])
                return only.prefab;
            float drawn = RandomSource.Shared.Range(0, m_totalWeight), sum = 0;
            foreach (var data in prefabs)
            {
                sum += data.weight;
                // Weights 1 and 3 total 4: a draw of 0.5 stops at the first, 2 at the second.
                if (sum > drawn)
                    return data.prefab;
            }
            return base.prefabInstance;
        }
    }

    protected override void OnCreated()
    {
        foreach (var data in prefabs)
            m_totalWeight += data.weight;
        base.OnCreated();
    }
}
