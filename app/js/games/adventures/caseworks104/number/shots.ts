/*
 * Paints the shots of the number, each one a whole frame worked out from the seconds of the shot
 * and of the song. A shot first covers the frame with a set or a still, then adds the figures from
 * back to front, and lays colour and spotlights over what they should fall on. What does not move
 * comes from `cached`, so only the moving parts are painted anew each time. `u` drives entrances
 * and camera moves, while `T` drives blinking, dancing and flashing.
 */
import { flat } from '../../kit/cast/figure.ts';
import { harnicHead, suit } from '../../kit/cast/state.ts';
import { Buf, Mask } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, clamp, hash, line, rectFill, scaleBuf, vgrad } from '../../kit/paint/tools.ts';
import { beacon, couchArt, exitDoor, rug, signBoard, steelDoor } from '../view/house.ts';
import { LAMP, starShape } from '../view/props.ts';
import { singing } from './olvaris.ts';
import { cached, SET } from './sets.ts';
import {
  agent,
  bg,
  bust,
  clipPut,
  darkSides,
  globeArt,
  LUT,
  put,
  redPulse,
  rotBuf,
  spotMask,
  spots,
  starMask,
  topAgent,
  wash,
} from './tools.ts';

/** Paints the whole frame: `u` are the seconds of the shot, `T` those of the song. */
export type Shot = (f: Buf, u: number, T: number, mode: number) => void;

/**
 * On for the first half of each second of the song: 3.2 gives 6 and is on, 3.7 gives 7 and is off.
 * It takes `T`, so the rhythm runs on across a change of shot.
 */
const flashes = (T: number): boolean => Math.floor(2 * T) % 2 === 0;
/**
 * Holds `x0` before `from` and `x1` after `to`. Halfway through a move from -70 to 58 it gives -6.
 * `from` and `to` must differ, as their distance is the divisor.
 */
const between = (u: number, from: number, to: number, x0: number, x1: number): number =>
  x0 + (x1 - x0) * clamp((u - from) / (to - from), 0, 1);
const every = (count: number): number[] => Array.from({ length: count }, (_, at) => at);

/** What stands still in a shot is painted once. */
const stillLife = (frame: Buf, key: string, paint: (f: Buf, pen: Pen) => void): void =>
  bg(
    frame,
    cached(`olvaris_${key}`, 320, 200, (pen, buf) => paint(buf, pen)),
  );

/** Letters as thick as the denial. */
export function blockText(
  frame: Buf,
  text: string,
  [cx, y]: readonly [number, number],
  s: number,
  depth: number,
  isLit: boolean,
): void {
  // The whole word goes into one mask, so depth and face are painted for all letters together and
  // no letter throws its side over its neighbour.
  const mask = new Mask(0, 0, frame.w, frame.h);
  let x = Math.round(cx - (font.measure(text) * s) / 2);
  for (const letter of text) {
    const { bits, w } = font.glyph(letter);
    // `bits` is a flat list of x and y in turn, hence the steps of two. Each dot of the glyph
    // becomes a square of `s` by `s`.
    for (let at = 0; at < bits.length; at += 2)
      for (let dy = 0; dy < s; dy++)
        for (let dx = 0; dx < s; dx++) mask.put(x + bits[at]! * s + dx, y + bits[at + 1]! * s + dy, 1);
    x += (w + 1) * s;
  }
  // Goes from the farthest copy to the nearest. With a depth of 5 the black one lies at offset 5,
  // and the dark red ones at 4 to 1 cover all of it but a rim. The other way round, black would
  // cover the sides.
  for (let k = depth; k > 0; k--) mask.each((px, py) => frame.set(px + k, py + k, k === depth ? C.black : C.red[1]));
  new Pen(frame).part(mask, isLit ? alarmLetters : C.red, { b: 3, ol: 0 });
}
const alarmLetters: Ramp = [C.red[2], C.red[3], C.neonA[3], C.neonA[3], C.pink[4]];

