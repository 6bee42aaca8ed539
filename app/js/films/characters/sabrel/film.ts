/*
 * Turns a moment of the film into one finished picture. `shotAt` gives the scene for a time, and
 * `draw` puts down the backdrop cards, the world with its figures and air, the front cards and
 * then the effects over the whole picture. `create` builds meshes, textures and helpers once, and
 * its inner functions share them together with a single frame. Order matters: shadows go down
 * before the figures, glowing air after them, and kaleidoscope, zoom blur and chroma each copy the
 * picture as the step before left it. `warm` draws one moment of each different look ahead of
 * time; `render` clears the frame and draws the time it is asked for.
 */
import { FilmFrame } from '#kits/films/frame.ts';
import { OV_H, OV_W } from '#kits/films/overlay.ts';
import { TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Camera, Renderer } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clamp } from '#lib/numbers.ts';
import { ART } from './art.ts';
import { along, Figures } from './figures.ts';
import { conePlace, petalSides, shardPlace } from './fx.ts';
import { environments } from './light.ts';
import { duration, subtitles } from './lines.ts';
import { shotAt, timeline } from './script.ts';
import type { Layer, Scene } from './shots.ts';
import { glowsOf, World } from './world.ts';

const white = [1, 1, 1, 1] as const;
/** A twelfth of the picture, mirrored all around. */
function buildKaleidoscope(b: Builder): void {
  const [sectors, reach, source] = [12, 620, 0.42];
  // `angle` says where the corner lies on the screen, `from` where its colour is fetched in the
  // picture. Both use the same distance `far`, shrunk by `source` for the fetch.
  const corner = (angle: number, from: number, far: number) => {
    const uv = [0.5 + (Math.cos(from) * far * source) / OV_W, 0.56 + (Math.sin(from) * far * source) / OV_H];
    return b.vertex(
      [OV_W / 2 + Math.cos(angle) * far, OV_H / 2 + Math.sin(angle) * far, 0],
      [0, 0, 1],
      white,
      uv[0]!,
      uv[1]!,
    );
  };
  const wide = (2 * Math.PI) / sectors;
  for (let at = 0; at < sectors; at++) {
    const [low, high] = [Math.PI / 2 - wide / 2, Math.PI / 2 + wide / 2];
    // Odd wedges read the source backwards, so two neighbours fetch the same ray along the edge
    // they share and no seam shows. This needs an even number of sectors, or the last wedge would
    // not match the first.
    const [from, to] = at % 2 ? [high, low] : [low, high];
    const centre = corner(0, 0, 0);
    const one = corner(at * wide, from, reach);
    b.triangle(centre, one, corner((at + 1) * wide, to, reach));
  }
}

/** A crystal along y, with faces of different light. */
function buildShard(b: Builder): void {
  // The crystal is exactly 1 high with its base at y = 0, so `shardPlace` can stretch it to a
  // length in metres by scaling y alone. Another number of sides needs as many tones below.
  const sides = 5;
  const ring = (r: number, y: number, at: number) => {
    const angle = (2 * Math.PI * at) / sides;
    return [Math.cos(angle) * r, y, Math.sin(angle) * r];
  };
  for (let at = 0; at < sides; at++) {
    const tone = [0.62, 1, 0.78, 1.15, 0.7][at]!;
    const paint = [tone, tone, tone, 0.4];
    // Each side widens from 0.016 to 0.036 at 0.68 of the height and then runs to the tip. For the
    // last side `at + 1` is 5, a full turn, which closes the ring.
    b.quad(ring(0.016, 0, at), ring(0.016, 0, at + 1), ring(0.036, 0.68, at + 1), ring(0.036, 0.68, at), paint);
    b.tri(ring(0.036, 0.68, at), ring(0.036, 0.68, at + 1), [0, 1, 0], [tone * 1.2, tone * 1.2, tone * 1.2, 0.5]);
  }
}

