/*
 * Draws the film for any given time. For each frame the script turns the time into a stage, a
 * record of who and what is visible, and render sends it to one of three routes: flat cards, the
 * line-up, or a 3D scene. One Studio object, made per renderer, holds the scene, the meshes and
 * the texture for dissolves, and the drawing functions share it. Heavy meshes are built on first
 * use, or earlier by warm, which works in small steps. Within a 3D frame the order of drawing
 * matters, since shadows, blurs and overlays act on what is already there.
 */
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { shadowMatrix } from '#lib/gpu/planes.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { Guests } from '../kit/guests.ts';
import { cigPlace, type SlinqueParts } from '../kit/heroes/slinque.ts';
import { KorvashProps, WEAPON } from '../kit/korvash-props.ts';
import { lineupAt } from '../kit/lineup.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { Scene } from '../kit/scene.ts';
import { TinkrelProps } from '../kit/tinkrel-props.ts';
import type { Drawer } from '../kit/types.ts';
import { ZippetProps } from '../kit/zippet-props.ts';
import { lineupSlinque } from './act4.ts';
import { SlinqueArt } from './art.ts';
import { knifeMs, type SlinquePropParts, SlinqueProps } from './props.ts';
import { duration, speech } from './script.ts';
import { DESK, DOOR_FLOOR, DOOR_REST, FRIDGE_AT, keypadM, type SetMeshes, SlinqueSets } from './sets.ts';
import { cutTimes, SlinqueScript } from './stage.ts';
import type { DoorRecord, HeroEntry, PropRecord, SlinqueStage } from './stage-types.ts';

const shines: DrawOptions = { additive: true, glows: true, noFog: true };
/** Brown, as the wood around a window: somebody looks in. */
const bars = [0.55, 0.36, 0.22] as const;

/**
 * Kept as a function of its own so that the Studio type can take the shape of these meshes from
 * its return type.
 */
const buildOthers = (r: Renderer) => ({
  KP: KorvashProps.build(r),
  ZP: ZippetProps.build(r),
  TP: TinkrelProps.build(r),
});

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  // The three mesh fields at the end stay undefined here; things, setsNow and warm fill them in
  // later on this same object.
  const scene = new Scene(r, SlinqueArt);
  const { fx, T } = scene;
  const { ov, quad } = fx;
  const guests = new Guests(fx, scene.cast);
  const crossFade = r.frameTexture();
  return {
    r,
    scene,
    fx,
    T,
    ov,
    quad,
    guests,
    crossFade,
    sets: undefined as SetMeshes | undefined,
    own: undefined as SlinquePropParts | undefined,
    others: undefined as ReturnType<typeof buildOthers> | undefined,
  };
}
type Studio = ReturnType<typeof furnish>;

/**
 * Builds each group only the first time, so every drawing function can call it without regard to
 * order.
 */
function things(studio: Studio) {
  const { r } = studio;
  studio.own ??= SlinqueProps.build(r);
  studio.others ??= buildOthers(r);
  return { PR: studio.own, ...studio.others };
}

/**
 * Runs the whole build in one go when a frame is wanted before the sets are ready. After that it
 * returns the kept meshes.
 */
function setsNow(studio: Studio): SetMeshes {
  const { r } = studio;
  if (studio.sets) return studio.sets;
  const steps = SlinqueSets.build(r);
  for (;;) {
    const { done, value } = steps.next();
    // Values before the end are only steps of the build; the meshes come with the final result.
    if (!done) continue;
    studio.sets = value;
    return studio.sets;
  }
}

// ── People ──

function drawHero(studio: Studio, entry: HeroEntry, target: Drawer = studio.fx): void {
  const { scene, guests } = studio;
  const { who, team, st, face, opts = {}, as, shotgun, rotary, bat, cig } = entry;
  const { pose, m, hands } = st;
  const { KP, ZP } = things(studio);
  // Optional fields are left out completely when they are missing, not passed as undefined.
  guests.draw({ cls: who, team, pose, m, hands, ...(face && { face }), opts, ...(as && { as }) }, target);
  if (shotgun) target.draw(KP.shotgun, shotgun, WEAPON);
  if (rotary) HulmarProps.drawGun(target, scene.lineUp.MP, rotary.M, rotary.spin);
  if (bat) target.draw(ZP.bat, bat, { spec: [0.3, 18] });
  // The mesh belongs to slinque's parts for this team, whoever holds it; the place comes from the
  // holder's own body and hands.
  if (cig) target.draw((guests.partsOf('slinque', team) as SlinqueParts).cig, cigPlace(m, hands), {});
}

