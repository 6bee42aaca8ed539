/*
 * Plays the closing scene of a deliberately finished fight, one function for each special. The
 * caller passes the winner as player and the loser as opponent, whichever side they fought on,
 * along with the steps since the scene began. Positions are worked out afresh from that time on
 * each call, so a scene keeps no progress of its own. Three of the scenes bend or cut a cached
 * picture of the loser, while the other two draw him through drawFighter.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { disc, fill } from '../../kit/scenery.ts';
import type { BladeClash } from './bladeclash.ts';
import type { FighterDef } from './fighters.ts';
import { drawFighter, posing } from './figures.ts';
import { white } from './letters.ts';

/** The winner as the player, the loser as his opponent. */
type End = Pick<BladeClash, 'player' | 'playerDef' | 'opponent' | 'opponentDef' | 'frame'>;

/** The loser as a picture that can be cut and squeezed. */
const losers = new Map<string, OffscreenCanvas>();
/**
 * Drawn once per name and colour, then reused. The figure sits 4 pixels in from the left, which is
 * why the net and shadow scenes subtract 4 from the loser's x.
 */
function loserOf({ opponentDef: def }: End): OffscreenCanvas {
  const key = `${def.name}${def.color}`;
  let picture = losers.get(key);
  if (!picture) {
    picture = paintOnce(64, 84, (brush) => drawFighter(brush, posing(4, 0, 'hit'), def, true));
    losers.set(key, picture);
  }
  return picture;
}

/** How a fight ends that was ended on purpose: each fighter has his way. */
export const ends: Record<FighterDef['special'], (context: Brush, game: End, time: number) => void> = {
  /** The chain brings back more than it should. */
  harpoon(context, game, time) {
    const { player, opponent, opponentDef } = game;
    const flipX = opponent.x > player.x;
    drawFighter(context, posing(opponent.x, 118, 'fall'), opponentDef, flipX);
    const way = Math.min(1, time / 30);
    // The skeleton slides to 40 pixels from the winner in 30 steps: from 140 towards a winner at
    // 60 it is at 120 after 15 steps and stops at 100.
    const x = opponent.x + (player.x + (flipX ? 40 : -40) - opponent.x) * way;
    drawFighter(context, posing(x, 118, 'idle'), opponentDef, flipX, true);
    if (way < 1) fill(context, '#a8a8b0', Math.min(x, player.x) + 28, 148, Math.abs(x - player.x), 2);
  },
  /** Frozen through, and then it rains ice. */
  ice(context, game, time) {
    const { player, opponent, opponentDef } = game;
    if (time < 40) {
      const shakes = time > 24 ? (time % 4 < 2 ? 1 : -1) : 0;
      drawFighter(
        context,
        { ...posing(opponent.x + shakes, 118, 'hit'), freeze: 1 },
        opponentDef,
        opponent.x > player.x,
      );
      return;
    }
    // Each shard's path follows from its number, so nothing has to be stored. Shard 1 starts 17
    // pixels right of the middle and drifts 0.84 further per step; the squared age pulls it down
    // until 198 stops it.
    for (let shard = 0; shard < 34; shard++) {
      const age = time - 40;
      const x = opponent.x + 28 + ((shard * 37) % 41) - 20 + (((shard * 13) % 7) - 3) * age * 0.28;
      const y = Math.min(198, 124 + ((shard * 29) % 70) - (shard % 5) * age * 0.4 + age * age * 0.07);
      fill(
        context,
        ['#d8fcff', '#80e8ff', '#3cbcfc', '#1848a8'][shard % 4]!,
        Math.round(x),
        Math.round(y),
        3 + (shard % 3),
        3,
      );
    }
  },
  /** Caught by the feet, and up he goes. */
  net(context, game, time) {
    const { opponent } = game;
    const rise = Math.min(96, time * 2.4);
    const swing = Math.round(Math.sin(time / 14) * (rise / 16));
    const picture = loserOf(game);
    const [x, y] = [Math.round(opponent.x) - 4 + swing, Math.round(118 - rise)];
    fill(context, '#b8a870', x + 31, 0, 2, y + 4);
    // Copies the picture row by row from the bottom up, which hangs him upside down.
    for (let row = 0; row < 84; row++) context.drawImage(picture, 0, 83 - row, 64, 1, x, y + row, 64, 1);
    for (let line = 0; line < 70; line += 7) fill(context, '#f0e8c0', x + 17, y + 6 + line, 38, 1);
    for (let line = 0; line < 42; line += 7) fill(context, '#f0e8c0', x + 17 + line, y + 6, 1, 66);
  },
  /** His own shadow opens. */
  shadow(context, game, time) {
    const { opponent } = game;
    // Sinking starts after 14 steps. The top rows that remain are drawn lower by the same amount,
    // so the cut edge stays at ground level, and once no row is left only the blinking eyes are
    // drawn.
    const sunk = Math.min(84, Math.max(0, time - 14) * 1.6);
    disc(context, '#08080c', opponent.x + 28, 200, Math.min(34, time * 2), 0.22);
    const left = Math.round(84 - sunk);
    if (left > 0)
      context.drawImage(loserOf(game), 0, 0, 64, left, Math.round(opponent.x) - 4, Math.round(118 + sunk), 64, left);
    else
      for (const eye of [20, 32]) fill(context, game.frame % 90 < 6 ? '#08080c' : white, opponent.x + eye, 198, 4, 2);
  },
  /** Flat, like everything he does. */
  hammer(context, game, time) {
    // Squeezed to a tenth of his height within 7 steps while the width grows from 64 to 93. The
    // bottom stays at 201, so he flattens onto the ground.
    const share = Math.max(0.1, 1 - time / 7);
    const [width, height] = [Math.round(64 * (1.5 - share / 2)), Math.round(84 * share)];
    const x = Math.round(game.opponent.x + 28 - width / 2);
    context.drawImage(loserOf(game), 0, 0, 64, 84, x, 201 - height, width, height);
    if (time < 26)
      for (const side of [-1, 1])
        disc(context, '#c8b8a0', game.opponent.x + 28 + side * (20 + time * 1.6), 196, Math.max(1, 9 - time / 3));
  },
};
