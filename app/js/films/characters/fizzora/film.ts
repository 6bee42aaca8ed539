/*
 * Draws the film at any given time. create furnishes a studio, prepare fills in the rest of it
 * step by step, and render asks stage for the scene of a moment and hands it to draw. There the
 * kind of scene decides: nothing, flat cards, or a comic or a world in depth with overlays on top.
 * The studio is shared by all drawing functions, and its late members are missing until prepare
 * has set them.
 */
import { ease, FilmFrame, lerp } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { OV_H, OV_W } from '#kits/films/overlay.ts';
import { Effects } from '#kits/films/sprites.ts';
import { TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { axesOf } from '#lib/gpu/camera.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { type Cast, drawBust, drawFizzora, drawHarluneLegs, drawStanding, drawTarvessa, makeCast } from './cast.ts';
import {
  drawBeam,
  drawBlast,
  drawBook,
  drawClover,
  drawFlames,
  drawGlint,
  drawGobbrel,
  drawGolem,
  drawPoffel,
  drawSlime,
  type Foes,
  makeFoes,
} from './foes.ts';
import { lightOf } from './light.ts';
import { DURATION, subtitles } from './lines.ts';
import { BAND, panels } from './panels.ts';
import { peekers, peeksAt } from './peeks.ts';
import { clamp, type FizzoraPose, type Poffel, type Scene, seg } from './scene.ts';
import { surfaces } from './textures.ts';
import { SHOTS, stage } from './timeline.ts';
import { drawField, drawHall, drawPlaza, makeWorld, type World } from './world.ts';

/** The bomb of whoever throws: in her hand, then on its way. */
export function thrownBomb(
  { throws, pos = [0, 0, 0], yaw = 0 }: FizzoraPose,
  hand: readonly number[],
): Poffel | undefined {
  // The bomb exists only while throws lies between -0.3 and 0.3; below 0 it stays in the hand,
  // from 0 on it flies.
  if (throws === undefined || throws < -0.3 || throws > 0.3) return undefined;
  if (throws < 0) return { pos: [hand[0]!, hand[1]! + 0.05, hand[2]!], scale: 0.2, yaw };
  // Distance ahead of the thrower: 0.3 at release, 1.62 when throws reaches 0.3.
  const far = 0.3 + 4.4 * throws;
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  // A parabola: it peaks near throws = 0.19, about 0.32 above pos, and has sunk to 0.284 by the
  // end of the flight.
  const high = pos[1]! + 0.2 + 1.3 * throws - 3.4 * throws * throws;
  // Forward is (s, c) on the floor, so yaw 0 throws towards +z. The 0.05 shifts the path sideways,
  // at a right angle to that.
  return { pos: [pos[0]! - 0.05 * c + far * s, high, pos[2]! + 0.05 * s + far * c], scale: 0.2, yaw, roll: 9 * throws };
}

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const frame = new FilmFrame(r, { width: OV_W, height: OV_H });
  const clamped = { clamp: true };
  // Surfaces choose for themselves whether they are clamped; panels and peekers always are. Where
  // a key occurs in both groups, the later one wins.
  const T = new TextureTable(r, {
    ...Object.fromEntries(
      Object.entries(surfaces).map(([key, [w, h, painter, clamp]]) => [key, [w, h, painter, { clamp: !!clamp }]]),
    ),
    ...Object.fromEntries(
      Object.entries({ ...panels, ...peekers }).map(([key, [w, h, painter]]) => [key, [w, h, painter, clamped]]),
    ),
  });
  return { r, frame, clamped, T, isReady: false };
}
/** What is built in steps, before the first picture. */
interface Late {
  /**
   * create casts the studio to the full type before these exist, so the compiler does not notice a
   * use that comes too early.
   */
  V: Cast;
  X: Foes;
  W: World;
  lights: Lights;
  embers: Effects;
}
type Studio = ReturnType<typeof furnish> & Late;

