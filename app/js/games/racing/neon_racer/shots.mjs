// A race that has come so far, as a graphics card draws it, with everything once more in the wet street.
const drive = (race, car, until, camera = 'chase') => `
  const game = neon_racer;
  game.stage.show({ quality: 1, widest: 900 });
  game.show3d.renderer.isSlow = false;
  game.career.car = '${car}';
  game.settings.values.camera = '${camera}';
  game.chosen = ${race};
  game.start(NeonRacer.career[${race}]);
  const on = game.race;
  const player = on.player.car;
  const bot = new NeonRacer.Pilot(NeonRacer.botStyle, () => 0.4);
  const others = [...on.traffic.vehicles, ...on.entrants.map((entrant) => entrant.car)];
  for (let steps = 0; !(${until}) && steps < 12000; steps++) {
    on.player.controls = bot.drive(player, others, 1 / 60);
    on.step(1 / 60);
    if (steps % 2) game.show3d.moveSparks(on, 1 / 30, [player.x, 2, player.z]);
  }
  game.show3d.heading = Math.atan2(player.vx, player.vz);
  game.radio.left = 0;
  game.frame = () => game.draw(on, 0);`;

/**
 * The width is the same 900 that the scripts below hand to the stage as its widest.
 */
export const size = [900, 600];
/**
 * Each script is text that runs in the page of the game. In the first three the last condition is
 * pasted into the loop of drive, so it may use its names, such as on and player. A condition that
 * never comes true ends after 12000 steps, which is 200 seconds of racing, and the picture then
 * shows whatever is there. The fourth needs no race: it sets money and a car and opens the garage.
 */
export const shots = [
  { do: drive(5, 'spark', 'on.clock > 14'), at: 1 },
  { do: drive(0, 'volna', 'on.clock > 12 && player.isDrifting && Math.abs(player.slip) > 4'), at: 1 },
  { do: drive(9, 'lunohod', 'on.clock > 12 && player.y > 4', 'far'), at: 1 },
  {
    do: `
      neon_racer.stage.show({ quality: 1, widest: 900 });
      neon_racer.show3d.renderer.isSlow = false;
      Object.assign(neon_racer.career, { money: 8250, car: 'spark' });
      neon_racer.career.owned.push('spark');
      neon_racer.showGarage('dusk');`,
    at: 2,
  },
];
