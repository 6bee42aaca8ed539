/*
 * Turns the blocks of one chunk into vertices, those of liquid 8 in one builder and all others in
 * a second one. Tables by block id are filled as the module loads; then buildChunkMesh has gather
 * copy the chunk with its rim into shared arrays, and walks every column, sending each cell to
 * addCube, addLiquid or addShape. For cubes, lightFace leaves its result in the shared `corner`,
 * which addFace must read before the next face is lit. As these arrays are shared, meshes can only
 * be built one after another.
 */
import { BLOCKS, type Block } from '../rules/blocks.ts';
import { type Box, blockBox, doorBits, MODEL_BOX, stairsStep } from '../rules/boxes.ts';
import { CH, type Chunk } from '../rules/chunk.ts';
import '../rules/kinds.ts';
import type { World } from '../rules/world.ts';
import { hasTile, uvOf } from './atlas.ts';
import { FACES, type MeshBuilder, type TextureSet } from './mesh-builder.ts';

/** Pictures of a kind by face; the front of what has one looks along +z until it is turned. */
export function texturesOf({
  tex,
  faces,
}: Pick<Block, 'tex' | 'faces'>): Required<Pick<TextureSet, 'top' | 'bottom' | 'side' | 'front'>> {
  // A face gets its own picture only if the kind asks for faces and the atlas has that name. A
  // kind with a top but no bottom picture shows its top below as well.
  const own = (face: string) => (faces && hasTile(`${tex}_${face}`) ? `${tex}_${face}` : undefined);
  const top = own('top') ?? tex;
  return { top, bottom: own('bottom') ?? top, side: tex, front: own('front') ?? tex };
}

const opaque = new Uint8Array(256);
/** 1 for whole cells, 2 for liquids, 3 for all other shapes. */
const shapes = new Uint8Array(256);
/**
 * Cubes that can be seen through: where two of one kind touch, the faces between them are left
 * out.
 */
const selfHiding = new Uint8Array(256);
/** Corners of the pictures of all kinds: 16 numbers each for side, top, bottom and front. */
const pictures = new Float32Array(256 * 16);
const hasFront = new Uint8Array(256);
for (const kind of BLOCKS) {
  // Id 0 keeps zeros in all tables, so it hides nothing and buildChunkMesh passes over it by its
  // shape.
  if (!kind || kind.id === 0) continue;
  opaque[kind.id] = Number(kind.opaque);
  shapes[kind.id] = kind.liquid ? 2 : kind.model === 'cube' ? 1 : 3;
  selfHiding[kind.id] = Number(!kind.opaque && kind.model === 'cube');
  const { side, top, bottom, front } = texturesOf(kind);
  // This order is what the picture numbers 0 to 3 in addCube stand for; change both together.
  for (const [at, name] of [side, top, bottom, front].entries()) pictures.set(uvOf(name), kind.id * 16 + at * 4);
  hasFront[kind.id] = Number(front !== side);
}

// The chunk with a rim of its neighbours, so that no cell has to ask where it lies.
const X = 18 * 66;
const Z = 66;
const cells = new Uint8Array(18 * X);
const states = new Uint8Array(18 * X);
const lights = new Uint8Array(18 * X);

function gather(world: World, { cx, cz }: Chunk): void {
  for (let x = -1; x < 17; x++)
    for (let z = -1; z < 17; z++) {
      const chunk = world.chunkAt(cx * 16 + x, cz * 16 + z);
      const to = (x + 1) * X + (z + 1) * Z;
      // The mask finds the place within the neighbour: x = -1 becomes its column 15, and x = 16
      // its column 0.
      const from = ((x & 15) << 10) | ((z & 15) << 6);
      // The faces under the lowest layer are left out only as long as kind 7 is opaque.
      cells[to] = 7; // Nobody sees the world from below.
      if (!chunk) {
        // A chunk that is not there counts as empty cells in full daylight, 15 for the sky and 0
        // for lamps. The old states may stay, as they are only read where the id is not 0.
        cells.fill(0, to + 1, to + 66);
        lights.fill(0xf0, to + 1, to + 66);
        continue;
      }
      cells.set(chunk.blocks.subarray(from, from + CH), to + 1);
      states.set(chunk.meta.subarray(from, from + CH), to + 1);
      lights.set(chunk.light.subarray(from, from + CH), to + 1);
      // The place above the highest layer is empty and bright, so that tops up there are drawn and
      // lit.
      cells[to + 65] = 0;
      lights[to + 65] = 0xf0;
    }
}

