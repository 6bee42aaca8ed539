// Eight bars that a viewer can learn: a pose on each beat.
import { ease, lerp } from '#kits/films/frame.ts';
import type { Pose } from '#kits/films/rig.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

export const BPM = 160.43;
/** A cycle of the legs. */
export const BAR = (2 * Math.PI) / 4.2;

export function DANCE_LEGS(time: number) {
  const sw = Math.sin(4.2 * time);
  const [liftL, liftR] = [0.14 * Math.max(0, sw), 0.14 * Math.max(0, -sw)];
  return {
    fL: [0.12 + 0.05 * sw, -0.68 + liftL, 0.04 + 0.08 * sw],
    kL: [0.15, -0.3 + 0.6 * liftL, 0.22],
    fR: [-0.12 + 0.05 * sw, -0.68 + liftR, 0.04 - 0.08 * sw],
    kR: [-0.15, -0.3 + 0.6 * liftR, 0.22],
  };
}
/** The hips go the other way, so that whichever foot stands stays where it is. */
export const hipsOf = (time: number): readonly [x: number, y: number, z: number] => {
  const sw = Math.sin(4.2 * time);
  return [-0.05 * sw, 0.73, 0.08 * Math.abs(sw)];
};

/** Places of a left hand, seen from the chest; a right hand has them mirrored. */
const places = {
  hip: [0.2, -0.08, 0.05],
  up: [0.13, 0.5, 0.12],
  high: [0.29, 0.43, 0.08],
  side: [0.41, 0.16, 0.05],
  low: [0.33, -0.11, 0.15],
  clap: [0.022, 0.03, 0.31],
  apart: [0.24, 0.09, 0.26],
  back: [0.27, 0.02, -0.26],
  chest: [0.01, 0.1, 0.16],
  shrug: [0.31, 0.1, 0.2],
  cheek: [0.12, 0.27, 0.19],
  over: [-0.12, 0.12, 0.3],
  down: [0.18, -0.22, 0.05],
} as const;
export type ArmPlace = keyof typeof places;
export const handAt = (place: ArmPlace, side: 1 | -1): number[] => {
  const [x, y, z] = places[place];
  return [x * side, y, z];
};

interface Beat {
  R: ArmPlace;
  L: ArmPlace;
  /** Forward, and to her left. */
  lean: number;
  tilt: number;
}
/** Right hand, left hand, how far the chest leans and the head tilts, in tenths; four beats for each bar. */
const written = {
  'веер вверх': 'up hip 0 1, up hip 0 -1, high hip 0 1, up up -1 0',
  'веер вниз': 'low hip 1 -1, low low 2 0, low high 1 1, hip high 0 1',
  'два хлопка': 'clap clap 0 0, apart apart -1 0, clap clap 0 0, apart apart -1 0',
  поворот: 'side side 0 0, side side 0 0, side side 0 0, side side 0 0',
  ласточка: 'back back 4 0, back back 4 0, side side 0 0, back back 4 0',
  маятник: 'over side 1 2, side over 1 -2, over side 1 2, side over 1 -2',
  'кто же я': 'shrug shrug 0 3, shrug shrug 0 -3, hip cheek 0 2, hip cheek 1 2',
  'вот же я': 'chest hip 0 0, chest chest 1 0, high high -1 0, high high -1 1',
} as const;
export const moveNames = Object.keys(written);
export const beats: readonly Beat[] = Object.values(written).flatMap((bar) =>
  bar.split(', ').map((beat) => {
    const [R, L, lean, tilt] = beat.split(' ');
    return { R: R as ArmPlace, L: L as ArmPlace, lean: Number(lean) / 10, tilt: Number(tilt) / 10 };
  }),
);

/** The whole dancer, so many bars after the dance began; `size` makes it smaller for rehearsals. */
export function danceAt(bar: number, size = 1): Pose & { yaw: number } {
  const time = bar * BAR;
  const place = (((bar % 8) + 8) % 8) * 4;
  const index = Math.floor(place);
  const [now, next] = [beats[index]!, beats[(index + 1) % beats.length]!];
  // She stays in a pose, then hurries to the next.
  const k = ease(clamp((place - index - 0.3) / 0.66));
  const hand = (side: 'L' | 'R') => {
    const sign = side === 'L' ? 1 : -1;
    const wanted = V3.lerp(handAt(now[side], sign), handAt(next[side], sign), k);
    // The way between two places does not lead through her.
    wanted[2] += 0.09 * Math.sin(Math.PI * k) * (now[side] === next[side] ? 0 : 1);
    return V3.lerp(handAt('down', sign), wanted, size);
  };
  const bounce = 0.5 - 0.5 * Math.cos(2 * Math.PI * place);
  const turning = clamp((place - 12) / 3.8);
  const sway = Math.sin(4.2 * time);
  return {
    ...DANCE_LEGS(time),
    p: hipsOf(time) as unknown as number[],
    yaw: place >= 12 && place < 16 ? 2 * Math.PI * ease(turning) : 0,
    sp: [lerp(now.lean, next.lean, k) * size + 0.04 * bounce, 0.12 * sway, -0.1 * sway],
    nk: [-0.6 * lerp(now.lean, next.lean, k) * size + 0.08 * bounce, 0, lerp(now.tilt, next.tilt, k) * size],
    hL: hand('L'),
    hR: hand('R'),
  };
}
