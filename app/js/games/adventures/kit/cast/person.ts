/*
 * Turns a short record of measures and colours into a costume that can be drawn from three views,
 * sitting or dazed. The heights of hip, shoulder and head are worked out once, with the feet at 0
 * and up negative. Each view then paints legs, trunk, clothes, head and arms in its own order,
 * since later parts cover earlier ones, and calls the hooks for clothes and held things at fixed
 * places in it. A head is built the same way, with behind called before the skull and over at the
 * very end.
 */
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { eye, flat, type Gait, legsFront, legsSide, limb, seenFrom, stars } from './figure.ts';

/**
 * The side view is drawn looking towards larger x.
 */
export type View = 'side' | 'front' | 'back';

/** A head as its owner's passport has it. All measures from its middle. */
export interface Face {
  rx?: number;
  /**
   * Also decides where the shoulders are, since person hangs them 2.5 below the chin.
   */
  ry?: number;
  skin?: Ramp;
  /** The colour of the brows; 0 for none. */
  brow?: number;
  /** How raised they are: 0 calm, 1 surprised, -1 stern. */
  mood?: number;
  /** Half the breadth and height of the nose. */
  nose?: readonly [w: number, h: number];
  /**
   * Left out, apart is 0.48 of rx, y is -1, w 1.8 and h 2.2. The side view has one eye and ignores
   * apart.
   */
  eyes?: { apart?: number; y?: number; w?: number; h?: number };
  mouth?: { y?: number; w?: number; colour?: number };
  /** Hair that hangs behind the head. */
  behind?(pen: Pen, view: View, x: number, y: number): void;
  /** Hair, hats, glasses, beards: whatever lies over the face. */
  over?(pen: Pen, view: View, x: number, y: number, pose: Pose): void;
}

/** A head around a point; `view` as the body stands. */
export function head(pen: Pen, x: number, y: number, face: Face, pose: Pose = {}, view: View = 'front'): void {
  const { rx = 8, ry = 9, skin = C.skin, brow = C.hair[1], mood = 0, nose = [1.8, 1.6], eyes = {}, mouth = {} } = face;
  face.behind?.(pen, view, x, y);
  const isSide = view === 'side';
  const skull = pen.ell(x, y, rx, ry);
  if (view === 'back') {
    // Ears go before the skull, so only their outer parts show.
    for (const side of [-1, 1]) pen.part(pen.ell(x + side * rx, y + 1, 1.8, 2.4), skin, { b: 2 });
    pen.part(skull, skin, { b: 2 });
    face.over?.(pen, view, x, y, pose);
    return;
  }
  if (!isSide) for (const side of [-1, 1]) pen.part(pen.ell(x + side * rx, y + 1, 1.8, 2.4), skin, { b: 2 });
  const turned = isSide ? rx * 0.42 : 0;
  const profile = isSide ? skull.or(pen.ell(x + rx + nose[0] * 0.5, y + 1.4, nose[0] * 1.2, nose[1])) : skull;
  pen.part(profile, skin, { b: 3 });
  if (isSide) pen.part(pen.ell(x - 1.5, y + 1, 1.8, 2.4), skin, { b: 2, sh: 0, hi: 0, ol: skin[1]! });
  const { apart = rx * 0.48, y: eyeY = -1, w = 1.8, h = 2.2 } = eyes;
  const seen = isSide ? [x + turned + 1.4] : [x - apart, x + apart];
  // From the front, at is 0 and then 1, so side becomes -1 and 1 and points outwards. A stern brow
  // lowers its inner end by 1 and lifts the outer one by 0.6.
  for (const [at, ex] of seen.entries()) {
    if (pose.act === 'gassed' || pose.act === 'cry') weepingEye(pen, ex, y + eyeY, pose, skin);
    else eye(pen, ex, y + eyeY, pose, { w, h, look: isSide ? 0.7 : 0, lid: skin[0]!, rim: skin[1]! });
    if (!brow) continue;
    const side = isSide ? 1 : at * 2 - 1;
    const lift = pose.act === 'scared' || pose.hypno ? 1.4 : mood > 0 ? 1 : 0;
    // With the default eyes a calm brow lies at y - 1 - 2.2 - 1.2 = y - 4.4, and a frightened one
    // 1.4 higher.
    const top = y + eyeY - h - 1.2 - lift;
    pen.line(ex - side * 1.8, top + (mood < 0 ? 1 : 0), ex + side * 1.8, top - (mood < 0 ? 0.6 : 0), brow);
  }
  if (!isSide) pen.part(pen.ell(x, y + 1.8, ...nose), skin, { b: 3, sh: 1, hi: 0, ol: skin[1]! });
  const { y: mouthY = ry * 0.58, w: wide = rx * 0.42, colour = skin[0]! } = mouth;
  const mx = x + (isSide ? rx * 0.45 : 0);
  // Fear and gas open the mouth even without talk; crying alone leaves it closed.
  if (pose.talk || pose.act === 'scared' || pose.act === 'gassed') {
    pen.part(pen.ell(mx, y + mouthY, wide * 0.9, 2), C.red, { ...flat(0), ol: colour });
    pen.dot(mx - wide * 0.5, y + mouthY - 1.6, wide, 1, C.white);
  } else
    pen.curve(`M${mx - wide} ${y + mouthY - 0.4} Q${mx} ${y + mouthY + 1} ${mx + wide} ${y + mouthY - 0.6}`, colour);
  face.over?.(pen, view, x, y, pose);
}

