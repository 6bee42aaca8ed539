import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { reach as reachPoint } from '#lib/gpu/reach.ts';
import { profile } from './bodies.ts';
import { Cast } from './cast.ts';
import { type Instrument, instruments } from './instruments.ts';
import { invRigid } from './solve.ts';
import type { CarriedProp, CastPose, Dimensions } from './types.ts';

/** Three angles of the shoulder and the bend of the elbow. Shared: whoever changes one copies it first. */
export type ArmAngles = readonly number[];
type Side = 'L' | 'R';

export const FRET_STEPS = 8;
for (const [id, { build }] of Object.entries(instruments)) Cast.PROPS[id] = build;

const limits = [
  [-0.9, 3],
  [-1.6, 1.6],
  [-0.5, 1.6],
  [0.02, 2.6],
] as const;
/** With the elbow a little away from the body, as people play. */
const atRest: ArmAngles = [0.6, -0.2, 0.25, 1.3];

/** Hand and elbow in the frame of the torso; the chain is the one by which the cast is drawn. */
export function handAt(d: Dimensions, side: Side, a: ArmAngles): { hand: V; elbow: V } {
  const k = side === 'L' ? 1 : -1;
  const upper = M4.chain(
    M4.translate(k * d.shoulder, 0.86 * d.torso, 0),
    M4.rotY(k * a[1]!),
    M4.rotZ(k * a[2]!),
    M4.rotX(-a[0]!),
  );
  const fore = M4.chain(upper, M4.translate(0, -d.upper, 0), M4.rotX(-a[3]!));
  return { hand: M4.point(fore, [0, -d.fore - 0.035, 0.004]), elbow: M4.point(upper, [0, -d.upper, 0]) };
}

/** With the elbow out, for hands that lie before the chest. */
const wide: ArmAngles = [0.8, -0.6, 0.9, 2];

/** How deep a forearm lies in the chest, 0 to 1. */
function sunk(d: Dimensions, side: Side, angles: ArmAngles): number {
  const { hand, elbow } = handAt(d, side, angles);
  let deepest = 0;
  for (let at = 0; at <= 8; at++) {
    const [x, y, z] = V3.lerp(elbow, hand, at / 8);
    const [a, b] = profile(d, y!);
    deepest = Math.max(deepest, 1 - Math.hypot(x! / (a + 0.03), z! / (b + 0.03)));
  }
  return deepest;
}

/** The arm whose hand lies on a point of the torso's frame; begun at `hint`, it bends as that one does. */
function ik(form: string, side: Side, target: readonly number[], hint?: ArmAngles): ArmAngles {
  const d = Cast.dimsOf(form);
  const from = (start: ArmAngles) => reachPoint((angles) => handAt(d, side, angles).hand, target, start, { limits });
  const usual = from(hint ?? atRest);
  if (hint || sunk(d, side, usual) < 0.2) return usual;
  const other = from(wide);
  const misses = V3.len(V3.sub(handAt(d, side, other).hand, target as V)) > 0.01;
  return misses || sunk(d, side, other) > sunk(d, side, usual) ? usual : other;
}

function setArm(pose: CastPose, side: Side, [x, y, z, elbow]: ArmAngles): void {
  pose[`sh${side}`] = [x!, y!, z!];
  pose[`el${side}`] = [elbow!, 0, 0];
}

function reach(pose: CastPose, form: string, side: Side, target: readonly number[]): void {
  setArm(pose, side, ik(form, side, target));
}

const named = new Map<string, ArmAngles>();

/** An arm of a dance by its name, solved once for each form: `target` is seen from the torso. */
function arm(form: string, side: Side, name: string, target: readonly number[], hint?: ArmAngles): ArmAngles {
  const key = `${form}:${side}:${name}`;
  let angles = named.get(key);
  if (!angles) {
    angles = ik(form, side, target, hint);
    named.set(key, angles);
  }
  return angles;
}

interface Chain {
  up: ArmAngles;
  down: ArmAngles;
  frets: readonly ArmAngles[];
}
const chains = new Map<string, Chain>();

function instrumentOf(id: string): Instrument {
  const instrument = instruments[id];
  if (!instrument) throw new Error(`No instrument ${id}`);
  return instrument;
}

/** The few poses between which a player moves; solved once for each form and instrument. */
function chainFor(form: string, id: string): Chain {
  const key = `${form}:${id}`;
  const kept = chains.get(key);
  if (kept) return kept;
  const { at, rot, strum, fret } = instrumentOf(id);
  const frame = M4.chain(M4.translate(...at), M4.rotY(rot[1]), M4.rotX(rot[0]), M4.rotZ(rot[2]));
  const on = (x: number, y: number, z: number) => M4.point(frame, [x, y, z]);
  const [x, y, z] = strum;
  const up = ik(form, 'R', on(x, y + 0.035, z));
  const down = ik(form, 'R', on(x, y - 0.035, z), up);
  const frets: ArmAngles[] = [];
  for (let step = 0; step <= FRET_STEPS; step++) {
    const along = fret[0] + (fret[1] - fret[0]) * (step / FRET_STEPS);
    frets.push(ik(form, 'L', on(along, -0.012, 0), frets.at(-1)));
  }
  const chain = { up, down, frets };
  chains.set(key, chain);
  return chain;
}

const blend = (a: ArmAngles, b: ArmAngles, k: number): ArmAngles => a.map((angle, at) => angle + (b[at]! - angle) * k);
const share = (value: number) => Math.max(0, Math.min(1, value));

export interface Playing {
  /** 0 below the strings, 1 above. */
  strum?: number;
  /** Along the neck, 0 to 1. */
  fret?: number;
  /** How far the strumming hand swings, 1 the whole way. */
  range?: number;
}

/** Both hands on an instrument. Answers the instrument, for the actor's props. */
function play(
  pose: CastPose,
  form: string,
  id: string,
  { strum = 0.5, fret = 0.3, range = 1 }: Playing = {},
): CarriedProp {
  const { up, down, frets } = chainFor(form, id);
  setArm(pose, 'R', blend(down, up, 0.5 + (share(strum) - 0.5) * range));
  const place = share(fret) * FRET_STEPS;
  const step = Math.min(FRET_STEPS - 1, Math.floor(place));
  setArm(pose, 'L', blend(frets[step]!, frets[step + 1]!, place - step));
  const { at, rot } = instrumentOf(id);
  return { id, part: 'torso', at, rot };
}

/** The hands of everybody who plays, holds or leans on something. */
export const Ferrask = { play, ik, arm, setArm, reach, dimsOf: Cast.dimsOf, invRigid };
