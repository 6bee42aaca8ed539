/*
 * Draws the film frame by frame. The script gives a stage for each moment, and render sends it to
 * black or cards, to the line-up, or to a full scene, where the order of drawing decides what is
 * blurred and what covers what. One studio holds the renderer, the meshes and the crowd, and warm
 * and render share it. Warming fills it step by step beforehand; whatever props and sets are still
 * lacking when a frame is drawn get built on the spot.
 */
import { lerp } from '#kits/films/frame.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { warmHands } from '../kit/body.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { Guests, heroModelOf } from '../kit/guests.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { VossikSalvik } from '../kit/heroes/salvik.ts';
import { lineupAt } from '../kit/lineup.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { nowhere, Scene } from '../kit/scene.ts';
import type { Drawer } from '../kit/types.ts';
import { lineupGrennik, lineupSalvik } from './act4.ts';
import { paintKeys, SalvikPaints } from './art.ts';
import { Crowd } from './crowd.ts';
import { FRIDGE } from './places.ts';
import { duration, speech } from './script.ts';
import { SalvikSets, type SetParts } from './sets/sets.ts';
import type { Beam, GuestState, HulmarState, Item, SalvikStage, SalvikState, Zap } from './stage-types.ts';
import { METAL, PAINT, WET } from './things/colours.ts';
import { openingOf } from './things/organs.ts';
import { type PropParts, SalvikProps } from './things/props.ts';
import { cutTimes, SalvikScript, warmTimes } from './timeline.ts';

/** Bronze? Crust. */
const METAL_SKIN = { tint: [1.05, 0.66, 0.3], spec: [1.5, 26], rim: 1.2 } as const;
const WEAPON_MAT: DrawOptions = { spec: [0.5, 22], rim: 0.3 };
/**
 * Added light, left out of the fog, for things that shine by themselves.
 */
const shines: DrawOptions = { additive: true, glows: true, noFog: true };

/**
 * Runs a stepwise build in one go, dropping the pauses, for callers that need the result at once.
 */
function finish<T>(steps: Generator<undefined, T>): T {
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
  }
}

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const scene = new Scene(r, SalvikPaints);
  const { fx, T } = scene;
  const { ov, quad } = fx;
  const effects = new Effects(r);
  const guests = new Guests(fx, scene.cast);
  const MP = VossikSalvik.build(r);
  const crowd = new Crowd(fx);
  return {
    r,
    scene,
    fx,
    T,
    ov,
    quad,
    effects,
    guests,
    MP,
    crowd,
    props: undefined as PropParts | undefined,
    sets: undefined as SetParts | undefined,
  };
}
type Studio = ReturnType<typeof furnish>;

/**
 * Usually warm has filled both fields already. If a frame comes earlier, they are built here in
 * full, which makes that frame slow but complete.
 */
function things(studio: Studio) {
  const { r } = studio;
  studio.props ??= finish(SalvikProps.build(r));
  studio.sets ??= finish(SalvikSets.build(r));
  return { PR: studio.props, W: studio.sets };
}

// ── People ──

function drawSalvik(studio: Studio, md?: SalvikState | null): void {
  const { fx, T, quad, MP } = studio;
  if (!md) return;
  const { PR } = things(studio);
  const { m, hands, face, outfit, blood = 0, flare = 0, pack, mender, saw, crack } = md;
  VossikSalvik.draw(fx, MP, { m, hands, face, outfit, blood, flare, opts: {} });
  if (pack) {
    // Drawing the pack returns what the hose starts from, so there is a hose only where both pack
    // and mender are present.
    const P = SalvikProps.drawPack(fx, PR, m.chest, pack, T);
    if (mender) SalvikProps.drawHose(fx, PR, P, mender);
  }
  if (mender) fx.draw(PR.mender, mender, WEAPON_MAT);
  if (saw) fx.draw(PR.saw, saw, WEAPON_MAT);
  if (!crack) return;
  for (const lens of VossikSalvik.lensCenters(m))
    fx.draw(quad, fx.billboard(lens, 0.05, 0.4), {
      texture: T('lensCrack'),
      blend: true,
      alpha: crack,
      noFog: true,
    });
}

