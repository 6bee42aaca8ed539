/** What hands hold. */
import type { Body, Joint } from './body.ts';
import type { ShieldLook, WeaponLook } from './looks.ts';
import { additive, clear, line, oval, type Point, poly, shade } from './shapes.ts';

/** In both hands or one: from the grip toward the point. */
export function drawWeapon(body: Body, look: WeaponLook, hand: Joint, tip: Joint, drawn: number, other: Joint): void {
  const { kind, col, wood, long, glow } = look;
  const way = [tip[0] - hand[0], tip[1] - hand[1], tip[2] - hand[2]] as const;
  // A tip on the hand gives length 0; 1 instead avoids dividing by zero and puts all places at the
  // hand.
  const length = Math.hypot(...way) || 1;
  // `share` is a distance in body units, not a fraction, and negative values lie behind the grip.
  // `tip` gives just the direction, while `long` sets the size. The height never sinks below 0.03,
  // so a lowered weapon stays above the ground.
  const at = (share: number): Joint => [
    hand[0] + (way[0] / length) * share,
    hand[1] + (way[1] / length) * share,
    Math.max(0.03, hand[2] + (way[2] / length) * share),
  ];
  // `size` is in pixels, so the shine does not grow with the body's scale.
  const shine = (share: number, size: number) => {
    if (glow)
      body.mark(at(share), size, 0.2, (pen, [x, y]) => additive(pen, () => oval(pen, clear(glow, 0.35), x, y, size)));
  };
  const shaft = (start: number, end: number, thick: number, colour = wood) =>
    body.limb(at(start), at(end), thick, thick * 0.85, colour, 0.05);
  /** A flat head that stands out to one side of the shaft. */
  const blade = (start: number, end: number, out: number, sides: readonly number[]) => {
    // The points are fixed now, so the bounds include them before the picture is measured; inside
    // the closure would be too late.
    const [low, high, middle] = [body.at(at(start), 12), body.at(at(end), 12), body.at(at((start + end) / 2), 12)];
    const [dx, dy] = [high[0] - low[0], high[1] - low[1]];
    const size = Math.hypot(dx, dy) || 1;
    // Moves a point square to the shaft as seen on the screen. If the shaft points straight up,
    // side 1 goes right and side -1 left.
    const aside = (side: number, [x, y]: Point, far: number): Point => [
      x - (dy / size) * side * far,
      y + (dx / size) * side * far,
    ];
    body.add(body.depth(at(end)) + 0.06, (pen) => {
      for (const side of sides) {
        const far = out * body.k;
        poly(
          pen,
          [low, aside(side, low, far * 0.9), aside(side, middle, far * 1.1), aside(side, high, far * 1.05), high],
          col,
          {
            grad: true,
            stroke: shade(col, -0.65),
          },
        );
      }
    });
  };
  if (kind === 'bow') {
    const [top, bottom, grip] = [body.at(at(long / 2), 4), body.at(at(-long / 2), 4), body.at(hand, 6)];
    // At 0.05 or less the bow counts as at rest: the string runs straight and no arrow is shown.
    const pull = drawn > 0.05 ? body.at(other) : undefined;
    const front = body.at([hand[0] + 0.16, hand[1], hand[2]], 6);
    body.add(body.depth(hand) + 0.06, (pen) => {
      for (const [width, colour] of [
        [3.6, '#2a1a0e'],
        [2.2, shade(wood, 0.3)],
      ] as const) {
        pen.strokeStyle = colour;
        pen.lineWidth = width;
        pen.beginPath();
        pen.moveTo(...top);
        // The control point lies 1.5 times as far from the grip as `front`, because a curve stays
        // short of its control point; with both ends evenly about the grip the wood passes three
        // quarters of the way to `front`.
        pen.quadraticCurveTo(front[0] * 1.5 - grip[0] * 0.5, front[1] * 1.5 - grip[1] * 0.5, ...bottom);
        pen.stroke();
      }
      line(pen, 'rgba(230,225,205,.85)', 0.7, top, ...(pull ? [pull] : []), bottom);
      if (pull) line(pen, '#d8c8a0', 1.3, pull, front);
    });
    return;
  }
  if (kind === 'xbow') {
    shaft(-0.2, 0.4, 0.03);
    // The cross piece keeps its size and level on the screen however the weapon points; a room of
    // 14 covers its reach of 11 and the stroke.
    const bow = body.at(at(0.36), 14);
    body.add(body.depth(at(0.36)) + 0.05, (pen) =>
      line(pen, '#9a9aa4', 2.4, [bow[0] - 11, bow[1] + 2], [bow[0], bow[1] - 2], [bow[0] + 11, bow[1] + 2]),
    );
    return;
  }
  if (kind === 'staff') {
    // The grip sits above the middle: with `long` 1.5 the staff reaches 0.93 behind the hand and
    // 0.6 ahead.
    shaft(-long * 0.62, long * 0.4, 0.024);
    body.ball(at(long * 0.42), 0.05, glow ?? '#a08060', 0.07, { gloss: 0.8 });
    shine(long * 0.42, 7);
  } else if (kind === 'wand') {
    shaft(-0.05, long, 0.018);
    body.ball(at(long), 0.035, glow ?? '#60a0ff', 0.07, { gloss: 0.9 });
    shine(long, 5);
  } else if (kind === 'orb') {
    body.ball(at(0.12), 0.09, glow ?? '#80c0ff', 0.08, { gloss: 0.9 });
  } else if (kind === 'spear' || kind === 'javelin') {
    shaft(-long * 0.42, long * 0.5, 0.02);
    body.limb(at(long * 0.5), at(long * 0.66), 0.034, 0.004, col, 0.07);
    shine(long * 0.6, 7);
  } else if (kind === 'polearm') {
    shaft(-long * 0.45, long * 0.58, 0.022);
    blade(long * 0.34, long * 0.62, 0.15, [1]);
    shine(long * 0.5, 9);
  } else if (kind === 'axe') {
    shaft(-0.12, long, 0.022);
    // A head on a shaft longer than 0.8 gets a blade on both sides.
    blade(long * 0.66, long, 0.16, long > 0.8 ? [1, -1] : [1]);
    shine(long * 0.85, 8);
  } else if (kind === 'mace' || kind === 'scepter') {
    shaft(-0.1, long, 0.022);
    body.ball(at(long), 0.075, kind === 'scepter' ? '#e0c060' : col, 0.08, { gloss: 0.6 });
    shine(long, 7);
  } else if (kind === 'hammer') {
    shaft(-0.14, long, 0.024);
    blade(long * 0.78, long, 0.13, [1, -1]);
    shine(long, 8);
  } else if (kind === 'club') body.limb(at(-0.1), at(long), 0.022, 0.062, shade(wood, 0.1), 0.05);
  else if (kind === 'claw') {
    for (const aside of [-0.045, 0, 0.045]) {
      const [a, b] = [at(0.02), at(long)];
      body.limb([a[0], a[1] + aside, a[2]], [b[0], b[1] + aside * 1.6, b[2]], 0.016, 0.004, col, 0.07);
    }
  } else {
    // Any kind not named above is drawn as a blade with a guard; `guard` is half the width of the
    // cross piece, 3.4 pixels at scale 1 or 1.9 for a dagger.
    const guard = kind === 'dagger' ? 0.05 : 0.09;
    // It runs to 0.92 while the point starts at 0.9; the overlap leaves no gap.
    body.limb(at(0.07), at(long * 0.92), 0.032, 0.022, col, 0.05);
    body.limb(at(long * 0.9), at(long), 0.022, 0.003, col, 0.05);
    body.limb(at(-0.09), at(0.04), 0.02, 0.02, '#4a3020', 0.05);
    const middle = body.at(at(0.05), 6);
    const end = body.at(at(0.25));
    const size = Math.hypot(end[0] - middle[0], end[1] - middle[1]) || 1;
    const [nx, ny] = [(-(end[1] - middle[1]) / size) * guard * body.k, ((end[0] - middle[0]) / size) * guard * body.k];
    body.add(body.depth(at(0.05)) + 0.08, (pen) =>
      line(pen, '#b09040', 2.2, [middle[0] - nx, middle[1] - ny], [middle[0] + nx, middle[1] + ny]),
    );
    shine(long * 0.6, 8);
  }
}

