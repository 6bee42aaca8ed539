import { Game } from './game.ts';

/** What the partner is asked for in every case: what to do next. */
const questions = ['next', 'idea', 'hint'];

/** What the partner would answer now. He is asked in a copy of the game, so that it leaves no trace in the tale. */
export function errandOf(game: Game): string {
  const copy = new Game(game.seed, game.ep, game.art);
  game.ep.newGame(copy);
  copy.loadState(game.saveState());
  copy.dialog = { id: 'plimb', stage: null, data: {} };
  const asked = copy.dialogOptions.find(({ id }) => questions.includes(id));
  copy.lastSay = '';
  if (asked) copy.run(copy.exec(asked.run, 'errand'));
  return copy.lastSay;
}
