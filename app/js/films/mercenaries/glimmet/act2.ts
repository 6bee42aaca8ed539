// An ambush, a fire, a mop, things that never happened, and too much politeness.
import { GlimmetCast } from '../kit/cast.ts';
import { also, between, crouch, nod, posed, prone, run, sitFloor, stand, supine } from './acting.ts';
import { ambushBase, sittingTinkrel } from './garage.ts';
import { danceSlinque, dragon, faceCam, leap, PILE_LAIR, penCrew, pile } from './lair.ts';
import { HAY, LS, PEN, PILE } from './places.ts';
import {
  type Actor,
  cam,
  clamp,
  ease,
  lerp,
  M4,
  man,
  type PoseRecord,
  type Scene,
  type SceneCard,
  type SceneProp,
  says,
  V3,
  zcam,
  zp,
  zpose,
  zprop,
} from './scene.ts';
import { card, mopper } from './stage.ts';
import type { Shot } from './timeline.ts';

// ── The ambush ──

/** They have all read that one hides behind one's own colour. */
function hidden(t: number): Actor[] {
  // The poses below are written in the ambush's own coordinates, and this is where they are
  // converted. `Omit` sees to it that no actor brings along a pose that has not been through
  // `zpose`.
  const place = (actor: Omit<Actor, 'pose'>, pose: PoseRecord): Actor => ({ ...actor, pose: zpose('ambush', pose) });
  // Only one of them uses it, as an addition to the turn of his head. The other movement is the
  // change at 106.4, a tenth of a second before the cut: korvash turns by 0.7, his head by another
  // 0.5, and the raised right hand comes down.
  const k = nod(t, 1);
  return [
    place(
      {
        cls: 'korvash',
        team: 'red',
        face: says('korvash', t, { mouth: 'frown', eyes: 'angry' }),
        grips: { R: 'point' },
      },
      crouch('korvash', 3.35, 3.5, -0.35 + (t > 106.4 ? 0.7 : 0), {
        depth: 0.4,
        nk: [-0.1, t > 106.4 ? 0.5 : 0, 0],
        ...(t < 106.4 && { hR: [-0.1, 0.42, 0.42] as const }),
      }),
    ),
    place(
      { cls: 'slinque', team: 'red', face: says('slinque', t, { mouth: 'shut', eyes: 'half' }) },
      crouch('slinque', 4.25, 3.35, -0.75, { depth: 0.4, nk: [-0.05, -0.1 + k, 0] }),
    ),
    place(
      { cls: 'hulmar', team: 'tarq', face: { eyes: 'shut', mouth: 'smile' } },
      stand('hulmar', -6.2, -0.4, 0.5, { hL: [0.1, 0.5, 0.3], hR: [-0.1, 0.5, 0.3] }),
    ),
    place({ cls: 'torchel', team: 'red' }, stand('torchel', 4.9, -6.3, -0.2)),
    place(
      { cls: 'grennik', team: 'red', hat: 'none', face: { eyes: 'wide' } },
      crouch('grennik', -3.5, -8.9, 0.2, { depth: 0.5 }),
    ),
    place(
      { cls: 'salvik', team: 'tarq', face: { eyes: 'wide', mouth: 'o' } },
      stand('salvik', -5, -6.6, 0.4, { sp: [0.1, 0, 0.3] }),
    ),
    place(
      { cls: 'zippet', team: 'red', face: { eyes: 'shut' } },
      stand('zippet', -1.2, -10.6, 0, { hL: [0.5, 0.3, 0], hR: [-0.5, 0.3, 0] }),
    ),
    place({ cls: 'farsel', team: 'red', shadow: false }, prone('farsel', 4.6, -7.6, 0.1, { y: 2.92 })),
  ];
}
/**
 * `also` lays the new head over the sitting pose. It turns by up to 0.35 to either side and takes
 * about nine seconds to go there and back.
 */
const bait = (t: number): Actor => also(sittingTinkrel(t), { pose: { nk: [0.05, 0.35 * Math.sin(t * 0.7), 0] } });
const ambushProps = (t: number): SceneProp[] => [
  ...ambushBase(t),
  // Where there was a crate.
  zprop('ambush', 'bacon', 0.72, 0.03, 0.75, { pitch: -Math.PI / 2, yaw: 0.8 }),
  {
    kind: 'sign',
    tex: 'lessons',
    M: M4.chain(M4.translate(...zp('ambush', 2.75, 0.3, 0.1)), M4.rotY(-0.2), M4.rotX(-0.16), M4.scale(0.66, 0.42, 1)),
  },
];
/**
 * Takes a camera and returns a maker for the table below. The actors depend on `t` alone, so they
 * carry on across the cuts between these shots, while `lt` starts anew and moves the camera.
 */
const ambush =
  (camera: (t: number, lt: number) => Scene['camera']) =>
  (t: number, lt: number): Scene => ({
    set: 'ambush',
    actors: [bait(t), ...hidden(t)],
    props: ambushProps(t),
    camera: camera(t, lt)!,
  });
