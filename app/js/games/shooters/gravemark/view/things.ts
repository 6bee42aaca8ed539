/*
 * Draws the things and veils of a frame over the finished walls and floors. `drawSprites` gathers
 * them with their depths, sorts them from far to near and lets each paint itself, testing every
 * pixel against the renderer's `depth`. It needs the eye, `visited` and `veils` that `renderView`
 * left for this same frame.
 */
import type { Game } from '../rules/game.ts';
import { MF, normAng, PI } from '../rules/measures.ts';
import type { Thing } from '../rules/records.ts';
import { fuzzed } from './fuzz.ts';
import type { Columns } from './graphics.ts';
import type { Renderer, Veil } from './renderer.ts';

/** Nearer than this, a thing would fill the screen. */
const NEAREST = 4;
/** What one has just fired would blind one. */
const OWN_SHOT = 48;
/** Things so near are drawn even where their floor is out of sight. */
const AT_HAND = 160;
/** How far a body may reach into a wall before the wall cuts it off. */
const LEAN = 6;

/** The picture of a thing as seen from the eye, and whether it is mirrored. */
export function spriteFor(
  renderer: Pick<Renderer, 'G' | 'vx' | 'vy'>,
  thing: Thing,
): { picture: Columns; mirrored: boolean } | undefined {
  const { sprite } = thing.info;
  if (!sprite) return undefined;
  const { sprites } = renderer.G;
  const bearing = Math.atan2(renderer.vy - thing.y, renderer.vx - thing.x);
  // Where the eye stands around the thing, in eighths of a turn from the way it faces: 0 is ahead,
  // 2 its left, 4 behind, 6 its right. Adding 8 lifts negative results, so -2 becomes 6.
  const eighth = (Math.round(normAng(bearing - thing.angle) / (PI / 4)) + 8) % 8;
  const view = eighth === 2 || eighth === 6 ? 'S' : eighth >= 3 && eighth <= 5 ? 'B' : 'F';
  const name = sprite + thing.frame;
  const own = sprites.get(name + view);
  // One side picture serves both sides; it is mirrored for the left.
  if (own) return { picture: own, mirrored: eighth === 2 };
  // Things without a picture for this view show their front, or the one picture they have, from
  // everywhere.
  const front = sprites.get(`${name}F`) ?? sprites.get(name);
  return front && { picture: front, mirrored: false };
}

interface Seen {
  depth: number;
  draw(): void;
}

/** All things in sight, and what hangs in openings, from the farthest to the nearest. */
export function drawSprites(renderer: Renderer, game: Game): void {
  const { vx, vy, cos, sin, frac, visited, frameId } = renderer;
  const seen: Seen[] = renderer.veils.map((veil) => ({
    depth: veil.depth,
    draw: () => drawVeil(renderer, game, veil),
  }));
  for (const thing of game.mobjs) {
    if (thing.player || thing.removed || !thing.info.sprite) continue;
    const dx = thing.px + (thing.x - thing.px) * frac - vx;
    const dy = thing.py + (thing.y - thing.py) * frac - vy;
    // A sector that the walk did not reach in this frame hides its things, unless they are at
    // hand.
    if (visited[thing.sector] !== frameId && Math.hypot(dx, dy) >= AT_HAND) continue;
    const depth = dx * cos + dy * sin;
    const beside = dx * sin - dy * cos;
    const nearest = thing.flags & MF.MISSILE && thing.target?.player ? OWN_SHOT : NEAREST;
    // The screen ends where `beside` equals `depth`; the wider limit keeps pictures whose middle
    // lies outside. At depth 100 that is up to 328 to the side.
    if (depth < nearest || Math.abs(beside) > depth * 2 + 128) continue;
    seen.push({ depth, draw: () => drawSprite(renderer, game, thing, depth, beside) });
  }
  // Neither things nor veils write to `depth`, so among themselves only this order lets the nearer
  // one cover the farther.
  seen.sort((one, other) => other.depth - one.depth);
  for (const { draw } of seen) draw();
}

