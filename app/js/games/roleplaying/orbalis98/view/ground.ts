/*
 * Turns the tiles of an area into one fixed mesh and works out how brightly its lamps light it.
 * One tile is one unit wide, y points up, and the floor lies at 0. lightOf makes a light map;
 * buildGround puts it on the mesh builder, walks the tiles, and hands each to the wall, floor and
 * prop painters. The builder carries state between calls: `light`, `isWall` and `isMass` apply to
 * whatever is added while they are set, so they have to be reset in time. The surroundings are
 * painted last, after the light is taken away.
 */
import { floorBeside } from '../rules/area.ts';
import type { Game } from '../rules/game.ts';
import { tileAt } from '../rules/ground.ts';
import type { Area, Decor, Door, Theme } from '../rules/types.ts';
import { type Colour, MeshBuilder, type Rgb, rgb, shade } from './mesh.ts';

export const wallHeight = 3;
/**
 * Lower than wallHeight by 0.4, the gap that doorFrame closes with a lintel.
 */
export const doorHeight = 2.6;
/** What is left of a wall that would hide the party. */
const stub = 0.7;

/** The same number for the same cell each time: stones differ, but do not change. */
const grain = (x: number, z: number): number => {
  // Keeps the fraction of a large sine. Taking the floor, not the truncated value, puts negative
  // products between 0 and 1 too, so the result can be scaled to pick from a list.
  const mixed = Math.sin(x * 127.1 + z * 311.7) * 43758.5453;
  return mixed - Math.floor(mixed);
};

/**
 * Takes fractional tile coordinates and gives red, green and blue factors. These are not capped at
 * 1.
 */
export interface LightMap {
  at(x: number, z: number): Rgb;
}

/** Lamps light the corners of cells; between them it is mixed. */
export function lightOf({ w, h, tiles, opaque, def }: Area): LightMap {
  const { day = 0.5, lamp } = def.theme;
  const tone = rgb(lamp);
  const lamps = tiles.flatMap((tile, at) => {
    // Tiles that give no light yield undefined and drop out of the list. With w = 10, index 23
    // becomes a lamp at x = 3.5, z = 2.5, the middle of its cell.
    const reach = { '*': 6.5, '^': 3.5, '&': 3, '/': 3.4 }[tile];
    return reach ? [{ x: (at % w) + 0.5, z: Math.floor(at / w) + 0.5, reach, level: tile === '*' ? 0.85 : 0.34 }] : [];
  });
  // There is one more corner than there are cells in each direction, with three numbers per
  // corner. Reading and writing must both use this width, not w.
  const width = w + 1;
  const corners = new Float32Array(width * (h + 1) * 3);
  const isDark = (x: number, z: number) => x < 0 || z < 0 || x >= w || z >= h || opaque[z * w + x] === 1;
  for (let z = 0; z <= h; z++) {
    for (let x = 0; x <= w; x++) {
      let level = 0;
      for (const one of lamps) {
        const away = Math.hypot(one.x - x, one.z - z);
        // Light fades with distance alone; walls do not block it. Halfway along its reach a `*`
        // lamp still adds 0.85 * 0.5 ** 1.5, about 0.3.
        if (away < one.reach) level += one.level * (1 - away / one.reach) ** 1.5;
      }
      // The four cells that meet at this corner; those beyond the map count as dark.
      const walls = [
        [-1, -1],
        [0, -1],
        [-1, 0],
        [0, 0],
      ].filter(([dx, dz]) => isDark(x + dx!, z + dz!)).length;
      // Corners next to walls are darker: 1 with none, 0.86 with one, 0.72 with two or more.
      const nook = 1 - Math.min(2, walls) * 0.14;
      // Lamps together add at most the full lamp colour, however many overlap. Daylight is added
      // outside that limit.
      for (let channel = 0; channel < 3; channel++)
        corners[(z * width + x) * 3 + channel] = (day * 0.95 + Math.min(1, level) * tone[channel]!) * nook;
    }
  }
  return {
    at(x, z) {
      // Points off the map take the light of the nearest edge. At x = w the cell is held at w - 1
      // and fx becomes 1, so the last column of corners is read and nothing past it.
      const [cx, cz] = [Math.max(0, Math.min(w - 1, Math.floor(x))), Math.max(0, Math.min(h - 1, Math.floor(z)))];
      const [fx, fz] = [Math.max(0, Math.min(1, x - cx)), Math.max(0, Math.min(1, z - cz))];
      const mix = (channel: number) => {
        const get = (dx: number, dz: number) => corners[((cz + dz) * width + cx + dx) * 3 + channel]!;
        return (get(0, 0) * (1 - fx) + get(1, 0) * fx) * (1 - fz) + (get(0, 1) * (1 - fx) + get(1, 1) * fx) * fz;
      };
      return [mix(0), mix(1), mix(2)];
    },
  };
}

