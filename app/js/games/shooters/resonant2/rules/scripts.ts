// What chapters are told with: conditions and steps are records that begin with a name from one of these tables, so
// that a saved game can go on with them and a test can tell which of them no chapter uses.
import type { Line } from '#kits/games/words.ts';
import { killNpc } from './damage.ts';
import type { Game } from './game.ts';
import { type Vec, vec } from './math.ts';
import { makeProp } from './phys.ts';
import type { Script } from './records.ts';
import type { ItemType, PropType, WeaponId } from './tables.ts';
import type { weathers } from './weathers.ts';

type Fun = (...args: never[]) => unknown;
type After<F extends Fun, Skipped extends unknown[]> = F extends (...args: [...Skipped, ...infer Rest]) => unknown
  ? Rest
  : never;

const within = ({ x, z }: { x: number; z: number }, x1: number, z1: number, x2: number, z2: number) =>
  x >= x1 && x <= x2 && z >= z1 && z <= z2;

export const conditions = {
  start: (_game: Game): boolean => true,
  /** The player stands in a rectangle. */
  in: ({ player }: Game, x1: number, z1: number, x2: number, z2: number): boolean => within(player.pos, x1, z1, x2, z2),
  above: ({ player }: Game, y: number): boolean => player.pos.y >= y,
  flag: (game: Game, name: string, least = 1): boolean => game.flag(name) >= least,
  button: (game: Game, id: string): boolean => game.flag(`button:${id}`) > 0,
  item: (game: Game, name: string): boolean => game.flag(`item:${name}`) > 0,
  weapon: ({ player }: Game, id: WeaponId): boolean => player.weapons[id] === true,
  /** Nobody of that name is left, and somebody was there. */
  clear: (game: Game, tag: string): boolean => {
    const known = game.npcsOf(tag);
    return (known.length > 0 || game.flag(`dead:${tag}`) > 0) && known.every(({ alive, tipped }) => !alive || tipped);
  },
  /** So many things of a name lie in a rectangle. */
  thing: (game: Game, tag: string, x1: number, z1: number, x2: number, z2: number, least = 1): boolean =>
    game.props.filter(
      (prop) => !prop.dead && (prop.tag === tag || prop.type === tag) && within(prop.pos, x1, z1, x2, z2),
    ).length >= least,
  broken: (game: Game, tag: string, least = 1): boolean => game.flag(`broken:${tag}`) >= least,
  /** At least so many kilograms rest there; those that float above a height do not count. */
  weight: (game: Game, x1: number, z1: number, x2: number, z2: number, least: number, under = 1e9): boolean => {
    const isThere = (pos: Vec) => within(pos, x1, z1, x2, z2) && pos.y < under;
    const props = game.props.filter((prop) => !prop.dead && !prop.held && isThere(prop.pos));
    const own = isThere(game.player.pos) ? 85 : 0;
    return own + props.reduce((sum, { mass }) => sum + mass, 0) >= least;
  },
  open: ({ doors }: Game, name: string): boolean =>
    doors.some(({ id, tag, open }) => (id === name || tag === name) && open),
  /** Something rests there whose top is so high. */
  tower: (game: Game, x1: number, z1: number, x2: number, z2: number, height: number): boolean =>
    game.props.some(
      ({ dead, held, frozen, sleeping, stillT, box, pos }) =>
        !dead && !held && !frozen && (sleeping || stillT > 0.3) && box.y2 >= height && within(pos, x1, z1, x2, z2),
    ),
  loud: (game: Game, least: number): boolean => game.loud >= least,
  /** Nobody has heard the player for so many seconds. */
  hush: (game: Game, seconds: number): boolean => game.time - game.flag('heard') >= seconds,
  /** So many fires of that name have been lit. */
  lit: (game: Game, name: string, least = 1): boolean => game.flag(`lit:${name}`) >= least,
  drives: ({ player }: Game): boolean => player.vehicle !== undefined,
};
type Conditions = typeof conditions;
type Simple = { [K in keyof Conditions]: readonly [K, ...After<Conditions[K], [Game]>] }[keyof Conditions];
export type Condition = Simple | readonly ['all' | 'any', ...Condition[]] | readonly ['not', Condition];

