/*
 * Divides the map into zones and gives them their ground, borders, fields and shore, all written
 * into the shared Generator. The steps build on each other: growZones fills g.zone, neighbourPairs
 * reads it to mark g.border, and cellsOfZones gathers each zone's cells. paintZones needs all
 * three, and fieldPatches and shoreLine then work on the painted map. Grounds and border kinds are
 * drawn once and remembered in g, so later questions get the same answer.
 */
import { clouds } from '#lib/noise.ts';
import * as MapData from '../../rules/map-data.ts';
import { FIELDS, TERRAIN_INDEX } from '../../tables/grounds.ts';
import { around, type BorderKind, type Generator, giveUp, isIsland, pairKey, type Zone } from './record.ts';

/** Where each people feels at home. */
const native = {
  league: 'meadow',
  barrows: 'steppe',
  thicket: 'forest',
  forge: 'ash',
  tide: 'sand',
  throne: 'palegrass',
} as const;
const wild = ['meadow', 'steppe', 'forest', 'highland', 'swamp', 'sand', 'palegrass'] as const;
const pickOf = <T>(g: Generator, list: readonly T[]): T => list[Math.floor(g.rng() * list.length)]!;

/** Each cell goes to the nearest seed; noise bends the borders. */
export function growZones(g: Generator): void {
  const { w, M, zones } = g;
  const seed = Math.floor(g.rng() * 1e6);
  for (let l = 0; l < M.levels; l++) {
    const own = zones.filter((zone) => zone.l === l && !zone.sea);
    const sea = zones.find((zone) => zone.l === l && zone.sea);
    const cells = g.zone[l]!;
    for (let r = 0; r < w; r++)
      for (let c = 0; c < w; c++) {
        // Two noise fields with different seeds shift the point before distances are taken. A
        // noise value of 0.7 moves it by (0.7 - 0.5) * 9 = 1.8 cells along that axis.
        const [bx, by] = [clouds(c / 9, r / 9, seed + l) - 0.5, clouds(c / 9, r / 9, seed + 7 + l) - 0.5];
        const [x, y] = [c + bx * 9, r + by * 9];
        let best: Zone | undefined;
        let nearest = Number.POSITIVE_INFINITY;
        for (const zone of own) {
          const away = Math.hypot(x - zone.x * w, y - zone.y * w);
          // A centre and what lies on the way to it are smaller than homes.
          const weight = zone.cls === 'center' || zone.proto === 'undercenter' ? 1.25 : zone.cls === 'start' ? 0.92 : 1;
          // The radius is held against the plain distance, not the weighted one. The weight only
          // decides between zones: 10 cells from a centre count as 12.5, from a start as 9.2, so
          // starts reach further.
          if (zone.radius !== null && away > zone.radius) continue;
          if (away * weight < nearest) [nearest, best] = [away * weight, zone];
        }
        // A cell beyond every radius falls to the sea zone, or to the level's first land zone
        // where there is no sea. Only the first case is marked in g.sea.
        cells[MapData.idx(M, c, r)] = (best ?? sea ?? own[0])!.id;
        if (!best && sea) g.sea[l]![MapData.idx(M, c, r)] = 1;
      }
  }
}

/**
 * Touching another zone at a corner is enough to make a border cell, but only contact along a side
 * adds to shared. Counts are added to what the map already holds, so a second run on the same
 * level would inflate them.
 */
export function neighbourPairs(g: Generator, l: number): void {
  const cells = g.zone[l]!;
  const [border, shared] = [g.border[l]!, g.shared[l]!];
  for (let cell = 0; cell < cells.length; cell++)
    around(g.w, cell, (next, isSlant) => {
      if (cells[next] === cells[cell]) return;
      border[cell] = 1;
      if (isSlant) return;
      const key = pairKey(cells[cell]!, cells[next]!);
      shared.set(key, (shared.get(key) ?? 0) + 1);
    });
}

export function cellsOfZones(g: Generator): void {
  // Emptied first, so that a repeated call does not list cells twice.
  for (const zone of g.zones) zone.all = [];
  for (const cells of g.zone)
    cells.forEach((id, cell) => {
      // The number in a cell is used as an index, so a zone's id must be its position in g.zones.
      g.zones[id]!.all.push(cell);
    });
  for (const zone of g.zones) {
    // An empty zone divides by 1 and gets its middle at 0, 0 instead of NaN.
    const count = zone.all.length || 1;
    zone.cx = zone.all.reduce((sum, cell) => sum + (cell % g.w), 0) / count;
    zone.cy = zone.all.reduce((sum, cell) => sum + Math.floor(cell / g.w), 0) / count;
    if (zone.all.length < 40 && !zone.sea) giveUp(`пустая зона ${zone.proto}`);
  }
}

