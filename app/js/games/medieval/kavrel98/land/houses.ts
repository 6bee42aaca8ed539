/*
 * Raises buildings from their table entries: shell, roof, furniture and the places people use.
 * raise() chooses the style, finds the floor height and bundles both with the Mason in a Site that
 * the other functions share. They work in the building's own axes, with u across, v towards the
 * door side and the origin in the middle, and the Mason lays the blocks. Besides blocks they
 * record doors, beds, keepers, chests, ladders and chimneys in the layout. Variety comes from
 * whim(), which depends on the building's position, so a house looks the same each time it is
 * raised.
 */
import { speck } from '#lib/noise.ts';
import type { Colour, Spot } from '../types.ts';
import { crown, type DoorFrame, type Layout, Mason, type Material, steps } from './blocks.ts';
import type { Building, HouseKind } from './places.ts';
import type { Terrain } from './terrain.ts';

/**
 * Heights count from the floor. A missing door width means 1.15 metres, and a missing hasWindows
 * means that there are windows.
 */
interface Style {
  wall: Material;
  roof: Material;
  height: number;
  pitch: number;
  door?: number;
  hasWindows?: boolean;
}

const styles: Readonly<Record<HouseKind, Style>> = {
  house: { wall: 'log', roof: 'thatch', height: 2.5, pitch: 0.62 },
  hut: { wall: 'log', roof: 'moss', height: 2.2, pitch: 0.55 },
  inn: { wall: 'plaster', roof: 'shingle', height: 3, pitch: 0.6, door: 1.5 },
  shop: { wall: 'plaster', roof: 'shingle', height: 2.7, pitch: 0.62, door: 1.3 },
  smithy: { wall: 'stone', roof: 'tile', height: 2.9, pitch: 0.5, door: 2 },
  healer: { wall: 'white', roof: 'thatch', height: 2.6, pitch: 0.62, door: 1.3 },
  barn: { wall: 'plank', roof: 'thatch', height: 3.1, pitch: 0.6, door: 2.6, hasWindows: false },
  hall: { wall: 'log', roof: 'shingle', height: 3.4, pitch: 0.66, door: 1.8 },
  barracks: { wall: 'log', roof: 'shingle', height: 2.5, pitch: 0.5, door: 1.3 },
  tower: { wall: 'white', roof: 'tile', height: 13, pitch: 0, door: 1.8 },
  tree: { wall: 'plank', roof: 'moss', height: 2.2, pitch: 0.6, door: 1.1 },
  root: { wall: 'log', roof: 'moss', height: 2.3, pitch: 0.7, door: 1.2 },
  tent: { wall: 'cloth', roof: 'cloth', height: 1.9, pitch: 0.4 },
  ruin: { wall: 'stone', roof: 'thatch', height: 2.4, pitch: 0 },
  mill: { wall: 'plaster', roof: 'shingle', height: 6.4, pitch: 0.7, door: 1.3 },
  chapel: { wall: 'white', roof: 'tile', height: 4, pitch: 0.9, door: 1.4 },
};
const thick = 0.28;
const warm: Colour = [1, 0.62, 0.28];

interface Site {
  b: Building;
  mason: Mason;
  /** The height of its floor. */
  F: number;
  style: Style;
  door: DoorFrame;
}

/** A number of the building's own from 0 to 1. */
const whim = (b: Building, seed: number): number => speck(Math.round(b.x * 3), Math.round(b.z * 3), seed);

