/*
 * Works out who and what is to be seen at a moment of the film. WORLDS picks a maker by the scene
 * of the shot; the maker builds poses from base, bends them for time t and beat b, and returns the
 * cast and the vehicles. Nearly all helpers change the pose they are given, so later calls
 * override earlier ones and the order matters. No maker keeps anything from one moment to the
 * next. Distances and heights that others may need, such as bikeWay and gliderHeight, are exported
 * functions of time.
 */
import { kickOut, punch, recoil } from '#kits/films/acting/joints.ts';
import type { Bone, Pose } from '#kits/films/figure/bones.ts';
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { BURSTS, MEMBERS } from './cast.ts';
import { ENDINGS } from './endings.ts';
import { fight } from './fight.ts';
import { drum, grasp, hold, mounts, playKeys, playStrings } from './hands.ts';
import { base, poses } from './poses.ts';
import type { VehicleName } from './props.ts';
import { bar, type ZeltraShot } from './shots.ts';

/**
 * A thing fixed to one bone, so that it follows the bone's movement. The offset and the turn, in
 * radians, are relative to that bone.
 */
export interface Carried {
  id: string;
  part: Bone;
  at: readonly [number, number, number];
  rot?: readonly [number, number, number];
}
/**
 * One figure for one moment. Band members use their id as look too; the pose belongs to this actor
 * alone, since later steps still change it.
 */
export interface Actor {
  id: string;
  look: string;
  pose: Pose;
  silhouette?: boolean;
  props?: readonly Carried[];
}
/**
 * A vehicle for one moment. Roll is an angle in radians: the way divided by the wheel's radius.
 */
export interface Driven {
  id: VehicleName;
  place: Matrix;
  /** How far the wheels have turned. */
  roll?: number;
  lights?: boolean;
}
export interface World {
  cast: Actor[];
  vehicles: Driven[];
}
type MakeWorld = (t: number, b: number, shot: ZeltraShot) => World;

const { abs, cos, max, min, PI, sin } = Math;

export const actor = (id: string, look: string, pose: Pose, more: Partial<Actor> = {}): Actor => ({
  id,
  look,
  pose,
  ...more,
});
/** Somebody of the band, who breathes and looks about a little. */
export function member(id: string, pose: Pose, t: number, more: Partial<Actor> = {}): Actor {
  // Adds to the neck instead of setting it, so the pose must be new for each moment or the sway
  // would pile up. Makers call this last, after setting the neck. The name shifts the rhythm:
  // names of equal length share the first sway, but their first letters part them in the second.
  pose.neck[1] += 0.05 * sin(t * 0.9 + id.length);
  pose.neck[2] += 0.03 * sin(t * 0.7 + id.charCodeAt(0));
  return actor(id, id, pose, more);
}

/**
 * Fixed to the head and not to a hand, so the finder stays at the eye when the head turns.
 */
const cameraProp: Carried = { id: 'camcorder', part: 'head', at: [0.02, -0.01, 0.2] };
/** Turned round, it looks at whoever holds it. */
const inHand: Carried = { id: 'camcorder', part: 'foreR', at: [0, -0.36, 0.02], rot: [-1.5, PI, 0] };
const onChest = (id: keyof typeof mounts): Carried => ({ id, part: 'torso', ...mounts[id] });
const slateProp = onChest('clapper');
const guitar = onChest('guitar');
const bass = onChest('bass');
const mic = onChest('mic');
/**
 * Both sticks have the same id; only the bone tells them apart.
 */
const sticks: readonly Carried[] = [
  { id: 'stick', part: 'foreL', at: [0, -0.3, 0.02], rot: [0.8, 0, 0] },
  { id: 'stick', part: 'foreR', at: [0, -0.3, 0.02], rot: [0.8, 0, 0] },
];