/** What burns where the cupboard is said to be. */
export function fire(frame: Buf, T: number): void {
  const pen = new Pen(frame);
  for (const i of every(5)) {
    // `k` swings between 0.8 and 1.2, so the outer tips move between about y 151 and 137 while the
    // feet stay at 178. The `2 * i` keeps neighbours out of step.
    const [x, k] = [200 + 12 * i, 1 + 0.2 * Math.sin(30 * T + 2 * i)];
    pen.part(
      pen.path(`M${x - 7} 178 Q${x - 6} ${178 - 18 * k} ${x} ${178 - 34 * k} Q${x + 6} ${178 - 18 * k} ${x + 7} 178 Z`),
      C.orange,
      { b: 3, sh: 0, ol: C.red[2] },
    );
    pen.part(
      pen.path(`M${x - 3} 178 Q${x - 2} ${178 - 10 * k} ${x} ${178 - 18 * k} Q${x + 2} ${178 - 10 * k} ${x + 3} 178 Z`),
      LAMP,
      flat(3),
    );
  }
  pen.part(pen.rect(192, 176, 62, 6), C.wood, { b: 1 });
}

/**
 * The hooks are named by depth: `before` paints behind plimb, `behind` in front of plimb but
 * behind the front of the desk, and `after` on top of everything, drovik included.
 */
interface Desk {
  before?(frame: Buf): void;
  behind?(frame: Buf): void;
  after?(frame: Buf): void;
  plimbAct?: string;
  plimbTalk?: boolean;
  drovik?: boolean;
}

export function deskShot(
  frame: Buf,
  T: number,
  { before, behind, after, plimbAct = '', plimbTalk = false, drovik = false }: Desk = {},
): void {
  bg(frame, SET.desk());
  blit(frame, SET.easel(), 266, 70);
  bg(frame, SET.chair());
  before?.(frame);
  put(frame, 'plimb', 160, 126, 1.9, {
    act: plimbAct,
    talk: plimbTalk,
    v: 'pres',
    blink: Math.floor(1.7 * T) % 6 === 0,
  });
  behind?.(frame);
  bg(frame, SET.deskFront());
  if (drovik) put(frame, 'drovik', 34, 199, 1.75, { blink: Math.floor(1.3 * T) % 5 === 0 });
  after?.(frame);
}

/**
 * The still is laid on the frame, so what a caller paints next goes on its own frame and never
 * into the kept wall.
 */
const plainWall = (frame: Buf): void =>
  stillLife(frame, 'wall', (f, pen) => vgrad(f, pen.rect(0, 0, 320, 200), C.cream, 0, 200, 0.55, 0.55 + 200 / 600));

export function doorLow(frame: Buf, T: number, cam: number): void {
  const pen = new Pen(frame);
  plainWall(frame);
  pen.part(pen.poly([0, 20, 320, 12, 320, 22, 0, 30]), C.cream, flat(4));
  steelDoor(frame, pen, 100 - cam, 60, 120, 160);
  signBoard(frame, pen, [84 - cam, 18, 152], true);
  beacon(pen, 160 - cam, 16, 1.2, T);
  // Two beams half a turn apart, each going round in about two seconds. Only the foot of a beam
  // travels, 260 pixels to either side; the top stays at the beacon, and both shift with `cam`.
  for (const angle of [3.1 * T, 3.1 * T + Math.PI]) {
    const ex = 160 - cam + 260 * Math.cos(angle);
    const beam = pen.poly([157 - cam, 10, 163 - cam, 10, ex + 46, 200, ex - 46, 200]);
    spots(frame, [beam], 1);
    wash(frame, LUT.red, beam);
  }
}

export const shotPlimb: Shot = (f, _u, T) => {
  bg(f, SET.desk());
  const pen = new Pen(f);
  pen.part(pen.path('M28 206 L34 30 Q40 -8 160 -8 Q280 -8 286 30 L292 206 Z'), C.red, { b: 2 });
  for (const row of every(4))
    for (const column of every(4)) pen.part(pen.ell(76 + column * 56, 26 + row * 42, 4, 4), C.red, { b: 1 });
  put(f, 'plimb', 160, 206, 3.4, { act: 'grin', v: 'pres', blink: Math.floor(2 * T) % 7 === 0 });
};

export const shotShelfPan: Shot = (f, u, T) => {
  // Rests at 160, the far end of the 480 wide set, for 1.6 seconds, then moves left by 90 pixels a
  // second and stops at 0 after about 3.4.
  const camera = Math.max(0, 160 - 90 * Math.max(0, u - 1.6));
  bg(f, SET.shelf(), camera);
  const isSinging = u < 1.2;
  agent(f, 330 - camera, 198, 1.3, isSinging ? 'sing' : 'point', T, { dir: isSinging ? 's' : 'w' });
  // The sign has its middle at x 80 of the set, so the light follows it by `80 - camera`. It
  // starts once the camera is below 40, at about 2.9 seconds.
  if (camera < 40 && flashes(T)) wash(f, LUT.red, spotMask(80 - camera, 50, 110, 60));
};

