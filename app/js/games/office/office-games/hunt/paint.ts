/*
 * Paints one frame of the hunt from the state of the game. The order of the layers makes the
 * depth: the room, targets that rise from behind the desks, the desks, targets that fly across,
 * then the magazine, the sting and the crosshair. Room and desks are whole pictures handed over by
 * keep, while each target is drawn by a painter for its type around its own centre.
 */
import { fillDisc, fillShape } from '#lib/canvas.ts';
import { ball, block, box, type Context, keep } from '../frame/brush.ts';
import type { AppOgHunt } from './hunt.ts';
import { deskTop, kinds, type Target, type TargetType, view } from './targets.ts';

export function paintHunt(context: Context, game: AppOgHunt): void {
  const { targets } = game;
  context.drawImage(room(), 0, 0);
  const isBehind = ({ type }: Target) => kinds[type].path !== 'across';
  for (const target of targets) {
    if (!isBehind(target)) continue;
    paintTarget(context, target);
    // Arms are drawn on every colleague in sight while the grudge is full, not only on the one
    // sent for it.
    if (target.type === 'colleague' && game.isSimonArmed)
      paintArms(context, Math.round(target.x), Math.round(target.y));
  }
  // The picture holds 32 pixels above the desk edge for the monitors and cups, so it starts that
  // much higher.
  context.drawImage(desks(), 0, deskTop - 32);
  for (const target of targets) if (!isBehind(target)) paintTarget(context, target);
  paintMagazine(context, game);
  if (game.sting > 0) paintSting(context, game.sting);
  // Drawn last to lie over everything. The call also takes the muzzle flash down by one frame, so
  // it belongs in a frame just once.
  if (game.gameState !== 'gameover') game.drawCrosshair(context);
}

/** A colander on his head, and a rubber band between his fingers. */
function paintArms(context: Context, x: number, y: number): void {
  context.fillStyle = '#b8c4cc';
  context.beginPath();
  // The upper half of a circle of 14, a little wider than the head of 12 that the colleague's
  // painter puts at the same centre.
  context.arc(x, y - 3, 14, Math.PI, 0);
  context.fill();
  box(context, '#e8f0f4', x - 17, y - 5, 34, 3);
  for (let hole = 0; hole < 7; hole++) {
    // Odd holes sit 4 pixels higher, which gives two staggered rows.
    box(context, '#607078', x - 9 + 3 * hole, y - 9 - (hole % 2) * 4, 2, 2);
  }
  for (const hand of [-13, 9]) block(context, '#f0c098', x + hand, y + 16, 5, 6);
  context.strokeStyle = '#f0b860';
  context.lineWidth = 2;
  context.beginPath();
  context.moveTo(x - 10, y + 17);
  context.lineTo(x, y + 25);
  context.lineTo(x + 11, y + 17);
  context.stroke();
}

/** It has hit one's glasses, and slides down. */
function paintSting(context: Context, left: number): void {
  context.save();
  // Fully opaque until 25 frames are left, then it fades.
  context.globalAlpha = Math.min(1, left / 25);
  // The 80 is the value at which hitBack starts sting: the band begins at height 130 and has slid
  // 72 pixels lower by the end.
  context.translate(view.width / 2, 130 + (80 - left) * 0.9);
  context.rotate(0.3);
  // Three strokes on the same ellipse, from wide and dark to thin and light, give the band an edge
  // and a gleam.
  for (const [colour, width] of [
    ['#7c5018', 17],
    ['#f0b860', 12],
    ['#ffe0a0', 3],
  ] as const) {
    context.strokeStyle = colour;
    context.lineWidth = width;
    context.beginPath();
    context.ellipse(0, 0, 92, 58, 0, 0, 2 * Math.PI);
    context.stroke();
  }
  context.restore();
}

