import { PLAIN } from '../cars/skin-layout.ts';
import { rng } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Game } from '../drive/game.ts';
import { Batch, type Colour, col, MAT, shade } from '../scene/batch.ts';
import { type BoardKind, boardMesh } from '../scene/board.ts';
import { CYAN, ORANGE, PAPER, PINK, YELLOW } from '../scene/letters.ts';
import { FS } from '../scene/pieces.ts';
import type { Piece } from '../world/records.ts';
import type { World } from '../world/world.ts';
import type { Environment } from './light.ts';
import type { CameraInput, CameraMatrices, Renderer } from './renderer.ts';

const shirts = [PINK, ORANGE, YELLOW, CYAN, PAPER, col('#3a5a8a'), col('#4a7a4a'), col('#5a4a6a'), col('#c84a3a')];
const skins = [col('#e8b890'), col('#d8a078'), col('#f0c8a4')];
const hairs = [col('#3a2a20'), col('#8a6a3a'), col('#d8b060'), col('#5a5a5a')];

/** Somebody seen from the street: no face, but shoulders and a colour. */
function person(
  b: Batch,
  x: number,
  z: number,
  tall: number,
  hasArms: boolean,
  pick: (list: readonly Colour[]) => Colour,
): void {
  const shirt = pick(shirts);
  const skin = pick(skins);
  b.box(x, 0.42 * tall, z, 0.15, 0.42 * tall, 0.11, col('#34405a'));
  b.box(x, 1.14 * tall, z, 0.22, 0.3 * tall, 0.13, shirt);
  b.box(x, 1.58 * tall, z, 0.1, 0.13, 0.11, skin);
  b.box(x, 1.7 * tall, z + 0.02, 0.115, 0.06, 0.125, pick(hairs));
  for (const side of [-1, 1])
    if (hasArms) b.beam([x + 0.24 * side, 1.36 * tall, z], [x + 0.34 * side, 1.95 * tall, z - 0.1], 0.09, skin);
    else b.box(x + 0.27 * side, 1.12 * tall, z, 0.05, 0.3 * tall, 0.07, shade(shirt, 0.9));
}
function crowd(
  seed: number,
  count: number,
  [x0, x1]: readonly [number, number],
  [z0, z1]: readonly [number, number],
  isWild: boolean,
): Batch {
  const b = new Batch(4096);
  b.uvw = PLAIN;
  const random = rng(seed);
  for (let k = 0; k < count; k++)
    person(b, random.range(x0, x1), random.range(z0, z1), random.range(0.9, 1.08), isWild && random() < 0.45, (list) =>
      random.pick(list),
    );
  return b;
}
function dish(): Batch {
  const b = new Batch(64);
  b.uvw = PLAIN;
  b.box(0, 1.1, 0, 2.6, 0.9, 0.12, col('#d8dcde'));
  for (let x = -2.4; x <= 2.4; x += 0.8) b.box(x, 1.1, -0.16, 0.05, 0.88, 0.05, col('#c8402a'));
  b.beam([0, 0, 0], [0, 1.1, 0.1], 0.3, col('#8a8e92'));
  b.beam([0, 0.4, 0], [0, 0.9, -1.5], 0.1, col('#8a8e92'));
  return b;
}
/** A balloon over the meadow, in the colours of the festival. */
function balloon(): Batch {
  const b = new Batch(2048);
  b.uvw = PLAIN;
  const [rows, sides] = [10, 16];
  const ring = (k: number): readonly [r: number, y: number] => {
    const t = (k / rows) * Math.PI;
    return [Math.sin(t) * 8 * (k > 6 ? 1 - (k - 6) * 0.07 : 1) + (k === rows ? 1 : 0), 14 + Math.cos(t) * 9];
  };
  for (let k = 0; k < rows; k++)
    for (let i = 0; i < sides; i++) {
      const at = (row: number, side: number): [number, number, number] => {
        const [r, y] = ring(row);
        return [Math.cos((side / sides) * 2 * Math.PI) * r, y, Math.sin((side / sides) * 2 * Math.PI) * r];
      };
      const colour = [PINK, ORANGE, YELLOW, PAPER][i % 4]!;
      b.quad(at(k + 1, i), at(k, i), at(k, i + 1), at(k + 1, i + 1), colour, MAT.LAMP);
    }
  for (const [x, z] of [
    [-0.7, -0.7],
    [0.7, -0.7],
    [0.7, 0.7],
    [-0.7, 0.7],
  ] as const)
    b.beam([x, 1.1, z], [x * 1.3, 5.2, z * 1.3], 0.05, col('#3a3a3a'));
  b.box(0, 0.55, 0, 0.85, 0.55, 0.85, col('#9a7040'));
  return b;
}

/** What moves where nobody drives: people, a radar, a balloon, and boards that wait to be broken. */
export class FestivalLife {
  private readonly places: Piece[];
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    this.places = world.pieces.filter(({ kind }) => ['festival', 'stalls', 'radar'].includes(kind));
  }

  draw(r: Renderer, game: Game, env: Environment, cam: CameraInput, C: CameraMatrices): void {
    const { gl, gpu } = r;
    const { u } = r.use('thing');
    gpu.bind(0, r.tex('white'));
    const put = (key: string, build: () => Batch, x: number, y: number, z: number, yaw: number) => {
      gl.uniformMatrix4fv(u.uModel!, false, M4.pose(x, y, z, yaw));
      gpu.draw(r.mesh(key, build));
    };
    const isSeen = (x: number, y: number, z: number, size: number, most: number) =>
      Math.hypot(x - cam.x, z - cam.z) < most &&
      M4.boxVisible(C.planes, x - size, y - size, z - size, x + size, y + size, z + size);
    const { time } = env;
    for (const { kind, x, y, z, yaw, seed } of this.places) {
      if (kind === 'radar') {
        if (isSeen(x, y + 12, z, 4, 1400)) put('dish', dish, x, y + 12.65, z, time * 1.3);
      } else if (kind === 'stalls') {
        if (env.night > 0.6 || !isSeen(x, y, z, 16, 170)) continue;
        const k = seed % 3;
        put(
          `buyers${k}`,
          () => crowd(k + 3, 9, [-12, 12], [-3, -1.4], false),
          x,
          y + Math.sin(time * 1.2 + k) * 0.015,
          z,
          yaw,
        );
        put(`sellers${k}`, () => crowd(k + 9, 4, [-12, 12], [0.8, 1.1], false), x, y, z, yaw);
      } else {
        if (isSeen(x, y + 40, z, 30, 2400)) {
          const a = time * 0.02;
          put('balloon', balloon, x + Math.sin(a) * 50, y + 46 + Math.sin(time * 0.11) * 6, z + Math.cos(a) * 40, a);
        }
        if (!isSeen(x, y, z, 30, 320)) continue;
        // They jump, but never all at once.
        const { x0, x1, z0, z1 } = FS.pit;
        for (let k = 0; k < 4; k++)
          put(
            `fans${k}`,
            () => crowd(k + 20, 34, [x0, x1], [z0, z1], true),
            x,
            y + 0.11 + Math.abs(Math.sin(time * 3.9 + k * 0.8)) * 0.16,
            z,
            yaw + Math.PI * 0,
          );
      }
    }
    for (const { id, prop } of this.world.boards) {
      if (game.profile.boards.includes(id) || !isSeen(prop.x, prop.y + 1, prop.z, 2, 260)) continue;
      const kind = id.slice(0, 2) as BoardKind;
      put(`board-${kind}`, () => boardMesh(kind), prop.x, prop.y, prop.z, prop.yaw);
    }
  }
}
