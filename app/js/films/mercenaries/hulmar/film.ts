/*
 * Draws the film, one frame for each time it is asked for. Everything is built once into a studio,
 * which all the drawing functions share; a frame then starts with stage(t), which says what is to
 * be seen, and render picks one way to show it: the form, a card, the flash, the line-up or an
 * ordinary scene with its overlay. An ordinary scene goes from set to people to fire and smoke,
 * with the blurs in between, so the order of the calls in draw decides what is blurred.
 */
import { linesOf, mouthOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import { KeyedPicture } from '#kits/films/textures.ts';
import { bicycle } from '#kits/films/things/vehicles.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { warmHands } from '../kit/body.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import type { LineupStage } from '../kit/lineup.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { Scene } from '../kit/scene.ts';
import { FilmArt, formKey, formPainter } from './art.ts';
import { bicycleAt, crowdPlaces, fireFrom, flashAt, muzzleOf, planeAt, seatInTurnips } from './outside.ts';
import { duration, speech } from './script.ts';
import {
  buildFigure,
  buildFortress,
  buildPicket,
  buildSets,
  buildTelevision,
  buildTurnips,
  fanPlace,
  onDesk,
  shafts,
} from './sets.ts';
import { type HulmarStage, stage, tvPlace } from './stage.ts';

const turnipPlace = (at: V): Matrix => M4.translate(...at);

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const scene = new Scene(r, FilmArt);
  const { fx, T, lineUp } = scene;
  const { ov, quad } = fx;
  const { HP, MP } = lineUp;
  const sets = buildSets(r);
  const effects = new Effects(r);
  const form = new KeyedPicture(r, 960, 540);
  const picket = r.build(buildPicket);
  const turnips = r.build((b) => buildTurnips(b));
  const fortress = r.build(buildFortress);
  const figure = r.build(buildFigure);
  const tv = r.build(buildTelevision);
  const bike = r.build((b) => bicycle(b, { colour: 0x2f6fa0 }));
  // Its length runs along z with the tail at -1.9, so the nose is at +z; planeAt turns it on that
  // understanding.
  const plane = r.build((b) => {
    b.ellipsoid(0.5, 0.55, 2.2, 12, 8, 0xe8e4d8);
    b.at(0, 0.1, 0.4, () => b.box(7, 0.12, 1, 0xd8453a));
    b.at(0, 0.5, -1.9, () => b.box(2.2, 0.08, 0.6, 0xd8453a));
    b.at(0, 0.9, -1.9, () => b.box(0.08, 1, 0.7, 0xd8453a));
  });
  // Two lists of copies, filled anew in each frame that shows them. Whoever uses them must clear
  // them first.
  const fence = r.copies();
  const crowd = r.copies();
  return {
    r,
    scene,
    fx,
    T,
    lineUp,
    ov,
    quad,
    HP,
    MP,
    sets,
    effects,
    form,
    picket,
    turnips,
    fortress,
    figure,
    tv,
    bike,
    plane,
    fence,
    crowd,
  };
}
/**
 * Taken from what furnish returns, so a thing added there is at once known to all the drawing
 * functions.
 */
type Studio = ReturnType<typeof furnish>;

// ── People and things ──

function drawHim(studio: Studio, { hulmar, face = {} }: HulmarStage): void {
  const { fx, HP, MP } = studio;
  if (!hulmar) return;
  // Outside, the hands have been placed from this same gun.M, so the gun must be drawn with it
  // unchanged, or he would hold the air beside it.
  const { m, hands, gun } = hulmar;
  VossikHulmar.draw(fx, HP, { m, hands, face });
  if (gun) HulmarProps.drawGun(fx, MP, gun.M, gun.spin);
}

/**
 * Draws all pickets in one call from a single mesh. Without the clearing, those of earlier frames
 * would pile up. The triangles are added to the count by hand: a mesh of 300 vertices in 33 places
 * makes 3300.
 */
function drawFence(studio: Studio, { fence: places }: HulmarStage): void {
  const { fx, picket, fence, r } = studio;
  if (!places) return;
  fence.clear();
  for (const place of places) fence.add(place);
  r.drawMany(picket, fence, { spec: [0.1, 8] });
  fx.polys += (picket.count / 3) * places.length;
}

