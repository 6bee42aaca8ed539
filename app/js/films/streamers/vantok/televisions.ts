/*
 * Says which televisions stand in which scene, and draws them. The lists are indexed by scene;
 * several are the first four, eight or all nine of `yellow`, so the order in `yellow` decides
 * which arrive first. The class builds one mesh for each model and one texture for each kind of
 * screen when it is made, and afterwards `draw` only scales and places them. A television is
 * therefore plain data, and a hundred of them would need no more meshes than one.
 */
import { sheet } from '#kits/films/things/build.ts';
import { television } from '#kits/films/things/household.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { buildWallTv } from './furniture.ts';
import { screenBlue, screenGame, screenOff, screenSnow, screenStream } from './textures.ts';

/**
 * Each name needs a texture in `Televisions.screens`. All but `live` are painted once; `live` is a
 * frame texture.
 */
export type ScreenName = 'off' | 'blue' | 'stream' | 'game' | 'snow' | 'live';
/**
 * `wall` goes its own way throughout: its own body, its own glass and its own width to scale from.
 * The others share one builder and differ in colour.
 */
export type Model = 'wood' | 'white' | 'red' | 'grey' | 'wall';

/** One of them: the middle of its foot, where it looks, its width in metres. */
export interface Tv {
  model: Model;
  at: readonly [x: number, y: number, z: number];
  /**
   * In radians; left out, it counts as 0.
   */
  yaw?: number;
  /**
   * Scales the whole body evenly, so height and depth grow along with it.
   */
  width: number;
  screen: ScreenName;
}
/**
 * Shorthand that keeps the lists below readable as tables. Without a last argument the set is
 * switched off.
 */
const tv = (
  model: Model,
  x: number,
  y: number,
  z: number,
  yaw: number,
  width: number,
  screen: ScreenName = 'off',
): Tv => ({ model, at: [x, y, z], yaw, width, screen });

/** A room that fills up: whoever has no money sends his television. */
const yellow = [
  tv('wall', 0.1, 1.72, -2.13, 0, 1.1, 'blue'),
  tv('wood', -1.75, 0.56, -1.85, 0.2, 0.62, 'off'),
  tv('grey', 1.72, 0.74, -1.8, -0.25, 0.56, 'stream'),
  tv('red', -1.05, 0.56, -1.85, 0.1, 0.42, 'off'),
  tv('white', 1.06, 0.74, -1.84, -0.1, 0.46, 'snow'),
  tv('grey', -1.72, 1.04, -1.88, 0.22, 0.5, 'blue'),
  tv('wood', 1.7, 1.17, -1.84, -0.22, 0.5, 'off'),
  tv('white', -1.06, 0.89, -1.88, 0.05, 0.4, 'snow'),
  tv('red', 1.08, 1.1, -1.86, -0.12, 0.38, 'blue'),
] as const;

/** What stands in each scene: one more than in the scene before. One that is carried comes with its carrier. */
export const televisions: readonly (readonly Tv[])[] = [
  [tv('wood', 0.98, 0.78, -1.72, -0.3, 0.66, 'snow')],
  [tv('wood', 0.95, 0, -0.5, -0.5, 0.66, 'snow'), tv('white', -1.02, 0, -0.35, 0.5, 0.5, 'off')],
  [
    tv('wood', -1.15, 0, 0.05, 0.35, 0.6, 'snow'),
    tv('white', 1.12, 0, 0.1, -0.4, 0.5, 'off'),
    tv('red', 1.1, 0.38, 0.08, -0.3, 0.36, 'blue'),
  ],
  yellow.slice(0, 4),
  [
    tv('wood', -1.35, 0, -1.05, 0.4, 0.64, 'snow'),
    tv('white', -1.32, 0.49, -1.08, 0.35, 0.48, 'off'),
    tv('red', 1.3, 0, -0.95, -0.45, 0.44, 'blue'),
    tv('grey', 1.28, 0.335, -1, -0.4, 0.4, 'off'),
  ],
  [
    tv('wood', -1.55, 0, -0.95, 0.4, 0.66, 'snow'),
    tv('white', -1.52, 0.5, -0.98, 0.35, 0.5, 'off'),
    tv('red', 1.55, 0, -0.9, -0.45, 0.5, 'blue'),
    tv('grey', 1.53, 0.38, -0.94, -0.4, 0.46, 'off'),
    tv('wood', 1.5, 0.73, -0.96, -0.35, 0.36, 'snow'),
  ],
  [
    tv('wood', -1.75, 0, -1.1, 0.4, 0.66, 'snow'),
    tv('white', -1.72, 0.5, -1.12, 0.35, 0.5, 'off'),
    tv('red', 1.62, 0, -0.95, -0.45, 0.5, 'blue'),
    tv('grey', 1.6, 0.38, -0.98, -0.4, 0.46, 'off'),
    tv('wood', 1.58, 0.73, -1, -0.35, 0.38, 'snow'),
    tv('white', -1.7, 0.88, -1.14, 0.3, 0.4, 'blue'),
  ],
  yellow.slice(0, 8),
  yellow,
  [...yellow, tv('wood', -0.82, 0, 0.42, 1.02, 0.74, 'off')],
  [...yellow, tv('wood', -1.85, 0, -0.72, 0.7, 0.74, 'live'), tv('grey', 2, 0, -0.75, -0.75, 0.6, 'snow')],
  // A wall of them behind whoever still saves up for one.
  ...[
    [
      ['wood', -1.62, 0.3, 0.62],
      ['grey', -0.95, 0.3, 0.6],
      ['white', 0.98, 0.3, 0.6],
      ['wood', 1.65, 0.3, 0.62],
      ['white', -1.6, 0.78, 0.58],
      ['red', -0.96, 0.77, 0.56],
      ['grey', 0.98, 0.77, 0.56],
      ['red', 1.62, 0.78, 0.58],
      ['red', -1.58, 1.23, 0.54],
      ['wood', -0.9, 1.21, 0.56],
      ['white', 0.92, 1.21, 0.54],
      ['grey', 1.56, 1.23, 0.54],
    ] as const,
  ].map((rows) => rows.map(([model, x, y, width]) => tv(model, x, y, -1.72, -x * 0.12, width, 'live'))),
];

