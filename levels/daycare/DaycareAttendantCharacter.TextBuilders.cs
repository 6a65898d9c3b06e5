// The two talks that the attendant puts together as she goes. Every term that they use must be a line of their tree.
internal sealed partial class DaycareAttendantCharacter
{
    static T AnyOf<T>(IReadOnlyList<T> choices) => choices[RandomSource.Gameplay.Range(0, choices.Count)];

    static void Override(DynamicTextTreeController tree, string[] terms)
    {
        tree.SetOverrideTokens(terms);
        tree.ActivateOverride();
    }

    /// <summary>Makes the talk that describes creatures.</summary>
    internal sealed class DuvuvDescriptionsBuilder
    {
        internal required DynamicTextTreeController _TextTree;

        [Term]
        internal required IReadOnlyList<string> _greetingsTokens,
            _bridgeTokens,
            _endingTokens,
            _noMoreDuvuvsTokens;

        ZedAveveData[] _duvuvs = [];
        int _lastBridge = -1;

        /// <summary>Sets the creatures to talk about. False if the roster knows none of them.</summary>
        public bool SetDuvuvs(IEnumerable<DaycareController.DuvuvDataMap> duvuvs)
        {
            _duvuvs = [.. duvuvs.Select(static duvuv => duvuv.zedAveveData).OfType<ZedAveveData>()];
            return _duvuvs.Length > 0;
        }

        /// <summary>Describes one of the creatures. Returns the line to start the tree at.</summary>
        public int BuildRandomDescription()
        {
            var (greeting, description) = (AnyOf(_greetingsTokens), AnyOf(_duvuvs)._descriptionTokens);
            string[] noMore = Daycare.HasPlayerFoundAllDuvuvs() ? [AnyOf(_noMoreDuvuvsTokens)] : [];
            Override(_TextTree, [greeting, .. description, .. noMore]);
            return _TextTree.TextTree.GetIndexOfToken(description[0]);
        }

        /// <summary>Describes all of the creatures, from the running tree's next advance on.</summary>
        public void BuildDescriptions()
        {
            List<string> terms = [];
            foreach (var duvuv in _duvuvs)
            {
                if (terms.Count > 0)
                    terms.Add(_bridgeTokens[_lastBridge = VXMathHelper.RandomWithoutSequentialRepeat(0, _bridgeTokens.Count, _lastBridge)]);

                terms.AddRange(duvuv._descriptionTokens);
            }

            Override(_TextTree, [.. terms, .. _endingTokens]);
        }
    }

    /// <summary>Makes the talk that awards a present, or tells how far off the next one is.</summary>
    internal sealed class HandPresentsTextBuilder : IContentCheck
    {
        internal required DynamicTextTreeController _TextTree;

        /// <summary>Said until the first present is earned.</summary>
        [Term]
        internal required string _teaserToken;

        [Term]
        internal required IReadOnlyList<string> _awardIntroTokens,
            _awardBridgeTokens;

        /// <summary>The first says that one more creature is needed, the second two, and so on.</summary>
        [Term]
        internal required IReadOnlyList<string> _duvuvsTillNextTokens;

        /// <summary>From the first present on, the attendant counts the creatures that are missing for the next one.</summary>
        public IEnumerable<string> FindContentProblems()
        {
            var costs = HandSkins.All.Roster._AllHandSkinSettings.Select(static entry => entry.DuvuvCountToUnlock).Skip(1).ToArray();
            return costs
                .Zip(costs.Skip(1))
                .Where(pair => pair.Second - pair.First > _duvuvsTillNextTokens.Count)
                .Select(pair => $"No line says that {pair.Second - pair.First} more creatures are needed for the present at {pair.Second}");
        }

        /// <summary>Returns the line to start the tree at, or null if there is nothing to say.</summary>
        public int? BuildText(HandSkinData? present)
        {
            if (present is null && Daycare.HasUnlockedAllPresents())
                return null;

            string[] terms =
                present is not null ? [AnyOf(_awardIntroTokens), AnyOf(_awardBridgeTokens), .. present.DescriptionTokens]
                : Daycare.GetNumUnlockedPresents() == 1 ? [_teaserToken]
                : [_duvuvsTillNextTokens[Daycare.DuvuvsNeededForNextPresent() - 1]];
            Override(_TextTree, terms);
            return _TextTree.TextTree.GetIndexOfToken(terms[0]);
        }
    }
}
