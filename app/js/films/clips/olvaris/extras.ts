/*
 * Turns a moment of film time into a picture: the scene functions take t, and mostly the shot as
 * well, and return a world of cast, camera and light. Motion comes from u, the seconds since the
 * shot began, and from b, the beat at t. A pose is started by a helper such as base, walk or
 * seated, changed in place step by step, and then handed to a person builder such as crooner or
 * agentA. Office scenes go through oval, while the others write out their world directly. Nothing
 * is stored here between calls, so a pose follows from the arguments alone.
 */
import { ease, lerp, type Shot } from '#kits/films/frame.ts';
import { between as betweenHands } from '#kits/films/staged.ts';
import { span } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Player } from '../kit/theatre.ts';
import { face, POOL, partnerSpot, place, SHELF_TH, SPOTS, wallPoint, wallYaw } from './office.ts';
import { agentA, crooner, partner, partnerStand, president, presidentSeated } from './people.ts';
import { arms, base, bounce, kickStep, lying, mood, seated, setArms, singHead, sway, walk } from './poses.ts';
import { beatAt, song } from './shots.ts';
import { cam, domeMarch, oval, stageDance, type World, type WorldFunction } from './worlds.ts';

const { cos, max, PI, sin } = Math;

/** A rod in somebody's hand, with its line. */
const rodInHand =
  (side: 'L' | 'R' = 'R', long = 1): NonNullable<Player['carries']> =>
  ({ draw }, { m }) =>
    draw(
      'rod',
      M4.chain(
        M4.translate(...M4.point(m[`hand${side}`], [0, -0.075, 0])),
        M4.rotY(0.25),
        M4.rotX(0.5),
        M4.scale(long),
      ),
    );

// ── The office ──

/** Two and a half seconds in which nothing happens but five fingers. */
const plate: WorldFunction = (t) =>
  oval(
    t,
    [presidentSeated(t, { mood: 'tired', neck: [0.25, 0, 0.1 * sin(t)] })],
    cam([lerp(0.5, 0.25, t / 2.3), 1.08, -1.75], [0.02, 0.98, -3.3], 36),
  );

const shelf: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // He starts 0.3 radians before SHELF_TH and gains 0.16 a second, so he passes it after 0.3 /
  // 0.16 = 1.875 seconds. The walk phase below runs on the same u; changing one rate alone makes
  // the steps disagree with the distance covered.
  const angle = SHELF_TH - 0.3 + 0.16 * u;
  const [x, , z] = wallPoint(angle, 0, 1);
  const p = walk(base(x, z, wallYaw(angle) + 0.5), 0.75 * u, 0.7);
  setArms(p, [1.9 + 0.2 * sin(2 * t), 0, 1.1, 0.2], 'present');
  singHead(p, t, 0.7);
  // The eye stands still, and the aim is 70 per cent his place and 30 per cent a fixed point, so
  // the camera turns less than he moves.
  const eye = wallPoint(SHELF_TH + 0.3, 1.45, 3.4);
  return oval(t, [crooner(mood(p, 'proud'), t)], cam(eye, [lerp(x, -5, 0.3), 1.45, lerp(z, 1.9, 0.3)], 44));
};

/** In every law there are forty commas, and somebody has to count them. */
const readers: WorldFunction = (t) => {
  const b = beatAt(t);
  const cast = [0, 1, 2].map((i) => {
    const angle = SHELF_TH + (i - 1) * 0.2;
    const [x, , z] = wallPoint(angle, 0, 1.05);
    // Each reader is half a beat behind his neighbour in the sway, and 0.3 of a beat apart in the
    // turning of the head, so the three never move as one block.
    const p = sway(base(x, z, wallYaw(angle)), b + 0.5 * i, 0.5);
    p.neck = [0.42, 0.28 * sin(PI * (b + 0.3 * i)), 0];
    return agentA(`a${i}`, p, t, {
      grips: 'hold',
      holds: { L: (m) => M4.point(m.chest, [0.13, 0.1, 0.36]), R: (m) => M4.point(m.chest, [-0.13, 0.1, 0.36]) },
      // The book is placed from the same skeleton m that the two grips are measured from, so it
      // follows the swaying chest without a position of its own.
      carries: ({ draw }, { m }) => draw('openBook', M4.chain(betweenHands(m, -0.02), M4.rotX(-0.7))),
    });
  });
  return oval(t, cast, cam(wallPoint(SHELF_TH - 0.1, 1.5, 3.5), wallPoint(SHELF_TH, 1.3, 0.8), 42));
};