/** The editor has only one pot of ink. */
const blot = (lt: number): SceneCard[] =>
  lt < 0.3 ? [{ tex: 'inkWipe', x: -80 - 900 * lt, y: -45, w: 1120, h: 630, alpha: 1 - lt * 1.6 }] : [];
/** Still nobody. */
function someTimeLater(t: number, lt: number): Scene {
  // The poses are held at 106, before the turn at 106.4, so korvash still has his hand up. The
  // same face replaces whatever each of them had, and it uses the running `t`: the mouths open and
  // close between 0.1 and 0.4.
  const asleep = hidden(106).map((actor) => ({
    ...actor,
    face: { eyes: 'shut' as const, mouth: 'open' as const, open: 0.25 + 0.15 * Math.sin(t * 2) },
  }));
  // The maker is called with 106 instead of `t`, which holds the props still as well, but it gets
  // the real `lt`, so the camera goes on gliding. The caption added below is at full strength
  // until 2.5 seconds and gone at 3.
  const scene = ambush((_, at) => zcam('ambush', [0.6, 2.6, 11.6 - 0.12 * at], [-0.4, 1.05, -1.4], 44))(106, lt);
  return {
    ...scene,
    actors: [also(bait(106), { pose: { nk: [0.5, 0, 0] } }), ...asleep],
    cards: [...blot(lt), { tex: 'someTime', x: lt < 0.2 ? -30 : 0, y: 0, w: 960, h: 540, alpha: clamp((3 - lt) * 2) }],
    grade: [0.6, 0.66, 1, 0.3],
  };
}

// ── The sign ──

const burning = (from: number) => (t: number) => clamp((t - from) / 6);
/**
 * The fire has a lead of two seconds on the shot: at 121 the sign is already a third burnt, at 122
 * half, and at 125 it is finished and stays so.
 */
const burnt = burning(119);
/**
 * Three shots share this scene and bring only camera and cards. All gestures hang on the film's
 * time, so none of them starts again at a cut between those shots.
 */
function warmth(t: number, camera: NonNullable<Scene['camera']>, cards: SceneCard[] = []): Scene {
  // His head turns the other way between 124.4 and 127, which spans nearly the whole of `noSign`
  // and begins shortly before it.
  const tinkrel: Actor = {
    cls: 'tinkrel',
    team: 'tarq',
    eyewear: 'none',
    gun: 'guitar',
    face: says('tinkrel', t, { mouth: 'shut', brows: t > 124 ? 'sad' : 'up', eyes: 'half' }),
    pose: zpose(
      LS,
      sitFloor('tinkrel', -1.35, -0.9, -0.25, { nk: [0.1, t > 124.4 && t < 127 ? 0.5 : -0.35, 0], ...hands('guitar') }),
    ),
  };
  // Between 121 and 124 his head trembles quickly by up to 0.1; outside that it is held at 0.05.
  // From 126.9, just before the cut to him, it is turned by 0.35.
  const torchel: Actor = {
    cls: 'torchel',
    team: 'red',
    gun: 'flamer',
    pose: zpose(
      LS,
      stand('torchel', -3.95, -1.2, 0.95, {
        nk: [t > 121 && t < 124 ? 0.1 * Math.sin(t * 9) : 0.05, t > 126.9 ? 0.35 : 0, 0.12 * Math.sin(t * 1.4)],
        ...hands('flamer'),
      }),
    ),
  };
  // Flames, smoke and glow are placed from this point, so they move along with the sign. The board
  // shrinks to half its height and darkens as it burns: at 122 the height is 0.42 * 0.75 = 0.315.
  // Fire and smoke start at 0, long before the scene, so they are well under way when it opens.
  const sign = zp(LS, -2.55, 0.3, -2.3);
  return {
    set: 'lesson',
    actors: [tinkrel, torchel],
    props: [
      {
        kind: 'sign',
        tex: 'lessons',
        M: M4.chain(M4.translate(...sign), M4.rotY(0.2), M4.scale(0.66, 0.42 * (1 - 0.5 * burnt(t)), 1)),
        opts: { tint: [1 - 0.8 * burnt(t), 1 - 0.86 * burnt(t), 1 - 0.9 * burnt(t)] },
      },
      zprop(LS, 'sandwiches', -1.9, 0, -0.2),
    ],
    blasts: [
      { kind: 'fire', at: V3.add(sign, [0.05, -0.25, 0.1]), from: 0, size: 0.95 },
      { kind: 'smoke', at: V3.add(sign, [0, 0.6, 0]), from: 0, size: 0.5 },
    ],
    fx: [
      {
        kind: 'glow',
        p: V3.add(sign, [0.1, 0.2, 0.4]),
        s: 5,
        col: [0.7, 0.32, 0.1],
        alpha: 0.4 + 0.05 * Math.sin(t * 13),
      },
    ],
    camera,
    cards,
    grade: [0.62, 0.58, 0.8, 0.2],
  };
}
/**
 * Picks the two hands out of the two-handed grip, so that nothing else gets into the pose options.
 * It is a constant that is used further up, which works because it is called only inside scenes,
 * after the module has loaded.
 */
