import type { Place } from '#lib/cells.ts';
import type { Dice } from '#lib/dice.ts';
import { LINKS } from '../../tables/links.ts';
import { fbm } from '../core.ts';
import type { Area, Theme } from '../types.ts';
import { floodFrom, TER, WK, walkable } from './area.ts';
import {
  add,
  carvePath,
  clear,
  finishOutdoorOrDungeon,
  floors,
  furnish,
  hasRoom,
  populate,
  protect,
  settleBoss,
  wallsAround,
} from './build.ts';

interface Room extends Place {
  /** Half the width and half the height. */
  across: number;
  down: number;
}

interface Plan {
  rooms: number;
  least: number;
  most: number;
  corridor: number;
  loops: number;
  packs: number;
}
const plans: Partial<Record<Theme, Plan>> = {
  cave: { rooms: 11, least: 3, most: 6, corridor: 3, loops: 3, packs: 12 },
  brick: { rooms: 10, least: 3, most: 5, corridor: 2.2, loops: 1, packs: 11 },
  monastery: { rooms: 12, least: 4, most: 7, corridor: 3, loops: 4, packs: 17 },
  jail: { rooms: 16, least: 2, most: 4, corridor: 2.2, loops: 3, packs: 14 },
  catacomb: { rooms: 13, least: 3, most: 6, corridor: 2.6, loops: 2, packs: 15 },
};

export function dungeon(area: Area, rng: Dice): void {
  const plan = plans[area.def.theme]!;
  const rooms = area.id === 'lair' ? hall(area) : layOut(area, rng, plan);
  for (const room of rooms) dig(area, rng, room);
  connect(area, rng, rooms, plan);
  const first = rooms[0]!;
  area.entries.start = { x: first.x, y: first.y };
  area.dist = floodFrom(area, first.x, first.y);
  const steps = (room: Room) => area.dist[area.i(Math.floor(room.x), Math.floor(room.y))]!;
  const byDistance = rooms.slice(1).sort((a, b) => steps(b) - steps(a));
  const needed: Place[] = rooms.map(({ x, y }) => ({ x, y }));

  for (const { to, by } of LINKS[area.id]) {
    const isDown = by === 'stairs_down';
    const room = isDown ? byDistance.shift()! : first;
    stairs(area, room, to, by === 'gate' ? 'gate' : isDown ? 'stairs_down' : 'stairs_up');
  }
  area.entries.start = Object.values(area.entries).find((entry) => entry !== area.entries.start) ?? area.entries.start!;
  const special = byDistance.shift();
  if (area.id === 'monastery' && special) {
    add(area, 'brakkum', special.x, special.y, { v: 0 });
    protect(area, special, 1);
  }
  if (area.def.wp) {
    const room = byDistance[Math.floor(byDistance.length / 2)]!;
    add(area, 'wp', room.x, room.y);
    protect(area, room, 2);
  }
  for (const room of rooms) if (room.across >= 4 && room.down >= 4 && rng.chance(0.6)) pillars(area, room);
  finishOutdoorOrDungeon(
    area,
    needed.filter((point) => point !== special || area.id !== 'monastery'),
  );
  wallsAround(area);
  braziers(area, rng, rooms);
  furnish(
    area,
    rng,
    area.id === 'lair' ? { chests: 1, clusters: 2, shrines: 0 } : { chests: 4, clusters: 9, shrines: 1 },
  );
  populate(area, rng, area.id === 'lair' ? 4 : plan.packs);
  inhabit(area, rng, special ?? rooms[rooms.length - 1]!);
}

function layOut(area: Area, rng: Dice, { rooms: wanted, least, most }: Plan): Room[] {
  const rooms: Room[] = [];
  for (let tries = 0; tries < 900 && rooms.length < wanted; tries++) {
    const [across, down] = [rng.int(least, most), rng.int(least, most)];
    const x = rng.int(across + 2, area.w - across - 3) + 0.5;
    const y = rng.int(down + 2, area.h - down - 3) + 0.5;
    const isApart = rooms.every(
      (room) => Math.abs(room.x - x) > room.across + across + 2 || Math.abs(room.y - y) > room.down + down + 2,
    );
    if (isApart) rooms.push({ x, y, across, down });
  }
  return rooms;
}

/** A passage, an antechamber, and the hall where somebody sits. */
const hall = (area: Area): Room[] => [
  { x: area.w / 2 + 0.5, y: area.h - 5.5, across: 4, down: 3 },
  { x: area.w / 2 + 0.5, y: area.h - 16.5, across: 6, down: 3 },
  { x: area.w / 2 + 0.5, y: 13.5, across: 12, down: 9 },
];

function dig(area: Area, rng: Dice, { x, y, across, down }: Room): void {
  const isCave = area.def.theme === 'cave';
  const seed = rng.int(1, 1e6);
  const ground = floors[area.def.theme];
  for (let row = Math.floor(y - down); row <= y + down; row++)
    for (let column = Math.floor(x - across); column <= x + across; column++) {
      const away = Math.hypot((column + 0.5 - x) / across, (row + 0.5 - y) / down);
      const isWithin = !isCave || away < 0.75 + fbm(column * 0.3, row * 0.3, seed, 2) * 0.7;
      if (isWithin && column > 0 && row > 0 && column < area.w - 1 && row < area.h - 1)
        clear(area, column, row, ground);
    }
}