export const shotSignLie: Shot = (f, _u, T) => {
  const isLit = flashes(T);
  // `isLit` is part of the key because the red wash is painted into the still. Without it the
  // first of the two pictures would be kept for both.
  stillLife(f, `sign${isLit}`, (wall, pen) => {
    plainWall(wall);
    for (const i of every(7)) line(wall, 160 + (i - 3) * 18, 40, 160 + (i - 3) * 90, 0, C.cream[2]);
    vgrad(wall, pen.rect(0, 150, 320, 50), C.stone, 150, 200, 0.35, 0.7);
    signBoard(wall, pen, [36, 96, 248], isLit, true);
    if (isLit) wash(wall, LUT.red, spotMask(160, 60, 220, 90));
  });
  // He lies on the proof.
  const body = new Pen(f, 150, 97, 1.5);
  body.part(body.cap(-4, -6, 40, -5, 5, 4), C.grey, { b: 1 });
  body.part(body.ell(46, -5, 4, 4.6), C.night, { b: 0 });
  body.part(body.cap(-26, -9, 2, -8, 7, 7), C.grey, { b: 1 });
  body.part(body.cap(-24, -10, -33, -2, 2.6), C.grey, { b: 2 });
  harnicHead(body, -40, -14, { talk: singing(T), act: 'sing' });
  // The wash in the still cannot reach a body painted after it, so the body gets its own.
  if (isLit) wash(f, LUT.red, body.rect(-52, -30, 104, 30));
};

export const shotPortrait: Shot = (f, u, T) => {
  bg(f, SET.portrait());
  const pen = new Pen(f);
  // The eyes jump from side to side about every 0.63 seconds, when the sine changes sign, and do
  // not glide.
  const look = Math.sin(5 * u) > 0 ? -3 : 3;
  for (const x of [151, 169]) {
    pen.part(pen.ell(x, 92, 4.6, 3.2), C.grey, { ...flat(5), ol: C.skin[0] });
    pen.dot(x - 1 + look * 0.8, 91, 2, 2, C.black);
  }
  redPulse(f, 2 * T, 1.4);
};

export const shotCouchStand: Shot = (f, u, T) => {
  bg(f, SET.couch());
  // Between the couch and its front, so that the front hides the feet. The two busts come later
  // and pass before the couch, ending at 58 and 262, equally far from the middle.
  agent(f, 160, 148, 1, 'sing', T);
  bg(f, SET.couchFront());
  if (u > 0.9) bust(f, between(u, 0.9, 1.3, -70, 58), 150, 3, T);
  if (u > 2.7) bust(f, between(u, 2.7, 3.1, 390, 262), 150, 3, T, { flip: true });
};

/**
 * The mode is read as a plain yes or no here: any number but 0 gives the single agent.
 */
export const shotSeal: Shot = (f, u, T, isSolo) => {
  bg(f, SET.seal());
  const turn = 0.35 * u;
  if (isSolo) {
    topAgent(f, 160, 104, turn, 1.6, T, { prop: 'cash' });
    return;
  }
  for (const i of every(4)) {
    const angle = turn + (i * Math.PI) / 2;
    const prop = i === 0 ? 'gas' : i === 2 ? 'cash' : '';
    topAgent(f, 160 + 52 * Math.cos(angle), 100 + 52 * Math.sin(angle), angle + Math.PI / 2, 1.15, T, {
      ph: i % 2,
      prop,
    });
  }
};

export const shotGlobeDrovik: Shot = (f, u, T) => {
  bg(f, SET.desk(), 60);
  const pen = new Pen(f);
  pen.part(pen.poly([140, 134, 152, 116, 330, 116, 330, 134]), C.oak, { b: 3 });
  pen.part(pen.rect(140, 134, 190, 70), C.oak, { b: 2 });
  for (const [x, y, s] of [
    [196, 118, 0.95],
    [270, 117, 0.9],
  ] as const) {
    const body = new Pen(f, x, y, s);
    body.part(body.cap(4, -6, 40, -5, 5, 4), C.grey, { b: 1 });
    body.part(body.cap(-18, -8, 6, -7, 7, 7), C.grey, { b: 1 });
    harnicHead(body, -30, -12);
  }
  put(f, 'drovik', 74, 199, 1.7, { dir: 'e', blink: Math.floor(1.4 * T) % 5 === 0 });
  globeArt(f, 252, 150, 62, T);
  if (u > 3.1) bust(f, between(u, 3.1, 3.4, 330, 260), 150, 3.4, T, { flip: true });
};

