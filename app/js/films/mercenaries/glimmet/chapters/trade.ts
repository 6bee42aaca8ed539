// Lunch on a ledge, business in a corner, and who stands behind it.
import { also, between, inHand, moved, palmOf } from '../acting.ts';
import {
  cornerSlinque,
  deskSlinque,
  faceCam,
  hoodHall,
  sodaKorvash,
  thugCrawl,
  tinkrelLights,
  tovrinCorner,
} from '../lair.ts';
import { CR, DESK, LG } from '../places.ts';
import { cam, clamp, lerp, man, type Scene, says, V3, zcam, zp, zpose, zprop } from '../scene.ts';
import type { Shot } from '../timeline.ts';

// ── Lunch ──

function lunch(t: number, lt: number): Scene {
  const isTalking = t > 225.8;
  const sips = 0.5 + 0.5 * Math.sin(t * 1.9);
  // The head turn is the product of one ramp up, 225.4 to 225.9, and one back, 227.2 to 227.8, so
  // he looks round and returns without a separate state. Until he talks, sips only makes the head
  // nod slightly.
  const him = also(sodaKorvash(t), {
    face: says('korvash', t, { eyes: t > 222.6 && t < 227.4 ? 'angry' : 'half', mouth: isTalking ? 'frown' : 'o' }),
    pose: {
      nk: [
        isTalking ? -0.3 : -0.06 * sips,
        isTalking ? 0.75 * between(t, 225.4, 225.9) * (1 - between(t, 227.2, 227.8)) : 0,
        0,
      ],
      hR: isTalking && t < 227.6 ? [-0.3, 0.06, 0.32] : [-0.14, 0.26, 0.25],
      eR: [-1, -0.35, 0],
    },
  });
  // Drops itemR so that nothing held is drawn in addition to the cup, which becomes a prop of its
  // own below. The arm pose stays, and palmOf still finds the hand.
  const { itemR: _, ...drinker } = him;
  // Upright, whatever his wrist does, and with the straw towards his mouth.
  const cup = { kind: 'sodaCup', at: V3.add(palmOf(him, 'R'), [0, 0.02, 0]), yaw: 2, s: 1.15 };
  // Past lt 6.05 the pose comes from thugCrawl(6) instead of this one, so he stays where he
  // arrived and only his neck changes. The later case, t > 227.2, is tested first because done is
  // true then as well.
  const crawl = thugCrawl(lt);
  const done = lt > 6.05;
  const thug = man('thug', {
    face: says('tovrin', t, {
      mouth: done ? 'open' : 'teeth',
      open: 0.3 + 0.3 * Math.sin(t * 6),
      eyes: 'wide',
      brows: 'sad',
    }),
    pose: zpose(
      LG,
      t > 227.2 ? { ...thugCrawl(6), nk: [0.1, 0, 0] } : done ? { ...thugCrawl(6), nk: [-1.1, -0.2, 0] } : crawl,
    ),
  });
  const isClose = t >= 222.4;
  // Used for camera and target alike, so the view travels sideways beside him from -1.2 to 1.8 in
  // the six seconds of the crawl instead of turning. The stopwatch stops at the same 6.
  const middle = lerp(-1.2, 1.8, clamp(lt / 6));
  return {
    set: 'ledge',
    actors: [drinker, { ...thug, shadow: false }],
    props: [
      cup,
      zprop(LG, 'pizza', 1.9, 1.69, 0.45),
      zprop(LG, 'bacon', 3.4, 1.72, 0.3, { pitch: -Math.PI / 2, yaw: 0.6 }),
    ],
    camera: isClose
      ? zcam(LG, [4.1 - 0.03 * (lt - 6.4), 2.45, -2.55], [2.15, 2.08, -0.25], 40)
      : zcam(LG, [middle, 2.7, -7 + 0.42 * lt], [middle, 2.35, 0], 36),
    cards: [{ display: 'stopwatch', value: Math.min(lt, 6), x: 0, y: 0, w: 960, h: 540 }],
  };
}

// ── Business ──

