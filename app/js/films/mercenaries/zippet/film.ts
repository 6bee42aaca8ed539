/*
 * Builds everything the film needs once, then draws any moment from its time alone. `create`
 * furnishes one studio for the renderer and returns `warm`, which loads ahead in steps, and
 * `render`, which asks `stage(t)` whether the moment is cards, a line-up or a 3D shot. A 3D shot
 * is painted from back to front: set, door, wall shadow, optional blur, ground shadows, things,
 * people, effects, and last the darkening. The functions share the studio record, in which two
 * hero models stay empty until they are first wanted. While cards are up, the people of the encore
 * are drawn over them in a second pass.
 */
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { shadowMatrix } from '#lib/gpu/planes.ts';
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { recoloured, warmHands } from '../kit/body.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { tarqColours, VossikHulmar } from '../kit/heroes/hulmar.ts';
import { VossikKorvash } from '../kit/heroes/korvash.ts';
import { VossikZippet } from '../kit/heroes/zippet.ts';
import { KorvashProps, WEAPON } from '../kit/korvash-props.ts';
import { nowhere, Scene } from '../kit/scene.ts';
import type { Drawer, HeroFace, HeroState } from '../kit/types.ts';
import { ZippetProps } from '../kit/zippet-props.ts';
import type { Runner } from './acting.ts';
import { FilmArt } from './art.ts';
import { encore } from './encore.ts';
import { duration, speech } from './script.ts';
import { ENVS, INSIDE, ZippetSets } from './sets.ts';
import type { Shot3d } from './shot.ts';
import { stage } from './stage.ts';
import { buildThings, type Things } from './things.ts';

/** Everything that is to be ready before the first picture. */
const pictures = [
  ...['poster', 'wallCream', 'brick', 'brickWarm', 'concrete', 'plaster', 'shutter', 'corrugated', 'container'],
  ...[
    'fence',
    'ties',
    'lockers',
    'watchStep',
    'controlPoint',
    'redLogo',
    'respawn',
    'retail',
    'boxes',
    'ostler',
    'sky',
  ],
  ...['flash', 'glow', 'puff', 'flame', 'vardune2', 'vardune2emblem', 'label', 'mail', 'mind', 'way'],
];

/** Where they sit on him: brow, cheek, chin, nose … one for each fall. */
const plasters: readonly (readonly [x: number, y: number, z: number, yaw: number, tilt: number])[] = [
  [0.045, 0.078, 0.113, 0.35, 0.5],
  [-0.066, -0.03, 0.1, -0.6, -0.7],
  [-0.03, 0.092, 0.108, -0.25, -0.25],
  [0.068, -0.042, 0.1, 0.62, 0.3],
  [0, -0.115, 0.116, 0, 0.15],
  [0.005, 0.004, 0.143, 0, 0.6],
  [-0.075, 0.045, 0.093, -0.75, 0.9],
];

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const scene = new Scene(r, FilmArt);
  const { fx, T } = scene;
  const { ov, quad } = fx;
  const W = ZippetSets.build(r);
  const things = buildThings(r);
  const props = ZippetProps.build(r);
  const runner = VossikZippet.build(r);
  const effects = new Effects(r);
  return {
    r,
    scene,
    fx,
    T,
    ov,
    quad,
    W,
    things,
    props,
    runner,
    effects,
    blue: undefined as ReturnType<typeof VossikHulmar.build> | undefined,
    trooper: undefined as
      | { P: ReturnType<typeof VossikKorvash.build>; PR: ReturnType<typeof KorvashProps.build> }
      | undefined,
  };
}
/**
 * Taken from what furnish returns, so a new part needs declaring only there. `blue` and `trooper`
 * start undefined; go through tarqHulmar and korvashParts, which fill them, instead of reading the
 * fields.
 */
type Studio = ReturnType<typeof furnish>;

function tarqHulmar(studio: Studio) {
  const { r } = studio;
  // Recoloured at the first call and kept in the studio, since this is asked for again in each
  // frame that shows him. Calling it from warm moves that work ahead of the film.
  studio.blue ??= recoloured(VossikHulmar, r, tarqColours);
  return studio.blue;
}

function korvashParts(studio: Studio) {
  const { r } = studio;
  studio.trooper ??= { P: VossikKorvash.build(r), PR: KorvashProps.build(r) };
  return studio.trooper;
}

// ── People ──