function drawLegend(studio: Studio, t: number): void {
  const { fx, fortress, figure, plane, crowd, r } = studio;
  fx.draw(fortress, null, { spec: [0.1, 8] });
  fx.draw(plane, planeAt(t), { spec: [0.4, 20] });
  crowd.clear();
  // Each jumps and turns by its own phase. The negative half of the sine is cut off, so they stand
  // on the ground half of the time and rise 0.16 at most. The half turn makes them face the house,
  // towards -z. The phase also gives the shade of blue, from 0.85 to 1.15 of the base colour.
  for (const { x, z, size, phase } of crowdPlaces) {
    const jump = Math.max(0, Math.sin(t * 6 + phase)) * 0.16;
    const place = M4.chain(M4.translate(x, jump, z), M4.rotY(Math.PI + 0.2 * Math.sin(t * 3 + phase)), M4.scale(size));
    const tone = 0.85 + 0.3 * (phase / 6.28);
    crowd.add(place, [0.27 * tone, 0.5 * tone, 0.82 * tone]);
  }
  r.drawMany(figure, crowd, {});
  fx.polys += (figure.count / 3) * crowdPlaces.length;
}

// ── Sets ──

function drawSet(studio: Studio, st: HulmarStage): void {
  const { fx, T, sets, turnips } = studio;
  const { t, set } = st;
  // Indoors nothing of the desert is needed, so this branch draws the room, the fan and the
  // television and leaves.
  if (set === 'warehouse') {
    sets.warehouse.draw(fx, T, null, { tint: [0.66, 0.62, 0.66] });
    fx.draw(sets.fan, fanPlace(t), { texture: T('fan'), blend: true, rim: 0 });
    drawTelevision(studio, st);
    return;
  }
  // The sky moves along with the camera's eye, so one can't come nearer to it, and it is kept out
  // of the fog.
  fx.draw(sets.heaven, M4.translate(...(fx.cam.eye as V)), { glows: true, noFog: true });
  sets.desert.draw(fx, T);
  if (!st.legend) sets.rocks.draw(fx, T);
  if (st.porch) sets.porch.draw(fx, T);
  // With the porch in the picture the bed lies under the place where he will land; otherwise it
  // has a fixed place of its own.
  if (st.turnips)
    fx.draw(turnips, turnipPlace(st.porch ? [seatInTurnips[0], 0, seatInTurnips[2] - 0.2] : [1.7, 0, -1.35]));
  drawFence(studio, st);
  if (st.legend) drawLegend(studio, t);
}

function drawTelevision(studio: Studio, { t }: HulmarStage): void {
  const { fx, T, quad, tv } = studio;
  fx.draw(tv, tvPlace(), { spec: [0.3, 14] });
  const isOn = t > 59 && t < 71.7;
  if (!isOn) return;
  // Chained to the set's own matrix, so the picture moves with the box if tvPlace changes. The
  // 0.211 is half the screen's width of 0.422.
  const screen = M4.chain(tvPlace(), M4.translate(-0.0558 - 0.211, 0.0707, 0.1862), M4.scale(0.422, 0.349, 1));
  fx.draw(quad, screen, { texture: T('turnips'), glows: true });
  // Snow covers the picture when it is switched on and clears within 0.4 s; at 59.2 s it is half
  // transparent. The shift of 0.001 keeps the two surfaces from lying in one plane and fighting
  // over depth.
  const rolls = Math.max(0, 1 - (t - 59) * 2.5);
  if (rolls > 0) fx.draw(quad, M4.mul(M4.translate(0, 0, 0.001), screen), snowNow(studio, t, rolls));
}

function snowNow(studio: Studio, t: number, alpha: number) {
  const { T } = studio;
  // Twenty jumps a second instead of a smooth scroll, which would look like a sliding sheet. Frame
  // 3 shifts the noise by 0.11 and 0.83. The television and the full-screen tape effect share it.
  const frame = Math.floor(t * 20);
  const uvScroll = [(frame * 0.37) % 1, (frame * 0.61) % 1];
  return { texture: T('snow'), uvScroll, glows: true, blend: true, alpha, noFog: true };
}

