/*
 * Paints two dream rooms: the office in violet light with strange furniture, and the bare room
 * where two things have to change places. paintDream and paintDreamTest fill the still
 * backgrounds; drawDreamTelly, drawMirror and the sprites add what depends on the time, the hero
 * or what has been taken. All of them read the game's flags or state and change none of it.
 * Positions are plain numbers shared between a background and the drawing that goes over it, so
 * the mirror, the screen and the rugs have to be moved in both places.
 */
import { flinderHead } from '../../kit/cast/flinder.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C, PAL0 } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, light, line, shade, vgrad } from '../../kit/paint/tools.ts';
import { paintOffice } from '../../kit/places/office.ts';
import { office } from '../../kit/places/plans.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import type { DreamTest } from '../tests.ts';

/** A floor of squares that runs into the distance. */
function squares(buf: Buf, top: number, dark: number, bright: number): void {
  for (let y = top; y < 200; y++) {
    // Nearness of the row, from 0.1 at the top. The 6 keeps it above zero, as the next step
    // divides by it; a square is 3.4 pixels wide at the top row and 34 where depth reaches 1.
    const depth = (y - top + 6) / 60;
    for (let x = 0; x < 320; x++) {
      const across = Math.floor((x - 160) / (34 * depth) + 100);
      // The logarithm packs the rows of squares together far away and spreads them nearby. With
      // top at 132, the number runs from 91 at the horizon to 102 at the bottom of the screen.
      const away = Math.floor(7 * Math.log(depth + 0.2) + 100);
      buf.set(x, y, (across + away) % 2 ? dark : bright);
    }
  }
}

function clouds(buf: Buf, pen: Pen, seed: number): void {
  for (let cloud = 0; cloud < 7; cloud++) {
    const [x, y] = [hash(cloud, 1, seed) * 320, 8 + hash(cloud, 2, seed) * 60];
    // Five puffs 11 apart and 13 in radius overlap into one cloud; the middle one sits highest and
    // is the thickest.
    for (let puff = -2; puff <= 2; puff++)
      light(buf, pen.ell(x + puff * 11, y + Math.abs(puff) * 2, 13, 6 - Math.abs(puff)), 0.8);
  }
}

/** For each colour the one that comes nearest to it in a violet light. */
const violet = Uint8Array.from({ length: 256 }, (_, index) => {
  // Colour 0 marks an empty pixel, as in drawMirror, so it maps to itself, and the search below
  // starts at 1 so that no other colour becomes empty.
  if (index === 0) return 0;
  const [red, green, blue] = [0, 1, 2].map((part) => PAL0[index * 3 + part]!) as [number, number, number];
  const light = red * 0.3 + green * 0.55 + blue * 0.15;
  // The wanted red, green and blue lean on brightness and hardly on the old hue. A grey of 100
  // asks for 105, 50 and 134.
  const wanted = [light * 0.75 + red * 0.12 + 18, light * 0.42 + green * 0.08, light * 0.9 + blue * 0.1 + 34];
  let [best, least] = [index, Number.POSITIVE_INFINITY];
  for (let other = 1; other < 256; other++) {
    const off = wanted.reduce((sum, value, part) => sum + (value - PAL0[other * 3 + part]!) ** 2, 0);
    // Squared distance decides, and the strict comparison leaves a tie with the lower index. The
    // whole table is worked out once at load, so recolouring a pixel is a single lookup.
    if (off < least) [best, least] = [other, off];
  }
  return best;
});

