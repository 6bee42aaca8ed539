/*
 * Paints whole-screen pictures, one painter for each scene of the story that leaves the ordinary
 * view. A painter subtracts t0 from the game's clock, so its animation starts at t = 0 when the
 * shot does, and everything that moves is worked out afresh from t with nothing kept between
 * frames. Order is what gives depth: a backdrop is blitted first, then the moving parts go on from
 * far to near. The backdrops are made through still, whose painters get a buffer and no clock, so
 * nothing in them can move. The table at the end finds a painter by its name.
 */
import { flat } from '../../kit/cast/figure.ts';
import { quennaHead } from '../../kit/cast/heads.ts';
import { scanLines, tvFrame } from '../../kit/cast/television.ts';
import { type Buf, still } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, grad, hash, line, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { sedan } from '../../kit/places/scenery.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { queenHead } from './people.ts';
import { BOW, beam, earth, moonGround, plimbEars, space } from './props.ts';

/**
 * Several painters below blit this same sky, so a change here shows in the title, the flight, the
 * beam, the waking, the bonnet and the lift.
 */
const sky = still((buf) => space(buf, 7, 130));
const ground = still((buf) => moonGround(buf, 5, 140));

/** The two on the Moon, and the Earth that begins to smile. */
const titlecard6: CloseupPainter = (frame, game, { t0, lines }) => {
  const t = game.time - t0;
  // A line that is left out falls back to its default, but lines itself has to be there, since
  // taking undefined apart throws.
  const [first = 'CASEWORKS', second = '', third = ''] = lines as readonly string[];
  blit(frame, sky(), 0, 0);
  const isCalm = t > 2.6;
  // The step k goes round 0 to 7, six steps to each unit of t: at t = 1.5 it is 9 % 8 = 1. The
  // ground is blitted afterwards, so it lies in front of the Earth.
  earth(new Pen(frame), 262, 118, 30, { greenmere: isCalm, ring: isCalm, k: Math.floor(t * 6) % 8 });
  blit(frame, ground(), 0, 0);
  game.art.spr(frame, 'drovik', { dir: 's', blink: t % 3.4 < 0.15 }, 1.5, 148, 198);
  // He hops three pixels: at t = 0.4 the product is 1, which is odd, and he stands at 195; at 0.8
  // it is 2 and he is back at 198.
  game.art.spr(frame, 'plimb', { dir: 's', act: 'grin' }, 1.5, 84, 198 - (Math.floor(2.5 * t) % 2 ? 3 : 0));
  bigText(frame, first, 160, 8, 4, C.orange[3], C.yellow[4], 2);
  if (t > 1) bigText(frame, second, 160, 46, 2, C.sky[3], C.sky[4], 1);
  if (t > 1.8) bigText(frame, third, 160, 66, 2, C.pink[3], C.pink[4], 1);
};

/** A news anchor behind his desk; nothing can surprise him. */
export function anchor(frame: Buf, t: number): void {
  const pen = new Pen(frame);
  // The man is written in coordinates around 96, 112, the point given to scaled, while the desk
  // below uses the plain pen and keeps its size.
  const man = pen.scaled(96, 112, 1.6);
  man.part(man.path('M80 140 Q82 124 96 123 Q110 124 112 140 Z'), C.teal, { b: 2 });
  man.part(man.poly([94, 124, 98, 124, 97, 138, 95, 138]), C.grey, { b: 2, sh: 0 });
  man.part(man.ell(96, 111, 8, 9.6), C.skin, { b: 3 });
  man.part(man.path('M87 110 Q87 99 96 99 Q105 99 105 110 Q101 104 96 104 Q91 104 87 110 Z'), C.hair, { b: 2 });
  for (const x of [92.6, 99.4]) man.dot(x - 0.5, 110, 1, 2, C.pupil);
  // The mouth shuts for one step in three: closed at t = 0, open at 0.125 and 0.25, closed again
  // at 0.375. It goes by the clock and asks nothing about who is speaking.
  if (Math.floor(t * 8) % 3) man.part(man.ell(96, 116.6, 2.4, 1.4), C.red, flat(1));
  else man.line(93.6, 116.6, 98.4, 116.6, C.red[1]);
  // The desk comes last, so that it lies over the lower edge of his jacket.
  pen.part(pen.rect(52, 142, 184, 30), C.wood, { b: 2 });
}

