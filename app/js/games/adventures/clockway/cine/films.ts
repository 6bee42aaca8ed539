// Ten short films, each picture a function of its time.
import type { Buf } from '../../kit/paint/buffer.ts';
import { largeFont } from '../../kit/paint/font.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, rectFill } from '../../kit/paint/tools.ts';
import type { Game } from '../../kit/stage/game.ts';
import { seg } from '../overlays/overlay.ts';
import { PAPERS } from '../overlays/papers.ts';
import { C } from '../palette.ts';
import { paintBench } from '../view/bench.ts';
import { paintBicycle } from '../view/bicycle.ts';
import { costumes } from '../view/cast.ts';
import { bricks, catClock, clock, dfill, paintDrill, paintNight, pine, sign } from '../view/fixtures.ts';
import { portrait } from '../view/portraits.ts';
import { paintVan } from '../view/van.ts';
import { cached, fireTrails, highwayBg, mono, roadLines, smoke, sparks, wagonBackSmall } from './effects.ts';

/**
 * A line said during a shot, with at in seconds from the shot's start. A list must rise by at,
 * because play waits from one line to the next and lets each stand until its successor is due.
 */
export interface Sub {
  at: number;
  text: string;
  col?: number;
}
/**
 * One picture of a film. art paints the whole frame from t, the seconds since the shot began. play
 * leaves the last shot up while it fades out, so art may be asked for a t somewhat past dur and
 * must still give a sound picture.
 */
export interface Shot {
  dur: number;
  /** Fills the whole frame, without bars. */
  bare?: boolean;
  art(f: Buf, t: number, game: Game): void;
  subs?: readonly Sub[];
}

/**
 * Draws a costume facing 's' unless pose brings its own dir, which wins because it is spread last.
 * The id must be in costumes, or the call throws.
 */
const person = (f: Buf, id: string, x: number, y: number, scale: number, pose = {}): void =>
  costumes[id]!.draw(new Pen(f, x, y, scale), { dir: 's', ...pose });

const night = () => cached('night', 640, 480, paintNight);

/**
 * Like the other film builders, this one is called by play and again each time filmCloseup paints,
 * so it must be cheap and give the same shots in the same order.
 */
