/*
 * Paints the corridor and all that is in it as seen from above, from the floor up to the speed
 * lines, without changing the game. Floor and furniture are pictures drawn through `keep`, each
 * under a key that names what it depends on; tortoise, items and chair are drawn anew because they
 * move in themselves. Their small motions and the speed lines run on `scrollY`, so they are tied
 * to the way covered and not to the clock.
 */
import { fillDisc } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { outlined, uiFont } from '../../kit/game-message.ts';
import { ball, block, box, type Context, keep, shade } from '../frame/brush.ts';
import type { AppOgChairs } from './chairs.ts';
import { type Item, type Obstacle, obstacleSizes, view } from './things.ts';

const carpets = ['#7c8ca0', '#8c7c6c', '#6c8474', '#94706c', '#606c88', '#8c6478'];
/** The pattern of floor and walls repeats after so many pixels. */
const period = 240;

export function paintChairs(context: Context, game: AppOgChairs): void {
  const { player, safeTimer } = game;
  const carpet = carpets[game.department % carpets.length]!;
  const offset = Math.floor(game.scrollY) % period;
  // Starts one period above the offset so that no gap opens at the top. A `scrollY` of 250 gives
  // 10, and pictures at -230, 10 and so on; as it grows, the floor moves down.
  for (let y = offset - period; y < view.height; y += period) context.drawImage(corridor(carpet), 0, y);
  const soft = game.obstacles.filter(({ type }) => type === 'puddle' || type === 'papers');
  // Anything not flat counts as hard, so a new kind of obstacle lands here, above the tortoise.
  const hard = game.obstacles.filter((obstacle) => !soft.includes(obstacle));
  for (const obstacle of soft) context.drawImage(obstaclePicture(obstacle), at(obstacle.x), at(obstacle.y));
  if (game.tortoise) paintTortoise(context, 302, at(game.tortoise.y), game.scrollY); // It also gets below a cabinet.
  for (const obstacle of hard) context.drawImage(obstaclePicture(obstacle), at(obstacle.x), at(obstacle.y));
  for (const item of game.items) paintItem(context, item, game.scrollY);
  // While nothing can hit the chair it blinks, shown for 6 frames in 10. At 0 the test holds, so
  // it is drawn normally.
  if (safeTimer % 10 < 6) paintChair(context, player);
  if (game.gameState === 'playing') paintWorth(context, game.metrePoints);
  if (player.boostTimer === 0) return;
  context.globalAlpha = 0.4;
  for (let line = 0; line < 9; line++) {
    // The lines run three times as fast as the floor and wrap round at the bottom; 97 apart, they
    // do not form a row.
    const y = (line * 97 + game.scrollY * 3) % view.height;
    box(context, '#fff', 46 + line * 33, y, 1, 34);
  }
  context.globalAlpha = 1;
}

function paintTortoise(context: Context, x: number, y: number, way: number): void {
  // Swings between -3 and 3 with the way rolled, not with the tortoise's own pace.
  const stride = Math.sin(way / 5) * 3;
  fillDisc(context, 'rgba(0, 0, 0, 0.3)', x + 3, y + 4, 14);
  // The third number is the direction of the step: legs diagonally opposite move together, the
  // other two against them.
  for (const [dx, dy, side] of [
    [-11, -9, 1],
    [11, -9, -1],
    [-11, 9, -1],
    [11, 9, 1],
  ] as const)
    fillDisc(context, '#98a850', x + dx, y + dy + side * stride, 4);
  fillDisc(context, '#98a850', x, y - 17 + Math.abs(stride) / 2, 5);
  for (const eye of [-3, 2]) box(context, '#181818', x + eye, y - 20 + Math.round(Math.abs(stride) / 2), 2, 2);
  // The shell comes after legs and head and hides their inner ends.
  ball(context, '#6c8838', x, y, 14);
  block(context, '#f4ecd0', x - 8, y - 5, 16, 11); // An envelope, tied on.
  box(context, '#c8b890', x - 6, y - 3, 5, 1);
  box(context, '#c8b890', x + 1, y - 3, 5, 1);
  box(context, '#c8b890', x - 2, y - 1, 4, 1);
  box(context, '#d04038', x + 3, y + 1, 3, 3);
  box(context, '#b03030', x - 13, y, 26, 1);
}

