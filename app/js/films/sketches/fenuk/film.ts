/*
 * Draws the whole show: for a given time it asks the script for a stage and turns that into one
 * picture. The meshes, textures and scratch pictures live in one studio object, which is furnished
 * at once and then completed step by step by prepare before any stage can be drawn. drawStage
 * picks a drawer by the stage's kind; most drawers open a 3D pass, draw the room and then the
 * people. Effects such as the split, the blur and the flare work afterwards on the finished
 * picture, through two shared textures, so their order in render matters. Titles, logo and fade
 * come last.
 */
import { ease, FilmFrame, lerp, rise } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { soft } from '#kits/films/painters.ts';
import { linesOf, mouthOf } from '#kits/films/speech.ts';
import { carried } from '#kits/films/staged.ts';
import { TextureTable } from '#kits/films/textures.ts';
import { path3, pulse, ring } from '#kits/films/tracks.ts';
import type { SpokenFilm, Subtitle } from '#kits/films/video.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { facing } from '#lib/gpu/camera.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, DrawOptions, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { drawToon, type Toon, toonOf } from '../kit/outline.ts';
import { TH, TITLES, TW } from './art.ts';
import { type BuiltCast, buildCast, type Player, solve, ties } from './cast.ts';
import { DURATION, speech } from './lines.ts';
import { bubble, chews, leafInWind, moments, mutters, wheelAt } from './people.ts';
import { answeringStage, callerStage, ENVS, type Stage, stage } from './script.ts';
import {
  buildWorld,
  CALENDAR,
  drawDiner,
  drawHut,
  drawRadar,
  drawRoad,
  type HutState,
  RADAR_SCREEN,
  type World,
} from './sets.ts';
import { surfaces } from './textures.ts';
import {
  type Aeroplane,
  buildAeroplane,
  buildGlove,
  buildHandToon,
  buildSmiley,
  drawPlane,
  pilotPlace,
} from './toons.ts';
import { bulge, camMatrices, type Extra, splitShape } from './view.ts';

/** What cards say, for whoever cannot read them. */
const cardLines: readonly Subtitle[] = [
  [7.7, 10, ['', 'I LAUGH 6. The show']],
  [10.2, 12.3, ['', 'DON’T SWITCH OVER. We would know']],
  [16.1, 18, ['', 'Reaches for people. Clings to others’ things. Blows bubbles. Found under a table.']],
  [60.1, 60.9, ['', 'Every line still true']],
  [128.6, 131, ['', 'THE END. Both socks were right.']],
];
const spoken = linesOf(speech);
/**
 * A card's line is dropped when somebody is speaking at the moment the card starts. The end of a
 * spoken line is not part of it: speech that stops at exactly 10.2 leaves the card of 10.2 in
 * place. Sorting by start is needed because the two lists are simply joined.
 */
const lines = [...spoken, ...cardLines.filter(([from]) => !spoken.some(([a, b]) => from >= a && from < b))].sort(
  ([a], [b]) => a - b,
);

/** The leaf's way out of the window. */
const outside: readonly V[] = [
  [0.75, 1.85, 0.15],
  [1.05, 1.55, -0.35],
  [1.15, 1.68, -1.3],
];

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const frame = new FilmFrame(r, { width: TW, height: TH, aspect: 4 / 3 });
  const { main } = frame;
  const T = new TextureTable(r, {
    ...surfaces,
    glow: [64, 64, (pen, w, h) => soft(pen, w / 2, h / 2, w / 2, h / 2, '#ffffff', 1)],
    'card:': (name) => [640, 480, K.textCanvas(TW, TH, TITLES[name]!), { clamp: true }],
  });
  // `a` takes grabbed full pictures and `b` the small one for the blur. `screenTex` holds what the
  // radar's screen shows. The first two are shared by several effects, so what lies in them lasts
  // just until the next grab.
  const [a, b, screenTex] = [r.frameTexture(), r.frameTexture(), r.frameTexture()];
  const splitBuilder = new Builder();
  const splitMesh = r.mesh(splitShape(splitBuilder, 1));
  const fishMesh = r.mesh(bulge(new Builder()));
  return { r, frame, main, T, a, b, screenTex, splitBuilder, splitMesh, fishMesh, isReady: false };
}
/** What is built in steps, before the first picture. */
interface Late {
  cast: BuiltCast;
  world: World;
  plane: Aeroplane;
  toons: Record<'smiley' | 'thumb' | 'point' | 'hand', Toon>;
}
/**
 * create casts the furnished object to this type before the Late fields exist. They are filled in
 * by prepare, so nothing may draw a stage earlier.
 */
type Studio = ReturnType<typeof furnish> & Late;