/**
 * The keys are also the list of bodies the constructor builds, so a new model needs a colour here
 * before it compiles.
 */
const colours: Record<Exclude<Model, 'wall'>, number> = {
  wood: 0x6a4226,
  white: 0xe4dfd0,
  red: 0xb8342c,
  grey: 0x8a8e96,
};
/**
 * Width at which the tube sets and their glass are modelled. `draw` divides by it: a set 0.31 wide
 * is drawn at scale 0.5.
 */
const built = 0.62;

/** Lies before the glass of a television that is `built` wide. */
const buildScreen = (b: Builder) =>
  sheet(b, built * 0.7, built * 0.76 * 0.76, [1, 1, 1, 1], built * 0.76 * 0.14, built * 0.302, -built * 0.09);

/**
 * Holds what all televisions share, on one renderer. Nothing in it changes after the constructor,
 * so `draw` may be called for any number of sets in any order, and the look of each follows from
 * its `Tv` and the time alone.
 */
export class Televisions {
  /**
   * The same texture that `screens.live` holds, so whatever it shows appears on every set whose
   * screen is `live`.
   */
  readonly live: Texture;
  private readonly r: Renderer;
  private readonly bodies: Record<Model, Mesh>;
  private readonly glass: Mesh;
  /**
   * Fits the wall model only, which is scaled from 1.1 and not from `built`.
   */
  private readonly wallGlass: Mesh;
  private readonly screens: Record<ScreenName, Texture>;

  constructor(r: Renderer) {
    this.r = r;
    this.live = r.frameTexture();
    // `Object.fromEntries` forgets which keys it was given, hence the cast; it holds because the
    // keys come straight from `colours`.
    this.bodies = {
      wall: r.build(buildWallTv),
      ...(Object.fromEntries(
        Object.entries(colours).map(([model, colour]) => [
          model,
          r.build((b) => television(b, { width: built, colour, screen: 0x101014 })),
        ]),
      ) as Record<Exclude<Model, 'wall'>, Mesh>),
    };
    this.glass = r.build(buildScreen);
    this.wallGlass = r.build((b) => sheet(b, 1, 0.58, [1, 1, 1, 1], -0.29, 0.042));
    // Every picture is four to three: a side of 128 gives 96 in height, 256 gives 192, and the
    // snow makes do with 64 by 48.
    const picture = (painter: typeof screenOff, side = 128) => r.texture(side, painter, { height: (side * 3) / 4 });
    this.screens = {
      off: picture(screenOff),
      blue: picture(screenBlue, 256),
      stream: picture(screenStream),
      game: picture(screenGame, 256),
      snow: picture(screenSnow, 64),
      live: this.live,
    };
  }

  /** `tilt` is how far one on the wall hangs askew. */
  draw({ model, at, yaw = 0, width, screen }: Tv, t: number, place?: Matrix, tilt = 0): void {
    const { r, bodies, screens } = this;
    // The divisor must be the width the mesh was modelled at, or `width` no longer means metres.
    const size = width / (model === 'wall' ? 1.1 : built);
    // With `place` given, `at`, `yaw` and `tilt` are ignored and only the size is kept: that is
    // for a set which something else carries. Otherwise the scale comes last in the chain, so it
    // shrinks the body and not its distance from the origin.
    const m = place
      ? M4.mul(place, M4.scale(size))
      : M4.chain(M4.translate(...at), M4.rotY(yaw), M4.rotZ(tilt), M4.scale(size));
    r.draw(bodies[model], m, { spec: [0.2, 24] });
    // The snow jumps twelve times a second: from t = 1 up to almost 1.083 the frame stays 12.
    // Since the shift hangs on the frame alone, all snowing sets jump alike.
    const frame = Math.floor(t * 12);
    const shakes = screen === 'snow' ? { uvScroll: [hash(frame, 1), hash(frame, 2)] } : {};
    // Body and glass take the same matrix, which keeps the picture in its frame however the set is
    // turned or tilted.
    r.draw(model === 'wall' ? this.wallGlass : this.glass, m, { texture: screens[screen], glows: true, ...shakes });
  }
}
