/*
 * Digs the levels of the dungeon, with one digger for each kind, by setting tiles on a level
 * handed in. The diggers write floor, pillars and pools and leave the rest as it was. Cathedral
 * and catacombs place rooms and `join` them, the caves grow first and are joined by their
 * connected regions, and hell digs one quarter and mirrors it. A later step overwrites an earlier
 * one, so the order matters. `regions` and `keepsWaysOpen` examine the ways without changing them.
 */
import { flood, ringCells } from '#lib/cells.ts';
import { type Level, type Room, type Tile, tile, WALKABLE } from './level.ts';
import type { RNG } from './random.ts';

/** Digs from the middle of one room to that of another, one way first, then the other. */
export function corridor(level: Level, a: Pick<Room, 'cx' | 'cy'>, b: Pick<Room, 'cx' | 'cy'>, rng: RNG, wide = false) {
  // The starting tile itself is not dug, so `a` should lie on open ground. From (5, 5) to (9, 12),
  // along first, 4 tiles are dug sideways and 7 down, the last of them at `b`. A wide corridor
  // also opens the tiles to the right and below.
  let [x, y] = [a.cx, a.cy];
  const dig = () => {
    level.set(x, y, tile.FLOOR);
    if (!wide) return;
    level.set(x + 1, y, tile.FLOOR);
    level.set(x, y + 1, tile.FLOOR);
  };
  const along = () => {
    while (x !== b.cx) {
      x += Math.sign(b.cx - x);
      dig();
    }
  };
  const down = () => {
    while (y !== b.cy) {
      y += Math.sign(b.cy - y);
      dig();
    }
  };
  const ways = rng.chance(0.5) ? [along, down] : [down, along];
  for (const walk of ways) walk();
}

/**
 * An even size has no middle tile, so the one just past the centre is taken: x 10 with w 8 gives
 * cx 14, while w 5 gives 12.
 */
export const room = (x: number, y: number, w: number, h: number): Room => ({
  x,
  y,
  w,
  h,
  cx: x + Math.floor(w / 2),
  cy: y + Math.floor(h / 2),
});

export function fill(level: Level, { x, y, w, h }: Pick<Room, 'x' | 'y' | 'w' | 'h'>, kind: Tile = tile.FLOOR): void {
  for (let row = y; row < y + h; row++) for (let column = x; column < x + w; column++) level.set(column, row, kind);
}

/** Joins every room to the nearest one that is joined already, and a few more. */
function join(level: Level, rooms: readonly Room[], rng: RNG, wideShare: number, more: number): void {
  // Grows a tree from the first room: each turn compares every pair of a joined and an unjoined
  // room, and the closest pair gets a corridor, until none is left over. On a tie the pair found
  // first stays.
  const joined = [rooms[0]!];
  const left = rooms.slice(1);
  const away = (a: Room, b: Room) => Math.abs(a.cx - b.cx) + Math.abs(a.cy - b.cy);
  while (left.length > 0) {
    let best: [number, Room, Room] | undefined;
    for (const from of joined)
      for (const to of left) if (!best || away(from, to) < best[0]) best = [away(from, to), from, to];
    corridor(level, best![1], best![2], rng, rng.chance(wideShare));
    joined.push(best![2]);
    left.splice(left.indexOf(best![2]), 1);
  }
  // Extra corridors make rings, so that there is more than one way round. Index 0 is the closest
  // room and is passed over; the choice falls among the next ones.
  for (let count = 0; count < more; count++) {
    const from = rng.pick(rooms);
    const near = rooms.filter((to) => to !== from).sort((a, b) => away(from, a) - away(from, b));
    corridor(level, from, near[rng.int(1, Math.min(3, near.length - 1))]!, rng, rng.chance(wideShare));
  }
}

/** Broad halls around a nave with two rows of pillars. */
function digCathedral(level: Level, rng: RNG): void {
  const { w, h, rooms } = level;
  const nave = room(Math.floor(w / 2) - 4, Math.floor(h / 2) - 8, 9, 17);
  rooms.push(nave);
  const [columns, rows] = [4, 4];
  const [cellW, cellH] = [Math.floor((w - 2) / columns), Math.floor((h - 2) / rows)];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      if ((column === 1 || column === 2) && (row === 1 || row === 2)) continue; // There stands the nave.
      // The room is smaller than its cell and its offset depends on its size, so it stays inside,
      // with solid tiles between it and the rooms of neighbouring cells.
      const [roomW, roomH] = [rng.int(5, cellW - 2), rng.int(5, cellH - 2)];
      const x = 1 + column * cellW + rng.int(1, cellW - roomW - 1);
      const y = 1 + row * cellH + rng.int(1, cellH - roomH - 1);
      rooms.push(room(x, y, roomW, roomH));
    }
  }
  for (const one of rooms) fill(level, one);
  join(level, rooms, rng, 0.45, 4);
  // Set after the corridors, which would dig them away. In the nave of 9 by 17 they stand at
  // offsets 2 and 6 across and 2, 5, 8, 11 and 14 down, which keeps the middle aisle open.
  for (let y = nave.y + 2; y < nave.y + nave.h - 1; y += 3)
    for (const x of [nave.x + 2, nave.x + nave.w - 3]) level.set(x, y, tile.PILLAR);
}

