import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { soundSys } from '#shell/sound.ts';
import { i18n } from '#shell/texts.ts';
import { playThrough } from '../../../testing/driver.ts';
import { HandClock } from '../../../testing/hand-clock.ts';
import { missingLines } from '../../../testing/missing-lines.ts';
import { unasked } from '../../../testing/unasked.ts';
import { english } from './english.ts';
import { AppWastrel2 } from './game.ts';
import { ITEMS_DB } from './rules/items.ts';
import { isSavedJourney, type SavedJourney, saveJourney } from './rules/saved-journey.ts';
import { stage } from './rules/stage.ts';
import type { Trap } from './rules/temple.ts';
import { wastrels } from './rules/wastrels.ts';
import { Player, road } from './test-player.ts';
import type { WastrelUI } from './ui.ts';

test('every line of the game has an English one', () => {
  const sources = import.meta.glob<string>(
    ['./**/*.ts', '!./*.test.ts', '!./test-player.ts', '!./app.ts', '!./codes.ts', '!./told.ts', '!./english.ts'],
    {
      query: '?raw',
      import: 'default',
      eager: true,
    },
  );
  expect(Object.keys(sources).length).toBeGreaterThan(40);
  expect(missingLines(sources, english)).toEqual([]);
});

describe('played without a page', () => {
  test.each([
    ['by force', 0, [], 'spared'],
    ['with words', 2, ['Сожрало?', 'на барже', 'дошёл', 'Пойдём вместе', 'Обернусь'], 'together'],
    ['without mercy', 0, ['С дороги', 'К бою', 'не закончил'], 'killed'],
  ] as const)('from the door to the light, %s', (_, who, manners, outcome) => {
    const player = new Player(new HandClock(), 5, who);
    player.manners = manners;
    // At each door the journey is put away and taken up again.
    player.atDoor = () => {
      const saved: unknown = JSON.parse(JSON.stringify(saveJourney(player.journey)));
      expect(isSavedJourney(saved)).toBe(true);
      player.journey.resume(saved as SavedJourney);
      expect(JSON.parse(JSON.stringify(saveJourney(player.journey)))).toEqual(saved);
    };
    playThrough(player, road, ({ char, isDead, lines }) => ({ isDead, char, lines: lines.slice(-8) }));
    expect([player.outcome, player.char.count('lamp'), player.doors]).toEqual([outcome, 1, 3]);
  });

  test('a restless player closes the window a dozen times, also in fights and talks, and still comes to the light', () => {
    const left = new Error('He has left');
    const chance = mulberry32(4);
    const reasons: string[] = [];
    let kept: SavedJourney | undefined;
    for (let evening = 1; ; evening++) {
      const player = new Player(new HandClock(), evening);
      if (kept) player.journey.resume(kept);
      player.atDeed = (deed) => {
        const isFirst = deed === 'clock' && !reasons.includes(deed);
        if (!isFirst && (reasons.length > 11 || chance() > (deed === 'way' ? 0.08 : 0.3))) return;
        reasons.push(deed);
        throw left;
      };
      try {
        playThrough(player, road, ({ char, isDead, lines }) => ({ isDead, char, lines: lines.slice(-8) }));
        expect(player.outcome).toBeDefined();
        break;
      } catch (error) {
        if (error !== left) throw error;
        player.keep();
        kept = JSON.parse(JSON.stringify(player.kept)) as SavedJourney;
        expect(isSavedJourney(kept)).toBe(true);
      }
    }
    expect(reasons.length).toBeGreaterThan(11);
    expect([...new Set(reasons)].sort()).toEqual(['clock', 'fight', 'talk', 'way']);
  });

  /** An empty hall with one plate and the player at 5, 5. */
  const withTrap = (trap: Partial<Trap>, perception = 5, skill = 41, rolls = 0.695) => {
    const player = new Player(new HandClock(), 1, 0);
    const { char, temple } = player;
    Object.assign(temple, { random: () => rolls, enemies: [] });
    temple.traps = [{ x: 5, y: 6, damage: [4, 4], revealed: false, disarmed: false, ...trap }];
    Object.assign(char, { x: 5, y: 5, hp: 10 });
    char.stats.perception = perception;
    char.skills.traps = skill;
    return player;
  };

  test.each([
    ['a roll of 70 at 70 %', {}, 5, 41, 0.695, true],
    ['a roll of 71 at 70 %', {}, 5, 41, 0.705, false],
    ['three tiles away', { x: 5, y: 8 }, 10, 0, 0.99, true],
    ['a little farther', { x: 6, y: 8 }, 10, 0, 0.99, false],
  ] as const)('a plate is noticed: %s', (_, place, perception, skill, roll, found) => {
    const { temple } = withTrap(place, perception, skill, roll);
    temple.onStepTile(5, 5);
    expect(temple.traps[0]!.revealed).toBe(found);
  });

  test('a plate hurts each time, and the dead are left in peace', () => {
    const { temple, char, lines, combat } = withTrap({ x: 5, y: 5 });
    temple.onStepTile(5, 5);
    temple.onStepTile(5, 5);
    expect(char.hp).toBe(2);
    const scorpion = temple.createEnemy({
      id: 's',
      type: 'scorpion',
      name: 'Скорпион',
      x: 6,
      y: 5,
      hp: 9,
      damage: [1, 3],
    });
    const vossley = temple.createEnemy({
      id: 'vossley',
      type: 'human',
      name: 'Воссли',
      x: 5,
      y: 7,
      hp: 9,
      damage: [1, 3],
    });
    temple.enemies = [scorpion, vossley];
    stage.wastrelUI = {
      openVossleyDialogue: () => void lines.push('talk'),
      onPlayerDeath: () => void lines.push('death'),
      updateHUD: () => {},
    };
    combat.startCombat();
    temple.onStepTile(5, 5);
    const { length } = lines;
    combat.endPlayerTurn();
    expect([char.hp, lines.at(-1), lines.length]).toEqual([0, 'death', length]);
  });

  test.each([
    [4.5, 'enemies', undefined],
    [5, 'player', 'Враги далеко. Вы вышли из режима боя.'],
  ] as const)('the combat button with an enemy %s tiles away', (away, turn, said) => {
    const { combat, temple, char, lines } = withTrap({});
    const enemy = temple.createEnemy({
      id: 's',
      type: 'scorpion',
      name: 'Скорпион',
      x: 5,
      y: 5 + away,
      hp: 9,
      damage: [1, 3],
    });
    temple.enemies = [enemy];
    combat.startCombat();
    combat.activeCombatants = [enemy];
    vi.spyOn(combat, 'processEnemyTurns').mockImplementation(() => {});
    combat.toggleOrEndTurn();
    expect([combat.turn, combat.inCombat]).toEqual([turn, !said]);
    if (said) expect(lines.slice(-2)).toEqual(['Бой завершен. Все ближайшие враги повержены.', said]);
    expect(char.hp).toBe(10);
  });
});

