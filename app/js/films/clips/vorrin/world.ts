/*
 * Poses the people of each scene for one moment of the film. WORLDS picks a function by scene
 * name; it takes the time in seconds, the beat count and the shot, and gives back a list of
 * players. A pose starts fresh from base and is then changed in place, step by step, so the order
 * matters: a later step overwrites an earlier one, and sleep is laid over the dancing. No state is
 * kept here between calls, but many times are written by hand and belong to the shot list.
 */
import { putDance } from '#kits/films/dance.ts';
import type { Joint, Pose } from '#kits/films/figure/bones.ts';
import { ease, lerp, rise, type Shot, within } from '#kits/films/frame.ts';
import { armJoints } from '#kits/films/person/hold.ts';
import { sizes } from '#kits/films/person/sizes.ts';
import { swing } from '#kits/films/tracks.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Actor } from '../kit/company.ts';
import { asleepAt } from './neon.ts';
import { dance } from './phrases.ts';
import { bedTop, ceiling, spot } from './places/below.ts';
import { atBar, barman } from './places/loft.ts';
import { base, drowse, poses, type Sleep } from './poses.ts';
import { bar, song } from './shots.ts';

const { cos, PI, sin } = Math;

/** What somebody carries is drawn by the film. */
export interface Player extends Actor {
  /**
   * Only the name of the thing is given here; the hands are placed separately through grips and
   * holds, so a change of one usually needs a look at the other.
   */
  carries?: 'glass' | 'broom' | 'ring';
}

const mix = (from: Joint, to: Joint, k: number): Joint => [
  lerp(from[0], to[0], k),
  lerp(from[1], to[1], k),
  lerp(from[2], to[2], k),
];
/** Leads an arm to other angles. */
function arm(p: Pose, side: 'L' | 'R', shoulder: Joint, elbow: number, k = 1): Pose {
  // Both joints get new arrays, so a joint array shared with another limb or pose is not touched.
  // At k = 0 the arm stays where it was and at 1 it is fully led; an elbow at 1 led to 0.25 with k
  // = 0.5 ends at 0.625, and its other two angles go towards 0.
  p[`sh${side}`] = mix(p[`sh${side}`], shoulder, k);
  p[`el${side}`] = mix(p[`el${side}`], [elbow, 0, 0], k);
  return p;
}
/**
 * Changes the pose it is given and hands the same one back, so it works both as a wrapper and as a
 * bare statement.
 */
const mood = (p: Pose, name: string): Pose => Object.assign(p, { mood: name });
/** Somebody who sleeps where he stands, unless the sign says that he must not. */
function tired(p: Pose, t: number, late: number, side = 1, how: Sleep = 'nod'): Pick<Player, 'pose' | 'asleep'> {
  // The same value bends the body and is reported with the pose, so the two cannot disagree. Call
  // this after the dancing is posed, since it works on what is already there.
  const asleep = asleepAt(t, late);
  return { pose: drowse(p, asleep, side, how), asleep };
}

// ── Studio ──

