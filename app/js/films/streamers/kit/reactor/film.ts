/*
 * Turns a reaction script and a look into a film: a man before his webcam in 3D, his chat beside
 * him and captions on top. `reactionFilm` builds meshes, textures and panels once in `create`;
 * `render` then asks `stage` for the moment and hands that one answer to the body, the face and
 * the chat, so that they agree. The order within a frame matters: light and camera, the room, the
 * man, what `more` adds, and after these the flat chat and captions that lie over the picture.
 */
import { Captions } from '#kits/films/captions.ts';
import { FilmFrame, lerp } from '#kits/films/frame.ts';
import { boneM, ik, turnM } from '#kits/films/rig.ts';
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Area, DrawOptions, Lighting, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { R } from './body.ts';
import { CHAT_W, drawChat, endOf, layoutChat } from './chat.ts';
import { build, type ReactorSet } from './set.ts';
import type { ReactionScript, ReactorPose, Stage } from './stage.ts';
import { aspect, webcam } from './webcam.ts';

/** What is in the frame of a moment, for whoever draws something more into it. */
export interface Scene {
  r: Renderer;
  set: ReactorSet;
  stage: Stage;
  body: Body;
}

/**
 * What differs from film to film. The functions of `t` are asked anew at every frame, with the
 * time that the stage reports; `more` runs once, in `create`, and the function it returns runs in
 * each frame after the man is drawn.
 */
export interface ReactionLook {
  /** The colour of what he watches. */
  light(t: number): readonly number[];
  /** The lamps of his room, 1 as usual. */
  room?(t: number): number;
  /** How many things stand on his shelf already. */
  keepsakes?: number;
  /** People who watch with him. */
  viewers?(t: number): number;
  /** Prepares what only this film draws. */
  more?(r: Renderer): (scene: Scene) => void;
  /** Trembling of the whole room, in metres. */
  tremble?(t: number): number;
  /** When his camera goes off; the chat goes on. */
  offAt?: number;
}

// ── His body ──

export interface Body {
  /**
   * Each matrix leads from the part's own space into the room. Neck and torso start from one base,
   * while the head stands where the pose puts it.
   */
  head: Matrix;
  neck: Matrix;
  torso: Matrix;
}

/** Trunk and neck follow the head. */
export function bodyOf({ p, yaw, pitch, roll, lean }: ReactorPose): Body {
  // The trunk makes 0.82 of the head's sideways way, so a head at 0.1 has its base at 0.082.
  // Leaning tips the trunk forward and sets the base back a little, but does not move the head:
  // `p` must already contain it.
  const base: V = [p[0] * 0.82, p[1] - 1.2 * R, p[2] - 0.03 - lean * 0.05];
  const torso = M4.chain(M4.translate(...base), M4.rotX(0.06 + lean * 0.5), M4.rotY(yaw * 0.18), M4.rotZ(-p[0] * 0.3));
  const head = M4.chain(M4.translate(...p), M4.rotY(yaw), M4.rotX(pitch), M4.rotZ(roll));
  return { head, torso, neck: M4.chain(M4.translate(...base), M4.rotX(lean * 0.25), M4.rotZ(roll * 0.4)) };
}

/**
 * Scales the mesh along its y axis by the distance, before `boneM` turns and places it. Limb
 * meshes therefore have to be one unit long.
 */
const stretched = (from: V, to: V, hint: V): Matrix =>
  M4.chain(boneM(from, to, hint), M4.scale(1, V3.len(V3.sub(to, from)), 1));
const cloth: DrawOptions = { rim: 0.16 };
const skin: DrawOptions = { rim: 0.14, spec: [0.08, 16] };

/**
 * Each arm takes one of three ways: the left one may hold the mug, a hand named in the pose is
 * shown with its arm, and an arm without one goes down out of the way. It needs the torso of the
 * same pose, since the shoulders hang on it.
 */
function drawArms(r: Renderer, set: ReactorSet, { hand, mug, p }: ReactorPose, { torso }: Body): void {
  for (const side of ['L', 'R'] as const) {
    const sign = side === 'L' ? 1 : -1;
    const shoulder = M4.point(torso, [sign * 0.315, -0.21, 0]);
    // The mug takes the whole left arm, so a left hand in the same pose is not drawn.
    if (side === 'L' && mug) {
      drawMug(r, set, p, mug, shoulder);
      continue;
    }
    const shown = hand.find((each) => each.side === side);
    // One hand mesh serves both sides; the negative scale mirrors it for the right.
    const place = shown && M4.chain(M4.translate(...V3.add(p, shown.at)), turnM(shown.turn), M4.scale(sign, 1, 1));
    // The wrist lies 0.05 below the origin of the hand. With no hand to show, a fixed point low
    // before the body takes its place.
    const wrist = place ? M4.point(place, [0, -0.05, 0]) : ([sign * 0.2, p[1] - 0.62, 0.34] as V);
    const { mid, end } = ik(shoulder, wrist, 0.3, 0.28, [sign * 0.7, -0.7, -0.1]);
    r.draw(set.upperArm, stretched(shoulder, mid, [0, 0, 1]), cloth);
    // Drawn to the wrist itself when there is a hand, so that the two meet even if `ik` ended
    // elsewhere.
    r.draw(set.foreArm, stretched(mid, place ? wrist : end, [0, 0, 1]), skin);
    if (place) r.draw(set.hand, place, skin);
  }
}