function* prepare(studio: Studio) {
  const { T, r } = studio;
  // The number of steps serves as the divisor for progress alone. If a builder gains or loses
  // yields, this should be counted again; the final loop caps its values at 1.
  const steps = 34;
  let done = 0;
  const people = buildCast(r);
  // The generators are stepped by hand because their result arrives as the value of the last,
  // finished step, which for-of throws away.
  for (let now = people.next(); ; now = people.next()) {
    if (now.done) {
      studio.cast = now.value;
      break;
    }
    yield ++done / steps;
  }
  const sets = buildWorld(r);
  for (let now = sets.next(); ; now = sets.next()) {
    if (now.done) {
      studio.world = now.value;
      break;
    }
    yield ++done / steps;
  }
  studio.plane = buildAeroplane(r);
  studio.toons = {
    smiley: toonOf(
      r,
      (shape) => buildSmiley(shape),
      0,
      (shape) => buildSmiley(shape, 0.025),
    ),
    thumb: toonOf(r, (shape) => buildGlove(shape, true), 0.014),
    point: toonOf(r, (shape) => buildGlove(shape, false), 0.014),
    hand: toonOf(r, (shape) => buildHandToon(shape, 0, true), 0.012),
  };
  yield ++done / steps;
  T.warm();
  // Cards share one painter under the prefix `card:`, so each is asked for by its full name to
  // have it painted ahead of time.
  for (const name of Object.keys(TITLES)) T.get(`card:${name}`);
  yield ++done / steps;
  // Set before the trial pictures, since everything they need exists by now. A render that comes
  // in between these last steps then goes straight to its picture instead of running prepare
  // again.
  studio.isReady = true;
  // Eight moments from different parts of the show are drawn in advance, so that work done on
  // first use falls here and not in the middle of playing.
  for (const t of [24, 42, 48, 62, 78, 86, 99, 113]) {
    drawStage(studio, stage(t));
    yield Math.min(1, ++done / steps);
  }
}

// ── Passes ──

function begin3d(studio: Studio, st: Stage, rect: Area = studio.main, keep = false, extra: Extra = {}) {
  // Opens a 3D pass for a stage that has both `camera` and `env`. `rect` limits it to a part of
  // the frame, and `keep` is passed as true by callers whose background is already drawn.
  const { frame } = studio;
  const camera = camMatrices(st.camera!, rect.w, rect.h, extra);
  const { white = 0, look, lookK = 1, t } = st;
  // White 0 leaves the brightness at 1, and white 1 makes it 3. The colour that a look adds can be
  // scaled by `lookK`, but its matrix is either on or off and switches past one half: at 0.4 there
  // is 40% of the added colour and no matrix.
  const bright = 1 + 2 * white;
  frame.begin(
    st.env!,
    {
      ...camera,
      grade: [bright, bright, bright, 0],
      colorAdd: V3.mul(look?.colorAdd ?? [0, 0, 0], lookK),
      ...(look?.colorM && lookK > 0.5 && { colorM: look.colorM }),
      fx: { grain: 0.035, vignette: 0.18, time: (t * 7.3) % 100 },
    },
    rect,
    keep,
  );
  return camera;
}

/**
 * Places a card by its centre, in picture units of TW by TH, so growing it keeps it where it is.
 * The options are spread last and can therefore replace even the texture.
 */
const card = (studio: Studio, name: string, size = 1, x = TW / 2, y = TH / 2, options: DrawOptions = {}) =>
  studio.frame.rect(x - (TW * size) / 2, y - (TH * size) / 2, TW * size, TH * size, {
    texture: studio.T.get(`card:${name}`),
    ...options,
  });

function ground(studio: Studio, colour: readonly number[], rect: Area = studio.main) {
  // Clears the area to one colour and leaves the frame in flat TW by TH units, so a caller can lay
  // cards on it directly.
  const { frame } = studio;
  frame.begin({ clear: colour }, { proj: M4.ident(), view: M4.ident() }, rect);
  frame.overlay(TW, TH, rect);
}

// ── People ──

function drawPeople(studio: Studio, { cast: acted = {}, t }: Stage, options?: DrawOptions) {
  const { T, r } = studio;
  for (const [who, { m, acting }] of Object.entries(acted) as [Player, NonNullable<(typeof acted)[Player]>][]) {
    const isQuiet = (acting.open ?? 0) === 0;
    // The mouth is overruled for two players. `bun` mutters while her given mouth is shut; `radar`
    // chews all the time, and the wider of chewing and speaking wins, so that words are not
    // swallowed. For the others `open` stays undefined and their acting goes through untouched.
    const open =
      who === 'bun' && isQuiet ? mutters(t) : who === 'radar' ? Math.max(acting.open ?? 0, chews(t)) : undefined;
    studio.cast.people.get(who)!.draw(m, open === undefined ? acting : { ...acting, open }, options);
    const tie = studio.cast.ties.get(who);
    // The tie hangs on the chest bone of the same solved pose, so it follows each lean. Flat
    // passes leave it out.
    if (tie && !options?.flat) r.draw(tie, m.chest, { texture: T.get(ties[who]!) });
  }
}

function drawCast(studio: Studio, st: Stage) {
  const { r } = studio;
  // Shadows go down first, on a plane 0.004 above the floor so that the two surfaces don't fight
  // for the same depth. The people are then drawn a second time in full. The stage's `env` must
  // have a sun direction.
  throwShadows(r, floorAt(0.004), { dir: st.env!.sunDir! }, (options) => drawPeople(studio, st, options), 0.28);
  drawPeople(studio, st);
}

