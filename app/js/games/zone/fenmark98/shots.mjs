// Each picture: an hour and its weather, where the eye stands, what it looks at, and what has happened before.
const take = ({ hour, weather = 'clear', at, look, up = 1.7, high = 1.6, act = '', after = '' }) => ({
  do: `
    const ui = fenmark98;
    while (ui.mode !== 'menu') await pause(100);
    ui.options.values.quality = 'high';
    ui.setQuality();
    ui.newGame(1);
    while (ui.mode !== 'story') await pause(50);
    ui.closePanel();
    const { game } = ui;
    const rules = '/js/games/zone/fenmark98/rules/';
    const [{ addItem, equip, selectSlot }, { activeWeapon }, { startEmission }, { setWeather }] = await Promise.all(
      ['bag', 'hands', 'emission', 'weather'].map((name) => import(rules + name + '.ts')),
    );
    ui.frame = () => {};
    game.isInvulnerable = true;
    game.emission.next = Infinity;
    game.time = 1440 + ${hour} * 60;
    setWeather(game, '${weather}', { instant: true });
    const { world, player } = game;
    const place = (where) => (typeof where === 'string' ? world.markers[where] ?? world.places[where] : { x: where[0], y: where[1] });
    const from = place(${JSON.stringify(at)});
    const to = place(${JSON.stringify(look)});
    const stand = () => {
      const z = world.groundAt(from.x, from.y, from.z ?? world.heightAt(from.x, from.y) + 0.5).h;
      const far = Math.hypot(to.x - from.x, to.y - from.y);
      const pitch = Math.atan2((to.z ?? world.heightAt(to.x, to.y)) + ${up} - z - ${high}, far);
      Object.assign(player, { x: from.x, y: from.y, z, yaw: Math.atan2(to.y - from.y, to.x - from.x), pitch, vx: 0, vy: 0, hp: 92 });
    };
    stand();
    for (const actor of game.actors) if (actor.person) actor.plan = -1;
    for (let step = 0; step < 240; step++) game.tick();
    ${act}
    stand();
    for (let step = 0; step < 40; step++) game.tick();
    game.events = [];
    ui.hud.clear();
    ${after}
    for (let turn = 0; turn < 4; turn++) ui.draw(game, 0.02);
    // Only what is seen has to be painted by now.
    const weapon = activeWeapon(game);
    while (weapon && !ui.hud.hudIcon(weapon.id, Math.round(34 * ui.hud.s))) ui.assets.pumpAssets(50), await pause(20);
    while (document.querySelector('img.wait')) ui.assets.pumpAssets(50), await pause(20);
    ui.draw(game, 0.02);
    while (ui.picture.isBusy) await pause(20);`,
  at: 0.4,
});

/**
 * Plain data, like `shots` below. Each `do` is source text for a page where `fenmark98` and
 * `pause` are known names, not a function called here. `act` and `after` are pasted into that text
 * and may use its local names, such as `game`, `player` and `addItem`.
 */
export const size = [800, 560];
/**
 * The script empties `ui.frame` and steps the game itself: 240 ticks, then `act`, then 40 more.
 * The eye is put back in place after `act`, in case something moved it. Events and the HUD are
 * cleared before `after`, so the third shot, which adds items there, clears the events again. A
 * place is a named marker or a pair of coordinates. The hour counts from the second day: 18.3
 * becomes 1440 + 1098 minutes, which is 18:18.
 */
export const shots = [
  take({ hour: 7, weather: 'fog', at: 'player_start', look: 'tutorial_bus', act: `selectSlot(game, 'pistol');` }),
  take({ hour: 18.3, at: [694, 622], look: 'tavrovsk', up: 5, act: `selectSlot(game, 'pistol');` }),
  take({
    hour: 13,
    weather: 'cloudy',
    at: [660, 630],
    look: 'tavrovsk',
    up: 5,
    after: `
      player.money = 1250;
      for (const id of ['osoka', 'twin', 'bliter', 'medkit', 'conserva', 'amber', 'ember', 'lens', 'rope', 'frog_tape', 'left_boot', 'vobla']) addItem(game, id, 1, { cond: 0.75 });
      addItem(game, 'ammo_5.45', 90);
      for (const id of ['osoka', 'bliter', 'amber', 'ember']) equip(game, player.inv.find((one) => one.id === id));
      game.events = [];
      ui.bag.open();`,
  }),
  take({
    hour: 16,
    weather: 'storm',
    at: [600, 618],
    look: 'tavrovsk',
    up: 6,
    act: `selectSlot(game, 'pistol'); startEmission(game); Object.assign(game.emission, { phase: 'storm', t: 20 });`,
  }),
];