/** What a metre brings at this speed. */
function paintWorth(context: Context, points: number): void {
  // The usual single point is not worth a sign; ×0 appears in grey and ×5 in yellow.
  if (points === 1) return;
  context.font = uiFont(22, 'bold');
  context.textBaseline = 'alphabetic';
  outlined(context, `×${points}`, 296, 28, points ? '#ffe060' : '#c0c8d0');
}

/**
 * Whole pixels keep the pictures sharp; at fractions the canvas would smear them.
 */
const at = Math.round;

/** Carpet tiles between two walls with doors, radiators and notices, all seen from above. */
const corridor = (carpet: string) =>
  keep(`corridor ${carpet}`, view.width, period, (context) => {
    // A source of its own with a fixed seed: the fibres lie the same on each carpet, and the
    // game's own chances are not used up by painting.
    const random = mulberry32(7);
    for (let y = 0; y < period; y += 40) {
      for (let x = 40; x < 320; x += 40) {
        // A chequerboard that repeats every 80 pixels. The period of 240 is a multiple of that, so
        // the pictures join without a seam; keep it so.
        box(context, shade(carpet, (x + y) % 80 ? 0.94 : 1), x, y, 40, 40);
        for (let fibre = 0; fibre < 14; fibre++) {
          box(context, shade(carpet, 0.84), x + Math.floor(random() * 39), y + Math.floor(random() * 39), 1, 1);
        }
      }
    }
    for (const [wall, edge, rail] of [
      [0, 34, 38],
      [326, 320, 320],
    ] as const) {
      box(context, '#d8d0b8', wall, 0, 34, period);
      box(context, '#b0a890', edge, 0, 6, period);
      box(context, '#685c48', rail, 0, 2, period);
    }
    for (const [x, y] of [
      [4, 24],
      [330, 130],
    ] as const) {
      block(context, '#a06c40', x, y, 26, 62);
      box(context, '#805030', x + 4, y + 6, 18, 50);
      // The knob sits on the side towards the corridor: right on the left door, left on the right
      // one.
      fillDisc(context, '#e8c850', x === 4 ? 24 : 336, y + 32, 2);
    }
    block(context, '#f0f0e8', 8, 130, 18, 24);
    for (let line = 0; line < 5; line++) box(context, '#8890a0', 11, 134 + line * 4, 12, 1);
    for (let rib = 0; rib < 9; rib++) block(context, '#e8ecec', 332, 24 + rib * 7, 18, 6);
    fillDisc(context, '#805830', 18, 200, 11);
    for (const [dx, dy] of [
      [0, -6],
      [6, 0],
      [0, 6],
      [-6, 0],
      [0, 0],
    ] as const)
      fillDisc(context, '#3c8c48', 18 + dx, 200 + dy, 6);
    // Painted last, over the tiles: the shadow of the left wall.
    box(context, 'rgba(0, 0, 0, 0.18)', 40, 0, 5, period);
  });

const obstaclePicture = ({ type }: Obstacle) => {
  const [width, height] = obstacleSizes[type];
  // Three pixels wider and four higher than the obstacle itself, to hold the shadow. The corner
  // stays the same, so picture and contact box agree. All obstacles of a type share a key, so a
  // painter may depend on nothing but the type.
  return keep(`obstacle ${type}`, width + 3, height + 4, (context) => {
    if (type === 'plant' || type === 'colleague')
      fillDisc(context, 'rgba(0, 0, 0, 0.3)', width / 2 + 3, height / 2 + 4, 11);
    else if (type !== 'puddle' && type !== 'papers') box(context, 'rgba(0, 0, 0, 0.3)', 3, 4, width, height);
    obstaclePainters[type](context);
  });
};

