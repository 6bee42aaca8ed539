/*
 * Paints a theatre hall in two layers. The fixed scenery, from curtain to floor light, is drawn by
 * paint and registered through placeSet, while hallSprites returns the drawables for whatever
 * moves or depends on the state of play. Those drawables read time, flags and visit from the game
 * and pass the camera offset camX to the draw helpers. Positions are shared by number: the floor
 * plan, the hotspots, the painted shadows and the sprites repeat the same coordinates, so a prop
 * has to be moved in all of them together.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { blit, grad, hash, light, line, rectFill } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { boards, pool, shadowUnder, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { greenmered } from '../facts.ts';
import { fight, isLanderDown } from '../fight.ts';
import { beam, crystal, crystalFront, landerSprite, rot90, talisman, wheel } from './props.ts';

/**
 * The first block lies under the platform painted around x 240, the second under the tank drawn
 * from x 386 to 456. Neither follows its picture by itself.
 */
const plan = {
  w: 480,
  floor: [[10, 148, 470, 148, 474, 196, 6, 196]],
  blocks: [
    [214, 146, 266, 146, 266, 154, 214, 154],
    [384, 146, 462, 146, 462, 156, 384, 156],
  ],
  depth: [146, 0.95, 196, 1.1],
} satisfies Plan;

/**
 * The first four numbers of an entry frame the picture. The tank's 386, 74, 70, 74 is the span
 * from its top rail at y 74 down to the lower edge of its base at y 148.
 */
export const hall = {
  exit: at(8, 62, 38, 86, 44, 166),
  wheel: at(74, 58, 68, 80, 108, 162),
  cup: at(80, 30, 24, 18, 108, 162),
  box: at(158, 94, 48, 58, 176, 164),
  saw: at(144, 78, 14, 40, 150, 162),
  crystal: at(214, 44, 52, 100, 240, 162),
  crane: at(288, 104, 16, 46, 284, 164),
  lander: at(306, 16, 62, 92, 372, 166, 'w'),
  tank: at(386, 74, 70, 74, 392, 168),
  curtain: at(0, 0, 480, 30, 240, 166),
} as const;

