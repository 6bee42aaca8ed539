/*
 * Turns a moment of the song into a finished picture. `render` finds the shot for the time, lets
 * `panelsFor` cut the frame into panels, and has `drawView` fill each from the matching entries of
 * `SETS` and `WORLDS`; bloom, finder and timed effects then go over the whole. Panels must come
 * before the bloom, because each one may raise the shared `bloomLevel`. Textures and meshes are
 * made once per renderer and shared by all sets, while `warm` runs through every set ahead of
 * playback.
 */
import type { Film } from '#kits/films/film-player.ts';
import { FilmFrame, rise, shotIn } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { Effects } from '#kits/films/sprites.ts';
import { TextureTable } from '#kits/films/textures.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, Camera, DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { Company } from '../kit/company.ts';
import { Stock } from '../kit/places.ts';
import { LOOKS } from './girl.ts';
import { bowl, discXY, makeDrone, makeFruit, noodles } from './meshes.ts';
import { DIGITS, TEXTURES } from './paint.ts';
import { flareBoost, timecode } from './post.ts';
import { eat, room, split, vhs } from './sets/inside.ts';
import { hud, stage, street, torii } from './sets/outside.ts';
import type { Shared, TrondelSet } from './sets/set.ts';
import {
  beatAt,
  DURATION,
  effectsAt,
  type Fx,
  type Layout,
  music,
  SHOTS,
  type TrondelShot,
  type View,
} from './shots.ts';
import { WORLDS } from './world.ts';

export { music };

/**
 * A scene's key has to exist here and in `WORLDS`, and at least one shot has to use it, since
 * `warm` looks for such a shot without a fallback.
 */
const SETS: Readonly<Record<string, TrondelSet>> = { hud, eat, room, torii, stage, vhs, street, split };

/** Overlays are painted for a frame of this size. */
const [FW, FH] = [512, 288];

/**
 * `rect` is in pixels and counts y from the bottom, unlike the shares in `LAYOUTS`.
 */
interface Panel {
  rect: Area;
  view: View;
  dim?: 'dark' | 'pale';
}
type Rect = readonly [x: number, y: number, w: number, h: number];
/** Places of the panels from the upper left corner, in shares of the picture. */
const LAYOUTS: Readonly<Record<Layout, readonly Rect[]>> = {
  duo: [
    [0, 0, 0.5, 1],
    [0.5, 0, 0.5, 1],
  ],
  trio: [
    [0, 0, 1 / 3, 1],
    [1 / 3, 0, 1 / 3, 1],
    [2 / 3, 0, 1 / 3, 1],
  ],
  quad: [
    [0, 0, 0.5, 0.5],
    [0.5, 0, 0.5, 0.5],
    [0, 0.5, 0.5, 0.5],
    [0.5, 0.5, 0.5, 0.5],
  ],
  inset: [
    [0, 0, 1, 1],
    [0.64, 0.08, 0.3, 0.34],
  ],
};

/** The parts of a picture; the one whose beat it is shines, the others wait in the dark. */
export function panelsFor(shot: TrondelShot, t: number, main: Area): Panel[] {
  const { layout, others = [], start, end } = shot;
  if (!layout) return [{ rect: main, view: shot }];
  // Further views take their start and end from the shot, but `more` is spread last and may
  // replace either.
  const views: View[] = [shot, ...others.map(([scene, cam, more]) => ({ scene, cam, start, end, ...more }))];
  // For a picture 720 pixels high this is 5. It comes off every side of a panel, so neighbours
  // stand about 10 pixels apart.
  const gap = Math.max(1, Math.round(main.h / 140));
  // With four views, beat 6.4 gives 6 % 4 = 2, so the third panel is lit until beat 7.
  const turn = Math.floor(beatAt(t)) % views.length;
  // Shares count from the top, pixels from the bottom: the upper left panel of `quad` has y 0 and
  // h 0.5, hence starts at half the height. The order matters for `inset`, whose small panel is
  // drawn over the full one and where neither is dimmed.
  return LAYOUTS[layout].slice(0, views.length).map(([x, y, w, h], at) => ({
    rect: {
      x: Math.round(main.x + x * main.w) + gap,
      y: Math.round(main.y + (1 - y - h) * main.h) + gap,
      w: Math.round(w * main.w) - 2 * gap,
      h: Math.round(h * main.h) - 2 * gap,
    },
    view: views[at]!,
    ...(at !== turn && layout !== 'inset' && { dim: views.length > 2 ? 'dark' : 'pale' }),
  }));
}