const nightmare = (): Shot[] => [
  {
    dur: 3,
    art(f, t) {
      f.px.fill(C.night[0]);
      for (let i = 0; i < 14; i++) {
        const turn = t * (0.6 + i * 0.07) + i;
        const far = 40 + i * 18;
        // Odd clocks run forward and even ones backward. In JavaScript % keeps the sign, so at t =
        // 1 the first clock is handed -0.4.
        clock(
          new Pen(f, 320 + Math.cos(turn) * far, 230 + Math.sin(turn) * far * 0.7, 1 + i * 0.1),
          0,
          0,
          14 + (i % 4) * 5,
          i % 2 ? C.gold : C.steel,
          (t * (i % 2 ? 1 : -1) * 0.4 + i * 0.13) % 1,
        );
      }
      person(f, 'cwy_vorn85', 320 + Math.sin(t * 2) * 20, 330 - t * 18, 1.2 - t * 0.24, { act: 'up' });
    },
    subs: [{ at: 0.4, text: 'Кеттрин! Не забудь меня вспомнить!' }],
  },
  {
    dur: 2.4,
    art(f, t) {
      f.px.fill(t < 0.2 ? C.white : C.black);
      const size = 220 - t * 40;
      const P = new Pen(f);
      P.part(P.ell(320, 230, size, size * 0.8), C.snow, { b: 4, ol: 0 });
      P.part(P.ell(320, 230, size * 0.9, size * 0.7), C.raven, { b: 0, ol: 0, sh: 0, hi: 0 });
      // The last two digits turn from 86 to 31 at 1.2, the moment the line about 1931 is due; move
      // both together.
      for (let digit = 0; digit < 4; digit++)
        seg(f, 262 + digit * 32, 210, [1, 9, t < 1.2 ? 8 : 3, t < 1.2 ? 6 : 1][digit]!, { col: C.ledR, w: 24, h: 42 });
    },
    subs: [{ at: 1.2, text: '1931. Кто поставил тридцать первый?' }],
  },
];
const bedroom = (): Shot[] => [
  {
    dur: 4,
    art(f, t) {
      f.px.set(
        cached('bedroom', 640, 480, (b) => {
          dfill(b, [0, 0, 640, 480], C.suit, (x, y) => 0.2 + (640 - x) / 1800 + y / 2400);
          const P = new Pen(b);
          P.part(P.rect(420, 60, 130, 150), C.snow, { b: 3 });
          P.part(P.rect(430, 70, 110, 130), C.dusk, { b: 3 });
          catClock(new Pen(b, 250, 70, 1.7), 0, 0);
          P.part(P.rect(60, 300, 380, 150), C.wood, { b: 2 });
          P.part(P.rect(60, 230, 24, 210), C.wood, { b: 3 });
          P.part(P.ell(158, 272, 72, 34), C.snow, { b: 4 });
          P.part(P.rect(480, 310, 80, 130), C.oak, { b: 2 });
        }).px,
      );
      // Nothing lifts until 1.6, when the eyes open too; a third of a second later up is 1 and the
      // portrait stands 18 pixels higher.
      const up = t > 1.6 ? Math.min(1, (t - 1.6) * 3) : 0;
      blit(
        f,
        portrait('kettrin', { blink: t < 1.6, talk: t > 2 && Math.floor(t * 7) % 2 === 0, face: 'worried' }),
        110,
        216 - up * 18,
      );
      // He is painted to the chest: the blanket lies over the rest.
      const blanket = new Pen(f);
      blanket.part(blanket.path('M92 306 Q240 268 440 310 L440 420 L92 420 Z'), C.vest, { b: 2 });
      const P = new Pen(f, 520 + (t > 1 ? Math.sin(t * 60) * 3 : 0), 292, 2);
      P.part(P.ell(0, 0, 12, 12), C.red, { b: 3 });
      P.part(P.ell(0, 0, 8, 8), C.cream, { b: 4 });
    },
    subs: [
      { at: 1.1, text: 'Дзынь!' },
      { at: 2.1, text: 'Проспал. И это. И то.' },
    ],
  },
];
const circuitsSet = (): Shot[] => [
  {
    dur: 4,
    art(f, t) {
      f.px.fill(C.char[0]);
      const P = new Pen(f);
      P.part(P.rect(60, 60, 520, 330), C.steel, { b: 1 });
      for (const [row, [label, digits, colour]] of (
        [
          ['ОТКУДА', '26101986', C.ledG],
          ['КУДА', '12061931', C.ledR],
        ] as const
      ).entries()) {
        const y = 110 + row * 130;
        P.part(P.rect(90, y - 16, 460, 86), C.raven, { b: 0 });
        largeFont.draw(f, label, 104, y - 8, C.cream[3]);
        for (const [at, digit] of [...digits].entries()) {
          // The upper date stands from the start. In the lower one the first digit locks after 0.4
          // seconds and the eighth after 2.5, before the lamp turns green at 3.2. Until then hash
          // picks a digit from its place and a count of twentieths of a second, so it flickers.
          const isSet = row === 0 || t > 0.4 + at * 0.3;
          seg(
            f,
            220 + at * 38 + Math.floor(at / 2) * 4,
            y - 4,
            isSet ? Number(digit) : Math.floor(hash(at, Math.floor(t * 20), 3) * 10),
            { col: colour, w: 26, h: 52 },
          );
        }
      }
      P.part(P.ell(320, 430, 26, 26), t > 3.2 ? C.green : C.red, { b: 4 });
    },
    subs: [
      { at: 0.3, text: 'Куда. Когда. Зачем, потом.' },
      { at: 2.9, text: 'Дзынь.' },
    ],
  },
];
const highway = (): Shot[] => [
  {
    dur: 5,
    art(f, t) {
      f.px.set(highwayBg(true).px);
      roadLines(f, t, { speed: 120 + t * t * 90, ys: [360, 440] });
      const x = 240 + Math.sin(t * 3) * 4 + t * 20;
      if (t > 3) fireTrails(f, [0, x - 60], [398, 412], t);
      paintVan(new Pen(f, x, 404 + Math.sin(t * 30), 1.2), false);
      if (t > 2.4) sparks(f, [x - 90, 240, 200, 170], t, Math.floor((t - 2.4) * 6));
      // The white must come last, since it wipes out all that was painted before it.
      if (t > 4.6) f.px.fill(C.white);
    },
    subs: [
      { at: 0.6, text: 'Химчистка «Белее». Доставка на вчера.' },
      { at: 3, text: 'Держи-и-ись!' },
    ],
  },
];
const arrival = (): Shot[] => [
  {
    dur: 4.4,
    art(f, t) {
      f.px.set(highwayBg(false).px);
      // mono runs before the board, the van and the smoke are painted, so it touches only the
      // backdrop.
      mono(f, [0, 0, 640, 480]);
      // The time left until the van stops. It comes in from x = -56, reaches 360 at 1.6 and stays
      // there, just as the trails end and the smoke begins.
      const drive = Math.max(0, 1.6 - t);
      const x = 360 - drive * 260;
      const P = new Pen(f);
      P.part(P.rect(430, 150, 190, 110), C.cream, { b: 3 });
      for (const px of [450, 590]) P.part(P.rect(px, 260, 8, 90), C.wood, { b: 1 });
      sign(P, 'СУП БРАКНЕРА', 525, 180, C.red[1], true);
      sign(P, 'согревает без вопросов', 525, 216, C.wood[1]);
      if (t < 1.6) fireTrails(f, [0, x - 60], [398, 412], t);
      paintVan(new Pen(f, x, 404, 1.1), t > 1.8);
      if (t > 1.6) smoke(f, x + 40, 350, t, { n: 9, spread: 70 });
    },
    subs: [
      { at: 1.8, text: 'Тихо. Пахнет дровами и порядком.' },
      { at: 3.1, text: 'Спрячу за щитом. Он большой и врёт.' },
    ],
  },
];
const squareChase = (): Shot[] => [
  {
    dur: 4.6,
    art(f, t) {
      f.px.set(
        cached('chase', 640, 480, (b) => {
          dfill(b, [0, 0, 640, 330], C.sky, (_, y) => 0.4 + y / 700);
          dfill(b, [0, 330, 640, 480], C.stone, (x, y) => 0.45 + 0.1 * hash(x >> 3, y >> 3, 2));
          for (let x = 0; x < 640; x += 128)
            bricks(b, [x, 110 + (x % 3) * 20, x + 120, 330], x % 256 ? C.brick : C.wood, 0.5);
        }).px,
      );
      roadLines(f, t, { speed: 240, ys: [472] });
      // Math.abs turns the wave into hops of up to 6 pixels that never sink below the ground. The
      // hat takes the same x and bob, or it would slip off the runner's head.
      const bob = Math.abs(Math.sin(t * 9)) * 6;
      const x = 400 + t * 14;
      person(f, 'cwy_kettrin31', x, 440 - bob, 1, { dir: 'e', walk: (t * 2.4) % 1 });
      // It is too large for him, which is what gives him away.
      const P = new Pen(f, x + 3, 440 - bob - 134);
      P.part(P.path('M-12 0 L-10 -13 Q0 -19 11 -12 L13 0 Z'), C.cream, { b: 4 });
      P.part(P.rect(-12, -5, 25, 5), C.red, { b: 3, ol: 0 });
      P.part(P.ell(1, 1, 21, 3.4), C.cream, { b: 3 });
      // The pursuer gains 12 pixels a second but begins 190 behind, so about 135 are still left
      // when the shot ends. The four runners are painted from the highest ground line to the
      // lowest, the nearer over the farther.
      person(f, 'sulko', 210 + t * 26, 446, 1, { dir: 'e', walk: (t * 1.7) % 1, act: 'reach' });
      person(f, 'kid', 90 + t * 12, 450, 1, { dir: 'e', walk: (t * 1.5) % 1, talk: Math.floor(t * 6) % 2 === 0 });
      person(f, 'woffle', 320 + t * 20, 456, 1, { dir: 'e', walk: (t * 3) % 1 });
    },
    subs: [
      { at: 0.4, text: 'Сулко, бегите, пожалуйста, в ту же сторону, что и он!' },
      { at: 2.6, text: 'Беседка! Высокая! Зачем-то!' },
    ],
  },
];
const drillBlast = (): Shot[] => [
  {
    dur: 4,
    art(f, t, game) {
      bricks(f, [0, 0, 640, 480], C.brick, 0.3);
      // The hole opens at 2.2 and widens by 150 pixels a second, to 270 at the end; while it is 0
      // no ellipse is painted.
      const hole = Math.max(0, (t - 2.2) * 150);
      const P = new Pen(f);
      if (hole) P.part(P.ell(430, 230, hole, hole * 1.1), C.raven, { b: 0 });
      const Q = new Pen(f, 150 + Math.min(t, 2.2) * 40 + Math.sin(t * 50) * 3, 200, 2.6);
      if (t < 2.6) paintDrill(Q);
      sparks(f, [360, 180, 90, 110], t, t < 2.6 ? 12 : 2);
      smoke(f, 420, 330, t, { n: 10, spread: 180 });
      if (t > 2.2 && t < 2.35) f.px.fill(game.softFlash ? C.stone[3] : C.white);
    },
    subs: [
      { at: 0.5, text: 'Р-р-р-р-р.' },
      { at: 2.5, text: 'Ровно. Ворнель бы заплакал.' },
    ],
  },
];

