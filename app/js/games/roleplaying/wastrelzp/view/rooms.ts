/*
 * Turns the letters of a room's plan into one mesh, with the column as x, the row as z and one
 * unit square to a letter. Free cells get a floor and a ceiling, and each of their sides that
 * meets a wall gets panels, a skirting board and, where they apply, a dado or a framed window. The
 * builder keeps material and tint from call to call, so both are set before the shapes they belong
 * to. The sky is baked into the window panes, so another sky needs another mesh.
 */
import type { Cell } from '../rules/records.ts';
import { MAT, material } from './materials.ts';
import { MeshBuilder, type Rgb } from './mesh.ts';

/** Oil paint up to the elbow, as it is in every corridor. */
const dados: readonly Rgb[] = [
  [88, 116, 98],
  [88, 108, 130],
  [140, 104, 76],
  [122, 122, 108],
  [104, 84, 100],
];
/** What hangs above each kind of wall. */
const ceilings: Readonly<Record<string, readonly [name: string, tint: Rgb]>> = {
  logs: ['wood', [130, 104, 80]],
  brickRed: ['corrugated', [104, 104, 102]],
  concrete: ['corrugated', [104, 104, 102]],
  glass: ['glass', [150, 176, 176]],
  carpet: ['cloth', [92, 64, 58]],
  granite: ['corrugated', [120, 128, 124]],
};
/**
 * Only these walls carry a dado. For the rest, roomMesh leaves out both the paint and the dark
 * strip on top of it.
 */
const painted = new Set(['plasterYellow', 'plasterGrey', 'plasterWhite', 'concrete']);

export type Sky = 'day' | 'dusk' | 'night';
const skies: Readonly<Record<Sky, Rgb>> = { day: [196, 206, 196], dusk: [210, 140, 92], night: [38, 46, 66] };
/** How many of the windows opposite are lit, as the shader reads it. */
const lit: Readonly<Record<Sky, number>> = { day: 1, dusk: 2, night: 3 };
/** What one sees through a window at this minute. */
export function skyAt(time: number): Sky {
  // Whole days are cut off first: 2580 minutes leave 1140, which is hour 19 and therefore dusk.
  const hour = (time % 1440) / 60;
  // Night is tested first, so the wider bounds after it leave just two strips of dusk, from 5 to
  // 6.6 and from 18.6 to 20.6.
  return hour < 5 || hour > 20.6 ? 'night' : hour < 6.6 || hour > 18.6 ? 'dusk' : 'day';
}

