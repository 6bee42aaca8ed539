/*
 * Builds the meshes for a spoken film once and then draws any moment of it from the time alone.
 * For each picture, render asks stage for a description of the moment and picks a way to draw it
 * by kind: title, card, flash, line-up or the full world. The world goes from set and actors to
 * people, things and the hand in front of the camera, with fire and smoke over them and the screen
 * layers last. The warm generator prepares pictures and meshes beforehand, in portions.
 */
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { handBasis, recoloured, warmHands } from '../kit/body.ts';
import { VossikGrennik } from '../kit/heroes/grennik.ts';
import { tarqColours, VossikHulmar } from '../kit/heroes/hulmar.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { Scene } from '../kit/scene.ts';
import { TinkrelProps } from '../kit/tinkrel-props.ts';
import type { Drawer, Env } from '../kit/types.ts';
import { GrennikArt } from './art.ts';
import { BENCH_AT } from './bench.ts';
import { Blasts, type Flash } from './effects.ts';
import { tarqTeam } from './moves.ts';
import { duration, speech } from './script.ts';
import { GrennikSets } from './sets.ts';
import type { GrennikStage, Sentry } from './shot.ts';
import { type RowStage, stage } from './stage.ts';
import { GrennikProps, METAL } from './things.ts';

/**
 * Lights the crate and bottles on the title; the world brings its own light in st.env.
 */
const TITLE_ENV: Env = {
  key: { dir: [-0.5, -0.6, -0.75], col: [1.15, 0.98, 0.78] },
  ambTop: [0.5, 0.46, 0.48],
  ambBot: [0.42, 0.3, 0.22],
};