/** The island: a rock, the sea, and a queen who holds the line. */
const island = still((buf) => {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 120), [C.blue[2], C.sky[3], C.sky[4], C.cream[4]], 0, 120, 0, 1);
  vgrad(buf, pen.rect(0, 104, 320, 96), C.teal, 104, 200, 0.8, 0.3);
  // The waves go in before the sand, so those that fall below the shoreline are painted over by
  // the beach.
  for (let wave = 0; wave < 60; wave++) {
    const [x, y] = [hash(wave, 1, 5) * 320, 108 + hash(wave, 2, 5) * 60];
    line(buf, x, y, x + 8 + hash(wave, 3, 5) * 10, y, C.teal[4]);
  }
  pen.part(pen.path('M0 160 Q90 130 190 152 Q260 160 320 150 L320 200 L0 200 Z'), C.sand, { b: 3, sh: 0 });
  pen.part(pen.path('M216 156 Q210 100 238 78 Q262 62 278 92 Q296 120 290 156 Z'), C.stone, { b: 3, sh: 2 });
  for (const [x, y] of [
    [240, 104],
    [264, 104],
  ] as const)
    pen.curve(`M${x - 5} ${y} Q${x} ${y + 3} ${x + 5} ${y}`, C.stone[0]);
  pen.line(244, 126, 262, 126, C.stone[0]); // It keeps a straight face.
  pen.part(pen.cap(40, 156, 50, 66, 4, 3), C.wood, { b: 2 });
  // Each pair is the way from the top of the trunk, 50, 66, to the tip of a leaf. The outward
  // curve bends higher than the one that comes back, which gives the leaf its width. For -34, -2
  // the tip is at 16, 64, with control points at 29.6, 56 going out and 33, 69.2 coming home.
  for (const [dx, dy] of [
    [-34, -2],
    [-20, -18],
    [6, -22],
    [30, -10],
    [32, 8],
    [-30, 14],
  ] as const)
    pen.part(
      pen.path(`M50 66 Q${50 + dx * 0.6} ${58 + dy} ${50 + dx} ${66 + dy} Q${50 + dx * 0.5} ${70 + dy * 0.4} 50 66 Z`),
      C.green,
      { b: 2 },
    );
});