/** Floor, ceiling, walls and windows of a room, from its plan. */
export function roomMesh({ plan = [], look }: Cell, sky: Sky): MeshBuilder {
  const mb = new MeshBuilder();
  // Whatever lies outside the plan, or past the end of a short row, counts as wall, so a free cell
  // on the very edge is still closed in.
  const at = (r: number, c: number) => plan[r]?.[c] ?? '#';
  const isWall = (r: number, c: number) => at(r, c) === '#' || at(r, c) === 'W' || at(r, c) === ' ';
  const wall = material(look?.wall ?? 'wallpaper');
  const floor = material(look?.floor ?? 'parquet');
  const high = look?.high ?? 3;
  const [above, aboveTint] = ceilings[look?.wall ?? ''] ?? ['cloth', [214, 210, 198]];
  const fine = above === 'cloth' ? 1.6 : 0.4;
  // How high the houses opposite are, and which ones: huts look out on huts.
  const town = look?.wall === 'logs' ? 30 : 90 + (Math.abs(look?.dado ?? 0) % 160);
  // Math.abs and the remainder keep whole numbers inside the list: 7 and -7 both give index 2.
  const dado = painted.has(look?.wall ?? '') ? dados[Math.abs(look?.dado ?? 0) % dados.length] : undefined;
  plan.forEach((row, r) => {
    for (let c = 0; c < row.length; c++) {
      if (isWall(r, c)) continue;
      mb.setMat(floor);
      mb.setTint(128, 126, 122);
      // Floor and ceiling list their corners in opposite directions, because one faces up and the
      // other down.
      mb.quad(
        [
          [c, 0, r],
          [c, 0, r + 1],
          [c + 1, 0, r + 1],
          [c + 1, 0, r],
        ],
        [0, 1, 0],
        [
          [c / 2, r / 2],
          [c / 2, (r + 1) / 2],
          [(c + 1) / 2, (r + 1) / 2],
          [(c + 1) / 2, r / 2],
        ],
      );
      mb.setMat(material(above));
      mb.setTint(...aboveTint);
      mb.quad(
        [
          [c, high, r],
          [c + 1, high, r],
          [c + 1, high, r + 1],
          [c, high, r + 1],
        ],
        [0, -1, 0],
        [
          [c * fine, r * fine],
          [(c + 1) * fine, r * fine],
          [(c + 1) * fine, (r + 1) * fine],
          [c * fine, (r + 1) * fine],
        ],
      );
      // Each free side of a cell that ends at a wall: from where, to where, and which cell lies behind it.
      const sides = [
        [c + 1, r, c, r, r - 1, c],
        [c, r + 1, c + 1, r + 1, r + 1, c],
        [c, r, c, r + 1, r, c - 1],
        [c + 1, r + 1, c + 1, r, r, c + 1],
      ] as const;
      // Seen from inside the room, all four sides run from right to left. Swapping the ends of one
      // would turn its face the other way.
      for (const [ax, az, bx, bz, nr, nc] of sides) {
        if (!isWall(nr, nc)) continue;
        // Moves on by one from each cell to the next, and so by half a picture in u, which lets
        // the wallpaper run on across neighbouring cells.
        const along = (ax + bx) / 2 + (az + bz) / 2;
        mb.setTint(128, 128, 126);
        mb.setMat(wall);
        const isWindow = at(nr, nc) === 'W';
        const [u0, u1] = [along / 2, (along + 1) / 2];
        if (isWindow) {
          // A window leaves the wall open between 0.9 and 2.3. The v values of this lower panel
          // are half the height, as on a full wall, so the pattern keeps its size.
          mb.wall([ax, az], [bx, bz], [0, 0.9], [u0, u1], [0, 0.45]);
          mb.wall([ax, az], [bx, bz], [2.3, high], [u0, u1], [1.15, 1.5]);
          mb.setMat(MAT.glow, lit[sky], town);
          mb.setTint(...skies[sky]);
          mb.wall([ax, az], [bx, bz], [0.9, 2.3], [0, 1], [0, 1]);
          frame(mb, [ax, az, bx, bz]);
        } else mb.wall([ax, az], [bx, bz], [0, high], [u0, u1], [0, high / 2]);
        if (dado) {
          // From the middle of the wall cell to its face is half a unit, so this moves the paint
          // 0.01 into the room. Lying exactly in the wall, it would flicker against it.
          const [ix, iz] = [((ax + bx) / 2 - (nc + 0.5)) * 0.02, ((az + bz) / 2 - (nr + 0.5)) * 0.02];
          mb.setMat(MAT.cloth);
          mb.setTint(...dado);
          mb.wall([ax + ix, az + iz], [bx + ix, bz + iz], [0.1, isWindow ? 0.88 : 1.25], [u0 * 2, u1 * 2], [0, 0.6]);
          if (!isWindow) {
            mb.setTint(70, 56, 48);
            mb.wall([ax + ix * 1.2, az + iz * 1.2], [bx + ix * 1.2, bz + iz * 1.2], [1.25, 1.285], [u0, u1], [0, 0.02]);
          }
        }
        mb.setMat(MAT.wood);
        mb.setTint(96, 74, 56);
        // Points from the wall into the room with length 0.5, so the skirting board's middle
        // stands 0.02 off the wall, half its thickness of 0.04.
        const [nx, nz] = [(ax + bx) / 2 - (nc + 0.5), (az + bz) / 2 - (nr + 0.5)];
        mb.box(
          [(ax + bx) / 2 + nx * 0.04, 0, (az + bz) / 2 + nz * 0.04],
          [Math.abs(bx - ax) || 0.04, 0.11, Math.abs(bz - az) || 0.04],
          0,
          0.5,
        );
      }
    }
  });
  return mb;
}

function frame(mb: MeshBuilder, [ax, az, bx, bz]: readonly [number, number, number, number]): void {
  mb.setMat(MAT.cloth);
  mb.setTint(206, 202, 188);
  const [mx, mz] = [(ax + bx) / 2, (az + bz) / 2];
  const [wx, wz] = [Math.abs(bx - ax), Math.abs(bz - az)];
  // One of the two widths is zero, because a side runs along x or along z. That one falls back to
  // the thickness of the bar.
  for (const y of [0.88, 1.7, 2.26]) mb.box([mx, y, mz], [wx || 0.08, 0.06, wz || 0.08]);
  // Posts from 0.9, 1.4 high, reach 2.3 and so cover exactly the height of the pane.
  for (const t of [0.03, 0.5, 0.97]) mb.box([ax + (bx - ax) * t, 0.9, az + (bz - az) * t], [0.07, 1.4, 0.07]);
  mb.setMat(MAT.cloth);
  mb.setTint(150, 96, 70);
  for (const t of [0.08, 0.92])
    mb.box([ax + (bx - ax) * t, 0.7, az + (bz - az) * t], [wx ? 0.14 : 0.1, 1.75, wz ? 0.14 : 0.1]);
}
