/*
 * Puts the man, his room and his food on screen for a given second. `create` builds meshes and
 * textures once per renderer; `render` then derives everything from the time, through the
 * functions of script.ts, and keeps no clock of its own. The bones are solved first, because the
 * camera, the mask, the print and whatever he holds are placed from them. `warm` can run
 * beforehand to fetch the faces, so that they need not be made in the middle of the film.
 */
import { frameHead, glide, handHeld, hold, type Placed as View } from '#kits/films/cameras.ts';
import { FilmFrame, rise } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { basisM } from '#kits/films/rig.ts';
import { linesOf } from '#kits/films/speech.ts';
import { TextureTable } from '#kits/films/textures.ts';
import { clock } from '#kits/films/things/furniture.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { buildFace, buildPrintPatch, eater, printTex, solve } from './cast.ts';
import { drawFace, faceKey } from './face.ts';
import {
  biteColours,
  buildAspic,
  buildBite,
  buildCoat,
  buildEgg,
  buildFood,
  buildFork,
  buildHole,
  buildKnife,
  dishes,
} from './food.ts';
import { alongWall, build, clockPlace, door, draw, type Guest, guests } from './room.ts';
import {
  armchairAt,
  coatAt,
  courseAt,
  DURATION,
  doorAt,
  eggs,
  hoursAt,
  knifeDown,
  mouthOfHead,
  poseAt,
  speech,
  trembleAt,
} from './script.ts';

/**
 * The order of the points matters: for the last shot `render` picks the first and the third by
 * index.
 */
const light: Lighting = {
  sunDir: [-0.2, -0.55, 0.8],
  sunColor: [0.34, 0.31, 0.29],
  ambTop: [0.52, 0.48, 0.46],
  ambBottom: [0.48, 0.4, 0.33],
  points: [
    { pos: [0, 1.95, -3], color: [1.45, 1.14, 0.78], fall: 0.26 },
    { pos: [0.2, 1.5, -0.6], color: [0.86, 0.74, 0.6], fall: 0.2 },
    { pos: [3, 1.9, -8.6], color: [0.9, 0.72, 0.46], fall: 0.4 },
  ],
  clear: [0.2, 0.17, 0.14],
};

// ── Cameras ──

interface Seen {
  t: number;
  /**
   * Runs from 0 at the start of the shot to 1 at the next cut.
   */
  u: number;
  head: V;
}
type Shot = readonly [from: number, camera: (seen: Seen) => View];
const he: V = [0, 1.2, -4.3];
/** Over the shoulder of nobody. */
const overNobody =
  (guest: Guest, far = 0.98, high = 1.36): Shot[1] =>
  ({ u }) => {
    const [x, z] = guests[guest].at;
    // Level direction from him to the guest, of length 1. Turned by a quarter it gives `side`. The
    // eye stands beyond the guest's place, 0.2 to one side, and moves in by 0.14 during the shot.
    const way = V3.norm([x - he[0], 0, z - he[2]]);
    const side: V = [way[2], 0, -way[0]];
    const eye = V3.add([x, high, z], V3.add(V3.mul(way, far - 0.14 * u), V3.mul(side, 0.2)));
    return hold(eye, V3.add(he, [0, -0.16, 0]), 42);
  };
/**
 * Uses the solved head of the current frame, so the camera follows him as he moves; `f` grows by
 * 12 percent over the shot.
 */
const face =
  (f: number, az: number, el = 0.06, x = 0.5): Shot[1] =>
  ({ head, t, u }) =>
    frameHead(head, { f: f * (1 + 0.12 * u), az, el, x, y: 0.42, fov: 30, shake: 0.004, seed: 4 }, t);
const wide = hold([-0.75, 1.72, 0.7], [0, 0.92, -3.5], 43);
const front = hold([0.05, 1.5, -0.95], [0, 1.0, -4.1], 40);
const { at: clockAt, y: clockY, yaw: clockYaw } = clockPlace;
/**
 * A point `far` from the clock, swung by `aside` from the way it faces; with `aside` at 0 it is
 * straight in front.
 */
const beforeClock = (far: number, aside: number, high = 0): V => [
  clockAt[0] + Math.sin(clockYaw + aside) * far,
  clockY + high,
  clockAt[1] + Math.cos(clockYaw + aside) * far,
];

const landing = alongWall((door.from + door.to) / 2 - 0.3, -1.0);
const inside = alongWall((door.from + door.to) / 2 + 0.02, 1.5);