// ── The sketches ──

function hutState({ t, cast: acted, leaf }: Stage): HutState {
  const rest = { tear: 0, sheetPos: [0, 0, 0], sheetRot: 0, sheetTilt: 0 };
  // Until the tear the sheet hangs in its place; over the last 0.3 seconds it is lifted to a tilt
  // of -0.5.
  if (t < moments.tear) return { ...rest, sheetTilt: -0.5 * rise(t, moments.tear - 0.3, moments.tear) };
  const hand = acted?.nose ? M4.point(acted.nose.m.handL, [0, -0.12, 0.05]) : ([0, 1, 0] as V);
  // The hand is known in the room's coordinates, while the sheet's position counts from the
  // calendar on the wall.
  const fromWall = (place: V) => V3.sub(place, CALENDAR);
  // Torn off but not yet taken by the wind, the sheet stays at the hand. Once `leaf` is set it
  // follows a path that begins at that same hand, so there is no jump between the two.
  if (leaf === undefined) return { ...rest, sheetPos: fromWall(hand), sheetRot: 0.3 };
  const { way, spin } = leafInWind(t);
  return {
    tear: way >= 1 ? 1 : 0,
    sheetPos: fromWall(path3([hand, ...outside], way)),
    sheetRot: 0.3 + spin * 0.6,
    sheetTilt: 0.9 * Math.sin(spin * 2),
  };
}

function planeAt(t: number): Matrix {
  // `comes` falls from 1 at 98.6 to 0 at 100 and carries the plane in from 14 units away. The loop
  // starts 0.25 seconds after `free` and takes 1.2; it ends on a full turn, which looks the same
  // as none, so the plane simply flies on.
  const comes = 1 - ease((t - 98.6) / 1.4);
  const loop = t > moments.free ? 2 * Math.PI * ease((t - moments.free - 0.25) / 1.2) : 0;
  return M4.chain(
    M4.translate(0.06 * Math.sin(t * 1.9) - 1.5 * comes, 0.07 * Math.sin(t * 2.7) + 1.2 * comes, -14 * comes),
    M4.rotZ(0.07 * Math.sin(t * 1.5) + 0.5 * comes + loop),
    M4.rotX(0.05 * Math.sin(t * 2.1)),
  );
}

/** On its way to his face, on it, and off again. */
function leafAt(t: number, seat: Matrix): Matrix | undefined {
  const { slap, free } = moments;
  if (t < slap - 0.9 || t > free + 0.8) return undefined;
  // This place is measured from the pilot's seat, and so is the whole flight of the leaf. It keeps
  // to his face however the plane rocks.
  const onFace: V = [0.01, 0.3, 0.37];
  const comes = ease((t - slap + 0.9) / 0.9);
  const goes = clamp((t - free) / 0.8);
  const place = V3.add(V3.lerp([0.9, 1.3, 4.2], onFace, comes), [1.4 * goes, 0.9 * goes, -3 * goes]);
  // The quick shiver begins with the slap, together with a short ringing from the impact.
  const flutter = 0.1 * Math.sin(t * 31) * (t > slap ? 1 : 0) + 0.2 * ring(t, slap, 6, 6);
  // The extra spins are multiplied by what is left of the way in or by how far the leaf has gone
  // off. They vanish at the moment it lands, leaving a tilt of 0.12 and the flutter.
  return M4.chain(
    seat,
    M4.translate(place[0], place[1], place[2]),
    M4.rotZ(0.12 + 5 * (1 - comes) + 6 * goes),
    M4.rotX(flutter * 0.7 + 7 * (1 - comes) + 8 * goes),
    M4.scale(1.55),
  );
}