export const shotWide: Shot = (f, u, T) => {
  const pen = new Pen(f);
  stillLife(f, 'wide', (hall, brush) => {
    plainWall(hall);
    steelDoor(hall, brush, 130, 64, 60, 106);
    signBoard(hall, brush, [100, 26, 120], true);
    rug(hall, brush, 168, 200);
    couchArt(new Pen(hall, 232, 120, 0.42), 0, 0, 190);
  });
  beacon(pen, 160, 24, 1, T);
  agent(f, 96, 192, 0.95, 'squat', T);
  agent(f, 224, 192, 0.95, 'squat', T + 0.25);
  agent(f, 160, 186, 1.05, u < 1 ? 'sing' : 'dance', T);
  // Red flashes for 2.6 seconds, then a star of light that starts at strength 0, grows by 2 a
  // second and stays at 3 from second 4.1.
  if (u < 2.6) {
    if (flashes(T)) wash(f, LUT.red, pen.rect(0, 0, 320, 50));
  } else spots(f, [starMask(f, 160, 120, 92)], Math.min(3, 2 * (u - 2.6)));
};

export const shotDoorOpen: Shot = (f, u) => {
  const pen = new Pen(f);
  plainWall(f);
  vgrad(f, pen.rect(70, 20, 180, 190), [C.night[0], C.navy[0], C.navy[1]], 20, 210, 0, 1);
  const open = clamp(u, 0, 1);
  // The leaf narrows as a turning door does: 180 when shut, about 131 halfway, and 11 when open.
  // The factor 0.48 stops short of a right angle, so a sliver stays in view.
  const wide = 180 * Math.cos(0.48 * Math.PI * open);
  const edge = 70 + wide;
  pen.part(pen.poly([70, 20, edge, 20 - 16 * open, edge, 210 + 10 * open, 70, 210]), C.stone, { b: 2 });
  // A narrower leaf has no room for the stripes and the handle, which sits 20 pixels from the
  // edge.
  if (wide > 40) {
    for (let x = 70; x < edge; x++)
      for (let y = 100; y < 110; y++) f.set(x, y, Math.floor((x + y) / 5) % 2 ? C.yellow[3] : C.night[1]);
    pen.part(pen.rect(edge - 20, 122, 8, 16), C.grey, { b: 4 });
  }
  wash(f, LUT.red);
};

export const shotStage: Shot = (f, _u, T, mode) => {
  bg(f, SET.stage());
  const [isLit, isLarge] = [flashes(T), mode === 1];
  // Two yes-or-no values in the key make up to four stills, each painted when its case first comes
  // up.
  stillLife(f, `title${isLit}${isLarge}`, (title) =>
    blockText(title, 'ВОЙНА', isLarge ? [152, 10] : [160, 20], isLarge ? 7 : 6, isLarge ? 6 : 5, isLit),
  );
  const lights = every(3).map((i) => spotMask(160 + 120 * Math.sin(1.3 * T + 2.1 * i), 80, 40, 34));
  if (mode === 1) {
    agent(f, 100, 210, 1.5, 'dance', T);
    agent(f, 250, 214, 1.6, 'dance', T + 0.5);
  } else if (mode === 2)
    for (const i of every(5)) agent(f, 40 + 62 * i, 140 + 16 * i, 0.7 + 0.13 * i, 'dance', T + 0.25 * i);
  else for (const i of every(4)) agent(f, 64 + 64 * i, 192, 0.95, 'dance', T + (i % 2) * 0.5);
  spots(f, lights, 1.2);
};

