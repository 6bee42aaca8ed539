// Each picture: a floor, where the player stands and looks, and how long the guards have seen him.
const stand = (episode, floor, x, y, degrees, seconds) => ({
  do: `
    const { UI, Game } = Keepraid3D;
    const ui = keepraid3d;
    ui.play.newGame(${episode}, 1);
    const game = new Game({ episode: ${episode}, floor: ${floor}, skill: 2, seed: 3 });
    ui.take(game);
    ui.play.resumePlay();
    ui.stage.fz = null;
    ui.play.hintUntil = ui.play.headUntil = 0;
    Object.assign(game, { invulnerable: true, hideInvulnerable: true, ammo: 46, score: ${2300 + floor * 5100} });
    const place = () => Object.assign(game, {
      px: ${x}, py: ${y}, tileX: ${Math.floor(x)}, tileY: ${Math.floor(y)}, angle: ${(degrees * Math.PI) / 180}, areaDirty: true,
    });
    place();
    for (let tic = 0; tic < ${Math.round(seconds * 70)}; tic++) {
      game.tic();
      place();
    }
    game.damageFlash = game.bonusFlash = 0;
    ui.play.pause(true);
    ui.stage.plaque = () => {};`,
  at: 0.3,
});

export const size = [640, 480];
/**
 * The arguments are episode, floor, x, y, view angle in degrees and seconds of play before the
 * picture. The first one runs 1.2 seconds, which is 84 tics at 70 a second, and shows a score of
 * 2300 + 5100 = 7400. The player is put back after each tic, so he stays in place while the guards
 * move on.
 */
export const shots = [
  stand(0, 1, 14.5, 28.5, 225, 1.2),
  stand(0, 5, 9.5, 21.5, 270, 1.4),
  stand(1, 8, 22.5, 4.5, 337.5, 1.6),
  stand(0, 9, 10.5, 11.5, 270, 2.5),
];
