/*
 * Paints an evening scene of a house on a hill behind a fence and a gate, from the sky forward to
 * the car. paintGate makes the still picture, in which the `gateOpen` flag decides how the gate
 * looks; drawGate adds the flicker, the waves and the bird from the time alone. Later layers cover
 * earlier ones, so the order of calls in paintGate is part of the picture. Scattered things come
 * from a hash with fixed numbers and fall in the same places at each repaint.
 */
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, light, line, shade, vgrad } from '../../kit/paint/tools.ts';
import type { Game } from '../../kit/stage/game.ts';

/**
 * From the top of the sky down to the glow near the horizon.
 */
const evening = [C.night[0], C.night[1], C.purple[1], C.purple[2], C.rose[2], C.orange[3], C.yellow[3]];

/** The house on the hill: more antenna than roof, and the same programme in every window. */
function house(buf: Buf, pen: Pen): void {
  pen.part(pen.path('M130 96 Q190 44 250 52 Q300 58 330 84 L330 130 L130 130 Z'), C.green, {
    b: 0,
    sh: 1,
    hi: 1,
    ol: C.night[0],
  });
  pen.part(pen.rect(214, 32, 62, 26), C.plum, { b: 1, sh: 2, hi: 1 });
  pen.part(pen.poly([208, 32, 224, 18, 268, 18, 282, 32]), C.night, { b: 1, hi: 1 });
  pen.part(pen.rect(276, 40, 22, 18), C.plum, { b: 1, sh: 1 });
  // drawGate lights the same five windows from its own copy of these numbers, so both lists must
  // change together. The last window belongs to the side wing.
  for (const x of [220, 234, 248, 262, 282]) {
    const window = pen.part(pen.rect(x, 40, 8, 9), C.sky, { b: 3, sh: 0, hi: 0 });
    // Brightens the pixels whose coordinates add up to a multiple of 5, which makes slanting
    // streaks across the glass.
    window.each((px, py) => (px + py) % 5 === 0 && buf.set(px, py, C.sky[4]));
  }
  line(buf, 246, 18, 246, -2, C.grey[3]);
  // Height and half width of each crossbar: they grow downwards from 10 to 26 pixels across, with
  // a red tip one pixel above either end.
  for (const [y, reach] of [
    [2, 5],
    [7, 9],
    [12, 13],
  ] as const) {
    line(buf, 246 - reach, y, 246 + reach, y, C.grey[3]);
    buf.set(246 - reach, y - 1, C.red[4]);
    buf.set(246 + reach, y - 1, C.red[4]);
  }
}

/**
 * Hedge, then uprights, then two rails across them. It is called for 0 to 212 and 282 to 320,
 * which leaves the gap that the gate and its pillars fill.
 */
function bars(buf: Buf, pen: Pen, from: number, to: number): void {
  pen.part(pen.rect(from, 100, to - from, 46), C.green, { b: 0, sh: 1, hi: 0, ol: 0 }).each((x, y) => {
    // Halving the coordinates gives each block of 2 by 2 pixels one hash, so the leaves come out
    // as small clumps and not as single dots. Above 0.6 a clump is lighter, above 0.9 lighter
    // still.
    const leaf = hash(x >> 1, y >> 1, 9);
    if (leaf > 0.6) buf.set(x, y, C.green[leaf > 0.9 ? 2 : 1]);
  });
  for (let x = from + 3; x < to; x += 7) {
    pen.part(pen.rect(x, 88, 2, 58), C.grey, { b: 1, sh: 0, hi: 1, ol: C.black });
    pen.part(pen.ell(x + 1, 86, 2, 2.6), C.gold, { b: 3, sh: 0, hi: 0 });
  }
  pen.part(pen.rect(from, 96, to - from, 2), C.grey, { b: 2, sh: 0, hi: 0 });
  pen.part(pen.rect(from, 138, to - from, 2), C.grey, { b: 2, sh: 0, hi: 0 });
}

/** A gardener with shears, and only one thing on his mind. */
function armchairs(pen: Pen): void {
  for (const x of [30, 180]) {
    pen.part(pen.path(`M${x - 13} 96 L${x - 14} 58 Q${x} 47 ${x + 14} 58 L${x + 13} 96 Z`), C.green, {
      b: 1,
      ol: C.green[0],
    });
    pen.part(pen.rect(x - 12, 76, 24, 22), C.green, { b: 2, ol: C.green[0] });
    for (const side of [-1, 1])
      pen.part(pen.cap(x + side * 16, 74, x + side * 16, 98, 5), C.green, { b: 2, ol: C.green[0] });
    for (const [dx, dy] of [
      [-7, 62],
      [6, 58],
      [2, 68],
      [-16, 72],
      [17, 74],
      [-3, 80],
    ] as const)
      pen.part(pen.ell(x + dx, dy, 1.2, 1.2), C.rose, { b: 4, sh: 0, hi: 0, ol: 0 });
  }
}

