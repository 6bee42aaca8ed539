/*
 * Works out who stands in a place at a given second, and how each figure is posed. Nothing is
 * remembered between calls: positions, moods and pose strengths follow from the time and the
 * player's eye, so any moment can be asked for in any order. actorsAt looks up the place in
 * `companies`, whose entries build actors directly or through helpers for the recurring figures.
 * Mouths and nods come from the same speech that is heard, and many cues from `moments`; the other
 * times are written out in seconds and must be moved by hand if the script shifts.
 */
import { ease, within } from '#kits/films/frame.ts';
import { mouthOf, stressesOf } from '#kits/films/speech.ts';
import type { V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Actor, Kind } from './cast.ts';
import { ogreKey } from './cast.ts';
import { speech } from './script.ts';
import { moments } from './track.ts';
import type { SetName } from './world.ts';

type Point = readonly number[];
const { falls, waves, turns, outages, sneeze, rouble } = moments;

/**
 * The phase passes 0.5 about every 3.2 seconds, and the factor 60 keeps the lids moving for only a
 * thirtieth of a cycle, roughly a tenth of a second. Equal seeds blink together.
 */
const blink = (t: number, seed: number) => clamp(1 - Math.abs(((t * 0.31 + seed * 0.37) % 1) - 0.5) * 60);
const nods = { palych: stressesOf(speech, 'palych'), timur: stressesOf(speech, 'timur') };
/** A head goes along with what it says. */
const beat = (who: keyof typeof nods, t: number) =>
  nods[who].reduce((sum, { at, loud }) => sum + loud * Math.exp(-(((t - at - 0.08) / 0.12) ** 2)), 0);

/** How far the man in the barrel is out of it. */
const outOfBarrel = (t: number) => 1 - ease((t - 63.9) / 0.7);

/** How often the light has gone out. */
const darkened = (t: number) => outages.filter(([, on]) => t >= on - 0.06).length;
/**
 * The end is exclusive: at `on` the light is back. `darkened` counts the same outage 0.06 seconds
 * earlier, so the inspector has jumped to his next place before he can be seen.
 */
export const isDark = (t: number) => outages.some(([off, on]) => t >= off && t < on);

const rows: readonly (readonly [count: number, z: number, apart: number])[] = [
  [5, -1.5, 1.02],
  [7, -3, 1.02],
];
/**
 * Rows are centred on x 0, and their ends bend towards the player. With five in front the
 * outermost stands at x 2.04, which brings z from −1.5 to about −1.08. Front row people get the
 * indices 0 to 4, the back row 5 to 11.
 */
const villagers: readonly V[] = rows.flatMap(([count, z, apart]) =>
  Array.from({ length: count }, (_, at): V => {
    const x = (at - (count - 1) / 2) * apart;
    return [x, 0, z + 0.1 * x * x];
  }),
);

/**
 * The index serves as the seed in `soldier`: it picks the entry of `falls`, delays the aiming, and
 * makes number 3 the one who stays up and wonders.
 */
const soldiers: readonly V[] = [
  [1.9, 0, -1.9],
  [0.55, 0, -0.7],
  [-2.3, 0, -1],
  [-0.95, 0, -0.3],
];

function soldier(pos: V, seed: number, t: number, eye: Point): Actor {
  const down = falls[seed]!;
  const isLast = seed === 3;
  // Runs from 0 to 1 in 0.75 seconds: 0.3 seconds after his cue he is at 0.4. At 1 the surprised
  // face becomes a sleeping one.
  const fall = clamp((t - down) / 0.75);
  const common = { pos, face: 0, outfit: 'soldier', seed } as const;
  if (t >= down)
    return {
      ...common,
      kind: 'arms',
      lie: true,
      fall,
      acting: { mood: fall < 1 ? 'surprised' : 'asleep', grips: 'open' },
    };
  // The last one has not been told. He sees the others lie, and follows the rules.
  const wonders = isLast && t > 19;
  // Worked out for each soldier but used only once the last one wonders. He looks low at x 0.6 and
  // then at −2.3, where soldiers 1 and 2 have their places, and finally at the player.
  const glance: Point = t < 19.9 ? [0.6, 0.1, -1.4] : t < 20.6 ? [-2.3, 0.1, -1.6] : eye;
  // Weapons come up one after another, 0.18 seconds apart. The last man starts at 16.44 and is up
  // by 16.79; from 19.1 the second factor lowers his again.
  return {
    ...common,
    kind: 'aim',
    k: ease((t - 15.9 - seed * 0.18) / 0.35) * (wonders ? 1 - ease((t - 19.1) / 0.4) : 1),
    look: wonders ? glance : eye,
    acting: {
      mood: wonders ? (t < 20.7 ? 'surprised' : 'thinking') : 'determined',
      blink: blink(t, seed),
      grips: { R: 'point', L: 'relax' },
    },
  };
}

