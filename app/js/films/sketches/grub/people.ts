/*
 * Says how the two people look and gives their solved poses for a given time. The hero's walk,
 * moods, gestures and glances are tables handed to one Play, and heroAt asks it for a moment, then
 * corrects the foot while he holds it in the air. The cook has no such table: cookAt computes his
 * pose directly from the time, first peeping out of the tent, then crawling. Both take their cues
 * from the script's moments and speech, so picture and sound stay together when those times move;
 * the plain numbers in the tables do not follow.
 */
import { type Acted, Play } from '#kits/films/acting/actor.ts';
import { type Action, crouch, doubleTake } from '#kits/films/acting/reactions.ts';
import type { Mark } from '#kits/films/acting/walk.ts';
import { lerp, rise, within } from '#kits/films/frame.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import { type Solved, solve } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { moments, speech } from './script.ts';

export const heroLook: PersonLook = {
  size: 'strong',
  skin: 0xd8a078,
  head: { jaw: -0.04, gonion: 0.5 },
  face: { iris: 0x4a86b8, browSize: 1.3 },
  hair: ['long', 0xd8b060],
  beard: ['stubble', 0xa8803a],
  top: { colour: 0x6a4a34, sleeves: 0.2, neck: 'v' },
  over: [
    { kind: 'armour', colour: 0x9a9ca6, trim: 0xc89c50 },
    { kind: 'cape', colour: 0xa02c30, lining: 0x5a1a20 },
  ],
  legs: { colour: 0x4a3a30, belt: 0x2a1e18 },
  shoes: { kind: 'boots', colour: 0x5a3a22, sole: 0x1e1612 },
};
export const cookLook: PersonLook = {
  size: 'big',
  skin: 0xe0a884,
  face: { iris: 0x5a4a2a, nose: 1.4, browSize: 1.5 },
  hair: ['bald', 0x8a8a84],
  beard: ['long', 0x9a968c],
  top: { colour: 0xb8b09a, sleeves: 0.6 },
  over: { kind: 'apron', colour: 0xe8e0cc },
  legs: { colour: 0x5a5246 },
  shoes: { kind: 'boots', colour: 0x3a2e26 },
};

/** From the heels to the toes and back, with all his weight. */
const rocking: Action = ({ pose, t, from, to }) => {
  // One swing takes about 1.2 seconds, so the 4.2 seconds of rocking hold three and a half. The
  // fade at both ends keeps him from starting or stopping with a jerk.
  const k = within(t, from, to, 0.4) * Math.sin((t - from) * 5.2);
  // The body rises on either side of the swing, hence the absolute value, but moves forward and
  // back with its sign. The pose needs a place already; the spine may still be unset.
  pose.p = V3.add(pose.p!, [0, 0.012 * Math.abs(k), -0.05 * k]);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0.08 * k, 0, 0]);
  // The ankles bend only in the half of the swing that goes onto the toes.
  for (const side of ['L', 'R'] as const) pose[`a${side}`] = 0.1 * Math.max(0, k);
};

const { halts, rocks, crouches, looksDown, lifts, stepsBack } = moments;
/** Where he stands, and where the cook's hand lies. */
const stands = [0.04, 0.66] as const;
/**
 * Half a metre behind his first place.
 */
const back = [0.04, 1.16] as const;

/**
 * Time, x, z and the way he faces. The same place is given twice so that he stands still in
 * between; without the third mark he would drift backwards from the halt on. The step back then
 * takes 0.9 seconds.
 */
export const heroMarks: readonly Mark[] = [
  [0.4, 0.5, 4.2, Math.PI],
  [halts, ...stands, Math.PI],
  [stepsBack - 0.9, ...stands, Math.PI],
  [stepsBack, ...back, Math.PI],
];

/**
 * Built once when the module loads; frames only ask it for a time.
 */
const play = new Play(
  {
    hero: {
      size: sizeOf(heroLook.size),
      marks: heroMarks,
      moods: [
        [0, 'proud'],
        [42, 'happy'],
        [52, 'determined'],
        [70, 'calm'],
        [88, 'determined'],
        [97, 'proud'],
        [121, 'thinking'],
        [125.7, 'surprised'],
        [128, 'surprised'],
        [137, 'shy'],
        [142, 'sad'],
        [154, 'surprised'],
        [157, 'thinking'],
      ],
      doing: [
        [...rocks, rocking],
        [...crouches, crouch(0.5)],
        [21.2, 24.6, 'hips'],
        [88, 92, 'hips'],
        [88.4, 90.4, doubleTake()],
        [142.2, 144.8, 'shrug'],
      ],
      looks: [
        [0, [0, 0.4, 0]],
        [49.5, [1.42, 0.8, -1.2]],
        [54, [0, 0.4, 0]],
        [86, [-0.9, 0.5, 2.6]],
        [88.3, [0, 0.4, 0]],
        [121, 'ahead'],
        [looksDown - 0.5, [0.14, 0, 0.45]],
        [lifts + 1.5, [0, 0.4, 0]],
        [154.6, [0.1, 0, 1.1]],
        [157.6, [0.2, 1.5, -2]],
      ],
      liveliness: 1,
    },
  },
  speech,
);

