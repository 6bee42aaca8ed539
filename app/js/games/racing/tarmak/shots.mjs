// A race that has come so far: its driver uses the keys that a player has.
const drive = (camera, weather, until, rung = 1) => `
  const { physics } = appTarmak;
  appTarmak.progress.weather = '${weather}';
  physics.rung = ${rung};
  appTarmak.startRace('race');
  appTarmak.renderer.cameraMode = '${camera}';
  const { player, controls } = physics;
  let steps = 0;
  let isWarm = false;
  while (!(${until}) && steps++ < 9000) {
    const car = physics.player;
    if (car.heat > 88) isWarm = true;
    const green = physics.greenTimestamp > 0;
    Object.assign(physics.controls, {
      gas: car.hasLaunched || !isWarm || car.pos < 0 || green,
      lineLock: !isWarm,
      nitrous: car.gear > 1,
    });
    if (car.rpm > 7650 && car.shiftTime === 0) physics.shiftUp();
    physics.update(1 / 60);
    if (steps % 2) appTarmak.renderer.render(physics, 1 / 30);
  }`;
/**
 * The loop in drive renders only on odd steps, so the picture may lag one step behind when it
 * stops. One more frame, with next to no time passing, brings it up to date before the view takes
 * the name 'still'.
 */
const still = `
  appTarmak.renderer.render(physics, 0.001);
  appTarmak.currentView = 'still';`;

export const size = [800, 576];
/**
 * Each `do` is script text made from drive and a condition that stops it. The trackside condition
 * calls car0(), so replace slips that helper in before the loop; it looks up physics.player anew
 * at each call.
 */
export const shots = [
  { do: drive('chase', 'evening', 'physics.treeState.amber3') + still },
  {
    do:
      drive('trackside', 'noon', 'car0().runTime > 0.62', 6).replace(
        'let steps',
        'const car0 = () => physics.player;\n  let steps',
      ) + still,
  },
  { do: drive('cockpit', 'morning', 'physics.player.pos > 150', 4) + still },
  {
    do: `${drive('chase', 'noon', "physics.state === 'FINISHED'", 1)}
      physics.shiftUp();
      appTarmak.enterRace();
      appTarmak.showTimeSlip();`,
    at: 1.5,
  },
];