export function castStudio(t: number, b: number, { cam, start }: Shot): Player[] {
  const isGirl = cam === 'girl';
  const p = poses.croon(base(0, 0), b, cam === 'stance' ? 0 : 0.9);
  // Belongs to the last studio shot, which runs from bar 92.4, about 199.10 s, to 203.2. The free
  // left arm and the neck share this one weight.
  const raised = within(t, 199.28, 203.2, 0.4);
  if (raised > 0) {
    arm(p, 'L', [1.3, 0, 0.9], 0.25, raised);
    p.neck = [-0.16 * raised, p.neck[1], p.neck[2]];
  }
  if (cam === 'waltz') {
    // One, two, three, one ... and the song has four.
    const k = (t - start) / song.beat;
    // One sway to both sides takes three beats, against the four of a bar: at k = 0.75 he is
    // furthest to one side, at 2.25 to the other. The window brings him in and out of the sway, so
    // he does not jump at its borders.
    const step = sin((k * 2 * PI) / 3) * within(t, start + 0.4, start + 3.2, 0.3);
    p.x = 0.14 * step;
    p.ry = 0.5 * step;
    arm(p, 'L', [1.25, 0.7, 0.55], 0.9, within(t, start + 0.2, start + 3.3, 0.4));
    mood(p, t > start + 3 ? 'shy' : 'proud');
  }
  if (cam === 'stance') {
    // This is what he can do.
    p.hipL = [0.05, 0, 0.26];
    p.hipR = [0, 0, 0.05];
    p.spine = [-0.05, 0.28, -0.05];
    p.neck = [-0.08, 0.25, 0.06];
    arm(p, 'L', [-0.35, 0.4, 0.75], 1.75, rise(t, start + 0.3, start + 0.75));
    mood(p, 'smug');
  }
  return [
    { id: 'vorrin', look: 'suit', pose: p, isHidden: isGirl, grips: { R: 'hold', L: raised > 0.5 ? 'open' : 'relax' } },
    {
      id: 'girls',
      look: 'girlBlack',
      pose: mood(poses.hipSway(base(-1.9, -1.2, PI + 0.6 * sin((PI * b) / 4)), b), 'happy'),
      isHidden: !isGirl,
      grips: { L: 'open' },
    },
  ];
}

// ── Arcade ──

const solos = [67, 71, 75, 79].map(bar) as [number, number, number, number];
/** Sixteen beats belong to one of them; the others do what they always do. */
const soloOf = (t: number) => solos.findLastIndex((at) => t >= at);

export function castArcade(t: number, b: number, { cam }: Shot): Player[] {
  // Close to bars 67 and 83, which begin at about 144.803 and 179.004. Outside of it only the
  // dancers' own shots show anybody but the singer.
  const isBreak = t >= 144.8 && t < 179;
  const isDancer = ['flip', 'flip2', 'girl', 'girlFace', 'bboy'].includes(cam);
  const singer = singerInArcade(t, b);
  // Solos change every four bars: 0 from bar 67, 1 from bar 71, 2 from bar 75 and 3 from bar 79.
  // Before bar 67 the search gives -1, which is why the phrase below takes at least index 0.
  const solo = isBreak ? soloOf(t) : -1;
  // The move is timed from the start of the current solo and not from the cut, so a change of
  // camera within a solo does not start the phrase again.
  const phrase = (p: Pose, name: string) =>
    mood(putDance(p, dance.moveAt(name, solos[Math.max(0, solo)]!, t)), 'happy');
  const everybody = cam === 'all' || cam === 'crane';
  const all = (p: Pose, own: Pose) => (everybody ? phrase(p, 'glass') : own);
  // These are functions because the pose helpers write into what they get. The arguments of all
  // are worked out even when the shared phrase wins, and one common pose would then be changed
  // twice.
  const bboy = () => base(-3.5, -2.3, 0.3);
  const girl = () => base(3, -1.3, -0.35);
  const black = () => base(-1.25, -2.5, 0.12);
  const bob = () => base(1.2, -2.4, -0.12);
  const areShown = isBreak || isDancer;
  // The five entries are always there and are switched by isHidden. Two of them share the id
  // 'girls', so only id and look together tell them apart.
  return [
    { id: 'vorrin', look: 'trench', pose: all(singer, singer), isHidden: isDancer, isSilent: true },
    {
      id: 'bboy',
      look: 'bboy',
      pose: all(bboy(), mood(cam === 'bboy' ? poses.groove(bboy(), b, 1.4) : poses.flip(bboy(), b), 'determined')),
      isHidden: !areShown,
    },
    {
      id: 'tank',
      look: 'girlTank',
      pose: all(girl(), solo === 2 ? phrase(girl(), 'alarm') : mood(poses.lunge(girl(), b), 'happy')),
      isHidden: !areShown,
    },
    {
      id: 'girls',
      look: 'girlBlack',
      pose: solo === 1 || everybody ? phrase(black(), 'glass') : mood(poses.groove(black(), b), 'happy'),
      isHidden: !isBreak || cam === 'girlFace' || cam === 'flip2',
    },
    {
      id: 'girls',
      look: 'girlBob',
      pose: solo === 3 && !everybody ? phrase(bob(), 'pillow') : all(bob(), mood(poses.groove(bob(), b + 1), 'happy')),
      isHidden: !isBreak || cam === 'girlFace' || cam === 'flip2',
    },
  ];
}

