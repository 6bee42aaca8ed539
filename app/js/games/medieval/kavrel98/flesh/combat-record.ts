/*
 * Builds the fighting state that a person starts with: unhurt, idle and with no enemy. The lists
 * and records inside are made anew on every call, so two fighters do not share wounds or aim.
 */
import type { Bleed, Fighter } from '../types.ts';

/** Nothing bleeds. */
export const bleed = (): Bleed => ({ heavy: -1, medium: 0, light: 0, lightN: 0, drip: 0 });

/**
 * Whatever is left out falls back to an unarmed, right-handed soldier with a loaded weapon state.
 */
interface Options {
  weapon?: string | null;
  shield?: boolean;
  exp?: string;
  hand?: 'r' | 'l';
  loaded?: boolean;
}

/** What everybody carries who can fight, be hurt and fall. */
export const fighter = ({
  weapon = null,
  shield = false,
  exp = 'soldier',
  hand = 'r',
  loaded = true,
}: Options = {}): Fighter => ({
  life: 100,
  weapon,
  shield,
  exp,
  hand,
  act: null,
  guard: null,
  stun: 0,
  steer: [0, 0],
  lastDir: 0,
  down: null,
  hostile: null,
  aim: { eye: [0, 0, 0], yaw: 0, pitch: 0 },
  hitBy: null,
  hitTime: -100,
  bleed: bleed(),
  ko: 0,
  binding: null,
  mode: 'melee',
  loaded,
  hooked: 0,
  shieldLoad: 0,
  switching: 0,
  cool: 0,
  draw: null,
  reload: null,
  pulling: null,
});