class Trondel {
  private readonly r: Renderer;
  private readonly frame: FilmFrame;
  private readonly company: Company;
  private readonly stock: Stock;
  private readonly shared: Shared;
  /**
   * Filled and used within one `render`: the outgoing picture of a dissolve, which `post` lays
   * over the new one.
   */
  private readonly prev: Texture;
  private readonly disc: Mesh;
  private readonly glyphs: readonly Mesh[];
  /**
   * The strongest bloom asked for by the views of the current frame; set to zero at the start of
   * each `render`.
   */
  private bloomLevel = 0;

  constructor(r: Renderer) {
    this.r = r;
    this.frame = new FilmFrame(r);
    this.company = new Company(r, LOOKS, music);
    this.stock = new Stock(r);
    this.prev = r.frameTexture();
    this.disc = r.build((b) => discXY(b, 0, 0, 0, 1, 28, [1, 1, 1, 1]));
    // One quad for each sign in `DIGITS`, showing its own column of the texture. The order of
    // signs in the string must therefore match the painted one.
    this.glyphs = [...DIGITS].map((_, at) => {
      const [u0, u1] = [at / DIGITS.length, (at + 1) / DIGITS.length];
      const uvs = [
        [u0, 0],
        [u1, 0],
        [u1, 1],
        [u0, 1],
      ];
      return r.mesh(new Builder().quad([0, 0, 0], [1, 0, 0], [1, 1, 0], [0, 1, 0], [1, 1, 1, 1], uvs));
    });
    this.shared = {
      r,
      T: new TextureTable(r, TEXTURES),
      lights: new Lights(r),
      fx: new Effects(r),
      // Does nothing here; `drawView` copies these tools and puts in the drawer of the set it is
      // about to draw.
      draw: () => {},
      drone: makeDrone(r),
      fruit: makeFruit(r),
      bowls: [0, 1, 2, 3].map((kind) => r.build((b) => bowl(b, kind))),
      soup: r.build(noodles),
    };
  }

  /**
   * Reports progress from 0 to 1 and works only while it is being stepped. The company takes the
   * first 0.3, textures go up to 0.4, and the eight sets divide the rest, 0.075 each, so the first
   * one ends at 0.475.
   */
  *warm(): Generator<number> {
    for (const share of this.company.warm()) yield share * 0.3;
    this.shared.T.warm();
    yield 0.4;
    const scenes = Object.keys(SETS);
    for (const [at, scene] of scenes.entries()) {
      // A frame from the middle of the scene's first shot goes through the full drawing path, so
      // whatever is made on first use is made now.
      const shot = SHOTS.find((each) => each.scene === scene)!;
      this.render((shot.start + shot.end) / 2);
      yield 0.4 + (0.6 * (at + 1)) / scenes.length;
    }
  }

  render(time: number) {
    const t = clamp(time, 0, DURATION);
    const { frame } = this;
    const { main } = frame;
    this.bloomLevel = 0;
    const shot = shotIn(SHOTS, t);
    frame.clear();
    const fx = effectsAt(t);
    const dissolve = fx.find(([, , kind]) => kind === 'dissolve');
    // The old view has to be drawn and copied before the panels, which then paint over it. Its
    // start is put 5.7 seconds before the dissolve, so anything measured from the start is already
    // under way.
    if (dissolve) {
      const [from, to, , data] = dissolve;
      this.drawView({ rect: main, view: { ...data!, start: from - 5.7, end: to } }, t);
      this.r.grab(this.prev, main.x, main.y, main.w, main.h);
    }
    for (const panel of panelsFor(shot, t, main)) this.drawView(panel, t);
    // Comes after all panels, when `bloomLevel` is final, and before the finder, which would
    // otherwise bloom as well.
    frame.bloom({ strength: this.bloomLevel + flareBoost(t, fx), gain: 1.9, add: -0.68, near: 0.4, far: 0.5 });
    this.hud(t, shot);
    this.post(t, fx);
    // One term covers the first 0.8 seconds, the other starts 1.4 seconds before the end and
    // finishes 0.2 seconds before it; the greater counts.
    const fade = Math.max(1 - rise(t, 0, 0.8), rise(t, DURATION - 1.4, DURATION - 0.2));
    return { shot, polys: frame.polys, fade, overlay: null };
  }

