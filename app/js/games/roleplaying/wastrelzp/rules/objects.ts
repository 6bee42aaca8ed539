/*
 * Moves things between the player's pockets, boxes, bodies and the ground, and handles what the
 * player looks at, uses or unlocks. The item table decides the course: stackable things share an
 * entry, others get one each, and currency taken is paid out as talon. What befell an object is
 * noted in game.flags under its id, which lets rummage and openLock give their reward only once.
 * Taking from an object counts as theft if ownerPresent finds somebody of the owner's faction.
 */
import { item } from '../tables/items.ts';
import type { Actor } from './actor.ts';
import { ahead } from './core.ts';
import { witnessCrime } from './factions.ts';
import type { Game } from './game.ts';
import { actorRay, giveXP } from './harm.ts';
import type { Entry, Triple3, WorldObject } from './records.ts';

/**
 * Merges stackables into one entry and otherwise pushes n entries of one. cond matters only for
 * things that don't stack and falls back to 0.6. An entry marked sold is never added to.
 */
export function addToInv(inv: Entry[], id: string, n = 1, cond?: number): void {
  const def = item(id);
  if (!def || n <= 0) return;
  if (def.stack) {
    const entry = inv.find((one) => one.id === id && !one.sold);
    if (entry) entry.n += n;
    else inv.push({ id, n });
    return;
  }
  for (let count = 0; count < n; count++) inv.push({ id, n: 1, cond: cond ?? 0.6, ...(def.mag && { loaded: 0 }) });
}

export const sizeOf = ({ size, T }: WorldObject): readonly [number, number, number] => size ?? T.size;

/**
 * Picks the object best in line with a ray. The direction must have length 1, since the dot
 * product serves as the distance along it. Each object is treated as an upright cylinder round its
 * box, with a radius of at least 0.35 and some margin for poor aim.
 */
export function objectAt(game: Game, [ox, oy, oz]: Triple3, [dx, dy, dz]: Triple3, maxD = 2.6) {
  let best: { ob: WorldObject; t: number; score: number } | undefined;
  for (const ob of game.cell.objects) {
    if (ob.hidden || ob.taken) continue;
    const [w, h, d] = sizeOf(ob);
    const radius = Math.max(0.35, Math.hypot(w, d) / 2);
    const [cx, cy, cz] = [ob.x - ox, ob.y + h / 2 - oy, ob.z - oz];
    const t = cx * dx + cy * dy + cz * dz;
    if (t < 0 || t > maxD + radius) continue;
    const across = Math.hypot(cx - dx * t, cz - dz * t);
    if (across > radius + 0.15 || Math.abs(cy - dy * t) > h / 2 + 0.35) continue;
    // Straying from the line costs double: an object at 1.4 dead ahead scores 1.4 and beats one at
    // 1 that lies 0.3 aside, which scores 1.6.
    const score = t + 2 * across;
    if (!best || score < best.score) best = { ob, t, score };
  }
  return best;
}

/** What the player looks at within reach. */
export function lookTarget(
  game: Game,
  origin: Triple3,
  dir: Triple3,
): { actor: Actor; t: number } | { obj: WorldObject; t: number } | undefined {
  const wall = game.cell.cw.raycast(origin, dir, 3.2);
  // The extra 0.4 keeps things in reach whose middle lies just behind the face of the wall.
  const limit = wall ? wall.t + 0.4 : 3.2;
  const body = actorRay(game, origin, dir, Math.min(limit, 3.4), game.player) ?? fallenAt(game, origin, dir, limit);
  const object = objectAt(game, origin, dir, Math.min(limit, 2.8));
  // A body wins even when slightly farther off: at 2.0 it beats an object at 1.8, since 2.0 is
  // below 2.1.
  if (body && (!object || body.t < object.t + 0.3)) return { actor: body.a, t: body.t };
  return object && { obj: object.ob, t: object.t };
}

/** Those who lie on the ground have their pockets there. */
function fallenAt(game: Game, [ox, oy, oz]: Triple3, [dx, dy, dz]: Triple3, limit: number) {
  for (const a of game.cell.actors) {
    // Emptied bodies no longer catch the eye. Of several in line, the first in the cell's list is
    // answered, not the nearest.
    if (!a.dead || a.hidden || a.inv.length === 0) continue;
    const [cx, cy, cz] = [a.x - ox, a.y + 0.2 - oy, a.z - oz];
    const t = cx * dx + cy * dy + cz * dz;
    if (t > 0 && t < limit && Math.hypot(cx - dx * t, cy - dy * t, cz - dz * t) < 0.7) return { a, t };
  }
  return undefined;
}

/**
 * Being alive in the same cell is enough: distance and sight don't count, and companions don't
 * stand up for their faction.
 */
export function ownerPresent(game: Game, { owner }: WorldObject): boolean {
  return !!owner && game.cell.actors.some((actor) => !actor.dead && !actor.companion && actor.faction === owner);
}