/** Once broken, it leans. */
const sentryPlace = ({ at, broken }: Sentry): Matrix =>
  broken ? M4.chain(M4.translate(at[0], at[1] - 0.25, at[2]), M4.rotZ(0.5), M4.rotX(-0.3)) : M4.translate(...at);

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  create(r) {
    const scene = new Scene(r, GrennikArt);
    const { fx, T } = scene;
    const W = GrennikSets.build(r);
    const PR = GrennikProps.build(r);
    const DP = VossikGrennik.build(r);
    const EP = TinkrelProps.build(r);
    const blasts = new Blasts(r, PR, T);
    const moustache = r.build((b) => {
      b.ellipsoid(0.047, 0.011, 0.014, 14, 6, [0.62, 0.06, 0.14, -0.5]);
      for (const x of [-0.038, 0.034])
        b.at(x, -0.014, -0.004, () => b.ellipsoid(0.008, 0.016, 0.007, 8, 6, [0.62, 0.06, 0.14, -0.5]));
    });
    let blue: ReturnType<typeof VossikHulmar.build> | undefined;
    // Built on first use and then kept. warm calls it early, so that his first picture need not
    // wait for it.
    const blueParts = () => {
      blue ??= recoloured(VossikHulmar, r, tarqColours);
      return blue;
    };
    // The functions below are hoisted, so they can be returned here. A const they need must stand
    // above this line, as nothing after it would be initialised.
    return { warm, render };

    // ── People ──

    /** Soot lies on everything but his eye and his teeth. */
    function blackened(soot: number): Drawer {
      // Returns a drawer that stands in for fx, so the hero's own drawing code need not know about
      // soot.
      if (!soot || !DP.head) return fx;
      const clean = new Set<Mesh>([DP.head.ball, ...DP.head.mouth]);
      const tint: V = V3.lerp([1, 1, 1], [0.26, 0.22, 0.21], soot);
      // Clean meshes are recognised by identity and pass through unchanged. For the others this
      // tint replaces one already in the options. At soot 0.35 its red is 1 - 0.35 * 0.74, about
      // 0.74.
      return { draw: (mesh, M, options) => fx.draw(mesh, M, clean.has(mesh) ? options : { ...options, tint }) };
    }
    // The soot drawer is used for his body alone; launcher, sticky and moustache go through plain
    // fx and keep their colours. The moustache hangs on the head's matrix, so it follows each nod.
    function drawGrennik({ grennik, face = {}, soot = 0, kissel }: GrennikStage): void {
      if (!grennik) return;
      const { m, hands, launcher, sticky } = grennik;
      VossikGrennik.draw(blackened(soot), DP, { m, hands, face });
      if (launcher) fx.draw(PR.launcher, launcher, METAL);
      if (sticky) GrennikProps.drawSticky(fx, PR, sticky);
      if (kissel) fx.draw(moustache, M4.mul(m.head, M4.translate(0, -0.036, 0.122)), { spec: [0.7, 30] });
    }
    function drawTarqHulmar({ tarqHulmar }: GrennikStage): void {
      if (!tarqHulmar) return;
      const { m, hands, face, gun } = tarqHulmar;
      VossikHulmar.draw(fx, blueParts(), { m, hands, face });
      if (gun) HulmarProps.drawGun(fx, scene.lineUp.MP, gun.M, gun.spin);
    }
    function drawShadows({ grennik, tarqHulmar, set }: GrennikStage): void {
      if (set === 'inside' || set === 'rock') return;
      for (const [state, size] of [
        [grennik, 0.8],
        [tarqHulmar, 1.35],
      ] as const) {
        const pelvis = state?.m.pts.pelvis;
        // A pelvis at 1.3 or higher means he is off the ground, and a shadow beneath him would
        // look wrong. A person who is absent gives no pelvis and is passed over as well.
        if (pelvis && pelvis[1] < 1.3) scene.shadow(pelvis, size);
      }
    }

    // ── Things ──

    function drawSentry({ sentry }: GrennikStage): void {
      if (!sentry) return;
      // Place and damage are taken out here, because sentryPlace has already turned them into a
      // matrix. A broken one hangs its barrels and is darkened, whatever pitch or tint the state
      // held.
      const { at: _at, broken, ...state } = sentry;
      const charred = { ...state, pitch: -0.6, team: 'tarq' as const, tint: [0.35, 0.33, 0.33] };
      TinkrelProps.drawSentry(fx, EP, 2, sentryPlace(sentry), broken ? charred : state, T);
    }
    function sentryShots({ sentry, sentryFire }: GrennikStage): Flash[] {
      if (!sentry || !sentryFire) return [];
      // The muzzles use the same matrix as the drawn sentry, so the fire stays on the barrels when
      // it leans.
      return TinkrelProps.sentryMuzzles(2, sentryPlace(sentry), sentry).map(({ p, dir }) => ({
        p,
        dir,
        s: sentryFire.s,
      }));
    }

    function drawThings(st: GrennikStage): void {
      const { bench, toaster, tape, sack, plunger, timer, bread, bottle, stickies = [] } = st;
      if (bench) GrennikProps.drawBench(fx, PR, bench.M ?? BENCH_AT, T, bench);
      if (toaster) GrennikProps.drawToaster(fx, PR, toaster, T);
      if (tape) GrennikProps.drawTape(fx, PR, tape);
      if (sack) fx.draw(PR.sack, sack, { texture: T('sack'), spec: [0.03, 5] });
      if (plunger) GrennikProps.drawPlunger(fx, PR, plunger.M, plunger.down);
      if (timer) fx.draw(PR.timer, timer, { spec: [0.3, 14] });
      // The shot's name alone turns the bread to coal, so renaming 'taste' in the stage would
      // bring back ordinary bread.
      const isCoal = st.shot === 'taste';
      if (bread) fx.draw(PR.bread, bread, { spec: [0.03, 5], ...(isCoal && { tint: [0.1, 0.09, 0.09] }) });
      if (bottle) GrennikProps.drawBottle(fx, PR, bottle.M, T);
      for (const M of stickies) fx.draw(PR.bomb, M, METAL);
    }

    /** His own hand, with its sleeve, and what it holds. */
    function drawPov({ pov }: GrennikStage): void {
      if (!pov) return;
      const { target, fingers, palm } = pov.hand;
      GrennikProps.drawSticky(fx, PR, pov.M);
      fx.draw(VossikGrennik.handMesh(DP, 'R', 'grip'), handBasis(target, fingers, palm), {
        spec: [0.24, 10],
        rim: 0.3,
      });
      // The elbow is guessed from the hand: 0.26 back along the fingers, then a little to the side
      // and down.
      const elbow = V3.add(V3.sub(target, V3.mul(fingers, 0.26)), [0.04, -0.12, 0]);
      const y = V3.norm(V3.sub(elbow, target));
      // Taking the part along y out of straight up leaves a direction at right angles to the arm.
      // An arm pointing exactly up or down would leave nothing to normalise.
      const z = V3.norm(V3.sub([0, 1, 0], V3.mul(y, y[1])));
      // The columns are x, y, z and the origin. The origin is the elbow and y points from hand to
      // elbow, so the hand lies on the negative side of y.
      const frame = new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...elbow, 1]);
      fx.draw(DP.bones.get('foreR')!, frame, { spec: [0.05, 5], rim: 0.25 });
    }

    // ── Frames ──

    function title({ zoom: z = 1 }: GrennikStage): void {
      const { ov } = fx;
      r.clear();
      ov.begin();
      // The picture grows about its middle: at zoom 1.1 it starts at -48, -27 and measures 1056 by
      // 594.
      ov.rect(480 - 480 * z, 270 - 270 * z, 960 * z, 540 * z, { texture: T('title') });
      fx.begin(TITLE_ENV, { eye: [0, 0, 0], at: [0, 0, -1], fov: 30, near: 0.05, far: 20 }, null, true);
      // Place and size both follow the zoom while the depth stays at -3.5, so the crate grows
      // along with the picture behind it.
      const M = M4.chain(
        M4.translate(-0.74 * z, -0.45 * z, -3.5),
        M4.rotX(0.28),
        M4.rotY(0.32),
        M4.scale(1.2 * z),
        M4.translate(0, -0.2, 0),
      );
      GrennikProps.drawCrate(fx, PR, M, T, true);
      const { h } = GrennikProps.CRATE;
      // Bottles are placed in the crate's own space and so move and grow with it.
      const bottle = (...place: Matrix[]) => GrennikProps.drawBottle(fx, PR, M4.chain(M, ...place), T);
      bottle(M4.translate(-0.2, h + 0.024, -0.1));
      bottle(M4.translate(-0.05, h + 0.075, 0.02), M4.rotY(-0.5), M4.rotZ(Math.PI / 2 + 0.05));
      bottle(M4.translate(0.28, 0.05, 0.36), M4.rotY(1.2), M4.rotZ(-Math.PI / 2 - 0.05));
    }

    function world(st: GrennikStage): void {
      const { set, look, t, camera } = st;
      fx.begin(st.env, camera!);
      if (set) GrennikSets.draw(fx, W, set, T, look);
      scene.actors(st.actors);
      drawSentry(st);
      // The blur takes what has been drawn so far: set, actors and sentry. Whatever should stay
      // sharp has to be drawn after it.
      if (st.blur) fx.blurBack(st.blur);
      drawShadows(st);
      drawGrennik(st);
      drawTarqHulmar(st);
      drawThings(st);
      drawPov(st);
      // The stage carries its effect lists under the names Blasts expects; the sentry's shots are
      // the one list made here.
      blasts.draw({ ...st, shots: sentryShots(st) }, camera!, t);
      // What burns lights the air around it.
      const bursts = (st.booms ?? []).map(({ u }) => 0.26 * Math.max(0, 1 - u));
      // The strongest light wins instead of adding up. Beside a fire, a boom at u 0.5 gives 0.13,
      // and from about u 0.62 the fire's steady 0.1 takes over.
      const glow = Math.max(st.fires?.length ? 0.1 : 0, ...bursts);
      if (glow > 0.02) fx.glow(glow, 0.6);
      const { fullFlash = 0 } = st;
      scene.layers({ white: fullFlash, whiteCol: [1, 0.97, 0.88] });
    }

    function render(t: number) {
      const st = stage(t);
      fx.polys = 0;
      if (st.kind === 'title') title(st);
      else if (st.kind === 'card') {
        scene.card(T(st.tex!));
        // A card without a fade is shown in full, with a cover of 0.
        scene.layers({ fade: 1 - (st.fade ?? 1) });
      } else if (st.kind === 'flash') {
        r.clear();
        fx.ov.begin();
        fx.ov.rect(0, 0, 960, 540, { flat: [1, 0.97, 0.88, 1] });
      } else if (st.kind === 'lineup') {
        const { row } = st as RowStage;
        // The line-up calls back to have him drawn among its row, shadow first; such a moment must
        // have a grennik.
        scene.lineUp.draw(row, () => {
          scene.lineUp.shadow(st.grennik!.m.pts.pelvis);
          drawGrennik(st);
        });
      } else world(st);
      return { polys: Math.round(fx.polys), shot: st.shot };
    }

    // Each yield reports how much is done, from near 0 up to 1, and lets the caller pause between
    // portions. Pictures stay below 0.4, so the figure does not run backwards. A new texture used
    // in the film belongs in this list, or it is first asked for in the middle of a picture.
    function* warm() {
      const pictures = [
        ...Object.keys(GrennikArt.DRAW),
        'metal',
        'ostler',
        'plumtin',
        'puff',
        'sky',
        'boards',
        'siding',
        'tin',
        'concrete',
        'gravel',
      ];
      for (const [at, key] of pictures.entries()) {
        T(key);
        if (at % 5 === 4) yield (0.4 * at) / pictures.length;
      }
      warmHands(VossikGrennik, DP);
      yield 0.5;
      blueParts();
      yield 0.65;
      scene.warmActors(tarqTeam(0, 0, 0));
      yield 0.8;
      scene.lineUp.warm();
      yield 1;
    }
  },
};
