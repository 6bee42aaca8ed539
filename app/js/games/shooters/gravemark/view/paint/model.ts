/*
 * Draws small solid scenes of boxes, cylinders and ellipsoids by sending one ray from the eye
 * through each pixel. model asks meet for the first hit of every part within the area reachOf
 * allows, keeps the nearest in a depth buffer, and colours it with shadeOf. A second buffer
 * remembers which part owns each pixel, and outline needs it complete before it can draw the
 * borders. Since rays have a z of 1, the distance along a ray is also the depth in eye space.
 */
import { rng } from './noise.ts';
import { C } from './palette.ts';
import { Pic, shift } from './pic.ts';

/** A body in eye space: x to the right, y up, z forward. */
interface Body {
  ramp: number;
  shade: number;
  /** Changes the shade along the body: grooves, worn edges. */
  mark?: (x: number, y: number, z: number) => number;
}
export type Part = Body &
  (
    | { kind: 'box'; x: number; y: number; z: number; w: number; h: number; d: number }
    | { kind: 'cyl'; x: number; y: number; r: number; z0: number; z1: number; hollow: boolean }
    | { kind: 'ell'; x: number; y: number; z: number; rx: number; ry: number; rz: number }
  );
type Mark = Body['mark'];

/** Middle, then size. */
export const box = (
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  d: number,
  ramp: number,
  shade: number,
  mark?: Mark,
): Part => ({ kind: 'box', x, y, z, w, h, d, ramp, shade, mark });
export const cyl = (
  x: number,
  y: number,
  r: number,
  z0: number,
  z1: number,
  ramp: number,
  shade: number,
  mark?: Mark,
  hollow = false,
): Part => ({ kind: 'cyl', x, y, r, z0, z1, hollow, ramp, shade, mark });
export const ell = (
  x: number,
  y: number,
  z: number,
  rx: number,
  ry: number,
  rz: number,
  ramp: number,
  shade: number,
  mark?: Mark,
): Part => ({ kind: 'ell', x, y, z, rx, ry, rz, ramp, shade, mark });

/** Dark rings at equal distances. */
export const grooves =
  (every: number, deep = 3): Mark =>
  (_x, _y, z) =>
    ((z % every) + every) % every < every * 0.35 ? -deep : 0;

/** Where the eye is for weapons that are carried low. */
export const HEAVY_CAMY = 1.2;

/**
 * Pixels per unit at depth 1: something one unit wide takes 22.6 pixels at depth 10.
 */
const FOCAL = 226;
/** The view from above the horizon to its lower edge, with a margin for weapons that are raised. */
const LEFT = -160;
const TOP = -56;
const WIDTH = 320;
const HEIGHT = 184;
/**
 * The view's lower edge lies at row 104 + 56 = 160 of the 184, so 24 rows remain below it for the
 * margin.
 */
const BOTTOM = 104;
/**
 * Points towards the light: left, up, and back to the eye. Here y runs up, unlike in pictures.
 */
const LIGHT = [-0.42, 0.74, -0.52] as const;

/** How wide the worn edges of a box are. */
const WORN = 0.1;

interface Hit {
  /**
   * Depth of the hit; model compares it between parts.
   */
  away: number;
  /** Lighter where an edge is worn bright. */
  worn?: number;
  nx: number;
  ny: number;
  nz: number;
}

/** Where a ray from the eye through (dx, dy, 1) first meets a part. */
function meet(part: Part, camY: number, dx: number, dy: number): Hit | undefined {
  if (part.kind === 'box') return meetBox(part, camY, dx, dy);
  if (part.kind === 'ell') {
    const { x, y, z, rx, ry, rz } = part;
    // Dividing by the radii turns the ellipsoid into a ball of radius 1 at the origin, and eye and
    // ray are scaled with it.
    const [ox, oy, oz] = [-x / rx, (camY - y) / ry, -z / rz];
    const [rayX, rayY, rayZ] = [dx / rx, dy / ry, 1 / rz];
    const a = rayX * rayX + rayY * rayY + rayZ * rayZ;
    const b = ox * rayX + oy * rayY + oz * rayZ;
    const root = b * b - a * (ox * ox + oy * oy + oz * oz - 1);
    if (root < 0) return undefined;
    const away = (-b - Math.sqrt(root)) / a;
    // Drops hits at depth 1 or nearer, and those behind the eye. Only the near side is tried, so
    // an ellipsoid around the eye does not appear.
    if (away <= 1) return undefined;
    // The second division by the radii makes this a true normal of the ellipsoid. Its length is
    // not 1; shadeOf evens that out.
    return { away, nx: (ox + rayX * away) / rx, ny: (oy + rayY * away) / ry, nz: (oz + rayZ * away) / rz };
  }
  return meetCylinder(part, camY, dx, dy);
}

