/*
 * Reckons the light of an area once and writes it into the corners of its meshes, and also builds
 * the sky around it. `bake` gets one shading function from `shadeOf`, cuts the boxes into nets of
 * corners, asks the light at each, and then copies the props in with their colours multiplied by
 * light. Meshes are gathered by texture, and a new one is begun before 16-bit indices run out.
 * `skyOf` stands apart: it fills a plain list of triangles with dome, sun, stars and ridges, all
 * through one `put` function.
 */
import type { AreaDef, Env, Light, SolidBox } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { type Colour, Mesh, type Point, stride } from './mesh.ts';
import { propMeshes } from './props.ts';

/** The light of an area at a place, for a surface that looks somewhere. */
export type Shade = (place: Point, normal: Point, isFine?: boolean) => [number, number, number];

/** How far sunlight and corners are asked about. */
const sunWay = 34;

export function shadeOf({ env, lights }: Pick<AreaDef, 'env' | 'lights'>, world: World): Shade {
  const { sun, sunDir, sky, ground } = env;
  // A direction of zero length is divided by 1, which keeps NaN out of the colours.
  const length = Math.hypot(...sunDir) || 1;
  // `sunDir` points away from the sun, so it is turned round to look towards it.
  const to = sunDir.map((part) => -part / length) as [number, number, number];
  return ([x, y, z], [nx, ny, nz], isFine = true) => {
    // 1 for a floor, 0.5 for a wall, 0 for a ceiling: the share of sky light against ground light.
    const up = ny * 0.5 + 0.5;
    // The rays start a little off the surface, or they would hit the very box they belong to.
    const [px, py, pz] = [x + nx * 0.08, y + ny * 0.08 + 0.02, z + nz * 0.08];
    const facing = Math.max(0, nx * to[0] + ny * to[1] + nz * to[2]);
    // Surfaces turned away from the sun are dark anyway and save the ray. What stands farther off
    // than `sunWay` casts no shadow.
    const isLit =
      facing > 0.02 && world.boxes.los(px, py, pz, px + to[0] * sunWay, py + to[1] * sunWay, pz + to[2] * sunWay);
    // Dims only the light of sky and ground; sun and lamps are added in full.
    const open = isFine ? openness(world, px, py, pz, ny) : 1;
    const light = [0, 1, 2].map(
      (at) => (ground[at]! * (1 - up) + sky[at]! * up) * open + (isLit ? sun[at]! * facing : 0),
    );
    for (const one of lights) addLamp(light, one, [x, y, z], [nx, ny, nz]);
    return light as [number, number, number];
  };
}

/**
 * Adds to `light` in place. No ray is cast, so lamps shine through walls. A lamp with `k` 1 at
 * distance 2, straight before the surface, gives 1.5 * 0.98 / 0.86, about 1.71 times its colour.
 */
export function addLamp(light: number[], { x, y, z, colour, k = 1 }: Light, at: Point, normal: Point): void {
  const [dx, dy, dz] = [x - at[0], y - at[1], z - at[2]];
  const square = dx * dx + dy * dy + dz * dz;
  // The reach is about 14. The strength has fallen to zero there, so no edge shows.
  if (square > 200) return;
  const d = Math.sqrt(square) || 1;
  // Even a surface turned away keeps a quarter.
  const facing = 0.25 + 0.75 * Math.max(0, (dx * normal[0] + dy * normal[1] + dz * normal[2]) / d);
  const strength = (1.5 * k * facing * Math.max(0, 1 - square / 200)) / (0.5 + square * 0.09);
  for (let part = 0; part < 3; part++) light[part]! += colour[part]! * strength;
}

/** Corners are darker: how much of the near surroundings is free. */
function openness(world: World, x: number, y: number, z: number, ny: number): number {
  // Walls are darkest at their foot, 0.55, and reach full light about 1.6 above the floor.
  if (Math.abs(ny) < 0.5) {
    const floor = world.groundAt(x, z, 0.05, y + 0.1);
    return Number.isFinite(floor) ? Math.min(1, 0.55 + (y - floor) * 0.28) : 1;
  }
  // Floors and ceilings look in four directions, 1.4 far and slightly upwards. Two free ones give
  // 0.76, four give 1.
  let free = 0;
  for (const [dx, dz] of [
    [1, 0],
    [-1, 0],
    [0, 1],
    [0, -1],
  ] as const)
    if (world.boxes.los(x, y + 0.25, z, x + dx * 1.4, y + 0.6, z + dz * 1.4)) free++;
  return 0.52 + free * 0.12;
}