/** Everything that leans over his desk says the same. */
function refusing(t: number, spots: readonly (readonly [x: number, z: number, y?: number])[]): Player[] {
  const b = beatAt(t);
  return spots.map(([x, z, y = 0], i) => {
    // They face (0, -3.9), a point behind the cameras of both scenes that use this, at z -3.55 and
    // -3.6. That is why the whole group seems to lean towards the viewer.
    const p = base(x, z, face([x, z], [0, -3.9]));
    p.spine = [0.3, 0, 0];
    p.neck = [-0.18, 0, 0.05 * sin(PI * b + i)];
    // The right forearm swings once per beat, while the head above needs two beats for a full
    // shake. Adding i shifts each person a little so that the fingers don't wag in unison.
    setArms(p, [0.5, 0.2, 0.2, 0.8], [1.35, 0.1, 0.05, 0.95 + 0.3 * sin(2 * PI * b + i)]);
    // A height of its own goes together with ground: false. Spots without y, or with y equal to 0,
    // keep the height that base gave them.
    if (y !== 0) Object.assign(p, { ground: false, y });
    mood(p, 'determined');
    const more = { grips: { R: 'point', L: 'flat' } as const };
    // The first spot belongs to the crooner, and the agents count from the second, so spot 1 is a0
    // and spot 2 is a1. Reordering the spots changes who stands where.
    return i === 0 ? crooner(p, t, more) : agentA(`a${i - 1}`, p, t, more);
  });
}
const no: WorldFunction = (t, sh) => {
  // One value k moves all three up to the desk during the first half second. The crooner covers
  // 1.0 and the agents 1.1, so they arrive together although they start from different depths.
  const k = ease((t - sh.start) / 0.5);
  return oval(
    t,
    refusing(t, [
      [0, lerp(-1.2, -2.2, k)],
      [-0.75, lerp(-1, -2.1, k)],
      [0.75, lerp(-1, -2.1, k)],
    ]),
    cam([0.05, 1.28, -3.55], [0, 1.42, -2], 62),
  );
};
/** And so does everything behind the furniture. */
const no2: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // Somebody with up(0.25) waits 1.5 below the floor until 0.25 seconds and is fully up at 0.53;
  // the last one, up(0.95), arrives at 1.23. When ease reaches 1 the product is -0, which still
  // equals 0, so refusing then treats the spot as one on the floor.
  const up = (late: number) => -1.5 * (1 - ease((u - late) / 0.28));
  return oval(
    t,
    refusing(t, [
      [0, -2.15],
      [-0.8, -2.1, up(0.25)],
      [0.8, -2.1, up(0.4)],
      [-1.75, -1.3, up(0.6)],
      [1.75, -1.3, up(0.75)],
      [0.05, -0.9, up(0.95)],
    ]),
    cam([0.05, 1.42, -3.6], [0, 1.4, -2], 72, 0.08 * sin(t * 3)),
  );
};

const line: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const b = beatAt(t);
  const cast = [-1.9, -0.95, 0, 0.95, 1.9].map((x, i) => {
    // The odd places are a whole step out of phase with the even ones, so neighbours kick
    // alternate legs.
    const p = kickStep(base(x, -1.35, 0), b * 2 + (i % 2), 0.85);
    setArms(p, [0.3, 0, 1.25, 0.35], [0.3, 0, 1.25, 0.35]);
    // The crooner has the middle place, and the agents' numbers close up around him: places 0, 1,
    // 3 and 4 become a0, a1, a2 and a3. Without the shift a2 would be skipped.
    return i === 2 ? crooner(mood(p, 'happy'), t) : agentA(`a${i > 2 ? i - 1 : i}`, p, t);
  });
  return oval(
    t,
    [...cast, presidentSeated(t, { mood: u > 2 ? 'tired' : 'surprised' })],
    cam([lerp(-0.8, 0.8, ease(u / 4)), 0.75, 1.9], [0, 1.15, -1.8], 50),
  );
};

/** A flower of six gentlemen; one has to stand on the ceiling to see it. */
export function flower(
  t: number,
  n: number,
  radius: number,
  h: number,
  middle: readonly [number, number],
  turn = 0,
): Player[] {
  const b = beatAt(t);
  return Array.from({ length: n }, (_, i) => {
    // Place 0 lies on the +z side of the middle, and the rest follow at equal angles, 60 degrees
    // apart for n = 6. The same angle serves as yaw, so the bodies point outwards like petals, and
    // turn rotates places and bodies together.
    const angle = (2 * PI * i) / n + turn;
    const p = lying('agent', base(middle[0] + radius * sin(angle), middle[1] + radius * cos(angle), angle), { h });
    // This runs between 0 and 1 and back in two beats, with odd places opposite to even ones: on
    // beat 0 the even ones have up = 1 and the odd ones 0. The pattern closes around the ring only
    // when n is even, as with 6 and 8.
    const up = 0.5 + 0.5 * cos(PI * (b + (i % 2)));
    // The legs spread as they come down: the sideways angle is 0.1 at up = 1 and 0.35 at up = 0.
    // The arms below do the same, from 0.95 out to 1.45.
    p.hipL = [1.25 * up, 0, 0.1 + 0.25 * (1 - up)];
    p.hipR = [1.25 * up, 0, 0.1 + 0.25 * (1 - up)];
    // Both knees get the very same array, so writing into one element later would bend the other
    // knee too. Assign a new array to change just one.
    p.knL = p.knR = [0.25 * up, 0, 0];
    setArms(p, [0.15, 0, 1.45 - 0.5 * up, 0.1], [0.15, 0, 1.45 - 0.5 * up, 0.1]);
    // There are four looks for any n, so with six petals a0 and a1 appear twice.
    return agentA(`a${i % 4}`, p, t);
  });
}
const rug: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // The eye is 0.001 off the point straight above its target. Looking exactly along the vertical
  // would leave a look-at camera without a defined sideways direction.
  return oval(t, flower(t, 6, 0.98, 0.02, [0, 0.3]), cam([0, 3.75, 0.3 + 0.001], [0, 0, 0.3], 66, 0.22 * u));
};