const outlines: Readonly<Record<ShieldLook['type'], readonly (readonly [across: number, up: number])[]>> = {
  round: Array.from({ length: 14 }, (_, at) => [
    Math.sin((at / 14) * 6.283) * 0.24,
    Math.cos((at / 14) * 6.283) * 0.24,
  ]),
  buckler: Array.from({ length: 12 }, (_, at) => [
    Math.sin((at / 12) * 6.283) * 0.22,
    Math.cos((at / 12) * 6.283) * 0.22,
  ]),
  kite: [
    [-0.2, 0.24],
    [0, 0.3],
    [0.2, 0.24],
    [0.2, 0.02],
    [0.1, -0.22],
    [0, -0.36],
    [-0.1, -0.22],
    [-0.2, 0.02],
  ],
  tower: [
    [-0.2, 0.32],
    [0, 0.36],
    [0.2, 0.32],
    [0.2, -0.3],
    [0, -0.34],
    [-0.2, -0.3],
  ],
};

export function drawShield(body: Body, { type, col, rim, size, boss, cross }: ShieldLook, hand: Joint): void {
  // It faces ahead and to the left.
  const [ax, ay] = [0.62, 0.78];
  const middle: Joint = [hand[0] + 0.07, hand[1] - 0.06, Math.max(0.2, hand[2])];
  // `across` and `out` are at right angles on the ground: out goes 0.78 ahead and 0.62 to the left
  // per unit.
  const at = (across: number, up: number, out = 0): Joint => [
    middle[0] + across * size * ax + out * ay,
    middle[1] + across * size * ay - out * ax,
    middle[2] + up * size,
  ];
  body.poly(
    outlines[type].map(([across, up]) => at(across, up)),
    rim,
    0.16,
    { stroke: shade(rim, -0.65), lw: 1 },
  );
  body.poly(
    outlines[type].map(([across, up]) => at(across * 0.8, up * 0.84, 0.01)),
    col,
    0.17,
  );
  // A point in front of the face is farther than the middle when the shield shows its back, and
  // then boss and cross are left out.
  const isFront = body.depth(at(0, 0, 0.3)) > body.depth(middle);
  if (!isFront) return;
  if (boss) body.ball(at(0, 0, 0.04), 0.055 * size, rim, 0.2, { gloss: 0.6 });
  if (!cross) return;
  const ends = [at(0, 0.26), at(0, -0.24), at(-0.13, 0.06), at(0.13, 0.06)].map((point) => body.at(point));
  // 0.19 sorts the cross above the face at 0.17 and below the boss at 0.2.
  body.add(body.depth(middle) + 0.19, (pen) => {
    line(pen, cross, 2.2, ends[0]!, ends[1]!);
    line(pen, cross, 2.2, ends[2]!, ends[3]!);
  });
}
