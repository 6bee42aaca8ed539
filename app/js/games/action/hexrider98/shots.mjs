// Each picture: an act, its place, how long is played, and what is seen at the end.
const scene = (mission, area, spawn, act) => ({
  do: `
    const ui = hexrider98;
    const { Game } = Hexrider98;
    const frame = ui.frame.bind(ui);
    ui.frame = () => {};
    Object.assign(ui.options.values, { res: '3', calm: true, light: 6 });
    ui.resize();
    const still = { mx: 0, mz: 0, cam: 0, lock: false, swordHeld: false, gunHeld: false };
    const save = { orbs: 4820, souls: 0, items: { vitalS: 2, vitalL: 1, devilStar: 1, holyWater: 1, goldOrb: 1 }, ravok: true, frags: 12, took: {}, skills: {}, open: 10, best: {} };
    const g = new Game({ mission: ${mission}, diff: 1, save, seed: 11 });
    ui.ov.clearOv();
    g.cut = undefined;
    g.enterArea('${area}', '${spawn}');
    g.def.triggers = [];
    Object.assign(ui, { game: g, state: 'play', loadT: 0 });
    ui.hudState = { orbShown: 4820, flash: { c: [1, 1, 1], a: 0 }, cards: [], popups: [], hurt: 0, health: 1 };
    ui.listenTo(g);
    ui.renderer.setArea(g);
    ui.camS.begin(g);
    const p = g.player;
    let now = 1000;
    const draw = (seconds) => frame(seconds, (now += 16));
    ui.advance = () => {};
    const run = (seconds, input = () => still) => {
      for (let i = 0; i < seconds * 60; i++) {
        g.step({ ...still, cam: ui.camS.yaw, ...input(i) });
        ui.camS.follow(g, 1 / 60);
        if (i % 4 === 0) draw(0.016);
      }
    };
    const put = (type, ahead, right, more = {}) => {
      const [s, c] = [Math.sin(p.face), Math.cos(p.face)];
      const foe = g.spawn(type, p.x + s * ahead - c * right, p.z + c * ahead + s * right, { spawnT: 0 });
      Object.assign(foe, { face: Math.atan2(p.x - foe.x, p.z - foe.z), cd: 9 }, more);
      return foe;
    };
    ${act}
    draw(0.016);
    draw(0.016);
    // A still copy: nothing is drawn any more while it is photographed.
    const copy = Object.assign(document.createElement('canvas'), { width: 800, height: 576 });
    for (const layer of [ui.stage.view, ui.stage.hud]) copy.getContext('2d').drawImage(layer, 0, 0, 800, 576);
    copy.style.cssText = 'position: fixed; inset: 0; z-index: 9; width: 800px; height: 576px';
    document.body.replaceChildren(copy);`,
  at: 0.2,
});

/**
 * The picture is as large as the copy that `scene` makes: there 800 by 576 stands in the canvas,
 * in `drawImage` and in the style, and all of them must change together. If only this grew to 1000
 * by 720, the copy would still cover 800 by 576 from the top left corner and leave a strip bare at
 * the right and below. The view and the hud may have sizes of their own, since `drawImage`
 * stretches both to the same rectangle.
 */
export const size = [800, 576];
/**
 * Each act is text set into the script of `scene`, so it can use `p`, `g`, `put` and `run`, and a
 * misspelt name shows only when the script runs. In the first act the hero faces 0, which is along
 * z: `put` sets seven foes 2.2, 3.7 or 5.2 ahead of z 30, spread from 3.75 on one side to 3.75 on
 * the other. `run(0.9)` then plays 54 steps and presses the sword in steps 1, 15, 29 and 43. Cards
 * are set after the last `run`, so only the two closing frames are drawn with them.
 */
export const shots = [
  scene(
    0,
    'road',
    'start',
    `Object.assign(p, { z: 30, face: 0 });
    ui.camS.begin(g);
    for (let at = 0; at < 7; at++) put(at % 3 === 1 ? 'hodul' : 'pugalo', 2.2 + (at % 3) * 1.5, (at - 3) * 1.25);
    g.style.sp = 380;
    run(0.9, (i) => ({ sword: i % 14 === 1 }));
    ui.hudState.cards = [{ text: 'Ария входа: Дверь открывалась наружу!', choir: 'НА-РУ-ЖУ-У!', t: 1.2 }];`,
  ),
  scene(
    5,
    'hall',
    's',
    `Object.assign(p, { z: 18 });
    ui.camS.begin(g);
    put('balerina', 7, -1.2);
    put('plasch', 9, 2.4);
    put('latnik', 8.4, -4.4);
    put('organ', 13, 4.6);
    g.style.sp = 250;
    run(0.35);
    run(0.16, (i) => ({ bring: i === 0 }));`,
  ),
  scene(
    2,
    'pouring',
    'in',
    `Object.assign(p, { z: 20 });
    g.def.bosses[0].cut = undefined;
    ui.camS.begin(g);
    run(0.1);
    Object.assign(g.boss, { x: 1, z: 26.4, cd: 9 });
    g.style.sp = 480;
    run(1.1, (i) => ({ lock: true, sword: i % 15 === 1 }));
    ui.hudState.cards = [{ text: 'Ария ожога: Го-ря-чо!', choir: 'ОН ЖЕ ИЗ О-ГНЯ-А!', t: 1.3 }];`,
  ),
  scene(
    9,
    'arena',
    'start',
    `g.def.bosses[0].cut = undefined;
    run(1.6);
    Object.assign(g.boss, { atk: undefined, cd: 9, anim: undefined });
    put('gladius', 5, -3);
    put('gladius', 7, 3.4);
    put('latnik', 4.4, 1.4, { atk: undefined });
    put('claw', 3.6, -1.8);
    g.style.sp = 700;
    g.updateRank();
    ui.hudState.popups = [];`,
  ),
];