/** A wall with holes along its own x: each hole has a middle, a width, a sill and a top above the floor. */
type Hole = readonly [middle: number, width: number, sill: number, top: number];
function wall(
  { mason, F, style }: Site,
  isAcross: boolean,
  off: number,
  length: number,
  holes: readonly Hole[],
  low = F,
): void {
  const top = F + style.height;
  const put = (from: number, to: number, y0: number, y1: number) => {
    // Panels thinner than 2 centimetres are dropped. This is what leaves out the piece below a
    // door, whose sill is at the floor.
    if (to - from < 0.02 || y1 - y0 < 0.02) return;
    const [middle, size] = [(from + to) / 2, to - from];
    if (isAcross) mason.block(middle, off, size, thick, y0, y1, style.wall);
    else mason.block(off, middle, thick, size, y0, y1, style.wall);
  };
  let from = -length / 2;
  // Goes from left to right: the full panel before each hole, then the pieces under and over it,
  // so holes must not overlap. A wall 8 long and 2.5 high, with a door 1.2 wide and 2.08 high in
  // the middle, becomes panels from -4 to -0.6 and from 0.6 to 4, with 0.42 above the door.
  // Sorting makes a copy, so the caller's list keeps its order.
  for (const [middle, width, sill, head] of holes.toSorted((a, b) => a[0] - b[0])) {
    put(from, middle - width / 2, low, top);
    put(middle - width / 2, middle + width / 2, low, F + sill);
    put(middle - width / 2, middle + width / 2, F + head, top);
    from = middle + width / 2;
  }
  put(from, length / 2, low, top);
}

const windowAt = (middle: number): Hole => [middle, 0.8, 1, 1.8];

function walls(site: Site): void {
  const { b, mason, F, style, door } = site;
  const hasWindows = style.hasWindows !== false;
  const [w, d] = [b.w, b.d];
  const doorHole: Hole = [door.u, door.width, 0, b.kind === 'barn' ? 2.5 : 2.08];
  const front: Hole[] = [doorHole];
  if (hasWindows) {
    // A window needs more than 1.9 metres between door and corner and sits in the middle of that
    // stretch. For a width of 8 with the door at -1.12 and 1.15 wide, 4.545 metres are free on
    // this side, and the window comes at about 1.73.
    if (w / 2 - door.u - door.width / 2 > 1.9) front.push(windowAt((door.u + door.width / 2 + w / 2) / 2));
    if (w / 2 + door.u - door.width / 2 > 1.9) front.push(windowAt((door.u - door.width / 2 - w / 2) / 2));
  }
  const side: Hole[] = hasWindows ? [windowAt(d * 0.12)] : [];
  const back: Hole[] = hasWindows && w > 9 ? [windowAt(-w / 4), windowAt(w / 4)] : [];
  wall(site, true, d / 2 - thick / 2, w, front);
  wall(site, true, -d / 2 + thick / 2, w, back);
  // The side walls are shorter by two thicknesses, so they fit between front and back without
  // overlapping at the corners.
  wall(site, false, w / 2 - thick / 2, d - 2 * thick, side);
  wall(site, false, -w / 2 + thick / 2, d - 2 * thick, side);
  // Frames of beams: around the door, at the corners, over and under the windows.
  const top = F + style.height;
  for (const u of [-1, 1]) {
    mason.block(door.u + u * (door.width / 2 + 0.07), d / 2 + 0.03, 0.14, 0.14, F, F + doorHole[3] + 0.1, 'beam', {
      kind: false,
    });
    for (const v of [-1, 1])
      mason.block(u * (w / 2 - 0.05), v * (d / 2 - 0.05), 0.26, 0.26, F - 0.1, top, 'beam', { kind: false });
  }
  mason.block(door.u, d / 2 + 0.03, door.width + 0.42, 0.16, F + doorHole[3], F + doorHole[3] + 0.16, 'beam', {
    kind: false,
  });
  // The door is the first entry of the list and already has its frame, so only the windows are
  // left.
  for (const [middle, width, sill, head] of front.slice(1))
    for (const y of [sill - 0.08, head])
      mason.block(middle, d / 2, width + 0.24, 0.12, F + y, F + y + 0.08, 'beam', { kind: false });
  for (const u of [-1, 1])
    for (const [middle, width, sill] of side) {
      mason.block(u * (w / 2), middle, 0.1, width + 0.24, F + sill - 0.08, F + sill, 'beam', { kind: false });
      for (const v of [-1, 1])
        mason.block(u * (w / 2 + 0.04), middle + v * (width / 2 + 0.22), 0.05, 0.42, F + sill, F + 1.8, 'plank', {
          kind: false,
        });
    }
  if (style.wall === 'plaster' || style.wall === 'white') {
    for (const v of [-1, 1]) mason.block(0, v * (d / 2), w, 0.12, top - 0.2, top, 'beam', { kind: false });
    for (const u of [-1, 1]) mason.block(u * (w / 2), 0, 0.12, d, top - 0.2, top, 'beam', { kind: false });
  }
  // The door stands open, against the wall.
  const leaf = door.width * 0.96;
  mason.block(
    door.u - door.width / 2 - leaf / 2 - 0.08,
    d / 2 + 0.1,
    leaf,
    0.07,
    F + 0.02,
    F + doorHole[3] - 0.03,
    'plank',
    { kind: false },
  );
}

