/*
 * Paints the close-up of a television at one moment: the programme first, then the scan lines,
 * then the cabinet, which covers everything but the rounded screen. `tv` picks a painter by the
 * record's `prog` and hands it the seconds since `t0`; mouths, blinks and hops are all worked out
 * from that time. Parts that come back unchanged are shared through `stills`, while the spiral and
 * the sitcom's actor are drawn anew at each call. The coordinates are laid out for a frame of 320
 * by 200.
 */
import { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { blit, grad, light, rectFill, scaleBuf, shade, vgrad } from '../paint/tools.ts';
import type { CloseupPainter } from '../records.ts';
import type { Game } from '../stage/game.ts';
import { flat } from './figure.ts';
import { flinderHead, portrait, quennaHead } from './heads.ts';

/** The picture's part of the screen, the end not included. */
export const SCREEN = { x0: 40, y0: 18, x1: 248, y1: 170 } as const;

/** Pictures that take long to paint, or return every other moment, by name. */
const stills = new Map<string, Buf>();

/**
 * Paints once for each key and afterwards only copies the kept buffer. The key must therefore name
 * whatever changes the picture: a pose left out of it would freeze as it was first painted.
 * Nothing is ever removed, so a key may take only a few values; with the time in it, the map would
 * grow at every call.
 */
function still(frame: Buf, key: string, paint: (buf: Buf) => void): void {
  let kept = stills.get(key);
  if (!kept) {
    kept = new Buf(320, 200);
    paint(kept);
    stills.set(key, kept);
  }
  blit(frame, kept, 0, 0);
}

/** The bureau's television from near; its screen is a hole. */
function cabinet(buf: Buf): void {
  const pen = new Pen(buf);
  const { x0, y0, x1, y1 } = SCREEN;
  const hole = pen.path(
    `M${x0} ${y0 + 10} Q${x0} ${y0} ${x0 + 12} ${y0} L${x1 - 12} ${y0} Q${x1} ${y0} ${x1} ${y0 + 10} L${x1} ${y1 - 10} Q${x1} ${y1} ${x1 - 12} ${y1} L${x0 + 12} ${y1} Q${x0} ${y1} ${x0} ${y1 - 10} Z`,
  );
  const wood = pen.rect(0, 0, 320, 200);
  wood.each((x, y) => {
    const vein = Math.sin(y / 3.1 + Math.sin(x / 31) * 2.2) + Math.sin(y / 1.3 + x / 90) * 0.4;
    // The two waves add up to something between −1.4 and 1.4. Only crests above 0.9 and troughs
    // below −0.9 leave the middle tone, which keeps the veins thin.
    buf.set(x, y, C.wood[vein > 0.9 ? 3 : vein < -0.9 ? 1 : 2]!);
  });
  pen.part(pen.rect(24, 6, 240, 178), C.grey, { b: 1, sh: 0, hi: 1 });
  pen.part(pen.rect(30, 11, 228, 166), C.grey, { b: 2, sh: 1, hi: 0 });
  // Two knobs, one of which is for looks.
  for (const [y, turn] of [
    [34, 0.6],
    [74, 2.2],
  ] as const) {
    pen.part(pen.ell(292, y, 15, 15), C.grey, { b: 1 });
    pen.part(pen.ell(292, y, 11, 11), C.cream, { b: 3 });
    pen.line(292, y, 292 + Math.cos(turn) * 9, y + Math.sin(turn) * 9, C.grey[0]);
  }
  for (let y = 106; y < 166; y += 5) pen.part(pen.rect(274, y, 36, 2), C.wood, { ...flat(0), ol: 0 });
  pen.part(pen.ell(292, 180, 4, 4), C.red, { b: 3 });
  textPlate(buf, pen);
  // The grey casing was laid right across the screen, so the hole can only be cut after it.
  // Copying the cabinet has to pass over these zeros, or it would hide the programme.
  hole.each((x, y) => buf.set(x, y, 0));
  // The point 144, 94 is the middle of `SCREEN`. The amount grows with the distance from it: −1.2
  // in the middle, 0 where the squares add up to 0.75, about 1.2 in the lower right corner.
  shade(buf, wood, 0, (x, y) => (((x - 144) / 190) ** 2 + ((y - 94) / 130) ** 2 - 0.75) * 1.6);
}

function textPlate(buf: Buf, pen: Pen): void {
  pen.part(pen.rect(118, 186, 52, 11), C.gold, { b: 2 });
  font.drawCentered(buf, 'ЛУЧ-5', 144, 188, C.wood[0], 0);
}

export const tvFrame = (frame: Buf): void => still(frame, 'cabinet', cabinet);

/** Every third line is a little darker, and the glass shines at one corner. */
export function scanLines(frame: Buf): void {
  const { x0, y0, x1, y1 } = SCREEN;
  const pen = new Pen(frame);
  // This changes the frame in place, so it belongs on a freshly painted picture: a second pass
  // would darken the same 51 rows again.
  for (let y = y0; y < y1; y += 3) shade(frame, pen.rect(x0, y, x1 - x0, 1), 1);
  light(
    frame,
    pen.path(
      `M${x0 + 8} ${y0 + 34} Q${x0 + 8} ${y0 + 8} ${x0 + 44} ${y0 + 7} Q${x0 + 16} ${y0 + 12} ${x0 + 8} ${y0 + 34} Z`,
    ),
    1,
  );
}

/** The mouth of somebody who never stops, open in two of every three eighths of a second. */
const chatters = (t: number) => Math.floor(t * 8) % 3 !== 0;

/** So far a colour reaches: three arms take two whole rounds of the eight colours, and close without a seam. */
const band = (6 * Math.PI) / 16;

/** How far each place of the screen lies along the arms of the spiral. */
let arms: Float32Array | undefined;

function progMesmer(frame: Buf, t: number): void {
  const { x0, y0, x1, y1 } = SCREEN;
  const wide = x1 - x0;
  // Kept after the first call, because it does not depend on the time. The places run row by row:
  // with 208 to a row, place 208 is the left end of the second one. Three times the angle gives
  // three arms, and the distance bends them.
  arms ??= Float32Array.from({ length: wide * (y1 - y0) }, (_, at) => {
    const [dx, dy] = [x0 + (at % wide) - 144, (y0 + Math.floor(at / wide) - 80) * 1.3];
    return 3 * Math.atan2(dy, dx) + 0.18 * Math.hypot(dx, dy) + 800 * band;
  });
  // Taking away more as time passes makes the colours travel outwards, sideways by 4 / 0.18, about
  // 22 pixels a second. One place changes colour every `band` / 4, about 0.3 seconds.
  for (let at = 0; at < arms.length; at++)
    frame.px[(y0 + Math.floor(at / wide)) * frame.w + x0 + (at % wide)] =
      C.cycle[Math.floor((arms[at]! - ((4 * t) % (800 * band))) / band) % 8]!;
  // Two mouths and eight steps make at most 16 kept heads. The spiral is not among them, since it
  // differs at nearly every moment.
  const pose = { hypno: true, talk: chatters(t), anim: Math.floor(t * 6) % 8 };
  still(frame, `mesmer${pose.talk}${pose.anim}`, (buf) =>
    flinderHead(new Pen(buf).scaled(144, 94, 3.2), 144, 94, pose),
  );
}

function newsroom(frame: Buf, isAboutFlinder: boolean): void {
  const pen = new Pen(frame);
  vgrad(frame, pen.rect(40, 18, 208, 152), C.blue, 18, 170, 0.1, 0.75);
  for (let x = 44; x < 248; x += 12) rectFill(frame, x, 18, 1, 152, C.blue[1]);
  pen.part(pen.rect(138, 38, 88, 54), C.grey, { b: 4 });
  // Painted small and then tripled, which makes it coarse: 28 by 17 becomes 84 by 51 and fits the
  // board of 88 by 54 with a narrow rim.
  const picture = new Buf(28, 17, C.gold[2]);
  if (isAboutFlinder) flinderHead(new Pen(picture).scaled(14, 10, 0.62), 14, 10);
  else portrait(new Pen(picture));
  blit(frame, scaleBuf(picture, 3), 140, 40);
  font.draw(frame, isAboutFlinder ? 'КТО ТАКОЙ ФЛИНДЕР?' : 'НОВОСТИ 13', 56, 24, C.yellow[4]);
}

/** The doctor has a second profession: somebody must read the news calmly. */
function anchorwoman(frame: Buf, pose: { talk: boolean; blink: boolean }): void {
  const pen = new Pen(frame);
  const anchor = pen.scaled(96, 112, 1.6);
  anchor.part(anchor.path('M80 140 Q82 124 96 123 Q110 124 112 140 Z'), C.rose, { b: 2 });
  anchor.part(anchor.poly([91, 124, 101, 124, 96, 134]), C.cream, flat(4));
  quennaHead(anchor, 96, 112, pose);
  // The desk and the papers come after the woman and use the unscaled pen, so they stand in front
  // of her and line up with the screen.
  pen.part(pen.poly([40, 146, 248, 146, 248, 170, 40, 170]), C.oak, { b: 2, sh: 1 });
  rectFill(frame, 40, 147, 208, 2, C.oak[4]);
  pen.part(pen.poly([120, 142, 148, 142, 144, 147, 114, 147]), C.cream, { ...flat(4), ol: C.oak[0] });
}

function progAnchor(frame: Buf, t: number, isAboutFlinder: boolean): void {
  still(frame, `news${isAboutFlinder}`, (buf) => newsroom(buf, isAboutFlinder));
  // She blinks for the first half second of every 3.5. Room and woman are kept apart, so two rooms
  // and four poses need six buffers, not eight.
  const pose = { talk: chatters(t), blink: Math.floor(t * 2) % 7 === 0 };
  still(frame, `anchor${pose.talk}${pose.blink}`, (buf) => anchorwoman(buf, pose));
}

function progFlinderPhoto(frame: Buf, t: number): void {
  const talk = chatters(t);
  still(frame, `photo${talk}`, (buf) => {
    const pen = new Pen(buf);
    vgrad(buf, pen.rect(40, 18, 208, 152), C.gold, 18, 170, 0.2, 0.9);
    pen.part(pen.rect(84, 30, 110, 100), C.grey, { b: 4 });
    const sky = pen.part(pen.rect(91, 37, 96, 76), C.sky, { b: 3, sh: 0, hi: 0 });
    // `part` returns the shape it painted, so the gradient covers just that sky, from 0.4 at the
    // top to about 0.98 at the bottom.
    grad(buf, sky, C.sky, (_, y) => 0.4 + (y - 37) / 130);
    flinderHead(pen.scaled(139, 90, 2.4), 139, 90, { talk });
    // The caption strip follows the head, so it covers whatever of the head reaches below 113.
    rectFill(buf, 85, 113, 108, 17, C.grey[4]);
    font.drawCentered(buf, 'Филипп Флиндер', 139, 114, C.grey[1], 0);
    font.drawCentered(buf, '1981', 139, 122, C.grey[1], 0);
  });
}

/**
 * The key is also the name of the sprite that acts the scene. `zenock` has to stay, because `tv`
 * falls back on it for a programme it does not know.
 */
const jokes: Readonly<Record<string, { act: string; said: string }>> = {
  ofrey: { act: 'hold', said: 'Серия 112: «Обои»' },
  zenock: { act: '', said: 'Серия 87: «Кот»' },
  tollup: { act: 'scared', said: 'Серия 140: «Бабушка?»' },
};

/** The room of the sitcom, with its armchair. */
function sitcomRoom(frame: Buf): void {
  const pen = new Pen(frame);
  pen.rect(40, 18, 208, 152).each((x, y) => {
    const isFloor = y > 132;
    // Adding `y * 2` shifts the joints of the floor two pixels to the left with each row, so they
    // slant; they lie 24 pixels apart. The wallpaper changes tone every 9 pixels.
    frame.set(x, y, isFloor ? C.oak[(x + y * 2) % 24 < 2 ? 1 : 2]! : C.tvB[Math.floor(x / 9) % 2 ? 3 : 2]!);
  });
  rectFill(frame, 40, 130, 208, 3, C.cream[3]);
  pen.part(pen.rect(56, 40, 36, 42), C.cream, { b: 4 });
  grad(frame, pen.rect(60, 44, 28, 34), C.sky, (_, y) => 0.4 + (y - 44) / 70);
  pen.part(pen.rect(206, 56, 28, 76), C.red, { b: 2 });
  pen.dot(210, 94, 3, 3, C.gold[4]);
  pen.part(pen.path('M108 134 L108 92 Q140 70 174 92 L174 134 Z'), C.rose, { b: 2 });
  pen.part(pen.rect(112, 124, 58, 22), C.rose, { b: 3 });
  for (const x of [104, 178]) pen.part(pen.cap(x, 116, x, 144, 8, 8), C.rose, { b: 2 });
}

/** One of three, before an armchair that knows its part by heart. */
function progSitcom(frame: Buf, t: number, who: string, game: Game): void {
  // Only the empty room is kept. The eyes, the actor and the sign move on their own and are drawn
  // over it each time.
  still(frame, 'sitcom', sitcomRoom);
  const pen = new Pen(frame);
  // Whoever sits inside must see the cue cards.
  const isBlinking = t % 3.1 < 0.2;
  // For 0.2 seconds in every 3.1 the eyes shrink from a height of 3 to 0.8 and lose their pupils;
  // otherwise the pupils drift two pixels either way.
  for (const x of [132, 150]) {
    pen.part(pen.ell(x, 96, 4, isBlinking ? 0.8 : 3), C.grey, { ...flat(isBlinking ? 1 : 5), ol: C.rose[0] });
    if (!isBlinking) pen.dot(x - 1 + Math.sin(t) * 2, 95, 2, 3, C.black);
  }
  const { act, said } = jokes[who]!;
  // The absolute value turns the wave into bounces of up to 4 pixels, with a landing about every
  // 0.8 seconds. It is subtracted from 162 below, since y grows downwards.
  const hop = Math.abs(Math.sin(t * 4)) * 4;
  const pose = { dir: 's', talk: chatters(t), act, anim: Math.floor(t * 6) % 2 } as const;
  game.art.spr(frame, who, pose, 1.25, 84 + Math.sin(t * 0.8) * 10, 162 - hop);
  font.drawCentered(frame, said, 144, 24, C.yellow[4]);
  // The sign is off for about 0.7 seconds, then on for as long, beginning with off.
  if (Math.floor(t * 1.4) % 2) {
    pen.part(pen.rect(194, 34, 42, 13), C.red, { b: 3, sh: 0 });
    font.drawCentered(frame, 'СМЕХ', 215, 37, C.white, 0);
  }
}

/** The programme that the record names, seen through old glass. */
export const tv: CloseupPainter = (frame, game, { prog, t0 }) => {
  const t = game.time - t0;
  if (prog === 'mesmer') progMesmer(frame, t);
  else if (prog === 'news' || prog === 'who') progAnchor(frame, t, prog === 'who');
  else if (prog === 'flinder') progFlinderPhoto(frame, t);
  else progSitcom(frame, t, String(prog) in jokes ? String(prog) : 'zenock', game);
  // The lines must come before the cabinet: they cross the full rectangle of the screen, and the
  // cabinet then covers its corners and whatever a programme painted beyond the edge.
  scanLines(frame);
  tvFrame(frame);
};