/**
 * One offset per column, worked out once on loading, so the ragged edge keeps its shape as it
 * moves down.
 */
const JITTER = Array.from({ length: 640 }, (_, x) => Math.round(hash(x, 3, 9) * 14));
/**
 * Version and page number make up the key, as in paperv11, so no two pages share a picture. The
 * page must exist in PAPERS.
 */
const page = (version: 'v1' | 'v2', at: number, game: Game): Buf =>
  cached(`paper${version}${at}`, 640, 480, (b) => PAPERS[version][at]!(b, game));
const rewrite = (): Shot[] => [
  {
    dur: 3.6,
    bare: true,
    art(f, t, game) {
      f.px.fill(C.wood[0]);
      const [old, fresh] = [page('v1', 1, game), page('v2', 0, game)];
      // The edge waits at 40 until 1.2, then sinks 260 pixels a second and passes 470 at about
      // 2.85.
      const edge = 40 + 260 * Math.max(0, t - 1.2);
      for (let y = 0; y < 480; y++)
        for (let x = 0; x < 640; x++) {
          // Above the edge the fresh page shows, below it the old one. A pixel of 0 is skipped and
          // lets the wood through. The index holds only for frames 640 wide.
          const colour = (y < edge - 12 + JITTER[x]! ? fresh : old).px[y * 640 + x]!;
          if (colour) f.px[y * 640 + x] = colour;
        }
      // The dots belong to the moving edge, so there are none while it waits or once it nears the
      // foot of the page.
      if (t < 1.2 || edge > 470) return;
      for (let x = 70; x < 570; x++)
        if (hash(x, Math.floor(20 * t), 5) > 0.5) f.set(x, Math.round(edge + 10 * hash(x, 2, 3)), C.hair[0]);
    },
    subs: [{ at: 1.3, text: 'Заголовок меняется на глазах.', col: C.snow[4] }],
  },
];
const rocketRide = (): Shot[] => [
  {
    dur: 3,
    art(f, t) {
      f.px.set(highwayBg(false).px);
      roadLines(f, t, { speed: 200 + t * 300, ys: [360, 440] });
      const x = 200 + t * 40;
      fireTrails(f, [0, x - 50], [404], t);
      person(f, 'cwy_kettrin31', x, 404, 0.95, { dir: 'e', act: 'sit' });
      paintBicycle(new Pen(f, x, 424, 1), true);
    },
    subs: [{ at: 0.4, text: 'Тормоза. Ворнель. Где. Тормоза.' }],
  },
  {
    dur: 3.4,
    art(f, t) {
      f.px.set(night().px);
      const x = 80 + t * 160;
      // Half a sine: y is 330 at both ends and 140 at 1.7, just when the second pine loses its
      // top.
      const y = 330 - Math.sin((t / 3.4) * Math.PI) * 190;
      for (const [px, h] of [
        [340, 130],
        [400, 150],
      ] as const)
        if (px === 340 || t < 1.7) pine(new Pen(f), px, 420, h, C.green);
        else {
          const P = new Pen(f, px + (t - 1.7) * 90, 300 + (t - 1.7) * 90, 1);
          P.part(P.poly([0, -70, 26, 0, -26, 0]), C.green, { b: 2 });
          // The stump is drawn with the pen that carries the falling top, so that shift is taken
          // off again: it stays at x 397 to 403 and y 406 to 420.
          P.part(P.rect(px - P.ox - 3, 420 - P.oy - 14, 6, 14), C.wood, { b: 2 });
        }
      fireTrails(f, [x - 120, x - 40], [Math.round(y)], t);
      person(f, 'cwy_kettrin31', x, y, 0.6, { dir: 'e', act: 'sit' });
      paintBicycle(new Pen(f, x, y + 13, 0.64), true);
      dfill(f, [0, 420, 640, 480], C.olive, (px, py) => 0.12 + 0.1 * hash(px >> 1, py >> 1, 2));
    },
    subs: [{ at: 1.7, text: 'Ой. Ёлка. Их вроде было две.' }],
  },
  {
    dur: 2.6,
    art(f, t) {
      f.px.set(highwayBg(false).px);
      roadLines(f, t, { speed: 420, ys: [360, 440] });
      // The gap closes by 80 pixels a second, from 250 to 42 at the end, so the rider does not
      // pass the wagon within the shot.
      wagonBackSmall(new Pen(f), 400 - t * 30, 420);
      person(f, 'cwy_kettrin31', 150 + t * 50, 440, 0.95, { dir: 'e', act: 'sit' });
      paintBicycle(new Pen(f, 150 + t * 50, 460, 1), true);
    },
    subs: [{ at: 0.6, text: 'Догнал. Теперь бы не перегнать.' }],
  },
];

