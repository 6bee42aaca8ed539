import type { Cell } from '../rules/records.ts';
import { MAT, material } from './materials.ts';
import { MeshBuilder } from './mesh.ts';

const high = 3;

/** Floor, ceiling, walls and windows of a room, from its plan. */
export function roomMesh({ plan = [], look }: Cell): MeshBuilder {
  const mb = new MeshBuilder();
  const at = (r: number, c: number) => plan[r]?.[c] ?? '#';
  const isWall = (r: number, c: number) => at(r, c) === '#' || at(r, c) === 'W' || at(r, c) === ' ';
  const wall = material(look?.wall ?? 'wallpaper');
  const floor = material(look?.floor ?? 'parquet');
  plan.forEach((row, r) => {
    for (let c = 0; c < row.length; c++) {
      if (isWall(r, c)) continue;
      mb.setMat(floor);
      mb.setTint(128, 126, 122);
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
      mb.setMat(MAT.plasterWhite);
      mb.setTint(112, 110, 104);
      mb.quad(
        [
          [c, high, r],
          [c + 1, high, r],
          [c + 1, high, r + 1],
          [c, high, r + 1],
        ],
        [0, -1, 0],
        [
          [c / 3, r / 3],
          [(c + 1) / 3, r / 3],
          [(c + 1) / 3, (r + 1) / 3],
          [c / 3, (r + 1) / 3],
        ],
      );
      // Each free side of a cell that ends at a wall: from where, to where, and which cell lies behind it.
      const sides = [
        [c + 1, r, c, r, r - 1, c],
        [c, r + 1, c + 1, r + 1, r + 1, c],
        [c, r, c, r + 1, r, c - 1],
        [c + 1, r + 1, c + 1, r, r, c + 1],
      ] as const;
      for (const [ax, az, bx, bz, nr, nc] of sides) {
        if (!isWall(nr, nc)) continue;
        const along = (ax + bx) / 2 + (az + bz) / 2;
        mb.setTint(128, 128, 126);
        mb.setMat(wall);
        const isWindow = at(nr, nc) === 'W';
        const [u0, u1] = [along / 2, (along + 1) / 2];
        if (isWindow) {
          mb.wall(ax, az, bx, bz, 0, 0.9, u0, u1, 0, 0.45);
          mb.wall(ax, az, bx, bz, 2.3, high, u0, u1, 1.15, 1.5);
          mb.setMat(MAT.glow);
          mb.setTint(196, 206, 196);
          mb.wall(ax, az, bx, bz, 0.9, 2.3, 0, 1, 0, 1);
          frame(mb, [ax, az, bx, bz]);
        } else mb.wall(ax, az, bx, bz, 0, high, u0, u1, 0, high / 2);
        mb.setMat(MAT.wood);
        mb.setTint(96, 74, 56);
        const [nx, nz] = [(ax + bx) / 2 - (nc + 0.5), (az + bz) / 2 - (nr + 0.5)];
        mb.box(
          (ax + bx) / 2 + nx * 0.04,
          0,
          (az + bz) / 2 + nz * 0.04,
          Math.abs(bx - ax) || 0.04,
          0.11,
          Math.abs(bz - az) || 0.04,
          0,
          0.5,
        );
      }
    }
  });
  return mb;
}

function frame(mb: MeshBuilder, [ax, az, bx, bz]: readonly [number, number, number, number]): void {
  mb.setMat(MAT.wood);
  mb.setTint(150, 146, 136);
  const [mx, mz] = [(ax + bx) / 2, (az + bz) / 2];
  const [wx, wz] = [Math.abs(bx - ax), Math.abs(bz - az)];
  for (const y of [0.88, 1.7, 2.26]) mb.box(mx, y, mz, wx || 0.08, 0.06, wz || 0.08);
  for (const t of [0.03, 0.5, 0.97]) mb.box(ax + (bx - ax) * t, 0.9, az + (bz - az) * t, 0.07, 1.4, 0.07);
  mb.setMat(MAT.cloth);
  mb.setTint(150, 96, 70);
  for (const t of [0.08, 0.92])
    mb.box(ax + (bx - ax) * t, 0.7, az + (bz - az) * t, wx ? 0.14 : 0.1, 1.75, wz ? 0.14 : 0.1);
}