/** For each face: the step to the cell before it, and for each corner the steps to the two cells beside that one. */
const ways = FACES.map(({ name, corners }, face) => {
  // Needs FACES in pairs: the two faces along x first, then those along y, then those along z.
  const axis = face >> 1 === 0 ? 0 : face >> 1 === 1 ? 1 : 2;
  const strides = [X, 1, Z];
  const isHigh = ['right', 'top', 'front'].includes(name);
  const out = strides[axis]! * (isHigh ? 1 : -1);
  const others = [0, 1, 2].filter((one) => one !== axis);
  // For the right face, the corner at y = 1, z = 0 gets the steps +1 and -66, while `out` is
  // +1188.
  const beside = corners.map((corner) => others.map((one) => strides[one]! * (corner[one] ? 1 : -1)));
  // Pictures are stored from the top down, hence 1 - y on upright faces.
  const uvs = corners.map(([x, y, z]) => [axis === 0 ? (isHigh ? 1 - z : z) : x, axis === 1 ? z : 1 - y]);
  return { out, beside, uvs };
});
const corner = { sky: new Float32Array(4), block: new Float32Array(4), shade: new Float32Array(4) };

/** Soft light: each corner is lit by the four cells that meet there, and darkened by those of them that are full. */
function lightFace(place: number, face: number): void {
  const { out, beside } = ways[face]!;
  const front = place + out;
  for (let at = 0; at < 4; at++) {
    const [one, other] = beside[at] as [number, number];
    let sky = lights[front]! >> 4;
    let block = lights[front]! & 15;
    // The count starts at 1 for the cell before the face, which addCube has found not to be
    // opaque, so the division below is never by zero.
    let [count, full] = [1, 0];
    const isShutOne = opaque[cells[front + one]!]!;
    const isShutOther = opaque[cells[front + other]!]!;
    for (let side = 0; side < 3; side++) {
      const cell = front + (side === 0 ? one : side === 1 ? other : one + other);
      // The cell across the corner also counts as full when both beside it are, or light would
      // leak through a closed edge.
      if (opaque[cells[cell]!] || (side === 2 && isShutOne && isShutOther)) {
        full++;
        continue;
      }
      sky += lights[cell]! >> 4;
      block += lights[cell]! & 15;
      count++;
    }
    // With sky light 15 in front, 15 and 11 in two others and the last one full, the corner gets
    // 41 / 3, about 13.7, and 0.83 of the face's shade.
    corner.sky[at] = sky / count;
    corner.block[at] = block / count;
    corner.shade[at] = FACES[face]!.shade * (1 - full * 0.17);
  }
}

function addFace(b: MeshBuilder, id: number, face: number, x: number, y: number, z: number, picture: number): void {
  const { corners } = FACES[face]!;
  const { uvs } = ways[face]!;
  const from = id * 16 + picture * 4;
  const [u0, v0, u1, v1] = [pictures[from]!, pictures[from + 1]!, pictures[from + 2]!, pictures[from + 3]!];
  const { sky, block, shade } = corner;
  // The two triangles meet along the brighter diagonal, or a single dark corner would look like a fold.
  const turn =
    shade[0]! + shade[2]! + (sky[0]! + sky[2]!) * 0.05 < shade[1]! + shade[3]! + (sky[1]! + sky[3]!) * 0.05 ? 1 : 0;
  for (let step = 0; step < 4; step++) {
    // Beginning one corner later keeps the direction round the face and only moves the diagonal.
    const at = (step + turn) & 3;
    const [cx, cy, cz] = corners[at]!;
    const [u, v] = uvs[at] as [number, number];
    b.vertex(x + cx, y + cy, z + cz, u0 + (u1 - u0) * u, v0 + (v1 - v0) * v, sky[at]!, block[at]!, shade[at]!);
  }
}