/** Each room is joined to the nearest one that already is; a few loops spare the ways back. */
function connect(area: Area, rng: Dice, rooms: readonly Room[], { corridor, loops }: Plan): void {
  const joined = [rooms[0]!];
  const waiting = rooms.slice(1);
  const away = (one: Room, other: Room) => Math.abs(one.x - other.x) + Math.abs(one.y - other.y);
  const nearestTo = (room: Room) => joined.reduce((best, one) => (away(one, room) < away(best, room) ? one : best));
  while (waiting.length) {
    waiting.sort((a, b) => away(a, nearestTo(a)) - away(b, nearestTo(b)));
    const next = waiting.shift()!;
    bend(area, rng, next, nearestTo(next), corridor);
    joined.push(next);
  }
  if (area.id === 'lair') return;
  for (let left = loops; left > 0; left--) {
    const room = rng.pick(rooms);
    const others = rooms.filter((other) => other !== room && away(other, room) < 26);
    if (others.length) bend(area, rng, room, rng.pick(others), corridor);
  }
}
function bend(area: Area, rng: Dice, from: Room, to: Room, width: number): void {
  const ground = floors[area.def.theme];
  const corner = rng.chance(0.5) ? { x: to.x, y: from.y } : { x: from.x, y: to.y };
  carvePath(area, from, corner, width, ground);
  carvePath(area, corner, to, width, ground);
}

/** Stairs and gates lie in a niche of the far wall, so that nobody walks over them on his way. */
function stairs(area: Area, room: Room, to: Area['id'], type: 'stairs_up' | 'stairs_down' | 'gate'): void {
  const { x, y } = niche(area, room) ?? { x: Math.floor(room.x - 1), y: Math.floor(room.y - 1) };
  clear(area, x, y, floors[area.def.theme]);
  add(area, type, x + 0.5, y + 0.5, { to, v: 0 });
  area.exits.push({ zone: [area.i(x, y)], to });
  const entry = { x: x + 0.5, y: y + 2.5 };
  clear(area, x, y + 1, floors[area.def.theme]);
  clear(area, x, y + 2, floors[area.def.theme]);
  area.entries[`from:${to}`] = entry;
  protect(area, entry, 3);
}

function niche(area: Area, room: Room): { x: number; y: number } | undefined {
  const middle = Math.floor(room.x);
  for (let aside = 0; aside <= room.across; aside++)
    for (const x of [middle - aside, middle + aside]) {
      let y = Math.floor(room.y);
      while (walkable(area, x, y)) y--;
      const isClosed = [-1, 0, 1].every((dx) => !walkable(area, x + dx, y) && !walkable(area, x + dx, y - 1));
      const isWide = [-1, 0, 1].every((dx) => walkable(area, x + dx, y + 1) && walkable(area, x + dx, y + 2));
      if (y > 1 && isClosed && isWide && room.y - y <= room.down + 3) return { x, y };
    }
  return undefined;
}

/** Bowls of fire in two corners of the larger rooms. */
function braziers(area: Area, rng: Dice, rooms: readonly Room[]): void {
  for (const { x, y, across, down } of rooms) {
    if (across < 3 || down < 3 || rng.chance(0.35)) continue;
    for (const side of [-1, 1]) {
      const [column, row] = [Math.floor(x + side * (across - 1)), Math.floor(y - down + 1)];
      if (!area.prot[area.i(column, row)] && hasRoom(area, column, row)) add(area, 'tripod', column + 0.5, row + 0.5);
    }
  }
}

function pillars(area: Area, { x, y, across, down }: Room): void {
  for (const dx of [-1, 1])
    for (const dy of [-1, 1]) {
      const [column, row] = [Math.floor(x + dx * (across - 2)), Math.floor(y + dy * (down - 2))];
      const cell = area.i(column, row);
      if (area.prot[cell] || !walkable(area, column, row)) continue;
      area.walk[cell] = 0;
      area.fly[cell] = 0;
      area.wall[cell] = WK.pillar;
    }
}

/** Whoever waits at the end. */
function inhabit(area: Area, rng: Dice, room: Room): void {
  const at = { x: room.x + 1, y: room.y + 1 };
  if (area.id === 'den') {
    settleBoss(area, rng, at, 'fiscal', 4);
    // The last one stands behind a stone and pretends to be one.
    area.packs.push({ x: at.x + 2, y: at.y - 1, mon: 'crag', n: 1 });
  } else if (area.id === 'cellar') settleBoss(area, rng, at, 'countess', 4);
  else if (area.id === 'monastery') {
    settleBoss(area, rng, at, 'warden', 2);
    area.packs.push({ ...at, mon: 'monk', n: 6 }, { ...at, mon: 'bellman', n: 2 });
  } else if (area.id === 'lair') {
    const [x, y] = [Math.floor(area.w / 2) + 0.5, 6.5];
    add(area, 'bonethrone', x, y);
    area.packs = area.packs.filter((pack) => pack.y > 24);
    settleBoss(area, rng, { x, y: y + 4 }, 'scathera', 0);
    const gateway = { x, y: area.h - 17.5 };
    area.packs.push({ ...gateway, mon: 'hornling', n: 4, lead: 'champion' }, { ...gateway, mon: 'hissing', n: 2 });
    for (let row = Math.floor(y); row < 22; row++)
      if (walkable(area, Math.floor(x), row)) area.ter[area.i(Math.floor(x), row)] = TER.carpet;
  }
}