/**
 * Each painter draws from its own corner at 0, 0, and the type demands one for each kind of
 * obstacle.
 */
const obstaclePainters: Record<Obstacle['type'], (context: Context) => void> = {
  cabinet(context) {
    block(context, '#8c98a4', 0, 0, 34, 30);
    box(context, '#707c88', 3, 20, 28, 1);
    block(context, '#a8b4c0', 2, 22, 30, 7);
    box(context, '#404850', 13, 25, 8, 2);
    block(context, '#e8e0c8', 6, 4, 14, 11);
    block(context, '#d8a860', 10, 7, 14, 10);
  },
  plant(context) {
    fillDisc(context, '#a05c34', 13, 13, 12);
    fillDisc(context, '#5c3c24', 13, 13, 9);
    for (let leaf = 0; leaf < 9; leaf++) {
      // Nine leaves at steps of 0.7 go almost once round (the last is at 5.6 of 6.28), on two
      // radii in turn so that the plant looks ragged.
      const angle = leaf * 0.7;
      const reach = leaf % 2 ? 7 : 9;
      fillDisc(
        context,
        leaf % 2 ? '#48a858' : '#2c7c40',
        13 + Math.cos(angle) * reach,
        13 + Math.sin(angle) * reach,
        4,
      );
    }
    fillDisc(context, '#68c870', 13, 13, 4);
  },
  copier(context) {
    block(context, '#d8dcd4', 0, 0, 38, 34);
    block(context, '#405060', 4, 4, 22, 16);
    box(context, '#80e8c0', 6, 10, 18, 2);
    block(context, '#b8bcb4', 28, 4, 8, 16);
    for (let key = 0; key < 4; key++) box(context, key ? '#606870' : '#40c050', 30, 6 + key * 3, 4, 2);
    block(context, '#fff', 8, 24, 16, 10);
  },
  boxes(context) {
    block(context, '#b88850', 0, 2, 30, 26);
    box(context, '#d8c090', 0, 13, 30, 4);
    block(context, '#c89860', 8, 0, 18, 16);
    box(context, '#e0c898', 15, 0, 4, 16);
  },
  colleague(context) {
    fillDisc(context, '#305088', 5, 12, 5);
    fillDisc(context, '#305088', 17, 12, 5);
    box(context, '#305088', 5, 7, 12, 10);
    box(context, '#fff', 9, 15, 4, 3);
    fillDisc(context, '#e8b890', 11, 11, 6);
    // The hair is as large as the head but two pixels higher, which leaves a strip of face towards
    // the chair.
    fillDisc(context, '#583820', 11, 9, 6);
    block(context, '#fff', 5, 16, 8, 6);
  },
  puddle(context) {
    // Drawn three times with a growing inset, the pool gets a dark rim and a lighter middle. The
    // inset must not exceed 6, the smallest radius, because `ellipse` throws on a negative one.
    const pool = (colour: string, inset: number) => {
      context.fillStyle = colour;
      for (const [x, y, width, height] of [
        [17, 12, 15, 9],
        [28, 15, 11, 8],
        [9, 17, 8, 6],
      ] as const) {
        // A new path for each ellipse; in a single one, lines would join them.
        context.beginPath();
        context.ellipse(x, y, width - inset, height - inset, 0, 0, 2 * Math.PI);
        context.fill();
      }
    };
    pool('#30486c', 0);
    pool('#5888b0', 1);
    pool('#6c9cc4', 4);
    for (const [x, y, width] of [
      [10, 8, 10],
      [7, 10, 5],
      [26, 18, 7],
    ] as const)
      box(context, '#d8f0ff', x, y, width, 1);
  },
  papers(context) {
    for (const [x, y, angle] of [
      [4, 6, -0.3],
      [18, 2, 0.3],
      [11, 10, 0.1],
      [24, 12, -0.2],
    ] as const) {
      context.save();
      // Moves the origin to the middle of the sheet, so that it turns about itself. Without the
      // restore below, each sheet would also inherit the turns of those before it.
      context.translate(x + 5, y + 7);
      context.rotate(angle);
      block(context, '#f4f4ec', -5, -7, 11, 14);
      for (let line = 0; line < 4; line++) box(context, '#98a0b0', -3, -4 + line * 3, 7, 1);
      context.restore();
    }
  },
};

