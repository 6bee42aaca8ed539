/*
 * Draws what lies over the fight: health bars, clock, score, the big announcements and the
 * referee. Everything is read from the game and nothing is changed, so the order of calls only
 * decides what covers what. Colours and the cached big lettering come from the shared letters
 * module.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { disc, fill } from '../../kit/scenery.ts';
import { digits, write } from '../../kit/write.ts';
import type { BladeClash } from './bladeclash.ts';
import { big, blood, edge, gold, white } from './letters.ts';

export function paintBars(context: Brush, game: BladeClash): void {
  const bar = (x: number, health: number, name: string, isRight: boolean, rounds: number) => {
    // Rounding up leaves a sliver visible while any health remains. At 37.5 the bar is 38 long,
    // and the left one starts 62 pixels in, so both bars shrink towards the middle of the screen.
    const length = Math.ceil(health);
    const lost = isRight ? 0 : 100 - length;
    fill(context, '#100408', x - 2, 14, 104, 12);
    fill(context, '#d8d8e0', x - 1, 15, 102, 10);
    fill(context, '#580810', x, 16, 100, 8);
    const colours =
      health > 50
        ? ['#c8f8a0', '#50c830', '#208818']
        : health > 20
          ? ['#fcf0a0', '#f0b820', '#a87008']
          : ['#fcb0a0', '#f03818', '#a01008'];
    fill(context, colours[1]!, x + lost, 16, length, 8);
    fill(context, colours[0]!, x + lost, 17, length, 2);
    fill(context, colours[2]!, x + lost, 22, length, 2);
    // Names stand at the outer ends of the bars and won rounds at the inner ends, so the two do
    // not meet.
    write(context, name, isRight ? x + 100 : x, 29, gold, { edge: '#100408', ...(isRight && { align: 'right' }) });
    for (let won = 0; won < rounds; won++)
      disc(context, '#fce070', isRight ? x + 6 + won * 9 : x + 94 - won * 9, 32, 3);
  };
  bar(10, game.player.health, game.playerDef.name, false, game.rounds[0]!);
  bar(146, game.opponent.health, game.opponentDef.name, true, game.rounds[1]!);
  write(context, digits(game.clock, 2), 128, 16, white, edge);
  write(context, digits(game.score, 7), 10, 4, white, { edge: '#100408' });
  // Two players see the tally of their duels, such as 2-1; a single player sees his own wins.
  const wins = game.players === 2 ? game.duels.join('-') : game.player.wins;
  write(context, `WINS ${wins}`, 246, 4, white, { edge: '#100408', align: 'right' });
}

export function paintWords(context: Brush, game: BladeClash): void {
  // Pausing replaces the other words, the combo count included.
  if (game.mode === 'pause') {
    big(context, 'PAUSE', 92, gold);
    return;
  }
  // The order of the branches matters: FINISH! blinks, 16 steps off and 16 on, and a finished
  // fight shows BLADE OUT in place of the winner's name.
  const { phase, phaseTimer: time } = game;
  if (phase === 'ready') {
    if (time < 70) big(context, `ROUND ${game.round}`, 82, gold);
    else big(context, 'FIGHT!', 82, blood);
  } else if (phase === 'finish' && time & 16) big(context, 'FINISH!', 74, blood);
  else if (phase === 'end' && game.finished) big(context, 'BLADE OUT', 74, blood);
  else if (phase === 'down' || phase === 'end') {
    const [first, second] = [game.player.health, game.opponent.health];
    const winner = first > second ? game.playerDef : game.opponentDef;
    write(context, first === second ? 'DRAW' : `${winner.name} WINS`, 128, 66, gold, edge);
    // Needs exactly 100 health on at least one side, so the slightest damage to the winner removes
    // it.
    if (Math.max(game.player.health, game.opponent.health) === 100) write(context, 'UNTOUCHED', 128, 80, white, edge);
  }
  if (game.comboCount > 1) write(context, `${game.comboCount} HITS`, 12, 48, gold, { edge: '#100408' });
}

/** The referee looks in from the corner with his ear trumpet. */
export function paintReferee(context: Brush, timer: number): void {
  // Slides 4 pixels per step and stops at 34. The distance is 0 at both timer 0 and timer 70, so
  // the same line brings him in and takes him out.
  const out = Math.min(34, timer * 4, (70 - timer) * 4);
  const [x, y] = [256 - out, 166];
  disc(context, '#181820', x + 18, y + 18, 19);
  disc(context, '#f0b080', x + 18, y + 18, 17);
  disc(context, white, x + 24, y + 6, 11, 0.6);
  fill(context, '#181820', x + 9, y + 14, 4, 4);
  fill(context, '#181820', x + 19, y + 13, 5, 5);
  fill(context, white, x + 20, y + 14, 2, 2);
  fill(context, white, x + 8, y + 24, 16, 5);
  disc(context, '#702018', x + 14, y + 31, 3);
  for (let row = 0; row < 10; row++)
    fill(context, row < 2 ? '#fce890' : '#d09828', x - 12 + row, y + 20 - row / 2, 2, 2 + row * 1.4);
  write(context, inLanguage(['А?', 'EH?']), x - 8, y - 8, gold, { edge: '#100408' });
}