export const shotDome: Shot = (f, _u, T) => {
  bg(f, SET.stage());
  stillLife(f, 'dome', (dome, pen) => {
    pen.part(pen.path('M30 170 Q30 40 160 40 Q290 40 290 170 Z'), C.sky, { b: 3 });
    for (const x of [90, 160, 230]) pen.curve(`M${x} 168 Q${x + (160 - x) * 0.3} 90 160 42`, C.sky[2]);
    pen.part(pen.rect(34, 70, 252, 34), C.red, { b: 2 });
    bigText(dome, 'США', 160, 74, 3, C.grey[5], C.white, 1);
    for (const x of [74, 246]) starShape(pen, x, 88, 12, 5, C.grey, 5);
    pen.part(pen.rect(20, 166, 280, 10), C.red, { b: 3 });
  });
  for (const i of every(5)) agent(f, 50 + 55 * i, 198, 0.9, 'kick', T + (i % 2) * 0.25);
};

export const shotPoolSide: Shot = (f, u, T) => {
  bg(f, SET.pool());
  // Each ripple leaves past the right edge, at 340, before the remainder brings it back to -20.
  for (const i of every(9))
    rectFill(f, ((i * 67 + 30 * u) % 360) - 20, [150, 164, 178][i % 3]!, 16 + (i % 3) * 6, 1, C.teal[4]);
  const stride = { act: '', dir: 'e', talk: singing(T) } as const;
  for (const i of every(5))
    put(f, 'harnic', ((38 * u + 70 * i) % 380) - 30, 128, 0.85, { ...stride, walk: (1.8 * u + 0.3 * i) % 1 });
  put(f, 'harnic', 210 + 6 * u, 230, 1.9, { ...stride, walk: (1.4 * u) % 1 });
};

export const shotPoolTop: Shot = (f, u, T) => {
  bg(f, SET.poolTop());
  const pen = new Pen(f);
  for (const [r, b] of [
    [26, 0],
    [20, 1],
    [13, 2],
    [7, 3],
  ] as const)
    pen.part(pen.ell(160, 100, r, r * 0.78), b === 0 ? C.navy : C.grey, { b: b === 0 ? 1 : b, sh: 0 });
  harnicHead(new Pen(f, 160, 98, 0.9), 0, 0, { talk: singing(T), act: 'sing' });
  for (const i of every(5)) {
    const angle = 0.5 * u + (2 * Math.PI * i) / 5;
    topAgent(f, 160 + 92 * Math.cos(angle), 100 + 62 * Math.sin(angle), angle + Math.PI / 2, 1, T, { ph: i });
  }
  // The splash belongs to the last part of the shot: eight drops spread from one point for 0.6
  // seconds, then stay where they are.
  if (u < 2.6) return;
  const k = clamp((u - 2.6) / 0.6, 0, 1);
  for (const i of every(8)) {
    const angle = (i * Math.PI) / 4;
    pen.part(pen.ell(86 + Math.cos(angle) * 18 * k, 60 + Math.sin(angle) * 12 * k, 1.6, 1.6), C.grey, flat(5));
  }
};

export const shotPoolRise: Shot = (f, u, T) => {
  const pen = new Pen(f);
  stillLife(f, 'night', (night, brush) => {
    vgrad(night, brush.rect(0, 0, 320, 120), [C.night[0], C.night[1], C.navy[1]], 0, 120, 0, 1);
    for (const i of every(30)) night.set(hash(i, 3, 1) * 320, hash(i, 3, 2) * 110, C.grey[4]);
    vgrad(night, brush.rect(0, 120, 320, 80), C.teal, 120, 200, 0.3, 0.8);
  });
  // The column grows from 12 to 32 pixels while its foot stays at 172. The agent is placed from
  // `top` and so rises with it.
  const top = 160 - 20 * clamp(u / 1.4, 0, 1);
  pen.part(pen.rect(118, top, 84, 172 - top), C.sky, { b: 2 });
  pen.part(pen.ell(160, top, 42, 7), C.sky, { b: 4 });
  agent(f, 160, top + 2, 1.15, 'up', T);
  for (const i of every(3)) {
    const half = 40 + ((u * 40 + i * 20) % 60);
    pen.curve(`M${160 - half} 172 Q160 ${172 + half * 0.2} ${160 + half} 172`, C.teal[4]);
  }
  spots(f, [pen.poly([148, 0, 172, 0, 226, 172, 94, 172])], 1);
};

export const shotStar: Shot = (f, u, T) => {
  bg(f, SET.star());
  const k = clamp((u - 1.3) / 0.7, 0, 1);
  const shrink = 1 - 0.3 * k;
  // Painted before the star as soon as it moves, so it comes up from behind, and once more after
  // the star when `k` passes 0.5, at 1.65 seconds. From then on the agent stands in front.
  const rise = () => agent(f, 160, 230 - 60 * k, 0.8 + 0.9 * k, 'up', T);
  if (k > 0) rise();
  starShape(new Pen(f), 160, 104, 78 * shrink, 32 * shrink, C.grey, 5);
  if (k > 0.5) rise();
};