  private drawView({ rect, view: v, dim }: Panel, t: number): void {
    const { frame, company, shared, stock, r } = this;
    const set = SETS[v.scene]!;
    const world = WORLDS[v.scene]!(t, v);
    // The world's camera is spread last, so a scene can replace the near and far planes or the
    // effects given here.
    const camera: Camera = { near: 0.05, far: 60, fx: { vignette: 0.3, grain: 0.02, time: t }, ...world.camera };
    const people = world.cast.map((one) => company.act(one, t));
    const st = { ...world, people, camera: world.camera };
    // Runs before the grades below, so a dimmed or gray panel keeps its grade whatever the set
    // chose; gray in turn wins over dim.
    set.look?.(t, st, camera, v);
    if (dim) camera.grade = dim === 'dark' ? [0.2, 0.32, 0.36, 0.85] : [0.5, 0.64, 0.78, 0.85];
    if (v.gray) camera.grade = [0.42, 0.5, 0.62, 1];
    const tools: Shared = { ...shared, draw: stock.drawer(set) };
    const env = set.envAt(t, st, tools);
    frame.begin(env, camera, rect);
    tools.lights.look(camera);
    stock.roomOf(set).draw(r, tools.T, null, (key) => (key ? { texture: tools.T.get(key) } : { spec: [0.2, 18] }));
    set.draw(tools, t, st, v);
    // Used twice, once for the shadows on the floor and once for the figures themselves, so both
    // have the same poses.
    const act = (options?: DrawOptions) => {
      for (const one of people) company.draw(one, options);
    };
    // A set with a floor above -1 must give its environment a `sunDir` as soon as it has people,
    // for the shadows are thrown along it.
    if (set.floor !== undefined && set.floor > -1 && people.length > 0)
      throwShadows(r, floorAt(set.floor), { dir: env.sunDir! }, act, 0.3);
    act();
    set.after?.(tools, t, st, v);
    this.bloomLevel = Math.max(this.bloomLevel, set.bloomAt(st));
  }

  // ── Over the picture ──

  /** A texture over the whole picture, moved aside by so many units. */
  private full(texture: Texture | null, options: DrawOptions = {}, dx = 0): void {
    // Blending is on unless the options ask for additive drawing. The options come last, so
    // `glitch` can switch it off.
    this.frame.rect(dx, 0, FW, FH, { texture, blend: !options.additive, ...options });
  }

  /** The finder of whoever films. */
  private hud(t: number, { hud: kind, start }: TrondelShot): void {
    if (!kind) return;
    const { frame, shared } = this;
    const { T } = shared;
    const tex = T.get(`hud:${kind}`);
    frame.overlay(FW, FH);
    if (kind === 'iso') this.full(T.get('isoGrid'), { additive: true, alpha: 0.35 });
    // A red and a blue copy, 1.5 units to either side, leave coloured fringes around the plain one
    // drawn last.
    if (kind !== 'vhsRed') {
      this.full(tex, { additive: true, tint: [0.9, 0.12, 0.2], alpha: 0.75 }, -1.5);
      this.full(tex, { additive: true, tint: [0.12, 0.55, 0.95], alpha: 0.75 }, 1.5);
    }
    this.full(tex);
    if (kind === 'vhs') {
      this.drawTimecode(timecode(t - start), 352, 238, 24);
      // A pass takes about 4.8 seconds. The y of the band runs from 278 to -10, so it has left the
      // frame before it starts again.
      const band = (0.21 * t) % 1;
      frame.rect(0, FH * (1 - band) - 10, FW, 10, { texture: T.get('noise'), additive: true, alpha: 0.4 });
    }
    if (kind === 'iso') this.drawTimecode(timecode(t - start + 1.04), 352, 240, 24);
  }

  private drawTimecode(text: string, x: number, top: number, size: number): void {
    const wide = 0.6 * size;
    // A sign that is not in `DIGITS` finds no glyph and is left blank, but still takes up its
    // width of 14.4 units at size 24.
    [...text].forEach((sign, at) => {
      const glyph = this.glyphs[DIGITS.indexOf(sign)];
      if (!glyph) return;
      const place = M4.chain(M4.translate(x + at * wide, top + size, 0), M4.scale(wide, -size, 1));
      this.r.draw(glyph, place, { texture: this.shared.T.get('digits'), blend: true, noFog: true });
    });
  }