function paint(buf: Buf): void {
  const pen = new Pen(buf);
  // A curtain with stars, in folds.
  pen.rect(0, 0, 480, 148).each((x, y) => {
    const fold = Math.sin(x / 7 + Math.sin(x / 41) * 2) * 0.5 + 0.5;
    // The fold value runs from 0 to 1 and is cut into three shades. At x 0 it is 0.5 and gives
    // step 1; at x 11 it is about 0.93 and gives step 2.
    const step = fold > 0.75 ? 2 : fold > 0.28 ? 1 : 0;
    buf.set(x, y, hash(x, y, 3) < 0.05 ? C.plum[Math.max(0, step)]! : C.purple[step]!);
  });
  for (let star = 0; star < 46; star++) {
    const [x, y] = [hash(star, 1, 7) * 470 + 5, 34 + hash(star, 2, 7) * 96];
    for (const [dx, dy] of [
      [0, 0],
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const)
      buf.set(x + dx, y + dy, dx || dy ? C.gold[2] : C.lamp);
  }
  // Twelve swags of 40 pixels fill the 480. The control point at y 32 pulls the hem down to y 22
  // at its middle, and the gold trim runs one pixel lower.
  for (let x = 0; x < 480; x += 40) {
    const swag = pen.path(`M${x} 0 L${x + 40} 0 L${x + 40} 12 Q${x + 20} 32 ${x} 12 Z`);
    thing(pen, swag, C.red, { b: 2 });
    pen.curve(`M${x} 13 Q${x + 20} 33 ${x + 40} 13`, C.gold[3]);
  }
  boards(buf, 146, C.oak, { base: 1, wide: 28 });
  rectFill(buf, 0, 143, 480, 4, C.gold[1]);
  rectFill(buf, 0, 143, 480, 1, C.gold[3]);
  // Footlights.
  for (let x = 14; x < 480; x += 32)
    thing(pen, pen.path(`M${x} 199 Q${x + 6} 190 ${x + 12} 199 Z`), C.gold, { b: 4, sh: 0 });
  thing(pen, pen.rect(4, 56, 46, 92), C.gold, { b: 2 });
  pen.part(pen.rect(10, 62, 34, 86), C.night, flat(0));
  grad(buf, pen.rect(10, 62, 34, 86), C.purple, (_, y) => 0.1 + (y - 62) / 200);
  // A platform for somebody who has risen.
  shadowUnder(buf, 240, 151, 40, 5);
  thing(pen, pen.ell(240, 147, 34, 6.4), C.gold, { b: 2 });
  thing(pen, pen.ell(240, 144, 30, 5), C.orchid, { b: 3, sh: 0 });
  // These three shadows belong to the wheel, the box and the tank, which are drawn later as
  // sprites but keep their places, so the shadows can stay in the backdrop.
  shadowUnder(buf, 108, 139, 20, 3);
  shadowUnder(buf, 182, 152, 24, 3);
  shadowUnder(buf, 420, 154, 38, 5);
  // Cones of light.
  for (const [x, w] of [
    [108, 44],
    [240, 50],
    [420, 46],
  ] as const)
    light(buf, pen.poly([x - 8, 20, x + 8, 20, x + w, 170, x - w, 170]), 0, (_, y) => 0.35 + y / 500);
  for (const x of [108, 240, 420]) pool(buf, x, 168, 52, 14, 0.9);
  vignette(buf, 1.2, 240, 112);
}

/**
 * The look type is a bare object because paint takes nothing but the buffer. Anything that changes
 * during play has to go into hallSprites instead.
 */
export const hallSet = placeSet<object, typeof plan>(plan, { paint });

// ── What turns, hangs and boils ──

function drawWheel(frame: Buf, g: Game, camX: number): void {
  // This pen shifts by -camX and so takes room coordinates. Helpers given the frame directly, such
  // as line, blit and light, need camX subtracted by hand.
  const pen = new Pen(frame, -camX, 0);
  wheel(pen, 108, 92, 28, g.time * 2.2);
  for (const x of [90, 126]) {
    line(frame, x - camX, 0, x - camX, 34, C.grey[3]);
    line(frame, x + 1 - camX, 0, x + 1 - camX, 34, C.grey[5]);
    if (x === 90 && g.has('mtal')) pen.part(pen.ell(96, 40, 6, 3.4, 0.9), C.grey, { b: 4 });
    else pen.part(pen.ell(x, 40, 7, 5), C.grey, { b: 4 });
  }
  if (!g.has('mtal')) talisman(pen, 90, 41, 'mtal', 3.4);
}

const landers = new Map<string, Buf>();
/**
 * Builds a sprite on the first request for its key and hands out the same buffer afterwards. The
 * key must name whatever alters the picture: here up, up0 to up3, and down, six buffers at most.
 * Since they are shared, callers should copy from them and not draw into them.
 */
const landerOf = (key: string, made: () => Buf): Buf => {
  let kept = landers.get(key);
  if (!kept) landers.set(key, (kept = made()));
  return kept;
};

function drawLander(frame: Buf, { time, visit }: Game, camX: number, isDown: boolean): void {
  const fire = Boolean(visit.fireT) && time < Number(visit.fireT);
  // Four flame frames at ten a second: at time 2.37 the floor is 23, which leaves frame 3. Without
  // fire k stays 0.
  const k = fire ? Math.floor(time * 10) % 4 : 0;
  // Kept as a function so that the upright sprite is not built when the lander is already down.
  const upright = () => landerOf(fire ? `up${k}` : 'up', () => landerSprite({ fire, k }));
  const pen = new Pen(frame, -camX, 0);
  if (!isDown) {
    pen.part(pen.rect(294, 4, 5, 146), C.wood, { b: 2 });
    pen.part(pen.rect(294, 4, 40, 4), C.wood, { b: 3 });
    pen.line(330, 8, 330, 18, C.grey[4]);
    pen.part(pen.ell(330, 161, 13, 3), C.red, flat(2));
    pen.part(pen.ell(330, 161, 7, 1.6), C.grey, flat(4));
    blit(frame, upright(), 290 - camX, 2);
    if (fire) light(frame, ellipseMask(330 - camX, 160, 60, 16), 1);
    return;
  }
  pen.part(pen.rect(294, 128, 5, 22), C.wood, { b: 2 });
  blit(
    frame,
    landerOf('down', () => rot90(landerSprite())),
    300 - camX,
    72,
    true,
  );
  if (!fire) return;
  // The flame finds its way below the bath.
  for (const [high, ramp, b] of [
    [15, C.red, 3],
    [11, C.orange, 4],
    [6, C.yellow, 4],
  ] as const)
    for (let tongue = 0; tongue < 9; tongue++) {
      const x = 393 + tongue * 7;
      // The tip rises zero to four pixels above the base height, differently for neighbouring
      // tongues. With high 15, tongue 2 and k 1 the remainder is 3, so the tip is at 143. The tall
      // red row is drawn first, so that the shorter orange and yellow rows stay visible in front
      // of it.
      const tip = 161 - high - ((tongue * 5 + k * 3) % 5);
      pen.part(
        pen.path(
          `M${x - 5} 161 Q${x - 4} ${tip + 5} ${x + ((tongue + k) % 3) - 1} ${tip} Q${x + 4} ${tip + 5} ${x + 5} 161 Z`,
        ),
        ramp,
        flat(b),
      );
    }
  light(frame, ellipseMask(420 - camX, 158, 66, 16), 1);
}

/** An upright coffin of the friendly kind: before whoever is in it, but for his head. */
function drawBox(frame: Buf, camX: number, isSawn: boolean): void {
  // Each half moves five pixels, in opposite directions: the upper one starts at x 157 and the
  // lower one at 167.
  const apart = isSawn ? 5 : 0;
  const pen = new Pen(frame, -camX, 0);
  for (const [x, y, h] of [
    [162 - apart, 110, 20],
    [162 + apart, 130, 22],
  ] as const) {
    pen.part(pen.rect(x, y, 40, h), C.blue, { b: 2 });
    for (const [dx, dy] of [
      [8, 6],
      [20, 12],
      [32, 5],
    ] as const) {
      pen.dot(x + dx - 1, y + dy, 3, 1, C.yellow[4]);
      pen.dot(x + dx, y + dy - 1, 1, 3, C.yellow[4]);
    }
    pen.dot(x, y + (y === 110 ? 0 : h - 2), 40, 2, C.gold[3]);
  }
  if (isSawn) pen.dot(160, 129, 44, 2, C.black);
}

function drawTank(frame: Buf, { flags, time, visit }: Game, camX: number): void {
  const pen = new Pen(frame, -camX, 0);
  const isBoiling = Boolean(visit.boilT) && !flags.boiled;
  const level = visit.drunk ? 139 : 94;
  const water = pen.rect(390, level, 61, 143 - level);
  water.each((x, y) => {
    // The loop delivers frame coordinates, so camX is added back to tie the wave to the room. The
    // surface line below uses the same phase in room coordinates and therefore sits exactly on the
    // water's top row.
    const wave = Math.round(Math.sin((x + camX) / 6 + time * 3));
    if (y < level + 2 + wave) return;
    // Painting alternate pixels, like a chessboard, lets whatever stands behind the water show
    // through.
    if ((x + y) % 2 === 0)
      frame.set(x, y, isBoiling && (x * 3 + y + Math.floor(time * 9)) % 11 === 0 ? C.white : C.sky[y > 120 ? 1 : 2]);
  });
  if (!visit.drunk)
    for (let x = 391; x < 450; x++) pen.px(x, level + 2 + Math.round(Math.sin(x / 6 + time * 3)), C.sky[4]);
  for (let bubble = 0; bubble < (isBoiling ? 16 : 5); bubble++) {
    // The remainder keeps the climb below 44, so a bubble starting at y 140 vanishes near y 96,
    // the mean surface of the full tank, and begins again at the bottom.
    const rise = (time * (isBoiling ? 46 : 16) + bubble * 23) % 44;
    if (!visit.drunk) pen.dot(394 + ((bubble * 17) % 54), 140 - rise, 2, 2, C.sky[4]);
  }
  if (isBoiling)
    for (let puff = 0; puff < 7; puff++) {
      const up = (time * 22 + puff * 17) % 74;
      pen.part(
        pen.ell(404 + puff * 6 + Math.sin(time * 2 + puff) * 6, 88 - up, 4 + up / 9, 3 + up / 12),
        C.grey,
        flat(up > 40 ? 3 : 5),
      );
    }
  for (const x of [388, 451]) pen.part(pen.rect(x, 76, 3, 70), C.steel, { b: 3, sh: 0 });
  pen.part(pen.rect(386, 143, 70, 5), C.gold, { b: 3 });
  pen.part(pen.rect(386, 74, 70, 3), C.gold, { b: 4, sh: 0 });
  for (const x of [391, 447]) pen.part(pen.rect(x, 148, 5, 7), C.gold, { b: 1, sh: 0 });
  pen.line(396, 82, 396, 132, C.sky[4]);
}

export function hallSprites(g: Game): Drawable[] {
  const { time, visit } = g;
  const now = fight(g);
  const isLit = Boolean(now || greenmered(g) || visit.prism);
  return [
    {
      y: 1,
      draw(frame, camX) {
        drawWheel(frame, g, camX);
        const pen = new Pen(frame, -camX, 0);
        if (greenmered(g)) beam(frame, 240 - camX, 44, 240 - camX, 0, time, 6);
        // The box has a back, too.
        pen.part(pen.rect(163, 78, 38, 72), C.navy, { b: 1, sh: 0 });
        if (!g.has('saw')) {
          pen.part(pen.poly([147, 84, 155, 86, 153, 114, 149, 114]), C.grey, { b: 4, sh: 0 });
          for (let tooth = 0; tooth < 7; tooth++) pen.dot(146, 86 + tooth * 4, 2, 2, C.grey[2]);
          for (const y of [79, 114]) pen.part(pen.rect(148, y, 5, 5), C.oak, { b: 3, sh: 0 });
        }
        // This is the back of the crystal. The figure is drawn after it, and crystalFront comes as
        // a separate drawable at depth 137, which puts the figure inside the glass.
        crystal(pen, 240, 144, 1.25, isLit);
        if (now)
          g.art.spr(
            frame,
            'plimb',
            { dir: 's', act: 'grin', blink: time % 3 < 0.15 },
            0.9,
            240 - camX,
            136 - Math.abs(Math.sin(time * 2)) * 4,
          );
      },
    },
    // The guru's own glass, or the assistant's.
    { y: 137, draw: (frame, camX) => crystalFront(frame, 240 - camX, 144) },
    {
      y: now?.trap === 3 ? 60 : isLanderDown(g) && visit.fireT ? 157 : 139,
      // The depth above changes with the scene: 60 during trap 3, 157 once the lander is down and
      // a fire time is set, otherwise 139. At 157 it lies deeper in the order than the tank's 142,
      // so the flames belong in front of the bath.
      draw: (frame, camX) => drawLander(frame, g, camX, isLanderDown(g)),
    },
    { y: 151, draw: (frame, camX) => drawBox(frame, camX, Boolean(now?.sawn)) },
    { y: 142, draw: (frame, camX) => drawTank(frame, g, camX) },
    {
      y: 170,
      draw(frame, camX) {
        if (!visit.prism) return;
        // White goes in at the left, three colours come out at the right.
        const t = time - Number(visit.prism);
        // The white ray grows 50 columns a second and is complete at 26 columns, after about half
        // a second, before the coloured rays begin at 0.7.
        for (let i = 0; i < Math.min(26, t * 50); i++)
          for (const d of [-2, -1, 0, 1]) frame.set(210 + i - camX, 134 - i * 0.9 + d, C.white);
        if (t < 0.7) return;
        // The index sets the slope, 0.1, 0.26 or 0.42, so the rays fan out from one point. At t
        // 1.0 each is 48 columns long, and growth stops at 120.
        for (const [at3, colour] of [C.red[3], C.slime[3], C.sky[3]].entries())
          for (let i = 0; i < Math.min(120, (t - 0.7) * 160); i++)
            for (const d of [-1, 0, 1]) frame.set(252 + i - camX, 100 + i * (0.1 + at3 * 0.16) + d, colour);
      },
    },
  ];
}