/** Many small vaults, narrow ways between them, and niches that lead nowhere. */
function digCatacombs(level: Level, rng: RNG): void {
  const { w, h, rooms } = level;
  // The tries are limited, as a crowded level may not hold 26 rooms; then there are fewer.
  for (let attempt = 0; attempt < 260 && rooms.length < 26; attempt++) {
    const [roomW, roomH] = [rng.int(3, 7), rng.int(3, 7)];
    const one = room(rng.int(2, w - roomW - 3), rng.int(2, h - roomH - 3), roomW, roomH);
    // Asks for two tiles between rooms: beside a room on x 2 to 4, the next may start at 7. To be
    // apart on one axis is enough.
    const isApart = (other: Room) =>
      one.x > other.x + other.w + 1 ||
      other.x > one.x + one.w + 1 ||
      one.y > other.y + other.h + 1 ||
      other.y > one.y + one.h + 1;
    if (rooms.every(isApart)) rooms.push(one);
  }
  for (const one of rooms) fill(level, one);
  join(level, rooms, rng, 0, 9);
}

/** Hollows that water has made: no right angle, no door, here and there a pool. */
function digCaves(level: Level, rng: RNG): void {
  const { w, h } = level;
  let cells = Uint8Array.from({ length: w * h }, () => (rng.chance(0.56) ? 1 : 0));
  // The two outermost tiles on each side count as solid, which keeps the caves closed at the
  // border.
  const isOpen = (x: number, y: number) => x > 1 && y > 1 && x < w - 2 && y < h - 2 && cells[y * w + x] === 1;
  for (let round = 0; round < 5; round++) {
    // `cells` is replaced after `map` has finished, so a whole round reads the old state. An open
    // cell stays open with 4 open ones around it, a closed one opens with 5, and the noise smooths
    // into hollows.
    cells = cells.map((_, at) => {
      const [x, y] = [at % w, Math.floor(at / w)];
      let open = 0;
      for (const [dx, dy] of ringCells(1)) if (isOpen(x + dx, y + dy)) open++;
      return (isOpen(x, y) ? open >= 4 : open >= 5) ? 1 : 0;
    });
  }
  cells.forEach((cell, at) => {
    // A cell in the margin may hold 1 as well, so `isOpen` is asked again before digging.
    if (cell && isOpen(at % w, Math.floor(at / w))) level.set(at % w, Math.floor(at / w), tile.FLOOR);
  });
  // Hollows that lie apart are joined, from the largest on.
  const hollows = regions(level).filter((region) => region.length > 14);
  // Hollows of 14 tiles or fewer are not joined. The middle is taken from the region's own list of
  // tiles, so a corridor starts on open ground, where an average might fall into rock. These rooms
  // serve the joining and do not enter `level.rooms`.
  const middles = hollows.map((region) => {
    const at = region[Math.floor(region.length / 2)]!;
    return room(at % w, Math.floor(at / w), 1, 1);
  });
  if (middles.length > 1) join(level, middles, rng, 1, 0);
  for (let pool = 0; pool < 9; pool++) {
    const [x, y] = [rng.int(4, w - 5), rng.int(4, h - 5)];
    const size = rng.int(1, 2);
    // A pool needs floor one tile beyond its square on all sides, so one can walk round it and no
    // way is cut.
    let isWide = true;
    for (let row = y - size - 1; row <= y + size + 1; row++)
      for (let column = x - size - 1; column <= x + size + 1; column++)
        isWide &&= level.get(column, row) === tile.FLOOR;
    if (!isWide) continue;
    // The 0.3 rounds the shape: size 1 gives a cross of 5 tiles, as a corner at 1.41 lies beyond
    // 1.3, and size 2 gives 21 tiles of 25.
    for (let row = y - size; row <= y + size; row++)
      for (let column = x - size; column <= x + size; column++)
        if (Math.hypot(column - x, row - y) <= size + 0.3) level.set(column, row, tile.POOL);
  }
}