export const shotStarField: Shot = (f, u) => {
  const pen = new Pen(f);
  stillLife(f, 'space', (space, brush) => vgrad(space, brush.rect(0, 0, 320, 200), C.navy, 0, 200, 0.25, 0.55));
  for (const i of every(24)) {
    const angle = hash(i, 1, 6) * Math.PI * 2;
    const d = (hash(i, 2, 6) + 0.9 * u) % 1;
    // The square makes a star start slowly and speed up: halfway it is 55 out, at the end 220. By
    // then it is outside the frame in any direction, so its jump back to the middle is not seen.
    const far = 220 * d * d;
    starShape(pen, 160 + Math.cos(angle) * far * 1.4, 100 + Math.sin(angle) * far, 2 + 18 * d, 1 + 8 * d, C.grey, 5);
  }
};

export const shotFlag: Shot = (f, _u, T, mode) => {
  bg(f, SET.flag());
  if (mode === 1) bust(f, 170, 128, 4, T, { cup: true, talk: true });
  else if (mode === 2) for (const i of every(5)) agent(f, 40 + 60 * i, 196, 1, 'up', T + 0.25 * i);
  else if (mode === 3) for (const i of every(3)) agent(f, 60 + 110 * i, 300, 2, 'kick', T + (i % 2) * 0.25);
  else for (const i of every(5)) agent(f, 50 + 56 * i, 150 + 12 * i, 0.8 + 0.1 * i, 'dance', T + 0.25 * i);
  darkSides(f);
};

const doorway = (): Buf =>
  cached('olvaris_desk_small', 320, 200, (pen, buf) => {
    const desk = new Buf(320, 200);
    deskShot(desk, 0, { drovik: true, plimbAct: 'grin' });
    vgrad(buf, pen.rect(100, 40, 120, 160), C.cream, 40, 200, 0.4, 0.7);
    // At 0.4 the desk scene is 128 wide and lies at x 96 to 224, four pixels too far on both sides
    // of the opening. The dark border painted next cuts that off, and the door frame covers the
    // cut.
    const small = scaleBuf(desk, 0.4);
    blit(buf, small, 160 - small.w / 2, 64);
    wash(buf, LUT.red, pen.rect(100, 40, 120, 160));
    for (let y = 0; y < 200; y++)
      for (let x = 0; x < 320; x++) if (x < 100 || x >= 220 || y < 40) buf.set(x, y, C.night[0]);
    for (const [x, y, w, h] of [
      [92, 32, 8, 168],
      [220, 32, 8, 168],
      [92, 32, 136, 8],
    ] as const)
      pen.part(pen.rect(x, y, w, h), C.wood, { b: 2 });
  });
export const shotDoorway: Shot = (f) => bg(f, doorway());

export const shotFaceSide: Shot = (f, _u, T) => {
  bg(f, SET.couch());
  bg(f, SET.couchFront(), 20, 40);
  // The figure is painted upright on a buffer of its own and turned as a whole, since its parts
  // are placed for an upright body.
  const upright = new Buf(150, 170);
  const pen = new Pen(upright, 75, 78, 3.4);
  suit(pen, 13, 40, 15);
  harnicHead(pen, 0, 0, { talk: singing(T), act: 'sing' });
  blit(f, rotBuf(upright), 92, 64);
  wash(f, LUT.red);
};

export const shotCouchLie: Shot = (f, _u, T) => {
  bg(f, SET.couch());
  for (const i of every(4)) agent(f, 90 + 46 * i, 160, 1, i % 2 ? 'sing' : 'block', T);
  bg(f, SET.couchFront());
  const body = new Pen(f, 140, 156, 1.2);
  body.part(body.cap(0, -6, 42, -5, 5, 4), C.grey, { b: 1 });
  body.part(body.ell(48, -5, 4, 4.6), C.night, { b: 0 });
  body.part(body.cap(-22, -9, 4, -8, 7, 7), C.grey, { b: 1 });
  body.part(body.cap(-10, -12, -34, -4, 2.6), C.grey, { b: 2 });
  harnicHead(body, -36, -14, { talk: singing(T), act: 'sing' });
  // Takes the next of four colours each half second of the song; at 1.2 it is pink.
  wash(f, [LUT.blue, LUT.red, LUT.pink, LUT.gold][Math.floor(2 * T) % 4]!);
};