/**
 * Tiles with a ground of their own; any other falls back to the floor colour of the theme.
 */
const grounds: Readonly<Record<string, (theme: Theme) => Colour>> = {
  ',': ({ floor }) => shade(floor, 0.72),
  ':': () => '#8a6844',
  '=': ({ floor }) => shade(floor, 0.6),
  ';': () => '#c8a878',
  '"': () => '#5a7a44',
};

/**
 * `tile` is the ground to lay, which under a prop is borrowed from a neighbour by buildGround.
 * Most patterns leave narrow gaps, through which the darker plate just below the floor shows as
 * joints.
 */
function paintFloor(b: MeshBuilder, tile: string, x: number, z: number, theme: Theme): void {
  const base = grounds[tile]?.(theme) ?? theme.floor;
  const slab = (x0: number, z0: number, x1: number, z1: number, tone: Colour, y = 0) =>
    b.quad([x0, y, z0], [x1, y, z0], [x1, y, z1], [x0, y, z1], [0, 1, 0], tone);
  const tint = 0.93 + grain(x, z) * 0.14;
  if (tile === ':') {
    for (let plank = 0; plank < 3; plank++) {
      // Each plank gets its own grain from shifted coordinates, so the three boards of a cell
      // differ from one another.
      const tone = shade(base, 0.82 + grain(x + plank * 7, z * 3 + plank) * 0.3);
      slab(x, z + plank / 3 + 0.012, x + 1, z + (plank + 1) / 3 - 0.012, tone);
    }
  } else if (tile === ',') {
    for (let bar = 0; bar < 4; bar++)
      slab(x + 0.03, z + bar / 4 + 0.03, x + 0.97, z + (bar + 1) / 4 - 0.05, shade(base, tint));
  } else if (tile === '=') {
    slab(x, z, x + 1, z + 1, shade(base, tint));
    b.box(x, 0, z + 0.2, x + 1, 0.07, z + 0.28, { side: '#b0b0b8' });
    b.box(x, 0, z + 0.72, x + 1, 0.07, z + 0.8, { side: '#b0b0b8' });
  } else if (tile === ';' || tile === '"') slab(x, z, x + 1, z + 1, shade(base, tint));
  else slab(x + 0.018, z + 0.018, x + 0.982, z + 0.982, shade(base, tint));
}

type Spot = [number, number, number];
/**
 * Four corners followed by the normal, in the order in which `quad` takes them, so a Face can be
 * spread into the call with the colour after it.
 */
type Face = [Spot, Spot, Spot, Spot, Spot];
type Paint = (b: MeshBuilder, x: number, z: number, theme: Theme, area: Area) => void;
/**
 * Painters by tile character; x and z are the low corner of the cell. A tile without an entry
 * simply gets no prop.
 */
