/**
 * Builds a scene whose script replays one fixed match. Math.random is swapped for a seeded
 * generator, so level, seed and step count decide the play: 1500 steps of 1/60 make 25 seconds.
 * The `after` script then runs, still seeded, to set the wanted moment before the usual random
 * returns and drawing is frozen.
 */
const skate = (level, seed, steps, after = '') => ({
  do: `
    const game = hockey;
    let chance = ${seed};
    const usual = Math.random;
    Math.random = () => (chance = (chance * 16807) % 2147483647) / 2147483647;
    game.begin('${level}');
    const { match } = game;
    match.isWatched = true;
    for (let step = 0; step < ${steps}; step++) match.step(1 / 60);
    match.isWatched = false;
    ${after}
    Math.random = usual;
    // Nothing moves any more while it is photographed.
    game.draw(0);
    game.stage.host.isActive = () => false;`,
  at: 0.5,
});

export const size = [1000, 676];
export const shots = [
  skate('normal', 11, 1500, "game.bench.now = { text: 'Борт! Борт держи! Не тот!', who: 0, left: 9, weight: 9 };"),
  skate(
    'easy',
    5,
    900,
    "while (match.phase !== 'goal' || match.players[0].deed !== 'cheer') { match.isWatched = true; match.step(1 / 60); } game.bench.now = { text: 'Наша! Наша, родная!', who: 1, left: 9, weight: 9 };",
  ),
  skate(
    'hard',
    8,
    2000,
    "match.go('break'); match.since = 5.2; game.bench.now = { text: 'Не топчи, залили!', who: 2, left: 9, weight: 9 };",
  ),
];