function drawSky(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { frame, T, r } = studio;
  const { t, camera } = st;
  if (!keep) frame.begin(st.env!, { proj: M4.ident(), view: M4.ident() }, rect);
  frame.overlay(TW, TH, rect, { ...(st.look?.colorM && { colorM: st.look.colorM }) });
  // The sky is wider than the picture and slides behind it. Its left edge moves between -110 and
  // -10 and its right edge between TW + 20 and TW + 120, so neither comes into view. Making it
  // slide further needs a wider picture too.
  frame.rect(-60 - 50 * Math.sin(t * 0.2), -30, TW + 130, TH + 60, { texture: T.get('sky') });
  // The 3D pass keeps what is there, or it would wipe out the sky just painted.
  begin3d(studio, st, rect, true);
  const sun = M4.chain(facing(camera!, [-4.6, 3.4, -7.5], 2.5), M4.rotZ(0.12 * Math.sin(t * 2)), M4.scale(1, 1, 2.5));
  drawToon(r, studio.toons.smiley, sun);
  // Whoever has hands like these should use them.
  const shows = t < 102 || t > moments.free ? 1 : 0;
  if (shows) {
    const glove = M4.translate(-3.05, 3 + 0.1 * Math.sin(t * 4), -7.2);
    drawToon(r, t < 102 ? studio.toons.point : studio.toons.thumb, M4.chain(glove, M4.scale(3.4), M4.rotY(0.3)));
  }
  for (let at = 0; at < 9; at++) {
    // Each cloud runs from z 3 down to -24 at 5 units a second and then starts over. At t = 100
    // the first has 500 % 27 = 14 behind it and stands at -11. Side, height and size come from its
    // number and not from chance, so the same time gives the same picture.
    const z = 3 - ((t * 5 + at * 3.1) % 27);
    const side = at % 2 ? 1 : -1;
    const place: V = [side * (2.6 + ((at * 5) % 4)) - 0.4, ((at * 7) % 5) * 0.8 - 2, z];
    const size = 2.2 + (at % 3) * 0.7;
    r.draw(frame.square, M4.chain(facing(camera!, place, size), M4.translate(-0.5, -0.5, 0)), {
      texture: T.get('cloud'),
      blend: true,
    });
  }
  const m = planeAt(t);
  // Freed, the pilot keeps his mouth wide open; before that it follows his spoken lines. His eyes
  // wander until the leaf covers them.
  const wild = t > moments.free;
  const open = wild ? 0.9 : mouthOf(speech, 'pilot', t).open;
  const gaze = t < moments.slap ? Math.sin(t * 1.3) * 0.5 : 0;
  drawPlane(r, studio.plane, m, { t, withPilot: true, wild, open, gaze, eyes: T.get('eye')! });
  const leaf = leafAt(t, pilotPlace(m));
  if (leaf) r.draw(studio.world.hut.sheet, leaf, { texture: T.get('calendar4') });
}

function drawRadarRoom(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { r, screenTex, T } = studio;
  const { t, screen } = st;
  begin3d(studio, st, rect, keep);
  // The screen shows the picture that fillScreen prepared, except when it is shattered: then the
  // plain radar goes under the cracks. Without a `screen` nothing is handed over.
  const inset = screen && screen.kind !== 'shatter' ? screenTex : screen ? T.get('radar') : undefined;
  drawRadar(r, studio.world, T, { t, screenTex: inset });
  // Lays one more layer over the screen, using the same mesh moved forward by `z`. Without that
  // small gap the layer and the screen would lie at the same depth.
  const pane = (texture: Texture | null, z: number, options: DrawOptions) =>
    r.draw(studio.world.radar.screen, M4.mul(RADAR_SCREEN, M4.translate(0, 0, z)), {
      texture,
      noFog: true,
      ...options,
    });
  if (screen?.kind === 'shatter') pane(T.get('cracks'), 0.006, { additive: true, alpha: 0.9 });
  if (screen?.kind === 'guy' || screen?.kind === 'scared')
    pane(T.get('radar'), 0.005, { blend: true, alpha: 0.28, glows: true });
  drawCast(studio, st);
  const operator = st.cast?.radar;
  if (operator && t > moments.gum - 0.4 && t < moments.gum + 0.12)
    r.draw(studio.cast.props.gum, M4.chain(operator.m.handR, M4.translate(0, -0.13, 0.02)));
  const size = bubble(t);
  if (operator && size > 0.012) {
    // Dividing by the radii of the gum prop makes a ball of radius `size`: 0.09 gives scales of 5,
    // 7.5 and 5.625. Its centre moves forward by the same amount, so the back of the bubble stays
    // at the lips while it grows.
    const place = M4.chain(
      operator.m.head,
      M4.translate(0, -0.07, 0.13 + size),
      M4.scale(size / 0.018, size / 0.012, size / 0.016),
    );
    r.draw(studio.cast.props.gum, place, { spec: [0.5, 30], rim: 0.5 });
  }
  if (t < moments.pop) return;
  // All that is left of him.
  for (const [x, y, large] of [
    [-0.24, -0.2, 2.6],
    [0.3, 0.26, 1.6],
    [-0.05, 0.38, 1.1],
  ] as const)
    r.draw(studio.cast.props.gum, M4.chain(RADAR_SCREEN, M4.translate(x, y, 0.01), M4.scale(large, large * 1.5, 0.5)));
  const { crash, lands } = moments;
  if (t < crash) return;
  // The leaf drifts down between `crash` and `lands`. Its sway shrinks with the way left and is 0
  // on arrival, so it comes to rest exactly at the end point, and the clamp holds it there
  // afterwards.
  const k = clamp((t - crash) / (lands - crash));
  const sway = (1 - k) * Math.sin(k * 11);
  const place = V3.lerp([0.5, 2.15, -0.25], [0.36, 1.08, -0.55], k);
  const leaf = M4.chain(
    M4.translate(place[0] + 0.3 * sway, place[1], place[2]),
    M4.rotZ(0.1 + 0.7 * sway),
    M4.rotX(-0.25 + 0.8 * sway),
  );
  r.draw(studio.world.hut.sheet, leaf, { texture: T.get('calendar4') });
}