function drawShafts(studio: Studio, t: number): void {
  const { scene } = studio;
  // The third shaft swings between 0.55 and 1 of its strength; the others barely breathe, between
  // 0.88 and 1, each shifted by its index so that they don't pulse together.
  shafts.forEach(([a, b, width, alpha], at) => {
    // The third one comes through the fan.
    const flicker = at === 2 ? 0.55 + 0.45 * Math.abs(Math.sin(t * 1.7 * 1.5)) : 0.94 + 0.06 * Math.sin(t * 0.7 + at);
    scene.shaft(a, b, width, alpha * flicker);
  });
}

/** Her lamp, and in the dark behind it a pair of glasses. */
function drawOffice(studio: Studio, { t, camera }: HulmarStage): void {
  const { scene, fx, T, quad } = studio;
  scene.glow(onDesk(-0.36, 0.39, -0.07), 1.5, [1, 0.72, 0.36], 0.4);
  if (camera.eye[2] > 0) return; // Else the camera is where she sits.
  const glint = { texture: T('puff'), additive: true, glows: true, noFog: true, tint: [1, 0.86, 0.6], alpha: 0.85 };
  // The glasses sink by up to 0.012 as her mouth opens, so that the two glints move with her
  // speech.
  const nod = 0.012 * mouthOf(speech, 'office', t).open;
  for (const side of [-1, 1]) {
    const lens = onDesk(0.1 + side * 0.036, 0.42 - nod, 0.62);
    fx.draw(quad, fx.billboard(lens, [0.062, 0.05]), glint);
  }
}

// ── Fire ──

function drawFire(studio: Studio, st: HulmarStage): void {
  const { scene, effects } = studio;
  const { hulmar, t, camera } = st;
  if (!hulmar?.gun?.fire) return;
  const { muzzle, axis } = muzzleOf(hulmar);
  scene.fire(muzzle, axis, t);
  effects.begin(camera, t);
  // Fourteen bursts, 0.17 s apart, the last at about 68.88 s, just before flashAt. Each keeps its
  // own start and seed, so its pieces can be followed from the time alone: at 67.1 s three bursts
  // are in the air.
  for (let at = 0; at < 14; at++) {
    const from = fireFrom + at * 0.17;
    if (t >= from)
      effects.debris(V3.add(hulmar.m.pts.chest, [-0.5, -0.25, 0.35]), from, {
        count: 2,
        speed: 2.6,
        size: 0.035,
        seed: at,
        colours: [[0.85, 0.62, 0.24]],
      });
  }
  effects.smoke(V3.add(muzzle, [0, 0.1, 0]), 0.35, { dense: 0.3, height: 2.2, puffs: 7, colour: [0.7, 0.66, 0.6] });
  effects.draw();
}

function drawSmoke(studio: Studio, { t, camera, hulmar }: HulmarStage): void {
  const { effects } = studio;
  // Smoke belongs to the time from the flash on, and only while he has the gun. The dust lies at z
  // = -2.9, between the fence at -2.45 and the seat at -3.25.
  if (!hulmar?.gun || t < flashAt) return;
  effects.begin(camera, t);
  effects.smoke(muzzleOf(hulmar).muzzle, 0.22, { dense: 0.28, height: 3.4, puffs: 9, colour: [0.7, 0.66, 0.62] });
  effects.dust([0, 0.2, -2.9], 68.7, 0.6);
  effects.draw();
}

// ── A frame ──

function draw(studio: Studio, st: HulmarStage): void {
  const { scene, fx, MP, bike } = studio;
  const { env, camera, set, actors = [], blur, ball, t } = st;
  fx.begin(env, camera);
  drawSet(studio, st);
  const isOutside = set !== 'warehouse';
  // This condition and the later one for the actors exclude each other outside, so they are drawn
  // exactly once. In the battle they come before the blur and go soft with the background; in the
  // other scenes they come after it and stay sharp.
  if (isOutside && set === 'battle' && !st.turnips) scene.actors(actors);
  const isBehind = st.blurSplit === 'hulmar';
  if (isBehind) drawHim(studio, st);
  if (blur) fx.blurBack(blur);
  if (st.legend && actors.length > 0) {
    // The rider's pose starts from the same bicycleAt, so he stays in the saddle. The quarter turn
    // points the bicycle towards -x, the way he rides.
    const place = M4.chain(M4.translate(...bicycleAt(t)), M4.rotY(-Math.PI / 2));
    fx.draw(bike, place, { spec: [0.5, 20] });
  }
  if (ball) fx.draw(MP.round, M4.translate(...ball), { spec: [0.9, 26], rim: 0.6 });
  if (!isBehind) drawHim(studio, st);
  if (isOutside && !(set === 'battle' && !st.turnips)) scene.actors(actors);
  drawFire(studio, st);
  drawSmoke(studio, st);
  if (st.shafts) {
    drawShafts(studio, t);
    drawOffice(studio, st);
  }
  if (st.motionBlur) fx.blurBack(st.motionBlur);
  if (isOutside) fx.glow(0.16);
}

