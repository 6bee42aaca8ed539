// Each picture: a level, where the player stands and looks, what he holds, and what has happened before.
const stand = (level, x, z, degrees, act = '', at = 0.2) => ({
  do: `
    resonant.start();
    if (${level}) {
      resonant.world.player.hp = 87;
      resonant.transition();
      resonant.arrive();
    }
    resonant.panels.close();
    const { world } = resonant;
    resonant.play = () => {};
    resonant.settings.values.isSharp = true;
    resonant.stage.show({ widest: 1280 });
    resonant.input.isLockDenied = true;
    world.said = undefined;
    const foe = (kind, x, z, mood = 'hunt', angle = 0) => {
      world.spawn(kind, world.level.rooms[0].id);
      Object.assign(world.enemies.at(-1), { x, z, mood, angle, since: 0.4, walked: 0.6 });
    };
    const hold = (weapon) => Object.assign(world.player, { weapon, pistol: true, crowbar: true, clip: 14, reserve: 68 });
    Object.assign(world.player, { x: ${x}, z: ${z}, angle: ${(degrees * Math.PI) / 180} });
    ${act}`,
  at,
});
const alarm = `world.lit = ['alarm', 'pulse', 'always']; world.time = 0.5; world.set('accident');`;

export const size = [800, 600];
export const shots = [
  stand(0, 12.5, 13.7, 88),
  stand(0, 18.4, 17.2, 190, `world.target = world.stations.find(({ type }) => type === 'button');`),
  stand(
    0,
    50.3,
    14.6,
    80,
    `${alarm} hold('crowbar');
    world.objective = ['Войти в лифт, когда все выйдут.', 'Enter the lift once everybody has got off.'];
    const door = world.doors[6];
    door.unlock();
    Object.assign(door, { open: true, slide: 1, solid: false });
    foe('coat', 55.2, 13.4, 'hunt', -1.5);
    foe('leapmite', 53, 14.6, 'leap', -1.5);
    world.enemies.at(-1).y = 0.6;`,
  ),
  stand(
    1,
    17.6,
    26.2,
    138,
    `hold('pistol'); world.player.lamp = true;
    foe('flask', 20.6, 29.2, 'hunt', -0.8);
    foe('coat', 23, 29.6, 'hunt', -0.9);`,
  ),
];