/** The ruler is a rod, the telephone's wire a line, and the basket a river. */
const rod: WorldFunction = (t) => {
  // The hands and the ruler share this one value. The ruler is moved to exactly the point the
  // right hand holds, (-0.05, 1.12 + dip, -3.4), so a change to either place must be made in both.
  const dip = 0.1 * sin(t * 1.6);
  const p = partnerStand(...partnerSpot('two'), 0.9, t);
  setArms(p, [0.9, 0.6, 0, 1.7], 'rest');
  return oval(
    t,
    [
      presidentSeated(t, {
        mood: 'happy',
        grips: { R: 'hold', L: 'hold' },
        holds: { R: [-0.05, 1.12 + dip, -3.4], L: [0.03, 1.06 + dip, -3.52] },
        carries: ({ draw }) => draw('ruler', M4.chain(M4.translate(-0.05, 1.12 + dip, -3.4), M4.rotX(-0.35 + dip))),
      }),
      partner(mood(p, 'in love'), t),
    ],
    cam([-1.15, 1.35, -1.55], [-0.3, 1.12, -3.6], 44),
  );
};
const bin: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // Nothing happens for a second and a half, then pull goes from 0 to 1 by 2.0 seconds. Hand,
  // ruler, fish, thread and the surprised face all hang on it, which keeps them in step.
  const pull = ease((u - 1.5) / 0.5);
  return oval(
    t,
    [
      presidentSeated(t, {
        mood: pull > 0.5 ? 'surprised' : 'calm',
        grips: { R: 'hold' },
        holds: { R: [0.05, 1.12 + 0.2 * pull, -3.42] },
        carries: ({ draw }) => {
          draw('ruler', M4.chain(M4.translate(0.05, 1.12 + 0.2 * pull, -3.42), M4.rotX(-0.4 - 0.3 * pull)));
          // The height of the fish: 0.25, down in the basket, before the pull, and 1.0, well clear
          // of the 0.41 rim, after it.
          const up = 0.25 + 0.75 * pull;
          draw('basket', M4.translate(0.05, 0, -2.15));
          // The fish is turned by 1.45 radians, nearly a right angle, so it hangs head up. Its
          // wriggle is multiplied by pull, so it keeps still until it is hauled out.
          draw(
            'paperFish',
            M4.chain(
              M4.translate(0.05, up, -2.15),
              M4.rotY(0.5 + 0.6 * sin(t * 6) * pull),
              M4.rotZ(1.45),
              M4.scale(1.5),
            ),
          );
          // The thread mesh is 0.72 long, so the wanted length is divided by 0.72. It starts 0.2
          // above the fish and ends at 1.5 + 0.2 * pull: before the pull it runs from 0.45 to 1.5,
          // a length of 1.05, and afterwards from 1.2 to 1.7, a length of 0.5.
          draw(
            'thread',
            M4.chain(M4.translate(0.05, up + 0.2, -2.15), M4.scale(1, (1.5 + 0.2 * pull - up - 0.2) / 0.72, 1)),
          );
        },
      }),
    ],
    cam([0.95, 0.95, -0.55], [0.08, 0.66, -2.7], 48),
  );
};

const worms: WorldFunction = (t) => {
  const b = beatAt(t);
  const p = sway(partnerStand(...partnerSpot('close'), 1.1, t), b, 0.5);
  p.neck = [0.12, -0.1, 0.12 * sin(PI * b)];
  return oval(
    t,
    [
      partner(mood(p, 'happy'), t, {
        grips: { L: 'hold', R: 'flat' },
        holds: { L: (m) => M4.point(m.chest, [0.08, 0.2, 0.36]), R: (m) => M4.point(m.chest, [0, 0.12, 0.36]) },
        carries: ({ draw }, { m }) => {
          // Glass and worms are all placed through this one matrix between the hands, so the worms
          // stay inside however the body sways.
          const jar = M4.chain(betweenHands(m, 0), M4.translate(0, 0.02, 0.02));
          for (let worm = 0; worm < 5; worm++) {
            // Five steps of 1.26 make very nearly a full circle of 6.28, so another number of
            // worms needs another step.
            const angle = worm * 1.26;
            const lean = 0.35 * sin(PI * b + worm * 0.5);
            draw(
              'worm',
              M4.chain(
                jar,
                M4.translate(0.03 * sin(angle), 0.06, 0.03 * cos(angle)),
                M4.rotZ(lean),
                M4.scale(1, 0.9 + 0.25 * song.bang(b), 1),
              ),
            );
          }
          // The glass is blended, so it is drawn after the worms that have to show through it.
          draw('jar', jar, { blend: true, spec: [1, 40] });
        },
      }),
    ],
    cam([-1.05, 1.42, -2.35], [-2.05, 1.4, -3.25], 40),
  );
};

