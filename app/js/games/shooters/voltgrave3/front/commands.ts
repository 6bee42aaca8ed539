import { angToShort, clamp, quantAng, shortToAng, TICK, wrapAng } from '../rules/core.ts';
import type { Command, Player } from '../rules/records.ts';
import { WP } from '../rules/tables.ts';

export type KeyName =
  | 'fwd'
  | 'back'
  | 'left'
  | 'right'
  | 'jump'
  | 'crouch'
  | 'attack'
  | 'use'
  | 'gesture'
  | 'walk'
  | 'turnL'
  | 'turnR'
  | 'lookU'
  | 'lookD';
export type Keys = Record<KeyName, boolean>;

export const noKeys = (): Keys => ({
  fwd: false,
  back: false,
  left: false,
  right: false,
  jump: false,
  crouch: false,
  attack: false,
  use: false,
  gesture: false,
  walk: false,
  turnL: false,
  turnR: false,
  lookU: false,
  lookD: false,
});

/** What a player's hand does from one step to the next. */
export interface Hand {
  keys: Keys;
  yaw: number;
  pitch: number;
  /** A weapon that was asked for and not yet told to the match; 0 for none. */
  wantWeapon: number;
  /** The one before the last change. */
  lastWeapon: number;
}

const keyTurn = 2.6 * TICK;
const mostPitch = 1.55;

/** One step's command out of held keys and the view. Its angles are those that a recorded match can give back. */
export function buildCmd(hand: Hand, alwaysRun: boolean): Command {
  const { keys } = hand;
  const held = (key: KeyName) => Number(keys[key]);
  const much = keys.walk === alwaysRun ? 64 : 127;
  hand.yaw = wrapAng(hand.yaw + (held('turnL') - held('turnR')) * keyTurn);
  hand.pitch = clamp(hand.pitch + (held('lookD') - held('lookU')) * keyTurn, -mostPitch, mostPitch);
  const command: Command = {
    forward: (held('fwd') - held('back')) * much,
    right: (held('right') - held('left')) * much,
    up: keys.jump ? 127 : keys.crouch ? -127 : 0,
    attack: keys.attack,
    useItem: keys.use,
    gesture: keys.gesture,
    weapon: hand.wantWeapon,
    yaw: quantAng(hand.yaw),
    pitch: quantAng(hand.pitch),
  };
  hand.wantWeapon = 0;
  return command;
}

const canTake = (p: Player, wp: number) => p.weapons[wp] === true && (wp === WP.GAUNTLET || p.ammo[wp] !== 0);

/** Asks for a weapon. Answers whether it can be had. */
export function selectWeapon(hand: Hand, p: Player | undefined, wp: number): boolean {
  if (!p?.alive || !canTake(p, wp)) return false;
  if (wp !== p.weapon) hand.lastWeapon = p.weapon;
  hand.wantWeapon = wp;
  return true;
}

/** The next weapon in a direction that can be taken, going round. */
export function nextWeapon(p: Player, from: number, dir: number): number {
  let wp = from;
  for (let step = 0; step < 9; step++) {
    wp = ((wp - 1 + dir + 9) % 9) + 1;
    if (canTake(p, wp)) return wp;
  }
  return wp;
}

// ── A command as seven whole numbers ──

export const NUMBERS = 7;

export const writeCmd = ({ forward, right, up, attack, useItem, gesture, weapon, yaw, pitch }: Command): number[] => [
  ...[forward, right, up],
  Number(attack) | (Number(useItem) << 1) | (Number(gesture) << 2),
  ...[weapon, angToShort(yaw), angToShort(pitch)],
];

export function readCmd(values: ArrayLike<number>, index: number): Command | undefined {
  const from = index * NUMBERS;
  if (from + NUMBERS > values.length) return undefined;
  const buttons = values[from + 3]!;
  return {
    forward: values[from]!,
    right: values[from + 1]!,
    up: values[from + 2]!,
    attack: (buttons & 1) !== 0,
    useItem: (buttons & 2) !== 0,
    gesture: (buttons & 4) !== 0,
    weapon: values[from + 4]!,
    yaw: shortToAng(values[from + 5]!),
    pitch: shortToAng(values[from + 6]!),
  };
}
