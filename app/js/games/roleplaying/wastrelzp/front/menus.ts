/*
 * Holds the screens around the game and the drawing of its picture. Menus and questions are opened
 * through the kit, and their buttons lead to start, which clears the screen, waits until the town
 * is ready and only then starts a game. renderIdle draws the town behind the title, while drawGame
 * draws the running game with its light, actors and held things. Saving asks placeOf or nameOf for
 * what to keep. Death turns the mode first and shows its menu after a pause, while deathTick keeps
 * the world moving.
 */
import type { Place } from '#kits/games/bookmark.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { apart, clock } from '../rules/core.ts';
import { type Game, type GameRecord, type Options, SAVE_PLACE } from '../rules/game.ts';
import type { Triple3 } from '../rules/records.ts';
import { passTime, update } from '../rules/step.ts';
import type { World } from '../rules/world.ts';
import type { UI } from '../ui.ts';
import { type Env, envAt, insideEnv } from '../view/env.ts';
import type { Renderer } from '../view/renderer.ts';
import { skyAt } from '../view/rooms.ts';
import type { Scene } from '../view/scene.ts';
import type { Action } from './controls.ts';
import type { OpenPage } from './pages.ts';

/**
 * A choice in a message. message hands fn to the kit under the name act and passes the other
 * fields on unchanged.
 */
interface Button {
  label: string;
  fn(): void;
  /** The box is still there afterwards. */
  stays?: boolean;
}

// ── Boxes with a question ──

/** Asks or tells something over the game. A modal one wants an answer. */
export function message(
  { kit }: UI,
  title: string,
  text: string,
  buttons: readonly Button[] = [{ label: 'Понятно', fn: () => {} }],
  { modal = false, key }: { modal?: boolean; key?: Action } = {},
): void {
  kit.open({
    title,
    body: text,
    actions: buttons.map(({ fn, ...button }) => ({ ...button, act: fn })),
    escape: modal ? 'nothing' : 'back',
    ...(key && { key }),
  });
}

/** What every page understands: Escape leaves, arrows go on, Space presses. */
export function panelKey(ui: UI, panel: OpenPage, code: string, event?: Event): boolean {
  // A modal page keeps the key to itself without closing, so Escape can't slip through to
  // something below it.
  if (code === 'Escape' || code === 'Pad1') {
    if (!panel.modal) ui.pages.close(panel);
    return true;
  }
  // offsetParent is null for elements that aren't displayed, so hidden buttons are left out of the
  // round.
  const places = [...panel.el.querySelectorAll<HTMLElement>('button:not(:disabled), input')].filter(
    (one) => one.offsetParent,
  );
  const at = places.indexOf(document.activeElement as HTMLElement);
  const step = {
    ArrowDown: 1,
    ArrowRight: 1,
    PadDown: 1,
    PadRight: 1,
    ArrowUp: -1,
    ArrowLeft: -1,
    PadUp: -1,
    PadLeft: -1,
    Tab: 1,
  }[code];
  if (step && places.length > 0) {
    // Adding the length keeps the remainder from going negative. With five places, going back from
    // 0 gives 4. With nothing focused at is -1: forward leads to 0, and back adds no step and
    // leads to 4.
    const next = places[(at + (at < 0 && step < 0 ? 0 : step) + places.length) % places.length]!;
    next.focus({ preventScroll: true });
    next.scrollIntoView({ block: 'nearest' });
    ui.audio.uiSound('click');
    event?.preventDefault();
  } else if ((code === 'Space' || code === 'Pad0' || code === 'Enter') && at < 0) places[0]?.click();
  else if (code === 'Space' || code === 'Pad0') places[at]?.click();
  return true;
}

function setLoading(ui: UI, text: string): void {
  ui.layer.replaceChildren(make('div', 'zp-loading', text, make('i', 'zp-making')));
}

// ── The title ──