/**
 * A generator, so that the caller can spread the work: each step yields the share done so far,
 * ending with 1. Stopping halfway leaves the studio incomplete.
 */
function* prepare(studio: Studio) {
  const { T, r } = studio;
  // These are functions, so nothing runs before the loop gets to it. The trial pictures come last
  // because draw needs the models, world, lights and effects from the steps above.
  const work = [
    () => (studio.V = makeCast(r)),
    () => (studio.X = makeFoes(r, (key) => T.get(key))),
    () => (studio.W = makeWorld(r, (key) => T.get(key))),
    () => (studio.lights = new Lights(r)),
    () => (studio.embers = new Effects(r)),
    ...[...Object.keys(surfaces), ...Object.keys(panels), ...Object.keys(peekers)].map((key) => () => T.get(key)),
    () => (studio.isReady = true),
    // The first picture of each set makes what is made on first use.
    ...[14.5, 24, 30.5, 49, 57, 73.5, 78, 89].map((t) => () => draw(studio, t)),
  ];
  for (const [at, make] of work.entries()) {
    make();
    yield (at + 1) / work.length;
  }
}

/** Over the painting a lamp runs from one stamp to the next, until it stops. */
function drawVerdict(studio: Studio, { sigil, overlay, camera, t }: Scene): void {
  const { T, r } = studio;
  // Under the stamp the lamp rests on the middle sigil, number 1. Otherwise sigil decides, and a
  // negative number lights none.
  const lit = overlay === 'stamp' ? 1 : sigil;
  for (const which of [0, 1, 2]) {
    const isLit = which === lit;
    const place = M4.chain(M4.translate(1.02 * (which - 1), 3.45, -5.9), M4.scale(isLit ? 0.84 : 0.7));
    const tint = isLit ? [1, 1, 1] : [0.42, 0.42, 0.44];
    r.draw(studio.V.card, place, { texture: T.get(`sigil${which}`), blend: true, tint, glows: true, noFog: true });
  }
  studio.lights.look(camera);
  if (lit >= 0) studio.lights.glow([1.02 * (lit - 1), 3.45, -5.8], 2, [1, 0.9, 0.7], 0.35);
  // The sun of the late afternoon, with as much dust as a library has.
  for (const z of [-4.6, -2.2, 0.2])
    studio.lights.beam([-4.3, 2.9, z], [-0.9, 0, z + 0.9], 3.4, [1, 0.9, 0.66], 0.13 + 0.015 * Math.sin(t * 0.8 + z));
}

function drawSet(studio: Studio, st: Scene): void {
  const { r } = studio;
  if (st.set === 'plaza') drawPlaza(r, studio.W, st);
  else if (st.set === 'hall') {
    drawHall(r, studio.W);
    drawVerdict(studio, st);
  } else if (st.set === 'field') drawField(r, studio.W, st);
  // The desk does not depend on the set, so it can also stand where no surroundings are drawn.
  if (st.desk) r.draw(studio.W.desk, M4.translate(st.desk[0]!, st.desk[1]!, st.desk[2]!));
}

/** Dark patches under whatever stands or hops. */
function drawShades(studio: Studio, st: Scene): void {
  // The higher something is, the larger and fainter its patch: at height 1 the size grows by half
  // and strength 0.5 falls to about 0.14. Heights below the floor count as 0.
  const shade = ([x = 0, y = 0, z = 0]: readonly number[], size: number, strength = 0.5) =>
    studio.lights.shade([x, 0.008, z], size * (1 + 0.5 * Math.max(0, y)), strength / (1 + 2.5 * Math.max(0, y)));
  for (const { pos } of st.gobbrels) shade(pos, 0.62);
  for (const { pos, scale = 1 } of st.slimes) shade(pos, 0.95 * scale);
  // Lowered by 0.27 times the scale before the height counts, so a poffel of scale 1 at y = 0.27
  // gets the full patch of one at rest.
  for (const { pos, scale = 1 } of st.poffels) shade([pos[0]!, pos[1]! - 0.27 * scale, pos[2]!], 0.85 * scale);
  if (st.golem) shade(st.golem.pos, 2.9 * (st.golem.scale ?? 1));
}

