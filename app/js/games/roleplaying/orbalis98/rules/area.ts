import { ringCells } from '#lib/cells.ts';
import { MODELS } from '../data/models.ts';
import { AREAS, NPCS } from '../story/index.ts';
import { recalc } from './character.ts';
import { cond } from './conditions.ts';
import { makeCreature } from './creature.ts';
import type { Game } from './game.ts';
import { baseWalk, doorAt, inside } from './ground.ts';
import { corpseObject } from './harm.ts';
import { remarkOn } from './remarks.ts';
import { tileOf } from './tiles.ts';
import type { Area, AreaDef, AreaState, Creature, Door, DoorMark, ObjectDef, Place, Thing } from './types.ts';
import { dist } from './ways.ts';

const refused = '#ffb0b0';
const done = '#a0ffa0';

export const emptyState = (): AreaState => ({
  doors: {},
  looted: {},
  left: {},
  mines: {},
  trig: {},
  corpses: [],
  gone: {},
});

const rowsOf = ({ map }: AreaDef): string[] => {
  const rows = map.split('\n').filter((row) => row.trim());
  const width = Math.max(...rows.map(({ length }) => length));
  // Where the map ends, a railing stands.
  const isEdge = (x: number, z: number) => x === 0 || z === 0 || x === width - 1 || z === rows.length - 1;
  return rows.map((row, z) =>
    [...row.padEnd(width, '#')].map((sign, x) => (isEdge(x, z) && /[.,:;="]/.test(sign) ? '/' : sign)).join(''),
  );
};
const definition = (id: string): AreaDef => {
  const def = AREAS[id];
  if (!def) throw new Error(`area ${id}`);
  return def;
};

/** The cell of a mark, in this area or another one. */
export function findMark(game: Game, sign: string, def: AreaDef | undefined = game.area?.def): Place | null {
  if (!def) return null;
  const rows = rowsOf(def);
  for (const [z, row] of rows.entries()) {
    const x = row.indexOf(sign);
    if (x >= 0) return [x, z];
  }
  return null;
}

// ── Coming into an area ──

/** At a mark, or at the very place where a saved game goes on. */
export function loadArea(game: Game, id: string, mark: string | Place): void {
  keepSeen(game);
  const def = definition(id);
  const rows = rowsOf(def);
  const [w, h] = [rows[0]!.length, rows.length];
  const area: Area = {
    id,
    def,
    w,
    h,
    tiles: [],
    walk: new Uint8Array(w * h),
    opaque: new Uint8Array(w * h),
    explored: new Uint8Array(w * h),
    doorIdx: new Map(),
    mined: new Set(),
  };
  const state = game.areaState(id);
  const party = game.partyCreatures();
  Object.assign(game, { area, creatures: [...party], objects: [], doors: [], strikes: [], combat: false });
  const marked: (() => void)[] = [];
  rows.forEach((row, z) => {
    [...row].forEach((sign, x) => {
      const at = z * w + x;
      const entry = def.marks[sign];
      const isMark = entry || (/[\p{L}\d]/u.test(sign) && sign !== 'T');
      const tile = isMark ? (entry?.on ?? floorBeside(rows, x, z) ?? def.floor ?? '.') : sign;
      area.tiles[at] = tile;
      const { walk, opaque } = tileOf(tile);
      area.walk[at] = Number(walk);
      area.opaque[at] = Number(opaque ?? false);
      if (entry?.door) addDoor(game, x, z, entry.door, state);
      if (entry?.obj) pushObject(game, [x, z], entry.obj, `${x},${z}`, state);
      if (entry?.npc) marked.push(() => placeNpc(game, entry.npc!, x, z, state));
      if (entry?.bench) marked.push(() => spawnBench(game, sign));
    });
  });
  unpackSeen(area, state.seen);
  for (const corpse of state.corpses) game.objects.push(corpseObject(corpse));
  const isResumed = typeof mark !== 'string';
  const [x, z] = isResumed
    ? [Math.floor(mark[0]), Math.floor(mark[1])]
    : (findMark(game, mark, def) ?? nearestFloor(area));
  party.forEach((c, at) => {
    const free = nearestFree(game, x + (at % 2 ? 1 : 0), z + (at > 1 ? 1 : 0)) ?? [x, z];
    Object.assign(c, { x: free[0] + 0.5, z: free[1] + 0.5, path: null, target: null, attacking: false, queue: [] });
    Object.assign(c, { interact: null, aggro: false });
  });
  for (const place of marked) place();
  revealAround(game);
  game.emit({ kind: 'area' });
  if (!isResumed) remarkOn(game);
  if (!isResumed) game.script(def.onEnter);
}

/** What one stands on goes on under whoever stands there. */
export const floorBeside = (rows: readonly (string | readonly string[])[], x: number, z: number): string | undefined =>
  [rows[z]?.[x - 1], rows[z]?.[x + 1], rows[z - 1]?.[x], rows[z + 1]?.[x]].find(
    (sign) => sign && /[.,:=;"]/.test(sign),
  );

const nearestFloor = (area: Area): Place => {
  const at = area.walk.indexOf(1);
  return [at % area.w, Math.floor(at / area.w)];
};

/** The nearest walkable cell without a creature in it. */
function nearestFree(game: Game, x: number, z: number): Place | null {
  const isTaken = (cx: number, cz: number) =>
    game.creatures.some((c) => !c.dead && Math.floor(c.x) === cx && Math.floor(c.z) === cz);
  for (let ring = 0; ring <= 3; ring++) {
    let best: Place | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (const [dx, dz] of ringCells(ring)) {
      const [cx, cz] = [x + dx, z + dz];
      const away = dx * dx + dz * dz;
      if (away >= least || !baseWalk(game, cx, cz) || doorAt(game, cx, cz) || isTaken(cx, cz)) continue;
      [best, least] = [[cx, cz], away];
    }
    if (best) return best;
  }
  return null;
}

export function makeNpc(_: Game, id: string): Creature {
  const entry = NPCS[id];
  if (!entry) throw new Error(`npc ${id}`);
  const c = makeCreature(entry.tpl ?? 'npc_human', {
    faction: entry.faction ?? 'neutral',
    name: entry.n,
    ...(entry.level && { level: entry.level }),
    ...(entry.model && { model: { ...MODELS[entry.model]!, ...entry.look } }),
  });
  Object.assign(c, {
    npcId: id,
    dlg: entry.dlg ?? null,
    bark: entry.bark ?? null,
    wander: entry.wander ?? 0,
    sight: entry.sight ?? (entry.faction === 'hostile' ? c.sight : 0),
    group: entry.g ?? null,
    faceAng: entry.face ?? null,
    immortal: entry.immortal ?? false,
    caged: entry.caged ?? false,
    static: entry.static ?? false,
  });
  if (entry.hp) {
    c.hpBonus += entry.hp;
    recalc(c);
    c.hp = c.maxHp;
  }
  return c;
}

function placeNpc(game: Game, id: string, x: number, z: number, state: AreaState): void {
  const spawn = `${id}@${x},${z}`;
  const condition = NPCS[id]?.if;
  if (state.gone[spawn] || (condition && !condition.split(',').every((each) => cond(game, each)))) return;
  const c = makeNpc(game, id);
  const ang = c.faceAng ?? 0;
  Object.assign(c, { x: x + 0.5, z: z + 0.5, home: [x + 0.5, z + 0.5], spawn, ang });
  game.creatures.push(c);
}

/** After the story has gone on, people come and go. */
export function refreshPeople(game: Game): void {
  const { area } = game;
  if (!area || game.combat) return;
  const state = game.areaState(area.id);
  rowsOf(area.def).forEach((row, z) => {
    [...row].forEach((sign, x) => {
      const id = area.def.marks[sign]?.npc;
      const condition = id && NPCS[id]?.if;
      if (!condition) return;
      const here = game.creatures.find((c) => c.spawn === `${id}@${x},${z}`);
      const isWanted = condition.split(',').every((each) => cond(game, each));
      if (here && !isWanted && !here.dead) game.removeCreature(here);
      else if (!here && isWanted) placeNpc(game, id, x, z, state);
    });
  });
  const mark = Object.entries(area.def.marks).find(([, { bench }]) => bench)?.[0];
  if (mark) {
    game.creatures = game.creatures.filter(({ benchOf }) => !benchOf);
    spawnBench(game, mark);
  }
}

/** Companions who wait sit here, three to a row. */
export function spawnBench(game: Game, sign: string): void {
  const place = findMark(game, sign);
  if (!place) return;
  const waiting = Object.entries(game.roster).filter(([pid]) => pid !== 'player' && !game.active.includes(pid));
  waiting.forEach(([pid, member], at) => {
    const c = makeCreature(member.tpl, { faction: 'neutral', name: member.name, model: member.model });
    Object.assign(c, { equip: { ...member.equip }, benchOf: pid, static: true, ang: Math.PI / 2, dlg: pid });
    const free = nearestFree(game, place[0] + (at % 3) - 1, place[1] + Math.floor(at / 3));
    if (free) Object.assign(c, { x: free[0] + 0.5, z: free[1] + 0.5 });
    game.creatures.push(c);
  });
}

// ── What was seen ──

export function revealAround(game: Game): void {
  const { area, leader } = game;
  if (!area || !leader) return;
  const [x, z] = [Math.floor(leader.x), Math.floor(leader.z)];
  for (let dz = -9; dz <= 9; dz++) {
    for (let dx = -9; dx <= 9; dx++) {
      if (dx * dx + dz * dz <= 81 && inside(game, x + dx, z + dz)) area.explored[(z + dz) * area.w + x + dx] = 1;
    }
  }
}
/** Four cells to a sign. */
export function keepSeen(game: Game): void {
  const { area } = game;
  if (!area) return;
  let text = '';
  for (let at = 0; at < area.explored.length; at += 4) {
    let bits = 0;
    for (let bit = 0; bit < 4; bit++) bits |= (area.explored[at + bit] ?? 0) << bit;
    text += bits.toString(16);
  }
  game.areaState(area.id).seen = text;
}
function unpackSeen(area: Area, text = ''): void {
  [...text].forEach((sign, at) => {
    const bits = Number.parseInt(sign, 16) || 0;
    for (let bit = 0; bit < 4 && at * 4 + bit < area.explored.length; bit++)
      area.explored[at * 4 + bit] = (bits >> bit) & 1;
  });
}

// ── Doors and things ──

export function addDoor(game: Game, x: number, z: number, mark: DoorMark, state: AreaState): void {
  const area = game.area!;
  const key = `${x},${z}`;
  const saved = state.doors[key];
  const door: Door = {
    type: 'door',
    x,
    z,
    key,
    open: saved === 'open',
    locked: !saved && Boolean(mark.lock || mark.key || mark.req),
    lock: mark.lock ?? 0,
    keyItem: mark.key ?? null,
    req: mark.req ?? null,
    msg: mark.msg ?? null,
    n: mark.n ?? 'Дверь',
    alarm: mark.alarm ?? false,
    anim: saved === 'open' ? 1 : 0,
  };
  game.doors.push(door);
  area.doorIdx.set(z * area.w + x, door);
  area.walk[z * area.w + x] = 1;
}

const defaultNames = { box: 'Контейнер', exit: 'Выход', mine: 'Мина', trig: '', sign: 'Табличка' };

export function pushObject(game: Game, [tx, tz]: Place, def: ObjectDef, key: string, state: AreaState): void {
  const thing: Thing = { type: def.t, key, x: tx + 0.5, z: tz + 0.5, tx, tz, def, n: def.n ?? defaultNames[def.t] };
  if (def.t === 'mine') {
    if (state.mines[key]) return;
    Object.assign(thing, { armed: true, found: false });
  }
  if (def.t === 'trig' && state.trig[key]) return;
  // Nobody walks through a box or a sign.
  if (def.t === 'box' || def.t === 'sign') game.area!.walk[tz * game.area!.w + tx] = 0;
  if (def.t === 'box') {
    const looted = Boolean(state.looted[key]);
    const left = state.left[key];
    const full = { items: (def.loot ?? []).map(([id, n]) => ({ id, n })), cr: def.cr ?? 0 };
    const inside = looted
      ? { items: [], cr: 0 }
      : left
        ? { items: left.items.map((one) => ({ ...one })), cr: left.cr }
        : full;
    Object.assign(thing, {
      looted,
      lock: def.lock ?? 0,
      locked: Boolean(def.lock) && !state.doors[key],
      model: def.model ?? 'locker',
      ...inside,
    });
  }
  game.objects.push(thing);
}

// ── Rest ──

export const canRest = (game: Game): boolean => {
  const { leader } = game;
  return (
    !game.combat &&
    leader !== null &&
    !game.creatures.some((c) => !c.dead && c.faction === 'hostile' && dist(c.x, c.z, leader.x, leader.z) < 9)
  );
};

export function rest(game: Game, force = false): boolean {
  if (!force && !canRest(game)) {
    game.addLog('Нельзя отдыхать: рядом враги.', refused);
    return false;
  }
  for (const c of Object.values(game.roster)) {
    Object.assign(c, { dead: false, deadT: 0, hp: c.maxHp, fp: c.maxFp });
    c.effects = c.effects.filter(({ id }) => id !== 'plague' && id !== 'stun' && id !== 'knockdown');
  }
  game.addLog('Отряд отдохнул. Здоровье и Сила восстановлены.', done);
  game.sfx('rest');
  return true;
}