const hands = (gun: string) => {
  const { hR, hL } = GlimmetCast.twoHanded(gun);
  return { hR, hL };
};
/**
 * The strip is centred in a picture 960 wide: 50 on the left, 860 of strip, 50 on the right.
 */
const translation = (tex: string): SceneCard => ({ tex, x: 50, y: 440, w: 860, h: 64 });

// ── The break ──

function mopping(t: number, lt: number): Scene {
  // The mopper brings his own props, and only his head is changed here. The picture comes out of
  // black within the first half second.
  const { actor, props } = mopper(t);
  return {
    set: 'coin',
    actors: [posed(actor, { nk: [0.3, 0.15 * Math.sin(3.2 * t), 0] })],
    props: [...props, { kind: 'bacon', at: [7.3, 0.03, 29.2], pitch: -Math.PI / 2, yaw: 1 }],
    camera: cam([8.1 - 0.1 * lt, 1.25, 27.3], [6.35, 0.82, 30.4], 38),
    post: { black: clamp(1 - lt * 2) },
  };
}

// ── What never happened ──

const oldFilm = (lt: number): SceneCard => ({
  tex: 'scratches',
  x: -30 + 40 * Math.floor((lt * 12) % 3),
  y: 0,
  w: 990,
  h: 540,
  alpha: 0.32,
});
/**
 * Gives all the scenes that never happened the same old film. The scene is spread before `grade`,
 * `vignette` and `grain`, so it cannot change them. Its own cards come after the scratches in the
 * list. These jump twelve times a second between three places: 0.1 gives floor(1.2) = 1 and so x =
 * 10.
 */
const never = (scene: Omit<Scene, 'set'>, lt: number): Scene => ({
  set: 'recap',
  ...scene,
  cards: [oldFilm(lt), ...(scene.cards ?? [])],
  grade: [1.08, 0.94, 0.72, 0.45],
  vignette: 0.8,
  grain: 0.05,
});
/**
 * The title shrinks from one and a half times its size within a quarter of a second. Its corner
 * moves with the size to keep it centred: at 1.5 it is 1440 wide and starts at x = -240. The flash
 * is over slightly later, at about 0.27.
 */
