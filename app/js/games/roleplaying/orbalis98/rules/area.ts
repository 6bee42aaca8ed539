import { ringCells } from '#lib/cells.ts';
import { MODELS } from '../data/models.ts';
import { AREAS, NPCS, SCRIPTS } from '../story/index.ts';
import { recalc, rollSave } from './character.ts';
import { applyDamage } from './combat.ts';
import { makeCreature } from './creature.ts';
import type { Game } from './game.ts';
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
  if (def.onEnter && !isResumed) SCRIPTS[def.onEnter]?.(game, {});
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
      if (away >= least || !baseWalk(game, cx, cz) || game.doorAt(cx, cz) || isTaken(cx, cz)) continue;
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
  if (state.gone[spawn] || (condition && !condition.split(',').every((each) => game.cond(each)))) return;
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
      const isWanted = condition.split(',').every((each) => game.cond(each));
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

// ── Cells ──

export const inside = ({ area }: Game, x: number, z: number): boolean =>
  area !== null && x >= 0 && z >= 0 && x < area.w && z < area.h;
export const tileAt = (game: Game, x: number, z: number): string =>
  inside(game, x, z) ? game.area!.tiles[z * game.area!.w + x]! : '#';
export const baseWalk = (game: Game, x: number, z: number): boolean =>
  inside(game, x, z) && game.area!.walk[z * game.area!.w + x] === 1;
export const doorAt = (game: Game, x: number, z: number): Door | undefined =>
  inside(game, x, z) ? game.area!.doorIdx.get(z * game.area!.w + x) : undefined;
/** Ways lead through doors that open by themselves, and round mines that are known. */
export function pathWalk(game: Game, x: number, z: number): boolean {
  if (!baseWalk(game, x, z) || game.area!.mined.has(z * game.area!.w + x)) return false;
  const door = doorAt(game, x, z);
  return !door || door.open || !door.locked || hasKey(game, door);
}
export function solid(game: Game, x: number, z: number): boolean {
  if (!baseWalk(game, x, z)) return true;
  const door = doorAt(game, x, z);
  return door !== undefined && !door.open;
}
/** A short cut never leads past the edge of a door. */
export const solidForPath = (game: Game, x: number, z: number): boolean => doorAt(game, x, z) !== undefined;

export function los(game: Game, x: number, z: number, toX: number, toZ: number): boolean {
  const { area } = game;
  if (!area) return false;
  const count = Math.ceil(dist(x, z, toX, toZ) * 2.5);
  for (let at = 1; at < count; at++) {
    const [cx, cz] = [Math.floor(x + ((toX - x) * at) / count), Math.floor(z + ((toZ - z) * at) / count)];
    if (!inside(game, cx, cz) || area.opaque[cz * area.w + cx]) return false;
    const door = area.doorIdx.get(cz * area.w + cx);
    if (door && !door.open) return false;
  }
  return true;
}

// ── Doors ──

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
const hasKey = (game: Game, { keyItem }: Door): boolean => keyItem !== null && game.countItem(keyItem) > 0;

export function updateDoors(game: Game, dt: number): void {
  for (const door of game.doors) {
    if (door.open) {
      door.anim = Math.min(1, door.anim + 3 * dt);
      continue;
    }
    if (door.locked && !hasKey(game, door)) continue;
    const visitor = game.creatures.find(
      (c) =>
        !c.dead &&
        !c.static &&
        Math.abs(c.x - door.x - 0.5) < 1.35 &&
        Math.abs(c.z - door.z - 0.5) < 1.35 &&
        (c.path !== null || c.moving || c.faction === 'hostile') &&
        (!door.locked || c.faction === 'party'),
    );
    if (!visitor) continue;
    if (door.locked) useDoor(game, door);
    else openDoor(game, door);
  }
}

export function openDoor(game: Game, door: Door): void {
  if (door.open) return;
  Object.assign(door, { open: true, locked: false });
  game.areaState(game.area!.id).doors[door.key] = 'open';
  game.sfx('door');
}

export function useDoor(game: Game, door: Door): boolean {
  if (door.open) return true;
  if (door.locked) {
    const refuse = (text: string) => {
      game.addLog(text, refused);
      game.toast(text);
      game.sfx('locked');
      return false;
    };
    const check = lockCheck(game, door.lock, door.keyItem);
    const isInvited = door.req !== null && game.cond(door.req);
    if (!check.ok && !isInvited) {
      if (door.lock && !door.msg) return refuse(lockText(game, door.lock));
      return refuse(door.msg ?? 'Заперто.');
    }
    if (check.ok && check.how !== 'key' && door.lock) game.gainXp(door.lock * 4);
    game.sfx('unlock');
    if (door.alarm && check.how !== 'key') raiseAlarm(game);
  }
  openDoor(game, door);
  return true;
}