function singerInArcade(t: number, b: number): Pose {
  // He walks 1.3 a second for three seconds, from -2.4 to -2.4 + 3.9 = 1.5, exactly where the
  // groove below takes over. Change a speed or a time here and he jumps at 153.
  if (t >= 150 && t < 153) return mood(poses.walk(base(-2.4 + 1.3 * (t - 150), 0.2, 1), b), 'smug');
  const x = t < 150 ? -2.4 : 1.5;
  return mood(
    poses.groove(base(t < 144 ? 0 : x, 0.2, t < 144 ? 0.1 : t < 150 ? 1 : -0.25), b, t < 150 && t > 144 ? 0.3 : 1.1),
    'smug',
  );
}

// ── Loft ──

/** Where everybody stands when the neighbour has come. */
const partyFrom = bar(83);
/**
 * The clamp keeps the last phrase for good, so after bar 91 the answer is still 'broom'. At t =
 * 190, about 11.0 s into the party with phrases of 4.275 s, the index is 2: 'glass'.
 */
const partyMoves = ['pillow', 'alarm', 'glass', 'broom'] as const;
/** The phrases of all four, two bars each. */
export const partyMove = (t: number) => partyMoves[clamp(Math.floor((t - partyFrom) / (bar(2) - bar(0))), 0, 3)]!;
function partying(p: Pose, t: number, much = 1): Pose {
  // Start of the running two-bar phrase. It depends on the time alone, so whoever joins late falls
  // in with the others in the middle of the phrase.
  const from = partyFrom + Math.floor((t - partyFrom) / (bar(2) - bar(0))) * (bar(2) - bar(0));
  const danced = dance.moveAt(partyMove(t), from, t);
  return mood(putDance(p, danced, much), danced.mood === 'asleep' ? 'calm' : danced.mood);
}

export function castLoft(t: number, b: number, shot: Shot): Player[] {
  const { cam, scene } = shot;
  // The bar is cast from the same function: the others stay in the list but are hidden, and the
  // barman is the one who shows.
  const isBar = scene === 'bar';
  const isParty = t >= partyFrom && t < bar(91);
  const isMic = ['micClose', 'micClose2', 'trio', 'asleep', 'back'].includes(cam);
  const singer = singerInLoft(t, b, isMic, isParty);
  const girl = (side: 1 | -1, look: string): Player => {
    const p = base(side * 1.45, -3.9, -side * 0.15);
    if (isParty) partying(p, t);
    else mood(poses.stepTouch(p, b, side > 0), 'happy');
    // The spread brings the pose with it, after p has been danced. Each girl has her own lateness,
    // and between bars 60 and 68 the values lie much further apart, 0.6 and 2.
    return {
      id: 'girls',
      look,
      isHidden: isBar || cam === 'back',
      ...tired(
        p,
        t,
        t > bar(60) && t < bar(68) ? (side > 0 ? 0.6 : 2) : side > 0 ? 0.12 : 0.3,
        -side,
        t > bar(60) ? 'sit' : 'nod',
      ),
    };
  };
  const others: Player[] = isParty || t > bar(91) ? guests(t, b, isBar) : [];
  return [{ ...singer, isHidden: isBar }, girl(-1, 'girlBlack'), girl(1, 'girlBob'), barmanAt(t, b, shot), ...others];
}