function searching(t: number, lt: number): Scene {
  // The head sweeps half a radian to either side, once in about 3.9 seconds, while the torso stays
  // bent forward.
  const him = tinkrelLights(t, { nk: [0, 0.5 * Math.sin(t * 1.6), 0], sp: [0.12, 0, 0] });
  return {
    set: 'corner',
    actors: [also(him, { face: says('tinkrel', t, { mouth: 'shut' }) })],
    props: [zprop(CR, 'bacon', -2.8, 0.03, -1.9, { pitch: -Math.PI / 2, yaw: 0.4 })],
    camera: zcam(CR, [-1.7 - 0.06 * lt, 1.4, -3.3], [-3.15, 1.12, -1.4], 36),
  };
}
function business(t: number, lt: number): Scene {
  // Rises from 0 to 1 as the dealer holds out his hand: its height goes from 0.1 to 0.22 and its
  // reach from 0.26 to 0.46. He lowers his aim at 239, before this begins.
  const hasPaid = between(t, 239.8, 240.6);
  const aims = t < 239;
  const dealer = tovrinCorner(t, {
    aim: aims,
    nk: [0.02, -0.25, 0],
    sp: [0.02, -1, 0],
    hR: aims ? [-0.1, 0.28, 0.44] : [-0.1, 0.1 + 0.12 * hasPaid, 0.26 + 0.2 * hasPaid],
  });
  const buyer = also(cornerSlinque(t), {
    face: says('slinque', t, { mouth: t > 244.6 ? 'frown' : 'smirk', eyes: 'half' }),
    pose: {
      nk: [0, t > 244.9 ? 0.1 : 0.75, 0],
      sp: [0.02, 0.4, 0],
      ...(t > 240.4 && { hL: [0.1, 0.08, 0.34] as const }),
    },
  });
  // Both are moved before the props are made, because palmOf has to read the final positions;
  // taken from dealer or buyer, the bacon would hang beside the hands.
  const one = moved(also(dealer, { face: says('tovrin', t, { eyes: 'half', mouth: 'smirk' }) }), [0.02, 0, 0.62]);
  const two = moved(buyer, [0, 0, -0.28]);
  // The bacon changes hands at 242: until then it hangs on the dealer's right palm, from then on
  // at the buyer's left, which has been held out since 240.4. The two conditions meet exactly, so
  // there is always just one. The camera goes close at the same moment.
  return {
    set: 'corner',
    actors: [one, two],
    props: [
      zprop(CR, 'crate', 1.7, 0, 0.05, { yaw: 0.4 }),
      ...(t > 239.6 && t < 242
        ? [{ kind: 'bacon', at: V3.add(palmOf(one, 'R'), [0, -0.08, 0]), yaw: -1.2, s: 0.7 }]
        : []),
      ...(t >= 242
        ? [
            {
              kind: 'bacon',
              at: V3.add(palmOf(two, 'L'), [0, -0.08, 0]),
              yaw: -1.2,
              s: 0.7,
            },
          ]
        : []),
    ],
    things: t > 243.6 ? [{ thing: 'baconPile', at: zp(CR, 1.7, 0.46, 0.05), yaw: 0.4 + 0, s: 1.3 }] : [],
    camera:
      t > 242 && t < 244.9
        ? zcam(CR, [0.75, 1.5, -1.1], [2.5, 1.28, 0.25], 36)
        : zcam(CR, [-0.35 + 0.05 * lt, 1.5, -1.9], [2.45, 1.14, 0.35], 36),
  };
}
function hairdresser(t: number, lt: number): Scene {
  // Half a second of eyes on black, without a set, before anything of the corner is built. The
  // flash over it is gone after 0.175 seconds.
  if (lt < 0.55)
    return {
      set: null,
      bg: [0, 0, 0],
      cards: [{ tex: 'evilEyes', x: -20, y: -11, w: 1000, h: 562 }],
      post: { flash: clamp(0.7 - lt * 4) },
    };
  // Turns the whole mood at once, at lt 4.8: face, hand, comb, glow, grading and camera distance
  // all hang on this flag, so no menacing light is left over once he smiles.
  const isKnown = t > 251;
  const him = also(hoodHall(t, { nk: [isKnown ? 0.02 : 0.16, 0, 0], ...(isKnown && { hR: [-0.3, 0.28, 0.3] }) }), {
    face: says(
      'hood',
      t,
      isKnown ? { mouth: 'smile', eyes: 'half', brows: 'up' } : { mouth: 'frown', brows: 'angry', eyes: 'half' },
    ),
  });
  return {
    set: 'corner',
    actors: [him],
    things: isKnown ? [inHand(him, 'R', 'comb', [0, -0.08, 0.08])] : [],
    fx: isKnown ? [] : [{ kind: 'glow', p: zp(CR, -3.4, 1.5, -0.6), s: 4, col: [0.4, 0.1, 0.06], alpha: 0.6 }],
    camera: faceCam(him, isKnown ? 2.1 : 1.5 - 0.06 * lt, isKnown ? 0 : -0.35, 0.2, 38, { lu: isKnown ? -0.15 : 0 }),
    ...(isKnown ? {} : { grade: [0.6, 0.46, 0.52, 0.3], vignette: 1.2 }),
  };
}
function office(t: number, lt: number): Scene {
  // He stops waving at 256.4 and holds up the bacon from 257.2; in the 0.8 seconds between,
  // deskSlinque alone decides his pose.
  const isWaving = t < 256.4;
  const him = deskSlinque(t, { wave: isWaving });
  const holds = t > 257.2;
  const shown = also(him, {
    face: says('slinque', t, { mouth: t > 259.6 ? 'smirk' : 'shut', eyes: 'half', brows: 'flat' }),
    ...(holds && {
      pose: { hR: [-0.12, 0.2, 0.42] as const, nk: [0.1, -0.2, 0] as const },
      grips: { L: 'relax', R: 'grip' } as const,
    }),
  });
  // Everything on and around the desk is placed relative to DESK, so it moves along if the desk
  // does. top is the height for the two piles on it; the third lies on the floor at 0.
  const [x, , z] = DESK;
  const top = 0.76;
  // The raised hand exists only in shown, so palmOf must be given that and not him.
  return {
    set: 'corner',
    actors: [shown],
    props: [
      { kind: 'deskLair', at: DESK, sc: [1, 0.8, 1] },
      { kind: 'paper', tex: 'laptopScreen', at: [x + 0.35, 0.96, z - 0.175], sc: [0.36, 0.21, 0.2] },
      ...(holds
        ? [
            {
              kind: 'bacon',
              at: V3.add(palmOf(shown, 'R'), [0, 0.06, 0.02]),
              s: 0.6,
              roll: 0.2,
            },
          ]
        : []),
      { kind: 'bacon', at: [x + 1.9, 2.05, z - 2.3], s: 1.2 },
    ],
    things: [
      { thing: 'baconPile', at: [x - 0.95, top, z + 0.2], yaw: 0.3, s: 1.3 },
      { thing: 'baconPile', at: [x + 0.1, top, z + 0.3], yaw: -0.2, s: 1.2 },
      { thing: 'baconPile', at: [x - 0.3, 0, z + 0.85], yaw: 1.2, s: 1.8 },
    ],
    cards: lt < 0.3 ? [{ tex: 'glitch', x: 0, y: 0, w: 960, h: 540, additive: true, alpha: 0.8 }] : [],
    camera: cam([x + 0.2 - 0.03 * lt, 1.5, z + 2.35 - 0.05 * lt], [x - 0.02, 1.08, z - 0.3], 38),
    vignette: 0.5,
    envOver: { sunDir: [-0.4, -0.62, -0.68], ambTop: [0.6, 0.62, 0.7] },
  };
}

/**
 * lt counts from the start in each row, but most cues above are film times. Moving a start
 * therefore shifts the two against each other: lunch cuts closer at 222.4 and subtracts 6.4 from
 * lt, which agrees only while it starts at 216.
 */
export const shots: readonly Shot[] = [
  [216, 229, 'lunch', lunch],
  [229, 235, 'searching', searching],
  [235, 246.2, 'business', business],
  [246.2, 253.2, 'hairdresser', hairdresser],
  [253.2, 261.2, 'office', office],
];