/** The air of a shot: each kind of thing in one draw. */
class Air {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  private readonly lists: Record<'beam' | 'halo' | 'star' | 'smoke' | 'spider' | 'petal', Sprites>;
  private readonly cone;
  private readonly shard;
  private readonly shards;
  private readonly casing;

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
    const list = () => new Sprites(r);
    this.lists = { beam: list(), halo: list(), star: list(), smoke: list(), spider: list(), petal: list() };
    this.cone = r.build((b) =>
      b.grid(20, 5, (u, v) => {
        // The cone has radius 1 at the base and its tip at height 1, ready for `conePlace` to
        // scale. Its first texture coordinate goes up and down once around, 0.5 at the start, 1
        // after a quarter, 0 after three quarters and 0.5 again at the end, so the ends meet
        // without a seam.
        const angle = u * 2 * Math.PI;
        const wide = 1 - v;
        return b.vertex(
          [Math.sin(angle) * wide, v, Math.cos(angle) * wide],
          [0, 0, 1],
          white,
          1 - Math.abs(1 - 2 * ((u + 0.25) % 1)),
          v,
        );
      }),
    );
    this.shard = r.build(buildShard);
    this.shards = r.copies();
    this.casing = r.build((b) => b.prism(7, 0.006, 0.006, -0.014, 0.006, 0.006, 0.014, [0.86, 0.66, 0.28, -0.6]));
  }

  draw(st: Scene, camera: Camera): void {
    const { r, T, lists } = this;
    // The lists are kept from frame to frame and need the camera before anything is put in them,
    // since squares and strips are turned towards it.
    for (const list of Object.values(lists)) list.begin(camera);
    for (const { a, b, w, color, alpha = 1 } of st.lines)
      if (alpha > 0) lists.beam.strip(a, b, w, { colour: color, alpha });
    for (const { p, size, kind, color = white, alpha = 1, roll = 0 } of [...st.smokes, ...st.sprites])
      lists[kind].square(p, size, { colour: color, alpha, turn: roll });
    const { lamps = 1 } = st;
    for (const place of glowsOf(st))
      lists.halo.square(place, 3.4, { colour: [1, 0.82, 0.7], alpha: clamp(0.16 * lamps) });
    // `petalFlat` paints all petals in one red and passes over their own tints.
    for (const petal of st.petals) {
      const [x, y] = petalSides(petal);
      lists.petal.put(petal.p, x, y, {
        colour: st.petalFlat ? [0.82, 0.05, 0.14] : (petal.tint ?? [0.86, 0.08, 0.16]),
      });
    }
    for (const { p, r: spin } of st.casings)
      r.draw(this.casing, M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.rotZ(spin), M4.rotX(spin * 0.7)));
    if (st.shards.length > 0) {
      // The copies outlive the frame as well, so they are emptied first; otherwise the crystals of
      // earlier frames would pile up.
      this.shards.clear();
      for (const shard of st.shards) this.shards.add(shardPlace(shard), shard.flat ?? [0.95, 0.22, 0.55]);
      r.drawMany(this.shard, this.shards, { noFog: true, glows: st.bw, spec: [0.6, 16] });
    }
    // Petals are the one list drawn without `additive`, so what lies over what matters and they
    // are sorted. Added light comes to the same sum in any order, which is why the lists below are
    // not.
    lists.petal.sort().draw({ texture: T.get('petal') });
    for (const cone of st.cones) {
      const { color = white, alpha = 0.5, flat } = cone;
      const light = { additive: true, glows: true, noFog: true };
      // A flat cone takes 0.4 of its alpha as the fourth value of its colour: with the default of
      // 0.5 that is 0.2.
      if (flat) r.draw(this.cone, conePlace(cone), { flat: [flat[0]!, flat[1]!, flat[2]!, 0.4 * alpha], ...light });
      else r.draw(this.cone, conePlace(cone), { texture: T.get('cone'), tint: color, alpha, ...light });
    }
    for (const kind of ['smoke', 'beam', 'halo', 'star', 'spider'] as const)
      lists[kind].draw({ texture: T.get(kind), additive: true, noFog: true });
  }
}

/**
 * Sets with a floor that takes shadows. `drawWorld` reads `sunDir` without a check for these, so
 * an environment used with one of them has to have it.
 */
const floors: readonly Scene['set'][] = ['hall', 'corridor', 'lift', 'ruins', 'stage', 'cloakroom'];
const grey = [1, 1, 1, 1];
/** Lamps, lasers and visors shine into the air around them. */
const nightLight = { strength: 0.48, gain: 2.2, add: -1.25, near: 0.7, far: 0.8 };
const softLight = { ...nightLight, strength: 0.24 };
const bright: readonly Scene['env'][] = ['spot', 'stage', 'cloakroom', 'ruinsFire', 'studio', 'psy', 'redRoom'];
const lensLamp = { color: [0.36, 0.31, 0.32], fall: 0.7, radius: 3.4 };

