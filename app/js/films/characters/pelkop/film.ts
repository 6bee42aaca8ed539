/*
 * Turns a moment of the film into a finished picture. Everything lasting is built once by
 * `furnish` and handed on as the studio; for a given time `stage` says what is to be seen, `scene`
 * paints it from back to front, and `finish`, credits and captions go on top. The order of calls
 * matters, because `frame.begin` sets a camera and light while `frame.overlay` turns to flat
 * drawing, and what follows depends on the last of them. Glyph meshes and credit textures are made
 * on first use, which is why `warm` draws every shot once beforehand.
 */
import { FilmFrame } from '#kits/films/frame.ts';
import { OV_H, OV_W } from '#kits/films/overlay.ts';
import { TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Camera, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { ART, textLines } from './art.ts';
import { Figures } from './figures.ts';
import { Air } from './fx.ts';
import { environments } from './light.ts';
import { subtitles } from './lines.ts';
import { buildGlyph, LOGO } from './logo.ts';
import { CREDITS, type Credit, DURATION, shotNameAt, stage, timeline } from './script.ts';
import type { Glyph, Layer, Stage } from './stage.ts';
import { World } from './world.ts';

/** From the pixels of a picture 1920 wide to the units of the overlay. */
const PX = OV_W / 1920;
/** Where the ground is so even that shadows lie on it. */
const shadowed: readonly Stage['set'][] = [
  'barn',
  'meadow',
  'street',
  'stage',
  'market',
  'shop',
  'guild',
  'stream',
  'hill',
  'goldField',
  'waste',
];
/**
 * The centre and eight places around it. The diagonals use 0.7, so they lie about as far out as
 * the straight ones (0.99 against 1).
 */
const nine = [
  [0, 0],
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [0.7, 0.7],
  [-0.7, 0.7],
  [0.7, -0.7],
  [-0.7, -0.7],
] as const;

/** The box around the lines of a credit, and its picture at half size. */
export function creditCanvas({ lines, col, edge }: Pick<Credit, 'lines' | 'col' | 'edge'>) {
  // A line holds its ends as x1, y1, x2, y2 after its first item, and they may come in either
  // order. There must be at least one line, since the minimum of nothing is Infinity.
  const xs = lines.flatMap(([, x1, , x2]) => [x1, x2]);
  const ys = lines.flatMap(([, , y1, , y2]) => [y1, y2]);
  const box = [Math.min(...xs) - 16, Math.min(...ys) - 16, Math.max(...xs) + 16, Math.max(...ys) + 16] as const;
  // For lines from x 100 to 500 the box runs from 84 to 516, which is 432 wide, and the picture is
  // 216 pixels wide. Rounding up keeps the last odd pixel.
  const [w, h] = [Math.ceil((box[2] - box[0]) * 0.5), Math.ceil((box[3] - box[1]) * 0.5)];
  return { box, w, h, draw: textLines(lines, { col, edge, x0: box[0], y0: box[1], scale: 0.5 }) };
}

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const frame = new FilmFrame(r, { width: OV_W, height: OV_H });
  // World and Air get the same table, so a texture is looked up in one place by both.
  const T = new TextureTable(r, ART);
  const world = new World(r, T);
  const figures = new Figures(r);
  const air = new Air(r, T);
  const glyphs = new Map<string, Mesh>();
  const credits = new Map<Credit, Texture>();
  return { r, frame, T, world, figures, air, glyphs, credits };
}
type Studio = ReturnType<typeof furnish>;