function weepingEye(pen: Pen, x: number, y: number, { anim = 0 }: Pose, skin: Ramp): void {
  pen.dot(x - 2, y, 4, 1, skin[0]!);
  pen.dot(x - 1, y - 1, 2, 1, skin[1]!);
  // The tear falls from y + 1 over y + 2.5 to y + 4 and starts again.
  pen.dot(x, y + 1 + (anim % 3) * 1.5, 1, 3, C.sky[4]);
}

/** The measures of a body that its clothes need. */
export interface Build {
  /** Of the hips, the waist and the shoulders, upwards negative. */
  hip: number;
  waist: number;
  shoulder: number;
  /** Half of each breadth. */
  wide: number;
  hem: number;
}

export interface Person {
  /** How tall he is without his hat. */
  height: number;
  /** The share of the legs; 0.4 when left out. */
  legs?: number;
  /** Half the breadth of the shoulders, and of the hem or belly. */
  wide?: number;
  hem?: number;
  face: Face;
  top: Ramp;
  /**
   * The b of trunk and sleeves, 2 when left out. One arm of a standing figure gets one less, but
   * not below 0.
   */
  topB?: number;
  trousers?: Ramp;
  shoe?: Ramp;
  shoeB?: number;
  /** A skirt or coat reaches below the hips by so much. */
  skirt?: number;
  /** Bare arms below the elbow. */
  isShort?: boolean;
  /** Bare knees. */
  hasShorts?: boolean;
  /** Buttons, stripes, ties, aprons. */
  dress?(pen: Pen, view: View, build: Build, pose: Pose): void;
  /** Lies in the hand nearest to us. */
  holds?(pen: Pen, view: View, x: number, y: number, pose: Pose): void;
  moves?: Costume['moves'];
}