/** Eye at the finder, both hands on the camcorder. */
function filming(p: Pose, b: number, who = 'teo'): Pose {
  p.knL = [0.12, 0, 0];
  p.knR = [0.12, 0, 0];
  p.hipL = [0.08, 0, 0.12];
  p.hipR = [0.08, 0, 0.12];
  p.spine = [0.04, 0.04 * sin(PI * b * 0.5), 0];
  // Comes last because it sets the hands for a body that is already bent.
  return hold(p, who, 'camera');
}
const withSlate = (p: Pose, b: number, who: string): Pose => hold(poses.bounce(p, b, 0.3), who, 'clapper');
/** Sings into the microphone in the right hand; the left one tells the rest. */
function singing(p: Pose, b: number, who: string): Pose {
  poses.bounce(p, b, 0.7);
  hold(p, who, 'mic');
  // For four beats the left arm rises and sinks, then it rests for four, since the negative half
  // is cut off. At b 2 told is 1: the shoulder goes from 0.5 to 1.2 and the elbow from 0.9 to 0.5.
  // The arm is set after hold, which would otherwise decide it.
  const told = max(0, sin((PI * b) / 4));
  p.shL = [0.5 + 0.7 * told, -0.1 - 0.2 * told, 0.4];
  p.elL = [0.9 - 0.4 * told, 0, 0];
  return p;
}

/** Where somebody of the band stands in their row; whoever says goodbye has stepped out of it. */
export const placeInRow = (index: number, isOut = false): readonly [x: number, z: number] => [
  (index - 2.5) * 1.05,
  -1.4 + 0.35 * (index % 2) + (isOut ? 1.1 : 0),
];

/** The band in a row, everybody bouncing a little later than the one before. */
function lineUp(t: number, b: number, amp = 0.6): Actor[] {
  // The row is centred for six: index 0 stands at x -2.625 and index 5 at 2.625. The special arm
  // and the cool pose must follow bounce, as they replace parts of what it made.
  return MEMBERS.map(({ id }, i) => {
    const pose = poses.bounce(base(...placeInRow(i), 0), b + 0.2 * i, amp);
    if (i === 0) pose.shR = [1.6, 0, 0.9];
    if (i === 3) poses.poseCool(pose);
    else pose.mood = 'happy';
    return member(id, pose, t);
  });
}

const worldSet: MakeWorld = (t, b, shot) => {
  // Here the camcorder is the eye, so only the row it looks at is needed.
  if (shot.cam === 'camcorder') return { cast: lineUp(t, b), vehicles: [] };
  const holder = withSlate(base(0.1, 1.5, PI), b, 'ruvo');
  holder.mood = 'happy';
  return {
    cast: [
      member('teo', filming(base(0, 0, 0), b), t, { props: [cameraProp] }),
      member('ruvo', holder, t, { props: [slateProp] }),
      // The others wait until it begins.
      member('lev', poses.poseCool(base(-2.3, 0.9, 1.2)), t),
      member('bo', poses.bounce(base(2.4, 0.6, -1.1), b, 0.3), t),
      member('miro', poses.bounce(base(-1.7, 2, 2), b + 0.4, 0.4), t),
    ],
    vehicles: [],
  };
};

const worldRoofs: MakeWorld = (t, b, shot) => {
  // Creeps from x -5 to -0.5 in five seconds from the start of the 'side' shot, and stops short of
  // 0, where the fall begins. The time 12.87 is also written in SHOTS.
  const lev = poses.sneak(base(-5 + 0.9 * clamp(t - 12.87, 0, 5), 1, PI / 2), 2 * b);
  lev.lift = 10;
  if (shot.cam === 'shaft') {
    // Seconds since the 'shaft' shot began; 18.4 must match SHOTS. The fall is free, 4.9 times the
    // square: after 1 second the lift is 5.1, and at the cut after 1.55 it is about -1.8.
    const d = max(0, t - 18.4);
    Object.assign(lev, { x: 0, z: 0, lift: 10 - 4.9 * d * d, mood: 'scared', mouth: 1 });
    // From here on the sneaking pose is replaced joint by joint, or he would creep on through the
    // air.
    lev.spine = [0, 0, 0];
    lev.hipL = [0.1, 0, 0.1];
    lev.hipR = [0.1, 0, 0.1];
    lev.knL = [0.2, 0, 0];
    lev.knR = [0.2, 0, 0];
    lev.shL = [2.8, 0, 0.4];
    lev.shR = [2.8, 0, 0.4];
    lev.neck = [0.3, 0, 0];
  }
  const teo = hold(poses.sneak(base(4.5, 3.5, -2.4), b / 2), 'teo', 'camera');
  teo.lift = 10;
  const bo = poses.sneak(base(-18 + 0.8 * (t - 8.3), 16, PI / 2), 2 * b);
  bo.lift = 13;
  return {
    cast: [member('lev', lev, t), member('teo', teo, t, { props: [cameraProp] }), member('bo', bo, t)],
    vehicles: [],
  };
};

