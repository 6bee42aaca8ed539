/*
 * Paints a television studio 320 pixels wide in two layers. paintStudio draws the still set once
 * from back to front, and drawStudio then lays over a frame whatever moves, while studioSprites
 * hands out the cage as a separate drawable. The layers share no state but the rectangle of the
 * screen; otherwise they agree only through repeated coordinates, such as the reels at 130 and 168
 * or the holes in the armchair. The flags of the game choose what the screen shows, whether the
 * camera is covered and how the cage stands.
 */
import { flinderHead } from '../../kit/cast/flinder.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, light, line, rectFill, shade, vgrad } from '../../kit/paint/tools.ts';
import { pool, thing, vignette } from '../../kit/places/scenery.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';

/**
 * The glass of the monitor, inset by 5 pixels on each side of the frame that paintStudio draws
 * from 94, 20. The bulbs have their own numbers, so moving this means moving the frame and the
 * bulbs as well.
 */
const screen = { x: 99, y: 25, w: 98, h: 56 };

/** Velvet up to the ceiling, with a fringe below and swags above. */
function curtain(buf: Buf, pen: Pen): void {
  pen.rect(0, 0, 320, 142).each((x, y) => {
    // Folds come about 29 pixels apart (2π × 4.6). The inner sine moves them sideways by some 3
    // pixels at most, which keeps them from hanging like ruled lines.
    const wave = Math.sin(x / 4.6 + Math.sin(y / 46 + x / 60) * 0.7);
    const step = wave > 0.8 ? 3 : wave > 0.1 ? 2 : wave > -0.6 ? 1 : 0;
    // Halving y gives two rows the same hash, so a fleck is two pixels tall. Math.max keeps a
    // fleck on step 0 from reading index -1.
    buf.set(x, y, C.plum[hash(x, y >> 1, 2) < 0.05 ? Math.max(0, step - 1) : step]!);
  });
  // The amount climbs from 0 at row 86 to 55/60 at row 141, the last row of the velvet.
  shade(buf, pen.rect(0, 86, 320, 56), 0, (_, y) => (y - 86) / 60);
  // x is even here, so x % 6 is 0 for every third thread, which hangs one pixel lower, and x % 4
  // makes the two golds alternate.
  for (let x = 0; x < 320; x += 2) line(buf, x, 136, x, 140 + (x % 6 ? 0 : 1), C.gold[x % 4 ? 1 : 2]);
  rectFill(buf, 0, 134, 320, 2, C.gold[2]);
  // Centres lie at 32, 96, 160, 224 and 288. The cloth is 68 wide at the top against a spacing of
  // 64, so neighbours overlap and leave no gap.
  for (let swag = 0; swag < 5; swag++) {
    const x = swag * 64 + 32;
    const cloth = thing(pen, pen.path(`M${x - 34} 0 L${x + 34} 0 L${x + 32} 12 Q${x} 30 ${x - 32} 12 Z`), C.rose, {
      b: 1,
      sh: 1,
    });
    // The square bends the folds: a line at row 6 in the middle is at row 2 when 22 pixels to the
    // side, because (22 / 11)² is 4.
    cloth.each((px, py) => (py + Math.round(((px - x) / 11) ** 2)) % 6 === 0 && buf.set(px, py, C.rose[0]));
    pen.curve(`M${x - 32} 12 Q${x} 30 ${x + 32} 12`, C.gold[3]);
  }
}

/** Lamps on a bar. Where their light falls, velvet is almost red. */
function lamps(buf: Buf, pen: Pen): void {
  // Three beams lean towards x 150, the one at 52 by 29.4 pixels; the one at 288 falls straight
  // down on the armchair. The beams come before the bar and the housings, which must cover their
  // upper ends.
  for (const x of [52, 150, 232, 288]) {
    const aim = x === 288 ? 0 : (150 - x) * 0.3;
    light(buf, pen.poly([x - 5, 18, x + 5, 18, x + aim + 30, 142, x + aim - 30, 142]), 1);
  }
  rectFill(buf, 0, 5, 320, 2, C.grey[2]);
  rectFill(buf, 0, 9, 320, 2, C.grey[1]);
  for (let x = 0; x < 320; x += 8) line(buf, x, 6, x + 4, 10, C.grey[2]);
  // The same four places as in the loop for the beams; change both lists together.
  for (const x of [52, 150, 232, 288]) {
    thing(pen, pen.rect(x - 2, 9, 4, 4), C.grey, { b: 2, sh: 0 });
    pen.part(pen.poly([x - 6, 12, x + 6, 12, x + 8, 20, x - 8, 20]), C.grey, { b: 1 });
    pen.part(pen.ell(x, 20, 7, 2.2), C.yellow, { b: 4, sh: 0, hi: 0, ol: C.black });
  }
}