export function openMainMenu(ui: UI, isAgain = false): void {
  // A repeated call is meant to refresh a title that is still up. If it has gone meanwhile, going
  // on would throw the player out of whatever replaced it.
  if (isAgain && !ui.kit.element.querySelector('.zp-title')) return;
  ui.pages.closeAll();
  ui.layer.replaceChildren();
  ui.eyes.talkTo(undefined);
  ui.leaveGame();
  ui.hud.clear();
  ui.input.unlockPointer();
  const { bookmark, saves } = ui;
  const body = () =>
    make(
      'div',
      'zp-title',
      make('small', '', 'WASTREL'),
      make('h1', '', 'Запорожье'),
      make('p', '', 'Город у реки. Всё кончилось, контора работает.'),
      make('i', 'zp-making'),
    );
  ui.kit.open({
    body,
    className: 'zp-menu',
    escape: 'nothing',
    actions: [
      ...(bookmark.isThere ? [{ label: 'Продолжить', stays: true, act: () => bookmark.goOn() }] : []),
      { label: 'Новая игра', stays: true, act: () => newGameFlow(ui) },
      ...(saves.newest ? [{ label: 'Загрузить', stays: true, act: () => openSaves(ui) }] : []),
      { label: 'Настройки', stays: true, act: () => openOptions(ui) },
      { label: 'Как играть', stays: true, act: () => void ui.kit.help() },
      { label: 'Кто это сделал', stays: true, act: () => credits(ui) },
      ...(ui.stage.host.onExit ? [{ label: 'Выход', act: () => ui.stage.host.onExit?.() }] : []),
    ],
  });
  // The callback may run much later, when a game has already begun, so the mode is looked at again
  // before the title music starts.
  ui.whenReady(() => ui.mode === 'title' && ui.audio.music('title'));
}

function credits(ui: UI): void {
  void ui.kit.message(
    'Tin Lantern. Те же люди, что сделали Wastrel 2, и ещё один, который теперь за всё отвечает.\nГород обошли пешком, реку вброд. Коза настоящая, роль согласовала.\nСпасибо соседям: без них было бы тише, но хуже.',
    'Кто это сделал',
  );
}

/** Seconds for which the title has been looked at. */
let idled = 0;
export function renderIdle(ui: UI, dt: number): void {
  const { renderer, scene } = ui;
  if (!renderer || !scene) return;
  idled += dt;
  const t = idled;
  const a = t * 0.03;
  // The eye goes round an ellipse about -560, -560, with radii of 220 and 140. At 0.03 radians per
  // second one round takes about 209 seconds.
  const [x, z] = [-560 + 220 * Math.cos(a), -560 + 140 * Math.sin(a)];
  // Looks from the present position towards -380, -900 and sways by up to 0.15 radians. z is
  // negated because yaw 0 looks along negative z.
  const yaw = Math.atan2(-380 - x, -(-900 - z)) + 0.15 * Math.sin(t * 0.05);
  const cam = { x, y: 60, z, yaw, pitch: -0.05, fov: 1.05 };
  ui.eyes.stand(cam);
  // Time in minutes of the day: 18.6 hours is 18:36, and the sine moves it between 18:16 and
  // 18:56, so the light keeps to the evening.
  const env = envAt(18.6 * 60 + 20 * Math.sin(t * 0.02), {
    name: '',
    cloud: 0.35,
    dark: 0,
    fog: 0.05,
    haze: 0.2,
    wind: 0.3,
  });
  // Clears what the last game left in the scene and the renderer, so that its cell, lamps and
  // torch don't show up behind the title.
  scene.cell = null;
  renderer.points = [];
  renderer.torch = undefined;
  renderer.frame(cam, env, dt, {
    shadow: () => scene.noShadows(renderer),
    opaque: () => {
      scene.drawStatic(renderer);
      scene.drawTrees(renderer);
    },
  });
}

/**
 * Height above the ground, colour and reach of the light, by kind of piece. Kinds that are missing
 * here give no light.
 */
const lampAt: Readonly<Record<string, readonly [number, Triple3, number]>> = {
  lamp: [5.1, [1.6, 1.1, 0.55], 15],
  stove: [0.7, [1.5, 0.7, 0.25], 8],
  gatehouse: [1.6, [1.1, 0.9, 0.6], 8],
};
/** All lamps of a town: they never move, so they are looked for once. */
const hung = new WeakMap<World, Renderer['points']>();
/**
 * Collects the lamps at the first call for a world and keeps them in a WeakMap, so they can be
 * dropped together with that world. The list is shared between pictures and must not be changed by
 * callers.
 */
