/*
 * Draws the frame for a given second, and gets pictures, hands and faces ready beforehand. One
 * studio, built when the film is created, holds the renderer, the meshes and the effects, and is
 * handed to the drawing functions. For a frame the time goes to `stage`, whose record is either a
 * title card or a world; a world is painted set first, then people and things, then what burns,
 * with flash and fade on top. That order carries meaning, because a blur takes in what has been
 * drawn before it. Warming up runs the same functions for people and heads, with `nowhere` as
 * their target.
 */
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import { hash } from '#kits/films/tracks.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { warmHands } from '../kit/body.ts';
import { GlimmetCast, warmFaces } from '../kit/cast.ts';
import { VossikKorvash } from '../kit/heroes/korvash.ts';
import { KorvashProps, WEAPON } from '../kit/korvash-props.ts';
import { drawLineup, drawLogo } from '../kit/lineup.ts';
import { nowhere, Scene } from '../kit/scene.ts';
import type { Actor, Drawer, Env, Point } from '../kit/types.ts';
import { KorvashArt } from './art.ts';
import { aimed } from './crowd.ts';
import { HEAD_FACES, HEAD_WEAR, headMatrix, headsOnGate } from './gate.ts';
import { duration, speech } from './script.ts';
import { buildSets, drawSet } from './sets.ts';
import type { FxEntry, HeadRecord, KorvashStage } from './shot.ts';
import { cutTimes, stage } from './stage.ts';
import { buildThings } from './things.ts';

/** What burns lights whatever stands around it; two lights are enough. */
export function lights({ env = {}, fx = [] }: Pick<KorvashStage, 'env' | 'fx'>): Env {
  // The order of the entries decides who gives light, since the first two that burn are kept and
  // later ones are dropped, however bright they are.
  const points = fx.flatMap((entry) => {
    // The light of a blast fades evenly and is gone at 0.8: at u = 0.4 it is half as strong, [1.6,
    // 0.9, 0.3].
    if (entry.kind === 'boom' && entry.u < 0.8)
      return [{ pos: entry.p, col: V3.mul([3.2, 1.8, 0.6], 1 - entry.u / 0.8), k: 0.12 }];
    if (entry.kind === 'flamer' || entry.kind === 'fire') return [{ pos: entry.p, col: [1.3, 0.7, 0.25], k: 0.5 }];
    return [];
  });
  // Points found here replace those that `env` may bring along; with none found, `env` goes back
  // untouched.
  return points.length ? { ...env, points: points.slice(0, 2) } : env;
}

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const scene = new Scene(r, KorvashArt);
  const { fx, T, cast } = scene;
  const W = buildSets(r);
  const things = buildThings(r);
  const KP = VossikKorvash.build(r);
  const PP = KorvashProps.build(r);
  const effects = new Effects(r);
  // One set of copies serves every frame, so `drawPopcorn` has to clear it before it adds flakes.
  const flakes = r.copies();
  return { r, scene, fx, T, cast, W, things, KP, PP, effects, flakes };
}
type Studio = ReturnType<typeof furnish>;

// ── People ──

function drawActor(studio: Studio, actor: Actor, target: Drawer = studio.fx): void {
  const { scene, fx, cast, things } = studio;
  const bones = GlimmetCast.solve(actor.cls, actor.pose!);
  // No shadow when warming up, where the target is not `fx`, and none for somebody whose pelvis is
  // 1.6 or higher, as when he is thrown into the air.
  if (target === fx && actor.shadow !== false && bones.pts.pelvis[1] < 1.6) scene.shadow(bones.pts.pelvis);
  GlimmetCast.draw(target, cast, actor, bones, actor.drawOpts);
  if (actor.cls !== 'torchel') return;
  target.draw(things.mask, bones.head, { spec: [0.5, 30], rim: 0.5 });
  target.draw(things.tank, M4.mul(bones.chest, M4.translate(0.06, 0.3, -0.21)), { rim: 0.5, spec: [0.3, 14] });
}

function drawCord(studio: Studio, from: Point, to: Point, wide = 0.012): void {
  const { fx } = studio;
  fx.draw(fx.quad, fx.streak(from, to, wide), { flat: [0.12, 0.11, 0.1, 1] });
}