/** The bureau, as it looks from within: the same room in another light, and somebody in every frame. */
export function paintDream(buf: Buf, { flags }: Game): void {
  const pen = new Pen(buf);
  paintOffice(buf, { hanger: false, phone: false, tape: true, night: true });
  // Recolours everything painted so far. What follows is painted afterwards and keeps its own
  // colours, so moving a piece above this loop would turn it violet.
  buf.px.forEach((colour, at) => {
    buf.px[at] = violet[colour]!;
  });
  // The place comes from the office plan, so the new picture covers the one paintOffice has just
  // drawn; 5 pixels are left on each side for its frame.
  const [px, py, pw, ph] = office.portrait.rect;
  pen.part(pen.rect(px + 5, py + 5, pw - 10, ph - 10), C.orange, { b: 3, sh: 0, hi: 0 });
  flinderHead(new Pen(buf, px + pw / 2, py + ph / 2 + 1, 0.85), 0, 0);
  // A switch nobody haunts.
  pen.part(pen.rect(57, 86, 8, 10), C.grey, { b: 5 });
  pen.part(pen.rect(60, 88, 2, 6), C.grey, { b: 1, sh: 0, hi: 0, ol: 0 });
  // The sign on its one nail.
  line(buf, 104, 14, 84, 20, C.grey[4]);
  line(buf, 104, 14, 124, 20, C.grey[4]);
  pen.part(pen.ell(104, 13, 2, 2), C.gold, { b: 4 });
  pen.part(pen.rect(78, 20, 52, 14), C.oak, { b: 3, sh: 1 });
  font.drawCentered(buf, 'ВЕРХ', 104, 23, C.cream[4], 0);
  // A television that has grown legs and would like to leave.
  shade(buf, pen.ell(190, 132, 30, 5), 1);
  for (const x of [176, 204]) pen.part(pen.cap(x, 88, x + (x > 190 ? 6 : -6), 130, 2, 3), C.wood, { b: 1 });
  pen.part(pen.rect(170, 57, 40, 34), C.wood, { b: 2, sh: 2, hi: 1 });
  pen.part(pen.rect(175, 62, 30, 22), C.night, { b: 0, sh: 0, hi: 0 });
  // The wardrobe, leaning to listen.
  pen.part(pen.poly([222, 48, 268, 44, 272, 130, 224, 130]), C.oak, { b: 1, sh: 2, hi: 1 });
  // Open, the wardrobe shows a dark inside and a door swung out to the right; shut, it gets a
  // middle seam, two knobs and four panels.
  if (flags.dCloset) {
    pen.part(pen.poly([228, 54, 262, 51, 264, 126, 229, 126]), C.night, { b: 0, sh: 0, hi: 0 });
    pen.part(pen.poly([268, 44, 284, 52, 286, 138, 272, 130]), C.oak, { b: 2 });
  } else {
    line(buf, 246, 48, 248, 128, C.black);
    for (const x of [243, 251]) pen.part(pen.ell(x, 90, 1.8, 1.8), C.gold, { b: 4 });
    for (const y of [58, 96]) {
      pen.part(pen.poly([228, y, 242, y - 1, 243, y + 28, 229, y + 28]), C.oak, { b: 2, ol: C.oak[0] });
      pen.part(pen.poly([251, y - 1, 264, y - 2, 266, y + 28, 253, y + 28]), C.oak, { b: 2, ol: C.oak[0] });
    }
  }
  // The window, and who looks in.
  pen.part(pen.rect(276, 32, 38, 42), C.stone, { b: 3 });
  pen.part(pen.rect(279, 35, 32, 36), C.orange, { b: 3, sh: 0, hi: 0 });
  flinderHead(new Pen(buf, 295, 57, 1.5), 0, 0);
  // The glazing bar goes over the head, which puts the face outside the glass.
  line(buf, 295, 35, 295, 70, C.stone[1]);
  // An armchair with a past.
  shade(buf, pen.ell(36, 148, 28, 5), 1);
  pen.part(pen.path('M18 134 L20 104 Q34 94 50 106 L52 134 Z'), C.rose, { b: 2, sh: 2 });
  pen.part(pen.rect(22, 130, 28, 12), C.rose, { b: 3 });
  pen.part(pen.cap(18, 128, 18, 146, 4, 4), C.rose, { b: 2 });
  pen.part(pen.cap(52, 128, 52, 146, 4, 4), C.rose, { b: 2 });
  for (const x of [31, 41]) pen.part(pen.ell(x, 113, 1.6, 1.6), C.night, { b: 0, sh: 0, hi: 0, ol: 0 });
  // Darkens towards the edges and comes last so that it covers the furniture too. The strength is
  // -0.96 in the middle and about 1.25 in the top left corner.
  shade(buf, pen.rect(0, 0, 320, 200), 0, (x, y) => (((x - 160) / 180) ** 2 + ((y - 100) / 130) ** 2 - 0.6) * 1.6);
}