interface Box {
  inv?: Entry[];
  id: string;
  owner?: string;
}

/** A box is opened: whoever has an eye for it finds more than others. */
export function rummage({ player, flags }: Game, { id, inv = [] }: Box): void {
  // Works once a box, and not after something was taken from it. The flag is set even if no money
  // lies inside, so money put in later isn't doubled.
  if (!player.sheet.has('magpie') || flags[`looted_${id}`] || flags[`rummaged_${id}`]) return;
  flags[`rummaged_${id}`] = true;
  for (const entry of inv) if (item(entry.id)?.currency) entry.n *= 2;
}

export function takeFromObject(game: Game, object: WorldObject | Actor, entry: Entry, n = entry.n): number {
  const { player } = game;
  const k = Math.min(n, entry.n);
  const def = item(entry.id);
  if (!def || k <= 0) return 0;
  if (def.currency) player.give('talon', k);
  else if (def.stack) player.give(entry.id, k);
  else
    player.inv.push({
      id: entry.id,
      n: 1,
      cond: entry.cond ?? 1,
      ...(entry.loaded !== undefined && { loaded: entry.loaded }),
    });
  entry.n -= k;
  // Having removeEntry tells an actor from a plain object. Taking from an actor sets no looted
  // flag, raises no theft and doesn't call onTake.
  if ('removeEntry' in object) {
    if (entry.n <= 0) object.removeEntry(entry);
  } else {
    if (entry.n <= 0) object.inv = object.inv?.filter((one) => one !== entry) ?? [];
    game.flags[`looted_${object.id}`] = true;
    if (ownerPresent(game, object)) witnessCrime(game, object, 'theft');
    game.onTake?.(entry.id, k, object);
  }
  game.ev.emit('take', { id: entry.id, n: k });
  return k;
}

export function putToObject(game: Game, object: Box, entry: Entry, n = entry.n): number {
  const { player } = game;
  const k = Math.min(n, entry.n);
  const def = item(entry.id);
  if (!def) return 0;
  if (def.quest) {
    game.msg('Это нельзя выложить.', 'warn');
    return 0;
  }
  object.inv ??= [];
  if (def.stack) {
    addToInv(object.inv, entry.id, k);
    player.take(entry.id, k);
  } else {
    // A copy goes in, keeping condition and load, and then the player's own entry is removed.
    // Apparel is worked out again because the thing may have been worn.
    object.inv.push({ ...entry, n: 1 });
    player.removeEntry(entry);
    player.applyApparel();
  }
  return k;
}

export function pickupItem(game: Game, object: WorldObject): void {
  const def = item(object.item ?? '');
  if (!def) return;
  const { player } = game;
  if (ownerPresent(game, object)) witnessCrime(game, object, 'theft');
  const n = object.n ?? 1;
  if (def.currency) player.give('talon', n);
  else if (def.stack) player.give(def.id, n);
  else player.inv.push({ id: def.id, n: 1, cond: object.cond ?? 1, ...(def.mag && { loaded: object.loaded ?? 0 }) });
  // objectAt passes over the object from now on, though it stays in the cell's list.
  object.taken = true;
  game.flags[`taken_${object.id}`] = true;
  game.msg(def.currency ? `Талоны: ${n} — взято.` : `${def.name}${n > 1 ? ` (${n})` : ''} — взято.`, 'item');
  game.ev.emit('take', { id: def.id, n });
  game.onTake?.(def.id, n, object);
  object.onTake?.(game, object);
}

export function dropItem(game: Game, entry: Entry, n = entry.n): void {
  const def = item(entry.id);
  if (!def) return;
  if (def.quest) {
    game.msg('Это лучше не выбрасывать.', 'warn');
    return;
  }
  const { player, cell } = game;
  const k = Math.min(n, entry.n);
  const [dx, dz] = ahead(player.yaw);
  const [x, z] = [player.x + dx * 0.8, player.z + dz * 0.8];
  const ob = game.addObject(cell, {
    id: `drop_${game.seed}_${Math.round(game.realT * 1000)}_${cell.objects.length}`,
    type: 'item',
    x,
    z,
    dropped: true,
    y: cell.cw.groundAt(x, z, player.y),
    yaw: player.yaw,
    item: entry.id,
    n: def.stack ? k : 1,
    ...(entry.cond !== undefined && { cond: entry.cond }),
    ...(entry.loaded !== undefined && { loaded: entry.loaded }),
  });
  if (def.stack) player.take(entry.id, k);
  else player.removeEntry(entry);
  player.applyApparel();
  game.ev.emit('drop', { ob });
}

