/*
 * Builds the record of a new monster from its kind, the depth and a few random draws. The curves
 * in usual give the norm for the floor, the kind scales life and damage, and a mod raises them
 * further. The record is not put on a level here, and its coordinates all start at zero.
 */
import { adj } from '../../kit/endings.ts';
import { type Kind, modNames } from '../tables/monsters.ts';
import type { RNG } from './random.ts';
import type { Mod, Monster } from './types.ts';

interface Options {
  sid?: number;
  summoned?: boolean;
  mod?: Mod | null;
}

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** What is usual on a floor, before a kind's own multiples. */
export const usual = {
  life: (depth: number) => 9 + 5.2 * depth ** 1.27,
  hurt: (depth: number) => 2.3 + depth ** 1.04,
  toHit: (depth: number) => 14 + 4.4 * depth,
  ac: (depth: number) => 4 + 4.2 * depth,
  xp: (depth: number) => 20 + 17 * depth ** 1.5,
};

/** A monster of a kind, as strong as its floor. The draws: life, then the phase of its flapping. */
export function createMonster(kind: Kind, depth: number, rng: RNG, options: Options = {}): Monster {
  const mod = options.mod ?? null;
  // A stout monster gets double life, one with another mod 1.35 times as much.
  const stout = mod === 'stout' ? 2 : mod ? 1.35 : 1;
  const hurt = usual.hurt(depth) * kind.hurt * (mod === 'strong' ? 1.5 : 1);
  // The draw spreads life from 0.85 to just under 1.15 of the norm. At depth 1 the norm is 14.2,
  // so a plain kind with life 1 gets 12 to 16.
  const life = Math.round(usual.life(depth) * kind.life * stout * (0.85 + rng.next() * 0.3));
  const quick = mod === 'quick' ? 1.35 : 1;
  return {
    kind: 'monster',
    id: kind.id,
    name: mod ? `${capital(adj(modNames[mod])[kind.gender])} ${kind.name.toLowerCase()}` : kind.name,
    mlvl: depth + (mod ? 2 : 0) + (kind.boss ? 3 : 0),
    life,
    maxLife: life,
    ac: Math.round(usual.ac(depth)),
    toHit: Math.round(usual.toHit(depth)),
    dmg: [Math.max(1, Math.round(hurt * 0.65)), Math.max(2, Math.round(hurt * 1.35))],
    mod,
    atkTime: kind.atkTime / quick,
    ai: kind.ai,
    retreat: 0,
    fear: 0,
    stoneT: 0,
    look: kind.figure,
    sid: options.sid ?? -1,
    summoned: options.summoned ?? false,
    active: options.summoned ?? false,
    asleep: (kind.hides ?? false) && !options.summoned && !mod,
    waits: false,
    cool: 0,
    calls: 0,
    path: null,
    home: null,
    xp: Math.round(usual.xp(depth) * Math.sqrt(kind.life * kind.hurt) * (mod ? 2 : 1)),
    uidm: rng.int(0, 628) / 100,
    tx: 0,
    ty: 0,
    fx: 0,
    fy: 0,
    x: 0,
    y: 0,
    moving: false,
    moveT: 0,
    speed: kind.speed * quick,
    speedNow: kind.speed * quick,
    dirX: 1,
    dirY: 0,
    action: null,
    dead: false,
  };
}
