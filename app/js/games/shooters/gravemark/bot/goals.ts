import type { Game } from '../rules/game.ts';
import { MF } from '../rules/measures.ts';
import type { Deed, Line, Thing } from '../rules/records.ts';
import { AMMO } from '../rules/weapons/table.ts';
import { CELL, type Grid } from './grid.ts';

export interface Goal {
  name: string;
  cell: number;
  /** A line to press, once there. */
  press?: Line;
  /** The higher, the longer a way it is worth. */
  worth: number;
}

/** What leaves the level comes last, the secret way after the usual one. */
const farewell = ([kind]: Deed): number => (kind === 'exit' ? 100_000 : kind === 'secretexit' ? 200_000 : 0);

/** Whether somebody in this state would pick a thing up. */
function isWanted({ player }: Game, { type, flags }: Thing): boolean {
  if (!(flags & MF.SPECIAL)) return false;
  if (type === 'bandage' || type === 'medikit') return player.health < 75;
  if (type === 'vest') return player.armor < 50;
  const ammo = {
    clip: 'bullets',
    bulletbox: 'bullets',
    shells: 'shells',
    shellbox: 'shells',
    rocketone: 'rockets',
    rocketbox: 'rockets',
    cells: 'cells',
    cellbox: 'cells',
  } as const;
  const kind = ammo[type as 'clip'];
  if (kind) return player.ammo[kind] <= player.maxammo[kind] - AMMO[kind].clip;
  if (type === 'armour') return player.armor < 150;
  if (type === 'shotgun' && player.weapons.shotgun) return player.ammo.shells < 40;
  if (type === 'chaingun' && player.weapons.chaingun) return player.ammo.bullets < 150;
  return true;
}

/** How long a way a thing is worth. Where the dead get up again, one takes what one needs and goes. */
function worthOf({ player, sk }: Game, { type }: Thing): number {
  if (type.endsWith('key')) return 400;
  if (/kit|band/.test(type) && player.health < 45) return 500;
  if (!sk.respawn) return 150;
  if (/gun|rifle|launcher|armour|samovar|backpack|icon/.test(type) || type === 'ssg') return 300;
  if (/kit|band|vest/.test(type)) return 100;
  const isShort = player.ammo.shells < 20 && player.ammo.bullets < 100;
  return isShort && /shell|clip|bullet|cell/.test(type) ? 150 : -100;
}

/** The cells from which somebody can press a line. */
function* beforeLine({ L }: Game, grid: Grid, line: Line): Generator<number> {
  const { x1, y1, x2, y2, dx, dy, front, back } = line;
  const length = Math.hypot(dx, dy);
  const rise = back < 0 ? 1 : L.sectors[back]!.floor - L.sectors[front]!.floor; // One presses from below.
  for (const side of rise > 0 ? [1] : rise < 0 ? [-1] : [1, -1]) {
    for (const away of [17, 33, 44]) {
      const x = (x1 + x2) / 2 + (side * dy * away) / length;
      const y = (y1 + y2) / 2 - (side * dx * away) / length;
      yield grid.cellAt(x, y);
    }
  }
}

/** Whether a teleporter leads where one can walk anyway. */
function isKnown({ mobjs, L }: Game, grid: Grid, tag: string): boolean {
  const landing = mobjs.find(({ type, sector }) => type === 'landing' && L.sectors[sector]!.tag === tag);
  return !landing || grid.costs[grid.cellAt(landing.x, landing.y)]! >= 0;
}

/** Everything that is worth a way from here, as far as it can be reached. */
export function goalsOf(game: Game, grid: Grid, given: ReadonlySet<string>): Goal[] {
  const goals: Goal[] = [];
  const add = (name: string, cell: number, worth: number, press?: Line) => {
    if (grid.costs[cell]! >= 0 && grid.cells[cell] && !given.has(name)) goals.push({ name, cell, press, worth });
  };
  const { L, mobjs, sk } = game;
  const hurries = sk.respawn;
  for (const thing of mobjs) {
    if (thing.removed || !isWanted(game, thing)) continue;
    add(`${thing.type} ${thing.id}`, grid.cellAt(thing.x, thing.y), worthOf(game, thing));
  }
  for (const line of L.lines) {
    const { special } = line;
    if (!special || special.hand !== undefined) continue;
    const last = Math.max(0, ...special.deeds.map(farewell));
    const worth = last ? (hurries ? 100_000 - last / 2 : -last) : special.repeat ? -5000 : 0;
    const gate = special.deeds.find(([kind]) => kind === 'teleport');
    if (gate && isKnown(game, grid, String(gate[1]))) continue;
    if (special.on !== 'walk') {
      for (const cell of beforeLine(game, grid, line)) add(`press ${line.index}`, cell, worth, line);
    } else {
      const { x1, y1, dx, dy } = line;
      for (const side of [1, -1]) {
        const length = Math.hypot(dx, dy);
        const cell = grid.cellAt(
          x1 + dx / 2 + (side * dy * CELL) / 2 / length,
          y1 + dy / 2 - (side * dx * CELL) / 2 / length,
        );
        add(`${gate ? 'gate' : 'cross'} ${special.id} ${side}`, cell, worth - 100);
      }
    }
  }
  const isSecret = new Set(L.sectors.filter(({ secret }) => secret));
  if (isSecret.size > 0 && !hurries) {
    grid.cells.forEach((sectors, cell) => {
      if (grid.costs[cell]! < 0 || !sectors?.every((sector) => isSecret.has(sector))) return;
      add(`secret ${sectors[0]!.index}`, cell, 200);
    });
  }
  return goals;
}
