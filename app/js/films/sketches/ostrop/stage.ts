/*
 * Works out what the picture shows at a time `t`: place, camera, gun, display, fades, wind and the
 * things that fly. `stage` asks for the camera and the wind first, hands both to the gun, and
 * hands the gun to the display. No state is kept between calls, so a time can be asked for in
 * whatever order. The gate's angle also steers the hand that pushes it.
 */
import { ease, rise, within } from '#kits/films/frame.ts';
import { axesOf } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { shotAt as shotOfBursts } from '../kit/bursts.ts';
import { camera, shotOf, tremble, type View } from './cam.ts';
import type { GunState } from './gun.ts';
import { fallen, procession, risen, type Thing } from './procession.ts';
import { duration, moments, RATE, SHOTS } from './script.ts';
import { airTime, aloft, fieldHinge, tables, yardHinge } from './tables.ts';
import type { SetName } from './track.ts';
import { windAt } from './wind.ts';

const { opened, tornOff, burns, shut, drop, ajar, lift, closed } = moments;

export interface Hud {
  cross: boolean;
  label: boolean;
  hint: boolean;
  /** What it says, if it is there. */
  pda?: string;
  /** How much it hurts, 0 to 1. */
  hit: number;
}
export interface Stage {
  t: number;
  set: SetName;
  camera: View;
  gun: GunState;
  hud: Hud;
  /** 0 to 1: something bright behind the player. */
  flare: number;
  fadeIn: number;
  fadeOut: number;
  things: readonly Thing[];
  wind: number;
}

export const shotAt = (t: number) => shotOfBursts(SHOTS, RATE, t);

/** Tasks of the little computer on his arm. */
const tasks: readonly (readonly [from: number, to: number, text: string])[] = [
  [2, 9, 'Задание: закрыть калитку. Дует.'],
  [27.6, 31, 'Задание: закрыть калитку. Дует.'],
  [closed + 0.2, opened, 'Задание выполнено. Отдыхайте.'],
  [tornOff + 0.6, 46, 'Задание обновлено: догнать калитку.'],
  [80.4, 88, 'Калитка найдена. Забор не найден.'],
  [105, shut, 'Задание: закрыть калитку. Дует.'],
  [116.6, 122.6, 'Задание выполнено. Отдыхайте.'],
  [lift + 0.6, 143, 'Задание: закрыть калитку. Дует.'],
];

function hudAt(t: number, gun: GunState): Hud {
  // A task holds from its start up to, but not including, its end. Between tasks `pda` is left out
  // of the result altogether.
  const pda = tasks.find(([from, to]) => t >= from && t < to)?.[2];
  // `hit` jumps to 1 just after 69.4 and is gone at 71; at 70.2 it is 0.5. The factor at its end
  // is needed because the clamp alone would give 1 before the blast.
  return {
    cross: gun.mode === 'rifle' && gun.low < 0.5,
    label: (t > 25.6 && t < 28.6) || (t > 122.6 && t < 124.9),
    hint: t > 41.2 && t < 46,
    ...(pda && { pda }),
    hit: clamp(1 - (t - burns - 0.1) / 1.6) * (t > burns + 0.1 ? 1 : 0),
  };
}

/** Weapon up or down: he is a polite man. */
const lowAt = (t: number): number =>
  Math.max(
    within(t, 16.2, 39.9, 0.5),
    within(t, 61.4, 68.8, 0.5),
    within(t, 80.2, 83.6, 0.5),
    within(t, 71.7, 74.8, 0.4),
    within(t, 88.4, 94.2, 0.5),
    within(t, 107.6, 200, 0.6),
  );

function gunAt(t: number, view: View, wind: number): GunState {
  const shot = shotAt(t);
  const { forward, right, up, eye } = axesOf(view);
  /** From the world to the player's eyes. */
  const seen = (place: readonly number[]): V => {
    // Gives right, up and depth as seen by the player, with places in front of him at negative
    // depth.
    const way = V3.sub(place, eye);
    return [V3.dot(way, right), V3.dot(way, up), -V3.dot(way, forward)];
  };
  const [before, now] = [camera(t - 0.06), view];
  // The wrap keeps a turn across north small: from 359 to 1 it gives 2 degrees and not −358. The
  // clamp stops a cut between shots from throwing the gun aside.
  const turn = clamp((((now.yaw - before.yaw + 540) % 360) - 180) * 0.004, -0.05, 0.05);
  const touches = (t > 29.9 && t < closed + 0.35) || (t > 109.9 && t < shut + 0.5);
  const palm = seen(gatePoint(t < 60 ? 'yard' : 'field', t));
  // The arm reaches 0.92 at most. A point 1.84 away is halved towards the eye, so the hand keeps
  // its direction, while nearer points stay as they are.
  const reached = V3.mul(palm, Math.min(1, 0.92 / V3.len(palm)));
  // The hand has withdrawn exactly when `touches` ends, after 0.35 s in the yard and 0.5 s in the
  // field. Changing one without the other makes it jump.
  const comes = touches
    ? t < 60
      ? ease((t - 29.9) / 0.3) * (1 - ease((t - closed) / 0.35))
      : ease((t - 109.9) / 0.4) * (1 - ease((t - shut) / 0.5))
    : 0;
  const flies = t > lift + 1.5;
  return {
    mode: flies ? 'lost' : touches ? 'push' : 'rifle',
    flash: !!shot && shot.k > 0.35,
    kick: shot?.k ?? 0,
    shotN: shot?.n ?? 0,
    low: flies ? 0 : lowAt(t),
    sway: V3.add(
      [-turn + 0.004 * Math.sin(1.1 * t), 0.004 * Math.sin(1.9 * t) - (now.eye[1] - 1.64) * 0.12 * (flies ? 0 : 1), 0],
      shot ? tremble(t, 0.006) : [0, 0, 0],
    ),
    ...(touches && { palm: V3.lerp([0.3, -0.5, -0.3], reached, comes) }),
    ...(flies && { gone: t - lift - 1.5 }),
    wind,
    t,
  };
}