/** The side that the front of a block was turned to: its state counts −z, +x, +z, −x. */
const frontFace = [4, 1, 5, 0];

function addCube(b: MeshBuilder, id: number, place: number, x: number, y: number, z: number): void {
  for (let face = 0; face < 6; face++) {
    const next = cells[place + ways[face]!.out]!;
    // An opaque neighbour hides the face, and so does one of the same kind if that kind hides
    // itself.
    if (opaque[next] || (next === id && selfHiding[id])) continue;
    lightFace(place, face);
    const isFront = hasFront[id] && frontFace[states[place]! & 3] === face;
    addFace(b, id, face, x, y, z, face === 2 ? 1 : face === 3 ? 2 : isFront ? 3 : 0);
  }
}

/** How high a liquid stands where four cells meet. */
function surface(id: number, place: number, dx: number, dz: number): number {
  // The mean of those of the four cells that hold this liquid; `place` is one of them, so the
  // count is at least 1. States 0 and 2 give (0.88 + 0.66) / 2 = 0.77. Neighbours ask about the
  // same four cells for a shared corner, so their surfaces meet without a gap.
  let [sum, count] = [0, 0];
  for (const cell of [place, place + dx, place + dz, place + dx + dz]) {
    if (cells[cell] !== id) continue;
    // With the same liquid on top, the corner goes all the way up, or a gap would show between the
    // two.
    if (cells[cell + 1] === id) return 1;
    const state = states[cell]!;
    sum += state === 0 || state === 8 ? 0.88 : 0.88 - state * 0.11;
    count++;
  }
  return sum / count;
}

function addLiquid(b: MeshBuilder, id: number, place: number, x: number, y: number, z: number): void {
  const [u0, v0, u1, v1] = uvOf(BLOCKS[id]!.key);
  for (const [face, { corners }] of FACES.entries()) {
    const next = cells[place + ways[face]!.out]!;
    // The top face stays even under an opaque block, as the surface can lie lower than that block.
    if (next === id || (opaque[next] && face !== 2)) continue;
    const before = lights[place + ways[face]!.out]!;
    const own = lights[place]!;
    // The brighter of both cells counts, since the one before the face may be a full block without
    // light.
    const [sky, block] = [Math.max(before >> 4, own >> 4), Math.max(before & 15, own & 15)];
    for (const [at, [cx, cy, cz]] of corners.entries()) {
      const high = cy ? surface(id, place, cx ? X : -X, cz ? Z : -Z) : 0;
      const [u, v] = ways[face]!.uvs[at] as [number, number];
      b.vertex(x + cx, y + high, z + cz, u0 + (u1 - u0) * u, v0 + (v1 - v0) * v, sky, block, FACES[face]!.shade);
    }
  }
}

const crossed = [
  [0.08, 0.08, 0.92, 0.92],
  [0.08, 0.92, 0.92, 0.08],
] as const;

function addPlant(b: MeshBuilder, kind: Block, sky: number, block: number, x: number, y: number, z: number): void {
  const [u0, v0, u1, v1] = uvOf(kind.tex);
  // Nobody has planted them in rows, unless somebody has.
  const isSown = /wheat|beet/.test(kind.key);
  // One of seven shifts, from -0.45 to about 0.41, worked out from x and z alone, so that a plant
  // stands in the same spot whenever the chunk is built again.
  const shift = isSown ? 0 : ((((x * 73856093) ^ (z * 19349663)) >>> 4) % 7) / 7 - 0.45;
  for (const [x0, z0, x1, z1] of crossed) {
    const [ax, az, bx, bz] = [x + x0 + shift * 0.3, z + z0 - shift * 0.25, x + x1 + shift * 0.3, z + z1 - shift * 0.25];
    b.vertex(ax, y, az, u0, v1, sky, block, 0.85);
    b.vertex(bx, y, bz, u1, v1, sky, block, 0.85);
    b.vertex(bx, y + 1, bz, u1, v0, sky, block, 1);
    b.vertex(ax, y + 1, az, u0, v0, sky, block, 1);
  }
}