const queen: CloseupPainter = (frame, game, { t0, mood }) => {
  const t = game.time - t0;
  blit(frame, island(), 0, 0);
  // The mouth moves while game.speech holds something of quenna's, and opens on even eighths: open
  // at t = 0, shut at 0.125, open at 0.25. When she has nothing to say it stays shut.
  const isTalking = game.speech.some(({ who }) => who === 'quenna') && Math.floor(t * 8) % 2 === 0;
  const pen = new Pen(frame);
  // From here the numbers are counted from 136, 102 and drawn 3.6 times as large, so a shake of
  // 0.3 is about one pixel on the screen.
  const own = pen.moved(136, 102).scaled(0, 0, 3.6);
  // The head and the brows both take this value and must go on doing so, or the brows would slide
  // about on a trembling face.
  const shake = mood === 'angry' ? Math.sin(t * 40) * 0.3 : 0;
  own.part(own.path('M-13 34 Q-14 14 -6 11 L6 11 Q14 14 13 34 Z'), C.red, { b: 2 });
  for (let at = -3; at <= 3; at++)
    own.part(own.ell(at * 2.8, 11.4 + Math.abs(at) * 0.6, 2.1, 1.9), C.plimbw, { b: 4, sh: 0, ol: C.plimbw[1] });
  own.part(own.cap(0, 7, 0, 12, 3), C.dskin, { b: 1 });
  own.part(own.ell(0, 11.4, 8, 1.9), C.plimbw, { b: 4, sh: 0, ol: C.plimbw[1] });
  queenHead(own, shake, 0, { talk: isTalking, blink: t % 3.2 < 0.14 });
  // The mood is painted after queenHead, since brows and cheeks have to lie on the face. Any other
  // mood adds nothing.
  if (mood === 'angry') {
    for (const s of [-1, 1]) {
      own.part(own.cap(s * 6.4 + shake, -7, s * 1.8 + shake, -4.6, 0.7), C.night, flat(0));
      // A kettle would be the same.
      for (let puff = 0; puff < 3; puff++) {
        // The three puffs are two apart in a cycle of six, so at t = 0 they stand at 0, 2 and 4
        // and one starts anew as another fades out. At 4 a puff is 17.4 from the middle, 7.8 up
        // and 2.6 wide in radius.
        const away = (t * 5 + puff * 2) % 6;
        own.part(own.ell(s * (11 + away * 1.6), -3 - away * 1.2, 1 + away * 0.4, 0.8 + away * 0.34), C.grey, {
          b: 5,
          sh: 0,
          ol: C.grey[3],
        });
      }
    }
    for (const s of [-1, 1]) own.part(own.ell(s * 5.4, 2.6, 1.8, 1.1), C.red, flat(3));
  } else if (mood === 'smile') for (const s of [-1, 1]) own.part(own.ell(s * 5.4, 2.8, 1.8, 1.2), C.pink, flat(3));
  // The handle and its two ends are painted after the mood, so they stay in front of cheeks and
  // steam.
  own.part(own.cap(8.4, -3, 8.8, 6, 1.7), C.cream, { b: 4 });
  own.part(own.ell(8.2, -4, 2.6, 2), C.cream, { b: 3 });
  own.part(own.ell(8.6, 7, 2.6, 2), C.cream, { b: 3 });
};

/** Five lines on a cupboard, and each has cost somebody a call. */
const RULES = [
  '1. Говорим «мы». С нами тоже «мы».',
  '2. О размерах величия молчим.',
  '3. Политики отменены.',
  '4. Ищем стену. Не половину.',
  '5. Свидания по четвергам.',
];
const sheet = still((frame) => {
  const pen = new Pen(frame);
  rectFill(frame, 0, 0, 320, 200, C.wood[1]);
  // One grain line for five rows of pixels. The right end is moved by at most two pixels, and the
  // shade is one step to either side of the background, or the line would vanish in it.
  for (let y = 0; y < 200; y += 5) line(frame, 0, y, 319, y + Math.sin(y) * 2, C.wood[hash(y, 1, 2) > 0.5 ? 2 : 0]!);
  pen.part(pen.poly([28, 14, 292, 10, 296, 164, 24, 168]), C.cream, { b: 4, sh: 1 });
  for (const x of [36, 284]) pen.part(pen.ell(x, 20, 3, 3), C.gold, { b: 3 });
  bigText(frame, 'МЫ', 160, 20, 2, C.red[2], C.red[3], 1);
  font.drawCentered(frame, 'правила разговора с нами', 160, 48, C.plum[1], 0);
  // The lines start at 66, 83, 100, 117 and 134. A seventh would start at 168, where the paper
  // ends, so a longer list needs a smaller step.
  for (const [at, text] of RULES.entries()) font.draw(frame, text, 42, 66 + at * 17, C.night[0], 0);
  quennaHead(pen.scaled(272, 146, 0.9), 272, 146, { blink: true });
});
const rules: CloseupPainter = (frame) => blit(frame, sheet(), 0, 0);