const lockText = (game: Game, lock: number): string =>
  `Заперто. Нужна Безопасность ${lock} (лучшая в отряде: ${game.bestSkill('sec') + 10}).`;

export function lockCheck(
  game: Game,
  lock: number,
  keyItem: string | null = null,
): { ok: boolean; how?: 'key' | 'skill' | 'spike'; need?: number } {
  if (keyItem && game.countItem(keyItem) > 0) return { ok: true, how: 'key' };
  if (!lock) return { ok: false, need: lock };
  const best = game.bestSkill('sec');
  if (best + 10 >= lock) return { ok: true, how: 'skill' };
  if (best + 15 >= lock && game.countItem('sec_spike') > 0) {
    game.removeItem('sec_spike', 1);
    return { ok: true, how: 'spike' };
  }
  return { ok: false, need: lock };
}

/** Once in a game. */
export function raiseAlarm(game: Game): void {
  if (game.flags.estate_alarm) return;
  game.flags.estate_alarm = true;
  const guards = game.creatures.filter(({ npcId, dead }) => npcId === 'skorr_guard_npc' && !dead);
  for (const guard of guards) Object.assign(guard, { faction: 'hostile', aggro: true, dlg: null });
  game.addLog('Тревога! Охрана Скорра атакует!', '#ff6060');
  game.toast('Тревога!');
  if (guards.length > 0) game.enterCombat();
}

// ── Things ──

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

export const corpseObject = ({ key, x, z, n, items, cr, model }: AreaState['corpses'][number]): Thing => ({
  type: 'corpse',
  key,
  x,
  z,
  tx: Math.floor(x),
  tz: Math.floor(z),
  def: { t: 'box' },
  n,
  items: items.map((one) => ({ ...one })),
  cr,
  model,
});

export function openContainer(game: Game, thing: Thing): boolean {
  const state = game.areaState(game.area!.id);
  const { req, dlg } = thing.def;
  if (req && dlg && !game.cond(req)) {
    game.startDialog(dlg, null);
    return false;
  }
  if (thing.locked) {
    const check = lockCheck(game, thing.lock ?? 0);
    if (!check.ok) {
      const text = lockText(game, thing.lock ?? 0);
      game.addLog(text, refused);
      game.toast(text);
      game.sfx('locked');
      return false;
    }
    thing.locked = false;
    state.doors[thing.key] = 'unlocked';
    game.gainXp((thing.lock ?? 0) * 4);
    game.sfx('unlock');
    if (thing.def.alarm) raiseAlarm(game);
  }
  // There is one of each thing that the story needs: whoever was given it does not find it here, too.
  thing.items = thing.items?.filter(({ id }) => !game.flags[`had_${id}`]) ?? [];
  game.loot = thing;
  game.setMode('loot');
  game.sfx('open');
  return true;
}

export function takeLoot(game: Game, index?: number): void {
  const { loot } = game;
  if (!loot) return;
  loot.items ??= [];
  if (index !== undefined && !loot.items[index]) return;
  const taken = index === undefined ? loot.items.splice(0) : loot.items.splice(index, 1);
  for (const { id, n } of taken) game.addItem(id, n, true);
  if (index === undefined && loot.cr) {
    game.addCredits(loot.cr);
    game.addLog(`Получено: ${loot.cr} кр.`, '#c0ffc0');
    loot.cr = 0;
  }
  keepLoot(game, loot);
}

/** What is left in a box or with the fallen stays as it is. */
function keepLoot(game: Game, loot: Thing): void {
  const state = game.areaState(game.area!.id);
  const isEmpty = loot.items!.length === 0 && !loot.cr;
  const left = { items: loot.items!.map((one) => ({ ...one })), cr: loot.cr ?? 0 };
  if (loot.type === 'corpse') {
    state.corpses = state.corpses.filter(({ key }) => key !== loot.key || !isEmpty);
    Object.assign(state.corpses.find(({ key }) => key === loot.key) ?? {}, left);
    if (isEmpty) game.objects = game.objects.filter((one) => one !== loot);
  } else if (isEmpty) {
    loot.looted = true;
    state.looted[loot.key] = true;
    delete state.left[loot.key];
  } else state.left[loot.key] = left;
}

export function closeLoot(game: Game): void {
  game.loot = null;
  if (game.mode === 'loot') game.setMode('play');
}