/** Where both hands are, from the shoulders: near and far, or right and left. */
function handsOf(
  { act, anim = 0 }: Pose,
  { swing }: Gait,
  view: View,
  arm: number,
): readonly (readonly [number, number])[] {
  // From the front and the back, x counts outwards: the caller multiplies it by -1 for the left
  // arm, so -3 brings both hands towards the middle and 4 spreads them. The first pair belongs to
  // the hand that holds things.
  const shake = anim % 2 ? 1 : -1;
  const ahead = view === 'side' ? 1 : 0;
  switch (act) {
    case 'reach':
      return [ahead ? [arm * 0.95, -1] : [3, -arm * 0.5], [ahead ? -1 : 1, arm]];
    case 'spray':
      return [ahead ? [arm * 0.8, -arm * 0.4 + shake * 2] : [4 + shake * 2, -arm * 0.6], [1, arm]];
    case 'write':
      return ahead
        ? [
            [arm * 0.5 + shake * 0.6, arm * 0.4],
            [arm * 0.55, arm * 0.5],
          ]
        : [
            [-7 + shake * 0.6, arm * 0.5],
            [-5, arm * 0.55],
          ];
    // On odd anim the hands meet, on even they part: in the side view both are at 0.2 of the arm,
    // then at 0.5 and 0.
    case 'clap':
      return ahead
        ? [
            [arm * 0.7, arm * (anim % 2 ? 0.2 : 0.5)],
            [arm * 0.7, arm * (anim % 2 ? 0.2 : 0)],
          ]
        : [
            [anim % 2 ? -8 : 0, arm * 0.3],
            [anim % 2 ? -8 : 0, arm * 0.3],
          ];
    case 'scared':
      return ahead
        ? [
            [3 + shake, -arm],
            [-2 + shake, -arm],
          ]
        : [
            [3, -arm + shake],
            [3, -arm - shake],
          ];
    case 'run':
      return ahead
        ? [
            [-arm * 0.7, shake * 4],
            [arm * 0.8, -shake * 4],
          ]
        : [
            [4, -arm * 0.7 + shake * 3],
            [4, -arm * 0.7 - shake * 3],
          ];
    case 'gassed':
    case 'cry':
      return ahead
        ? [
            [arm * 0.5, -arm * 0.34],
            [arm * 0.6, -arm * 0.3],
          ]
        : [
            [-3, -arm * 0.34],
            [-3, -arm * 0.34],
          ];
    case 'point':
      return [
        [ahead ? arm : 5, -2],
        [0, arm],
      ];
    case 'hips':
      return [
        [ahead ? -2 : -3, arm * 0.7],
        [ahead ? -2 : -3, arm * 0.7],
      ];
    default:
      // Acts without a case of their own, such as hold, let the arms hang. The hands swing against
      // each other and rise a little at the ends: a swing of 1 gives -7 and 7, both 2 higher.
      return ahead
        ? [
            [-swing * 7, arm - Math.abs(swing) * 2],
            [swing * 7, arm - Math.abs(swing) * 2],
          ]
        : [
            [2, arm + swing * 2],
            [2, arm - swing * 2],
          ];
  }
}

/** An arm from its shoulder to where the hand is; the elbow finds itself. */
function armTo(pen: Pen, who: Person, x: number, y: number, toX: number, toY: number, b: number, out: number): void {
  const { top, face, isShort } = who;
  const skin = face.skin ?? C.skin;
  const reach = Math.hypot(toX - x, toY - y);
  // The shorter the way to the hand, the more the elbow sticks out. A distance of 10 gives (9 - 5)
  // * 0.7 = 2.8; from 18 on the arm is straight.
  const slack = Math.max(0, 9 - reach / 2) * 0.7;
  const [midX, midY] = [(x + toX) / 2 + out * slack, (y + toY) / 2 + slack * 0.5];
  // The hand comes first so that the sleeve overlaps it; a bare forearm likewise goes under the
  // short sleeve.
  pen.part(pen.ell(toX, toY, 2.3, 2.2), skin, { b: 3 });
  if (isShort) {
    pen.part(limb(pen, [midX, midY, toX, toY], 2.1, 1.8), skin, { b: 3 });
    pen.part(limb(pen, [x, y, midX, midY], 3, 2.9), top, { b });
  } else pen.part(limb(pen, [x, y, midX, midY, x + (toX - x) * 0.92, y + (toY - y) * 0.92], 3, 2.4), top, { b });
}