const props: Readonly<Record<string, Paint>> = {
  T(b, x, z) {
    b.cylinder(x + 0.5, 0, z + 0.5, 0.09, 0.7, '#4a3a30', 1, 6);
    b.cylinder(x + 0.5, 0.7, z + 0.5, 0.47, 0.78, '#9a6a40', 1, 12);
    b.cylinder(x + 0.62, 0.78, z + 0.42, 0.06, 0.92, '#d8e0c8', 0.8, 6);
  },
  '%'(b, x, z, theme) {
    const tall = 0.85 + grain(x, z) * 0.25;
    // Swapping x and z gives a second number for the same cell, so colour and height do not go
    // together, except on the diagonal.
    const tone = shade('#a07a4a', 0.8 + grain(z, x) * 0.35);
    b.box(x + 0.05, 0, z + 0.05, x + 0.95, tall, z + 0.95, { side: tone, top: shade(tone, 1.15) });
    b.box(x + 0.03, tall * 0.42, z + 0.03, x + 0.97, tall * 0.55, z + 0.97, { side: shade(tone, 0.7) });
    // Above this threshold a smaller box stands on top, starting at `tall` so that it rests on the
    // lower one whatever its height.
    if (grain(x + 3, z) > 0.55) {
      b.box(x + 0.2, tall, z + 0.25, x + 0.75, tall + 0.5, z + 0.8, {
        side: shade(theme.trim, 0.6),
        top: shade(theme.trim, 0.75),
      });
    }
  },
  '&'(b, x, z, theme) {
    b.box(x + 0.04, 0, z + 0.04, x + 0.96, 1.5, z + 0.96, { side: '#5a6068', top: '#7a828c' });
    // The same panel is set on both z sides, so it can be seen from either.
    b.box(x + 0.18, 0.9, z + 0.95, x + 0.82, 1.25, z + 0.985, { side: theme.trim }, 0.9);
    b.box(x + 0.18, 0.9, z + 0.015, x + 0.82, 1.25, z + 0.05, { side: theme.trim }, 0.9);
    b.cylinder(x + 0.5, 1.5, z + 0.5, 0.2, 1.85, '#8a7050', 0.8, 8);
  },
  '*'(b, x, z, theme) {
    b.cylinder(x + 0.5, 0, z + 0.5, 0.15, 0.18, '#3a3c44', 0.7, 8);
    b.cylinder(x + 0.5, 0.18, z + 0.5, 0.055, 2.3, '#4a4c54', 0.8, 6);
    b.cylinder(x + 0.5, 2.3, z + 0.5, 0.13, 2.62, theme.lamp, 1.4, 8, 1);
    b.cylinder(x + 0.5, 2.62, z + 0.5, 0.24, 2.75, '#3a3c44', 0.2, 8);
  },
  '|'(b, x, z, theme) {
    b.cylinder(x + 0.5, 0, z + 0.5, 0.42, wallHeight, shade(theme.wall, 1.1), 1, 10);
    b.cylinder(x + 0.5, 0, z + 0.5, 0.5, 0.22, shade(theme.wall, 0.8), 0.9, 10);
  },
  '+'(b, x, z) {
    b.box(x, 0.36, z + 0.25, x + 1, 0.46, z + 0.75, { side: '#8a5a34', top: '#a87044' });
    b.box(x + 0.1, 0, z + 0.32, x + 0.18, 0.36, z + 0.68, { side: '#3a3430' });
    b.box(x + 0.82, 0, z + 0.32, x + 0.9, 0.36, z + 0.68, { side: '#3a3430' });
  },
  '^'(b, x, z, theme) {
    b.box(x, 0, z + 0.15, x + 1, 0.8, z + 0.85, { side: '#7a5434', top: '#b08a58' });
    for (let fruit = 0; fruit < 3; fruit++) {
      const tone = ['#d05030', '#e0b040', '#50a060', '#4080b0'][Math.floor(grain(x + fruit, z) * 4)]!;
      b.cylinder(x + 0.2 + fruit * 0.3, 0.8, z + 0.5, 0.11, 0.97, tone, 0.6, 6);
    }
    for (let strip = 0; strip < 2; strip++) {
      // Each cell starts with the trim colour and ends with the light one, so the stripes carry on
      // unbroken across stalls that stand side by side in x.
      const tone = shade((x * 2 + strip) % 2 ? '#f0e4d0' : theme.trim, 0.6); // It hangs right below the lamps.
      const [x0, x1] = [x + strip / 2, x + strip / 2 + 0.5];
      b.quad([x0, 2, z - 0.15], [x1, 2, z - 0.15], [x1, 1.7, z + 1.2], [x0, 1.7, z + 1.2], [0, 0.97, 0.25], tone);
    }
    b.box(x + 0.46, 0.8, z + 0.1, x + 0.54, 1.95, z + 0.18, { side: '#4a3a30' });
  },
  $(b, x, z, theme) {
    b.box(x, 0, z + 0.2, x + 1, 0.95, z + 0.8, { side: shade(theme.trim, 0.5), top: '#c8a070' });
    b.box(x, 0.95, z + 0.15, x + 1, 1.02, z + 0.85, { side: '#8a6444', top: '#d0a878' });
  },
  '@'(b, x, z) {
    b.cylinder(x + 0.5, 0, z + 0.5, 0.28, 0.4, '#9a5a38', 1.2, 8);
    b.cylinder(x + 0.5, 0.4, z + 0.5, 0.42, 0.85, '#4a7a40', 0.75, 8);
    b.cylinder(x + 0.5, 0.85, z + 0.5, 0.32, 1.35, '#5a9048', 0.1, 8);
  },
  '!'(b, x, z) {
    // Two tapered halves make the bulge: 0.33 * 1.12 is about 0.37, the radius at which the upper
    // half starts, and 0.37 * 0.88 brings it back to about 0.33. The band covers the seam at 0.45.
    b.cylinder(x + 0.5, 0, z + 0.5, 0.33, 0.45, '#8a5a30', 1.12, 10);
    b.cylinder(x + 0.5, 0.45, z + 0.5, 0.37, 0.9, '#8a5a30', 0.88, 10);
    b.cylinder(x + 0.5, 0.4, z + 0.5, 0.385, 0.5, '#4a4440', 1, 10);
  },
  '<'(b, x, z) {
    const tall = 1.1 + grain(x, z) * 1.5;
    b.box(x + 0.06, 0, z + 0.06, x + 0.94, tall, z + 0.94, { side: '#3f8fb4', top: '#c8f0fa' }, 0.3);
    b.box(x + 0.22, 0.2, z + 0.955, x + 0.5, tall * 0.8, z + 0.965, { side: '#a0e0f0' }, 0.4);
    if (grain(z, x) > 0.6)
      b.box(x + 0.1, tall, z + 0.2, x + 0.6, tall + 0.35, z + 0.7, { side: '#5ca8c8', top: '#e0f8ff' }, 0.35);
  },
  '?'(b, x, z) {
    b.cylinder(x + 0.5, 0, z + 0.5, 0.16, 0.42, '#34363c', 0.85, 8);
    b.cylinder(x + 0.5, 0.42, z + 0.5, 0.22, 0.55, '#50535c', 0.8, 8);
  },
  '/'(b, x, z, theme, { w, h }) {
    // In the first and last column the rail runs along z, elsewhere along x.
    const isSide = x === 0 || x === w - 1;
    const rail = { side: theme.trim };
    const outer = x === 0 || z === 0 ? 0.12 : 0.8;
    for (const [from, to] of [
      [0.9, 1],
      [0.48, 0.54],
    ] as const) {
      if (isSide) b.box(x + outer, from, z, x + outer + 0.08, to, z + 1, rail);
      else b.box(x, from, z + outer, x + 1, to, z + outer + 0.08, rail);
    }
    b.box(
      x + (isSide ? outer : 0.46),
      0,
      z + (isSide ? 0.46 : outer),
      x + (isSide ? outer + 0.08 : 0.54),
      1,
      z + (isSide ? 0.54 : outer + 0.08),
      { side: '#4a4c54' },
    );
    void h;
  },
};

