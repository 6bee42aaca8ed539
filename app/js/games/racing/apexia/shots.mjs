// Each picture: a car, where it stands, the hour and the weather, and from where one looks at it and past it.
const stand = ({
  car,
  at: [x, z, yaw],
  isFree,
  clock,
  weather,
  past: [px, pz],
  back = 7,
  side = 2,
  up = 1.7,
  fov = 52,
}) => ({
  do: `
    const pause = (ms) => new Promise((done) => setTimeout(done, ms));
    while (!apexia.city.isReady) await pause(100);
    apexia.newGame({ name: '' });
    apexia.game.take('${car}');
    apexia.game.setWeather('${weather}', true);
    apexia.game.clock = ${clock};
    apexia.game.world.wet = ${weather === 'clear' ? 0 : 1};
    apexia.${isFree ? 'game.veh.place' : 'travel'}(${x}, ${z}, ${yaw}, apexia.game.world);
    apexia.lightsOn = ${clock < 7 || clock > 19 || weather !== 'clear'};
    const { veh } = apexia.game;
    const [dx, dz] = [${px} - veh.x, ${pz} - veh.z];
    const away = Math.hypot(dx, dz);
    const [fx, fz] = [dx / away, dz / away];
    apexia.lookThrough({
      x: veh.x - fx * ${back} - fz * ${side},
      y: veh.y + ${up},
      z: veh.z - fz * ${back} + fx * ${side},
      tx: veh.x + fx * 20,
      ty: veh.y + 2.4,
      tz: veh.z + fz * 20,
      fov: ${fov},
    });
    const { draw } = apexia.painter.renderer.opts;
    const until = performance.now() + 240000;
    while (apexia.city.chunks.share(veh.x, veh.z, draw) < 1 && performance.now() < until) await pause(100);`,
  at: 4,
});

/** Halfway over the bridge, with everybody who has come. */
const race = {
  do: `
    const pause = (ms) => new Promise((done) => setTimeout(done, ms));
    while (!apexia.city.isReady) await pause(100);
    apexia.newGame({ name: '' });
    const { startEvent } = await import('/js/games/racing/apexia/festival/contest.ts');
    const { game } = apexia;
    const { veh } = game;
    const race = startEvent(game, 'prologue', {});
    const idle = { thr: 0, brk: 0, steer: 0 };
    for (let k = 0; k < 4000 && !(race.rivals[2].x > -40); k++) game.step(1 / 60, idle);
    const own = race.route.point(race.rivals[3].s - 9);
    const way = Math.atan2(own.tx, -own.tz);
    game.veh.place(own.x - own.tz * 2.2, own.z + own.tx * 2.2, way, game.world);
    const [fx, fz] = [own.tx, own.tz];
    const { x, y, z } = game.veh;
    apexia.lookThrough({
      x: x - fx * 8 + fz * 1.6, y: y + 2.3, z: z - fz * 8 - fx * 1.6,
      tx: x + fx * 20, ty: y + 3.2, tz: z + fz * 20, fov: 50,
    });
    game.step = () => undefined;
    const until = performance.now() + 240000;
    while (apexia.city.chunks.share(x, z, apexia.painter.renderer.opts.draw) < 1 && performance.now() < until) await pause(100);`,
  at: 4,
};
/**
 * The festival at evening. The text in `do` is run as a script with `apexia` in reach, and it
 * needs a piece of kind `festival`. `at` turns the site's own coordinates into world ones by its
 * yaw: with yaw 0, the camera's (5, -13) becomes site.x + 5, site.z - 13, and it looks towards (0,
 * 24). The closing loop waits until the chunks round the camera are complete, but no longer than
 * 240000 ms, so a slow load delays the picture and does not block it.
 */
const party = {
  do: `
    const pause = (ms) => new Promise((done) => setTimeout(done, ms));
    while (!apexia.city.isReady) await pause(100);
    apexia.newGame({ name: '' });
    apexia.game.setWeather('clear', true);
    apexia.game.clock = 20.6;
    const site = apexia.city.world.pieces.find(({ kind }) => kind === 'festival');
    const [c, s] = [Math.cos(site.yaw), Math.sin(site.yaw)];
    const at = (x, z) => [site.x + x * c - z * s, site.z + x * s + z * c];
    const [[x, z], [tx, tz]] = [at(5, -13), at(0, 24)];
    apexia.lookThrough({ x, y: site.y + 4.4, z, tx, ty: site.y + 6, tz, fov: 58 });
    const until = performance.now() + 240000;
    while (apexia.city.chunks.share(x, z, apexia.painter.renderer.opts.draw) < 1 && performance.now() < until) await pause(100);`,
  at: 4,
};

/**
 * Width, then height. It stands beside the list because the entries carry a script and `at`, but
 * no size.
 */
export const size = [960, 600];
/**
 * In `stand`, the view runs from the car to `past`, and the camera sits `back` behind it and
 * `side` across it; a negative `side` changes flanks. For the car at (350, -110) looking past
 * (420, -72), the direction is about (0.88, 0.48), which puts the camera near (344.7, -114.8).
 * `isFree` sets the car down with `veh.place` where the others go through `travel`. Both clocks
 * lie after 19, so the lights are on in either picture; the rain also sets the wetness to 1.
 */
export const shots = [
  race,
  stand({ car: 'penrose', at: [350, -110, 1], clock: 21.6, weather: 'rain', past: [420, -72], side: -1.7 }),
  party,
  stand({
    car: 'duetta',
    at: [-2300, -2741, 4.5],
    isFree: true,
    clock: 19.8,
    weather: 'clear',
    past: [-2400, -2752],
    side: -2.6,
  }),
];