function drawRunner(
  studio: Studio,
  target: Drawer,
  { m, hands, scatter, bat, parcel }: Runner,
  face: HeroFace,
  pre?: Matrix,
): void {
  const { scene, props, runner } = studio;
  // With `pre` the same figure is drawn through an extra matrix, as the wall shadow does. Without
  // it the options stay empty, so spreading them below adds no key at all.
  const common: DrawOptions = pre ? { pre } : {};
  VossikZippet.draw(target, runner, { m, hands, face, opts: common });
  if (scatter) target.draw(GlimmetCast.gunMesh(scene.cast, 'scatter'), scatter, { spec: [0.4, 20], ...common });
  if (bat) target.draw(props.bat, bat, { spec: [0.3, 18], ...common });
  if (parcel) drawParcel(studio, target, parcel, common);
}

/**
 * Box and label share one matrix, so the label cannot drift off the box. The caller's options are
 * spread last and therefore win over the values set here.
 */
function drawParcel(studio: Studio, target: Drawer, M: Matrix, options: DrawOptions = {}): void {
  const { T, things } = studio;
  target.draw(things.parcel, M, { spec: [0.06, 8], ...options });
  target.draw(things.label, M, { spec: [0.06, 8], texture: T('label'), ...options });
}

function drawHulmar(studio: Studio, { hulmar, hulmarFace = {}, plasters: count = 0, pads }: Shot3d): void {
  const { fx, things } = studio;
  if (!hulmar) return;
  const { m, hands } = hulmar;
  VossikHulmar.draw(fx, tarqHulmar(studio), { m, hands, face: hulmarFace });
  for (const [x, y, z, yaw, tilt] of plasters.slice(0, count)) {
    const place = M4.chain(m.head, M4.translate(x, y, z), M4.rotY(yaw), M4.rotZ(tilt));
    fx.draw(things.plaster, place, {});
  }
  // The pads take their place from the solved leg, not from the shot, so they follow whatever pose
  // he is in.
  if (pads) for (const side of ['L', 'R'] as const) fx.draw(things.pads, padOn(hulmar, side), { spec: [0.3, 14] });
}

/** On the knee, and looking where the knee looks. */
function padOn({ m }: HeroState, side: 'L' | 'R'): Matrix {
  const [hip, knee, ankle] = [m.pts[`hip${side}`], m.pts[`knee${side}`], m.pts[`ankle${side}`]];
  // From the middle between hip and ankle to the knee is the way the knee points, so the bend of
  // the leg supplies the direction. Hip [0, 1, 0], knee [0, 0.5, 0.3] and ankle [0, 0, 0] give [0,
  // 0, 1].
  const z = V3.norm(V3.sub(knee, V3.lerp(hip, ankle, 0.5)));
  const along = V3.norm(V3.sub(hip, ankle));
  const x = V3.norm(V3.cross(along, z));
  const at = V3.add(knee, V3.mul(z, 0.085));
  // Four columns: the pad's x, y and z axes, then its position. In the example above, x is [1, 0,
  // 0] and y is [0, 1, 0]; crossing z with x keeps the axes at right angles even when the leg
  // leans.
  return new Float32Array([...x, 0, ...V3.cross(z, x), 0, ...z, 0, ...at, 1]);
}

function drawKorvash(studio: Studio, { korvash, korvashFace = {}, korvashTint }: Shot3d): void {
  const { fx } = studio;
  if (!korvash) return;
  // Fetched only after the early return, so a shot without him never causes his model to be built.
  const { P, PR } = korvashParts(studio);
  const tint = korvashTint && { tint: korvashTint };
  VossikKorvash.draw(fx, P, { m: korvash.m, hands: korvash.hands, face: korvashFace, opts: { ...tint } });
  fx.draw(PR.launcher, korvash.launcher, { ...WEAPON, ...tint });
}

// ── Places ──

function drawSet(studio: Studio, { set, env, envOut, inside, camera, without = ['wipe'] }: Shot3d): void {
  const { fx, T, W } = studio;
  if (!inside) {
    fx.begin(ENVS[env], camera);
    ZippetSets.draw(fx, W, set, T, { skip: without });
    return;
  }
  // Outside first; the room then covers it, however near it is.
  fx.begin(ENVS[envOut ?? env], camera);
  // With `inside` the set is split by INSIDE: everything else goes into the first pass and only
  // those parts into the second. `without` plays no part on this way.
  ZippetSets.draw(fx, W, set, T, { skip: INSIDE });
  fx.begin(ENVS[env], camera, null, true);
  ZippetSets.draw(fx, W, set, T, { only: INSIDE });
}