/** Draws everything as if it were baked. */
function metalProxy(studio: Studio, k: number): Drawer {
  const { fx } = studio;
  // The strength k blends from a plain look to full metal: at 0.5 the blue part of the tint is
  // 0.65 and the rim 1.05. These values are spread after the mesh's own options and so override
  // its tint, spec and rim.
  const { tint, spec, rim } = METAL_SKIN;
  const own: DrawOptions = {
    tint: tint.map((part) => lerp(1, part, k)),
    spec: [lerp(0.2, spec[0], k), spec[1]],
    rim: lerp(0.9, rim, k),
  };
  return { draw: (mesh, M, opts) => fx.draw(mesh, M, { ...opts, ...own }) };
}

function drawHulmar(studio: Studio, state?: HulmarState | null): void {
  const { scene, fx } = studio;
  if (!state) return;
  const { HP, MP: gunParts } = scene.lineUp;
  const { m, hands, face, gun, cavity, noBand = false, glow = 0, metal = 0, eyes = 0 } = state;
  const opts = { noBand, cavity: cavity ? 1 : 0, glow: glow * 0.7, eyes };
  // The proxy has the same draw method as fx, so the model code needs no knowledge of the metal.
  // The gun is drawn with fx itself and keeps its normal look.
  VossikHulmar.draw(metal > 0 ? metalProxy(studio, metal) : fx, HP, { m, hands, face, opts });
  if (gun) HulmarProps.drawGun(fx, gunParts, gun.M, gun.spin);
}

function drawGuest(studio: Studio, state: GuestState | null | undefined, tint?: readonly number[]): void {
  const { scene, fx, guests } = studio;
  if (!state) return;
  const { cls, team = 'red', pose, m, hands, face, as, launcher } = state;
  // A pelvis at 0.5 or lower, or at 1.6 or higher, gets no round shadow, since the body is then
  // not standing on the floor.
  if (m.pts.pelvis[1] < 1.6 && m.pts.pelvis[1] > 0.5) scene.shadow(m.pts.pelvis, 0.8);
  guests.draw({ cls, team, pose, m, hands, face, opts: tint ? { tint } : {}, ...(as && { as }) });
  // The separate launcher belongs to the hero model; without one, the gun has to come through the
  // as option handed to the guests.
  if (launcher && heroModelOf(cls)) fx.draw(things(studio).PR.launcher, launcher, METAL);
}

// ── Things ──

function drawItem(
  studio: Studio,
  { kind, M, i = 0, needle = 0, gun = '', n = 0, jaw = 0, look = [0, 0], big }: Item,
): void {
  const { scene, fx, T } = studio;
  const { PR } = things(studio);
  // Kinds that need a texture or moving parts have a branch of their own. In the last branch the
  // kind is itself the key of the mesh, so a plain new thing needs only a part of the same name.
  if (kind === 'rock') fx.draw(PR.rocks[i]!, M, { texture: T('stone'), spec: [0.05, 6], rim: 0.4 });
  else if (kind === 'surge') SalvikProps.drawSurge(fx, PR, M, needle, T);
  else if (kind === 'glimmetGun') fx.draw(GlimmetCast.gunMesh(scene.cast, gun), M, WEAPON_MAT);
  else if (kind === 'slip') fx.draw(PR.ticket, M, { texture: T(`slip${n}`), spec: [0, 1], rim: 0 });
  else if (kind === 'head') SalvikProps.drawSlinqueHead(fx, PR, M, { look, jaw }, T);
  else if (kind === 'heart') fx.draw(big ? PR.bigHeart : PR.heart, M, { texture: T('heartSkin'), ...WET });
  else fx.draw(PR[kind], M, kind === 'bomb' ? METAL : PAINT);
}