/** The hand goes through the handle from behind; its forearm comes from below. */
function drawMug(r: Renderer, set: ReactorSet, p: V, { at, tilt }: NonNullable<ReactorPose['mug']>, shoulder: V): void {
  const mug = M4.chain(M4.translate(...V3.add(p, at)), M4.rotX(-tilt));
  // Chained to the mug, so that the grip tilts with it as he drinks.
  const hand = M4.chain(mug, M4.translate(0.068, 0, 0), M4.rotZ(Math.PI / 2 - 0.75), M4.translate(0, -0.056, -0.03));
  r.draw(set.mug, mug, { spec: [0.2, 24] });
  r.draw(set.mugLabel, mug, { texture: set.mugWords, blend: true });
  r.draw(set.grip, hand, skin);
  // No `ik` here: the upper arm is stretched to a point 0.36 below the grip, wherever the tilt
  // carries that.
  r.draw(set.upperArm, stretched(shoulder, M4.point(hand, [0, -0.36, 0]), [0, 0, 1]), cloth);
}

/**
 * The print and the face are blended, so each follows the solid mesh on which it lies.
 */
function drawMan({ r, set, stage, body }: Scene): void {
  const { pose, face } = stage;
  const { head, neck, torso } = body;
  r.draw(set.torso, torso, cloth);
  r.draw(set.printMesh, torso, { texture: set.print, blend: true });
  r.draw(set.neck, neck, skin);
  r.draw(set.head, head, skin);
  r.draw(set.face, head, { texture: set.faceTex(pose.face), blend: true });
  r.draw(set.hair, head, { rim: 0.25 });
  // The beard is drawn down by the jaw, and stays where it begins, under the lip.
  const drop = face.mouth === 'a3' ? 0.009 : face.mouth === 'a2' || face.mouth === 'round' ? 0.004 : 0;
  // For 'a3' this is 1 + 0.009 / 0.05 = 1.18. Scaling alone would also shift the top of the beard;
  // the translation below holds the height -0.095 still, and a point 0.05 under it sinks by just
  // the 0.009.
  const longer = 1 + drop / 0.05;
  r.draw(set.beard, M4.chain(head, M4.translate(0, 0.095 * (longer - 1), 0), M4.scale(1, longer, 1)), { rim: 0.25 });
  r.draw(set.headset, head, { spec: [0.25, 20], rim: 0.2 });
  drawArms(r, set, pose, body);
}

// ── The picture ──

/** The chat beside him, painted once and moved up as it grows: its newest line stands at the bottom. */
function chatPanel(frame: FilmFrame, area: Area, { reaction }: ReactionScript): (now: Stage) => void {
  // Drops the first field of each entry, which leaves the name, colour and text that the chat
  // painter expects.
  const entries = reaction.CHAT.map(([, ...entry]) => entry);
  const unit = area.w / CHAT_W;
  const pen = document.createElement('canvas').getContext('2d')!;
  const { rows, height } = layoutChat(pen, entries);
  // Zero visible units mean no padding, so the rows in the texture lie exactly where `rows` says.
  // Padding here would put the scrolling off.
  const texture = frame.r.texture(area.w, (context, w, h) => drawChat(context, w, h, 0, 0, entries), {
    height: Math.ceil(height * unit),
    clamp: true,
    mipmaps: false,
  });
  // How far the texture must move up for this row to end at the lower edge. It is negative while
  // the chat is short: a row ending at 300 in an area 700 high gives -400, and the texture starts
  // at 400. Row -1 counts as row 0, so the first message does not slide. There must be at least
  // one entry.
  const scrolled = (row: number) => endOf(rows[Math.max(0, row)]!) * unit - area.h;
  return ({ chat: { row, k } }) => {
    frame.overlay(area.w, area.h, area);
    frame.rect(0, 0, area.w, area.h, { flat: [0.039, 0.039, 0.047, 1] });
    // `k` leads from the previous row at 0 to this one at 1. Rounding moves the texture in whole
    // steps.
    const top = Math.round(lerp(scrolled(row - 1), scrolled(row), k));
    // What has not been written yet lies below the picture.
    frame.rect(0, -top, area.w, Math.ceil(height * unit), { texture });
    frame.rect(0, 0, 1, area.h, { flat: [0.25, 0.25, 0.3, 1] });
  };
}