/** How far the van has come; it begins fast. */
export const vanWay = (t: number): number => 11 * max(0, t - 20.4) + 3 * rise(t, 20, 21.5);

const worldDrive: MakeWorld = (t, b, shot) => {
  const sway = 0.03 * sin(t * 2.1);
  // The van stays near the origin and only sways and jolts; abs lets the jolts go up, never below
  // the road. The distance from vanWay enters here only as wheel roll.
  const place = M4.chain(M4.translate(0.3 * sin(t * 0.8), 0.03 * abs(sin(t * 9)), 0), M4.rotY(sway));
  const van: Driven = { id: 'van', place, roll: vanWay(t) / 0.38, lights: true };
  if (shot.cam === 'inside') {
    // Seats are given around the origin, without the van's sway. This view lists no vehicle, only
    // the riders.
    const riders = [
      ['teo', -0.45, 0.4],
      ['bo', 0.45, 0.4],
      ['ruvo', -0.5, -0.75],
      ['nika', 0.05, -0.8],
      ['lev', 0.6, -0.75],
    ] as const;
    return {
      cast: riders.map(([id, x, z], i) => {
        const pose = poses.sit(base(x, z, 0), 0.72, id === 'bo');
        if (id === 'bo') hold(pose, id, 'wheel');
        // The index shifts the swaying, so the riders do not move as one.
        pose.spine = [0.04 * cos(2 * PI * b), 0.08 * sin(PI * b + i), 0.06 * sin(PI * b + i * 0.7)];
        pose.neck = [0.12 * (0.5 + 0.5 * cos(2 * PI * b)), 0.2 * sin(t * 0.8 + i), 0];
        if (id === 'lev') pose.mood = 'scared';
        return member(id, pose, t);
      }),
      vehicles: [],
    };
  }
  if (shot.cam === 'robot') {
    const robot = poses.robotSwing(base(0.4, 15 - 4 * rise(t, shot.start, shot.end), PI), b / 2, 0.15);
    // Set after the swing, which moves this arm as well.
    robot.shR = [1.5, 0, 0.1]; // "Stop", says its hand.
    robot.elR = [0.1, 0, 0];
    return { cast: [actor('robot', 'robot', robot)], vehicles: [van] };
  }
  return { cast: [], vehicles: [van] };
};

/** From which side a comic page looks: whoever dives is seen from beside. */
export const burstTurn = (cam: string): number => (cam === 'dive' ? PI / 2 : 0);

const worldBurst: MakeWorld = (t, b, shot) => {
  // A 'burst' cam must have an entry in BURSTS; the exclamation mark only silences the compiler.
  const { pose, who, silhouette = false } = BURSTS[shot.cam]!;
  // Zero is 0.4 seconds into the shot. Before it time runs normally, after it at 0.3 of the speed:
  // 0.2 seconds in gives -0.2, and 1 second in gives 0.6 * 0.3 = 0.18.
  const since = max(0, t - shot.start - 0.4) * 0.3 + min(0, t - shot.start - 0.4); // The blow itself stays on the page.
  // Functions, so that only the pose asked for is made. The type demands one for each pose BURSTS
  // can name.
  const make: Record<typeof pose, () => Pose> = {
    cheer: () => poses.cheer(poses.bounce(base(0, 0, 0), b), b),
    kick: () => kickOut(poses.bounce(base(0, 0, 1.25), b, 0.4), since),
    fly: () => poses.fly(base(0, 0, PI / 2), 0.2),
    punch: () => punch(poses.bounce(base(0, 0, 0.95), b, 0.4), since, 'R', 0.15),
    hit: () => recoil(poses.robotSwing(base(0, 0, 0.2), 0.5, 0.3), since + 0.08, [0, -1], 1.3),
    dive: () =>
      Object.assign(base(0, 0, 0), { ground: false, pivot: 1, rx: 1.2, y: 0.3, shL: [3, 0, 0.2], shR: [3, 0, 0.2] }),
    cool: () => poses.poseCool(base(0, 0, 0)),
  };
  const made = make[pose]();
  made.mood = pose === 'punch' || pose === 'kick' ? 'angry' : pose === 'cool' ? 'cool' : 'happy';
  // The robot goes through actor and not member, so it does not breathe.
  const one = who === 'robot' ? actor('robot', 'robot', made) : member(who, made, t);
  return { cast: [{ ...one, silhouette }], vehicles: [] };
};