function drawKorvash(studio: Studio, { korvash, face = {}, soot = 0, set }: KorvashStage): void {
  const { scene, fx, KP, PP } = studio;
  if (!korvash) return;
  const { m, hands, weapon, grenades = [] } = korvash;
  const [x, y, z] = m.pts.pelvis;
  // In the lineup his shadow is left out because `world` has already laid one there with
  // `lineUp.shadow`.
  if (y < 1.4 && set !== 'lineup') scene.shadow([x, y, z], 0.95);
  // Soot blends from white to a dark grey: 0.5 gives [0.65, 0.64, 0.635]. At 0 no tint is passed
  // at all, because spreading 0 adds nothing.
  const tint = V3.lerp([1, 1, 1], [0.3, 0.28, 0.27], soot);
  VossikKorvash.draw(fx, KP, { m, hands, face, grenades, ...(soot && { opts: { tint } }) });
  if (weapon) fx.draw(PP[weapon.kind], weapon.M, WEAPON);
  // A cord is drawn just for a grenade that has both a matrix and a tether, and starts 0.05 up the
  // grenade's own y axis.
  for (const { M, tether } of grenades) if (M && tether) drawCord(studio, M4.point(M, [0, 0.05, 0]), tether);
}

/**
 * Only what hangs on the very matrix of the head is drawn: no body comes with it. The hat flattens the hair, then makes
 * room for a helmet that fits.
 */
function drawHead(studio: Studio, record: HeadRecord, target: Drawer = studio.fx): void {
  const { cast, things } = studio;
  const { cls, face = HEAD_FACES[cls], hop = 0, plume } = record;
  // Ask for the matrix once and keep it. The filter below compares by identity, and a second call
  // could return an equal but different matrix, which would let nothing through.
  const H = headMatrix(record);
  const { rx, ry, rz } = GlimmetCast.HEAD[cls] ?? GlimmetCast.HEAD.korvash;
  // A function, so that the hat is looked up while the cast is drawing and not before.
  const own = () => cast.hats.get(`helmet ${cls} tarq`);
  // The helmet of the cast is held back as well, because another one, fitted and able to hop, is
  // drawn further down.
  const only: Drawer = { draw: (mesh, M, options) => M === H && mesh !== own() && target.draw(mesh, M, options) };
  const eyewear = HEAD_WEAR[cls];
  const actor: Actor = {
    cls,
    team: 'tarq',
    hat: 'helmet',
    pose: null,
    ...(face && { face }),
    ...(eyewear && { eyewear }),
  };
  GlimmetCast.draw(only, cast, actor, { head: H });
  if (cls === 'torchel') target.draw(things.mask, H, { spec: [0.5, 30], rim: 0.5 });
  // A head with radii 0.106, 0.125 and 0.116 wears the helmet at its own size; others stretch it
  // along each axis.
  const fits = M4.scale(rx / 0.106, ry / 0.125, rz / 0.116);
  // The fit is applied first, so the size of a head does not change how far its helmet jumps. A
  // hop of 0.13 lifts it by 0.13 and tilts it by about 0.21 radians.
  const helmet = M4.chain(H, M4.translate(0, 0.12 * ry + hop, 0), M4.rotZ(1.6 * hop), fits);
  target.draw(things.helmet, helmet, { tint: [0.82, 1.15, 1.5], spec: [0.35, 16], rim: 0.9, backDark: true });
  if (plume) target.draw(things.plume, helmet, { rim: 0.4 });
  target.draw(things.stump, M4.mul(H, M4.translate(0, -0.72 * ry, -0.012)), { spec: [0.4, 24], rim: 0.3 });
}

// ── Things ──

function drawProps(
  studio: Studio,
  { props = [], drops = [], fallen, things: placed = [], cords = [] }: KorvashStage,
): void {
  const { fx, T, cast, things } = studio;
  // A post takes x and z from its prop but stands at a fixed height. Any other kind brings the two
  // tires, whose places are written here, whatever p says.
  for (const prop of props) {
    if (prop.kind === 'post')
      fx.draw(things.post, M4.translate(prop.p[0]!, 2.1, prop.p[2]!), { spec: [0.03, 4], rim: 0.3 });
    else
      for (const [x, z, yaw, lean] of [
        [31.4, -49.6, 0.3, -0.25],
        [28.6, -49, -0.5, 0.25],
      ] as const)
        fx.draw(things.tire, M4.chain(M4.translate(x, 0.6, z), M4.rotY(yaw), M4.rotX(Math.PI / 2 + lean)), {
          spec: [0.2, 10],
          rim: 0.5,
        });
  }
  for (const { gun, p, yaw } of drops) {
    // The gun is first tipped onto its side and then turned about the upright axis, so yaw swings
    // it flat over the ground.
    const M = M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.rotY(yaw), M4.rotZ(Math.PI / 2));
    fx.draw(GlimmetCast.gunMesh(cast, gun), M, { tint: [0.85, 0.95, 1.15], ...WEAPON });
  }
  if (fallen) drawHead(studio, fallen);
  for (const { thing, M, tint } of placed)
    fx.draw(things[thing], M, {
      spec: [0.25, 14],
      rim: 0.2,
      ...(tint && { tint }),
      ...(thing === 'tag' && { texture: T('tag') }),
    });
  for (const [from, to] of cords) drawCord(studio, from, to);
}