/** The road is up, or down. */
const flight: CloseupPainter = (frame, game, { t0, up }) => {
  const t = game.time - t0;
  blit(frame, sky(), 0, 0);
  const pen = new Pen(frame);
  const k = Math.min(1, t / 6);
  // One number drives both globes: 1 means that the Earth is near, 0 that the Moon is. Going up it
  // falls from 1 to 0 in six units of t and then stays. Halfway the Earth has a radius of 47 and
  // the Moon 25.
  const far = up ? 1 - k : k;
  // The smile lasts from flags.beam until flags.boiled. Boolean makes a plain false of a flag that
  // was not set.
  earth(pen, 50, 172, 30 + far * 34, {
    greenmere: Boolean(game.flags.beam && !game.flags.boiled),
    ring: Boolean(game.flags.beam && !game.flags.boiled),
    k: Math.floor(t * 6) % 8,
  });
  const moon = 14 + (1 - far) * 22;
  pen.part(pen.ell(272, 38, moon, moon), C.grey, { b: 4 });
  // The craters are fractions of the Moon's radius, so they keep their places while it grows: -0.3
  // is 10.8 pixels at a radius of 36.
  for (const [dx, dy, r] of [
    [-0.3, -0.2, 0.24],
    [0.3, 0.3, 0.18],
    [0.1, -0.5, 0.12],
    [-0.4, 0.4, 0.14],
  ] as const)
    pen.part(pen.ell(272 + dx * moon, 38 + dy * moon, r * moon, r * moon), C.grey, flat(3));
  // Both journeys use the same slope, between 92, 122 and 182, 68; down is simply up walked
  // backwards. The sine lets the car bob by two pixels.
  const way = up ? k : 1 - k;
  const [x, y] = [92 + way * 90, 122 - way * 54 + Math.sin(t * 5) * 2];
  // Exhaust in rings, as nobody has ever explained.
  for (let puff = 0; puff < 6; puff++) {
    // Six puffs stand one apart in a cycle of six, so they fill it evenly. Change the count or the
    // remainder alone and the trail gets gaps or doubles.
    const age = (t * 3 + puff) % 6;
    // The trail starts 52 pixels from the car and grows away from where it is going: to the left
    // and down on the way up, to the right and up on the way back.
    const dx = up ? 52 + age * 10 : -52 - age * 10;
    pen.part(
      pen.ell(x - dx, y + (up ? 1 : -1) * age * 6 + 14, 2 + age, 1.6 + age * 0.7),
      C.grey,
      flat(age > 3 ? 2 : 4),
    );
  }
  // A negative width scale turns the car round. It then stretches to the left of its origin, so
  // the origin moves from 40 before x to 40 after it and the car stays in the same place.
  const car = new Pen(frame, x + (up ? 40 : -40), y - 12, up ? -0.78 : 0.78, 0.78);
  sedan(car, 0, 0, C.teal);
  if (up) game.art.spr(frame, 'plimb', { act: 'head', talk: Math.floor(t * 6) % 3 === 0 }, 0.62, x - 4, y - 6);
  else plimbEars(pen, x + 4, y - 8, 0.8); // He does not want to see how it ends.
};

/** What goes through the crystal reaches everybody. */
const beamcast: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  blit(frame, sky(), 0, 0);
  const isThere = t > 1.3;
  const pen = new Pen(frame);
  earth(pen, 214, 92, 52, { greenmere: isThere, ring: isThere, k: Math.floor(t * 8) % 8 });
  // The beam reaches its end, 172, 106, at t = 1.2, and the Earth changes at 1.3, just after. That
  // end is inside the Earth's radius of 52, and the beam is painted later, so it touches the disc
  // instead of stopping short.
  const k = Math.min(1, t / 1.2);
  beam(frame, 26, 150, 26 + 146 * k, 150 - 44 * k, t, 9);
  pen.part(pen.ell(0, 196, 64, 56), C.grey, { b: 4 });
  for (const [x, y, r] of [
    [18, 168, 6],
    [36, 184, 8],
    [8, 190, 5],
  ] as const)
    pen.part(pen.ell(x, y, r, r * 0.7), C.grey, flat(3));
  // The crystal goes on last and hides the root of the beam, which begins at 26, 150.
  pen.part(pen.ell(26, 148, 9, 7), C.sky, { b: 4 });
};