function lampsOf(world: World): Renderer['points'] {
  let lamps = hung.get(world);
  if (!lamps) {
    const { town, map } = world;
    lamps = [
      ...town.pieces.flatMap(({ kind, x, z, yaw = 0 }) => {
        const found = lampAt[kind];
        if (!found) return [];
        // A lamp shines one unit in front of its foot, in the direction it faces; the other kinds
        // shine from their own position.
        const [dx, dz] = kind === 'lamp' ? [Math.sin(yaw), -Math.cos(yaw)] : [0, 0];
        return [{ x: x + dx, z: z + dz, y: map.groundH(x, z) + found[0], r: found[2], col: found[1] }];
      }),
      ...town.entrances.map(({ x, y, z, yaw }) => {
        const col: Triple3 = [1.3, 0.95, 0.55];
        return { x: x + Math.sin(yaw) * 0.7, y: y + 2.3, z: z - Math.cos(yaw) * 0.7, r: 9, col };
      }),
    ];
    hung.set(world, lamps);
  }
  return lamps;
}
/** The lamps that are near enough to be seen by. */
function lightsOf(ui: UI, env: Env): Renderer['points'] {
  const { game, effects } = ui;
  const { cam } = ui.eyes;
  const { cell, world } = game!;
  const points: Renderer['points'] = effects.lights.map(({ x, y, z, r, col }) => ({ x, y, z, r, col }));
  const away = ({ x, z }: { x: number; z: number }) => Math.hypot(x - cam.x, z - cam.z);
  if (cell.exterior) {
    if (env.fog[3] < 0.15) return points;
    const near = lampsOf(world).filter((one) => away(one) < 70);
    // The filter has made a new array, so sorting it doesn't disturb the stored list of the world.
    points.push(...near.sort((a, b) => away(a) - away(b)));
  } else {
    const rows = cell.plan ?? [];
    const light = cell.look?.light ?? [1, 0.9, 0.7];
    const shine: Triple3 = [light[0] * 0.85, light[1] * 0.8, light[2] * 0.72];
    const bulbs: Renderer['points'] = [];
    // Indoors, bulbs are hung by a grid over the plan: rows 2, 6, 10 and columns 2, 7, 12 and so
    // on. Points on '#', 'W' or a blank are skipped. Half a unit is added to reach the middle of a
    // square.
    for (let r = 2; r < rows.length; r += 4)
      for (let c = 2; c < rows[r]!.length; c += 5)
        if (!'#W '.includes(rows[r]![c]!)) bulbs.push({ x: c + 0.5, y: 2.7, z: r + 0.5, r: 7.5, col: shine });
    for (const { type, x, y, z } of cell.objects)
      if (type === 'lamp') bulbs.push({ x, y: y + 1.4, z, r: 5, col: [1.2, 0.8, 0.4] });
    points.push(...bulbs.sort((a, b) => away(a) - away(b)));
  }
  return points.slice(0, 8);
}