/** Many parts, one even shadow: each point is darkened once. */
function floorShadow(
  studio: Studio,
  { heroes, dir, y = 0.005, wall, lamp }: NonNullable<SlinqueStage['floorShadow']>,
): void {
  const { fx, guests, r } = studio;
  // Compared with undefined because a wall at z = 0 is a valid place.
  const isWall = wall !== undefined;
  const plane = isWall ? { at: [0, 0, wall], facing: [0, 0, 1] } : { at: [0, y, 0], facing: [0, 1, 0] };
  // With a lamp the shadow spreads from a point, otherwise it falls along a direction. A record
  // without a lamp must therefore bring dir.
  const pre = shadowMatrix(plane, lamp ? { lamp } : { dir: dir! }, 0.003);
  const flat: DrawOptions = { flat: [0.012, 0.01, 0.012, isWall ? 0.5 : 0.68], blend: true, noFog: true, pre };
  // Ignores the draw options it is handed, so whatever guests.draw sends through it comes out in
  // the one flat shadow colour, pressed onto the plane.
  const shade: Drawer = { draw: (mesh, matrix) => fx.draw(mesh, matrix, flat) };
  // Arms and body overlap once they are flattened. Without this wrapper the blended layers would
  // add up to darker patches.
  r.once(() => {
    for (const { who, team, st, face, cig } of heroes) {
      const { pose, m, hands } = st;
      guests.draw({ cls: who, team, pose, m, hands, ...(face && { face }) }, shade);
      if (cig)
        shade.draw(
          (guests.partsOf('slinque', team) as SlinqueParts).cig,
          M4.mul(cigPlace(st.m, st.hands), M4.scale(2.2, 2.2, 1.6)),
        );
    }
  });
}

// ── Things ──

function drawDoor(studio: Studio, { open, M, debris = [] }: DoorRecord): void {
  const { fx, T } = studio;
  const { PR } = things(studio);
  // A given matrix wins; without one the door lies on the floor when open, and otherwise stands in
  // its resting place.
  const place = M ?? (open ? DOOR_FLOOR : DOOR_REST);
  const steel: DrawOptions = { spec: [0.3, 14], rim: 0.4 };
  fx.draw(PR.door, place, steel);
  fx.draw(PR.doorSign, place, { texture: T('doorSign'), spec: [0.05, 4], rim: 0.1 });
  // Keypad and handle are drawn only on the standing, closed door. A door with its own matrix or
  // on the floor goes without them.
  if (!M && !open) {
    const pad = keypadM(place);
    fx.draw(PR.keypad, pad, { spec: [0.3, 14], rim: 0.3 });
    fx.draw(PR.keypadFace, pad, { texture: T('keypad'), spec: [0.2, 10], rim: 0.1 });
    fx.draw(PR.handle, M4.chain(place, M4.translate(-0.33, -0.05, -0.03), M4.rotY(Math.PI)), {
      spec: [0.8, 40],
      rim: 0.6,
    });
  }
  for (const { big, M: at } of debris) fx.draw(big ? PR.shardA : PR.shardB, at, steel);
}

function drawCase(studio: Studio, M: Matrix, open = 0): void {
  const { fx } = studio;
  const { PR } = things(studio);
  const leather: DrawOptions = { spec: [0.25, 14], rim: 0.25 };
  fx.draw(PR.briefcase, M, leather);
  // The contents are drawn only once the lid has begun to move.
  if (open > 0) fx.draw(PR.wages, M, { spec: [0.05, 8] });
  // The shift sets the hinge, and the lid turns around it by up to 1.75 radians, about 100
  // degrees; open at 0.5 gives about 50.
  fx.draw(PR.caseLid, M4.chain(M, M4.translate(0, 0.111, 0.17), M4.rotX(1.75 * open)), leather);
}

