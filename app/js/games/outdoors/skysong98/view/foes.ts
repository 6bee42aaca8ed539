/*
 * Paints singing creatures from flat shapes, one painter function for each name in a table.
 * `paintFoe` picks the painter, scales and shakes the pen, and restores it afterwards. Painters
 * work in units around an origin on the ground, with negative y going up, and most of them leave
 * eyes and mouth to one shared helper. Nothing is remembered between frames: all movement comes
 * from sines of the given time, widened by loudness, so the same acting gives the same picture.
 */
import { Brush, ink, type Pen, type Point, tone } from './brush.ts';

export interface FoeActing {
  time: number;
  /** 0 to 1 while he sings or speaks. */
  mouth: number;
  /** 0 to 1: how loud he has become. */
  loud: number;
  /** He has been heard out. */
  isCalm?: boolean;
}

/**
 * A painter may leave the pen turned, moved or scaled, because `paintFoe` restores it after the
 * call.
 */
type Painter = (brush: Brush, acting: FoeActing) => void;

/** Two eyes and a mouth, which are the same for everybody who wants to be heard. */
function face(
  brush: Brush,
  x: number,
  y: number,
  size: number,
  { time, mouth, loud, isCalm }: FoeActing,
  gap = 1,
): void {
  for (const side of [-1, 1]) {
    // All measures are multiples of `size`, with `y` at eye height. At size 13 and gap 1 the eyes
    // sit about 15 units left and right of `x`.
    const eye = x + side * size * 1.15 * gap;
    if (isCalm)
      brush.stroke(ink, size * 0.24, [
        [eye - size * 0.6, y],
        [eye, y + size * 0.5],
        [eye + size * 0.6, y],
      ]);
    else {
      brush.oval('#fffaf0', eye, y, size * 0.72, size * (0.86 + loud * 0.3), 2);
      // Both pupils drift the same way, by at most 0.22 of the size. With their own half-width of
      // 0.32 they stay inside the white, which reaches 0.72.
      brush.oval(ink, eye + Math.sin(time * 0.8) * size * 0.22, y + size * 0.08, size * 0.32, size * 0.42, 0);
    }
    // The first point is the end near the nose. Quiet, it is the higher one (1.5 against 1.12),
    // which looks pleading; at full loudness it drops to 0.55 while the outer end climbs to 1.42,
    // which looks angry. The brows are level at a loudness of about 0.3.
    brush.stroke(ink, size * 0.24, [
      [eye - side * size * 0.75, y - size * (1.5 - loud * 0.95)],
      [eye + side * size * 0.7, y - size * (1.12 + loud * 0.3)],
    ]);
  }
  // Loudness alone also moves the mouth, so a foe with `mouth` 0 and `loud` 0.5 still opens up to
  // 0.25. At 0.06 or less a curved line replaces the oval: a smile when calm, a slight frown
  // otherwise.
  const open = Math.max(mouth, loud * 0.5 * Math.abs(Math.sin(time * 9)));
  if (open > 0.06) brush.oval('#7a2434', x, y + size * 1.75, size * (0.5 + loud * 0.5), size * (0.2 + open * 0.9), 2);
  else
    brush.stroke(ink, size * 0.22, [
      [x - size * 0.6, y + size * 1.5],
      [x, y + size * (isCalm ? 2.1 : 1.35)],
      [x + size * 0.6, y + size * 1.5],
    ]);
}

/**
 * `satisfies` checks each entry as a painter but keeps the exact keys, so `FoeShape` grows by
 * itself when a painter is added here.
 */