/** One picture of the game that is played. */
export function drawGame(ui: UI, r: Renderer, scene: Scene, dt: number): Env {
  const game = ui.game!;
  const { cell, player } = game;
  const { eyes } = ui;
  const { cam } = eyes;
  const isOut = cell.exterior;
  // The setting runs from 0 to 10. Five gives exactly 1, zero gives 0.72 and ten gives 1.28.
  const bright = 0.72 + ui.settings.brightness * 0.056;
  const env = isOut
    ? envAt(game.time % 1440, game.wx ?? { name: '', cloud: 0.2, dark: 0, fog: 0, haze: 0.15, wind: 0.25 })
    : insideEnv(cell.look?.light ?? [1, 0.9, 0.7]);
  for (const key of ['sunCol', 'ambSky', 'ambGround'] as const)
    env[key] = env[key].map((value) => value * bright) as unknown as Triple3;
  scene.cell = cell;
  scene.sky = skyAt(game.time);
  scene.wind = game.wx?.wind ?? 0.3;
  // The player's own figure is needed when seen from behind and after death, when the eye has left
  // the body.
  scene.showPlayer = eyes.view.third || ui.mode === 'dead';
  const { rain = 0, wind = 0 } = game.wx ?? {};
  if (isOut && rain > 0.05) ui.effects.rain(cam, rain, wind, dt, (x, z) => cell.cw.groundAt(x, z, cam.y + 5));
  ui.effects.update(dt);
  // A new list with the player added, so the cell's own list stays as it is. The same list serves
  // for moving, shadows, bodies and held things.
  const actors: Actor[] = [...cell.actors, player];
  scene.animate(actors, dt, eyes.speaker);
  r.points = lightsOf(ui, env);
  r.torch =
    player.lightOn && !player.dead ? { at: [cam.x, cam.y - 0.2, cam.z], dir: eyes.direction, k: 1.5 } : undefined;
  r.frame(cam, env, dt, {
    interior: !isOut,
    // Rooms cast no sun shadows, but the renderer still gets a shadow step, which then goes to
    // noShadows.
    shadow: () => (isOut ? scene.drawShadows(r, actors) : scene.noShadows(r)),
    opaque: () => {
      if (isOut) {
        scene.drawStatic(r);
        scene.drawTrees(r);
        scene.drawGrass(r);
      }
      scene.drawCell(r, cell);
      scene.drawActors(r, actors);
      scene.drawHeldList(r, actors);
      drawThrown(ui, scene);
    },
    transparent: () => ui.effects.draw(r),
    overlay: () => {
      // Nobody's hands hang in a talk, nor over the town while its end is told.
      const isOwn =
        ui.mode === 'play' || ui.mode === 'targex' || (ui.mode === 'panel' && !eyes.speaker && !eyes.isAway);
      if (!eyes.view.third && isOwn) ui.held.draw(r, scene, player, { aim: eyes.aim, scoped: eyes.scoped });
    },
  });
  return env;
}

function drawThrown({ game }: UI, scene: Scene): void {
  const { r } = scene;
  if (game!.projectiles.length === 0) return;
  const program = scene.ready('world');
  for (const { x, y, z, id, t, isMine } of game!.projectiles) {
    const mesh = scene.gunVAO(id);
    if (!mesh) continue;
    // Starts from a copy, since r.ident is shared and writing the position into it would shift
    // whatever else uses it.
    const m = new Float32Array(r.ident);
    // Things thrown by others tumble with their time of flight, while the player's own keep a
    // fixed attitude.
    const a = isMine ? 0 : t * 9;
    // The matrix is stored by columns: these four numbers turn about the x axis, and 12 to 14 hold
    // the position.
    [m[5], m[6], m[9], m[10]] = [Math.cos(a), Math.sin(a), -Math.sin(a), Math.cos(a)];
    [m[12], m[13], m[14]] = [x, y, z];
    scene.drawGunParts(program, mesh, m);
  }
  // Lets go of the last mesh, so that later buffer calls can't alter its vertex array by accident.
  r.gl.bindVertexArray(null);
}

// ── A game begins, rests and ends ──

function newGameFlow(ui: UI): void {
  const begin = (hardcore: boolean) => ui.bookmark.begin(() => beginNewGame(ui, { hardcore, difficulty: 'normal' }));
  message(
    ui,
    'Новая игра',
    'Режим «Выживание» (голод, жажда, сон, медленное лечение, вес патронов, смертные спутники). Включить?',
    [
      { label: 'Обычный режим', fn: () => begin(false) },
      { label: 'Выживание', fn: () => begin(true) },
      { label: 'Назад', fn: () => {} },
    ],
  );
}

/** Makes way for a game that begins as soon as the town stands. */
function start(ui: UI, options: Options, then = () => {}): void {
  ui.pages.closeAll();
  setLoading(ui, ui.isReady ? 'Загрузка…' : 'Город ещё строится. Садитесь, в ногах правды нет.');
  // The short pause after the town is ready gives the browser a chance to show the loading text
  // before startGame keeps it busy. then runs last, when the new game is in place.
  ui.whenReady(() =>
    ui.stage.life.after(30, () => {
      ui.layer.replaceChildren();
      ui.startGame(options);
      then();
    }),
  );
}

