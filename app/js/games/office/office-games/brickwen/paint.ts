/*
 * Paints one frame of the brick game from the game's state and changes nothing in it. The layers
 * go from back to front: the backdrop, the falling roof, bricks, capsules, lasers, the paddle, the
 * balls, and a caption while the game waits for a serve. Backdrops and roof are drawn through
 * `keep` under a name that holds whatever they depend on; the rest is drawn directly.
 */
import { fillDisc } from '#lib/canvas.ts';
import { inLanguage } from '#shell/texts.ts';
import { outlined, uiFont } from '../../kit/game-message.ts';
import { ball, block, box, type Context, keep, shade } from '../frame/brush.ts';
import type { AppOgBrickwen } from './brickwen.ts';
import { type Brick, ballRadius, type Capsule, field } from './things.ts';

const skies = ['#28406c', '#3c3468', '#28545c', '#5c3450', '#3c4c34'];
/**
 * Typed by the capsule kinds, so a new kind does not compile until it has a colour here.
 */
const capsuleColours: Record<Capsule['type'], string> = {
  L: '#e03838',
  M: '#3890e0',
  W: '#40b050',
  S: '#c080e0',
  '+': '#f0b030',
};

export function paintBrickwen(context: Context, game: AppOgBrickwen): void {
  const { paddle } = game;
  context.drawImage(game.hasRoof ? ground(game.level) : openSky(), 0, 0);
  // The fall grows with the square of `roofFall`. At 0 the picture, 130 high, sits just above the
  // field; at 38 its top is at 0; at 76 it is at 390, below the field, and is no longer drawn.
  const roofY = Math.round(game.roofFall ** 2 * 0.09) - 130;
  if (!game.hasRoof && roofY < field.height) context.drawImage(roof(), 0, roofY);
  for (const brick of game.bricks) paintBrick(context, brick);
  for (const drop of game.drops) paintCapsule(context, drop);
  for (const { x, y } of game.lasers) {
    box(context, '#ff5040', x - 1, y, 3, 9);
    box(context, '#fff0a0', x, y, 1, 9);
  }
  paintPaddle(context, paddle);
  for (const { x, y, vx, vy } of game.balls) {
    context.globalAlpha = 0.25;
    // A faint, smaller ball two steps of its velocity behind serves as a trail. The alpha must go
    // back to 1 before the real ball.
    ball(context, '#c0d8ff', x - vx * 2, y - vy * 2, ballRadius - 1);
    context.globalAlpha = 1;
    ball(context, '#e8f0ff', x, y, ballRadius);
  }
  if (game.gameState !== 'ready') return;
  context.font = uiFont(22, 'bold');
  context.textBaseline = 'alphabetic';
  outlined(context, inLanguage([`Этаж ${game.level}`, `Floor ${game.level}`]), 160, 250, '#ffffff');
  context.font = uiFont(11);
  outlined(context, inLanguage(['Пробел или щелчок: подача', 'Space or click: serve']), 160, 272, '#ffe890');
}

/** An office wall in the evening light, with another wallpaper on each floor. */
const ground = (level: number) =>
  keep(`brickwen ${level % skies.length}`, field.width, field.height, (context) => {
    const sky = skies[level % skies.length]!;
    const light = context.createLinearGradient(0, 0, 0, field.height);
    light.addColorStop(0, sky);
    light.addColorStop(1, shade(sky, 0.35));
    context.fillStyle = light;
    context.fillRect(0, 0, field.width, field.height);
    context.globalAlpha = 0.07;
    for (let y = 0; y < field.height; y += 20) {
      // Odd rows start 10 pixels further right, so the crosses are staggered.
      for (let x = (y / 20) % 2 ? 10 : 0; x < field.width; x += 20) {
        box(context, '#fff', x + 4, y + 9, 11, 2);
        box(context, '#fff', x + 9, y + 4, 2, 11);
      }
    }
    context.globalAlpha = 1;
    box(context, 'rgba(0, 0, 0, 0.4)', 0, 0, 2, field.height);
    box(context, 'rgba(0, 0, 0, 0.4)', field.width - 2, 0, 2, field.height);
    box(context, '#c04040', 0, field.height - 2, field.width, 2);
  });

