import { FLAG_CUT, FLAG_HIDDEN, floorY, footprint, itemFlags, roomAt } from '../rules/house.ts';
import type { Target } from '../rules/menus.ts';
import type { Item, Lot, Sim } from '../rules/types.ts';
import { KINDS } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import { HEIGHTS } from '../view/body.ts';
import { isShown } from '../view/figures.ts';

/** The person under a pixel who stands nearest to the viewer. */
export function pickSim(ui: UI, px: number, py: number): Sim | null {
  const { camera, game } = ui;
  const { viewState } = ui.sight;
  let [best, least]: [Sim | null, number] = [null, Number.POSITIVE_INFINITY];
  for (const sim of game.world.dollhome) {
    if (!isShown(sim, viewState)) continue;
    const isLying = sim.clip.startsWith('sleep') || sim.clip === 'lie';
    const foot = camera.toScreen(sim.x, sim.y, sim.z);
    const head = camera.toScreen(sim.x, sim.y + (isLying ? 0.9 : HEIGHTS[sim.age]), sim.z);
    const half = Math.max(camera.tile / (isLying ? 2.4 : 5), 4);
    if (Math.abs(px - foot.x) > half || py < head.y || py > foot.y + half / 2) continue;
    const depth = camera.depthAt(sim.x, sim.y, sim.z);
    if (depth < least) [best, least] = [sim, depth];
  }
  return best;
}

/** Whether a pixel lies on a box as one sees it from above. */
function isOnBox(
  ui: UI,
  px: number,
  py: number,
  [x0, z0, x1, z1]: readonly [number, number, number, number],
  low: number,
  high: number,
): boolean {
  const { camera } = ui;
  const corners = [
    [x0, z0],
    [x1, z0],
    [x1, z1],
    [x0, z1],
  ] as const;
  const points = corners.flatMap(([x, z]) => [camera.toScreen(x, low, z), camera.toScreen(x, high, z)]);
  const left = Math.min(...points.map(({ x }) => x));
  const right = Math.max(...points.map(({ x }) => x));
  if (px < left || px > right) return false;
  // Between the upper edge of the top and the lower edge of the foot, at this column.
  const edge = (ys: readonly { x: number; y: number }[], pick: (a: number, b: number) => number, start: number) =>
    ys.reduce((best, a, at) => {
      const b = ys[(at + 1) % ys.length]!;
      if (Math.min(a.x, b.x) > px || Math.max(a.x, b.x) < px || a.x === b.x) return best;
      return pick(best, a.y + ((b.y - a.y) * (px - a.x)) / (b.x - a.x));
    }, start);
  const top = edge(
    corners.map(([x, z]) => camera.toScreen(x, high, z)),
    Math.min,
    1e9,
  );
  const foot = edge(
    corners.map(([x, z]) => camera.toScreen(x, low, z)),
    Math.max,
    -1e9,
  );
  return py >= top && py <= foot;
}

const tall: Readonly<Record<string, number>> = {
  fridge: 1.8,
  dresser: 2,
  bookshelf: 1.8,
  lamp: 1.7,
  shower: 2.1,
  plant: 1.2,
  tv: 1.1,
  tree: 3,
  streetlamp: 3.2,
  fireplace: 2,
  cupboard: 2,
  coat: 1.7,
  clock: 2,
  stereo: 1,
  piano: 1.3,
  easel: 1.7,
  statue: 2,
  booth: 2.3,
  newsstand: 2.3,
  mailbox: 1.3,
  aquarium: 1.25,
  telescope: 1.6,
  lighthouse: 9,
  fountain: 2,
  computer: 1.15,
  mirror: 1.9,
  punchbag: 1.6,
  grill: 1,
  swing: 2,
  well: 2,
  doghouse: 0.9,
};
const heightOf = (item: Item): number => (KINDS[item.kind]!.isFlat ? 0.05 : (tall[KINDS[item.kind]!.base] ?? 0.85));