export function holds(game: Game, condition: Condition): boolean {
  const [name, ...rest] = condition as readonly [string, ...unknown[]];
  if (name === 'all') return (rest as Condition[]).every((one) => holds(game, one));
  if (name === 'any') return (rest as Condition[]).some((one) => holds(game, one));
  if (name === 'not') return !holds(game, rest[0] as Condition);
  return (conditions[name as keyof Conditions] as (game: Game, ...rest: unknown[]) => boolean)(game, ...rest);
}

/** A step that answers `false` holds the script there; a number is seconds to wait. */
export const steps = {
  wait: (_game: Game, _script: Script, seconds: number): number => seconds,
  until: (game: Game, _script: Script, when: Condition): false | undefined => (holds(game, when) ? undefined : false),
  /** Somebody says something, and the next step waits until it is said. */
  say: (game: Game, _script: Script, speaker: string, text: Line, time = 3.2): number => {
    game.say(speaker, text, time);
    return time;
  },
  goal: (game: Game, _script: Script, text: Line): void => {
    game.goal = text;
    game.emit({ type: 'goal', text });
  },
  hint: (game: Game, _script: Script, text: Line, time = 5): void => game.emit({ type: 'hint', text, time }),
  open: (game: Game, _script: Script, name: string): void => game.doorCmd(name, 'open'),
  close: (game: Game, _script: Script, name: string): void => game.doorCmd(name, 'close'),
  lock: (game: Game, _script: Script, name: string): void => game.doorCmd(name, 'lock'),
  unlock: (game: Game, _script: Script, name: string): void => game.doorCmd(name, 'unlock'),
  flag: (game: Game, _script: Script, name: string, value = 1): void => {
    game.flags[name] = value;
  },
  count: (game: Game, _script: Script, name: string, by = 1): void => {
    game.flags[name] = game.flag(name) + by;
  },
  group: (game: Game, _script: Script, name: string): void => game.spawnGroup(name),
  /** A troop ship brings the group along a path and sets it down at one of its points. */
  drop: (game: Game, _script: Script, path: string, group: string, at: number): void => {
    const first = game.world.paths[path]![0]!;
    const ship = game.spawnNpc('dropship', first.x, first.z, { y: first.y ?? 20, dropGroup: group, dropAt: at });
    ship.script = { kind: 'path', path, index: 0 };
  },
  prop: (game: Game, _script: Script, type: PropType, x: number, y: number, z: number, tag: string): void => {
    makeProp(game, type, x, y, z, { tag }).sleeping = false;
  },
  item: (game: Game, _script: Script, type: ItemType, x: number, z: number): void => void game.spawnItem(type, x, z),
  /** What shoots is empty: the night was damp. */
  wet: ({ player }: Game, _script: Script): void => {
    player.ammo = {};
    player.clip = {};
  },
  /** Everything but the grip is taken away. */
  seize: (game: Game, _script: Script): void => {
    game.player.weapons = { gravgun: true };
    game.player.cur = 'gravgun';
    game.player.ammo = {};
    game.emit({ type: 'weapon', id: 'gravgun' });
  },
  /** Those of a name turn to the player, wherever they are. */
  hunt: (game: Game, _script: Script, tag: string): void => {
    for (const npc of game.npcsOf(tag))
      Object.assign(npc, {
        sleep: false,
        passive: false,
        state: 'combat',
        enemy: game.player,
        lastSeenT: game.time,
        lastSeenPos: { ...game.player.pos },
      });
  },
  walk: (game: Game, _script: Script, tag: string, x: number, z: number, run = false): void => {
    for (const npc of game.npcsOf(tag))
      Object.assign(npc, {
        script: { kind: 'goto', x, y: null, z, run, stays: true },
        hold: undefined,
        way: undefined,
      });
  },
  follow: (game: Game, _script: Script, tag: string, follows = true): void => {
    for (const npc of game.npcsOf(tag)) Object.assign(npc, { follow: follows, hold: undefined, script: undefined });
  },
  /** Those who waited or slept take part. */
  wake: (game: Game, _script: Script, tag: string): void => {
    for (const npc of game.npcsOf(tag)) Object.assign(npc, { passive: false, sleep: false });
  },
  remove: (game: Game, _script: Script, tag: string): void => {
    game.npcs = game.npcs.filter((npc) => npc.tag !== tag && npc.id !== tag);
    for (const prop of game.propsOf(tag)) prop.dead = true;
  },
  kill: (game: Game, _script: Script, tag: string): void => {
    for (const npc of game.npcsOf(tag)) killNpc(game, npc, { type: 'energy' });
  },
  hazard: (game: Game, _script: Script, id: string, on: boolean): void => {
    for (const hazard of game.hazards) if (hazard.id === id) hazard.on = on;
  },
  press: (game: Game, _script: Script, id: string, locked: boolean): void => {
    for (const button of game.buttons) if (button.id === id) Object.assign(button, { locked, pressed: false });
  },
  /** Water of one letter of the map moves to a level, so many metres a second. */
  water: (game: Game, _script: Script, ch: string, level: number, pace = 0.12): false | undefined => {
    const now = game.world.legend[ch]!.wl;
    const by = pace * game.dt;
    if (Math.abs(now - level) <= by) {
      game.world.setWater(ch, level);
      return undefined;
    }
    game.world.setWater(ch, now + Math.sign(level - now) * by);
    return false;
  },
  /** Another sky: it grows light, or a storm comes. */
  weather: (game: Game, _script: Script, name: keyof typeof weathers): void => game.setWeather(name),
  shake: (game: Game, _script: Script, amount: number, dur: number): void => game.emit({ type: 'shake', amount, dur }),
  flash: (game: Game, _script: Script, r: number, g: number, b: number, dur = 0.5): void =>
    game.emit({ type: 'flash', col: [r, g, b], dur }),
  sound: (game: Game, _script: Script, name: string, x?: number, z?: number): void =>
    game.sound(name, x === undefined ? undefined : vec(x, 1.5, z ?? 0)),
  music: (game: Game, _script: Script, title: string): void => game.emit({ type: 'music', title }),
  save: (game: Game, _script: Script): void => game.emit({ type: 'save' }),
  super: (game: Game, _script: Script): void => {
    game.player.superGG = true;
  },
  next: (game: Game, _script: Script): void => {
    game.over = 'next';
    game.emit({ type: 'next' });
  },
  credits: (game: Game, _script: Script): void => {
    game.over = 'credits';
    game.emit({ type: 'credits' });
  },
};
type Steps = typeof steps;
export type Step = { [K in keyof Steps]: readonly [K, ...After<Steps[K], [Game, Script]>] }[keyof Steps];

export function runScripts(game: Game, dt: number): void {
  for (const script of game.scripts) {
    if (!script.enabled) continue;
    if (!script.running) {
      if (script.fired || !holds(game, script.def.when)) continue;
      Object.assign(script, { running: true, pc: 0, wait: 0, fired: !script.def.repeat });
    }
    runScript(game, script, dt);
  }
}

export function runScript(game: Game, script: Script, dt: number): void {
  if (script.wait > 0) {
    script.wait -= dt;
    if (script.wait > 0) return;
  }
  for (let count = 0; count < 60; count++) {
    const step = script.def.steps[script.pc];
    if (!step) {
      script.running = false;
      return;
    }
    const answer = execStep(game, script, step);
    if (answer === false) return;
    script.pc++;
    if (typeof answer === 'number' && answer > 0) {
      script.wait = answer;
      return;
    }
  }
}

export function execStep(game: Game, script: Script, [name, ...rest]: Step): unknown {
  return (steps[name] as (game: Game, script: Script, ...rest: unknown[]) => unknown)(game, script, ...rest);
}
