import { bearMask, MOB, wembricFace } from '../../kit/cast/family.ts';
import { flat } from '../../kit/cast/figure.ts';
import { people } from '../../kit/cast/people.ts';
import { type Face, head, person } from '../../kit/cast/person.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Costume, Icon } from '../../kit/records.ts';

/** He has been waiting beside the pit since the spring of ninety-five. */
const dorrinFace: Face = {
  rx: 7,
  ry: 9.4,
  brow: C.grey[2],
  mood: 1,
  nose: [2, 2.6],
  over(pen, view, x, y) {
    pen.part(
      pen.path(`M${x - 8} ${y - 4} Q${x - 7} ${y - 11} ${x} ${y - 11} Q${x + 7} ${y - 11} ${x + 8} ${y - 4} Z`),
      C.yellow,
      { b: 2 },
    );
    if (view !== 'back') pen.part(pen.rect(x - (view === 'side' ? 0 : 5), y - 5.6, 10, 2.4), C.yellow, { b: 1, sh: 0 });
    if (view === 'back') return;
    for (let dot = 0; dot < 5; dot++) pen.dot(x - 4 + dot * 2, y + 7 + (dot % 2), 1, 1, C.grey[2]);
  },
};
const dorrin = person({
  height: 66,
  wide: 6,
  hem: 6.4,
  face: dorrinFace,
  top: C.olive,
  trousers: C.stone,
  dress(pen, view, { shoulder, hip }) {
    if (view === 'back') return;
    pen.line(0, shoulder + 1, 0, hip - 1, C.olive[0]);
    for (let y = shoulder + 4; y < hip; y += 5) pen.dot(1, y, 1, 1, C.gold[4]);
  },
  /** A jacket for a child of six. */
  holds(pen, view, x, y) {
    if (view === 'back') return;
    pen.part(pen.path(`M${x - 4} ${y} L${x + 5} ${y} L${x + 6} ${y + 13} L${x - 5} ${y + 13} Z`), C.red, { b: 3 });
    pen.line(x, y + 1, x, y + 12, C.yellow[3]);
  },
});

/** Whoever drinks milk here has a reason. */
const bandaFace: Face = {
  rx: 8,
  ry: 8.4,
  brow: C.brick[0],
  mood: -1,
  nose: [1.6, 1.6],
  mouth: { y: 5, w: 3, colour: C.red[1] },
  behind(pen, view, x, y) {
    if (view === 'back') return;
    // Curls at both sides, and none below the chin.
    for (const side of view === 'side' ? [-1] : [-1, 1])
      for (const dy of [-3, 1, 5]) pen.part(pen.ell(x + side * (8.4 - dy * 0.1), y + dy, 3, 3), C.orange, { b: 1 });
  },
  over(pen, view, x, y) {
    if (view === 'back') {
      pen.part(pen.ell(x, y, 10, 10.4), C.orange, { b: 1 });
      return;
    }
    pen.part(
      pen.path(
        `M${x - 9} ${y - 1} Q${x - 8} ${y - 10} ${x} ${y - 10} Q${x + 8} ${y - 10} ${x + 9} ${y - 1} Q${x + 4} ${y - 6} ${x} ${y - 6} Q${x - 4} ${y - 6} ${x - 9} ${y - 1} Z`,
      ),
      C.orange,
      { b: 2 },
    );
    pen.part(
      pen.path(`M${x - 5} ${y - 8} L${x - 4} ${y - 13} Q${x} ${y - 11} ${x + 4} ${y - 13} L${x + 5} ${y - 8} Z`),
      C.cream,
      { b: 4, sh: 0 },
    );
  },
};
const banda = person({
  height: 58,
  wide: 7.4,
  hem: 8.4,
  face: bandaFace,
  top: C.sky,
  trousers: C.sky,
  skirt: 8,
  dress(pen, view, { waist, hip }) {
    if (view === 'back') return;
    pen.part(pen.path(`M-5 ${waist} L5 ${waist} L7 ${hip + 7} L-7 ${hip + 7} Z`), C.cream, { b: 4, sh: 1 });
  },
  holds(pen, view, x, y) {
    if (view === 'back') return;
    pen.part(pen.rect(x - 2, y - 5, 5, 7), C.sky, { b: 4, sh: 0 });
    pen.dot(x - 1, y - 3, 3, 4, C.white);
  },
});

/** Without coffee she trembles; with ketchup she is dead, and enjoys it. */
const quenna: Costume = {
  ...people.quenna,
  moves: { ...people.quenna.moves, jitter: [2, 14], dead: [2, 1] },
  draw(pen, pose, art) {
    const { act, v, anim = 0 } = pose;
    if (act !== 'dead') {
      const shaking = act === 'jitter' ? pen.moved(anim % 2 ? 1 : 0, 0) : pen;
      people.quenna.draw(shaking, act === 'jitter' ? { ...pose, act: 'write' } : pose, art);
      if (v === 'ketchup' && pose.dir !== 'n')
        for (const [x, y, w, h] of [
          [-3, -36, 4, 3],
          [1, -31, 3, 5],
          [-2, -27, 2, 2],
        ] as const)
          pen.dot(x, y, w, h, C.red[2]);
      return;
    }
    // She lies as she has seen it at the opera.
    const { buf, ox, oy } = art.sprite('quennaUp', { dir: 's', act: 'scared', blink: true }, Math.abs(pen.sx));
    pen.part(pen.ell(-4, -2, 30, 5), C.red, { ...flat(2), ol: C.red[1] });
    for (let y = 0; y < buf.h; y++)
      for (let x = 0; x < buf.w; x++) {
        const colour = buf.px[y * buf.w + x]!;
        if (colour) pen.b.set(pen.ox + 30 + (y - oy), pen.oy - 9 - (x - ox) * 0.9, colour);
      }
    for (const [x, y] of [
      [-2, -12],
      [3, -9],
      [8, -11],
    ] as const)
      pen.dot(x, y, 4, 3, C.red[3]);
  },
};

export const costumes: Readonly<Record<string, Costume>> = { dorrin, banda, quenna, quennaUp: people.quenna };

/** Heads for conversations, 24 by 20. */
const bears = Object.entries(MOB).map(([id, look]): [string, Icon] => [
  id,
  (pen) => bearMask(pen.moved(12, 11).scaled(0, 0, id === 'borrel' ? 0.52 : 0.5), 0, 0, look),
]);
const face =
  (who: Face, scale: number, y: number): Icon =>
  (pen) =>
    head(pen.moved(12, y).scaled(0, 0, scale), 0, 0, who);
const figure =
  (id: string, scale: number, y: number, v?: string): Icon =>
  (pen, art) =>
    art
      .costume(id)
      .draw(
        pen.moved(12, y).scaled(0, 0, scale),
        { dir: 'e', ...(id === 'hbear' && { act: 'spin', anim: 3 }), v },
        art,
      );

export const portraits: Readonly<Record<string, Icon>> = {
  ...Object.fromEntries(bears),
  dorrin: face(dorrinFace, 0.72, 12),
  wembric: face(wembricFace, 0.72, 11),
  banda: face(bandaFace, 0.62, 13),
  roach: figure('roach', 1.2, 14),
  hbear: figure('hbear', 0.85, 19),
};
