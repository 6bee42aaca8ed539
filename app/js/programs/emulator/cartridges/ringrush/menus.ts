/*
 * Decides what a button press does in each mode, through a table that RingRush looks up by its
 * current mode. On the title screen a press goes first to chooseLine, then to the knob of the
 * chosen row, and only then plays a sound or begins a game. Numbers played in the sound test
 * gather in game.soundHistory, where one code opens the zone row and a second one sets the flag
 * that newGame reads for the emeralds.
 */
import type { Pad, PadKey } from '../../kit/cartridge.ts';
import { enter, isCode } from '../../kit/codes.ts';
import { chooseLine, isGo, togglePause } from '../../kit/menu.ts';
import { payCredit } from '../../kit/over.ts';
import { pressJump } from './flying.ts';
import type { Mode, RingRush } from './ringrush.ts';
import { becomeSuper } from './rings.ts';
import { zoneCount } from './zones.ts';

/** Played in the sound test, these open the choice of zones, and then all emeralds. */
export const selectCode = [28, 43, 71, 52];
export const superCode = [37, 58, 13, 42];
const sounds =
  'jump coin spin dash bounce stomp hurt scatter blast clear life powerup lose bell select freeze shoot clang gulp rows'.split(
    ' ',
  );
/** The lines of the title under the first one, which begins the game. */
const rows = { sound: 1, zone: 2 };

/** A picture that was hardly seen is not left by a press meant for the game. */
const hasSeen = ({ timer }: RingRush, key: PadKey): boolean => isGo(key) && timer > 90;

/** What a press does on each screen. */
export const presses: Partial<Record<Mode, (game: RingRush, key: PadKey, input: Pad) => void>> = {
  title: pressOnTitle,
  play(game, key, input) {
    if (key === 'start') togglePause(game);
    else if (key === 'a' || key === 'b' || key === 'c') pressJump(game, input);
    else if (key === 'x') becomeSuper(game);
  },
  pause(game, key) {
    if (key === 'start') togglePause(game);
  },
  tally(game, key) {
    // Jumps ahead to 300, but never turns back a count that is already past it.
    if (hasSeen(game, key)) game.timer = Math.max(game.timer, 300);
  },
  over(game, key) {
    if (!hasSeen(game, key)) return;
    if (payCredit(game)) {
      game.lives = 3;
      // initZone leaves score, rings and emeralds alone, but forgets the last vane, so he begins
      // at the start of the zone.
      game.initZone(game.zoneIndex);
      game.show('card');
    } else game.mode = 'title';
  },
  ending(game, key) {
    if (hasSeen(game, key)) game.mode = 'title';
  },
};

const knob: Partial<Record<PadKey, number>> = { left: -1, right: 1, x: -10, y: 10 };

function pressOnTitle(game: RingRush, key: PadKey): void {
  if (chooseLine(game, key, game.levelSelectUnlocked ? 3 : 2)) return;
  const change = knob[key];
  if (change) turnKnob(game, change);
  else if (isGo(key) && game.menuRow === rows.sound) testSound(game);
  else if (isGo(key)) {
    game.newGame(game.menuRow === rows.zone ? game.zoneIndex : 0);
    game.show('card');
  }
}

function turnKnob(game: RingRush, change: number): void {
  // The added 100 keeps the remainder from going negative: 3 turned by -10 gives 93.
  if (game.menuRow === rows.sound) game.soundTest = (game.soundTest + change + 100) % 100;
  // Only the sign counts here, so x and y also move by a single zone.
  if (game.menuRow === rows.zone) game.zoneIndex = (game.zoneIndex + Math.sign(change) + zoneCount) % zoneCount;
}

function testSound(game: RingRush): void {
  // There are twenty sounds for a hundred numbers, so they repeat: 28 plays number 8, the blast.
  game.sound?.sfx(sounds[game.soundTest % sounds.length]!);
  game.soundHistory = enter(game.soundHistory, game.soundTest, selectCode);
  if (isCode(game.soundHistory, selectCode)) game.levelSelectUnlocked = true;
  else if (game.levelSelectUnlocked && isCode(game.soundHistory, superCode)) game.cheatUnlocked = true;
  else return;
  game.sound?.sfx('cheat');
}
