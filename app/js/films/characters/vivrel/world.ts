import { block, put, rod } from '#kits/films/things/build.ts';
import { chair, clock, potPlant, shelf, table } from '#kits/films/things/furniture.ts';
import { curtain, type RoomOptions, room, roomLight } from '#kits/films/things/room.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';

export const texStageFloor: TexturePainter = (pen, w, h) => {
  const g = rand(301);
  pen.fillStyle = '#381814';
  pen.fillRect(0, 0, w, h);
  const ph = h / 16;
  for (let r = 0; r < 16; r++) {
    const v = Math.floor(g() * 22);
    pen.fillStyle = `rgb(${68 + v},${28 + Math.floor(0.6 * v)},${24 + Math.floor(0.5 * v)})`;
    pen.fillRect(0, r * ph + 1, w, ph - 2);
    pen.strokeStyle = 'rgba(20,6,6,0.65)';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.moveTo(0, r * ph);
    pen.lineTo(w, r * ph);
    pen.stroke();
  }
  const light = pen.createRadialGradient(0.5 * w, 0.5 * h, 10, 0.5 * w, 0.5 * h, 0.48 * w);
  light.addColorStop(0, 'rgba(255,180,120,0.24)');
  light.addColorStop(0.6, 'rgba(200,30,60,0.12)');
  light.addColorStop(1, 'rgba(0,0,0,0.45)');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
};

export const texClassFloor: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#383c5e';
  pen.fillRect(0, 0, w, h);
  const s = w / 8;
  for (let i = 0; i < 8; i++)
    for (let j = 0; j < 8; j++) {
      pen.fillStyle = (i + j) % 2 ? '#323656' : '#424870';
      pen.fillRect(i * s + 2, j * s + 2, s - 4, s - 4);
    }
};

export const texChalkboard: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#1d2d34';
  pen.fillRect(0, 0, w, h);
  pen.lineWidth = 3;
  pen.strokeStyle = 'rgba(220,235,255,0.28)';
  pen.strokeRect(14, 14, w - 28, h - 28);
  const colour = 'rgba(255,110,150,0.45)';
  pen.fillStyle = colour;
  pen.font = 'bold 34px Georgia, serif';
  pen.fillText('WHO AM I ?', 54, 78);
  pen.strokeStyle = 'rgba(255,80,120,0.5)';
  const x = 0.72 * w;
  const arc = (px: number, py: number, r: number, from = 0, to = 2 * Math.PI) => {
    pen.beginPath();
    pen.arc(px, py, r, from, to);
  };
  arc(x, 0.52 * h, 42);
  pen.stroke();
  for (const side of [-14, 14]) {
    arc(x + side, 0.48 * h, 5);
    pen.fill();
  }
  arc(x, 0.55 * h, 20, 0.15 * Math.PI, 0.85 * Math.PI);
  pen.stroke();
};

/** The paper moon before which one sees her shadow. */
const texMoon: TexturePainter = (pen, w, h) => {
  const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
  light.addColorStop(0, '#fff2c8');
  light.addColorStop(0.62, '#ffcf86');
  light.addColorStop(0.96, '#f08a4a');
  light.addColorStop(1, '#a83a2a');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  // Its ribs.
  pen.strokeStyle = 'rgba(160,60,30,0.28)';
  pen.lineWidth = w * 0.005;
  for (let rib = 1; rib < 8; rib++) {
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, Math.abs(w / 2 - (w * rib) / 8), h / 2, 0, 0, 2 * Math.PI);
    pen.moveTo(0, (h * rib) / 8);
    pen.lineTo(w, (h * rib) / 8);
    pen.stroke();
  }
};

export const MOON = { y: 1.42, z: -2.3, radius: 1.45 } as const;
export const classOptions: RoomOptions = {
  width: 7,
  depth: 5.2,
  height: 3,
  wall: 0xe4d6c8,
  panel: 0x6a8a86,
  floorKind: 'plain',
  floor: 0x383c5e,
  windows: [
    { wall: 'left', at: -1.1, width: 1.6, height: 1.7, sill: 0.85 },
    { wall: 'left', at: 1.1, width: 1.6, height: 1.7, sill: 0.85 },
  ],
  door: { wall: 'right', at: 0.5, colour: 0x9a5a38 },
  outside: 'evening',
  trim: 0xf4ead8,
};
/** In the middle of its wall. */
export const BOARD = { x: 0, y: 1.62, z: -2.53, w: 3, h: 1.5 } as const;