/** Seen through a door that is not quite shut. */
const peek: WorldFunction = (t) => {
  // The play's over step lays the iris texture on top of this shot, picked by the name peek;
  // renaming the shot would lose the keyhole look.
  const p = partnerStand(...partnerSpot('two'), 0.9, t);
  p.neck = [0.1, 0.25, 0];
  setArms(p, [0.8, 0.4, 0.1, 1.3], [0.6, 0.1, 0.2, 0.9]);
  return oval(
    t,
    [partner(mood(p, 'happy'), t), presidentSeated(t, { mood: 'laughing' })],
    cam([0.15, 1.45, 4.4], [-0.35, 1.12, -3.7], 20),
  );
};

const idea: WorldFunction = (t, sh) => {
  // The step forward and the raised arm share k and finish together after a quarter of a second.
  // With a yaw close to PI he faces -z, where the camera stands.
  const k = ease((t - sh.start) / 0.25);
  const p = base(0.5, lerp(1.4, 0.9, k), PI - 0.15);
  setArms(p, 'rest', [2.1 * k, 0.1, 0.2, 0.7]);
  singHead(p, t, 0.6);
  return oval(t, [crooner(mood(p, 'mad'), t, { grips: { R: 'point' } })], cam([0.2, 1.5, -0.5], [0.45, 1.55, 1], 42));
};

const invite: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // He turns from 0.47 to about -0.43 radians within the first 0.8 seconds, swinging through the
  // straight-ahead direction.
  const p = base(0.85, -2.05, 0.15 * PI - 0.9 * ease(u / 0.8));
  p.neck = [0.15, -0.2, 0.05];
  const q = partnerStand(-0.05, -1.85, 1.45, t);
  setArms(q, [1.1, -0.1, 0.2, 0.35], 'rest');
  return oval(
    t,
    [
      crooner(mood(p, 'surprised'), t),
      partner(mood(q, 'happy'), t, { grips: { L: 'open' } }),
      presidentSeated(t, { mood: 'happy' }),
    ],
    cam([lerp(-0.35, -0.15, u / 2.7), 1.4, 0.55], [0.35, 1.35, -2.2], 40),
    { dim: 0.92 },
  );
};
/** For thirty years he has said what is not allowed. Now he asks. */
const may: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const p = base(1.5, -3.3, -0.85);
  p.spine = [0.14, 0, 0];
  p.neck = [0.12, -0.3, 0.1];
  // The hands come together between 0.3 and 0.9 seconds; before that the blend is 0 and the arms
  // stay as base left them.
  arms(p, 'pray', 'pray', ease((u - 0.3) / 0.6));
  // Half a sine wave makes exactly one nod: 0 at 1.9 seconds, the full 0.14 at 2.2, and 0 again at
  // 2.5. The crooner's face changes to surprised at 2.2, at the bottom of that nod, so the two
  // times belong together.
  const nods = 0.14 * sin(PI * span(u, 1.9, 2.5));
  return oval(
    t,
    [
      crooner(mood(p, u > 2.2 ? 'surprised' : 'shy'), t, { grips: 'flat' }),
      presidentSeated(t, { mood: u > 1.6 ? 'happy' : 'surprised', neck: [0.02 + nods, 0.65, 0] }),
    ],
    cam([lerp(0.5, 0.62, u / 2.7), 1.42, lerp(-0.75, -1, u / 2.7)], [0.78, 1.28, -3.5], 40),
    { dim: 0.96 },
  );
};

// ── Freedom ──

const glasses: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const b = beatAt(t);
  const cast = [-1.35, -0.45, 0.45, 1.35].map((x, i) => {
    // They come free from left to right, at 0.2, 0.4, 0.6 and 0.8 seconds. Pose and look both
    // switch on this flag, with no blending between them.
    const isFree = u > 0.2 + i * 0.2;
    const p = isFree ? sway(base(x, -1.1, 0), b * 2 + i, 1) : base(x, -1.1, 0);
    if (isFree) arms(p, 'wide', 'wide', 0.7);
    return agentA(`a${i}`, mood(p, 'happy'), t, {
      look: isFree ? 'free' : 'agent',
      // The sparks take a time on the film's clock, hence sh.start plus the same delay as in
      // isFree. If the two delays differ, the burst no longer covers the change of look.
      carries: ({ fx }) => fx.sparks([x, 1.2, -0.9], sh.start + 0.2 + i * 0.2, { count: 14, speed: 2.2, size: 0.05 }),
    });
  });
  return oval(t, cast, cam([0, 1.15, 1.9], [0, 1.15, -1.2], 46));
};