function previously(t: number, lt: number): Scene {
  const pop = lt < 0.25 ? lerp(1.5, 1, ease(lt / 0.25)) : 1;
  return never(
    {
      actors: [],
      camera: cam([-15 + lt * 0.8, 4.2, 13], [0, -1.2, -2], 46),
      cards: [{ tex: 'previously', x: 480 - 480 * pop, y: 270 - 270 * pop, w: 960 * pop, h: 540 * pop }],
      post: { flash: clamp(0.8 - lt * 3) },
    },
    t,
  );
}
/** He has enough. */
function fullUp(t: number, lt: number): Scene {
  const him: Actor = {
    cls: 'hulmar',
    team: 'red',
    grips: { L: 'open', R: 'relax' },
    face: says('hulmar', t, { mouth: 'smile', eyes: 'half', brows: 'up' }),
    pose: stand('hulmar', -0.5, 0, 0.35, {
      nk: [0.02, -0.35, 0],
      hL: [0.36, 0.2 + 0.02 * Math.sin(t * 3), 0.42],
      hR: [-0.12, -0.05, 0.26],
    }),
  };
  // The plate has a fixed place and is not tied to the hands. It fits because salvik stands at
  // 0.95 and 0.35, turned by -1.1: hands held 0.42 before him come to about 0.58 and 0.54. If he
  // is moved or turned, the plate has to be moved too.
  return never(
    {
      actors: [
        him,
        {
          cls: 'salvik',
          team: 'red',
          face: { mouth: 'o', eyes: 'wide', brows: 'up' },
          pose: stand('salvik', 0.95, 0.35, -1.1, { hL: [0.14, 0.06, 0.42], hR: [-0.14, 0.06, 0.42] }),
        },
      ],
      props: [{ kind: 'sandwiches', at: [0.55, 1.12, 0.52] }],
      camera: cam([0.25, 1.55, 3.5 - 0.08 * lt], [0.1, 1.3, 0], 38),
    },
    lt,
  );
}
function wrong(t: number, lt: number): Scene {
  // He is built before the scene, because both the tears and the camera need his finished pose.
  const him: Actor = {
    cls: 'slinque',
    team: 'tarq',
    grips: { R: 'open' },
    face: says('slinque', t, { mouth: 'frown', brows: 'sad', eyes: lt > 2.2 ? 'shut' : 'half' }),
    pose: stand('slinque', 3, 0.2, 0.2, { nk: [0.15, 0.1, 0.08], hR: [-0.05, 0.12, 0.2] }),
  };
  return never(
    {
      actors: [him],
      // Tears, as far as one can tell through a mask.
      fx: [0, 1].map((k) => {
        // The two tears are half a fall apart, so one is halfway down when the other starts. Each
        // begins again at the top after about 1.1 seconds.
        const fall = (lt * 0.9 + k * 0.5) % 1;
        // The pose is solved to find where the head really is. The offset is added along the axes
        // of the world, so the tears follow the place of the head but not its turning; a stronger
        // turn would need other numbers.
        const eye = V3.add(GlimmetCast.solve('slinque', him.pose!).pts.head, [
          k ? -0.035 : 0.055,
          0.01 - 0.16 * fall,
          0.112,
        ]);
        return { kind: 'glow', p: eye, s: 0.04, col: [0.6, 0.85, 1], alpha: 1 - fall * 0.7 };
      }),
      camera: faceCam(him, 1.05 - 0.03 * lt, 0, 0.1, 34),
    },
    lt,
  );
}
function swept(t: number, lt: number): Scene {
  // One swing drives both the sideways shift and the tilt of the mop, so they stay in step. His
  // hands do not follow it, which is why the shift is kept to 0.1.
  const sw = Math.sin(2.6 * t);
  const him: Actor = {
    cls: 'grennik',
    team: 'red',
    grips: { L: 'grip', R: 'grip' },
    face: says('grennik', t, { mouth: 'smile' }),
    pose: stand('grennik', -6, 0, 0.25, { nk: [0.05, 0.1, 0], hR: [-0.08, -0.05, 0.36], hL: [0.08, 0.22, 0.3] }),
  };
  return never(
    {
      actors: [him],
      props: [
        { kind: 'mop', M: M4.chain(M4.translate(-5.9 + 0.1 * sw, 0.98, 0.48), M4.rotZ(0.12 * sw), M4.rotX(-0.22)) },
        { kind: 'bucket', at: [-5.1, 0, 0.35] },
        ...[0, 1, 2, 3].map((k) => ({
          kind: 'grenade',
          at: [-7.1 - k * 0.0, 0.12 + k * 0.13, -0.5],
          yaw: Math.PI / 2,
        })),
      ],
      camera: cam([-5.7, 1.45, 3.7 - 0.08 * lt], [-5.95, 1.05, 0], 38),
    },
    lt,
  );
}
/** On the parapet, with his legs over the water. */
const dangling = (cls: 'zippet', x: number, options: Parameters<typeof sitFloor>[4]): PoseRecord => ({
  ...sitFloor(cls, x, 1.38, 0, options),
  p: [x, 0.66, 1.4],
  fLw: [x + 0.14, 0.24, 1.86],
  fRw: [x - 0.14, 0.2, 1.8],
  kL: [0.1, 0.7, 1],
  kR: [-0.1, 0.7, 1],
});
function noHurry(t: number, lt: number): Scene {
  // `dangling` takes the sitting pose and then replaces hips, feet and knees, so that the legs
  // hang down instead of lying on the ground. The feet are counted from x: at 6 they are at 6.14
  // and 5.86.
  const him: Actor = {
    cls: 'zippet',
    team: 'tarq',
    grips: { L: 'open', R: 'open' },
    face: says('zippet', t, { mouth: 'smile', eyes: 'half' }),
    pose: dangling('zippet', 6, {
      splay: 0.9,
      nk: [-0.05, 0, 0.04 * Math.sin(t)],
      hL: [0.42, -0.1, 0.3],
      hR: [-0.42, -0.1, 0.3],
    }),
  };
  return never(
    {
      actors: [him],
      props: [{ kind: 'sodaCup', at: [6.5, 0.56, 1.4] }],
      camera: cam([6.4, 1.05, 4.4 - 0.06 * lt], [6, 0.72, 1.4], 38),
    },
    lt,
  );
}
function everybodyPassed(t: number, lt: number): Scene {
  const row = ['zippet', 'korvash', 'hulmar', 'salvik', 'slinque', 'grennik'] as const;
  // The absolute value makes every swing a hop, so nobody sinks into the floor. The 1.3 for each
  // place keeps them from hopping in unison; tinkrel has number 0 and the row starts from 1.
  const jump = (k: number) => Math.abs(Math.sin(t * 5 + k * 1.3));
  return never(
    {
      actors: [
        {
          cls: 'tinkrel',
          team: 'tarq',
          eyewear: 'none',
          gun: 'guitar',
          face: says('tinkrel', t, { mouth: 'grin', open: 0.5 }),
          pose: stand('tinkrel', 0, 0.75, 0, { y: 0.16 * jump(0), ...hands('guitar') }),
        },
        ...row.map((cls, k): Actor => {
          // Centres the six: k = 0 stands at -2.3 and k = 5 at 2.3. The turn of -x * 0.08 points
          // those at the ends slightly inwards.
          const x = (k - 2.5) * 0.92;
          const up = 0.24 * jump(k + 1);
          return {
            cls,
            team: k % 2 ? 'tarq' : 'red',
            hat: 'party',
            grips: { L: 'open', R: 'open' },
            face: { mouth: 'grin', open: 0.7 },
            pose: stand(cls, x, -0.35, -x * 0.08, { y: up, hL: [0.22, 0.66, 0.1], hR: [-0.22, 0.66, 0.1] }),
          };
        }),
      ],
      camera: cam([0, 1.5, 6 - 0.12 * lt], [0, 1.2, 0], 40),
      fx: Array.from({ length: 26 }, (_, k) => {
        // Each scrap falls from 2.7 to 0.1 in just under three seconds and starts again at the
        // top. Start, place and colour are worked out from k and not drawn at random, so the same
        // moment gives the same picture each time.
        const fall = (lt * 0.35 + k * 0.137) % 1;
        const col = [
          [1, 0.3, 0.3],
          [0.3, 0.7, 1],
          [1, 0.85, 0.2],
        ][k % 3]!;
        return {
          kind: 'puff' as const,
          p: [Math.sin(k * 2.4) * 3, 2.7 - 2.6 * fall, 0.9 + Math.cos(k * 1.7) * 0.7],
          s: 0.05,
          col,
          alpha: 1,
        };
      }),
    },
    lt,
  );
}