export function beginNewGame(ui: UI, options: { hardcore: boolean; difficulty: string }): void {
  // A whole number from 0 to 2 ** 31 - 1, so the seed fits a signed 32-bit integer.
  start(ui, { ...options, seed: Math.floor(Math.random() * 2 ** 31) });
}

export function resume(ui: UI, record: GameRecord): void {
  start(ui, { restore: record, seed: record.seed }, () => ui.game!.msg('Игра загружена.'));
}

// ── Saves ──

function nameOf(game: Game): string {
  const { player, cell, time } = game;
  const place = cell.exterior ? game.nearestLocation() || SAVE_PLACE : cell.name || 'Помещение';
  // Days are counted from one: minute 1500 falls on day 2.
  return `${player.name}, ур. ${player.sheet.level}, ${place}, день ${Math.floor(time / 1440) + 1}, ${clock(time)}`;
}

/** Where one comes back to: in a talk or a fight, to the moment before it. */
export function placeOf(ui: UI, isAsked = false): Place<GameRecord> | undefined {
  const { game, mode, options, isFighting } = ui;
  const { speaker } = ui.eyes;
  // Gives nothing to save before the character is finished, after death, on the title screen or
  // when the shots option is set. These hold even for a save the player asks for.
  if (!game?.flags.chargenDone || game.player.dead || options.shots || mode === 'title') return undefined;
  // Talks and fights stop just the saves nobody asked for, so the former one remains in force.
  if (!isAsked && (speaker || isFighting)) return undefined;
  return { data: game.serialize(), name: nameOf(game), picture: ui.stage.snap(160, 100) };
}

export async function quickSave({ game, isFighting, bookmark }: UI): Promise<void> {
  if (game!.hardcore && isFighting) game!.msg('Нельзя сохраняться в бою.', 'warn');
  else if (await bookmark.quickSave()) game!.msg('Быстрое сохранение.');
}

export async function quickLoad({ game, bookmark }: UI): Promise<void> {
  if (!(await bookmark.quickLoad())) game!.msg('Загружать нечего: F5 ещё не нажимали. Живите дальше.', 'warn');
}

function openSaves(ui: UI): void {
  ui.kit.load(ui.saves, (record) => resume(ui, record));
}

export function openPause(ui: UI): void {
  const game = ui.game!;
  const maySave = !(game.hardcore && ui.isFighting);
  ui.kit.open({
    title: 'Передышка',
    actions: [
      { label: 'Дальше', act: () => {} },
      {
        label: 'Сохранить',
        stays: true,
        isDisabled: !maySave,
        // Name and data are passed as functions, so they can be worked out when a save is really
        // made and not when the menu opens.
        act: () =>
          ui.kit.save(
            ui.saves,
            () => nameOf(game),
            () => game.serialize(),
          ),
      },
      { label: 'Загрузить', stays: true, act: () => openSaves(ui) },
      { label: 'Настройки', stays: true, act: () => openOptions(ui) },
      { label: 'Как играть', stays: true, act: () => void ui.kit.help() },
      {
        label: 'Главное меню',
        act: () => {
          // Has to come first: openMainMenu leaves the game, and after that there would be nothing
          // left to keep.
          ui.bookmark.keep();
          openMainMenu(ui);
        },
      },
    ],
  });
}

export function openOptions(ui: UI): void {
  // The callback applies sound and picture settings together, whichever row has changed, so a new
  // row that affects either needs no code of its own.
  const { level, flag, choice } = settingRows(ui.store, () => {
    ui.audio.setVolumes();
    ui.applyQuality();
  });
  ui.kit.options('Настройки', [
    level('volume', 'Звук', { from: 0, to: 1, step: 0.1 }),
    level('music', 'Музыка', { from: 0, to: 1, step: 0.1 }),
    level('mouse', 'Мышь', { from: 0, to: 10 }),
    flag('invert', 'Взгляд наоборот'),
    level('brightness', 'Яркость', { from: 0, to: 10 }),
    level('fov', 'Ширина взгляда', { from: 0, to: 10 }),
    choice('quality', 'Картинка', { full: 'Хорошая', half: 'Средняя', low: 'Какая есть' }),
    flag('tts', 'Радио говорит вслух'),
  ]);
}