export const film: SpokenFilm = {
  duration,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, { width: OV_W, height: OV_H });
    const T = new TextureTable(r, ART);
    const world = new World(r, T);
    const figures = new Figures(r, T);
    const air = new Air(r, T);
    const kaleidoscope = r.build(buildKaleidoscope);

    function drawLayer({
      tex,
      scale = 1,
      w = 1,
      h = 1,
      x = 0,
      y = 0,
      rot = 0,
      tint,
      alpha = 1,
      additive,
    }: Layer): void {
      // Cards that have all but faded away cost no draw.
      if (alpha <= 0.003) return;
      // Read from the bottom up: the unit square is centred, stretched to its share of the
      // picture, turned and moved. `x` and `y` count from the middle in shares of the picture with
      // y upwards, so `x` = 0.25 puts the centre at three quarters of the width. The negative
      // height turns the card to match.
      const place = M4.chain(
        M4.translate(OV_W * (0.5 + x), OV_H * (0.5 - y), 0),
        M4.rotZ(rot),
        M4.scale(OV_W * w * scale, -OV_H * h * scale, 1),
        M4.translate(-0.5, -0.5, 0),
      );
      const way = additive ? { additive: true } : { blend: true };
      r.draw(frame.square, place, { texture: T.get(tex), ...(tint && { tint }), alpha, noFog: true, ...way });
    }

    function drawWorld(st: Scene): void {
      const env = environments[st.env];
      // `lamps` dims the set's point lights but never below 0.45 of full: 0.5 gives 0.725, and 1
      // gives 1.
      const { lamps = 1 } = st;
      const light = {
        ...env,
        points: [
          ...(env.points ?? []).map((point) => ({ ...point, k: 0.45 + 0.55 * lamps })),
          // Whoever films her has a lamp of his own, or nobody would see her smile.
          ...(st.sabrel || st.keeper
            ? [{ ...lensLamp, k: st.faceLight ?? 1, pos: V3.add(st.camera.eye, [0.25, 0.4, 0]) }]
            : []),
        ],
      };
      // The shot's camera is spread after `near` and `far` and may replace them; vignette and
      // grade come after it and are taken from the scene.
      const lens: Camera = {
        near: 0.03,
        far: 60,
        ...st.camera,
        vignette: st.vignette ?? 0.22,
        ...(st.grade && { grade: st.grade }),
      };
      const worldLens = st.bw ? { ...lens, grade: grey } : lens;
      frame.begin(light, worldLens, frame.main, true);
      world.draw(st);
      // Shadows are the figures drawn once more with options, flattened onto a plane 0.012 above
      // zero. They come before the real figures, which then stand on top of them.
      if (floors.includes(st.set) && (st.sabrel || st.guards.length > 0))
        throwShadows(r, floorAt(0.012), { dir: env.sunDir! }, (options) => figures.drawAll(st, options), 0.34);
      figures.drawAll(st);
      for (const ghost of st.ghosts)
        r.once(() => figures.drawSabrel(ghost, { flat: [1, 0.3, 0.7, 0.3], additive: true, noFog: true }));
      if (st.katana) drawFreeKatana(st.katana);
      if (st.coin) figures.drawCoin(st.coin);
      // Where everything is grey, pink stays pink: it gets a pass of its own, and whoever stands before it another.
      if (st.bw) frame.begin(light, lens, frame.main, true);
      air.draw(st, lens);
      // Guards in the foreground wait until the air is drawn, so they cover its beams and smoke.
      // Their numbers start after the scene's guards, which gives each a `Person` of his own.
      if (st.fg.length === 0) return;
      frame.begin(light, worldLens, frame.main, true);
      st.fg.forEach((pose, index) => {
        figures.drawGuard(pose, st.guards.length + index);
      });
    }

    function drawFreeKatana({ p, dir, up, sheath }: NonNullable<Scene['katana']>): void {
      figures.drawKatana(along(p, dir, up));
      if (sheath) figures.drawSheath(along(sheath.p, sheath.dir, up));
    }

    // ── Over the whole picture ──

    const copy = () => {
      // A pass can't read the picture it is painting, so the effects below read this copy instead.
      // It must be taken anew before each of them, or one effect would wipe out the last.
      r.grab(frame.full, frame.main.x, frame.main.y, frame.main.w, frame.main.h);
      frame.overlay();
    };
    function chroma(px: number): void {
      copy();
      const whole = (x: number, tint: readonly number[], additive: boolean) =>
        frame.rect(x, 0, OV_W, OV_H, { texture: frame.full, tint, additive });
      // The green picture goes first and replaces what is there; red and blue are added on top,
      // shifted to either side. With 4 pixels, red lands 4 to the right and blue 4 to the left.
      whole(0, [0, 1, 0], false);
      whole(px, [1, 0, 0], true);
      whole(-px, [0, 0, 1], true);
    }
    function zoomBlur(k: number): void {
      copy();
      for (const i of [1, 2, 3]) {
        // Three larger copies lie over the picture around its centre. At `k` = 1 they are 1.35,
        // 1.7 and 2.05 times its size; at small `k` they nearly coincide with it.
        const s = 1 + 0.35 * i * k;
        frame.rect((OV_W / 2) * (1 - s), (OV_H / 2) * (1 - s), OV_W * s, OV_H * s, {
          texture: frame.full,
          blend: true,
          alpha: 0.32,
        });
      }
    }
    function streaks(t: number, k: number): void {
      frame.overlay();
      // The seed changes thirty times a second, so the strips jump at that pace whatever the frame
      // rate, and the same time gives the same strips.
      const g = rand(Math.floor(t * 30));
      for (let strip = 0; strip < 26; strip++) {
        const x = g() * OV_W;
        const width = 2 + g() * 26;
        frame.rect(x, 0, width, OV_H, { flat: [1, 0.5 + g() * 0.5, 0.85, 0.35 * k], blend: true });
      }
    }

    function draw(st: Scene, t: number): void {
      const env = environments[st.env];
      const [red, green, blue] = st.bg ?? env.clear ?? [0, 0, 0];
      frame.begin({ clear: [red!, green!, blue!] }, {});
      if (st.backdrop.length > 0) {
        frame.overlay();
        st.backdrop.forEach(drawLayer);
      }
      if (st.kind === 'scene') {
        drawWorld(st);
        frame.bloom(st.bw || bright.includes(st.env) ? softLight : nightLight);
      }
      if (st.front.length > 0) {
        frame.overlay();
        st.front.forEach(drawLayer);
      }
      // Each channel becomes one minus itself: 0.2 turns into 0.8.
      if (st.invert) frame.recolour({ colorM: [-1, 0, 0, 0, -1, 0, 0, 0, -1], colorAdd: [1, 1, 1] });
      if (st.kaleido > 0) {
        copy();
        r.draw(kaleidoscope, null, { texture: frame.full, alpha: st.kaleido, blend: true });
      }
      if (st.zoomBlur > 0) zoomBlur(st.zoomBlur);
      if (st.chroma > 0) chroma(st.chroma);
      if (st.streaks > 0) streaks(t, st.streaks);
      frame.flash(st.flash, st.flashColor);
    }

    return {
      *warm() {
        T.warm();
        yield 0.2;
        // Each set, card and face once, so that no cut has to wait.
        const seen = new Set<string>();
        for (const [index, [from]] of timeline.entries()) {
          // The look is taken 0.12 into the shot rather than at its very cut.
          const { scene } = shotAt(from + 0.12);
          const key = [
            scene.set,
            scene.env,
            scene.kind,
            ...[...scene.backdrop, ...scene.front].map(({ tex }) => tex),
          ].join();
          if (seen.has(key)) continue;
          seen.add(key);
          draw(scene, from);
          // Progress runs from 0.2 towards 1. Looks already seen yield nothing, yet still count in
          // `index`, so the share may jump but doesn't go back.
          yield 0.2 + (0.8 * index) / timeline.length;
        }
      },
      render(time) {
        const t = clamp(time, 0, duration);
        const { name, index, scene } = shotAt(t);
        frame.clear();
        draw(scene, t);
        // The scene's `fade` is 1 when the picture is fully there, while the caller gets the
        // opposite: a scene at 0.25 is reported as 0.75.
        return { polys: frame.polys, shot: { scene: scene.set, cam: `${index} ${name}` }, fade: 1 - clamp(scene.fade) };
      },
    };
  },
};