function meetBox(
  { x, y, z, w, h, d }: Extract<Part, { kind: 'box' }>,
  camY: number,
  dx: number,
  dy: number,
): Hit | undefined {
  // The ray is inside the box from the last entry to the first exit over the three axes. Starting
  // at 1 cuts off what is nearer, and a box cut there shows a face towards the eye.
  let from = 1;
  let to = Infinity;
  let axis = 2;
  const origin = [0, camY, 0];
  const ray = [dx, dy, 1];
  const middle = [x, y, z];
  const size = [w / 2, h / 2, d / 2];
  for (let at = 0; at < 3; at++) {
    const near = (middle[at]! - Math.sign(ray[at]!) * size[at]! - origin[at]!) / ray[at]!;
    const far = (middle[at]! + Math.sign(ray[at]!) * size[at]! - origin[at]!) / ray[at]!;
    // A ray parallel to these two faces never crosses them: it misses if the eye lies outside
    // them, and otherwise this axis sets no limit.
    if (ray[at] === 0) {
      if (Math.abs(origin[at]! - middle[at]!) > size[at]!) return undefined;
      continue;
    }
    // The axis entered last is the face that is seen, and it decides the normal.
    if (near > from) [from, axis] = [near, at];
    to = Math.min(to, far);
  }
  if (from >= to) return undefined;
  const normal = [0, 0, 0];
  normal[axis] = -Math.sign(ray[axis]!);
  // Close to an edge means within WORN of the border on one of the two axes that lie in the face.
  const worn = [0, 1, 2].some((at) => {
    const inside = size[at]! - Math.abs(origin[at]! + ray[at]! * from - middle[at]!);
    return at !== axis && inside < WORN;
  });
  return { away: from, nx: normal[0]!, ny: normal[1]!, nz: normal[2]!, worn: worn ? 2 : 0 };
}

function meetCylinder(
  { x, y, r, z0, z1 }: Extract<Part, { kind: 'cyl' }>,
  camY: number,
  dx: number,
  dy: number,
): Hit | undefined {
  const capX = dx * z0 - x;
  const capY = camY + dy * z0 - y;
  // The near end is tested first: a ray within the radius at depth z0 meets the flat cap and needs
  // no test of the side.
  if (capX * capX + capY * capY <= r * r) return { away: z0, nx: 0, ny: 0, nz: -1 };
  const a = dx * dx + dy * dy;
  const b = -x * dx + (camY - y) * dy;
  const root = b * b - a * (x * x + (camY - y) ** 2 - r * r);
  // With a at 0 the ray runs parallel to the axis and cannot meet the side, and the division below
  // would fail.
  if (root < 0 || a === 0) return undefined;
  const away = (-b - Math.sqrt(root)) / a;
  // The formula describes an endless cylinder, so hits before z0 or beyond z1 do not count.
  if (away < z0 || away > z1) return undefined;
  return { away, nx: (dx * away - x) / r, ny: (camY + dy * away - y) / r, nz: 0 };
}

/** The part of the picture in which a part can appear. */
function reachOf(part: Part, camY: number): readonly [left: number, top: number, right: number, bottom: number] {
  const half =
    part.kind === 'box' ? [part.w / 2, part.h / 2] : part.kind === 'cyl' ? [part.r, part.r] : [part.rx, part.ry];
  // Both ends are needed, as perspective spreads them. For a cylinder at x 2 with radius 0.5 from
  // depth 4 to 8, the right border comes from the near end (column 301) and the left from the far
  // one (202).
  const depths =
    part.kind === 'cyl'
      ? [part.z0, part.z1]
      : [-1, 1].map((way) => part.z + way * (part.kind === 'box' ? part.d / 2 : part.rz));
  const across: number[] = [];
  const down: number[] = [];
  for (const depth of depths) {
    for (const way of [-1, 1]) {
      // Depths below 1 are held at 1, which avoids dividing by zero or turning the projection
      // over.
      const away = Math.max(1, depth);
      across.push(((part.x + way * half[0]!) / away) * FOCAL - LEFT);
      down.push((-(part.y + way * half[1]! - camY) / away) * FOCAL - TOP);
    }
  }
  const within = (value: number, most: number) => Math.max(0, Math.min(most, value));
  // One pixel of slack against rounding, then held within the picture, so the loops in model never
  // index outside the buffers.
  return [
    within(Math.floor(Math.min(...across)) - 1, WIDTH),
    within(Math.floor(Math.min(...down)) - 1, HEIGHT),
    within(Math.ceil(Math.max(...across)) + 1, WIDTH),
    within(Math.ceil(Math.max(...down)) + 1, HEIGHT),
  ];
}