/** She yawns, looks for her slippers, and begins to quarrel. */
const waking: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  blit(frame, sky(), 0, 0);
  const pen = new Pen(frame);
  const isUp = t > 1.6;
  // The steps run from 7 down to 0 here, against the direction in the other pictures.
  earth(pen, 160, 92, 60, { greenmere: !isUp, ring: !isUp, k: 7 - (Math.floor(t * 8) % 8) });
  // Until t = 1.6 the Earth is the whole picture; the face and the shouting come below this
  // return.
  if (!isUp) return;
  for (const s of [-1, 1]) {
    pen.part(pen.ell(160 + s * 24, 82, 9, 10), C.grey, { b: 5, sh: 0 });
    // The swing is not multiplied by s, so both pupils look the same way. At four pixels to a side
    // they stay within the eye, which is nine wide from its middle.
    pen.part(pen.ell(160 + s * 24 + Math.sin(t * 2) * 4, 83, 3, 4), C.grey, flat(0));
    pen.line(160 + s * 34, 66, 160 + s * 15, 71, C.black);
    pen.line(160 + s * 34, 67, 160 + s * 15, 72, C.black);
  }
  const open = Math.floor(t * 7) % 3;
  pen.part(pen.ell(160, 116, 13, 4 + open * 4), C.red, { b: 0, sh: 0 });
  // All that is said at once.
  for (let i = 0; i < 12; i++) {
    // Twelve steps of 0.53 come to 6.36, a little more than a full turn, so the ring closes
    // without a visible gap. Another number of words needs another step.
    const angle = i * 0.53 + t * 0.25;
    const r = 82 + Math.sin(t * 6 + i * 2) * 5;
    font.drawCentered(
      frame,
      ['!', '?', '!!', 'Эй', '?!'][i % 5]!,
      160 + Math.cos(angle) * r * 1.4,
      88 + Math.sin(angle) * r * 0.9,
      BOW[i % 7]![4]!,
    );
  }
};

/** Two on the bonnet of a car. */
const homesick: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  blit(frame, sky(), 0, 0);
  const pen = new Pen(frame);
  earth(pen, 212, 62, 34);
  if (Math.floor(t * 1.4) % 2) pen.dot(206, 56, 2, 2, C.ledR); // An answering machine.
  // Somebody is in a hurry, two months early.
  const sleigh = (t - 34) * 34;
  if (sleigh > 0 && sleigh < 420) {
    const [x, y] = [sleigh - 50, 64 - Math.sin(sleigh / 60) * 8];
    for (let deer = 0; deer < 4; deer++) {
      pen.part(pen.ell(x + 22 + deer * 11, y + Math.sin(t * 8 + deer) * 1.6, 4, 2), C.hair, { b: 2, sh: 0 });
      pen.line(x + 25 + deer * 11, y - 2, x + 27 + deer * 11, y - 6, C.hair[3]);
    }
    pen.part(pen.poly([x - 4, y - 4, x + 12, y - 1, x + 10, y + 4, x - 2, y + 4]), C.red, { b: 3, sh: 0 });
    pen.dot(x + 1, y - 8, 4, 4, C.red[3]);
    pen.dot(x + 1, y - 9, 4, 1, C.white);
    for (let spark = 0; spark < 9; spark++)
      pen.dot(x - 8 - spark * 5, y + Math.sin(spark * 2 + t * 5) * 4, 1, 1, C.lamp);
  }
  blit(frame, ground(), 0, 0);
  sedan(new Pen(frame, 62, 128, 1.2), 0, 0, C.teal);
  game.art.spr(frame, 'plimb', { dir: 'n' }, 1.1, 152, 146);
  game.art.spr(frame, 'drovik', { dir: 'n' }, 1.1, 200, 176);
};