function singerInLoft(t: number, b: number, isMic: boolean, isParty: boolean): Player {
  const p = isMic ? poses.croon(base(0, -3.4), b, 0.8) : poses.groove(base(0, -3.6), b);
  // The smaller of a rise from 96.56 and a fall from 98.08, each 0.4 s long. The fall ends at
  // 98.48, shortly after the cut at about 98.31, so the next loft shot still sees the end of it.
  const open = Math.min(ease((t - 96.56) / 0.4), 1 - ease((t - 98.08) / 0.4));
  if (open > 0) {
    for (const side of ['L', 'R'] as const) arm(p, side, [1.25, -0.35, 1.05], 0.2, open);
    p.spine = [-0.14 * open, 0, 0];
    p.neck = [-0.12 * open, 0, 0];
    mood(p, 'proud');
  }
  if (isParty) partying(p, t);
  if (t > bar(91) && t < 203.4) {
    arm(p, 'L', [2.6, 0, 0.3], 0.3);
    arm(p, 'R', [2.6, 0, 0.3], 0.3);
    mood(p, 'happy');
  }
  // What knocks there cannot be anger: it is in time.
  if (t >= bar(54) && t < bar(56)) {
    p.neck = [0.42, 0.2 * sin((PI * b) / 2), 0.1];
    p.spine = [0.22, 0, 0];
    arm(p, 'L', [0.75, -0.1, 0.35], 0.15);
    mood(p, 'surprised');
  }
  // Starts at bar 62, takes 2.5 s, and is dropped at once at bar 67.
  const leans = ease((t - bar(62)) / 2.5) * (t < bar(67) ? 1 : 0);
  if (leans > 0) {
    p.z += 0.08 * leans;
    p.rx = 0.07 * leans;
  }
  const isSleeper = t > bar(60) && t < bar(67) + 0.4;
  const asleep = asleepAt(t, isSleeper ? 4.2 : 0.25);
  // Copied before drowse, which changes p in place. Without the copies the right hand would sink
  // with the rest of him.
  const held = { R: [...p.shR] as Joint, e: [...p.elR] as Joint };
  drowse(p, asleep * (isSleeper ? 0.8 : 1), -1);
  if (isSleeper) [p.shR, p.elR] = [held.R, held.e]; // He holds on to the stand.
  return { id: 'vorrin', look: 'white', pose: p, asleep, grips: isMic ? { R: 'hold' } : 'relax' };
}

/** Everybody who came up from the cellar, and one from the middle. */
function guests(t: number, b: number, isHidden: boolean): Player[] {
  // After the party they jump until 203.4; from then on the bare standing pose is left for sleep
  // to shape.
  const isOver = t > bar(91);
  const dancer = (id: string, look: string, x: number, z: number, yaw: number, late: number): Player => {
    const p = base(x, z, yaw);
    if (isOver && t < 203.4) mood(poses.jumpTuck(p, b), 'happy');
    else if (!isOver) partying(p, t);
    return { id, look, isHidden, ...tired(p, t, late, x > 0 ? 1 : -1, x > 0 ? 'sit' : 'lie') };
  };
  return [
    dancer('bboy', 'bboy', -2.75, -3.2, 0.3, 0.35),
    dancer('tank', 'girlTank', 2.65, -3.1, -0.3, 0.2),
    neighbourInLoft(t, b, isHidden),
  ];
}