/** A film of the man with the headset: the same frame for all of them. */
export function reactionFilm(script: ReactionScript, look: ReactionLook): SpokenFilm {
  const { reaction, stage } = script;
  const { light, room = () => 1, keepsakes = 0, more, tremble, viewers, offAt = Number.POSITIVE_INFINITY } = look;
  return {
    duration: reaction.DURATION,
    lines: linesOf(reaction.speech),
    create(r) {
      const frame = new FilmFrame(r, 16 / 9);
      const captions = new Captions(frame);
      const { main } = frame;
      // The webcam takes the full height and the width its aspect asks for; the chat gets what
      // remains.
      const camera = { ...main, w: Math.round(main.h * aspect) };
      const showChat = chatPanel(frame, { ...main, x: main.x + camera.w, w: main.w - camera.w }, script);
      const set = build(r, keepsakes);
      const drawMore = more?.(r);
      return {
        // Asks for the faces ahead of time, so that they need not be painted during playback. A
        // face that lasts less than the step of 0.1 can be missed here and is then made when it is
        // first drawn.
        warm() {
          for (let t = 0; t < reaction.DURATION; t += 0.1) set.faceTex(stage(t).pose.face);
        },
        render(time) {
          const now = stage(time);
          const { t, grade } = now;
          const shake = tremble?.(t) ?? 0;
          const glow = reaction.glow(t);
          const lamps = room(t);
          const colour = light(t);
          // The colour of the screen enters twice: faintly in the ambient light and strongly as a
          // point before his face. With `glow` at 0 just the lamps are left, and with `room` at 0
          // just the screen.
          const env: Lighting = {
            sunDir: [0.35, -0.75, -0.6],
            sunColor: V3.mul([0.34, 0.3, 0.32], lamps),
            ambTop: V3.add(V3.mul([0.24, 0.23, 0.3], lamps), V3.mul(colour, 0.05 * glow)),
            ambBottom: V3.add(V3.mul([0.17, 0.14, 0.2], lamps), V3.mul(colour, 0.04 * glow)),
            points: [
              { pos: [0.1, -0.1, 0.95], color: V3.mul(colour, glow * 1.15), fall: 0.9 },
              { pos: [0.92, 0.6, -1.4], color: V3.mul([1, 0.3, 0.6], 0.7 * lamps), fall: 1.6 },
              { pos: [0.95, 0.0, -1.5], color: V3.mul([0.5, 0.3, 1], 0.5 * lamps), fall: 3 },
            ],
            clear: [0.02, 0.02, 0.03],
          };
          frame.clear();
          frame.begin(
            env,
            {
              ...webcam,
              eye: V3.add(webcam.eye, [0, shake, 0]),
              near: 0.05,
              far: 12,
              grade,
              fx: { vignette: 0.28, grain: 0.045, time: t },
            },
            camera,
          );
          r.draw(set.wall);
          r.draw(set.pink, null, { alpha: 1, tint: V3.mul([1, 1, 1], clamp(lamps, 0.12)) });
          // Moves along with most of the camera's trembling, so it seems to shake far less than
          // the wall.
          r.draw(set.purple, M4.translate(0, shake * 0.8, 0), { tint: V3.mul([1, 1, 1], clamp(lamps, 0.2)) });
          r.draw(set.chair, M4.translate(0, -0.27, -0.3), cloth);
          const scene: Scene = { r, set, stage: now, body: bodyOf(now.pose) };
          drawMan(scene);
          drawMore?.(scene);
          // Read before the chat and the captions, so that the count stands for the room and the
          // man.
          const polys = frame.polys;
          showChat(now);
          captions.begin();
          // Covers the webcam's part alone, and the captions below come later, so viewers and file
          // size stay readable on the dark picture.
          if (t >= offAt) {
            frame.rect(0, 0, camera.w, main.h, { flat: [0.03, 0.03, 0.05, 1] });
            captions.text(['КАМЕРА ВЫКЛЮЧЕНА', 'CAMERA OFF'], 0.355, 0.5, { size: 0.05, colour: '#8a8aa0' });
          }
          const count = viewers?.(t) ?? 41;
          captions.text([`В ЭФИРЕ · смотрят ${count}`, `LIVE · ${count} watching`], 0.016, 0.03, small, {
            anchor: [0, 0],
          });
          // Grows with the time: 0.10 at the start, 0.35 after 20 seconds.
          const size = (0.1 + t * 0.0125).toFixed(2);
          captions.text([`лицо: ${size.replace('.', ',')} МБ`, `face: ${size} MB`], 0.016, 0.965, small, {
            anchor: [0, 1],
          });
          return { polys, shot: { scene: 'webcam', cam: now.pose.face } };
        },
      };
    },
  };
}
/**
 * Stands below its use, which works because `render` runs after the module has been loaded.
 */
const small = { size: 0.036, weight: 700, colour: '#ffe9f2', shadow: 0.8, align: 'left' } as const;