const studio = still((buf) => {
  const pen = new Pen(buf);
  grad(buf, pen.rect(0, 0, 320, 200), C.blue, (_, y) => 0.2 + y / 300);
  for (let x = 40; x < 250; x += 12) rectFill(buf, x, 0, 1, 200, C.blue[1]);
  pen.part(pen.rect(146, 32, 90, 64), C.grey, { b: 4 });
  pen.rect(150, 36, 82, 56).each((x, y) => buf.set(x, y, C.sky[4]));
  // What is shown behind him: a street on which nothing happens.
  pen.part(pen.rect(150, 74, 82, 18), C.grey, flat(3));
  // The houses stand on y 74 and are measured upwards, so a height of 32 puts the roof at 42.
  // Above 38 they would leave the screen behind him.
  for (const [x, h, ramp] of [
    [154, 24, C.brick],
    [176, 32, C.rose],
    [200, 20, C.sand],
  ] as const)
    pen.part(pen.rect(x, 74 - h, 20, h), ramp, { b: 2, sh: 0 });
  pen.part(pen.ell(222, 46, 5, 5), C.yellow, { b: 4, sh: 0 });
  font.drawCentered(buf, 'НОВОСТИ 13', 96, 26, C.yellow[4]);
});
const news: CloseupPainter = (frame, game, { t0 }) => {
  blit(frame, studio(), 0, 0);
  anchor(frame, game.time - t0);
  // The lines go over the anchor as well as the studio, and the set's frame over both. In another
  // order he would sit in front of his own television.
  scanLines(frame);
  tvFrame(frame);
};

/** Seven floors, one for each colour; the lift is in a good mood. */
const rainbow: CloseupPainter = (frame, game, { t0, up }) => {
  const t = game.time - t0;
  blit(frame, sky(), 0, 0);
  const pen = new Pen(frame);
  const shift = (up ? 1 : -1) * t * 70;
  for (let y = 0; y < 200; y++) {
    const along = Math.floor((y - shift) / 40);
    // The remainder keeps its sign in JavaScript, and going up soon makes the band negative.
    // Adding 7 brings -1 to 6 where a bare remainder would find no colour.
    const ramp = BOW[((along % 7) + 7) % 7]!;
    for (let x = 96; x < 224; x++) {
      const round = Math.sin((Math.PI * (x - 96)) / 128);
      // The bow bends the edge between two shades by up to nine pixels at the middle, x 160. The
      // colour is chosen by row, so its own edge stays straight.
      const bow = Math.round(round * 9);
      const step = Math.floor(((((y - bow - shift) % 40) + 40) % 40) / 13);
      frame.set(x, y, ramp[round > 0.45 ? 2 + Math.min(1, step) : 1 + Math.min(1, step)]!);
    }
  }
  for (const x of [94, 224]) {
    line(frame, x, 0, x, 199, C.sky[4]);
    line(frame, x + 1, 0, x + 1, 199, C.sky[1]);
  }
  line(frame, 108, 0, 108, 199, C.white);
  const float = Math.sin(t * 3) * 3;
  game.art.spr(frame, 'drovik', { dir: 's', blink: t % 3 < 0.15 }, 1.3, 142, 158 + float);
  // He comes in the costume that the actor has on at the moment. He floats against the other one,
  // and twice as far.
  game.art.spr(
    frame,
    game.actor('plimb').costume,
    { dir: 's', act: 'grin', v: game.actor('plimb').v, anim: 0 },
    1.3,
    184,
    160 - float * 2,
  );
  // The white goes on after both of them, so their feet sink into it.
  pen.part(pen.ell(160, 170, 44, 7), C.plimbw, { b: 4 });
  pen.part(pen.ell(138, 166, 16, 6).or(pen.ell(182, 167, 18, 6)), C.plimbw, flat(4));
};

/**
 * The keys are the names by which a picture is asked for, so renaming a painter here renames the
 * scene. A name that is not listed gives undefined.
 */
export const closeups: Readonly<Record<string, CloseupPainter>> = {
  titlecard6,
  queen,
  rules,
  flight,
  beamcast,
  waking,
  homesick,
  news,
  rainbow,
};
