/// <summary>A pipe that carries what runs into either end to the other, from where it falls.</summary>
internal sealed class SinkPipe : Component
{
    internal required PipeEnd _PipeEndOne,
        _PipEndTwo;

    /// <summary>
    /// Both ends are set up before OnEnable connects them, so no wetness reaches an end whose full
    /// rate is still unread.
    /// </summary>
    protected override void OnCreate()
    {
        _PipeEndOne.Init();
        _PipEndTwo.Init();
    }

    protected override void OnEnable()
    {
        // Wired crosswise: what wets one end is handled by the other, which then pours it out.
        Hear(_PipeEndOne.WettableProperty.OnWetnessUpdated, _PipEndTwo.OnOtherEndWetted);
        Hear(_PipEndTwo.WettableProperty.OnWetnessUpdated, _PipeEndOne.OnOtherEndWetted);
    }

    internal sealed class PipeEnd
    {
        internal required WetAction WetAction;
        internal required WettableProperty WettableProperty;
        internal required ParticleSystem _Particles;

        /// <summary>The fall out of this end.</summary>
        internal required RaycastSettings _RaycastSettings;

        float _maxParticleEmission;

        public void Init()
        {
            // Read before the next call sets the rate to 0, or the full rate would be lost and the
            // pipe would never show drops.
            _maxParticleEmission = _Particles.Rate;
            SetParticleEmission(0);
        }

        /// <param name="val">0 is off, 1 the authored rate.</param>
        public void SetParticleEmission(float val)
        {
            // Read before the rate is overwritten. Going from 0 to 0.4 starts the particles, while
            // from 0.4 to 0.8 only changes their rate.
            var wasOn = _Particles.Rate > 0;
            _Particles.Rate = float.Lerp(0, _maxParticleEmission, val);
            if (val <= 0)
                _Particles.Stop();
            else if (!wasOn)
                _Particles.Play();
        }

        /// <summary>
        /// Takes on the other end's liquid and shows drops in proportion to its wetness. At 0.5
        /// they fall at half the rate but wet nothing. Only from 1 is what lies straight below
        /// wetted.
        /// </summary>
        public void OnOtherEndWetted(WetnessInfo wetnessInfo)
        {
            WetAction.SetLiquidType(wetnessInfo.lastLiquidType, instantly: false);
            _Particles.StartColor = WetAction.CurrentColor;
            SetParticleEmission(wetnessInfo.amount);
            if (wetnessInfo.amount < 1)
                return;

            var fall = _RaycastSettings;
            if (Space.Raycast(fall.Origin!.Position, -Vector3.UnitY, fall.Distance, out var hit, fall.LayerMask, fall.QueryTriggers))
                WetAction.TriggerAction(new ActionPayload(WetAction, hit), hit.Collider.GetSceneObject(), null);
        }
    }
}