// ── After you ──

const crateAt = zprop('barn', 'crate', PILE[0], 0, PILE[1], { yaw: 0.3 });
/**
 * The numbers are places in the list that `pile` returns. The close-ups below rely on the same
 * order when they take `actors[1]` for hulmar and `actors[2]` for salvik.
 */
const speakers = { korvash: 0, hulmar: 1, salvik: 2 } as const;
function oneCrate(t: number): Actor[] {
  const ring = pile(t, true);
  return ring.map((actor, at) => {
    // True for places 0, 1 and 2, as `in` asks for the indices of a list of three. Whoever comes
    // after them gets a plain face that does not speak.
    const isHead = at in Object.values(speakers);
    const who = actor.cls as keyof typeof speakers;
    const face = isHead
      ? says(who, t, { mouth: 'shut', brows: 'flat' })
      : { mouth: 'shut' as const, eyes: 'half' as const };
    // From the cut to `youSit` the heads come up from 0.3 to 0, except for the one at place 1,
    // whose close-up it is.
    const looksUp = t > 170.3 && at !== 1 ? 0.3 : 0;
    // The limits follow the close-ups: hulmar offers the place during his own, and salvik has his
    // hands out a tenth of a second before the picture changes to him.
    const gesture =
      who === 'hulmar' && t > 170.3 && t < 173.1
        ? { hR: [-0.3, 0.05, 0.55] as const }
        : who === 'salvik' && t > 173
          ? { hR: [-0.34, 0.1, 0.5] as const, hL: [0.2, 0.02, 0.4] as const }
          : {};
    return also(actor, { face, pose: { nk: [0.3 - looksUp, 0, 0], ...gesture } });
  });
}
/**
 * The actors are made first and handed to the camera, because a close-up has to find the face of
 * somebody already posed.
 */
const ring =
  (camera: (actors: Actor[], lt: number) => NonNullable<Scene['camera']>) =>
  (t: number, lt: number): Scene => {
    const actors = oneCrate(t);
    return { set: 'barn', actors, props: [crateAt], camera: camera(actors, lt) };
  };
function brawl(t: number, lt: number): Scene {
  // The mouths change twice a second, wide in the first half and narrower in the second.
  const shouts = t % 1 < 0.5 ? 0.9 : 0.5;
  // The nine clouds start 0.55 seconds apart, from the cut at 174.9 until 179.3. A step of 2.1 is
  // about a third of a circle, so each rises well away from the one before. Their times are
  // written out and must move with the shot.
  return {
    set: 'barn',
    actors: pile(t, false).map((actor) => also(actor, { face: { open: shouts } })),
    props: [crateAt],
    blasts: Array.from({ length: 9 }, (_, k) => ({
      kind: 'dust' as const,
      at: zp('barn', PILE[0] + Math.sin(k * 2.1) * 1.1, 0.15, PILE[1] + Math.cos(k * 2.1) * 1.1),
      from: 174.9 + k * 0.55,
      size: 1.1,
    })),
    camera: zcam('barn', [0.4 - 0.1 * lt, 1.55, 5.2], [-1.15, 0.85, 0.2], 42, { shake: 0.08, shakeT: t * 5 }),
  };
}
/**
 * Hangs the crate on the chest of the solved pose, 0.46 in front of it, so it leans and bobs with
 * whoever carries it. The actor must already have his pose.
 */