function drawProp(studio: Studio, { kind, M, tex, swing = 0, yaw = 0, pitch = 0, dead, open }: PropRecord): void {
  const { scene, fx, T, guests } = studio;
  const { PR, TP } = things(studio);
  const metal: DrawOptions = { spec: [0.7, 30], rim: 0.3 };
  if (kind === 'bell') {
    fx.draw(PR.bell, M, { spec: [0.6, 24], rim: 0.3 });
    fx.draw(PR.hammer, M4.chain(M, M4.translate(0.16, -0.21, 0.05), M4.rotZ(0.75 + swing)), metal);
  } else if (kind === 'briefcase' || kind === 'caseOpen') drawCase(studio, M, open);
  else if (kind === 'knife') {
    // The defaults differ: a knife without open is fully open, while a briefcase without it is
    // shut.
    const { handleA, handleB, blade } = knifeMs(M, open ?? 1);
    fx.draw(PR.knifeHandle, handleA, metal);
    fx.draw(PR.knifeHandle, handleB, metal);
    fx.draw(PR.knifeBlade, M4.mul(M4.mul(blade, M4.translate(0, 0, 0)), M4.scale(1, 1.25, 1.6)), metal);
  } else if (kind === 'photo') fx.draw(PR.photoCard, M, { texture: T(tex!), spec: [0.1, 10], rim: 0 });
  else if (kind === 'sentry') {
    const state = { yaw, pitch, team: 'tarq', ...(dead && { tint: [0.42, 0.4, 0.4] }) } as const;
    TinkrelProps.drawSentry(fx, TP, 2, M, state, T);
  } else if (kind === 'wrench') fx.draw(TP.wrench, M, TinkrelProps.METAL);
  else if (kind === 'rifle') fx.draw(GlimmetCast.gunMesh(scene.cast, 'rifle'), M, WEAPON);
  else if (kind === 'cig') fx.draw((guests.partsOf('slinque', 'tarq') as SlinqueParts).cig, M, {});
  else fx.draw(PR[kind as keyof SlinquePropParts], M, kind === 'sandwich' || kind === 'folder' ? {} : metal);
}

function drawFx(studio: Studio, st: SlinqueStage, t: number): void {
  const { scene, fx, T, quad } = studio;
  // Changes 24 times a second. Sparks and the turn of flashes depend on it, so they hold still
  // between beats, and the same time gives the same picture.
  const beat = Math.floor(t * 24);
  for (const { p, n, a, rise, s = 1 } of st.smoke ?? [])
    for (let puff = 0; puff < n; puff++) {
      // Each puff runs from 0 to 1 in about 1.8 seconds and starts again, spread evenly by its
      // index. With four puffs at t = 1, puff 1 is at 0.55 + 0.25 = 0.8.
      const life = (t * 0.55 + puff / n) % 1;
      const sway = 0.12 * rise * life;
      const at = V3.add(p, [sway * Math.sin(t * 1.3 + puff * 2.1), rise * life, sway * Math.cos(t * 0.9 + puff)]);
      // A puff grows as it rises. Its opacity climbs during the first eighth of its life and then
      // falls towards zero, which hides the jump from the top back to the source.
      fx.draw(quad, fx.billboard(at, s * rise * (0.12 + 0.62 * life), puff + 0.5 * t), {
        texture: T('puff'),
        tint: [0.72, 0.72, 0.76],
        blend: true,
        glows: true,
        noFog: true,
        alpha: clamp(a * Math.min(1, life * 8) * (1 - life)),
      });
    }
  for (const { p, s, a, spin = 0 } of st.blood ?? [])
    fx.draw(quad, fx.billboard(p, s, spin), {
      texture: T('blood'),
      blend: true,
      glows: true,
      noFog: true,
      alpha: a,
      tint: [0.8, 0.7, 0.7],
    });
  for (const { p, r: reach, n } of st.sparks ?? []) {
    // The count is part of the seed, so bursts of different sizes differ on the same beat.
    const g = rand(beat + n);
    for (let spark = 0; spark < n; spark++) {
      // Sideways the spread is even, but upwards it is not: from 0.48 of the reach below the point
      // to 1.12 above it.
      const at = V3.add(p, [(g() - 0.5) * 2 * reach, (g() - 0.3) * 1.6 * reach, (g() - 0.5) * 2 * reach]);
      fx.draw(quad, fx.billboard(at, 0.03 + 0.07 * g(), g() * 6), { ...shines, texture: T('spark') });
    }
    scene.glow(p, 4 * reach, [0.35, 0.6, 1], 0.35 + 0.3 * g());
  }
  for (const { p, s } of st.flashes ?? []) {
    fx.draw(quad, fx.billboard(p, s, beat), { ...shines, texture: T('flash') });
    scene.glow(p, s * 3, [1, 0.7, 0.3], 0.6);
  }
  for (const { p, s, tint, a } of st.glows ?? []) if (a > 0) scene.glow(p, s, tint, a);
}