export const shotPlimbCrowd: Shot = (f, u, T) =>
  deskShot(f, T, {
    plimbAct: 'grin',
    behind: () => {
      for (const [at, x] of [76, 132, 244, 300].entries()) agent(f, x, 210, 1.25, at % 2 ? 'block' : 'sing', T);
    },
    after: () => u > 3.9 && bust(f, 160, between(u, 3.9, 4.3, 260, 170), 3.2, T),
  });

export const shotMarch: Shot = (f, u, T) => {
  bg(f, SET.march(), 26 * u);
  for (const i of every(6))
    put(f, 'harnic', 360 - 52 * i - 34 * u + 120, 192, 1, {
      dir: 'w',
      act: 'sing',
      talk: singing(T),
      walk: (2 * u + 0.25 * i) % 1,
    });
  // The lights stand 140 apart on a loop of 420, so the gaps stay even when one wraps. The first
  // two are then coloured, and the third keeps its plain light.
  const lights = every(3).map((i) => spotMask(((140 * i + 40 * T) % 420) - 50, 140, 46, 60));
  spots(f, lights, 3);
  wash(f, LUT.pink, lights[0]);
  wash(f, LUT.blue, lights[1]);
};

export const shotPortraitSpot: Shot = (f, _u, T) => {
  bg(f, SET.portrait(), 60);
  const pen = new Pen(f);
  pen.part(pen.rect(236, 120, 20, 80), C.wood, { b: 2 });
  pen.part(pen.path('M228 120 Q228 96 246 96 Q264 96 264 120 Z'), C.gold, { b: 3 });
  agent(f, 200, 214, 1.5, 'sing', T);
  spots(f, [spotMask(176, 110, 104, 112)], 2.5);
};

export const shotExit: Shot = (f, u, T) => {
  bg(f, SET.exit());
  for (const i of every(4)) {
    const x = 300 - 70 * u + 46 * i;
    if (x < 90 || x > 340) continue;
    const isWaving = x < 230;
    const pose = {
      dir: 'w',
      act: isWaving ? 'wave' : '',
      frame: Math.floor(T * 8) % 8,
      walk: isWaving ? -1 : (2 * u + 0.3 * i) % 1,
    } as const;
    // Left of 226, the outer edge of the door frame, a figure is cut to the opening, as if it had
    // stepped through. Before that it may use the whole width.
    clipPut(f, 'harnic', x, 190, 1, pose, x < 226 ? [102, 218] : [0, 320]);
  }
  if (u >= 3.8 && u <= 5.2) clipPut(f, 'harnic', 198, 190, 1, { act: 'thumb' }, [177, 218]);
  // Opens within half a second, shuts from 2.9 to 3.4, opens again to 0.6 for the raised thumb and
  // is shut by 5.2. At 3.15 the second branch gives 1 - 0.5 = 0.5. The door is painted last so
  // that it covers whoever is behind it.
  const open =
    u < 2.9
      ? clamp(u / 0.5, 0, 1)
      : u < 3.7
        ? 1 - clamp((u - 2.9) / 0.5, 0, 1)
        : u < 4.9
          ? 0.6 * clamp((u - 3.7) / 0.3, 0, 1)
          : 0.6 * (1 - clamp((u - 4.9) / 0.3, 0, 1));
  exitDoor(new Pen(f), open);
};

/** Two sets that stand for the cupboard: what burns in it, and what sits on it. */
export const shotFire: Shot = (f, _u, T) => {
  bg(f, SET.fire());
  fire(f, T);
  agent(f, 70, 196, 1.2, 'point', T);
};
export const shotEagle: Shot = (f, _u, T) => {
  bg(f, SET.eagle());
  bust(f, 256, 140, 2.6, T, { flip: true, chest: true });
  if (flashes(T)) wash(f, LUT.gold, spotMask(144, 90, 70, 70));
};
export const shotDoorLow: Shot = (f, u, T) => {
  // Only the door shifts, by 12 pixels a second; the agent keeps its place in the frame.
  doorLow(f, T, 12 * u);
  agent(f, 270, 210, 1.5, 'point', T, { dir: 'w' });
};