/** Over the picture; offsets count from its middle, upwards. */
function layer(
  studio: Studio,
  { tex, x = 0, y = 0, w, h, scale = 1, rot = 0, alpha = 1, tint, additive, flat }: Layer,
): void {
  const { frame, T, r } = studio;
  if (alpha <= 0.003) return;
  // Read from the last line up: the unit square is centred, sized, turned and moved. Offsets of x
  // -0.25 and y 0.04 put its middle at 0.25 of the width and 0.46 of the height. The overlay
  // counts downwards, hence the minus before y and before the height.
  const place = M4.chain(
    M4.translate(OV_W * (0.5 + x), OV_H * (0.5 - y), 0),
    M4.rotZ(rot),
    M4.scale(OV_W * (w || 1) * scale, -OV_H * (h || 1) * scale, 1),
    M4.translate(-0.5, -0.5, 0),
  );
  // A flat layer needs no texture. Its fourth number, if there is one, is dropped in favour of the
  // layer's alpha.
  if (flat) {
    r.draw(frame.square, place, { flat: [...flat.slice(0, 3), alpha], blend: true });
    return;
  }
  const way = additive ? { additive: true } : { blend: true };
  r.draw(frame.square, place, { texture: T.get(tex!), ...(tint && { tint }), alpha, noFog: true, ...way });
}

function layers(studio: Studio, list: readonly Layer[]): void {
  const { frame } = studio;
  // Leaves before the switch to the overlay, so an empty list changes nothing.
  if (list.length === 0) return;
  frame.overlay();
  for (const one of list) layer(studio, one);
}

/** The title has a camera of its own, whatever land lies behind it. */
function drawLogo(studio: Studio, list: readonly Glyph[]): void {
  const { frame, glyphs, r } = studio;
  const seen = list.filter(({ alpha }) => alpha > 0);
  if (seen.length === 0) return;
  frame.begin(environments.white, { eye: [0, 0, 12], at: [0, 0, 0], fov: 40, near: 0.2, far: 60 }, frame.main, true);
  // Only the depth is wiped. The land was measured from another camera and could otherwise hide
  // the letters; its colours stay as the background.
  r.gl.clear(r.gl.DEPTH_BUFFER_BIT);
  for (const { key, p, rx, ry, rz, s } of seen) {
    let mesh = glyphs.get(key);
    if (!mesh) glyphs.set(key, (mesh = r.build((b) => buildGlyph(b, key))));
    // Every key must be found in LOGO, or taking its size fails. That size is multiplied by the
    // glyph's own `s`.
    const { size } = LOGO.find((each) => each.key === key)!;
    const place = M4.chain(
      M4.translate(p[0]!, p[1]!, p[2]!),
      M4.rotX(rx),
      M4.rotY(ry),
      M4.rotZ(rz),
      M4.scale(s * size),
    );
    r.draw(mesh, place, { spec: [0.5, 20], noFog: true });
  }
}