function drawLabProps(studio: Studio, { set, fridgeDoor = 0, labGun, bloodyDove, items = [] }: SalvikStage): void {
  const { fx } = studio;
  const { PR } = things(studio);
  if (set === 'lab') {
    // The shift puts the origin on the hinge before the turn, so the door swings about its edge: 0
    // is shut, and 1 turns it by 0.42 radians, about 24 degrees.
    const door = M4.chain(FRIDGE, M4.translate(-0.37, 0, 0.03), M4.rotY(-0.42 * fridgeDoor));
    fx.draw(PR.fridgeDoor, door, PAINT);
    if (bloodyDove)
      SalvikProps.drawDove(fx, PR, { M: M4.chain(M4.translate(0.38, 2.43, 0.36), M4.rotX(0.1)), bloody: true });
  }
  if (labGun) SalvikProps.drawLabGun(fx, PR, labGun);
  for (const item of items) drawItem(studio, item);
}

/** What one sees through the opening. */
function drawCavity(studio: Studio, { hulmar }: SalvikStage): void {
  const { fx, T } = studio;
  if (!hulmar?.cavity) return;
  fx.draw(things(studio).PR.organs, openingOf(hulmar.m.chest), { texture: T('organs'), tint: [1.9, 1.9, 1.9], ...WET });
}

// ── Light and smoke ──

function zap(
  studio: Studio,
  { p, r: spread, n = 4, w = 0.012, seed = 0, col = [1, 0.35, 0.25] }: Zap,
  t: number,
): void {
  const { fx, T, quad } = studio;
  // The seed changes twelve times a second, so a bolt holds its shape and then jumps: 10.0 and
  // 10.05 both give 120, while 10.09 gives 121. Drawing the same moment again gives the same
  // bolts.
  const g = rand(Math.floor(12 * t) + seed);
  const away = (k: number): V => [(g() - 0.5) * k, (g() - 0.5) * k, (g() - 0.5) * k];
  for (let bolt = 0; bolt < n; bolt++) {
    // A bolt starts up to half the spread from p on each axis, and each of its five pieces strays
    // up to 0.3 of the spread from the end of the last.
    let from = V3.add(p, away(spread));
    for (let piece = 0; piece < 5; piece++) {
      const to = V3.add(from, away(0.6 * spread));
      fx.draw(quad, fx.streak(from, to, w), { ...shines, texture: T('glow'), alpha: 0.9, tint: col });
      from = to;
    }
  }
}

