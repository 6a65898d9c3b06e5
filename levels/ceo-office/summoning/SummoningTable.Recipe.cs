internal sealed partial class SummoningTable
{
    /// <summary>What is summoned from which kinds of ingredient. Others that lie on the table don't matter.</summary>
    internal sealed class Recipe
    {
        /// <summary>The item to summon. Null for a battery from the <see cref="_BatteryPool"/>.</summary>
        internal ItemData? _ResultItemData;

        internal BatteryPool? _BatteryPool;
        internal required SummoningIngredient.Type[] _ingredients;

        CEOOfficeBattery? _spawnedBattery;

        /// <summary>The item for the coming summoning, or null if there is none left. Every read takes a battery out of the pool.</summary>
        public SummoningResult? ResultItem
        {
            get
            {
                if (_ResultItemData is not null)
                    return ItemManager.GetComponentOnItem<SummoningResult>(_ResultItemData);

                _spawnedBattery = _BatteryPool is { } pool && pool.HasAvailableInstances() ? pool.Spawn() : null;
                return _spawnedBattery?.Object.Get<SummoningResult>();
            }
        }

        /// <summary>Returns a battery to its pool, if there was one.</summary>
        public void DespawnResultItem()
        {
            if (_spawnedBattery is { } battery)
                _BatteryPool!.Despawn(battery);

            _spawnedBattery = null;
        }

        /// <summary>Whether each kind is on at least one socket. One ingredient satisfies all entries of its kind.</summary>
        public bool Matches(SummoningAttachPoint[] sockets) =>
            Array.TrueForAll(_ingredients, type => Array.Exists(sockets, socket => socket.AttachedIngredient?.Tag == type));
    }
}
