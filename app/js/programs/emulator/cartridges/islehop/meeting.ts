/*
 * Settles what the hero touches, after all movement is done, with his box taken once at the start.
 * Coins go first, then each living foe is either stomped from above or hurts him.
 */
import { touches } from '../../kit/body.ts';
import { coinBox, take } from './coins.ts';
import { type Foe, foeBox } from './foes.ts';
import { getHurt } from './harm.ts';
import { heroBox } from './hero.ts';
import type { IsleHop } from './islehop.ts';

/** What he comes upon once everybody has moved. */
export function meet(game: IsleHop): void {
  const box = heroBox(game.hero);
  for (const coin of game.coins) {
    const { x, y, width, height } = coinBox(coin);
    if (!coin.taken && touches(box, { x: x + 1, y: y + 1, width, height })) take(game, coin);
  }
  for (const foe of game.enemies) {
    if (!foe.alive || !touches(box, foeBox(foe))) continue;
    // He must be falling, with his feet less than 12 pixels below the foe's top: for a top at 100,
    // feet at 111 still stomp and at 112 do not.
    const isAbove = game.hero.vy > 0 && box.y + box.height < foeBox(foe).y + 12;
    if (isAbove && foe.kind !== 'puffer') stomp(game, foe);
    else getHurt(game);
  }
}

function stomp(game: IsleHop, foe: Foe): void {
  // The bounce comes before the pelican's check, so he is thrown off even when the stomp does not
  // count.
  game.hero.vy = -4;
  game.sound?.sfx('stomp');
  if (foe.kind === 'pelican') {
    if (foe.safe > 0 || !isBeaten(foe)) return;
    game.win(5000, foe.x + 20, foe.y);
  } else game.win(100, foe.x, foe.y);
  foe.alive = false;
  scatterFeathers(game, foe);
}

/**
 * Asking takes a hit point, so call it once for a stomp that counts. It also starts the spell
 * during which further stomps are ignored.
 */
function isBeaten(pelican: Foe): boolean {
  pelican.hp--;
  pelican.safe = 70;
  pelican.timer = 0;
  return pelican.hp <= 0;
}

function scatterFeathers({ fx }: IsleHop, foe: Foe): void {
  const [x, y, color] = [foe.x + 10, foe.y + 8, foe.kind === 'crab' ? '#e03848' : '#fff'];
  for (let feather = 0; feather < 7; feather++) {
    const [vx, vy] = [Math.cos(feather * 0.9) * 1.4, -1 - (feather % 3) * 0.6];
    fx.push({ kind: 'debris', x, y, vx, vy, gravity: 0.12, maxTimer: 30, color });
  }
}
