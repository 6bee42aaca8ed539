// Nine people hide and wait for a pupil. Then there is a fire, and a break.
import { also, crouch, hands, nod, posed, prone, sitFloor, stand } from '../acting.ts';
import { ambushBase, sittingTinkrel } from '../garage.ts';
import { LS } from '../places.ts';
import {
  type Actor,
  cam,
  clamp,
  M4,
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
} from '../scene.ts';
import { card, mopper } from '../stage.ts';
import type { Shot } from '../timeline.ts';

// ── The ambush ──

/** They have all read that one hides behind one's own colour. */
function hidden(t: number): Actor[] {
  // Everything below is placed in the 'ambush' set's own coordinates, and place does the
  // conversion in one spot. Leaving pose out of the first argument's type means a pose can only
  // come in through zpose, so nobody can be put in with unconverted numbers.
  const place = (actor: Omit<Actor, 'pose'>, pose: PoseRecord): Actor => ({ ...actor, pose: zpose('ambush', pose) });
  // Only slinque's neck uses this nod. The switch at 106.4 belongs to korvash: his yaw goes from
  // -0.35 to 0.35, his head turns by 0.5 and the pointing hand's target is dropped, because
  // spreading false adds no key. That is 0.1 s before the cut at 106.5, so the turn starts in one
  // shot and is already done in the next.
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
 * The slow look around swings 0.35 to either side and takes about 9 s for a full cycle (2π / 0.7).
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
 * Takes the camera first and returns the function that a shot row needs, so shots of this set
 * differ only in their camera. Here t is the film's clock, which drives the actors and props,
 * while lt counts from the start of the shot and drives the camera drift.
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
  // The bodies are frozen at 106, before korvash turns at 106.4, so he is still pointing in his
  // sleep. Each face is replaced as a whole, which also drops any speech. Only the mouths follow
  // the real t, opening between 0.1 and 0.4.
  const asleep = hidden(106).map((actor) => ({
    ...actor,
    face: { eyes: 'shut' as const, mouth: 'open' as const, open: 0.25 + 0.15 * Math.sin(t * 2) },
  }));
  // The scene is built for the fixed time 106 but gets the real lt, so the camera still creeps in,
  // from 11.6 to 11 over the five seconds, while the rest stands still.
  const scene = ambush((_, at) => zcam('ambush', [0.6, 2.6, 11.6 - 0.12 * at], [-0.4, 1.05, -1.4], 44))(106, lt);
  // The spread must come first, since the actors after it replace the wakeful ones. The title card
  // jumps from -30 to 0 at 0.2 s, holds until 2.5 s and is gone at 3 s.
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
 * Runs from 0 at 119 to 1 at 125 and stays there. The first shot that shows the sign starts at
 * 121, so the sign is already a third burnt when it is first seen.
 */
const burnt = burning(119);
/**
 * Three shots in a row share this scene and bring only their camera and cards. The acting is timed
 * on the film's clock rather than on lt, so it runs on across the cuts. Moving one of those shots
 * means moving the times in here as well.
 */
function warmth(t: number, camera: NonNullable<Scene['camera']>, cards: SceneCard[] = []): Scene {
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
  // His head shakes quickly between 121 and 124, then settles. At 126.9 he turns it by 0.35, just
  // ahead of the cut to his own shot at 127.1.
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
  // The fire, the smoke and the glow are offset from this point, so moving it moves the whole
  // blaze along with the sign.
  const sign = zp(LS, -2.55, 0.3, -2.3);
  // As it burns, the sign shrinks to half its height and darkens, red least of all: at 122 burnt
  // is 0.5, which gives a height of 0.315 and a tint of 0.6, 0.57, 0.55. The blasts start at 0,
  // long before these shots, so the fire never seems to be just catching.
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
 * Cards are laid out on a 960 by 540 frame, so this strip keeps 50 free on both sides and 36
 * below.
 */
const translation = (tex: string): SceneCard => ({ tex, x: 50, y: 440, w: 860, h: 64 });

// ── The break ──

function mopping(t: number, lt: number): Scene {
  // The fade from black takes the first half second, picking up after the fade-out of the
  // intermission card.
  const { actor, props } = mopper(t);
  return {
    set: 'coin',
    actors: [posed(actor, { nk: [0.3, 0.15 * Math.sin(3.2 * t), 0] })],
    props: [...props, { kind: 'bacon', at: [7.3, 0.03, 29.2], pitch: -Math.PI / 2, yaw: 1 }],
    camera: cam([8.1 - 0.1 * lt, 1.25, 27.3], [6.35, 0.82, 30.4], 38),
    post: { black: clamp(1 - lt * 2) },
  };
}

/**
 * Rows hold start, end, name and drawing function, and each start equals the end before it, so a
 * changed cut must be changed in both rows. The intermission is also given its own length, 5.2,
 * which has to match 137.2 - 132.
 */
export const shots: readonly Shot[] = [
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
];