/** Each flake falls on its own way, and stays where it lands. */
function drawPopcorn(studio: Studio, { popcorn, t }: KorvashStage): void {
  const { things, flakes, r } = studio;
  if (!popcorn) return;
  const { from, at, wide, hole } = popcorn;
  flakes.clear();
  for (let flake = 0; flake < 320; flake++) {
    // Each kind draws another number for the same flake, and none depends on t. So a flake keeps
    // its way from frame to frame with nothing stored.
    const chance = (kind: number) => hash(flake * 7.13 + kind * 1.37);
    // The flakes set out spread over 2.6 seconds; those whose turn has not come are skipped.
    const since = t - from - 2.6 * chance(1);
    if (since < 0) continue;
    const x = at[0] + (chance(2) - 0.5) * wide;
    const z = at[2] + (chance(3) - 0.5) * wide;
    // A flake falls from 9 at an even 5.2 a second and so lies at 0.03 after about 1.7 seconds.
    // From then on it no longer spins.
    const y = Math.max(0.03, 9 - 5.2 * since);
    const turn = y > 0.03 ? 6 * since : 0;
    // With a hole the fall from above is not used: the flake is thrown out of the hole with a
    // speed of its own, always towards +x and at first upwards, and the term with `since` squared
    // pulls it down.
    const flies = hole && [3 + 9 * chance(6), 1 + 7 * chance(7), 11 * (chance(8) - 0.5)];
    const place = flies
      ? V3.add(V3.add(hole, V3.mul(flies, 0.45 * since)), [0, -1.6 * since * since, 0])
      : ([x, y, z] as const);
    const M = M4.chain(
      M4.translate(place[0], Math.max(0.03, place[1]), place[2]),
      M4.rotX(turn + 6 * chance(4)),
      M4.rotY(6 * chance(5)),
      M4.scale(1.5),
    );
    flakes.add(M);
  }
  r.drawMany(things.popcorn, flakes, { rim: 0.3 });
}

// ── What burns ──

function drawFx(studio: Studio, entry: FxEntry, t: number): void {
  const { scene, fx, T, things, effects } = studio;
  // `blast` is handed the moment of the start, not the age: at t = 10 with u = 0.5 that is 9.5,
  // and it stays the same through all frames of one blast.
  if (entry.kind === 'boom')
    effects.blast(entry.p, t - entry.u, 0.42 * entry.s * (entry.thin ?? 1), { seed: entry.seed ?? 1 });
  else if (entry.kind === 'rocket') {
    // The rocket turns about its own length at 9 radians a second, and both glows sit behind it,
    // against `dir`.
    const [x, y, z] = entry.p as [number, number, number];
    const M: Matrix = M4.chain(M4.translate(x, y, z), aimed(entry.dir), M4.rotZ(9 * t));
    fx.draw(things.rocket, M, { rim: 0.3 });
    scene.glow(V3.sub(entry.p, V3.mul(entry.dir, 0.34)), 0.75, [1, 0.7, 0.35], 0.9);
    scene.glow(V3.sub(entry.p, V3.mul(entry.dir, 0.3)), 0.3);
  } else if (entry.kind === 'trail') {
    // Puffs run from the old end to the rocket. The oldest is 0.6 wide with alpha 0.1; towards the
    // rocket they get smaller and denser, so the trail seems to spread and thin out.
    for (let puff = 0; puff < 14; puff++) {
      const k = puff / 14;
      const at = V3.add(V3.lerp(entry.a, entry.b, k), [0, 0.1 * hash(puff), 0.12 * (hash(puff + 9) - 0.5)]);
      fx.draw(fx.quad, fx.billboard(at, 0.2 + 0.4 * (1 - k), puff), {
        texture: T('puff'),
        tint: [0.86, 0.82, 0.77],
        blend: true,
        alpha: 0.5 * k + 0.1,
        glows: true,
      });
    }
  } else effects.fire(entry.p, 0.7);
}

// ── Frames ──

function title(studio: Studio, { zoom = 1, fade = 0 }: KorvashStage): void {
  const { scene, T } = studio;
  scene.card(T('title'), zoom);
  scene.layers({ fade });
}