function roof({ b, mason, F, style }: Site): void {
  const top = F + style.height;
  // The ridge runs along the longer side; for a deep building the block is laid the other way and
  // given a quarter turn.
  const isLong = b.w >= b.d;
  const [long, short] = isLong ? [b.w, b.d] : [b.d, b.w];
  // The slope is pitch * 1.25 a metre, also used for how far the eaves drop, so the roof's plane
  // passes through the top of the wall. With a short side of 6 and a pitch of 0.62, the ridge is
  // 2.325 above the wall and the eaves about 0.43 below it.
  const rise = short * 0.5 * style.pitch * 1.25;
  const over = 0.55;
  mason.block(0, 0, long + 2 * over * 0.7, short + 2 * over, top - over * style.pitch * 1.25, top + rise, style.roof, {
    roof: 'gable',
    wall: style.wall === 'stone' ? 'plank' : style.wall,
    kind: false,
    turn: isLong ? 0 : Math.PI / 2,
  });
  // One plain box stands for the gable here, reaching 0.6 of the rise.
  mason.solid(0, 0, b.w, b.d, top + 0.05, top + rise * 0.6, 'roof');
  for (const share of [-0.35, 0, 0.35])
    mason.block(
      isLong ? share * b.w : 0,
      isLong ? 0 : share * b.d,
      isLong ? 0.2 : b.w,
      isLong ? b.d : 0.2,
      top - 0.12,
      top + 0.06,
      'beam',
      { kind: false },
    );
}

function hearth({ b, mason, F, style }: Site, u: number, v: number): void {
  // Repeats the ridge height from roof() and adds 0.7, so the chimney ends above the ridge. A
  // change to the slope there must be made here too.
  const top = F + style.height + Math.min(b.w, b.d) * 0.5 * style.pitch * 1.25 + 0.7;
  // Too high to be stepped on: behind it somebody would be caught.
  mason.block(u, v, 1.2, 1, F, F + 0.62, 'brick');
  mason.block(u, v - 0.25, 1.2, 0.5, F + 0.62, F + 1.5, 'brick');
  mason.block(u, v - 0.2, 0.7, 0.6, F + 1.5, top, 'brick');
  mason.light(u, v + 0.3, F + 0.8, warm, 1.1);
  const [x, z] = mason.at(u, v - 0.2);
  mason.layout.chimneys.push([x, top, z]);
}

