/*
 * Turns a moment of the film into a drawn frame. For each time, stage describes the shot, and
 * render sends that description down one of four paths: plain black, flat cards, the line-up or
 * the full world. They share one studio of meshes, pictures and helpers, built once when the film
 * is created. The world path depends on its order, because blurs and full-screen fills act on
 * whatever has been drawn before them. Warming walks through the same parts and cuts beforehand,
 * so that less has to be made during playback.
 */
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { recoloured, warmHands } from '../kit/body.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { FarselProps } from '../kit/farsel-props.ts';
import { Guests } from '../kit/guests.ts';
import { VossikFarsel } from '../kit/heroes/farsel.ts';
import { tarqColours, VossikHulmar } from '../kit/heroes/hulmar.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { nowhere, Scene } from '../kit/scene.ts';
import { body, cam } from '../kit/stage.ts';
import type { HeroOptions } from '../kit/types.ts';
import { HX, headPos, hulmarFace, hulmarState } from './acting.ts';
import { FarselArt } from './art.ts';
import { ENV, type Light } from './light.ts';
import { duration, speech } from './script.ts';
import { FarselSets, type SetOptions } from './sets.ts';
import type { Cord, Thing } from './shot.ts';
import { cutTimes, type FarselStage, stage } from './stage.ts';

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const scene = new Scene(r, FarselArt);
  const { fx, T } = scene;
  const { ov, quad } = fx;
  const him = VossikFarsel.build(r);
  const P = FarselProps.build(r);
  const W = FarselSets.build(r);
  const effects = new Effects(r);
  const guests = new Guests(fx, scene.cast);
  const photo: Texture = r.frameTexture();
  // Both sides of the office's sign.
  const sign = r.build((b) => b.box(0.92, 0.4, 0.05, 0xffffff));
  const sandwich = r.build((b) => {
    const layers = [0xe0b070, 0x78a848, 0xd86a50, 0xf0d060, 0xe8bc80];
    // The remainder is 0 only for layers 0 and 4, so the two outer slices are slightly smaller and
    // the filling sticks out. Layers are 0.014 thick but 0.015 apart, which keeps their faces from
    // coinciding.
    for (const [at, colour] of layers.entries())
      b.at(0, -0.03 + at * 0.015, 0, () => b.box(at % 4 ? 0.15 : 0.14, 0.014, at % 4 ? 0.13 : 0.12, colour));
  });
  return {
    r,
    scene,
    fx,
    T,
    ov,
    quad,
    him,
    P,
    W,
    effects,
    guests,
    photo,
    sign,
    sandwich,
    blue: undefined as ReturnType<typeof VossikHulmar.build> | undefined,
  };
}
type Studio = ReturnType<typeof furnish>;

function tarqHulmar(studio: Studio) {
  const { r } = studio;
  // Made on the first call and kept in the studio, so later frames reuse the same meshes. Warming
  // calls this early to keep the work out of the first shot that needs him.
  studio.blue ??= recoloured(VossikHulmar, r, tarqColours);
  return studio.blue;
}

const lineupParts = (studio: Studio) => studio.scene.lineUp;

// ── People ──

function drawFarsel(studio: Studio, st: FarselStage, extra: HeroOptions = {}): void {
  const { fx, T, him, P } = studio;
  const { farsel } = st;
  if (!farsel) return;
  // Later spreads win: the shot's options may replace the patch, and the caller's extras replace
  // both. The mirror pass relies on this to impose its own transform.
  const opts = { patch: T('patch'), ...farsel.opts, ...extra };
  VossikFarsel.draw(fx, him, { m: farsel.m, face: st.face ?? {}, hands: farsel.hands, opts });
  // Whatever he holds gets the same extra transform as his body; without it, the reflection's
  // rifle or handset would stay on the near side of the glass.
  const common = opts.pre ? { pre: opts.pre } : {};
  if (farsel.rifle) FarselProps.drawRifle(fx, P, farsel.rifle, farsel.bolt, common);
  if (farsel.kukri) FarselProps.drawKukri(fx, P, farsel.kukri, farsel.bloody, common);
  if (farsel.handset) fx.draw(P.handset, farsel.handset, { ...FarselProps.PLASTIC, ...common });
}