  private white(alpha: number): void {
    if (alpha > 0.002) this.frame.rect(0, 0, FW, FH, { flat: [1, 1, 1, clamp(alpha)], blend: true });
  }

  private post(t: number, fx: readonly Fx[]): void {
    const { frame } = this;
    for (const [from, to, kind] of fx) {
      // Progress through the effect, 0 to 1; an effect must end later than it starts, or this
      // divides by zero.
      const k = clamp((t - from) / (to - from));
      if (kind === 'blur') {
        frame.blur(2.6 * (1 - k), { share: 0.3 });
        continue;
      }
      if (kind === 'glitch') {
        this.glitch(t, k);
        continue;
      }
      frame.overlay(FW, FH);
      if (kind === 'dissolve') this.full(this.prev, { alpha: 1 - k });
      if (kind === 'whiteIn') this.white(1 - k);
      if (kind === 'whiteOut') this.white(k);
      if (kind === 'whiteout') this.whiteout(t, k);
      // The sine makes the spots swell from nothing, peak half way and vanish again.
      if (kind === 'blobs') this.blobs(Math.sin(Math.PI * k), t);
    }
  }

  /** Eight soft spots of light on the lens. */
  private blobs(a: number, t: number): void {
    // The fixed seed gives the same spots in every frame; only the sine of the time moves them, by
    // up to 24 units.
    const g = rand(91);
    for (let blob = 0; blob < 8; blob++) {
      const [x, y, size] = [FW * g(), FH * g(), 70 + 110 * g()];
      const place = M4.chain(M4.translate(x + 24 * Math.sin(2 * t + blob), FH - y, 0), M4.scale(size, 0.7 * size, 1));
      this.r.draw(this.disc, place, {
        texture: this.shared.T.get('spot'),
        tint: [0.3, 0.9, 1],
        alpha: 0.55 * a,
        blend: true,
        glows: true,
        noFog: true,
      });
    }
  }

  /** White, and bars of a tape that is not well, new ones twelve times a second. */
  private whiteout(t: number, k: number): void {
    this.white(0.3 + 0.4 * k);
    // The seed changes only with the twelfth of a second, so the bars hold still in between and
    // the same time gives the same bars.
    const g = rand(13 * Math.floor(12 * t) + 5);
    const bars = 1 + Math.floor(3 * g());
    for (let bar = 0; bar < bars; bar++) {
      const c = g();
      const [x, y, wide, high] = [180 * g(), FH * g(), FW * (0.3 + 0.7 * g()), 6 + 22 * g()];
      const colour = c < 0.3 ? [0.95, 0.05, 0.05] : c < 0.5 ? [0.5, 0.5, 0.52] : [0, 0, 0];
      this.frame.rect(x, FH - y - high, wide, high, { flat: [...colour, 1] });
    }
  }

  /** Strips of the picture slip aside. */
  private glitch(t: number, k: number): void {
    const { frame, r } = this;
    const { main, full } = frame;
    // The strips are drawn from this copy, so it must be taken before any of them changes the
    // picture.
    r.grab(full, main.x, main.y, main.w, main.h);
    const g = rand(7 + Math.floor(t * 15));
    const { gl } = r;
    frame.overlay(FW, FH);
    for (let strip = 0; strip < 7; strip++) {
      // A strip slips by up to 45 units at the start of the effect, and by nothing at its end.
      const [y, high, dx] = [g(), 0.03 + 0.1 * g(), (g() - 0.5) * 90 * (1 - k)];
      // The whole copy is drawn each time, and the scissor lets through just one strip of it, at
      // least a pixel high.
      gl.scissor(main.x, Math.round(main.y + y * main.h), main.w, Math.max(1, Math.round(high * main.h)));
      this.full(full, { blend: false }, dx);
    }
    // Without this, whatever is drawn next would be cut to the last strip.
    gl.scissor(main.x, main.y, main.w, main.h);
  }
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    const trondel = new Trondel(r);
    return { warm: () => trondel.warm(), render: (t) => trondel.render(t) };
  },
};