/**
 * Heights y0 to y1, distance `out` from the wall, and the stretch t0 to t1 along it, where 0 to 1
 * is the full cell. Ornaments use it without knowing which way the wall faces.
 */
type Corners = (y0: number, y1: number, out?: number, t0?: number, t1?: number) => Face;
/** What hangs on walls. */
const ornaments: Readonly<Record<Decor, (b: MeshBuilder, corners: Corners, theme: Theme, chance: number) => void>> = {
  // Layers of one ornament are given growing `out` values, as surfaces at the same depth would
  // flicker through each other.
  panel(b, corners, { trim }) {
    b.quad(...corners(1.25, 1.85, 0.03), shade(trim, 0.55));
  },
  window(b, corners, { lamp }, chance) {
    // Ornaments are drawn only when `chance` is above 0.66, so it must be scrambled before it can
    // decide anything else. At 0.7, 0.7 * 53 = 37.1 leaves 0.1, and the window is lit.
    const isLit = (chance * 53) % 1 < 0.7;
    b.quad(...corners(1, 2, 0.03, 0.2, 0.8), '#3a2c24');
    for (const t of [0.25, 0.52])
      b.quad(...corners(1.08, 1.92, 0.045, t, t + 0.23), isLit ? lamp : '#2c3844', isLit ? 0.85 : 0);
    b.quad(...corners(0.9, 1, 0.09, 0.14, 0.86), '#8a6a48');
  },
  poster(b, corners, _, chance) {
    const tone = ['#c85038', '#3a88a0', '#d0a040', '#6a9a50', '#a05890'][Math.floor(chance * 331) % 5]!;
    b.quad(...corners(0.95, 1.85, 0.03, 0.24, 0.76), '#e8dcc0');
    b.quad(...corners(1.25, 1.78, 0.04, 0.3, 0.7), tone);
    for (const y of [1.02, 1.12]) b.quad(...corners(y, y + 0.05, 0.04, 0.32, 0.68), '#5a5048');
  },
  banner(b, corners, { trim }) {
    b.quad(...corners(0.75, 2.5, 0.05, 0.28, 0.72), shade(trim, 0.7));
    b.quad(...corners(1.5, 1.85, 0.06, 0.4, 0.6), '#f0e0b8');
    b.quad(...corners(2.48, 2.56, 0.08, 0.2, 0.8), '#4a3a2c');
  },
  pipes(b, corners, { trim }) {
    for (const [t, tone] of [
      [0.2, 0.5],
      [0.36, 0.65],
      [0.72, 0.4],
    ] as const)
      b.quad(...corners(0.1, 2.9, 0.07, t, t + 0.1), shade(trim, tone));
    b.quad(...corners(1.3, 1.5, 0.1, 0.16, 0.5), '#3c4046');
  },
  shelf(b, corners, _, chance) {
    for (const y of [0.9, 1.4, 1.9]) {
      b.quad(...corners(y, y + 0.06, 0.14, 0.05, 0.95), '#7a5434');
      for (let thing = 0; thing < 4; thing++) {
        // The remainder is taken before rounding down, which keeps the index between 0 and 4.
        const tone = ['#b05038', '#40808c', '#c0a050', '#70885c', '#88688c'][
          Math.floor((chance * 777 + thing * 3 + y * 10) % 5)
        ]!;
        // The four things on a board stand 0.2, 0.25, 0.3 and 0.2 high, which leaves room below
        // the next board, 0.5 further up.
        b.quad(
          ...corners(y + 0.06, y + 0.26 + ((thing * 7) % 3) * 0.05, 0.1, 0.1 + thing * 0.21, 0.24 + thing * 0.21),
          tone,
        );
      }
    }
  },
  port(b, corners, { trim }) {
    b.quad(...corners(1.05, 2, 0.03, 0.22, 0.78), shade(trim, 0.5));
    b.quad(...corners(1.15, 1.9, 0.045, 0.29, 0.71), '#14203c');
    b.quad(...corners(1.2, 1.45, 0.05, 0.32, 0.68), '#b08850', 0.5);
    b.quad(...corners(1.68, 1.72, 0.05, 0.4, 0.44), '#ffffff', 1);
  },
};

