/** Nothing moves any more while it is photographed. */
const rest = 'for (let frame = 0; frame < 90; frame++) app.draw(1 / 60); app.stage.host.isActive = () => false;';

/**
 * Builds the script that sets one picture up. A fixed seed of 7 for Math.random and a fixed
 * Date.now of 5, which also seeds the match's own random numbers, must come before
 * startFriendlyMatch, or each run would give another match. Then `steps` sixtieths of a second
 * pass without a player, so 2900 steps are about 48 seconds. With isShot the match runs on, for
 * 9000 steps at most, until a shot is beyond 340 either way. Half-time has to be ended by hand
 * here, because no frame comes in between to open its panel.
 */
const play = (options, steps, after = '', isShot = true) => ({
  do: `
    const app = goalcrown98;
    Object.assign(app.setupConfig, ${JSON.stringify(options)});
    app.settings.values.zoom = '${options.zoom ?? 'usual'}';
    let seed = 7;
    const chance = Math.random;
    Math.random = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
    Date.now = () => 5;
    app.startFriendlyMatch();
    const { match } = app;
    match.options.isWatched = true;
    for (let step = 0; step < ${steps}; step++) match.step(1 / 60);
    // Then until somebody shoots from near.
    for (let step = 0; ${isShot} && step < 9000 && !(match.ball.kind === 'shot' && Math.abs(match.ball.x) > 340); step++) {
      if (match.state === 'halftime') match.startHalf();
      match.step(1 / 60);
    }
    match.options.isWatched = false;
    Math.random = chance;
    ${after}
    ${rest}`,
  at: 0.5,
});

export const size = [860, 620];
export const shots = [
  play(
    { homeTeam: 'RUS', awayTeam: 'BRA', zoom: 'near' },
    2900,
    "match.say('Защита встала стеной. Стену, видимо, клали вчера: не схватилась.', 9);",
  ),
  play({ homeTeam: 'ARG', awayTeam: 'GER' }, 900, 'app.showTactics();', false),
  play(
    { homeTeam: 'NED', awayTeam: 'YUG', weather: 'snow', stadium: 'mirabel' },
    2100,
    "match.say('Мяч оранжевый, чтобы видеть. Апельсин тоже видят. Ударили.', 9);",
  ),
  {
    do: `
      const app = goalcrown98;
      app.startShootout();
      const { standaloneShootout: duel } = app;
      duel.turn = 'away';
      duel.begin();
      duel.nerves = 0.8;
      duel.glance = -1;
      duel.results.home.push('goal', 'save', 'goal');
      duel.results.away.push('goal', 'goal');
      duel.time = 0.7;
      ${rest}`,
    at: 0.5,
  },
];