function shadeOf(part: Part, hit: Hit, dx: number, y: number, rough: number): number {
  // In a cylinder only the cap has a normal with z, so this blackens the mouth of a barrel and
  // leaves its side alone.
  if (part.kind === 'cyl' && part.hollow && hit.nz !== 0) return 1;
  const lit = (hit.nx * LIGHT[0] + hit.ny * LIGHT[1] + hit.nz * LIGHT[2]) / Math.hypot(hit.nx, hit.ny, hit.nz);
  // The high power keeps the gleam to a small spot: 3.5 shades at full light, but only about 0.24
  // at 0.8. Boxes have flat faces and use their worn edges instead.
  const gleam = part.kind === 'box' ? (hit.worn ?? 0) : Math.max(0, lit) ** 12 * 3.5;
  return part.shade + lit * 4.5 + (part.mark?.(dx * hit.away, y, hit.away) ?? 0) + gleam + rough;
}

/** Draws parts as the eye sees them. The picture's origin is the middle of the view's lower edge. */
export function model(parts: readonly Part[], camY = 0): Pic {
  const pic = new Pic(WIDTH, HEIGHT).origin(-LEFT, BOTTOM - TOP);
  // -1 marks a pixel no part has reached.
  const owners = new Int16Array(WIDTH * HEIGHT).fill(-1);
  const nearest = new Float32Array(WIDTH * HEIGHT).fill(Infinity);
  const random = rng(7);
  parts.forEach((part, index) => {
    const [left, top, right, bottom] = reachOf(part, camY);
    for (let row = top; row < bottom; row++) {
      // Turns a row into the slope of its ray, through the middle of the pixel; the minus is there
      // because rows run down and y runs up.
      const dy = -(row + 0.5 + TOP) / FOCAL;
      for (let column = left; column < right; column++) {
        const dx = (column + 0.5 + LEFT) / FOCAL;
        const at = row * WIDTH + column;
        const hit = meet(part, camY, dx, dy);
        // A nearer part wins whatever the order of the list, but the grain depends on that order,
        // as a random number is drawn for each hit that is kept.
        if (!hit || hit.away >= nearest[at]!) continue;
        nearest[at] = hit.away;
        pic.px[at] = C(part.ramp, shadeOf(part, hit, dx, camY + dy * hit.away, (random() - 0.5) * 1.1));
        owners[at] = index;
      }
    }
  });
  outline(pic, owners);
  return trimmed(pic);
}

/** A dark line where one part ends before another. */
function outline(pic: Pic, owners: Int16Array): void {
  for (let at = 0; at < owners.length; at++) {
    if (owners[at]! < 0) continue;
    // Looks right and down only, so a border between two parts darkens one pixel and not two. The
    // next test adds the rim towards empty pixels above and to the left.
    const isRim = [1, WIDTH].some((step) => owners[at + step] !== undefined && owners[at + step] !== owners[at]);
    if (isRim || owners[at - WIDTH] === -1 || owners[at - 1] === -1) pic.px[at] = shift(pic.px[at]!, -2);
  }
}

/** Without the empty margins. */
export function trimmed(pic: Pic): Pic {
  // The borders start inside out, so the first painted pixel sets all four. If there is none,
  // right stays below left and the picture comes back unchanged.
  let [left, top, right, bottom] = [pic.w, pic.h, 0, 0];
  for (let y = 0; y < pic.h; y++) {
    for (let x = 0; x < pic.w; x++) {
      if (!pic.get(x, y)) continue;
      left = Math.min(left, x);
      top = Math.min(top, y);
      right = Math.max(right, x + 1);
      bottom = Math.max(bottom, y + 1);
    }
  }
  if (right <= left) return pic;
  const small = new Pic(right - left, bottom - top).fill((x, y) => pic.get(x + left, y + top));
  // Moves the origin with the cut, so the picture still lands in the same place: an origin of 160
  // with 100 columns removed becomes 60.
  return small.origin(pic.ox - left, pic.oy - top);
}
