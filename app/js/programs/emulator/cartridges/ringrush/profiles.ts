/** The form of a piece of ground: how high it lies at each part of its length, and how much higher the next begins. */
type Profile = (length: number) => [shape: (at: number) => number, rise: number];

const slope =
  (each: number): Profile =>
  (length) => {
    const rise = each * length;
    return [(at) => (rise * (1 - Math.cos(at * Math.PI))) / 2, rise];
  };

const flat: Profile = () => [() => 0, 0];

const profiles: Readonly<Record<string, Profile | undefined>> = {
  f: flat,
  L: flat,
  u: slope(-12),
  d: slope(12),
  U: slope(-19),
  D: slope(19),
  h: (length) => [(at) => -length * 4.5 * Math.sin(at * Math.PI) ** 2, 0],
  v: (length) => [(at) => length * 4.5 * Math.sin(at * Math.PI) ** 2, 0],
  w: (length) => [(at) => -9 * (1 - Math.cos((at * Math.PI * 2 * length) / 4)), 0],
  r: () => [(at) => -46 * at ** 1.8, 0],
  g: () => [() => Number.POSITIVE_INFINITY, 0],
  s: () => [() => -32, -32],
  S: () => [() => 32, 32],
};

export const profileOf = (kind: string): Profile => profiles[kind] ?? flat;