const theMonster = (base: V, t: number): Actor => {
  // The drawn mouth movement is ignored from 71 to 76, so that the spoken word alone opens the jaw
  // then. At other times the wider of the two wins.
  const { mouth = 0 } = ogreKey(t) as { mouth?: number };
  const voice = mouthOf(speech, 'ogre', t);
  // Shy while he saves his word. The mood test asks for this before it asks for times after 100,
  // and what is left, 76 to 78.2 and 85 to 100, counts as surprised.
  const isSaving = t > 78.2 && t < 85;
  return {
    pos: base,
    face: 0,
    kind: 'stand',
    outfit: 'ogre',
    acting: {
      mood: t < 76 ? 'angry' : isSaving ? 'shy' : t > 100 ? (t > rouble + 0.6 ? 'proud' : 'calm') : 'surprised',
      open: Math.max(t > 76 || t < 71 ? mouth : 0, voice.open),
      wide: voice.wide,
      blink: blink(t, 5),
      grips:
        (t > 76 && t < 78.4) || (t > 110 && t < 112) ? { R: 'point', L: 'open' } : t < 76 && t > 72 ? 'claw' : 'relax',
    },
  };
};

function host(pos: V, face: number, t: number, look: Point, kind: Kind, k = 1, mood?: string): Actor {
  // Mouth values are spread into the acting only while a sound opens the mouth; in silence those
  // fields are absent. The nod leans on stressed syllables through `beat`.
  const voice = mouthOf(speech, 'palych', t);
  return {
    pos,
    face,
    kind,
    k,
    outfit: 'palych',
    seed: 2,
    look,
    nod: [0.06 * beat('palych', t), 0, 0],
    acting: {
      mood: mood ?? 'proud',
      ...(voice.open > 0 && voice),
      blink: blink(t, 2),
      grips: { R: 'hold', L: 'open' },
    },
  };
}
function soundman(pos: V, face: number, t: number, look: Point, kind: Kind, k = 1, mood = 'calm'): Actor {
  const voice = mouthOf(speech, 'timur', t);
  return {
    pos,
    face,
    kind,
    k,
    outfit: 'timur',
    seed: 7,
    look,
    nod: [0.05 * beat('timur', t), 0, 0],
    acting: { mood, ...(voice.open > 0 && voice), blink: blink(t, 7) },
  };
}

type Company = (t: number, eye: Point) => Actor[];