/** Black glass with the sign of the house in it: a spiral, of course. */
function floor(buf: Buf, pen: Pen): void {
  vgrad(buf, pen.rect(0, 142, 320, 58), [C.night[0], C.navy[0], C.navy[1], C.navy[2]], 142, 200, 0.1, 0.9);
  for (let ring = 0; ring < 10; ring++) {
    // Radii run from 16 by 4 to 169 by 41.8. Each band is 7 wide at its sides and the next begins
    // 17 farther out, which leaves 10 of bare glass between them.
    const [rx, ry] = [16 + ring * 17, 4 + ring * 4.2];
    const band = pen.ell(150, 172, rx + 7, ry + 1.8).minus(pen.ell(150, 172, rx, ry));
    // The outer rings reach above the floor, so y > 142 keeps them off the curtain. Multiplying by
    // 4 undoes the flattening of the ellipses, and the colour therefore changes along a ring's
    // shape, not across it.
    band.each(
      (x, y) =>
        y > 142 && buf.set(x, y, (ring % 2 ? C.purple : C.orchid)[Math.hypot(x - 150, (y - 172) * 4) > 96 ? 0 : 1]!),
    );
  }
  // What stands at the back is in the glass, too, upside down and doubtful.
  for (let y = 143; y < 160; y++)
    for (let x = 0; x < 320; x++) if ((x + y) % 2 === 0 && hash(x >> 3, y, 3) > 0.3) buf.set(x, y, buf.get(x, 283 - y));
  rectFill(buf, 0, 141, 320, 1, C.black);
}

/**
 * Seen at a slant: the frame is 116 tall at the left edge of the picture and 80 at x 26. The sign
 * is flat, and its text is centred on 19, the middle of a plate that starts at 1 and is 36 wide.
 */
function door(buf: Buf, pen: Pen): void {
  thing(pen, pen.poly([0, 62, 26, 72, 26, 152, 0, 178]), C.grey, { b: 1, sh: 0 });
  thing(pen, pen.poly([0, 70, 22, 78, 22, 152, 0, 172]), C.red, { b: 1 });
  thing(pen, pen.poly([3, 80, 18, 85, 18, 108, 3, 106]), C.night, { b: 1, sh: 0, hi: 0 });
  line(buf, 4, 101, 14, 84, C.night[3]);
  thing(pen, pen.ell(18, 120, 1.8, 2.2), C.gold, { b: 3 });
  pen.part(pen.rect(1, 50, 36, 12), C.red, { b: 3, sh: 1 });
  font.drawCentered(buf, 'ЭФИР', 19, 52, C.white, C.red[1]);
}

/** It has recorded nine seasons and blinks 12:00 all the same. */
function recorder(buf: Buf, pen: Pen): void {
  pool(buf, 149, 142, 44, 7, 1, true);
  thing(pen, pen.rect(118, 92, 62, 50), C.navy, { b: 2, sh: 2 });
  thing(pen, pen.poly([118, 92, 124, 87, 174, 87, 180, 92]), C.navy, { b: 3, sh: 0 });
  pen.part(pen.rect(128, 96, 42, 16), C.grey, { b: 1, sh: 0, hi: 1 });
  pen.part(pen.rect(133, 99, 22, 5), C.night, { b: 0, sh: 0, hi: 0 });
  for (const x of [135, 163]) pen.dot(x, 107, 4, 2, C.grey[4]);
  // Only the discs and hubs are still. drawTrifles turns the spokes round these same centres,
  // between the hub's radius of 3 and the rim's of 9.
  for (const x of [130, 168]) {
    pen.part(pen.ell(x, 123, 9, 9), C.grey, { b: 2 });
    pen.part(pen.ell(x, 123, 3, 3), C.grey, { b: 4, sh: 0 });
  }
  // Three keys above and two below: key 4 gets column 1 and row 1, which is 147, 125.
  for (let key = 0; key < 5; key++)
    pen.part(pen.rect(142 + (key % 3) * 5, 119 + Math.floor(key / 3) * 6, 3, 3), C.cycle, { b: key, sh: 0, hi: 0 });
  pen.curve('M139 132 L159 132', C.wood[1]);
}