/** At most so far apart lie the places at which light is reckoned. */
const grid = 1.5;

/** One side of a box as a net of places, so that light and shadow can lie on it. */
function face(mesh: Mesh, corner: Point, along: Point, up: Point, normal: Point, uvs: number, shade: Shade): void {
  const [wide, high] = [Math.hypot(...along), Math.hypot(...up)];
  if (wide < 0.001 || high < 0.001) return;
  // Beyond a length of 66 the cap of 44 cells takes over and the cells grow. It also bounds a face
  // to 45 * 45 = 2025 corners, on which the limit in `bake` relies.
  const [columns, rows] = [Math.min(44, Math.ceil(wide / grid)), Math.min(44, Math.ceil(high / grid))];
  const from = mesh.count;
  for (let row = 0; row <= rows; row++) {
    for (let column = 0; column <= columns; column++) {
      const [s, t] = [column / columns, row / rows];
      const place: Point = [
        corner[0] + along[0] * s + up[0] * t,
        corner[1] + along[1] * s + up[1] * t,
        corner[2] + along[2] * s + up[2] * t,
      ];
      // At its very edge a place would lie within the neighbour.
      const inner = (share: number) => Math.min(0.985, Math.max(0.015, share));
      // Only the light is asked for at the place drawn inwards; the corner itself stays where it
      // is, so faces still meet.
      const asked: Point = [
        corner[0] + along[0] * inner(s) + up[0] * inner(t),
        corner[1] + along[1] * inner(s) + up[1] * inner(t),
        corner[2] + along[2] * inner(s) + up[2] * inner(t),
      ];
      const isLevel = Math.abs(normal[1]) > 0.5;
      // Texture places come from the world, not from the box, so a pattern runs on across
      // neighbouring boxes. With `uvs` 2 a place at x 5 gets 2.5.
      const spot: [number, number] = isLevel
        ? [place[0] / uvs, place[2] / uvs]
        : [(Math.abs(normal[0]) > 0.5 ? place[2] : place[0]) / uvs, -place[1] / uvs];
      // The fourth colour number is the glow, and walls have none.
      mesh.vertex(place, normal, spot, [...shade(asked, normal), 0]);
      // The last row and column only close the net; no cell begins there.
      if (row === rows || column === columns) continue;
      const at = from + row * (columns + 1) + column;
      // With three columns the first cell is 0, 1, 5 and 0, 5, 4, as each row holds four corners.
      mesh.indices.push(at, at + 1, at + columns + 2, at, at + columns + 2, at + columns + 1);
    }
  }
}

function addBox(meshOf: (texture: string) => Mesh, box: SolidBox, shade: Shade): void {
  const { x0, y0, z0, x1, y1, z1, top, side, uvs } = box;
  const [w, h, d] = [x1 - x0, y1 - y0, z1 - z0];
  face(meshOf(top), [x0, y1, z0], [w, 0, 0], [0, 0, d], [0, 1, 0], uvs, shade);
  // An underside is left out unless the box hangs higher than 1.5.
  if (y0 > 1.5) face(meshOf(side), [x0, y0, z0], [w, 0, 0], [0, 0, d], [0, -1, 0], uvs, shade);
  // A floor's sides are seen only where one looks up at it.
  const low = y1 <= 0 ? Math.max(y0, y1 - 3) : y0;
  // A floor from -10 to 0 gets sides from -3 upwards, so this is 3 rather than 10.
  const tall = h - (low - y0);
  face(meshOf(side), [x0, low, z0], [w, 0, 0], [0, tall, 0], [0, 0, -1], uvs, shade);
  face(meshOf(side), [x0, low, z1], [w, 0, 0], [0, tall, 0], [0, 0, 1], uvs, shade);
  face(meshOf(side), [x0, low, z0], [0, 0, d], [0, tall, 0], [-1, 0, 0], uvs, shade);
  face(meshOf(side), [x1, low, z0], [0, 0, d], [0, tall, 0], [1, 0, 0], uvs, shade);
}