function over(studio: Studio, st: HulmarStage): void {
  const { scene, ov } = studio;
  scene.layers(st);
  // Below a hundredth the snow couldn't be seen, so the pass over the whole screen is spared.
  if (!st.tape || st.tape < 0.01) return;
  ov.begin();
  ov.rect(0, 0, 960, 540, snowNow(studio, st.t, clamp(st.tape)));
}

function flash(studio: Studio, st: HulmarStage): void {
  const { T, ov } = studio;
  draw(studio, st);
  // Falls from 1 to 0 in a quarter of a second. The pale sheet over the battle thins from 0.95 to
  // 0.55 and then stays; at u = 0.18 it is at about 0.66. A stage of this kind must therefore
  // bring its `u`.
  const k = 1 - clamp(st.u! / 0.25);
  ov.begin();
  ov.rect(0, 0, 960, 540, { flat: [1, 0.96, 0.75, 0.55 + 0.4 * k], blend: true });
  ov.rect(-200, -330, 1000, 1000, { texture: T('flash'), additive: true, alpha: 0.9 });
}

function render(studio: Studio, t: number) {
  const { scene, fx, T, lineUp, form } = studio;
  const st = stage(t);
  if (st.form) {
    const { zoom, stamp } = st.form;
    // A stamp shakes the table.
    const blow = stamp === 1 ? Math.max(0, 1 - (t - 1.35) * 7) : stamp === 2 ? Math.max(0, 1 - (t - 87.75) * 7) : 0;
    // The shake enlarges the sheet by at most 0.03 and is over after a seventh of a second; 0.07 s
    // after the blow it is still about 0.015. The clamp holds it at full strength should the stamp
    // be there slightly early.
    scene.card(form.show(formKey(t, stamp), formPainter(t, stamp)), zoom + 0.03 * clamp(blow));
  } else if (st.kind === 'card') scene.card(T(st.cards![0]!.tex), st.cards![0]!.zoom ?? 1);
  else if (st.kind === 'flash') flash(studio, st);
  else if (st.set === 'lineup') lineUp.draw(st as unknown as LineupStage);
  else {
    draw(studio, st);
    over(studio, st);
  }
  // The larger of two ramps: out of the dark in the first half second, and back into it from 91.2
  // to 91.9 s. Between them both are negative and the result has no `fade` at all.
  const fade = Math.max(1 - t / 0.5, (t - 91.2) / 0.7);
  return { polys: Math.round(fx.polys), shot: st.shot, ...(fade > 0 && { fade: clamp(fade) }) };
}

/**
 * A generator, so that the caller can pause between the pieces of work; the numbers yielded rise
 * with the share that is done.
 */
function* warm(studio: Studio) {
  const { scene, T, lineUp, HP } = studio;
  warmHands(VossikHulmar, HP);
  yield 0.3;
  lineUp.warm();
  yield 0.6;
  // Sample times from different scenes; 15 and 16.5 lie before and after the kick. Actors who
  // appear at none of these times are not warmed here.
  for (const t of [15, 16.5, 31, 51.5, 67, 70.5]) scene.warmActors(stage(t).actors);
  yield 0.8;
  for (const key of [
    'planks',
    'wall',
    'wood',
    'fan',
    'sign',
    'cardboard',
    'boxFront',
    'shaft',
    'flash',
    'glow',
    'turnips',
    'snow',
    'ostler',
  ])
    T(key);
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  // Each call furnishes a studio of its own, bound to the given renderer. Warming may be left out:
  // render works without it, as the test does.
  create(r) {
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
