/*
 * Draws the whole picture from the game's state and changes none of it. Title and ending have
 * screens of their own; the other modes show the zone, the counters over it and, where needed, a
 * card or a line of text on top. Within the zone the order of calls is the order of depth, from
 * the backdrop up to the effects. Places in the world become places on the screen by taking away
 * the rounded scroll.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOver } from '../../kit/over.ts';
import { disc, fill } from '../../kit/scenery.ts';
import { drawExplosionSprite } from '../../kit/sprites.ts';
import { digits, write } from '../../kit/write.ts';
import { bottleX } from './boss.ts';
import { paintHero } from './figure.ts';
import { loopPicture, paintBack, paintGround, paintPlatform } from './ground.ts';
import { skyOf } from './looks.ts';
import type { RingRush } from './ringrush.ts';
import { paintCard, paintEnding, paintTally, paintTitle } from './screens.ts';
import { centred, edge, gemColours, gems, gold, heroes, things, white } from './sheets.ts';
import type { Thing } from './things.ts';

export function paintRingrush(context: Brush, game: RingRush): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else {
    paintZone(context, game);
    paintTop(context, game);
    if (game.mode === 'card') paintCard(context, game);
    if (game.mode === 'tally') paintTally(context, game);
    if (game.mode === 'pause') write(context, 'PAUSE', 128, 104, gold, centred);
    if (game.mode === 'over') paintOver(context, 84, game.credits, game.timer);
  }
}

function paintZone(context: Brush, game: RingRush): void {
  // Rounded once for all, so that ground, things and hero shift by the same whole pixels and do
  // not tremble against each other.
  const [x, y] = [Math.round(game.scrollX), Math.round(game.scrollY)];
  paintBack(context, game.zoneIndex, x, y);
  for (const loop of game.zone.loops) {
    // 128 is the middle of a screen 256 wide, so this leaves out loops that are too far off to be
    // seen. The rings and things below are sifted in the same way with smaller margins.
    if (Math.abs(loop.x - x - 128) < 220)
      context.drawImage(loopPicture(game.zoneIndex), loop.x - x - 66, loop.y - y - 116);
  }
  paintGround(context, game, x, y);
  for (const { x: left, y: top, width } of game.zone.platforms)
    paintPlatform(context, game.zoneIndex, left - x, top - y, width);
  if (game.boss)
    things.stand(
      context,
      game.mode === 'tally' ? 'bottleOpen' : 'bottle',
      bottleX(game) - x,
      game.groundAt(bottleX(game)) - y + 1,
    );
  // Each picture stays for eight frames, and ring1 comes twice so that the turn swings back: a
  // full round takes 32 frames.
  const turn = (['ring0', 'ring1', 'ring2', 'ring1'] as const)[(game.frame >> 3) & 3]!;
  for (const ring of game.ringsLeft)
    if (Math.abs(ring.x - x - 128) < 140) things.draw(context, turn, ring.x - x - 8, ring.y - y - 8);
  for (const thing of game.things) if (Math.abs(thing.x - x - 128) < 170) paintThing(context, game, thing, x, y);
  if (game.boss) paintBoss(context, game, x, y);
  paintHero(context, game, x, y);
  // From step 150 a loose ring blinks, two steps on and two off, as a warning before
  // stepLooseRings removes it at 220.
  for (const ring of game.scatteredRings)
    if (ring.timer < 150 || ring.timer & 2) things.draw(context, turn, ring.x - x - 8, ring.y - y - 8);
  paintEffects(context, game, x, y);
}

function paintThing(context: Brush, game: RingRush, thing: Thing, scrollX: number, scrollY: number): void {
  const [x, y] = [thing.x - scrollX, thing.y - scrollY + 1];
  const frame = game.frame;
  // Kinds with a moving or changing picture are listed here. The others, such as spikes and boxes,
  // are drawn by the name of their kind, or as a broken box once used.
  const names: Record<string, () => void> = {
    sweeper: () => things.stand(context, (frame >> 2) & 1 ? 'sweeper1' : 'sweeper0', x, y, thing.dir < 0),
    fan: () =>
      things.stand(context, (['fan0', 'fan1', 'fan2', 'fan1'] as const)[(frame >> 1) & 3]!, x, y, thing.dir < 0),
    // The same 40 of 90 steps that hop keeps it on the ground.
    bellows: () => things.stand(context, thing.timer % 90 < 40 ? 'bellows0' : 'bellows1', x, y),
    spring: () => things.stand(context, thing.used ? 'springUp' : 'spring', x, y),
    vane: () => things.stand(context, thing.used ? 'vaneOn' : 'vane', x, y),
    // Bobs three pixels up and down, in the colours that belong to this zone.
    gem: () => gems[game.zoneIndex]!.stand(context, 'gem', x, y - 6 + Math.sin(frame / 16) * 3),
  };
  if (names[thing.kind]) names[thing.kind]!();
  else things.stand(context, thing.used ? 'boxBroken' : (thing.kind as 'spikes'), x, y);
}

function paintBoss(context: Brush, game: RingRush, scrollX: number, scrollY: number): void {
  // The caller has checked that there is a boss.
  const { x, y, dir, safe, hp, shots } = game.boss!;
  // Once beaten she is still drawn until her timer reaches 400; her shots are drawn in either
  // case.
  if (hp > 0 || game.boss!.timer < 400) {
    const [left, top] = [x - scrollX - 36, y - scrollY - 30];
    const spin = game.frame & 2 ? 'prop0' : 'prop1';
    for (const shaft of [10, 61]) things.draw(context, spin, left + shaft - 13, top + 14);
    // While safe counts down she blinks, shown in two steps of every four.
    if (safe === 0 || safe & 2) things.draw(context, safe > 0 || hp <= 0 ? 'bossHurt' : 'boss', left, top, dir < 0);
  }
  for (const shot of shots) things.draw(context, shot.kind, shot.x - scrollX - 9, shot.y - scrollY - 9);
}

function paintEffects(context: Brush, game: RingRush, scrollX: number, scrollY: number): void {
  for (const { kind, x, y, timer = 0 } of game.fx) {
    const [left, top] = [Math.round(x - scrollX), Math.round(y - scrollY)];
    if (kind === 'blast') drawExplosionSprite(context, left, top, timer);
    else if (kind === 'glitter') {
      // The arms of the cross grow for seven steps and then shrink: timer 3 gives a length of 3,
      // timer 10 a length of 4.
      const size = timer < 7 ? timer : 14 - timer;
      fill(context, white, left - size, top, size * 2 + 1, 1);
      fill(context, white, left, top - size, 1, size * 2 + 1);
    } else if (kind === 'breath' || kind === 'gust') {
      // A little whirl of wind on its way.
      for (let dot = 0; dot < 12; dot++) {
        // Dots with a higher number lie further round and further out, which makes a spiral; the
        // timer turns it as a whole.
        const angle = dot * 0.55 + timer / 6;
        fill(
          context,
          dot % 3 ? '#c0f4fc' : white,
          left + Math.round(Math.cos(angle) * dot * 0.6),
          top + Math.round(Math.sin(angle) * dot * 0.5),
          2,
          1,
        );
      }
    } else if (things.has(kind)) things.draw(context, kind, left, top);
  }
}

function paintTop(context: Brush, game: RingRush): void {
  // game.time counts steps of play, sixty to the second: 3725 steps are 62 seconds, shown as 1:02.
  const seconds = Math.floor(game.time / 60);
  write(context, 'SCORE', 12, 8, gold, edge);
  write(context, String(game.score).padStart(7), 60, 8, white, edge);
  write(context, 'TIME', 12, 20, gold, edge);
  write(context, `${Math.floor(seconds / 60)}:${digits(seconds % 60, 2)}`.padStart(7), 60, 20, white, edge);
  // With no rings left the word blinks red, sixteen frames at a time.
  write(context, 'RINGS', 12, 32, game.rings === 0 && game.frame & 16 ? '#f83030' : gold, edge);
  write(context, String(game.rings).padStart(7), 60, 32, white, edge);
  // Cuts a piece of 18 by 16 out of the standing figure to serve as the sign for lives.
  context.drawImage(heroes.picture('stand'), 12, 11, 18, 16, 12, 202, 18, 16);
  write(context, `×${game.lives}`, 32, 208, white, edge);
  // Filled from the right: the first emerald is at 232, the seventh at 178.
  for (let gem = 0; gem < game.emeralds; gem++) fill(context, gemColours[gem]![0], 232 - gem * 9, 210, 6, 5);
}

/**
 * A small picture of the game: a strip of the first zone's sky shrunk to 40 by 27, with a medal
 * and the running hero over it.
 */
export function paintLabel(context: Brush): void {
  context.drawImage(skyOf(0), 0, 100, 256, 124, 0, 0, 40, 27);
  disc(context, '#f8c030', 20, 15, 15);
  disc(context, '#2868c0', 20, 15, 12);
  context.drawImage(heroes.picture('run0'), 2, -8);
}
