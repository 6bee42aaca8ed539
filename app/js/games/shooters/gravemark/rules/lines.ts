import type { Game } from './game.ts';
import { BUTTONTIME, USERANGE } from './measures.ts';
import { startLift, verticalDoor } from './movers.ts';
import { linesAlong } from './near.ts';
import type { Line, SidePart, Thing } from './records.ts';
import { opening, shareAt } from './sight.ts';
import { SWITCHES } from './switches.ts';

const parts: readonly SidePart[] = ['mid', 'upper', 'lower'];

/** The player presses what is in front of them. */
export function useLines(game: Game): void {
  const { mo } = game.player;
  const dx = Math.cos(mo.angle) * USERANGE;
  const dy = Math.sin(mo.angle) * USERANGE;
  const crossed = linesAlong(game, mo.x, mo.y, mo.x + dx, mo.y + dy)
    .map((line) => ({ line, share: shareAt(mo.x, mo.y, dx, dy, line) }))
    .filter(({ share }) => share >= 0)
    .sort((one, other) => one.share - other.share);
  for (const { line } of crossed) {
    // What fires when somebody walks over it must not swallow the press meant for the switch behind it.
    if (line.special?.on === 'use') {
      useSpecial(game, line, mo);
      return;
    }
    if (line.back >= 0) {
      const { top, bottom } = opening(game, line);
      if (top > bottom) continue;
    }
    game.sound('noway', mo, true);
    return;
  }
}

/** Does what a line is there for; answers whether something happened. */
export function useSpecial(game: Game, line: Line, thing: Thing): boolean {
  const { special } = line;
  if (!special || (!thing.player && !special.monsters)) return false;
  if (special.key && !thing.player?.keys[special.key]) {
    if (thing.player) {
      game.msg(`need_${special.key}`);
      game.sound('noway', thing, true);
    }
    return false;
  }
  const worked = special.hand === undefined ? game.run(special.deeds, thing) : workByHand(game, special.hand, thing);
  if (!worked) return false;
  if (special.on !== 'walk')
    changeSwitch(
      game,
      line,
      special.repeat,
      special.deeds.some(([deed]) => deed.endsWith('exit')),
    );
  if (!special.repeat) game.spend(special);
  return true;
}

function workByHand(game: Game, index: number, thing: Thing): boolean {
  return game.L.sectors[index]!.door ? verticalDoor(game, index, thing) : startLift(game, index);
}

/** Shows a switch in its other position; one that may be pressed again waits to flip back. */
export function changeSwitch(game: Game, line: Line, repeat: boolean, exit: boolean): void {
  const side = game.L.sides[line.sides[0]!]!;
  const part = parts.find((name) => SWITCHES[side[name]]);
  if (!part) return;
  const x = line.x1 + line.dx / 2;
  const y = line.y1 + line.dy / 2;
  game.sound(exit ? 'swtchx' : 'swtchn', { x, y });
  const waiting = game.buttons.find((button) => button.side === side.index && button.part === part);
  if (waiting) {
    waiting.timer = BUTTONTIME; // It still shows the pressed texture, and knows the first one.
    return;
  }
  if (repeat) game.buttons.push({ side: side.index, part, tex: side[part], timer: BUTTONTIME, x, y });
  side[part] = SWITCHES[side[part]]!;
}

export function stepButtons(game: Game): void {
  game.buttons = game.buttons.filter((button) => {
    if (--button.timer > 0) return true;
    game.L.sides[button.side]![button.part] = button.tex;
    game.sound('swtchn', button);
    return false;
  });
}
