/*
 * Draws one frame of the fighting game from its current state. The game's mode picks the screen,
 * and the fight itself is built back to front: arena, shadows, loser, winner, shots, effects, then
 * bars and words on top. Later calls cover earlier ones, so their order is part of the picture. A
 * separate entry draws the small label from an arena and two portraits.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { disc, fill } from '../../kit/scenery.ts';
import { arenaOf } from './arenas.ts';
import type { BladeClash } from './bladeclash.ts';
import { fighters } from './fighters.ts';
import { drawFighter, seen } from './figures.ts';
import { ends } from './finishes.ts';
import { paintBars, paintReferee, paintWords } from './hud.ts';
import { white } from './letters.ts';
import { paintEnding, paintLost, paintSelect, paintTitle, paintVersus, portrait } from './screens.ts';
import type { Projectile } from './specials.ts';

export function paintBladeclash(context: Brush, game: BladeClash): void {
  // Pausing uses the fight painter too, so the halted fight stays in view.
  const screens = {
    title: paintTitle,
    select: paintSelect,
    versus: paintVersus,
    play: paintFight,
    pause: paintFight,
    lost: paintLost,
    ending: paintEnding,
  };
  screens[game.mode](context, game);
}

function paintFight(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(game.opponentIndex), 0, 0);
  const { player, opponent, frame } = game;
  for (const { x, y } of [player, opponent]) {
    context.globalAlpha = 0.35;
    // The shadow stays at height 200 and shrinks as the fighter rises: at y 118 the radius is 26,
    // at y 58 it is 16, and from y 22 upwards it stays 10.
    disc(context, '#000', x + 28, 200, Math.max(10, 26 - (118 - y) / 6), 0.2);
    // Without this reset everything drawn afterwards would be faint as well.
    context.globalAlpha = 1;
  }
  const pair = [
    { fighter: player, def: game.playerDef, other: opponent, pace: frame },
    { fighter: opponent, def: game.opponentDef, other: player, pace: frame + 9 },
  ] as const;
  // Any champion other than 0 puts the opponent in the winner's place. During a normal fight this
  // decides only who is drawn on top.
  const [winner, loser] = game.champion === 0 ? pair : [pair[1], pair[0]];
  const draw = ({ fighter, def, other, pace }: (typeof pair)[number]) =>
    drawFighter(context, seen(fighter, pace), def, fighter.x > other.x);
  if (game.finished && game.phaseTimer > 40) {
    const { fighter, def } = winner;
    // The finish always gets the winner as its player, whichever side won, and its clock starts
    // after the 40 steps of flashing.
    const end = { player: fighter, playerDef: def, opponent: loser.fighter, opponentDef: loser.def, frame };
    ends[def.special](context, end, game.phaseTimer - 40);
  } else draw(loser);
  draw(winner);
  for (const shot of game.projectiles) paintShot(context, game, shot);
  for (const { kind, x, y, color, timer = 0 } of game.fx) {
    // Smoke shrinks with a rising timer: 6 at 0, 4 at 8, and 1 from 20 on.
    const size = kind === 'smoke' ? Math.max(1, 6 - timer / 4) : 3;
    fill(context, color, Math.round(x), Math.round(y), Math.round(size), Math.round(size));
  }
  // Red for four steps, then clear for four, covering the fighters but not the bars painted below.
  if (game.finished && game.phaseTimer < 40 && game.phaseTimer % 8 < 4) fill(context, '#d80000', 0, 0, 256, 224);
  paintBars(context, game);
  paintWords(context, game);
  if (game.shoutTimer > 0) paintReferee(context, game.shoutTimer);
}

function paintShot(context: Brush, game: BladeClash, { kind, x, y, vx, fromPlayer, timer }: Projectile): void {
  const [left, top] = [Math.round(x), Math.round(y)];
  const side = Math.sign(vx);
  if (kind === 'harpoon') {
    // The chain runs between owner and tip; smallest and largest x let one loop serve both
    // directions.
    const owner = (fromPlayer ? game.player : game.opponent).x + 28;
    for (let link = Math.min(owner, left); link < Math.max(owner, left); link += 5)
      fill(context, '#a8a8b0', link, top + 2, 3, 2);
    // Seven strips form a diamond, with heights 1, 3, 5, 7, 5, 3, 1.
    for (let step = 0; step < 7; step++)
      fill(
        context,
        step < 3 ? white : '#c8c8d8',
        left + side * step,
        top + 3 - (3 - Math.abs(3 - step)),
        2,
        (3 - Math.abs(3 - step)) * 2 + 1,
      );
  } else if (kind === 'ice') {
    disc(context, '#1848a8', left, top, 9);
    disc(context, '#3cbcfc', left, top, 7);
    disc(context, '#d8fcff', left + side * 2, top - 2, 3);
    // Shards trail behind the flight, each bobbing through nine heights out of step with the
    // others.
    for (let shard = 0; shard < 4; shard++)
      fill(context, '#80e8ff', left - side * (10 + shard * 4), top - 4 + ((timer + shard * 5) % 9), 3, 2);
  } else if (kind === 'net') {
    for (let line = -9; line <= 9; line += 4) {
      fill(context, '#f0e8c0', left + line, top - 10 + Math.abs(line) / 2, 1, 20 - Math.abs(line));
      fill(context, '#b8a870', left - 10 + Math.abs(line) / 2, top + line, 20 - Math.abs(line), 1);
    }
  } else {
    for (let wave = 0; wave < 4; wave++) {
      // Four flames get lower towards the tail, and all flicker 2 pixels taller for half of every
      // six counts.
      const height = [16, 11, 7, 4][wave]! + (timer % 6 < 3 ? 2 : 0);
      fill(
        context,
        ['#fff8c0', '#fcc040', '#e86018', '#983008'][wave]!,
        left - side * wave * 6,
        200 - height,
        5,
        height,
      );
    }
  }
}

export function paintLabel(context: Brush): void {
  context.drawImage(arenaOf(4), 60, 70, 130, 88, 0, 0, 40, 27);
  portrait(context, fighters[1]!, -8, -4);
  portrait(context, fighters[4]!, 12, -6);
}
