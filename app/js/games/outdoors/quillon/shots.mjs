// The found ways of the tests lead to each moment.
const moment = (level, seconds) => ({
  do: `
    const { default: runs } = await import('/js/games/outdoors/quillon/make/runs.json');
    const { movesOf, heldOf } = await import('/js/games/outdoors/quillon/make/solve.ts');
    while (quillon.name === 'loading') await new Promise((resolve) => setTimeout(resolve, 50));
    quillon.go('play', '${level}');
    const { game } = quillon.screen;
    let left = ${seconds} * 120;
    for (const [keys, steps] of movesOf(runs['${level}']))
      for (let step = 0; step < steps && left > 0; step++, left--) game.step(heldOf(keys));
    game.events = [];`,
  at: 0.1,
});
export const size = [960, 720];
/**
 * A moment steps the level 120 times a second along its recorded moves: 9.6 makes 1152 steps, or
 * fewer if the moves end first. Its events are then emptied, or the next update would sound and
 * remark them all at once. The aquarium gets its fish straight in save, not through keep.
 */
export const shots = [
  moment('sausage', 108.3),
  moment('ledges', 76.4),
  moment('tubes', 9.6),
  {
    do: `
      while (quillon.name === 'loading') await new Promise((resolve) => setTimeout(resolve, 50));
      quillon.save.fish = ['petal', 'comet', 'moor', 'bubble', 'pompom', 'common', 'fantail', 'lionhead', 'koi', 'veiltail', 'curled', 'globe'];
      quillon.go('aquarium', 'title');`,
    at: 2,
  },
];