function bed({ b, mason, F }: Site, u: number, v: number, number: number, turn = 0): void {
  mason.block(u, v, 0.95, 2, F, F + 0.38, 'beam', { turn });
  mason.block(u, v, 0.88, 1.9, F + 0.38, F + 0.5, 'straw', { kind: false, turn });
  mason.block(u, v + 0.25, 0.92, 1.3, F + 0.48, F + 0.56, 'cloth', {
    kind: false,
    turn,
    tint: [0.6 + 0.4 * whim(b, number), 0.5, 0.45],
  });
  const [x, z] = mason.at(u, v);
  // The place beside the bed lies towards the middle of the room on both axes, so nobody stands in
  // the wall the bed is set against. It does not follow `turn`.
  const stand = mason.at(u - Math.sign(u) * 0.5, v + (v > 0 ? -1.5 : 1.5));
  // The number makes the id unique within its building, so two beds of one house must not share
  // it.
  mason.layout.beds.push({
    id: `${b.id}-${number}`,
    at: [x, z],
    stand,
    y: F + 0.5,
    rot: mason.rot + turn,
    building: b.id,
  });
}

function table({ mason, F }: Site, u: number, v: number, w = 1.6, d = 0.8): void {
  mason.block(u, v, w, d, F + 0.7, F + 0.78, 'plank', { kind: false });
  for (const i of [-1, 1]) mason.block(u + i * (w / 2 - 0.15), v, 0.1, d - 0.2, F, F + 0.7, 'beam', { kind: false });
  mason.solid(u, v, w, d, F, F + 0.78, 'plank');
}
const bench = ({ mason, F }: Site, u: number, v: number, w: number, d = 0.3) =>
  mason.block(u, v, w, d, F, F + 0.42, 'plank');

/** A hide with the country on it; stones, knives and candles say who stands where. */
function warMap({ mason, F }: Site): void {
  // Matches the top of the table that furnish() sets at the same middle before it calls this.
  const top = F + 0.78;
  const lay = (u: number, v: number, w: number, d: number, high: number, mat: Material, tint?: Colour) =>
    mason.block(u, v, w, d, top, top + high, mat, { kind: false, ...(tint && { tint }) });
  lay(0, -0.4, 2.9, 1.2, 0.012, 'cloth', [1.2, 1, 0.68]);
  // Slightly thicker than the hide, so that the river and wood show on top of it.
  lay(-0.35, -0.4, 0.09, 1.18, 0.016, 'cloth', [0.35, 0.5, 0.62]);
  lay(-1, -0.75, 0.42, 0.3, 0.016, 'cloth', [0.4, 0.52, 0.26]);
  for (const [u, v, high] of [
    [-1.1, -0.1, 0.1],
    [0.2, -0.2, 0.07],
    [0.95, -0.55, 0.16],
    [0.8, -0.25, 0.07],
    [1.1, -0.2, 0.07],
  ] as const)
    lay(u, v, 0.08, 0.08, high, high > 0.12 ? 'stone' : 'brick');
  for (const u of [-1.8, 1.8]) {
    lay(u, -0.4, 0.07, 0.07, 0.2, 'plaster');
    mason.light(u, -0.4, top + 0.3, warm, 0.9, 0.14);
  }
  mason.prop('w.knife', 1.5, -0.75, top + 0.05);
  for (const u of [-6.5, 6.5]) mason.prop('barrel', u, -4.2, F);
}

function counter(site: Site, shop: string): void {
  const { b, mason, F } = site;
  // Leaves at least 1.7 metres free on each side to walk around: a shop 6 wide gets a counter of
  // 2.6.
  const w = Math.min(3.6, b.w - 3.4);
  mason.block(0, -0.35, w, 0.55, F, F + 0.95, 'plank');
  mason.block(0, -b.d / 2 + 0.5, b.w - 3, 0.4, F, F + 0.2, 'plank');
  for (const y of [0.9, 1.5])
    mason.block(0, -b.d / 2 + 0.42, b.w - 3, 0.3, F + y, F + y + 0.06, 'plank', { kind: false });
  // The keeper's place is behind the counter and the customer's in front; the keeper faces the
  // same way as recorded for the door.
  const [at, stand] = [mason.at(0, -1.25), mason.at(0, 0.75)];
  mason.layout.keepers.push({ shop, building: b.id, at, face: mason.rot + Math.PI, stand });
  wares(site, shop);
}

