export const size = [640, 480];

/** A place in a level, with a weapon in hand and everybody as they stand before they notice. */
const stand = (map, x, y, angle, weapon, more = '') => `
  const ui = window.gravemark;
  while (!ui.menu) await pause(100);
  ui.newGame(2, '${map}');
  const { game } = ui;
  const { player } = game;
  player.notarget = player.god = true;
  player.ready = '${weapon}';
  player.weapons['${weapon}'] = true;
  Object.assign(player.ammo, player.maxammo, { bullets: 120, shells: 38 });
  const { mo } = player;
  Object.assign(mo, { x: ${x}, y: ${y}, px: ${x}, py: ${y}, angle: ${angle} * Math.PI / 180 });
  player.god = false;
  ui.lines.tell('');
  ${more}
  while (!ui.work.isIdle) await pause(100);
  await pause(800);
  document.querySelector('.game-hud').style.visibility = 'hidden';`;

export const shots = [
  { do: stand('gatehouse', 1180, 352, 0, 'shotgun') },
  { do: stand('canteen', 1610, 880, 2, 'ssg') },
  { do: stand('honours', -330, 700, 118, 'chaingun') },
  { do: stand('pumps', 1500, 470, 235, 'plasma') },
  { do: stand('seaside', 700, -360, 245, 'rocket') },
];