/** What he wears below, the lamp on the wall sees for the first time. */
const alarm: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // A product of a rise and a fall: up climbs from 0 to 1 between 0.25 and 0.7 seconds, holds, and
  // returns to 0 between 2.2 and 2.5.
  const up = ease((u - 0.25) / 0.45) * (1 - ease((u - 2.2) / 0.3));
  const [x, z] = SPOTS.chair;
  const p = seated('president', base(x, z + 0.06, 0), 0.57);
  const stands = base(x + 1.28 * up, z + 0.1, 0);
  // Sitting and standing are two separate poses with no blend. The swap happens at up = 0.02, when
  // the standing one is still only 0.026 to the side of the chair, and the same test puts him back
  // at the end.
  const pose =
    up > 0.02
      ? mood(setArms(stands, [0.5, 0, 0.6, 0.9], [0.5, 0, 0.6, 0.9]), up > 0.9 && u > 0.9 ? 'scared' : 'happy')
      : p;
  const q = partnerStand(...partnerSpot('two'), 0.7, t);
  setArms(q, [1.6, 0, 0.6, 0.9], 'rest');
  return oval(
    t,
    [president(pose, t), partner(mood(q, u > 0.9 ? 'scared' : 'happy'), t, { carries: rodInHand('L') })],
    cam([2.2, 1, -1.1], [0.5, 0.98, -3.9], 50),
  );
};
const guards: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const cast = [0, 1, 2, 3].map((i) => {
    // The four are a quarter turn apart on an ellipse and need 2 * PI / 1.9, about 3.3 seconds,
    // for a lap. Adding PI / 2 to the angle turns each from looking outwards to looking roughly
    // along the path.
    const angle = 1.9 * u + (i * PI) / 2;
    const [x, z] = [2.1 * sin(angle), 0.1 + 1.3 * cos(angle)];
    const p = walk(base(x, z, angle + PI / 2), u * 2.4 + i * 0.3, 1.3);
    setArms(p, [2.6, 0, 0.4, 0.4 + 0.3 * sin(t * 17 + i)], [2.6, 0, 0.4, 0.4 - 0.3 * sin(t * 17 + i)]);
    return agentA(`a${i}`, mood(p, 'scared'), t, { look: 'free' });
  });
  return oval(
    t,
    [...cast, presidentSeated(t, { mood: 'sad' })],
    cam([0.3, 1.9, 3.4], [0, 0.95, -1.2], 50, 0.06 * sin(t * 9)),
  );
};

// ── Nobody has noticed ──

const seatOfNut = M4.chain(place(SPOTS.chair[0], SPOTS.chair[1] + 0.05), M4.translate(0, 0.46, 0), M4.scale(0.82));

/** A look to the left, a look to the right, and he goes down with his ship, smiling. */
const sink: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // Three moves add up: the head reaches 0.55 at 0.2 seconds, swings to -0.55 between 0.45 and
  // 0.65, and is back at 0 by 1.1. The amounts 0.55 - 1.1 + 0.55 must cancel, or he would sink
  // with his head turned.
  const looks = 0.55 * ease(u / 0.2) - 1.1 * ease((u - 0.45) / 0.2) + 0.55 * ease((u - 0.9) / 0.2);
  const he = presidentSeated(t, { neck: [0.02, looks, 0], mood: u < 1 ? 'shy' : 'smug' });
  // The finished pose is lowered here, after presidentSeated has built it, starting at 1.15
  // seconds, just after the last look. He is 0.62 down at 2.0 seconds.
  he.pose.y -= 0.62 * ease((u - 1.15) / 0.85);
  he.pose.ground = false;
  return oval(t, [he], cam([0.3, 1.12, -1.45], [0.06, 1.08, -3.8], 33));
};
/** Three people who walk as if they were none. */
const chair: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const b = beatAt(t);
  // All three advance at the same 0.85 a second, so the gaps between them never change, and only
  // the step phase differs by 0.3 per person.
  const sneaking = (x: number, i: number) => {
    const p = walk(base(x + 0.85 * u, 0.4, PI / 2), b + 0.3 * i, 0.8);
    p.spine = [0.32, 0, 0];
    // The bend is added to what walk has just set, so the legs keep swinging while the body
    // crouches. These lines must follow walk, and a plain assignment would freeze the knees.
    p.knL = [p.knL[0] + 0.5, 0, 0];
    p.knR = [p.knR[0] + 0.5, 0, 0];
    p.hipL = [p.hipL[0] + 0.3, 0, 0.04];
    p.hipR = [p.hipR[0] + 0.3, 0, 0.04];
    p.neck = [-0.1, -0.9, 0];
    return setArms(p, [0.9, 0.2, 0.2, 1.6], [0.9, 0.2, 0.2, 1.6]);
  };
  return oval(
    t,
    [
      partner(mood(sneaking(1.7, 0), 'smug'), t, { carries: rodInHand('R', 0.8) }),
      president(mood(sneaking(0.35, 1), 'happy'), t),
      crooner(mood(sneaking(-1.35, 2), 'shy'), t),
    ],
    cam([-0.1, 1.25, 3.4], [0.05, 0.95, -2.6], 42),
    {},
    { nutAt: seatOfNut },
  );
};
const phone: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // The cast is empty: what sits in the chair is given by nutAt in the last argument, as in the
  // neighbouring scenes, so the seat stays the same across the cuts.
  return oval(
    t,
    [],
    cam([lerp(0.95, 0.75, u / 2), 1.05, lerp(-1.9, -2.1, u / 2)], [0.25, 1.02, -3.6], 38),
    {},
    { nutAt: seatOfNut, ringing: true },
  );
};
const scream: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  return oval(
    t,
    [],
    cam([0.25 - 0.05 * u, 1.3, lerp(-2.55, -2.85, ease(u / 0.5))], [0, 1.38, -3.9], 42),
    { scream: 1 - 0.6 * ease(u) },
    { nutAt: seatOfNut },
  );
};
const clap: WorldFunction = (t) => {
  const [x, z] = SPOTS.toy;
  return oval(t, [], cam([x - 1.15, 1.3, z - 0.75], [x, 1.2, z], 34), {}, { clap: t, nutAt: seatOfNut });
};