export function person(who: Person): Costume {
  const { height, legs = 0.4, wide = 7, hem = 7.5, face, top, topB = 2, skirt = 0, trousers = C.navy } = who;
  const { ry = 9 } = face;
  // Height 62 with ry 9.6 and the usual legs gives hip -24.8, headY -52.4 and shoulder -40.3. The
  // top of the skull is then at exactly -height.
  const hip = -height * legs;
  const headY = -height + ry;
  const shoulder = headY + ry + 2.5;
  const build: Build = { hip, shoulder, waist: (hip + shoulder) / 2, wide, hem };
  const arm = (hip - shoulder) * 0.95;
  const leg = { trousers, shoe: who.shoe ?? C.wood, shoeB: who.shoeB ?? 1 };

  // The bob of a step lifts the shoulders by all of up, the curve at the hips by half and the hem
  // not at all, so the trunk stretches and opens no gap above the legs.
  const trunk = (pen: Pen, up: number, isSide: boolean) => {
    const [s, w, h] = isSide ? [wide * 0.8, hem * 0.86, hem * 0.9] : [wide, (wide + hem) / 2, hem];
    const [neck, low] = [shoulder - up, hip + skirt];
    return pen.path(
      `M${-s + 1} ${neck} Q0 ${neck - 3} ${s - 1} ${neck} Q${s + 1} ${neck + 3} ${w} ${build.waist - up} Q${h + 0.6} ${hip - up * 0.5} ${h + skirt * 0.14} ${low} L${-h - skirt * 0.14} ${low} Q${-h - 0.6} ${hip - up * 0.5} ${-w} ${build.waist - up} Q${-s - 1} ${neck + 3} ${-s + 1} ${neck} Z`,
    );
  };
  const knees = (pen: Pen, gait: Gait, isBack = false) => {
    if (!who.hasShorts) return;
    const { swing, isWalking } = gait;
    for (const side of [-1, 1]) {
      const lift = isWalking ? Math.max(0, side * swing) * 3 : 0;
      pen.part(pen.cap(side * 3.8, hip, side * 3.9, hip * 0.62 - lift * 0.4, 4, 4.2), trousers, { b: isBack ? 1 : 2 });
    }
  };
  // With shorts the legs are painted in skin all the way, and the trousers come over them as short
  // pieces.
  const bare = who.hasShorts ? { ...leg, trousers: face.skin ?? C.skin, b: 3 } : leg;

  const draw = seenFrom({
    side(pen, pose, gait) {
      const up = gait.bob;
      const [near, far] = handsOf(pose, gait, 'side', arm) as [readonly [number, number], readonly [number, number]];
      // The far arm must be first, so that legs, trunk and head cover it.
      armTo(pen, who, 1, shoulder + 3 - up, 1 + far[0], shoulder + 3 - up + far[1], Math.max(0, topB - 1), -0.6);
      legsSide(pen, gait, hip, { ...bare, length: -hip - 3 });
      if (who.hasShorts) {
        const reach = gait.swing * 0.5;
        pen.part(
          pen
            .cap(0, hip, Math.sin(reach) * 7, hip * 0.6, 4.2, 4.6)
            .or(pen.cap(0, hip, -Math.sin(reach) * 7, hip * 0.6, 4.2, 4.6)),
          trousers,
          { b: 2 },
        );
      }
      pen.part(trunk(pen, up, true), top, { b: topB });
      // Shifting the pen by the bob lets dress use the resting heights of build and still move
      // with the trunk.
      who.dress?.(pen.moved(0, -up), 'side', build, pose);
      head(pen, 1.5, headY - up, face, pose, 'side');
      const [handX, handY] = [near[0], shoulder + 3 - up + near[1]];
      // The held thing is painted before the near arm, which then closes over it. When he is
      // scared it comes after, in front of arm and head.
      if (pose.act !== 'scared') who.holds?.(pen, 'side', handX, handY, pose);
      armTo(pen, who, -0.5, shoulder + 3 - up, handX, handY, topB, -0.6);
      if (pose.act === 'scared') who.holds?.(pen, 'side', handX, handY, pose);
    },
    front(pen, pose, gait) {
      const up = gait.bob;
      legsFront(pen, gait, hip, bare);
      knees(pen, gait);
      const hands = handsOf(pose, gait, 'front', arm);
      // In these acts the hands are before the body or the face, so the arms are painted last. In
      // the others trunk and head cover their inner parts.
      const isBefore = ['write', 'clap', 'gassed', 'cry', 'reach', 'hips'].includes(pose.act ?? '');
      const arms = () => {
        for (const side of [-1, 1] as const) {
          const [hx, hy] = hands[side === 1 ? 0 : 1]!;
          const [x, y] = [side * (wide - 0.4), shoulder + 3 - up];
          armTo(pen, who, x, y, x + side * hx, y + hy, side < 0 ? topB : Math.max(0, topB - 1), side);
          if (side === 1) who.holds?.(pen, 'front', x + hx, y + hy, pose);
        }
      };
      if (!isBefore) arms();
      pen.part(trunk(pen, up, false), top, { b: topB });
      who.dress?.(pen.moved(0, -up), 'front', build, pose);
      head(pen, 0, headY - up, face, pose, 'front');
      if (isBefore) arms();
    },
    back(pen, pose, gait) {
      const up = gait.bob;
      legsFront(pen, gait, hip, { ...bare, isBack: true });
      knees(pen, gait, true);
      const hands = handsOf(pose, gait, 'back', arm);
      for (const side of [-1, 1] as const) {
        const [hx, hy] = hands[side === 1 ? 0 : 1]!;
        const [x, y] = [side * (wide - 0.4), shoulder + 3 - up];
        // Held thing, arm, then trunk: what he has before him is hidden by his back.
        if (side === 1) who.holds?.(pen, 'back', x + hx, y + hy, pose);
        armTo(pen, who, x, y, x + side * hx, y + hy, Math.max(0, topB - (side < 0 ? 0 : 1)), side);
      }
      pen.part(trunk(pen, up, false), top, { b: topB });
      who.dress?.(pen.moved(0, -up), 'back', build, pose);
      head(pen, 0, headY - up, face, pose, 'back');
    },
  });

  /** In a chair, whose seat is a little above the feet. */
  const sit = (pen: Pen, pose: Pose) => {
    // Brings the hips to -15 whatever the height: a hip of -24.8 moves the upper body down by 9.8.
    // Shoes and shins use the unmoved pen, so the feet stay on the floor.
    const seat = pen.moved(0, -hip - 15);
    for (const side of [-1, 1]) {
      pen.part(pen.ell(side * 5.4, -1.6, 4, 2.6), leg.shoe, { b: leg.shoeB });
      pen.part(pen.cap(side * 5, -14, side * 5, -4.4, 3.8, 3.2), trousers, { b: 2 });
    }
    pen.part(trunk(seat, 0, false), top, { b: topB });
    who.dress?.(seat, 'front', build, pose);
    // The knees go over the hem of trunk and clothes. Nothing is held while sitting, as holds is
    // not called here.
    for (const side of [-1, 1]) pen.part(pen.ell(side * 5, -14.6, 4.6, 4), trousers, { b: 3 });
    head(seat, 0, headY, face, pose);
    for (const side of [-1, 1] as const)
      armTo(seat, who, side * (wide - 0.4), shoulder + 3, side * (wide + 6), shoulder + 3 + arm * 0.7, topB, side);
  };

  return {
    h: height + 2,
    moves: {
      ko: [12, 6],
      hypno: [8, 6],
      run: [4, 8],
      gassed: [6, 6],
      cry: [6, 6],
      spray: [4, 5],
      write: [2, 5],
      clap: [2, 5],
      scared: [2, 8],
      ...who.moves,
    },
    draw(pen, pose) {
      if (pose.act !== 'ko') {
        (pose.act === 'sit' ? sit : draw)(pen, pose);
        return;
      }
      const turn = pose.anim ?? 0;
      // One full swing takes 12 steps of anim: 2 to the right at step 3, 2 to the left at step 9.
      const sway = Math.sin((turn / 12) * Math.PI * 2) * 2;
      const dazed = pen.moved(sway, 0);
      // The dazed figure is the standing one with its act emptied, so the arms hang, while hypno
      // raises the brows. The stars go 3 above the top of the skull and sway along, because they
      // share the moved pen.
      draw(dazed, { ...pose, act: '', dir: 's', hypno: true, anim: turn, talk: false });
      stars(dazed, 0, headY - ry - 3, turn);
    },
  };
}