/**
 * Draws the top of a wall cell and just those sides that face an open cell. Sides towards another
 * wall or the edge of the map are left out, as nobody stands there to see them.
 */
function paintWall(b: MeshBuilder, x: number, z: number, area: Area): void {
  const { wall, trim } = area.def.theme;
  const isOpen = (dx: number, dz: number) => {
    const [cx, cz] = [x + dx, z + dz];
    return cx >= 0 && cz >= 0 && cx < area.w && cz < area.h && area.tiles[cz * area.w + cx] !== '#';
  };
  const sides = [
    [0, 1],
    [0, -1],
    [1, 0],
    [-1, 0],
  ] as const;
  const tone = shade(wall, 0.9 + grain(x, z) * 0.16);
  b.quad(
    [x, wallHeight, z],
    [x + 1, wallHeight, z],
    [x + 1, wallHeight, z + 1],
    [x, wallHeight, z + 1],
    [0, 1, 0],
    shade(wall, 0.7),
  );
  for (const [dx, dz] of sides) {
    if (!isOpen(dx, dz)) continue;
    // `dz` tells which way the side runs: along x when it is set, along z otherwise. `out` moves
    // the face away from the wall into the open cell.
    const corners = (y0: number, y1: number, out = 0, t0 = 0, t1 = 1): Face => {
      const edge = (t: number, y: number): [number, number, number] =>
        dz ? [x + t, y, z + (dz > 0 ? 1 + out : -out)] : [x + (dx > 0 ? 1 + out : -out), y, z + t];
      return [edge(t0, y0), edge(t1, y0), edge(t1, y1), edge(t0, y1), [dx, 0, dz]];
    };
    b.quad(...corners(0.3, wallHeight), tone);
    b.quad(...corners(0, 0.3, 0.02), shade(wall, 0.62));
    // Where x + z divides by 3 the cell gets a lighter full-height face in place of the trim line,
    // which gives long walls a rhythm.
    if ((x + z) % 3) b.quad(...corners(2.1, 2.17, 0.015), shade(trim, 0.9), 0.55);
    else b.quad(...corners(0.3, wallHeight, 0.012), shade(wall, 1.14));
    const { decor = ['panel'] } = area.def.theme;
    // The offsets of the side enter the number, so the faces of one cell are decided separately.
    // About a third pass the test below, and the same number, multiplied by 997, then picks the
    // ornament.
    const chance = grain(x * 3 + dx, z * 5 + dz);
    if (chance > 0.66) ornaments[decor[Math.floor(chance * 997) % decor.length]!](b, corners, area.def.theme, chance);
  }
}

