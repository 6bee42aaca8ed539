/*
 * Builds the models, sets, cast and weather once for a renderer, then draws the film for whatever
 * time it is asked about. For a given time, stage() describes the picture, and the description
 * goes either to the flat card painter or to the 3D painter. The 3D painter works from back to
 * front: set, far weather, props, shadows, people, Torchel, near weather, and last the frame, lens
 * and fades over the picture. Its blurs act between those steps, so the order decides what turns
 * soft. A generator prepares textures and figures beforehand and reports its progress as it goes.
 */
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions } from '#lib/gpu/renderer.ts';
import { recoloured, warmHands } from '../kit/body.ts';
import { Guests } from '../kit/guests.ts';
import { landColours, VossikTorchel } from '../kit/heroes/torchel.ts';
import { Scene } from '../kit/scene.ts';
import { TinkrelProps } from '../kit/tinkrel-props.ts';
import type { Point } from '../kit/types.ts';
import { TorchelArt } from './art.ts';
import { buildBabies, drawBaby } from './babies.ts';
import { Weather } from './effects.ts';
import { type HeadShelf, TorchelHeads } from './heads.ts';
import { duration, speech } from './script.ts';
import { TorchelSets } from './sets.ts';
import type { Prop, TorchelShot, TorchelStage, Weapon } from './shot.ts';
import { cutTimes, stage } from './stage.ts';
import { TorchelProps } from './things.ts';

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  create(r) {
    const scene = new Scene(r, TorchelArt);
    const { fx, T } = scene;
    const { ov } = fx;
    const PY = VossikTorchel.build(r);
    const PYL = recoloured(VossikTorchel, r, landColours);
    const PR = TorchelProps.build(fx);
    const W = TorchelSets.build(r);
    const babyParts = buildBabies(r);
    const guests = new Guests(fx, scene.cast);
    // The loose heads share one Guests with the full figures, so parts asked for during warm()
    // serve both.
    const heads: HeadShelf = { guests };
    const weather = new Weather(r, T);
    const { wrench: wrenchMesh } = TinkrelProps.build(r);
    // Leaves early on purpose: the function declarations below are hoisted, but a const placed
    // after this line would never get its value.
    return { warm, render };

    // ── People ──

    function drawWeapon({ kind, M, tint, key = 'swirl' }: Weapon): void {
      if (kind === 'flamer') TorchelProps.drawFlamer(fx, PR, M, tint);
      else if (kind === 'pluffer') TorchelProps.drawPluffer(fx, PR, M);
      else if (kind === 'lolli') TorchelProps.drawLollipop(fx, PR, M4.mul(M, M4.translate(0, 0.42, 0)), T, key, 0.19);
      else fx.draw(kind === 'axe' ? PR.axe : PR.flareGun, M, TorchelProps.WEAPON_MAT);
    }
    // The recoloured parts are used whenever the shot is on the land side. A lensTint of the shot
    // is spread last and so wins over one in opts. A hose left undefined counts as wanted; it is
    // dropped for an explicit false, for noTank, and for weapons that have no tank to feed from.
    function drawTorchel({ torchel, lensTint }: TorchelShot): void {
      if (!torchel) return;
      const { m, hands, opts, weapon, land, hose } = torchel;
      VossikTorchel.draw(fx, land ? PYL : PY, { m, hands, opts: { ...opts, ...(lensTint && { lensTint }) } });
      if (!weapon) return;
      drawWeapon(weapon);
      if (hose === false || opts?.noTank || (weapon.kind !== 'flamer' && weapon.kind !== 'pluffer')) return;
      const from = VossikTorchel.tankPoint(m, [-0.07, -0.08, 0.02]);
      TorchelProps.drawHose(fx, PR, from, M4.point(weapon.M, [0, -0.06, -0.15]), 0.16, land ? 0xf4a8c8 : 0x2a2624);
    }
    /** Whether anything of a ball of a metre would be in the picture. */
    function isSeen(at: Point, radius = 1): boolean {
      const place = fx.project(at);
      if (!place) return false;
      const { eye = [0, 0, 0], fov = 45 } = fx.cam;
      const reach = (270 * radius) / Math.tan((fov * Math.PI) / 360) / Math.max(0.3, V3.len(V3.sub(at, eye)));
      return place[0] > -reach && place[0] < 960 + reach && place[1] > -reach && place[1] < 540 + reach;
    }
    function drawOthers({ people = [], guests: guestHeads = [], babies = [] }: TorchelShot): void {
      for (const { cls, team = 'red', pose, face = {}, hands, opts, wrench } of people) {
        guests.draw({ cls, team, pose, face, ...(hands && { hands }), ...(opts && { opts }) });
        if (wrench) fx.draw(wrenchMesh, wrench, { spec: [0.5, 20], rim: 0.6 });
      }
      for (const { kind, team, H, bust, face, tint, noHat, glove, glovePose = 'hold' } of guestHeads) {
        if (bust) TorchelHeads.drawBust(fx, heads, kind, bust, team, tint);
        TorchelHeads.draw(fx, heads, kind, H, face, {
          ...(team && { team }),
          ...(tint && { tint }),
          ...(noHat && { noHat }),
        });
        if (glove)
          fx.draw(VossikTorchel.handMesh(PY, 'R', glovePose), glove, {
            tint: [0.45, 0.45, 0.48],
            spec: [0.4, 20],
            rim: 0.6,
          });
      }
      // Elements 12 to 14 of a matrix are its position. The ball tested sits 0.3 above that point,
      // with a radius of 0.7, so a baby whose wing tips still show at the edge is not dropped too
      // soon.
      for (const baby of babies)
        if (isSeen([baby.M[12]!, baby.M[13]! + 0.3, baby.M[14]!], 0.7)) drawBaby(fx, babyParts, heads, baby);
    }
    // Torchel brings his solved bones with him, while the others are solved here from their poses.
    // A pelvis at 1.5 or higher casts nothing, which leaves out jumpers and fliers. Babies get a
    // faint shadow at height 0, and so only in sets whose ground lies there, and only when they
    // are low and near.
    function drawShadows({ torchel, people = [], set, babies = [], land }: TorchelShot): void {
      for (const { m } of [
        ...(torchel ? [torchel] : []),
        ...people.map(({ cls, pose }) => ({ m: guests.solve(cls, pose) })),
      ])
        if (m.pts.pelvis[1] < 1.5) scene.shadow(m.pts.pelvis, 0.95);
      // Whoever flies leaves a small one, where the ground is level.
      if (land && (set === 'meadow' || set === 'town'))
        for (const { M } of babies) if (M[13]! < 3.2 && M[14]! < 9) scene.shadow([M[12]!, 0, M[14]!], 0.5, 0.01);
    }
    function drawProp(prop: Prop): void {
      // Trees are the one kind of prop tested against the picture before drawing; the ball is
      // centred 1.8 up the trunk, because the matrix marks the foot.
      if (prop.kind === 'tree' && !isSeen([prop.M[12]!, prop.M[13]! + 1.8, prop.M[14]!], 2.6)) return;
      const look: DrawOptions = { rim: 0.15, ...(prop.tint && { tint: prop.tint }) };
      if (prop.kind === 'plant') fx.draw(W.plant, prop.M, look);
      else if (prop.kind === 'chair') fx.draw(W.chair, prop.M, look);
      else if (prop.kind === 'barnDoor') fx.draw(W.barnDoor, prop.M, look);
      else TorchelProps.drawProp(fx, PR, prop, T);
    }

    // ── Over the picture ──

    /** All that he sees is a little softer, and has a frame. */
    function landPost({ glow = 0.12, noFrame }: TorchelShot): void {
      // The glow comes before the frame, so that the three frame layers lie over it and do not
      // shine themselves.
      fx.glow(glow, 0.5);
      if (noFrame) return;
      ov.begin();
      ov.rect(0, 0, 960, 540, { texture: T('frameC'), blend: true, alpha: 0.28 });
      ov.rect(0, 0, 960, 540, { texture: T('frameB'), blend: true, alpha: 0.55 });
      ov.rect(0, 0, 960, 540, { texture: T('frameA'), blend: true });
    }
    function lensView({ lens, rim = 0 }: TorchelShot): void {
      if (!lens) return;
      ov.begin();
      ov.rect(0, 0, 960, 540, { texture: T('lensShade'), blend: true, alpha: 0.5 });
      ov.rect(0, 0, 960, 540, { texture: T('lensMask'), blend: true });
      if (rim <= 0) return;
      // The two rims are squares of 520 centred on x 236 and 724, both 244 from the middle at 480.
      // They add light, so rim works as a brightness and zero skips them.
      for (const x of [236, 724]) ov.rect(x - 260, 10, 520, 520, { texture: T('lensRim'), additive: true, alpha: rim });
    }
    function overlays({ white = 0, whiteCol = [1, 0.97, 0.9], tintFlash, dark = 0, fade = 0 }: TorchelShot): void {
      scene.layers({ white, whiteCol, dark, fade, ...(tintFlash && { wash: tintFlash }) });
    }

    // ── Frames ──

    function card({ cards = [], sweeps = [] }: TorchelShot): void {
      r.clear();
      ov.begin();
      // Zoom keeps the centre of the picture fixed: at 1.1 the card starts at x -48 and is 1056
      // wide, 48 over on both sides.
      for (const { tex, alpha = 1, zoom = 1 } of cards)
        ov.rect(480 - 480 * zoom, 270 - 270 * zoom, 960 * zoom, 540 * zoom, { texture: T(tex), blend: true, alpha });
      for (const { x, y, w, h, a } of sweeps)
        ov.rect(x - w / 2, y - h / 2, w, h, { texture: T('flare'), additive: true, alpha: a });
    }
    // Any stage that is not a card must bring a camera, since it is used here without a test.
    function world(st: TorchelStage): void {
      const { camera, set, t, door = 0 } = st;
      fx.begin(st.env, camera!);
      if (set) TorchelSets.draw(fx, W, set, T, camera!.eye, door);
      weather.far(st, camera!);
      // On the land side, blur also softens the background before the props are drawn, so props
      // and people stay sharp. The blur after the weather then adds to it only above 0.5. With
      // blur 0.3 just the set is soft; with 0.7 the whole picture is.
      const far = Math.max(st.blurFar ?? 0, st.land ? (st.blur ?? 0) : 0);
      if (far > 0.05) fx.blurBack(far);
      for (const prop of st.props ?? []) drawProp(prop);
      drawShadows(st);
      scene.actors(st.actors);
      if (st.blurMid) fx.blurBack(st.blurMid);
      drawOthers(st);
      drawTorchel(st);
      weather.draw(st, camera!, t);
      if (st.blur && (!st.land || st.blur > 0.5)) fx.blurBack(st.blur);
      if (st.land) landPost(st);
      else if (st.fires || st.pilots || st.streams) fx.glow(0.16, 0.6);
      lensView(st);
      overlays(st);
    }

    function render(t: number) {
      const st = stage(t);
      // The count must be reset before drawing, because fx.polys is read afterwards as the total
      // of this one frame.
      fx.polys = 0;
      if (st.kind === 'card') card(st);
      else world(st);
      return { polys: Math.round(fx.polys), shot: st.shot };
    }

    // Does its work in small steps, so the caller can show progress and let other things run
    // between them. Textures come first, up to roughly 0.3, then the hands at 0.4, then the
    // figures of the shots up to 1.
    function* warm() {
      const keys = Object.keys(TorchelArt.DRAW);
      for (const [at, key] of [...keys, 'glow', 'puff', 'flash', 'boards', 'siding', 'gravel'].entries()) {
        T(key);
        if (at % 4 === 0) yield (0.3 * at) / keys.length;
      }
      warmHands(VossikTorchel, PY);
      yield 0.4;
      // Looks 0.02 seconds past a cut, safely inside the new shot, and asks for the parts of
      // whoever is in it. Somebody who enters later in the same shot is not found this way.
      for (const [at, from] of cutTimes.entries()) {
        const { people = [], guests: guestHeads = [], babies = [], actors } = stage(from + 0.02);
        for (const { cls, team } of people) guests.partsOf(cls, team);
        for (const { kind, team } of guestHeads) guests.partsOf(kind, team);
        for (const { kind } of babies) guests.partsOf(kind, 'tarq');
        scene.warmActors(actors);
        yield 0.4 + (0.6 * at) / cutTimes.length;
      }
      yield 1;
    }
  },
};
