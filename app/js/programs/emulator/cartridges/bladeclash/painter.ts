/*
 * Paints whichever screen the game's mode calls for, and composes the fight itself. A fight is
 * layered from back to front: arena, ground shadows, loser, winner, shots, effects, then bars and
 * words. Shots go through a table keyed by their kind, and a finished fight hands the loser over
 * to his closing scene. The game is only read here.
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
  // Pause shares the fight's painter, so the frozen fight stays visible behind the word.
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
    // The shadow shrinks as the fighter rises: 26 wide on the ground at y 118, 16 at y 58, and
    // never below 10.
    disc(context, '#000', x + 28, 200, Math.max(10, 26 - (118 - y) / 6), 0.2);
    context.globalAlpha = 1;
  }
  // The offset of 9 frames keeps two fighters in the same pose from moving in lockstep.
  const pair = [
    { fighter: player, def: game.playerDef, other: opponent, pace: frame },
    { fighter: opponent, def: game.opponentDef, other: player, pace: frame + 9 },
  ] as const;
  // Any champion other than 0 counts the opponent as winner. The winner is drawn last and so
  // stands in front.
  const [winner, loser] = game.champion === 0 ? pair : [pair[1], pair[0]];
  const draw = ({ fighter, def, other, pace }: (typeof pair)[number]) =>
    drawFighter(context, seen(fighter, pace), def, fighter.x > other.x);
  if (game.finished && game.phaseTimer > 40) {
    const { fighter, def } = winner;
    // The scenes expect the winner as player, so the roles are reassigned here when the opponent
    // has won. Their time starts after the 40 steps of red flashing.
    const end = { player: fighter, playerDef: def, opponent: loser.fighter, opponentDef: loser.def, frame };
    ends[def.special](context, end, game.phaseTimer - 40);
  } else draw(loser);
  draw(winner);
  for (const shot of game.projectiles) paintShot(context, game, shot);
  for (const { kind, x, y, color, timer = 0 } of game.fx) {
    const size = kind === 'smoke' ? Math.max(1, 6 - timer / 4) : 3;
    fill(context, color, Math.round(x), Math.round(y), Math.round(size), Math.round(size));
  }
  // Red for 4 steps out of every 8. It comes before the bars and words, which therefore stay
  // readable.
  if (game.finished && game.phaseTimer < 40 && game.phaseTimer % 8 < 4) fill(context, '#d80000', 0, 0, 256, 224);
  paintBars(context, game);
  paintWords(context, game);
  if (game.shoutTimer > 0) paintReferee(context, game.shoutTimer);
}

function paintShot(context: Brush, game: BladeClash, shot: Projectile): void {
  const owner = shot.fromPlayer ? game.player : game.opponent;
  // Passes a copy with whole pixels, so the shot itself keeps its fractional position. The last
  // argument is the owner's middle, where the harpoon's chain begins.
  shots[shot.kind](context, { ...shot, x: Math.round(shot.x), y: Math.round(shot.y) }, owner.x + 28);
}

type ShotPainter = (context: Brush, shot: Projectile, from: number) => void;

/** A burning wave along the ground. */
const paintWave: ShotPainter = (context, { x, vx, timer }) => {
  ['#fff8c0', '#fcc040', '#e86018', '#983008'].forEach((colour, wave) => {
    // Four strips trail behind the front one at 6 pixel intervals, each lower than the last. All
    // flicker by 2 pixels and stand on the ground at 200.
    const height = [16, 11, 7, 4][wave]! + (timer % 6 < 3 ? 2 : 0);
    fill(context, colour, x - Math.sign(vx) * wave * 6, 200 - height, 5, height);
  });
};

const shots: Record<Projectile['kind'], ShotPainter> = {
  /** A point on a chain. */
  harpoon(context, { x, y, vx }, from) {
    // Taking the smaller and larger end lets the chain run either way.
    for (let link = Math.min(from, x); link < Math.max(from, x); link += 5) fill(context, '#a8a8b0', link, y + 2, 3, 2);
    for (let step = 0; step < 7; step++) {
      // Half the height goes 0, 1, 2, 3, 2, 1, 0 and makes a diamond.
      const half = 3 - Math.abs(3 - step);
      fill(context, step < 3 ? white : '#c8c8d8', x + Math.sign(vx) * step, y + 3 - half, 2, half * 2 + 1);
    }
  },
  ice(context, { x, y, vx, timer }) {
    const side = Math.sign(vx);
    disc(context, '#1848a8', x, y, 9);
    disc(context, '#3cbcfc', x, y, 7);
    disc(context, '#d8fcff', x + side * 2, y - 2, 3);
    for (let shard = 0; shard < 4; shard++)
      fill(context, '#80e8ff', x - side * (10 + shard * 4), y - 4 + ((timer + shard * 5) % 9), 3, 2);
  },
  net(context, { x, y }) {
    for (let line = -9; line <= 9; line += 4) {
      // Lines further from the middle are shorter, from 19 down to 11, which rounds off the net.
      const length = 20 - Math.abs(line);
      fill(context, '#f0e8c0', x + line, y - 10 + Math.abs(line) / 2, 1, length);
      fill(context, '#b8a870', x - 10 + Math.abs(line) / 2, y + line, length, 1);
    }
  },
  shadow: paintWave,
  hammer: paintWave,
};

export function paintLabel(context: Brush): void {
  // Shrinks a 130 by 88 piece of the arena to 40 by 27 as the backdrop, so it has to come before
  // the portraits.
  context.drawImage(arenaOf(4), 60, 70, 130, 88, 0, 0, 40, 27);
  portrait(context, fighters[1]!, -8, -4);
  portrait(context, fighters[4]!, 12, -6);
}