function drawBeam(studio: Studio, { from, to, w, charged = false }: Beam, t: number): void {
  const { scene, fx, T, quad } = studio;
  const way = V3.sub(to, from);
  const long = V3.len(way);
  // Side and up stand at right angles to the beam and carry its sway and the winding beads. The
  // beam must not run straight up, for then side has no direction.
  const side = V3.norm(V3.cross(way, [0, 1, 0]));
  const up = V3.norm(V3.cross(side, way));
  const tint = charged ? [1, 0.34, 0.12] : [1, 0.62, 0.4];
  // It hangs a little, as everything does that comes out of a bag.
  const at = (k: number): V => {
    // The sine is zero at both ends, so the beam stays fastened to from and to. The sag in the
    // middle is a twentieth of the length, 0.1 for a length of 2, and never more than 0.25.
    const loose = Math.sin(Math.PI * k) * Math.min(0.25, 0.05 * long);
    const sway = Math.sin(t * 3 + k * 5) * 0.3 * loose;
    return V3.add(V3.add(V3.lerp(from, to, k), [0, -loose, 0]), V3.mul(side, sway));
  };
  const pieces = 10;
  for (let piece = 0; piece < pieces; piece++) {
    // Each piece reaches 4 percent of its length into the next, so no gaps show where the curve
    // bends.
    const [a, b] = [at(piece / pieces), at((piece + 1.04) / pieces)];
    // Before a bright sky, light alone would not be seen.
    const body = charged ? [0.95, 0.16, 0.06] : [0.92, 0.34, 0.2];
    fx.draw(quad, fx.streak(a, b, w), {
      texture: T('beam'),
      blend: true,
      glows: true,
      noFog: true,
      tint: body,
      alpha: 0.7,
    });
    fx.draw(quad, fx.streak(a, b, w * 0.34), { ...shines, texture: T('beam'), tint: [1, 0.94, 0.8], alpha: 0.8 });
  }
  const strands = charged ? 2 : 1;
  for (let strand = 0; strand < strands; strand++)
    for (let bead = 0; bead < 14; bead++) {
      // The remainder sends a bead that reaches the end back to the start, so fourteen evenly
      // spaced beads seem to flow without end; a charged beam moves them faster.
      const k = (bead / 14 + t * (charged ? 0.9 : 0.55)) % 1;
      // Sixteen radians are about two and a half windings along the beam. The second strand is
      // half a turn away from the first.
      const turn = k * 16 + strand * Math.PI - t * 4;
      const out = w * (0.55 + 0.15 * Math.sin(bead * 3));
      const place = V3.add(at(k), V3.add(V3.mul(side, out * Math.cos(turn)), V3.mul(up, out * Math.sin(turn))));
      scene.glow(place, charged ? 0.13 : 0.08, tint, 0.9);
    }
  scene.glow(from, charged ? 0.5 : 0.3, tint, 0.8);
  scene.glow(to, charged ? 0.9 : 0.6, tint, 0.45);
  if (charged) {
    zap(studio, { p: at(0.3), r: 0.2, n: 2, w: 0.01, seed: 23 }, t);
    zap(studio, { p: at(0.75), r: 0.25, n: 2, w: 0.01, seed: 29 }, t);
  }
}

function drawFx(studio: Studio, st: SalvikStage, t: number): void {
  const { scene, fx, T, quad, effects } = studio;
  const { camera } = st;
  const far = ({ p }: { p: readonly number[] }) => V3.len(V3.sub(p, camera?.eye ?? [0, 0, 0]));
  // Blended smoke has to go from far to near, or distant puffs would cover close ones. The list is
  // copied first because sort would reorder the stage's own array.
  for (const { p, s, a, rot, tint } of [...(st.smoke ?? [])].sort((x, y) => far(y) - far(x)))
    fx.draw(quad, fx.billboard(p, s, rot), {
      texture: T('billow'),
      blend: true,
      alpha: a,
      tint,
      glows: true,
      noFog: true,
    });
  for (const { p, s, a, tint } of st.glows ?? []) if (a > 0 && s > 0) scene.glow(p, s, tint, a);
  for (const beam of st.beams ?? []) drawBeam(studio, beam, t);
  for (const { a, b, w } of st.tracers ?? []) {
    fx.draw(quad, fx.streak(a, b, w), { flat: [1, 0.66, 0.2, 0.85], blend: true, noFog: true });
    scene.glow(b, 0.3, [1, 0.7, 0.3], 0.7);
  }
  for (const { p, s } of st.flashes ?? []) {
    // A new roll 24 times a second makes the flash flicker, yet the same moment always gives the
    // same angle.
    const turn = Math.floor(t * 24) * 1.3;
    // Before the barrels, which would stand in it.
    const before = V3.lerp(p, camera!.eye, 0.08);
    fx.draw(quad, fx.billboard(before, s * 1.3, turn), { ...shines, texture: T('flash') });
    scene.glow(p, s * 2.6, [1, 0.6, 0.25], 0.5);
  }
  // Blasts and dust share one begin and one draw, and the pair is skipped when there is nothing to
  // show.
  if ((st.booms?.length || st.dust?.length) && camera) {
    effects.begin(camera, t);
    // The effect wants a time of birth, while the stage gives progress u. At t 100 a u of 0.4
    // means born at 99.4, so the age follows from the stage and no state is carried between
    // frames.
    for (const { p, u, s, seed } of st.booms ?? [])
      effects.blast(p, t - 1.5 * u, s * 0.3, { seed, floor: Math.min(p[1]!, 0) });
    for (const { p, u, s, a } of st.dust ?? []) if (u > 0 && a > 0) effects.dust(p, t - 1.1 * u, 0.55 * s);
    effects.draw();
  }
  for (const one of st.zaps ?? []) zap(studio, one, t);
}

