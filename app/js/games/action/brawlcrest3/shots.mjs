// Two who fight, up to a moment in which something happens.
const fight = (one, other, stage, until, seed = 5) => `
  const game = window.brawlcrest3;
  game.stage.show({ quality: 1 });
  const { ROSTER } = window.Bcr3;
  const by = (id) => ROSTER.find((def) => def.id === id);
  game.go('fight', {
    mode: 'vs', stage: '${stage}', skipIntro: true, rounds: 2, seed: ${seed}, onEnd() {},
    p: [{ def: by('${one}'), costume: 0, human: false, level: 4 }, { def: by('${other}'), costume: 0, human: false, level: 4 }],
  });
  game.work.run({});
  const { match } = game.screen;
  const [a, d] = match.fs;
  for (let step = 0; step < 3000 && !(step > 200 && (${until})); step++) game.screen.step();
  for (let step = 0; step < 3; step++) game.screen.step();
  game.screen.msgs = [];
  game.screen.step = () => {};`;
const flies = "match.fs.some((f) => f.state === 'air' && f.pos.y > 0.6)";

export const size = [800, 600];
export const shots = [
  { do: fight('zinaida', 'bruno', 'post', flies), at: 0.6 },
  {
    do: fight('ernest', 'lukerya', 'park', "match.fs.some((f) => f.state === 'hit' && f.react?.heavy && f.t === 4)", 8),
    at: 0.6,
  },
  { do: fight('magda', 'agnia', 'quay', flies, 11), at: 0.6 },
  { do: fight('strazh', 'khariton', 'gate', 'match.throwS && match.throwS.t === 34', 3), at: 0.6 },
  { do: fight('gavrila', 'colossus', 'roof', flies, 4), at: 0.6 },
];