/** Tapes that nobody has to rewind float past. */
function drift(pen: Pen, time: number): void {
  for (let tape = 0; tape < 5; tape++) {
    // Each tape has its own speed, 4 to 12 pixels per unit of time. The wrap at 360, less 20, lets
    // a tape leave on the right and come back on the left while it is out of sight. No camera
    // offset is taken off, so tapes drift across the view and not the room.
    const x = ((hash(tape, 1, 9) * 400 + time * (4 + tape * 2)) % 360) - 20;
    const y = 20 + hash(tape, 2, 9) * 90 + Math.sin(time * 0.7 + tape) * 5;
    pen.part(pen.rect(x, y, 12, 7), C.night, { b: 1, hi: 1, sh: 0 });
    pen.part(pen.rect(x + 2, y + 1, 8, 3), C.red, { b: 3, sh: 0, hi: 0, ol: 0 });
  }
}

/** The screen with its rabbit's ears, and the pump while nobody has it. */
export function drawDreamTelly(frame: Buf, game: Game, camX: number): void {
  const { flags, time, speech } = game;
  const pen = new Pen(frame);
  drift(pen, time);
  // Without the aerial the screen shows noise: the time step is part of the hash, so each pixel
  // draws one of two greys afresh 20 times per unit of time. The loops cover the same 28 by 20
  // pixels as the picture in the other branch.
  if (flags.antennaTaken) {
    for (let y = 63; y < 83; y++)
      for (let x = 176; x < 204; x++) frame.set(x - camX, y, C.grey[hash(x, y, Math.floor(time * 20)) > 0.5 ? 4 : 1]!);
  } else {
    const screen = pen.rect(176 - camX, 63, 28, 20);
    screen.each((x, y) => frame.set(x, y, C.sky[1]));
    // The mouth flips 8 times per unit of time, and just while a line by 'tvb' is among the
    // current speech.
    const isTalking = speech.some(({ who }) => who === 'tvb') && Math.floor(time * 8) % 2 === 1;
    flinderHead(new Pen(frame, 190 - camX, 76, 0.62), 0, 0, { talk: isTalking });
    line(frame, 190 - camX, 57, 178 - camX, 38, C.grey[5]);
    line(frame, 190 - camX, 57, 202 - camX, 38, C.grey[5]);
    pen.part(pen.ell(178 - camX, 37, 2, 2), C.red, { b: 4 });
    pen.part(pen.ell(202 - camX, 37, 2, 2), C.red, { b: 4 });
  }
  // The pump disappears once it is carried, and also when `dr.cheese` is set, even if the player
  // no longer has it. `dr` itself may not exist yet.
  const isThere = !game.has('pump') && !(flags.dr as { cheese?: number } | undefined)?.cheese;
  if (!isThere) return;
  pen.part(pen.rect(292 - camX, 126, 6, 22), C.red, { b: 3 });
  pen.part(pen.rect(287 - camX, 121, 16, 4), C.grey, { b: 3 });
  pen.part(pen.rect(288 - camX, 148, 14, 4), C.grey, { b: 2 });
}