// ── On the stage ──

const boots: WorldFunction = (t) => ({
  scene: 'stage',
  cast: stageDance(t, [-1.6, -0.55, 0.5, 1.55], { move: 'kick', z: -1.3 }),
  camera: cam([-1.2, 0.22, 0.9], [0.6, 0.42, -1.4], 50, 0.1),
  light: { stage: 1, lit: 1, spots: [[0, 2.6, 4, [1, 0.7, 0.5]]] },
});

/** He stands in the light, and there is nothing that he wants there. */
function guestsOf(t: number, sh: Shot, fall: number): World {
  const u = t - sh.start;
  // While fall is 0 the dancers pass through untouched. Afterwards each keeps the place the dance
  // gives him but gets a fresh standing pose, and the spread of one keeps his other fields.
  const dancers = stageDance(t, [-2.5, -1.55, 1.65, 2.6], { move: 'cossack', z: -1.7 }).map((one, i) => {
    if (fall <= 0) return one;
    const p = base(one.pose.x, one.pose.z, 0.3 * (i - 1.5));
    p.neck = [-0.3, 0.4 * (i % 2 ? 1 : -1), 0.1];
    // The blend amount is i % 2, so only the second and fourth dancer raise a hand; for the others
    // it is 0.
    arms(p, 'rest', [2.3, 0.5, 0.3, 1.9], i % 2);
    return { ...one, pose: Object.assign(p, { mood: 'surprised', mouth: 0 }) };
  });
  const p = bounce(base(0.25, 0.15, 0.05), beatAt(t), 0.1);
  setArms(p, [0.35, -0.2, 0.4, 0.8], [0.35, -0.2, 0.4, 0.8]);
  singHead(p, t, 0.7);
  // This comes last on purpose: it replaces the arms set two lines above once the music has
  // stopped.
  if (fall > 0) setArms(p, [0.5, -0.2, 0.2, 0.9], 'rest');
  const q = partnerStand(-0.6, 0.05, 0.3, t);
  setArms(q, 'rest', [1.2, 0, 0.2, 1.5]);
  return {
    scene: 'stage',
    cast: [
      ...dancers,
      president(mood(p, fall > 0 ? 'happy' : 'shy'), t),
      partner(mood(q, fall > 0 ? 'in love' : 'determined'), t, { carries: rodInHand('R', 1) }),
    ],
    camera: cam([lerp(0.9, 0.5, u / 2.7), 1.15, lerp(4.4, 3.6, u / 2.7)], [-0.05, lerp(1.75, 1.6, u / 2.7), -1.4], 46),
    light: {
      stage: 1 - 0.35 * clamp(fall),
      lit: fall > 0 ? 0 : 1,
      fall,
      spots: [[0.1, 1.9, 3.4, [1, 0.9, 0.75]]],
    },
  };
}
const guests: WorldFunction = (t, sh) => guestsOf(t, sh, 0);
/**
 * Zero means the dance is still going on, so the first frame, where t equals sh.start, would show
 * one more moment of dancing. The lower bound of 0.001 makes the stop hold from the very first
 * frame.
 */
const stop: WorldFunction = (t, sh) => guestsOf(t, sh, max(0.001, t - sh.start));

// ── Posters, globe and flag ──

const chin: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  return {
    scene: 'posters',
    cast: [],
    camera: cam([0.75, 2.5 - 0.15 * u, 2.5 - 0.4 * u], [0.27, 2.35 - 0.2 * u, -0.6], 42, -0.05),
    light: { poster: 'portrait', spot: [0.2, 1.9, 2] },
  };
};

const march: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const cast = domeMarch(t, 8, (POOL.r + POOL.rim) / 2 + 0.1, 0.25).map((one) => {
    // The hop that domeMarch put into lift is moved into y, on top of the pool's edge, and lift is
    // cleared so that it doesn't count twice. The new values are worked out before any is
    // assigned, so lift is still read with its old value.
    Object.assign(one.pose, { ground: false, y: POOL.top + one.pose.lift, lift: 0 });
    return one;
  });
  return {
    scene: 'globe',
    cast,
    camera: cam([2.2, lerp(3.4, 4.6, u / 2.7), lerp(8.6, 7.6, u / 2.7)], [0, 1.9, 0], 48, 0.05),
    light: { lid: ease((u - 0.5) / 2), pool: 1 },
  };
};