function drawCast(studio: Studio, st: Scene): void {
  const { r } = studio;
  if (st.fizzora) {
    // Drawing her also yields the matrix of her right hand, which the bomb needs; hence the bomb
    // follows.
    const m = drawFizzora(r, studio.V, st.fizzora);
    const bomb = thrownBomb(st.fizzora, M4.point(m.handR, [0, -0.04, 0]));
    if (bomb) drawPoffel(r, studio.X, bomb);
  }
  if (st.harlune) drawBust(r, studio.V, 'harlune', st.harlune);
  if (st.tarvessa) drawTarvessa(r, studio.V, st.tarvessa);
  if (st.harluneLegs) drawHarluneLegs(r, studio.V, st.harluneLegs);
  if (st.librarian) drawStanding(r, studio.V, st.librarian);
  for (const goblin of st.gobbrels) drawGobbrel(r, studio.X, goblin);
  if (st.golem) drawGolem(r, studio.X, st.golem);
  for (const bomb of st.poffels) drawPoffel(r, studio.X, bomb);
  for (const book of st.books) drawBook(r, studio.X, book);
  for (const slime of st.slimes) drawSlime(r, studio.X, slime, st.camera.eye);
}

function drawBanner(studio: Studio, { banner }: Scene): void {
  const { T, r } = studio;
  if (!banner) return;
  // Card and pointers share this matrix, so the banner moves and turns as one piece.
  const place = M4.chain(M4.translate(banner.pos[0]!, banner.pos[1]!, banner.pos[2]!), M4.rotY(banner.yaw));
  r.draw(studio.V.card, M4.chain(place, M4.scale(2.1, 0.44, 1)), { texture: T.get('banner') });
  for (const side of [-1, 1])
    r.draw(studio.V.pointer, M4.chain(place, M4.translate(1.04 * side, -0.3, 0), M4.scale(0.25, 0.6, 1.5)), {
      tint: [4, 2.4, 1.4],
    });
}

function drawEffects(studio: Studio, st: Scene): void {
  const { r } = studio;
  const cam = axesOf(st.camera);
  drawFlames(r, studio.X, st.flames, st.t);
  for (const { pos, size, k } of st.blasts) drawBlast(r, studio.X, pos, size, k, cam);
  for (const beam of st.beams) drawBeam(r, studio.X, beam, st.t, cam);
  for (const clover of st.clovers) drawClover(r, studio.X, clover, st.t, cam);
  for (const glint of st.glints) drawGlint(r, studio.X, glint, st.t, cam);
  // Embers need flames and any time but day; everything above is drawn regardless.
  if (st.tod === 'day' || !st.flames.length) return;
  studio.embers.begin(st.camera, st.t);
  // Only the first five flames throw sparks, however many burn.
  for (const [x = 0, y = 0, z = 0, size = 1] of st.flames.slice(0, 5))
    studio.embers.sparkling([x, y + 0.5 * size, z], 0.4, { count: 5, speed: 1.5 * size, size: 0.014, lasting: 1.1 });
  studio.embers.draw();
}