export function helpPanel(ui: UI) {
  // Asks for the keys when the page is built, so the text follows the player's present choice of
  // keys.
  const key = (action: Action) => ui.keyOf(action);
  const text = [
    `Ходить: ${(['forward', 'left', 'back', 'right'] as const).map(key).join(' ')}. Бежать: ${key('sprint')}. Красться: ${key('sneak')}. Прыгать: ${key('jump')}.`,
    `Смотреть: мышь. Бить и стрелять: ${key('fire')}. Целиться: ${key('aim')}. Перезарядить: ${key('reload')}.`,
    `Взять, открыть, заговорить: ${key('act')}. Вещи: ${key('bag')}. Карта и быстрая дорога: ${key('map')}. Дела: ${key('deeds')}. Всё вместе: ${key('device')}, это «Пионер».`,
    `ТАРГЕКС: ${key('targex')}. Время встаёт, вы выбираете, куда попасть, оно идёт дальше, а вы уже попали.`,
    `Фонарь: ${key('light')}. Из-за плеча: ${key('third')}. Ждать: ${key('wait')}. Перевязаться: ${key('heal')}. Сохранить: ${key('save')}. Вернуться к сохранённому: ${key('load')}.`,
    'Собаки сначала рычат. Не бегите. Кто бежит, тот ужин.',
  ].join('\n');
  return {
    title: 'Как играть',
    body: text,
    actions: [
      { label: 'Понятно', act: () => {} },
      { label: 'Клавиши', stays: true, act: () => ui.kit.keys() },
    ],
  };
}

// ── Waiting and death ──

export function openWait(ui: UI, isSleep = false): void {
  const game = ui.game!;
  // Quarrels three streets away keep nobody awake.
  const isFought = game.cell.actors.some(
    (one) => !one.dead && one.ai?.state === 'combat' && apart(one, game.player) < 60,
  );
  if (isFought) {
    game.msg(isSleep ? 'Спать? Сейчас? Вас же разбудят.' : 'Сейчас ждать будут вас.', 'warn');
    return;
  }
  const hours = [1, 2, 4, 8, 12];
  // The choices are hours while passTime gets minutes, so 8 becomes 480. isSleep goes along, and
  // with it the same box serves for sleeping and waiting.
  message(
    ui,
    isSleep ? 'Сколько спать?' : 'Сколько ждать?',
    isSleep ? 'Подушка общая, сны свои.' : `Сейчас ${clock(game.time)}. Куда вы торопитесь?`,
    [
      ...hours.map((n) => ({ label: `${n} ч`, fn: () => passTime(game, n * 60, isSleep) })),
      { label: 'Передумать', fn: () => {} },
    ],
    { key: 'wait' },
  );
}

export function onPlayerDeath(ui: UI): void {
  const { game } = ui;
  if (!game) return;
  ui.pages.closeAll();
  // Set before the pause begins, because the delayed callback takes a changed mode as a sign that
  // the player has moved on.
  ui.turnTo('dead');
  ui.eyes.fall();
  ui.input.unlockPointer();
  ui.stage.life.after(2200, () => {
    if (ui.game !== game || ui.mode !== 'dead') return; // Somebody has loaded another game meanwhile.
    const text = game.player.deathInfo?.rads
      ? 'Лучевая болезнь оказалась сильнее.'
      : 'Пустошь Запорожья забрала ещё одного курьера.';
    // Modal, so Escape can't dismiss it and leave the player with a dead character and no menu.
    // Loading is offered only if there is something to load.
    message(
      ui,
      'ВЫ ПОГИБЛИ',
      text,
      [
        ...(ui.bookmark.isThere ? [{ label: 'Загрузить последнее', stays: true, fn: () => ui.bookmark.goOn() }] : []),
        ...(ui.saves.newest ? [{ label: 'Выбрать, что загрузить', stays: true, fn: () => openSaves(ui) }] : []),
        { label: 'Главное меню', fn: () => openMainMenu(ui) },
      ],
      { modal: true },
    );
  });
}

export function deathTick(ui: UI, dt: number): void {
  const game = ui.game!;
  // Keeps the world going around the body, even if something had paused the game before; then the
  // eye moves away from it.
  game.paused = false;
  update(game, dt);
  ui.eyes.leaveBody(dt);
}