/** Two years lie far apart, and something rings behind the van all the way. */
const homeward = (): Shot[] => [
  {
    dur: 3.4,
    art(f, t, game) {
      f.px.set(highwayBg(false).px);
      roadLines(f, t, { speed: 160 + t * 260, ys: [360, 440] });
      const x = 190 + t * 50;
      if (t > 1.8) fireTrails(f, [0, x - 60], [398, 412], t);
      paintVan(new Pen(f, x, 404 + Math.sin(t * 30), 1.2), false);
      if (t > 1.4) sparks(f, [x - 90, 240, 200, 170], t, Math.floor((t - 1.4) * 7));
      if (t > 3.2) f.px.fill(game.softFlash ? C.stone[3] : C.white);
    },
    subs: [
      { at: 0.4, text: 'Вуффл. Помедленнее.' },
      { at: 1.8, text: 'Гав. (Не достаю до тормоза.)' },
    ],
  },
  {
    dur: 5.2,
    art(f, t) {
      f.px.fill(C.night[0]);
      for (let i = 0; i < 18; i++) {
        // Each clock flies outwards at 120 pixels a second from 12 to 432, then starts again near
        // the middle, a round of 3.5 seconds. Its size follows the distance, from about 0.25 to
        // 1.86, so it seems to come nearer.
        const far = ((i * 67 + t * 120) % 420) + 12;
        const turn = i * 2.4 + t * 0.3;
        const [x, y] = [320 + Math.cos(turn) * far, 220 + Math.sin(turn) * far * 0.7];
        clock(new Pen(f, x, y, 0.2 + far / 260), 0, 0, 18, i % 2 ? C.gold : C.steel, (t * 0.8 + i * 0.13) % 1);
      }
      // Van and bicycle take the same sway with opposite signs, so one rises as the other sinks;
      // the trail goes with the bicycle.
      const sway = Math.sin(t * 2) * 14;
      fireTrails(f, [60, 150], [Math.round(318 - sway)], t);
      paintBicycle(new Pen(f, 190, 330 - sway, 0.8), true);
      paintVan(new Pen(f, 410, 300 + sway, 0.9), false);
    },
    subs: [
      { at: 0.4, text: 'Кеттрин! За нами кто-то едет!' },
      { at: 2.2, text: 'Никого. Просто звенит.' },
      { at: 3.8, text: 'Дзынь.' },
    ],
  },
];