const carried = (actor: Actor): SceneProp => {
  const { chest } = GlimmetCast.solve(actor.cls, actor.pose!);
  return { kind: 'crate', M: M4.chain(chest, M4.translate(0, -0.05, 0.46), M4.scale(0.86)) };
};
/**
 * Both hands in front, to go with `carried`. It has to be spread after the pose from `run`, or the
 * arms would swing as in running.
 */
const holding = { hL: [0.27, 0.06, 0.4], hR: [-0.27, 0.06, 0.4] } as const;
/** While they are busy, somebody takes the crate, and pays for it. */
function quietly(t: number, lt: number): Scene {
  // He covers 0.62 a second and gets from -0.6 to about 3.1 in the six seconds of the shot. The
  // camera follows at 0.22, so he crosses the picture instead of staying in the middle.
  const x = -0.6 + lt * 0.62;
  const sneaks = run('man', x, 3.1, Math.PI / 2, lt * 0.8, { lean: 0.12 });
  // His head goes over to 0.9 at once, without easing, whenever the sine is above 0.2, and back to
  // 0.2 after that: short, nervous looks.
  const thief = man('tovrin', {
    face: { eyes: 'half', mouth: 'smirk' },
    grips: { L: 'open', R: 'open' },
    pose: zpose('barn', { ...sneaks, ...holding, nk: [0, Math.sin(lt * 2) > 0.2 ? 0.9 : 0.2, 0] }),
  });
  return {
    set: 'barn',
    actors: [thief, ...pile(t, false)],
    props: [carried(thief), zprop('barn', 'bacon', -0.9, 0.04, 3.6, { pitch: -Math.PI / 2, yaw: 1.2 })],
    blasts: [0, 1, 2, 3, 4].map((k) => ({
      kind: 'dust',
      at: zp('barn', PILE[0], 0.2, PILE[1] + 0.6),
      from: 180 + k * 1.1,
      size: 1,
    })),
    camera: zcam('barn', [0.5 + 0.22 * lt, 1.25, 7.6], [0.3 + 0.26 * lt, 0.95, 2.4], 38),
  };
}
function smellsBacon(t: number, lt: number): Scene {
  // Nearly four times as fast as when he sneaked. The camera stays low and aims at a height of 3,
  // to leave room for the dragon above him.
  const x = -3.6 + lt * 2.3;
  const runs = run('man', x, 1.4, Math.PI / 2, lt * 1.9);
  const thief = man('tovrin', {
    face: { eyes: 'wide', mouth: 'scream', open: 0.7 },
    grips: { L: 'open', R: 'open' },
    pose: zpose('barn', { ...runs, ...holding, nk: [-0.5, 0.3, 0] }),
  });
  return {
    set: 'barn',
    actors: [thief],
    props: [carried(thief), ...dragon(t)],
    camera: zcam('barn', [1.2 + 0.3 * lt, 0.75, 8], [0.4 + 0.5 * lt, 3, -2.6], 58),
  };
}
function intoTheHay(t: number, lt: number): Scene {
  // One pose for the jumper, the flying crate and the aim of the camera, so the three stay
  // together in the air.
  const flying = leap(lt);
  // The first cloud of dust has the same 2.3, and the second has the 3.1 at which the crate lies
  // on the ground. Each pair must be changed together. `t - lt` is the start of the shot, so the
  // clouds need no change when the shot is moved.
  const isDown = lt >= 2.3;
  const leaper = man('tovrin', { face: { eyes: 'wide', mouth: 'scream', open: 0.9 }, pose: flying });
  const shown = isDown
    ? posed(leaper, {
        // Only his legs are left to be seen.
        p: [HAY[0], 1.15, HAY[2] + 0.2],
        up: [0.1, -1, 0.25],
        fwd: [0, 0.2, 1],
        fL: [0.2, -0.8, 0.2 * Math.sin(lt * 7)],
        fR: [-0.2, -0.8, -0.2 * Math.sin(lt * 7)],
      })
    : leaper;
  // In the air the camera aims a fifth of the way from him to the hay and a little lower, which
  // shows where he is going. Once he is down it aims at the hay itself.
  const far = isDown ? [HAY[0], 0.9, HAY[2]] : V3.add(V3.lerp(flying.p!, [HAY[0], 0.9, HAY[2]], 0.2), [0, -0.3, 0]);
  return {
    set: 'barn',
    actors: [{ ...shown, shadow: false }],
    props: [
      ...dragon(t),
      ...(lt > 3.1
        ? [zprop('barn', 'crate', HAY[0] + 1.7, 0, HAY[2] + 1.2, { yaw: 0.7 })]
        : [{ kind: 'crate', at: V3.add(flying.p!, [0.9, 0.5 + lt * 0.1, 0.4]), pitch: lt * 3, roll: lt * 2 }]),
    ],
    blasts: [
      { kind: 'dust', at: [HAY[0], 1, HAY[2]], from: t - lt + 2.3, size: 1.7, colour: [0.95, 0.8, 0.4] },
      { kind: 'dust', at: [HAY[0] + 1.7, 0.1, HAY[2] + 1.2], from: t - lt + 3.1, size: 0.8 },
    ],
    camera: cam([5.4, 1.7 + 0.15 * far[1]!, 10.4], far, lerp(24, 34, between(lt, 1.2, 2.4))),
  };
}
/**
 * Grows from the middle of the picture, 480 and 270. At k = 1 it reaches 1300 to each side, far
 * beyond the corners, so it covers everything although it is turned. At 0 there is no card.
 */
