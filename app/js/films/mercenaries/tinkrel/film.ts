import { ease } from '#kits/films/frame.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import { bouquet } from '#kits/films/things/household.ts';
import { balloon } from '#kits/films/things/vehicles.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { warmHands } from '../kit/body.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { lensPlace, VossikTinkrel } from '../kit/heroes/tinkrel.ts';
import { nowhere, Scene } from '../kit/scene.ts';
import { TinkrelProps } from '../kit/tinkrel-props.ts';
import type { Env, HeroOptions } from '../kit/types.ts';
import { TinkrelArt } from './art.ts';
import { balloonAt, listeners, PLACES, SEAT, sheetFalls, withLighters } from './camp.ts';
import { CampEffects } from './effects.ts';
import { nightAt } from './light.ts';
import { duration, speech } from './script.ts';
import { type Piece, TinkrelSets } from './sets.ts';
import { stage, type TinkrelStage } from './stage.ts';
import { buildCampThings, buildHearth, drawBottle, drawCounter, drawSign, drawToolbox } from './things/camp-things.ts';
import { buildGuitar, drawGuitar } from './things/guitar.ts';
import { buildTruck, drawTruck } from './things/truck.ts';

const TITLE_ENV: Env = {
  key: { dir: [-0.5, -0.6, -0.75], col: [1.15, 0.98, 0.8] },
  ambTop: [0.5, 0.44, 0.5],
  ambBot: [0.42, 0.26, 0.2],
};
const { METAL } = TinkrelProps;
/** Yuccas so far away that a picture of them will do. */
const silhouettes = [
  [-34, -42, 4.5],
  [-22, -52, 3.6],
  [-7, -40, 3.2],
  [9, -48, 4],
  [24, -44, 4.6],
  [-44, -20, 4.2],
] as const;

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const scene = new Scene(r, TinkrelArt);
  const { fx, T } = scene;
  const { ov, quad } = fx;
  const him = VossikTinkrel.build(r);
  const PR = { ...TinkrelProps.build(r), ...buildCampThings(r), ...buildGuitar(r), ...buildTruck(r) };
  const desert = TinkrelSets.build(r);
  const sprites = new Effects(r);
  const effects = new CampEffects(scene);
  const flowers = r.build((b) => bouquet(b));
  const airship = r.build((b) => balloon(b, [0x3f78a4, 0xe8e2d0, 0x3f78a4], 1));
  const logs = r.build(buildHearth);
  return { r, scene, fx, T, ov, quad, him, PR, desert, sprites, effects, flowers, airship, logs };
}
type Studio = ReturnType<typeof furnish>;

// ── Him ──

function drawTinkrel(studio: Studio, st: TinkrelStage, opts: HeroOptions = {}): void {
  const { fx, T, quad, him, PR } = studio;
  const { tinkrel, face = {}, mirrored = 0, lighters, t } = st;
  if (!tinkrel) return;
  const { m, hands, guitar, wrench, bottle } = tinkrel;
  VossikTinkrel.draw(fx, him, { m, face, hands, opts });
  if (guitar) drawGuitar(fx, PR, guitar, T);
  if (wrench) fx.draw(PR.wrench, wrench, METAL);
  if (bottle && bottle !== PLACES.bottle) drawBottle(fx, PR, bottle, T);
  // He sees nothing of it, but his goggles do.
  const shines = { texture: T('glow'), additive: true, glows: true, noFog: true };
  for (const side of ['L', 'R'] as const) {
    const lens = lensPlace(m, side);
    if (mirrored > 0.05) fx.draw(quad, lens, { ...shines, tint: [1, 0.7, 0.3], alpha: Math.min(1, mirrored) });
    if (!lighters) continue;
    for (let at = 0; at < 5; at++) {
      const x = 0.2 + 0.13 * at + 0.03 * Math.sin((t * Math.PI) / 1.48 + at);
      const spot = M4.chain(lens, M4.translate(x, 0.3 + 0.07 * ((at * 2) % 3), 0.0005), M4.scale(0.1, 0.13, 1));
      fx.draw(quad, spot, { ...shines, tint: [1, 0.75, 0.4] });
    }
  }
}