function camera(buf: Buf, pen: Pen): void {
  pool(buf, 53, 149, 22, 4, 1, true);
  // Three legs spread from one point at 53, 128. The column drawn next reaches down to 130 and
  // hides the joint.
  for (const x of [40, 53, 66]) pen.part(pen.cap(53, 128, x, 148, 1.4, 1.2), C.grey, { b: 2, sh: 0 });
  pen.part(pen.rect(50, 96, 6, 34), C.grey, { b: 2 });
  pen.part(pen.rect(46, 104, 14, 3), C.grey, { b: 3, sh: 0 });
  pen.part(pen.rect(34, 74, 32, 23), C.grey, { b: 2, sh: 1, hi: 1 });
  pen.part(pen.poly([26, 76, 34, 78, 34, 88, 26, 90]), C.grey, { b: 1, sh: 0 });
  for (const x of [41, 57]) {
    pen.part(pen.ell(x, 68, 8, 8), C.grey, { b: 1 });
    pen.part(pen.ell(x, 68, 2.4, 2.4), C.grey, { b: 3, sh: 0 });
  }
  pen.part(pen.poly([66, 80, 72, 76, 72, 96, 66, 92]), C.grey, { b: 1, sh: 0 });
  // drawStudio paints a smaller ellipse at 73, 86 into this lens, so the two have to move
  // together.
  pen.part(pen.ell(72, 86, 5, 8.4), C.grey, { b: 5, sh: 1 });
  font.draw(buf, '1', 40, 82, C.yellow[4], 0);
  pen.curve('M34 92 Q20 104 30 132 Q34 146 20 150', C.black);
}

