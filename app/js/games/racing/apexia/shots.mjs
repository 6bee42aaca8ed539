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
    apexia.shot = {
      x: veh.x - fx * ${back} - fz * ${side},
      y: veh.y + ${up},
      z: veh.z - fz * ${back} + fx * ${side},
      tx: veh.x + fx * 20,
      ty: veh.y + 2.4,
      tz: veh.z + fz * 20,
      fov: ${fov},
    };
    const { draw } = apexia.painter.renderer.opts;
    const until = performance.now() + 90000;
    while (apexia.city.chunks.share(veh.x, veh.z, draw) < 1 && performance.now() < until) await pause(100);`,
  at: 4,
});

export const size = [960, 600];
export const shots = [
  stand({ car: 'zarnica', at: [-252, 104, 0.3], clock: 11.5, weather: 'clear', past: [330, -120], side: -2.6 }),
  stand({ car: 'penrose', at: [350, -110, 1], clock: 21.6, weather: 'rain', past: [420, -72], side: -1.7 }),
  stand({
    car: 'duetta',
    at: [-2300, -2741, 4.5],
    isFree: true,
    clock: 19.8,
    weather: 'clear',
    past: [-2400, -2752],
    side: -2.6,
  }),
  stand({ car: 'norrvik', at: [-40, -300, 1], clock: 17, weather: 'storm', past: [-180, -560], back: 8, side: 2 }),
];