describe('on the page', () => {
  let app: AppWastrel2;
  let root: HTMLElement;
  let ui: WastrelUI;
  const start = () => {
    root = document.body.appendChild(document.createElement('div'));
    root.style.cssText = 'width: 800px; height: 576px';
    app = window.appWastrel2 = new AppWastrel2();
    app.initGame(root, { isActive: () => true });
    ui = app.ui!;
  };
  beforeEach(start);
  afterEach(() => {
    app.destroy();
    root.remove();
    soundSys.setMuted(false);
  });

  test('the log keeps fifty lines, and the menu cannot be paused', () => {
    for (let line = 1; line <= 51; line++) ui.log(`Строка ${line}`);
    const lines = [...root.querySelectorAll('#wa-log-content > .wa-log-line')];
    expect([lines.length, lines[0]?.textContent]).toEqual([50, expect.stringMatching(/^\[\d\d:\d\d:\d\d\] Строка 2$/)]);
    ui.togglePause();
    expect(ui.isPaused).toBe(false);
  });

  test('a line that comes again is counted', () => {
    for (let time = 0; time < 3; time++) ui.log('Туда не пройти.');
    expect([ui.logs.length, ui.logs[0]]).toEqual([1, expect.stringMatching(/ Туда не пройти\. \(×3\)$/)]);
  });

  test('no fight is begun, won or left where there is nobody', () => {
    ui.startGame(wastrels[1]!);
    ui.temple.enemies = [];
    for (let time = 0; time < 2; time++) ui.pressTurn();
    expect([ui.combat.inCombat, ui.logs.at(-1)]).toEqual([
      false,
      expect.stringMatching(/ Драться не с кем\. Пока\. \(×2\)$/),
    ]);
  });

  test('who is killed begins at the last door, and who leaves goes on from there', () => {
    const press = (name: string) =>
      [...root.querySelectorAll('button')].find(({ textContent }) => textContent === name)!.click();
    ui.startGame(wastrels[1]!);
    ui.char.addItem('token');
    Object.assign(ui.char, { x: 18, y: 11 });
    ui.onWorldClick(18, 12);
    expect(ui.temple.isOpen('door_1')).toBe(true);
    Object.assign(ui.char, { hp: 0, x: 3, y: 3 });
    ui.onPlayerDeath();
    press('С последней двери');
    expect([ui.char.hp > 0, ui.char.y, ui.temple.isOpen('door_1'), ui.isPaused]).toEqual([true, 11, true, false]);
    Object.assign(ui.char, { x: 18, y: 13 });
    app.destroy();
    start();
    press('Продолжить');
    expect([ui.char.id, ui.char.y, ui.temple.isOpen('door_1')]).toEqual(['tonya', 13, true]);
    ui.combat.startCombat();
    Object.assign(ui.char, { hp: 1, y: 14 });
    app.destroy();
    start();
    press('Продолжить');
    expect([ui.char.hp > 1, ui.char.y]).toEqual([true, 13]);
  });

  test('whoever goes back to a fight strikes in it', () => {
    ui.startGame(wastrels[0]!);
    Object.assign(ui.char, { x: 19, y: 6 });
    ui.combat.startCombat();
    ui.updateHUD();
    for (let time = 0; time < 2; time++) {
      ui.char.hp = 0;
      ui.onPlayerDeath();
      [...root.querySelectorAll('button')].find(({ textContent }) => textContent === 'Чуть раньше')!.click();
      expect([ui.char.hp > 0, ui.combat.inCombat, ui.isAttacking]).toEqual([true, true, true]);
    }
  });

  test('a new game leaves the old one in the list, and whoever leaves while the clock runs still has his charge', async () => {
    const names = () => ui.saves.list.map(({ slot, name }) => [slot, name.split(',')[0]]);
    const press = (name: string) =>
      [...root.querySelectorAll('button')].find(({ textContent }) => textContent === name)!.click();
    for (const { slot } of ui.saves.list) ui.saves.remove(slot);
    ui.startGame(wastrels[1]!);
    ui.char.addItem('charge');
    ui.startCountdown(15);
    expect(ui.char.count('charge')).toBe(0);
    app.destroy();
    start();
    press('Продолжить');
    expect([ui.char.count('charge'), ui.journey.isChargeLaid]).toEqual([1, false]);
    ui.bookmark.step(600);
    ui.openMainMenu();
    press('Новая игра');
    root.querySelector<HTMLElement>('.wa-card')!.click();
    press('В путь');
    ui.openMainMenu();
    expect(names()).toEqual([
      ['auto', wastrels[0]!.name],
      ['spared1', wastrels[1]!.name],
    ]);
    press('Загрузить');
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(wastrels[1]!.name))!.click();
    await vi.waitFor(() => expect(ui.char.id).toBe(wastrels[1]!.id));
  });

  test('another language, chosen in the middle of a talk, is spoken at once', () => {
    ui.startGame(wastrels[2]!);
    ui.openVossleyDialogue();
    i18n.setLanguage('en');
    const texts = [...root.querySelectorAll('button')].map(({ textContent }) => textContent);
    expect(texts).toEqual(expect.arrayContaining(['Backpack', '1. Who are you?']));
    ui.log('Вы отравлены!');
    expect(ui.logs.at(-1)).toMatch(/ You are poisoned!$/);
    ui.lootContainer(ui.temple.getContainerAt(28, 34)!);
    expect(ui.engine.floatingTexts.at(-1)?.text).not.toMatch(/[а-я]/i);
    i18n.setLanguage('ru');
    expect(root.querySelector('.wa-key')?.textContent).toBe('Рюкзак');
  });

  test('Escape leads back from the pages of the menu', () => {
    const press = (name: string) =>
      [...root.querySelectorAll('button')].find(({ textContent }) => textContent === name)?.click();
    for (const page of ['Как играть', 'Новая игра']) {
      press(page);
      expect(root.querySelector('.wa-back')).not.toBeNull();
      const escape = new KeyboardEvent('keydown', { code: 'Escape', bubbles: true });
      root.querySelector('.wa-back')!.dispatchEvent(escape);
      expect(root.querySelector('.wa-back')).toBeNull();
    }
  });

  test('a box gives its things and its experience once', () => {
    const box = {
      name: 'Ящик',
      kind: 'crate',
      x: 5,
      y: 5,
      looted: false,
      items: [
        { id: 'kelp', name: 'Ламинария' },
        { id: 'bolt', name: 'Гарпун', count: 3 },
      ],
    };
    ui.lootContainer(box);
    ui.lootContainer(box);
    const { char, engine, logs } = ui;
    expect([char.xp, char.count('bolt'), engine.floatingTexts.length]).toEqual([15, 3, 2]);
    expect(logs.at(-1)).toMatch(/ Ящик пуст\.$/);
  });

  test.each([
    [12, [], true],
    [13, [], false],
    [13, ['door_1'], true],
    [29, ['door_1'], false],
    [29, ['door_1', 'door_blast'], true],
  ] as const)('row %s with %j open is shown: %s', (y, open, shown) => {
    for (const door of ui.temple.doors) door.isOpen = (open as readonly string[]).includes(door.id);
    expect(ui.engine.isTileRevealed(4, y)).toBe(shown);
  });

  test('a tile is found again from its place on the picture', () => {
    const { engine } = ui;
    const { x, y } = engine.worldToScreen(7, 9);
    expect(engine.screenToWorld(x + 32, y + 16)).toEqual({ x: 7, y: 9 });
    ui.char.facingLeft = true;
    engine.triggerAttackAnim(ui.char, 1, 1);
    expect(ui.char.facingLeft).toBe(true);
    engine.triggerAttackAnim(ui.char, 1, 0);
    expect(ui.char.facingLeft).toBe(false);
  });

  test.each([
    ['the chest of a statue', 8, 3, 32, -20],
    ['a notice on a wall', 5, 2, 16, -6],
    ['the floor', 5, 4, 32, 16],
  ])('pointing at %s means its tile', (_, x, y, right, down) => {
    ui.startGame(wastrels[1]!);
    const { engine } = ui;
    engine.render(0);
    const box = engine.canvas.getBoundingClientRect();
    const place = engine.worldToScreen(x, y);
    const share = box.width / engine.canvas.width;
    const at = { clientX: box.left + (place.x + right) * share, clientY: box.top + (place.y + down) * share };
    engine.canvas.dispatchEvent(new PointerEvent('pointermove', at));
    expect(engine.hoverTile).toEqual({ x, y });
  });

  test('the desktop mutes the drone, and a game opened in silence stays silent', () => {
    ui.startGame(wastrels[1]!);
    const { gain } = app.audio.ambientGain!;
    const levels = [gain.value];
    for (const muted of [true, false]) {
      soundSys.setMuted(muted);
      levels.push(gain.value);
    }
    expect(levels.map((level) => level.toFixed(2))).toEqual(['0.03', '0.00', '0.12']);
    app.destroy();
    soundSys.setMuted(true);
    app.initGame(root, { isActive: () => true });
    app.ui!.startGame(wastrels[1]!);
    expect([app.audio.ctx, app.audio.ambientGain]).toEqual([null, null]);
  });

  test('ended twice, it leaves the root as it was', () => {
    ui.startGame(wastrels[0]!);
    app.destroy();
    app.destroy();
    expect([root.childNodes.length, root.className, window.wastrelUI, window.wastrelEngine]).toEqual([
      0,
      '',
      undefined,
      undefined,
    ]);
  });
});

test('every thing is to be had somewhere', () => {
  const givers = import.meta.glob<string>(['./rules/*.ts', '!./rules/items.ts', '!./**/*.test.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked(Object.keys(ITEMS_DB), givers)).toEqual([]);
});