/** What hangs over the field: it flies, hangs, falls, lies, and flies again. */
export function aloftAt(t: number): Thing[] {
  // Up to `drop` things follow `airTime`. Then they fall from where they were at `shut`, each
  // after its own delay.
  const flying = procession(aloft, airTime(t));
  if (t < drop) return flying;
  // Time stops at `lift` here, so that things rise from a fixed place.
  const lying = procession(aloft, shut).map((thing) => fallen(thing, Math.min(t, lift) - drop - delayOf(thing)));
  if (t < lift) return lying;
  // Each blends back into its flight over 1.6 s, with starts staggered by up to 0.6 s. The lists
  // are matched by index, and a thing without a partner stays where it lies.
  return lying.map((thing, at) => risen(thing, flying[at] ?? thing, ease((t - lift - 0.12 * (at % 6)) / 1.6)));
}
/** They do not fall as one: the basin is the last. */
export const delayOf = ({ kind, i }: Thing): number => (kind === 'basin' ? 1.3 : ((i * 7) % 5) * 0.07);

/** A place of the gate's leaf, so far from its hinge, on the side of the player: near its latch one pushes it. */
export function gatePoint(set: 'yard' | 'field', t: number, far = 0.86): V {
  // At angle 0 the leaf runs from the hinge towards −x, as `gateLeaf` builds it, and the point is
  // 0.05 off its face on the +z side.
  const [x, z] = set === 'yard' ? yardHinge : fieldHinge;
  const angle = gateAngle(set, t);
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  return [x - far * c + 0.05 * s, 1.34, z + far * s + 0.05 * c];
}

export function stage(t: number): Stage {
  const { set } = shotOf(t);
  const view = camera(t);
  const wind = windAt(t);
  const gun = gunAt(t, view, wind);
  // The display comes after the gun, since its cross depends on the gun's mode and on how low it
  // is held. Things in the air join the field only after 100.
  return {
    t,
    set,
    camera: view,
    gun,
    hud: hudAt(t, gun),
    flare: Math.max(clamp(1 - (t - burns) / 0.9) * (t > burns ? 1 : 0), 0),
    fadeIn: 1 - rise(t, 0.1, 1.7),
    fadeOut: rise(t, duration - 1.3, duration - 0.65),
    things: [...procession(tables[set], t), ...(set === 'field' && t > 100 ? aloftAt(t) : [])],
    wind,
  };
}

/** How far a gate stands open, in radians; its leaf turns around the hinge, towards the player. */
export function gateAngle(set: SetName, t: number): number {
  // The rattle stays within 0.09 radians. While a gate is being closed it is scaled by the
  // remaining opening, so a shut gate stands still.
  const rattle = 0.05 * Math.sin(t * 9) + 0.04 * Math.sin(t * 14.3);
  if (set === 'yard') {
    // The movement begins at 30.3 and takes 0.7, which ends at `closed`. Those literals have to
    // follow if the moment is moved.
    if (t < closed) return (1 - ease((t - 30.3) / 0.7)) * (0.72 + rattle);
    if (t < opened - 0.12) return 0;
    // The gust throws the leaf the other way, to −1.9, within 0.16 s.
    return -1.9 * ease((t - opened + 0.12) / 0.16) + rattle * 2;
  }
  if (t < shut) return (1 - ease((t - 110.7) / 1.28)) * (1.15 + rattle * 2.4);
  if (t < ajar) return 0;
  // It opens to 0.85 first, and from `lift` on the wind adds 0.55, up to 1.4.
  return 0.85 * ease((t - ajar) / 1.1) + 0.55 * ease((t - lift) / 0.5) + (t > lift ? rattle * 2 : 0);
}