function paintItem(context: Context, { type, x, y }: Item, time: number): void {
  context.save();
  // Bobs up to 2 pixels with the way rolled. This is for the eye alone: the item's `y`, used for
  // contact, stays as it is.
  context.translate(at(x), at(y + Math.sin(time / 18) * 2));
  context.globalAlpha = 0.35;
  fillDisc(context, '#fff8a0', 8, 8, 13);
  context.globalAlpha = 1;
  if (type === 'coffee') {
    fillDisc(context, '#fff', 8, 8, 8);
    fillDisc(context, '#6c3c1c', 8, 8, 6);
    box(context, '#b88858', 5, 6, 4, 2);
    box(context, '#fff', 15, 6, 4, 4);
  } else if (type === 'doughnut') {
    fillDisc(context, '#d89850', 8, 8, 8);
    fillDisc(context, '#f080b0', 8, 7, 7);
    fillDisc(context, '#8c5c30', 8, 8, 3);
    for (const [dx, dy] of [
      [3, 5],
      [8, 2],
      [12, 6],
      [11, 11],
      [4, 10],
    ] as const)
      box(context, '#fff060', dx, dy, 2, 1);
  } else if (type === 'stapler') {
    block(context, '#c83038', 0, 4, 16, 9);
    box(context, '#d0d8e0', 1, 13, 15, 2);
    box(context, '#f08888', 2, 5, 11, 2);
  } else {
    // Whatever is none of the three above is drawn as a folder.
    block(context, '#e8b840', 0, 3, 16, 12);
    block(context, '#f0cc68', 0, 1, 7, 4);
    box(context, '#fff', 4, 7, 8, 5);
  }
  context.restore();
}

/** The racer from above: five castors, a seat, a shirt, and a tie that flies behind. */
function paintChair(context: Context, { x, y, vx, spinTimer, boostTimer }: AppOgChairs['player']): void {
  context.save();
  context.translate(at(x), at(y));
  // Leans into the curve, about 0.24 radians at full sideways speed, plus the skid: from 32 down
  // to 0 it makes one full turn and ends upright without a jump.
  context.rotate(vx * 0.06 + (spinTimer / 32) * 2 * Math.PI);
  fillDisc(context, 'rgba(0, 0, 0, 0.3)', 3, 4, 14);
  for (let leg = 0; leg < 5; leg++) {
    // The first leg points straight ahead, the others follow 72 degrees apart.
    const angle = (leg / 5) * 2 * Math.PI - Math.PI / 2;
    fillDisc(context, '#202428', Math.cos(angle) * 13, Math.sin(angle) * 13, 3);
  }
  block(context, '#2c3440', -11, -8, 22, 19);
  block(context, '#404c5c', -10, 8, 20, 7);
  box(context, '#303c64', -7, -16, 5, 12); // Legs, out in front.
  box(context, '#303c64', 2, -16, 5, 12);
  box(context, '#181818', -7, -18, 5, 4);
  box(context, '#181818', 2, -18, 5, 4);
  block(context, '#f0f0f0', -10, -4, 20, 10);
  // With coffee the tie grows from 11 to 17 pixels.
  box(context, '#c83038', -1, 4, 3, 11 + (boostTimer > 0 ? 6 : 0));
  ball(context, '#684028', 0, 1, 6);
  context.restore();
}