/** A wall stands on a foot and ends in a ledge: without them it would be a sheet of paper. */
function addTrim(meshOf: (texture: string) => Mesh, box: SolidBox, shade: Shade): void {
  const { x0, x1, y0, y1, z0, z1, side } = box;
  const isThin = Math.min(x1 - x0, z1 - z0) < 0.9;
  // Only thin walls of at least 2.6 that begin near the ground get a trim; hedges and cliffs do
  // not.
  if (!isThin || y1 - y0 < 2.6 || y0 > 1 || ['hedge', 'cliff'].includes(side)) return;
  const by = 0.07;
  const around = { ...box, x0: x0 - by, x1: x1 + by, z0: z0 - by, z1: z1 + by, top: side };
  // Skips the corner test, which saves rays on these narrow strips, and darkens them so that they
  // stand out.
  const dark: Shade = (place, normal) =>
    shade(place, normal, false).map((part) => part * 0.62) as [number, number, number];
  addBox(meshOf, { ...around, y0, y1: y0 + 0.38 }, dark);
  addBox(meshOf, { ...around, y0: y1 - 0.22, y1: y1 + 0.08 }, dark);
}

/** An area's walls and props with their light, one mesh for each texture. */
export function bake(def: AreaDef, world: World): Map<string, Mesh[]> {
  const meshes = new Map<string, Mesh[]>();
  // Ask again for each face or prop and don't keep the result, since the check for a full mesh
  // happens here. At 60,000 corners one more face still fits below 65,536; a prop's mesh must stay
  // below about 5,500.
  const meshOf = (texture: string): Mesh => {
    const list = meshes.get(texture) ?? [];
    if (!meshes.has(texture)) meshes.set(texture, list);
    // Indices have 16 bits.
    if (!list.length || list.at(-1)!.count > 60_000) list.push(new Mesh());
    return list.at(-1)!;
  };
  const shade = shadeOf(def, world);
  for (const box of def.boxes) {
    if (!box.render) continue;
    addBox(meshOf, box, shade);
    addTrim(meshOf, box, shade);
  }
  for (const prop of def.props) {
    for (const [texture, mesh] of Object.entries(propMeshes(prop))) {
      const own = meshOf(texture);
      // Taken before the corners are added: if 100 are there already, the prop's index 2 becomes
      // 102.
      const from = own.count;
      const { numbers } = mesh;
      for (let at = 0; at < numbers.length; at += stride) {
        const place: Point = [numbers[at]!, numbers[at + 1]!, numbers[at + 2]!];
        const normal: Point = [numbers[at + 3]!, numbers[at + 4]!, numbers[at + 5]!];
        const glow = numbers[at + 11]!;
        // Full glow cancels the light in the sum below, so the rays can be spared.
        const light = glow >= 1 ? [1, 1, 1] : shade(place, normal, false);
        // The glow pulls the light towards 1: light 0.4 with glow 0.5 gives 0.7 of the colour.
        const colour = [8, 9, 10].map(
          (part, index) => numbers[at + part]! * (light[index]! * (1 - glow) + glow),
        ) as unknown as Colour;
        own.vertex(place, normal, [numbers[at + 6]!, numbers[at + 7]!], [colour[0], colour[1], colour[2], glow]);
      }
      for (const index of mesh.indices) own.indices.push(from + index);
    }
  }
  return meshes;
}

/** The far end of everything: a sky, and whatever stands before it. Nine numbers a corner, as effects have them. */
export function skyOf({ fog, sky, sun, sunDir, far2 }: Env): Float32Array<ArrayBuffer> {
  const numbers: number[] = [];
  const put = (angle: number, radius: number, y: number, [r, g, b]: readonly number[], a = 1) =>
    numbers.push(Math.sin(angle) * radius, y, Math.cos(angle) * radius, 0.5, 0.5, r!, g!, b!, a);
  // Heights with their colours. Up to height 2 all is fog, so the far ground melts into the sky.
  const rows = [
    [-30, fog],
    [2, fog],
    [22, fog.map((part, at) => (part + sky[at]! * 0.8) / 2)],
    [60, sky.map((part) => part * 0.62)],
    [110, sky.map((part) => part * 0.32)],
  ] as const;
  const sides = 20;
  for (let side = 0; side < sides; side++) {
    const [a, b] = [(side / sides) * Math.PI * 2, ((side + 1) / sides) * Math.PI * 2];
    for (let row = 0; row + 1 < rows.length; row++) {
      const [[y0, c0], [y1, c1]] = [rows[row]!, rows[row + 1]!];
      // Each row is 18 narrower than the one below, which bends the wall into a dome.
      const [r0, r1] = [110 - row * 18, 110 - (row + 1) * 18];
      for (const [angle, r, y, c] of [
        [a, r0, y0, c0],
        [b, r0, y0, c0],
        [b, r1, y1, c1],
        [a, r0, y0, c0],
        [b, r1, y1, c1],
        [a, r1, y1, c1],
      ] as const)
        put(angle, r, y, c);
    }
  }
  // A sun or a moon, with its halo, and some stars where the sky is dark.
  const angle = Math.atan2(-sunDir[0], -sunDir[2]);
  // The steeper the light falls, the higher the sun: a downward part of 0.5 gives 36, a full 1
  // gives 46.
  const high = 26 + 20 * Math.min(1, -sunDir[1]);
  const light = sun.map((part) => Math.min(1, 0.35 + part));
  // From the widest and faintest to the small bright one, so the halo lies under the disc.
  for (const [size, alpha] of [
    [17, 0.07],
    [12, 0.09],
    [8, 0.14],
    [4.4, 0.95],
  ] as const)
    disc(put, angle, high, size, light, alpha);
  // Stars are triangles. Their places follow from their number, not from chance, so the sky is the
  // same each time.
  if (sky[0] + sky[1] + sky[2] < 1.3)
    for (let star = 0; star < 70; star++)
      disc(put, star * 2.4, 30 + ((star * 37) % 60), 0.28 + (star % 3) * 0.12, [1, 1, 0.95], 0.5, 3);
  if (far2) addRidge(put, far2, fog, sky);
  return new Float32Array(numbers);
}