/** Eats, drinks, reads or puts on. Answers what to say when nothing comes of it. */
export function useItem(game: Game, entry: Entry): string | null {
  const { player } = game;
  const def = item(entry.id);
  if (!def) return 'Непонятная вещь.';
  if (def.cat === 'weapon' || def.slot) {
    const slot = def.slot ?? 'weapon';
    // Using the same entry again takes it off. Nothing is used up on this branch.
    player.equip[slot] = player.equip[slot] === entry ? undefined : entry;
    player.applyApparel();
    player.refreshMax();
    return null;
  }
  if (def.teaches) {
    const { points } = player.sheet;
    points[def.teaches] = (points[def.teaches] ?? 0) + 4;
    player.removeEntry(entry);
    game.msg(`Прочитано: ${def.name}. Навык вырос.`, 'level');
    return null;
  }
  if (!def.heal && !def.food && !def.drink && !def.cleanse && !def.effect)
    return 'С этим ничего не сделаешь. Разве что продать.';
  const { sheet } = player;
  const isFood = !!def.food || !!def.drink;
  // With medicine 50 and medic, a heal of 30 becomes 30 × 1.2 × 1.33, about 48. For food, survival
  // 50 gives 1.25, and cook together with galyaCook multiplies that by 2.6.
  const skill = isFood ? 1 + sheet.skill('survival') / 200 : 0.8 + sheet.skill('medicine') / 125;
  const more =
    (isFood && sheet.has('cook') ? 2 : 1) *
    (isFood && sheet.has('galyaCook') ? 1.3 : 1) *
    (!isFood && sheet.has('medic') ? 1.33 : 1);
  // Healing and cleansing only fill pools here, which stepHealing pays out over time. Negative
  // rads in the table count as cleansing.
  player.healOver += (def.heal ?? 0) * skill * more;
  player.radOver += (def.cleanse ?? 0) + Math.max(0, -(def.rads ?? 0));
  // Held at 999, one below the 1000 at which stepPlayerState kills, so a meal alone doesn't reach
  // the deadly mark.
  if ((def.rads ?? 0) > 0) player.rads = Math.min(999, player.rads + def.rads!);
  // A need of 0 is fully met: food of 10 takes 40 off.
  game.needs.food = Math.max(0, game.needs.food - (def.food ?? 0) * 4);
  game.needs.water = Math.max(0, game.needs.water - (def.drink ?? 0) * 4);
  if (def.effect) player.addEffect(def.id, { ...def.effect.mods }, def.effect.t);
  if (def.id === 'aptechka') player.healLimbs(false);
  player.take(def.id, 1);
  game.ev.emit('use', { id: def.id });
  return null;
}

/** The stuck door of flat 3 gives way to oil, to hands that know doors, and to a shoulder. */
function stuckDoor({ player, flags }: Game): string | undefined {
  // Tried in this order, so the door is broken and flagged only when neither oil nor repair 35
  // will do. Without an answer it stays shut.
  if (flags.oil) return 'Масло сделало дело. Дверь открылась и извинилась.';
  if (player.sheet.skill('repair') >= 35) return 'Петля стояла вверх ногами. Переставили, дверь удивилась.';
  if (player.sheet.stat('str') < 6) return undefined;
  flags.doorBroken = true;
  return 'Плечо против косяка. Плечо болит, косяка нет.';
}

/** One door of the town is not locked; it only believes so. */
export const isStuck = ({ id }: { id: string }): boolean => id === 'door_kv3';

/** Whether a lock opens: by its key, or by skill, which learns from it. */
export function openLock(game: Game, object: WorldObject): boolean {
  const { lock, key, id } = object;
  const { player, flags } = game;
  // An opened lock leaves here, before any message or reward, so its experience is given once.
  if (!lock || flags[`unlocked_${id}`]) return true;
  const skill = player.sheet.skill('lockpick');
  const sticks = isStuck(object);
  // A stuck door asks stuckDoor alone; neither key nor lockpick helps there.
  const why = sticks
    ? stuckDoor(game)
    : key && player.has(key)
      ? 'Ключ подошёл. Приятно, когда тебя ждали.'
      : skill >= lock
        ? 'Замок вздохнул и открылся.'
        : undefined;
  if (!why) {
    game.msg(
      sticks
        ? 'Заело. Дверь просит масла, «Ремонта» 35 или плеча на шесть.'
        : `Замок смотрит на вас свысока. Нужны «Замки» ${lock}, у вас ${skill}.`,
      'warn',
    );
    return false;
  }
  flags[`unlocked_${id}`] = true;
  game.msg(why);
  // A lock of 50 gives 17, and from 90 up the cap of 30 holds. A key earns as much as skill does.
  giveXP(game, Math.min(30, Math.round(lock / 3)), 'замок');
  return true;
}
/** Opens a grating, so that one can walk through it. */
export function openBars(game: Game, object: WorldObject): void {
  object.open = 1;
  if (object.solidRef) object.solidRef.disabled = true;
  // Without this the grid would keep cells judged while the bars were solid, and ways would go on
  // avoiding them.
  game.navOf(game.cell).forget(object.x, object.z);
}