/** Three of the band jump on the word when its letters come. */
const worldWord: MakeWorld = (t, b, shot) => {
  // The two words share out the six of the band; any word but the first brings the second three.
  const who = shot.word === 'ВЫШЕ' ? ['teo', 'miro', 'bo'] : ['lev', 'nika', 'ruvo'];
  return {
    cast: who.map((id, i) => {
      const pose = poses.dance(base((i - 1) * 2.1, 2.1, 0), b + i * 0.25, i % 2 === 0);
      // The dance's own lift is cleared first, so that the jump starts from the floor. The middle
      // one makes one jump in two beats: at b 3 the phase is 0.5, halfway through.
      pose.lift = 0;
      if (i === 1) poses.jumpArc(pose, (b * 0.5) % 1, 0.7);
      pose.mood = 'happy';
      return member(id, pose, t);
    }),
    vehicles: [],
  };
};

/** Everybody at their instruments; the stage stands one metre high. */
function concert(t: number, b: number, floor: number, drummer = 'bo'): Actor[] {
  // Adds the floor to whatever lift the pose has, so bouncing is kept. The same band can thus play
  // on the stage at 1 and on the roof at 10.
  const onStage = (pose: Pose, mood: Pose['mood'] = 'happy') => {
    pose.lift += floor;
    pose.mood = mood;
    return pose;
  };
  const drumming = onStage(drum(poses.sit(base(0, -2.2, 0), 0.62), drummer, b));
  drumming.spine = [0.14, 0.1 * sin(PI * b), 0];
  drumming.neck = [0.14 * abs(sin(PI * b)), 0, 0];
  const players: Actor[] = [
    member('miro', onStage(singing(base(0, 1.1, 0), b, 'miro')), t, { props: [mic] }),
    member('teo', onStage(singing(base(-1.25, 0.7, 0.25), b + 0.2, 'teo')), t, { props: [mic] }),
    member('lev', onStage(playStrings(poses.bounce(base(2.3, 0.3, -0.3), b, 0.8), 'lev', 'guitar', b), 'cool'), t, {
      props: [guitar],
    }),
    member(
      'ruvo',
      onStage(playStrings(poses.bounce(base(-2.7, -0.2, 0.35), b, 0.8), 'ruvo', 'bass', b, 1), 'cool'),
      t,
      { props: [bass] },
    ),
    member('nika', onStage(playKeys(poses.bounce(base(1.5, -1.1, -0.2), b), 'nika', b)), t),
  ];
  // The sticks go to whoever drums. With the robot at the drums 'bo' is not in this list, and
  // worldDawn adds him itself.
  return [
    ...players,
    drummer === 'robot'
      ? actor('robot', 'robot', drumming, { props: sticks })
      : member(drummer, drumming, t, { props: sticks }),
  ];
}

const worldStage: MakeWorld = (t, b) => ({ cast: concert(t, b, 1), vehicles: [] });

const worldStreet: MakeWorld = (t, b, shot) => {
  const near = shot.cam === 'duel' || shot.cam === 'ring';
  if (!near) {
    // The walk from z 4 to 1.8 is tied to the shot, so it starts again at each cut to a far view.
    const robot = poses.robotSwing(base(0, 4 - 2.2 * rise(t, shot.start, shot.end), PI), b, 0.25);
    return { cast: [actor('robot', 'robot', robot)], vehicles: [] };
  }
  // The robot is taken out because the rest go through member, with the keys of the fight as their
  // ids.
  const { robot: fallen, ...band } = fight(t);
  return {
    cast: [actor('robot', 'robot', fallen), ...Object.entries(band).map(([id, pose]) => member(id, pose, t))],
    vehicles: [],
  };
};

