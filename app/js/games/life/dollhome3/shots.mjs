// Moments of the game for the store.
const start = (family = 'snegir') => `
  const ui = window.dollhome3;
  for (let tries = 0; ui.mode === 'boot' && tries < 300; tries++) await pause(100);
  ui.frame.show({ quality: 1 });
  const menus = await import('/js/games/life/dollhome3/play/menus.ts');
  const { startFire } = await import('/js/games/life/dollhome3/rules/family.ts');
  const { setWeather } = await import('/js/games/life/dollhome3/rules/weather.ts');
  menus.startFamily(ui, '${family}');
  const { game, renderer } = ui;
  const { cam } = renderer;
  const map = await import('/js/games/life/dollhome3/play/map.ts');
  const notes = document.querySelector('.dhm3-notes');
  notes.replaceChildren();
  const members = game.members(game.active);
  const home = game.lots[game.active.lot];
  const fair = (kind = 'clear') => { setWeather(game, kind); Object.assign(game.weather, { since: game.t - 90, prev: kind }); };
  const hour = (at) => { game.t = game.day * 1440 + at * 60; game.lastHour = at; };
  const live = (minutes) => { for (let left = minutes; left > 0; left -= 0.5) game.step(0.5); };
  const look = (x, y, zoom = 1, s = 0) => { ui.sight.letGo(); cam.setZoom(zoom, true); if (s) cam.s = s; Object.assign(cam, { tx: x, ty: y }); if (s) cam.wantedS = s; };
  const seat = (people, x, y) => people.forEach((sim, at) => { game.agenda.hardStop(sim); const spot = game.world.nearestWalkable(x + (at % 3) * 1.6 - 1, y + Math.floor(at / 3) * 1.6, 4); game.putAt(sim, spot[0], spot[1]); });
`;
/**
 * No scene carries a size of its own, so a change here touches every shot, and the centres and
 * zooms given to look() need checking again in the scenes that call it.
 */
export const size = [1000, 640];

/**
 * Each do is source text, not a function: start() pastes its set-up in front, so the scene can use
 * its constants (members, home, look, live) but must not declare those names again in the same
 * scope. The text awaits at its top level, so it has to run inside an async body, with pause
 * supplied from outside. live() advances in half minutes, so live(25) makes 50 steps; the
 * moving-day loop stops at the awaited note or after 160 steps, which is 80 game minutes. In the
 * fire scene the members are seated before startFire, and live(7) then gives them 14 steps to
 * react.
 */
export const shots = [
  {
    // Moving day.
    do: `${start()} for (let step = 0; step < 160 && !notes.textContent.includes('За дверью'); step++) live(0.5); live(3); [...notes.children].slice(2).forEach((note) => note.remove()); look(home.doorIn[0] + 1, home.doorIn[1] - 1, 1, 76);`,
    at: 1.2,
  },
  {
    // A house by night, into which one looks.
    do: `${start('chernyh')} fair(); hour(20); live(25); notes.replaceChildren(); ui.sight.follow(members[0]); look(home.x + home.w / 2, home.y + home.h / 2, 1, 46);`,
    at: 1.2,
  },
  {
    // Something burns, and everybody helps in his way.
    do: `${start('korzh')} fair(); hour(18); const stove = game.world.objectsInLot(home.id, (ob) => ob.t.startsWith('stove'))[0];
      seat(members, stove.x, stove.y + 2); startFire(game, stove.x, stove.y, null); live(7); look(stove.x, stove.y + 1, 0);`,
    at: 0.9,
  },
  {
    // The tools.
    do: `${start('zayac')} fair(); map.pursue(ui, 'build'); document.querySelector('[data-tool="pool"]').click(); look(home.x + home.w / 2, home.y + home.h / 2, 1, 44);`,
    at: 0.8,
  },
  {
    // The whole town, with a face on each house.
    do: `${start('moroz')} fair(); map.pursue(ui, 'map'); look(118, 74, 3);`,
    at: 1.5,
  },
  {
    // Somebody new is made.
    do: `${start()} menus.showMenu(ui); menus.newFamily(ui); document.querySelector('[data-page="hair"]').click();`,
    at: 1.2,
  },
];
