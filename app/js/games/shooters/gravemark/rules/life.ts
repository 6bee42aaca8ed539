import { pointSector } from '../levels/build.ts';
import type { Game } from './game.ts';
import { MF, NODIR } from './measures.ts';
import { fileThing } from './near.ts';
import type { Thing } from './records.ts';
import { thingType } from './things.ts';

/** More steps without duration than this, and a thing stays where it is: two that lead to each other never end. */
const LONGEST_CHAIN = 64;
const hurried = new Set(['see', 'missile', 'melee']);

/** Puts a thing into the world; without a height, it stands on the floor or hangs from the ceiling. */
export function spawn(game: Game, type: string, x: number, y: number, z?: number, angle = 0): Thing {
  const info = thingType(type);
  const index = pointSector(game.L, x, y);
  const sector = game.L.sectors[index]!;
  const state = info.st.spawn![0]!;
  const height = z ?? (info.flags & MF.HANGING ? sector.ceil - info.height : sector.floor);
  const thing: Thing = {
    id: game.nextId++,
    type,
    info,
    x,
    y,
    z: height,
    px: x,
    py: y,
    pz: height,
    angle,
    momx: 0,
    momy: 0,
    momz: 0,
    radius: info.radius,
    height: info.height,
    flags: info.flags,
    health: info.health,
    floorz: sector.floor,
    ceilingz: sector.ceil,
    sector: index,
    state,
    frame: state.frame,
    bright: state.bright,
    tics: state.tics,
    movedir: NODIR,
    movecount: 0,
    reactiontime: 8,
    threshold: 0,
    removed: false,
    column: Number.NaN,
    row: Number.NaN,
  };
  game.mobjs.push(thing);
  fileThing(game, thing);
  return thing;
}

export function remove(game: Game, thing: Thing): void {
  thing.removed = true;
  fileThing(game, thing);
}

/** Enters a state and those that follow it at once; false when the thing was removed on the way. */
export function setState(game: Game, thing: Thing, label: string, index = 0): boolean {
  for (let chain = 0; chain < LONGEST_CHAIN; chain++) {
    const state = thing.info.st[label]?.[index];
    if (!state) {
      remove(game, thing);
      return false;
    }
    thing.state = state;
    thing.frame = state.frame;
    thing.bright = state.bright;
    thing.tics = state.tics;
    if (game.sk.fast && hurried.has(label) && thing.tics > 1 && thing.info.speed) thing.tics >>= 1;
    if (state.action) {
      action(game, thing, state.action);
      if (thing.removed) return false;
      if (thing.state !== state) return true;
    }
    if (thing.tics !== 0) return true;
    if (!state.next) {
      remove(game, thing);
      return false;
    }
    ({ label, index } = state.next);
  }
  return true;
}

export function action(game: Game, thing: Thing, name: string): void {
  const act = game.actions[name];
  if (!act) throw new Error(`No action is called ${name}`);
  act(game, thing);
}

export function spawnBlood(game: Game, x: number, y: number, z: number, hurt: number): void {
  const blood = spawn(game, 'blood', x, y, z + game.rng.sub() / 64);
  blood.flags &= ~MF.NOGRAVITY;
  blood.momz = 2;
  blood.tics = Math.max(1, blood.tics - (game.rng.P() & 3));
  if (hurt < 9) blood.frame = 'B';
}