/** A wall of cloth in folds; it catches the light of the stage. */
function drapes(b: Builder, x: number, z: number, width: number, colour: number): void {
  b.push(M4.translate(x, 0, z));
  curtain(b, 0, width, 4, 0, colour);
  b.pop();
}

export class World {
  readonly lights: Readonly<Record<'stage' | 'class', Lighting>>;
  private readonly r: Renderer;
  private readonly meshes: Readonly<
    Record<'stage' | 'stageFloor' | 'moon' | 'class' | 'classFloor' | 'board' | 'beam', Mesh>
  >;
  private readonly textures: Readonly<Record<'stageFloor' | 'classFloor' | 'board' | 'moon', Texture>>;

  constructor(r: Renderer) {
    this.r = r;
    this.textures = {
      stageFloor: r.texture(512, texStageFloor, { clamp: true }),
      classFloor: r.texture(256, texClassFloor),
      board: r.texture(512, texChalkboard, { height: 256, clamp: true }),
      moon: r.texture(256, texMoon, { clamp: true }),
    };
    const flat = (b: Builder, w: number, z0: number, z1: number, repeat: number, y: number, parts: number) =>
      b.grid(parts, parts, (u, v) => {
        const point = [(u - 0.5) * w, y, z1 + (z0 - z1) * v];
        return b.vertex(point, [0, 1, 0], [1, 1, 1, 0], u * repeat, v * repeat);
      });
    this.meshes = {
      stageFloor: r.build((b) => flat(b, 7.6, -3, 3, 1, 0, 16)),
      classFloor: r.build((b) => flat(b, 7, -2.6, 2.6, 2, 0.004, 14)),
      moon: r.build((b) => {
        const count = 40;
        const centre = b.vertex([0, 0, 0], [0, 0, 1], [1, 1, 1, 1], 0.5, 0.5);
        for (let at = 0; at <= count; at++) {
          const a = (at / count) * 2 * Math.PI;
          b.vertex(
            [Math.cos(a), Math.sin(a), 0],
            [0, 0, 1],
            [1, 1, 1, 1],
            0.5 + Math.cos(a) / 2,
            0.5 + Math.sin(a) / 2,
          );
          if (at) b.triangle(centre, centre + at, centre + at + 1);
        }
      }),
      beam: r.build((b) => {
        // From a lamp above to a pool of light.
        const ring = (y: number, radius: number, alpha: number) =>
          Array.from({ length: 25 }, (_, at) => {
            const a = (at / 24) * 2 * Math.PI;
            return b.vertex([Math.sin(a) * radius, y, Math.cos(a) * radius], [0, 1, 0], [1, 0.82, 0.6, alpha]);
          });
        const [low, high] = [ring(0, 1, 1), ring(1, 0.12, 1)];
        for (let at = 0; at < 24; at++) {
          b.triangle(low[at]!, low[at + 1]!, high[at + 1]!);
          b.triangle(low[at]!, high[at + 1]!, high[at]!);
        }
      }),
      stage: r.build((b) => this.buildStage(b)),
      class: r.build((b) => this.buildClass(b)),
      board: r.build((b) => {
        const { w, h } = BOARD;
        b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], 0xffffff);
      }),
    };
    this.lights = {
      class: roomLight(r, classOptions, [0.8, -0.42, -0.2]),
      stage: {
        sunDir: V3.norm([-0.35, -0.8, -0.62]),
        sunColor: [0.86, 0.7, 0.58],
        ambTop: [0.56, 0.42, 0.5],
        ambBottom: [0.5, 0.32, 0.3],
        points: [
          { pos: [0.3, 1.5, 2.1], color: [0.78, 0.62, 0.5], fall: 0.22 },
          { pos: [0, 0.25, 1.7], color: [0.5, 0.26, 0.14], fall: 0.7 },
          { pos: [0, 1.5, -1.7], color: [0.8, 0.45, 0.2], fall: 0.9 },
        ],
        fogColor: [0.1, 0.03, 0.06],
        fogNear: 7,
        fogFar: 22,
        clear: [0.07, 0.02, 0.05],
      },
    };
  }

  private buildStage(b: Builder): void {
    b.quad([-6, 0, -2.7], [6, 0, -2.7], [6, 4.4, -2.7], [-6, 4.4, -2.7], 0x3a1024);
    for (const side of [-1, 1]) {
      drapes(b, side * 2.9, -1.9, 1.7, 0xa01c30);
      drapes(b, side * 3.5, -0.7, 1.5, 0x8a1428);
      // Paper lanterns on a string.
      for (let at = 0; at < 3; at++) {
        const [x, y, z] = [side * (1.75 + at * 0.42), 2.75 - at * 0.32, -1.5 + at * 0.35];
        rod(
          b,
          [
            [x, y + 0.16, z],
            [x, 4.2, z],
          ],
          0.006,
          0x2a1018,
        );
        b.at(x, y, z, () => b.ellipsoid(0.13, 0.16, 0.13, 14, 9, [1, 0.62, 0.3, 0.75]));
        for (const end of [-0.155, 0.155])
          b.at(x, y + end, z, () => b.prism(10, 0.06, 0.06, -0.014, 0.06, 0.06, 0.014, 0x2a1018));
      }
    }
    // The edge of the stage, with its lamps.
    put(b, [0, 2.95, 0, -0.25], () => block(b, 7.6, 0.29, 0.16, 0x7a2a1c));
    for (let at = -4; at <= 4; at++)
      b.at(at * 0.75, 0.07, 2.9, () => b.ellipsoid(0.07, 0.06, 0.05, 10, 6, [1, 0.86, 0.56, 1]));
    // The frame of the moon.
    const ring = Array.from({ length: 41 }, (_, at) => {
      const a = (at / 40) * 2 * Math.PI;
      return [Math.cos(a) * (MOON.radius + 0.03), MOON.y + Math.sin(a) * (MOON.radius + 0.03), MOON.z];
    });
    rod(b, ring, 0.035, [0.86, 0.56, 0.2, -0.5]);
  }

  private buildClass(b: Builder): void {
    room(b, classOptions);
    const { x, y, z, w, h } = BOARD;
    put(b, [x, z - 0.02, 0, y - h / 2 - 0.05], () => block(b, w + 0.12, h + 0.1, 0.03, 0x8a5a34));
    put(b, [x, z + 0.04, 0, y - h / 2 - 0.07], () => block(b, w, 0.03, 0.1, 0x9a6a40));
    put(b, [2.55, -2.45, 0], () => shelf(b));
    put(b, [-2.2, -2.52, 0, 2.15], () => clock(b, 0.18, 17.6));
    put(b, [-2.9, -2.1], () => potPlant(b, 1.1));
    // They were pushed aside for her.
    const desks = [
      [-2.5, -0.7, 1.2],
      [-2.55, 0.75, 1.7],
      [2.5, -1.15, -1.4],
      [2.6, 1.75, -1.75],
    ] as const;
    for (const [dx, dz, yaw] of desks) {
      put(b, [dx, dz, yaw], () => table(b, { width: 0.95, depth: 0.5, height: 0.68, colour: 0xc08a54 }));
      put(
        b,
        [dx + Math.sign(dx) * 0.1, dz - 0.5, yaw + 0.4],
        () => chair(b, { colour: 0x5a6a78, seat: 0xc08a54 }),
        0.9,
      );
    }
  }

  drawStage(): void {
    const { r, meshes, textures } = this;
    r.draw(meshes.stage, null, { rim: 0.05 });
    r.draw(meshes.stageFloor, null, { texture: textures.stageFloor, spec: [0.3, 24] });
    r.draw(meshes.moon, M4.chain(M4.translate(0, MOON.y, MOON.z), M4.scale(MOON.radius)), {
      texture: textures.moon,
      glows: true,
    });
  }

  /** Comes after everything solid. */
  drawBeam(x: number, z: number, strength = 0.1): void {
    const place = M4.chain(M4.translate(x, 0.01, z), M4.scale(0.85, 4.2, 0.85));
    this.r.draw(this.meshes.beam, place, { additive: true, glows: true, alpha: strength, noFog: true });
  }

  drawClass(): void {
    const { r, meshes, textures } = this;
    r.draw(meshes.class);
    r.draw(meshes.classFloor, null, { texture: textures.classFloor, spec: [0.12, 14] });
    r.draw(meshes.board, M4.translate(BOARD.x, BOARD.y, BOARD.z + 0.025), { texture: textures.board });
  }
}