function drawWorld(studio: Studio, st: Scene): void {
  const { frame, T, r } = studio;
  const light = lightOf(st);
  // The camera is spread last, so a scene may bring its own near or far.
  frame.begin(light, { near: 0.04, far: 180, ...st.camera });
  drawSet(studio, st);
  // The white one leaps out of the middle of a page.
  if (st.env === 'white')
    r.draw(studio.V.card, M4.chain(M4.translate(0, 0.84, -3), M4.scale(7.4, 4.2, 1)), {
      texture: T.get('rays'),
      glows: true,
    });
  // Without a set there is no floor that could take a shadow.
  if (st.set !== 'none') {
    drawShades(studio, st);
    // The figures are drawn a second time with the options handed in. The shadows lie at 0.016 and
    // the round patches at 0.008, so the two never share a plane.
    throwShadows(
      r,
      floorAt(0.016),
      { dir: light.sunDir! },
      (options: DrawOptions) => {
        if (st.fizzora) drawFizzora(r, studio.V, st.fizzora, options);
        if (st.tarvessa) drawTarvessa(r, studio.V, st.tarvessa, options);
        if (st.librarian) drawStanding(r, studio.V, st.librarian, options);
      },
      0.28,
    );
  }
  drawCast(studio, st);
  drawBanner(studio, st);
  drawEffects(studio, st);
}

// ── Over the picture ──

function centred(studio: Studio, key: string, size: number, options: DrawOptions = {}): void {
  const { frame, T } = studio;
  // Size 1 fills the picture exactly; anything larger spills evenly over all sides.
  const [w, h] = [OV_W * size, OV_H * size];
  frame.rect((OV_W - w) / 2, (OV_H - h) / 2, w, h, { texture: T.get(key), ...options });
}

function drawCredits(studio: Studio, { card = 0, cardK = 0 }: Scene): void {
  const { frame, T } = studio;
  const size = 1 + 0.025 * cardK;
  centred(studio, `card${card}`, size);
  // The card grows around its middle, and the lower edge of its band moves along: an edge at 0.8
  // would lie at 0.8075 with size 1.025.
  const edge = OV_H * (0.5 + (BAND[1] - 0.5) * size);
  for (const { who, x, y } of peeksAt(card, cardK, edge))
    frame.rect(x, y, 150, 150, { texture: T.get(who), blend: true });
  // Drawn after the peekers, so it hides whatever of them is below the edge and they seem to look
  // out from behind it.
  frame.rect(0, edge, OV_W, OV_H - edge, { flat: [0, 0, 0, 1] });
}

function drawComic(studio: Studio, { comic, k = 0 }: Scene): void {
  const { frame } = studio;
  frame.overlay();
  if (comic === 'text') {
    centred(studio, 'comicText', 1.18 - 0.14 * ease(clamp(k / 0.5)));
    return;
  }
  centred(studio, 'comic', 0.7 + 0.45 * ease(clamp(k / 0.25)));
}

/** Bands of colour run over the picture until nothing of it is left. */
function drawWipe(studio: Studio, k: number): void {
  const { frame } = studio;
  // Each band starts 0.03 after the one before and covers it. The last one starts at 0.09 and
  // fills the picture at 0.219.
  [0xfdf2e6, 0xf4b832, 0xb8323a, 0xfdfdfd].forEach((colour, at) => {
    const reach = ease(seg(k, 0.03 * at, 0.12 + 0.033 * at));
    // Splits the colour into parts from 0 to 1: 0xf4b832 gives about 0.96, 0.72 and 0.2.
    const flat = [16, 8, 0].map((shift) => ((colour >> shift) & 255) / 255);
    frame.rect(0, 0, OV_W * reach, OV_H, { flat: [...flat, 1] });
  });
}

function drawTitle(studio: Studio, k: number, whiteK: number): void {
  const { frame, T } = studio;
  const white = 1 - ease(clamp(whiteK));
  if (white > 0.01) frame.rect(0, 0, OV_W, OV_H, { flat: [1, 1, 1, 1], alpha: white, blend: true });
  const come = ease(seg(k, 0, 0.22));
  // Slides in from beyond the left edge. k may still be negative while the white is already
  // fading, and then there is no title.
  if (k > 0) frame.rect(lerp(-OV_W, 90, come), 356, 780, 195, { texture: T.get('title'), blend: true });
}