function drawSprite(renderer: Renderer, game: Game, thing: Thing, away: number, beside: number): void {
  const sprite = spriteFor(renderer, thing);
  if (!sprite) return;
  const { picture, mirrored } = sprite;
  const { W, viewH, fb, depth, cm, cy, vz, frac, focal, focalY, leveltime } = renderer;
  const { w, h, cols, ox, oy } = picture;
  const wide = focal / away;
  const high = focalY / away;
  const middle = W / 2 + beside * wide;
  // `ox` is measured from the left of the picture; mirrored, the same point lies `w - ox` from the
  // left.
  const left = middle - (mirrored ? w - ox : ox) * wide;
  const z = thing.pz + (thing.z - thing.pz) * frac;
  const top = cy - (z + oy - vz) * high;
  const fromX = Math.max(0, Math.ceil(left - 0.5));
  const toX = Math.min(W, Math.ceil(left + w * wide - 0.5));
  const fromY = Math.max(0, Math.ceil(top - 0.5));
  const toY = Math.min(viewH, Math.ceil(top + h * high - 0.5));
  if (fromX >= toX || fromY >= toY) return;
  const map = renderer.mapAt(game.L.sectors[thing.sector]!.light, away, thing.bright);
  const isShadow = (thing.flags & MF.SHADOW) !== 0;
  // A thing at depth 100 still shows over a wall at 95 but not over one at 94.
  const limit = away - LEAN;
  const step = 1 / high;
  for (let x = fromX; x < toX; x++) {
    // The cap catches a rounding error at the right edge, which would read past the last column.
    const across = Math.min(w - 1, Math.floor((x + 0.5 - left) / wide));
    const column = (mirrored ? w - 1 - across : across) * h;
    let v = (fromY + 0.5 - top) * step;
    for (let y = fromY, at = fromY * W + x; y < toY; y++, at += W, v += step) {
      const colour = cols[column + (v | 0)]!;
      // Colour 0 is a hole in the picture.
      if (colour && limit < depth[at]!) fb[at] = isShadow ? fuzzed(renderer, at, x + y + leveltime) : cm[map + colour]!;
    }
  }
}

/** Bars, nets and fences: as wide as the opening, as high as its gap. */
function drawVeil(renderer: Renderer, game: Game, { seg }: Veil): void {
  const { W, viewH, fb, depth, cm, cy, vx, vy, vz, cos, sin, focal, focalY } = renderer;
  const { L } = game;
  const side = L.sides[seg.side]!;
  const { w, h, cols } = renderer.G.texture(side.mid);
  const front = L.sectors[seg.sector]!;
  const back = L.sectors[seg.other]!;
  const bottom = Math.max(front.floor, back.floor);
  // The texture is not repeated upwards. With the sill at 16, ceilings at 128 and 96 and a texture
  // 64 high, the top is 80; if a ceiling is at 56, the top is 56 and `begin` skips the upper 24
  // texels.
  const top = Math.min(front.ceil, back.ceil, bottom + h);
  const depthOf = (x: number, y: number) => (x - vx) * cos + (y - vy) * sin;
  const besideOf = (x: number, y: number) => (x - vx) * sin - (y - vy) * cos;
  const length = Math.hypot(seg.x2 - seg.x1, seg.y2 - seg.y1);
  const depth1 = depthOf(seg.x1, seg.y1);
  const depth2 = depthOf(seg.x2, seg.y2);
  const beside1 = besideOf(seg.x1, seg.y1);
  const beside2 = besideOf(seg.x2, seg.y2);
  const begin = h - (top - bottom); // It stands on the sill.
  for (let x = 0; x < W; x++) {
    // Where the ray of this column crosses the opening.
    const slope = (x + 0.5 - W / 2) / focal;
    // Solves for the point where `beside` is `slope` times depth. Ends at depth 100, 50 to the
    // left and 50 to the right, give 0.5 for a ray straight ahead.
    const share = (slope * depth1 - beside1) / (beside2 - beside1 - slope * (depth2 - depth1));
    // Written as a negation so that NaN, from a ray lying along the opening, is skipped too.
    if (!(share >= 0 && share <= 1)) continue;
    const away = depth1 + (depth2 - depth1) * share;
    // The ends are not cut at the near plane as in `renderSeg`, so parts beside or behind the eye
    // drop out here.
    if (away < 1) continue;
    const size = focalY / away;
    const column = (Math.floor(side.offset + seg.offset + length * share) & (w - 1)) * h;
    const fromY = Math.max(0, Math.round(cy - (top - vz) * size));
    const toY = Math.min(viewH, Math.round(cy - (bottom - vz) * size));
    const map = renderer.mapAt(front.light, away, false);
    let v = begin + top - vz + (fromY + 0.5 - cy) / size;
    for (let y = fromY, at = fromY * W + x; y < toY; y++, at += W, v += 1 / size) {
      const colour = cols[column + (v & (h - 1))]!;
      // One unit of grace, so that surfaces meeting the veil at its own depth do not swallow it.
      if (colour && away - 1 < depth[at]!) fb[at] = cm[map + colour]!;
    }
  }
}