/**
 * A soft start of 3 metres, joined after 0.7 seconds by a steady 12 a second: 1.7 seconds after
 * bar 24 the way is 12 + 3 = 15. Wheel roll is taken from it, so both stay in step.
 */
export const bikeWay = (t: number): number => 12 * max(0, t - bar(24) - 0.7) + 3 * rise(t, bar(24), bar(24) + 1.4);
/** How high the bike is above the road while it jumps. */
export const bikeJump = (t: number): number => 2.4 * sin(PI * clamp((t - bar(27) - 0.9) / 1.5));

const worldBike: MakeWorld = (t, b, shot) => {
  const up = bikeJump(t);
  // The nose points up at take-off and down at landing, as the cosine goes from 1 to -1. The last
  // factor brings the tilt in with height, fully from a third of a metre, so the bike lies level
  // on the road at both ends.
  const tilt = shot.cam === 'ramp' ? -0.35 * cos(PI * clamp((t - bar(27) - 0.9) / 1.5)) * min(1, up * 3) : 0;
  const lean = 0.06 * sin(t * 1.7);
  const place = M4.chain(M4.translate(0.5 * sin(t * 0.6), up, 0), M4.rotX(tilt), M4.rotZ(lean));
  // Element 12 of the matrix is its shift along x, so riders follow the bike sideways; the seat
  // height adds the jump.
  const rider = poses.sit(base(place[12]!, -0.18, 0), 0.66 + up);
  rider.shL = [1.05, 0.05, 0.12];
  rider.shR = [1.05, 0.05, 0.12];
  rider.elL = [0.35, 0, 0];
  rider.elR = [0.35, 0, 0];
  rider.spine = [0.3, 0, 0];
  rider.neck = [-0.25, 0, 0];
  rider.mood = 'cool';
  // Teo sits the wrong way round and films what comes after them.
  const filmer = poses.sit(base(place[12]!, -0.52, PI), 0.7 + up);
  hold(filmer, 'teo', 'camera');
  const chaser = poses.run(base(0.3, -6.5 + 0.8 * sin(t), 0), b * 2);
  // Facing backwards, the one who films needs the opposite rx to tip the same way as the bike.
  for (const one of [rider, filmer]) Object.assign(one, { rx: one === rider ? tilt : -tilt, rz: lean });
  return {
    cast: [
      member('ruvo', rider, t),
      member('teo', filmer, t, { props: [cameraProp] }),
      ...(shot.cam === 'start' ? [] : [actor('robot', 'robot', chaser)]),
    ],
    vehicles: [{ id: 'bike', place, roll: bikeWay(t) / 0.33 }],
  };
};

const worldSolo: MakeWorld = (t, b, shot) => {
  const lev = playStrings(poses.bounce(base(0, 0.6, 0.1 * sin(t)), b), 'lev', 'guitar', b, 4);
  lev.spine = [-0.18 + 0.12 * sin(PI * b), 0.2 * sin((PI * b) / 2), 0];
  lev.neck = [-0.15, 0.1, 0.1];
  lev.mood = 'cool';
  if (shot.cam === 'leap') {
    // The leap takes 2.2 seconds of a bar of about 2.8; after that the phase stays at 1.
    const f = clamp((t - shot.start) / 2.2);
    // Keeps the arms on the guitar through the jump. This relies on jumpArc putting in new arrays,
    // because a change inside the old ones would be kept too.
    const arms = [lev.shL, lev.shR] as const;
    poses.jumpArc(lev, f, 1.6);
    [lev.shL, lev.shR] = arms;
  }
  const dancers = ['miro', 'nika', 'teo', 'bo'].map((id, i) => {
    const pose = poses.dance(base([-2.6, 2.6, -1.4, 1.4][i]!, [0, 0, -1.2, -1.2][i]!, 0), b, i % 2 === 1);
    pose.mood = 'happy';
    return member(id, pose, t);
  });
  return { cast: [member('lev', lev, t, { props: [guitar] }), ...(shot.cam === 'hands' ? [] : dancers)], vehicles: [] };
};