// ── His camp ──

function drawDesert(studio: Studio, { t, dress = [] }: TinkrelStage): void {
  const { fx, T, quad } = studio;
  const night = nightAt(t);
  for (const piece of dress) drawPiece(studio, piece, night);
  if (dress.includes('mesas'))
    for (const [x, z, size] of silhouettes)
      fx.draw(quad, fx.billboard([x, size * 0.42, z], size), {
        texture: T('yucca'),
        blend: true,
        glows: true,
        tint: [1 - 0.5 * night, 1 - 0.5 * night, 1],
      });
}

function drawPiece(studio: Studio, piece: Piece, night: number): void {
  const { fx, T, desert } = studio;
  const mesh = desert[piece];
  switch (piece) {
    case 'sky': {
      const place = M4.translate(...(fx.cam.eye as V));
      const far = { glows: true, noFog: true };
      if (night < 0.995)
        fx.draw(mesh, place, { ...far, texture: T('sunset'), tint: [1, 1, 1].map((one) => one - 0.35 * night) });
      if (night > 0.005) fx.draw(mesh, place, { ...far, texture: T('night'), blend: night < 0.995, alpha: night });
      break;
    }
    case 'mesas':
      fx.draw(mesh, null, {
        texture: T('mesas'),
        blend: true,
        noFog: true,
        glows: true,
        tint: [1 - 0.8 * night, 0.82 - 0.62 * night, 0.9 - 0.55 * night],
      });
      break;
    case 'ground':
      fx.draw(mesh, null, { texture: T('dirt'), rim: 0, tint: [1.5, 1.45, 1.4] });
      break;
    case 'cliff':
      fx.draw(mesh, null, { texture: T('cliff'), rim: 0.1, tint: [1.2, 1.15, 1.1] });
      break;
    default:
      fx.draw(mesh, null, { spec: [0.08, 8], rim: 0.12 });
  }
}

function drawSentry(studio: Studio, st: TinkrelStage, only: (level: number) => boolean): void {
  const { fx, T, PR } = studio;
  for (const { level, at, ...state } of st.camp?.sentries ?? [])
    if (only(level)) TinkrelProps.drawSentry(fx, PR, level, at, state, T);
}

/** The gun that a shot is about is drawn later, and sharp. */
function shown({ shot }: TinkrelStage): number {
  return shot === 'sentry1' ? 1 : shot === 'sentry2' ? 2 : 0;
}

function drawCampBack(studio: Studio, st: TinkrelStage): void {
  const { fx, T, PR } = studio;
  drawTruck(fx, PR, PLACES.truck, T);
  drawSentry(studio, st, (level) => level !== shown(st));
  fx.draw(PR.crate, PLACES.crate, { texture: T('crate'), spec: [0.05, 5], rim: 0.4 });
  drawCounter(fx, PR, PLACES.counter, st.camp?.counter ?? 0, T);
  const fallen = ease((st.t - sheetFalls) / 0.24) ** 2;
  fx.draw(PR.notes, M4.chain(PLACES.counter, M4.translate(0, 0.002, 0.084), M4.rotX(-0.07 + 1.62 * fallen)), {
    texture: T('notes'),
    rim: 0.05,
  });
  const held = st.tinkrel?.bottle;
  if (!held || held === PLACES.bottle) drawBottle(fx, PR, PLACES.bottle, T);
  for (const bottle of PLACES.bottles) drawBottle(fx, PR, bottle, T);
  fx.draw(PR.shotgun, PLACES.shotgun, METAL);
  drawSign(fx, PR, PLACES.sign, T);
}

