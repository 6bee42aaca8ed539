/*
 * Paints one frame of the run along the corridor, reading the game without changing it. Everything
 * in the corridor is drawn in course coordinates under a shift by scrollX: wall, door, tables,
 * items, things, figure and, at the very start, the desk. After that shift is undone, the bonus
 * and the bar of progress are drawn in view coordinates and stay in place. Movement such as
 * bobbing, blinking and running legs is worked out from time, so nothing is remembered from frame
 * to frame.
 */
import { fillDisc, fillShape } from '#lib/canvas.ts';
import { inLanguage } from '#shell/texts.ts';
import { outlined, uiFont } from '../../kit/game-message.ts';
import { ball, block, box, type Context, keep, shade } from '../frame/brush.ts';
import { floorY, type Item, type Table, type Thing, view } from './course.ts';
import type { AppOgRush } from './rush.ts';

/** Wall and sky of each floor: the lower, the later. */
const walls = ['#b8c0a0', '#c0a890', '#98a8c0'];
/**
 * Both lists are read at level - 1, so a further level needs an entry in each.
 */
const skies = [
  ['#f08850', '#f8d890'],
  ['#984878', '#f08858'],
  ['#182048', '#604878'],
] as const;
/**
 * As wide as the view, so two stretches are enough to cover any scroll position.
 */
const period = 480;

export function paintRush(context: Context, game: AppOgRush): void {
  const { player, course, scrollX, level, time, safeTimer } = game;
  // Strict on both sides: what merely touches an edge of the view is left out.
  const isVisible = (x: number, width: number) => x + width > scrollX && x < scrollX + view.width;
  context.save();
  context.translate(-scrollX, 0);
  // Starts at the last multiple of 480 not beyond scrollX: at 700 the stretches go to 480 and 960,
  // which covers 700 to 1180.
  for (let x = Math.floor(scrollX / period) * period; x < scrollX + view.width; x += period) {
    context.drawImage(wall(level), x, 0);
  }
  paintDoor(context, course.length - 60, level);
  for (const table of course.tables) if (isVisible(table.x, table.width)) paintTable(context, table);
  for (const item of course.items) if (isVisible(item.x, 14)) paintItem(context, item, time);
  for (const thing of course.things) {
    // One width for all things, a little more than the widest, the puddle of 36.
    if (!isVisible(thing.x, 40)) continue;
    context.save();
    context.translate(Math.round(thing.x), thing.y);
    thingPainters[thing.type](context, time);
    context.restore();
  }
  // Hidden in 4 frames of every 10 while the timer runs; at 0 the remainder is 0 and the figure is
  // steadily visible.
  if (safeTimer % 10 < 6) paintFigure(context, player, game.isOnFloor, time);
  // The desk ends at 54, so from a scroll of 60 on it is out of sight.
  if (level === 1 && scrollX < 60) paintDesk(context, game);
  context.restore();
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'alphabetic';
  outlined(context, inLanguage([`Премия ${game.bonus}`, `Bonus ${game.bonus}`]), view.width - 50, 18, '#fff0a0');
  // The door frame starts 66 before the end of the course, and there the bar is full. On a course
  // of 4400 a player at 2167 is halfway, which gives 80 of the 160 pixels. The limit of 1 keeps
  // the bar in its trough beyond that.
  const way = Math.min(1, player.x / (course.length - 66));
  box(context, 'rgba(0, 0, 0, 0.4)', 10, 10, 160, 6);
  box(context, '#fff0a0', 10, 11, Math.round(160 * way), 4);
}

