// Photographs of a case for the store: a player leads the story to the moment, and `more` arranges what stands there.
export const size = [960, 600];

const moment = (id, steps, deeds, more) => `
  const { solved } = await import('/js/games/adventures/${id}/solution.ts');
  const { Walkthrough } = await import('/js/games/adventures/kit/stage/walkthrough.ts');
  const player = new Walkthrough(solved, 5);
  player.play(solved.steps.slice(0, ${steps}));
  player.do(${JSON.stringify(deeds)});
  const ui = window.${id};
  ui.newGame();
  const { g } = ui;
  g.loadState(player.game.saveState());
  ui.moveTo(200, 199);
  ${more}`;

/** `deeds` are done once the step is, or stands before one; `more` knows `ui` and `g`. */
export const momentsOf = (id) => {
  const find = (step) => `solved.steps.findIndex(({ name }) => name === '${step}')`;
  return {
    before: (step, deeds, more = '') => moment(id, find(step), deeds, more),
    after: (step, deeds, more = '') => moment(id, `${find(step)} + 1`, deeds, more),
  };
};