/** It hangs over the horizon until four rockets have an opinion. −1: far away still. */
function drawBalloon(studio: Studio, { t, balloon: fallen }: TinkrelStage): void {
  const { fx, airship } = studio;
  if (fallen === undefined) return;
  const at = balloonAt(t, fallen);
  const swing = fallen > 0 ? 0.5 * Math.sin(t * 2.6) * fallen : 0.04 * Math.sin(t);
  fx.draw(
    airship,
    M4.chain(M4.translate(...at), M4.rotZ(swing), M4.scale(fallen < 0 ? 1 : 0.62 * (1 - 0.25 * fallen))),
    {
      spec: [0.1, 8],
    },
  );
}

// ── Fire ──

function drawFlashes(studio: Studio, { flashes, camp, t }: TinkrelStage): void {
  const { scene } = studio;
  for (const { level, at, s, both, glow = 0 } of flashes ?? []) {
    const state = camp?.sentries.find((each) => each.at === at);
    const muzzles = TinkrelProps.sentryMuzzles(level, at, state);
    for (const { p, dir } of both ? muzzles : muzzles.slice(0, 1)) {
      scene.fire(p, dir, t, { size: 0.7 * s, tracers: 2 });
      if (glow > 0) scene.glow(V3.add(p, V3.mul(dir, 0.1)), 1.4 * glow, [1, 0.65, 0.3], 0.3 * glow);
    }
  }
}

function drawRockets(studio: Studio, { rockets = [] }: TinkrelStage): void {
  const { scene, fx, T, quad } = studio;
  for (const { from, to, k, i } of rockets) {
    if (k >= 1) continue;
    const at = V3.lerp(from, to, k);
    const way = V3.norm(V3.sub(to, from));
    const shines = { texture: T('glow'), additive: true, glows: true, noFog: true };
    const tail = V3.sub(at, V3.mul(way, Math.min(5, k * 16)));
    fx.draw(quad, fx.streak(tail, at, 0.3), { ...shines, tint: [1, 0.62, 0.3], alpha: 0.75 });
    fx.draw(quad, fx.billboard(at, 0.8, i), { ...shines, texture: T('flash') });
    scene.glow(at, 2, [1, 0.7, 0.4], 0.7);
  }
}

function drawFireAndSmoke(studio: Studio, st: TinkrelStage): void {
  const { sprites } = studio;
  const { t, camera, rockets = [] } = st;
  sprites.begin(camera, t);
  sprites.fire(PLACES.fire, 0.42, { strength: 0.9 });
  if (rockets.length > 0)
    sprites.smoke([4.9, 4.4, -2.4], 0.7, { dense: 0.5, height: 2, puffs: 10, colour: [0.6, 0.55, 0.56] });
  if (st.lighters)
    for (const actor of st.actors ?? []) {
      if (actor.cls === 'hulmar') continue;
      const hand = GlimmetCast.solve(actor.cls, actor.pose!).pts.wristR;
      sprites.fire(V3.add(hand, [0, 0.1, 0]), 0.3, { seed: hand[0] });
    }
  sprites.draw();
}

function drawFlowers(studio: Studio, st: TinkrelStage): void {
  const { fx, flowers } = studio;
  if (st.bouquet === 'his' && st.tinkrel) {
    const wrist = st.tinkrel.m.pts.wristL;
    fx.draw(flowers, M4.chain(M4.translate(wrist[0] - 0.075, wrist[1] + 0.01, wrist[2] + 0.03), M4.rotX(0.12)), {});
    return;
  }
  const quiet = [...(st.near ?? []), ...(st.actors ?? [])].find(({ cls }) => cls === 'hulmar');
  if (st.bouquet !== 'quiet' || !quiet) return;
  const { wristL, wristR } = GlimmetCast.solve('hulmar', quiet.pose!).pts;
  const between = V3.add(V3.lerp(wristL, wristR, st.shot === 'ecu' ? 0.9 : 0.5), [0, 0.06, 0.1]);
  fx.draw(flowers, M4.chain(M4.translate(...between), M4.rotX(0.85)), {});
}

// ── Frames ──