/** The large window of the office at noon. */
const room = () =>
  keep('hunt room', view.width, view.height, (context) => {
    box(context, '#c8b898', 0, 0, view.width, view.height);
    for (let x = 0; x < view.width; x += 12) box(context, '#c0b08c', x, 0, 1, view.height);
    for (let pane = 0; pane < 3; pane++) {
      // Panes start at 18, 164 and 310, and the last ends at 442, so 18 pixels remain on either
      // side.
      const x = 18 + pane * 146;
      box(context, '#f0e8d8', x - 5, 17, 142, 186);
      box(context, '#907850', x - 1, 21, 134, 178);
      const sky = context.createLinearGradient(0, 22, 0, 198);
      sky.addColorStop(0, '#4c90d8');
      sky.addColorStop(1, '#c8e4f4');
      context.fillStyle = sky;
      context.fillRect(x, 22, 132, 176);
      // Clouds and houses are placed across the whole view and cut to the pane, so the three panes
      // show one continuous scene. Without the matching restore the clips would intersect and the
      // second pane would stay empty.
      context.save();
      context.beginPath();
      context.rect(x, 22, 132, 176);
      context.clip();
      for (const [cloudX, cloudY] of [
        [70, 60],
        [250, 90],
        [390, 48],
      ] as const) {
        for (const [dx, dy, radius] of [
          [0, 0, 14],
          [16, -6, 17],
          [34, 1, 13],
          [16, 5, 14],
        ] as const)
          fillDisc(context, '#f8fcff', cloudX + dx, cloudY + dy, radius);
      }
      for (let house = 0; house < 12; house++) {
        // The remainder makes the heights look irregular yet the same each time: house 1 gets 26 +
        // 37 = 63, house 2 gets 26 + 26 = 52.
        const height = 26 + ((house * 37) % 48);
        box(context, house % 2 ? '#7890a8' : '#88a0b4', house * 40, 198 - height, 41, height);
        for (let light = 0; light < 12; light++) {
          // Four columns and three rows, the first 6 pixels below the roof. On the lowest houses
          // the last row reaches past the sill, where the clip cuts it.
          box(context, '#a8c0d0', house * 40 + 5 + (light % 4) * 8, 204 - height + Math.floor(light / 4) * 9, 4, 5);
        }
      }
      context.restore();
      box(context, '#f0e8d8', x + 64, 22, 4, 176);
      for (let slat = 0; slat < 5; slat++) box(context, slat % 2 ? '#d8d4c4' : '#f4f0e4', x, 22 + slat * 4, 132, 4);
    }
    box(context, '#a89068', 0, 204, view.width, 4);
  });

/** Three desks with all that stands on them; between them one sees the floor. */
const desks = () =>
  keep('hunt desks', view.width, view.height - deskTop + 32, (context) => {
    // The desk edge inside this picture; it has to equal the 32 in the height above and in
    // paintHunt, or the desks would leave deskTop.
    const top = 32;
    for (const x of [24, 176, 328]) {
      block(context, '#d8d4c4', x - 14, top - 30, 36, 28); // A monitor from behind.
      block(context, '#c4c0b0', x - 8, top - 25, 24, 18);
      for (let slit = 0; slit < 4; slit++) box(context, '#908c7c', x - 4, top - 22 + slit * 4, 16, 1);
      box(context, '#a8a494', x - 2, top - 4, 12, 4);
      block(context, '#f8f4e8', x + 40, top - 5, 26, 5);
      block(context, '#e8b840', x + 43, top - 9, 22, 4);
      block(context, '#c83848', x + 78, top - 10, 9, 10);
      box(context, '#c83848', x + 87, top - 7, 3, 4);
    }
    box(context, '#b07840', 0, top, view.width, 7);
    box(context, '#d8a468', 0, top, view.width, 2);
    box(context, '#80542c', 0, top + 7, view.width, 90);
    // Steps of 115 fit four times into the width of 460, so no panel is cut.
    for (let x = 0; x < view.width; x += 115) {
      block(context, '#94643a', x + 4, top + 12, 107, 60);
      box(context, '#80542c', x + 9, top + 17, 97, 50);
    }
  });

/**
 * Each painter draws around 0, 0, the point from which shoot measures its distance, and faces
 * right. Age is the only clock for their movement, so a target stands still when advance is not
 * called.
 */
