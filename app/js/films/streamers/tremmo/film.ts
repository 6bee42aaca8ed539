/*
 * Draws the whole film for a given time. `create` makes the meshes and textures once; after that
 * `render` asks `stage` what is to be seen and passes it to the game, to the webcam at full size,
 * or to the webcam inside the window of a call. Webcam and call share one drawing function, which
 * differs in area and colour grade. The cable is the mesh that is refilled for each webcam
 * picture, because its points depend on the pose.
 */
import { FilmFrame, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { Person } from '#kits/films/person/person.ts';
import { linesOf } from '#kits/films/speech.ts';
import { ring } from '#kits/films/tracks.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Area, Lighting, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { callBackTex, FH, FW, timerTex, view, WIN } from './call.ts';
import {
  buildChest,
  buildPhones,
  buildPrintPatch,
  cablePoints,
  gamer,
  phonesMatrix,
  prints,
  shirtColours,
} from './cast.ts';
import { build, CHAIR } from './corner.ts';
import { makeGame, ringsAt } from './game.ts';
import { CALL, DURATION, GAME, type Stage, speech, stage, wins } from './script.ts';

/** What his screen throws on him. */
function screenLight(t: number): V {
  // The first span that fits wins, so the order matters: ringing would otherwise be asked about
  // times that belong to the call. While it rings, the green swings between 0.3 and 1 of its
  // strength, a little over twice a second.
  if (t >= wins && t < wins + 1.6) return V3.mul([1.3, 1.05, 0.5], 0.75 + 0.35 * ring(t, wins, 4, 2));
  if (t >= CALL[0] && t < CALL[1]) return [0.8, 0.84, 0.95];
  if (t >= ringsAt && t < CALL[0]) return V3.mul([0.5, 1.1, 0.6], 0.65 + 0.35 * Math.sin(t * 14));
  return V3.mul([0.72, 0.8, 1], 0.8 + 0.1 * Math.sin(t * 6.1) * Math.sin(t * 2.3));
}

/** The corner with him in it, for a webcam or a call. */
function makeWebcam(r: Renderer) {
  const man = new Person(r, gamer);
  const corner = build(r);
  const [chest, patch, phones] = [buildChest, buildPrintPatch, buildPhones].map((fill) => r.build(fill));
  const shirts = {
    grind: r.texture(512, prints.grind, { height: 256, clamp: true }),
    vest: r.texture(512, prints.vest, { height: 256, clamp: true }),
  };
  // One builder serves the cable again and again. `fill` clears it first, so what it returns is
  // good until the next call.
  const builder = new Builder();
  const fill = (points: readonly V[]) => {
    K.tube(
      builder.clear(),
      points,
      points.map(() => 0.004),
      5,
      0x101014,
    );
    return builder;
  };
  // Two points are enough to get a mesh to write into; the real cable replaces them before it is
  // drawn.
  const cable = r.mesh(
    fill([
      [0, 1, 0],
      [0, 0, 0],
    ]),
  );
  return (frame: FilmFrame, now: Exclude<Stage, { kind: 'game' }>, area: Area) => {
    const { t, pose, camera, chair } = now;
    const m = man.solve(pose);
    const screen = screenLight(t);
    const light: Lighting = {
      sunDir: [0.4, -0.7, -0.6],
      sunColor: [0.34, 0.3, 0.32],
      ambTop: [0.38, 0.39, 0.47],
      ambBottom: [0.2, 0.18, 0.22],
      points: [
        { pos: [0, 1.15, 1.62], color: V3.mul(screen, 1.3), fall: 0.8 },
        { pos: [0.6, 1.5, 0.35], color: [0.3, 0.4, 1], fall: 1.4 },
        { pos: [-1.1, 1.7, 1.1], color: [0.5, 0.3, 0.2], fall: 0.8 },
      ],
      clear: [0.03, 0.03, 0.05],
    };
    const pale = now.kind === 'call' ? [1.04, 1.02, 0.98, 0.12] : [1, 1, 1, 0];
    frame.begin(
      light,
      { near: 0.05, far: 12, grade: pale, fx: { vignette: 0.28, grain: 0.045, time: t }, ...camera },
      area,
      now.kind === 'call',
    );
    r.draw(corner.curtain);
    r.draw(corner.foam, null, { texture: corner.foamTex });
    r.draw(corner.floor);
    r.draw(corner.led);
    const [x, y, z, yaw] = chair;
    // Turned first, then moved. The back hangs on this matrix and the pillow on the back, so both
    // follow when the chair sinks or turns. The desk gets no matrix and stays where it is.
    const seat = M4.chain(M4.translate(x, y, z), M4.rotY(yaw));
    r.draw(corner.seat, seat);
    r.draw(corner.arms, seat);
    const back = M4.chain(seat, M4.translate(0, CHAIR.seatY + 0.02, -0.25), M4.rotX(-0.12));
    r.draw(corner.back, back, { texture: corner.backTex });
    r.draw(corner.pillow, M4.chain(back, M4.translate(0, 0.71, 0.08)), { texture: corner.pillowTex });
    man.draw(m, { ...pose.face, grips: { L: pose.gL, R: pose.gR } });
    r.draw(chest!, m.chest, { tint: shirtColours[pose.shirt], rim: 0.2 });
    r.draw(patch!, m.chest, { texture: shirts[pose.shirt], blend: true });
    // Phones and cable take the same matrix, or the cable would come loose when the phones move
    // from head to neck to hand.
    const worn = phonesMatrix(m, pose);
    r.draw(phones!, worn, { spec: [0.25, 20], rim: 0.2 });
    r.mesh(fill(cablePoints(m, pose, worn)), cable);
    r.draw(cable);
    r.draw(corner.desk, null, { spec: [0.06, 10] });
    r.draw(corner.glow, null, { additive: true, tint: [0.018, 0.024, 0.06], glows: true });
  };
}
export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const { main } = frame;
    const game = makeGame(r);
    const drawWebcam = makeWebcam(r);
    const back = r.texture(main.w, callBackTex, { height: main.h, clamp: true, mipmaps: false });
    const timers = Array.from({ length: 10 }, (_, sec) => r.texture(160, timerTex(sec), { height: 40, clamp: true }));
    const scaled = (k: number) => Math.round((k * main.h) / FH);
    // `view` is measured from the top in units of which `FH` make the full height; the area counts
    // its y from the bottom. Hence the lower edge of the window, `view.y + view.h`, is taken away
    // from the height.
    const inWindow = {
      x: main.x + scaled(view.x),
      y: main.y + main.h - scaled(view.y + view.h),
      w: scaled(view.w),
      h: scaled(view.h),
    };
    return {
      warm() {},
      render(time) {
        const now = stage(time);
        const { t } = now;
        frame.clear();
        if (now.kind === 'game') game.draw(frame, t);
        else if (now.kind === 'cam') drawWebcam(frame, now, main);
        else {
          frame.overlay(FW, FH);
          frame.rect(0, 0, FW, FH, { texture: back });
          // The backdrop has to be there before he is drawn into its window. His drawing sets a
          // camera of its own, so the overlay is set up again for the timer on top.
          drawWebcam(frame, now, inWindow);
          frame.overlay(FW, FH);
          const timer = timers[clamp(now.call!.seconds, 0, 9)]!;
          frame.rect(WIN.x + WIN.w / 2 - 64, WIN.y + WIN.h - 33, 128, 32, { texture: timer, blend: true });
        }
        frame.flash(0.45 * within(t, wins - 0.02, wins + 0.5, 0.02) * (1 - rise(t, wins, wins + 0.45)));
        // How many cuts have passed, from 0 to 4, which is also the index of the shot: at 30 s
        // three of them lie behind, and the name is "3".
        const cut = [GAME[0], GAME[1], CALL[0], CALL[1]].filter((at) => at <= t).length;
        return {
          polys: frame.polys,
          shot: { scene: now.kind, cam: String(cut) },
          fade: rise(t, 47.4, 47.95),
        };
      },
    };
  },
};