const goods: Readonly<Record<string, readonly string[]>> = {
  smith: ['w.sword', 'w.axe', 'w.mace', 'w.knife'],
  armoury: ['w.sword', 'w.shield', 'w.bardiche', 'w.mace'],
  forge: ['w.axe', 'w.mace', 'w.knife'],
  fletcher: ['w.bow', 'w.arrow', 'w.crossbow', 'w.bolt'],
  sharnir: ['hand', 'hand2', 'foot'],
  trader: ['barrel', 'sack'],
  baker: ['loaf', 'sack'],
  tanner: ['hide'],
};
/** What hangs and lies on the shelves tells from afar what is sold. */
function wares({ b, mason, F }: Site, shop: string): void {
  const list = goods[shop];
  // A shop without an entry keeps empty shelves.
  if (!list) return;
  const room = b.w - 3.6;
  for (let at = 0; at < 6; at++) {
    const mesh = list[at % list.length]!;
    // Weapons hang at 1.25. Other goods alternate between 0.96 and 1.56, the upper faces of the
    // two boards that counter() puts up at 0.9 and 1.5, each 0.06 thick.
    const y = F + (mesh.startsWith('w.') ? 1.25 : at % 2 ? 1.56 : 0.96);
    mason.prop(
      mesh,
      -room / 2 + (room * (at + 0.5)) / 6,
      -b.d / 2 + 0.4,
      y,
      0,
      mesh === 'barrel' || mesh === 'sack' ? 0.45 : 1,
    );
  }
}

function furnish(site: Site): void {
  const { b, mason, F } = site;
  // Half sizes here, so -w and -d are the walls; b.w and b.d remain the full ones.
  const [w, d] = [b.w / 2, b.d / 2];
  // Houses have one bed unless the table says otherwise, other kinds none. The mill's bed below
  // does not depend on this number.
  const beds = b.beds ?? (b.kind === 'house' ? 1 : 0);
  switch (b.kind) {
    case 'barn':
      for (const u of [-1, 1]) {
        mason.block(u * (w - 1.3), -d + 1.4, 2, 2, F, F + 1.1, 'hay');
        mason.prop('barrel', u * (w - 0.8), 0.4, F);
      }
      if (beds) bed(site, -w + 0.9, d - 1.6, 1);
      return;
    case 'ruin':
    case 'tent':
      return;
    case 'chapel':
      mason.block(0, -d + 1, 2, 0.8, F, F + 1, 'stone');
      for (const v of [-1, 0.2, 1.4]) for (const u of [-1.7, 1.7]) bench(site, u, v + 0.6, 1.8);
      mason.light(0, -d + 1.2, F + 1.5, [1, 0.75, 0.4], 0.9);
      return;
    case 'mill':
      mason.block(0, -0.6, 2, 2, F, F + 0.7, 'stone');
      mason.prop('sack', 2, 1, F);
      mason.prop('sack', 2.5, 0.3, F);
      bed(site, -w + 0.9, -d + 1.5, 1);
      return;
    default:
  }
  if (b.shop) counter(site, b.shop);
  // In a shop the hearth moves to the other side; elsewhere it takes the corner at negative u, and
  // the beds are placed with that in mind.
  hearth(site, b.shop ? w - 1 : -w + 1.1, -d + 0.9);
  if (b.kind === 'hall') {
    table(site, 0, -0.4, 4.4, 1.5);
    for (const v of [-1.5, 0.8]) bench(site, 0, v, 4);
    warMap(site);
    return;
  }
  if (b.kind === 'inn') {
    for (const [u, v] of [
      [-5.6, 2.2],
      [4.2, 2.2],
      [6.4, -1.2],
    ] as const) {
      table(site, u, v, 1.9, 0.85);
      for (const off of [-0.8, 0.8]) bench(site, u, v + off, 1.8);
    }
    for (const u of [-3.2, -3.9]) mason.prop('barrel', u, -3.6, F);
  }
  for (let number = 1; number <= beds; number++) {
    // Half the beds, rounded up, start at the wall of positive u and the rest at the opposite one.
    // Of three beds, the first two stand 0.85 and 2.05 from the one wall and the third 0.85 from
    // the other. An inn has a single row from the wall of negative u.
    const isLeft = b.kind === 'inn' || number <= Math.ceil(beds / 2);
    const place = isLeft ? number - 1 : number - 1 - Math.ceil(beds / 2);
    const u =
      b.kind === 'inn'
        ? -w + 0.85 + place * 1.25
        : b.kind === 'barracks'
          ? -w + 0.9 + (number - 1) * ((b.w - 4) / beds) + 2.2
          : isLeft
            ? w - 0.85 - place * 1.2
            : -w + 0.85 + place * 1.2;
    // Beds stand at the back wall, except at a healer's, where they stand near the front.
    const v =
      b.kind === 'house' || b.kind === 'root' || b.kind === 'tree' || b.kind === 'hut'
        ? -d + 1.35
        : b.shop === 'healer' || b.kind === 'healer'
          ? d - 1.5
          : -d + 1.4;
    bed(site, u, v, number);
  }
  if (b.kind === 'house') {
    // The same whim moves table and bench, so they stay 0.9 metres apart.
    table(site, -w + 1.6, 0.6 + 0.3 * whim(b, 4));
    bench(site, -w + 1.6, 1.5 + 0.3 * whim(b, 4), 1.5);
    mason.prop(whim(b, 5) < 0.5 ? 'barrel' : 'sack', w - 0.7, d - 0.8, F);
    const [x, z] = mason.at(w - 1.9, -d + 0.7);
    mason.block(w - 1.9, -d + 0.65, 0.8, 0.5, F, F + 0.5, 'plank');
    mason.layout.chests.push({ building: b.id, at: [x, z] });
  }
  if (b.shop === 'sharnir') {
    const [x, z] = mason.at(-w + 1.7, 1.2);
    mason.block(-w + 1, 1.2, 0.7, 0.7, F, F + 0.45, 'plank');
    mason.layout.fits.sharnir = { at: [x, z] as Spot };
  }
}