/** Ruts that lead to the gate, stones, and weeds that watch too much television. */
function drive(buf: Buf, pen: Pen): void {
  // Each rut starts in the gateway and swings to the left as it widens towards the bottom of the
  // screen.
  for (const side of [-1, 1]) {
    const rut = pen.path(
      `M${247 + side * 9} 147 Q${240 + side * 12} 168 ${150 + side * 16} 200 L${164 + side * 16} 200 Q${247 + side * 12} 170 ${252 + side * 9} 147 Z`,
    );
    shade(buf, rut, 0.7);
  }
  for (let stone = 0; stone < 26; stone++) {
    const [x, y] = [hash(stone, 1, 21) * 320, 150 + hash(stone, 2, 21) * 46];
    pen.part(pen.ell(x, y, 1.5 + hash(stone, 3, 21) * 2, 1 + hash(stone, 4, 21)), C.stone, { b: 3, ol: C.sand[0] });
  }
  for (let weed = 0; weed < 22; weed++) {
    // Weeds keep to the first 212 pixels, the length of the left fence, so none grows in the
    // gateway.
    const x = hash(weed, 5, 21) * 212;
    // Three blades from one root, the upright one in a lighter green; the lean goes into the hash,
    // so their heights differ.
    for (const lean of [-2, 0, 2])
      line(buf, x, 148, x + lean, 143 - hash(weed, lean + 3, 21) * 3, C.green[lean ? 2 : 3]);
  }
}

function gate(buf: Buf, pen: Pen, isOpen: boolean): void {
  if (isOpen) {
    // Seen through the open gate, the drive narrows from 50 pixels at the ground to 30 further up.
    pen.part(pen.poly([222, 146, 232, 96, 262, 96, 272, 146]), C.sand, { b: 2, sh: 1, hi: 0, ol: 0 });
    for (const x of [220, 268]) pen.part(pen.rect(x, 72, 6, 74), C.grey, { b: 1, sh: 0, hi: 1 });
  } else {
    pen.part(pen.rect(222, 72, 50, 74), C.green, { b: 0, sh: 1, hi: 0, ol: 0 });
    // A spiral of dots, nearly four turns, on the closed gate. The radius grows from 1.5 to about
    // 23, which fits the 50 pixels between the pillars, and the height is stretched by 1.45 to
    // suit the tall leaves.
    for (let step = 0; step < 150; step++) {
      const [angle, radius] = [step * 0.16, 1.5 + step * 0.145];
      const [x, y] = [247 + Math.cos(angle) * radius, 109 + Math.sin(angle) * radius * 1.45];
      if (x < 223 || x > 271) continue;
      pen.part(pen.ell(x, y, 1.3, 1.3), C.gold, { b: 3, sh: 0, hi: 0, ol: 0 });
      // A dark pixel two rows below each dot gives the ornament some thickness.
      buf.set(Math.round(x), Math.round(y) + 2, C.gold[0]);
    }
    // The seam goes over the spiral and splits it between the two leaves.
    line(buf, 247, 73, 247, 145, C.black);
  }
  // The pillars come after either state of the gate and cover its outer edges.
  for (const x of [212, 272]) {
    pen.part(pen.rect(x, 68, 10, 78), C.stone, { b: 2, sh: 2, hi: 1 });
    pen.part(pen.rect(x - 2, 64, 14, 5), C.stone, { b: 3 });
    pen.part(pen.ell(x + 5, 59, 5, 5), C.gold, { b: 3, hi: 2 });
  }
  pen.part(pen.rect(173, 104, 37, 12), C.navy, { b: 1, ol: C.gold[2] });
  font.drawCentered(buf, 'ДОМ 1', 191, 106, C.yellow[4], 0);
}