function neighbourInLoft(t: number, b: number, isHidden: boolean): Player {
  // In at the door, and with the first beat already one of them.
  const come = clamp((t - partyFrom - 0.1) / 1.9);
  // He needs 1.9 s from the door to his place, beginning 0.1 s into the party. The turn below runs
  // 1.2 times as fast, so he faces the room before he has arrived.
  const x = lerp(-4.7, -1.05, ease(come));
  const z = lerp(-0.9, -2.2, ease(come));
  const p = base(x, z, lerp(1.9, 0.25, ease(come * 1.2)));
  const isComing = come < 1;
  if (isComing) arm(mood(poses.walk(p, b * 2), 'determined'), 'R', [0.55, 0.1, 0.25], 1.8);
  else if (t < bar(91)) partying(p, t, 1);
  else if (t < 203.4) mood(poses.jumpTuck(p, b), 'happy');
  const sleeper = tired(p, t, 0.08, -1);
  // Must follow the dozing, or his head would be overwritten. It reaches the player because drowse
  // works on this very pose.
  if (sleeper.asleep) p.neck = [0.5 * sleeper.asleep, 0.1, -0.4 * sleeper.asleep];
  const asleep = sleeper.asleep ?? 0;
  return {
    id: 'neighbour',
    look: 'neighbour',
    isHidden,
    ...sleeper,
    // The broom is his dancing partner, his instrument, and in the end his bed.
    ...((isComing || asleep > 0.2 || partyMove(t) === 'broom') && { carries: 'broom' as const }),
    grips: 'hold',
    ...(asleep > 0.2 && {
      holds: { L: (m) => M4.point(m.pelvis, [0.01, 0.42, 0.34]), R: (m) => M4.point(m.pelvis, [0, 0.18, 0.34]) },
    }),
  };
}

/**
 * Solved once and shared by every frame, so it must be cloned before a pose may use it; otherwise
 * one frame could write into the next.
 */
const rubbing = { ...armJoints(sizes.big, 'L', [0.09, 0.16, 0.42]), ...armJoints(sizes.big, 'R', [-0.02, 0.2, 0.45]) };

function barmanAt(t: number, b: number, { scene, cam }: Shot): Player {
  const p = base(barman.x, barman.z, barman.yaw);
  const leaps = bar(85);
  // The leap starts 0.6 s after the cut at bar 85, and from there another function has him until
  // 203.3. Nothing below runs in that time, whatever the camera.
  if (t > leaps + 0.6 && t < 203.3) return barmanDancing(t, b);
  Object.assign(p, structuredClone(rubbing));
  poses.polish(p, b);
  // 1 on the beat and 0 halfway between two, so the knees bend to 0.11 on the beat and ease to
  // 0.06.
  const k = 0.5 + 0.5 * cos(2 * PI * b);
  p.neck = [0.3, 0.1, 0.03 * sin(PI * b)];
  p.knL = p.knR = [0.06 + 0.05 * k, 0, 0];
  mood(p, 'calm');
  if (cam === 'ring') {
    // One asks oneself such things. He shows the answer.
    const up = rise(t, bar(38.7), bar(39));
    p.neck = [0.2, 0.25 - 0.3 * up, 0.1];
    mood(p, up > 0.5 ? 'shy' : 'thinking');
    // Until bar 38.7 the weight is 0 and he falls through to the last return, still with the
    // glass. Only then does the ring replace it.
    if (up > 0) {
      const shown = armJoints(sizes.big, 'L', [0.3, 0.34, 0.34]);
      arm(p, 'L', shown.shL!, shown.elL![0], up);
      return {
        id: 'barman',
        look: 'bartender',
        pose: p,
        carries: 'ring',
        grips: { L: 'spread', R: 'hold' },
        isSilent: true,
      };
    }
  }
  if (cam === 'glass') {
    p.spine = [0.62, 0, 0];
    p.neck = [-0.35, 0, 0.16 * sin((PI * b) / 4)];
    mood(p, 'thinking');
    const holds = { L: atBar(0.3, 1.11, -0.12), R: atBar(-0.3, 1.11, -0.12) };
    return {
      id: 'barman',
      look: 'bartender',
      pose: p,
      carries: 'glass',
      grips: 'flat',
      holds,
      gaze: [0, -0.25],
      isSilent: true,
    };
  }
  if (cam === 'face') {
    // He holds it against the light, and sees something.
    const up = within(t, bar(34.4), bar(35.9), 0.5);
    // Added to the rubbing and not put in its place, so his hands keep working while they go up.
    for (const side of ['L', 'R'] as const) {
      p[`sh${side}`] = [p[`sh${side}`][0] + 0.5 * up, p[`sh${side}`][1], p[`sh${side}`][2]];
      p[`el${side}`] = [p[`el${side}`][0] + 0.12 * up, 0, 0];
    }
    p.neck = [0.3 - 0.34 * up, 0.1, 0.12 * up];
    mood(p, up > 0.5 ? 'surprised' : 'thinking');
  }
  // His look passes the middle at bar 62, and one round to both sides takes about 7 s.
  if (t > bar(61) && t < bar(66) && scene === 'loft') {
    // Everybody sleeps. He looks around, and goes on.
    p.neck = [0.1, 0.7 * sin((t - bar(62)) * 0.9), 0];
  }
  // The last loft shot has this camera name too. The lifting is timed for the bar, which follows
  // at 204.95.
  if (cam === 'end') {
    // Somebody has drunk out of it.
    const up = within(t, 205.1, 206.3, 0.3);
    p.neck = [0.3 - 0.4 * up, 0.1, 0.1 * up];
    p.shL = [p.shL[0] + 0.5 * up, p.shL[1] - 0.3 * up, p.shL[2]];
    mood(p, up > 0.4 ? 'surprised' : 'tired');
  }
  return {
    id: 'barman',
    look: 'bartender',
    pose: p,
    carries: 'glass',
    grips: { L: 'hold', R: 'claw' },
    isSilent: true,
  };
}

