import type { Image, Scene } from '../data/types.ts';

export const effects = ['cross', 'gamcross', 'add', 'sub', 'mul', 'alphaover', 'wipe'] as const;
export type Effect = (typeof effects)[number];
export type StripType = 'image' | 'scene' | 'colour' | Effect;

/** A piece of the film on a channel; an effect lasts as long as both strips that it mixes. */
export interface Strip {
  id: number;
  type: StripType;
  name: string;
  start: number;
  len: number;
  /** Its channel. */
  machine: number;
  sel: boolean;
  /** Pictures that are shown one after another, over and over. */
  images: Image[];
  scene: Scene | null;
  /** The scene's frame at the strip's start. */
  first: number;
  colour: [number, number, number];
  /** The strips that an effect mixes. */
  inputs: [number, number] | null;
}

declare module '../data/types.ts' {
  interface Scene {
    strips?: Strip[];
  }
}

export const stripsOf = (scene: Scene): Strip[] => (scene.strips ??= []);
export const strEnd = ({ start, len }: Strip): number => start + len;
export const isEffect = ({ type }: Strip): boolean => (effects as readonly string[]).includes(type);

export function newStrip(ctx: { main: { uidCounter: number } }, type: StripType, fields: Partial<Strip>): Strip {
  return {
    id: ++ctx.main.uidCounter,
    type,
    name: type,
    start: 1,
    len: 50,
    machine: 1,
    sel: true,
    images: [],
    scene: null,
    first: 1,
    colour: [0, 0, 0],
    inputs: null,
    ...fields,
  };
}

/** The strips that an effect mixes, as far as they still exist. */
export const inputsOf = (strips: readonly Strip[], { inputs }: Strip): Strip[] =>
  (inputs ?? []).flatMap((id) => strips.filter((strip) => strip.id === id));

/** Effects begin when their second strip does and end with the first of the two; without both they go. */
export function settle(strips: Strip[]): void {
  for (const strip of [...strips]) {
    if (!isEffect(strip)) continue;
    const [one, other] = inputsOf(strips, strip);
    if (!one || !other) {
      strips.splice(strips.indexOf(strip), 1);
      settle(strips);
      return;
    }
    strip.start = Math.max(one.start, other.start);
    strip.len = Math.max(1, Math.min(strEnd(one), strEnd(other)) - strip.start);
  }
}

/** The lowest channel from `wanted` on that has room. */
export function freeChannel(strips: readonly Strip[], { id, start, len }: Strip, wanted: number): number {
  const taken = (machine: number) =>
    strips.some(
      (strip) => strip.id !== id && strip.machine === machine && strip.start < start + len && strEnd(strip) > start,
    );
  let machine = Math.max(1, wanted);
  while (taken(machine)) machine++;
  return machine;
}