function drawRzhu(studio: Studio, st: Stage, rect: Area) {
  const { r } = studio;
  ground(studio, [1, 1, 1], rect);
  card(studio, 'rzhu');
  // It laughs so hard that it rolls through the card.
  const u = (st.t - 7.6) / 2.5;
  const x = lerp(-2.2, 2.3, u);
  // This stage is a card, so the pass brings an environment and a camera of its own. It keeps the
  // card as the background.
  begin3d(studio, { ...st, env: ENVS.sky, camera: { eye: [0, 0, 4], at: [0, 0, 0], fov: 40 } }, rect, true);
  // Three hops in one crossing: the ball is highest at u = 1/6 and back down at 1/3. On the ground
  // its height is squashed from 0.8 to 0.68.
  const bounce = Math.abs(Math.sin(u * Math.PI * 3));
  const ball = M4.chain(
    M4.translate(x, -0.95 + 0.42 * bounce, 0),
    M4.rotZ(-u * 5),
    M4.scale(0.8, 0.8 - 0.12 * (1 - bounce), 0.8),
  );
  drawToon(r, studio.toons.smiley, ball);
  const points = M4.chain(M4.translate(-1.35, -0.62 + 0.05 * Math.sin(st.t * 9), 0.1), M4.rotZ(-0.4), M4.scale(1.7));
  if (u > 0.45) drawToon(r, studio.toons.hand, M4.chain(points, M4.scale(1.1)));
}

function drawActor(studio: Studio, st: Stage) {
  const { frame } = studio;
  const u = (st.t - 50.38) / 2.72;
  const tickles = rise(st.t, 51.6, 52.5);
  // The sneeze strikes at full force at 52.62 and fades to about a third in 0.2 seconds. The
  // tickling before it draws spine and neck the other way, and the neck's share is dropped at the
  // strike so that the head snaps over.
  const sneezes = st.t > 52.62 ? Math.exp(-(st.t - 52.62) * 5) : 0;
  const size = studio.cast.people.get('nose')!.size;
  const m = solve(size, {
    pos: [0, 0.93, 0],
    yaw: 0.22 - 0.12 * u,
    sp: [0.25 * sneezes - 0.12 * tickles, 0, 0],
    nk: [0.6 * sneezes - 0.22 * tickles * (st.t < 52.62 ? 1 : 0), 0, 0.03 * Math.sin(st.t * 2)],
  });
  // The camera is hung on the solved head, so the face stays in the middle while the body jerks.
  // Meanwhile it moves closer, from 1.05 to 0.75.
  const [x, y, z] = m.pts.head;
  const env = { ...ENVS.kras, clear: [0.34, 0.1, 0.16] };
  begin3d(studio, {
    ...st,
    env,
    camera: { eye: [x + 0.12, y + 0.02, z + 1.05 - 0.3 * u], at: [x, y - 0.045, z], fov: 34 },
  });
  const mood = st.t > 52.62 ? 'laughing' : tickles > 0.4 ? 'disgusted' : 'proud';
  // The eyes stay shut while the sneeze is stronger than 0.2, which is about 0.32 seconds.
  studio.cast.people.get('nose')!.draw(m, { mood, blink: sneezes > 0.2 ? 1 : 0, gaze: [0, tickles * 0.3] });
  frame.overlay();
  // Blended over the actor, so he is seen wherever the card is transparent.
  card(studio, 'star', 1, undefined, undefined, { blend: true });
}

function drawBobs(studio: Studio, { gum, wipe = 1, t }: Stage) {
  const { frame, main, T, r } = studio;
  ground(studio, [0.95, 0.94, 0.92]);
  card(studio, gum ? 'bobs' : 'bobsOld');
  // The same corner of 300 by 196 shows either a painted card or two living people. For the people
  // a 3D pass is opened in just that part of the frame, which is why it is measured in the
  // renderer's own points.
  if (gum) frame.rect(0, 0, 300, 196, { texture: T.get('card:gum') });
  else {
    // The renderer counts from below.
    const [w, h] = [Math.round((main.w * 300) / TW), Math.round((main.h * 196) / TH)];
    const corner = { x: main.x, y: main.y + main.h - h, w, h };
    const camera = camMatrices({ eye: [0.1, 0.05, 1.6], at: [0, -0.05, 0], fov: 40 }, w, h);
    frame.begin(ENVS.card, { ...camera, grade: [1, 1, 1, 1] }, corner);
    for (const [who, x, z, turn] of [
      ['pirate', -0.33, 0, 0.4],
      ['parrotless', 0.33, 0.1, -0.3],
    ] as const) {
      const person = studio.cast.people.get(who)!;
      // Their heads stand where the camera looks.
      const m = solve(person.size, {
        pos: [x, -0.72 + 0.012 * Math.sin(t * 3 + x * 9), z],
        yaw: turn,
        hL: [0.2, -0.1, 0.2],
        hR: [-0.2, -0.1, 0.2],
        nk: [0.05 * Math.sin(t * 2 + x), 0.25 * Math.sin(t * 1.3 + x * 4), 0],
      });
      // The pirate's bubble grows to 0.1 in the 1.5 seconds from 15.8 and is gone at 17.45, the
      // same instant at which both faces turn to surprise.
      const blows = who === 'pirate' ? 0.1 * ease((t - 15.8) / 1.5) * (t < 17.45 ? 1 : 0) : 0;
      person.draw(m, { mood: who === 'pirate' && t < 17.45 ? 'determined' : t < 17.45 ? 'happy' : 'surprised' });
      if (blows > 0.012) {
        const size = M4.scale(blows / 0.018, blows / 0.012, blows / 0.016);
        r.draw(studio.cast.props.gum, M4.chain(m.head, M4.translate(0, -0.07, 0.13 + blows), size), {
          spec: [0.5, 30],
        });
      }
    }
    frame.overlay();
  }
  if (wipe >= 1) return;
  // Eight black bars shrink to nothing as `wipe` nears 1. At 0 their widths are 46, 59.8 and 73.6
  // in turn, less than the 82 between their left edges, so the card shows through the gaps.
  for (let bar = 0; bar < 8; bar++)
    frame.rect(20 + 82 * bar, 0, 46 * (1 - wipe) * (1 + 0.3 * (bar % 3)), TH, { flat: [0, 0, 0, 1] });
}

