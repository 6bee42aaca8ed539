/*
 * Puts together every figure on two legs from a look, which says what it wears and holds, and a
 * pose, which says how far each movement has come. humanoid works from back to front: shadow,
 * legs, far arm, body, head, shield, then the near arm with its weapon. The order matters, since
 * later parts cover earlier ones, and a view from behind swaps some of them. Hand positions are
 * worked out first, so that arms, bow and weapon meet at the same points.
 */
import { arc, box, glow, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';

/** What an actor is doing: shares of a movement from 0 to 1, or −1 when it does none. */
export interface Pose {
  walk: number;
  attack: number;
  cast: number;
  /**
   * Hit and block rest at 0 rather than −1. humanoid tests both for being other than 0, so −1
   * would bend the figure back as if struck.
   */
  hit: number;
  block: number;
  /** Which leg goes first. */
  odd?: boolean;
  /** Seconds, for what never stands still. */
  time: number;
}

/**
 * walk, attack and cast must be −1 here, as 0 already means the first moment of the movement.
 */
export const standing: Pose = { walk: -1, attack: -1, cast: -1, hit: 0, block: 0, time: 0 };

export type WeaponLook = 'sword' | 'axe' | 'mace' | 'bow' | 'staff' | 'club' | 'cleaver' | 'fork' | 'sparkler' | 'none';

export interface Look {
  body: string;
  legs: string;
  skin: string;
  /** Hair, hood or helmet; left out, the head painter decides. */
  hair?: string;
  weapon: WeaponLook;
  /**
   * Left out, the weapon is a light grey.
   */
  steel?: string;
  shield?: string;
  /** Down to the ground instead of legs. */
  isRobed?: boolean;
  /** Plates on the shoulders. */
  plates?: string;
  /**
   * A helmet replaces the hair, which is then not drawn at all.
   */
  helm?: string;
  /** Two hands on the weapon. */
  isLarge?: boolean;
  cape?: string;
  /**
   * Widens the trunk, more at the waist than at the shoulders; 0 when left out.
   */
  belly?: number;
  /** What the end of the staff shines with. */
  gem?: string;
  apron?: string;
  /** Ribs instead of a shirt. */
  isBony?: boolean;
}

/**
 * Called with the pen already raised by the step and tilted by the lean, the origin still near the
 * feet. A painter has to place its head at about −37.
 */
export type HeadPainter = (pen: Pen, isBack: boolean) => void;

export interface Stance {
  facing: 1 | -1;
  back: boolean;
  st: Pose;
  scale: number;
}

export const ink = 'rgba(14,8,10,.75)';

function leg(pen: Pen, x: number, swing: number, colour: string): void {
  // Swing runs from −1 to 1. Forward the foot lands 6.5 ahead on the ground; backward it trails
  // 6.5 behind and lifts by 2.4, as in a stride.
  const knee: Point = [x + swing * 3.5, -8];
  const foot: Point = [x + swing * 6.5, -1 - Math.max(0, -swing) * 2.4];
  pen.lineCap = 'round';
  stroke(pen, ink, 7, [[x, -16], knee, foot]);
  stroke(pen, colour, 5.2, [[x, -16], knee, foot]);
  stroke(pen, shade('#3a2a1c', -0.1), 5.4, [
    [foot[0] - 0.5, foot[1] - 1.5],
    [foot[0] + 2.6, foot[1] - 0.6],
  ]);
  pen.lineCap = 'butt';
}

/**
 * The hand is the origin and the weapon points up, so turning the pen swings it around the grip.
 */
function drawWeapon(pen: Pen, { weapon, steel = '#c4ccd4', isLarge, gem }: Look, time: number): void {
  // Stretches lengths only: the tip of a large sword moves from −25 to −33.75, while its width
  // stays.
  const long = isLarge ? 1.35 : 1;
  const blade = (points: readonly Point[], colour: string) =>
    shape(
      pen,
      colour,
      points.map(([x, y]) => [x, y * long] as const),
    );
  if (weapon === 'sword') {
    blade(
      [
        [-2.1, -3],
        [2.1, -3],
        [1.7, -21],
        [0, -25],
        [-1.7, -21],
      ],
      ink,
    );
    blade(
      [
        [-1.3, -3],
        [1.3, -3],
        [1, -21],
        [0, -24],
        [-1, -21],
      ],
      steel,
    );
    blade(
      [
        [0, -3],
        [1.3, -3],
        [1, -21],
        [0, -24],
      ],
      shade(steel, -0.28),
    );
    box(pen, '#8a6a30', -4.5, -4, 9, 2);
    box(pen, '#4a3018', -1, -2.4, 2, 6);
  } else if (weapon === 'cleaver') {
    shape(pen, ink, [
      [-2, -5],
      [7.5, -6],
      [8.5, -20],
      [-2, -20],
    ]);
    shape(pen, steel, [
      [-1, -6],
      [6.5, -7],
      [7.4, -19],
      [-1, -19],
    ]);
    box(pen, 'rgba(140,10,10,.7)', 4, -18, 3, 9);
    box(pen, '#4a3018', -1.5, -6, 3, 10);
  } else if (weapon === 'axe') {
    box(pen, '#5a3c20', -1.1, -22 * long, 2.2, 27 * long);
    blade(
      [
        [0, -22],
        [7.5, -24],
        [9, -17.5],
        [6.5, -12],
        [0, -14.5],
      ],
      ink,
    );
    blade(
      [
        [0.5, -21],
        [6.8, -22.6],
        [8, -17.5],
        [6, -13.2],
        [0.5, -15.4],
      ],
      steel,
    );
    // The large axe gets a second, darker blade on the other side.
    if (isLarge)
      blade(
        [
          [0, -21],
          [-6, -22.6],
          [-7, -17.5],
          [-5, -13.2],
          [0, -15.4],
        ],
        shade(steel, -0.25),
      );
  } else if (weapon === 'mace' || weapon === 'club') {
    // Both share one drawing; the club has a long wooden head, the mace a round one of steel.
    const isClub = weapon === 'club';
    box(pen, '#5a3c20', -1.2, -16 * long, 2.4, 21 * long);
    oval(pen, ink, 0, -18 * long, isClub ? 3.8 : 5.2, isClub ? 6.4 : 5.2);
    oval(pen, isClub ? '#7a5a34' : steel, 0, -18 * long, isClub ? 2.9 : 4.2, isClub ? 5.5 : 4.2);
    oval(pen, 'rgba(255,255,255,.35)', -1.2, -19.4 * long, 1.3, 1.3);
  } else if (weapon === 'staff') {
    box(pen, ink, -1.9, -28, 3.8, 39);
    box(pen, '#6a4a28', -1.1, -27, 2.2, 37);
    const colour = gem ?? '#9080d8';
    oval(pen, ink, 0, -29, 3.9, 3.9);
    oval(pen, colour, 0, -29, 3, 3);
    pen.globalCompositeOperation = 'lighter';
    // Multiplied, so that a figure drawn half transparent keeps a fainter light. The share pulses
    // between 0.35 and 0.65 and is not set back here; humanoid does that with its restore.
    pen.globalAlpha *= 0.5 + 0.15 * Math.sin(time * 5);
    glow(pen, 0, -29, 10, colour);
    pen.globalCompositeOperation = 'source-over';
  } else if (weapon === 'fork') {
    box(pen, ink, -1.6, -26, 3.2, 34);
    box(pen, steel, -0.8, -26, 1.6, 33);
    for (const tine of [-4.2, -1.4, 1.4, 4.2]) box(pen, steel, tine - 0.7, -34, 1.4, 8);
    box(pen, steel, -4.9, -27, 9.8, 2);
  } else if (weapon === 'sparkler') {
    box(pen, '#8c8c94', -0.5, -16, 1, 19);
    pen.globalCompositeOperation = 'lighter';
    glow(pen, 0, -16, 15, '#ffd880');
    for (let spark = 0; spark < 11; spark++) {
      // The angle jumps nine times a second, while the distance grows from 3 to just under 12 and
      // starts over. At time 0 spark 2 is 4 away, as 10 leaves 1 when divided by 9.
      const [turn, way] = [spark * 2.4 + Math.floor(time * 9) * 1.7, 3 + ((spark * 5 + time * 26) % 9)];
      oval(pen, spark % 3 ? '#ffe8a0' : '#ffffff', Math.cos(turn) * way, -16 + Math.sin(turn) * way, 0.8, 0.8);
    }
    pen.globalCompositeOperation = 'source-over';
  }
}

function drawBow(pen: Pen, pull: number): void {
  pen.lineCap = 'round';
  arc(pen, ink, 3.6, -7, 0, 15, -1.05, 1.05);
  arc(pen, '#8a5c2c', 2.2, -7, 0, 15, -1.05, 1.05);
  // The ends of the arc: 15 · cos 1.05 − 7 is about 0.4 and 15 · sin 1.05 about 13. Change the arc
  // and these have to follow.
  const [top, foot]: [Point, Point] = [
    [0.4, -13],
    [0.4, 13],
  ];
  stroke(pen, '#d8d0c0', 0.7, [top, [0.4 - pull * 9, 0], foot]);
  // No arrow lies on a string that is at rest or has just been let go.
  if (pull > 0.1) {
    stroke(pen, '#c8b890', 1, [
      [0.4 - pull * 9, 0],
      [13 - pull * 4, 0],
    ]);
    shape(pen, '#c8ccd4', [
      [13 - pull * 4, -1.8],
      [17 - pull * 4, 0],
      [13 - pull * 4, 1.8],
    ]);
  }
  pen.lineCap = 'butt';
}

/** A hand of the front arm: where it is, and how the weapon turns in it. */
function handOf({ attack, cast, walk, block }: Pose, hasBow: boolean): { x: number; y: number; turn: number } {
  // The first movement that applies wins: attack, then cast, then block, and walking or standing
  // last. A bow is held still in front, as the far hand does the pulling.
  if (attack >= 0 && hasBow) return { x: 13, y: -25, turn: 0 };
  if (attack >= 0) {
    // Back and up until a third of the time, then down and forward.
    const back = Math.min(1, attack / 0.35);
    const strike = Math.min(1, Math.max(0, (attack - 0.35) / 0.25));
    const rest = Math.max(0, (attack - 0.7) / 0.3);
    // The turn goes from −0.4 at the start to −1.3 at 0.35, when the weapon is highest, then to
    // 1.8 at 0.6, when the blow is through. From 0.7 on it eases to 0.7.
    const turn = -0.4 - back * 0.9 + strike * 3.1 - rest * 1.1;
    return { x: 6 - back * 6 + strike * 10 - rest * 3, y: -20 - back * 9 + strike * 10 - rest * 2, turn };
  }
  if (cast >= 0) {
    // The hand is highest at about 0.38 of the cast and down again from 0.77 on.
    const up = Math.sin(Math.min(1, cast * 1.3) * Math.PI);
    return { x: 8 + up * 4, y: -19 - up * 13, turn: 0.1 + up * 0.3 };
  }
  if (block > 0) return { x: 4, y: -17, turn: 0.5 };
  const sway = walk >= 0 ? Math.sin(walk * Math.PI) : 0;
  return { x: 8 + sway * 1.5, y: -15.5 - sway, turn: 0.35 };
}

/** People, and all monsters that stand on two legs. Drawn looking to the right; its foot is the origin. */
export function humanoid(
  pen: Pen,
  { x, y }: { x: number; y: number },
  look: Look,
  { facing, back, st, scale }: Stance,
  head?: HeadPainter,
): void {
  pen.save();
  pen.lineJoin = 'round';
  pen.translate(x, y);
  // Comes before the mirroring and the lift, so it stays flat on the ground.
  oval(pen, 'rgba(0,0,0,.38)', 0, 0, 13 * scale, 5 * scale);
  pen.scale(facing * scale, scale);
  const swing = st.walk >= 0 ? Math.sin(st.walk * Math.PI) * (st.odd ? 1 : -1) : 0;
  // A step raises the body by up to 1.4 at its middle; at rest it breathes by 0.35.
  const bob = st.walk >= 0 ? Math.abs(Math.sin(st.walk * Math.PI)) * 1.4 : Math.sin(st.time * 2.2) * 0.35;
  // Being hit goes before everything else and bends the figure back. Otherwise it leans forward
  // while the blow falls.
  const lean = st.hit ? -0.2 : st.attack > 0.35 && st.attack < 0.75 ? 0.13 : 0;
  const { body, isRobed, belly = 0 } = look;
  // From the front only the inner side of the cape shows, so it is darker and lies behind
  // everything. From the back it is drawn further below, over the body.
  if (look.cape && !back)
    shape(pen, shade(look.cape, -0.3), [
      [-6, -30],
      [2, -30],
      [-2 - swing * 2, -3],
      [-12 - swing * 2, -4],
    ]);
  if (!isRobed) {
    // The legs get opposite swings and are drawn before the lift, so that the feet stay on the
    // ground while the body bobs.
    leg(pen, -3.2, -swing, shade(look.legs, -0.28));
    leg(pen, 2.8, swing, look.legs);
  }
  pen.translate(0, -bob);
  pen.rotate(lean);
  const hasBow = look.weapon === 'bow';
  const hand = handOf(st, hasBow);
  // Where the far hand goes: to the grip of a large weapon, behind a raised shield, along the
  // bowstring as it is drawn, or swinging against the leg. The large weapon comes first, so it
  // keeps both hands even in a block.
  const far: Point = look.isLarge
    ? [hand.x - 3, hand.y + 5]
    : st.block
      ? [9, -22]
      : hasBow && st.attack >= 0
        ? [13 - st.attack * 9, -25]
        : [-7 - swing * 2, -15];
  pen.lineCap = 'round';
  // The arm behind the body.
  stroke(pen, ink, 6, [[-5, -27], [(far[0] - 6) / 2, -19], far]);
  stroke(pen, shade(body, -0.42), 4.4, [[-5, -27], [(far[0] - 6) / 2, -19], far]);
  oval(pen, shade(look.skin, -0.25), far[0], far[1], 2.2, 2.2);
  pen.lineCap = 'butt';
  if (isRobed) {
    const hem = swing * 2.5;
    shape(pen, ink, [
      [-7.5, -20],
      [7.5, -20],
      [10.5 + hem, 0.6 + bob],
      [-10.5 + hem, 0.6 + bob],
    ]);
    shape(pen, body, [
      [-6.6, -20],
      [6.6, -20],
      [9.6 + hem, -0.2 + bob],
      [-9.6 + hem, -0.2 + bob],
    ]);
    shape(pen, shade(body, -0.3), [
      [2, -20],
      [6.6, -20],
      [9.6 + hem, -0.2 + bob],
      [4 + hem, -0.2 + bob],
    ]);
    shape(pen, shade(body, -0.18), [
      [-3, -18],
      [-1, -18],
      [-2 + hem, -0.4 + bob],
      [-5 + hem, -0.4 + bob],
    ]);
  }
  // The body: lit from the upper left.
  const wide = 8.4 + belly * 2;
  shape(pen, ink, [
    [-wide, -29],
    [-5, -31.4],
    [5, -31.4],
    [wide, -29],
    [7 + belly * 3, -13.4],
    [-7 - belly * 3, -13.4],
  ]);
  shape(pen, body, [
    [-wide + 0.9, -28.6],
    [-4.6, -30.6],
    [4.6, -30.6],
    [wide - 0.9, -28.6],
    [6.2 + belly * 3, -14.2],
    [-6.2 - belly * 3, -14.2],
  ]);
  shape(pen, shade(body, -0.32), [
    [2.4, -30.6],
    [4.6, -30.6],
    [wide - 0.9, -28.6],
    [6.2 + belly * 3, -14.2],
    [1.4, -14.2],
  ]);
  shape(pen, shade(body, 0.2), [
    [-wide + 1.4, -28],
    [-4.6, -30],
    [-2.4, -30],
    [-4.4, -18],
    [-6.4 - belly * 2, -17],
  ]);
  box(pen, '#3a2818', -6.6 - belly * 3, -16.4, 13.2 + belly * 6, 2.6);
  if (look.isBony) {
    // Covers the shirt drawn above with darkness, on which spine and ribs then stand out.
    shape(pen, '#1c1418', [
      [-6.6, -28.4],
      [6.6, -28.4],
      [5, -14.4],
      [-5, -14.4],
    ]);
    box(pen, body, -0.9, -29, 1.8, 15);
    for (const rib of [0, 1, 2, 3]) {
      // Each rib is shorter than the one above: 6, 5.3, 4.6 and 3.9 to either side.
      const wide = 6 - rib * 0.7;
      stroke(pen, rib % 2 ? shade(body, -0.15) : body, 1.5, [
        [-wide, -26 + rib * 3.1],
        [0, -27.2 + rib * 3.1],
        [wide, -26 + rib * 3.1],
      ]);
    }
    box(pen, shade(body, -0.1), -5, -16, 10, 2.6);
  } else if (!back) box(pen, '#c8a448', -1.4, -16.6, 3, 3);
  if (look.apron && !back)
    shape(pen, look.apron, [
      [-4.6, -27],
      [4.6, -27],
      [6.4 + belly * 2, -5],
      [-6.4 - belly * 2, -5],
    ]);
  // The far shoulder goes under the head and the near arm; its counterpart comes at the very end,
  // over the arm.
  if (look.plates) {
    oval(pen, ink, -7.4, -28, 4.4, 3.6);
    oval(pen, look.plates, -7.4, -28.3, 3.5, 2.8);
    oval(pen, shade(look.plates, 0.35), -8.2, -29.2, 1.4, 0.9);
  }
  if (look.cape && back) {
    shape(pen, ink, [
      [-8, -31],
      [8, -31],
      [11 + swing * 2, -2],
      [-11 + swing * 2, -2],
    ]);
    shape(pen, look.cape, [
      [-7, -30.4],
      [7, -30.4],
      [10 + swing * 2, -2.8],
      [-10 + swing * 2, -2.8],
    ]);
  }
  if (head) head(pen, back);
  else humanHead(pen, look, back);
  // Raised, the shield moves to the front, where the far hand is in a block; otherwise it hangs at
  // the far side.
  if (look.shield) drawShield(pen, look.shield, st.block > 0 ? [9, -21] : back ? [-8, -20] : [-7, -18], st.block > 0);
  // The arm in front, and what it holds.
  const elbow: Point = [(hand.x + 8) / 2 + 1.5, (hand.y - 27) / 2 + 3];
  pen.lineCap = 'round';
  stroke(pen, ink, 6.4, [[5.4, -27], elbow, [hand.x, hand.y]]);
  stroke(pen, shade(body, -0.08), 4.6, [[5.4, -27], elbow, [hand.x, hand.y]]);
  pen.lineCap = 'butt';
  pen.save();
  pen.translate(hand.x, hand.y);
  pen.rotate(hand.turn);
  // The string is fully drawn at about 0.42 of the attack and held until 0.55, then snaps back to
  // 0 as the arrow leaves.
  if (hasBow) drawBow(pen, st.attack >= 0 && st.attack < 0.55 ? Math.min(1, st.attack * 2.4) : 0);
  else if (look.weapon !== 'none') drawWeapon(pen, look, st.time);
  pen.restore();
  // Drawn after the weapon, so that the fingers seem to close around the grip.
  oval(pen, ink, hand.x, hand.y, 3, 3);
  oval(pen, look.skin, hand.x, hand.y, 2.2, 2.2);
  if (look.plates) {
    oval(pen, ink, 6.6, -28, 4.6, 3.8);
    oval(pen, shade(look.plates, -0.12), 6.6, -28.3, 3.7, 3);
  }
  pen.restore();
}

function drawShield(pen: Pen, colour: string, [x, y]: Point, isUp: boolean): void {
  // A raised shield is wider, as it is then seen more from the front.
  const wide = isUp ? 8 : 6;
  oval(pen, ink, x, y, wide + 1, 9.6);
  oval(pen, colour, x, y, wide, 8.6);
  oval(pen, shade(colour, -0.3), x + 1.6, y + 1.2, wide - 2.4, 6.4);
  oval(pen, colour, x + 0.5, y + 0.2, wide - 3, 5.6);
  oval(pen, '#d8d0b8', x, y, 1.9, 2.1);
}

function humanHead(pen: Pen, { skin, hair, helm }: Look, back: boolean): void {
  oval(pen, ink, 1, -36.6, 6.6, 7.2);
  oval(pen, skin, 1, -36.6, 5.7, 6.3);
  oval(pen, shade(skin, -0.2), 3.4, -35, 3, 4.2);
  // From behind the face is left out, and only the round of the head remains.
  if (!back) {
    oval(pen, skin, 1.8, -36, 4.6, 4.8);
    box(pen, '#1c1410', 0.8, -37.6, 1.5, 2);
    box(pen, '#1c1410', 4, -37.6, 1.5, 2);
    box(pen, shade(skin, -0.35), 2.2, -33.4, 2.6, 0.9);
  }
  // From behind the hair falls over the whole head; from the front it leaves the face free.
  if (hair && !helm) {
    shape(
      pen,
      hair,
      back
        ? [
            [-5, -38],
            [-4, -42.4],
            [1, -44.2],
            [6, -42.4],
            [7, -38],
            [6, -31],
            [-4, -31],
          ]
        : [
            [-5.4, -33],
            [-5.4, -40],
            [-2, -43.8],
            [4, -43.8],
            [7, -40.4],
            [3, -40.2],
            [-1.4, -39.4],
            [-2.4, -33],
          ],
    );
  }
  if (!helm) return;
  shape(pen, ink, [
    [-6, -36],
    [-6, -41],
    [-2, -45.6],
    [4, -45.6],
    [8, -41],
    [8, -37.4],
    [0, -38.4],
    [0, -33],
    [-6, -33],
  ]);
  shape(pen, helm, [
    [-5.2, -36],
    [-5.2, -40.8],
    [-1.8, -44.6],
    [3.8, -44.6],
    [7.2, -40.8],
    [7.2, -38.4],
    [-0.8, -39.4],
    [-0.8, -33.8],
    [-5.2, -33.8],
  ]);
  shape(pen, shade(helm, 0.35), [
    [-4, -40],
    [-1.4, -43.6],
    [0.6, -43.6],
    [-2, -39.6],
  ]);
  // Closes the helmet over the neck, where the front leaves an opening for the face.
  if (back)
    shape(pen, shade(helm, -0.15), [
      [-5.2, -40],
      [7.2, -40],
      [6.6, -33],
      [-4.6, -33],
    ]);
}