/** A stretch of the corridor: windows with the evening in them, doors, a notice board, lamps. */
const wall = (level: number) =>
  keep(`rush wall ${level}`, period, view.height, (context) => {
    // The key given to keep contains the level because colours, sky and houses all depend on it.
    const colour = walls[level - 1]!;
    box(context, colour, 0, 0, period, floorY);
    box(context, shade(colour, 0.82), 0, 150, period, floorY - 150);
    box(context, shade(colour, 0.6), 0, 148, period, 3);
    box(context, '#e8e4d8', 0, 0, period, 24);
    for (let lamp = 30; lamp < period; lamp += 160) {
      block(context, '#f8f8e0', lamp, 18, 70, 6);
      box(context, 'rgba(255, 255, 220, 0.16)', lamp - 10, 24, 90, 124);
    }
    // The windows are 240 apart, half a period, so their spacing goes on evenly where two
    // stretches meet.
    for (const x of [24, 264]) {
      const sky = context.createLinearGradient(0, 46, 0, 130);
      // The index serves as the position in the gradient, 0 and 1, so a sky has to have exactly
      // two colours; a third would get position 2, which addColorStop refuses.
      for (const [stop, shadeOfSky] of skies[level - 1]!.entries()) sky.addColorStop(stop, shadeOfSky);
      box(context, '#f4f0e4', x - 5, 41, 110, 94);
      context.fillStyle = sky;
      context.fillRect(x, 46, 100, 84);
      for (let house = 0; house < 7; house++) {
        // Houses grow by 8 pixels a level, as if seen from further down. The first house in the
        // window at 24 is 12 + 24 + 8 = 44 high on level 1. The highest possible is 65, which
        // stays within the window of 84.
        const height = 12 + ((house * 31 + x) % 30) + 8 * level;
        // There is no clip here, so the width is limited instead: the last house starts at 90 and
        // gets only 10 pixels.
        box(
          context,
          shade(skies[level - 1]![0], 0.45),
          x + house * 15,
          130 - height,
          Math.min(16, 100 - house * 15),
          height,
        );
        if (house % 2) box(context, '#ffe890', x + house * 15 + 5, 136 - height, 3, 4);
      }
      box(context, '#f4f0e4', x + 48, 46, 4, 84);
      block(context, '#f4f0e4', x - 9, 133, 118, 6);
    }
    for (const [x, plate] of [
      [152, '#c83848'],
      [400, '#3868a8'],
    ] as const) {
      block(context, '#8c5c34', x - 4, 66, 62, floorY - 66);
      block(context, '#b07c48', x, 70, 54, floorY - 70);
      box(context, '#9c6c3c', x + 8, 80, 38, 50);
      box(context, '#9c6c3c', x + 8, 142, 38, 64);
      fillDisc(context, '#f0d060', x + 47, 150, 3);
      block(context, plate, x + 15, 86, 24, 10);
    }
    block(context, '#c89858', 220, 78, 34, 44);
    for (const [x, y, colourOfNote] of [
      [224, 82, '#fff'],
      [238, 84, '#f8f080'],
      [226, 100, '#a0d8f0'],
      [240, 102, '#fff'],
    ] as const)
      box(context, colourOfNote, x, y, 10, 14);
    box(context, '#70503c', 0, floorY - 6, period, 6);
    // Twelve tiles make a period, an even number, so light and dark also alternate across the
    // joint.
    for (let x = 0; x < period; x += 40) {
      box(context, x % 80 ? '#686470' : '#74707c', x, floorY, 40, view.height - floorY);
      box(context, '#84808c', x, floorY, 40, 2);
    }
  });

/** Where the day was spent; the monitor is still warm. */
function paintDesk(context: Context, { atDesk, isOvertime }: AppOgRush): void {
  const top = floorY - 15;
  // Laid over the corridor and the figure but before the desk, which therefore keeps its full
  // colours.
  if (isOvertime) box(context, 'rgba(6, 8, 36, 0.66)', 0, 0, view.width, view.height);
  for (const leg of [3, 46]) block(context, '#704828', leg, top, 5, 15);
  block(context, '#b07c48', 0, top - 3, 54, 5);
  block(context, '#d8d4c4', 32, top - 20, 16, 15);
  block(context, '#c4c0b0', 37, top - 5, 7, 3);
  box(context, '#404850', 31, top - 18, 2, 11);
  block(context, '#c83848', 22, top - 9, 5, 6);
  // Below 50 the screen stays dark; from 50 on it is lit and throws a beam to the left.
  if (atDesk < 50) return;
  box(context, '#a0ffe0', 31, top - 18, 2, 11);
  fillShape(context, 'rgba(128, 255, 208, 0.16)', [
    [31, top - 18],
    [4, top - 28],
    [4, top - 2],
    [31, top - 7],
  ]);
}