function drawHulmar(studio: Studio, st: FarselStage): void {
  const { fx } = studio;
  const { hulmar } = st;
  if (!hulmar) return;
  // The line-up uses its own set of parts, while other shots use the recoloured one. The gun below
  // comes from the line-up's parts in both cases.
  const parts = st.kind === 'lineup' ? lineupParts(studio).HP : tarqHulmar(studio);
  VossikHulmar.draw(fx, parts, { m: hulmar.m, hands: hulmar.hands, face: st.hulmarFace ?? {} });
  if (hulmar.gun) HulmarProps.drawGun(fx, lineupParts(studio).MP, hulmar.gun.M, hulmar.gun.spin);
}

/** He laughs on the wall, in time with what one hears. */
function hulmarPhoto(studio: Studio, t: number): void {
  const { fx, photo, r } = studio;
  const stands = body({ p: [0, 1.02, 0], sp: [-0.05, 0, 0], nk: [-0.12, 0.08, 0.04] });
  const pose = { ...stands, fLw: [0.22, 0.075, 0.05], fRw: [-0.22, 0.075, 0.05] };
  const { m, hands } = hulmarState(pose);
  const h = headPos({ m });
  // The picture is a square of 45% of the canvas height, so 1080 rows give 486. It is drawn into a
  // corner of the frame and then copied to the texture, which is why this must run before the
  // frame's real passes.
  const size = Math.round(r.canvas.height * 0.45);
  const area = { x: 0, y: 0, w: size, h: size };
  const shown = cam(V3.add(h, [0.06, 0, 0.66]), V3.add(h, [0, -0.05, 0]), 34);
  fx.begin({ ...ENV.phone, clear: [0.42, 0.5, 0.56] }, { ...shown, near: 0.05, far: 60 }, area);
  VossikHulmar.draw(fx, tarqHulmar(studio), { m, hands, face: hulmarFace(t, HX.laugh) });
  r.grab(photo, area.x, area.y, area.w, area.h);
}

// ── Things ──

function drawProp(studio: Studio, prop: Thing | Cord): void {
  const { scene, fx, T, him, P, W, sign } = studio;
  switch (prop.kind) {
    case 'cord':
      FarselProps.drawCord(fx, P, prop.pts, prop.curl, prop.thick);
      break;
    case 'van':
      scene.shadow(M4.point(prop.M, [0, 0, 0]), 4.6);
      W.van.draw(fx, T, prop.M, { spec: [0.25, 16] });
      break;
    case 'bobble':
      FarselProps.drawBobble(fx, P, prop.M, prop.nod, T);
      break;
    case 'hand': {
      const look = { spec: [0.12, 12], rim: 0.25 };
      fx.draw(VossikFarsel.handMesh(him, prop.side, prop.pose), prop.M, look);
      // No body is solved for a lone hand, so the forearm is placed from the hand's own matrix,
      // shifted by the forearm's length.
      fx.draw(him.bones.get(`fore${prop.side}`)!, M4.mul(prop.M, M4.translate(0, VossikFarsel.D.fore, 0)), look);
      break;
    }
    case 'phoneBox':
      FarselProps.drawPhoneBox(fx, P, prop.M, prop.tint, T);
      break;
    case 'jar':
      FarselProps.drawJar(fx, P, prop.M, prop.fill);
      break;
    case 'mug':
      FarselProps.drawMug(fx, P, prop.M, T);
      break;
    case 'clock':
      FarselProps.drawClock(fx, P, prop.M, prop, T);
      break;
    case 'sign':
      fx.draw(sign, prop.M, { texture: T(prop.lunch ? 'signLunch' : 'signOpen'), rim: 0.1 });
      break;
    default:
      // Every kind without a case of its own is looked up by name among the prop meshes and drawn
      // as metal. A new kind that needs another material or extra values needs its own case.
      fx.draw(P[prop.kind], prop.M, FarselProps.METAL);
  }
}