function furniture(buf: Buf, pen: Pen): void {
  // The bust: a presenter with armrests for shoulders.
  pen.part(pen.rect(106, 116, 24, 30), C.stone, { b: 3, sh: 2 });
  pen.part(pen.rect(102, 112, 32, 5), C.stone, { b: 4, sh: 1 });
  pen.part(pen.cap(106, 108, 106, 101, 4, 4), C.stone, { b: 2 });
  pen.part(pen.cap(130, 108, 130, 101, 4, 4), C.stone, { b: 2 });
  pen.part(pen.rect(109, 98, 18, 14), C.stone, { b: 3 });
  pen.part(pen.ell(118, 92, 7, 8), C.stone, { b: 3, hi: 2 });
  pen.part(pen.path('M110 88 Q112 80 122 82 Q128 84 126 90 Q118 85 110 88 Z'), C.stone, { b: 4 });
  pen.curve('M114 96 Q118 99 122 96', C.black);
  // The box of forms on its post.
  pen.part(pen.rect(155, 118, 5, 30), C.oak, { b: 1 });
  pen.part(pen.rect(146, 100, 24, 20), C.red, { b: 2, sh: 2, hi: 1 });
  pen.part(pen.rect(149, 106, 18, 3), C.black ? C.night : C.night, { b: 0, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.rect(151, 97, 13, 9), C.grey, { b: 5, sh: 0, hi: 0 });
  font.draw(buf, 'А', 155, 110, C.yellow[4], 0);
  // The monkey's stand and the bell.
  pen.part(pen.ell(196, 150, 13, 4), C.red, { b: 1, sh: 1 });
  pen.part(pen.rect(283, 113, 8, 10), C.gold, { b: 2 });
  pen.part(pen.ell(287, 118, 1.6, 1.6), C.red, { b: 3, sh: 0 });
}

/** The bureau's car waits at the left edge. */
function car(pen: Pen): void {
  // Starts at x = -20, so the screen cuts the car off and just its front is seen.
  pen.part(pen.path('M-20 138 L20 136 L34 146 L62 149 L68 160 L-20 160 Z'), C.teal, { b: 2, sh: 1, hi: 2 });
  pen.part(pen.path('M-10 128 L12 128 L30 146 L-10 146 Z'), C.teal, { b: 2, hi: 1 });
  pen.part(pen.path('M-10 132 L10 132 L23 145 L-10 145 Z'), C.sky, { b: 2, hi: 2 });
  pen.part(pen.ell(46, 161, 9, 9), C.grey, { b: 0 });
  pen.part(pen.ell(46, 161, 4, 4), C.grey, { b: 4, ol: 0 });
  pen.part(pen.ell(64, 153, 2.5, 3), C.yellow, { b: 4, sh: 0 });
}

export function paintGate(buf: Buf, { flags }: Game): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 130), evening, 0, 118, 0, 1);
  for (let star = 0; star < 60; star++) {
    // Squaring the hash crowds the stars towards the top: 0.5 gives a height of 15 and not 30. Of
    // the 60, each fourth is white and the others are dimmer; the house painted later hides those
    // behind it.
    const [x, y] = [hash(star, 1, 4) * 320, hash(star, 2, 4) ** 2 * 60];
    buf.set(x, y, star % 4 ? C.night[3] : C.white);
  }
  house(buf, pen);
  vgrad(buf, pen.rect(0, 126, 320, 74), [...C.sand].slice(0, 4), 126, 200, 0.25, 0.9);
  pen
    .rect(0, 146, 320, 54)
    .each((x, y) => hash(x, y, 11) < 0.06 && buf.set(x, y, C.sand[hash(x, y, 3) < 0.5 ? 0 : 3]!));
  drive(buf, pen);
  // Goes before the fence, so that the hedge and bars stand in front of the clipped chairs.
  armchairs(pen);
  bars(buf, pen, 0, 212);
  bars(buf, pen, 282, 320);
  gate(buf, pen, Boolean(flags.gateOpen));
  furniture(buf, pen);
  car(pen);
  // A pool of light before the gate, full in the middle and fading to nothing at the rim of the
  // ellipse.
  light(buf, pen.ell(247, 172, 70, 20), 0, (x, y) => 1 - Math.hypot((x - 247) / 70, (y - 172) / 20));
  // The dark border is centred a little right of and below the middle, towards the gate, so the
  // top left corner gets about 1.2 and the bottom right about 0.7.
  shade(buf, pen.rect(0, 0, 320, 200), 0, (x, y) => (((x - 170) / 200) ** 2 + ((y - 110) / 150) ** 2 - 0.5) * 1.6);
}

/** One programme in all windows, waves from the roof, and a bird that has seen it. */
export function drawGate(frame: Buf, { time }: Game): void {
  const pen = new Pen(frame);
  const shown = Math.floor(time * 3) % 8;
  for (const x of [220, 234, 248, 262, 282]) {
    // The window's place is not part of the hash, so all five flash together. The pattern has
    // eight steps, three per unit of time, and then repeats.
    if (hash(shown, 1, 6) < 0.4) pen.part(pen.rect(x, 40, 8, 9), C.sky, { b: 4, sh: 0, hi: 0, ol: 0 });
  }
  for (let wave = 0; wave < 3; wave++) {
    // Radii run from 4 up to 52 and start over. The three waves are 16 apart in a cycle of 48, so
    // they stay evenly spaced; past 24 they take another shade.
    const radius = ((time * 14 + wave * 16) % 48) + 4;
    const colour = radius < 24 ? C.orchid[4] : C.orchid[3];
    for (let step = -5; step <= 5; step++) {
      // Eleven points fan out 1.1 to either side of straight up, centred on the aerial.
      const angle = -Math.PI / 2 + step * 0.22;
      frame.set(Math.round(246 + Math.cos(angle) * radius), Math.round(6 + Math.sin(angle) * radius * 0.6), colour);
    }
  }
  // The bird hops 2 pixels for the first 0.4 of each 7 units of time, and turns its head every
  // 1.7; head and beak use both numbers so that they stay together.
  const hop = time % 7 < 0.4 ? 2 : 0;
  const look = Math.floor(time / 1.7) % 2 ? 1 : -1;
  pen.part(pen.ell(66, 80 - hop, 4, 3), C.navy, { b: 1 });
  pen.part(pen.ell(66 + look * 3, 76 - hop, 2.4, 2.4), C.navy, { b: 2 });
  frame.set(66 + look * 6, 76 - hop, C.orange[4]);
}