/** A moon under a hat, like everything that the detective thinks of. */
function moon(pen: Pen): void {
  pen.part(pen.ell(222, 42, 19, 19), C.cream, { b: 4, hi: 0, ol: C.teal[1] });
  for (const [x, y, r] of [
    [230, 50, 4],
    [214, 52, 2.5],
    [232, 38, 2],
  ] as const)
    pen.part(pen.ell(x, y, r, r), C.cream, { b: 2, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.path('M208 27 L212 8 Q222 4 233 9 L237 27 Z'), C.suit, { b: 2, ol: C.teal[0] });
  pen.part(pen.ell(222, 27, 25, 4), C.suit, { b: 3, ol: C.teal[0] });
  pen.part(pen.rect(209, 21, 27, 4), C.navy, { b: 1, sh: 0, hi: 0, ol: 0 });
}

/** A bare room in a bare mind. */
export function paintDreamTest(buf: Buf): void {
  const pen = new Pen(buf);
  vgrad(
    buf,
    pen.rect(0, 0, 320, 134),
    [C.teal[0], C.teal[1], C.teal[2], C.mint[2], C.mint[3], C.mint[4]],
    0,
    134,
    0,
    0.9,
  );
  clouds(buf, pen, 8);
  moon(pen);
  // The sky is painted down to 134 and the floor starts at 132, so no gap can show at the horizon.
  squares(buf, 132, C.teal[1], C.mint[2]);
  // Stairs to a thought that never came.
  for (let step = 0; step < 7; step++) {
    // Seven steps climb from (82, 118) to (154, 64), each with a light top and a darker front that
    // share an edge.
    const [x, y] = [82 + step * 12, 118 - step * 9];
    pen.part(pen.poly([x, y, x + 16, y - 2, x + 20, y + 3, x + 4, y + 5]), C.mint, { b: 4, sh: 0, ol: C.teal[0] });
    pen.part(pen.poly([x + 4, y + 5, x + 20, y + 3, x + 20, y + 7, x + 4, y + 9]), C.teal, {
      b: 2,
      sh: 0,
      hi: 0,
      ol: C.teal[0],
    });
  }
  shade(buf, pen.ell(290, 141, 26, 4), 1);
  pen.part(pen.rect(270, 64, 36, 76), C.cream, { b: 3, sh: 1 });
  pen.part(pen.rect(274, 68, 28, 72), C.red, { b: 2, sh: 1 });
  pen.part(pen.ell(279, 106, 2, 2), C.gold, { b: 4 });
  // Frame and glass have the same centre as the ellipse in drawMirror, whose radii of 14 and 25
  // stay one pixel inside the glass.
  pen.part(pen.ell(48, 86, 19, 30), C.gold, { b: 3 });
  pen.part(pen.ell(48, 86, 15, 26), C.sky, { b: 3, sh: 1, hi: 2 });
  // The two rugs lie where dreamTestSprites puts the lying and the standing thing.
  pen.part(pen.ell(224, 160, 34, 7), C.rose, { b: 2, sh: 1 });
  pen.part(pen.ell(147, 152, 26, 6), C.navy, { b: 2, sh: 1 });
}

/**
 * The origin is at its foot, so the pen is placed on the floor where the cheese should rest.
 */
const cheese = (pen: Pen) => {
  pen.part(pen.ell(0, -14, 18, 14), C.cheese, { b: 3 });
  pen.part(pen.ell(0, -22, 14, 6), C.cheese, { b: 4, sh: 0 });
};

/** Who stands and what lies, as the detective has arranged them. */
export function dreamTestSprites({ flags, art }: Game): Drawable[] {
  const { who, box } = flags.dt as DreamTest;
  // An empty name means the cheese, in both lists. At the start 0 and 0 give vottle standing and
  // the cheese lying; 2 and 2 are the exchange.
  const stands = ['vottle', 'quenna', '', 'plimb'][who]!;
  const lies = ['', 'hat', 'vottle', 'quenna'][box]!;
  return [
    {
      y: 153,
      draw(frame) {
        if (stands) art.spr(frame, stands, { dir: 's' }, 1, 147, 152);
        else cheese(new Pen(frame, 147, 152, 1, 1.5));
      },
    },
    {
      y: 161,
      draw(frame) {
        const pen = new Pen(frame, 224, 160);
        if (lies === '') cheese(pen);
        else if (lies === 'hat') {
          pen.part(pen.rect(-10, -16, 20, 12), C.navy, { b: 2 });
          pen.part(pen.ell(0, -4, 18, 4), C.navy, { b: 3 });
        } else {
          const { buf } = art.sprite(lies, { dir: 's' });
          // A quarter turn to the left: width and height change places, the top row becomes the
          // left column, and so a standing figure lies with its head to the left.
          const flat = new Buf(buf.h, buf.w);
          for (let y = 0; y < buf.h; y++) for (let x = 0; x < buf.w; x++) flat.set(y, buf.w - 1 - x, buf.get(x, y));
          // Centred on the rug, with the lower edge at 162 whatever the size of the sprite.
          blit(frame, flat, 224 - flat.w / 2, 162 - flat.h);
        }
      },
    },
  ];
}

/** The mirror answers a little late. */
export function drawMirror(frame: Buf, { art, hero, time }: Game): void {
  const glass = new Pen(frame).ell(48, 86, 14, 25);
  // The reflection is drawn apart and copied through the glass pixel by pixel, so nothing of the
  // figure spills over the frame.
  const late = new Buf(320, 200);
  // The image moves a quarter as far as the hero: at x = 60 it is centred on 48, at 100 it stands
  // at 58, with a sway of 2 either way.
  const x = 48 + (hero.x - 60) * 0.25 + Math.sin(time * 1.3) * 2;
  art.spr(late, 'drovik', { dir: 's', blink: time % 5 < 0.6 }, 0.6, x, 114);
  glass.each((px, py) => {
    const colour = late.get(px, py);
    // Empty pixels are skipped, which leaves the painted glass visible round the figure.
    if (colour) frame.set(px, py, colour);
  });
}