const part = (x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): Box => ({
  x0,
  y0,
  z0,
  x1,
  y1,
  z1,
});
const bellParts = [
  part(0.3, 0.25, 0.3, 0.7, 0.75, 0.7),
  part(0.22, 0.12, 0.22, 0.78, 0.25, 0.78),
  part(0.44, 0.75, 0.44, 0.56, 1, 0.56),
];

function addTorch(b: MeshBuilder, meta: number, sky: number, x: number, y: number, z: number): void {
  const set = { side: 'torch', top: 'flame' };
  // State 0 stands upright, 1 to 4 lean towards +x, -x, +z and -z, and 5 to 7 have no entry and
  // get no direction.
  const lean = [
    [0, 0],
    [1, 0],
    [-1, 0],
    [0, 1],
    [0, -1],
  ][meta & 7] ?? [0, 0];
  // Must be read before the box is added: it marks where the torch's own vertices begin, for the
  // lean afterwards.
  const from = b.length;
  b.box(part(7 / 16, 0, 7 / 16, 9 / 16, 12 / 16, 9 / 16), set, sky, 15, x, y + (meta ? 0.2 : 0), z);
  if (meta) b.lean(from, lean[0]! * 0.4, lean[1]! * 0.4, y + 0.2, -0.45);
}

/** Fences reach for what they can hold on to. */
function addFence(
  b: MeshBuilder,
  kind: Block,
  place: number,
  sky: number,
  block: number,
  x: number,
  y: number,
  z: number,
): void {
  const set = texturesOf(kind);
  b.box(MODEL_BOX.fence!, set, sky, block, x, y, z);
  for (const [way, dx, dz] of [
    [X, 1, 0],
    [-X, -1, 0],
    [Z, 0, 1],
    [-Z, 0, -1],
  ] as const) {
    const next = cells[place + way]!;
    // Only an opaque block or a fence of the same kind gets the two rails. They run to the edge of
    // the cell, where those of the next fence go on.
    if (!opaque[next] && next !== kind.id) continue;
    for (const low of [0.35, 0.72]) {
      const [x0, x1] = dx ? (dx > 0 ? [0.62, 1] : [0, 0.38]) : [0.44, 0.56];
      const [z0, z1] = dz ? (dz > 0 ? [0.62, 1] : [0, 0.38]) : [0.44, 0.56];
      b.box(part(x0, low, z0, x1, low + 0.17, z1), set, sky, block, x, y, z);
    }
  }
}

function addShape(b: MeshBuilder, kind: Block, place: number, x: number, y: number, z: number): void {
  const meta = states[place]!;
  // What does not fill its cell is lit by its own light, or by that above it where it has none.
  const [own, above] = [lights[place]!, lights[place + 1]!];
  // A solid shape may hold no light itself, so it borrows from above, one step weaker: 0 of its
  // own and 15 above give 14.
  const sky = Math.max(own >> 4, kind.solid ? (above >> 4) - 1 : 0);
  const block = Math.max(own & 15, kind.solid ? (above & 15) - 1 : 0);
  const set = texturesOf(kind);
  const plain = { side: set.side, top: set.top, bottom: set.bottom };
  if (kind.model === 'cross') addPlant(b, kind, sky, kind.light ? Math.max(block, 11) : block, x, y, z);
  else if (kind.model === 'torch') addTorch(b, meta, sky, x, y, z);
  else if (kind.model === 'fence') addFence(b, kind, place, sky, block, x, y, z);
  else if (kind.model === 'stairs') {
    b.box(MODEL_BOX.slab!, plain, sky, block, x, y, z);
    b.box(stairsStep(meta), plain, sky, block, x, y, z);
  } else if (kind.model === 'bell') for (const one of bellParts) b.box(one, plain, sky, block, x, y, z);
  else if (kind.model === 'door') {
    // The upper half wears the kind's top picture on its sides.
    const side = meta & doorBits.upper ? set.top : set.side;
    b.box(blockBox(kind, meta), { side, top: 'planks', bottom: 'planks' }, sky, block, x, y, z);
  } else if (kind.model === 'sign') {
    const isAcross = (meta & 1) === 1;
    const [board, post] = [part(0.06, 0.45, 0.45, 0.94, 0.98, 0.55), part(0.45, 0, 0.46, 0.55, 0.45, 0.54)];
    // An odd state swaps x and z, which turns the sign by a quarter.
    const turned = ({ x0, y0, z0, x1, y1, z1 }: Box) =>
      isAcross ? part(z0, y0, x0, z1, y1, x1) : part(x0, y0, z0, x1, y1, z1);
    b.box(turned(board), plain, sky, block, x, y, z);
    b.box(turned(post), { side: 'planks' }, sky, block, x, y, z);
  } else if (kind.model === 'ladder' || kind.model === 'pad') addSheet(b, kind, meta, sky, block, x, y, z);
  else b.box(blockBox(kind, meta), plain, sky, kind.light ? 15 : block, x, y, z);
}