// ── Light and blood ──

function drawShafts(studio: Studio, { shafts = [] }: FarselStage): void {
  const { fx, T, quad } = studio;
  for (const { p, dir, w, h, len } of shafts) {
    // Starting again from the same seed for each shaft on each frame keeps the streaks still
    // instead of flickering. Adding or reordering calls to g changes where they all fall.
    const g = rand(5);
    for (let streak = 0; streak < 5; streak++) {
      const up = (g() - 0.5) * h;
      const from = V3.add(p as V, [0, up, (g() - 0.5) * w]);
      const to = V3.add(from, V3.mul(V3.norm(dir as V), len));
      fx.draw(quad, fx.streak(from, to, 0.35 + 0.3 * g()), {
        texture: T('glow'),
        additive: true,
        glows: true,
        noFog: true,
        alpha: 0.12,
        tint: [1, 0.8, 0.55],
      });
    }
  }
}

function drawEffects(studio: Studio, st: FarselStage): void {
  const { fx, T, quad, effects } = studio;
  const { blood = [], dust = [] } = st.fx ?? {};
  for (const { p, u } of blood) {
    // The fixed seed gives each drop the same angle and reach on every frame, so only u moves it.
    const g = rand(61);
    for (let drop = 0; drop < 14; drop++) {
      // Drops spread with the square root of u, fast at first: at u = 0.25 they are already
      // halfway out.
      const [a, far] = [2 * Math.PI * g(), 0.5 * g() * Math.sqrt(u)];
      // The height term rises very slightly, peaking at u = 0.1, and then falls to -0.4 at u = 1.
      const at = V3.add(p as V, [Math.cos(a) * far, Math.sin(a) * far + 0.1 * u - 0.5 * u * u, 0.2]);
      const look = { texture: T('puff'), blend: true, glows: true, tint: [0.62, 0.07, 0.05], alpha: 0.9 * (1 - u) };
      fx.draw(quad, fx.billboard(at, 0.05 + 0.14 * g() * (1 - 0.5 * u)), look);
    }
  }
  if (dust.length === 0) return;
  effects.begin(fx.cam, st.t);
  for (const [at, since] of dust) effects.dust(at, since, 0.9, [0.82, 0.66, 0.5]);
  effects.draw();
}

// ── Passes ──

function mirrorPass(studio: Studio, st: FarselStage, light: Light): void {
  const { fx, T, W } = studio;
  // The room behind the glass is this one, seen from behind itself.
  const pre = M4.scale(1, 1, -1);
  // The lights must be mirrored along with the geometry, so z changes sign in the key's direction
  // and in each point's position. Otherwise the reflected room would be lit from the wrong side.
  // The light used here must have a key.
  const dir = light.key!.dir as V;
  const points = light.points?.map((point) => ({ ...point, pos: [point.pos[0]!, point.pos[1]!, -point.pos[2]!] }));
  const behind = { ...light, key: { ...light.key!, dir: [dir[0], dir[1], -dir[2]] }, ...(points && { points }) };
  fx.begin(behind, st.camera!);
  W.roomBack.draw(fx, T, null, { pre });
  W.rack.draw(fx, T, null, { pre });
  drawFarsel(studio, st, { pre });
  // Goes back to the true light for the room itself. The caller does not begin again after a
  // mirror pass, so leaving this out would light the real room with the reversed lights.
  fx.begin(light, st.camera!, null, true);
}