const inkSpot = (k: number): SceneCard[] =>
  k > 0 ? [{ tex: 'ink', x: 480 - 1300 * k, y: 270 - 1300 * k, w: 2600 * k, h: 2600 * k, rot: 0.4 * k }] : [];
/** Attention is drawn away. Then it comes from above. */
function diversion(t: number, lt: number): Scene {
  const swoops = 5.6;
  // He is flat from the very moment at which the dragon is lowest. Pose, face and camera all
  // change on this one test.
  const isFlat = lt >= swoops;
  const him = danceSlinque(t, isFlat);
  const since = lt - swoops;
  // A parabola with its lowest point, 1.5, where `since` is 0. One second earlier or later the
  // dragon is 2.4 higher and 9 to the side.
  const base = M4.chain(
    M4.translate(1.6 + since * 9, 1.5 + 2.4 * since * since, 4.4 - since * 2),
    M4.rotY(Math.PI / 2 + 0.2),
    M4.scale(2.2),
  );
  // The left-hand wing is the same model mirrored. The beat is applied inside the mirroring, so
  // one angle moves both wings up and down together.
  const flap = 0.7 * Math.sin(14 * t);
  // Shown only for 1.1 seconds on either side of the lowest point.
  const swoop: SceneProp[] =
    Math.abs(since) < 1.1
      ? [
          { kind: 'dragonBody', M: base },
          { kind: 'dragonWing', M: M4.chain(base, M4.translate(0.08, 0.1, 0.05), M4.rotZ(flap)) },
          { kind: 'dragonWing', M: M4.chain(base, M4.translate(-0.08, 0.1, 0.05), M4.scale(-1, 1, 1), M4.rotZ(flap)) },
        ]
      : [];
  // He runs the other way, towards smaller x, and is at about -0.6 when the dragon strikes. From 6
  // seconds on both he and the crate are left out.
  const x = 5.6 - lt * 1.1;
  const behind = man('tovrin', {
    grips: { L: 'open', R: 'open' },
    pose: zpose('barn', { ...run('man', x, 1.2 - lt * 0.2, -Math.PI / 2, lt), ...holding }),
  });
  // The flash lasts a tenth of a second on either side of the strike. The ink starts at 9.2 and is
  // full at 9.6, exactly the length of the shot, so a longer or shorter shot needs another number.
  return {
    set: 'barn',
    actors: [
      isFlat
        ? also(him, { face: says('slinque', t, { mouth: 'o', eyes: 'crazy' }) })
        : also(him, { face: says('slinque', t, { mouth: 'grin', eyes: 'half' }) }),
      ...(lt < 6 ? [behind] : []),
    ],
    props: [...swoop, ...(lt < 6 ? [carried(behind)] : [])],
    blasts: [{ kind: 'dust', at: [1.6, 0.1, 4.4], from: t - lt + swoops, size: 1 }],
    camera: isFlat
      ? zcam('barn', [-0.7, 1.25, 7.3], [1.4, 0.35, 4.3], 38)
      : zcam('barn', [0.9, 1.3, 8.9], [1.95, 1.2, 4.2], 38),
    cards: inkSpot(clamp((lt - 9.2) / 0.4)),
    post: { flash: clamp(0.5 - Math.abs(since) * 5) },
  };
}

// ── Grounded ──

const night = { grade: [0.66, 0.74, 1.08, 0.25] } as const;
/**
 * Places are counted from the pen, so the sheep moves along with it.
 */
const sheepAt = (x: number, z: number, yaw: number) => ({
  thing: 'woolly' as const,
  at: [PEN[0] + x, 0, PEN[2] + z],
  yaw,
});
/**
 * `sup` decides who lies on his back and who on his belly. Nothing depends on the film's time:
 * only the camera moves.
 */