function title(studio: Studio, { zoom: z = 1 }: TinkrelStage): void {
  const { fx, T, ov, PR, r } = studio;
  r.clear();
  ov.begin();
  ov.rect(480 - 480 * z, 270 - 270 * z, 960 * z, 540 * z, { texture: T('title') });
  fx.begin(TITLE_ENV, { eye: [0, 0, 0], at: [0, 0, -1], fov: 30, near: 0.05, far: 20 }, null, true);
  const M: Matrix = M4.chain(
    M4.translate(-0.75 * z, -0.54 * z, -3.5),
    M4.rotX(0.34),
    M4.rotY(0.08),
    M4.scale(0.84 * z),
    M4.translate(0, -0.17, -0.21),
  );
  drawToolbox(fx, PR, M, T, true);
  fx.draw(
    PR.wrench,
    M4.chain(M, M4.translate(-0.56, -0.04, 0.2), M4.rotY(-0.4), M4.rotZ(-0.36), M4.scale(1.25)),
    METAL,
  );
}

function lineup(studio: Studio, st: TinkrelStage): void {
  const { scene } = studio;
  scene.lineUp.draw(st.row!, () => {
    scene.lineUp.shadow(st.tinkrel!.m.pts.pelvis);
    drawTinkrel(studio, st);
    drawFlowers(studio, st);
  });
}

function world(studio: Studio, st: TinkrelStage): void {
  const { scene, fx, T, PR, effects, logs } = studio;
  fx.begin(st.env, st.camera);
  drawDesert(studio, st);
  drawBalloon(studio, st);
  drawCampBack(studio, st);
  fx.draw(logs, M4.translate(...PLACES.fire), {});
  scene.actors(st.actors);
  if (!st.near) drawFlowers(studio, st);
  effects.fires(st.fires);
  effects.sparks(st.sparks);
  effects.skySparks(st.skySparks);
  effects.booms(st.booms);
  drawRockets(studio, st);
  if (st.blur) {
    drawFireAndSmoke(studio, st);
    fx.blurBack(st.blur);
  }
  scene.actors(st.near);
  if (st.near) drawFlowers(studio, st);
  const featured = shown(st);
  if (featured) drawSentry(studio, st, (level) => level === featured);
  drawToolbox(fx, PR, SEAT.box, T);
  if (st.tinkrel) scene.shadow(st.tinkrel.m.pts.pelvis, 1.3);
  drawTinkrel(studio, st);
  if (!st.blur) drawFireAndSmoke(studio, st);
  drawFlashes(studio, st);
  const full = Math.max(0, ...(st.flashes ?? []).map((each) => each.full));
  fx.glow(0.16);
  scene.layers({ ...st, white: full * 0.22, whiteCol: [1, 0.9, 0.65] });
}

function render(studio: Studio, t: number) {
  const { scene, fx, T } = studio;
  const st = stage(t);
  if (st.kind === 'title') title(studio, st);
  else if (st.kind === 'card') for (const { tex, zoom } of st.cards ?? []) scene.card(T(tex), zoom);
  else if (st.kind === 'lineup') lineup(studio, st);
  else world(studio, st);
  return { polys: Math.round(fx.polys), shot: st.shot };
}

function* warm(studio: Studio) {
  const { scene, T, him } = studio;
  const pictures = Object.keys(TinkrelArt.DRAW);
  for (const [at, key] of [...pictures, 'metal', 'ostler', 'flash', 'glow', 'puff', 'flame'].entries()) {
    T(key);
    if (at % 5 === 4) yield (0.5 * at) / pictures.length;
  }
  warmHands(VossikTinkrel, him);
  yield 0.6;
  for (const t of [27, 29, 31, 32, 39, 42]) scene.warmActors(listeners(t));
  scene.warmActors(withLighters(64));
  yield 0.8;
  scene.lineUp.warm();
  GlimmetCast.draw(nowhere, scene.cast, { cls: 'hulmar', team: 'tarq' }, GlimmetCast.solve('hulmar', {}));
  yield 1;
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  create(r) {
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