// ── A frame ──

function drawFurniture(studio: Studio, { set }: SlinqueStage): void {
  const { fx } = studio;
  const { PR } = things(studio);
  if (set === 'base') fx.draw(PR.desk, M4.translate(...DESK), { spec: [0.2, 12], rim: 0.15 });
  if (set === 'salvik') fx.draw(PR.fridge, M4.mul(M4.translate(...FRIDGE_AT), M4.rotY(0.12)), { spec: [0.3, 16] });
}

function softShadows(studio: Studio, { heroes = [], hideHeroes, set }: SlinqueStage): void {
  const { scene } = studio;
  if (hideHeroes || set === 'stairs') return;
  for (const { who, st } of heroes) {
    const [x, y, z] = st.m.pts.pelvis;
    // A pelvis at 1.25 or higher means the man is off the floor, and he gets no shadow. The blobs
    // are always laid near height 0.
    if (y < 1.25) scene.shadow([x, 0, z], who === 'hulmar' ? 1.15 : 0.8, 0.004);
  }
}

function body3d(studio: Studio, st: SlinqueStage, t: number): void {
  const { scene, fx, T } = studio;
  // Camera and set are taken as present, so every stage that comes this way, the target of a
  // dissolve included, must have them.
  fx.begin(st.env, st.camera!);
  SlinqueSets.draw(fx, setsNow(studio), st.set!, T, st.setOpts);
  drawFurniture(studio, st);
  if (st.door) drawDoor(studio, st.door);
  softShadows(studio, st);
  // Shadows go onto the bare set before the people, who then cover them where they stand in front.
  if (st.floorShadow) floorShadow(studio, st.floorShadow);
  for (const hero of st.back ?? []) drawHero(studio, hero);
  // Blurs what is drawn so far: the set, the door and the people at the back. Props and heroes
  // that follow stay sharp.
  if (st.blur) fx.blurBack(st.blur);
  for (const prop of st.props ?? []) drawProp(studio, prop);
  scene.actors(st.actors);
  if (!st.hideHeroes) for (const hero of st.heroes ?? []) drawHero(studio, hero);
  if (st.shafts) {
    scene.shaft([-1.35, 1.75, -2.15], [-0.2, 0.1, 0.5], 0.5, 0.3);
    scene.shaft([-0.85, 1.8, -2.15], [0.9, 0.15, 0.9], 0.42, 0.24);
  }
  drawFx(studio, st, t);
  // Comes last so that it smears the whole picture, effects included.
  if (st.motion) fx.blurBack(st.motion);
}

function overlays(studio: Studio, st: SlinqueStage): void {
  const { scene, ov } = studio;
  scene.layers({ ...st, whiteCol: st.whiteCol ?? [1, 0.97, 0.86] } as Parameters<typeof scene.layers>[0]);
  if (!st.letterbox) return;
  // The overlay measures 960 by 540 units, and letterbox is the share of the height for each bar:
  // 0.1 gives 54 units, at 0 and at 486.
  const high = 540 * st.letterbox;
  ov.begin();
  for (const y of [0, 540 - high]) ov.rect(0, y, 960, high, { flat: [...bars, 1] });
}

/** Two shots at once: the one that comes lies over the one that goes. */
function scene3d(studio: Studio, st: SlinqueStage, t: number): void {
  const { ov, crossFade, r } = studio;
  const { dissolve } = st;
  if (!dissolve || dissolve.k <= 0) {
    body3d(studio, st, t);
    overlays(studio, st);
    return;
  }
  const { k, to } = dissolve;
  // The coming shot is drawn first and copied away, because the second body3d draws over the same
  // frame. Neither has overlays yet, so none get into the copy.
  body3d(studio, to, t);
  const { width, height } = r.canvas;
  r.grab(crossFade, 0, 0, width, height);
  body3d(studio, st, t);
  ov.begin();
  // At k = 0.25 the coming shot covers the old one by a quarter.
  ov.rect(0, 0, 960, 540, { texture: crossFade, blend: true, alpha: clamp(k) });
  // Overlays do not fade; they switch to the coming shot once k passes 0.5.
  overlays(studio, k > 0.5 ? to : st);
}