const shapes = {
  cup: (b, a) => {
    // The turn is around the origin, so the cup rocks on its foot.
    const tip = Math.sin(a.time * 2) * 0.07;
    b.pen.rotate(tip);
    b.soft('#c89038', [
      [-58, -190],
      [58, -190],
      [50, -110],
      [20, -72],
      [-20, -72],
      [-50, -110],
    ]);
    b.soft(
      '#e8b858',
      [
        [-48, -184],
        [-22, -184],
        [-26, -100],
        [-40, -116],
      ],
      0,
    );
    b.poly('#a87428', [
      [-9, -74],
      [9, -74],
      [9, -24],
      [-9, -24],
    ]);
    b.soft('#c89038', [
      [-46, -26],
      [46, -26],
      [52, -2],
      [-52, -2],
    ]);
    b.oval('#9a3048', 0, -188, 56, 13);
    // Each drop is one step later in the same wave. The jump height grows from 10 units to 44 at
    // full loudness.
    for (let drop = 0; drop < 3; drop++)
      b.oval('#c8485e', -24 + drop * 26, -200 - Math.abs(Math.sin(a.time * 3 + drop)) * (10 + a.loud * 34), 5, 7, 1.6);
    for (const side of [-1, 1])
      b.limb('#f0d8b0', 9, [
        [side * 54, -140],
        [side * 82, -150],
        [side * 74, -182 - a.loud * 20],
      ]);
    face(b, 0, -146, 13, a);
  },
  hinge: (b, a) => {
    const swing = Math.sin(a.time * (1.2 + a.loud * 3)) * (0.1 + a.loud * 0.14);
    b.box('#6a4a34', -78, -214, 20, 214);
    b.at(-58, -200, 1, () => {
      // A cheap perspective: x is squeezed and y slides in proportion to x, so the edge at the
      // post stays put while the far edge moves. With a swing of 0.24 the door is 0.86 as wide and
      // its far edge shifts by about 19 units.
      b.pen.transform(1 - Math.abs(swing) * 0.6, swing * 0.6, 0, 1, 0, 0);
      for (let plank = 0; plank < 5; plank++)
        b.poly(plank % 2 ? '#a87848' : '#b88852', [
          [plank * 26, 10],
          [plank * 26 + 12, -6],
          [plank * 26 + 25, 10],
          [plank * 26 + 25, 186],
          [plank * 26, 186],
        ]);
      for (const y of [34, 150])
        b.poly('#3e3a48', [
          [-10, y],
          [112, y - 3],
          [118, y + 5],
          [112, y + 13],
          [-10, y + 10],
        ]);
      face(b, 64, 78, 14, a);
    });
  },
  ear: (b, a) => {
    // Runs from the largest ring inwards so that the solid ear, ring 0, lands on top. The echoes
    // fade from 0.17 to 0.08 with distance, and subtracting `ring` inside the sine makes the
    // ripple travel outwards.
    for (let ring = 4; ring >= 0; ring--) {
      const grow = 1 + ring * 0.19 + Math.sin(a.time * 3 - ring) * 0.03;
      b.pen.globalAlpha = ring ? 0.2 - ring * 0.03 : 1;
      b.at(0, -108, grow, () =>
        b.soft(
          '#a8b8d8',
          [
            [-46, -84],
            [30, -92],
            [66, -40],
            [48, 24],
            [22, 52],
            [8, 96],
            [-34, 84],
            [-24, 30],
            [-60, -20],
          ],
          ring ? 0 : 2.6,
        ),
      );
    }
    b.pen.globalAlpha = 1;
    b.soft('#8090b8', [
      [-18, -160],
      [26, -158],
      [38, -122],
      [12, -92],
      [2, -60],
      [-10, -66],
      [-4, -100],
      [14, -124],
      [-14, -136],
    ]);
    face(b, 2, -118, 12, a);
  },
  swarm: (b, a) => {
    for (let at = 0; at < 46; at++) {
      // Steps of 2.4 radians scatter neighbours around the circle instead of lining them up, and
      // five different speeds keep the swarm from turning as one piece.
      const angle = at * 2.4 + a.time * (0.7 + (at % 5) * 0.13 + a.loud);
      const far = 24 + (at % 9) * 11 + Math.sin(a.time * 3 + at) * 8;
      // The 1.3 gives height its own rhythm, so the flies weave instead of following a plain
      // ellipse.
      const [x, y] = [Math.cos(angle) * far * 1.15, -118 + Math.sin(angle * 1.3) * far * 0.85];
      b.stroke('rgba(255,255,255,0.7)', 3, [
        [x - 6, y - 6],
        [x, y],
        [x + 6, y - 6],
      ]);
      b.stroke(ink, 2.6, [
        [x - 5, y],
        [x + 5, y + 1],
      ]);
      b.stroke(ink, 1, [
        [x + 5, y + 1],
        [x + 12, y + 3],
      ]);
    }
    // The faces come after the flies and share one acting, so all three sing together.
    for (const [x, y, size] of [
      [0, -128, 15],
      [-58, -88, 8],
      [56, -80, 8],
    ] as const) {
      b.oval('#6a6480', x, y + size, size * 2.5, size * 2.2);
      face(b, x, y + size * 0.4, size, a);
    }
  },
  cradle: (b, a) => {
    const rock = Math.sin(a.time * 1.7) * (0.13 + a.loud * 0.2);
    b.stroke(ink, 2, [
      [-52, -230],
      [-62, -118],
    ]);
    b.stroke(ink, 2, [
      [52, -230],
      [62, -118],
    ]);
    // The ropes are already drawn and hang still. From here on, coordinates count from a point 120
    // above the ground, which is also the pivot of the rocking.
    b.pen.translate(0, -120);
    b.pen.rotate(rock);
    b.soft('#f4ecd8', [
      [-70, -30],
      [-30, -66],
      [0, -44],
      [34, -64],
      [70, -28],
      [64, 6],
      [-64, 6],
    ]);
    b.soft('#7a6aa8', [
      [-84, -6],
      [84, -6],
      [66, 52],
      [24, 70],
      [-24, 70],
      [-66, 52],
    ]);
    for (const x of [-44, 0, 44]) b.oval('#e8c860', x, 32, 7, 9, 1.8);
    face(b, 0, -32, 11, a);
    for (const side of [-1, 1])
      b.limb('#d8c8a8', 5, [
        [side * 40, 62],
        [side * 46, 88 + Math.sin(a.time * 6 + side) * 5],
      ]);
  },
  clock: (b, a) => {
    // Multiplying by loudness means a quiet clock stands still; at full loudness it rattles 5
    // units to each side.
    const shake = Math.sin(a.time * 46) * a.loud * 5;
    b.pen.translate(shake, 0);
    for (const side of [-1, 1]) {
      b.limb('#a83a34', 9, [
        [side * 42, -32],
        [side * 58, -2],
      ]);
      b.at(side * 46, -196, 1, () =>
        b.soft('#e8b03c', [
          [-30, 10],
          [-24, -22],
          [24, -22],
          [30, 10],
        ]),
      );
    }
    b.limb('#6a3a34', 6, [
      [0, -196],
      [Math.sin(a.time * 30) * 14, -222],
    ]);
    b.oval('#c8483e', 0, -108, 82);
    b.oval('#fbf2dc', 0, -108, 64);
    for (let hour = 0; hour < 12; hour++) {
      // 6.283 is a full turn in radians. Every third mark is thicker, and the marks end at 59,
      // inside the dial's radius of 64.
      const angle = (hour / 12) * 6.283;
      b.stroke(ink, hour % 3 ? 2 : 4, [
        [Math.cos(angle) * 52, -108 + Math.sin(angle) * 52],
        [Math.cos(angle) * 59, -108 + Math.sin(angle) * 59],
      ]);
    }
    // Drawn before the face, so the hand passes behind the eyes and mouth.
    b.stroke('#a83a34', 5, [
      [0, -108],
      [Math.cos(a.time * 3) * 42, -108 + Math.sin(a.time * 3) * 42],
    ]);
    face(b, 0, -122, 14, a);
  },
  wind: (b, a) => {
    for (let at = 0; at < 7; at++) {
      const y = -30 - at * 27;
      // Each band runs 0.9 behind the one below. Its three points take different shares of the
      // wave, so the band bends and stretches instead of sliding sideways.
      const wave = Math.sin(a.time * 3 + at * 0.9) * 26;
      b.limb(at % 2 ? '#bcd8dc' : '#d8ecec', 15 - at * 0.7, [
        [-88 + wave, y],
        [wave * 0.5, y - 26 - a.loud * 12],
        [86 + wave * 0.4, y + 4],
      ]);
    }
    b.soft('#e8f4f2', [
      [-44, -176],
      [0, -206],
      [48, -178],
      [52, -124],
      [4, -100],
      [-46, -120],
    ]);
    b.limb('#8a5a34', 4, [
      [64, -60],
      [112, -168],
    ]);
    b.stroke('#f6f0e0', 2, [
      [70, -62],
      [118, -166],
    ]);
    face(b, 4, -158, 13, a);
  },
  note: (b, a) => {
    // The added 0.12 is a steady lean; the swing moves it between 0.04 and 0.2.
    b.pen.rotate(Math.sin(a.time * 2.2) * 0.08 + 0.12);
    b.limb('#3a2c58', 11, [
      [46, -84],
      [46, -226],
    ]);
    b.soft('#3a2c58', [
      [44, -228],
      [104, -190],
      [96, -146],
      [86, -174],
      [46, -194],
    ]);
    b.soft('#5a4488', [
      [-56, -96],
      [-6, -126],
      [54, -104],
      [52, -52],
      [0, -24],
      [-54, -44],
    ]);
    b.stroke('#c8b0e8', 5, [
      [-38, -86],
      [-8, -108],
      [20, -102],
    ]);
    b.limb('#5a4488', 6, [
      [-22, -32],
      [-28, -2],
    ]);
    b.limb('#5a4488', 6, [
      [20, -32],
      [28, -2],
    ]);
    face(b, 0, -84, 13, a);
  },
  hum: (b, a) => {
    // Each point gets its own phase, some in x and some in y, so the outline quivers unevenly. The
    // reach grows from 3 units to 12.
    const wobble = (at: number) => Math.sin(a.time * 5 + at) * (3 + a.loud * 9);
    b.soft('#8a8494', [
      [-110 + wobble(0), -4],
      [-118, -120 + wobble(1)],
      [-84, -216 + wobble(2)],
      [-34, -232],
      [0, -150 + wobble(3)],
      [34, -232 + wobble(4)],
      [84, -216],
      [118, -120 + wobble(5)],
      [110, -4],
    ]);
    b.soft(
      '#a8a2b4',
      [
        [-88, -60],
        [-92, -140],
        [-66, -198],
        [-56, -120],
        [-60, -60],
      ],
      0,
    );
    // Houses are 24 wide and 34 apart, which leaves gaps of 10; odd ones get a roof 8 higher.
    for (let house = 0; house < 5; house++) {
      const x = -76 + house * 34;
      b.poly(
        ['#b07868', '#7890a8', '#c8a868'][house % 3]!,
        [
          [x, -12],
          [x, -36],
          [x + 12, -48 - (house % 2) * 8],
          [x + 24, -36],
          [x + 24, -12],
        ],
        1.8,
      );
      b.box('#ffe08a', x + 8, -32, 8, 9, 1.2);
    }
    face(b, 0, -118, 20, a);
  },
  hand: (b, a) => {
    // Cutting off the negative half of the wave gives a pause between claps. The thumb follows the
    // full value and the fingers 0.4 of it.
    const clap = Math.max(0, Math.sin(a.time * 2.4)) * 14 + a.loud * 10;
    b.pen.rotate(0.1);
    b.soft('#f0d8c0', [
      [-42, -60],
      [-50, -120],
      [44, -124],
      [52, -62],
      [26, -18],
      [-24, -16],
    ]);
    for (let finger = 0; finger < 4; finger++)
      b.limb('#f0d8c0', 18, [
        [-34 + finger * 24, -112],
        [-40 + finger * 27, -178 - (finger === 1 || finger === 2 ? 16 : 0) - clap * 0.4],
      ]);
    b.limb('#f0d8c0', 18, [
      [44, -74],
      [84 + clap, -104],
    ]);
    b.box('#f8f4ea', -34, -22, 66, 24, 2.4, 4);
    b.oval('#e8c050', 14, -10, 5, 5, 1.6);
    face(b, 0, -84, 13, a);
  },
  lamp: (b, a) => {
    // Out of every 5 units of time the first 3 are red and the other 2 green; once calm it stays
    // green.
    const isRed = a.isCalm !== true && a.time % 5 < 3;
    b.limb('#5a5a6a', 12, [
      [0, 0],
      [0, -130],
    ]);
    b.soft('#3a3a4a', [
      [-44, -250],
      [44, -250],
      [48, -126],
      [-48, -126],
    ]);
    for (const [y, colour, isOn] of [
      [-214, '#f0483a', isRed],
      [-162, '#52d872', !isRed],
    ] as const) {
      // The glow must come before its lamp, or it would wash over the disc. The unlit lamp is only
      // a darkened tone of its own colour.
      if (isOn) b.glow(colour, 0, y, 96, 0.7);
      b.oval(isOn ? colour : tone(colour, 0.45), 0, y, 23, 23);
    }
    // The arm reaches straight out on red and hangs lower on green.
    b.limb(isRed ? '#d8483e' : '#f6f0e0', 13, [[44, -196], isRed ? [118, -198] : [100, -142]]);
    face(b, 0, -219, 10, a, 0.85);
  },
  whistle: (b, a) => {
    const puff = 1 + Math.sin(a.time * 3) * 0.05 + a.loud * 0.16;
    // Scaling around a point 88 above the ground makes the body swell in place; the steam below is
    // outside the call and keeps its size.
    b.at(0, -88, puff, () => {
      b.soft('#d8a848', [
        [-52, -46],
        [40, -52],
        [60, -18],
        [52, 40],
        [0, 62],
        [-52, 38],
        [-62, 0],
      ]);
      b.soft(
        '#f0cc78',
        [
          [-40, -36],
          [-6, -42],
          [-14, 10],
          [-44, 16],
        ],
        0,
      );
      b.poly('#b88430', [
        [30, -50],
        [92, -66],
        [96, -40],
        [50, -22],
      ]);
      b.box('#3a2c30', -14, -62, 32, 13, 2.4, 3);
      face(b, 0, -6, 13, a);
    });
    // The remainder lets the puffs rise 20 units and start again once per unit of time.
    for (let cloud = 0; cloud < 3; cloud++)
      b.oval('#f8f8f4', 112 + cloud * 22, -146 - cloud * 16 - ((a.time * 20) % 20), 12 + cloud * 5, 10 + cloud * 4, 2);
  },
  wheel: (b, a) => {
    // The distance of each half from the middle stays between 4 and 48, so the crack does not
    // close completely.
    const part = 16 + Math.sin(a.time * 5) * 12 + a.loud * 20;
    for (const side of [-1, 1]) {
      b.at(side * part, -86, 1, () => {
        b.pen.rotate(Math.sin(a.time * 5) * 0.16 * side);
        b.pen.beginPath();
        // The right half runs from top to bottom and the left half from bottom to top; closing the
        // path draws the straight cut.
        b.pen.arc(0, 0, 76, side > 0 ? -Math.PI / 2 : Math.PI / 2, side > 0 ? Math.PI / 2 : (3 * Math.PI) / 2);
        b.pen.closePath();
        b.pen.fillStyle = side > 0 ? '#8a5a44' : '#a06a4c';
        b.pen.strokeStyle = ink;
        b.pen.lineWidth = 2.6;
        b.pen.fill();
        b.pen.stroke();
        for (const angle of [-1, 0, 1])
          b.stroke('#e8c890', 5, [
            [side * 10, 0],
            [side * 62 * Math.cos(angle), 62 * Math.sin(angle)],
          ]);
        // Each half carries one eye and its own piece of mouth, so the shared face can't be used
        // and `mouth` has no effect here. Calm bends the mouth downwards in the middle into a
        // smile.
        b.oval('#fffaf0', side * 26, -14, 10, 12 + a.loud * 4, 2);
        b.oval(ink, side * 26, -12, 4, 5, 0);
        b.stroke(ink, 3.4, [
          [side * 8, 26],
          [side * 24, a.isCalm ? 36 : 22],
          [side * 38, 24],
        ]);
      });
    }
  },
  fog: (b, a) => {
    for (let puff = 0; puff < 9; puff++) {
      // See-through puffs grow denser where they overlap. They have no outline, because it would
      // show through the neighbours.
      b.pen.globalAlpha = 0.72;
      const x = Math.cos(puff * 2.1) * 66 + Math.sin(a.time + puff) * 12;
      b.oval(puff % 2 ? '#e4ecf0' : '#f4f8f8', x, -92 + Math.sin(puff * 1.7) * 52, 50 + (puff % 3) * 10, 38, 0);
    }
    // Without this the mouth lines, hat and face would be see-through as well.
    b.pen.globalAlpha = 1;
    b.stroke('#8aa0b0', 3, [
      [-84, -54],
      [-40, -44],
      [0, -56],
    ]);
    b.stroke('#8aa0b0', 3, [
      [30, -40],
      [66, -50],
      [92, -42],
    ]);
    b.soft('#5a6474', [
      [-30, -176],
      [-20, -196],
      [22, -196],
      [32, -176],
      [52, -170],
      [0, -162],
      [-50, -170],
    ]);
    face(b, 0, -116, 14, a);
  },
  fish: (b, a) => {
    const sway = Math.sin(a.time * 1.2) * 8;
    b.glow('#4a9aa0', 0, -110, 190, 0.35);
    // Only the tail end of the body takes the sway, by the same amount as the tail fin below, so
    // the two stay joined.
    b.soft('#2e5a70', [
      [-150, -60 + sway],
      [-110, -156],
      [-10, -206],
      [92, -160],
      [138, -86],
      [92, -16],
      [-60, -4],
    ]);
    b.soft(
      '#8ac0b8',
      [
        [-70, -20],
        [40, -38],
        [104, -62],
        [60, -12],
        [-40, 0],
      ],
      2,
    );
    b.poly('#3e7488', [
      [-140, -72 + sway],
      [-196, -134 + sway],
      [-178, -72 + sway],
      [-200, -20 + sway],
    ]);
    b.soft('#3e7488', [
      [-40, -186],
      [-16, -236],
      [46, -214],
      [40, -190],
    ]);
    for (let row = 0; row < 3; row++)
      for (let at = 0; at < 5; at++)
        b.stroke('#5a90a0', 2.4, [
          [-100 + at * 26 + row * 9, -124 + row * 30],
          [-90 + at * 26 + row * 9, -112 + row * 30],
          [-80 + at * 26 + row * 9, -124 + row * 30],
        ]);
    // The fish has its own mouth, widened by singing and made taller by both values: from 22 up to
    // 34 across and 52 down, as half-sizes.
    b.oval('#10243a', 96, -78, 22 + a.mouth * 12, 22 + a.loud * 16 + a.mouth * 14);
    for (const x of [46, 98]) {
      b.oval('#fffae0', x, -136, 15, 17 + a.loud * 4);
      if (a.isCalm)
        b.stroke(ink, 3, [
          [x - 9, -136],
          [x, -128],
          [x + 9, -136],
        ]);
      else b.oval(ink, x + 3, -133, 6, 8, 0);
    }
  },
  lock: (b, a) => {
    b.pen.translate(0, Math.sin(a.time * 1.6) * 3);
    b.pen.beginPath();
    b.pen.arc(0, -142, 44, Math.PI, 0);
    // The path outlives a stroke, so the same arch is painted twice: 19 of grey over 25 of ink
    // leaves a rim of 3 on each side. The body drawn next hides the open ends.
    for (const [colour, width] of [
      [ink, 25],
      ['#9aa0ac', 19],
    ] as const) {
      b.pen.strokeStyle = colour;
      b.pen.lineWidth = width;
      b.pen.stroke();
    }
    b.soft('#b0763c', [
      [-80, -142],
      [80, -142],
      [86, -40],
      [46, -2],
      [-46, -2],
      [-86, -40],
    ]);
    b.soft(
      '#d09850',
      [
        [-66, -130],
        [-28, -130],
        [-40, -30],
        [-70, -50],
      ],
      0,
    );
    b.oval('#2c1a30', 0, -34, 9, 9, 0);
    b.poly(
      '#2c1a30',
      [
        [-5, -32],
        [5, -32],
        [9, -10],
        [-9, -10],
      ],
      0,
    );
    face(b, 0, -102, 15, a);
    b.stroke('#f0e0c0', 5, [
      [-22, -66],
      [0, -72],
      [22, -66],
    ]);
  },
  lid: (b, a) => {
    const hop = Math.abs(Math.sin(a.time * 3)) * (4 + a.loud * 22);
    b.soft('rgba(190,220,210,0.55)', [
      [-58, -104],
      [58, -104],
      [66, -50],
      [58, -2],
      [-58, -2],
      [-66, -50],
    ]);
    for (let at = 0; at < 7; at++) {
      // Different speeds for x and y make the lights wander; they stay within 34 sideways and
      // between 22 and 82 above the ground, inside the glass.
      const [x, y] = [Math.cos(a.time * 1.3 + at) * 34, -52 + Math.sin(a.time * 1.7 + at * 2) * 30];
      b.oval(['#ffd860', '#ff9a70', '#9ae0c0'][at % 3]!, x, y, 7, 6, 1.6);
      b.stroke(ink, 2, [
        [x + 6, y],
        [x + 7, y - 18],
      ]);
    }
    // Glass and lights are already painted and stay in place; only what follows jumps with the
    // lid.
    b.pen.translate(0, -hop);
    b.soft('#d85a48', [
      [-74, -126],
      [-62, -176],
      [62, -176],
      [74, -126],
      [66, -104],
      [-66, -104],
    ]);
    for (let rib = -5; rib <= 5; rib++)
      b.stroke('#a83a34', 2.6, [
        [rib * 12, -122],
        [rib * 12, -108],
      ]);
    // Adding `hop` to the last point cancels the lift, so the hands keep hold of the jar while
    // shoulders and elbows go up.
    for (const side of [-1, 1])
      b.limb('#d85a48', 8, [
        [side * 68, -136],
        [side * 94, -110],
        [side * 70, -76 + hop],
      ]);
    face(b, 0, -152, 12, a);
  },
  lantern: (b, a) => {
    b.pen.rotate(Math.sin(a.time * 1.3) * 0.07);
    b.glow('#ff9a4a', 0, -120, 150, 0.5);
    b.stroke(ink, 2.6, [
      [0, -230],
      [0, -196],
    ]);
    b.soft('#e8743a', [
      [-34, -194],
      [34, -194],
      [78, -122],
      [34, -48],
      [-34, -48],
      [-78, -122],
    ]);
    // The middle point lies further out than the ends, so each rib bulges with the paper: the one
    // for 40 starts at 24 and swells to 42.
    for (const x of [-40, -14, 14, 40])
      b.stroke('#ffc070', 3, [
        [x * 0.6, -190],
        [x * 1.5, -122],
        [x * 0.6, -52],
      ]);
    b.box('#3a2c58', -30, -204, 60, 13, 2.4, 3);
    b.box('#3a2c58', -30, -52, 60, 13, 2.4, 3);
    for (let thread = -2; thread <= 2; thread++)
      b.stroke('#d8483e', 3, [
        [thread * 9, -40],
        [thread * 11 + Math.sin(a.time * 3 + thread) * 5, -6],
      ]);
    face(b, 0, -130, 14, a);
  },
  silence: (b, a) => {
    b.glow('#180c28', 0, -120, 230, 0.85);
    // Only the points at the bottom use this, so the cloak moves at its hem while the shoulders
    // stay still.
    const hem = (at: number) => Math.sin(a.time * 0.9 + at) * 9;
    b.soft('#2a1c44', [
      [-100 + hem(0), -2],
      [-82, -120],
      [-46, -214],
      [0, -240],
      [46, -214],
      [82, -120],
      [100 + hem(1), -2],
      [40, -14 + hem(2)],
      [-40, -14 + hem(3)],
    ]);
    b.soft('#e4dcec', [
      [-36, -196],
      [0, -212],
      [36, -196],
      [38, -152],
      [0, -126],
      [-38, -152],
    ]);
    // These eyes stay shut in every state: a straight line when quiet, sagging with loudness or
    // when calm.
    for (const side of [-1, 1])
      b.stroke(ink, 3, [
        [side * 16 - 8, -170],
        [side * 16, -170 + (a.isCalm ? 5 : a.loud * 8)],
        [side * 16 + 8, -170],
      ]);
    // A mouth appears only once calm. The arm is drawn afterwards and ends at that same spot.
    if (a.isCalm)
      b.stroke(ink, 2.4, [
        [-8, -146],
        [0, -142],
        [8, -146],
      ]);
    b.limb('#e4dcec', 9, [
      [56, -120],
      [34, -142],
      [5, -146],
    ]);
    b.soft('#f4f0e8', [
      [-64, -86],
      [-28, -86],
      [-32, -58],
      [-58, -58],
    ]);
    b.stroke('#f4f0e8', 4, [
      [-28, -80],
      [-16, -74],
      [-30, -66],
    ]);
  },
  sky: (b, a) => {
    // Only the lower edge takes this, so the cloud swells downwards by up to 26 units while its
    // top stays.
    const low = a.loud * 26;
    const clouds: Point[] = [
      [-210, -230],
      [-150, -286],
      [-60, -268],
      [0, -306],
      [70, -270],
      [150, -288],
      [214, -228],
      [190, -150 + low],
      [96, -112 + low],
      [0, -98 + low],
      [-100, -112 + low],
      [-194, -150 + low],
    ];
    b.soft('#7aa0d0', clouds);
    b.soft(
      '#c8dcf0',
      [
        [-170, -216],
        [-110, -252],
        [-40, -238],
        [20, -262],
        [60, -232],
        [-30, -196],
        [-140, -186],
      ],
      0,
    );
    for (let star = 0; star < 9; star++)
      b.oval('#fff4c0', -164 + star * 41, -222 + Math.sin(star * 2.4) * 30, 3 + Math.sin(a.time * 3 + star), 3, 0);
    face(b, 0, -182 + low * 0.6, 22, a);
    // The upper ends sink with the cloud but the lower ends stay at 0, so the legs shorten and
    // keep standing on the ground.
    for (const side of [-1, 1])
      b.limb('#8a5a34', 7, [
        [side * 118, -112 + low],
        [side * 112, 0],
      ]);
  },
} satisfies Record<string, Painter>;
export type FoeShape = keyof typeof shapes;

/** Paints a melody with holes: its feet, where it has any, stand at the pen's origin. */
export function paintFoe(pen: Pen, shape: FoeShape, acting: FoeActing): void {
  const brush = new Brush(pen, 2.6);
  pen.save();
  // Growing happens around the origin, so even at the full 1.14 the feet stay on the ground.
  const grow = 1 + acting.loud * 0.14;
  pen.scale(grow, grow);
  // The trembling starts only above 0.4 and reaches 2.4 units at full loudness, enlarged by the
  // scale set before it.
  if (acting.loud > 0.4) pen.translate(Math.sin(acting.time * 50) * acting.loud * 2.4, 0);
  shapes[shape](brush, acting);
  pen.restore();
}