export function groundFor(g: Generator, zone: Zone): string {
  // Zones with the same proto and player share one ground. The player is compared with null below
  // because seat 0 is a real player.
  const key = `${zone.proto}:${zone.player ?? ''}`;
  const known = g.protoGround.get(key);
  if (known) return known;
  const choose = (): string => {
    if (zone.player !== null) return native[g.factions[zone.player]!] ?? 'meadow';
    if (zone.l > 0) return g.rng() < 0.3 ? 'fungal' : 'cave';
    if (zone.cls === 'center') return pickOf(g, ['palegrass', 'saltflat', 'highland']);
    return pickOf(g, wild);
  };
  const ground = choose();
  g.protoGround.set(key, ground);
  return ground;
}

export function borderKind(g: Generator, a: Zone, b: Zone): BorderKind {
  // Asked again for many cells of the same border; remembering the answer keeps the border of one
  // kind and spends random draws only once.
  const key = pairKey(a.id, b.id);
  const known = g.kinds.get(key);
  if (known) return known;
  const choose = (): BorderKind => {
    // The order of the tests is the rule: sea and islands come before the rock of lower levels,
    // and both before the map's water setting.
    if (a.sea || b.sea || isIsland(a) || isIsland(b)) return 'water';
    if (a.l > 0) return 'rock';
    if (g.water === 'many') return 'water';
    if (g.water === 'few' && g.rng() < 0.15) return 'water';
    return a.base === 'forest' || b.base === 'forest' || g.rng() < 0.3 ? 'thicket' : 'rock';
  };
  const kind = choose();
  g.kinds.set(key, kind);
  return kind;
}

/** The ground of all zones, and what lies between them. */
export function paintZones(g: Generator): void {
  const { M, w } = g;
  for (const zone of g.zones) {
    // Every base is set before the second loop starts, because borderKind looks at the base of
    // both zones.
    zone.base = zone.sea ? 'water' : groundFor(g, zone);
    for (const cell of zone.all) M.ter[zone.l]![cell] = TERRAIN_INDEX[zone.base]!;
  }
  for (let l = 0; l < M.levels; l++) {
    const cells = g.zone[l]!;
    for (let cell = 0; cell < cells.length; cell++) {
      if (!g.border[l]![cell]) continue;
      const own = g.zones[cells[cell]!]!;
      let kind: BorderKind | null = null;
      around(w, cell, (next) => {
        const other = g.zones[cells[next]!]!;
        // Where several foreign zones touch the cell, the last one visited decides. A 'thicket'
        // border keeps the zone's own ground here.
        if (other !== own) kind = borderKind(g, own, other);
      });
      if (kind === 'water') {
        M.ter[l]![cell] = TERRAIN_INDEX.water!;
        if (g.seaMap) g.sea[l]![cell] = 1;
      } else if (kind === 'rock') M.ter[l]![cell] = TERRAIN_INDEX.rock!;
    }
  }
}

export function fieldPatches(g: Generator): void {
  for (const zone of g.zones) {
    if (zone.sea || zone.tier < 2 || g.rng() > 0.45) continue;
    const border = g.border[zone.l]!;
    const inner = zone.all.filter((cell) => !border[cell]);
    if (inner.length === 0) continue;
    const middle = pickOf(g, inner);
    // Field 0 is never drawn. The kind runs from 1 to FIELDS.length - 1.
    const kind = 1 + Math.floor(g.rng() * (FIELDS.length - 1));
    const [mc, mr] = [middle % g.w, Math.floor(middle / g.w)];
    for (let dr = -2; dr <= 2; dr++)
      for (let dc = -2; dc <= 2; dc++) {
        // The limit of 2.3 rounds the patch: (2, 1) lies at 2.24 and stays, (2, 2) at 2.83 falls
        // out, which leaves at most 21 of the 25 cells.
        if (!MapData.inside(g.M, mc + dc, mr + dr) || Math.hypot(dc, dr) > 2.3) continue;
        const cell = MapData.idx(g.M, mc + dc, mr + dr);
        if (g.zone[zone.l]![cell] === zone.id && !border[cell]) g.M.over[zone.l]![cell] = kind;
      }
  }
}

export function shoreLine(g: Generator): void {
  if (!g.seaMap) return;
  // Cells are gathered first and painted afterwards, so groundCost judges the ground as it was
  // before any sand was laid. Only level 0 has a shore.
  const found: number[] = [];
  const size = g.w * g.w;
  for (let cell = 0; cell < size; cell++) {
    if (g.border[0]![cell] || g.keep[0]![cell] || g.sea[0]![cell]) continue;
    const [c, r] = [cell % g.w, Math.floor(cell / g.w)];
    if (MapData.groundCost(g.M, 0, c, r) === 0) continue;
    let isShore = false;
    around(g.w, cell, (next) => {
      if (g.sea[0]![next]) isShore = true;
    });
    if (isShore) found.push(cell);
  }
  for (const cell of found) {
    g.M.ter[0]![cell] = TERRAIN_INDEX.sand!;
    g.zones[g.zone[0]![cell]!]!.shore = true;
  }
}