function world(studio: Studio, st: KorvashStage): void {
  const { scene, fx, T, W, effects } = studio;
  const { set, look, camera, t, blur = 0, focus, heads = [], logo, flash = 0, streaks = 0, motionBlur = 0 } = st;
  // Comes before anything is drawn, since camera and lights hold for the whole frame.
  fx.begin(lights(st), camera!);
  if (set === 'lineup') {
    drawLineup(fx, scene.lineUp.MS, T('lineupWall'));
    for (const { pose } of st.actors ?? []) scene.lineUp.shadow(pose!.p!);
    scene.lineUp.shadow(st.korvash!.m.pts.pelvis, 0.95);
  } else drawSet(fx, W, set!, T, look);
  // Whoever is drawn before `blurBack` gets blurred with the set, and whoever comes after stays
  // sharp. With the focus on the heads Korvash goes first; otherwise the heads do. Actors and
  // things always come after this blur.
  const isAboutHeads = focus === 'heads';
  if (isAboutHeads) drawKorvash(studio, st);
  else for (const head of heads) drawHead(studio, head);
  fx.blurBack(blur);
  if (isAboutHeads) for (const head of heads) drawHead(studio, head);
  else drawKorvash(studio, st);
  for (const actor of st.actors ?? []) drawActor(studio, actor);
  drawProps(studio, st);
  drawPopcorn(studio, st);
  // `drawFx` has to run between `begin` and `draw`, because blasts and fires are handed to
  // `effects` there.
  effects.begin(camera!, t);
  for (const entry of st.fx ?? []) drawFx(studio, entry, st.t);
  effects.draw();
  // This second blur takes in the whole picture so far; streaks and logo follow it and stay crisp.
  fx.blurBack(0.3 * motionBlur);
  if (streaks > 0) drawStreaks(studio, st, streaks);
  if (logo) drawLogo(fx, T, logo);
  scene.layers({ white: flash, whiteCol: [1, 0.96, 0.86], fade: st.fade ?? 0 });
}

/** Rays that leave the first blast. */
function drawStreaks(studio: Studio, { fx: entries = [] }: KorvashStage, alpha: number): void {
  const { fx, T } = studio;
  const source = entries.find(({ kind }) => kind === 'boom');
  // Without a blast, or when its place cannot be projected, the rays start from [480, 270].
  const [x, y] = (source?.kind === 'boom' && fx.project(source.p)) || [480, 270];
  // The rays spread while they fade: 1000 wide at full alpha, nearly 1500 just before they vanish.
  const size = 1000 + 500 * (1 - alpha);
  fx.ov.begin();
  const options: DrawOptions = { texture: T('streaks'), blend: true, alpha: 0.8 * alpha };
  fx.ov.rect(x - size / 2, y - size / 2, size, size, options);
}

function render(studio: Studio, t: number) {
  const { fx } = studio;
  const now = stage(t);
  // Set back for each frame, so the number returned below counts this frame alone.
  fx.polys = 0;
  if (now.kind === 'title') title(studio, now);
  else world(studio, now);
  return { polys: Math.round(fx.polys), shot: now.shot };
}

/**
 * Does its work in portions and yields how far it has come, from 0 to 1, so that the caller can do
 * something else in between. Pictures take the first half, hands bring it to 0.65, and the faces,
 * the heads and the lineup fill the rest.
 */
function* warm(studio: Studio) {
  const { scene, T, cast, KP } = studio;
  const pictures = [...Object.keys(KorvashArt.DRAW), 'lineupWall', 'puff', 'glow', 'vardune2', 'vardune2emblem'];
  for (const [at, key] of pictures.entries()) {
    T(key);
    if (at % 5 === 4) yield (0.5 * at) / pictures.length;
  }
  warmHands(VossikKorvash, KP);
  yield 0.65;
  // Everybody's faces, so that nobody has to wait for one while he speaks.
  for (const [at, from] of cutTimes.entries()) {
    // A little after the cut, so that the new shot is surely the one that is asked for.
    const { actors = [] } = stage(from + 0.06);
    for (const actor of actors) drawActor(studio, actor, nowhere);
    // Each shot is searched in steps of 0.1 seconds up to the next cut, the last one up to the end
    // of the film.
    for (let t = from; t < (cutTimes[at + 1] ?? duration); t += 0.1) warmFaces(cast, stage(t).actors ?? []);
    if (at % 12 === 11) yield 0.65 + (0.2 * at) / cutTimes.length;
  }
  // Finer steps than above, because a blink on the gate lasts just 0.13 seconds and a step of 0.05
  // cannot miss it.
  for (let t = 73.6; t < duration; t += 0.05) for (const head of headsOnGate(t)) drawHead(studio, head, nowhere);
  yield 0.9;
  scene.lineUp.warm();
  yield 1;
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  // Both functions share one studio, so what `warm` has prepared is there when `render` needs it.
  create(r) {
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