const toe: WorldFunction = (t) => {
  const angle = 0.35;
  // He sits 0.22 outside the pool's radius, and angle + PI turns him to face its centre, so his
  // legs reach over the water. The hips below swing by opposite amounts, one up while the other
  // goes down.
  const [x, z] = [(POOL.r + 0.22) * sin(angle), (POOL.r + 0.22) * cos(angle)];
  const p = seated('president', base(x, z, angle + PI), POOL.top + 0.02);
  p.hipL = [1.25 + 0.12 * sin(t * 5), 0, 0.15];
  p.hipR = [1.25 - 0.12 * sin(t * 5), 0, 0.15];
  p.knL = p.knR = [0.75, 0, 0];
  setArms(p, [0.6, 0, 0.5, 0.4], [0.6, 0, 0.5, 0.4]);
  p.neck = [0.35, 0.1, 0];
  return {
    scene: 'globe',
    cast: [president(mood(p, 'happy'), t)],
    camera: cam([0.55, POOL.top + 0.6, 1.25], [x, POOL.top + 0.42, z], 44),
    light: { lid: 2, pool: 1 },
  };
};
/** It came up as soon as somebody asked for it. */
const fish: WorldFunction = (t) => {
  const angle = -1.32;
  // The middle of the rim: halfway between the inner and outer radius, at an angle almost on the
  // -x side.
  const [x, z] = [((POOL.r + POOL.rim) / 2) * sin(angle), ((POOL.r + POOL.rim) / 2) * cos(angle)];
  const p = base(x, z, 1.25);
  Object.assign(p, { ground: false, y: POOL.top });
  setArms(p, [0.95, -0.3, 0.35, 0.4], 'rest');
  singHead(p, t, 0.7);
  return {
    scene: 'globe',
    cast: [crooner(mood(p, 'proud'), t, { grips: { L: 'open' } })],
    camera: cam([0.35, POOL.top + 0.55, 3.1], [-0.85, POOL.top + 0.62, 1.15], 46),
    light: { lid: 2, pool: 1 },
  };
};
const star: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  return {
    scene: 'globe',
    cast: flower(t, 8, 1.35, POOL.top - 0.12, [0, 0], 0.5 * u),
    camera: cam([0.001, 8.6 - 0.4 * u, 0], [0, 0, 0], 52, 0.3 * u),
    light: { lid: 2, pool: 1 },
  };
};

const flagLine = (t: number, height: number, spots: readonly number[], z = -0.2): Player[] => {
  const b = beatAt(t);
  return spots.map((x, i) => {
    const p = kickStep(base(x, z, -0.08 * x), b * 2 + (i % 2), height);
    setArms(p, [0.3, 0, 1.3, 0.3], [0.3, 0, 1.3, 0.3]);
    // The crooner is found by x being exactly 0, not by his index, so a list of spots without a 0
    // has no crooner in it.
    return x === 0 ? crooner(mood(p, 'happy'), t) : agentA(`a${i % 4}`, p, t);
  });
};
const no3: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const cast = [-1.6, -0.8, 0, 0.8, 1.6].map((x, i) => {
    // At 1.3 seconds they all come 0.3 forward within 0.2 seconds, and the same value pushes the
    // arms out, so step and gesture land together.
    const stops = ease((u - 1.3) / 0.2);
    const p = sway(base(x, -0.1 + 0.3 * stops, -0.1 * x), beatAt(t) + i, 0.7);
    arms(p, [1.45, 0, 0.1, 0.15], [1.45, 0, 0.1, 0.15], stops);
    mood(p, 'determined');
    return i === 2 ? crooner(p, t, { grips: 'flat' }) : agentA(`a${i % 4}`, p, t, { grips: 'flat' });
  });
  return { scene: 'flag', cast, camera: cam([0, 1.05, 2.7 - 0.25 * u], [0, 1.3, -0.4], 50), light: {} };
};
const row: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  return {
    scene: 'flag',
    cast: flagLine(t, 1, [-2.4, -1.6, -0.8, 0, 0.8, 1.6, 2.4]),
    camera: cam([lerp(-2.6, 2.6, ease(u / 4)), 0.5, 3.2], [0, 1.2, -0.6], 52),
    light: { heroSpot: 0.6 },
  };
};
const hero: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const cast = [-2.1, 2.1].map((x, i) => {
    const p = sway(base(x, -1.2, -0.25 * x), beatAt(t) + i, 0.8);
    // The two mirror each other, each raising the arm nearer the middle: the left one for the man
    // at -2.1, the right one for the man at 2.1.
    setArms(p, x < 0 ? [1.9, -0.3, 0.6, 0.2] : 'rest', x < 0 ? 'rest' : [1.9, -0.3, 0.6, 0.2]);
    return agentA(`a${i}`, p, t);
  });
  // The opening in the picture grows from 1.6 to 3.4 seconds; the scene called hole then starts
  // with it fully open at 1.
  return {
    scene: 'flag',
    cast,
    camera: cam([0, 1.5, lerp(3.4, 2.4, u / 4)], [0, 2, -2.2], 50),
    light: { heroSpot: 1, hole: ease((u - 1.6) / 1.8) },
  };
};
/** Behind the great picture somebody has been sitting all the time. */
const hole: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  return {
    scene: 'flag',
    cast: [],
    camera: cam([0.2, 1.9, lerp(0.5, 0, u / 2.7)], [0, 2.25, -2.2], 46),
    light: { heroSpot: 1, hole: 1 },
  };
};

