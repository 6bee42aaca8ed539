/*
 * Paints the square sheet of one costume: a white ground, the clothes on the upper half, then the
 * face. The words in the look's cloth pick painters from a table, which draw over the plain cloth
 * in the order they are written and before the belt. Colours come from one palette built at the
 * start. Random strokes come from seeded generators, so the same look gives the same clothes each
 * time.
 */
import { hashText } from '#lib/hash-text.ts';
import { Rng } from '../rules/core.ts';
import type { Look } from '../rules/definition.ts';
import { type Mood, paintFace } from './face.ts';
import { buildLookColors, type Palette } from './look.ts';
import { css, dot, lines, type Pen, shape } from './strokes.ts';

/** Chest and back lie in the upper half, the middle of the chest at 256; the face in the lower left quarter. */
export const SHEET = 512;
/**
 * Height of the waist on the sheet. Most patterns stop here, and the belt, from 181 to 196, is
 * laid over their ends.
 */
const belt = 188;

// ── Clothes ──

type Pattern = (pen: Pen, C: Palette) => void;

/**
 * Keys are the words that a look may use in its cloth. A painter may change the fill and stroke as
 * it likes, but has to put back the transparency, since the next one draws with the same pen.
 */
const patterns: Readonly<Record<string, Pattern>> = {
  buttons(pen, C) {
    lines(pen, 'rgba(0,0,0,0.35)', 2, [
      [256, 20],
      [256, belt],
    ]);
    // Buttons at 52, 78, 104, 130 and 156; the next, at 182, would touch the belt.
    for (let y = 52; y < belt - 8; y += 26) dot(pen, css(C.trim), 262, y, 4);
  },
  double(pen, C) {
    lines(pen, 'rgba(0,0,0,0.4)', 2, [
      [284, 30],
      [272, belt],
    ]);
    for (let y = 70; y < belt - 8; y += 28) for (const x of [238, 274]) dot(pen, css(C.trim), x, y, 4.5);
  },
  zip(pen, C) {
    lines(pen, css(C.trim), 5, [
      [256, 14],
      [256, belt],
    ]);
    for (let y = 16; y < belt; y += 5)
      lines(pen, 'rgba(0,0,0,0.5)', 1, [
        [252, y],
        [260, y],
      ]);
  },
  collar(pen, C) {
    shape(pen, css(C.trim), [
      [206, 8],
      [256, 26],
      [306, 8],
      [292, 44],
      [256, 28],
      [220, 44],
    ]);
  },
  lapels(pen, C) {
    shape(pen, css(C.trim), [
      [232, 4],
      [280, 4],
      [256, 96],
    ]);
    shape(pen, css(C.top ?? C.pants, 0.72), [
      [214, 2],
      [232, 4],
      [254, 100],
      [220, 54],
      [206, 50],
    ]);
    shape(pen, css(C.top ?? C.pants, 0.72), [
      [298, 2],
      [280, 4],
      [258, 100],
      [292, 54],
      [306, 50],
    ]);
  },
  vneck(pen, C) {
    shape(pen, css(C.skin), [
      [222, 0],
      [290, 0],
      [256, 70],
    ]);
    lines(pen, css(C.trim), 6, [
      [220, 0],
      [256, 72],
      [292, 0],
    ]);
  },
  kimono(pen, C) {
    shape(pen, css(C.skin), [
      [224, 0],
      [288, 0],
      [258, 74],
    ]);
    lines(pen, css(C.trim), 13, [
      [292, 0],
      [240, 112],
      [214, belt],
    ]);
    lines(pen, css(C.trim, 0.86), 13, [
      [220, 0],
      [256, 74],
    ]);
  },
  tank(pen, C) {
    pen.fillStyle = css(C.skin);
    // The arms hang over 128 and 384, the same places that get the shadow in clothes, so skin from
    // 34 left to 34 right of them opens the armholes.
    for (const x of [128, 384]) pen.fillRect(x - 34, 0, 68, 74);
    shape(pen, css(C.skin), [
      [218, 0],
      [294, 0],
      [280, 42],
      [232, 42],
    ]);
    shape(pen, css(C.skin), [
      [0, 0],
      [40, 0],
      [26, 36],
      [0, 36],
    ]);
    shape(pen, css(C.skin), [
      [512, 0],
      [472, 0],
      [486, 36],
      [512, 36],
    ]);
  },
  braces(pen, C) {
    for (const x of [206, 306, 40, 472])
      lines(pen, css(C.accent), 12, [
        [x, 0],
        [x + (x < 256 ? 6 : -6), belt],
      ]);
  },
  overall(pen, C) {
    // The bib has the colour of the pants and reaches 4 below the waist, so that it runs into them
    // without a seam.
    const c = css(C.pants);
    shape(pen, c, [
      [196, 78],
      [316, 78],
      [334, belt + 4],
      [178, belt + 4],
    ]);
    for (const x of [202, 310])
      lines(pen, c, 14, [
        [x, 0],
        [x, 84],
      ]);
    for (const x of [30, 482])
      lines(pen, c, 14, [
        [x, 0],
        [x, belt],
      ]);
    pen.fillStyle = 'rgba(0,0,0,0.25)';
    pen.fillRect(226, 104, 60, 34);
    for (const x of [202, 310]) dot(pen, css(C.trim), x, 86, 6);
  },
  apron(pen, C) {
    shape(pen, css(C.accent), [
      [204, 50],
      [308, 50],
      [340, belt + 70],
      [172, belt + 70],
    ]);
    for (const x of [210, 302])
      lines(pen, css(C.accent), 9, [
        [x, 0],
        [x, 54],
      ]);
    lines(pen, 'rgba(0,0,0,0.2)', 3, [
      [214, 120],
      [298, 120],
      [294, 156],
      [218, 156],
      [214, 120],
    ]);
  },
  sailor(pen, C) {
    for (let y = 8; y < belt; y += 20) {
      pen.fillStyle = css(C.accent);
      pen.fillRect(0, y, 512, 9);
    }
  },
  hoops(pen, C) {
    pen.fillStyle = css(C.accent);
    pen.fillRect(0, 74, 512, 34);
    pen.fillStyle = css(C.trim);
    pen.fillRect(0, 108, 512, 8);
  },
  checks(pen, C) {
    pen.fillStyle = css(C.accent);
    // Twelve rows of 16 end at 192, a little below the waist, where the belt covers the rest. Odd
    // rows start one column later, which makes the chequer.
    for (let row = 0; row < 12; row++)
      for (let column = row % 2; column < 32; column += 2) pen.fillRect(column * 16, row * 16, 16, 16);
  },
  plaid(pen, C) {
    pen.globalAlpha = 0.5;
    pen.fillStyle = css(C.accent);
    for (let x = 0; x < 512; x += 32) pen.fillRect(x, 0, 12, belt);
    for (let y = 0; y < belt; y += 26) pen.fillRect(0, y, 512, 10);
    // The thin lines are opaque, and so is whatever is painted after this.
    pen.globalAlpha = 1;
    for (let x = 20; x < 512; x += 32)
      lines(pen, css(C.trim), 2, [
        [x, 0],
        [x, belt],
      ]);
  },
  star(pen, C) {
    // Ten corners, outer at 32 and inner at 13 by turns. The quarter turn back puts the first at
    // the top: 256, 60.
    const points = Array.from({ length: 10 }, (_, at): [number, number] => {
      const [r, turn] = [at % 2 ? 13 : 32, (at / 10) * 2 * Math.PI - Math.PI / 2];
      return [256 + Math.cos(turn) * r, 92 + Math.sin(turn) * r];
    });
    shape(pen, css(C.trim), points);
  },
  letter(pen, C) {
    pen.fillStyle = css(C.trim);
    pen.fillRect(288, 62, 30, 20);
    lines(pen, css(C.accent), 2, [
      [288, 62],
      [303, 74],
      [318, 62],
    ]);
  },
  number(pen, C) {
    pen.fillStyle = css(C.trim);
    pen.font = '900 84px sans-serif';
    pen.textAlign = 'center';
    // The middle 7 is on the chest. Those at 6 and 518 are 512 apart, so each edge of the sheet
    // holds one part of the same digit, and they join where the edges meet.
    for (const x of [256, 6, 518]) pen.fillText('7', x, 126);
  },
  moon(pen, C) {
    dot(pen, css(C.trim), 256, 92, 30);
    // A disc in the colour of the cloth bites the crescent out of the first. It also covers any
    // pattern painted there before.
    dot(pen, css(C.top ?? C.pants), 270, 84, 26);
  },
  lacing(pen, C) {
    shape(pen, css(C.accent), [
      [208, 60],
      [304, 60],
      [320, belt],
      [192, belt],
    ]);
    for (let y = 66; y < belt - 8; y += 14) {
      lines(pen, css(C.trim), 3, [
        [238, y],
        [274, y + 12],
      ]);
      lines(pen, css(C.trim), 3, [
        [274, y],
        [238, y + 12],
      ]);
    }
  },
  rivets(pen, C) {
    for (const y of [40, 110, 168]) for (let x = 12; x < 512; x += 32) dot(pen, css(C.trim), x, y, 5);
    for (const y of [52, 122])
      lines(pen, 'rgba(0,0,0,0.4)', 3, [
        [0, y],
        [512, y],
      ]);
  },
  fur(pen, C) {
    // A fixed seed gives every look the same tufts.
    const r = new Rng(5);
    for (let tuft = 0; tuft < 260; tuft++) {
      const [x, y] = [r.range(180, 332), r.range(0, 40)];
      lines(pen, css(C.trim, r.range(0.75, 1.1)), 3, [
        [x, y],
        [x + r.range(-5, 5), y + 10],
      ]);
    }
  },
  flowers(pen, C) {
    const r = new Rng(11);
    for (let flower = 0; flower < 46; flower++) {
      const [x, y, size] = [r.range(0, 512), r.range(8, belt), r.range(5, 9)];
      // 1.257 is about a fifth of a full turn, so the five leaves stand evenly around the flower.
      for (let leaf = 0; leaf < 5; leaf++)
        dot(pen, css(C.accent), x + Math.cos(leaf * 1.257) * size, y + Math.sin(leaf * 1.257) * size, size * 0.6);
      dot(pen, css(C.trim), x, y, size * 0.5);
    }
  },
  ribs(pen) {
    for (let y = 4; y < belt; y += 7)
      lines(pen, 'rgba(0,0,0,0.13)', 3, [
        [0, y],
        [512, y],
      ]);
  },
};
export const PATTERNS: readonly string[] = Object.keys(patterns);