/** How high the glider is; it breaks at the end of the verse. */
export const gliderHeight = (t: number): number =>
  t < bar(48)
    ? 12 + 4 * rise(t, bar(40), bar(42)) + 0.5 * sin(t * 0.9)
    : 16 - 0.9 * (t - bar(48)) - 1.3 * (t - bar(48)) ** 2;

const worldGlide: MakeWorld = (t, _b, shot) => {
  const y = gliderHeight(t);
  // The sail breaks half a bar before it comes off at bar 48; in between, everything hangs
  // together but rocks harder.
  const isBroken = t > bar(47.5);
  const rock = isBroken ? 0.5 * sin(t * 5) : 0.16 * sin(t * 0.7);
  // In the first shot the glider comes in from z -9. Sail and hangers both add this, or they would
  // part.
  const start = shot.cam === 'start' ? lerp(-9, 0, ease((t - shot.start) / 2.6)) : 0;
  // Without its nails the sail stays behind in the air.
  const loose = max(0, t - bar(48));
  // The rise of 1.4 a second squared slightly outweighs the 1.3 by which gliderHeight falls. After
  // 2 seconds the band's height is 9.0 while the sail is still at about 15.2.
  const place = M4.chain(
    M4.translate(loose * 2.2, y + 0.55 + 1.4 * loose * loose, start - loose * 3),
    M4.rotZ(rock + loose),
    M4.rotX(0.06 * sin(t) + loose * 0.8),
  );
  const hanging = (x: number, z: number, low: number) => {
    const pose = poses.fly(base(x, z + start, 0), y - 1.25 - low);
    pose.shL = [2.5, 0, 0.25];
    pose.shR = [2.5, 0, 0.25];
    pose.elL = [0.5, 0, 0];
    pose.elR = [0.5, 0, 0];
    pose.hipL = [0.15 * sin(t * 1.7), 0, 0.08];
    pose.hipR = [-0.15 * sin(t * 1.7), 0, 0.08];
    return pose;
  };
  // One steers; the other hangs behind on a line and films.
  const lev = hanging(0, -0.5, 0.05);
  const teo = hanging(0.32, -1.25, 0.5);
  // The grips are points on the sail carried through place, so the hands follow its rocking. Once
  // it is loose nobody holds on.
  if (!loose) {
    lev.rz = 0.4 * rock;
    grasp(lev, 'lev', { L: M4.point(place, [0.26, -0.6, 0.2]), R: M4.point(place, [-0.26, -0.6, 0.2]) });
    hold(teo, 'teo', 'camera');
  }
  lev.mood = isBroken ? 'scared' : 'happy';
  teo.mood = isBroken ? 'scared' : 'calm';
  if (t > bar(48)) {
    for (const [pose, way] of [
      [lev, 1],
      [teo, -1],
    ] as const) {
      // The sign of way sends the two apart and tumbling in opposite directions. After 1 second
      // 'lev' is at x 0.6 with rx 2.7, and 'teo' at -0.28 with -0.1.
      const d = t - bar(48);
      Object.assign(pose, { rx: 1.3 + way * d * 1.4, rz: 0.6 * sin(d * 2 + way), x: pose.x + way * d * 0.6, mouth: 1 });
    }
  }
  // From bar 48 the camcorder is gone from the list of props.
  return {
    cast: [member('lev', lev, t), member('teo', teo, t, t < bar(48) ? { props: [cameraProp] } : {})],
    vehicles: [{ id: 'glider', place }],
  };
};

const worldDeep: MakeWorld = (t, _b, shot) => {
  // Measured from a fixed time soon after bar 50, so d is slightly negative at first. The swimmers
  // drift on by 0.25 a second across all cuts: 'lev' is at z -2 when d is 0 and at -4 when it is
  // 8.
  const d = t - 142;
  const swimmers: readonly [string, Pose][] = [
    ['lev', poses.swim(base(-1.5, -2 - 0.25 * d, PI), t, 3.2 + 0.3 * sin(t), shot.cam === 'reach')],
    ['miro', poses.swim(base(1.2, -0.5 - 0.25 * d, PI + 0.2), t + 1, 4.4 + 0.3 * sin(t + 1))],
    ['ruvo', poses.swim(base(0.2, 2 - 0.25 * d, PI - 0.15), t + 2, 5.6)],
  ];
  return {
    cast: swimmers.map(([id, pose], i) => {
      // Replaces the swimmers' tilt with a tumble, each at a different speed: 0.6, 0.8 and 1
      // radian a second.
      if (shot.cam === 'debris') Object.assign(pose, { rx: 1.35 + t * (0.6 + 0.2 * i), rz: 0.4 * sin(t + i) });
      return member(id, pose, t);
    }),
    vehicles: [],
  };
};