function paintDoor(context: Context, x: number, level: number): void {
  block(context, '#506858', x - 6, 92, 62, floorY - 92);
  // The third level leads out under a night sky. The others show six steps, each 8 pixels further
  // right, 8 lower and 8 narrower than the one before, so that all end at the right side of the
  // opening.
  const isStreet = level === 3;
  box(context, isStreet ? '#203060' : '#283038', x, 98, 50, floorY - 98);
  if (isStreet) {
    fillDisc(context, '#fff8d0', x + 34, 116, 7);
    for (const [dx, dy] of [
      [8, 108],
      [18, 126],
      [40, 134],
      [12, 146],
    ] as const)
      box(context, '#fff', x + dx, dy, 1, 1);
    box(context, '#404858', x, floorY - 16, 50, 16);
  } else
    for (let step = 0; step < 6; step++)
      block(context, '#98a0a8', x + step * 8, floorY - 48 + step * 8, 50 - step * 8, 8);
  block(context, '#28a048', x + 2, 76, 46, 14);
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'alphabetic';
  outlined(context, inLanguage(['ВЫХОД', 'EXIT']), x + 25, 87, '#fff');
}

function paintTable(context: Context, { x, y, width }: Table): void {
  // The height of the table is its top surface, and the legs are stretched from under it to the
  // floor.
  for (const leg of [x + 5, x + width - 10]) block(context, '#707880', leg, y + 6, 5, floorY - y - 6);
  block(context, '#c89058', x, y, width, 7);
  box(context, '#e8b880', x, y, width, 2);
}

function paintItem(context: Context, { type, x, y }: Item, time: number): void {
  context.save();
  // Bobs by 2 pixels either way. Adding x to the phase keeps neighbours out of step; the item's
  // own position is not touched.
  context.translate(Math.round(x), Math.round(y + Math.sin(time / 12 + x) * 2));
  if (type === 'paper') {
    block(context, '#fff', 1, 0, 11, 14);
    for (let line = 0; line < 4; line++) box(context, '#88a0c0', 3, 3 + 3 * line, 7, 1);
  } else if (type === 'doughnut') {
    fillDisc(context, '#d89850', 7, 7, 7);
    fillDisc(context, '#f080b0', 7, 6, 6);
    fillDisc(context, '#805030', 7, 7, 2);
  } else if (type === 'badge') {
    box(context, '#3868d8', 3, -5, 2, 7);
    box(context, '#3868d8', 9, -5, 2, 7);
    block(context, '#f8d030', 0, 1, 14, 12);
    fillDisc(context, '#c08020', 4, 6, 2);
    box(context, '#c08020', 8, 5, 4, 1);
    box(context, '#c08020', 8, 8, 4, 1);
  } else {
    // The glow reaches 5 pixels beyond the 14 that paintRush takes as the width of an item.
    fillDisc(context, 'rgba(0, 255, 255, 0.3)', 7, 7, 12);
    block(context, '#fff', 1, 3, 10, 11);
    box(context, '#fff', 11, 6, 3, 5);
    box(context, '#784020', 2, 3, 8, 3);
    box(context, 'rgba(255, 255, 255, 0.7)', 4 + Math.round(Math.sin(time / 9)), -4, 1, 5);
  }
  context.restore();
}

/**
 * Each painter draws from the upper left corner of its thing, as the position in the course is
 * meant. Parts may stick out of the size given in thingSizes, such as the mop above the bucket or
 * the sign beside the puddle.
 */