function drawTitle(studio: Studio, st: Stage, rect: Area) {
  const { frame } = studio;
  const { title = 'pykh', alpha = 1, big, box, mix } = st;
  if (mix !== undefined) {
    // `mix` is taken out before the other picture is drawn, since it belongs to this fade alone.
    // Black then lies over that picture at 1 - mix: a mix of 0.25 still hides three quarters of
    // it.
    const { mix: _, ...next } = stage(22.4);
    drawStage(studio, next, rect);
    frame.overlay(TW, TH, rect);
    frame.rect(0, 0, TW, TH, { flat: [0, 0, 0, 1 - mix], blend: true });
    return;
  }
  ground(studio, [0.024, 0.016, 0.024], rect);
  if (big !== undefined)
    card(studio, 'cumBig', lerp(0.35, 1, big), TW / 2, lerp(0.45, 0.5, big) * TH, { alpha, blend: true });
  else if (box !== undefined) {
    // A box that has shrunk to a hundredth or less is not drawn at all, and the dark ground stays
    // empty.
    if (box > 0.01) card(studio, title, box);
  } else card(studio, title, 1, undefined, undefined, { alpha, blend: true });
}

function drawOfficeScene(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { T, r } = studio;
  begin3d(studio, st, rect, keep);
  studio.world.rooms.office.draw(r, T);
  r.draw(studio.cast.props.pad, M4.chain(M4.translate(-1.42, 0.75, 0.12), M4.rotY(0.3)));
  // The pen lies 0.012 higher than the pad, on top of the paper.
  r.draw(studio.cast.props.pen, M4.chain(M4.translate(-1.3, 0.762, 0.12), M4.rotY(0.9)));
  drawCast(studio, st);
}

function drawKrasScene(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { T, r } = studio;
  begin3d(studio, st, rect, keep);
  studio.world.rooms.kras.draw(r, T);
  drawCast(studio, st);
}

function drawDinerScene(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { T, r } = studio;
  begin3d(studio, st, rect, keep);
  // The people and the food go in as a callback, so drawDiner decides at which point of its own
  // drawing they appear. Nobody gets floor shadows here, as drawPeople is called directly.
  drawDiner(r, studio.world, T, () => {
    drawPeople(studio, st);
    const bun = st.cast?.bun;
    if (bun) r.draw(studio.cast.props.bun, M4.chain(bun.m.handR, M4.translate(0.01, -0.1, 0.035), M4.scale(1.25)));
    r.draw(studio.cast.props.pizza, M4.chain(M4.translate(-0.2, 0.765, 0.14), M4.rotY(0.6)));
  });
}

function drawTruckScene(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { frame, T, r } = studio;
  begin3d(studio, st, rect, keep);
  drawRoad(r, studio.world, st.t);
  studio.world.rooms.truck.draw(r, T);
  drawPeople(studio, st);
  r.draw(studio.world.road.wheel, wheelAt(st.t));
  // A week of road on the windscreen.
  const pane = M4.chain(M4.translate(-1.1, 1.02, 0.42), M4.scale(2.2, 1.05, 1));
  // The dirty pane is see-through, so it comes after the road, the cab and the people that it is
  // blended over.
  r.draw(frame.square, pane, { texture: T.get('dirt'), blend: true, alpha: 0.09, glows: true });
  const mate = st.cast?.mate;
  if (mate) r.draw(studio.cast.props.pizza, M4.chain(carried(mate.m), M4.scale(1.3)));
}

function drawHutScene(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { T, r } = studio;
  begin3d(studio, st, rect, keep);
  // The sheet's state is worked out from the same stage as the people, which keeps it in the hand
  // that tears it.
  drawHut(r, studio.world, T, hutState(st));
  drawCast(studio, st);
}

function drawStudioScene(studio: Studio, st: Stage, rect: Area, keep: boolean) {
  const { T, r } = studio;
  begin3d(studio, st, rect, keep);
  studio.world.rooms.studio.draw(r, T);
}