function scene(studio: Studio, st: Stage): void {
  const { frame, world, figures, air, r } = studio;
  const env = environments[st.env];
  // Where there is no ground the sky goes on below the horizon.
  const below = st.set === 'sky' ? (st.world.sky === 'skyBright' ? [1, 0.984, 0.91] : [0.91, 0.957, 0.973]) : null;
  // The first that exists wins: the stage's own colour, the sky below the horizon, the colour of
  // the light, then black.
  const [red, green, blue] = st.bg ?? below ?? env.clear ?? [0, 0, 0];
  frame.begin({ clear: [red!, green!, blue!] }, {});
  // Comes before the main camera is set, so the land is painted over it.
  layers(studio, st.backdrop);
  const { far = 260 } = st.camera;
  // `near` stands before the spread, so a camera with its own value keeps it; `far` stands after
  // it, with 260 filled in. A far of 260 gives a near of 0.05, one of 2000 gives 1.
  const lens: Camera = {
    // A far horizon needs a near plane that is not too near, or roofs flicker.
    near: far > 1000 ? 1 : far > 300 ? 0.15 : 0.05,
    ...st.camera,
    far,
    vignette: st.vignette ?? 0.14,
    ...(st.grade && { grade: st.grade }),
    ...(st.colorAdd && { colorAdd: st.colorAdd }),
  };
  // A copy, since the environments are shared between frames: the lamp goes into a new list
  // instead of piling up in the old one. With a plain background the fog starts at 400, beyond the
  // default far plane.
  const light = {
    ...env,
    ...(st.bg && { fogNear: 400, fogFar: 900 }),
    // Whoever films a stage has a lamp, or nobody would see her smile.
    ...(st.env === 'stage' && {
      points: [...(env.points ?? []), { pos: st.camera.eye, color: [0.62, 0.52, 0.46], fall: 0.16, radius: 7 }],
    }),
  };
  frame.begin(light, lens, frame.main, true);
  world.draw(st, lens);
  // Needs both an even ground and something to throw a shadow; foes throw none. The same figures
  // are drawn again below without options, this time as themselves. Dishes at or below height 0
  // are left out of the shadows.
  if (shadowed.includes(st.set) && st.cast.length + st.food.length > 0)
    throwShadows(
      r,
      floorAt(0.015),
      { dir: env.sunDir! },
      (options) => {
        for (const figure of st.cast) figures.draw(figure, options);
        for (const dish of st.food) if (dish.pos[1]! > 0) figures.drawDish(dish, options);
      },
      0.32,
    );
  for (const figure of st.cast) figures.draw(figure);
  for (const foe of st.foes) figures.drawFoe(foe);
  for (const dish of st.food) figures.drawDish(dish);
  air.draw(st, lens);
  // Changes the camera, so nothing that belongs in the land may be drawn after it. The front
  // layers may, as they turn to the overlay themselves.
  if (st.logo) drawLogo(studio, st.logo);
  layers(studio, st.front);
}

/** Speed lines, then black, then the flash: it shows over black, too. */
function finish(studio: Studio, { speed, speedX = 0, speedRot = 0, flash, flashColor, fade }: Stage): void {
  const { frame } = studio;
  if (speed > 0)
    layers(studio, [{ tex: 'speed', additive: true, alpha: speed, x: speedX, w: 1.2, h: 1.2, rot: speedRot }]);
  // Spares both rectangles when neither would be seen.
  if (flash <= 0.004 && fade >= 0.996) return;
  frame.overlay();
  // `fade` is how much of the picture is left: 1 shows it all, 0.25 covers it with black at 0.75.
  if (fade < 0.996) frame.rect(0, 0, OV_W, OV_H, { flat: [0, 0, 0, 1 - clamp(fade)], blend: true });
  if (flash > 0.004) frame.rect(0, 0, OV_W, OV_H, { flat: [...flashColor.slice(0, 3), clamp(flash)], blend: true });
}

/** A caption at a place of the picture 1920 wide. */
function caption(
  studio: Studio,
  texture: Texture | null,
  x: number,
  y: number,
  w: number,
  h: number,
  alpha: number,
): void {
  const { frame } = studio;
  if (alpha <= 0) return;
  frame.overlay();
  // Here x and y are the upper left corner, counted downwards, unlike the middle that `layer`
  // uses.
  frame.rect(x * PX, y * PX, w * PX, h * PX, { texture, alpha, blend: true, noFog: true });
}

function drawCredits(studio: Studio, t: number): void {
  const { credits, r } = studio;
  for (const credit of CREDITS) {
    // The smaller of rise and fall, at most 1. A credit from 10 to 14 is at 0.5 at 10.15, full
    // from 10.3 to 13.7, and negative outside its time, so it is skipped.
    const alpha = Math.min(1, (t - credit.from) / 0.3, (credit.to - t) / 0.3);
    if (alpha <= 0) continue;
    const { box, w, h, draw } = creditCanvas(credit);
    let texture = credits.get(credit);
    // Kept under the credit object itself, so CREDITS must go on holding the same objects; fresh
    // ones would each get a new texture.
    if (!texture) credits.set(credit, (texture = r.texture(w, draw, { height: h, clamp: true })));
    caption(studio, texture, box[0], box[1], box[2] - box[0], box[3] - box[1], alpha);
  }
}

