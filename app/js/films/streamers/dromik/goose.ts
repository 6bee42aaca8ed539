// Somebody who lives here, too, and has an opinion of his own.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { LOOK } from '../kit/blogger/dromik.ts';

const [feather, beak] = [0xf4f2ea, 0xf08a24];

function buildBody(b: Builder): void {
  b.at(0, 0.16, -0.02, () => b.ellipsoid(0.15, 0.16, 0.25, 18, 12, feather));
  b.at(0, 0.22, -0.26, () => b.ellipsoid(0.07, 0.05, 0.1, 12, 7, shade(feather, 0.93)));
}
/** From its root up to the head. */
function buildNeck(b: Builder): void {
  const way = [
    [0, 0, 0],
    [0, 0.13, 0.05],
    [0, 0.28, 0.045],
    [0, 0.38, 0.01],
  ];
  K.tube(b, way, [0.068, 0.046, 0.04, 0.044], 12, feather);
}
function buildHead(b: Builder): void {
  b.ellipsoid(0.052, 0.052, 0.068, 16, 11, feather);
  b.push(M4.translate(0, -0.012, 0.05), M4.rotX(Math.PI / 2 + 0.12));
  b.prism(10, 0.032, 0.02, 0, 0.016, 0.009, 0.09, beak);
  b.pop();
  for (const side of [-1, 1]) {
    b.at(side * 0.043, 0.014, 0.026, () => b.ellipsoid(0.011, 0.012, 0.012, 9, 7, 0x14161a));
    b.at(side * 0.051, 0.018, 0.031, () => b.ellipsoid(0.003, 0.003, 0.003, 5, 4, [1, 1, 1, 1]));
  }
}
/** A hoodie of a man of a hundred and thirty kilos, on a goose. */
function buildHoodie(b: Builder): void {
  const { hoodie, hood, zip, logo } = LOOK;
  b.at(0, 0.15, -0.02, () => b.ellipsoid(0.2, 0.2, 0.285, 20, 12, hoodie));
  b.at(0, 0.01, 0, () => b.ellipsoid(0.24, 0.05, 0.33, 20, 7, shade(hoodie, 0.88)));
  for (const side of [-1, 1]) {
    const sleeve = [
      [side * 0.15, 0.22, 0.08],
      [side * 0.25, 0.13, 0.15],
      [side * 0.29, 0.02, 0.24],
      [side * 0.24, -0.02, 0.36],
    ];
    K.tube(b, sleeve, [0.07, 0.062, 0.055, 0.046], 12, hoodie);
  }
  K.tube(
    b,
    [
      [0, 0.3, 0.17],
      [0, 0.2, 0.255],
      [0, 0.08, 0.275],
    ],
    [0.006, 0.006, 0.006],
    5,
    zip,
  );
  b.at(0.09, 0.22, 0.212, () => b.ellipsoid(0.022, 0.022, 0.012, 10, 6, logo));
  b.at(0, 0.3, 0.08, () => b.ellipsoid(0.1, 0.06, 0.1, 14, 8, hood));
}
/** Around his head, open to the front. */
function buildHood(b: Builder): void {
  const { hood } = LOOK;
  b.grid(18, 9, (u, v) => {
    const yaw = (0.2 + u * 0.6) * 2 * Math.PI;
    const pitch = -1.2 + v * 2.7;
    const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    const paint = [hood >> 16, (hood >> 8) & 255, hood & 255].map((part) => part / 255).concat(0);
    return b.vertex([x * 0.082, y * 0.095 + 0.008, z * 0.088 - 0.004], [x, y, z], paint, u, v);
  });
}
/** What of the hood lies along his neck; it goes with the neck, not with the head. */
function buildScarf(b: Builder): void {
  const way = [
    [0, -0.04, -0.01],
    [0, 0.12, 0.036],
    [0, 0.27, 0.034],
    [0, 0.39, -0.006],
  ];
  K.tube(b, way, [0.096, 0.066, 0.056, 0.066], 14, LOOK.hood);
}

export interface GooseState {
  /** Where he sits, and where he faces. */
  m: Matrix;
  /** How far his neck leans forward, and where his head turns. */
  lean?: number;
  turn?: number;
  nod?: number;
  /** Only neck and head look out of something. */
  hides?: boolean;
  dressed?: boolean;
}

export class Goose {
  private readonly r: Renderer;
  private readonly mesh: Record<'body' | 'neck' | 'head' | 'hoodie' | 'hood' | 'scarf', Mesh>;

  constructor(r: Renderer) {
    this.r = r;
    this.mesh = {
      body: r.build(buildBody),
      neck: r.build(buildNeck),
      head: r.build(buildHead),
      hoodie: r.build(buildHoodie),
      hood: r.build(buildHood),
      scarf: r.build(buildScarf),
    };
  }

  draw({ m, lean = 0, turn = 0, nod = 0, hides, dressed }: GooseState, options: DrawOptions = {}): void {
    const { r, mesh } = this;
    const cloth = { rim: 0.2, ...options };
    if (!hides) r.draw(dressed ? mesh.hoodie : mesh.body, m, cloth);
    const root = M4.chain(m, M4.translate(0, 0.24, 0.13), M4.rotX(lean), M4.rotY(turn * 0.4));
    r.draw(mesh.neck, root, cloth);
    const head = M4.chain(root, M4.translate(0, 0.42, 0.02), M4.rotX(nod - lean * 0.8), M4.rotY(turn * 0.6));
    r.draw(mesh.head, head, cloth);
    if (!dressed) return;
    r.draw(mesh.scarf, root, cloth);
    r.draw(mesh.hood, head, cloth);
  }
}