function ruin({ b, mason, F }: Site): void {
  // The remainders of 2 and 4 deal the stones out to the four sides in turn, and steps of 0.37
  // scatter them along each side. Stone 3 goes to the side of positive u at -0.78 of its reach.
  // Heights run from 0.4 to 2.6, and each base is sunk a metre into the ground.
  for (let at = 0; at < 14; at++) {
    const [isAcross, side] = [at % 2 === 0, at % 4 < 2 ? -1 : 1];
    const along = ((at * 0.37) % 1) * 2 - 1;
    const high = 0.4 + 2.2 * whim(b, at);
    if (isAcross) mason.block(along * (b.w / 2 - 0.8), side * (b.d / 2), 1.8, 0.5, F - 1, F + high, 'stone');
    else mason.block(side * (b.w / 2), along * (b.d / 2 - 0.8), 0.5, 1.8, F - 1, F + high, 'stone');
  }
  mason.block(0.6, -0.4, 4, 0.3, F, F + 0.3, 'beam', { turn: 0.5 });
}

function tent({ b, mason, F }: Site): void {
  for (const u of [-1, 1])
    for (const v of [-1, 1]) mason.block((u * b.w) / 2, (v * b.d) / 2, 0.14, 0.14, F - 0.5, F + 1.9, 'beam');
  mason.block(0, 0, b.w + 0.8, b.d + 0.8, F + 1.7, F + 2.7, 'cloth', { roof: 'gable', kind: false });
  mason.block(-1, 0, 2.6, 1.2, F - 0.3, F + 0.7, 'log');
}

