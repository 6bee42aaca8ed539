// Moments of the game for the store.
const start = (family = 0) => `
  const ui = window.dollhome98;
  for (let tries = 0; ui.mode === 'boot' && tries < 3000; tries++) await pause(100);
  ui.menus.panels.close();
  ui.start(${family});
  for (let tries = 0; ui.loader.isBusy && tries < 2000; tries++) await pause(100);
  ui.lesson.at = 99;
  const { world } = ui.game;
  const home = world.family[0].home;
  const live = (minutes) => { for (let left = minutes; left > 0; left -= 0.5) ui.game.step(0.5); ui.hear(); ui.notes.clear(); };
  const settle = async () => { await pause(800); for (let tries = 0; tries < 200; tries++) { await pause(60); if (ui.render.sprites.waiting === 0) break; } ui.questions.clear(); ui.notes.clear(); await pause(600); };
`;
/**
 * Four to three, so a view set up in a shot has to look right at that proportion.
 */
export const size = [1000, 750];

/**
 * Each `do` is program text, not a function, so it needs a runner that allows `await` and supplies
 * `pause`. The pasted opening declares `world`, `home`, `live` and `settle`, which the rest of the
 * text uses. `live(4)` takes eight steps of half a minute. `settle` stands last because it waits
 * for the sprites and clears questions and notes that would cover the picture.
 */
export const shots = [
  { do: `${start()} live(23); ui.camera.setView({ zoom: 1 }); await settle();` },
  {
    // Somebody has let the dinner burn.
    do: `${start()} live(760); const food = await import('/js/games/life/dollhome98/rules/food.ts');
      const stove = home.house.items.find(({ kind }) => kind.startsWith('stove'));
      food.ignite(world, home, stove); live(4); ui.lookHome(); ui.camera.setView({ zoom: 0, x: home.x + stove.x, z: home.z + stove.z + 2 }); await settle();`,
  },
  {
    // The square that is named after an erratum.
    do: `${start()} ui.camera.setView({ x: 186, z: 158, zoom: 2, rot: 0 }); live(365); await settle();`,
  },
  { do: `${start(2)} live(1500); ui.toggle('news'); await settle();` },
];