/** One thin face: a ladder at its wall, a leaf on the water. */
function addSheet(
  b: MeshBuilder,
  kind: Block,
  meta: number,
  sky: number,
  block: number,
  x: number,
  y: number,
  z: number,
): void {
  const [u0, v0, u1, v1] = uvOf(kind.tex);
  const uvs = [
    [u0, v1],
    [u1, v1],
    [u1, v0],
    [u0, v0],
  ] as const;
  // The lowest bit picks the wall and the next one the axis: states 0 and 1 lie at z = 0.93 and
  // 0.07, states 2 and 3 at x = 0.93 and 0.07.
  const deep = [0.93, 0.07][meta & 1]!;
  // A pad hangs 0.1 below its own cell. That is height 0.9 in the cell beneath, just above still
  // water at 0.88.
  const corners: (readonly [number, number, number])[] =
    kind.model === 'pad'
      ? [
          [0, -0.1, 1],
          [1, -0.1, 1],
          [1, -0.1, 0],
          [0, -0.1, 0],
        ]
      : (meta & 3) < 2
        ? [
            [0, 0, deep],
            [1, 0, deep],
            [1, 1, deep],
            [0, 1, deep],
          ]
        : [
            [deep, 0, 0],
            [deep, 0, 1],
            [deep, 1, 1],
            [deep, 1, 0],
          ];
  b.quad(
    corners.map(([cx, cy, cz]) => [x + cx, y + cy, z + cz] as const),
    uvs,
    sky,
    block,
    0.9,
  );
}

/** The faces of a chunk that somebody could see, and those of its water, until the builders are used again. */
export function buildChunkMesh(
  world: World,
  chunk: Chunk,
  opaqueBuilder: MeshBuilder,
  waterBuilder: MeshBuilder,
): { opaque: Float32Array<ArrayBuffer>; water: Float32Array<ArrayBuffer> } {
  // Must come first, as everything below reads the gathered copies and not the chunk, apart from
  // its heights.
  gather(world, chunk);
  opaqueBuilder.reset();
  waterBuilder.reset();
  const [left, near] = [chunk.cx * 16, chunk.cz * 16];
  for (let x = 0; x < 16; x++)
    for (let z = 0; z < 16; z++) {
      const from = (x + 1) * X + (z + 1) * Z + 1;
      // The loop stops below this height, so a block at or above it would not be drawn.
      const top = chunk.heights[x * 16 + z]!;
      for (let y = 0; y < top; y++) {
        const id = cells[from + y]!;
        const shape = shapes[id]!;
        if (shape === 0) continue;
        if (shape === 1) addCube(opaqueBuilder, id, from + y, left + x, y, near + z);
        else if (shape === 2) addLiquid(id === 8 ? waterBuilder : opaqueBuilder, id, from + y, left + x, y, near + z);
        else addShape(opaqueBuilder, BLOCKS[id]!, from + y, left + x, y, near + z);
      }
    }
  return { opaque: opaqueBuilder.view(), water: waterBuilder.view() };
}