/** Light and shadow of a bare chest. */
function muscles(pen: Pen, C: Palette): void {
  const dark = css(C.skin, 0.72);
  pen.globalAlpha = 0.6;
  lines(pen, dark, 3, [
    [256, 40],
    [256, belt - 20],
  ]);
  // Left and right are mirrored about 256: each offset is multiplied by way, and fixed places are
  // paired to add up to 512, such as 20 and 492.
  for (const way of [-1, 1]) {
    pen.strokeStyle = dark;
    pen.lineWidth = 4;
    pen.beginPath();
    // Angles grow clockwise on a canvas, so this is the lower edge of the breast. The left arc
    // mirrors the right: pi - 2.5 is about 0.64 and pi - 0.2 about 2.94.
    pen.ellipse(256 + way * 30, 62, 30, 24, 0, way > 0 ? 0.2 : 0.7, way > 0 ? 2.5 : 2.95);
    pen.stroke();
    for (const y of [108, 130, 152])
      lines(pen, dark, 2.5, [
        [256 + way * 3, y],
        [256 + way * 26, y + 3],
      ]);
    lines(pen, dark, 3, [
      [256 + way * 34, 98],
      [256 + way * 30, 140],
      [256 + way * 14, 180],
    ]);
    dot(pen, css(C.skin, 0.6), 256 + way * 34, 72, 3.5);
    lines(pen, dark, 4, [
      [way > 0 ? 20 : 492, 30],
      [way > 0 ? 46 : 466, 66],
      [way > 0 ? 26 : 486, 96],
    ]);
  }
  dot(pen, css(C.skin, 0.55), 256, 160, 3);
  pen.globalAlpha = 1;
}

