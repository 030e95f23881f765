/** Decides at random whether an event is sent. `share` is between 0 (never) and 1 (always). */
export const createSampler = (random: () => number = Math.random) => ({
  shouldSample: (share: number) => share >= 1 || (share > 0 && random() < share),
});
export type Sampler = ReturnType<typeof createSampler>;

export type ReadSetting = (key: string) => string | null | undefined;
export type Refetch = () => Promise<unknown>;

const clamp = (percent: number) => Math.min(100, Math.max(0, percent));

/** Lets the shop's staff sample or switch off events without a new release. By default, events are on. */
export function createRemoteConfigGate({ keyPrefix = 'telemetry.' } = {}) {
  const knownSettings = new Map<string, string>();
  let readSetting: ReadSetting | undefined;
  let refetch: Refetch | undefined;

  function valueOf(key: string) {
    const fullKey = keyPrefix + key;
    const value = knownSettings.get(fullKey) ?? readSetting?.(fullKey)?.trim() ?? '';
    knownSettings.set(fullKey, value);
    return value;
  }
  function setReader(nextRead?: ReadSetting, nextRefetch?: Refetch) {
    readSetting = nextRead;
    refetch = nextRefetch;
    knownSettings.clear();
  }

  return {
    setReader,
    isEnabled: (key: string) => !['false', '0'].includes(valueOf(key).toLowerCase()),
    samplePct(key: string, defaultPct: number) {
      const value = valueOf(key);
      const percent = Number(value);
      return clamp(value && Number.isFinite(percent) ? percent : defaultPct);
    },
    /** Requests new values. The cache is cleared even if that fails. */
    async refetch() {
      try {
        await refetch?.();
      } finally {
        knownSettings.clear();
      }
    },
    dispose: () => setReader(),
  };
}
export type RemoteConfigGate = ReturnType<typeof createRemoteConfigGate>;