function barmanDancing(t: number, b: number): Player {
  const from = bar(85) + 0.6;
  const over = clamp((t - from) / 0.85);
  const p = base(lerp(barman.x, 1.15, over), lerp(barman.z, -2.15, over), lerp(barman.yaw, -0.2, over));
  if (over < 1) {
    // The power below 1 makes the arc fuller than a plain sine: a quarter of the way over he is at
    // about 1.14 instead of 1.06. It needs a sine that is not negative, which the clamp of over
    // ensures.
    p.lift = 1.5 * sin(PI * over) ** 0.8;
    const k = sin(PI * over);
    p.hipL = [1.4 * k, 0, 0.5 * k];
    p.hipR = [0.4 * k, 0, 0.5 * k];
    p.knL = [1 * k, 0, 0];
    p.knR = [0.3 * k, 0, 0];
    p.shL = p.shR = [0.6, 0, 1.4 * k];
    mood(p, 'proud');
  } else if (t > bar(91)) mood(poses.jumpTuck(p, b), 'happy');
  else partying(p, t);
  return { id: 'barman', look: 'bartender', pose: p, grips: 'open' };
}

// ── The room below ──

/** Height of the middle of the broom: on each knock it meets the ceiling. */
export const broomAt = (t: number): V => [spot[0], ceiling - 0.78 - 0.24 * (1 - song.stickAt('knock', t)), spot[2]];

/**
 * The height is set by hand from the bed, and ground is switched off along with it. It writes both
 * hips and knees, so anything special for the legs has to come after.
 */
function sitting(p: Pose): Pose {
  Object.assign(p, {
    ground: false,
    y: bedTop + 0.1 - 0.974,
    hipL: [1.42, 0, 0.1],
    hipR: [1.42, 0, 0.1],
    knL: [0.12, 0, 0],
    knR: [0.12, 0, 0],
  });
  return p;
}