/** Whether a door stands between walls to the left and right. */
export const isAcross = (game: Game, { x, z }: Door): boolean =>
  tileAt(game, x - 1, z) === '#' || tileAt(game, x + 1, z) === '#';

/** The lintel over a door. */
export function doorFrame(b: MeshBuilder, game: Game, door: Door, _trim: Colour, wall: Colour): void {
  const { x, z } = door;
  const tones = { side: shade(wall, 0.9), top: shade(wall, 1.1) };
  // With walls to the left and right the lintel spans x, otherwise z; either way it is 0.4 thick
  // and centred in the cell.
  if (isAcross(game, door)) b.box(x, doorHeight, z + 0.3, x + 1, wallHeight, z + 0.7, tones);
  else b.box(x + 0.3, doorHeight, z, x + 0.7, wallHeight, z + 1, tones);
}

/** Everything of an area that does not move. */
export function buildGround(game: Game, light: LightMap): MeshBuilder {
  // An area must be loaded before this is called.
  const area = game.area!;
  const { theme } = area.def;
  const b = new MeshBuilder();
  // Asked for points in space, while the map is flat, so height is added here. The floor keeps
  // factor 1; just above it the factor is about 1.34 and sinks to 1.04 at the top of a wall, so
  // upright things stand out from the ground.
  b.light = (x, y, z) => {
    const [r, g, blue] = light.at(x, z);
    const high = y > 0.02 ? 1.34 - 0.1 * y : 1;
    return [r * high, g * high, blue * high];
  };
  const { w, h } = area;
  const ground = shade(theme.floor, 0.45);
  const rows = Array.from({ length: h }, (_, z) => area.tiles.slice(z * w, (z + 1) * w));
  area.tiles.forEach((tile, at) => {
    const [x, z] = [at % w, Math.floor(at / w)];
    if (tile === '~') {
      // The edge of the quay, seen from the side.
      for (const [dx, dz] of [
        [0, 1],
        [0, -1],
        [1, 0],
        [-1, 0],
      ] as const) {
        // Past the first or last row the lookup gives undefined, which counts as water, so no quay
        // edge is drawn there.
        if ((area.tiles[(z + dz) * w + x + dx] ?? '~') === '~') continue;
        const edge = (t: number, y: number): [number, number, number] =>
          dz ? [x + t, y, z + (dz > 0 ? 1 : 0)] : [x + (dx > 0 ? 1 : 0), y, z + t];
        // The edge belongs to the neighbouring land but is drawn from the water cell, hence the
        // normal turned back towards the water.
        b.quad(edge(0, -2.6), edge(1, -2.6), edge(1, 0), edge(0, 0), [-dx, 0, -dz], shade(theme.wall, 0.55));
      }
      return;
    }
    if (tile === '#') {
      b.isWall = true;
      paintWall(b, x, z, area);
      b.isWall = false;
      // This lid at stub height is added after `isWall` is cleared, so it is not marked as wall.
      // It closes the top of a wall that has been cut down.
      const [y, tone] = [stub, shade(theme.wall, 0.5)];
      b.quad([x, y, z], [x + 1, y, z], [x + 1, y, z + 1], [x, y, z + 1], [0, 1, 0], tone);
      return;
    }
    // Lies 0.012 below the floor, so it does not flicker against the slabs and shows only in their
    // joints.
    b.quad([x, -0.012, z], [x + 1, -0.012, z], [x + 1, -0.012, z + 1], [x, -0.012, z + 1], [0, 1, 0], ground);
    // A tile that is no ground itself, such as a table, gets the floor found beside it, or the
    // plain one if there is none.
    paintFloor(b, /[.,:=;"]/.test(tile) ? tile : (floorBeside(rows, x, z) ?? '.'), x, z, theme);
    props[tile]?.(b, x, z, theme, area);
  });
  // Lintels are marked as wall, like the walls they join.
  b.isWall = true;
  for (const door of game.doors) doorFrame(b, game, door, theme.trim, theme.wall);
  b.isWall = false;
  // What follows lies outside the map, where the light map would only repeat its edge. Those
  // painters choose their own tones.
  b.light = undefined;
  paintMass(b, area);
  if (area.def.tier === 20) paintSpace(b, w, h);
  else if (/[~/]/.test(area.tiles.join('')))
    paintSeabed(b, w, h, area.tiles.includes('~') && area.def.tier === 1 ? 2.6 : 8);
  return b;
}

const massWidth = 14;
/** Behind the outer walls the city goes on. */
function paintMass(b: MeshBuilder, { w, h, tiles, def }: Area): void {
  // Daylight is worked in here, since no light map applies: a theme without `day` gives 0.4 * (0.5
  // + 0.5) = 0.4.
  const tone = shade(def.theme.wall, 0.4 * (0.5 + (def.theme.day ?? 0.5)));
  const slab = (x0: number, z0: number, x1: number, z1: number) => {
    b.isMass = true;
    // Two lids, one for walls cut down to the stub and one for walls at full height, so the mass
    // can meet either.
    for (const y of [stub, wallHeight]) {
      b.quad([x0, y, z0], [x1, y, z0], [x1, y, z1], [x0, y, z1], [0, 1, 0], tone);
    }
    b.isMass = false;
  };
  const isWall = (x: number, z: number) => tiles[z * w + x] === '#';
  // Each wall cell on the border sends a strip 14 units outwards. A border cell that is not wall
  // sends none, which keeps the view open there.
  for (let x = 0; x < w; x++) {
    if (isWall(x, 0)) slab(x, -massWidth, x + 1, 0);
    if (isWall(x, h - 1)) slab(x, h, x + 1, h + massWidth);
  }
  for (let z = 0; z < h; z++) {
    if (isWall(0, z)) slab(-massWidth, z, 0, z + 1);
    if (isWall(w - 1, z)) slab(w, z, w + massWidth, z + 1);
  }
  for (const [x, z] of [
    [0, 0],
    [w - 1, 0],
    [0, h - 1],
    [w - 1, h - 1],
  ] as const) {
    if (!isWall(x, z)) continue;
    // The strips leave the four diagonal corners empty; these squares fill them. A corner with x =
    // 0 starts at -14, the opposite one at w.
    const [left, top] = [x ? w : -massWidth, z ? h : -massWidth];
    slab(left, top, left + massWidth, top + massWidth);
  }
}

/** The planet below, and the frozen sea that drifts around it. */
function paintSpace(b: MeshBuilder, w: number, h: number): void {
  for (let star = 0; star < 420; star++) {
    const turn = grain(star, 1) * Math.PI * 2;
    // Held between -0.95 and 0.95, so no star comes near the poles of the flattened sphere: even
    // at the limit it is about 18 units off the axis.
    const high = grain(star, 2) * 1.9 - 0.95;
    const flat = Math.sqrt(1 - high * high) * 58;
    const [x, y, z] = [w / 2 + Math.cos(turn) * flat, high * 46, h / 2 + Math.sin(turn) * flat];
    const size = 0.12 + grain(star, 4) * 0.26;
    b.box(x, y, z, x + size, y + size, z + size, { side: '#fff6dc' }, 1);
  }
  b.cylinder(w * 0.4, -23, -16, 19, -22, '#a87848', 0.97, 40);
  b.cylinder(w * 0.4 - 3, -22, -13, 12, -21.9, '#c09058', 0.97, 30);
  for (let floe = 0; floe < 130; floe++) {
    const turn = grain(floe, 5) * Math.PI * 2;
    // Grows with the longer side of the area. For 20 by 20 the floes lie 18.6 to 33.6 from the
    // middle, drawn in to 0.8 of that along z.
    const away = Math.max(w, h) * 0.78 + 3 + grain(floe, 6) * 15;
    const [x, z] = [w / 2 + Math.cos(turn) * away, h / 2 + Math.sin(turn) * away * 0.8];
    // Two floes in three drift between 5 and 10 below the floor; the third lies between -1 and 6.
    const y = floe % 3 ? -5 - grain(floe, 7) * 5 : grain(floe, 7) * 7 - 1;
    const size = 0.3 + grain(floe, 8) * 1.1;
    b.box(x, y, z, x + size, y + size * 0.6, z + size * 0.8, { side: '#4c90b0', top: '#a8e0f0' }, 0.35);
  }
}

/** What the sea has left: dunes, ribs of a ship, a path of somebody who looked for it. */
function paintSeabed(b: MeshBuilder, w: number, h: number, depth: number): void {
  const step = 4;
  // A function of position alone, so neighbouring patches compute the same height for a shared
  // corner and the ground has no cracks. It stays within 0.6 of -depth.
  const height = (x: number, z: number) => -depth - Math.sin(x * 0.35 + z * 0.2) * 0.35 - Math.cos(z * 0.5) * 0.25;
  for (let z = -28; z < h + 20; z += step) {
    for (let x = -24; x < w + 24; x += step) {
      // Uses the same wave as the height, with the opposite sign, so the hollows come out lighter
      // than the crests.
      const tone = shade('#b48c5c', 0.62 + grain(x, z) * 0.1 + Math.sin(x * 0.35 + z * 0.2) * 0.06);
      b.quad(
        [x, height(x, z), z],
        [x + step, height(x + step, z), z],
        [x + step, height(x + step, z + step), z + step],
        [x, height(x, z + step), z + step],
        [0, 1, 0],
        tone,
      );
    }
  }
  // The ribs and the beam stand at fixed heights around -3, which suits the shallow bed at 2.6;
  // over the deep one at 8 they would hang in the air.
  if (depth > 4) return;
  for (let rib = 0; rib < 7; rib++) {
    const x = w * 0.45 + rib * 1.1;
    // The middle rib is the tallest at 1.9, the outer ones shrink to 0.85. Even the middle one
    // ends at -3 + 1.9 * 1.4 = -0.34, below the floor of the area.
    const tall = 1.9 - Math.abs(rib - 3) * 0.35;
    b.box(x, -3, -6.2, x + 0.16, -3 + tall * 1.4, -6, { side: '#5a4430' });
    b.box(x, -3, -3.4, x + 0.16, -3 + tall * 1.2, -3.2, { side: '#5a4430' });
  }
  b.box(w * 0.45 - 0.6, -3, -4.9, w * 0.45 + 7.8, -2.5, -4.6, { side: '#4a3828' });
}