function grounded(_: number, lt: number): Scene {
  return {
    set: 'barn',
    actors: PILE_LAIR.map(({ cls, team, x, z, yaw, sup }) => ({
      cls,
      team,
      face: { eyes: 'shut', mouth: 'frown' },
      pose: sup ? supine(cls, x, z, yaw) : prone(cls, x, z, yaw, { nk: [-0.2, 0.6, 0] }),
    })),
    things: [sheepAt(2.1, -2, -0.7)],
    camera: cam([PEN[0] + 0.4, 3.1, PEN[2] + 6.3 - 0.12 * lt], [PEN[0] + 0.1, 0.3, PEN[2] - 0.2], 44),
    ...night,
  };
}
function judged(t: number, lt: number): Scene {
  const crew = penCrew(t);
  // The first and the third of the crew. They are recognised below as the very same objects, so
  // the list must not be made a second time in between.
  const [first, , brute] = crew as [Actor, Actor, Actor, Actor];
  return {
    set: 'barn',
    actors: crew.map((actor) => {
      // He looks round after 0.3 seconds. His face is handed on as the basis for the speaking one,
      // so what `penCrew` gave him goes in.
      if (actor === brute)
        return also(actor, { face: says('hulmar', t, { ...actor.face }), pose: { nk: [0.1, lt > 0.3 ? 0.55 : 0, 0] } });
      // The head starts to rise at 2.7 and is up at 3.1; the eyes open at 2.8, while it is still
      // moving.
      if (actor === first)
        return also(actor, {
          face: says('zippet', t, { eyes: lt > 2.8 ? 'half' : 'shut', mouth: 'frown' }),
          pose: { nk: [0.3 - 0.3 * between(lt, 2.7, 3.1), -0.2, 0] },
        });
      return actor;
    }),
    things: [sheepAt(0.1, -1.55, 0.05)],
    camera: cam([PEN[0] - 0.1, 1.05, PEN[2] + 2.5 - 0.05 * lt], [PEN[0], 0.62, PEN[2] - 1.5], 46),
    ...night,
  };
}

/**
 * Start, end, name and maker; each shot begins where the one before it ends. Makers get the film's
 * time and the time since their start. The lengths given to `card` repeat the table, as in 137.2 -
 * 132 = 5.2, and several scenes above compare `t` with these cuts, so a shot that is moved takes
 * those numbers with it.
 */
export const act2: readonly Shot[] = [
  [102.2, 106.5, 'ambush', ambush((_, lt) => zcam('ambush', [1.9, 1.35, 6.2 - 0.1 * lt], [3.3, 0.95, 3.2], 40))],
  [106.5, 111.3, 'nine', ambush((_, lt) => zcam('ambush', [0.6, 2.5, 11.4 - 0.12 * lt], [-0.4, 1, -1.4], 44))],
  [111.3, 116, 'tenth', ambush((_, lt) => zcam('ambush', [3.1, 1.25, 5.9 - 0.06 * lt], [3.75, 1, 3.3], 34))],
  [116, 121, 'someTime', someTimeLater],
  [
    121,
    124.7,
    'warmth',
    (t, lt) =>
      warmth(
        t,
        zcam(LS, [-2.5, 1.25, 3.6 - 0.05 * lt], [-2.65, 0.72, -1.2], 42),
        t > 122.3 ? [translation('subtitleWarmth')] : [],
      ),
  ],
  [124.7, 127.1, 'noSign', (t, lt) => warmth(t, zcam(LS, [-0.9, 0.95, 1 - 0.05 * lt], [-1.4, 0.72, -0.95], 40))],
  [
    127.1,
    132,
    'burnt',
    (t, lt) =>
      warmth(
        t,
        zcam(LS, [-2.7, 1.35, 0.9 - 0.05 * lt], [-3.9, 1.3, -1.2], 40),
        t > 127.9 ? [translation('subtitleBurn')] : [],
      ),
  ],
  [132, 137.2, 'intermission', (_, lt) => card('intermission', lt, 5.2, { zoomDur: 1.4, fadeIn: 0.3, fadeOut: 0.5 })],
  [137.2, 144, 'mop', mopping],
  [144, 147.6, 'previously', previously],
  [147.6, 151.1, 'fullUp', fullUp],
  [151.1, 154.6, 'wrong', wrong],
  [154.6, 158, 'swept', swept],
  [158, 161.3, 'noHurry', noHurry],
  [161.3, 164.5, 'passed', everybodyPassed],
  [164.5, 167, 'never', (_, lt) => card('bigNever', lt, 2.5, { from: 1.06, to: 1 })],
  [167, 170.3, 'oneCrate', ring((_, lt) => zcam('barn', [0.6, 3.5 - 0.1 * lt, 5.8], [-1.2, 0.6, 0.1], 46))],
  [170.3, 173.1, 'youSit', ring((actors, lt) => faceCam(actors[1]!, 2 - 0.06 * lt, 0.02, 0.35, 36, { lu: -0.12 }))],
  [173.1, 174.9, 'noYou', ring((actors) => faceCam(actors[2]!, 1.5, 0.02, -0.3, 36, { lu: -0.08 }))],
  [174.9, 180, 'afterYou', brawl],
  [180, 186, 'quietly', quietly],
  [186, 191, 'dragon', smellsBacon],
  [191, 196.4, 'hay', intoTheHay],
  [196.4, 206, 'diversion', diversion],
  [206, 209.4, 'grounded', grounded],
  [209.4, 216, 'judged', judged],
];
