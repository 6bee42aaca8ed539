// Moments of the game for the store.
const start = (mapId, seed, more = '') => `
  const ui = window.realmhold1;
  ui.startGame({ mapId: '${mapId}', seed: ${seed}, difficulty: 'easy', faction: 'mire' });
  const { world } = ui;
  const hero = ui.selectedHero;
  const company = (...stacks) => {
    hero.army = [0, 1, 2, 3, 4].map((slot) => (stacks[slot] ? { unit: stacks[slot][0], count: stacks[slot][1] } : null));
    world.recalcHeroMaxMove(hero);
  };
  ${more}`;

/**
 * Script text for `start`, run after its `hero` and `company` exist; the runner must supply
 * `pause` and allow `await`. Red's heroes are moved into their town and stripped of their armies,
 * so the garrison set here is what defends it. The player's hero is put one square below with
 * movement to spare, and the journey into the town opens the fight. Automatic play is switched on
 * for 2300 milliseconds and then off again, which leaves the battle standing in the middle.
 */
const siege = `
  const town = world.getPlayerTowns('red')[0];
  for (const other of world.heroes) if (other.owner === 'red') Object.assign(other, { x: town.x, y: town.y });
  company(['rider', 24], ['crossbow', 48], ['oath', 12], ['lion', 3], ['mail', 30]);
  Object.assign(town, { garrison: [['frog', 90], ['leech', 40], ['heron', 22], ['crone', 12], ['catfish', 6]].map(([unit, count]) => ({ unit, count })) });
  for (const other of world.heroes) if (other.owner === 'red') other.army = [null, null, null, null, null];
  Object.assign(hero, { x: town.x, y: town.y + 1, move: 2000 });
  ui.journey.plan(town.x, town.y);
  ui.journey.begin();
  await pause(1200);
  ui.battleView.isAuto = true;
  ui.afterAction();
  await pause(2300);
  ui.battleView.isAuto = false;`;

/**
 * The same 640 by 480 that the town screen is laid out for.
 */
export const size = [640, 480];
/**
 * Each `do` is source text that works on `window.realmhold1`, so mistakes in it show only when it
 * runs. Map and seed are fixed because the scenes lean on what they find there: the first takes
 * the third nearest mine and needs three of them, and the sea scene needs a boat and something
 * afloat. In that scene boat and hero are changed together, since each records the other. The town
 * scene writes buildings and stocks directly, without passing through the rules for building.
 */
export const shots = [
  {
    do: start(
      'neighbour',
      5,
      `company(['pike', 42], ['crossbow', 18], ['mail', 8]);
       world.revealFog('blue', hero.x + 4, hero.y - 3, 9);
       const near = (one) => Math.hypot(one.x - hero.x, one.y - hero.y);
       const goal = world.mines.toSorted((one, other) => near(one) - near(other))[2];
       ui.journey.plan(goal.x, goal.y);`,
    ),
    at: 0.4,
  },
  { do: start('neighbour', 5, siege), at: 0.5 },
  {
    do: start(
      'long',
      7,
      `const town = world.getPlayerTowns('blue')[0];
       town.coastal = true;
       for (const id of ['well', 'pond', 'dwell_3', 'dwell_4', 'dwell_5', 'dwell_6', 'mage_guild_1', 'mage_guild_2', 'mage_guild_3', 'thieves_guild']) town.buildings[id] = true;
       Object.assign(town.available, { 1: 40, 2: 22, 3: 14, 4: 8, 5: 5, 6: 3 });
       company(['frog', 120], ['heron', 30], ['crone', 14], ['catfish', 7], ['bogking', 2]);
       Object.assign(world.getPlayer('blue').resources, { gold: 18400, wood: 31, stone: 27, amber: 8, salt: 14, quartz: 9 });
       ui.enterTown(town.id);
       ui.town.show('recruit');`,
    ),
    at: 0.4,
  },
  {
    do: start(
      'dust',
      3,
      `world.revealFog('blue', hero.x, hero.y, 11);
       ui.openInteractiveObjectPrompt(hero, { id: 'sphinx', type: 'sphinx', x: 4, y: 9, riddle: 15 });`,
    ),
    at: 0.4,
  },
  {
    do: start(
      'isles',
      5,
      `const boat = world.map.boats[0];
       Object.assign(boat, { heroId: hero.id, occupied: true });
       Object.assign(hero, { x: boat.x, y: boat.y, inBoat: true });
       world.recalcHeroMaxMove(hero);
       hero.move = hero.maxMove;
       world.revealFog('blue', hero.x, hero.y, 13);
       ui.centerCameraOnSelectedHero();
       const flotsam = world.map.objects.filter(({ type }) => type === 'flotsam' || type === 'wreck').toSorted((one, other) => Math.hypot(one.x - hero.x, one.y - hero.y) - Math.hypot(other.x - hero.x, other.y - hero.y))[0];
       ui.journey.plan(flotsam.x, flotsam.y);`,
    ),
    at: 0.4,
  },
];