export function castBelow(t: number, b: number, { cam, start }: Shot): Player[] {
  const p = base(0.45, -1.35, -0.1);
  const own: Player = { id: 'neighbour', look: 'neighbour', pose: p, isSilent: true };
  const since = t - start;
  if (cam === 'pillow' || cam === 'clock') {
    sitting(p);
    p.spine = [0.3, 0, 0];
    p.neck = [0.25 + 0.05 * song.punch(t), 0, 0];
    // The hands are functions of the finished figure and stay 0.2 to each side of the head, even
    // as it nods with the music.
    return [
      {
        ...own,
        pose: mood(p, 'tired'),
        holds: {
          L: (m) => [m.pts.head[0] + 0.2, m.pts.head[1] + 0.05, m.pts.head[2] + 0.02],
          R: (m) => [m.pts.head[0] - 0.2, m.pts.head[1] + 0.05, m.pts.head[2] + 0.02],
        },
      },
    ];
  }
  if (cam === 'plaster') {
    sitting(p);
    p.neck = [-0.5 * rise(since, 0.3, 0.8), 0, 0];
    return [{ ...own, pose: mood(p, since > 0.8 ? 'angry' : 'tired') }];
  }
  if (cam === 'silence') {
    sitting(p);
    // He wakes 1.35 s into the shot, turns his head from 1.6 to 1.85, and the eyes follow at 1.8;
    // the shot lasts about 2.67 s.
    const open = since > 1.35;
    p.spine = [-0.12, 0, 0];
    p.neck = [open ? 0 : 0.15, open ? 0.55 * ease((since - 1.6) / 0.25) : 0, open ? 0 : 0.2];
    return [{ ...own, pose: mood(p, open ? 'surprised' : 'asleep'), ...(since > 1.8 && { gaze: [0.5, 0.2] }) }];
  }
  if (cam === 'stairs') {
    // In this one-bar shot he covers about 1.33, which brings him from z = 0.1 to about 1.69.
    const far = 0.62 * since;
    const walker = mood(poses.walk(base(-0.2 - 0.35 * far, 0.1 + 1.2 * far, -0.2), b * 2), 'determined');
    arm(walker, 'R', [0.55, 0.1, 0.25], 1.8);
    return [{ ...own, pose: walker, carries: 'broom', grips: 'hold' }];
  }
  // On his bed, with the broom.
  const isSeated = cam === 'knock';
  if (isSeated) sitting(p);
  else
    Object.assign(p, {
      lift: bedTop,
      x: 0.4,
      z: -1.05,
      knL: [0.2, 0, 0],
      knR: [0.2, 0, 0],
      hipL: [0.1, 0, 0.12],
      hipR: [0.1, 0, 0.12],
    });
  const hit = song.stickAt('knock', t);
  p.neck = [isSeated ? -0.35 : -0.3 - 0.12 * hit, 0.15, 0.06 * sin(PI * b)];
  p.spine = [-0.06 - 0.06 * hit, 0, 0];
  // The hands take their places from the broom and not the other way round, so they go up with it
  // on each knock.
  const [x, y, z] = broomAt(t);
  const isTwirl = cam === 'twirl';
  const rises = cam === 'up' ? swing(t, start, start + 1.2, 0, 0.05) : 1;
  if (cam === 'up') p.lift = bedTop * rises;
  const face = isTwirl || isSeated ? 'happy' : cam === 'up' ? 'angry' : t < bar(53) ? 'angry' : 'determined';
  // In the twirl both hands hold on for 2.2 s; after that only the right one is placed, at a fixed
  // height of 1.9.
  return [
    {
      ...own,
      pose: mood(p, face),
      carries: 'broom',
      grips: 'hold',
      holds:
        isTwirl && since > 2.2
          ? { R: [x - 0.02, 1.9, z + 0.05] }
          : { L: [x, y - (isSeated ? 0.45 : 0.12), z], R: [x, y - (isSeated ? 0.68 : 0.42), z] },
    },
  ];
}

/**
 * The keys are the scene names of the shots. The street has an entry with nobody in it, so asking
 * for its cast still gives a list.
 */
export const WORLDS: Readonly<Record<string, (t: number, b: number, shot: Shot) => Player[]>> = {
  studio: castStudio,
  arcade: castArcade,
  loft: castLoft,
  bar: castLoft,
  below: castBelow,
  street: () => [],
};