/**
 * The keys are the names that play is given and that the closeup carries as film; a builder left
 * out here can be reached by neither.
 */
export const FILMS = {
  nightmare,
  bedroom,
  circuitsSet,
  highway,
  arrival,
  squareChase,
  drillBlast,
  rewrite,
  rocketRide,
  homeward,
} as const;
export type FilmName = keyof typeof FILMS;

// ── Title and credits ──

export function titleArt(f: Buf, t: number): void {
  f.px.set(highwayBg(true).px);
  roadLines(f, t, { speed: 90, ys: [452] });
  // Two who wait for something else go past, as fast as the posts.
  const waiting = cached('waiting', 130, 104, (b) => paintBench(new Pen(b, 64, 100), 0, 0));
  // The doubled % keeps the result between 0 and 1400 even when 560 - t * 45 is negative. The
  // bench starts at x = 420 and, being 130 wide, is out of sight at -140 after some 12.4 seconds;
  // then it comes back from the right, a round of about 31 seconds.
  blit(f, waiting, ((((560 - t * 45) % 1400) + 1400) % 1400) - 140, 236);
  paintVan(new Pen(f, 108, 436 + Math.sin(t * 14) * 0.6, 1.15), false);
  if (t % 9 > 7) sparks(f, [40, 270, 160, 160], t, 3);
  person(f, 'woffle', 560, 446, 1, { dir: 'w', walk: (t * 1.8) % 1, talk: t % 5 < 0.4 });
}
export function creditsArt(f: Buf, t: number): void {
  f.px.set(night().px);
  const x = ((t * 26) % 900) - 120;
  fireTrails(f, [x - 90, x - 24], [206], t);
  person(f, 'cwy_kettrin31', x, 200, 0.5, { dir: 'e', act: 'sit' });
  paintBicycle(new Pen(f, x, 212, 0.54), true);
  rectFill(f, 0, 476, 640, 4, C.black);
}
/**
 * Leaves rows 30 to 429 free. It must run after the art, which paints the whole frame; the lower
 * bar lies behind the lines that play sets at y 474.
 */
export const letterbox = (f: Buf): void => {
  rectFill(f, 0, 0, 640, 30, C.black);
  rectFill(f, 0, 430, 640, 50, C.black);
};