/**
 * Starts must rise and the first must be 0, because `render` takes the last one that has begun. A
 * shot lasts until the next start. Its index is also reported as `cam`, so inserting one renumbers
 * those after it. The start of the last shot, 107.45, is repeated in `render` for the change of
 * light and has to move with it.
 */
export const shots: readonly Shot[] = [
  [0, ({ u }) => glide(hold([-0.9, 1.8, 1.25], [-0.3, 0.95, -3.6], 43), wide, u)],
  [
    5.8,
    ({ u }) =>
      glide(hold([1.0, 1.42, -1.45], [-0.45, 1.05, -3.9], 42), hold([0.85, 1.4, -1.6], [-0.5, 1.05, -3.9], 42), u),
  ],
  [10.6, ({ t }) => handHeld([-0.3, 1.16, -2.3], [-0.66, 1.13, -3.85], 44, t, 0.4)],
  [
    15.4,
    ({ u }) => glide(hold([-2.1, 1.9, -1.9], [1.2, 0.7, -6.4], 50), hold([-1.9, 1.85, -2.2], [1.7, 0.75, -7], 46), u),
  ],
  [20, ({ u }) => hold([1.9 + 0.1 * u, 1.5, -8.35], [3.15, 1.42, -8.85], 42)],
  [23.6, () => hold([-1.6, 1.3, -2.4], [0.8, 0.85, -5.8], 50)],
  [28, ({ t }) => handHeld([0.1, 1.34, -2.45], [-0.64, 1.22, -3.95], 38, t, 0.4)],
  [31.85, ({ t }) => handHeld([-0.12, 1.34, -3.0], [-0.48, 0.86, -3.55], 42, t, 0.3)],
  [34.05, ({ t }) => handHeld([-0.1, 1.45, -2.75], [-0.7, 1.38, -3.95], 36, t, 0.4)],
  [35.2, ({ u }) => glide(front, hold([0.04, 1.45, -1.3], [0, 1.02, -4.1], 40), u)],
  [38.7, () => hold([0.35, 1.55, -0.75], [0, 1.1, -4.1], 42)],
  [42.85, ({ u }) => hold(beforeClock(0.95 - 0.1 * u, 0.2), [clockAt[0], clockY - 0.03, clockAt[1]], 38)],
  [44.9, face(0.38, 0.12)],
  [48.2, ({ u }) => glide(wide, front, 0.35 + 0.3 * u)],
  [51.5, overNobody('professor')],
  [55.2, face(0.42, -0.3)],
  [59.3, overNobody('masha')],
  [63.1, face(0.44, 0.3)],
  [67, overNobody('pavel')],
  [70.8, face(0.42, -0.22)],
  [75.1, overNobody('svetlana')],
  [77.8, face(0.44, 0.2)],
  [84.3, overNobody('kolya', 1.35, 1.2)],
  [88, face(0.42, 0.02)],
  [
    92.2,
    ({ u }) => glide(hold([0.3, 1.32, -2.0], [0.02, 1.02, -4], 38), hold([0.22, 1.28, -2.25], [0.02, 1.04, -4], 38), u),
  ],
  [97.2, ({ u }) => glide(wide, hold([-0.95, 1.95, 1.3], [0.1, 0.9, -3.8], 45), u)],
  [98.95, face(0.4, -0.1)],
  [99.6, ({ t }) => handHeld([0.25, 1.35, -2.3], [-0.2, 1.05, -3.9], 44, t, 1)],
  [102.1, () => hold([-0.35, 1.55, -1.35], [-1.8, 1.1, -4.2], 52)],
  [
    104.6,
    ({ u }) =>
      hold(beforeClock(1.75 - 0.1 * u, 0.85, -0.05), [clockAt[0] + 0.35, clockY - 0.08, clockAt[1] + 0.12], 42),
  ],
  [
    106,
    // Along the wall: now one sees who is setting the clock.
    () =>
      hold(
        [clockAt[0] + 0.345 * 1.05 + 0.939 * 0.3, 1.5, clockAt[1] + 0.939 * 1.05 - 0.345 * 0.3],
        [clockAt[0] + 0.939 * 0.34, 1.48, clockAt[1] - 0.345 * 0.34],
        46,
      ),
  ],
  // Where his guests stand.
  [107.45, ({ u }) => hold([landing[0], 1.86, landing[1]], [inside[0], 1.36 - 0.03 * u, inside[1]], 46)],
];

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const man = new Person(r, eater);
    const room = build(r);
    // The part after the prefix goes to `drawFace`. 360 by 288 has the proportions of `FACE`, 2.5
    // to 2, which keeps irises round.
    const faces = new TextureTable(r, { 'face:': (key) => [360, 288, drawFace(key), { clamp: true }] });
    // Matched by position alone: the names and the builders below must stay in the same order.
    const [mask, print, food, coat, hole, egg, aspic, fork, bite, knife] = [
      buildFace,
      buildPrintPatch,
      buildFood,
      buildCoat,
      buildHole,
      buildEgg,
      buildAspic,
      buildFork,
      buildBite,
      buildKnife,
    ].map((fill) => r.build(fill));
    const printed = r.texture(256, printTex, { clamp: true });
    const dial = r.build((b) => clock(b, 0.17, 12));
    // Length as a share of the dial's 0.17, then thickness. Each box is moved up by half its
    // length, so that it turns about its end: the hour hand is 0.085 long and centred at 0.0425.
    const [hourHand, minuteHand] = [
      [0.5, 0.018],
      [0.78, 0.011],
    ].map(([long, thick]) =>
      r.build((b) => b.at(0, 0.085 * long! * 2 * 0.5, 0, () => b.box(thick!, 0.17 * long!, 0.004, 0x1c1a20))),
    );
    const plain = r.build((b) => b.prism(28, 0.155, 0.155, 0, 0.155, 0.155, 0.004, 0xf8f4e8));

    const faceOf = (t: number) => {
      const { eyes, brows, mouth, gaze } = poseAt(t);
      return faces.get(`face:${faceKey(eyes, brows, mouth, gaze)}`)!;
    };
    const drawClock = (t: number) => {
      const m = M4.chain(M4.translate(clockAt[0], clockY, clockAt[1]), M4.rotY(clockYaw));
      r.draw(dial!, m);
      // The kit's clock stands still: a clean face covers its hands.
      r.draw(plain, M4.chain(m, M4.translate(0, 0, 0.052), M4.rotX(Math.PI / 2), M4.scale(0.72, 1, 0.72)));
      // Hours with a fraction drive both hands, negative because clockwise is a negative turn seen
      // from the front. At 3.5 the hour hand stands at 105 degrees and the minute hand, after
      // three and a half rounds, points down. Slightly different depths keep the hands apart.
      const hours = hoursAt(t);
      r.draw(hourHand!, M4.chain(m, M4.translate(0, 0, 0.06), M4.rotZ((-hours / 12) * 2 * Math.PI)));
      r.draw(minuteHand!, M4.chain(m, M4.translate(0, 0, 0.064), M4.rotZ(-hours * 2 * Math.PI)));
    };

    return {
      *warm() {
        // Eight looks per second of film, with a pause every 40, or five seconds, that reports the
        // share done. A face shown for less than an eighth of a second can slip through and is
        // then fetched by `render`.
        const steps = DURATION * 8;
        for (let at = 0; at < steps; at++) {
          faceOf(at / 8);
          if (at % 40 === 0) yield at / steps;
        }
      },
      render(time) {
        const t = clamp(time, 0, DURATION);
        const pose = poseAt(t);
        const breath = Math.sin(t * 1.7);
        // The neck gives back most of what the spine leans, so the chest breathes while the head
        // stays nearly level. One breath takes about 3.7 seconds.
        const m = solve({
          ...pose,
          sp: V3.add(pose.sp!, [-0.012 * breath, 0, 0]),
          nk: V3.add(pose.nk!, [0.01 * breath, 0, 0]),
        });
        const index = shots.findLastIndex(([from]) => from <= t);
        const [from, camera] = shots[index]!;
        // The last shot has no successor and runs to `DURATION`. In the first, from 0 to 5.8, a
        // time of 1.45 gives 0.25.
        const u = clamp((t - from) / ((shots[index + 1]?.[0] ?? DURATION) - from));
        frame.clear();
        const stairs = { pos: [landing[0], 2.1, landing[1]], color: [1.3, 1.2, 1], fall: 0.3 };
        // On the landing the lamp of the stairs takes the place of the second point, so there are
        // still three.
        frame.begin(t < 107.45 ? light : { ...light, points: [light.points![0]!, light.points![2]!, stairs] }, {
          near: 0.05,
          far: 40,
          fx: { vignette: 0.28, grain: 0.02, time: t },
          ...camera({ t, u, head: m.pts.head }),
        });
        draw(r, room, armchairAt(t), doorAt(t));
        drawClock(t);
        // Drawn twice from the same solved pose, once as shadow and once as himself, so the two
        // cannot drift apart.
        const act = (options?: DrawOptions) => man.draw(m, { grips: { L: pose.gL, R: pose.gR } }, options);
        throwShadows(r, floorAt(0.002), { lamp: [0, 2.3, -3] }, act, 0.3);
        act();
        r.draw(mask!, man.headFrame(m), { texture: faceOf(t), rim: 0.16 });
        // Has to follow the body: blending needs the shirt already there behind the letters.
        r.draw(print!, m.chest, { texture: printed, blend: true });

        r.draw(food!, null, { spec: [0.15, 16] });
        // Scales all three waves, so at 0 the aspic rests in its plain shape. Their rates differ,
        // which keeps tilt, width and height out of step.
        const trembles = trembleAt(t);
        const [ax, ay, az] = dishes.aspic;
        r.draw(
          aspic!,
          M4.chain(
            M4.translate(ax, ay, az),
            M4.rotZ(0.035 * trembles * Math.sin(t * 42)),
            M4.scale(1 + 0.03 * trembles * Math.sin(t * 37), 1 + 0.05 * trembles * Math.sin(t * 31), 1),
          ),
          { spec: [0.5, 24] },
        );
        // Midway between the palms. It is passed as a function, so it is worked out only if
        // `coatAt` calls it.
        const between = (): Matrix => {
          const [a, b] = [M4.point(m.handL, [0, -0.08, 0]), M4.point(m.handR, [0, -0.08, 0])];
          return M4.translate((a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + 0.005, (a[2] + b[2]) / 2);
        };
        const dish = coatAt(t, between);
        r.draw(coat!, dish);
        for (const { hole: made, egg: hidden, at } of eggs) {
          // Holes and eggs are placed in the frame of the dish and travel with it. Once their time
          // has come they stay to the end.
          if (t >= made) r.draw(hole!, M4.mul(dish, M4.translate(...at)));
          if (t >= hidden) r.draw(egg!, M4.chain(dish, M4.translate(at[0], at[1] + 0.008, at[2]), M4.rotY(at[0] * 40)));
        }
        const course = courseAt(t);
        if (course && course.dish !== 'cake') {
          const { dish: name, dips, eats } = course;
          const grip = M4.point(m.handR, [0.012, -0.085, 0.01]);
          // 0 aims the fork down at the table, 1 at the mouth. With a dip at 10 and a bite at 12
          // it starts up at 10.1, arrives by 11.9, stays until 12.3 and is back by 12.9.
          const near = rise(t, dips + 0.1, eats - 0.1) * (1 - rise(t, eats + 0.3, eats + 0.9));
          const target = V3.lerp(V3.add(grip, [0.08, -0.12, 0.14]), mouthOfHead(m.head), near);
          const y = V3.norm(V3.sub(target, grip));
          // The fork lies along `y`, and two cross products complete the right angles. This needs
          // a fork that does not point straight along z, where the first product would be zero.
          const x = V3.norm(V3.cross(y, [0, 0, 1]));
          const place = basisM(V3.add(grip, V3.mul(y, 0.03)), x, y, V3.cross(x, y));
          r.draw(fork!, place, { spec: [0.4, 30] });
          // Goes at 0.12 after the bite, while the fork is still at the mouth, so the morsel
          // vanishes there and not on the way back.
          if (t > dips + 0.1 && t < eats + 0.12)
            r.draw(bite!, M4.mul(place, M4.translate(0, 0.115, 0.004)), { tint: biteColours[name] });
        }
        if (course?.dish === 'cake') {
          // Held over the cake, then laid down beside it.
          const grip = M4.point(m.handR, [0.012, -0.085, 0.01]);
          const place =
            t < knifeDown
              ? M4.chain(M4.translate(...grip), M4.rotX(Math.PI - 0.25))
              : M4.chain(M4.translate(0.24, 0.812, -3.78), M4.rotY(1.2), M4.rotX(Math.PI / 2));
          r.draw(knife!, place, { spec: [0.4, 30] });
        }
        const fade = rise(t, 109.5, 109.98);
        return { polys: frame.polys, shot: { scene: 'room', cam: String(index) }, fade };
      },
    };
  },
};