/** What laughs in place of the public. */
function laughter(pen: Pen): void {
  pen.part(pen.poly([214, 42, 206, 30, 222, 30]), C.gold, { b: 3 }); // A horn, for those in the last row.
  pen.part(pen.rect(207, 42, 42, 31), C.gold, { b: 2, sh: 1 });
  for (const [x, y] of [
    [209, 44],
    [246, 44],
    [209, 70],
    [246, 70],
  ] as const)
    pen.dot(x, y, 1, 1, C.gold[0]);
  pen.part(pen.path('M215 52 Q228 56 241 52 Q240 68 228 69 Q216 68 215 52 Z'), C.red, { b: 0, sh: 0, hi: 0 });
  pen.part(pen.path('M217 53 Q228 57 239 53 L238 57 Q228 61 218 57 Z'), C.grey, { b: 5, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.ell(228, 66, 5, 2), C.pink, { b: 2, sh: 0, hi: 0, ol: 0 });
  // The arm starts just outside the box, whose right side is 207 + 42 = 249; the red knob comes
  // after it and covers its end.
  pen.part(pen.cap(250, 62, 256, 48, 1.4, 1.4), C.grey, { b: 4 });
  pen.part(pen.ell(256, 46, 3, 3), C.red, { b: 3 });
}

/** Nine seasons old. In its back are two holes, just as far apart as eyes are. */
function armchair(buf: Buf, pen: Pen): void {
  pool(buf, 288, 149, 40, 8, 1, true);
  pen.part(pen.ell(288, 150, 34, 5), C.gold, { b: 2 });
  for (const x of [268, 306]) pen.part(pen.cap(x, 146, x, 150, 2, 1.4), C.wood, { b: 1 });
  pen.part(pen.path('M267 134 L264 106 Q266 94 288 92 Q310 94 312 106 L309 134 Z'), C.rose, { b: 2, sh: 1 });
  for (const [x, y] of [
    [275, 103],
    [288, 100],
    [301, 103],
    [281, 123],
    [295, 123],
  ] as const) {
    pen.dot(x, y, 1, 1, C.rose[0]);
    pen.dot(x - 1, y + 1, 3, 1, C.rose[1]);
  }
  // drawTrifles puts its white dots into these holes, at 280 and 294 in row 111. Moving the holes
  // alone would leave the eyes on the cloth.
  for (const x of [281, 295]) pen.part(pen.ell(x, 112, 3, 2.6), C.night, { b: 0, sh: 0, hi: 0, ol: C.rose[0] });
  pen.part(pen.path('M270 130 Q288 125 306 130 L306 143 L270 143 Z'), C.rose, { b: 3, sh: 1 });
  for (const x of [266, 310]) {
    pen.part(pen.cap(x, 126, x, 143, 6, 5.4), C.rose, { b: 2 });
    pen.part(pen.ell(x, 124, 4, 3.4), C.rose, { b: 3, sh: 0, hi: 0, ol: C.rose[1] });
  }
}

/** A million of the same tape. */
function pile(buf: Buf, pen: Pen): void {
  pool(buf, 84, 149, 22, 4, 1, true);
  // Row r begins with tape r² and has room for 2r + 1 of them, which makes a pyramid. Tape 7 is in
  // row 2 as the fourth there, so x is 80 - 6.8 + 10.2 = 83.4. Thirty tapes fill five rows and put
  // five into the sixth.
  for (let tape = 0; tape < 30; tape++) {
    const row = Math.floor(Math.sqrt(tape));
    const x = 80 - row * 3.4 + (tape - row * row) * 3.4;
    pen.part(pen.rect(x, 124 + row * 4.5, 8, 4), C.grey, { b: 1, sh: 0, hi: 1 });
    pen.dot(x + 2, 125 + row * 4.5, 4, 2, tape % 3 ? C.yellow[3] : C.red[3]);
  }
}

export function paintStudio(buf: Buf): void {
  const pen = new Pen(buf);
  curtain(buf, pen);
  lamps(buf, pen);
  pen.part(pen.rect(94, 20, 108, 66), C.grey, { b: 1, sh: 1, hi: 1 });
  pen.part(pen.rect(screen.x, screen.y, screen.w, screen.h), C.night, { b: 0, sh: 0, hi: 0 });
  // The floor mirrors rows 124 to 140 as they are at this moment, so curtain and lamps must be
  // finished. A prop painted earlier than this would get into the glass too.
  floor(buf, pen);
  recorder(buf, pen);
  door(buf, pen);
  pile(buf, pen);
  camera(buf, pen);
  laughter(pen);
  armchair(buf, pen);
  // Comes after the armchair because it lies over it, round the same x of 288. The vignette is
  // last, so that it takes in the whole picture.
  pool(buf, 288, 130, 54, 50, 0.7);
  vignette(buf, 1.6, 168, 108);
}

function spiral(frame: Buf, time: number): void {
  const { x: left, y: top, w, h } = screen;
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      const [dx, dy] = [x - w / 2, (y - h / 2) * 1.3];
      // A full circle is 16 steps, twice the eight colours, so no seam shows where atan2 jumps
      // from π to -π. Distance adds 0.17 a pixel, which winds the arms, and time subtracts 4 a
      // unit, which turns them.
      const turn = Math.floor((Math.atan2(dy, dx) * 8) / Math.PI + 0.17 * Math.hypot(dx, dy) - 4 * time);
      // The remainder of a negative number is negative in JavaScript: -3 % 8 is -3, and adding 8
      // gives the valid index 5.
      frame.set(left + x, top + y, C.cycle[((turn % 8) + 8) % 8]!);
    }
  }
}

/** Bulbs round the screen, reels, and somebody's eyes in a chair that is empty. */
function drawTrifles(frame: Buf, pen: Pen, time: number): void {
  const step = Math.floor(time * 5);
  // One bulb in three is lit. As step grows by 1 the lit one is the neighbour with the lower
  // number, so the light runs left along the rows and up the sides.
  const bulb = (x: number, y: number, at: number) => frame.set(x, y, (at + step) % 3 ? C.gold[1] : C.lamp);
  for (let at = 0; at < 18; at++) {
    bulb(98 + at * 6, 22, at);
    bulb(98 + at * 6, 83, at);
  }
  for (let at = 0; at < 10; at++) {
    bulb(96, 25 + at * 6, at);
    bulb(199, 25 + at * 6, at);
  }
  for (const x of [130, 168]) {
    for (let spoke = 0; spoke < 3; spoke++) {
      const angle = time * 2 + (spoke * Math.PI * 2) / 3;
      pen.dot(x - 0.5 + Math.cos(angle) * 6, 122.5 + Math.sin(angle) * 6, 2, 2, C.grey[0]);
    }
  }
  // The eyes show for 2.2 out of every 9 units of time and shut for the first 0.12 of each 0.9. At
  // time 10 they are shut, at 10.5 open.
  if (time % 9 < 2.2 && time % 0.9 > 0.12)
    for (const x of [280, 294]) pen.dot(x + Math.round(Math.sin(time)), 111, 2, 1, C.white);
}