function overlays(studio: Studio, { crack = 0, wash, dark = 0, fade = 0, white = 0 }: SalvikStage): void {
  const { T, ov } = studio;
  // Dark and fade do not add up; the stronger one counts. White is laid on last and so covers the
  // black.
  const black = Math.max(dark, fade);
  if (crack <= 0 && !wash && black <= 0 && white <= 0) return;
  const fill = (colour: readonly number[]) => ov.rect(0, 0, 960, 540, { flat: colour, blend: true });
  ov.begin();
  if (crack > 0) ov.rect(0, 0, 960, 540, { texture: T('crack'), blend: true, alpha: crack });
  if (wash && wash[3]! > 0) fill(wash);
  if (black > 0) fill([0, 0, 0, clamp(black)]);
  if (white > 0) fill([1, 0.97, 0.9, clamp(white)]);
}

// ── A frame ──

function scene3d(studio: Studio, st: SalvikStage, t: number): void {
  const { scene, fx, T, crowd } = studio;
  const { PR, W } = things(studio);
  fx.begin(st.env, st.camera!);
  SalvikSets.draw(fx, W, st.set!, T, PR, st.setOpts ?? {});
  // These background actors are blurred before anything else is added, so what follows stays
  // sharp.
  if (st.blurFirst) {
    scene.actors(st.bgActors);
    fx.blurBack(st.blurFirst);
  }
  drawLabProps(studio, st);
  const { actors = [] } = st;
  // Extras lifted to 1.4 or above cast no shadow, nor do those who refuse one, such as the seated
  // patients of the waiting room.
  for (const { pose, shadow } of actors) if (shadow !== false && pose?.p && pose.p[1]! < 1.4) scene.shadow(pose.p, 0.8);
  crowd.draw(scene.cast, actors, st.actorOpts?.tint);
  const tint = st.actorOpts?.tint;
  for (const guest of st.guests ?? []) drawGuest(studio, guest, tint);
  drawGuest(studio, st.tinkrel, tint);
  drawGuest(studio, st.korvash, tint);
  if (st.hulmar && !st.hulmar.noBand && st.set !== 'fog' && st.set !== 'pile')
    scene.shadow(st.hulmar.m.pts.pelvis, 1.2);
  drawHulmar(studio, st.hulmar);
  // These two are drawn without the tint that the other guests and the extras receive, so they
  // keep their own colours in a tinted scene.
  drawGuest(studio, st.zippet);
  drawGuest(studio, st.grennik);
  // The blur takes what has been drawn up to here. Salvik, hearts, doves and effects come
  // afterwards and stay sharp, so moving a call across this line changes its focus.
  if (st.blur) fx.blurBack(st.blur);
  if (st.salvik && st.set !== 'fog' && st.set !== 'pile') scene.shadow(st.salvik.m.pts.pelvis, 0.85);
  drawSalvik(studio, st.salvik);
  // A heart that sits in a chest makes sense only while hulmar is there to hold it.
  for (const heart of st.hearts ?? []) if (!heart.inChest || st.hulmar) SalvikProps.drawHeart(fx, PR, heart, T);
  for (const dove of st.doves ?? []) SalvikProps.drawDove(fx, PR, dove);
  drawCavity(studio, st);
  drawFx(studio, st, t);
  // The two pale rooms get a weaker glow. Overlays follow it, so cracks and fades lie on the
  // finished picture.
  fx.glow(st.set === 'lab' || st.set === 'waiting' ? 0.06 : 0.1);
  overlays(studio, st);
}