const targetPainters: Record<TargetType, (context: Context, age: number) => void> = {
  plane(context) {
    fillShape(context, '#f8f8f8', [
      [-17, -3],
      [17, 0],
      [-12, 4],
    ]);
    fillShape(context, '#b8c4d0', [
      [-12, 4],
      [17, 0],
      [-8, 11],
    ]);
    fillShape(context, '#d8e0e8', [
      [-17, -3],
      [17, 0],
      [-10, -9],
    ]);
  },
  balloon(context, age) {
    box(context, '#806040', Math.sin(age / 9) > 0 ? 0 : -1, 13, 1, 14);
    ball(context, '#e83850', 0, -1, 13);
    fillShape(context, '#b82038', [
      [0, 11],
      [4, 16],
      [-4, 16],
    ]);
  },
  pigeon(context, age) {
    // Swings between -11 and 11, which carries the wing tip from 15 above the centre to 7 below
    // it.
    const flap = Math.sin(age / 3) * 11;
    fillShape(context, '#8890a0', [
      [-16, -3],
      [-4, -6],
      [-6, 4],
    ]);
    fillDisc(context, '#98a4b4', 0, 0, 8);
    fillDisc(context, '#70b090', 8, -4, 4);
    fillDisc(context, '#788498', 11, -8, 5);
    box(context, '#f0a030', 15, -8, 4, 2);
    box(context, '#301010', 12, -10, 2, 2);
    fillShape(context, '#606c80', [
      [-7, -2],
      [6, -3],
      [-3, -4 - flap],
    ]);
  },
  folder(context, age) {
    // One full turn takes about 75 frames; paintTarget restores the context afterwards.
    context.rotate(age / 12);
    block(context, '#f0c850', -13, -10, 26, 20);
    block(context, '#f8dc80', -13, -13, 11, 5);
    box(context, '#fff', -7, -4, 14, 7);
  },
  colleague(context) {
    block(context, '#4870a8', -14, 12, 28, 30);
    box(context, '#c83038', -2, 12, 4, 16);
    fillDisc(context, '#f0c098', 0, 0, 12);
    context.fillStyle = '#684020';
    context.beginPath();
    context.arc(0, -2, 12, Math.PI, 0);
    context.fill();
    for (const x of [-8, 2]) {
      box(context, '#202020', x, -1, 7, 6);
      box(context, '#d0f0ff', x + 1, 0, 5, 4);
    }
    box(context, '#803020', -3, 8, 6, 1);
  },
  stapler(context) {
    fillDisc(context, 'rgba(255, 240, 140, 0.5)', 0, 0, 17);
    block(context, '#f8c830', -14, -6, 27, 7);
    block(context, '#d89c18', -13, 2, 27, 4);
    box(context, '#fffce0', -11, -5, 18, 2);
  },
  clock(context, age) {
    const beat = Math.sin(age / 4) * 6;
    // The side of -1 or 1 mirrors both wing and bell, so the two wings beat together.
    for (const side of [-1, 1]) {
      fillShape(context, '#f8fcff', [
        [side * 8, -2],
        [side * 25, -8 - beat],
        [side * 20, 3 - beat / 2],
      ]);
      fillDisc(context, '#e0b030', side * 6, -13, 4);
    }
    fillDisc(context, '#c83038', 0, 0, 13);
    fillDisc(context, '#fffcf0', 0, 0, 10);
    box(context, '#202020', -1, -7, 2, 8);
    box(context, '#202020', 0, -1, 6, 2);
  },
};

function paintTarget(context: Context, { type, x, y, vx, age }: Target): void {
  context.save();
  context.translate(Math.round(x), Math.round(y));
  // Only those that fly across are mirrored when they move left; a tossed folder may also drift
  // left but keeps its drawing.
  if (vx < 0 && kinds[type].path === 'across') context.scale(-1, 1);
  targetPainters[type](context, age);
  context.restore();
}

/** Rubber bands on the edge of the desk. */
function paintMagazine(context: Context, { ammo, maxAmmo, reloadTimer }: AppOgHunt): void {
  // While reloading, the bands come back one by one: with 20 frames left floor(0.5 × 6) = 3 are
  // bright, with 1 left 5, and the sixth comes when the timer is at 0. The 40 has to equal
  // reloadTime in the game.
  const ready = reloadTimer > 0 ? Math.floor((1 - reloadTimer / 40) * maxAmmo) : ammo;
  context.lineWidth = 3;
  for (let shot = 0; shot < maxAmmo; shot++) {
    context.strokeStyle = shot < ready ? '#f0b860' : 'rgba(0, 0, 0, 0.3)';
    context.beginPath();
    context.ellipse(20 + shot * 17, view.height - 16, 6, 8, 0, 0, 2 * Math.PI);
    context.stroke();
  }
}