const thingPainters: Record<Thing['type'], (context: Context, time: number) => void> = {
  bucket(context) {
    fillShape(context, '#3880c8', [
      [0, 4],
      [18, 4],
      [15, 20],
      [3, 20],
    ]);
    box(context, '#80c0f0', 1, 3, 16, 3);
    fillShape(context, '#60a0e0', [
      [2, 6],
      [6, 6],
      [7, 20],
      [4, 20],
    ]);
    box(context, '#b07840', 12, -16, 2, 20); // The mop is in it.
    box(context, '#e8e0d0', 9, 0, 8, 5);
  },
  cactus(context) {
    block(context, '#b85c34', 2, 18, 12, 10);
    block(context, '#38984c', 5, 2, 6, 17);
    block(context, '#38984c', 0, 6, 4, 7);
    box(context, '#38984c', 3, 10, 3, 3);
    block(context, '#38984c', 12, 4, 4, 7);
    box(context, '#38984c', 10, 8, 3, 3);
    box(context, '#f080a0', 6, 0, 4, 3);
  },
  boxes(context) {
    block(context, '#b88850', 0, 11, 26, 15);
    box(context, '#e0c898', 11, 11, 4, 15);
    block(context, '#c89860', 3, 0, 18, 11);
    box(context, '#e0c898', 10, 0, 4, 11);
  },
  puddle(context) {
    box(context, '#90d0f0', 3, 0, 30, 5);
    box(context, '#c8ecff', 7, 1, 14, 1);
    box(context, '#90d0f0', 0, 2, 36, 2);
    fillShape(context, '#f8d030', [
      [30, -14],
      [38, 3],
      [24, 3],
    ]);
    box(context, '#302000', 30, -8, 2, 6);
  },
  robot(context, time) {
    block(context, '#505860', 0, 2, 26, 8);
    box(context, '#a0a8b0', 3, 0, 20, 3);
    // Lit for 15 steps of time and dark for 15.
    box(context, time % 30 < 15 ? '#ff4040' : '#802020', 12, 3, 3, 2);
    box(context, '#202428', 3, 9, 20, 2);
  },
  chair(context, time) {
    block(context, '#2c4868', 14, 0, 6, 15);
    block(context, '#386088', 0, 13, 20, 6);
    box(context, '#909aa4', 9, 19, 3, 5);
    box(context, '#909aa4', 2, 23, 17, 2);
    // A shift of one pixel every 3 steps of time makes the castors seem to roll.
    for (const x of [3, 10, 17]) fillDisc(context, '#181c20', x + (time % 6 < 3 ? 0 : 1), 26, 2);
  },
  // Hung at 128, the cord of 104 reaches up to the lower edge of the ceiling at 24, and the beam
  // of 94 reaches down to the floor at 222. All of these have to move together if the lamp is hung
  // elsewhere.
  lamp(context) {
    box(context, '#303438', 11, -104, 2, 106);
    fillShape(context, '#48a070', [
      [8, 0],
      [16, 0],
      [24, 14],
      [0, 14],
    ]);
    fillDisc(context, '#fff8b0', 12, 16, 5);
    fillShape(context, 'rgba(255, 248, 176, 0.2)', [
      [0, 15],
      [24, 15],
      [40, 94],
      [-16, 94],
    ]);
  },
};

function paintFigure(
  context: Context,
  { x, y, vx, vy, boostTimer, face }: AppOgRush['player'],
  isOnFloor: boolean,
  time: number,
): void {
  context.save();
  // The 9 is half the width of the figure. With the origin in the middle, the scale by face turns
  // him on the spot; from the corner it would throw him a whole width aside.
  context.translate(Math.round(x) + 9, Math.round(y));
  context.scale(face, 1);
  const isRunning = isOnFloor && Math.abs(vx) > 0.4;
  // From -5 to 5, and faster under a boost. It is 0 when he stands or is in the air, which also
  // stills the arm and the case.
  const swing = isRunning ? Math.round(Math.sin(time / (boostTimer > 0 ? 2 : 3)) * 5) : 0;
  // The streaks lie at negative x, which is behind him whichever way he faces, since the context
  // is already mirrored.
  if (boostTimer > 0)
    for (let line = 0; line < 4; line++)
      box(context, '#00ffff', -26 + ((time * 3 + line * 5) % 9), 4 + line * 6, 11, 1);
  if (isOnFloor) {
    // The two signs move the legs against each other. The leg goes 0.6 of the way of its shoe, so
    // it seems to hang from the hip; the shoes end at 28, the height of the figure.
    for (const side of [1, -1]) {
      box(context, '#283458', -3 + side * swing * 0.6, 18, 5, 8);
      box(context, '#181818', -3 + side * swing, 25, 7, 3);
    }
  } else {
    box(context, '#283458', -6, 18, 5, 6);
    box(context, '#283458', 2, 17, 6, 5);
    box(context, '#181818', -9, 23, 6, 3);
    box(context, '#181818', 6, 20, 6, 3);
  }
  block(context, '#f0f4f8', -6, 9, 12, 10);
  box(context, '#d83040', 1, 10, 2, 7);
  // The tip moves back by 2 pixels for each unit of speed and against the vertical movement. At a
  // vx of 3 and a vy of -4 it is at -15, 15, trailing below as he rises; in a fall it flies up.
  fillShape(context, '#d83040', [
    [1, 10],
    [-9 - Math.abs(vx) * 2, 11 - vy],
    [1, 13],
  ]); // The tie flies over the shoulder.
  // The case and the hand in front swing in opposite directions, by half the stride.
  block(context, '#784828', -12 - swing / 2, 17, 9, 7);
  box(context, '#f0c098', 4 + swing / 2, 14, 4, 3);
  ball(context, '#f0c098', 1, 4, 5);
  box(context, '#583418', -5, -2, 9, 4);
  box(context, '#583418', -5, 0, 3, 5);
  box(context, '#181818', 3, 3, 1, 2);
  context.restore();
}