function drawYuklScene(studio: Studio, { zoom = 0, t }: Stage) {
  const { frame, T, r } = studio;
  ground(studio, [0.16, 0.02, 0.04]);
  const size = lerp(1, 1.12, zoom);
  // Four copies lie 5 units apart, from -7.5 to 7.5 across and half of that down. The first is
  // opaque and the others are faint, which gives the lettering a smear.
  for (let at = 0; at < 4; at++) {
    const o = (at - 1.5) * 5;
    card(studio, 'yuklBig', size, TW / 2 + o, TH / 2 + o / 2, at ? { blend: true, alpha: 0.3 } : {});
  }
  // The channel watches back: it looks about, and then at whoever sits there.
  const up = ease((t - 5.1) / 0.35);
  const shut = Math.max(pulse(t, 6.05, 6.2), pulse(t, 7.2, 7.36));
  const gaze = t < 5.6 ? 0 : t < 5.95 ? Math.PI : t < 6.4 ? 0.2 : Math.PI / 2 - 0.2;
  for (const side of [-1, 1]) {
    // The eye is turned about its own centre first and squeezed afterwards, so a blink closes from
    // above and below wherever it looks. It keeps 0.06 of its height and so ends as a line. Both
    // eyes rise from 178 to 82 as they appear.
    const place = M4.chain(
      M4.translate(TW / 2 + side * 62, 178 - 96 * up, 0),
      M4.scale(104, 104 * Math.max(0.06, 1 - shut), 1),
      M4.rotZ(gaze),
      M4.translate(-0.5, -0.5, 0),
    );
    if (up > 0.02) r.draw(frame.square, place, { texture: T.get('eye'), blend: true, alpha: up });
  }
}

function drawStage(studio: Studio, st: Stage, rect: Area = studio.main, keep = false): void {
  // Goes from a stage to its drawer. Drawers call it again for a picture within a picture, with
  // another stage or a smaller area. A kind without a drawer gives black.
  const drawer = DRAWERS[st.kind];
  if (drawer) drawer(studio, st, rect, keep);
  else ground(studio, [0, 0, 0], rect);
}

// ── What happens to a finished picture ──

/** The new picture comes as a card over the old one, which has stopped. */
function drawTiltIn(studio: Studio, { tiltIn = 1, ...st }: Stage) {
  const { frame, main, a, r } = studio;
  // The new picture is drawn and grabbed first, because the old one is then drawn over the same
  // area. The card is laid on last.
  drawStage(studio, st);
  r.grab(a, main.x, main.y, main.w, main.h);
  drawStage(studio, stage(83.98));
  const k = ease(tiltIn);
  const s = lerp(0.62, 1, k);
  frame.overlay();
  // It grows from 0.62 to full size while its tilt of -0.35 goes to 0, so at the end it covers the
  // old picture exactly. The height is negative because a grabbed picture has its first row at the
  // bottom.
  const place = M4.chain(
    M4.translate(TW * lerp(0.62, 0.5, k), TH * lerp(0.4, 0.5, k), 0),
    M4.rotZ(lerp(-0.35, 0, k)),
    M4.scale(TW * s, -TH * s, 1),
    M4.translate(-0.5, -0.5, 0),
  );
  r.draw(frame.square, place, { texture: a });
}

/** A fifth of the points, drawn large again: out of focus. */
function postBlurry(studio: Studio) {
  const { frame, main, a, b, r } = studio;
  // At 1000 by 750 points the small picture is 200 by 150. At least 2 points remain each way, so a
  // tiny frame still gives a texture.
  const small = { ...main, w: Math.max(2, Math.round(main.w / 5)), h: Math.max(2, Math.round(main.h / 5)) };
  r.grab(a, main.x, main.y, main.w, main.h);
  frame.overlay(TW, TH, small);
  // The picture is laid in at 1.3 times its size and centred, so the edges fall outside and the
  // blurred view is also slightly closer.
  frame.rect(-0.15 * TW, -0.15 * TH, 1.3 * TW, 1.3 * TH, { texture: a });
  r.grab(b, small.x, small.y, small.w, small.h);
  frame.overlay();
  frame.rect(0, 0, TW, TH, { texture: b });
}

function drawSplit(studio: Studio, t: number, k: number) {
  const { frame, main, a, splitBuilder, splitMesh, r } = studio;
  // The answering side is drawn into the main area and grabbed, and the caller then draws the
  // ordinary stage over it. The returned function lays the grabbed part on top, cut to shape.
  // Until it runs, `a` must not be grabbed into again.
  drawStage(studio, answeringStage(t));
  r.grab(a, main.x, main.y, main.w, main.h);
  return () => {
    frame.overlay(1, 1);
    // The cut changes with `k`, so its shape is made anew for each picture, in the same builder
    // and the same mesh.
    r.draw(r.mesh(splitShape(splitBuilder.clear(), k), splitMesh), null, { texture: a });
  };
}