/** What moves at the back: the screen, the camera's eye, the lamps. */
export function drawStudio(frame: Buf, { flags, time, speech }: Game): void {
  const pen = new Pen(frame);
  drawTrifles(frame, pen, time);
  // The order decides: a playing tape wins over a missing remote, and without either flag the
  // spiral turns.
  if (flags.playing) {
    rectFill(frame, screen.x, screen.y, screen.w, screen.h, C.sky[2]);
    // The mouth opens in every other eighth of a time unit, and only while a line by 'tvb' is
    // among the current speech.
    const isTalking = speech.some(({ who }) => who === 'tvb') && Math.floor(time * 8) % 2 === 1;
    flinderHead(new Pen(frame, 148, 56, 2.1), 0, 0, { talk: isTalking });
    // Every third row, drawn after the head so that the lines cross the face as well.
    for (let y = screen.y; y < screen.y + screen.h; y += 3) rectFill(frame, screen.x, y, screen.w, 1, C.sky[1]);
  } else if (flags.remoteGone) {
    // The third number of the hash changes 20 times per time unit. Between changes the snow stands
    // still, however many frames are drawn.
    for (let y = 0; y < screen.h; y++)
      for (let x = 0; x < screen.w; x++)
        frame.set(screen.x + x, screen.y + y, C.grey[hash(x, y, Math.floor(time * 20)) > 0.5 ? 4 : 1]!);
  } else spiral(frame, time);
  // The cloth hides the lens completely, so the pulsing eye is drawn only without it.
  if (flags.cameraOff) {
    pen.part(pen.poly([32, 66, 80, 66, 74, 100, 38, 100]), C.oak, { b: 3 });
    for (let x = 36; x < 78; x += 5) line(frame, x, 68, x + (x > 56 ? -3 : 3), 98, C.oak[1]);
  } else pen.part(pen.ell(73, 86, 3, 5), C.cycle, { b: Math.floor(time * 6) % 8, sh: 0, hi: 0, ol: 0 });
}

/** The cage round the partner, with the door that somebody has painted on it. */
export function studioSprites({ flags }: Game): Drawable[] {
  const cage: Drawable = {
    y: 141,
    // The pen carries the camera's shift in its origin, but line() writes straight to the frame;
    // that is why camX is subtracted by hand for the bars.
    draw(frame, camX) {
      const pen = new Pen(frame, -camX, 0);
      pen.part(pen.ell(224, 136, 22, 5), C.gold, { b: 2 });
      if (flags.cageOpen) {
        pen.part(pen.rect(212, 96, 22, 38), C.sky, { b: 4, sh: 0, hi: 0, ol: C.blue[1] });
        pen.part(pen.poly([212, 96, 200, 102, 200, 140, 212, 134]), C.blue, { b: 3, sh: 0, hi: 0 });
      }
      for (let bar = -3; bar <= 3; bar++) {
        // Open, the cage lacks the bars at 218, 224 and 230; those at 212 and 236 stay as posts of
        // the doorway.
        if (flags.cageOpen && Math.abs(bar) < 2) continue;
        // Bars begin at row 92 in the middle and at 98 on the outside, where the dome's curve
        // ends.
        line(frame, 224 + bar * 6 - camX, 92 + Math.abs(bar) * 2, 224 + bar * 6 - camX, 136, C.gold[3]);
      }
      pen.curve('M204 98 Q206 80 224 79 Q242 80 244 98', C.gold[4]);
      pen.part(pen.ell(224, 77, 2.6, 2.6), C.gold, { b: 4 });
    },
  };
  // Closed, the cage is there only while plimbAway is set; once cageOpen is set it stays, whatever
  // the other flag says.
  return flags.plimbAway || flags.cageOpen ? [cage] : [];
}