// ── Saturday ──

/** The rod over the water, its line straight down, and a float that has time. */
const fishing =
  (way: V): NonNullable<Player['carries']> =>
  ({ draw }, { m }, { t }) => {
    const hand = M4.point(m.handR, [0, -0.075, 0]);
    // The stick mesh is 1.95 long and is held 0.25 from its lower end, which leaves 1.7 to the
    // tip. This holds only if way has length 1, which is why the callers normalise it.
    const tip = V3.add(hand, V3.mul(way, 1.7));
    // A sideways axis at right angles to the rod. It would have no length if way pointed straight
    // along z, so way needs some x or y.
    const x = V3.norm(V3.cross(way, [0, 0, 1]));
    // A matrix written column by column: the sideways axis, the rod's direction as the mesh's y,
    // the third axis, and the origin 0.25 behind the hand. The name hides the imported place
    // inside this function.
    const place = [...x, 0, ...way, 0, ...V3.cross(x, way), 0, ...V3.sub(hand, V3.mul(way, 0.25)), 1];
    draw('stick', new Float32Array(place));
    // The x of the hand shifts the phase, so two floats side by side don't bob together.
    const bob = 0.02 * sin(t * 2.4 + hand[0]);
    // Stretched from 0.03 above the water line up to the tip, again divided by the mesh's 0.72: a
    // tip at 1.47 gives a scale of 2.
    draw('thread', M4.chain(M4.translate(tip[0], 0.03, tip[2]), M4.scale(1, (tip[1] - 0.03) / 0.72, 1)));
    draw('float', M4.translate(tip[0], 0.03 + bob, tip[2]));
  };

const boat: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // One value rocks everybody: it is added to y for the two who sit and to h for the one who lies,
  // so nobody slides against the others.
  const rock = 0.03 * sin(t * 1.3);
  const sits = (kind: 'president' | 'partner', x: number, yaw: number) => {
    const p = seated(kind, base(x, 0.36, yaw), 0.5);
    p.hipL = p.hipR = [1.3, 0, 0.12];
    p.knL = [1.15 + 0.15 * sin(t * 2), 0, 0];
    p.knR = [1.15 - 0.15 * sin(t * 2), 0, 0];
    setArms(p, [0.85, 0.35, 0, 1.05], [0.75, 0.3, 0, 1.1]);
    return Object.assign(p, { y: p.y + rock });
  };
  const a = sits('president', -0.72, 0.12);
  const b = sits('partner', 0.72, -0.12);
  // His head turns at 1.8 seconds and his face changes at 1.9; his neighbour's head follows at 1.9
  // and the laugh at 2.1. The order is the joke, so move these times together.
  a.neck = [0.08, 0.5 * ease((u - 1.8) / 0.3), 0];
  b.neck = [0.08, -0.35 + 0.6 * ease((u - 1.9) / 0.3), 0];
  // He has found something better than a wardrobe.
  const c = lying('agent', base(0.1, -0.12, PI / 2), { h: 0.5 + rock, rx: -1.4 });
  c.hipL = [0.45, 0, 0.1];
  c.hipR = [0.2, 0, 0.1];
  c.knL = [0.8, 0, 0];
  c.knR = [0.3, 0, 0];
  setArms(c, [2.7, 0.5, 0.2, 1.9], [2.7, 0.5, 0.2, 1.9]);
  return {
    scene: 'river',
    cast: [
      president(mood(a, u > 1.9 ? 'surprised' : 'happy'), t, {
        carries: fishing(V3.norm([-0.5, 0.75, 0.55])),
        grips: 'hold',
      }),
      partner(mood(b, u > 2.1 ? 'laughing' : 'happy'), t, {
        carries: fishing(V3.norm([0.5, 0.75, 0.55])),
        grips: 'hold',
      }),
      crooner(mood(c, 'asleep'), t),
    ],
    camera: { ...cam([lerp(0.6, 0.1, ease(u / 4)), 1.3, lerp(5.2, 4.3, ease(u / 4))], [0, 0.8, 0], 40), far: 260 },
    light: {},
  };
};

/**
 * The satisfies check makes sure that every entry is a WorldFunction while the exact names stay
 * known to the type checker.
 */
export const extras = {
  plate,
  shelf,
  readers,
  no,
  no2,
  line,
  rug,
  rod,
  bin,
  worms,
  peek,
  idea,
  invite,
  may,
  glasses,
  alarm,
  guards,
  sink,
  chair,
  phone,
  scream,
  clap,
  boots,
  guests,
  stop,
  chin,
  march,
  toe,
  fish,
  star,
  no3,
  row,
  hero,
  hole,
  boat,
} satisfies Record<string, WorldFunction>;
