import { ease, lerp } from '#kits/films/frame.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import { type Kind, X } from './props.ts';

type Point = readonly number[];

/** Something that the wind carries, for some time. */
export interface Entry {
  kind: Kind;
  from: number;
  to: number;
  pos: (t: number) => Point;
  /** How high it bounces. */
  hop?: number;
  /** Where it faces, in radians. */
  yaw?: number;
  /** Turns over forward, without end. */
  tumble?: number;
  /** How far it nods. */
  pitch?: number;
  /** Rolls over, without end. */
  roll?: boolean;
  /** Leans to one side. */
  tilt?: number;
  lie?: boolean;
  /** How large it is, 1 when left out. */
  size?: (t: number) => number;
}
export interface Thing {
  kind: Kind;
  i: number;
  p: V;
  yaw: number;
  pitch: number;
  roll: number;
  lie: boolean;
  rolling: boolean;
  size: number;
}

/** What is there at a time, and how it lies in the air. */
export const procession = (table: readonly Entry[], t: number): Thing[] =>
  table.flatMap((entry, i) => {
    const { kind, from, to, pos, hop = 0, tumble = 0, tilt = 0 } = entry;
    if (t < from || t > to) return [];
    const [x, y, z] = pos(t) as V;
    const phase = 3.1 * t + 1.7 * i;
    const turns = tumble > 0;
    return [
      {
        kind,
        i,
        p: [x, y + Math.abs(Math.sin(phase)) * hop, z] as V,
        yaw: (entry.yaw ?? 0) + (turns ? 0.4 * Math.sin(0.9 * t + i) : 0),
        pitch: (entry.pitch ?? 0) * Math.sin(phase) + (turns ? 0.7 * tumble * t + i : 0),
        roll: entry.roll ? 2.2 * t + i : tumble * Math.sin(1.3 * t + i) + tilt,
        lie: !!entry.lie,
        rolling: !!entry.roll,
        size: entry.size?.(t) ?? 1,
      },
    ];
  });

/** Turns a thing around its middle, and stands it on its lowest corner: nothing sinks into the ground. */
export function thingMatrix({ kind, p, yaw, pitch, roll, lie, size }: Thing): Matrix {
  const [w, h, d] = X[kind].size;
  // Some cars walk upright.
  const rises = kind === 'carUp' ? -1.32 : 0;
  const turn = M4.chain(M4.rotY(yaw), M4.rotX(pitch + rises), M4.rotZ(roll + (lie ? Math.PI / 2 : 0)));
  const reach = (Math.abs(turn[1]!) * w + Math.abs(turn[5]!) * h + Math.abs(turn[9]!) * d) / 2;
  return M4.chain(M4.translate(p[0], p[1] + reach * size, p[2]), M4.scale(size), turn, M4.translate(0, -h / 2, 0));
}

/** The wind has stopped: from the place in the air where it was, a thing falls and comes to rest. */
export function fallen(thing: Thing, since: number): Thing {
  if (since <= 0) return thing;
  const { p, i } = thing;
  const high = Math.max(0.02, p[1]);
  const lands = Math.sqrt(high / 4.9);
  const bounce =
    since > lands ? Math.max(0, 0.16 * Math.sin((since - lands) * 13) * Math.exp(-(since - lands) * 5)) : 0;
  const y = since < lands ? high - 4.9 * since * since : bounce;
  const k = ease((since - lands * 0.55) / Math.max(0.12, lands * 0.5));
  const rest = (angle: number, step = Math.PI / 2) => lerp(angle, Math.round(angle / step) * step, k);
  // Whatever has been on its head stays there; nobody helps it up.
  return {
    ...thing,
    p: [p[0], y, p[2]],
    pitch: rest(thing.pitch),
    roll: rest(thing.roll, i % 3 ? Math.PI : Math.PI / 2),
  };
}

/** When it comes down, seconds after the fall began. */
export const landsAfter = ({ p }: Thing): number => Math.sqrt(Math.max(0.02, p[1]) / 4.9);

/** The wind is back: from where it lies, a thing rises into the air in which it was. */
export const risen = (lying: Thing, flying: Thing, k: number): Thing => ({
  ...flying,
  p: [lerp(lying.p[0], flying.p[0], k), lerp(lying.p[1], flying.p[1], k), lerp(lying.p[2], flying.p[2], k)],
  pitch: lerp(lying.pitch, flying.pitch, k),
  roll: lerp(lying.roll, flying.roll, k),
  yaw: lerp(lying.yaw, flying.yaw, k),
});
