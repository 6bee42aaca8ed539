// Moments of the game for the store.
const fight = (id, rounds) => `
  const ui = window.realmhold98, { TRIALS, BattleAI } = window.Realmhold98;
  ui.showTrials();
  ui.view.fight(TRIALS.find((one) => one.id === '${id}'));
  const view = ui.view;
  view.hints = view.show.hints = [];
  view.hint = null;
  if (view.deploying) view.beginFight();
  view.beats.skip();
  for (let deeds = 0; view.B.round <= ${rounds} && view.B.winner === -1 && deeds < 300; deeds++) { view.act(BattleAI.choose(view.B)); view.beats.skip(); }
  view.floats = [];
  view.effects = [];
  view.sync();
  await pause(6000);
`;
const cast = (spell, at = '') => `
  view.player = view.B.stacks[view.B.active]?.side ?? 0;
  const target = view.B.stacks.filter((one) => one.count > 0 && one.side === 1)[1];
  view.take([{ t: 'cast', spell: '${spell}', side: 0, ${at || 'target: target.id'} }]);
`;
export const size = [800, 600];

export const shots = [
  { do: fight('change', 1), at: 0.5 },
  { do: fight('outside', 2), at: 1.2 },
  { do: `${fight('word', 1)} ${cast('fireball')}`, at: 0.55 },
  { do: fight('decks', 1), at: 0.4 },
  {
    do: `
      const ui = window.realmhold98, { TRIALS } = window.Realmhold98;
      ui.showTrials();
      ui.view.fight(TRIALS.at(-1));
      ui.view.hint = null;
      await pause(3000);
      for (const id of [0, 4]) {
        const stack = ui.view.B.stacks[id];
        const [x, y] = ui.view.at(stack, stack.c, stack.r);
        ui.view.mode = 'mirror';
        ui.view.pointer('down', x, y, 0);
      }
      await pause(2500);`,
    at: 0.4,
  },
];