/** What is above an office without a roof. */
const openSky = () =>
  keep('brickwen sky', field.width, field.height, (context) => {
    const night = context.createLinearGradient(0, 0, 0, field.height);
    night.addColorStop(0, '#0c1038');
    night.addColorStop(1, '#70508c');
    context.fillStyle = night;
    context.fillRect(0, 0, field.width, field.height);
    // The places come from the star's number, not from chance, so the sky is the same each time it
    // is drawn. Star 9 lands at x 873 % 320 = 233, y 1053 % 330 = 63, with size 2.
    for (let star = 0; star < 90; star++) {
      const size = star % 9 ? 1 : 2;
      box(context, star % 4 ? '#c8d4ff' : '#fff', (star * 97) % field.width, (star * star * 13) % 330, size, size);
    }
    fillDisc(context, '#fff4d0', 250, 62, 24);
    // A dark disc over the bright one, a little up and to the left, leaves a crescent.
    fillDisc(context, '#0f133c', 240, 56, 22);
  });

/** Its tiles, from above, and the chimney. */
const roof = () =>
  keep('brickwen roof', field.width, 130, (context) => {
    box(context, '#5c2c20', 0, 20, field.width, 104);
    for (let row = 0; row < 6; row++) {
      for (let x = row % 2 ? -10 : 0; x < field.width; x += 20) {
        block(context, (x + row * 7) % 3 ? '#c06040' : '#a84c34', x, 22 + row * 16, 19, 18);
      }
    }
    block(context, '#a0a8b0', 0, 120, field.width, 6);
    block(context, '#8c5040', 222, 0, 30, 40);
    block(context, '#d8d4cc', 218, 0, 38, 7);
  });

function paintBrick(context: Context, { x, y, w, h, color, hits, isHard }: Brick): void {
  box(context, 'rgba(0, 0, 0, 0.35)', x + 2, y + 3, w, h);
  block(context, color, x, y, w, h);
  box(context, shade(color, 1.25), x + 2, y + 2, w - 4, 3);
  if (!isHard) return;
  for (const rivet of [x + 3, x + w - 5]) box(context, shade(color, 0.5), rivet, y + 6, 2, 2);
  // Cracks mark a hard brick with one hit left; with more to go it shows rivets alone.
  if (hits !== 1) return;
  context.strokeStyle = '#202830';
  context.lineWidth = 1;
  context.beginPath();
  // On an empty path the first `lineTo` acts as a `moveTo`, so the crack starts at 8, 0.
  for (const [dx, dy] of [
    [8, 0],
    [12, 5],
    [10, 7],
    [15, 12],
  ] as const)
    context.lineTo(x + dx, y + dy);
  context.moveTo(x + 12, y + 5);
  context.lineTo(x + 20, y + 3);
  context.stroke();
}

function paintCapsule(context: Context, { x, y, w, h, type }: Capsule): void {
  const colour = capsuleColours[type];
  // One box is taller and the other wider, which together make a black rim with the corners cut
  // off.
  box(context, '#000', x + 1, y - 1, w - 2, h + 2);
  box(context, '#000', x - 1, y + 1, w + 2, h - 2);
  block(context, colour, x, y, w, h);
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'alphabetic';
  outlined(context, type, x + w / 2, y + 9, '#fff');
}

function paintPaddle(context: Context, { x, y, w, h, laserTimer, wideTimer }: AppOgBrickwen['paddle']): void {
  const left = Math.round(x);
  box(context, 'rgba(0, 0, 0, 0.4)', left + 2, y + 4, w, h);
  block(context, '#b8c4d0', left, y, w, h);
  box(context, '#f0f4f8', left + 10, y + 2, w - 20, 2);
  // In its last 120 ticks the wide paddle warns by flashing its ends yellow, 10 ticks in 20.
  const isEnding = wideTimer > 0 && wideTimer < 120 && wideTimer % 20 < 10;
  for (const end of [left, left + w - 9]) block(context, isEnding ? '#f0e040' : '#d84038', end, y, 9, h);
  // The guns blink out the same way before they go: at 119 they show, at 109 they are hidden.
  if (laserTimer === 0 || (laserTimer < 120 && laserTimer % 20 < 10)) return;
  for (const gun of [left + 3, left + w - 7]) block(context, '#505860', gun, y - 5, 4, 6);
}
