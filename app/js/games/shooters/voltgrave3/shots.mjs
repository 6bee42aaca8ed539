/**
 * Describes still pictures of matches, one for each of five maps. `moment` turns positions into
 * the text of a script for the game's page: it starts a match with the wished bots, waits for
 * play, stops the game's tick, puts everybody in place and lets the chosen effects run for 0.12
 * before freezing them too. The order counts, for the bots must exist before they are placed, and
 * the blasts are set off after the long pause so that they are still fresh.
 */
export const size = [800, 600];

/**
 * A moment of a match that stands still: where one stands and looks, what one holds, who else is there, and what has just
 * happened.
 */
const moment = (map, [x, y, z, yaw, pitch = 0], weapon, others, happens = '') => `
  const ui = window.voltgrave3;
  ui.opts.noLock = true;
  ui.change({ video: 'full', fps: false, crosshair: 1 });
  ui.startMatch({ map: '${map}', bots: ${JSON.stringify(others.map(([bot]) => ({ bot, skill: 1 })))}, fraglimit: 20, timelimit: 10 });
  while (ui.mode !== 'play') await pause(100);
  const { game, fx, hud } = ui;
  game.tick = () => {};
  game.time = 61;
  const [me, ...them] = game.players;
  const place = (p, x, y, z, yaw, wp) => {
    Object.assign(p.ps, { origin: [x, y, z + 24], yaw, pitch: 0, onGround: true, velocity: [0, 0, 0] });
    Object.assign(p, { weapon: wp, alive: true });
    p.weapons[wp] = true;
    p.ammo[wp] = 24;
  };
  place(me, ${x}, ${y}, ${z}, ${(yaw * Math.PI) / 180}, ${weapon});
  Object.assign(me, { health: 118, armor: 75, score: 7 });
  ui.steering.face({ yaw: ${(yaw * Math.PI) / 180}, pitch: ${pitch} });
  const others = ${JSON.stringify(others)};
  others.forEach(([, x, y, z, yaw, wp, more], at) => {
    place(them[at], x, y, z, (yaw * Math.PI) / 180, wp);
    Object.assign(them[at].ps, more ?? {});
    them[at].score = 6 - at;
  });
  game.items.forEach((item) => { item.active = true; });
  await pause(2200);
  hud.reset();
  ${happens}
  fx.update(0.12);
  fx.update = () => {}; // The blast waits for the photographer.
  await pause(400);`;

/**
 * Laid over a bot's `ps` after `place` has set him standing still, so these values win. It travels
 * through JSON and must stay plain data.
 */
const runs = { velocity: [220, 160, 0] };
/**
 * Needs `onGround: false` besides the speed, since `place` puts everybody on the ground.
 */
const flies = { onGround: false, velocity: [200, 0, 90] };

/**
 * First the map, then my x, y, z, yaw and pitch, and my weapon by its WP number; each bot has
 * name, x, y, z, yaw, weapon and perhaps more. Yaw is in degrees and turned into radians (90
 * becomes about 1.57), while pitch goes through unchanged. The last text runs inside the page,
 * where `them[1]` is the second bot of the list, so changing the order of bots changes who fires
 * the rail.
 */
export const shots = [
  {
    do: moment(
      'vltdm1',
      [-560, -150, 0, 22, -0.1],
      5,
      [
        ['gruffjaw', -400, -70, 0, 205, 3, runs],
        ['vixtra', 0, 60, 192, 215, 7],
        ['chitterz', -400, 60, 0, 235, 8, runs],
      ],
      `
      fx.hear({ t: 'rail', p: them[1], from: [0, 40, 240], to: [-560, -330, 0] });
      fx.hear({ t: 'explode', kind: 'rocket', pos: [-250, -90, 20], normal: [0, 0, 1], mat: '', quad: false, direct: false });`,
    ),
    at: 0,
  },
  {
    do: moment(
      'vltdm2',
      [-470, 300, 0, 6, 0.02],
      7,
      [
        ['samovarr', -310, 345, 0, 185, 9, runs],
        ['kelpo', -190, 290, 30, 180, 4, flies],
        ['plimsoll', -250, -300, 0, 60, 3, runs],
      ],
      `
      fx.hear({ t: 'explode', kind: 'grenade', pos: [-110, 350, 10], normal: [0, 0, 1], mat: '', quad: false, direct: false });`,
    ),
    at: 0,
  },
  {
    do: moment(
      'vltdm3',
      [-520, -420, 0, 39, -0.42],
      6,
      [
        ['coombert', -60, -60, 736, 220, 7],
        ['mothilda', -330, -190, 120, 215, 6, flies],
        ['norbert', -400, -360, 0, 210, 2, runs],
      ],
      `
      fx.hear({ t: 'rail', p: them[0], from: [-60, -60, 780], to: [-430, -250, 0] });`,
    ),
    at: 0,
  },
  {
    do: moment(
      'vltdm4',
      [-360, 0, 0, 0, -0.1],
      8,
      [
        ['lullabeth', -200, 22, 0, 188, 7],
        ['kelpo', -120, 176, 0, 215, 4],
        ['samovarr', -40, -24, 0, 175, 9, runs],
      ],
      `
      fx.hear({ t: 'explode', kind: 'plasma', pos: [-214, 10, 40], normal: [-1, 0, 0], mat: '', quad: false, direct: true });`,
    ),
    at: 0,
  },
  {
    do: moment(
      'vltdm6',
      [-430, -470, 0, 47, -0.1],
      3,
      [
        ['crateman', -330, -310, 0, 230, 3, runs],
        ['klavdia', -270, -380, 0, 215, 5],
        ['gruffjaw', -190, -190, 110, 225, 5, flies],
      ],
      `
      fx.hear({ t: 'explode', kind: 'rocket', pos: [-190, -240, 10], normal: [0, 0, 1], mat: '', quad: false, direct: false });`,
    ),
    at: 0,
  },
];