/** Everything is there four times, around a place with a moat: hell likes order. */
function digHell(level: Level, rng: RNG): void {
  const { w, h, rooms } = level;
  const [halfW, halfH] = [Math.floor(w / 2), Math.floor(h / 2)];
  // Sets a tile and its reflections in both axes. On an even width, column `halfW - 1` is
  // reflected to `halfW`, so a line along the axis becomes two tiles wide.
  const mirror = (x: number, y: number, kind: Tile) => {
    for (const column of [x, w - 1 - x]) for (const row of [y, h - 1 - y]) level.set(column, row, kind);
  };
  const corner: Room[] = [];
  // Looks for up to four halls whose middles are more than 8 steps apart; after 60 tries it goes
  // on with those it has.
  for (let attempt = 0; attempt < 60 && corner.length < 4; attempt++) {
    const one = room(rng.int(2, halfW - 9), rng.int(2, halfH - 9), rng.int(5, 8), rng.int(5, 8));
    if (corner.every((other) => Math.abs(one.cx - other.cx) + Math.abs(one.cy - other.cy) > 8)) corner.push(one);
  }
  const block = (x: number, y: number, toX: number, toY: number) => {
    for (let row = Math.min(y, toY); row <= Math.max(y, toY); row++)
      for (let column = Math.min(x, toX); column <= Math.max(x, toX); column++) mirror(column, row, tile.FLOOR);
  };
  for (const { x, y, w: width, h: height, cx, cy } of corner) {
    block(x, y, x + width - 1, y + height - 1);
    // Two straight ways from every hall to the axes.
    block(cx, cy, halfW - 1, cy + 1);
    block(cx, cy, cx + 1, halfH - 1);
    if (width > 6 && height > 6) mirror(cx, cy, tile.PILLAR);
  }
  // These two lines run along the axes towards the centre. The ways from the halls end on them,
  // which ties the four quarters together.
  block(2, halfH - 1, halfW - 1, halfH - 1);
  block(halfW - 1, 2, halfW - 1, halfH - 1);
  const reach = 7;
  for (let y = halfH - reach; y < halfH; y++) {
    for (let x = halfW - reach; x < halfW; x++) {
      // Distance from the centre by the longer axis: 1 to 4 is the place itself, 5 and 6 the moat,
      // 7 the rim. The two rows and columns nearest the axes stay floor and make the bridges.
      const away = Math.max(halfW - x, halfH - y);
      const isBridge = x >= halfW - 2 || y >= halfH - 2;
      mirror(x, y, (away === 5 || away === 6) && !isBridge ? tile.POOL : tile.FLOOR);
    }
  }
  rooms.push(room(halfW - 4, halfH - 4, 8, 8));
  // A reflected hall starts where the last column of the first one lands: with w 40, a hall on x 4
  // to 9 comes back at 40 - 4 - 6 = 30.
  for (const one of corner)
    for (const x of [one.x, w - one.x - one.w])
      for (const y of [one.y, h - one.y - one.h]) rooms.push(room(x, y, one.w, one.h));
}

export const digs = { cathedral: digCathedral, catacombs: digCatacombs, caves: digCaves, hell: digHell };

/** The connected parts of a level, the largest first. */
export function regions(level: Level): number[][] {
  const { w, h, tiles } = level;
  const known = new Uint8Array(w * h);
  const found: number[][] = [];
  for (let start = 0; start < tiles.length; start++) {
    if (known[start] || !WALKABLE.has(tiles[start] as Tile)) continue;
    // Reaches the whole region at once and marks it below, so later starts inside it are skipped
    // and a tile stands in one list alone.
    const steps = flood([{ x: start % w, y: Math.floor(start / w) }], (x, y) => WALKABLE.has(level.get(x, y)), {
      width: w,
      height: h,
    });
    const region: number[] = [];
    steps.forEach((count, at) => {
      // A negative count means the flood did not get there.
      if (count < 0) return;
      known[at] = 1;
      region.push(at);
    });
    found.push(region);
  }
  return found.sort((a, b) => b.length - a.length);
}

const ring = [
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
  [-1, -1],
] as const;

/** Whether all ways stay open when something solid stands there: the tiles around it hang together without it. */
export function keepsWaysOpen(level: Level, x: number, y: number): boolean {
  if (level.blocked(x, y)) return false;
  const isFree = ring.map(([dx, dy]) => !level.blocked(x + dx, y + dy));
  if (isFree.every(Boolean)) return true;
  // A door needs its threshold.
  if (ring.some(([dx, dy]) => [tile.DOOR, tile.DOOR_OPEN, tile.UP, tile.DOWN].includes(level.get(x + dx, y + dy) as 2)))
    return false;
  // At least one tile around is blocked by now. Starting right after it keeps a free run from
  // being split where the ring closes.
  const gap = isFree.indexOf(false);
  let parts = 0;
  let hasSide = false;
  for (let step = 1; step <= 8; step++) {
    const at = (gap + step) % 8;
    // Even places in `ring` are the four sides, odd ones the corners. A free run of a corner alone
    // does not touch this tile by a side and is not counted.
    if (isFree[at]) hasSide ||= at % 2 === 0;
    else {
      if (hasSide) parts++;
      hasSide = false;
    }
  }
  // With a wall to the north alone there is one run, and the answer is yes. In a passage from west
  // to east there are two, and something solid would cut it. No run at all is a no as well.
  return parts === 1;
}
