/** What the zone remembers of a walker. Two hold which way he chose, the others whether it happened. */
export const freshFlags = () => ({
  atpTactic: '',
  bridgePass: '',
  rescuedQuillan: false,
  hasPloughmarkDocs: false,
  killedOstrag: false,
  hasQ41Docs: false,
  rescuedHalvik: false,
  calibratedPsiHelmet: false,
  hasQ43Docs: false,
  metGuide: false,
  metDoctor: false,
  hasDecoder: false,
  scorcherDisabled: false,
});

export type Flags = ReturnType<typeof freshFlags>;
export type FlagName = keyof Flags;

/** The values that a flag may take. */
export const flagValues: Readonly<Record<FlagName, readonly (string | boolean)[]>> = {
  ...(Object.fromEntries(Object.keys(freshFlags()).map((name) => [name, [false, true]])) as Record<
    FlagName,
    boolean[]
  >),
  atpTactic: ['', 'storm', 'talk', 'roof'],
  bridgePass: ['', 'porridge', 'run', 'stones'],
};

/** What has happened to a walker. */
export interface Memory extends Flags {
  /** The scenes that he has left behind. */
  told: readonly string[];
}

export interface State extends Memory {
  location: string;
  objective: string;
  radiation: number;
  danger: boolean;
}

export const freshState = (): State => ({
  ...freshFlags(),
  told: [],
  location: '',
  objective: '',
  radiation: 0,
  danger: false,
});