function endScreen(studio: Studio, t: number): void {
  // Runs from 0 to 1 between 91 and 91.6 seconds; the next line eases both ends, so 0.25 becomes
  // 0.156 and 0.5 stays 0.5.
  const k = clamp((t - 91) / 0.6);
  const come = k * k * (3 - 2 * k);
  const turn = 0.1 * (t - 91);
  // Painted in this order, the dimming first. Widths and heights are shares of different sides, so
  // 16 / 9 makes the round things round.
  layers(studio, [
    { flat: [0.04, 0.06, 0.16], alpha: 0.42 },
    {
      tex: 'circleTex',
      x: -0.25,
      y: 0.04,
      w: 0.42 * come,
      h: (0.42 * come * 16) / 9,
      rot: -turn,
      additive: true,
      alpha: 0.5,
      tint: [1, 0.82, 0.5],
    },
    // It is kept warm.
    ...[-0.31, -0.25, -0.19].map((x, at) => ({
      tex: 'fire',
      x,
      y: -0.13 + 0.008 * Math.sin(13 * t + 2 * at),
      w: 0.07 * come,
      h: 0.15 * come * (1 + 0.16 * Math.sin(17 * t + 2.1 * at)),
      additive: true,
    })),
    { tex: 'burger', x: -0.25, y: 0.04, w: 0.2 * come, h: (0.2 * come * 16) / 9, rot: 0.07 * Math.sin(2.4 * t) },
    { tex: 'continued', x: 0.2 + 0.3 * (1 - come), y: 0.16, w: 0.46, h: 0.22, alpha: come },
    { tex: 'next', x: 0.2 + 0.4 * (1 - come), y: -0.1, w: 0.46, h: 0.2, alpha: clamp((t - 92.2) / 0.4) },
    { tex: 'ribbon', x: 0.2, y: 0.03, w: 0.42 * come, h: 0.014, additive: true },
  ]);
}

function draw(studio: Studio, t: number): void {
  const { frame, T } = studio;
  const st = stage(t);
  if (st.replay !== undefined) {
    // The end screen lies over an earlier moment of the film, finished with its own fade and flash
    // before it is blurred.
    const before = stage(st.replay);
    scene(studio, before);
    finish(studio, before);
    // Two passes, or the nine copies could be counted.
    for (const units of [6.4, 3.52]) frame.blur((100 * units) / OV_H, { taps: nine });
    endScreen(studio, t);
    // Only the present fade counts here; present speed lines and flash are switched off, so they
    // don't cover the end screen.
    finish(studio, { ...st, flash: 0, speed: 0 });
    return;
  }
  scene(studio, st);
  finish(studio, st);
  drawCredits(studio, t);
  // Without a value the alpha is 0 and `caption` draws nothing.
  caption(studio, T.get('copyright'), 936, 970, 880, 44, st.copyright ?? 0);
  caption(studio, T.get('episode'), 486, 410, 1000, 256, st.episode ?? 0);
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const studio = furnish(r);
    const { frame, T } = studio;
    return {
      *warm() {
        T.warm();
        yield 0.2;
        // Each shot once, so that no cut has to wait.
        for (const [index, [from]] of timeline.entries()) {
          frame.clear();
          // A little after the cut. Drawing builds whatever the shot needs at that moment and
          // leaves it in the maps.
          draw(studio, from + 0.2);
          // The textures count for the first fifth, the shots share the rest: shot 5 of 10,
          // counted from 0, reports 0.6.
          yield 0.2 + (0.8 * index) / timeline.length;
        }
      },
      render(time) {
        // Times outside the film show its first or last moment.
        const t = clamp(time, 0, DURATION);
        frame.clear();
        draw(studio, t);
        return { polys: frame.polys, shot: { scene: stage(t).set, cam: shotNameAt(t) } };
      },
    };
  },
};