export function useExit(game: Game, exit: Thing): void {
  const { def } = exit;
  if (game.combat) {
    game.addLog('Нельзя уйти во время боя.', refused);
    game.toast('Нельзя уйти во время боя');
    return;
  }
  if (def.req && !def.req.split(',').every((each) => game.cond(each))) {
    game.addLog(def.msg ?? 'Проход закрыт.', refused);
    game.toast(def.msg ?? 'Проход закрыт');
    SCRIPTS[def.onBlocked ?? '']?.(game, { obj: exit });
    return;
  }
  if (def.setFlag) game.flags[def.setFlag] = true;
  if (def.script) {
    SCRIPTS[def.script]?.(game, { obj: exit });
    return;
  }
  game.sfx('door');
  game.travel(def.to!, def.at ?? 'a');
}

export function doTravel(game: Game): void {
  const { travelTo } = game;
  if (!travelTo) return;
  game.travelTo = null;
  if (game.dialog) game.closeDialog(true);
  for (const c of game.partyCreatures()) {
    if (c.dead) Object.assign(c, { dead: false, hp: 1, deadT: 0 });
    c.effects = c.effects.filter(({ id }) => id === 'battle_med' || id === 'stim');
  }
  loadArea(game, travelTo.area, travelTo.mark);
  if (game.mode !== 'ending' && game.mode !== 'gameover' && game.mode !== 'play') game.setMode('play');
}

// ── Mines ──

/** Who looks closely finds them before they are stepped on. */
export function updateThings(game: Game): void {
  const { leader } = game;
  if (!leader || game.mode !== 'play') return;
  const awareness = Math.max(game.bestSkill('awa'), game.bestSkill('dem')) + 10;
  for (const thing of [...game.objects]) {
    if (thing.type === 'mine' && thing.armed) {
      const nearest = Math.min(
        ...game.creatures
          .filter(({ dead, faction }) => !dead && faction === 'party')
          .map((c) => dist(c.x, c.z, thing.x, thing.z)),
      );
      if (!thing.found && nearest < 5 && awareness >= (thing.def.dc ?? 15)) {
        thing.found = true;
        game.area!.mined.add(thing.tz * game.area!.w + thing.tx);
        // Whoever was on the way there looks for another one.
        for (const c of game.partyCreatures()) {
          const end = c.path?.at(-1);
          if (end) game.pathTo(c, ...end, false);
        }
        game.addLog('Замечена мина.', '#ffe080');
        game.sfx('alert');
      }
      if (nearest < 0.55) detonateMine(game, thing);
    } else if (thing.type === 'trig' && !game.combat && dist(leader.x, leader.z, thing.x, thing.z) < 1.6) {
      if (thing.def.req && !thing.def.req.split(',').every((each) => game.cond(each))) continue;
      if (!thing.def.again) {
        game.areaState(game.area!.id).trig[thing.key] = true;
        game.objects = game.objects.filter((one) => one !== thing);
      }
      SCRIPTS[thing.def.script ?? '']?.(game, { obj: thing });
      if (thing.def.dlg) game.startDialog(thing.def.dlg, null);
      return;
    }
  }
}

function removeMine(game: Game, mine: Thing): void {
  mine.armed = false;
  game.areaState(game.area!.id).mines[mine.key] = 1;
  game.area!.mined.delete(mine.tz * game.area!.w + mine.tx);
  game.objects = game.objects.filter((one) => one !== mine);
}

export function disarmMine(game: Game, mine: Thing): void {
  if (!mine.found || !mine.armed) return;
  const best = game.bestSkill('dem') + 10;
  const dc = mine.def.dc ?? 15;
  if (best >= dc) {
    removeMine(game, mine);
    game.addLog('Мина обезврежена.', done);
    game.addItem('frag', 1, true);
    game.gainXp(dc * 5);
    game.sfx('unlock');
    return;
  }
  game.addLog(`Не удалось обезвредить мину (Взрывчатка ${best} из ${dc}).`, refused);
  if (best < dc - 5) detonateMine(game, mine);
}

export function detonateMine(game: Game, mine: Thing): void {
  if (!mine.armed) return;
  removeMine(game, mine);
  const { dc = 15, dmg = [3, 6] } = mine.def;
  explosion(game, mine, { dmg, dc });
}

interface Blast {
  dmg: readonly [dice: number, sides: number];
  /** Who saves himself from it takes half. */
  dc: number;
  by?: Creature;
}
/** How far it reaches whoever stands around. */
export const blastReach = 2.6;
export function explosion(game: Game, { x, z }: Pick<Thing, 'x' | 'z'>, { dmg, dc, by }: Blast): void {
  game.emit({ kind: 'fx', fx: 'explosion', x, z });
  game.sfx('explode');
  game.emit({ kind: 'shake', v: 0.6 });
  for (const c of game.creatures.filter((one) => !one.dead && dist(one.x, one.z, x, z) <= blastReach)) {
    const full = game.rng.roll(...dmg);
    const amount = rollSave(game.rng, c, 'ref', dc) ? Math.floor(full / 2) : full;
    applyDamage(game, c, { amount, ...(by && { by }) });
  }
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