export function pickAt(ui: UI, px: number, py: number): Target | null {
  const { camera, game } = ui;
  const { viewState } = ui.sight;
  const { world } = game;
  let best: { target: Target; depth: number; size: number } | null = null;
  const offer = (target: Target, depth: number, size: number) => {
    if (!best || depth < best.depth - 0.4 || (Math.abs(depth - best.depth) <= 0.4 && size < best.size))
      best = { target, depth, size };
  };
  for (const lot of world.lots) {
    if (!camera.sees(lot.x, lot.z, lot.x + lot.w, lot.z + lot.d, 0, 10)) continue;
    const isActive = viewState?.house === lot.house;
    for (const item of lot.house.items) if (isActive || item.outdoor) offerItem(ui, lot, item, px, py, offer);
    if (!isActive && lot.house.floors.length > 0) offerHouse(ui, lot, px, py, offer);
  }
  if (best) return (best as { target: Target }).target;
  const floor = viewState?.floor ?? 0;
  const y = viewState ? floorY(viewState.house, floor) : 0;
  const upstairs = camera.ground(px, py, y);
  const lot = world.ground.lotAt(upstairs.x, upstairs.z);
  const isIn =
    lot && viewState?.house === lot.house && roomAt(lot.house, floor, upstairs.x - lot.x, upstairs.z - lot.z) > 0;
  const place = isIn ? upstairs : camera.ground(px, py, 0);
  return { type: 'ground', ...place, floor: isIn ? floor : 0, lot: world.ground.lotAt(place.x, place.z) };
}

function offerItem(
  ui: UI,
  lot: Lot,
  item: Item,
  px: number,
  py: number,
  offer: (target: Target, depth: number, size: number) => void,
): void {
  const kind = KINDS[item.kind]!;
  if (['door', 'rug', 'hedge', 'coffee_table', 'end_table'].includes(kind.base) || item.gone) return;
  const { viewState } = ui.sight;
  const state = viewState?.house === lot.house ? viewState : null;
  if (itemFlags(lot.house, item, state) & (FLAG_HIDDEN | FLAG_CUT)) return;
  const [w, d] = footprint(item);
  const [x, z] = [lot.x + item.x, lot.z + item.z];
  const y = item.outdoor ? 0 : floorY(lot.house, item.floor);
  const size = ui.render.sprites.sizeOf(item.kind);
  const tall = Math.max(size?.[2] ?? heightOf(item), kind.isFlat ? 0.05 : 0.3);
  // A thing is as wide as it looks, or one could not click what stands behind it.
  const [across, deep] = size && !kind.isFlat ? [size[0], size[1]] : [w / 2, d / 2];
  const [hw, hd] = kind.isHung ? [0.3, 0.3] : size && !kind.isFlat && item.facing % 2 ? [deep, across] : [across, deep];
  const [low, high] = kind.isHung ? [y + 1.1, y + 2] : [y, y + tall];
  if (isOnBox(ui, px, py, [x - hw, z - hd, x + hw, z + hd], low, high))
    offer({ type: 'item', lot, item }, ui.camera.depthAt(x, y, z), w * d * tall);
}

function offerHouse(
  ui: UI,
  lot: Lot,
  px: number,
  py: number,
  offer: (target: Target, depth: number, size: number) => void,
): void {
  let [x0, z0, x1, z1] = [lot.w, lot.d, 0, 0];
  lot.house.floors[0]!.paint.forEach((paint, cell) => {
    if (!paint) return;
    const [x, z] = [cell % lot.w, Math.floor(cell / lot.w)];
    x0 = Math.min(x0, x);
    z0 = Math.min(z0, z);
    x1 = Math.max(x1, x + 1);
    z1 = Math.max(z1, z + 1);
  });
  const high = lot.house.floors.length * 2.6 + (lot.house.roof.form === 'flat' ? 0.5 : 2);
  if (isOnBox(ui, px, py, [lot.x + x0, lot.z + z0, lot.x + x1, lot.z + z1], 0, high))
    offer({ type: 'lot', lot }, ui.camera.depthAt(lot.x + (x0 + x1) / 2, 1, lot.z + (z0 + z1) / 2), 999);
}