function lineup(studio: Studio, t: number): void {
  const { scene } = studio;
  const row = lineupAt(t - 153, ['salvik', 'grennik']);
  const [healer, expert] = [lineupSalvik(t), lineupGrennik(t)];
  // The kit draws the row and calls back for the two figures that this film poses itself, so they
  // are drawn as part of the same scene.
  scene.lineUp.draw(row, () => {
    drawGuest(studio, expert);
    scene.shadow(healer.m.pts.pelvis, 0.85);
    drawSalvik(studio, healer);
  });
}

function render(studio: Studio, t: number) {
  const { fx, T, ov, r } = studio;
  const st = SalvikScript.stage(t);
  if (st.kind === 'black' || st.kind === 'card') {
    // No scene is drawn on this path, so the count is reset by hand, or the number from an earlier
    // frame would be returned.
    fx.polys = 0;
    r.clear();
    ov.begin();
    // List order is stacking order. A card at full alpha is drawn without blending, and one at 0
    // is skipped.
    for (const { tex, alpha } of st.cards ?? [])
      if (alpha > 0) ov.rect(0, 0, 960, 540, { texture: T(tex), ...(alpha < 1 && { blend: true, alpha }) });
  } else if (st.kind === 'lineup') lineup(studio, t);
  else scene3d(studio, st, t);
  return { polys: Math.round(fx.polys), shot: st.shot };
}

/**
 * Does the slow work in small steps and yields the share done after or before each, so the caller
 * can breathe in between. The shares of the stages follow one another from 0.08 up to just below
 * 1; a new stage has to fit between its neighbours or progress would run backwards.
 */
function* warm(studio: Studio) {
  const { scene, T, guests, MP, r } = studio;
  const propSteps = SalvikProps.build(r);
  for (;;) {
    const { done, value } = propSteps.next();
    if (done) {
      // If a frame was drawn while this was still building, the field is already filled, and that
      // first set is kept.
      studio.props ??= value;
      break;
    }
    yield 0.08;
  }
  const setSteps = SalvikSets.build(r);
  for (;;) {
    const { done, value } = setSteps.next();
    if (done) {
      studio.sets ??= value;
      break;
    }
    yield 0.16;
  }
  warmHands(VossikSalvik, MP);
  yield 0.24;
  scene.lineUp.warm();
  yield 0.34;
  warmHands(VossikHulmar, scene.lineUp.HP);
  for (const cls of ['zippet', 'korvash', 'grennik', 'tinkrel', 'farsel'] as const) {
    yield 0.4;
    guests.partsOf(cls);
  }
  for (const [at, key] of paintKeys.entries()) {
    // Pictures are painted six to a step, with progress running from 0.5 towards 0.7.
    if (at % 6 === 0) yield 0.5 + (0.2 * at) / paintKeys.length;
    T(key);
  }
  for (const key of ['glow', 'flash', 'puff', 'vardune2', 'vardune2emblem', 'lineupWall']) T(key);
  for (const [at, t] of cutTimes.entries()) {
    if (at % 12 === 0) yield 0.7 + (0.1 * at) / cutTimes.length;
    // Looks a little past the cut, when the stage of the new shot is in place, and prepares
    // whoever appears there.
    const st = SalvikScript.stage(t + 0.4);
    scene.warmActors(st.actors);
    // Drawing to nowhere makes the guests ready without showing anything.
    for (const guest of [st.zippet, st.korvash, st.grennik, st.tinkrel, ...(st.guests ?? [])])
      if (guest) guests.draw({ ...guest, opts: {} }, nowhere);
  }
  // One look at each place, or the first one would come late.
  for (const [at, t] of warmTimes.entries()) {
    yield 0.8 + (0.2 * at) / warmTimes.length;
    // A real frame is rendered and its result ignored; what counts is that everything it needs has
    // then been used once.
    render(studio, t);
  }
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  // Both functions close over the same studio, so what warm prepares is what render finds.
  create(r) {
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
