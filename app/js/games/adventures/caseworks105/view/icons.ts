/*
 * Maps names to small drawings, each a function that takes a pen and, for the sergeants, the art
 * that holds their costumes. The entries use fixed coordinates around x 12 and shrink larger heads
 * with a scaled pen instead of drawing them anew. Some drawings are exported with a free position,
 * so they can also be placed outside the table. Later parts cover earlier ones, so the order
 * inside an entry matters.
 */
import { flat } from '../../kit/cast/figure.ts';
import { oddrickHead, tavraHead } from '../../kit/cast/heads.ts';
import { figure, portrait } from '../../kit/cast/icons.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Icon } from '../../kit/records.ts';
import { PAINTS } from '../paints.ts';
import { netHead, quenna5Head, wizHat } from './faces.ts';
import { cannon, sword } from './props.ts';

export function gogglesArt(pen: Pen, x: number, y: number, s = 1): void {
  const at = pen.moved(x, y).scaled(0, 0, s);
  at.curve('M-8 -2 Q0 -9 8 -2', C.grey[2]);
  at.part(at.path('M-9 -4 L9 -4 L9 4 L3 4 L0 1.6 L-3 4 L-9 4 Z'), C.grey, { b: 4, sh: 1 });
  at.part(at.rect(-7, -2, 14, 3.4), C.neonB, { b: 2, sh: 0, ol: C.teal[0] });
  at.dot(-6, -2, 3, 1, C.eye[4]);
}

export function snotRag(pen: Pen, x: number, y: number): void {
  pen.part(pen.poly([x - 8, y - 6, x + 6, y - 7, x + 9, y + 4, x - 2, y + 8, x - 9, y + 3]), C.grey, { b: 5 });
  for (const dy of [-4, -1]) pen.line(x - 7, y + dy, x + 7, y + dy - 1, C.sky[2]);
  pen.part(pen.ell(x + 1, y + 3, 3.6, 2.6), C.slime, { b: 3, sh: 0 });
}

/**
 * The flag is given outright because there is no pose with v 'sick' here to derive it from.
 */
export const sickFace = (pen: Pen, x: number, y: number): void =>
  netHead(pen.scaled(x, y, 0.66), x, y + 2, { isSick: true });

export function paintCan(pen: Pen, x: number, y: number, ramp: Ramp, s = 1): void {
  const at = pen.moved(x, y).scaled(0, 0, s);
  at.curve('M-6 -4 Q0 -13 6 -4', C.grey[2]);
  at.part(at.rect(-6, -4, 12, 11), C.grey, { b: 4 });
  at.part(at.ell(0, -4, 6, 2.2), ramp, { b: 3, sh: 0 });
  at.part(at.rect(-6, 0, 12, 4), ramp, { ...flat(2), ol: 0 });
  at.dot(3, -3, 2, 5, ramp[2]!);
}

/**
 * The third sergeant stands higher up but comes last, so he covers the two beside him wherever
 * they overlap.
 */
const sergeants: Icon = (pen, art) => {
  for (const [id, x, y] of [
    ['coptessick', 6, 19],
    ['copbrommet', 18, 19],
    ['copvessin', 12, 11],
  ] as const)
    art.costume(id).draw(pen.moved(x, y).scaled(0, 0, 0.3), { dir: 's' }, art);
};

/**
 * The paint keys count positions in PAINTS, from paint5_0 on, so reordering that list changes
 * which colour a key shows.
 */
export const icons: Readonly<Record<string, Icon>> = {
  vrgoggles5: (pen) => gogglesArt(pen, 12, 9),
  ...Object.fromEntries(
    PAINTS.map(({ ramp }, i): [string, Icon] => [`paint5_${i}`, (pen) => paintCan(pen, 12, 12, ramp)]),
  ),
  // The bow reaches up to y -5, which the scale of 0.58 around 12 brings to about 2.1, just inside
  // the green panel.
  internet(pen) {
    pen.part(pen.rect(1, 1, 22, 18), C.green, { b: 1 });
    netHead(pen.scaled(12, 12, 0.58), 12, 13);
  },
  sick5: (pen) => sickFace(pen, 12, 10),
  quenna5: portrait(quenna5Head, 0.85, 11),
  cops: sergeants,
  wizard(pen) {
    oddrickHead(pen.scaled(12, 11, 0.62), 12, 13);
    wizHat(pen.moved(11, 9).scaled(0, 0, 0.5), 0, 0);
  },
  auntie: portrait(tavraHead, 0.6, 14),
  drovik: figure('drovik', 0.62, 42, { dir: 's' }),
  // Gold comes last because its body, from 7 to 17, overlaps both neighbours, which cover 1 to 11
  // and 13 to 23.
  people5(pen) {
    for (const [x, ramp] of [
      [6, C.rose],
      [18, C.sky],
      [12, C.gold],
    ] as const) {
      pen.part(pen.path(`M${x - 5} 19 Q${x - 5} 11 ${x} 11 Q${x + 5} 11 ${x + 5} 19 Z`), ramp, { b: 2 });
      pen.part(pen.ell(x, 8, 3.4, 3.6), C.skin, { b: 3 });
      pen.dot(x - 3, 7, 6, 2, C.neonB[3]);
    }
  },
  // Each barrel leans one pixel towards the middle: the left runs from x 8 to 9, the right from 16
  // to 15.
  binoc(pen) {
    for (const x of [8, 16]) {
      pen.part(pen.cap(x, 15, x + (x < 12 ? 1 : -1), 5, 4, 2.6), C.grey, { b: 1 });
      pen.part(pen.ell(x, 16, 3.2, 2), C.sky, { b: 3, sh: 0 });
    }
    pen.part(pen.rect(9, 8, 6, 4), C.grey, { b: 2, sh: 0 });
  },
  slime: figure('slime', 0.72, 19, { dir: 's' }),
  coin(pen) {
    pen.part(pen.ell(12, 10, 7.4, 7.4), C.gold, { b: 3 });
    pen.part(pen.ell(12, 10, 5.4, 5.4), C.gold, { ...flat(2), ol: C.gold[1] });
    // The five strokes form the figure 5.
    for (const [x, y, w, h] of [
      [10, 6, 5, 1],
      [10, 6, 1, 4],
      [10, 9, 4, 1],
      [14, 10, 1, 3],
      [10, 13, 4, 1],
    ] as const)
      pen.dot(x, y, w, h, C.lamp);
  },
  sword2: (pen) => sword(pen, 4, 17, 21, 2, C.neonB, C.gold),
  cannon: (pen) => cannon(pen, 9, 17, 1.1),
  hanky: (pen) => snotRag(pen, 12, 10),
  jam(pen) {
    pen.part(pen.path('M5 7 L19 7 L19 17 Q12 20 5 17 Z'), C.maroon, { b: 2, hi: 2 });
    pen.part(pen.rect(4, 2, 16, 5), C.cream, { b: 4 });
    for (let x = 5; x < 20; x += 3) pen.dot(x, 3, 1, 3, C.red[3]);
    pen.part(pen.rect(8, 10, 8, 5), C.cream, { ...flat(4), ol: C.maroon[0] });
    pen.dot(10, 12, 2, 2, C.red[2]);
    pen.dot(13, 12, 1, 2, C.red[2]);
  },
};