function fillScreen(studio: Studio, st: Stage) {
  const { frame, screenTex } = studio;
  const kind = st.screen?.kind;
  if (!kind || kind === 'shatter') return;
  const caller = callerStage(kind, st);
  if (caller) frame.feed(screenTex, 0.42, (area) => drawStage(studio, caller, area), 1);
  else {
    // A microphone that hears its own loudspeaker, for the eye: the room in the room in the room.
    const { screen: _, ...plain } = st;
    // The room is first drawn without its screen. The second round draws it with one, and finds
    // the first round's result in the texture: a room inside a room, before render adds the
    // outermost.
    frame.feed(screenTex, 0.42, (area) => drawStage(studio, plain, area), 1);
    frame.feed(screenTex, 0.42, (area) => drawStage(studio, st, area), 1);
  }
}

function drawFlare(studio: Studio, t: number) {
  const { frame, T } = studio;
  frame.overlay();
  for (let at = 0; at < 6; at++) {
    // The spots lie on one line through the middle of the picture. The factor runs from 0.9 down
    // to -0.8, so the later ones stand on the opposite side and move against the first.
    const far = 0.9 - at * 0.34;
    const [x, y] = [TW / 2 + far * 250 * Math.sin(t * 2.3), TH / 2 + far * 170 * Math.cos(t * 1.7)];
    const size = [210, 40, 70, 26, 96, 50][at]!;
    const tint = [
      [1, 0.8, 0.6],
      [0.5, 0.8, 1],
      [1, 0.5, 0.7],
      [0.6, 1, 0.7],
      [0.5, 0.5, 1],
      [1, 0.9, 0.5],
    ][at]!;
    frame.rect(x - size / 2, y - size / 2, size, size, {
      texture: T.get('glow'),
      additive: true,
      tint,
      alpha: 0.5,
    });
  }
}

/**
 * The type demands a drawer for each kind of stage. Those for `bobs`, `actor` and `yukl` take no
 * area and draw into the main one, so they don't fit a smaller inset.
 */
const DRAWERS: Readonly<Record<Stage['kind'], (studio: Studio, st: Stage, rect: Area, keep: boolean) => void>> = {
  office: drawOfficeScene,
  kras: drawKrasScene,
  diner: drawDinerScene,
  truck: drawTruckScene,
  hut: drawHutScene,
  studio: drawStudioScene,
  sky: drawSky,
  radar: drawRadarRoom,
  title: drawTitle,
  rzhu: drawRzhu,
  bobs: drawBobs,
  actor: drawActor,
  yukl: drawYuklScene,
};

export const film: SpokenFilm = {
  duration: DURATION,
  aspect: 4 / 3,
  lines,
  create(r) {
    const studio = furnish(r) as Studio;
    const { frame, main, T, a, fishMesh } = studio;
    return {
      warm: () => prepare(studio),
      render(time) {
        // If nobody has stepped through `warm` to the end, everything is built here in one go, and
        // the first picture waits for it.
        if (!studio.isReady) for (const _ of prepare(studio));
        const st = stage(time);
        frame.clear();
        // The radar's screen is a picture of its own and has to be in its texture before the room
        // around it is drawn.
        fillScreen(studio, st);
        const split = st.split ? drawSplit(studio, st.t, st.split) : undefined;
        if (st.tiltIn !== undefined && st.tiltIn < 1) drawTiltIn(studio, st);
        else drawStage(studio, st);
        split?.();
        // The finished picture, split included, is grabbed and drawn again on a bulging mesh.
        if (st.camera?.fish) {
          r.grab(a, main.x, main.y, main.w, main.h);
          frame.overlay(1, 1);
          r.draw(fishMesh, null, { texture: a });
        }
        // The blur comes before the flare, the titles and the logo, so these stay sharp.
        if (st.blurry) postBlurry(studio);
        if (st.flare) drawFlare(studio, st.t);
        // Four kinds are made of cards themselves, so they get no title, glasses or logo on top.
        const isPicture = st.kind !== 'title' && st.kind !== 'bobs' && st.kind !== 'yukl' && st.kind !== 'rzhu';
        if (isPicture) {
          frame.overlay();
          if (st.title) card(studio, st.title, 1, undefined, undefined, { blend: true, alpha: st.alpha ?? 1 });
          if (st.glasses) frame.rect(0, 0, TW, TH, { texture: T.get('rims'), blend: true });
          const logo = st.camera?.mirror ? 'logoMirrored' : 'logo';
          // In a mirrored picture the logo is mirrored too and changes sides. It is 80 wide and
          // keeps 18 from the edge in both cases.
          frame.rect(st.camera?.mirror ? 18 : TW - 98, 16, 80, 40, { texture: T.get(logo), blend: true, alpha: 0.55 });
        }
        // Fully dark at 0 and clear from 0.3, then dark again over the last 0.6 seconds. The
        // larger of the two values counts.
        const fade = Math.max(1 - rise(time, 0, 0.3), rise(time, DURATION - 0.6, DURATION));
        return { polys: frame.polys, shot: { scene: st.kind, cam: String(st.screen?.kind ?? '') }, fade };
      },
    };
  },
};