function drawOthers(studio: Studio, st: FarselStage): void {
  const { scene, fx, guests, sandwich } = studio;
  scene.actors(st.actors);
  for (const { cls, team, pose, face, item, eats } of st.others ?? []) {
    const m = guests.solve(cls, pose);
    // The hall's shadows are laid 0.2 lower than those of the other sets.
    scene.shadow(m.pts.pelvis, 0.8, st.set === 'hall' ? -0.2 : 0);
    const hands = item ? { R: { pose: 'grip', M: null } } : {};
    guests.draw({ cls, team, pose, m, face, hands });
    // Both the sandwich and the item hang off the solved right hand, so they follow it through any
    // pose.
    if (eats) fx.draw(sandwich, M4.chain(m.handR, M4.translate(0, -0.13, 0.05)), {});
    if (item) {
      const held = M4.chain(m.handR, M4.rotY(Math.PI / 2), M4.translate(0, -0.085, 0.03), M4.rotZ(Math.PI / 2));
      fx.draw(GlimmetCast.gunMesh(scene.cast, item), held, { spec: [0.6, 30] });
    }
  }
}

function world(studio: Studio, st: FarselStage): void {
  const { scene, fx, T, W, photo } = studio;
  const light: Light = ENV[st.env ?? 'road'];
  // The type leaves camera and set optional, but a shot that takes this path must have both.
  const { camera, set } = st as {
    camera: NonNullable<FarselStage['camera']>;
    set: NonNullable<FarselStage['set']>;
  };
  // The eye, sky and scroll come after the shot's own options and so override them. Scroll is
  // compared with undefined because 0 is a real position and has to be passed on.
  const options: SetOptions = {
    ...st.setOpts,
    eye: camera.eye,
    ...(light.sky && { sky: light.sky }),
    ...(st.scroll !== undefined && { scroll: st.scroll }),
  };
  // The mirror and the photos are prepared only when Farsel is in the room. The photo comes first,
  // as it uses the frame as scratch space.
  const seesWall = set === 'room' && st.farsel;
  if (seesWall) {
    hulmarPhoto(studio, st.t);
    mirrorPass(studio, st, light);
  } else fx.begin(light, camera);
  // The view outside is drawn and blurred before the vehicle's interior, so the interior stays
  // sharp.
  if (set === 'dash' || set === 'cab') {
    FarselSets.drawOutside(fx, W, T, options);
    fx.blurBack(st.outsideBlur ?? 0);
  }
  FarselSets.draw(fx, W, set, T, options);
  if (seesWall) {
    FarselSets.drawPhotos(fx, W, T, photo);
    // The glass is added on top of the reflection already in the frame, brightening it instead of
    // covering it.
    fx.draw(W.glass, null, { texture: T('mirror'), additive: true, glows: true, alpha: 0.55 });
  }
  // This blur reaches only the set, since the people and things drawn afterwards stay in focus.
  // The blur in finish, by contrast, takes in everything.
  if (st.blur) fx.blurBack(st.blur);
  drawOthers(studio, st);
  drawHulmar(studio, st);
  if (st.farsel && (set === 'phone' || set === 'hut')) scene.shadow(st.farsel.m.pts.pelvis, 1);
  drawFarsel(studio, st);
  for (const prop of st.props ?? []) drawProp(studio, prop);
  drawShafts(studio, st);
  drawEffects(studio, st);
  finish(studio, st);
}

function finish(studio: Studio, st: FarselStage): void {
  const { fx, T, ov } = studio;
  const { blurAll, scope, tintAll, white = 0, fade = 0, dark = 0 } = st;
  if (blurAll) fx.blurBack(blurAll);
  // Nothing is laid over the picture in a plain shot, so the overlay is not even started.
  if (!scope && !tintAll && !white && !fade && !dark) return;
  ov.begin();
  if (scope) ov.rect(0, 0, 960, 540, { texture: T('scope'), blend: true });
  const fill = (colour: readonly number[]) => ov.rect(0, 0, 960, 540, { flat: colour, blend: true });
  // A tint may arrive with an opacity of 0, as it can at the end of a fade, and is then skipped.
  if (tintAll && tintAll[3] > 0) fill(tintAll);
  if (white > 0) fill([1, 0.97, 0.9, clamp(white)]);
  // The stronger of the two is used, not both in turn: at 0.5 each the picture is half dark,
  // whereas two fills would leave only a quarter of its light.
  const black = Math.max(dark, fade);
  if (black > 0) fill([0, 0, 0, clamp(black)]);
}