function cards(studio: Studio, st: SlinqueStage): void {
  const { scene, fx, T, ov } = studio;
  // Nothing here goes through body3d, so the count is cleared by hand; otherwise render would
  // report that of an earlier frame.
  fx.polys = 0;
  (st.cards ?? []).forEach(({ tex, zoom = 1, alpha = 1 }, at) => {
    // The first card is the base. Later ones lie over it, scaled around the centre at (480, 270):
    // zoom 1.1 gives x = -48 and a width of 1056.
    if (at === 0) scene.card(T(tex), zoom, alpha);
    else
      ov.rect(480 - 480 * zoom, 270 - 270 * zoom, 960 * zoom, 540 * zoom, {
        texture: T(tex),
        ...(alpha < 1 && { blend: true, alpha }),
      });
  });
  overlays(studio, st);
}

function lineup(studio: Studio, t: number): void {
  const { scene } = studio;
  // The line-up has its own clock, which starts at 104 seconds of film, while the man's pose takes
  // the full film time. Both numbers have to move together if the scene does.
  scene.lineUp.draw(lineupAt(t - 104, ['slinque']), () => {
    const man = lineupSlinque(t);
    scene.shadow(man.st.m.pts.pelvis, 0.8);
    drawHero(studio, man);
  });
}

function render(studio: Studio, t: number) {
  const { fx } = studio;
  const st = SlinqueScript.stage(t);
  if (st.kind === 'card') cards(studio, st);
  else if (st.kind === 'lineup') lineup(studio, t);
  else scene3d(studio, st, t);
  return { polys: Math.round(fx.polys), shot: st.shot };
}

/**
 * Yields its progress as a share of 1, so the caller can pause between the steps.
 */
function* warm(studio: Studio) {
  const { scene, T, guests, r } = studio;
  const steps = SlinqueSets.build(r);
  // Seven steps bring the progress to 0.2, just below the 0.22 that follows. A longer build would
  // make it run backwards.
  for (let built = 0.02; ; built += 0.03) {
    const { done, value } = steps.next();
    if (done) {
      // Keeps the sets that a frame may have built in the meantime through setsNow.
      studio.sets ??= value;
      break;
    }
    yield built;
  }
  things(studio);
  yield 0.22;
  const people = [
    ['slinque', 'tarq'],
    ['slinque', 'red'],
    ['zippet', 'tarq'],
    ['korvash', 'tarq'],
    ['hulmar', 'tarq'],
    ['tinkrel', 'tarq'],
    ['salvik', 'tarq'],
    ['farsel', 'tarq'],
  ] as const;
  for (const [at, [who, team]] of people.entries()) {
    guests.partsOf(who, team);
    yield 0.25 + 0.05 * at;
  }
  scene.lineUp.warm();
  yield 0.7;
  const pictures = [
    ...Object.keys(SlinqueArt.SIZES),
    'flash',
    'glow',
    'puff',
    'shaft',
    'sky',
    'ostler',
    'vardune2',
    'vardune2emblem',
  ];
  for (const [at, key] of pictures.entries()) {
    // Asking for a texture is enough here; the result is not needed.
    T(key);
    if (at % 6 === 5) yield 0.7 + (0.15 * at) / pictures.length;
  }
  for (const [at, t] of cutTimes.entries()) {
    // A moment after each cut, so the stage already belongs to the new shot and its actors can be
    // prepared.
    const st = SlinqueScript.stage(t + 0.2);
    scene.warmActors(st.actors);
    if (at % 10 === 9) yield 0.86 + (0.04 * at) / cutTimes.length;
  }
  for (const [at, t] of [0.5, 7.2, 24.2, 99, 111, 126].entries()) {
    // Draws six whole frames, so the first use of what they need happens now and not during
    // playback.
    render(studio, t);
    yield 0.9 + 0.016 * at;
  }
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  create(r) {
    // Each call makes its own studio, and warm and render share it: what one has built the other
    // finds ready.
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
