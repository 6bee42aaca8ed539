/** The city is made behind the title; then somebody stands somewhere, and some seconds pass. */
const scene = (place, steps, script, { time = 0, char = 0 } = {}) => ({
  do: `
    const ui = streetline90;
    const { setWanted } = await import('/js/games/outdoors/streetline90/rules/hazards.ts');
    while (!ui.tw) await pause(100);
    ui.stage.host.isActive = () => false;
    let seed = 7;
    const chance = Math.random;
    Math.random = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
    ui.panels.close();
    ui.begin(${char});
    const { game, city } = ui;
    const { world } = game;
    const { player } = world;
    Object.assign(player, city.places.${place});
    world.parkedAt.clear();
    world.time = ${time};
    world.timers.parked = 0;
    world.god = true;
    const none = { ...ui.input(), scheme: 'direct' };
    const lane = city.net.nearestLane(world.px, world.py);
    const { pts } = city.net.lanes[lane.lane];
    const along = Math.atan2(pts[3] - pts[1], pts[2] - pts[0]);
    const seat = (mid, speed) => {
      const [x, y] = Streetline90.pointAt(pts, city.net.lanes[lane.lane].cum, lane.s);
      for (const car of world.cars) if (Math.hypot(car.x - x, car.y - y) < 130) world.removeCar(car);
      const car = world.spawnCar(mid, x, y, along);
      world.putIn(player, car, true);
      Object.assign(car, { vx: Math.cos(along) * speed, vy: Math.sin(along) * speed });
      return car;
    };
    const run = (count, keys = {}) => { for (let step = 0; step < count; step++) game.update(1 / 60, { ...none, ...keys }); };
    run(${steps});
    ${script}
    ui.startPlay();
    game.msgs = game.msgs.filter(({ kind }) => kind !== 'info');
    for (let frame = 0; frame < 200; frame++) ui.updateCam(1 / 60);
    ui.r.prepare(ui.cam.x, ui.cam.y, 1100);
    Math.random = chance;
    ui.stage.host.isActive = () => true;
    await pause(160);
    ui.stage.host.isActive = () => false;`,
  at: 0.3,
});

export const size = [960, 680];
/**
 * Each scene names a place in the city, the steps to run there with idle input, and a script that
 * runs after them. The place is pasted in as a property of city.places, and the script as code, so
 * it can use seat, run, world, game and setWanted. Steps are sixtieths of a second: 330 of them
 * take 5.5 seconds. The chase sets its wanted level again at the end, so the picture has level 4
 * whatever the drive did to it. For the hotel, 75 * 7.4 puts the clock 7.4 hours past the
 * chapter's own, since 75 seconds make an hour.
 */
export const shots = [
  scene('ph1', 500, 'run(60); if (game.brief) game.brief.t = 9;'),
  scene('cinema', 900, "seat('kedr', 60); run(20, { up: true });"),
  scene('sq1905', 700, "seat('berkut', 190); setWanted(world, 4); run(330, { up: true }); setWanted(world, 4);"),
  scene('hotel', 500, "seat('taxi', 40); game.cab.toggle(); run(150);", { time: 75 * 7.4, char: 2 }),
];