const companies: Partial<Record<SetName, Company>> = {
  army: (t, eye) => soldiers.map((pos, seed) => soldier(pos, seed, t, eye)),

  // The angle runs from the guard's own place to the eye, so the 2.3 and 0.25 must follow his
  // position. With the eye at x 0, z 3 it is about 0.70, and the factor 0.9 leaves him at 0.63,
  // just short of facing the player.
  gate: (t, eye) => [
    {
      pos: [-2.3, 0, 0.25],
      // Whoever does not pass the barrier is followed politely.
      face: Math.atan2(eye[0]! + 2.3, eye[2]! - 0.25) * 0.9,
      kind: 'salute',
      k: ease((t - 24.9) / 0.4),
      outfit: 'guard',
      look: eye,
      acting: { mood: t < 24.6 ? 'determined' : t < 25.2 ? 'surprised' : 'proud', blink: blink(t, 1), grips: 'flat' },
    },
  ],

  // Number 8 is the fourth of the back row, in its very middle at x 0, and he waves 0.9 seconds
  // late. The fixed blink seed shuts all twelve pairs of eyes together, while the actor's own seed
  // alternates between 0 and 1.
  village: (t, eye) =>
    villagers.map((pos, seed) => ({
      pos,
      face: 0,
      kind: 'wave',
      // Nearly.
      k: within(t, waves + (seed === 8 ? 0.9 : 0), 33, 0.35),
      outfit: 'villager',
      look: eye,
      // As one man.
      acting: { mood: t > waves ? 'happy' : 'calm', blink: blink(t, 1), grips: 'open' },
      seed: seed % 2,
    })),

  /** Nobody hurries. */
  ctrlOut: (t) => [
    {
      pos: [1.5, 0, 5.2 - (t - 32.6) * 1.95],
      face: Math.PI + 0.02,
      kind: 'stand',
      walk: 1.3,
      outfit: 'villager',
      look: t > 36 ? [-0.6, 1.5, 6 - (t - 32.6) * 1.6] : [1.5, 1.5, -30],
      acting: { mood: 'calm' },
    },
  ],

  // The first hovers, the last stands 0.86 below ground. The soldier walks without changing place,
  // facing the pole that sets.ts plants half a metre before him at x 1.2, z −1.9.
  bugs: (t, eye) => [
    {
      pos: [-0.75, 0.42 + 0.05 * Math.sin(1.4 * t), -1.6],
      face: 0.5 * Math.sin(0.6 * (t - 57.6)),
      kind: 'cross',
      k: 1,
      outfit: 'villager',
      look: eye,
      acting: { mood: 'calm', blink: blink(t, 1), grips: 'flat' },
    },
    // He has an appointment behind the post.
    {
      pos: [1.2, 0, -1.38],
      face: Math.PI,
      kind: 'stand',
      walk: 1.2,
      outfit: 'soldier',
      acting: { mood: 'determined' },
    },
    {
      pos: [-1.95, -0.86, -1.1],
      face: 0.4,
      kind: 'wave',
      k: 1,
      outfit: 'villager',
      look: eye,
      acting: { mood: 'happy', blink: blink(t, 3), grips: 'open' },
    },
  ],

  // His z of −0.6 is that of the open barrel in sets.ts. The nod is one full sine from 63 to 63.7,
  // so the head is level again before the pose strength starts to fall at 63.9.
  barrel: (t, eye) => {
    return [
      {
        pos: [0, 0, -0.6],
        face: 0.1,
        kind: 'stand',
        barrel: true,
        k: outOfBarrel(t),
        outfit: 'tenant',
        look: eye,
        nod: [0.12 * Math.sin(clamp((t - 63) / 0.7) * Math.PI * 2), 0, 0],
        acting: { mood: 'proud', blink: blink(t, 4), grips: { R: 'open', L: 'hold' } },
      },
    ];
  },

  cellar: (t, eye) => {
    // Counts finished outages and picks his distance from a list of four, so more than three would
    // run off its end. From the second on he holds out the bill; the last two places are equal,
    // and the final step of 0.3 comes from the ease.
    const steps = darkened(t);
    const z = [-5, -2.2, 0.05, 0.05][steps]! + 0.3 * ease((t - 69.9) / 0.6);
    return [
      {
        pos: [0.04, 0, z],
        face: 0,
        kind: steps > 1 ? 'bill' : 'stand',
        k: 1,
        outfit: 'inspector',
        look: eye,
        nod: [0, 0, steps > 1 && t > 69.4 ? 0.22 * ease((t - 69.4) / 0.5) : 0],
        acting: { grips: { R: 'pinch', L: 'open' }, mood: 'calm' },
      },
    ];
  },

  factory: (t) => [theMonster([0, 0, -4.2], t)],

  // The face changes at 86.6, a little before the head turns to the soundman at 86.9. After 90.6
  // the microphone pose gives way to silence.
  ctrlIn: (t) => {
    const told = t > 86.9;
    const silent = t > 90.6;
    const him: Point = [1.55, 1.5, -1.2];
    return [
      host(
        [-0.95, 0, -0.9],
        0.35,
        t,
        told ? him : [0.2, 1.6, 3],
        silent ? 'hush' : 'mic',
        silent ? ease((t - 90.6) / 0.2) : 1,
        t < 86.6 ? 'proud' : t < 88.9 ? 'thinking' : silent ? 'scared' : 'surprised',
      ),
      soundman([1.6, 0, -1.35], -0.3, t, [-0.95, 1.6, -0.9], 'desk', 1, t > 88 ? 'smug' : 'calm'),
    ];
  },

  hill: (t, eye) => {
    // The first point is the middle of the price board that sets.ts puts up at x 2.5; the second
    // lies on the way to the monster far behind.
    const [board, monster]: Point[] = [
      [2.5, 2.8, -2.6],
      [0.4, 2.2, -1.9],
    ] as const;
    const tickles = ease((t - 105.1) / 0.7);
    const blown = t > sneeze ? 1 : 0;
    const isMute = t > sneeze + 0.9 && t < 113;
    const hostLooks = t < 104.6 ? (t < 103.4 ? eye : board!) : t < 108.6 ? eye : monster!;
    // Multiplied with the rise of the sneeze, this brings its strength back to 0 at 1.1 seconds,
    // exactly when `sneezes` ends. The hush pose has been rising since 0.9 by then and takes over
    // partly raised.
    const after = 1 - ease((t - sneeze - 0.7) / 0.4);
    const sneezes = t > sneeze - 0.06 && t < sneeze + 1.1;
    return [
      host(
        [-1.15, 0, -0.9],
        0.3,
        t,
        hostLooks,
        sneezes ? 'sneeze' : isMute ? 'hush' : 'mic',
        sneezes ? ease((t - sneeze + 0.06) / 0.12) * after : isMute ? ease((t - sneeze - 0.9) / 0.3) : 1,
        t < 105
          ? 'proud'
          : !blown
            ? tickles > 0.5
              ? 'asleep|surprised'
              : 'surprised'
            : isMute
              ? t > rouble + 0.4
                ? 'surprised'
                : 'scared'
              : t < 112
                ? 'surprised'
                : 'shy',
      ),
      soundman(
        [3.1, 0, -1.5],
        -0.4,
        t,
        t > 108.4 && t < 112.9 ? monster! : [-1.15, 1.6, -0.9],
        t > 111.6 && t < 113 ? 'ask' : 'stand',
        1,
        t > 111.4 && t < 113 ? 'surprised' : 'smug',
      ),
      theMonster([0.55, 0, -21.5], t),
      ...[-3.5, -2.75, -2.1].map(
        (x, seed): Actor => ({
          pos: [x, 0, -2.6 - 0.35 * (seed % 2)],
          face: 0.3,
          kind: t > 111.7 ? 'clap' : 'stand',
          k: ease((t - 111.7) / 0.3),
          outfit: seed === 1 ? 'soldier' : 'villager',
          seed,
          look: t > 108.6 ? monster! : [-1.15, 1.6, -0.9],
          acting: { mood: t > 111.7 ? 'happy' : t > sneeze ? 'surprised' : 'calm', blink: blink(t, 1), grips: 'open' },
        }),
      ),
    ];
  },
};

/** Everybody in a place, at a time, before the player's eyes. */
export const actorsAt = (set: SetName, t: number, eye: Point): Actor[] => companies[set]?.(t, eye) ?? [];

/** The man whose armour is shown. */
export const modelAt = (t: number): Actor => {
  // The hips pose fades out with the turn in 0.9 seconds and the covering pose starts from
  // strength 0 at 1.1. The change of kind at 1.0 therefore falls where neither shows.
  const turn = ease((t - turns) / 0.9);
  const caught = ease((t - turns - 1.1) / 0.3);
  return {
    pos: [0.06, 0, 0],
    face: 0.16 + Math.PI * 0.96 * turn,
    kind: t > turns + 1 ? 'cover' : 'hips',
    k: t > turns + 1 ? caught : 1 - turn,
    outfit: 'model',
    nod: [0, t > turns + 1.1 ? 0.9 * caught : 0, 0],
    acting: { mood: t > turns + 1 ? 'shy' : 'proud', blink: blink(t, 3), grips: 'flat' },
  };
};
