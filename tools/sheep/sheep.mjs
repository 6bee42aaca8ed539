// Draws one sheep in a pose. It faces right; its feet stand on the lowest row of the tile.
import { Grid, textArt } from '../icon-draw/grid.mjs';
import { eyes, frontEyes, heads, mouths } from './parts.mjs';

export const size = 40;
const ground = size - 1;

/** A fleece: a heap of puffs in the light from the upper left. */
export function fleece({ x, y, rx, ry, puffs = 7, puff = 5, turn = 0.5, curls = true, colours = 'wvut' }) {
  const wool = new Grid(size);
  const shade = (column, row) => {
    const depth = ((column - x) * 0.3) / rx + (row - y) / ry;
    return colours[depth > 0.85 ? 3 : depth > 0.55 ? 2 : depth > 0.2 ? 1 : 0];
  };
  const heap = [[x, y, rx - 2, ry - 2]];
  for (let index = 0; index < puffs; index++) {
    const angle = ((index + turn) / puffs) * 2 * Math.PI;
    const [across, down] = [x + Math.cos(angle) * (rx - puff), y + Math.sin(angle) * (ry - puff)];
    heap.push([Math.round(across), Math.round(down), puff - 0.4, puff - 0.4]);
  }
  wool.each((column, row) => {
    const isInside = heap.some(([cx, cy, w, h]) => ((column - cx) / w) ** 2 + ((row - cy) / h) ** 2 <= 1);
    if (isInside) wool.set(column, row, shade);
  });
  if (curls) {
    for (const [across, down] of [
      [-0.6, -0.1],
      [0, -0.55],
      [-0.15, 0.25],
    ]) {
      const [left, top] = [Math.round(x + across * rx), Math.round(y + down * ry)];
      wool.dots(colours[2], left, top, left + 1, top + 1, left + 2, top + 1, left + 3, top);
    }
  }
  return wool.outline('k');
}

/** A leg: where it leaves the body, how high its hoof is off the ground, how far forward it reaches. */
function leg(grid, [left, lift = 0, reach = 0], from, isFar) {
  const hoof = ground - lift;
  for (let row = from; row <= hoof; row++) {
    const x = left + Math.round((reach * (row - from)) / (hoof - from || 1));
    const isHoof = row > hoof - 2;
    grid.dots('k', x - 1, row, x + 2, row);
    grid.set(x, row, isHoof ? 'k' : isFar ? 'l' : 'f').set(x + 1, row, isHoof ? 'k' : isFar ? 'l' : 'F');
  }
}

export function headOf({ eye = 'open', mouth = 'shut', isFront = false }) {
  const grid = new Grid(16, 16).put(isFront ? heads.front : heads.side);
  if (isFront) {
    const [x, y, art, next] = frontEyes[eye];
    const other = textArt(art).mirrored();
    grid.put(textArt(art), x, y).put(other, x + next, y);
    if (mouth === 'open') grid.put(textArt('kkkk\nkNNk\n.kk.'), 6, 11);
    return grid;
  }
  const [x, y, art] = eyes[eye];
  grid.put(textArt(art), x, y);
  const [left, top, lips] = mouths[mouth];
  return lips ? grid.put(textArt(lips), left, top) : grid;
}

export function sheep({
  x = 15,
  y = 26,
  rx = 12.5,
  ry = 9,
  head = [22, 8],
  headTurn = 0,
  eye,
  mouth,
  legs = [[7], [11], [18], [22]],
  tail = 0,
  wool = {},
  isBare = false,
  hasBell = true,
} = {}) {
  const grid = new Grid(size);
  const from = Math.round(y + ry - 4);
  const [back, farBack, front, farFront] = legs;
  if (farBack) leg(grid, farBack, from, true);
  if (farFront) leg(grid, farFront, from, true);
  if (back) leg(grid, back, from, false);
  if (front) leg(grid, front, from, false);
  const [left, top] = head;
  const behind = Math.round(x - rx + (isBare ? 1 : 0));
  grid.put(new Grid(size).oval(behind - 1, Math.round(y - 4) - tail, 4, 4, isBare ? 'i' : 'v').outline('k'));
  if (isBare) grid.put(skin(x, y, rx, ry, left + 7, top + 9));
  else grid.put(fleece({ x, y, rx, ry, ...wool }));
  const face = headOf({ eye, mouth });
  if (hasBell) grid.put(textArt('krrrrr\n.kRRRRk\n..kyyk\n..kyYk\n...kk'), left + 3, top + 12);
  return grid.put(headTurn ? turned(face, headTurn) : face, left, top);
}

/** What is under the wool: a thin body and a neck up to the head. */
function skin(x, y, rx, ry, neckX, neckY) {
  const grid = new Grid(size);
  const colour = (_column, row) => (row > y + ry * 0.2 ? 'I' : 'i');
  grid.oval(Math.round(x - rx + 2), Math.round(y - ry + 5), Math.round(rx * 2 - 5), Math.round(ry * 2 - 7), colour);
  for (let step = 0; step <= 8; step++) {
    const share = step / 8;
    const [left, top] = [x + rx - 7 + (neckX - x - rx + 7) * share, y - 1 + (neckY - y + 1) * share];
    grid.oval(Math.round(left - 3), Math.round(top - 3), 7, 7, colour);
  }
  return grid.outline('k');
}

/** Seen from the front. */
export function facing({ y = 26, eye, mouth, head = [12, 7], legs = [[13], [24]], rx = 11, ry = 9.5, wool = {} } = {}) {
  const grid = new Grid(size);
  const from = Math.round(y + ry - 4);
  for (const each of legs) leg(grid, each, from, false);
  grid.put(fleece({ x: 19.5, y, rx, ry, ...wool }));
  grid.put(textArt('krrrrrrk\n.krrrrk.\n..kyyk..\n..kyYk..\n...kk...'), head[0] + 4, head[1] + 12);
  return grid.put(headOf({ eye, mouth, isFront: true }), head[0], head[1]);
}

/** Turned clockwise by an angle in degrees around its middle, without blurring or losing thin lines. */
export function turned(grid, degrees) {
  const { width, height } = grid;
  let fine = grid;
  for (let times = 0; times < 3; times++) fine = doubled(fine);
  const result = new Grid(width, height);
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const [middle, centre] = [width / 2, height / 2];
  result.each((x, y) => {
    const [right, down] = [x + 0.5 - middle, y + 0.5 - centre];
    const fromX = (right * cos + down * sin + middle) * 8;
    const fromY = (down * cos - right * sin + centre) * 8;
    result.set(x, y, fine.at(Math.floor(fromX), Math.floor(fromY)));
  });
  return result;
}

/** Twice the size; corners of an outline are rounded, so that a later turn finds smooth edges. */
function doubled(grid) {
  const large = new Grid(grid.width * 2, grid.height * 2);
  grid.each((x, y) => {
    const here = grid.at(x, y);
    const [up, left, right, down] = [grid.at(x, y - 1), grid.at(x - 1, y), grid.at(x + 1, y), grid.at(x, y + 1)];
    const isPlain = up === down || left === right;
    large.set(x * 2, y * 2, !isPlain && left === up ? up : here);
    large.set(x * 2 + 1, y * 2, !isPlain && up === right ? right : here);
    large.set(x * 2, y * 2 + 1, !isPlain && left === down ? left : here);
    large.set(x * 2 + 1, y * 2 + 1, !isPlain && down === right ? right : here);
  });
  return large;
}
