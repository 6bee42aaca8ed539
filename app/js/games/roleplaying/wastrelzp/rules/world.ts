/*
 * Turns the map and the town into ground to stand on, walls to bump into and a grid to find ways
 * over. makeWorld fills one Collision with houses, then loose pieces, then bridge decks, and
 * builds the NavGrid last, from the finished Collision. theWorld does this on first demand and
 * keeps the result, so later callers share the same World.
 */
import geo from '../land/geo.json';
import { type Geo, WorldMap } from '../land/map.ts';
import { footprint, type Piece, pieceBox } from '../land/pieces.ts';
import { Town } from '../land/town.ts';
import { Collision } from './collision.ts';
import { rect } from './core.ts';
import { NavGrid } from './nav.ts';

/** The land under the sky, the same for every game. */
export interface World {
  map: WorldMap;
  town: Town;
  cw: Collision;
  nav: NavGrid;
}

/**
 * Kinds of piece whose solid gets the walk mark, as flat roofs do.
 */
const walkable = new Set(['bench', 'table', 'crates', 'well', 'concrete', 'boat', 'sandbags']);

function addPiece(cw: Collision, map: WorldMap, piece: Piece): void {
  const box = pieceBox(piece);
  const y = piece.y ?? map.groundH(piece.x, piece.z);
  if (piece.kind === 'pier') {
    // A pier is a floor and not an obstacle, so it returns before any solid is made.
    cw.addFloor(rect(box.cx, box.cz, box.sx, piece.w ?? 2.4, box.yaw), piece.deckY ?? 0.6);
    return;
  }
  const print = footprint(piece);
  if (!print) return;
  // A piece with a second end, such as a fence on a slope, needs the ground height there too.
  const far = piece.x2 === undefined ? y : map.groundH(piece.x2, piece.z2!);
  // With ends at 2 and 5 and a box 1.5 high, the solid reaches from 1 to 6.5, so neither end
  // leaves a gap beneath it.
  const [low, high] = [Math.min(y, far) - 1, Math.max(y, far) + box.h];
  const solid = print.poly
    ? cw.addPoly(print.poly, low, high, piece.kind)
    : cw.addBox([print.cx, print.cz], [print.r * 1.7, print.r * 1.7], 0.4, [low, high], piece.kind);
  if (walkable.has(piece.kind)) solid.walk = true;
}

/** How high a bridge lies: from bank to bank. */
export function deckOf(map: WorldMap, [ax, az]: readonly [number, number], [bx, bz]: readonly [number, number]) {
  return { ax, az, ay: map.groundH(ax, az) + 0.05, bx, bz, by: map.groundH(bx, bz) + 0.05 };
}

export function makeWorld(map: WorldMap, town: Town): World {
  const cw = new Collision((x, z) => map.groundH(x, z));
  for (const { poly, y, top, S } of town.buildings) {
    const solid = cw.addPoly(poly, y - 3, top + (S.roof === 'gable' ? 1 : 0), 'house');
    solid.walk = S.roof === 'flat';
  }
  for (const piece of town.pieces) addPiece(cw, map, piece);
  for (const { bridge, pts, width } of map.roads) {
    if (!bridge) continue;
    for (let i = 1; i < pts.length; i++) {
      const [[ax, az], [bx, bz]] = [pts[i - 1]!, pts[i]!];
      const [L, yaw] = [Math.hypot(bx - ax, bz - az), Math.atan2(bz - az, bx - ax)];
      const slope = deckOf(map, pts[i - 1]!, pts[i]!);
      // Two units longer than the stretch, so that neighbouring spans overlap at the joints. The
      // slope carries the height of both ends.
      cw.addFloor(rect((ax + bx) / 2, (az + bz) / 2, L + 2, width, yaw), Math.max(slope.ay, slope.by), slope);
    }
  }
  return { map, town, cw, nav: new NavGrid(cw, [map.x0, map.z0, map.x1, map.z1], 2) };
}

let known: World | undefined;
/** Made once; who has it from another thread gives it to `makeWorld`. */
export function theWorld(): World {
  if (!known) {
    const map = new WorldMap(geo as unknown as Geo);
    known = makeWorld(map, new Town(map));
  }
  return known;
}
