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
const flies = "d.state === 'air' && d.pos.y > 0.6 && a.state === 'move' && a.pos.y === 0";
const reels =
  "!a.move?.chainOnly && d.state === 'hit' && d.react?.heavy && d.t === 4 && a.state === 'move' && a.pos.y === 0";
// The librarian has his way of asking for quiet.
const lifts = `(() => {
  if (!match.throwS) match.startThrow(d, a, { ...d.ms.byId.get('2+4'), brk: 0 }, false);
  return match.throwS.t >= 42;
})()`;

export const size = [800, 600];
export const shots = [
  { do: fight('zinaida', 'bruno', 'post', flies), at: 3 },
  { do: fight('ernest', 'lukerya', 'park', reels, 8), at: 3 },
  { do: fight('agnia', 'magda', 'quay', flies, 11), at: 3 },
  { do: fight('strazh', 'khariton', 'gate', lifts, 3), at: 3 },
  { do: fight('gavrila', 'colossus', 'roof', flies, 4), at: 3 },
];