function lineup(studio: Studio, st: FarselStage): void {
  const { scene, fx, P } = studio;
  // A line-up shot must supply a row, Farsel and his handset, because none of them is checked. The
  // callback adds him, his shadow and his cord to the row's own drawing.
  scene.lineUp.draw(st.row!, () => {
    scene.lineUp.shadow(st.farsel!.m.pts.pelvis);
    drawFarsel(studio, st);
    const handset = st.farsel!.handset!;
    const [x, , z] = st.farsel!.m.pts.pelvis;
    const from = M4.point(handset, [0, -0.035, 0.012]);
    // The cord starts at a point fixed to the handset, hangs down, and then runs close to the
    // floor out to x = -7. The middle points follow his pelvis, so it trails after him if he
    // moves.
    FarselProps.drawCord(fx, P, [
      from,
      V3.add(from, [0, -0.3, 0.05]),
      [x + 0.2, 0.04, z + 0.3],
      [x - 2, 0.03, z + 0.5],
      [-7, 0.03, z],
    ]);
  });
}

function render(studio: Studio, t: number) {
  const { fx, T, ov, r } = studio;
  const st = stage(t);
  if (st.kind === 'black') {
    // No meshes are drawn for black or cards, so the count is reset by hand; otherwise the figure
    // from an earlier frame would be reported.
    fx.polys = 0;
    r.clear();
  } else if (st.kind === 'card') {
    fx.polys = 0;
    r.clear();
    ov.begin();
    for (const { tex, alpha = 1 } of st.cards ?? [])
      ov.rect(0, 0, 960, 540, { texture: T(tex), ...(alpha < 1 && { alpha, blend: true }) });
  } else if (st.kind === 'lineup') lineup(studio, st);
  else world(studio, st);
  return { polys: Math.round(fx.polys), shot: st.shot };
}

/**
 * Each yield hands back the share of the work done so far, rising to 1, and lets the caller pause
 * between steps. The film's test renders without running this, so everything must still be able to
 * make itself on demand.
 */
function* warm(studio: Studio) {
  const { scene, T, him, guests } = studio;
  warmHands(VossikFarsel, him);
  yield 0.1;
  tarqHulmar(studio);
  yield 0.2;
  const keys = Object.keys(FarselArt.DRAW);
  // The share is divided by the number of painted keys, although three names are added to the
  // list. With 20 keys, entry 20 yields 0.5, just under the 0.55 that follows.
  for (const [at, key] of [...keys, 'glow', 'puff', 'ostler'].entries()) {
    T(key);
    if (at % 4 === 0) yield 0.2 + (0.3 * at) / keys.length;
  }
  scene.lineUp.warm();
  yield 0.55;
  for (const [at, from] of cutTimes.entries()) {
    // Looks slightly past each cut to learn who appears in the shot. Someone who enters later in
    // the same shot is not found here.
    const { actors, others = [] } = stage(from + 0.05);
    scene.warmActors(actors);
    for (const { cls, team } of others) {
      const parts = guests.partsOf(cls, team);
      // Guests without parts of their own are drawn once to nowhere, which runs the ordinary
      // drawing code without touching the picture.
      if (!parts)
        GlimmetCast.draw(
          nowhere,
          scene.cast,
          { cls, team },
          GlimmetCast.solve(cls, stage(from + 0.05).others![0]!.pose),
        );
    }
    // Reports after every third cut: with 30 cuts, entry 15 gives 0.775. The value stays below 1,
    // which is kept for the end.
    if (at % 3 === 0) yield 0.55 + (0.45 * at) / cutTimes.length;
  }
  yield 1;
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  // Each call builds a complete studio of its own, and the two functions returned share it, so
  // what warming prepares is there for render.
  create(r) {
    const studio = furnish(r);
    return { warm: () => warm(studio), render: (t) => render(studio, t) };
  },
};