function disc(
  put: Put,
  angle: number,
  y: number,
  size: number,
  colour: readonly number[],
  alpha: number,
  sides = 20,
): void {
  // Higher discs are drawn nearer, as the dome narrows: at height 46 the radius is 84.
  const radius = 96 - Math.max(0, y - 22) * 0.5;
  const corner = (side: number) => {
    const turn = (side / sides) * Math.PI * 2;
    // Dividing by the radius turns a width into an angle, so the disc is as wide as it is high.
    put(angle + (Math.sin(turn) * size) / radius, radius, y + Math.cos(turn) * size, colour, alpha);
  };
  for (let side = 0; side < sides; side++) {
    put(angle, radius, y, colour, alpha);
    corner(side);
    corner(side + 1);
  }
}

type Put = (angle: number, radius: number, y: number, colour: readonly number[], alpha?: number) => void;

/**
 * Heights of the ridge by angle. The angle is multiplied by whole numbers, so the line meets
 * itself after a full turn; 4.5 works too, because the absolute value repeats after half a wave.
 * The second layer is lowered so the first shows above it.
 */
const outlines: Readonly<Record<string, (angle: number, layer: number) => number>> = {
  hills: (a, layer) => 7 + 5 * Math.sin(a * 3 + layer * 2) + 3 * Math.sin(a * 7 + layer) - layer * 3,
  peaks: (a, layer) =>
    10 + 12 * Math.abs(Math.sin(a * 4.5 + layer)) + 5 * Math.abs(Math.sin(a * 11 + layer * 2)) - layer * 5,
  town: (a, layer) =>
    6 +
    7 * Math.abs(Math.round(Math.sin(a * 17 + layer * 3) * 3) / 3) +
    (Math.sin(a * 5 + layer) > 0.93 ? 12 : 0) -
    layer * 2,
  trees: (a, layer) => 11 + 4 * Math.abs(Math.sin(a * 23 + layer)) + 3 * Math.sin(a * 5) - layer * 3,
  waves: (a, layer) => 1.5 + Math.sin(a * 6 + layer * 2) - layer * 0.5,
};

function addRidge(put: Put, name: string, fog: readonly number[], sky: readonly number[]): void {
  // An unknown name gives hills.
  const outline = outlines[name] ?? outlines.hills!;
  for (const layer of [0, 1]) {
    const colour = fog.map((part, at) => part * (0.82 - layer * 0.24) + sky[at]! * 0.08);
    // The second layer stands nearer and takes less of the fog's colour.
    const radius = 104 - layer * 10;
    const steps = 120;
    for (let step = 0; step < steps; step++) {
      const [a, b] = [(step / steps) * Math.PI * 2, ((step + 1) / steps) * Math.PI * 2];
      // In a town both ends of a step have one height, which gives flat roofs and upright walls
      // instead of slopes.
      const [ya, yb] = [outline(a, layer), outline(name === 'town' ? a : b, layer)];
      // The feet have the plain fog colour, so the ridge grows out of the haze.
      put(a, radius, -30, fog);
      put(b, radius, -30, fog);
      put(b, radius, yb, colour);
      put(a, radius, -30, fog);
      put(b, radius, yb, colour);
      put(a, radius, ya, colour);
    }
  }
}