function clothes(pen: Pen, C: Palette, look: Look): void {
  pen.fillStyle = css(C.top ?? C.skin);
  pen.fillRect(0, 0, 512, 256);
  if (!C.top) muscles(pen, C);
  pen.fillStyle = css(C.pants);
  pen.fillRect(0, belt, 512, 80);
  // Later words cover earlier ones. A word without a painter is passed over, and a look without
  // cloth stays plain.
  for (const word of (look.cloth ?? '').split(' ')) patterns[word]?.(pen, C);
  pen.fillStyle = css(C.belt);
  pen.fillRect(0, belt - 7, 512, 15);
  pen.fillStyle = css(C.trim);
  // The buckle is a plate in the trim colour with a smaller piece of belt on it, which leaves a
  // frame 6 wide at the sides and 5 at top and bottom.
  pen.fillRect(243, belt - 8, 26, 17);
  pen.fillStyle = css(C.belt);
  pen.fillRect(249, belt - 3, 14, 7);
  // Cloth has folds, and is darker under the arms.
  const r = new Rng(hashText(JSON.stringify(look)) % 9999);
  // The seed comes from the whole look, so any change to it moves the folds. Each fold takes its
  // numbers in a fixed order; one more draw in between would shift those that follow.
  for (let fold = 0; fold < 34; fold++) {
    const [x, y] = [r.range(0, 512), r.range(60, 240)];
    lines(pen, `rgba(${r.chance(0.6) ? '0,0,0' : '255,255,255'},0.07)`, r.range(3, 8), [
      [x, y],
      [x + r.range(-30, 30), y + r.range(6, 22)],
    ]);
  }
  // The shadow is darkest right below each arm and gone 50 to either side. It comes last, so it
  // also darkens patterns and belt.
  for (const x of [128, 384]) {
    const shadow = pen.createLinearGradient(x - 50, 0, x + 50, 0);
    shadow.addColorStop(0, 'rgba(0,0,0,0)');
    shadow.addColorStop(0.5, 'rgba(0,0,0,0.3)');
    shadow.addColorStop(1, 'rgba(0,0,0,0)');
    pen.fillStyle = shadow;
    pen.fillRect(x - 50, 0, 100, 256);
  }
}

/** The picture that a costume is cut from. */
export function paintSheet(pen: Pen, look: Look, mood: Mood = 'calm'): void {
  const C = buildLookColors(look);
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, SHEET, SHEET);
  // Clothes come before the face, because the pants reach down to 268 and an apron to 258, both
  // past the middle of the sheet.
  clothes(pen, C, look);
  paintFace(pen, C, look, mood);
}