function drawDoor(studio: Studio, y: number): void {
  const { fx, T, things } = studio;
  // `y` is the height of the lower edge and 3 is the top. The panel is stretched by 3 - y, so a
  // door at 1 gets a scale of 2. From 2.98 on, less than a sliver would be left and nothing is
  // drawn.
  if (y >= 2.98) return;
  const panel = M4.chain(M4.translate(0, y, -0.03), M4.scale(1, 3 - y, 1));
  fx.draw(things.doorPanel, panel, { texture: T('shutter'), spec: [0.2, 10], rim: 0.3, backDark: true });
  fx.draw(things.doorEdge, M4.translate(0, y + 0.04, -0.03), { spec: [0.4, 16], rim: 0.6 });
  fx.draw(things.doorCables, M4.translate(0, y, 0), { spec: [0.5, 20], rim: 0.8 });
}

/** The lamp stands beside the camera; every point of the wall is darkened once. */
function drawShadow(studio: Studio, { set, zippet, face = {} }: Shot3d): void {
  const { r } = studio;
  if (!zippet || set !== 'locker') return;
  const wallShadow = shadowMatrix({ at: [0, 0, 0], facing: [0, 0, 1] }, { lamp: [-1.5, 2.5, 7.4] }, 0.035);
  const flat: DrawOptions = { flat: [0, 0, 0.06, 0.5], blend: true, noFog: true };
  // Throws away the colours, textures and shine that drawRunner passes along and paints each mesh
  // in one flat, half transparent dark. That lets the shadow reuse drawRunner, with gun, bat and
  // parcel included.
  const shade: Drawer = { draw: (mesh, matrix) => r.draw(mesh, matrix, { ...flat, pre: wallShadow }) };
  r.once(() => drawRunner(studio, shade, zippet, face, wallShadow));
}

function drawThings(studio: Studio, { props: list = [], parcel }: Shot3d): void {
  const { fx, T, things, props } = studio;
  for (const { kind, M, state } of list) {
    // Sentries have their own drawing with a state. Any other kind must be a key of `things`,
    // because it is used directly to look up the mesh, and two of them also name their picture.
    if (kind === 'sentry') ZippetProps.drawSentry(fx, props, M!, state);
    else
      fx.draw(things[kind as keyof Things], M!, {
        spec: [0.2, 12],
        ...((kind === 'way' || kind === 'mail') && { texture: T(kind) }),
      });
  }
  if (parcel) drawParcel(studio, fx, parcel);
}

function drawGroundShadows(studio: Studio, { zippet, hulmar, korvash, set, props: list = [] }: Shot3d): void {
  const { scene } = studio;
  if (set === 'base') return;
  // Guesses the floor from the height of the pelvis: in the yard, 3 lies between 2 and 5 and so
  // belongs to the floor at 2, while 1.6 belongs to the ground.
  const floor = ([, y]: V) => (set === 'yard' && y > 2 && y < 5 ? 2 : set === 'hall' && y > 3.8 ? 3.73 : 0);
  for (const [state, size] of [
    [zippet, 0.7],
    [hulmar, 1.35],
    [korvash, 1],
  ] as const) {
    const pelvis = state?.m.pts.pelvis;
    // Whoever is 1.7 or more above his floor casts no shadow. The top of a leap from leapsOver is
    // 1.6, so there the shadow stays under him all the way.
    if (pelvis && pelvis[1] - floor(pelvis) < 1.7) scene.shadow(pelvis, size, floor(pelvis));
  }
  // Elements 12 and 14 of the matrix are its x and z position; the height is put at 0, on the
  // floor of the hall.
  for (const { kind, M } of list) if (kind === 'sentry' && set === 'hall') scene.shadow([M![12]!, 0, M![14]!], 0.7);
}

function drawEffects(studio: Studio, { tracers = [], camera, dust }: Shot3d, t: number): void {
  const { scene, fx, quad, effects } = studio;
  for (const { a, b, k } of tracers) {
    // Against a bright sky, light alone would not be seen.
    fx.draw(quad, fx.streak(a, b, 0.05), { flat: [1, 0.62, 0.12, 1 - 0.6 * k], blend: true, noFog: true });
    scene.glow(b, 0.5, [1, 0.7, 0.3], 0.8 - 0.5 * k);
  }
  // `dust` is a place and the time it starts; before that time there is nothing to draw.
  if (!dust || t < dust[1]) return;
  effects.begin(camera, t);
  effects.dust(dust[0], dust[1], 0.9);
  effects.draw();
}