/** A tower: a room below, a roof to stand on, merlons around it. */
function tower(site: Site): void {
  const { b, mason, F, style } = site;
  const top = F + style.height;
  for (const y of [3.4, 7.2]) mason.block(0, 0, b.w - 0.4, b.d - 0.4, F + y, F + y + 0.25, 'plank', { kind: 'roof' });
  mason.block(0, 0, b.w + 0.7, b.d + 0.7, top - 0.4, top, style.wall, { kind: 'roof' });
  // The crown gets a copy of the building with the same 0.7 added as the roof slab, so the merlons
  // stand at the slab's edge.
  crown(mason.layout, { ...b, w: b.w + 0.7, d: b.d + 0.7 }, top, style.wall);
  if (b.id === 'white-tower') {
    mason.block(0, 0, 7, 7, top, top + 4, 'white', { kind: false });
    mason.block(0, 0, 8, 8, top + 4, top + 10, 'tile', { roof: 'peak', kind: false });
    mason.block(0, -b.d / 2 + 1.6, 1.4, 1, F, F + 0.6, 'stone');
    mason.block(0, -b.d / 2 + 1.2, 1.4, 0.3, F + 0.6, F + 2, 'cloth', { tint: [0.7, 0.2, 0.2] });
    for (const u of [-1, 1]) mason.light(u * 5, 0, F + 2.4, warm, 1.2);
  }
  mason.light(0, 0, F + 2, warm, 0.8);
}

/**
 * Lays trunk, platform and ladder, and returns the floor height that raise() uses for the rest of
 * the house. The platform stands `up` metres above the ground at the middle of the building.
 */
function inTree(b: Building, mason: Mason, up: number): number {
  const ground = mason.ground(0, 0);
  const F = ground + up;
  // The trunk goes through the back of the house.
  mason.block(0, -b.d / 2 - 0.2, 1.3, 1.3, ground - 0.6, F + 9, 'log', { turn: 0.4 });
  mason.block(0, -b.d / 2 - 0.2, 1.5, 1.5, ground - 0.6, ground + 1.2, 'log', { turn: 1.1, kind: false });
  mason.block(0, 0.3, b.w + 1, b.d + 1.6, F - 0.18, F, 'plank', { kind: 'floor' });
  for (const u of [-1, 1]) {
    mason.block(u * (b.w / 2), 0, 0.16, b.d + 1, F - 0.4, F - 0.18, 'beam', { kind: false });
    mason.block(u * (b.w / 2 + 0.42), b.d / 2 + 0.55, 0.08, 1, F, F + 0.9, 'beam');
  }
  const rail = b.d / 2 + 1.05;
  // The rail ends at u = -0.7 for any width, which leaves the front open where the ladder comes up
  // at 0.9.
  mason.block(-b.w / 4 - 0.55, rail, b.w / 2 - 0.3, 0.08, F + 0.8, F + 0.9, 'beam');
  const [x, z] = mason.at(0.9, rail + 0.38);
  const [topX, topZ] = mason.at(0.9, rail - 0.5);
  // Foot and top lie 0.38 + 0.5 = 0.88 metres apart on the ground plan, so this division gives a
  // direction of length one.
  const [fx, fz] = [topX - x, topZ - z].map((part) => part / 0.88) as [number, number];
  mason.layout.ladders.push({ x, z, y0: mason.T.meshHeightAt(x, z), y1: F, topX, topZ, fx, fz });
  // Rounded down, so no rung rises above the floor: a house 3 metres up has eight, the highest at
  // 2.8.
  const rungs = Math.floor((F - ground) / 0.35);
  for (const u of [-0.25, 0.25])
    mason.block(0.9 + u, rail + 0.05, 0.07, 0.07, ground - 0.2, F + 0.9, 'beam', { kind: false });
  for (let rung = 1; rung <= rungs; rung++)
    mason.block(0.9, rail + 0.05, 0.5, 0.05, ground + rung * 0.35, ground + rung * 0.35 + 0.05, 'beam', {
      kind: false,
    });
  return F;
}