export function heroAt(t: number): Acted {
  const hero = play.at(t).hero!;
  // Outside the time when the foot is up, the play's own answer stands. The second limit is the
  // mark at which he starts to step back.
  if (t < lifts || t > stepsBack - 0.9) return hero;
  // He takes his foot off, holds it in the air for as long as he thinks, and puts it down beside the tail.
  const up = within(t, lifts, lifts + 2.6, 0.3);
  const wrist = hero.m.pts;
  // Up to 20 cm above where the ankle was, and 2 cm aside for good after the first second, so that
  // it comes down beside the tail and not on it.
  const foot = V3.add(wrist.ankleR, [lerp(0, -0.02, rise(t, lifts, lifts + 1)), 0.2 * up, 0.07 * up]);
  hero.pose.fRw = foot;
  // The joints were solved before the foot was moved, so they have to be solved again, or the
  // picture would still show the foot on the floor.
  hero.m = solve(hero.pose, sizeOf(heroLook.size));
  return hero;
}

const cookSize = sizeOf(cookLook.size);
/** The cook looks out of his tent, further each time; in the end he comes himself, on his belly. */
export function cookAt(t: number): { m: Solved; acting: Acted['acting'] } {
  const voice = mouthOf(speech, 'cook', t);
  // How far he leans out, in metres: 0.12 at first, then 0.36, 0.46 and 0.58 after the three
  // rises.
  const out = 0.12 + 0.24 * rise(t, 47.5, 49.6) + 0.1 * rise(t, 72, 76) + 0.12 * rise(t, 90, 96);
  // The mouth is spread in only while he speaks; spreading false adds nothing. He blinks for about
  // 0.2 seconds every 3.7.
  const acting = {
    mood: t > stepsBack ? 'scared' : t > 49 && t < 53 ? 'determined' : 'thinking',
    grips: { L: 'relax', R: 'flat' } as const,
    ...(voice.open > 0 && voice),
    blink: Math.sin(t * 1.7) > 0.985 ? 1 : 0,
  };
  // From here on he is in another place altogether, lying on the floor behind the hero; there is
  // no movement between the two poses.
  if (t > 127) {
    // Ends 0.6 seconds before the hero has stepped back, so the hand is in place by then.
    const crawl = rise(t, 142, stepsBack - 0.6);
    const z = lerp(2.6, 2.02, crawl);
    // A small push to and fro while he crawls. It drops to nothing on arrival, so he lies still.
    const inch = crawl < 1 ? 0.03 * Math.sin(t * 6) : 0;
    const pose = {
      p: [0.16, 0.17, z + inch],
      yaw: Math.PI,
      lean: 1.36,
      sp: [-0.3, 0, 0],
      nk: [-0.85 + 0.1 * Math.sin(t * 2), 0, 0],
      hRw: [0.5, 0.05, z - 0.55],
      // It gets ahead of him: nobody sees it before its turn.
      hLw: [-0.02, 0.04, lerp(z - 0.76, 1.3, crawl) - inch],
      fLw: [0.05, 0.1, z + 0.86],
      fRw: [0.3, 0.1, z + 0.84],
      kL: [0, -0.2, 1],
      kR: [0, -0.2, 1],
    };
    return { m: solve(pose, cookSize), acting };
  }
  const yaw = -0.62;
  // Positions given in the tent's own axes are carried into the scene by this; moving or turning
  // the tent here moves his hands, feet and body together.
  const place = M4.mul(M4.translate(2.15, 0, -2.5), M4.rotY(yaw));
  const peek = 0.05 * Math.sin(t * 0.9);
  // At first only his face is out.
  const hands = lerp(0.96, 1.34, rise(out, 0.14, 0.34));
  // The right hand beats on the ground while he speaks; negative halves of the wave are cut off,
  // so it never goes below its resting height.
  const beats = voice.open > 0 ? 0.12 * Math.max(0, Math.sin(t * 7)) : 0;
  const pose = {
    p: M4.point(place, [-0.04, 0.22, 0.6 + out]),
    yaw: yaw + 0.1,
    lean: 1.12,
    sp: [-0.24, 0, peek],
    nk: [-0.7 + 0.04 * Math.sin(t * 1.3), -0.16 + peek * 2, 0.1],
    fLw: M4.point(place, [0.12, 0.1, -0.2]),
    fRw: M4.point(place, [-0.26, 0.1, -0.2]),
    kL: [0, -0.2, 1],
    kR: [0, -0.2, 1],
    hLw: M4.point(place, [0.24, 0.05, hands + out * 0.8]),
    hRw: M4.point(place, [-0.36, 0.05 + beats, hands + 0.02 + out * 0.8]),
  };
  return { m: solve(pose, cookSize), acting };
}