/**
 * Height of the topmost climber: 1.6 at bar 58 and about 12.3 four bars later.
 */
export const climbHeight = (t: number): number => 1.6 + 0.95 * (t - bar(58));
const worldClimb: MakeWorld = (t) => {
  const y = climbHeight(t);
  const order = ['lev', 'miro', 'ruvo', 'teo'];
  return {
    cast: order.map((id, i) => {
      // They climb in two columns, left and right in turn, each 1.1 below the one before; at bar
      // 58 the last is at -1.7. The shift of 0.37 keeps their hands out of step.
      const pose = poses.climb(base([-0.55, 0.55][i % 2]!, 1.02, PI), t + i * 0.37, y - i * 1.1);
      pose.mood = 'angry';
      return member(id, pose, t);
    }),
    vehicles: [],
  };
};

const worldDawn: MakeWorld = (t, b) => {
  const cast = concert(t, b, 10, 'robot');
  const bo = poses.dance(base(3.6, -1.2, -0.5), b);
  // The concert lifts only its own players, so the dancer needs the roof's 10 added here.
  bo.lift += 10;
  bo.mood = 'happy';
  return { cast: [...cast, member('bo', bo, t)], vehicles: [] };
};

const worldFinale: MakeWorld = (t, b, shot) => {
  if (shot.cam === 'slate') {
    const robot = withSlate(base(2.75, 0.7, -0.4), b, 'robot'); // Beside the row: everybody wants to be seen.
    return { cast: [...lineUp(t, b, 0.4), actor('robot', 'robot', robot, { props: [slateProp] })], vehicles: [] };
  }
  if (shot.cam === 'model') {
    const teo = filming(base(1.6, 2.4, -2.5), b);
    return {
      cast: [
        member('teo', teo, t, { props: [cameraProp] }),
        member('ruvo', poses.bounce(base(-2.1, 1.6, 2.2), b, 0.5), t),
        actor('robot', 'robot', withSlate(base(-3.4, -0.6, 1.2), b, 'robot'), { props: [slateProp] }),
      ],
      vehicles: [],
    };
  }
  const cast = shot.cam === 'all' ? lineUp(t, b, 1.2) : lineUp(t, b);
  if (shot.cam === 'all') {
    // The dance is put on poses already in the cast, so its result need not be kept.
    for (const { pose } of cast) poses.dance(pose, b);
    cast.push(actor('robot', 'robot', poses.dance(base(0, -2.9, 0), b, true)));
  } else {
    // A cam named after a member calls that member out. 'line' matches nobody, and the row stays
    // whole.
    const who = cast.find(({ id }) => id === shot.cam);
    if (who) {
      // Only z changes: index 2 keeps x -0.525 and goes from -1.4 to -0.3.
      [who.pose.x, who.pose.z] = placeInRow(cast.indexOf(who), true);
      // Gets the time since the cut and the shot's length, so an ending can fit itself to the
      // shot. Each member with a cam of that name needs an entry in ENDINGS.
      ENDINGS[shot.cam]!(who.pose, t - shot.start, shot.end - shot.start, b);
      if (shot.cam === 'teo') who.props = [inHand];
    }
  }
  return { cast, vehicles: [] };
};

/**
 * The keys must be the scene names used in SHOTS. They are plain strings here, so the compiler
 * does not notice a scene without a maker.
 */
export const WORLDS: Readonly<Record<string, MakeWorld>> = {
  set: worldSet,
  roofs: worldRoofs,
  drive: worldDrive,
  burst: worldBurst,
  word: worldWord,
  stage: worldStage,
  street: worldStreet,
  bike: worldBike,
  solo: worldSolo,
  glide: worldGlide,
  deep: worldDeep,
  climb: worldClimb,
  dawn: worldDawn,
  finale: worldFinale,
};