/** Raises one building of the table, with all that is in it. */
export function raise(layout: Layout, T: Terrain, b: Building): void {
  const mason = new Mason(layout, T, b);
  // A copy, because the lines below change it; writing to the shared table would restyle all later
  // buildings of the kind.
  const style = { ...styles[b.kind] };
  if (b.kind === 'house') {
    // Repeated names are weights: log takes two parts in five here, and thatch two in four below.
    style.wall = (['log', 'log', 'plaster', 'white', 'plank'] as const)[Math.floor(whim(b, 1) * 5)]!;
    style.roof = (['thatch', 'thatch', 'shingle', 'tile'] as const)[Math.floor(whim(b, 2) * 4)]!;
    style.height += 0.3 * whim(b, 3);
  }
  if (b.id === 'outpost') Object.assign(style, { wall: 'stone', height: 8 });
  // Nine points of the ground plan, the middle included. The floor goes above the highest so that
  // the ground does not come through, and the foundation is measured from the lowest.
  const corners = [-0.5, 0, 0.5].flatMap((u) => [-0.5, 0, 0.5].map((v) => mason.ground(u * b.w, v * b.d)));
  const lowest = Math.min(...corners);
  const isLow = b.kind === 'barn' || b.kind === 'ruin' || b.kind === 'tent';
  const F = b.up ? inTree(b, mason, b.up) : Math.max(...corners) + (isLow ? 0.04 : 0.2);
  const width = style.door ?? 1.15;
  const u = b.kind === 'house' || b.kind === 'root' ? -b.w * 0.14 : 0;
  const door: DoorFrame = { u, v: b.d / 2, width };
  const site: Site = { b, mason, F, style, door };
  layout.houses[b.id] = { at: [b.x, b.z], rot: mason.rot, w: b.w, d: b.d, floor: F, roof: F + style.height };
  // How far the steps reach out from the door; the waiting place is set 0.8 beyond them. A house
  // in a tree has none, and its place lies on the platform.
  const out = b.up ? 0 : steps(mason, b, door, F);
  layout.doors[b.id] = {
    at: mason.at(u, b.d / 2 + (b.up ? 0.45 : out + 0.8)),
    face: mason.rot + Math.PI,
    inside: mason.at(u, b.d / 2 - 1.1),
  };
  layout.rooms.push({ building: b.id, at: mason.at(u, b.d / 2 - 1.1), y: F });
  // Tents and ruins are already entered in the layout by now, but get no foundation, walls, roof
  // or furniture from the lines below.
  if (b.kind === 'tent' || b.kind === 'ruin') {
    if (b.kind === 'tent') tent(site);
    else ruin(site);
    return;
  }
  if (!b.up) {
    // Goes 1.2 metres below the lowest point, so no gap shows under the house on a slope. It ends
    // just short of the floor, which is laid by the next line.
    mason.block(0, 0, b.w + 0.24, b.d + 0.24, lowest - 1.2, F - 0.06, 'stone', { kind: 'floor' });
    mason.block(0, 0, b.w + 0.06, b.d + 0.06, F - 0.3, F, 'floor', { kind: 'floor' });
  }
  walls(site);
  if (b.kind === 'tower') tower(site);
  else roof(site);
  furnish(site);
  if (b.kind === 'mill') sails(site);
  mason.light(door.u + 0.9, b.d / 2 + 0.35, F + 2.3, warm, b.shop ? 0.8 : 0.35);
}

function sails({ b, mason, F }: Site): void {
  // Just above the mill's wall, which is 6.4 high. The axle reaches from 0.4 inside the front to a
  // metre outside it, and the sails turn 0.9 in front of it.
  const y = F + 6.6;
  const v = b.d / 2 + 0.7;
  mason.block(0, v - 0.4, 0.35, 1.4, y - 0.18, y + 0.18, 'beam', { kind: false });
  mason.prop('sails', 0, v + 0.2, y);
}
