/*
 * Scatters grass and litter over square fields around the eye and draws them as copies of two
 * meshes. Each draw first calls grow, which looks up the fields within reach and plants a few of
 * the missing ones. The tufts found are poured into one list of copies per kind, and those lists
 * are drawn. A completed list is used again untouched until the eye enters another field or the
 * level or reach changes.
 */
import type { Copies } from '#lib/gpu/copies.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { isSlowMachine, type Mesh } from '#lib/gpu/renderer.ts';
import { speck } from '#lib/noise.ts';
import type { Game } from '../rules/game.ts';
import type { View } from './renderer.ts';

const side = 8;
/** Fields that are planted in one frame at most. */
const most = 5;

interface Tuft {
  matrix: ArrayLike<number>;
  tint: readonly number[];
  kind: number;
}

/** Grass, dead stalks and rubbish around the eye: near enough to be seen, and nowhere else. */
export class GroundCover {
  private readonly view: View;
  /**
   * Keyed by level, column and row. A field where nothing grows is kept as an empty array, so it
   * is not planted anew.
   */
  private readonly fields = new Map<string, Tuft[]>();
  /**
   * The order matters: a tuft's kind is its index here, 0 for blades and 1 for litter.
   */
  private readonly kinds: { mesh: Mesh; texture: string | undefined; copies: Copies }[];
  private shown = '';
  /** Fields to each side; a photographer wants them all. */
  reach = isSlowMachine() ? 1 : 4;

  constructor(view: View) {
    this.view = view;
    const { r } = view;
    const blades = r.build((b) => {
      // Cards crossed at 0, 60 and 120 degrees show a face all around. Normals that point up light
      // them like level ground.
      for (let card = 0; card < 3; card++) {
        b.push(M4.rotY((card * Math.PI) / 3));
        const normals = [
          [0, 1, 0],
          [0, 1, 0],
          [0, 1, 0],
          [0, 1, 0],
        ];
        b.quad([-0.42, -0.03, 0], [0.42, -0.03, 0], [0.42, 0.5, 0], [-0.42, 0.5, 0], 0xffffff, null, normals);
        b.pop();
      }
    });
    const litter = r.build((b) => {
      b.push(M4.chain(M4.rotZ(0.3), M4.rotX(0.2)));
      b.box(0.34, 0.03, 0.22, 0xffffff);
      b.pop();
      b.at(0.3, 0.05, 0.16, (at) => at.prism(7, 0.045, 0.045, 0, 0.045, 0.045, 0.12, 0xd8d8d8));
      b.at(-0.2, 0.06, 0.3, (at) => at.box(0.12, 0.12, 0.2, 0xa8a8a8));
    });
    this.kinds = [
      { mesh: blades, texture: 'tuft', copies: r.copies() },
      { mesh: litter, texture: undefined, copies: r.copies() },
    ];
  }

  private plant({ def, world }: Game, column: number, row: number): Tuft[] {
    const tufts: Tuft[] = [];
    const isDump = def.id === 'garbage';
    const { grassCol } = def.env;
    for (let at = 0; at < 64; at++) {
      const [u, v, chance] = [
        speck(column * 91 + at, row, 3),
        speck(column, row * 87 + at, 5),
        speck(at, column * 31 + row * 17, 7),
      ];
      const [x, z] = [(column + u) * side, (row + v) * side];
      const dirt = def.field.dirt(x, z);
      const isLitter = isDump && at % 5 === 0;
      // On dirt of 0.5 a try fails when chance is below 0.5. Since chance also sets the size
      // further down, tufts on poor ground are fewer but larger on average. Litter fails below a
      // third, whatever the dirt.
      if ((isLitter ? 0.35 : dirt) > chance * 0.9 + 0.05) continue;
      const y = def.field.surface(x, z);
      // Reeds stand in water as deep as a boot, and nothing in deeper.
      const wet = world.wetness(x, z, y);
      let isBuilt = wet > 0.55;
      world.near(x - 0.3, z - 0.3, x + 0.3, z + 0.3, (box) => {
        // Only what crosses the strip from 0.02 to 0.4 above the ground is in the way. Deep water
        // has set the flag already, and it must survive this.
        isBuilt ||= box.y1 > y + 0.02 && box.y0 < y + 0.4;
      });
      if (isBuilt) continue;
      const s = (0.45 + chance * 0.6) * (wet > 0 ? 2.6 : 1);
      const light = 1.35 + u * 0.6;
      const dry = v * 0.35;
      const tint = isLitter
        ? [
            [0.5, 0.5, 0.46],
            [0.42, 0.27, 0.18],
            [0.24, 0.32, 0.4],
            [0.4, 0.4, 0.25],
          ][Math.floor(u * 4)]!
        : [grassCol[0] * light * (0.95 + dry), grassCol[1] * light * 1.12, grassCol[2] * light];
      tufts.push({
        matrix: M4.chain(M4.translate(x, y, z), M4.rotY(u * 6), M4.scale(s)),
        tint,
        kind: isLitter ? 1 : 0,
      });
    }
    return tufts;
  }

  /** Plants what is missing around the eye, a little in each frame. */
  grow(game: Game, at: readonly number[]): void {
    const [column, row] = [Math.floor(at[0]! / side), Math.floor(at[2]! / side)];
    const { reach } = this;
    // The budget falls only for missing fields. Five missing leave it at 0 and the square counts
    // as complete; a sixth takes it to -1, so shown is not set and the next frame goes on. A reach
    // of 4 means 81 fields, or 17 frames from nothing.
    let left = most;
    const key = `${game.levelId} ${column} ${row} ${reach}`;
    if (key === this.shown) return;
    const found: Tuft[][] = [];
    for (let dz = -reach; dz <= reach; dz++) {
      for (let dx = -reach; dx <= reach; dx++) {
        const name = `${game.levelId} ${column + dx} ${row + dz}`;
        let field = this.fields.get(name);
        if (!field && left-- > 0) this.fields.set(name, (field = this.plant(game, column + dx, row + dz)));
        if (field) found.push(field);
      }
    }
    for (const { copies } of this.kinds) copies.clear();
    for (const field of found) for (const { matrix, tint, kind } of field) this.kinds[kind]!.copies.add(matrix, tint);
    if (left >= 0) this.shown = key;
  }

  draw(game: Game, at: readonly number[]): void {
    this.grow(game, at);
    for (const { mesh, texture, copies } of this.kinds)
      this.view.r.drawMany(mesh, copies, { texture: texture ? this.view.texture(texture) : null, rim: 0 });
  }
}