/** A red wall with a hole that opens. */
function drawIris(studio: Studio, k: number): void {
  const { frame, T } = studio;
  const side = lerp(60, 1200, ease(k));
  const [x, y] = [(OV_W - side) / 2, (OV_H - side) / 2];
  const flat = { flat: [0xc4 / 255, 0x45 / 255, 0x2c / 255, 1] };
  // The bars overlap the hole's texture by one pixel, so no seam shows. Once the square is wider
  // than the picture, x is no longer positive and they are left out.
  if (x > 0) for (const left of [0, OV_W - x - 1]) frame.rect(left, 0, x + 1, OV_H, flat);
  if (y > 0) for (const top of [0, OV_H - y - 1]) frame.rect(0, top, OV_W, y + 1, flat);
  frame.rect(x, y, side, side, { texture: T.get('iris'), blend: true });
}

function drawOverlays(studio: Studio, st: Scene): void {
  const { frame, T } = studio;
  const { k = 0, iris } = st;
  const isFlashing = st.flash > 0.01;
  // Spares the switch to the overlay when nothing would be drawn. Whatever is added below needs
  // its condition here too.
  if (!isFlashing && st.sigil < 0 && !st.overlay && (iris === undefined || iris >= 1)) return;
  frame.overlay();
  if (iris !== undefined && iris < 1) drawIris(studio, iris);
  if (st.overlay === 'wipe') drawWipe(studio, k);
  if (st.overlay === 'title') drawTitle(studio, k, st.whiteK ?? 1);
  if (st.overlay === 'stamp') centred(studio, 'stamp', lerp(1.9, 1, ease(k / 0.07)), { blend: true });
  if (st.overlay === 'hush')
    centred(studio, 'hush', lerp(0.9, 1.04, ease(k / 0.9)), { blend: true, alpha: seg(k, 0, 0.15) });
  if (st.sigil >= 0)
    frame.rect(OV_W - 58, OV_H - 62, 42, 42, { texture: T.get(`sigil${st.sigil}`), blend: true, alpha: 0.9 });
  if (!isFlashing) return;
  const flat = [...st.flashColor, 1];
  // Comes last, so that a flash covers the other overlays as well; values above 1 count as full
  // strength.
  frame.rect(0, 0, OV_W, OV_H, { flat, blend: true, alpha: Math.min(1, st.flash) });
}

function draw(studio: Studio, time: number): Scene {
  const { frame } = studio;
  const st = stage(time);
  frame.clear();
  // The cleared frame is already the whole picture.
  if (st.kind === 'black') return st;
  if (st.kind === 'cards' || st.kind === 'logo') {
    frame.overlay();
    if (st.kind === 'cards') drawCredits(studio, st);
    else {
      const k = st.logoK ?? 0;
      centred(studio, 'logo', 1.1 - 0.08 * ease(k / 0.4) + 0.004 * k);
      const white = 1 - ease(k / 0.3);
      if (white > 0.01) frame.rect(0, 0, OV_W, OV_H, { flat: [1, 0.96, 0.9, 1], blend: true, alpha: white });
    }
    return st;
  }
  // A comic page replaces the world entirely, but both get the same overlays afterwards.
  if (st.comic) drawComic(studio, st);
  else drawWorld(studio, st);
  drawOverlays(studio, st);
  return st;
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const studio = furnish(r) as Studio;
    const { frame } = studio;
    return {
      warm: () => prepare(studio),
      render(time) {
        // Whoever skipped warm, or did not finish it, pays here: all steps run from the first one
        // before the picture is drawn. The loop is empty because only their effects on the studio
        // matter.
        if (!studio.isReady) for (const _ of prepare(studio));
        const st = draw(studio, time);
        // The start belongs to a shot and the end does not, so a cut counts for the later one.
        // Outside all shots the index is -1 and cam becomes "0".
        const shot = SHOTS.findIndex(([start, end]) => start <= st.t && end > st.t);
        return { polys: frame.polys, shot: { scene: st.kind === 'scene' ? st.set : st.kind, cam: String(shot + 1) } };
      },
    };
  },
};