// ── A frame ──

function scene3d(studio: Studio, st: Shot3d, t: number): void {
  const { scene, fx } = studio;
  const { door, blur = 0, blurZippet, zippet, face = {}, dark = 0, fade = 0 } = st;
  drawSet(studio, st);
  if (door !== undefined) drawDoor(studio, door);
  drawShadow(studio, st);
  // He is drawn either here or after the others, never twice. Here he comes before blurBack and is
  // softened together with the background.
  if (blurZippet && zippet) drawRunner(studio, fx, zippet, face);
  if (blur) fx.blurBack(blur);
  drawGroundShadows(studio, st);
  drawThings(studio, st);
  scene.actors(st.actors);
  drawKorvash(studio, st);
  drawHulmar(studio, st);
  if (!blurZippet && zippet) drawRunner(studio, fx, zippet, face);
  drawEffects(studio, st, t);
  // The stronger of the two counts; they are not added up.
  scene.layers({ dark: Math.max(dark, fade) });
}

function inFrontOfCards(studio: Studio, t: number): void {
  const { scene, fx } = studio;
  const st = encore(t);
  if (!st) return;
  const { zippet, hulmar, face = {} } = st;
  // The last argument is the one drawSet uses for its second pass: the people are put on top of
  // the cards already painted.
  fx.begin(ENVS[st.env], st.camera, null, true);
  if (zippet) scene.shadow(zippet.m.pts.pelvis, 0.8);
  if (hulmar) scene.shadow(hulmar.m.pts.pelvis, 1.35);
  drawHulmar(studio, st);
  if (zippet) drawRunner(studio, fx, zippet, face);
}

function render(studio: Studio, t: number) {
  const { scene, fx, T, ov } = studio;
  const st = stage(t);
  if (st.kind === 'card') {
    // A frame of cards alone need not come past fx.begin, so the count is cleared here, before it
    // is reported below.
    fx.polys = 0;
    st.cards.forEach(({ tex, alpha }, at) => {
      // This card goes over the people, so they have to be painted before it. For the other shots
      // they come after the last card.
      if (tex === 'ostler' && at > 0) inFrontOfCards(studio, t);
      if (at === 0) scene.card(T(tex), 1, alpha);
      else {
        ov.begin();
        ov.rect(0, 0, 960, 540, { texture: T(tex), alpha, blend: true });
      }
    });
    if (st.shot !== 'ostler') inFrontOfCards(studio, t);
  } else if (st.kind === 'lineup') {
    const { zippet, face, hulmarFace } = st;
    // The line-up's own `face` is Hulmar's, so it replaces the one in the shot; Zippet gets his
    // through the callback.
    scene.lineUp.draw({ ...st, face: hulmarFace }, () => drawRunner(studio, fx, zippet, face));
  } else scene3d(studio, st, t);
  // Only reported to the caller, not drawn here. It runs from 93.3 to 93.9, so 93.6 gives 0.5, and
  // it is left out of the result while it is 0.
  const fade = clamp((t - 93.3) / 0.6);
  return { polys: Math.round(fx.polys), shot: st.shot, ...(fade > 0 && { fade }) };
}

/**
 * Each yield hands back the share that is done and lets the caller breathe before the next heavy
 * step.
 */
function* warm(studio: Studio) {
  const { scene, T, runner } = studio;
  warmHands(VossikZippet, runner);
  yield 0.15;
  tarqHulmar(studio);
  yield 0.3;
  korvashParts(studio);
  yield 0.4;
  scene.lineUp.warm();
  yield 0.55;
  for (const key of pictures) T(key);
  yield 0.75;
  // One moment each from shots with other actors. They are posed and drawn to nowhere, so what
  // they need is asked for before the film reaches them.
  for (const t of [3, 8.5, 10.5, 13.9, 17.8, 26.5, 28.5, 72]) {
    const st = stage(t);
    if (st.kind === 'card') continue;
    for (const actor of st.actors ?? [])
      GlimmetCast.draw(nowhere, scene.cast, actor, GlimmetCast.solve(actor.cls, actor.pose!));
  }
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  create(r) {
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
